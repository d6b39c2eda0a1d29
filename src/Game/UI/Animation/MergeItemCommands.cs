using Tavrel.Game.Field;

namespace Solvira.UI.Animation;

/// <summary>An animation of an element on the merge board. It jumps to its end when the player takes hold of the element.</summary>
public abstract class MergeItemCommand(Node root) : CompositeCommand, IInitializable, IDisposable
{
    private IMessageBus? _messageBus;
    private FieldLogicModel? _fieldLogicModel;

    public override Node Root => root;

    public void Initialize()
    {
        _messageBus = DiContainer.Get<IMessageBus>();
        _fieldLogicModel = DiContainer.Get<FieldLogicModel>("Game");
        _messageBus?.AddListener<SelectedElementMessage>(OnSelected);
        _messageBus?.AddListener<SelectedSameElementMessage>(OnSelected);
        Log.Info("Command initialized. name: " + GetType().Name);
    }

    public void Dispose()
    {
        _messageBus?.RemoveListener<SelectedElementMessage>(OnSelected);
        _messageBus?.RemoveListener<SelectedSameElementMessage>(OnSelected);
        Log.Info("Command disposed. name: " + GetType().Name);
    }

    private void OnSelected(SelectedElementMessage message) => CancelAt(message.Point);

    private void OnSelected(SelectedSameElementMessage message) => CancelAt(message.Point);

    private void CancelAt(GridPoint point)
    {
        if (_fieldLogicModel?.CellComponents.GetValueOrDefault(point)?.FieldElementPresenter?.RectTransform == root)
            Cancel(true);
    }
}

/// <summary>Lets an element that a merge has made grow out of nothing.</summary>
public sealed class MergeItemMergedCommand : MergeItemCommand
{
    private readonly Animator? _animator;

    public MergeItemMergedCommand(Node root) : base(root)
    {
        // Its own animation would go on scaling it.
        _animator = root.Get<Animator>();
        if (_animator != null)
            _animator.Enabled = false;
        Own(new ScaleCommand(root, Vector2.Zero, Vector2.One, EaseCurveConfig.MergeItemMergedCurve, .72f));
    }

    protected override void ProcessFinishedEvent()
    {
        if (_animator is { IsAlive: true })
            _animator.Enabled = true;
    }
}

/// <summary>Lets an element slide into its cell, above its neighbours.</summary>
public sealed class MergeItemMoveInAnchorCommand : MergeItemCommand
{
    private const int SORTING_LAYER_OFFSET = 3;

    /// <summary>An element covers so many of its own diagonals a second.</summary>
    private const float DiagonalsPerSecond = 10;

    private readonly Canvas? _canvas;

    public MergeItemMoveInAnchorCommand(Node root, Vector2 endPosition) : base(root)
    {
        float distance = Vector2.Distance(root.Position, endPosition);
        float diagonal = root.Size.Length();
        Own(new AnchorPositionCommand(root, endPosition, Ease.OutCubic, diagonal > 0 ? distance / (DiagonalsPerSecond * diagonal) : 0));
        _canvas = root.Get<Canvas>();
        if (_canvas != null)
            _canvas.Order += SORTING_LAYER_OFFSET;
    }

    protected override void ProcessFinishedEvent()
    {
        if (_canvas is { IsAlive: true })
            _canvas.Order -= SORTING_LAYER_OFFSET;
    }
}
