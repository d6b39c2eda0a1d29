using Solvira.UI;

namespace Tavrel.Game.UI.Orders;

/// <summary>The coins that somebody offers. The pile grows with their number.</summary>
internal static class RewardIconView
{
    private const float Size = 44;

    /// <summary>How far each coin lies beside the one before.</summary>
    private const float Step = 11;

    /// <summary>The most that a pile of one coin, two coins and so on stands for; a seventh lies on all that is worth more.</summary>
    private static readonly int[] Worth = [100, 300, 1000, 2500, 5000, 10000];

    /// <summary>How many coins lie upon the first one.</summary>
    public static int SelectIcon(int reward) => Worth.Count(most => reward > most);

    /// <summary>The pile with its number.</summary>
    public static Node Build(int reward)
    {
        int more = SelectIcon(reward);
        Node pile = new("Pile", Place.Middle(Size + more * Step, Size));
        for (int i = 0; i <= more; i++)
            pile.Add(Kit.Symbol(Sign.Coin, Size).At(Place.Left(i * Step, Size, Size)));
        return Kit.Row(10, pile, Kit.Text($"{reward}", Theme.Label));
    }
}
