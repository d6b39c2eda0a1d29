using Solvira.UI;

namespace Solvira.Home.Windows.GiftConfirmPopup;

public sealed record GiftConfirmPopupArgs : IWindowArgs<GiftConfirmPopupPresenter>
{
    public int affection;
    public int hunger;
    public int thirst;
    public int coin;
    public int diamond;
    public Action? OnConfirm;
    public Action? OnCancel;
}

public sealed class GiftConfirmPopupModel : WindowModel
{
    public Action? OnConfirm { get; set; }
}

/// <summary>Asks whether a gift shall be made of a line of the chat, and says what it brings and costs.</summary>
public sealed class GiftConfirmPopupPresenter : WindowPresenter<GiftConfirmPopupWindow, GiftConfirmPopupModel, GiftConfirmPopupArgs>
{
    protected override void OnInitialize(GiftConfirmPopupArgs gift)
    {
        Model.OnConfirm = gift.OnConfirm;
        View.SetGains(gift.affection, gift.hunger, gift.thirst);
        View.SetMessage(string.Format(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.GiftPopupRewardContent), $"{gift.coin:N0}", gift.diamond));
        View.ConfirmAction += OnConfirmAction;
        View.InitiateCloseEvent += () =>
        {
            if (State == WindowState.Opened)
                gift.OnCancel?.Invoke();
        };
    }

    private void OnConfirmAction()
    {
        WindowSystem.CloseWindow(this);
        Model.OnConfirm?.Invoke();
    }
}

public sealed class GiftConfirmPopupWindow : WindowBase, ITemplate
{
    private readonly Label _messageText = new();
    private readonly Label _affectionText = new();
    private readonly Label _hungerText = new();
    private readonly Label _thirstText = new();

    public event Action? ConfirmAction;

    public static Node Build()
    {
        var window = new GiftConfirmPopupWindow { CloseButton = new Button() };
        Node gains = Kit.Row(Gap.L, Kit.Amount(Sign.Heart, window._affectionText, Theme.Name), Kit.Amount(Sign.Hunger, window._hungerText, Theme.Name), Kit.Amount(Sign.Thirst, window._thirstText, Theme.Name));
        gains.Get<HorizontalGroup>()!.Align = Align.Middle;
        return Kit.Popup(window, Kit.Tag(
            Kit.Question(window._messageText),
            gains,
            Kit.Evenly(
                Gap.M,
                Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupNotNow), Look.Quiet),
                Kit.Button("ConfirmButton", new Button(() => window.ConfirmAction?.Invoke()), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupConfirm)))));
    }

    public void SetMessage(string message) => _messageText.Text = message;

    public void SetGains(int affection, int hunger, int thirst) =>
        (_affectionText.Text, _hungerText.Text, _thirstText.Text) = ($"+{affection}", $"+{hunger}", $"+{thirst}");
}
