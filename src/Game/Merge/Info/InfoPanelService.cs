/*
 * Turns each ElementActionMessage into a call on the element or generator service. Handle works
 * out the cost first: a free action runs at once, one the player can't afford opens a window about
 * the missing currency, and any other waits for a confirmation. No currency is taken here, since
 * the services get only the element. Initialize has to be called before anything is heard, and
 * Dispose ends it.
 */
using Solvira.Core.UserData;
using Solvira.UI.Popups;

namespace Tavrel.Game.Services;

/// <summary>Does what the player wants with an item. Where that costs something, they are asked first.</summary>
public sealed class InfoPanelService : IInitializable, IDisposable
{
    /// <summary>
    /// Made together with the object, so the message bus must be in DiContainer by then.
    /// </summary>
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    [Introduce]
    private IWindowUtils WindowUtils { get; set; } = null!;

    [Introduce]
    private IConfigsService ConfigsService { get; set; } = null!;

    [Introduce]
    private UserResourceModel UserResourceModel { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IElementService ElementService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IGeneratorsService GeneratorsService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IGameSaveService GameSaveService { get; set; } = null!;

    public void Initialize() => _heard.Add<ElementActionMessage>(message => Handle(message.Element, message.ActionType));

    public void Dispose() => _heard.Clear();

    private static CurrencySettings GetCost(IFieldElement element, ElementActionType action)
    {
        ElementConfig config = element.ConfigParameters.ElementConfig;
        BubbleDropSettings bubble = config.CommonSettings.BubbleDropSettings;
        // An action missing from this list counts as free and runs without a question, as Sell,
        // UndoSell, Open and RemoveBubble do. A new action that costs something needs a line here
        // as well as in OnElementAction.
        return action switch
        {
            ElementActionType.SkipCharging => config.GeneratorSettings.SkipChargeCostSettings with { Amount = element.SkipChargeDiamondAmount() },
            ElementActionType.SkipOpening => config.GeneratorSettings.SkipOpenCostSettings,
            ElementActionType.Split => config.CommonSettings.SplitCostSettings,
            ElementActionType.Unlock => config.CommonSettings.UnlockCostSettings,
            ElementActionType.BubbleUnlock => bubble.UnlockBubbleCostSettings with { Amount = bubble.Cost },
            _ => default,
        };
    }

    private void Handle(IFieldElement element, ElementActionType action)
    {
        // Worked out when the button is tapped. For SkipCharging it depends on the generator's
        // state at that moment, and the question shows this amount even if it stays open for a
        // while.
        CurrencySettings cost = GetCost(element, action);
        if (cost.Amount <= 0)
        {
            OnElementAction(element, action);
        }
        else if (!UserResourceModel.HasCurrencyEnough(cost.Currency, cost.Amount))
        {
            string key = cost.Currency == CurrencyType.Hard ? HomeUIKeys.NotEnoughDiamonds : HomeUIKeys.NotEnoughCoins;
            // The action is not kept for later: after getting more currency the player has to tap
            // the button again.
            WindowUtils.OpenNotEnoughResourceWindow(key, 0, () => GameSaveService.SaveAllNow().Forget()).Forget();
        }
        else
        {
            // The other paid actions ask in words only, with no icon and an amount of 0.
            bool showsPrice = action is ElementActionType.SkipCharging or ElementActionType.BubbleUnlock;
            WindowSystem.Open(new ConfirmPopupArgs
            {
                DataTable = LOCALIZATION_DATA_TABLE.MergeGameUI,
                StringKey = cost.Currency switch
                {
                    CurrencyType.Soft => MergeGameUIKeys.ConsumeCoin,
                    CurrencyType.Hard => MergeGameUIKeys.ConsumeDiamond,
                    _ => MergeGameUIKeys.ConsumeEnergy,
                },
                ConfirmIcon = showsPrice ? ConfigsService.GetCurrencyIcon(cost.Currency) : null,
                ConfirmIconAmount = showsPrice ? cost.Amount : 0,
                OnConfirm = () => OnElementAction(element, action),
            }).Forget();
        }
    }

    private void OnElementAction(IFieldElement element, ElementActionType action)
    {
        // Only chooses the method; the call follows below. Common and Booster have no entry, so a
        // message with one of them ends in null and does nothing.
        Action<IFieldElement>? act = action switch
        {
            ElementActionType.SkipCharging => GeneratorsService.TrySkipCharging,
            ElementActionType.SkipOpening => GeneratorsService.TrySkipOpening,
            ElementActionType.Open => GeneratorsService.TryOpen,
            ElementActionType.Sell => ElementService.TrySell,
            ElementActionType.Split => ElementService.TrySplit,
            ElementActionType.Unlock => ElementService.TryUnlock,
            ElementActionType.BubbleUnlock => ElementService.TryBubbleUnlock,
            ElementActionType.RemoveBubble => ElementService.TryRemoveBubble,
            ElementActionType.UndoSell => ElementService.TryUndoSell,
            _ => null,
        };
        act?.Invoke(element);
    }
}
