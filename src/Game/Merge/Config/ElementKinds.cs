namespace Tavrel.Core.FieldElements;

public enum ElementType
{
    Regular = 0,
    Generator = 1,
}

public enum GeneratorType
{
    /// <summary>Drops something when it is tapped.</summary>
    Default = 0,

    /// <summary>Drops things around itself from time to time.</summary>
    Spread = 1,
}

/// <summary>The line of an item within its category.</summary>
public enum ElementItemType
{
    None = 0,
    Item1 = 1,
    Item2 = 2,
    Item3 = 3,
}

public enum MergeItemCategory
{
    None = 0,
    Beverage = 1,
    Coin = 2,
    Diamond = 3,
    Energy = 4,
    Experience = 5,
    Food = 6,
    Gardening = 7,
    Medicine = 8,
    Seed = 9,
    Stationery = 10,
    Product = 11,
    Clothing = 12,
    FruitBasket = 13,
    FruitPot = 14,
    Bathroom = 15,
    MagicHammer = 16,
    CreditCard = 17,
    Coffee = 18,
    Booster = 19,
    Baking = 20,
}

/// <summary>What things on the board cost.</summary>
public enum CurrencyType
{
    /// <summary>Coins.</summary>
    Soft = 0,

    /// <summary>Diamonds.</summary>
    Hard = 1,
    Energy = 2,
}

/// <summary>What a consumable changes.</summary>
public enum ConsumableTargetType
{
    SoftCurrency = 0,
    HardCurrency = 1,
    Time = 2,
    Energy = 3,
    Experience = 4,
    ElementSplit = 5,
    ElementDuplicate = 6,
}

/// <summary>How a consumable changes a number.</summary>
public enum ConsumableOperationType
{
    Multiply = 0,
    Divide = 1,
    Add = 2,
    Subtract = 3,
}

/// <summary>What opens a closed part of the board.</summary>
public enum RegionType
{
    Level = 0,
    Paid = 1,
    Chapter = 2,
}

/// <summary>Items that merge with something unlike them. The names are theirs.</summary>
public enum CompoundMergeItems
{
    None = 0,
    FruitPot_Generator_Lv1_PotLv1 = 1,
    FruitPot_Generator_Lv2_PotLv2 = 2,
    FruitPot_Generator_Lv3_PotLv3 = 3,
}
