using System.Collections;

namespace Solvira.Engine;

/// <summary>
/// One object of a scene: a rectangle with children and components. A template builds a tree of them with
/// collection initialisers. Positions, anchors and pivots count upwards from the lower left corner.
/// </summary>
public sealed partial class Node : IEnumerable<Node>
{
    private readonly List<Node> _children = [];
    private readonly List<Component> _components = [];

    public Node(string name, Place place)
    {
        Name = name;
        Place = place;
    }

    /// <summary>A node that covers its parent.</summary>
    public Node(string name = "Node") : this(name, Place.Fill())
    {
    }

    public string Name { get; set; }

    /// <summary>A word by which others find this node, or null.</summary>
    public string? Tag { get; set; }

    public Node? Parent { get; private set; }

    /// <summary>The stage on which the node stands, or null while it is being built and after its end.</summary>
    public Stage? Stage { get; private set; }

    public IReadOnlyList<Node> Children => _children;

    public IReadOnlyList<Component> Components => _components;

    /// <summary>False for ever once the node was destroyed.</summary>
    public bool IsAlive { get; private set; } = true;

    /// <summary>The node's own switch; it takes part only while its parents are active too.</summary>
    public bool Active
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            RefreshActive();
            Parent?.MarkLayout();
        }
    } = true;

    /// <summary>On a stage, and neither the node nor a parent is switched off.</summary>
    public bool ActiveInTree { get; private set; }

    /// <summary>The place among the parent's children; later ones are drawn over earlier ones.</summary>
    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is not { } parent)
                return;
            parent._children.Remove(this);
            parent._children.Insert(Math.Clamp(value, 0, parent._children.Count), this);
            parent.ChildrenChanged();
        }
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    /// <summary>Adds a child, taking it from its present parent.</summary>
    public void Add(Node child)
    {
        if (!child.IsAlive)
            throw new InvalidOperationException($"{child} was destroyed and cannot be added to {this}.");
        for (Node? parent = this; parent != null; parent = parent.Parent)
        {
            if (parent == child)
                throw new InvalidOperationException($"{child} cannot become its own descendant.");
        }

        child.Parent?.Release(child);
        _children.Add(child);
        child.Parent = this;
        if (child.Stage != Stage)
            child.Enter(Stage);
        child.RefreshActive();
        ChildrenChanged();
    }

    public void Add(Component component)
    {
        if (component.HasNode)
            throw new InvalidOperationException($"{component.GetType().Name} already belongs to {component.Node}.");
        component.Node = this;
        _components.Add(component);
        if (component.Draws)
            _drawers++;
        if (Stage == null)
            return;
        component.Create();
        component.Refresh();
        MarkLayout();
    }

    /// <summary>Adds a child and returns it.</summary>
    public Node With(Node child)
    {
        Add(child);
        return child;
    }

    /// <summary>Adds a component and returns it.</summary>
    public T With<T>(T component) where T : Component
    {
        Add(component);
        return component;
    }

    /// <summary>Moves the node to another parent; with <paramref name="stayInPlace"/> it keeps its spot on the screen.</summary>
    public void MoveTo(Node parent, bool stayInPlace = false)
    {
        Vector2 spot = WorldPosition;
        parent.Add(this);
        if (stayInPlace)
            WorldPosition = spot;
    }

    /// <summary>Takes the node off its parent without destroying it.</summary>
    public void Detach()
    {
        if (Parent is not { } parent)
            return;
        parent.Release(this);
        Parent = null;
        RefreshActive();
        Enter(null);
    }

    /// <summary>Destroys the node at the end of this frame, or after the given seconds of game time.</summary>
    public void Destroy(float delay = 0)
    {
        if (!IsAlive)
            return;
        if (Stage == null)
            DestroyNow();
        else
            Stage.DestroyLater(this, delay);
    }

    /// <summary>Destroys the node and everything below it at once.</summary>
    public void DestroyNow()
    {
        if (!IsAlive)
            return;
        Parent?.Release(this);
        Parent = null;
        RefreshActive();
        End();
    }

    /// <summary>Destroys everything below it at once, so that something else can take its place.</summary>
    public void DestroyChildren()
    {
        foreach (Node child in _children.ToArray())
            child.DestroyNow();
    }

    /// <summary>The first component of a kind on this node.</summary>
    public T? Get<T>() where T : class
    {
        foreach (Component component in _components)
        {
            if (component is T found)
                return found;
        }

        return null;
    }

    /// <summary>The first component of a kind on this node or below it, inactive nodes included.</summary>
    public T? GetBelow<T>() where T : class
    {
        if (Get<T>() is { } found)
            return found;
        foreach (Node child in _children)
        {
            if (child.GetBelow<T>() is { } below)
                return below;
        }

        return null;
    }

    /// <summary>The nearest component of a kind on this node or its parents.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (Node? node = this; node != null; node = node.Parent)
        {
            if (node.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>All components of a kind on this node and below it, inactive nodes included, in tree order.</summary>
    public List<T> GetAll<T>() where T : class
    {
        List<T> found = [];
        Walk(node =>
        {
            foreach (Component component in node._components)
            {
                if (component is T match)
                    found.Add(match);
            }
        });
        return found;
    }

    /// <summary>The first node below this one with the given name, or at the given path "Parent/Child".</summary>
    public Node? Find(string path)
    {
        int slash = path.IndexOf('/');
        ReadOnlySpan<char> name = slash < 0 ? path : path.AsSpan(0, slash);
        foreach (Node child in _children)
        {
            if (name.SequenceEqual(child.Name))
            {
                if (slash < 0)
                    return child;
                if (child.Find(path[(slash + 1)..]) is { } inside)
                    return inside;
            }

            if (child.Find(path) is { } below)
                return below;
        }

        return null;
    }

    /// <summary>Calls an action for this node and everything below it, parents first.</summary>
    public void Walk(Action<Node> visit)
    {
        visit(this);
        foreach (Node child in _children.ToArray())
            child.Walk(visit);
    }

    public bool IsBelow(Node ancestor)
    {
        for (Node? node = this; node != null; node = node.Parent)
        {
            if (node == ancestor)
                return true;
        }

        return false;
    }

    IEnumerator<Node> IEnumerable<Node>.GetEnumerator() => _children.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => _children.GetEnumerator();

    public override string ToString() => Parent == null ? Name : $"{Parent}/{Name}";

    /// <summary>Makes this the root of a stage.</summary>
    internal void BecomeRoot(Stage stage)
    {
        Enter(stage);
        RefreshActive();
    }

    private void Release(Node child)
    {
        _children.Remove(child);
        child._slot = null;
        ChildrenChanged();
    }

    private void ChildrenChanged()
    {
        MarkLayout();
        Invalidate();
        Stage?.SortingChanged();
    }

    /// <summary>Takes the subtree to another stage. Parents learn of it first, and all are created before any is enabled.</summary>
    private void Enter(Stage? stage)
    {
        Stage = stage;
        for (int i = 0; stage != null && i < _components.Count; i++)
            _components[i].Create();
        for (int i = 0; i < _children.Count; i++)
            _children[i].Enter(stage);
    }

    private void RefreshActive()
    {
        bool active = Stage != null && Active && (Parent == null ? Stage.Root == this : Parent.ActiveInTree);
        if (active == ActiveInTree)
            return;
        ActiveInTree = active;
        Invalidate();
        for (int i = 0; i < _components.Count; i++)
            _components[i].Refresh();
        for (int i = 0; i < _children.Count; i++)
            _children[i].RefreshActive();
    }

    private void End()
    {
        IsAlive = false;
        for (int i = _children.Count - 1; i >= 0; i--)
        {
            _children[i].Parent = null;
            _children[i].End();
        }

        _children.Clear();
        foreach (Component component in _components)
            component.End();
        Stage = null;
    }
}
