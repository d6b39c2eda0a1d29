/*
 * Keeps the state of one board element and passes it on to its view: lock, bubble, sorting order,
 * signs and remaining uses. Update takes an element in and redraws all of these; later, messages
 * on the bus repeat just the parts that a change elsewhere on the board can alter. Wishes of
 * orders and quests are stored as flags in the model, and ShowMarkers turns them into signs. The
 * view's reset event brings State back to idle.
 */
using Solvira.Core.Story;
using Solvira.UI.Animation;
using Tavrel.Game;
using Tavrel.Game.Services;

namespace Tavrel.Core.FieldElements;

/// <inheritdoc cref="IFieldElementPresenter"/>
public class FieldElementPresenter : Presenter<FieldElementView, FieldElementModel>, IFieldElementPresenter, IAnimationListener
{
    private readonly IConfigsService _configsService = DiContainer.Get<IConfigsService>()!;
    private readonly IStoryQuestManager _storyQuestManager = DiContainer.Get<IStoryQuestManager>()!;
    private readonly NpcOrderServiceModel _npcOrders = DiContainerGame.Get<NpcOrderServiceModel>()!;

    /// <summary>
    /// Update has to run before one of these messages arrives: the handlers reach Config through
    /// FieldElement, which is null until then.
    /// </summary>
    public FieldElementPresenter()
    {
        Heard.Add<CreateElementMessage>(_ =>
        {
            ShowMaxLevelIcon();
            CheckWishes();
        });
        Heard.Add<RemoveElementMessage>(_ =>
        {
            CheckWishes();
            ShowUses();
        });
        Heard.Add<MergeElementsMessage>(_ => CheckWishes());
        Heard.Add<UnlockBubbleElementMessage>(_ => CheckWishes());
        Heard.Add<SplitElementMessage>(_ => CheckWishes());
        Heard.Add<ResetSelectionMessage>(_ => ShowUses());
        Heard.Add<NpcOrderUpdatedMessage>(_ => CheckIfInNpcOrder());
    }

    public Node RectTransform => View.Node;

    public Canvas? Canvas => View.Node.Get<Canvas>();

    public FieldElementState State { get; private set; }

    public ElementBody Body => View.Body;

    /// <summary>
    /// Repeats the test of FieldElementModel.IsAvailable, so a new condition has to go into both.
    /// </summary>
    public bool IsAvailable => !Model.IsBusy && !Model.IsLocked && !Model.IsBubbled;

    public bool IsBusy => Model.IsBusy;

    public bool IsLocked => Model.IsLocked;

    public bool IsBubbled => Model.IsBubbled;

    public bool IsInNpcOrder => Model.IsInNpcOrder;

    /// <summary>What it hears on the message bus until it ends.</summary>
    protected Subscriptions Heard { get; } = new(DiContainer.Get<IMessageBus>()!);

    /// <summary>The element that is shown.</summary>
    protected IFieldElement FieldElement { get; private set; } = null!;

    protected ElementConfig Config => FieldElement.ConfigParameters.ElementConfig;

    public FieldElementModel GetModel() => Model;

    public virtual void Update(IFieldElement element)
    {
        // Comes first, because Config and the checks below read the element from here.
        FieldElement = element;
        InfoParameters info = element.InfoParameters;
        (Model.Point, Model.IsLocked, Model.IsBubbled) = (info.LogicPosition, info.IsBlocked, info.IsBubbled);
        View.Node.Name = $"[{info.LogicPosition.X}, {info.LogicPosition.Y}] {info.Name}";
        View.Lock(info.IsBlocked);
        View.ShowBubble(info.IsBubbled);
        // Raises the view's event, through which OnResetState sets State to idle.
        View.ResetState();
        SetSortingOrderWithRootLayer(FieldRenderSortingOrders.Default);
        ShowMaxLevelIcon();
        // Needs the lock flag set above: a locked element counts as wanted by nobody.
        CheckWishes();
        View.ShowConsumableEffect(Config.CommonSettings.IsTool);
        ShowUses();
    }

    public void SetBusy(bool isBusy)
    {
        // Becoming busy only sets the flag, and signs stay as drawn until the next check. Becoming
        // free sets the body down and works the signs out again.
        Model.IsBusy = isBusy;
        if (isBusy)
            return;
        View.Body.Land();
        ShowMarkers();
    }

    /// <summary>
    /// The setter does the work: true fires SelectedElementMessage, or SelectedSameElementMessage
    /// if it was selected already, and false puts the click count back to 0.
    /// </summary>
    public void Select(bool select) => Model.Selected = select;

    public void StartDrag()
    {
        SetSortingOrderWithRootLayer(FieldRenderSortingOrders.Drag);
        View.Body.Lift();
    }

    public void EndDrag()
    {
        SetSortingOrderWithRootLayer(FieldRenderSortingOrders.Default);
        View.Body.Land();
    }

    public void SetParent(Node parent)
    {
        // Place and scale are set anew after the move, so that nothing from the former parent
        // distorts the element in its new cell.
        parent.Add(View.Node);
        (View.Node.Place, View.Node.Scale) = (Place.Fill(), Vector2.One);
    }

    public void SetParentWithoutOptimize(Node parent) => View.Node.MoveTo(parent, stayInPlace: true);

    public void SetPoint(GridPoint point) => Model.Point = point;

    public void SetLock(bool block)
    {
        Model.IsLocked = block;
        View.Lock(block);
    }

    public void SetBubble(bool bubble)
    {
        Model.IsBubbled = bubble;
        View.ShowBubble(bubble);
    }

    public void SetMergeableEffect(bool show) => View.ShowMergeableEffect(show);

    public void SetState(FieldElementState state)
    {
        State = state;
        View.AnimationController.SetState(state);
    }

    public void ResetAnimationState() => View.ResetState();

    public void SetSortingOrderWithRootLayer(int order)
    {
        // An element without a canvas keeps its order, and the call does nothing.
        if (Canvas is { } canvas)
            (canvas.OverrideSorting, canvas.Order) = (true, order);
    }

    public void CheckIfInNpcOrder()
    {
        Model.IsInNpcOrder = !Model.IsLocked && _npcOrders.CheckIfElementExists(Config);
        ShowMarkers();
    }

    public void Remove()
    {
        Model.Selected = false;
        // The counterpart of the subscription in OnInitialize. As the event no longer arrives
        // after this, State is set to idle by hand.
        View.ResetStateEvent -= OnResetState;
        State = FieldElementState.Idle;
        View.Node.Destroy();
    }

    protected override void OnInitialize(FieldElementView view)
    {
        view.ResetStateEvent += OnResetState;
        view.AnimationController.Initialize(this);
    }

    /// <summary>
    /// Ends the subscriptions of derived presenters too, since they add theirs to the same Heard.
    /// </summary>
    protected override void OnDispose() => Heard.Clear();

    private void OnResetState() => State = FieldElementState.Idle;

    /// <summary>Finds out who asks for the element: a neighbour's order, or an open quest.</summary>
    private void CheckWishes()
    {
        // This already draws the signs, but with the former quest flag; the second ShowMarkers
        // below gives the final picture.
        CheckIfInNpcOrder();
        Model.IsInQuestOrder = !Model.IsLocked && _storyQuestManager.IsWanted(Config);
        ShowMarkers();
    }

    /// <summary>A quest goes before an order.</summary>
    private void ShowMarkers()
    {
        // Both signs stand in the same corner, so one at most may show: an element wanted by a
        // quest and an order gets the book and no tick.
        View.ShowStoryQuestIcon(IsAvailable && Model.IsInQuestOrder);
        View.ShowCheckbox(IsAvailable && Model.IsInNpcOrder && !Model.IsInQuestOrder);
    }

    /// <summary>
    /// The last element of a chain has a level equal to the chain's length, such as 8 in a chain of
    /// 8. Without an evolution the right side is null, which no number equals, so the sign stays
    /// off.
    /// </summary>
    private void ShowMaxLevelIcon() =>
        View.ShowMaxLevelIcon(_configsService.GetElementLevel(Config) == _configsService.GetEvolutionByElement(Config)?.Chain.Count);

    private void ShowUses()
    {
        // A tool without consumable parameters shows no count; the 0 written below then lands in a
        // hidden or unbuilt label.
        View.ShowConsumableUsesIcon(Config.CommonSettings.IsTool && FieldElement.ConsumableParameters != null);
        View.SetConsumableUses(FieldElement.ConsumableParameters?.RemainingUses ?? 0);
    }
}
