/*
 * Checks how ids of scenes, quests and replay groups are split into a prefix and numbers, and how
 * the model of the player's progress judges what is completed. The splitting matters for the rest,
 * since the furthest scene or group is found by chapter and number, not by the order in which ids
 * were given. The model is filled directly, without server or game.
 */
using Solvira.Core.Story;

namespace Solvira.Game.Tests.Story;

public class UserStoryModelTests
{
    /// <summary>
    /// The test framework makes a new instance of the class for each case, so each one starts with
    /// an empty model.
    /// </summary>
    private readonly UserStoryModel _model = new();

    /// <summary>
    /// A part that is missing or no number becomes 0 without spoiling the parts after it:
    /// story_x_002 still yields scene 2. Null yields an empty prefix.
    /// </summary>
    [Theory]
    [InlineData("story_31_016", "story", 31, 16, 0)]
    [InlineData("c2601-story_01_001_7", "c2601-story", 1, 1, 7)]
    [InlineData("none", "none", 0, 0, 0)]
    [InlineData("story_x_002", "story", 0, 2, 0)]
    [InlineData(null, "", 0, 0, 0)]
    public void Ids_of_scenes_come_apart(string? id, string initial, int chapter, int scene, int order)
    {
        StoryIdentifier.SplitStoryId(id, out string a, out int b, out int c, out int d);
        Assert.Equal((initial, chapter, scene, order), (a, b, c, d));
    }

    /// <summary>
    /// Tutorial ids have no chapter. In tutorial_04_01_01 the 4 is the main group, and the numbers
    /// behind it are left at 0.
    /// </summary>
    [Theory]
    [InlineData("main_03_02_01_04", "main", 3, 2, 1, 4)]
    [InlineData("main_03_02", "main", 3, 2, 0, 0)]
    [InlineData("tutorial_04_01_01", "tutorial", 0, 4, 0, 0)]
    [InlineData("x-mas-2025-quest_01_02", "x-mas-2025-quest", 1, 2, 0, 0)]
    public void Ids_of_quests_come_apart(string id, string initial, int chapter, int mainGroup, int subGroup, int order)
    {
        StoryIdentifier.SplitQuestId(id, out string a, out int b, out int c, out int d, out int e);
        Assert.Equal((initial, chapter, mainGroup, subGroup, order), (a, b, c, d, e));
    }

    /// <summary>
    /// Here the prefix contains underscores itself. An event id written with hyphens is not taken
    /// apart at all and yields an empty prefix and zeros.
    /// </summary>
    [Theory]
    [InlineData("story_replay_group_05_012", "story_replay_group", 5, 12)]
    [InlineData("c2601-story-replay-group_01_001", "", 0, 0)]
    public void Ids_of_replays_come_apart(string id, string initial, int chapter, int group)
    {
        StoryIdentifier.SplitReplayStoryGroupId(id, out string a, out int b, out int c);
        Assert.Equal((initial, chapter, group), (a, b, c));
    }

    [Fact]
    public void No_requirement_counts_as_completed_and_what_is_blocked_never_does()
    {
        foreach (string? id in (string?[])[null, "", "none"])
            Assert.Equal((StoryState.Completed, StoryState.Completed, true, true), (_model.GetUserStoryState(id), _model.GetUserQuestState(id), _model.IsStoryCompletedInRun(id), _model.IsQuestCompletedInRun(id)));
        Assert.Equal(StoryState.InProgress, _model.GetUserStoryState("block"));
    }

    /// <summary>
    /// story_02_001 beats story_01_009 because the chapter is compared before the scene. Scenes
    /// with another prefix do not count, so a lone vive8zo scene yields an empty id.
    /// </summary>
    [Theory]
    [InlineData("story_02_003", "story_01_001", "story_02_003", "story_02_001")]
    [InlineData("story_02_001", "story_02_001", "story_01_009")]
    [InlineData("", "vive8zo-story_01_001")]
    public void The_furthest_scene_counts_by_chapter_first(string latest, params string[] stories)
    {
        _model.SetCompletedStoryIds(stories, []);
        Assert.Equal(latest, _model.GetLatestCompleteStoryId());
    }

    /// <summary>
    /// In the first case main_01_02_01_01 lies further on, but main_01_02 itself is not in the
    /// list, so main_01_01 remains. The two tutorial ids split into equal numbers, and the one
    /// given last comes out.
    /// </summary>
    [Theory]
    [InlineData("main_01_01", "main_01_01_01_01", "main_01_01", "main_01_02_01_01")]
    [InlineData("tutorial_01", "tutorial_01_01_01", "tutorial_01")]
    [InlineData("tutorial_01_01_01", "tutorial_01", "tutorial_01_01_01")]
    [InlineData("", "main_01_01_01_01", "tutorial_05")]
    public void The_furthest_group_is_one_that_was_claimed(string latest, params string[] quests)
    {
        _model.SetCompletedStoryIds([], quests);
        Assert.Equal(latest, _model.GetLatestCompleteQuestMainGroupId());
    }

    [Fact]
    public void A_round_counts_only_what_was_done_in_it()
    {
        _model.SetCompletedStoryIds(["story_01_001", "story_30_001", "vive8zo-story_01_001"], ["tutorial_01", "main_01_01"]);
        _model.SetRoundProgress(2, ["story_01_002"], ["main_02_01", "tutorial_05", "main_01_07"]);
        Assert.False(_model.IsStoryCompletedInRun("story_01_001"));
        Assert.True(_model.IsStoryCompletedInRun("story_01_002"));
        // The side story is not part of the round's list, yet its earlier completion still counts.
        Assert.True(_model.IsStoryCompletedInRun("vive8zo-story_01_001"));
        Assert.False(_model.IsQuestCompletedInRun("main_01_01"));
        // Chapter 2 wins although main_01_07 stands last in the list.
        Assert.Equal("main_02_01", _model.GetLatestCompleteQuestMainGroupIdInRun());
        // Scenes up to story_30_001, the furthest one ever completed, are a rerun, even
        // story_29_010, which is not in the list itself.
        Assert.Equal((true, true, false, false), (_model.IsRerunStory("story_29_010"), _model.IsRerunStory("story_30_001"), _model.IsRerunStory("story_30_002"), _model.IsRerunStory("vive8zo-story_01_001")));
        Assert.True(_model.IsRerunQuest("tutorial_02_01_01"));

        _model.SetUserStoryState("story_01_001", StoryState.Completed);
        _model.SetUserQuestState("c2601-quest_01_01_01_01", StoryState.Completed);
        Assert.True(_model.IsStoryCompletedInRun("story_01_001"));
        Assert.Equal(["c2601-quest_01_01_01_01"], _model.GetAllCompletedQuestIds("c2601-quest"));

        // A negative round becomes 0, and then the overall progress counts again, with
        // story_30_001 in it.
        _model.SetRoundProgress(-1, ["story_01_001"], ["main_01_01"]);
        Assert.Equal((0, true), (_model.Round, _model.IsStoryCompletedInRun("story_30_001")));
        _model.ResetStoreyState();
        Assert.Equal((false, ""), (_model.IsLoaded, _model.GetLatestCompleteStoryId()));
    }
}
