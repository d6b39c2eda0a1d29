/*
 * Reads the rewards of the main story's quest groups from rewards.csv, once, when the class is
 * first used. Read() takes three values for each group, and Row() spreads the reward text over
 * four numbered item slots. Slot splits one reward into id and amount and finds its type in
 * StoryPremiumItemStruct. The lookups then use the order of the file, after "none", as the order
 * of the keys.
 */
using Solvira.Story.Tables;

namespace Solvira.Core.Story.StoryStructs;

/// <summary>What the player gets for completing a quest main group.</summary>
public static partial class StoryQuestMainGroupRewardStruct
{
    private static readonly OrderedDictionary<string, ItemStruct> Rows = Read();

    public static readonly StoryIds<ItemKey> EnumToStringId = new(Rows.Keys);
    public static readonly StoryKeys<ItemKey> StringToEnumId = new(Rows.IndexOf);
    public static readonly IReadOnlyDictionary<string, ItemStruct> Map = Rows;

    private static OrderedDictionary<string, ItemStruct> Read()
    {
        // "none" is added here, so the file must not contain it: Add throws on an id that is
        // already there.
        OrderedDictionary<string, ItemStruct> rows = new() { ["none"] = Row("none", 0, "") };
        var file = new TableFile("rewards.csv");
        while (!file.IsAtEnd)
        {
            string id = file.Next();
            // Arguments are evaluated from left to right, so the experience is read before the
            // rewards, as the file has them. A number that can't be parsed makes the
            // initialization of the class fail.
            rows.Add(id, Row(id, int.Parse(file.NextKnown()), file.NextKnown()));
        }

        return rows;
    }

    private static ItemStruct Row(string group, int experience, string rewards)
    {
        // An empty text gives no items at all, instead of a single empty one, so that all four
        // slots stay "none".
        string[] items = rewards.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Slot first = new(items, 0);
        Slot second = new(items, 1);
        Slot third = new(items, 2);
        Slot fourth = new(items, 3);
        return new()
        {
            QuestMainGroupId = group,
            Exp = experience,
            Item01TypeId = first.TypeId,
            Item01Id = first.Id,
            Amount01 = first.Amount,
            Item02TypeId = second.TypeId,
            Item02Id = second.Id,
            Amount02 = second.Amount,
            Item03TypeId = third.TypeId,
            Item03Id = third.Id,
            Amount03 = third.Amount,
            Item04TypeId = fourth.TypeId,
            Item04Id = fourth.Id,
            Amount04 = fourth.Amount,
        };
    }

    public sealed class ItemStruct
    {
        public string QuestMainGroupId { get; init; } = "";

        public int Exp { get; init; }

        public string Item01TypeId { get; init; } = "";

        public string Item01Id { get; init; } = "";

        public int Amount01 { get; init; }

        public string Item02TypeId { get; init; } = "";

        public string Item02Id { get; init; } = "";

        public int Amount02 { get; init; }

        public string Item03TypeId { get; init; } = "";

        public string Item03Id { get; init; } = "";

        public int Amount03 { get; init; }

        public string Item04TypeId { get; init; } = "";

        public string Item04Id { get; init; } = "";

        public int Amount04 { get; init; }
    }

    /// <summary>
    /// One of the four rewards of a row. With two items, places 0 and 1 are filled, while 2 and 3
    /// return early and keep type "none", an empty id and amount 0.
    /// </summary>
    private readonly struct Slot
    {
        public readonly string TypeId = "none";
        public readonly string Id = "";
        public readonly int Amount;

        public Slot(string[] items, int place)
        {
            if (place >= items.Length)
                return;
            // The id has to be set first, because the type depends on it: an id in the premium
            // table is a "premium_item", any other a "merge_item".
            Id = TableFile.Item(items[place], out Amount);
            TypeId = StoryPremiumItemStruct.Map.ContainsKey(Id) ? "premium_item" : "merge_item";
        }
    }
}
