namespace Solvira.UI.Animation;

/// <summary>
/// Lets an entry of a list vanish: the entry itself is gone at once, a copy of it shrinks in its place, and the list
/// closes the gap meanwhile.
/// </summary>
public abstract class ListEntryCommand : CompositeCommand
{
    private const float ShrinkTime = .72f;

    /// <summary>The point towards which the room of the entry closes.</summary>
    private static readonly Vector2 ClosingPoint = new(0, .25f);

    private readonly Node? _container;

    protected ListEntryCommand(Node root, IReadOnlyCollection<Node> ignoreRects)
    {
        Root = root;
        if (GetCopy(root, ignoreRects) is not { } copy)
            return;
        _container = Wrap(copy);
        Own(new ScaleCommand(copy, Vector2.Zero, Ease.InBack, ShrinkTime));
        Own(new SizeDeltaCommand(_container, Vector2.Zero, Ease.InBack, ShrinkTime));
    }

    public override Node Root { get; }

    protected bool HasContainer => _container is { IsAlive: true };

    public override void Process()
    {
        if (State != UIAnimationState.Finished && !MayPlay())
            return;
        if (State == UIAnimationState.WaitingForProcessStartCondition && HasContainer)
            _container!.Active = true;
        base.Process();
    }

    /// <summary>Whether the entry itself can no longer be seen. Until then nothing happens.</summary>
    protected abstract bool MayPlay();

    protected override void ProcessFinishedEvent() => _container?.Destroy();

    /// <summary>Puts a node into a hidden container that takes exactly its place.</summary>
    private Node Wrap(Node copy)
    {
        Node parent = copy.Parent!;
        Vector2 size = Root.Size;
        // In a group the container is its whole slot; elsewhere it must lie where the copy lies.
        Vector2 position = Vector2.Zero;
        if (parent.Get<Group>() == null)
        {
            Vector2 pivot = Root.Transform.Translation + (ClosingPoint - Root.Pivot) * size * Root.Scale;
            position = pivot + (parent.Pivot - ClosingPoint) * parent.Size;
        }

        var container = new Node(GetType().Name, new Place(ClosingPoint, ClosingPoint, ClosingPoint, position, size))
        {
            Active = false,
            Scale = Root.Scale,
            Rotation = Root.Rotation,
        };
        int index = copy.SiblingIndex;
        parent.Add(container);
        container.SiblingIndex = index;
        container.Add(copy);
        (copy.Place, copy.Scale, copy.Rotation) = (Place.Middle(size.X, size.Y), Vector2.One, 0);
        return container;
    }
}

/// <summary>Lets the frame of the element stock vanish when the stock has hidden its last element.</summary>
public sealed class ElementsStockConsumedCommand(Node root, IReadOnlyCollection<Node> ignoreRects) : ListEntryCommand(root, ignoreRects)
{
    protected override bool MayPlay()
    {
        if (!Root.IsAlive)
            Cancel(true);
        return Root is { IsAlive: true, Active: false };
    }
}

/// <summary>Lets an order or a quest vanish from its list when it was destroyed.</summary>
public sealed class MergeQuestCompletedCommand(Node root) : ListEntryCommand(root, [])
{
    protected override bool MayPlay()
    {
        if (!Root.IsAlive && !HasContainer)
            Cancel(false);
        return !Root.IsAlive && HasContainer;
    }
}
