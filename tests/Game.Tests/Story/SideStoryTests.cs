/*
 * Follows a side story through the home screen: locked at first, then its first scene, the quests
 * of that scene, and the second scene. The steps build on each other, as each needs the window or
 * the progress that the one before it left. Quests are completed through the service instead of on
 * the board, but the finished group is handed in by its button.
 */
using Solvira.Core.Story;
using Solvira.Home.Windows.SideStoryQuestPopup;
using Solvira.Home.Windows.StoryNotPurchasedAlertPopup;
using Solvira.Store;

namespace Solvira.Game.Tests.Story;

/// <summary>The story of somebody who comes later, from the home screen's button to its next scene.</summary>
public sealed class SideStoryTests : HomeStoryTest
{
    [Fact]
    public void A_scene_is_followed_by_its_quests_and_they_by_the_next_scene()
    {
        // Between two events.
        ComeHome(StoryPoint.Before("story_01_011"), new(2026, 7, 21, 9, 0, 0, TimeSpan.Zero));
        CloseAll();

        // Nobody has met vive8zo yet.
        Rig.Tap("SideQuestButton");
        Rig.Until(() => Windows.IsWindowOpened<SideStoryQuestPopupPresenter>());
        Rig.Advance(.6);
        Rig.Picture("side-stories-locked");
        Tap<SideStorySelectItem>();
        Rig.Until(() => Windows.IsWindowOpened<StoryNotPurchasedAlertPopupPresenter>());
        Rig.Advance(.6);
        Rig.Picture("side-story-owner");
        CloseAll();

        // Adding the id stands in for buying the character. The same button now leads to the first
        // scene instead of the locked list.
        Rig.InFrame(() => Get<IPurchaseCharacterService>().AvailableCharacterIds.Add("vive8zo"));
        Rig.Tap("SideQuestButton");
        PlayScene("vive8zo-story_01_001");
        Rig.Until(() => Windows.IsWindowOpened<SideStoryQuestPopupPresenter>());
        ISideStoryQuestManager quests = Get<ISideStoryQuestManager>();
        // The group is asked for only after the scene has been played, since it depends on the
        // progress. Its quests are completed one after another.
        Do(async () =>
        {
            string group = quests.GetAvailableSideStoryQuestMainGroupId(SideStoryType.Vive8zo);
            foreach (SideStoryStructs.StoryQuestItemStruct quest in quests.GetQuestSubGroups(group)!.SelectMany(subGroup => quests.GetQuests(subGroup.QuestSubGroupId)!))
                await Get<ISideStoryQuestService>().RequestCompleteSideStoryQuest(quest, null);
        });
        Rig.Advance(.6);
        Rig.Picture("side-stories");
        Tap<SideStorySelectItem>();
        Rig.Picture("side-story-chapters");
        Tap<SideStoryChapterSelectItem>();
        Rig.Picture("side-story-quests");
        // Handing in the group is what makes the second scene due. PlayScene also checks that it
        // was not completed before.
        Rig.Tap("CompleteButton");
        PlayScene("vive8zo-story_01_002");
    }

    /// <summary>
    /// Taps the centre of a component found by its type, and fails if there is none. The short wait
    /// lets the list change before a picture is taken.
    /// </summary>
    private void Tap<T>() where T : Component
    {
        Rig.Tap(Rig.Stage.Root.GetBelow<T>()!.Node.WorldCenter);
        Rig.Advance(.3);
    }
}
