/*
 * Folds the scenes of StoryStruct into rows for replay. Read walks them in order and either opens
 * a new row or widens the last one. The fields are set from top to bottom, so the list of joined
 * scenes must stay above Rows, and Rows above the three look-ups that are made from it.
 */
using Solvira.Story.Tables;

namespace Solvira.Core.Story.StoryStructs;

/// <summary>The scenes of the main story as they are replayed: mostly one by one, some together.</summary>
public static partial class StoryReplayGroupStruct
{
    private static readonly HashSet<string> PlayedWithTheOneBefore =
    [
        "story_01_004", "story_01_006", "story_01_008", "story_01_011", "story_01_014", "story_01_015", "story_01_016",
        "story_01_020", "story_01_022", "story_02_002", "story_02_010", "story_02_012", "story_02_014", "story_02_027",
        "story_03_004",
    ];

    private static readonly OrderedDictionary<string, ItemStruct> Rows = Read();

    public static readonly StoryIds<ItemKey> EnumToStringId = new(Rows.Keys);
    public static readonly StoryKeys<ItemKey> StringToEnumId = new(Rows.IndexOf);
    public static readonly IReadOnlyDictionary<string, ItemStruct> Map = Rows;

    private static OrderedDictionary<string, ItemStruct> Read()
    {
        ItemStruct last = new() { StoryReplayGroupId = "none", StoryIds = "none" };
        OrderedDictionary<string, ItemStruct> rows = new() { [last.StoryReplayGroupId] = last };
        // Skips the "none" row, which was added by hand above. The first scene that requires
        // "block" ends the walk, whatever follows it.
        foreach (StoryStruct.ItemStruct story in StoryStruct.Map.Values.Skip(1).TakeWhile(story => story.RequiredStoryId != "block"))
        {
            bool joins = PlayedWithTheOneBefore.Contains(story.StoryId);
            int group = story.ChapterNum > last.ChapterNum ? 1 : joins ? last.GroupNum : last.GroupNum + 1;
            last = new()
            {
                StoryReplayGroupId = $"story_replay_group_{story.ChapterNum:00}_{group:000}",
                ChapterNum = story.ChapterNum,
                GroupNum = group,
                StoryIds = joins ? $"{last.StoryIds}, {story.StoryId}" : story.StoryId,
            };
            // If chapter 1 has scenes 1 to 4, story_01_003 opens group 3 and story_01_004 stays in
            // it: the same key is written again, so the longer row replaces the shorter one in its
            // old place.
            rows[last.StoryReplayGroupId] = last;
        }

        return rows;
    }

    public sealed class ItemStruct
    {
        public string StoryReplayGroupId { get; init; } = "";

        public int ChapterNum { get; init; }

        public int GroupNum { get; init; }

        /// <summary>In playing order, joined by ", ".</summary>
        public string StoryIds { get; init; } = "";
    }
}
