using static Solvira.Studio.Board.QuestTargets;

namespace Solvira.Studio.Board;

internal enum QuestKind
{
    SameLevel,
    SameFamily,
    CrossFamily,
    Seed,
}

/// <summary>A quest that is being planned: first its two lines are chosen, then their levels.</summary>
internal sealed class QuestDraft(Group group, int order)
{
    public Group Group => group;

    public int Order { get; set; } = order;

    public QuestKind Kind { get; set; }

    public AskedLine LineA { get; set; } = null!;

    public AskedLine LineB { get; set; } = null!;

    public Item A { get; set; } = null!;

    public Item B { get; set; } = null!;

    /// <summary>Whether its items are given by name.</summary>
    public bool IsFixed { get; set; }
}

/// <summary>
/// Chooses the pair of items for every quest of the board. The same seed gives the same quests. Lines are dealt out
/// first, so that their counts hold by construction; then levels are shuffled until the other counts hold too.
/// </summary>
internal sealed class QuestPlanner(Catalogue catalogue, Story story, double[] chapterEnergy, int seed)
{
    private readonly List<QuestDraft> _quests = [.. story.PlannedQuests.Select(quest => new QuestDraft(quest.Group, quest.Order))];

    public IEnumerable<Quest> Plan()
    {
        var random = new Random(seed);
        new LineDealer(catalogue, story, _quests, random).Deal();
        HashSet<Item>[] items = new ItemChoice(catalogue, _quests, random).Choose();
        new LevelShuffle(catalogue, story, _quests, items, chapterEnergy, random).Run();
        SortGroups();
        OrderItems();
        return _quests.Select(quest => new Quest(quest.Group, quest.Order, quest.A, quest.B));
    }

    /// <summary>Within a group the easy quests come first; seeds and named pairs keep their place.</summary>
    private void SortGroups()
    {
        foreach (IGrouping<Group, QuestDraft> group in _quests.GroupBy(quest => quest.Group))
        {
            List<QuestDraft> movable = [.. group.Where(quest => !quest.IsFixed && quest.Kind != QuestKind.Seed)];
            List<int> orders = [.. movable.Select(quest => quest.Order)];
            foreach ((QuestDraft quest, int order) in movable.OrderBy(quest => quest.A.Units + quest.B.Units).Zip(orders))
                quest.Order = order;
        }

        _quests.Sort((a, b) => (a.Group.Index, a.Order).CompareTo((b.Group.Index, b.Order)));
    }

    /// <summary>Puts the lower item number first, but for the few quests that are meant to stand the other way round.</summary>
    private void OrderItems()
    {
        List<IGrouping<(Item A, Item B), QuestDraft>> pairs =
        [
            .. _quests.Where(quest => !quest.IsFixed && quest.Kind is QuestKind.SameLevel or QuestKind.SameFamily)
                .GroupBy(quest => (quest.A, quest.B)).OrderByDescending(pair => pair.Count()),
        ];
        List<IGrouping<(Item A, Item B), QuestDraft>> different = [.. pairs.Where(pair => pair.First().Kind == QuestKind.SameFamily)];

        // One of the named quests already stands the other way round, perhaps beside others that don't.
        (string A, string B) reversed = Named["main_13_30_01_08"];
        int named = different.FindIndex(pair => (pair.Key.B.Id, pair.Key.A.Id) == reversed || (pair.Key.A.Id, pair.Key.B.Id) == reversed);

        // Ten frequent pairs of one level lend three quests each. Of the others fifteen lend three, and rare pairs the rest.
        IEnumerable<QuestDraft> same = pairs.Where(pair => pair.First().Kind == QuestKind.SameLevel).Skip(3).Take(10).SelectMany(pair => pair.Take(3));
        List<QuestDraft> frequent =
        [
            .. different.Where((_, i) => i != named).Skip(1).Take(PairsInBothOrders - 10 - (named < 0 ? 0 : 1)).SelectMany(pair => pair.Take(3)),
        ];
        IEnumerable<QuestDraft> rare = different.Where(pair => pair.Count() == 1).Select(pair => pair.First())
            .Take(SameFamilyReversed - SameLevelReversed - 1 - frequent.Count);
        foreach (QuestDraft quest in same.Concat(frequent).Concat(rare).ToList())
            (quest.A, quest.B) = (quest.B, quest.A);
    }
}
