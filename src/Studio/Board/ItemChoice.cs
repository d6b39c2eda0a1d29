using static Solvira.Studio.Board.QuestTargets;

namespace Solvira.Studio.Board;

/// <summary>Chooses the items that each chapter asks for: the new ones, and old ones up to the chapter's count.</summary>
internal sealed class ItemChoice(Catalogue catalogue, List<QuestDraft> quests, Random random)
{
    private readonly List<(AskedLine Line, Item Item)> _asked =
    [
        .. Lines.SelectMany(line => catalogue.Line(line.Line).Items
            .Where(item => item.Level >= line.Lowest && item.Level <= line.Highest).Select(item => (line, item))),
    ];

    /// <summary>Items that are asked so often that no chapter can do without them.</summary>
    private readonly HashSet<string> _always =
    [
        .. TopPairs.SelectMany(pair => new[] { pair.A, pair.B }),
        .. Named.Values.SelectMany(pair => new[] { pair.A, pair.B }),
        .. ItemCounts.Where(pair => pair.Value > 1).Select(pair => pair.Key),
    ];

    private readonly HashSet<Item> _known = [];

    public HashSet<Item>[] Choose()
    {
        var result = new HashSet<Item>[DistinctItems.Length];
        for (int chapter = 1; chapter <= result.Length; chapter++)
        {
            result[chapter - 1] = Choose(chapter);
            _known.UnionWith(result[chapter - 1]);
        }

        return result;
    }

    private HashSet<Item> Choose(int chapter)
    {
        int highest = HighestLevel[chapter - 1];
        int newItems = NewItems[chapter - 1];
        var chosen = new Selection(quests, chapter);

        // One of each level has to be among the items.
        List<Item> fresh = Fresh(chapter);
        HashSet<int> levels = [.. _known.Concat(fresh.Take(newItems)).Select(item => item.Level)];
        chosen.Take(
            Enumerable.Range(1, highest).Where(level => !levels.Contains(level))
                .Select(level => fresh.Where(item => item.Level == level).Take(3).Last()), // the first two belong to the family that starts
            newItems);
        chosen.Take(fresh, newItems);

        List<Item> old = Old(chapter);
        int count = DistinctItems[chapter - 1];
        chosen.Take(quests.Where(quest => quest.IsFixed && quest.Group.Chapter == chapter).SelectMany(quest => new[] { quest.A, quest.B }), count);
        if (chosen.Items.All(item => item.Level < highest))
            chosen.Take(old.Where(item => item.Level == highest).Take(1), count);
        while (chosen.Items.Count < count)
            chosen.Take([chosen.MostWanted(old) ?? throw new InvalidOperationException($"Too few items for chapter {chapter}.")], count);
        return chosen.Items;
    }

    /// <summary>Easy items first, with some harder ones after the first chapter.</summary>
    private List<Item> Fresh(int chapter)
    {
        bool isLast = chapter == DistinctItems.Length;
        return
        [
            .. _asked.Where(pair => pair.Line.FirstChapter <= chapter && pair.Item.Level <= HighestLevel[chapter - 1] && !_known.Contains(pair.Item))
                .Where(pair => isLast || pair.Line.Family != "Medicine" || pair.Item.Level < 10)
                .OrderBy(pair => pair.Item.Level - HeadStart(pair.Item)).ThenBy(pair => pair.Line.FirstChapter).ThenBy(pair => pair.Item.Index)
                .Select(pair => pair.Item),
        ];

        int HeadStart(Item item)
        {
            if (chapter == 1)
                return 0;
            if (_always.Contains(item.Id))
                return 9;
            return (item.Level + item.Chain.Family.Length) % 3 == 0 ? 4 : 0;
        }
    }

    /// <summary>
    /// Old items take turns, a level of a family at a time. The dearest and the simplest pause most often, and chapters
    /// 2 to 5, which have few quests, rest more of the simple ones.
    /// </summary>
    private List<Item> Old(int chapter)
    {
        Dictionary<(string, int), double> turns = _known.Select(item => (item.Chain.Family, item.Level)).Distinct()
            .ToDictionary(key => key, key => random.NextDouble() + Pause(key.Level));
        return
        [
            .. _known.Where(item => ItemCounts.GetValueOrDefault(item.Id, 2) > 1)
                .OrderBy(item => _always.Contains(item.Id) ? -1 : turns[(item.Chain.Family, item.Level)]),
        ];

        double Pause(int level) => level switch
        {
            >= 9 => 1.5,
            1 => 0.6,
            8 => 0.3,
            <= 3 when chapter <= 5 => 0.7,
            2 => 0.2,
            _ => 0,
        };
    }

    /// <summary>The items chosen for a chapter. A line can't show more items than it has quests there.</summary>
    private sealed class Selection(List<QuestDraft> quests, int chapter)
    {
        private readonly Dictionary<string, int> _room = Lines.ToDictionary(
            line => line.Line,
            line => quests.Count(quest => quest.Group.Chapter == chapter && (quest.LineA == line || quest.LineB == line)));

        public HashSet<Item> Items { get; } = [];

        public void Take(IEnumerable<Item> items, int count)
        {
            foreach (Item item in items)
            {
                if (Items.Count < count && _room[item.Chain.Line] > 0 && Items.Add(item))
                    _room[item.Chain.Line]--;
            }
        }

        /// <summary>The next item of the line that has the most quests for each of its items.</summary>
        public Item? MostWanted(List<Item> items) => items
            .Where(item => !Items.Contains(item) && _room[item.Chain.Line] > 0)
            .MaxBy(item => (double)(_room[item.Chain.Line] + 1) / (1 + Items.Count(other => other.Chain == item.Chain)));
    }
}
