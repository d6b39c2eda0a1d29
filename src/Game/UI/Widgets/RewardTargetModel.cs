using Solvira.Core.Rewards.Common;

namespace Solvira.UI.Widgets;

/// <summary>Knows the icons on the screen to which rewards fly, each to its own counter.</summary>
public sealed class RewardTargetModel
{
    public const string TAG_COIN_ICON = "CoinIcon";
    public const string TAG_ENERGY_ICON = "EnergyIcon";
    public const string TAG_DIAMOND_ICON = "DiamondIcon";
    public const string TAG_DIALOGUE_TICKET_ICON = "DialogueTicketIcon";
    public const string TAG_CHARACTER_PROFILE_ICON = "CharacterProfileIcon";

    /// <summary>
    /// The icon for a kind of reward, or null when the screen shows none. It is looked for every time: a scene on top
    /// of another one has counters of its own, and nobody sees what flies to those below.
    /// </summary>
    public Node? GetOrFindIconTransform(RewardType rewardType) => rewardType switch
    {
        RewardType.CoinReward => FindByTag(TAG_COIN_ICON),
        RewardType.EnergyReward => FindByTag(TAG_ENERGY_ICON),
        RewardType.DiamondReward => FindByTag(TAG_DIAMOND_ICON),
        RewardType.ElementReward => FindByTag(TAG_CHARACTER_PROFILE_ICON),
        RewardType.DialogueTicketReward => FindByTag(TAG_DIALOGUE_TICKET_ICON),
        _ => null,
    };

    /// <summary>Where that icon is on the stage; the lower left corner when there is none.</summary>
    public Vector2 GetIconPosition(RewardType rewardType) => GetOrFindIconTransform(rewardType)?.WorldPosition ?? Vector2.Zero;

    private static Node? FindByTag(string tag) => Stage.Current.FindTagged(tag).FindLast(static node => node.ActiveInTree);
}
