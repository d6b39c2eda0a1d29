/*
 * Asks the player to confirm something, with either a plain button or a price on it. The presenter
 * takes the question from the args, fills the window and listens to its two outcomes. A tap on the
 * confirm button runs through the window's ConfirmAction to Confirm, which closes the popup and
 * then calls OnConfirm. Closing an open popup calls OnCancel instead.
 */
namespace Solvira.UI.Popups;

public sealed record ConfirmPopupArgs : IWindowArgs<ConfirmPopupPresenter>
{
    public LOCALIZATION_DATA_TABLE DataTable { get; init; } = LOCALIZATION_DATA_TABLE.HomeUI;

    public string StringKey { get; init; } = "";

    /// <summary>Words that stand in no table; they go before the key.</summary>
    public string DirectMessage { get; init; } = "";

    public Action? OnConfirm { get; init; }

    public Action? OnCancel { get; init; }

    /// <summary>What confirming costs. Then the button's label is the price.</summary>
    public Sign? ConfirmIcon { get; init; }

    /// <summary>
    /// Counts only together with ConfirmIcon; without an icon it is not shown. An amount of 0 with
    /// an icon appears as the price 0.
    /// </summary>
    public int ConfirmIconAmount { get; init; }
}

public sealed class ConfirmPopupModel : WindowModel
{
    public Action? OnConfirm { get; set; }
}

public sealed class ConfirmPopupPresenter : WindowPresenter<ConfirmPopupWindow, ConfirmPopupModel, ConfirmPopupArgs>
{
    protected override void OnInitialize(ConfirmPopupArgs question)
    {
        Model.OnConfirm = question.OnConfirm;
        // A direct message wins if both are given. Only when it is null or empty are the table and
        // key looked up.
        if (string.IsNullOrEmpty(question.DirectMessage))
            View.SetMessage(question.DataTable, question.StringKey);
        else
            View.SetMessage(question.DirectMessage);
        // Must follow SetMessage, which brings back the plain label and hides the price.
        if (question.ConfirmIcon != null)
            View.SetConfirmText(question.ConfirmIcon, question.ConfirmIconAmount);
        View.ConfirmAction += Confirm;
        // Heard only while the popup is open: a tap that closes nothing cancels nothing.
        View.InitiateCloseEvent += () =>
        {
            if (State == WindowState.Opened)
                question.OnCancel?.Invoke();
        };
    }

    private void Confirm()
    {
        // The popup is told to close before the callback runs, so that whatever the callback opens
        // comes after that.
        WindowSystem.CloseWindow(this);
        Model.OnConfirm?.Invoke();
    }
}

/// <summary>Asks before something is done, and says what it costs.</summary>
public sealed class ConfirmPopupWindow : WindowBase, ITemplate
{
    private readonly Label _message = new();
    private readonly Label _amount = new();
    private readonly Icon _icon = new(Sign.Coin);
    private readonly Button _confirm = new();
    /// <summary>
    /// Both stay null until Build sets them, so a window made without Build fails at the first
    /// SetMessage. They share the confirm button, and one of them is active at a time.
    /// </summary>
    private Node _plain = null!;
    private Node _cost = null!;

    public event Action? ConfirmAction;

    public static Node Build()
    {
        var window = new ConfirmPopupWindow { CloseButton = new Button() };
        window._plain = Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupConfirm), Theme.Button, align: TextAlign.Center);
        window._cost = Kit.Row(10, new Node("Icon", Place.Middle(48, 48)) { window._icon }, Kit.Text(window._amount, Theme.Button));
        window._cost.Active = false;
        // Wired to the method and not to ConfirmAction itself, because the presenter subscribes
        // only later; the event is read at each tap.
        window._confirm.Clicked = window.OnConfirmButtonTapped;
        return Kit.Popup(window, Kit.Tag(
            Kit.Question(window._message),
            Kit.Evenly(Gap.M,
                Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupNotNow), Look.Quiet),
                Kit.Button("ConfirmButton", window._confirm, Look.Main, 120, window._plain, window._cost))));
    }

    public void SetMessage(LOCALIZATION_DATA_TABLE dataTable, string stringKey) =>
        SetMessage(LanguageSettingHelper.GetLocalizedString(dataTable, stringKey));

    /// <summary>
    /// Also puts the button back to its plain label, so a price has to be set again after each new
    /// message.
    /// </summary>
    public void SetMessage(string message)
    {
        _message.Text = message;
        _plain.Active = true;
        _cost.Active = false;
    }

    public void SetConfirmText(Sign icon, int amount)
    {
        _plain.Active = false;
        _cost.Active = true;
        _icon.Sign = icon;
        // Grouped by thousands and without decimals, as the current culture writes them: 1200
        // becomes 1,200 in English.
        _amount.Text = $"{amount:N0}";
    }

    public void OnConfirmButtonTapped() => ConfirmAction?.Invoke();
}
