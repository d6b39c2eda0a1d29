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

    /// <summary>The pile with its number beside it, or below.</summary>
    public static Node Build(int reward, bool upright = false)
    {
        int more = SelectIcon(reward);
        Node pile = new("Pile", Place.Middle(Size + more * Step, Size));
        for (int i = 0; i <= more; i++)
            pile.Add(Kit.Symbol(Sign.Coin, Size).At(Place.Left(i * Step, Size, Size)));
        Node number = Kit.Text($"{reward}", Theme.Label, align: TextAlign.Center);
        return upright ? Kit.Column(0, pile, number) : Kit.Row(10, pile, number);
    }
}

/// <summary>The coins on a card: below the things that bring them, and beside these as soon as the button needs the room.</summary>
internal sealed class CardReward(int coins)
{
    public Node Below { get; } = new("Reward") { new HorizontalGroup { Align = Align.Middle }, RewardIconView.Build(coins) };

    public Node Beside { get; } = RewardIconView.Build(coins, upright: true);

    public void MakeRoom(bool forButton) => (Below.Active, Beside.Active) = (coins > 0 && !forButton, coins > 0 && forButton);
}
