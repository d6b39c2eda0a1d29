/*
 * Turns presses, long presses and drags on one board cell into messages, and shows the answers
 * that come back on the same bus. Build makes the nodes; Initialize must follow before any touch,
 * since it sets the cell's point and the bus that nearly everything here fires on. A press starts
 * a timed loop of taps, which a release, leaving the cell or a drag stops. A drag moves the
 * element's view only: where it ends up is left to whoever hears the message sent at its end.
 * IsDragging ties this together, as it decides whether moves, the ring and merge effects are
 * heeded.
 */
using Solvira.UI;

namespace Tavrel.Game.Field;

/// <summary>
/// A cell of the board. It turns what the finger does to it into messages; what comes of them is decided by the rules.
/// </summary>
/// <param name="ground">What is touched.</param>
/// <param name="selector">The ring around the selected element.</param>
/// <param name="objectContainer">The parent of the element's view.</param>
public sealed class FieldCellComponent(Picture ground, Node selector, Node objectContainer) : Component, IPointerDown, IPointerUp, IPointerExit, IDraggable
{
    /// <summary>The longest press that is still a tap, in seconds.</summary>
    private const double PointerClickTime = .2;

    /// <summary>A press that lasts so long becomes one tap after the other.</summary>
    private const double LongPressTime = .5;

    /// <summary>
    /// Seconds between two taps of a long press, after the first has come.
    /// </summary>
    private const double LongPressInterval = .15;
    /// <summary>
    /// Counts only the repeated taps. The last comes at .5 + 19 * .15 = 3.35 seconds.
    /// </summary>
    private const int MAX_LONG_PRESS_CLICKS = 20;

    private IMessageBus _messageBus = null!;
    /// <summary>
    /// The cell whose merge effect this drag has lit. It is set when the effect is announced, not
    /// when the finger arrives, and is null while nothing is lit.
    /// </summary>
    private FieldCellComponent? _previousTargetCell;
    private CancellationTokenSource? _longPress;
    /// <summary>
    /// From the finger to the element, taken at the press. With the element at (100, 100) and the
    /// finger at (110, 95) it is (-10, 5), so the element doesn't jump when the drag begins.
    /// </summary>
    private Vector2 _offset;
    private double _pointerDownTime;

    public GridPoint Point { get; private set; }

    public Node RectTransform => Node;

    public Node ObjectContainer => objectContainer;

    public IFieldElementPresenter? FieldElementPresenter { get; private set; }

    public bool IsDragging { get; private set; }

    public bool IsInLockedRegion { get; private set; }

    public static Node Build()
    {
        var ground = new Picture();
        Node selector = new("Selector", Place.Fill(2, 2, 2, 2)) { new Panel { Color = Theme.Card, Radius = 20, StrokeColor = Theme.Gold, StrokeWidth = 6, TakesTouches = false } };
        selector.Active = false;
        Node container = new("ObjectContainer", Place.Fill(6, 6, 6, 6));
        return new Node("FieldCell") { ground, new FieldCellComponent(ground, selector, container), selector, container };
    }

    /// <summary>
    /// Call it once for a cell: a second call would subscribe to FocusChanged again, and Destroyed
    /// takes off only one subscription.
    /// </summary>
    public void Initialize(GridPoint gridPoint)
    {
        Point = gridPoint;
        // Makes a chequerboard: (0, 0) gets ground 0, (0, 1) and (1, 0) get ground 1. A negative
        // odd sum would give the index -1.
        ground.Sprite = ElementArt.Grounds[(gridPoint.X + gridPoint.Y) % 2];
        _messageBus = DiContainer.Get<IMessageBus>()!;
        _messageBus.AddListener<ResetPositionMessage>(OnResetPosition);
        _messageBus.AddListener<RegionUnlockMessage>(OnRegionUnlock);
        _messageBus.AddListener<ShowMergeableEffectMessage>(OnShowMergeableEffect);
        Stage.Lifecycle.FocusChanged += OnFocusChanged;
    }

    /// <summary>Makes an element the cell's own.</summary>
    public void AttachObject(IFieldElementPresenter element)
    {
        element.SetParent(objectContainer);
        Take(element);
    }

    /// <summary>Makes an element the cell's own that still has to find its way there.</summary>
    public void AttachObjectWithoutOptimize(IFieldElementPresenter element)
    {
        element.SetParentWithoutOptimize(objectContainer);
        Take(element);
    }

    public void DetachObject()
    {
        // Must come before the element is let go, because the selector reaches it through the
        // presenter to deselect it.
        ToggleSelector(false);
        FieldElementPresenter = null;
    }

    /// <summary>Closes the cell, as a part of the board that is to open later, or opens it.</summary>
    public void SetLocked(bool locked)
    {
        IsInLockedRegion = locked;
        ground.TakesTouches = !locked;
        ShowAboveLocks();
    }

    public void ToggleSelector(bool activate)
    {
        // During a drag a request to show the ring leaves it hidden, and the element's selection
        // is not touched either.
        selector.Active = activate && !IsDragging;
        if (selector.Active)
            _messageBus.Fire<ResetHintsMessage>();
        else if (!activate)
            FieldElementPresenter?.Select(false);
    }

    public void PointerDown(Pointer pointer)
    {
        if (IsInLockedRegion || FieldElementPresenter is not { IsBusy: false } element)
            return;
        element.Body.Press(true);
        _offset = element.RectTransform.WorldPosition - pointer.Position;
        _pointerDownTime = Stage.Clock.UnscaledTime;
        StopLongPress();
        _longPress = new();
        PressAgainAndAgain(_longPress.Token).Forget();
    }

    /// <summary>
    /// A press between .2 and .5 seconds does nothing: too long for a tap, too short for the first
    /// repeated one.
    /// </summary>
    public void PointerUp(Pointer pointer)
    {
        StopPress();
        if (!IsInLockedRegion && FieldElementPresenter is { IsBusy: false } && Stage.Clock.UnscaledTime - _pointerDownTime <= PointerClickTime)
            Click();
    }

    public void PointerExit(Pointer pointer) => StopPress();

    public void DragStart(Pointer pointer)
    {
        // Stands before the check, so that a moving finger ends the repeated taps even if the
        // element can't be dragged.
        StopLongPress();
        if (IsInLockedRegion || FieldElementPresenter is not { IsAvailable: true } element)
            return;
        IsDragging = true;
        element.Select(true);
        element.StartDrag();
        _messageBus.Fire(new LiftElementMessage { Point = Point });
        _messageBus.Fire(new ActivateHintsMessage { Active = false });
        ToggleSelector(false);
    }

    public void Drag(Pointer pointer)
    {
        if (!IsDragging || FieldElementPresenter is not { IsAvailable: true } element)
            return;
        element.RectTransform.WorldPosition = pointer.Position + _offset;
        FieldCellComponent? target = CellAt(pointer);
        // Going straight from a lit cell A to B takes two moves: the first only puts out A, and
        // the next, with nothing remembered, asks about B.
        if (target == null || (_previousTargetCell != null && target != _previousTargetCell))
            ForgetTarget();
        else
            _messageBus.Fire(new CheckMergeableItemEffectMessage { FromPoint = Point, ToGameObject = pointer.Over, Position = pointer.Position });
    }

    public void DragEnd(Pointer pointer)
    {
        if (!IsDragging)
            return;
        if (FieldElementPresenter is not { } element)
        {
            ResetDragState();
            return;
        }

        // Has to be cleared before any message goes out: ToggleSelector shows no ring while it is
        // set, and a late merge effect would still be accepted.
        IsDragging = false;
        ForgetTarget();
        element.EndDrag();
        // A bubble in a closed part is no target, so the element is sent back without asking the
        // rules. Off the board there is no cell, and the usual message goes out.
        if (CellAt(pointer) is { IsInLockedRegion: true, FieldElementPresenter.IsBubbled: true })
            GoHome();
        else
            _messageBus.Fire(new EndDragElementMessage { FromPoint = Point, ToGameObject = pointer.Over, Position = pointer.Position });
        _messageBus.Fire(new ActivateHintsMessage { Active = true });
    }

    protected override void OnDisabled()
    {
        StopPress();
        ResetDragState();
    }

    protected override void Destroyed()
    {
        _messageBus.RemoveListener<ResetPositionMessage>(OnResetPosition);
        _messageBus.RemoveListener<RegionUnlockMessage>(OnRegionUnlock);
        _messageBus.RemoveListener<ShowMergeableEffectMessage>(OnShowMergeableEffect);
        Stage.Lifecycle.FocusChanged -= OnFocusChanged;
    }

    private static FieldCellComponent? CellAt(Pointer pointer) => pointer.Over?.Get<FieldCellComponent>();

    private void Take(IFieldElementPresenter element)
    {
        FieldElementPresenter = element;
        element.SetPoint(Point);
        ShowAboveLocks();
    }

    /// <summary>What lies in a closed part is covered by its lock.</summary>
    private void ShowAboveLocks() =>
        FieldElementPresenter?.SetSortingOrderWithRootLayer(IsInLockedRegion ? FieldRenderSortingOrders.Cell : FieldRenderSortingOrders.Default);

    private void Click() => _messageBus.Fire(new ClickElementMessage { Cell = this });

    /// <summary>
    /// Taps whatever element lies here at the time, so it goes on if a tap has put another in place
    /// of the first, and ends once the cell is empty.
    /// </summary>
    private async Task PressAgainAndAgain(CancellationToken ended)
    {
        double next = Stage.Clock.Time + LongPressTime;
        for (int clicks = 0; clicks < MAX_LONG_PRESS_CLICKS; clicks++)
        {
            await Wait.Seconds(next - Stage.Clock.Time, ended);
            if (FieldElementPresenter == null)
                return;
            Click();
            // Counts from the planned time, not from now, so delays don't add up: after a tap that
            // is .05 late, the next wait is .10.
            next += LongPressInterval;
        }
    }

    private void StopPress()
    {
        StopLongPress();
        FieldElementPresenter?.Body.Press(false);
    }

    private void StopLongPress()
    {
        _longPress?.Cancel();
        _longPress = null;
    }

    private void ForgetTarget()
    {
        _previousTargetCell?.FieldElementPresenter?.SetMergeableEffect(false);
        _previousTargetCell = null;
    }

    /// <summary>Ends a drag that cannot go on.</summary>
    private void ResetDragState()
    {
        if (!IsDragging)
            return;
        IsDragging = false;
        ForgetTarget();
        if (FieldElementPresenter is { } element)
        {
            element.EndDrag();
            GoHome();
        }

        _messageBus.Fire(new ActivateHintsMessage { Active = true });
    }

    private void GoHome() => _messageBus.Fire(new ResetPositionMessage { From = Point });

    /// <summary>
    /// Gaining the focus ends a press or drag just as losing it does.
    /// </summary>
    private void OnFocusChanged(bool focused)
    {
        StopPress();
        ResetDragState();
    }

    private void OnResetPosition(ResetPositionMessage message)
    {
        // The cell hears its own message too: an element sent home gets its ring back here.
        if (message.From == Point)
            ToggleSelector(true);
    }

    private void OnRegionUnlock(RegionUnlockMessage message)
    {
        if (message.LockedCells.Contains(Point))
            SetLocked(false);
    }

    private void OnShowMergeableEffect(ShowMergeableEffectMessage message)
    {
        // The message reaches all initialized cells, but only the one being dragged from lights
        // the target and remembers it, so that it can put it out again.
        if (!IsDragging || !message.Show)
            return;
        message.TargetCell.FieldElementPresenter?.SetMergeableEffect(true);
        _previousTargetCell = message.TargetCell;
    }
}
