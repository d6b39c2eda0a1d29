namespace Solvira.Store;

/// <summary>What a merge item costs when a limited offer was drawn for it, and how many one offer has.</summary>
public readonly record struct LimitedOfferPrice(int Price, PaymentMethod PaymentMethod, int MaxAmount)
{
    private const int CoinsPerUnit = 500;
    private const int LowestLevel = 3;

    /// <summary>Coins would buy coins, and pots grow only what somebody has planted.</summary>
    private static readonly string[] ExcludedGenerators = ["Coin_Generator", "FruitPot_Generator", "Booster"];

    /// <summary>Whether an offer can be drawn for an item. Small things are made quicker than bought.</summary>
    /// <param name="level">The item's place in its chain, from 1.</param>
    public static bool MayBeDrawn(string name, int level, bool isGenerator, bool isConsumable) =>
        isGenerator ? !ExcludedGenerators.Any(name.Contains) : !isConsumable && level >= LowestLevel;

    /// <summary>Each level doubles the price. What would cost 20 units or more is paid in diamonds, one a unit.</summary>
    /// <param name="level">The item's place in its chain, from 1.</param>
    /// <param name="isThirdLine">Of the rare third line of its family.</param>
    public static LimitedOfferPrice Of(string name, int level, bool isGenerator, bool isThirdLine)
    {
        double units = Math.Pow(2, level - 3);
        if (isGenerator)
            units *= 100;
        else if (name.StartsWith("Seed_Item", StringComparison.Ordinal))
            units *= 10;
        else if (isThirdLine)
            units *= 5;
        return units < 20
            ? new((int)units * CoinsPerUnit, PaymentMethod.Coin, isGenerator ? 1 : 3)
            : new((int)units, PaymentMethod.Diamond, isGenerator ? 1 : 3);
    }
}
