/*
 * Shows a special reward and has the server pay it once the window is on screen. OnInitialize
 * turns the reward into a list of items and the window makes a slot for each. OnWindowShown then
 * starts Grant, which claims the reward, fetches the player's resources anew and lets the items
 * fly from their slots. If the server cannot be reached, the window stays open without the flight.
 * Closing it fires a message in either case.
 */
using Solvira.ApiTypes.User;
using Solvira.Core.Rewards.Common;
using Solvira.Core.Rewards.SpecialRewards;
using Solvira.Core.UserData;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Effects;
using Solvira.UI.Widgets;

namespace Solvira.Home.Windows;

public sealed record SpecialRewardsArgs(SpecialRewardItem Reward) : IWindowArgs<SpecialRewardsPresenter>;

/// <summary>Hands a reward over as soon as the player sees it.</summary>
public sealed class SpecialRewardsPresenter : WindowPresenter<SpecialRewardsWindow, WindowModel, SpecialRewardsArgs>
{
    /// <summary>
    /// Kept from OnInitialize until the window is shown, then cleared, so that showing the window
    /// again does not claim the reward twice.
    /// </summary>
    private SpecialRewardItem? _reward;

    protected override void OnInitialize(SpecialRewardsArgs args)
    {
        _reward = args.Reward;
        View.SetReward(args.Reward.reward_type, Contents(args.Reward));
    }

    protected override void OnWindowShown()
    {
        base.OnWindowShown();
        if (_reward is { } reward)
            Grant(reward).Forget();
        _reward = null;
    }

    protected override void OnDestroyWindow() => MessageBus.Fire<SpecialRewardsWindowClosedMessage>();

    /// <summary>
    /// Leaves out amounts of zero and puts the merge item last, always with amount 1. A reward with
    /// energy 50, coin 0 and a known element gives two entries: 50 energy and one item.
    /// </summary>
    private static IEnumerable<RewardItemConfig> Contents(SpecialRewardItem reward)
    {
        IEnumerable<RewardItemConfig> amounts =
        [
            new(RewardType.EnergyReward, reward.energy),
            new(RewardType.CoinReward, reward.coin),
            new(RewardType.DiamondReward, reward.diamond),
            new(RewardType.DialogueTicketReward, reward.dialogue_ticket),
        ];
        foreach (RewardItemConfig amount in amounts.Where(static amount => amount.Amount != 0))
            yield return amount;
        if (string.IsNullOrEmpty(reward.element_id))
            yield break;
        // An unknown element is logged and gets no slot, but the other contents are still shown
        // and the whole reward is still claimed by its id.
        if (DiContainer.Get<IConfigsService>()!.GetConfig(reward.element_id) is { } element)
            yield return new(RewardType.ElementReward, 1, element);
        else
            Log.Error("Element config not found for ID: " + reward.element_id);
    }

    private async Task Grant(SpecialRewardItem reward)
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.Send);
        try
        {
            // The claim must come before the fetch, or the fetched resources would not yet hold
            // the reward.
            await DiContainer.Get<ISpecialRewardsService>()!.ClaimSpecialRewards(reward.reward_id);
            await DiContainer.Get<IUserResourceService>()!.FetchUserResources();
        }
        catch (HttpRequestException error)
        {
            // Returning here skips the flight, so nothing seems to arrive that has not been paid.
            Log.Warning("A special reward is still to come. " + error.Message);
            return;
        }

        // The player may close the window while the server is answering, and then there are no
        // slots left to fly from.
        if (IsValid)
            View.LetFly();
    }
}

/// <summary>A present that the player did not ask for, or makes up for something.</summary>
public sealed class SpecialRewardsWindow : WindowBase, ITemplate
{
    private const string GiftFailure = "gift_failure";

    private readonly Node _description = new("Description") { new VerticalGroup() };
    private readonly Node _rewards = Kit.Row(Gap.M);
    /// <summary>
    /// Keeps each slot with its reward, because LetFly runs later and needs both the starting place
    /// and the amount.
    /// </summary>
    private readonly List<(Node Slot, RewardItemConfig Reward)> _slots = [];

    public static Node Build()
    {
        var window = new SpecialRewardsWindow { CloseButton = new Button() };
        window._rewards.Get<HorizontalGroup>()!.Align = Align.Middle;
        return Kit.Popup(window, Kit.Tag(
            window._description,
            window._rewards,
            Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupUnderstood))));
    }

    internal void SetReward(string? type, IEnumerable<RewardItemConfig> rewards)
    {
        // Every type other than gift_failure, null included, gets the general text.
        string description = type == GiftFailure ? HomeUIKeys.SpecialRewardsGiftFailure : HomeUIKeys.SpecialRewards;
        _description.Add(Kit.Question((LOCALIZATION_DATA_TABLE.HomeUI, description)));
        foreach (RewardItemConfig reward in rewards)
        {
            Node slot = RewardSlot.Build(reward);
            _slots.Add((slot, reward));
            _rewards.Add(slot);
        }
    }

    /// <summary>Lets everything fly to where the player keeps it.</summary>
    internal void LetFly()
    {
        // Contents drops only zeros, so a negative amount would have a slot but does not fly.
        foreach ((Node slot, RewardItemConfig reward) in _slots.Where(static slot => slot.Reward.Amount > 0))
            DiContainer.Get<IEffectsFactory>()!.CreateEffect<RewardEffect>(
                slot, new RewardEffectParameters { RewardType = reward.RewardType, Amount = reward.Amount, Element = reward.ElementConfig }, null);
    }
}
