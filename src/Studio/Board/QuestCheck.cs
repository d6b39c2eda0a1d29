using static Solvira.Studio.Board.QuestTargets;

namespace Solvira.Studio.Board;

/// <summary>Something that is fixed about the quests, and what they are like.</summary>
internal sealed record Finding(string What, string Wanted, string Reached)
{
    public bool IsRight => Wanted == Reached;

    public override string ToString() => IsRight ? $"ok    {What}: {Wanted}" : $"MISS  {What}\n      wanted  {Wanted}\n      reached {Reached}";
}

/// <summary>Compares the quests of the board with what is fixed about them.</summary>
internal sealed class QuestCheck
{
    private readonly Catalogue _catalogue;
    private readonly Story _story;
    private readonly List<(Group Group, int Order, Item A, Item B)> _quests;
    private readonly List<(Group Group, Item Item)> _uses;
    private readonly List<Finding> _findings = [];

    private QuestCheck(Catalogue catalogue, Story story)
    {
        _catalogue = catalogue;
        _story = story;
        _quests = [.. story.PlannedQuests.Select(quest => (quest.Group, quest.Order, quest.Items[0], quest.Items[^1]))];
        _uses = [.. story.PlannedQuests.SelectMany(quest => quest.Items.Select(item => (quest.Group, item)))];
    }

    public static List<Finding> Run(Catalogue catalogue, Story story)
    {
        var check = new QuestCheck(catalogue, story);
        check.Rules();
        check.ItemLines();
        check.Chapters();
        check.Families();
        check.Pairs();
        check.Items();
        return check._findings;
    }

    private void Compare(string what, object wanted, object reached) => _findings.Add(new(what, $"{wanted}", $"{reached}"));

    private void Compare(string what, IEnumerable<int> wanted, IEnumerable<int> reached) => Compare(what, string.Join(' ', wanted), string.Join(' ', reached));

    private void Rules()
    {
        Compare("Quests with two items", Quests, _quests.Count(quest => quest.A != quest.B));
        Compare("Quests with two items of one line", 0, _quests.Count(quest => quest.A.Chain == quest.B.Chain));
        Compare("Groups that ask for an item twice", 0, _uses.GroupBy(use => use.Group).Count(group => group.Distinct().Count() < group.Count()));
        Compare("Items that the generators owned by then can't make", 0, _uses.Count(use => !CanMake(use.Group, use.Item)));
        Compare("Pairs given by name", Named.Count, _quests.Count(quest =>
            Named.TryGetValue($"{quest.Group.Id}_01_{quest.Order:00}", out (string, string) pair) && pair == (quest.A.Id, quest.B.Id)));
        Compare("Seed quests at their places", _quests.Count(quest => AsksForSeed(quest.Group, quest.Order)), _quests.Count(quest =>
            AsksForSeed(quest.Group, quest.Order) && AsksForAnySeed(quest.A, quest.B)));
        Compare("Seed quests elsewhere", 0, _quests.Count(quest => !AsksForSeed(quest.Group, quest.Order) && AsksForAnySeed(quest.A, quest.B)));
    }

    private void ItemLines()
    {
        ILookup<string, (Group Group, Item Item)> uses = _uses.ToLookup(use => use.Item.Chain.Line);
        Compare("Other lines", 0, uses.Count(line => !Lines.Any(asked => asked.Line == line.Key)));
        foreach (AskedLine line in Lines)
        {
            Compare($"{line.Line} is asked", line.Times, uses[line.Line].Count());
            Compare(
                $"{line.Line} is asked in the chapters",
                Enumerable.Range(line.FirstChapter, DistinctItems.Length + 1 - line.FirstChapter),
                uses[line.Line].Select(use => use.Group.Chapter).Distinct().Order());
            Compare(
                $"{line.Line} is asked in the levels",
                Enumerable.Range(line.Lowest, line.Highest - line.Lowest + 1),
                uses[line.Line].Select(use => use.Item.Level).Distinct().Order());
        }
    }

    private void Chapters()
    {
        List<List<Item>> chapters = [.. _uses.GroupBy(use => use.Group.Chapter, use => use.Item).Select(chapter => chapter.Distinct().ToList())];
        HashSet<Item> seen = [];
        Compare("Lowest level by chapter", chapters.Select(_ => 1), chapters.Select(items => items.Min(item => item.Level)));
        Compare("Highest level by chapter", HighestLevel, chapters.Select(items => items.Max(item => item.Level)));
        Compare("Different items by chapter", DistinctItems, chapters.Select(items => items.Count));
        Compare("New items by chapter", NewItems, chapters.Select(items => items.Count(seen.Add)));
    }

    private void Families()
    {
        var family = _quests.Where(quest => quest.A.Chain.Family == quest.B.Chain.Family).ToList();
        var same = family.Where(quest => quest.A.Level == quest.B.Level).ToList();
        Compare("One family, one level", SameLevel.Sum(entry => entry.Count), same.Count);
        Compare("... in each family of two lines", SameLevel.Take(5).Select(entry => entry.Count), SameLevel.Take(5).Select(entry =>
            same.Count(quest => quest.A.Chain.Family == entry.Family)));
        Compare("One family, two levels, by lines", DifferentLevels.Select(entry => entry.Count), DifferentLevels.Select(entry =>
            family.Except(same).Count(quest => quest.A.Chain.Family == entry.Family && Number(quest.A) + Number(quest.B) == entry.A + entry.B)));
        Compare("One family, higher item number first", SameFamilyReversed, family.Count(quest => Number(quest.A) > Number(quest.B)));
        Compare("... of these at one level", SameLevelReversed, same.Count(quest => Number(quest.A) > Number(quest.B)));
        Compare("Two families, one level", CrossFamilySameLevel, _quests.Except(family).Count(quest => quest.A.Level == quest.B.Level));
    }

    private void Pairs()
    {
        var pairs = _quests.GroupBy(quest => PairOf(quest.A, quest.B)).OrderByDescending(pair => pair.Count()).ToList();
        Compare("Different pairs", DistinctPairs, pairs.Count);
        Compare("Pairs asked once", PairsAskedOnce, pairs.Count(pair => pair.Count() == 1));
        Compare("Pairs asked in both orders", PairsInBothOrders, pairs.Count(pair => pair.Select(quest => quest.A).Distinct().Count() > 1));
        Compare(
            "The most asked pairs",
            string.Join(", ", TopPairs.Select(pair => $"{PairOf(_catalogue[pair.A], _catalogue[pair.B])} {pair.Count}")),
            string.Join(", ", pairs.Take(TopPairs.Length).Select(pair => $"{pair.Key} {pair.Count()}")));
    }

    private void Items()
    {
        Dictionary<string, int> uses = _uses.CountBy(use => use.Item.Id).ToDictionary();
        Compare("Most and least asked items", ItemCounts.Values, ItemCounts.Keys.Select(id => uses.GetValueOrDefault(id)));
        int most = ItemCounts.Values.Where(count => count > 1).Min();
        Compare("Other items that are asked as often or as seldom", 0, uses.Count(use => !ItemCounts.ContainsKey(use.Key) && (use.Value < 2 || use.Value >= most)));
    }

    private bool CanMake(Group group, Item item) => _catalogue.Chains.Any(chain => chain.IsGenerator
        && _story.GeneratorLevel(group, chain.Family) is > 0 and int level
        && _catalogue.Drops(chain.Items[level - 1]).Any(drop => drop.Item.Chain == item.Chain && drop.Item.Level <= item.Level));

    private static bool AsksForAnySeed(Item a, Item b) => a.Chain.Family == "Seed" || b.Chain.Family == "Seed";

    private static (Item, Item) PairOf(Item a, Item b) => a.Index < b.Index ? (a, b) : (b, a);

    private static int Number(Item item) => item.Chain.Role[^1] - '0';
}
