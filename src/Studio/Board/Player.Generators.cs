namespace Solvira.Studio.Board;

/// <content>The generators, and which of them to tap.</content>
internal partial class Player
{
    private readonly List<Generator> _generators = [];
    private readonly Dictionary<Item, List<DroppedLine>> _lines = [];

    /// <summary>As the game knows time.</summary>
    private long Now => 1 + (long)_now;

    /// <summary>The same as <see cref="ElementWriter"/> writes into the generator's settings.</summary>
    private ChargeRules RulesOf(Item generator)
    {
        Rules rules = _catalogue.Rules;
        int level = generator.Level - 1;
        return generator.Chain.Family switch
        {
            "Seed" => new(1, 1, rules.SeedDrops[level], rules.ChargeTime, false),
            "Coin" => new(0, 1, rules.CoinDrops[level], rules.CoinChargeTime, true),
            "FruitPot" => default,
            _ => new(0, rules.MinDrop, rules.MaxDrop[level], rules.ChargeTime, true),
        };
    }

    private void MergeGenerators()
    {
        for (int i = 0; i < _generators.Count; i++)
        {
            Generator generator = _generators[i];
            int twin = generator.IsPot || generator.Item.Next == null ? -1 : _generators.FindIndex(i + 1, other => other.Item == generator.Item);
            if (twin < 0)
                continue;
            _generators.RemoveAt(twin);
            _generators.RemoveAt(i);
            Put(generator.Item.Next!);
            _now += Seconds.Merge;
            i = -1;
        }
    }

    /// <summary>Small generators that a big one has outgrown, and feed bags beyond the third, are in the way.</summary>
    private bool SellGenerator()
    {
        Generator? old = _generators.Where(IsOutgrown).MinBy(generator => generator.Item.Level);
        if (old == null)
            return false;
        _generators.Remove(old);
        _purse.Coins += _catalogue.Rules.GeneratorSellPrice[old.Item.Level - 1];
        return true;

        bool IsOutgrown(Generator generator) => (!generator.Rules.IsEndless && _generators.Count(static other => !other.Rules.IsEndless) > 3)
            || _generators.Exists(other => other.Item.Chain == generator.Item.Chain && other.Item.Level >= Math.Max(4, generator.Item.Level + 2));
    }

    /// <summary>Taps the generator that brings the nearest quest item closer.</summary>
    private bool Produce()
    {
        _purse.Refill(_now);
        if (_purse.Energy < 1)
            return false;
        if (Free < 1 && !MakeRoom())
        {
            DeadEnds++;
            return false;
        }

        Generator? best = null;
        double fewestTaps = double.MaxValue;
        double bestMissing = 0;
        bool hasSource = false;
        foreach (Generator generator in _generators)
        {
            generator.Charge = generator.Charge.At(Now, generator.Rules);
            foreach (DroppedLine line in Lines(generator.Item))
            {
                if (Missing(line.Chain) is not { } missing)
                    continue;
                hasSource = true;
                if (generator.IsReady && missing / line.UnitsPerTap < fewestTaps)
                    (best, fewestTaps, bestMissing) = (generator, missing / line.UnitsPerTap, missing);
            }
        }

        if (!hasSource)
            throw new InvalidOperationException($"{Current.Id}: nothing makes what the quests ask for.");
        if (best == null)
            _now += 30; // everything useful is charging
        else
            Tap(best, booster: Current.Chapter > 2 && _purse.Energy >= 2 && bestMissing >= 8);
        return true;
    }

    /// <summary>The lines that a generator drops.</summary>
    private List<DroppedLine> Lines(Item generator)
    {
        if (_lines.TryGetValue(generator, out List<DroppedLine>? lines))
            return lines;
        Drop[] drops = _catalogue.Drops(generator);
        double weight = drops.Sum(drop => drop.Weight);
        return _lines[generator] =
        [
            .. drops.GroupBy(drop => drop.Item.Chain).Select(line => new DroppedLine(line.Key, line.Sum(drop => drop.Weight * drop.Item.Units) / weight)),
        ];
    }

    /// <summary>Items of level 1 that the nearest wanted item of the chain still lacks; null when nothing is wanted.</summary>
    private double? Missing(Chain chain)
    {
        int spare = 0;
        foreach (Item item in chain.Items)
        {
            if (_needed[item.Index] && _count[item.Index] == 0)
                return Math.Max(1, item.Units - spare);
            spare += Math.Max(0, Spare(item)) * item.Units;
        }

        return null;
    }

    /// <summary>The booster gives an item one level higher for twice the energy: less to merge and to tidy up.</summary>
    private void Tap(Generator generator, bool booster)
    {
        Drop[] drops = _catalogue.Drops(generator.Item);
        Item item = WeightedChoice.At(drops, static drop => drop.Weight, _random.Next(drops.Sum(drop => drop.Weight))).Item;
        int energy = booster ? 2 : 1;
        _purse.Energy -= energy;
        _log.Energy += energy;
        _now += Seconds.Tap;
        _log.Taps++;
        GeneratorCharge charge = generator.Charge;
        if (!charge.TryDrop(Now, generator.Rules))
            _generators.Remove(generator);
        generator.Charge = charge;
        Put(booster ? item.Next ?? item : item);
    }

    private sealed record DroppedLine(Chain Chain, double UnitsPerTap);

    private sealed class Generator(Item item, ChargeRules rules)
    {
        public Item Item => item;

        public ChargeRules Rules => rules;

        /// <summary>A new one is full.</summary>
        public GeneratorCharge Charge { get; set; } = new() { Available = rules.Most };

        /// <summary>Pots spread their fruit by themselves.</summary>
        public bool IsPot => rules.Most == 0;

        public bool IsReady => Charge.Available > 0;
    }
}
