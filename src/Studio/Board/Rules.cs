namespace Solvira.Studio.Board;

/// <summary>The board's economy, written down and explained in rules.json.</summary>
internal sealed record Rules(
    int[] OrderReward, int[] SellPrice, int[] UnlockPrice, int[] SplitPrice, int[] BubblePrice,
    int BubbleChance, int BubbleSeconds, Dictionary<string, int> BubbleBecomes,
    int[][] DropLevels, int[] MaxDrop, int MinDrop, int ChargeTime, int[] GeneratorSellPrice,
    Dictionary<string, Family> Families,
    int[] SeedDrops, int[] CoinDrops, int CoinChargeTime,
    int[] PotDrops, int PotChargeTime, int PotCycles, string PotPartner,
    Dictionary<string, int[]> Consumers, int SpecialItemUses, int SpecialItemMaxUses);

/// <summary>What the generators of a family drop: the share of each line.</summary>
internal sealed record Family(int HeadStart, Dictionary<string, int> Lines, int Item3From = 1);

/// <summary>The board itself, written down in board.json.</summary>
internal sealed record BoardSettings(
    GameSettings Game, InventorySettings Inventory, int FieldWidth, int FieldHeight, Region[] Regions, StartItem[] StartItems)
{
    /// <summary>The region that keeps a row closed at first, if one does.</summary>
    public Region? RegionOf(int row) => Regions.FirstOrDefault(region => region.FirstRow <= row && row <= region.LastRow);
}

/// <summary>What each new level pays, written down in levels.json.</summary>
internal sealed record Levels(LevelReward[] Always)
{
    public int Of(string type) => Always.Where(reward => reward.Type == type).Sum(static reward => reward.Amount);
}

internal sealed record LevelReward(string Type, int Amount);

internal sealed record GameSettings(int EnergyCap, int EnergyRestoreTime, int SaveInterval, int MaxNpcOrderCount);

internal sealed record InventorySettings(int InitialCapacity, int[] PaidCells);

/// <summary>Rows that open with a scene of the story or with a level of the player.</summary>
internal sealed record Region(int RegionId, string RegionType, int FirstRow, int LastRow, int RequiredLevel = 0, string RequiredChapterId = "")
{
    public bool OpensByLevel => RegionType == "Level";

    public int Rows => LastRow - FirstRow + 1;
}

internal sealed record StartItem(string Element, int Row, int Column, bool IsBlocked = false);
