/*
 * Lets the player pay with an advert or a ticket, and adapts to whether adverts exist at all. The
 * presenter gathers three facts, the ticket count, whether the store is loaded and whether there
 * are adverts, and Init turns them into a message and a set of visible buttons. Taps travel back
 * as window events, which the presenter ties to the actions in the arguments. The popup is closed
 * before the chosen action runs.
 */
using Solvira.Core.UserData;
using Solvira.UI;

namespace Solvira.Store;

/// <param name="OnUseTicket">Spends a ticket in place of the advert.</param>
/// <param name="OnMoveToStore">Leads to where there are more tickets.</param>
/// <param name="OnWatchAd">Shows the advert.</param>
public sealed record AdSkipConfirmPopupArgs(Action? OnUseTicket = null, Action? OnMoveToStore = null, Action? OnWatchAd = null) : IWindowArgs<AdSkipConfirmPopupPresenter>;

/// <summary>Asks whether the player watches an advert or spends a ticket. Where there are no adverts, the ticket is all, and whoever has none reads how to earn one.</summary>
public sealed class AdSkipConfirmPopupPresenter : WindowPresenter<AdSkipConfirmPopupWindow, WindowModel, AdSkipConfirmPopupArgs>
{
    protected override void OnInitialize(AdSkipConfirmPopupArgs choices)
    {
        // These are read once, on opening, so tickets gained or spent while the popup is up do not
        // change it.
        View.Init(
            DiContainer.Get<UserResourceModel>()!.SkipAds.Value, SceneLoader.IsSceneLoadedAsAdditive(SceneType.Store), DiContainer.Get<IRewardedAdService>()!.HasAdverts);
        View.OnClickUseTicket += () => Choose(choices.OnUseTicket);
        View.OnClickMoveToStore += () => Choose(choices.OnMoveToStore);
        View.OnClickWatchAd += () => Choose(choices.OnWatchAd);
    }

    private void Choose(Action? choice)
    {
        // The order matters: the action may open something of its own, and this popup should be
        // gone by then. A null action leaves it at closing.
        WindowSystem.CloseWindowOnly(this);
        choice?.Invoke();
    }
}

public sealed class AdSkipConfirmPopupWindow : WindowBase, ITemplate
{
    private readonly Label _messageText = new();
    private readonly Label _ticketAmountText = new();
    /// <summary>
    /// These four nodes are kept because Init switches them on and off after Build has placed them;
    /// the close button is not among them and stays visible.
    /// </summary>
    private Node _tickets = null!;
    private Node _watchAdButton = null!;
    private Node _moveToStoreButton = null!;
    private Node _useTicketButton = null!;

    public event Action? OnClickWatchAd;

    public event Action? OnClickMoveToStore;

    public event Action? OnClickUseTicket;

    public static Node Build()
    {
        var window = new AdSkipConfirmPopupWindow { CloseButton = new Button() };
        window._tickets = Kit.Row(0, Kit.Space(), Kit.Amount(Sign.AdvertTicket, window._ticketAmountText), Kit.Space());
        // The event is looked up at the tap and not here, as the presenter subscribes only after
        // the window is built.
        window._watchAdButton = Kit.Button("WatchAdButton", new Button(() => window.OnClickWatchAd?.Invoke()), (LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.WatchAd), Look.Calm);
        window._moveToStoreButton = Kit.Button("MoveToStoreButton", new Button(() => window.OnClickMoveToStore?.Invoke()), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.HomeStore), Look.Calm);
        window._useTicketButton = Kit.Price("UseTicketButton", new Button(() => window.OnClickUseTicket?.Invoke()), Sign.AdvertTicket, "1");
        return Kit.Popup(window, Kit.Tag(
            Kit.Question(window._messageText),
            window._tickets,
            Kit.Evenly(Gap.M,
                window._watchAdButton,
                window._moveToStoreButton,
                window._useTicketButton),
            Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupNotNow), Look.Quiet, 96)));
    }

    /// <param name="tickets">How many the player has.</param>
    /// <param name="isStoreOpen">Whether the store lies below.</param>
    /// <param name="hasAdverts">Whether there is anything to watch.</param>
    public void Init(int tickets, bool isStoreOpen, bool hasAdverts)
    {
        bool has = tickets > 0;
        // Both facts choose the message: 2 tickets with adverts ask which to use, 2 tickets
        // without adverts ask about the ticket alone. The last arm is reached only with neither
        // tickets nor adverts, and tells how to earn one.
        _messageText.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoreUI, (has, hasAdverts) switch
        {
            (true, true) => StoreUIKeys.AdSkipMessage,
            (false, true) => StoreUIKeys.AdSkipTicketNotEnoughMessage,
            (true, false) => StoreUIKeys.UseTicketMessage,
            _ => StoreUIKeys.EarnTicketMessage,
        });
        _ticketAmountText.Text = $"{LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.CurrentAdSkipTicketCount)} : {tickets}";
        // Without tickets, both the count and the button that spends one disappear.
        _tickets.Active = _useTicketButton.Active = has;
        _watchAdButton.Active = hasAdverts;
        // The store appears only where adverts exist, the player has no ticket and the store is
        // not open already. So 0 tickets with adverts and no store give the advert and store
        // buttons, while 0 tickets without adverts leave only the close button under the message.
        _moveToStoreButton.Active = hasAdverts && !has && !isStoreOpen;
    }
}
