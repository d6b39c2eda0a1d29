/*
 * Gives every quest that isn't fixed its two items, then improves them step by step. The
 * constructor needs quests whose kind and lines are already dealt, and sets the error counters to
 * their values for no quests at all. Run makes a first choice, counts all quests in, and then
 * tries changes drawn by Choose. Count updates the tallies and errors as a quest goes in or out,
 * so Cost adds up a few numbers without walking through the quests.
 */
using static Solvira.Studio.Board.QuestTargets;

namespace Solvira.Studio.Board;

/// <summary>
/// Chooses the levels of all quests by simulated annealing: change a quest, keep the change if the counts fit better,
/// and at first also sometimes if they don't.
/// </summary>
internal sealed class LevelShuffle
{
    private const int Steps = 50_000_000;

    private readonly QuestDraft[] _quests;
    private readonly Dictionary<QuestDraft, QuestDraft[]> _alike; // quests of the same kind for the same lines
    private readonly Item[][][] _choices; // chapter, line: items to choose from
    private readonly Random _random;
    private readonly EnergyPlan _energy;
    private readonly DropBalance _balance;
    private readonly int _items;

    private readonly int[][] _usesInChapter;
    private readonly bool[][] _allowed;
    /// <summary>
    /// One flat block, indexed by group.Index * _items + item.Index.
    /// </summary>
    private readonly byte[] _usesInGroup;
    private readonly int[] _uses;
    private readonly int[] _pairs;
    private readonly int[] _wanted; // exact uses of an item, 0 for free ones
    private readonly Dictionary<int, int> _wantedPairs;

    // How far the quests are from their targets.
    private int _missing;
    private int _itemError;
    private int _pairError;
    /// <summary>
    /// Pairs of items with at least one use. _once has those with exactly one, so a pair's second
    /// use lowers _once and leaves _distinct alone.
    /// </summary>
    private int _distinct;
    private int _once;
    private int _sameLevel;
    /// <summary>
    /// Uses of an item within one group beyond the first: three uses make 2.
    /// </summary>
    private int _duplicates;

    public LevelShuffle(Catalogue catalogue, Story story, List<QuestDraft> quests, HashSet<Item>[] items, double[] chapterEnergy, Random random)
    {
        _random = random;
        _quests = [.. quests];
        // Quests of a group share one array that includes themselves, so Copy finds its models
        // with one lookup.
        _alike = quests.GroupBy(quest => (quest.Kind, quest.LineA, quest.LineB)).Select(alike => alike.ToArray())
            .SelectMany(alike => alike.Select(quest => (quest, alike))).ToDictionary();
        _choices = [.. items.Select(chapter => Lines.Select(line => ItemsOf(line, chapter)).ToArray())];
        _energy = new EnergyPlan(catalogue, story, chapterEnergy);
        _balance = new DropBalance(catalogue, items.Length);
        _items = catalogue.Items.Count;

        _usesInChapter = [.. items.Select(_ => new int[_items])];
        _allowed = [.. items.Select(chapter => catalogue.Items.Select(chapter.Contains).ToArray())];
        _usesInGroup = new byte[story.Groups.Count * _items];
        _uses = new int[_items];
        _pairs = new int[_items * _items];
        _wanted = [.. catalogue.Items.Select(item => ItemCounts.GetValueOrDefault(item.Id))];
        _wantedPairs = TopPairs.ToDictionary(pair => Pair(catalogue[pair.A], catalogue[pair.B]), pair => pair.Count);

        // With nothing counted yet, each chosen item is missing and each wanted pair is short by
        // its full count. ItemError reads _wanted and _uses, so both have to be filled before
        // this.
        _missing = items.Sum(chapter => chapter.Count);
        _itemError = catalogue.Items.Sum(item => ItemError(item.Index)); // items that no quest asks for add a constant
        _pairError = _wantedPairs.Values.Sum();
    }

    /// <summary>
    /// The weights turn errors into one scale. A missing item costs 300, as much as an exact item
    /// that is off by ten uses.
    /// </summary>
    private double Cost => 300 * _missing + 30 * _itemError + 30 * _pairError + 300 * _duplicates + 4 * Math.Abs(_sameLevel - CrossFamilySameLevel)
        + 3 * Math.Abs(_distinct - DistinctPairs) + 3 * Math.Abs(_once - PairsAskedOnce)
        + 8 * _energy.GroupDeviation + 400 * _energy.ChapterDeviation + 15 * _balance.Imbalance;

    public void Run()
    {
        // Every quest has to be counted in before the first Change, which starts by counting its
        // quest out. Fixed quests count too, as they use up items and pairs.
        foreach (QuestDraft quest in _quests)
        {
            if (!quest.IsFixed)
                (quest.A, quest.B) = Choose(quest) ?? throw new InvalidOperationException($"No levels for {quest.Group.Id}. Try another seed.");
            Count(quest, 1);
        }

        double cost = Cost;
        for (int step = 0; step < Steps; step++)
        {
            QuestDraft quest = _quests[_random.Next(_quests.Length)];
            (Item, Item) old = (quest.A, quest.B);
            if (quest.IsFixed || Choose(quest) is not { } choice || choice == old)
                continue;

            // Falls from 4 to 0.008, with about 0.18 halfway. A change that costs 4 more is kept
            // with a chance of exp(-1), about 37%, at the start and practically never from the
            // middle on.
            double heat = 4 * Math.Pow(0.002, (double)step / Steps);
            Change(quest, choice);
            double newCost = Cost;
            // A refused change is undone by changing back. The quests end in the last state kept,
            // which need not be the cheapest one seen.
            if (newCost <= cost || _random.NextDouble() < Math.Exp((cost - newCost) / heat))
                cost = newCost;
            else
                Change(quest, old);
        }
    }

    /// <summary>
    /// Sorted because a HashSet promises no order and Pick draws by position.
    /// </summary>
    private static Item[] ItemsOf(AskedLine line, HashSet<Item> items) => [.. items.Where(item => item.Chain.Line == line.Line).OrderBy(item => item.Level)];

    /// <summary>A new pair of levels for the quest, often one that a similar quest already has.</summary>
    private (Item A, Item B)? Choose(QuestDraft quest)
    {
        // A quest without items always goes to Invent, as its models may have none yet either. If
        // 30 draws fail, the result is null: an error in Run's first pass, a skipped step later.
        for (int attempt = 0; attempt < 30; attempt++)
        {
            (Item A, Item B)? pair = quest.A != null && _random.Next(2) == 0 ? Copy(quest) : Invent(quest);
            if (pair is { } found && (quest.Kind != QuestKind.SameFamily || found.A.Level != found.B.Level))
                return pair;
        }

        return null;
    }

    private (Item A, Item B)? Copy(QuestDraft quest)
    {
        QuestDraft[] alike = _alike[quest];
        QuestDraft model = alike[_random.Next(alike.Length)];
        // The model may belong to another chapter, so both of its items must be allowed in this
        // one.
        bool[] allowed = _allowed[quest.Group.Chapter - 1];
        return allowed[model.A.Index] && allowed[model.B.Index] ? (model.A, model.B) : null;
    }

    private (Item A, Item B)? Invent(QuestDraft quest)
    {
        Item[][] choices = _choices[quest.Group.Chapter - 1];
        Item[] linesB = choices[quest.LineB.Index];
        Item a = Pick(choices[quest.LineA.Index]);
        Item b = Pick(linesB);
        // Line A sets the level. If line B has no item of that level in this chapter, the draw
        // fails and Choose tries again.
        if (quest.Kind == QuestKind.SameLevel)
            return Array.Find(linesB, item => item.Level == a.Level) is { } twin ? (a, twin) : null;

        // Mostly change one side only.
        if (quest.A != null && _random.Next(3) > 0)
            return _random.Next(2) == 0 ? (quest.A, b) : (a, quest.B);
        return (a, b);
    }

    private Item Pick(Item[] items) => items[_random.Next(items.Length)];

    /// <summary>
    /// The order of the items doesn't matter: with 100 items, indexes 7 and 3 give 3 * 100 + 7 =
    /// 307 either way.
    /// </summary>
    private int Pair(Item a, Item b) => Math.Min(a.Index, b.Index) * _items + Math.Max(a.Index, b.Index);

    /// <summary>
    /// A free item has no error from 2 to 204 uses. One use gives 5, none gives 10, and 206 uses
    /// give 2.
    /// </summary>
    private int ItemError(int item) => _wanted[item] > 0
        ? Math.Abs(_uses[item] - _wanted[item])
        : 5 * Math.Max(0, 2 - _uses[item]) + Math.Max(0, _uses[item] - 204);

    private int PairError(int pair) => _wantedPairs.TryGetValue(pair, out int wanted) ? Math.Abs(_pairs[pair] - wanted) : Math.Max(0, _pairs[pair] - 70);

    private void Change(QuestDraft quest, (Item A, Item B) items)
    {
        // Has to come before the new items are set, since Count reads them from the quest.
        Count(quest, -1);
        (quest.A, quest.B) = items;
        Count(quest, 1);
    }

    /// <summary>Counts a quest in, or out again with the sign -1.</summary>
    private void Count(QuestDraft quest, int sign)
    {
        Count(quest.Group, quest.A, quest.LineA, sign);
        Count(quest.Group, quest.B, quest.LineB, sign);
        if (quest.Kind is QuestKind.CrossFamily or QuestKind.Seed && quest.A.Level == quest.B.Level)
            _sameLevel += sign;

        int pair = Pair(quest.A, quest.B);
        _pairError -= PairError(pair);
        int before = _pairs[pair];
        int after = _pairs[pair] += sign;
        _pairError += PairError(pair);
        _distinct += (after > 0 ? 1 : 0) - (before > 0 ? 1 : 0);
        _once += (after == 1 ? 1 : 0) - (before == 1 ? 1 : 0);
    }

    private void Count(Group group, Item item, AskedLine line, int sign)
    {
        int chapter = group.Chapter - 1;
        int inChapter = _usesInChapter[chapter][item.Index] += sign;
        // True when the first use arrives or the last one goes: 0 to 1 lowers _missing, 1 to 0
        // raises it. Items outside the chapter's choice were never counted as missing.
        if (_allowed[chapter][item.Index] && inChapter == (sign > 0 ? 1 : 0))
            _missing -= sign;

        _itemError -= ItemError(item.Index);
        _uses[item.Index] += sign;
        _itemError += ItemError(item.Index);

        ref byte inGroup = ref _usesInGroup[group.Index * _items + item.Index];
        // Takes out the old share and adds the new one below, as with the other errors, so that
        // the sum stays right without a recount.
        _duplicates -= Math.Max(0, inGroup - 1);
        inGroup = (byte)(inGroup + sign);
        _duplicates += Math.Max(0, inGroup - 1);

        _balance.Add(chapter, line, sign * item.Units);
        _energy.Add(group, line, sign * item.Units);
    }
}
