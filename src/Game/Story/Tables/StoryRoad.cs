/*
 * Reads quests.csv once, from top to bottom, and fills Stories and Quests in that order, each with
 * a "none" row in front. The constructor carries the last scene and the last quest groups along,
 * so what a line means depends on those above it. StoryStruct publishes Stories, and
 * StoryReplayGroupStruct builds on that.
 */
using Solvira.Core.Story.StoryStructs;

namespace Solvira.Story.Tables;

/// <summary>The main story from beginning to end, as quests.csv tells it: scenes, and the quests that stand between them.</summary>
internal sealed class StoryRoad
{
    public static readonly StoryRoad Main = new();

    private StoryRoad()
    {
        string story = "none";
        string mainGroup = "none";
        string subGroup = "none";
        AddStory(story, story, mainGroup);
        AddQuest("none", mainGroup, subGroup, "none", "", "");
        var file = new TableFile("quests.csv");
        while (!file.IsAtEnd)
        {
            string id = file.Next();
            string first = file.NextKnown();
            string second = file.NextKnown();
            if (id.StartsWith("story_", StringComparison.Ordinal))
            {
                // The group is that of the last quest above, so a scene right behind another
                // requires the same group again.
                AddStory(id, story, mainGroup);
                story = id;
            }
            else if (id == "block")
            {
                // Nobody ever completes "block": the scenes behind it are not ready to be played.
                story = id;
            }
            else
            {
                // Groups are cut from the id: a_01_02_03 gives a_01 and a_01_02. Ids under six
                // characters would throw here.
                if (!id.StartsWith(subGroup, StringComparison.Ordinal))
                    (mainGroup, subGroup) = (id[..^6], id[..^3]);
                AddQuest(id, mainGroup, subGroup, TypeOf(id, first), first, second);
            }
        }

        // Requires itself, so a walk that stops at "block" ends here at the latest.
        AddStory("block", "block", "");
    }

    public OrderedDictionary<string, StoryStruct.ItemStruct> Stories { get; } = [];

    public OrderedDictionary<string, StoryQuestStruct.ItemStruct> Quests { get; } = [];

    private static string TypeOf(string questId, string item)
    {
        if (item.StartsWith("any", StringComparison.Ordinal))
            return item == "any" ? "send_gift" : "character_chat";
        return questId[0] == 't' ? "tutorial_game_merge" : "game_merge";
    }

    private void AddStory(string id, string previous, string mainGroup)
    {
        // The digits are read at fixed places: "story_01_004" gives chapter 1 and scene 4.
        bool isScene = id.StartsWith("story_", StringComparison.Ordinal);
        Stories.Add(id, new()
        {
            StoryId = id,
            ChapterNum = isScene ? int.Parse(id.AsSpan(6, 2)) : 0,
            SceneNum = isScene ? int.Parse(id.AsSpan(9, 3)) : 0,
            RequiredStoryId = previous,
            RequiredQuestMainGroupId = mainGroup,
        });
    }

    /// <summary>
    /// Initializers run in the order written, so each amount comes from the call just above it. An
    /// empty cell gives "none" and 0.
    /// </summary>
    private void AddQuest(string id, string mainGroup, string subGroup, string type, string first, string second) => Quests.Add(id, new()
    {
        QuestId = id,
        QuestMainGroupId = mainGroup,
        QuestSubGroupId = subGroup,
        QuestTypeId = type,
        Item01Id = TableFile.Item(first, out int firstAmount),
        Amount01 = firstAmount,
        Item02Id = TableFile.Item(second, out int secondAmount),
        Amount02 = secondAmount,
        Item03Id = "none",
        Item04Id = "none",
    });
}
