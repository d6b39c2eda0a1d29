/*
 * Shows what a gift brings and costs and reports the player's answer through the callbacks in the
 * arguments. The presenter hands the amounts to the window and keeps OnConfirm in the model, while
 * the window builds its nodes once and later just changes their amounts. A tap on the confirm
 * button travels through ConfirmAction back to the presenter.
 */
using Solvira.Home.Windows.Gift;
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
        View.SetPrice(gift.coin, gift.diamond);
        View.ConfirmAction += OnConfirmAction;
        // OnCancel runs just when closing is initiated while the window is fully open; in another
        // state, such as closing, it stays silent.
        View.InitiateCloseEvent += () =>
        {
            if (State == WindowState.Opened)
                gift.OnCancel?.Invoke();
        };
    }

    private void OnConfirmAction()
    {
        // The close is requested before the callback runs, so whatever the callback opens comes
        // after it.
        WindowSystem.CloseWindow(this);
        Model.OnConfirm?.Invoke();
    }
}

public sealed class GiftConfirmPopupWindow : WindowBase, ITemplate
{
    private readonly Node _affection = GiftItemReward.Build("affection", Sign.Heart);
    private readonly Node _hunger = GiftItemReward.Build("hunger", Sign.Hunger);
    private readonly Node _thirst = GiftItemReward.Build("thirst", Sign.Thirst);
    private readonly Node _coin = GiftItemCost.Build("coin", Sign.Coin);
    private readonly Node _diamond = GiftItemCost.Build("diamond", Sign.Diamond);
    private readonly Node _free = Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupConfirm), Theme.Button);

    public event Action? ConfirmAction;

    public static Node Build()
    {
        var window = new GiftConfirmPopupWindow { CloseButton = new Button() };
        Node gains = Kit.Row(Gap.L, window._affection, window._hunger, window._thirst);
        gains.Get<HorizontalGroup>()!.Align = Align.Middle;
        // The button's lambda reads ConfirmAction at the tap, not now, so the handler that the
        // presenter adds after Build is still heard.
        return Kit.Popup(window, Kit.Tag(
            Kit.Question((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.GiftPopupRewardContent)),
            gains,
            Kit.Evenly(
                Gap.M,
                Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupNotNow), Look.Quiet),
                Kit.Button("ConfirmButton", new Button(() => window.ConfirmAction?.Invoke()), Look.Main, 120, window._coin, window._diamond, window._free))));
    }

    public void SetGains(int affection, int hunger, int thirst)
    {
        Show(_affection, affection);
        Show(_hunger, hunger);
        Show(_thirst, thirst);
    }

    public void SetPrice(int coin, int diamond)
    {
        Show(_coin, coin);
        Show(_diamond, diamond);
        // The plain confirm label stands in for a price: 0 coins and 0 diamonds show it, 5 coins
        // and 0 diamonds hide it.
        _free.Active = (coin, diamond) == (0, 0);
    }

    /// <summary>
    /// Gains and costs both carry a GiftItemAmount, so one helper serves them.
    /// </summary>
    private static void Show(Node widget, int amount) => widget.Get<GiftItemAmount>()!.Show(amount);
}
