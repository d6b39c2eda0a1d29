/*
 * Shows the backgrounds that a gift event offers as cards and lets the player claim one. The
 * presenter checks the event, fills the model and adds a card for each background to the window. A
 * tap on an unclaimed card leads to GiftEventRewardClaimFlow, which asks for consent, claims
 * through the gift event service and calls back on success. The presenter then closes the popup
 * and passes the background on to whoever opened it. The flow takes just an event, a background
 * and a callback, so it does not depend on the popup being open.
 */
using Solvira.Core.GiftSendingEvent;
using Solvira.GiftSendingEventStructs;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Popups;

namespace Solvira.Home.Windows.GiftEventRewardSelectPopup;

public sealed record GiftEventRewardSelectPopupArgs : IWindowArgs<GiftEventRewardSelectPopupPresenter>
{
    public GiftSendingEventType EventType { get; init; }

    /// <summary>Hears which background the player took.</summary>
    public Action<string>? OnRewardClaimed { get; init; }
}

public sealed class GiftEventRewardSelectPopupModel : WindowModel
{
    public GiftSendingEventType EventType { get; private set; }

    /// <summary>
    /// Empty until SetArgs has run; a popup refused for a wrong event keeps it so.
    /// </summary>
    public IReadOnlyList<string> RewardBackgroundIds { get; private set; } = [];

    public Action<string>? OnRewardClaimed { get; private set; }

    public void SetArgs(GiftEventRewardSelectPopupArgs args)
    {
        (EventType, OnRewardClaimed) = (args.EventType, args.OnRewardClaimed);
        RewardBackgroundIds = GiftSendingEventSelector.GetSelectableRewardBackgroundIds(args.EventType);
    }
}

/// <summary>Lets the player choose among the places that an event gives.</summary>
public sealed class GiftEventRewardSelectPopupPresenter
    : WindowPresenter<GiftEventRewardSelectPopupWindow, GiftEventRewardSelectPopupModel, GiftEventRewardSelectPopupArgs>
{
    private const string BACKGROUND_IMAGE_ADDRESS_ROOT = "Backgrounds/";

    private static IGiftSendingEventService GiftSendingEventService => DiContainer.Get<IGiftSendingEventService>()!;

    public static string GetRewardName(string backgroundId) => GetHomeUIString(backgroundId + "_name");

    protected override void OnInitialize(GiftEventRewardSelectPopupArgs args)
    {
        // An event without selectable rewards has no cards to show, so the popup closes before the
        // model or the window is filled.
        if (!GiftSendingEventSelector.HasSelectableRewards(args.EventType))
        {
            Log.Error("GiftEventRewardSelectPopupPresenter: invalid args.");
            WindowSystem.CloseWindowOnly(this);
            return;
        }

        Model.SetArgs(args);
        View.SetDescription(LanguageSettingHelper.SwitchTextKey(
            GetHomeUIString(HomeUIKeys.GiftEventRewardSelectDescription),
            new Dictionary<string, string> { ["count"] = $"{GiftSendingEventSelector.GetGiftRequirement(args.EventType).RequiredCount}" }));
        foreach (string id in Model.RewardBackgroundIds)
        {
            // The mark is fixed when the card is made and is not updated later; a successful claim
            // closes the popup instead. Each lambda keeps the id of its own card.
            Picture thumbnail = View.AddRewardCard(GetRewardName(id), GiftSendingEventService.IsRewardClaimed(args.EventType, id), () => OnRewardCardClicked(id));
            // The picture is set by a callback once the sprite is loaded, so the card exists
            // before its image does.
            AddressablesUtil.LoadAsset<Sprite>(BACKGROUND_IMAGE_ADDRESS_ROOT + id, sprite => thumbnail.Sprite = sprite);
        }
    }

    internal static string GetHomeUIString(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key);

    private void OnRewardCardClicked(string backgroundId)
    {
        // Claimed cards keep their button, so the tap itself has to be turned away. Asking the
        // service again also catches a claim made since the card was drawn.
        if (GiftSendingEventService.IsRewardClaimed(Model.EventType, backgroundId))
            return;
        GiftEventRewardClaimFlow.ConfirmAndClaim(Model.EventType, backgroundId, () =>
        {
            // The popup may be gone by the time the claim has been confirmed and saved, so it is
            // closed just if still valid. The opener is told in either case, because the reward
            // has been taken.
            if (IsValid)
                WindowSystem.CloseWindow(this);
            Model.OnRewardClaimed?.Invoke(backgroundId);
        });
    }
}

/// <summary>The places side by side, each with its name. What the player has stays, ticked off.</summary>
public sealed class GiftEventRewardSelectPopupWindow : WindowBase, ITemplate
{
    private readonly Label _descriptionText = new();
    private readonly Node _rewardCards = Kit.Evenly(Gap.M);

    public static Node Build()
    {
        var window = new GiftEventRewardSelectPopupWindow { CloseButton = new Button() };
        return Kit.Popup(window, Kit.Sheet(
            (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.GiftEventRewardSelectTitle),
            null,
            Kit.Text(window._descriptionText, Theme.Body, Theme.Quiet),
            window._rewardCards,
            Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.Close), Look.Quiet)));
    }

    public void SetDescription(string description) => _descriptionText.Text = description;

    /// <summary>Answers where the picture of the place belongs.</summary>
    public Picture AddRewardCard(string name, bool isClaimed, Action clicked)
    {
        var thumbnail = new Picture { Fit = PictureFit.Cover, TakesTouches = false };
        Node place = new Node("Place") { Surfaces.Well(20), new Mask { Radius = 20 }, new Node("Picture") { thumbnail } }.High(420);
        Node card = Kit.Card(place, Kit.Text(name, Theme.Label, align: TextAlign.Center));
        (card.Get<VerticalGroup>()!.Padding, card.Get<VerticalGroup>()!.Spacing) = (Gap.S, Gap.S);
        card.Name = "RewardCard";
        // The button goes on the card as a whole, so the name reacts to a tap as well as the
        // picture, which takes no touches itself.
        card.Add(new Button(clicked));
        if (isClaimed)
        {
            // A radius of 48 on a panel of 96 by 96 makes a full circle behind the tick.
            place.Add(new Node("ClaimedMark", Place.Middle(96, 96)) { new Panel { Color = Theme.Good, Radius = 48, TakesTouches = false }, Kit.Symbol(Sign.Check, 56, Theme.OnDark) });
            card.Add(Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.GiftEventRewardClaimed), Theme.Small, Theme.Quiet, TextAlign.Center));
        }

        _rewardCards.Add(card);
        return thumbnail;
    }
}

/// <summary>Asks whether a reward of a gift event is the right one, and claims it.</summary>
public static class GiftEventRewardClaimFlow
{
    /// <summary>
    /// Returns at once, before the player has answered; the outcome is known just through
    /// onCompleted, which is not called if the player declines or the claim fails.
    /// </summary>
    public static void ConfirmAndClaim(GiftSendingEventType eventType, string backgroundId, Action? onCompleted) => Windows.Open(new ConfirmPopupArgs
    {
        DirectMessage = LanguageSettingHelper.SwitchTextKey(
            GiftEventRewardSelectPopupPresenter.GetHomeUIString(HomeUIKeys.GiftEventRewardSelectConfirm),
            new Dictionary<string, string> { ["name"] = GiftEventRewardSelectPopupPresenter.GetRewardName(backgroundId) }),
        OnConfirm = () => Claim(eventType, backgroundId, onCompleted).Forget(),
    }).Forget();

    private static IWindowSystem Windows => DiContainer.Get<IWindowSystem>()!;

    private static async Task Claim(GiftSendingEventType eventType, string backgroundId, Action? onCompleted)
    {
        // Set by the service's callback, which has to come before the awaited task ends. If it
        // reports false, the flow stops without sound or message.
        bool isClaimed = false;
        await DiContainer.Get<IGiftSendingEventService>()!.ClaimReward(eventType, backgroundId, claimed => isClaimed = claimed);
        if (!isClaimed)
            return;
        // Runs before the message opens, so the choice of rewards is already being closed when the
        // player reads that the background is theirs.
        onCompleted?.Invoke();
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ChapterClear);
        Windows.OpenOnce(new MessagePopupArgs { Message = GiftEventRewardSelectPopupPresenter.GetHomeUIString(HomeUIKeys.GiftEventRewardClaimedBackground) });
    }
}
