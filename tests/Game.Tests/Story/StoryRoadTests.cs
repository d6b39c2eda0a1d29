/*
 * Checks which scene, quest group or round of reading comes next. Most tests put the player at a
 * StoryPoint, which holds the finished scenes and the claimed quest groups, and then ask the
 * managers directly without opening a window. The rounds are also saved to the server and fetched
 * again, and the last test goes through the board itself.
 */
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.Utils;
using Solvira.Home.Windows.StoryModePopup;
using Tavrel.Game.Messages;

namespace Solvira.Game.Tests.Story;

/// <summary>What comes next, in the first time through and in the rounds after it.</summary>
public sealed class StoryRoadTests : StoryTest
{
    /// <summary>
    /// Seen are all scene rows but the first and the last two, and claimed are all quest groups but
    /// the first. With that, no scene is left to play.
    /// </summary>
    private static readonly StoryPoint TheEnd = new([.. StoryStruct.Map.Keys.Skip(1).SkipLast(2)], [.. StoryQuestMainGroupStruct.Map.Keys.Skip(1)]);

    private IStoryQuestManager Quests => Get<IStoryQuestManager>();

    private IStoryService Service => Get<IStoryService>();

    [Fact]
    public void Scenes_and_quests_take_turns()
    {
        Assert.Equal("story_01_001", Stories.GetAvailableStory()!.StoryId);
        Assert.Null(Quests.GetAvailableQuestMainGroup());
        foreach (string id in (string[])["story_01_002", "story_01_010", "story_05_001", "story_31_016"])
        {
            GoTo(StoryPoint.Before(id));
            Assert.Equal((id, id), (Stories.GetAvailableStory()!.StoryId, Stories.GetIncompleteMainStory()!.StoryId));
        }

        // Scenes up to story_01_002 are seen, but of the quests only one is done. Its group is
        // then complete but not yet claimed, and until it is claimed the next scene is held back.
        GoTo(StoryPoint.Before("story_01_003") with { Quests = ["tutorial_01_01_01"] });
        Assert.Null(Stories.GetAvailableStory());
        StoryQuestMainGroupStruct.ItemStruct group = Quests.GetAvailableQuestMainGroup()!;
        Assert.Equal(("tutorial_01", true, false), (group.QuestMainGroupId, Quests.IsQuestMainGroupCompletedAllSubGroupQuests(group), Quests.IsQuestMainGroupCompleted(group)));

        GoTo(TheEnd);
        Assert.Null(Stories.GetAvailableStory());
        Assert.Null(Stories.GetIncompleteMainStory());
        // The row "none" counts as completed, so a condition that names it is met at once. "block"
        // does not, and an unknown id answers false instead of throwing.
        Assert.Equal((true, false, false), (Stories.IsStoryCompleted("none"), Stories.IsStoryCompleted("block"), Stories.IsStoryCompleted("story_99_001")));
    }

    [Fact]
    public void Quests_are_found_by_their_type_and_never_behind_the_last_claimed_group()
    {
        StoryQuestMainGroupStruct.ItemStruct group = StoryQuestMainGroupStruct.Map["main_01_09"];
        Assert.Equal("main_01_09_01_01", Quests.GetAvailableQuestInMainGroup(group, StoryQuestTypeStruct.ItemKey.CharacterChat)!.QuestId);
        // A group without a quest of the wanted type answers null.
        Assert.Null(Quests.GetAvailableQuestInMainGroup(group, StoryQuestTypeStruct.ItemKey.SendGift));

        // Scenes are taken from a later point than quests, so several groups of chapter 2 are open
        // at once and the earliest is offered.
        GoTo(new(StoryPoint.Before("story_02_010").Stories, StoryPoint.Before("story_02_001").Quests));
        Assert.Equal("main_02_01", Quests.GetAvailableQuestMainGroup()!.QuestMainGroupId);
        // Claiming main_02_03 skips the two groups before it. They are not offered afterwards,
        // because the search goes on from the last claimed group.
        Rig.InFrame(() => Bus.Fire(new StoryQuestMainGroupCompleteMessage { MainGroup = StoryQuestMainGroupStruct.Map["main_02_03"] }));
        Assert.Null(Quests.GetAvailableQuestMainGroup());
        // A chapter without quests counts as completed, as nothing in it is left to do.
        Assert.Equal((true, true, false), (Quests.IsChapterQuestAllCompleted(99), Quests.IsLastQuestMainGroupInCurrentChapter(StoryQuestMainGroupStruct.Map["main_01_13"]), Quests.IsLastQuestMainGroupInCurrentChapter(group)));
    }

    [Fact]
    public void Sets_list_what_a_quest_asks_for_and_what_a_group_pays()
    {
        // A slot counts only with both an id and an amount: the first has no amount and the second
        // no id, so c and d remain.
        var quest = new StoryQuestStruct.ItemStruct { QuestId = "x", QuestTypeId = "game_merge", Item01Id = "a", Item02Id = "", Amount02 = 3, Item03Id = "c", Amount03 = 1, Item04Id = "d", Amount04 = 2 };
        Assert.Equal([new("c", 1), new("d", 2)], new StoryQuestItemSet(quest).QuestItems);
        // A quest that was given no id answers "none" instead of null.
        Assert.Equal("none", new StoryQuestItemSet(new() { QuestTypeId = "?" }).Quest.QuestId);
        StoryQuestMainGroupRewardItemSet reward = new(StoryQuestMainGroupStruct.Map["tutorial_04"]);
        Assert.Equal([new("energy", 20, StoryQuestRewardTypeStruct.ItemKey.PremiumItem)], reward.QuestMainGroupRewardItems);
        // The 20 experience is kept apart from the items, and a group that pays no items has a
        // count of 0.
        Assert.Equal((20, 0), (reward.Experience, new StoryQuestMainGroupRewardItemSet(StoryQuestMainGroupStruct.Map["tutorial_03"]).ItemCount));
    }

    [Fact]
    public void Replays_open_when_all_of_their_scenes_were_seen()
    {
        GoTo(StoryPoint.Before("story_01_004"));
        // TakeWhile stops at the first closed group, so this lists what is open without a gap,
        // leaving out the first row.
        string[] groups = [.. StoryReplayGroupStruct.Map.Keys.Skip(1).TakeWhile(Stories.IsAvailableStoryReplayGroupId)];
        Assert.Equal(["story_replay_group_01_001", "story_replay_group_01_002"], groups);
        // After the last group of chapter 1 comes the first of chapter 2. The very last group and
        // an unknown id both give an empty string.
        Assert.Equal("story_replay_group_02_001", Stories.GetNextStoryReplayGroupId(StoryReplayGroupStruct.Map.Values.Last(group => group.ChapterNum == 1).StoryReplayGroupId));
        Assert.Equal(("", ""), (Stories.GetNextStoryReplayGroupId(StoryReplayGroupStruct.Map.Keys.Last()), Stories.GetNextStoryReplayGroupId("?")));
        // The ids are split at the commas, and one without a row is dropped.
        Assert.Equal(["story_01_001"], Stories.GetStoriesInReplayGroup(new() { StoryIds = "story_01_001, story_99_001" }).Select(story => story.StoryId));
    }

    [Fact]
    public void The_story_can_be_read_again_in_rounds()
    {
        Assert.Equal(StoryModeState.Hidden, Service.GetStoryModeState());
        // Before the end is reached a new round is refused, and the answer is false.
        Assert.False(Rig.Await(Service.StartNewRerun));
        GoTo(TheEnd);
        Assert.Equal(StoryModeState.StartRerun, Service.GetStoryModeState());
        // There is no place to go on from yet, but the round is filled in all the same: 1, the one
        // that would begin.
        Assert.False(Service.TryGetRerunSavePoint(out int round, out _, out _));
        Assert.Equal(1, round);

        Assert.True(Rig.Await(Service.StartNewRerun));
        Assert.Equal((1, "story_01_001", StoryModeState.ContinueRerun), (Progress.Round, Stories.GetAvailableStory()!.StoryId, Service.GetStoryModeState()));
        Rig.Await(() => Save("story_01_001"));
        Assert.Equal("story_01_002", Stories.GetAvailableStory()!.StoryId);
        // The epilogue counts as round 0 and sets the running round aside without losing it.
        Assert.True(Rig.Await(() => Service.SetEpilogueMode(true)));
        Assert.Equal((0, StoryModeState.ReturnToRerun), (Progress.Round, Service.GetStoryModeState()));
        Assert.True(Service.TryGetRerunSavePoint(out _, out int chapter, out int scene));
        // The save point names the scene to read next: story_01_001 is done, so it is chapter 1,
        // scene 2.
        Assert.Equal((1, 2), (chapter, scene));

        // The server remembers all of it.
        Do(() => Service.FetchUserStoryProgress());
        Assert.Equal((0, "story_01_001"), (Progress.Round, Progress.GetLatestCompleteStoryId()));
        Assert.True(Rig.Await(() => Service.SetEpilogueMode(false)));
        // Back in round 1, only the scene saved in that round counts as completed, although all
        // were seen the first time.
        Assert.Equal((1, true, false), (Progress.Round, Progress.IsStoryCompletedInRun("story_01_001"), Progress.IsStoryCompletedInRun("story_01_002")));
    }

    [Fact]
    public void Whoever_knows_the_end_is_asked_once_at_the_board_whether_to_read_again()
    {
        GoTo(TheEnd);
        OpenBoard();
        Rig.Until(() => Windows.IsWindowOpened<StoryModePopupPresenter>());
        Rig.Advance(.5);
        Rig.Tap("CloseButton");
        Rig.Advance(.5);
        Rig.Picture("board-story-mode");
        // An empty scene takes the place of the board, so that the next call really loads it anew.
        Rig.Do(() => Rig.Stage.Scenes.Open(new Node("Home")));
        OpenBoard();
        Rig.Advance(1);
        // The question does not come by itself a second time, but the button still opens it.
        Assert.False(Windows.IsWindowOpened<StoryModePopupPresenter>());
        Rig.Tap("StoryModeButton");
        Rig.Until(() => Windows.IsWindowOpened<StoryModePopupPresenter>());
    }

    private void OpenBoard()
    {
        // Listens before the loading starts, as the message may come at any time after it.
        List<LoadedGameMessage> loaded = Hear<LoadedGameMessage>();
        Rig.InFrame(() => SceneLoader.LoadScene(SceneType.MergeGame));
        Rig.Until(() => loaded.Count > 0, 30);
    }

    private async Task<bool> Save(string storyId)
    {
        // The result arrives through the callback, not the task, and stays false if the callback
        // is not called.
        bool saved = false;
        await Service.SaveStoryProgress(StoryStruct.Map[storyId], answer => saved = answer);
        return saved;
    }
}
