using Solvira.Core.Rewards.Common;

namespace Solvira.UI.Widgets;

/// <summary>A reward in its hollow, with how many there are.</summary>
internal static class RewardSlot
{
    private const float Size = 170;

    public static Node Build(RewardItemConfig reward) => Kit.Slot(Thing(reward), Size, $"{reward.Amount:N0}");

    /// <summary>The same as one of several: "x50". A single thing for the board goes without.</summary>
    public static Node Count(RewardItemConfig reward) =>
        reward is { ElementConfig: not null, Amount: 1 } ? Kit.Slot(Thing(reward), Size) : Count(Thing(reward), reward.Amount);

    /// <summary>Something that is no reward of its own kind, like experience.</summary>
    public static Node Count(Sign sign, int amount) => Count(Symbol(sign), amount);

    public static Sign SignOf(RewardType type) => type switch
    {
        RewardType.CoinReward => Sign.Coin,
        RewardType.EnergyReward => Sign.Energy,
        RewardType.DiamondReward => Sign.Diamond,
        RewardType.DialogueTicketReward => Sign.Ticket,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "There is no sign for merge items."),
    };

    private static Node Count(Node thing, int amount) => Kit.Slot(thing, Size, $"x{amount:N0}");

    /// <summary>The painted thing itself.</summary>
    public static Node Thing(RewardItemConfig reward) => reward.ElementConfig is { } element ? element.GetIconComponent()() : Symbol(SignOf(reward.RewardType));

    /// <summary>Signs fill their whole room, pictures of things don't.</summary>
    private static Node Symbol(Sign sign) => new("Thing") { Kit.Symbol(sign, 92) };
}
