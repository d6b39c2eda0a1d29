/*
 * Computes the rows of a story beside the main one from its prefix and from the scene count and
 * quest groups that ShortStory.Of gives for it. Each constructor fills Map once, first with the
 * row "none" and then with the others in order of play. The tables don't look each other up: their
 * rows fit together because they build the same ids, by SceneId, GroupId and equal suffixes. A
 * changed id format therefore has to be changed in each table that writes it.
 */
namespace Solvira.Story.Tables;

/// <summary>Rows by their ids, in the order of play. The first is "none".</summary>
public interface IStoryTable<TRow>
{
    OrderedDictionary<string, TRow> Map { get; }
}

/// <summary>A table of a story beside the main one. Each object has rows of its own.</summary>
public abstract class ShortStoryTable<TRow> : IStoryTable<TRow>
{
    public OrderedDictionary<string, TRow> Map { get; } = [];

    /// <summary>
    /// Number 0 means "nothing before", so callers can pass the number of the previous scene
    /// without a check. Scene 7 of the story "x" becomes "x-story_01_007".
    /// </summary>
    private protected static string SceneId(string story, int scene) => scene == 0 ? "none" : $"{story}-story_01_{scene:000}";

    private protected static string GroupId(string story, int group) => group == 0 ? "none" : $"{story}-quest_01_{group:00}";
}

public abstract class SceneTable<TRow> : ShortStoryTable<TRow> where TRow : SceneRow, new()
{
    /// <param name="story">How all ids of the story begin.</param>
    protected SceneTable(string story)
    {
        Add("none", 0, 0, "none", "none");
        // Scene 3 waits for scene 002 and group 02; scene 1 gets "none" for both, since its
        // predecessor has number 0.
        for (int scene = 1; scene <= ShortStory.Of(story).SceneCount; scene++)
            Add(SceneId(story, scene), 1, scene, SceneId(story, scene - 1), GroupId(story, scene - 1));
    }

    private protected void Add(string id, int chapter, int scene, string requiredStory, string requiredGroup) =>
        Map.Add(id, new() { StoryId = id, ChapterNum = chapter, SceneNum = scene, RequiredStoryId = requiredStory, RequiredQuestMainGroupId = requiredGroup });
}

public abstract class ReplayGroupTable<TRow> : ShortStoryTable<TRow> where TRow : ReplayGroupRow, new()
{
    /// <inheritdoc cref="SceneTable{TRow}(string)"/>
    protected ReplayGroupTable(string story)
    {
        Map.Add("none", new() { StoryReplayGroupId = "none", StoryIds = "none" });
        // Each scene is a replay group of its own with the same number, so StoryIds holds a single
        // id here.
        for (int group = 1; group <= ShortStory.Of(story).SceneCount; group++)
        {
            string id = $"{story}-story-replay-group_01_{group:000}";
            Map.Add(id, new() { StoryReplayGroupId = id, ChapterNum = 1, GroupNum = group, StoryIds = SceneId(story, group) });
        }
    }
}

public abstract class MainGroupTable<TRow> : ShortStoryTable<TRow> where TRow : MainGroupRow, new()
{
    /// <inheritdoc cref="SceneTable{TRow}(string)"/>
    protected MainGroupTable(string story)
    {
        Map.Add("none", new() { QuestMainGroupId = "none", RequiredStoryId = "none", RequiredQuestMainGroupId = "none", QuestSubGroupIds = "none" });
        // Groups lie between scenes, so there is one fewer: 4 scenes give groups 01 to 03. Group
        // 02 opens after scene 002 and group 01, and scene 003 waits for it in turn.
        for (int group = 1; group < ShortStory.Of(story).SceneCount; group++)
        {
            string id = GroupId(story, group);
            Map.Add(id, new()
            {
                QuestMainGroupId = id,
                RequiredStoryId = SceneId(story, group),
                RequiredQuestMainGroupId = GroupId(story, group - 1),
                QuestSubGroupIds = id + "_01",
            });
        }
    }
}

public abstract class RewardTable<TRow> : ShortStoryTable<TRow> where TRow : RewardRow, new()
{
    /// <param name="story">How all ids of the story begin.</param>
    /// <param name="thirdType">What the row "none" has as the type of its third thing.</param>
    protected RewardTable(string story, string thirdType = "none")
    {
        // thirdType reaches this row only. The rows of the groups keep the empty strings and zeros
        // of RewardRow.
        Map.Add("none", new() { QuestMainGroupId = "none", Item01TypeId = "none", Item02TypeId = "none", Item03TypeId = thirdType, Item04TypeId = "none" });
        for (int group = 1; group < ShortStory.Of(story).SceneCount; group++)
            Map.Add(GroupId(story, group), new() { QuestMainGroupId = GroupId(story, group) });
    }
}

public abstract class SubGroupTable<TRow> : ShortStoryTable<TRow> where TRow : SubGroupRow, new()
{
    /// <inheritdoc cref="SceneTable{TRow}(string)"/>
    protected SubGroupTable(string story)
    {
        Map.Add("none", new() { QuestSubGroupId = "none", QuestMainGroupId = "none", QuestIds = "none" });
        // Index() counts from 0 but ids from 1, hence the + 1. A group has one sub group, whose
        // "_01" has to match what MainGroupTable writes.
        foreach ((int index, string[] quests) in ShortStory.Of(story).Groups.Index())
        {
            string group = GroupId(story, index + 1), id = group + "_01";
            Map.Add(id, new() { QuestSubGroupId = id, QuestMainGroupId = group, QuestIds = string.Join(", ", quests.Select((_, quest) => $"{id}_{quest + 1:00}")) });
        }
    }
}

public abstract class QuestTable<TRow> : ShortStoryTable<TRow> where TRow : QuestRow, new()
{
    /// <param name="story">How all ids of the story begin.</param>
    /// <param name="ask">Writes into a row what its quest asks for.</param>
    protected QuestTable(string story, Action<TRow, string> ask)
    {
        Add("none", "none", "none", "none");
        foreach ((int index, string[] quests) in ShortStory.Of(story).Groups.Index())
        {
            string group = GroupId(story, index + 1);
            // These ids have to equal those that SubGroupTable joins: the second quest of group 03
            // ends in "quest_01_03_01_02" in both.
            foreach ((int quest, string wanted) in quests.Index())
                Add($"{group}_01_{quest + 1:00}", group, group + "_01", wanted);
        }

        // The callback runs for "none" too, with "none" as the wanted text, so it has to accept
        // that. QuestTypeId stays empty unless the callback sets it.
        void Add(string id, string group, string subGroup, string wanted)
        {
            var row = new TRow { QuestId = id, QuestMainGroupId = group, QuestSubGroupId = subGroup };
            ask(row, wanted);
            Map.Add(id, row);
        }
    }
}
