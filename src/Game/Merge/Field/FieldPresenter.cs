/*
 * Draws the merge board and keeps its cells in step with FieldLogicModel. Initialize subscribes to
 * the messages, works out the grid and fills the shared CellComponents; CreateRegionLocks has to
 * come after it, since it needs both grid and cells. From then on messages drive everything:
 * FieldLogic has already changed the model when a handler runs, while the cells still hold the
 * presenters from before. Handlers therefore find cells through the new LogicPosition, clear or
 * move the old presenters, and then start the animations.
 */
using Solvira.UI.Animation;
using Solvira.UI.Effects;
using Tavrel.Game.Enums;
using Tavrel.Game.Field.RegionLocks;
using Tavrel.Game.Rules;
using Tavrel.Game.Services;

namespace Tavrel.Game.Field;

/// <summary>
/// Lays out the board, and moves what lies on it as the messages say. The model has changed already when it hears them.
/// </summary>
public sealed class FieldPresenter : Presenter<FieldView, FieldModel>
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly IMessageBus _messageBus = DiContainer.Get<IMessageBus>()!;
    private readonly RegionLockConfig _regionLockConfig = DiContainer.Get<IConfigsService>()!.GetRegionLockConfig();
    private readonly IEffectsFactory _effectsFactory = DiContainer.Get<IEffectsFactory>()!;
    private readonly IUIAnimationFactory _uiAnimationFactory = DiContainer.Get<IUIAnimationFactory>()!;
    private readonly IUIAnimationManager _uiAnimationManager = DiContainer.Get<IUIAnimationManager>()!;
    private readonly FieldLogicModel _fieldLogicModel = DiContainerGame.Get<FieldLogicModel>()!;
    private readonly IFieldFactory _fieldFactory = DiContainerGame.Get<IFieldFactory>()!;
    private readonly IFieldElementVisualFactory _visualFactory = DiContainerGame.Get<IFieldElementVisualFactory>()!;
    private readonly MergePop _mergePop = new();
    /// <summary>
    /// Empty until Initialize fits it; cells and region locks both take their places from it.
    /// </summary>
    private BoardGrid _grid;

    private Dictionary<GridPoint, FieldCellComponent> Cells => _fieldLogicModel.CellComponents;

    /// <summary>Builds the cells, and what lies in them.</summary>
    public void Initialize()
    {
        Listen();
        int columns = _fieldLogicModel.FieldWidth, rows = _fieldLogicModel.FieldHeight;
        // The grid must be known before the first AddCell, which asks it for a place. The cell
        // size goes into the model so that others can read it.
        _grid = BoardGrid.Fit(View.CellsContainer.Size, columns, rows, View.CellSpacing);
        _fieldLogicModel.CellSize = _grid.Cell;
        for (int row = 0; row < rows; row++)
        {
            // The row goes first, so X counts downwards and Y to the right: row 2, column 5
            // becomes GridPoint(2, 5).
            for (int column = 0; column < columns; column++)
                AddCell(GridPoint.Create(row, column));
        }
    }

    /// <summary>Covers the parts of the board that are still closed.</summary>
    public void CreateRegionLocks()
    {
        foreach (RegionData region in _regionLockConfig.RegionConfigurations)
        {
            // A region without an entry counts as closed; only a stored false, as UnlockRegion
            // writes it, leaves it uncovered.
            if (_fieldLogicModel.RegionLocks.GetValueOrDefault(region.RegionId, true))
                AddLock(region);
        }
    }

    protected override void OnDispose()
    {
        // The bus and the model are shared and can outlive this presenter. Its handlers must not
        // touch dead cells, and a flight cut short must not leave its target reserved.
        _heard.Clear();
        _fieldLogicModel.ClearReservedPositions();
    }

    private void Listen()
    {
        _heard.Add<SelectedElementMessage>(message => SelectOnly(message.Point));
        // Default is (-1, -1), which equals no cell on the board, so every selector goes off.
        _heard.Add<ResetSelectionMessage>(_ => SelectOnly(GridPoint.Default));
        _heard.Add<LiftElementMessage>(message => Answer(message.Point));
        _heard.Add<MergeElementsMessage>(message => ShowMerged(message.NewElement, message.Select));
        _heard.Add<SplitElementMessage>(ShowSplit);
        _heard.Add<UnlockElementMessage>(message => Shown(message.Element)?.SetLock(false));
        _heard.Add<ResetPositionMessage>(message => SlideHome(Cells[message.From].FieldElementPresenter));
        _heard.Add<SwapElementsMessage>(message => Swap(Cells[message.From], Cells[message.To]));
        _heard.Add<CreateElementMessage>(ShowCreated);
        _heard.Add<RemoveElementMessage>(message => Clear(Cells[message.RemoveAtPoint]));
        _heard.Add<ShowRewardMessage>(ShowReward);
        _heard.Add<RegionUnlockMessage>(OpenCells);
        _heard.Add<UnlockBubbleElementMessage>(message => Shown(message.Element)?.SetBubble(false));
        _heard.Add<RelocateElementMessage>(message => Relocate(Cells[message.From], Cells[message.To]));
    }

    private void AddCell(GridPoint point)
    {
        FieldCellComponent cell = _fieldFactory.CreateFieldCell(View.CellsContainer, point);
        // PlaceOf takes the upper left and lower right cells of an area; for a single cell both
        // are the same point.
        cell.Node.Place = _grid.PlaceOf(point, point);
        cell.Node.Name = $"FieldCell [{point.X}, {point.Y}]";
        Cells[point] = cell;
        // Elements that were in the model before the board was built appear here without any
        // effect.
        if (_fieldLogicModel.FieldElements.TryGetValue(point, out IFieldElement? element))
            Show(element, cell);
    }

    private void AddLock(RegionData region)
    {
        // Any type other than Chapter and Paid gets the level lock.
        RegionLockBase regionLock = region.RegionType switch
        {
            RegionType.Chapter => _fieldFactory.CreateChapterRegionLock(View.CellsContainer),
            RegionType.Paid => _fieldFactory.CreatePaidRegionLock(View.CellsContainer),
            _ => _fieldFactory.CreateLevelRegionLock(View.CellsContainer),
        };
        // Region corners hold the column in X and the row in Y, the reverse of GridPoint, hence
        // the exchange: a corner with X 2 and Y 5 becomes GridPoint(5, 2), row 5 and column 2.
        regionLock.Node.Place = _grid.PlaceOf(new(region.TopLeft.Y, region.TopLeft.X), new(region.BottomRight.Y, region.BottomRight.X));
        regionLock.Initialize(region);
        foreach (GridPoint point in region.Cells)
        {
            // Points outside the built board are skipped, so the lock only learns of cells that
            // exist. It sends that list back in RegionUnlockMessage, and OpenCells frees the
            // cells.
            if (!Cells.TryGetValue(point, out FieldCellComponent? cell))
                continue;
            cell.SetLocked(true);
            cell.ToggleSelector(false);
            regionLock.AddLockedCell(point);
        }
    }

    private IFieldElementPresenter Show(IFieldElement element, FieldCellComponent cell)
    {
        IFieldElementPresenter shown = _visualFactory.CreateFieldElement(element);
        cell.AttachObject(shown);
        return shown;
    }

    /// <summary>
    /// Looks the presenter up by the cell the element itself names, which FieldLogic keeps current.
    /// Null when that cell is unknown or shows nothing, so the callers use a null-conditional call.
    /// </summary>
    private IFieldElementPresenter? Shown(IFieldElement element) =>
        Cells.GetValueOrDefault(element.InfoParameters.LogicPosition)?.FieldElementPresenter;

    private void SelectOnly(GridPoint point)
    {
        foreach (FieldCellComponent cell in Cells.Values)
            cell.ToggleSelector(cell.Point == point);
    }

    private void ShowCreated(CreateElementMessage message)
    {
        FieldCellComponent cell = Cells[message.ToPoint];
        ClearStale(cell, nameof(CreateElementMessage));
        IFieldElementPresenter shown = Show(message.NewElement, cell);
        // With a starting position the cell stays reserved until the flight reports its landing,
        // so nothing else is sent there meanwhile. Without one there is nothing to wait for and it
        // is released at once.
        if (message.FromPosition is { } from)
            Fly(shown, from, cell, () => _fieldLogicModel.TryReleasePosition(message.ToPoint));
        else
            _fieldLogicModel.TryReleasePosition(message.ToPoint);
    }

    private void ShowMerged(IFieldElement element, bool select)
    {
        // The sender has to set LogicPosition on the new element before firing, as the message
        // carries no point of its own; FieldLogic stores the element by the same value.
        FieldCellComponent cell = Cells[element.InfoParameters.LogicPosition];
        ClearStale(cell, nameof(MergeElementsMessage));
        IFieldElementPresenter shown = Show(element, cell);
        if (select)
            shown.Select(true);
        _uiAnimationManager.Register(_uiAnimationFactory.Create(UIAnimationType.MergeItemMerged, shown.RectTransform), true);
        _mergePop.Play(cell, element.ConfigParameters.Level, Around(cell.Point));
        _fieldLogicModel.TryReleasePosition(cell.Point);
    }

    /// <summary>
    /// Up to eight neighbours, diagonals included; a corner such as (0, 0) has three: (0, 1), (1,
    /// 0) and (1, 1). The query is lazy and reads the cells when it is enumerated.
    /// </summary>
    private IEnumerable<FieldCellComponent> Around(GridPoint point) =>
        Cells.Values.Where(cell => cell.Point != point && Math.Abs(cell.Point.X - point.X) <= 1 && Math.Abs(cell.Point.Y - point.Y) <= 1);

    /// <summary>Whatever would merge with a lifted element stirs.</summary>
    private void Answer(GridPoint lifted)
    {
        IFieldElement element = _fieldLogicModel.FieldElements[lifted];
        foreach (FieldCellComponent cell in Cells.Values)
        {
            // The lifted element would match itself, so its own cell is left out, as are closed
            // cells, empty ones and bubbles. The model is asked for the partner because CanMerge
            // compares elements, not presenters.
            if (cell.Point != lifted && cell is { IsInLockedRegion: false, FieldElementPresenter: { IsBubbled: false } shown }
                && MergeRules.CanMerge(element, _fieldLogicModel.FieldElements.GetValueOrDefault(cell.Point)))
                shown.Body.Push(new(-4, 8));
        }
    }

    private void ShowSplit(SplitElementMessage message)
    {
        _messageBus.Fire<ResetHintsMessage>();
        FieldCellComponent first = Cells[message.SplitElement1.InfoParameters.LogicPosition];
        FieldCellComponent second = Cells[message.SplitElement2.InfoParameters.LogicPosition];
        // The first cell still shows the element that was split, so clearing it is expected. The
        // second should be empty already, which is why it goes through ClearStale and logs if it
        // is not.
        Clear(first);
        IFieldElementPresenter stays = Show(message.SplitElement1, first);
        ClearStale(second, nameof(SplitElementMessage));
        // The second half belongs to its own cell from the start and only appears to come out of
        // the first. No reservation is released on landing, so there is no callback.
        Fly(Show(message.SplitElement2, second), first.ObjectContainer.WorldPosition, second, null);
        _effectsFactory.CreateEffect<JumpEffectWithPresenter>(stays, null, null);
    }

    /// <summary>The element itself is gone already, and its cell may be taken.</summary>
    private void ShowReward(ShowRewardMessage message)
    {
        // Removal in FieldLogic leaves the element's LogicPosition as it was, so it still names
        // the cell where the reward should appear.
        Node place = Cells[message.FieldElement.InfoParameters.LogicPosition].ObjectContainer;
        _effectsFactory.CreateEffect<RewardEffect>(place, new RewardEffectParameters { RewardType = message.RewardType, Amount = message.Amount }, null);
    }

    /// <summary>
    /// Both presenters are read before either cell is detached, and both cells are emptied before
    /// anything is attached, so neither ever holds two. An empty target makes this a plain move.
    /// Only the moved element ends up selected; the displaced one loses its selection.
    /// </summary>
    private void Swap(FieldCellComponent from, FieldCellComponent to)
    {
        (IFieldElementPresenter? moved, IFieldElementPresenter? other) = (from.FieldElementPresenter, to.FieldElementPresenter);
        from.DetachObject();
        to.DetachObject();
        if (other != null)
        {
            from.AttachObjectWithoutOptimize(other);
            SlideHome(other, select: false);
        }

        if (moved == null)
            return;
        to.AttachObjectWithoutOptimize(moved);
        SlideHome(moved);
    }

    /// <summary>
    /// Unlike Swap, nothing travels back: FieldLogic overwrites whatever the model had at the
    /// target, so a presenter left there is removed too.
    /// </summary>
    private void Relocate(FieldCellComponent from, FieldCellComponent to)
    {
        if (from.FieldElementPresenter is not { } moved)
            return;
        from.DetachObject();
        ClearStale(to, nameof(RelocateElementMessage));
        to.AttachObjectWithoutOptimize(moved);
        SlideHome(moved);
    }

    private void OpenCells(RegionUnlockMessage message)
    {
        foreach (GridPoint point in message.LockedCells)
            Cells.GetValueOrDefault(point)?.SetLocked(false);
    }

    /// <summary>
    /// The element must already hang in its destination cell, because the animation runs to
    /// Vector2.Zero, its resting place within that cell, and not to a point on the board.
    /// </summary>
    private void SlideHome(IFieldElementPresenter? element, bool select = true)
    {
        element!.Select(select);
        _uiAnimationManager.Register(_uiAnimationFactory.Create(UIAnimationType.MergeItemMoveInAnchor, element.RectTransform, Vector2.Zero), true);
    }

    /// <summary>
    /// Both ends are world positions. The panel type is None because the target is a cell and not a
    /// place in the HUD.
    /// </summary>
    private void Fly(IFieldElementPresenter element, Vector2 from, FieldCellComponent to, Action? landed) =>
        _effectsFactory.CreateEffect<MoveEffectWithPresenter>(
            element, new MoveEffectParameters(from, to.ObjectContainer.WorldPosition, HudPanelType.None, null), landed);

    private static void Clear(FieldCellComponent cell)
    {
        // Remove has to come before DetachObject, while the cell still knows its presenter. An
        // empty cell passes through unharmed.
        cell.ToggleSelector(false);
        cell.FieldElementPresenter?.Remove();
        cell.DetachObject();
    }

    /// <summary>Whoever brings something into a cell has emptied it first. If not, the old element must not stay under the new one.</summary>
    private static void ClearStale(FieldCellComponent cell, string source)
    {
        if (cell.FieldElementPresenter == null)
            return;
        Log.Error($"Cell already has a presenter. source: {source}, point: {cell.Point}");
        Clear(cell);
    }
}
