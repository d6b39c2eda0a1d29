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
internal sealed record Levels(BoardReward[] Always)
{
    public int Of(string type) => Always.Where(reward => reward.Type == type).Sum(static reward => reward.Amount);
}

internal sealed record BoardReward(string Type, int Amount, string Element = "");

/// <summary>What visits pay, one after the other, written down in calendar.json.</summary>
internal sealed record Calendar(BoardReward[] Days);

/// <summary>What a day's missions pay, written down in missions.json.</summary>
internal sealed record DailyMissions(MissionReward Complete, Mission[] Missions);

internal sealed record Mission(MissionReward Reward);

internal sealed record MissionReward(BoardReward? Item = null, int Experience = 0);

internal sealed record GameSettings(int EnergyCap, int EnergyRestoreTime, int SaveInterval, int MaxNpcOrderCount);

internal sealed record InventorySettings(int InitialCapacity, int[] PaidCells);

/// <summary>Rows that open with a scene of the story or with a level of the player.</summary>
internal sealed record Region(int RegionId, string RegionType, int FirstRow, int LastRow, int RequiredLevel = 0, string RequiredChapterId = "")
{
    public bool OpensByLevel => RegionType == "Level";

    public int Rows => LastRow - FirstRow + 1;
}

internal sealed record StartItem(string Element, int Row, int Column, bool IsBlocked = false);
