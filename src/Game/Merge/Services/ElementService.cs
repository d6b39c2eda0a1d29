/*
 * Carries out what the player asks of one element: selling, undoing a sale, unlocking, splitting,
 * and buying or popping a bubble. Most actions first check that the element still lies in its
 * cell, then move the money, and then announce the change by message for others to carry out on
 * the board. Saving the field is requested along the way and not waited for. Nothing is changed
 * when a payment that is required fails.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.Core.Rewards.Common;
using Tavrel.Core.Saves;
using Tavrel.Game.Field;

namespace Tavrel.Game.Services;

/// <summary>What the player can do with a single element for money, or get money for.</summary>
public interface IElementService
{
    void TrySell(IFieldElement element);

    /// <summary>Frees an element that is locked in place.</summary>
    void TryUnlock(IFieldElement element);

    /// <summary>Turns an element into two of the level below.</summary>
    void TrySplit(IFieldElement element);

    /// <summary>Buys an element out of its bubble.</summary>
    void TryBubbleUnlock(IFieldElement? element);

    /// <summary>Lets a bubble pop.</summary>
    void TryRemoveBubble(IFieldElement element);

    /// <summary>Buys the last thing back that was sold.</summary>
    void TryUndoSell(IFieldElement element);
}

/// <inheritdoc/>
public sealed class ElementService : IElementService
{
    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IWindowUtils WindowUtils { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private ICurrencyService CurrencyService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IFieldElementFactory FieldElementFactory { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IGameFieldService GameFieldService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IGameSaveService SaveService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private FieldLogicModel FieldLogicModel { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IElementsStockService ElementsStockService { get; set; } = null!;

    [Introduce(DiContainerGame.kNamespace)]
    private IBubbleManager BubbleManager { get; set; } = null!;

    public void TrySell(IFieldElement element)
    {
        // Once the element has left its cell, a second request to sell it ends here, before any
        // money is added.
        if (!IsOnBoard(element))
            return;
        CurrencySettings price = Settings(element).SellCostSettings;
        GridPoint point = element.InfoParameters.LogicPosition;
        CurrencyService.Sell(price);
        MessageBus.Fire(new RemoveElementMessage { RemoveAtPoint = point });
        MessageBus.Fire(new ShowRewardMessage { FieldElement = element, RewardType = RewardType.CoinReward, Amount = price.Amount });
        SaveField();
        // The panel gets the element itself, because undoing the sale needs its config, its
        // position and its consumable state.
        MessageBus.Fire(new ShowUndoSellPanelMessage { Element = element, Point = point });
    }

    public void TryUnlock(IFieldElement element)
    {
        // The payment stands last in the condition, so nothing is charged for an element that is
        // no longer there.
        if (!IsOnBoard(element) || !CurrencyService.TryPay(Settings(element).UnlockCostSettings, DiamondSpendType.ElementUnlock))
            return;
        element.InfoParameters.IsBlocked = false;
        SaveField();
        MessageBus.Fire(new UnlockElementMessage { Element = element });
    }

    public void TrySplit(IFieldElement element)
    {
        // Paying takes money, so it comes after the other conditions: without a free cell or a
        // lower level the player is not charged. An element of level 3 becomes two of level 2, one
        // in its own cell and one in the free cell.
        if (!IsOnBoard(element) || GameFieldService.GetFreeCell() is not { } cell || element.GetPreviousInEvolution() is not { } part
            || !CurrencyService.TryPay(Settings(element).SplitCostSettings, DiamondSpendType.ElementSplit))
            return;
        MessageBus.Fire(new SplitElementMessage
        {
            SplitElement1 = FieldElementFactory.CreateFieldElement(part, element.InfoParameters.LogicPosition, false),
            SplitElement2 = FieldElementFactory.CreateFieldElement(part, cell, false),
        });
        SaveField();
        MessageBus.Fire<ResetSelectionMessage>();
    }

    public void TryBubbleUnlock(IFieldElement? element)
    {
        if (element == null)
            return;
        // The bubble may have popped while its popup was open. The player is then told so and pays
        // nothing.
        if (!element.InfoParameters.IsBubbled || !IsOnBoard(element))
        {
            WindowUtils.OpenMessagePopupWindowWithKey(MergeGameUIKeys.BubbleAlreadyReleasedMessage, LOCALIZATION_DATA_TABLE.MergeGameUI).Forget();
            return;
        }

        BubbleDropSettings bubble = Settings(element).BubbleDropSettings;
        // The currency comes from the unlock settings but the amount from Cost, put into a copy so
        // that the shared config keeps its own amount. With a Cost of 5, 5 is charged whatever
        // amount the settings hold.
        if (!CurrencyService.TryPay(bubble.UnlockBubbleCostSettings with { Amount = bubble.Cost }, DiamondSpendType.BubbleUnlock))
            return;
        (element.InfoParameters.IsBubbled, element.InfoParameters.BubbleTimer) = (false, 0);
        // Flag and timer are cleared by now, so the record holds a free element and
        // BubbleManager.Update no longer pops it.
        SaveField();
        MessageBus.Fire(new UnlockBubbleElementMessage { Element = element });
        MessageBus.Fire(new SelectedElementMessage { Point = element.InfoParameters.LogicPosition });
    }

    public void TryRemoveBubble(IFieldElement element)
    {
        // Not checked here, because BubbleManager makes sure itself that the element is bubbled
        // and in its cell.
        MessageBus.Fire(new RemoveBubbleElementMessage { Element = element });
        SaveField();
    }

    public void TryUndoSell(IFieldElement element)
    {
        // Coins that are spent already are forgiven, but diamonds are not: they could be made so.
        CurrencySettings price = Settings(element).SellCostSettings;
        // TryPay is called for every currency, but only a failure in diamonds stops the undo.
        // Something sold for 10 coins comes back even if the player has just 4 left.
        if (!CurrencyService.TryPay(price, DiamondSpendType.SellItem) && price.Currency == CurrencyType.Hard)
            return;
        ElementConfig config = element.ConfigParameters.ElementConfig;
        GridPoint point = element.InfoParameters.LogicPosition;
        // A cell is also taken while a popped bubble's reward is on its way there; the element
        // then goes to the stock, so neither is lost.
        if (FieldLogicModel.FieldElements.ContainsKey(point) || BubbleManager.IsPositionPendingReward(point))
        {
            ElementsStockService.Add(config);
            SaveField();
            MessageBus.Fire<ElementStockRefreshedMessage>();
            MessageBus.Fire<ResetSelectionMessage>();
            return;
        }

        IFieldElement restored = FieldElementFactory.CreateFieldElement(config, point, false);
        // The new element is made from the config alone, so without this it would not keep the
        // consumable state it had when sold.
        if (element.ConsumableParameters != null)
            restored.ConsumableParameters = element.ConsumableParameters;
        MessageBus.Fire(new CreateElementMessage { NewElement = restored, ToPoint = point });
        SaveField();
        // Sent after the creation, since the cell must hold the element before it can be selected.
        MessageBus.Fire(new SelectedElementMessage { Point = point });
    }

    private static ElementCommonSettings Settings(IFieldElement element) => element.ConfigParameters.ElementConfig.CommonSettings;

    /// <summary>A popup may have asked about something that has been merged meanwhile.</summary>
    private bool IsOnBoard(IFieldElement element) => FieldLogicModel.FieldElements.GetValueOrDefault(element.InfoParameters.LogicPosition) == element;

    /// <summary>
    /// The task is not awaited, so the messages that follow a call go out without waiting for the
    /// save.
    /// </summary>
    private void SaveField() => SaveService.Save(GameSaveType.Field).Forget();
}
