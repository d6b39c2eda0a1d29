/*
 * Follows the last quest group of a side story on the board, from the order of its cards to the
 * way home. The story's progress is set before the board opens, then the things for each of the
 * two quests are put down and handed in. A card whose things are present moves to the front, and
 * completing the second quest loads the Home scene.
 */
using Solvira.Core;
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.Utils;
using Solvira.SideStoryStructs;
using Solvira.UI.Windows;
using Tavrel.Game.Helpers;
using Tavrel.Game.UI.Quests;

namespace Solvira.Game.Tests.Merge;

/// <summary>What a side story wants from the board.</summary>
public sealed class SideStoryQuestTests : BoardTest
{
    private const string Group = "vive8zo-quest_01_06";

    /// <summary>
    /// Keeps the last two characters of each quest id, in the order on screen, so that "02", "01"
    /// means the second quest stands first.
    /// </summary>
    private string[] Cards => [.. Rig.Stage.Root.GetAll<SideStoryQuestItemComponent>().OrderBy(static card => card.Node.SiblingIndex).Select(static card => card.QuestId[^2..])];

    [Fact]
    public void Things_leave_the_board_once_they_are_paid_and_the_last_quest_leads_home()
    {
        // Home gets an empty node as its content, enough for the scene change at the end.
        PrefabUtils.Define(nameof(SceneType.Home), static () => new Node());
        Reopen(static () =>
        {
            // Scenes 001 to 006 and groups 01 to 05 are done, which leaves group 06 as the one to
            // play.
            Progress.SetCompletedStoryIds(
                [.. Enumerable.Range(1, 6).Select(static scene => $"vive8zo-story_01_{scene:000}")],
                [.. Enumerable.Range(1, 5).Select(static group => $"vive8zo-quest_01_{group:00}")]);
            Bus.Fire<UserStoryProgressLoadedMessage>();
        });
        Clear();
        Assert.Equal(["02", "01"], Cards);
        int coins = Player.Coin.Value;
        StoryQuestItemStruct quest = DiContainer.Get<ISideStoryQuestManager>()!.GetQuests(Group + "_01")![0];
        // Wanted now and no longer after the handing in, which shows that the mark follows the
        // quest and not the element.
        Assert.True(DiContainer.Get<IStoryQuestManager>()!.IsWanted(Configs.GetConfigWithName(quest.Item01Id)!));
        Put(quest.Item01Id, 3, 1);
        Put(quest.Item02Id, 3, 2);
        Rig.Advance(.1);
        Rig.Picture("board-side-quests");
        // Both things of the first quest are there, so its card has passed the other.
        Assert.Equal(["01", "02"], Cards);
        // Cards that have changed places take no touches yet.
        Rig.Advance(.5);

        Rig.Tap("HandInButton");
        Rig.Until(() => NameAt(3, 1) == null);
        Rig.Advance(1);
        Assert.Null(NameAt(3, 2));
        Assert.True(Player.Coin.Value > coins);
        Assert.Equal(["02"], Cards);
        Assert.False(DiContainer.Get<IStoryQuestManager>()!.IsWanted(Configs.GetConfigWithName(quest.Item01Id)!));

        // The same two cells are used again; they are free because the first quest took its things
        // away.
        quest = DiContainer.Get<ISideStoryQuestManager>()!.GetQuests(Group + "_01")![1];
        Put(quest.Item01Id, 3, 1);
        Put(quest.Item02Id, 3, 2);
        Rig.Advance(.5);
        Rig.Tap("HandInButton");
        Rig.Until(static () => SceneLoader.GetCurrentSceneType() == SceneType.Home);
    }
}
