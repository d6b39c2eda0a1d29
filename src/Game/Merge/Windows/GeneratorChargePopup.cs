/*
 * Offers two ways to fill one generator: an advert, whose reward calls the generators service, and
 * diamonds, which go out as a message on the bus. Neither way closes the popup by itself; the
 * presenter waits for a GeneratorRestoredMessage about its generator's position. Meanwhile the
 * diamond price follows the generator's charge time.
 */
using Solvira.Store;
using Solvira.UI;
using Tavrel.Game.Services;

namespace Tavrel.Game.Windows;

/// <param name="Generator">The empty generator.</param>
public sealed record GeneratorChargePopupArgs(IFieldElement Generator) : IWindowArgs<GeneratorChargePopupPresenter>;

/// <summary>Offers to fill an empty generator for an advert or diamonds. It goes away when the generator can be used.</summary>
public sealed class GeneratorChargePopupPresenter : WindowPresenter<GeneratorChargePopupWindow, WindowModel, GeneratorChargePopupArgs>
{
    private readonly IMessageBus _messageBus = DiContainer.Get<IMessageBus>()!;
    /// <summary>
    /// Set first in OnInitialize, because the price, the purchase, the advert and the clean-up all
    /// read it.
    /// </summary>
    private IFieldElement _generator = null!;

    protected override void OnInitialize(GeneratorChargePopupArgs args)
    {
        _generator = args.Generator;
        View.Show(_generator.ConfigParameters.ElementConfig, Charge);
        View.BuyWithDiamondsClickedEvent += () => _messageBus.Fire(new ElementActionMessage { Element = _generator, ActionType = ElementActionType.SkipCharging });
        _messageBus.AddListener<GeneratorRestoredMessage>(OnRestored);
        _generator.GeneratorParameters!.MinDropChargeTime.Subscribe(ShowPrice, true);
    }

    protected override void OnDestroyWindow()
    {
        // The bus and the generator's charge time aren't owned by this popup. Both handlers must
        // be taken off, or they would reach a destroyed view.
        _messageBus.RemoveListener<GeneratorRestoredMessage>(OnRestored);
        _generator.GeneratorParameters!.MinDropChargeTime.Unsubscribe(ShowPrice);
        base.OnDestroyWindow();
    }

    /// <summary>The popup may be gone when the advert is over; the generator is filled all the same.</summary>
    private Task Charge()
    {
        // Uses only the service and the stored generator, not the View, so it still works once the
        // window is closed. Nothing is awaited, hence the completed task.
        DiContainerGame.Get<IGeneratorsService>()?.ChargeByAdReward(_generator);
        return Task.CompletedTask;
    }

    /// <summary>
    /// The seconds are only the signal: the cost is worked out afresh from the generator itself.
    /// </summary>
    private void ShowPrice(float seconds) => View.SetDiamondCost(_generator.SkipChargeDiamondAmount());

    private void OnRestored(GeneratorRestoredMessage message)
    {
        // The message names a place on the field, not an element, and messages about other
        // generators arrive here as well.
        if (message.GeneratorPoint == _generator.InfoParameters.LogicPosition)
            WindowSystem.CloseWindowOnly(this);
    }
}

public sealed class GeneratorChargePopupWindow : WindowBase, ITemplate
{
    private readonly Label _diamondCostText = new();
    private readonly Picture _picture = new() { Fit = PictureFit.Inside };
    /// <summary>
    /// Null until Build; Show adds the advert button to it.
    /// </summary>
    private Node _ways = null!;

    public event Action? BuyWithDiamondsClickedEvent;

    public static Node Build()
    {
        var window = new GeneratorChargePopupWindow { CloseButton = new Button() };
        window._ways = Kit.Evenly(Gap.M, Kit.Price("BuyWithDiamondsButton", new Button(() => window.BuyWithDiamondsClickedEvent?.Invoke()), Sign.Diamond, window._diamondCostText));
        return Kit.Popup(window, Kit.Tag(
            Kit.Row(Gap.M, Kit.Slot(new Node("Generator") { window._picture }, 150), Kit.Question((LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.TitleGeneratorCharge)).Wide()),
            Kit.Text((LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.DescGeneratorCharge), align: TextAlign.Center),
            window._ways,
            Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupNotNow), Look.Quiet, 96)));
    }

    public void Show(ElementConfig generator, Func<Task> charge)
    {
        AddressablesUtil.LoadAsset<Sprite>(generator.PictureKey, picture => _picture.Sprite = picture);
        // Made here and not in Build, because the button needs the presenter's charge callback,
        // which Build doesn't have.
        Node ad = new AdButton(new AdvertOffer("generator_charge", charge)).Build(Look.Calm);
        _ways.Add(ad);
        ad.MoveToBack();
    }

    public void SetDiamondCost(int cost) => _diamondCostText.Text = $"{cost}";
}
