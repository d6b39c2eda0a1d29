/*
 * Offers up to three ways on: watch an advert, spend a ticket, or go to the store. Build lays out
 * the buttons, whose taps raise the window's events. The presenter calls Init with the ticket
 * count and whether the store is open, which decides what is visible, and ties the events to the
 * actions from the arguments. A choice closes the popup before its action runs; the close button
 * runs none of them.
 */
using Solvira.Core.UserData;
using Solvira.UI;

namespace Solvira.Store;

/// <param name="OnUseTicket">Spends a ticket in place of the advert.</param>
/// <param name="OnMoveToStore">Leads to where there are more tickets.</param>
/// <param name="OnWatchAd">Shows the advert.</param>
public sealed record AdSkipConfirmPopupArgs(Action? OnUseTicket = null, Action? OnMoveToStore = null, Action? OnWatchAd = null) : IWindowArgs<AdSkipConfirmPopupPresenter>;

/// <summary>Asks whether the player watches an advert or spends a ticket in its place.</summary>
public sealed class AdSkipConfirmPopupPresenter : WindowPresenter<AdSkipConfirmPopupWindow, WindowModel, AdSkipConfirmPopupArgs>
{
    protected override void OnInitialize(AdSkipConfirmPopupArgs choices)
    {
        // The ticket count is read once, on opening; the popup does not follow later changes.
        View.Init(DiContainer.Get<UserResourceModel>()!.SkipAds.Value, SceneLoader.IsSceneLoadedAsAdditive(SceneType.Store));
        View.OnClickUseTicket += () => Choose(choices.OnUseTicket);
        View.OnClickMoveToStore += () => Choose(choices.OnMoveToStore);
        View.OnClickWatchAd += () => Choose(choices.OnWatchAd);
    }

    private void Choose(Action? choice)
    {
        // Closed first, so that whatever the choice opens does not come up while this popup is
        // still there. A choice left null only closes it.
        WindowSystem.CloseWindowOnly(this);
        choice?.Invoke();
    }
}

public sealed class AdSkipConfirmPopupWindow : WindowBase, ITemplate
{
    private readonly Label _messageText = new();
    private readonly Label _ticketAmountText = new();
    private Node _tickets = null!;
    private Node _moveToStoreButton = null!;
    private Node _useTicketButton = null!;

    public event Action? OnClickWatchAd;

    public event Action? OnClickMoveToStore;

    public event Action? OnClickUseTicket;

    public static Node Build()
    {
        var window = new AdSkipConfirmPopupWindow { CloseButton = new Button() };
        window._tickets = Kit.Row(0, Kit.Space(), Kit.Amount(Sign.AdvertTicket, window._ticketAmountText), Kit.Space());
        // The event has no subscriber yet while this is built, so the lambda looks it up at the
        // tap.
        window._moveToStoreButton = Kit.Button("MoveToStoreButton", new Button(() => window.OnClickMoveToStore?.Invoke()), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.HomeStore), Look.Calm);
        window._useTicketButton = Kit.Price("UseTicketButton", new Button(() => window.OnClickUseTicket?.Invoke()), Sign.AdvertTicket, "1");
        return Kit.Popup(window, Kit.Tag(
            Kit.Question(window._messageText),
            window._tickets,
            Kit.Evenly(Gap.M,
                Kit.Button("WatchAdButton", new Button(() => window.OnClickWatchAd?.Invoke()), (LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.WatchAd), Look.Calm),
                window._moveToStoreButton,
                window._useTicketButton),
            Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupNotNow), Look.Quiet, 96)));
    }

    /// <param name="tickets">How many the player has.</param>
    /// <param name="isStoreOpen">Whether the store lies below.</param>
    public void Init(int tickets, bool isStoreOpen)
    {
        bool has = tickets > 0;
        _messageText.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoreUI, has ? StoreUIKeys.AdSkipMessage : StoreUIKeys.AdSkipTicketNotEnoughMessage);
        _ticketAmountText.Text = $"{LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.CurrentAdSkipTicketCount)} : {tickets}";
        // The count and the button that spends a ticket go together, so nobody with 0 tickets can
        // try to spend one here.
        _tickets.Active = _useTicketButton.Active = has;
        // The store is offered only to a player without tickets who does not have it open already.
        // With 0 tickets and no store it stands beside the advert; with 0 tickets over the store
        // just the advert is left; with 3 tickets the ticket button takes its place.
        _moveToStoreButton.Active = !has && !isStoreOpen;
    }
}
