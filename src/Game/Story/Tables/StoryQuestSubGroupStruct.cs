/*
 * Gathers the quests of the main story into sub groups, once, when the class is first used. Read()
 * goes through StoryQuestStruct.Map, and StoryQuestMainGroupStruct builds its groups from the
 * result in turn. Sub groups stand in the order of their first quests, which also sets their key
 * numbers.
 */
using Solvira.Story.Tables;

namespace Solvira.Core.Story.StoryStructs;

/// <summary>The quests that are listed, counted and skipped together: those of the board, a chat, or a gift.</summary>
public static partial class StoryQuestSubGroupStruct
{
    private static readonly OrderedDictionary<string, ItemStruct> Rows = Read();

    public static readonly StoryIds<ItemKey> EnumToStringId = new(Rows.Keys);
    public static readonly StoryKeys<ItemKey> StringToEnumId = new(Rows.IndexOf);
    public static readonly IReadOnlyDictionary<string, ItemStruct> Map = Rows;

    private static OrderedDictionary<string, ItemStruct> Read()
    {
        OrderedDictionary<string, ItemStruct> rows = [];
        // Equal ids are gathered even when other quests stand between them, so no key comes twice
        // and Add can't meet a duplicate.
        foreach (IGrouping<string, StoryQuestStruct.ItemStruct> quests in StoryQuestStruct.Map.Values.GroupBy(quest => quest.QuestSubGroupId))
        {
            rows.Add(quests.Key, new()
            {
                QuestSubGroupId = quests.Key,
                QuestMainGroupId = quests.First().QuestMainGroupId,
                QuestIds = string.Join(", ", quests.Select(quest => quest.QuestId)),
            });
        }

        return rows;
    }

    /// <summary>
    /// The main group is taken from the first quest, so all quests of a sub group have to name the
    /// same one.
    /// </summary>
    public sealed class ItemStruct
    {
        public string QuestSubGroupId { get; init; } = "";

        public string QuestMainGroupId { get; init; } = "";

        /// <summary>In playing order, joined by ", ".</summary>
        public string QuestIds { get; init; } = "";
    }
}
