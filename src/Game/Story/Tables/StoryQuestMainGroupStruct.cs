/*
 * Derives the main groups from two other tables instead of storing them. Read() gathers the sub
 * groups by main group and chains each group to the one before it, while OpeningStories() finds
 * the scene that opens it. Filling Rows thus initializes the tables of sub groups, quests and
 * scenes, so their initializers must not need this one.
 */
using Solvira.Story.Tables;

namespace Solvira.Core.Story.StoryStructs;

/// <summary>The steps of quests between two scenes of the main story.</summary>
public static partial class StoryQuestMainGroupStruct
{
    private static readonly OrderedDictionary<string, ItemStruct> Rows = Read();

    public static readonly StoryIds<ItemKey> EnumToStringId = new(Rows.Keys);
    public static readonly StoryKeys<ItemKey> StringToEnumId = new(Rows.IndexOf);
    public static readonly IReadOnlyDictionary<string, ItemStruct> Map = Rows;

    private static OrderedDictionary<string, ItemStruct> Read()
    {
        OrderedDictionary<string, ItemStruct> rows = [];
        Dictionary<string, string> openingStories = OpeningStories();
        string previous = "none";
        // GroupBy keeps the order in which groups first appear, which decides both the chain and
        // the key numbers.
        foreach (IGrouping<string, StoryQuestSubGroupStruct.ItemStruct> subGroups in StoryQuestSubGroupStruct.Map.Values.GroupBy(row => row.QuestMainGroupId))
        {
            rows.Add(subGroups.Key, new()
            {
                QuestMainGroupId = subGroups.Key,
                RequiredStoryId = openingStories[subGroups.Key],
                RequiredQuestMainGroupId = previous,
                QuestSubGroupIds = string.Join(", ", subGroups.Select(row => row.QuestSubGroupId)),
            });
            previous = subGroups.Key;
        }

        return rows;
    }

    /// <summary>Scenes and quests take turns: the last scene before those that wait for a group opens the group.</summary>
    private static Dictionary<string, string> OpeningStories()
    {
        // From a group to its opening scene. Each group in Read() needs a scene that waits for it,
        // or the lookup there throws.
        Dictionary<string, string> stories = [];
        string previous = "none";
        foreach (StoryStruct.ItemStruct story in StoryStruct.Map.Values)
        {
            // TryAdd keeps the first hit. If scenes A and B wait for "none" and C and D for G,
            // then G is opened by B; D doesn't replace it with C.
            stories.TryAdd(story.RequiredQuestMainGroupId, previous);
            previous = story.StoryId;
        }

        return stories;
    }

    public sealed class ItemStruct
    {
        public string QuestMainGroupId { get; init; } = "";

        public string RequiredStoryId { get; init; } = "";

        public string RequiredQuestMainGroupId { get; init; } = "";

        /// <summary>In playing order, joined by ", ".</summary>
        public string QuestSubGroupIds { get; init; } = "";
    }
}
