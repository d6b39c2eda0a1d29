namespace Solvira.Engine;

/// <summary>How the node finds its size and its place among others when its content changes.</summary>
public sealed partial class Node
{
    private bool _layoutDirty = true;
    private bool _layoutDirtyBelow = true;
    private Vector2 _lastSize = new(float.NaN);
    private Slot? _slot;
    private Content _measured = Content.Unknown;
    private Content _measuredBefore = Content.Unknown;

    /// <summary>Where the group above placed the node, or null outside of a group.</summary>
    internal Slot? Slot
    {
        get => _slot;
        set
        {
            if (_slot == value)
                return;
            _slot = value;
            Invalidate();
        }
    }

    internal bool NeedsLayout => _layoutDirty || _layoutDirtyBelow;

    /// <summary>Asks for a new layout of this node, and of every parent that arranges itself by its content.</summary>
    public void MarkLayout()
    {
        _layoutDirty = true;
        _measured = _measuredBefore = Content.Unknown;
        for (Node? parent = Parent; parent != null; parent = parent.Parent)
        {
            parent._layoutDirty |= parent.Get<ILayoutController>() != null;
            parent._layoutDirtyBelow = true;
            parent._measured = parent._measuredBefore = Content.Unknown;
        }

        Invalidate();
    }

    /// <summary>Arranges this node and everything below it now instead of at the end of the frame.</summary>
    public void RebuildLayout()
    {
        _layoutDirty = true;
        Arrange(Size);
    }

    /// <summary>One pass from parents to children over what changed.</summary>
    internal void Arrange(Vector2 size)
    {
        if (!ActiveInTree || !(NeedsLayout || size != _lastSize))
            return;
        bool arrange = _layoutDirty || size != _lastSize;
        // Cleared first: a controller that changes its own node asks for another pass by doing so.
        _layoutDirty = _layoutDirtyBelow = false;
        if (arrange)
        {
            for (int i = 0; i < _components.Count; i++)
            {
                if (_components[i] is ILayoutController controller && _components[i].IsActive)
                    _components[i].Guard(controller.Arrange);
            }

            size = Size;
        }

        bool resized = size != _lastSize;
        _lastSize = size;
        for (int i = 0; resized && i < _components.Count; i++)
            _components[i].RaiseResized();
        for (int i = 0; (arrange || resized) && i < _components.Count; i++)
        {
            if (_components[i] is ILayoutContent content && _components[i].IsActive)
                _components[i].Guard(content.ArrangeContent);
        }

        for (int i = 0; i < _children.Count; i++)
            _children[i].Arrange(_children[i].SizeIn(size));
    }

    /// <summary>The size that the node's content and its <see cref="LayoutElement"/> ask for.</summary>
    internal Content Measure(float availableWidth)
    {
        // Two widths take turns while groups are nested: first without limit, then the one that was found.
        if (_measured.AvailableWidth == availableWidth)
            return _measured;
        if (_measuredBefore.AvailableWidth == availableWidth)
            return _measuredBefore;

        LayoutElement? element = Get<LayoutElement>();
        float width = MathF.Min(availableWidth, element?.MaxWidth ?? float.PositiveInfinity);
        Vector2 preferred = Vector2.Zero;
        Vector2 smallest = Vector2.Zero;
        for (int i = 0; i < _components.Count; i++)
        {
            if (_components[i] is not ILayoutElement content || !_components[i].Enabled)
                continue;
            preferred = Vector2.Max(preferred, content.PreferredSize(width));
            smallest = Vector2.Max(smallest, content.SmallestSize(width));
        }

        _measuredBefore = _measured;
        _measured = new Content(availableWidth, preferred, smallest);
        element?.Limit(ref _measured);
        return _measured;
    }

    /// <summary>How much room the node needs along one side when a group gives it a slot of the given width.</summary>
    internal Room WantedRoom(int axis, float slotWidth)
    {
        float stretch = (AnchorMax - AnchorMin)[axis];
        bool fits = Get<ContentFitter>()?.Fits(axis) == true;
        if (stretch == 0 && !fits)
            return new Room(SizeDelta[axis], SizeDelta[axis], 0);

        Content content = Measure(WidthIn(slotWidth));
        if (stretch == 0)
            return new Room(axis == 0 ? content.Smallest.X : content.Preferred.Y, content.Preferred[axis], 0);
        // The margins around a stretched node need room as well.
        return new Room(
            (content.Smallest[axis] - SizeDelta[axis]) / stretch,
            (content.Preferred[axis] - SizeDelta[axis]) / stretch,
            Get<LayoutElement>()?.Flexible(axis) ?? 0);
    }

    /// <summary>How wide the node's content may be in a slot of the given width.</summary>
    private float WidthIn(float slotWidth)
    {
        float stretch = AnchorMax.X - AnchorMin.X;
        if (stretch > 0)
            return slotWidth * stretch + SizeDelta.X;
        return Get<ContentFitter>()?.Width == true ? slotWidth : SizeDelta.X;
    }
}

/// <summary>What a node's content asks for when a certain width is available.</summary>
internal readonly record struct Content(float AvailableWidth, Vector2 Preferred, Vector2 Smallest)
{
    /// <summary>No width equals this one's.</summary>
    public static readonly Content Unknown = new(float.NaN, default, default);
}

/// <summary>The room that a node asks of a group along one side, and its share of what is left over.</summary>
internal readonly record struct Room(float Smallest, float Preferred, float Flexible);
