namespace Solvira.Studio.Board;

/// <summary>An item line as the quests ask for it: from which level to which, from which chapter on, and how often.</summary>
internal sealed record AskedLine(string Line, int Lowest, int Highest, int FirstChapter, int Times)
{
    public string Family { get; } = Line[..Line.IndexOf('_')];

    public int Number { get; } = Line[^1] - '0';

    /// <summary>Its place among all lines.</summary>
    public int Index { get; init; }
}

/// <summary>What is fixed about the quests of the board: rules and counts that the planner has to meet.</summary>
internal static class QuestTargets
{
    public static readonly AskedLine[] Lines = Numbered(
        new("Baking_Item1", 1, 10, 17, 285), new("Baking_Item2", 1, 10, 17, 289),
        new("Bathroom_Item1", 2, 10, 7, 525), new("Bathroom_Item2", 2, 10, 7, 533),
        new("Beverage_Item1", 1, 9, 1, 596), new("Beverage_Item2", 2, 9, 1, 590), new("Beverage_Item3", 1, 7, 2, 573),
        new("Clothing_Item1", 1, 10, 2, 551), new("Clothing_Item2", 2, 10, 2, 544),
        new("Coffee_Item1", 1, 10, 9, 489), new("Coffee_Item2", 1, 10, 9, 491),
        new("Food_Item1", 1, 9, 1, 592), new("Food_Item2", 2, 9, 1, 593), new("Food_Item3", 1, 7, 2, 585),
        new("Gardening_Item1", 1, 8, 1, 610), new("Gardening_Item2", 1, 7, 1, 615), new("Gardening_Item3", 1, 6, 4, 578),
        new("Medicine_Item1", 1, 10, 3, 580), new("Medicine_Item2", 1, 10, 3, 582),
        new("Seed_Item1", 1, 5, 1, 148),
        new("Stationery_Item1", 1, 8, 1, 607), new("Stationery_Item2", 2, 8, 1, 616), new("Stationery_Item3", 1, 5, 3, 588));

    public const int Quests = 6080;
    public const int CrossFamilySameLevel = 247;
    public const int DistinctPairs = 1945;
    public const int PairsAskedOnce = 1327;
    public const int PairsInBothOrders = 25;
    public const int SameLevelReversed = 30;
    public const int SameFamilyReversed = 91;

    // Chapter by chapter.
    public static readonly int[] HighestLevel = [6, 7, 7, 7, 8, 8, 8, 8, 8, 8, 8, 8, .. Enumerable.Repeat(9, 14), .. Enumerable.Repeat(10, 5)];
    public static readonly int[] DistinctItems =
        [34, 51, 75, 68, 84, 84, 107, 112, 133, 132, 130, 136, 127, 135, 131, 140, 150, 153, 150, 153, 154, 155, 155, 152, 152, 152, 149, 155, 155, 143, 133];
    public static readonly int[] NewItems = [34, 26, 26, 7, 8, 2, 19, 2, 18, 2, 1, 0, 2, 2, 2, 2, 18, 5, 0, 0, 1, 0, 0, 1, 0, 3, 2, 4, 2, 0, 2];

    /// <summary>Quests for Item1 and Item2 of one family at one level. The first five families are fixed; the other four have 841 together.</summary>
    public static readonly (string Family, int Count)[] SameLevel =
    [
        ("Baking", 143), ("Bathroom", 289), ("Clothing", 282), ("Coffee", 250), ("Medicine", 304),
        ("Beverage", 215), ("Food", 186), ("Gardening", 195), ("Stationery", 245),
    ];

    /// <summary>Quests for two lines of one family at different levels.</summary>
    public static readonly (string Family, int A, int B, int Count)[] DifferentLevels =
    [
        ("Beverage", 1, 2, 118), ("Beverage", 1, 3, 15), ("Beverage", 2, 3, 234),
        ("Food", 1, 2, 114), ("Food", 1, 3, 18), ("Food", 2, 3, 273),
        ("Gardening", 1, 2, 155), ("Gardening", 1, 3, 13), ("Gardening", 2, 3, 244),
        ("Stationery", 1, 2, 100), ("Stationery", 1, 3, 13), ("Stationery", 2, 3, 245),
    ];

    /// <summary>The most asked pairs; every other pair is asked less often.</summary>
    public static readonly (string A, string B, int Count)[] TopPairs =
    [
        ("Gardening_Item1_Lv8_RepottingShovel", "Gardening_Item2_Lv7_BagBundle", 92),
        ("Beverage_Item1_Lv4_LargeWaterBottle", "Beverage_Item2_Lv4_JuiceBox", 77),
        ("Medicine_Item1_Lv6_AntibioticOintment", "Medicine_Item2_Lv6_Ampoule", 71),
    ];

    /// <summary>The most and the least asked items; every other item lies between.</summary>
    public static readonly Dictionary<string, int> ItemCounts = new()
    {
        ["Beverage_Item3_Lv2_Salt"] = 247,
        ["Gardening_Item2_Lv7_BagBundle"] = 244,
        ["Food_Item3_Lv2_Tomato"] = 230,
        ["Stationery_Item3_Lv2_Lollipop"] = 221,
        ["Stationery_Item3_Lv5_EnergyBar"] = 205,
        ["Clothing_Item1_Lv1_HoleySocks"] = 1,
        ["Coffee_Item2_Lv1_MeasuringSpoon"] = 1,
        ["Food_Item1_Lv1_Crackers"] = 1,
        ["Gardening_Item1_Lv1_GardenTwine"] = 1,
        ["Medicine_Item1_Lv10_SurgeryKit"] = 1,
        ["Medicine_Item2_Lv10_Anesthetic"] = 1,
        ["Stationery_Item1_Lv1_StickyNotes"] = 1,
        ["Baking_Item2_Lv1_Cookie"] = 1,
    };

    /// <summary>Quests whose two items are given by name, in their order.</summary>
    public static readonly Dictionary<string, (string A, string B)> Named = new()
    {
        ["main_01_01_01_01"] = ("Beverage_Item1_Lv2_PaperCup", "Beverage_Item2_Lv2_CoffeeMix"),
        ["main_02_10_01_01"] = ("Food_Item3_Lv1_Strawberry", "Seed_Item1_Lv1_SingleSeed"),
        ["main_13_30_01_08"] = ("Stationery_Item3_Lv2_Lollipop", "Stationery_Item2_Lv4_Ruler"),
    };

    /// <summary>Whether a quest asks for a seed: the first of its group, in every fifth group.</summary>
    public static bool AsksForSeed(Group group, int order) =>
        order == 1 && (group.Chapter == 1 ? group.Number is 2 or 7 or 12 : group.Number % 5 == 0 && group.Number <= 25);

    private static AskedLine[] Numbered(params AskedLine[] lines) => [.. lines.Select((line, index) => line with { Index = index })];
}
