/*
 * Counts taps for the other rules and settles each drop: merge, pool, move, push aside or send
 * back. ProcessEndDrag looks at the target cell and leaves occupied ones to DropOnElement, which
 * tries tools first, then a merge, then making room. Merge builds the result, may add a bubble and
 * hands over generator charges before it announces anything. Changes go out as messages, and each
 * successful one is followed by a save. This rule runs before the others, which depend on its tap
 * count and on the board it leaves.
 */
using Solvira.Core.UserData;
using Solvira.UI.Audio;
using Tavrel.Game.Field;
using Tavrel.Game.Rules;
using Tavrel.Game.Services;

namespace Tavrel.Game.Actions;

/// <summary>Selects what is tapped, and decides what becomes of something that was dropped.</summary>
public sealed class FieldMergeProcessor : FieldActionProcessorBase
{
    /// <summary>Bubbles come once the player has seen so much of a chain.</summary>
    private const int BubbleProgress = 3;

    private readonly IFieldElementFactory _fieldElementFactory = DiContainerGame.Get<IFieldElementFactory>()!;
    private readonly IEvolutionsService _evolutionsService = DiContainerGame.Get<IEvolutionsService>()!;
    private readonly IBubbleManager _bubbleManager = DiContainerGame.Get<IBubbleManager>()!;
    private readonly IGameFieldService _gameFieldService = DiContainerGame.Get<IGameFieldService>()!;
    private readonly IWindowUtils _windowUtils = DiContainer.Get<IWindowUtils>()!;
    private readonly UserSettingsData _userSettingsData = DiContainer.Get<UserSettingsData>()!;

    public override void ProcessClick(FieldCellComponent cell)
    {
        if (cell.FieldElementPresenter?.GetModel() is not { } model)
            return;
        // The later rules read this count in the same gesture and act from 2 on, so it must be
        // raised before they run. It goes up for any element, also a blocked or bubbled one.
        model.ClicksCount++;
        if (!model.Selected)
            model.Selected = true;
    }

    public override void ProcessEndDrag(GridPoint fromPoint, Node? target)
    {
        // Dropped on nothing, on something that is no cell, or where it came from: it goes back.
        if (ElementAt(fromPoint) is not { } dragged || target?.Get<FieldCellComponent>() is not { } cell || cell.Point == fromPoint)
            SendBack(fromPoint);
        else if (ElementAt(cell.Point) is { } occupant && !cell.FieldElementPresenter!.IsBubbled)
            DropOnElement(dragged, occupant, cell);
        else if (cell.FieldElementPresenter != null || _bubbleManager.IsPositionPendingReward(cell.Point))
            SendBack(fromPoint);
        else
            Move(new SwapElementsMessage { From = fromPoint, To = cell.Point });
    }

    public override void CheckMergeableItem(GridPoint fromPoint, Node? target)
    {
        // Only announces a possible merge. The pattern also needs a presenter, so empty cells and
        // bubbles are passed over.
        if (target?.Get<FieldCellComponent>() is { FieldElementPresenter.IsBubbled: false } cell && cell.Point != fromPoint
            && MergeRules.CanMerge(ElementAt(fromPoint), ElementAt(cell.Point)))
            MessageBus.Fire(new ShowMergeableEffectMessage { TargetCell = cell, Show = true });
    }

    private void DropOnElement(IFieldElement dragged, IFieldElement occupant, FieldCellComponent cell)
    {
        GridPoint from = dragged.InfoParameters.LogicPosition;
        // Tools never reach the merge rules or push anything aside. If uses cannot be pooled the
        // dragged one goes back, and FieldConsumableProcessor then gets the same drop and decides
        // whether a tool works on the occupant.
        if (dragged.ConfigParameters.ElementConfig.CommonSettings.IsTool || occupant.ConfigParameters.ElementConfig.CommonSettings.IsTool)
        {
            if (!TryPoolUses(dragged, occupant))
                SendBack(from);
        }
        else if (MergeRules.Merge(dragged, occupant) is { } result)
        {
            Merge(dragged, occupant, result);
        }
        else if (cell.FieldElementPresenter!.IsLocked || !FieldLogicModel.IsPositionAvailable(cell.Point))
        {
            SendBack(from);
        }
        else
        {
            PushAside(from, cell.Point);
        }
    }

    /// <summary>Two tools of a kind become one that can be used as often as both.</summary>
    private bool TryPoolUses(IFieldElement dragged, IFieldElement occupant)
    {
        ElementCommonSettings tool = dragged.ConfigParameters.ElementConfig.CommonSettings;
        ElementCommonSettings other = occupant.ConfigParameters.ElementConfig.CommonSettings;
        // Both must be tools of the same category and with the same target.
        if (!tool.IsTool || !other.IsTool || tool.MergeItemCategory != other.MergeItemCategory || tool.ConsumableSettings.Target != other.ConsumableSettings.Target)
            return false;
        ConsumableParameters uses = occupant.ConsumableParameters!;
        int sum = uses.RemainingUses + dragged.ConsumableParameters!.RemainingUses;
        // Pooling is all or nothing. With a limit of 5, 2 and 3 become 5, but 3 and 3 are refused
        // and both tools keep their uses.
        if (sum > uses.MaxUses)
        {
            _windowUtils.OpenMessagePopupWindowWithKey(MergeGameUIKeys.ConsumableUsesLimited, LOCALIZATION_DATA_TABLE.MergeGameUI).Forget();
            return false;
        }

        // The one lying there takes the sum, and the dragged one is removed.
        uses.RemainingUses = sum;
        MessageBus.Fire(new RemoveElementMessage { RemoveAtPoint = dragged.InfoParameters.LogicPosition, CanSpreadGenerator = false });
        SaveField();
        return true;
    }

    private void Merge(IFieldElement dragged, IFieldElement occupant, ElementConfig result)
    {
        (GridPoint from, GridPoint to) = (dragged.InfoParameters.LogicPosition, occupant.InfoParameters.LogicPosition);
        IFieldElement merged = _fieldElementFactory.CreateFieldElement(result, to, false);
        // Progress is raised before the bubble is considered, so this very merge can be the one
        // that opens the chain for bubbles.
        _evolutionsService.UpdateProgress(result);
        // The two still lie there, so that the bubble finds another cell.
        TryDropBubbleItem(merged);
        // The charges are read from the two old generators and must be in place before the merged
        // one is announced and saved.
        TakeOverCharges(dragged, occupant, merged);
        MessageBus.FireMerge(from, merged);
        SaveField();
    }

    /// <summary>A new generator that does not come full has at least what the two had.</summary>
    private static void TakeOverCharges(IFieldElement dragged, IFieldElement occupant, IFieldElement merged)
    {
        // Leaves results that are no generators, or that come charged by their settings.
        if (merged.GeneratorParameters is not { } generator || merged.ConfigParameters.ElementConfig.GeneratorSettings.Charged)
            return;
        // Held back and available charges of both are added: 2 + 3 from one and 0 + 4 from the
        // other give 9. UpdateGenerator then works with the new amount.
        generator.Charge = generator.Charge with { HeldBack = ChargesOf(dragged) + ChargesOf(occupant) };
        merged.UpdateGenerator();

        // Something that is no generator counts as 0.
        static int ChargesOf(IFieldElement element) => element.GeneratorParameters is { Charge: var charge } ? charge.HeldBack + charge.Available : 0;
    }

    private void TryDropBubbleItem(IFieldElement merged)
    {
        ElementConfig config = merged.ConfigParameters.ElementConfig;
        BubbleDropSettings settings = config.CommonSettings.BubbleDropSettings;
        // Progress must be above the limit, so 3 is too little and 4 enough. The draw comes last
        // and gives 0 to 99: a chance of 25 lets 0 to 24 through, 0 lets nothing through and 100
        // everything.
        if (!_userSettingsData.MergeBubbleEnabled || config.IsGenerator || merged.ConfigParameters.EvolutionData is not { } chain
            || _evolutionsService.GetEvolutionProgress(chain.Id) <= BubbleProgress
            || _gameFieldService.GetFreeCell() is not { } cell
            || Random.Shared.Next(100) >= settings.DropChance)
            return;
        // The bubble holds another element of the same kind as the merged one.
        IFieldElement bubble = _fieldElementFactory.CreateFieldElement(config, cell, false);
        bubble.InfoParameters.IsBubbled = true;
        // Stores the moment when the time is up, not the time left: the current time plus the
        // duration in seconds, as ticks.
        bubble.InfoParameters.BubbleTimer = Stage.Current.Clock.Now.AddSeconds(settings.Duration).Ticks;
        _bubbleManager.RegisterBubbleItem(bubble);
        MessageBus.Fire(new CreateElementMessage { NewElement = bubble, ToPoint = cell, FromPosition = FieldLogicModel.GetPosition(merged.InfoParameters.LogicPosition) });
    }

    /// <summary>What was dropped takes the cell, and what lay there moves to the nearest free one.</summary>
    private void PushAside(GridPoint from, GridPoint to)
    {
        // The cell that the dragged element comes from is passed along and may itself be the
        // answer. With no free cell the drop is undone.
        if (_gameFieldService.GetNearestFreeCell(to, from) is not { } free)
        {
            SendBack(from);
        }
        else if (free == from)
        {
            // The two just change places, which one swap can do.
            Move(new SwapElementsMessage { From = from, To = to });
        }
        else
        {
            // The occupant has to leave first, so that its cell is empty when the dragged element
            // arrives.
            Move(new RelocateElementMessage { From = to, To = free });
            Move(new RelocateElementMessage { From = from, To = to });
        }
    }

    /// <summary>
    /// Gives a move its sound and its save, so callers need only choose the message.
    /// </summary>
    private void Move<T>(T message) where T : IMessage
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.Selection);
        MessageBus.Fire(message);
        SaveField();
    }

    /// <summary>
    /// Changes nothing on the board and therefore does not save.
    /// </summary>
    private void SendBack(GridPoint point) => MessageBus.Fire(new ResetPositionMessage { From = point });
}
