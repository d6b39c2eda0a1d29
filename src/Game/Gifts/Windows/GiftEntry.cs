/*
 * Gives rows of gifts their common parts and leaves to the subclass what a tap does. The
 * constructor creates the button, BuildEntry puts icon, words and button together, and SetGift
 * fills them from a gift's details. A tap goes through Tap to OnClickItemButton, from where a
 * subclass can call AskToSend to check the player's means and ask for consent. SetGift has to come
 * before AskToSend, which reads the prices from ItemDetail.
 */
using Solvira.ApiTypes.Gift;
using Solvira.Core.UserData;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Popups;

namespace Solvira.Home.Windows.Gift;

/// <summary>A row of a list of gifts: what it is, what it does, and a button with its price.</summary>
public abstract class GiftEntry : Component
{
    private readonly Picture _iconImage = new() { Fit = PictureFit.Inside, TakesTouches = false };
    private readonly Label _titleText = new();
    private readonly Label _subTitleText = new();
    private readonly Label _periodText = new();
    private readonly Node _periodRoot;
    private readonly Node _rewards = Kit.Row(
        Gap.M,
        GiftItemReward.Build("affection", Sign.Heart),
        GiftItemReward.Build("thirst", Sign.Thirst),
        GiftItemReward.Build("hunger", Sign.Hunger),
        GiftItemReward.Build("exp", Sign.Experience));

    private readonly Node[] _costs = [GiftItemCost.Build("coin", Sign.Coin), GiftItemCost.Build("diamond", Sign.Diamond)];
    private readonly Label _otherLabel = new();
    private readonly Node _other;

    protected GiftEntry()
    {
        _periodRoot = Kit.Amount(Sign.Clock, _periodText, Theme.Label, Theme.Alert);
        _rewards.Add(_periodRoot);
        _other = Kit.Text(_otherLabel, Theme.SmallButton, align: TextAlign.Center);
        ItemButton = Kit.Button("GiveButton", new Button(Tap), Look.Calm, 106, [.. _costs, _other]);
    }

    /// <summary>
    /// Null until SetGift has run.
    /// </summary>
    public GiftItemDetail? ItemDetail { get; private set; }

    /// <summary>The button that gives it away. A tutorial finds it by its tag.</summary>
    protected Node ItemButton { get; }

    protected static IWindowSystem WindowSystem => DiContainer.Get<IWindowSystem>()!;

    private static IWindowUtils WindowUtils => DiContainer.Get<IWindowUtils>()!;

    protected abstract void OnClickItemButton();

    protected static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key);

    protected Node BuildEntry()
    {
        Node words = Kit.Column(
            2,
            Kit.Text(_titleText, Theme.Name),
            Kit.Text(_subTitleText, Theme.Small, Theme.Quiet),
            Kit.Space(Gap.S),
            _rewards);
        Node entry = Kit.Entry(Kit.Slot(new("Thing") { _iconImage }, 210), words, ItemButton);
        entry.Get<HorizontalGroup>()!.Padding = new Padding(26, 26, Gap.M, 26);
        return entry;
    }

    protected void SetGift(string giftId, GiftItemDetail detail)
    {
        ItemDetail = detail;
        // Names the node after the gift, so the component must already sit on a node when SetGift
        // is called.
        Node.Name = "Gift_" + giftId;
        (_titleText.Text, _subTitleText.Text) = (Text(giftId), Text(giftId + "_sub"));
        AddressablesUtil.LoadAsset<Sprite>(AddressableKeyFormatter.GetGiftItemIconImageKey(giftId), icon => _iconImage.Sprite = icon);
        // Matches amounts by ID, not by position; whatever is not one of the three named IDs gets
        // the experience.
        foreach (GiftItemReward reward in _rewards.GetAll<GiftItemReward>())
            reward.Show(reward.ID switch { "affection" => detail.affection, "thirst" => detail.thirst, "hunger" => detail.hunger, _ => detail.exp });
        foreach (GiftItemCost cost in _costs.Select(static cost => cost.Get<GiftItemCost>()!))
            cost.Show(cost.ID == "coin" ? detail.coin : detail.diamond);
        // Has to follow the loop over the costs: for a gift that costs nothing it hides both
        // prices and shows the label for giving instead.
        SetOtherLabel(Text(HomeUIKeys.GiftGive), detail is { coin: 0, diamond: 0 });
    }

    /// <summary>The last day of an offer, or none.</summary>
    protected void SetEnd(DateTime? end)
    {
        // Without an end the whole period node is hidden. An end on the fifth of March reads
        // "~3.05", put in place of "date" in the localized text.
        _periodRoot.Active = end != null;
        _periodText.Text = end == null
            ? ""
            : LanguageSettingHelper.SwitchTextKey(Text(HomeUIKeys.LimitedRewardsDate), new Dictionary<string, string> { ["date"] = $"~{end:M.dd}" });
    }

    /// <summary>Says on the button what happens, in place of a price.</summary>
    protected void SetOtherLabel(string words, bool show)
    {
        _otherLabel.Text = words;
        _other.Active = show;
        // Hiding the label does not bring the prices back; they stay as they were until SetGift
        // shows them again.
        if (!show)
            return;
        foreach (Node cost in _costs)
            cost.Active = false;
    }

    /// <summary>Offers what the player lacks, or asks whether the gift shall be given.</summary>
    /// <param name="retry">Called when the player has bought what was missing.</param>
    protected Task AskToSend(Action send, Action? retry)
    {
        // Diamonds are checked before coins, so a player short of both is offered diamonds first.
        // Having exactly the price is enough. The window for missing resources gets the full
        // price, not the gap: with 20 diamonds and a price of 50 it is told 50. Nothing is
        // deducted here; send runs when the player confirms.
        UserResourceModel player = DiContainer.Get<UserResourceModel>()!;
        if (player.Diamond.Value < ItemDetail!.diamond)
            return WindowUtils.OpenNotEnoughResourceWindow(HomeUIKeys.NotEnoughDiamonds, ItemDetail.diamond, retry);
        if (player.Coin.Value < ItemDetail.coin)
            return WindowUtils.OpenNotEnoughResourceWindow(HomeUIKeys.NotEnoughCoins, ItemDetail.coin, retry);
        return WindowSystem.Open(new ConfirmPopupArgs { StringKey = HomeUIKeys.ConfirmToSendGift, OnConfirm = send });
    }

    private void Tap()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        OnClickItemButton();
    }
}
