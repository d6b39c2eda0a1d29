/*
 * Gives access to the quests that StoryRoad.Main holds, by key, id and row, without a table of its
 * own. The sub groups are gathered from these rows and the main groups from the sub groups, so the
 * order and group ids here shape both. Moving a quest also changes the key numbers of those it
 * passes.
 */
using Solvira.Story.Tables;

namespace Solvira.Core.Story.StoryStructs;

/// <summary>Every quest of the main story: what the player makes on the board, or whom he talks or gives something to.</summary>
public static partial class StoryQuestStruct
{
    public static readonly StoryIds<ItemKey> EnumToStringId = new(StoryRoad.Main.Quests.Keys);
    public static readonly StoryKeys<ItemKey> StringToEnumId = new(StoryRoad.Main.Quests.IndexOf);
    public static readonly IReadOnlyDictionary<string, ItemStruct> Map = StoryRoad.Main.Quests;

    public sealed class ItemStruct
    {
        public string QuestId { get; init; } = "";

        public string QuestMainGroupId { get; init; } = "";

        /// <summary>
        /// StoryQuestSubGroupStruct groups by this, so quests with equal values form one sub group.
        /// </summary>
        public string QuestSubGroupId { get; init; } = "";

        public string QuestTypeId { get; init; } = "";

        public string Item01Id { get; init; } = "";

        public int Amount01 { get; init; }

        public string Item02Id { get; init; } = "";

        public int Amount02 { get; init; }

        public string Item03Id { get; init; } = "";

        public int Amount03 { get; init; }

        public string Item04Id { get; init; } = "";

        public int Amount04 { get; init; }
    }
}
