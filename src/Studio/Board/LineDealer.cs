/*
 * Settles which two lines each quest asks for and of what kind it is; levels stay open except in
 * fixed quests. _left holds how often each line is still to be asked for, _pairs the pairs of
 * lines with the number of quests still to get them. Deal moves amounts from _left into _pairs,
 * and Place hands the pairs to the quests that have no lines yet. Both are used up on the way, so
 * an instance deals once.
 */
using static Solvira.Studio.Board.QuestTargets;

namespace Solvira.Studio.Board;

/// <summary>Deals the item lines out to the quests, each as often as it is to be asked for.</summary>
internal sealed class LineDealer(Catalogue catalogue, Story story, List<QuestDraft> quests, Random random)
{
    private readonly List<LinePair> _pairs = [];
    private readonly Dictionary<AskedLine, int> _left = Lines.ToDictionary(line => line, line => line.Times);

    public void Deal()
    {
        // These pairs are reserved before the named quests are fixed, because Fix looks for a
        // reserved pair to draw from.
        foreach ((string family, int count) in SameLevel)
            Reserve(new(QuestKind.SameLevel, Line(family, 1), Line(family, 2), count));
        foreach ((string family, int a, int b, int count) in DifferentLevels)
            Reserve(new(QuestKind.SameFamily, Line(family, a), Line(family, b), count));
        foreach (QuestDraft quest in quests)
        {
            // Order 3 of a group gives its id followed by _01_03.
            if (Named.TryGetValue($"{quest.Group.Id}_01_{quest.Order:00}", out (string A, string B) pair))
                Fix(quest, catalogue[pair.A], catalogue[pair.B]);
        }

        // Seeds take their share of _left first, MatchFamilies pairs up whatever remains, and
        // Place needs the complete list of pairs.
        DealSeeds();
        _pairs.AddRange(MatchFamilies());
        Place();
    }

    private static AskedLine Line(string family, int number) => Lines.Single(line => line.Family == family && line.Number == number);

    /// <summary>
    /// Seeds need no generator. A family's third line waits for a generator of level 3, its other
    /// lines for level 1.
    /// </summary>
    private bool IsAvailable(AskedLine line, Group group) => group.Chapter >= line.FirstChapter
        && (line.Family == "Seed" || story.GeneratorLevel(group, line.Family) >= (line.Number == 3 ? 3 : 1));

    /// <summary>
    /// Takes the amount from both lines at once, so that MatchFamilies doesn't pair it again: a
    /// count of 12 lowers each by 12.
    /// </summary>
    private void Reserve(LinePair pair)
    {
        _pairs.Add(pair);
        _left[pair.A] -= pair.Left;
        _left[pair.B] -= pair.Left;
    }

    /// <summary>
    /// Setting LineA also marks the quest as dealt, since Place takes only quests where it is null.
    /// </summary>
    private static void Give(QuestDraft quest, QuestKind kind, AskedLine a, AskedLine b) => (quest.Kind, quest.LineA, quest.LineB) = (kind, a, b);

    private void Fix(QuestDraft quest, Item a, Item b)
    {
        AskedLine lineA = Lines.Single(line => line.Line == a.Chain.Line);
        AskedLine lineB = Lines.Single(line => line.Line == b.Chain.Line);
        // Reads as (kind is SameLevel) == (levels are equal), so items of equal level match only a
        // SameLevel pair, and others only a pair of another kind.
        LinePair? pair = _pairs.Find(pair => pair.Kind == QuestKind.SameLevel == (a.Level == b.Level) && pair.Has(lineA) && pair.Has(lineB));
        (quest.A, quest.B, quest.IsFixed) = (a, b, true);
        // With a pair, Reserve has already lowered _left, so only the pair's own count goes down.
        Give(quest, pair?.Kind ?? QuestKind.Seed, lineA, lineB);
        if (pair != null)
            pair.Left--;
    }

    /// <summary>A seed's partner is an Item1 of the line that has been asked least so far.</summary>
    private void DealSeeds()
    {
        AskedLine seeds = Line("Seed", 1);
        Dictionary<AskedLine, double> partners = Lines.Where(line => line.Number == 1 && line != seeds).ToDictionary(line => line, _ => 0.0);
        foreach (QuestDraft quest in quests.Where(quest => AsksForSeed(quest.Group, quest.Order)))
        {
            if (!quest.IsFixed)
            {
                // The random part is below 1 and only breaks ties: a line with 2 quests stays
                // under 3, while one with 3 starts there.
                AskedLine partner = partners.Where(pair => IsAvailable(pair.Key, quest.Group)).MinBy(pair => pair.Value + random.NextDouble()).Key;
                partners[partner]++;
                Give(quest, QuestKind.Seed, seeds, partner);
            }

            _left[quest.LineA]--;
            _left[quest.LineB]--;
        }
    }

    /// <summary>Pairs up what is left of all lines, never within a family.</summary>
    private IEnumerable<LinePair> MatchFamilies()
    {
        // A line with 3 left gives three entries. Entries 0 and 1, 2 and 3 and so on form pairs,
        // so the total has to be even.
        AskedLine[] halves = [.. _left.SelectMany(pair => Enumerable.Repeat(pair.Key, pair.Value))];
        random.Shuffle(halves);
        for (int i = 0; i < halves.Length; i += 2)
        {
            string family = halves[i].Family;
            while (family == halves[i + 1].Family)
            {
                int other = random.Next(halves.Length / 2) * 2;
                // Swaps only with a pair that has this family on neither side, so pair i is mended
                // and the other one can't be spoilt.
                if (halves[other].Family != family && halves[other + 1].Family != family)
                    (halves[i + 1], halves[other + 1]) = (halves[other + 1], halves[i + 1]);
            }
        }

        // Sorts each pair by the order of Lines, so that X with Y and Y with X are counted
        // together.
        return halves.Chunk(2)
            .Select(pair => Array.IndexOf(Lines, pair[0]) < Array.IndexOf(Lines, pair[1]) ? (A: pair[0], B: pair[1]) : (A: pair[1], B: pair[0]))
            .GroupBy(pair => pair)
            .Select(same => new LinePair(QuestKind.CrossFamily, same.Key.A, same.Key.B, same.Count()));
    }

    /// <summary>
    /// Deals the pairs out from the last quest back to the first. Pairs that only late quests can take go first: each
    /// spreads evenly over the places that later pairs leave free, so that every pair finds room.
    /// </summary>
    private void Place()
    {
        List<QuestDraft> open = [.. quests.Where(quest => quest.LineA == null)];
        (int First, LinePair[] Pairs)[] waves =
        [
            .. _pairs.GroupBy(pair => open.FindIndex(quest => IsAvailable(pair.A, quest.Group) && IsAvailable(pair.B, quest.Group)))
                .OrderByDescending(wave => wave.Key).Select(wave => (wave.Key, wave.ToArray())),
        ];
        for (int i = open.Count - 1; i >= 0; i--)
        {
            QuestDraft quest = open[i];
            // The later quests of the group are dealt already, as the loop runs backwards. Fixed
            // and seed quests aren't in the open list and don't count as neighbours.
            List<AskedLine> neighbours =
                [.. open.Skip(i + 1).TakeWhile(other => other.Group == quest.Group).SelectMany(other => new[] { other.LineA, other.LineB })];
            LinePair pair = Pick(ChooseWave(waves, i), neighbours);
            pair.Left--;
            Give(quest, pair.Kind, pair.A, pair.B);
        }
    }

    private LinePair[] ChooseWave((int First, LinePair[] Pairs)[] waves, int place)
    {
        double room = 0;
        int reach = place + 1;
        foreach ((int first, LinePair[] pairs) in waves.Where(wave => wave.First <= place))
        {
            // Room is the number of places from this wave's first to the current one, less what
            // later waves need. At place 9, a wave from 6 with 2 left has room 4 and a chance of
            // 2/4. If it loses, a wave from 0 with 8 left has room 4 - 2 + 6 = 8 and is certain to
            // be taken.
            room += reach - first;
            reach = first;
            int amount = pairs.Sum(pair => pair.Left);
            if (random.NextDouble() * room < amount)
                return pairs;
            room -= amount;
        }

        throw new InvalidOperationException("No pair of lines is left. Try another seed.");
    }

    /// <summary>Prefers pairs of which many are left, and lines that the group doesn't ask for yet.</summary>
    private LinePair Pick(LinePair[] pairs, List<AskedLine> neighbours)
    {
        // Each neighbouring line that the pair contains multiplies by 0.4: 10 left and two such
        // lines give 1.6. A used-up pair weighs 0.
        double[] weights = [.. pairs.Select(pair => pair.Left * Math.Pow(0.4, neighbours.Count(pair.Has)))];
        double r = random.NextDouble() * weights.Sum();
        // Takes the weights off r until it drops below 0, so chances follow the weights. If
        // rounding keeps r from getting there, the last pair with any weight is taken.
        int choice = Array.FindIndex(weights, weight => (r -= weight) < 0);
        return pairs[choice >= 0 ? choice : Array.FindLastIndex(weights, weight => weight > 0)];
    }

    /// <summary>Two lines that quests ask for together, and how many such quests are still to be placed.</summary>
    private sealed class LinePair(QuestKind kind, AskedLine a, AskedLine b, int count)
    {
        public QuestKind Kind => kind;

        public AskedLine A => a;

        public AskedLine B => b;

        /// <summary>
        /// The waves hold the same objects as _pairs, so ChooseWave sees each decrease at the next
        /// place.
        /// </summary>
        public int Left { get; set; } = count;

        public bool Has(AskedLine line) => line == a || line == b;
    }
}
