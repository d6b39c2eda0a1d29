/*
 * Checks the closed parts of the board: the message a chapter lock shows, and a level lock that
 * blocks dragging until the player's level suffices. The second test tries the same drag before
 * and after opening, then saves and restarts to see that the part stays open.
 */
using Solvira.Core;
using Solvira.UI.Windows;
using Tavrel.Game;
using Tavrel.Game.Field;
using Tavrel.Game.Field.RegionLocks;

namespace Solvira.Game.Tests.Merge;

public sealed class RegionTests : BoardTest
{
    /// <summary>
    /// The first scene of a chapter is named by the chapter alone, a later one as 99-10. An id
    /// without such numbers gets the general sentence.
    /// </summary>
    [Theory]
    [InlineData("story_99_001", "This row opens with chapter 99.")]
    [InlineData("story_99_010", "This row opens with chapter 99-10.")]
    [InlineData("tutorial", "Finish the errand first.")]
    public void Rows_name_the_scene_that_opens_them(string scene, string expected)
    {
        RegionLockBase parcel = DiContainerGame.Get<IFieldFactory>()!.CreateChapterRegionLock(Rig.Stage.Root);
        parcel.Initialize(new() { RequiredChapterId = scene });
        Assert.Equal(expected, parcel.GetUnlockRequirementMessage());
    }

    [Fact]
    public void A_closed_part_says_what_it_takes_and_opens_for_good()
    {
        LevelRegionLock parcel = Rig.Stage.Root.GetAll<LevelRegionLock>().Single();
        Rig.Tap(parcel.Node.WorldCenter);
        Assert.True(DiContainer.Get<IWindowSystem>()!.IsWindowOpenedAny());
        CloseWindows();
        // Nothing below it can be reached.
        Drag((1, 3), (4, 0));
        // The drag had no effect, so the box is still where it began.
        Assert.Equal("Gardening_Generator_Lv1_SmallStorageBox", NameAt(1, 3));

        // The level alone does not end it; the part is tapped once more before the drag is
        // repeated.
        Rig.InFrame(static () => Player.Level.Value = 5);
        Rig.Tap(parcel.Node.WorldCenter);
        Rig.Advance(.5);
        Drag((1, 3), (4, 0));
        Assert.Equal("Gardening_Generator_Lv1_SmallStorageBox", NameAt(4, 0));
        Save();
        Restart();
        Assert.Empty(Rig.Stage.Root.GetAll<LevelRegionLock>());
        Drag((4, 0), (1, 0));
        Assert.Equal("Gardening_Generator_Lv1_SmallStorageBox", NameAt(1, 0));
    }
}
