/*
 * Spends consumable elements for what they give. A repeated tap goes from ProcessClick to Use,
 * which pays out a resource or skips time and removes the element. A dropped tool goes from
 * ProcessEndDrag, through a question if the player wants one, to UseTool, which duplicates or
 * splits the target and takes one use from the tool. The rules read the board through ElementAt
 * and change it by messages. They rely on FieldMergeProcessor having handled the same gesture
 * before them.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.Core.Rewards.Common;
using Solvira.Core.UserData;
using Solvira.UI.Audio;
using Solvira.UI.Effects;
using Solvira.UI.Popups;
using Tavrel.Core.Saves;
using Tavrel.Game.Field;
using Tavrel.Game.Services;

namespace Tavrel.Game.Actions;

/// <summary>Uses things up: most of them by a second tap, the hammer and the card by dropping them on something.</summary>
public sealed class FieldConsumableProcessor : FieldActionProcessorBase
{
    private static readonly SKColor ExperienceColor = new(255, 235, 4);

    private readonly UserResourceModel _userResourceModel = DiContainer.Get<UserResourceModel>()!;
    private readonly UserSettingsData _userSettingsData = DiContainer.Get<UserSettingsData>()!;
    private readonly IWindowSystem _windowSystem = DiContainer.Get<IWindowSystem>()!;
    private readonly IEffectsFactory _effectsFactory = DiContainer.Get<IEffectsFactory>()!;
    private readonly IGameFieldService _gameFieldService = DiContainerGame.Get<IGameFieldService>()!;
    private readonly IFieldElementFactory _fieldElementFactory = DiContainerGame.Get<IFieldElementFactory>()!;

    public override void ProcessClick(FieldCellComponent cell)
    {
        // The tap is already counted by FieldMergeProcessor, so 2 means the second one. Tools are
        // left out because they need a target, and blocked or bubbled things cannot be used up.
        if (cell is { IsDragging: false, FieldElementPresenter: { } shown } && shown.GetModel().ClicksCount >= 2
            && ElementAt(cell.Point) is { InfoParameters: { IsBlocked: false, IsBubbled: false } } element
            && element.ConfigParameters.ElementConfig.CommonSettings is { IsConsumable: true, IsTool: false })
        {
            MessageBus.Fire<ResetHintsMessage>();
            Use(element, shown);
        }
    }

    public override void ProcessEndDrag(GridPoint fromPoint, Node? target)
    {
        // Nothing happens when the drop missed a cell, ended where it began, or when the starting
        // cell no longer holds a consumable, for instance because an earlier rule has taken it
        // away.
        if (target?.Get<FieldCellComponent>() is not { } cell || cell.Point == fromPoint
            || ElementAt(fromPoint) is not { } item || !item.ConfigParameters.ElementConfig.CommonSettings.IsConsumable)
            return;
        if (ElementAt(cell.Point) is not { } element)
        {
            AudioManager.Instance?.PlaySfxSound(SfxSoundType.Selection);
            MessageBus.Fire(new SwapElementsMessage { From = fromPoint, To = cell.Point });
        }
        else if (item.ConfigParameters.ElementConfig.CommonSettings.IsTool && CanBeWorkedOn(element))
        {
            // The setting decides whether the player is asked first. Both ways end in UseTool.
            if (_userSettingsData.ConfirmSpecialItemUse)
                Confirm(item, element);
            else
                UseTool(item, element);
        }
    }

    /// <summary>
    /// Generators and other consumables are refused too, so one tool cannot duplicate or split
    /// another consumable.
    /// </summary>
    private static bool CanBeWorkedOn(IFieldElement element) =>
        element.InfoParameters is { IsBubbled: false, IsBlocked: false, Type: not ElementType.Generator }
        && !element.ConfigParameters.ElementConfig.CommonSettings.IsConsumable;

    /// <summary>
    /// Pays out by target. A target without a case here changes nothing and leaves the element on
    /// the board.
    /// </summary>
    private void Use(IFieldElement element, IFieldElementPresenter shown)
    {
        ConsumableSettings settings = element.ConfigParameters.ElementConfig.CommonSettings.ConsumableSettings;
        switch (settings.Target)
        {
            case ConsumableTargetType.SoftCurrency:
                _userResourceModel.Coin.ApplyOperation(settings.Operation, settings.Value);
                Show(RewardType.CoinReward);
                break;
            case ConsumableTargetType.HardCurrency:
                // The amount is taken before and after, since the operation decides what the value
                // does to the balance. Going from 120 to 125 reports 5.
                int before = _userResourceModel.Diamond.Value;
                _userResourceModel.Diamond.ApplyOperation(settings.Operation, settings.Value);
                // The server counts diamonds itself, and must hear where these come from.
                _userResourceModel.PostDiamondSpend(_userResourceModel.Diamond.Value - before, DiamondSpendType.SellItem);
                Show(RewardType.DiamondReward);
                break;
            case ConsumableTargetType.Energy:
                _userResourceModel.Energy.ApplyOperation(settings.Operation, settings.Value);
                Show(RewardType.EnergyReward);
                break;
            case ConsumableTargetType.Experience:
                _userResourceModel.Experience.ApplyOperation(settings.Operation, settings.Value);
                // The text is attached to the element's presenter, so it is created before the
                // element is removed.
                _effectsFactory.CreateEffect<FloatingTextEffect>(shown.RectTransform, new FloatingTextEffectParameters { Text = $"+Exp {settings.Value}", Color = ExperienceColor }, null);
                Remove(element);
                SaveField();
                break;
            case ConsumableTargetType.Time:
                Remove(element);
                MessageBus.Fire(new SkipTimeMessage { Seconds = settings.Value });
                // Saving is asked for last, after the item is gone and the time has been skipped.
                SaveField();
                break;
        }

        // Shared by the three currencies. The element is not removed here directly but when the
        // effect starts its animation, so the effect can begin from the element's place.
        void Show(RewardType type)
        {
            _effectsFactory.CreateEffect<RewardEffect>(shown.RectTransform, new RewardEffectParameters
            {
                RewardType = type,
                Amount = settings.Value,
                Element = element.ConfigParameters.ElementConfig,
                OnAnimationStart = () => Remove(element),
            }, null);
            SaveService.SaveNow(GameSaveType.Field).Forget();
        }
    }

    /// <summary>
    /// The selection is reset as well, because the element that was tapped is the one that goes.
    /// </summary>
    private void Remove(IFieldElement element)
    {
        MessageBus.Fire(new RemoveElementMessage { RemoveAtPoint = element.InfoParameters.LogicPosition });
        MessageBus.Fire<ResetSelectionMessage>();
    }

    /// <summary>
    /// Asks before a tool is used. Tool and target are kept by the callback and checked again when
    /// the player agrees; if either has gone or the target can no longer be worked on, nothing is
    /// spent.
    /// </summary>
    private void Confirm(IFieldElement tool, IFieldElement element)
    {
        // Only duplication has its own question; every other tool gets the hammer's.
        string key = KindOf(tool) == ConsumableTargetType.ElementDuplicate ? MergeGameUIKeys.ConfirmUseCreditSpecialItem : MergeGameUIKeys.ConfirmUseHammerSpecialItem;
        string question = string.Format(MergeText.Of(key), element.ConfigParameters.ElementConfig.GetName());
        _windowSystem.Open(new ConfirmPopupArgs
        {
            DirectMessage = question,
            OnConfirm = () =>
            {
                // The board goes on while the question is open.
                if (IsOnBoard(tool) && IsOnBoard(element) && CanBeWorkedOn(element))
                    UseTool(tool, element);
            },
        }).Forget();
    }

    private static ConsumableTargetType KindOf(IFieldElement tool) => tool.ConfigParameters.ElementConfig.CommonSettings.ConsumableSettings.Target;

    /// <summary>
    /// Compares the very object and not its kind: if a like element has since taken the cell, the
    /// answer is no.
    /// </summary>
    private bool IsOnBoard(IFieldElement element) => ElementAt(element.InfoParameters.LogicPosition) == element;

    /// <summary>
    /// Both kinds of tool leave one more element on the board than before, so a free cell is needed
    /// first. Saving and resetting the selection follow whatever the outcome.
    /// </summary>
    private void UseTool(IFieldElement tool, IFieldElement element)
    {
        // The cell is looked for before SpendUse can remove the tool, so the place that a last use
        // would clear is not counted on.
        if (_gameFieldService.GetFreeCell() is not { } cell)
            _windowSystem.OpenOnce(new MessagePopupArgs { Message = MergeText.Of(MergeGameUIKeys.PopupErrorBoardFullHammer) });
        else if (KindOf(tool) == ConsumableTargetType.ElementDuplicate)
            Duplicate(tool, element, cell);
        else if (element.GetPreviousInEvolution() is { } part)
            Split(tool, element, part, cell);
        SaveField();
        MessageBus.Fire<ResetSelectionMessage>();
    }

    /// <summary>
    /// The copy is a new element made from the same config, so it does not take over the state of
    /// the one it came from. It sets out from that element's position.
    /// </summary>
    private void Duplicate(IFieldElement tool, IFieldElement element, GridPoint cell)
    {
        SpendUse(tool);
        MessageBus.Fire(new CreateElementMessage
        {
            NewElement = _fieldElementFactory.CreateFieldElement(element.ConfigParameters.ElementConfig, cell, false),
            ToPoint = cell,
            FromPosition = FieldLogicModel.GetPosition(element.InfoParameters.LogicPosition),
        });
    }

    /// <summary>
    /// Both halves are the previous step of the chain: one is made for the element's own cell, the
    /// other for the free one. No separate removal is fired for the element, so the split message
    /// has to stand for its replacement.
    /// </summary>
    private void Split(IFieldElement tool, IFieldElement element, ElementConfig part, GridPoint cell)
    {
        SpendUse(tool);
        MessageBus.Fire(new SplitElementMessage
        {
            SplitElement1 = _fieldElementFactory.CreateFieldElement(part, element.InfoParameters.LogicPosition, false),
            SplitElement2 = _fieldElementFactory.CreateFieldElement(part, cell, false),
        });
    }

    private void SpendUse(IFieldElement tool)
    {
        // The use is taken off before the comparison: 3 becomes 2 and the tool stays, 1 becomes 0
        // and it goes. A tool without parameters is good for a single use.
        if (tool.ConsumableParameters == null || --tool.ConsumableParameters.RemainingUses < 1)
            MessageBus.Fire(new RemoveElementMessage { RemoveAtPoint = tool.InfoParameters.LogicPosition });
    }
}
