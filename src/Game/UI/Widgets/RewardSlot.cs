using Solvira.Core.Rewards.Common;

namespace Solvira.UI.Widgets;

/// <summary>A reward in its hollow, with how many there are.</summary>
internal static class RewardSlot
{
    private const float Size = 170;

    public static Node Build(RewardItemConfig reward) =>
        Build(reward.ElementConfig is { } element ? element.GetIconComponent()() : Symbol(SignOf(reward.RewardType)), reward.Amount);

    /// <summary>Something that is no reward of its own kind, like experience.</summary>
    public static Node Build(Sign sign, int amount) => Build(Symbol(sign), amount);

    public static Sign SignOf(RewardType type) => type switch
    {
        RewardType.CoinReward => Sign.Coin,
        RewardType.EnergyReward => Sign.Energy,
        RewardType.DiamondReward => Sign.Diamond,
        RewardType.DialogueTicketReward => Sign.Ticket,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "There is no sign for merge items."),
    };

    private static Node Build(Node thing, int amount) => Kit.Slot(thing, Size, $"{amount:N0}");

    /// <summary>Signs fill their whole room, pictures of things don't.</summary>
    private static Node Symbol(Sign sign) => new("Thing") { Kit.Symbol(sign, 92) };
}
