/*
 * Loads the rules and the item list of a folder and answers which items exist and what each
 * generator drops. The constructor reads the JSON settings, then builds chains and items line by
 * line, and works out all drops at the end. Chains and items refer to each other, and an item's
 * level is its place in its chain. Drops are weighted by the tables in the rules, and Yield
 * condenses them into one number.
 */
using System.Text.Json;

namespace Solvira.Studio.Board;

/// <summary>Everything that can lie on the board, and what makes it.</summary>
internal sealed class Catalogue
{
    private static readonly JsonSerializerOptions WithComments = new() { ReadCommentHandling = JsonCommentHandling.Skip };

    private readonly Dictionary<string, Item> _byId = [];
    private readonly Dictionary<string, Chain> _byLine = [];
    private readonly Dictionary<Item, Drop[]> _drops;

    public Catalogue(string folder)
    {
        // Must come before the items are read: AddItem checks levels against the prices in the
        // rules, and FindDrops needs the families and drop levels.
        Rules = Read<Rules>(Path.Combine(folder, "rules.json"));
        Board = Read<BoardSettings>(Path.Combine(folder, "board.json"));
        Levels = Read<Levels>(Path.Combine(folder, "levels.json"));
        Calendar = Read<Calendar>(Path.Combine(folder, "calendar.json"));
        Missions = Read<DailyMissions>(Path.Combine(folder, "missions.json"));
        foreach (string line in File.ReadLines(Path.Combine(folder, "items.txt")))
        {
            // "= Seed_Item1, Seeds" opens a chain with that line and title, and the lines after it
            // are its items from level 1 upwards. An item before the first chain fails, as there
            // is no last chain yet.
            if (line.StartsWith("= "))
                AddChain(line[2..].Split(", "));
            else if (line != "" && line[0] != '#')
                AddItem(Chains[^1], line.Trim());
        }

        // Waits until the whole file is read, since a generator may drop from a chain that stands
        // further down. Only generators get an entry, so Drops throws for other items.
        _drops = Items.Where(item => item.Chain.IsGenerator).ToDictionary(item => item, item => FindDrops(item).ToArray());
    }

    public List<Chain> Chains { get; } = [];

    public List<Item> Items { get; } = [];

    public Rules Rules { get; }

    public BoardSettings Board { get; }

    public Levels Levels { get; }

    public Calendar Calendar { get; }

    public DailyMissions Missions { get; }

    public Item this[string id] => _byId[id];

    public Chain Line(string line) => _byLine[line];

    /// <summary>What a generator can drop, with weights that need not add up to anything.</summary>
    public Drop[] Drops(Item generator) => _drops[generator];

    /// <summary>Items of level 1 that one tap is worth.</summary>
    public double Yield(Item generator)
    {
        Drop[] drops = Drops(generator);
        // A weighted mean of units. Level 1 with weight 80 and level 2 with weight 20 give (1 × 80
        // + 2 × 20) / 100 = 1.2.
        return drops.Sum(drop => (double)drop.Item.Units * drop.Weight) / drops.Sum(drop => drop.Weight);
    }

    private static T Read<T>(string path) => JsonSerializer.Deserialize<T>(File.ReadAllText(path), WithComments)!;

    private IEnumerable<Drop> FindDrops(Item generator)
    {
        int level = generator.Level;
        // Three families have a single fixed line; the others take their lines and shares from the
        // rules. There, lines ending in "Item3" join only from the level Item3From, and seed lines
        // stay at strength 1 however high the generator is.
        switch (generator.Chain.Family)
        {
            case "Seed":
                return Spread("Seed_Item1", 1, level);
            case "Coin":
                return Spread("Coin_Consumer", 1, level);
            case "FruitPot":
                return Spread("Food_Item3", 1, level + 1);
            default:
                Family family = Rules.Families[generator.Chain.Family];
                return family.Lines
                    .Where(line => !line.Key.EndsWith("Item3") || level >= family.Item3From)
                    .SelectMany(line => Spread(line.Key, line.Value, line.Key.StartsWith("Seed") ? 1 : level + family.HeadStart));
        }
    }

    private IEnumerable<Drop> Spread(string line, int share, int strength)
    {
        // Strength counts from 1 and stops at the last row: with 5 rows, strength 7 uses the
        // fifth.
        int[] levels = Rules.DropLevels[Math.Min(strength, Rules.DropLevels.Length) - 1];
        // Percentages are matched to levels from 1 upwards, and Zip drops those beyond the end of
        // a short chain, so the weights may add up to less than the row. Share 2 and 30 percent
        // make weight 60.
        return Line(line).Items.Zip(levels, (item, percent) => new Drop(item, share * percent));
    }

    private void AddChain(string[] parts)
    {
        var chain = new Chain(parts[0], parts[1]);
        Chains.Add(chain);
        // Add throws on a second chain with the same line, which also keeps the item ids unique.
        _byLine.Add(chain.Line, chain);
    }

    private void AddItem(Chain chain, string lastWord)
    {
        int level = chain.Items.Count + 1;
        // Only goods need a price for their level; generators and consumers may have longer
        // chains.
        if (chain.IsGoods && level > Rules.SellPrice.Length)
            throw new FormatException($"{lastWord} would have level {level} in {chain.Line}, and rules.json has prices for {Rules.SellPrice.Length}.");
        string word = lastWord == "-" ? "" : $"_{lastWord}";
        // The index is taken before the item is added, so it equals the item's position in Items.
        // A word "-" leaves the id at "Seed_Item1_Lv2", without an ending.
        var item = new Item(Items.Count, chain, level, $"{chain.Line}_Lv{level}{word}");
        chain.Items.Add(item);
        Items.Add(item);
        _byId.Add(item.Id, item);
    }
}

/// <summary>A chain of items: two equal ones make the next.</summary>
internal sealed class Chain(string line, string title)
{
    public string Line => line;

    public string Title => title;

    /// <summary>
    /// Splits at the first underscore: "Seed_Item1" has the family "Seed" and the role "Item1". A
    /// line without an underscore throws here.
    /// </summary>
    public string Family { get; } = line[..line.IndexOf('_')];

    public string Role { get; } = line[(line.IndexOf('_') + 1)..];

    public List<Item> Items { get; } = [];

    public bool IsGenerator => Role == "Generator";

    public bool IsConsumer => Role == "Consumer";

    /// <summary>Whether its items are what quests and orders ask for.</summary>
    public bool IsGoods => !IsGenerator && !IsConsumer;
}

/// <summary>One item of the board. <paramref name="index"/> counts through all chains.</summary>
internal sealed class Item(int index, Chain chain, int level, string id)
{
    public int Index => index;

    public Chain Chain => chain;

    /// <summary>
    /// Counts from 1, while the chain's list counts from 0, so Items[Level] is already the next
    /// item. Units double with each level: level 4 is worth 1 &lt;&lt; 3 = 8.
    /// </summary>
    public int Level => level;

    public string Id => id;

    /// <summary>What two of them make.</summary>
    public Item? Next => Level < Chain.Items.Count ? Chain.Items[Level] : null;

    /// <summary>Items of level 1 that went into it.</summary>
    public int Units => 1 << (Level - 1);

    public override string ToString() => Id;
}

internal sealed record Drop(Item Item, int Weight);
