namespace Solvira.Engine;

/// <summary>How the node is painted, and whether touches reach it.</summary>
public sealed partial class Node
{
    /// <summary>How far shadows and glows may reach beyond a rectangle.</summary>
    private const float Bleed = 64;

    private int _drawers;

    /// <summary>Fades the node and everything below it as one picture.</summary>
    public float Alpha { get; set => Set(ref field, value); } = 1;

    /// <summary>Off: controls below stop reacting, but still keep touches from what lies behind.</summary>
    public bool Interactable
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            RefreshControls();
        }
    } = true;

    /// <summary>On: touches pass through the node and everything below it, as if it were not there.</summary>
    public bool LetsTouchesThrough { get; set; }

    /// <summary>Whether controls here react: neither this node nor a parent is switched off.</summary>
    public bool InteractableInTree
    {
        get
        {
            for (Node? node = this; node != null; node = node.Parent)
            {
                if (!node.Interactable)
                    return false;
            }

            return true;
        }
    }

    /// <summary>On: a child that lies out of sight has nothing in sight either, and is not drawn.</summary>
    internal bool KeepsChildrenNear { get; set; }

    /// <summary>Whether drawing begins here: see <see cref="Stage.SortedRoots"/>.</summary>
    internal bool IsSortedRoot { get; set; }

    /// <summary>The picture before which something changed that is drawn from here.</summary>
    internal int LastChange { get; private set; }

    /// <summary>Fades the node beside <see cref="Alpha"/>, so that a control can look switched off whatever moves the other.</summary>
    internal float Dim { get; set => Set(ref field, value); } = 1;

    internal bool LetsTouchesThroughInTree
    {
        get
        {
            for (Node? node = this; node != null; node = node.Parent)
            {
                if (node.LetsTouchesThrough)
                    return true;
            }

            return false;
        }
    }

    /// <summary>Asks for a new picture of the stage.</summary>
    public void Invalidate()
    {
        Stage?.NeedsDraw = true;
        MarkRoot();
    }

    /// <summary>Asks for a new picture of an area that is given as in painting, from the node's upper left corner.</summary>
    public void Invalidate(SKRect area)
    {
        Stage?.Redraw(ToStage(area));
        MarkRoot();
    }

    internal void Forget(Component component)
    {
        _components.Remove(component);
        if (component.Draws)
            _drawers--;
        MarkLayout();
    }

    /// <summary>Finds the nodes that take touches at a point of the parent's space, from front to back.</summary>
    internal void Hit(Vector2 point, List<Node> found, bool onlyFirst, bool sorted = false)
    {
        if (!ActiveInTree || LetsTouchesThrough || (!sorted && Get<Canvas>() is { IsSorted: true }) || !Matrix3x2.Invert(Transform, out Matrix3x2 inverse))
            return;
        Vector2 local = Vector2.Transform(point, inverse);
        bool covered = false;
        foreach (Component component in _components)
        {
            if (!component.IsActive)
                continue;
            if (component.ClipsChildren && !ContainsLocal(local))
                return;
            covered |= component is IHitArea area && area.Covers(local);
        }

        for (int i = _children.Count - 1; i >= 0; i--)
        {
            _children[i].Hit(local, found, onlyFirst);
            if (onlyFirst && found.Count > 0)
                return;
        }

        if (covered)
            found.Add(this);
    }

    /// <summary>Paints the node onto a canvas whose origin is the parent's upper left corner.</summary>
    internal void Draw(Painter painter, Vector2 parentSize, float opacity, bool sorted = false)
    {
        if (!ActiveInTree || (!sorted && Get<Canvas>() is { IsSorted: true }))
            return;
        opacity *= Alpha * Dim;
        if (opacity <= .002f || Scale.X == 0 || Scale.Y == 0)
            return;

        Vector2 size = SizeIn(parentSize);
        SKCanvas canvas = painter.Canvas;
        int state = canvas.Save();
        SKMatrix matrix = PaintTransform(parentSize, size);
        canvas.Concat(in matrix);
        DrawHere(painter, size, opacity);
        canvas.RestoreToCount(state);
    }

    /// <summary>Paints a sorted node where it stands, apart from its parents.</summary>
    internal void DrawSorted(Painter painter)
    {
        SKCanvas canvas = painter.Canvas;
        int state = canvas.Save();
        float opacity = EnterPaintSpace(canvas, Parent);
        Draw(painter, Parent?.Size ?? Size, opacity, true);
        canvas.RestoreToCount(state);
    }

    private static float EnterPaintSpace(SKCanvas canvas, Node? node)
    {
        if (node == null)
            return 1;
        float opacity = EnterPaintSpace(canvas, node.Parent);
        SKMatrix matrix = node.PaintTransform(node.Parent?.Size ?? node.Size, node.Size);
        canvas.Concat(in matrix);
        return opacity * node.Alpha * node.Dim;
    }

    private void MarkRoot()
    {
        if (Stage is not { } stage)
            return;
        Node root = this;
        while (root is { IsSortedRoot: false, Parent: { } parent })
            root = parent;
        root.LastChange = stage.Pictures;
    }

    /// <summary>The area of the stage that holds an area of this node's paint space.</summary>
    private SKRect ToStage(SKRect area)
    {
        for (Node? node = this; node != null; node = node.Parent)
            area = node.PaintTransform(node.Parent?.Size ?? node.Size, node.Size).MapRect(area);
        return area;
    }

    /// <summary>From this node's paint space (origin upper left, down is positive) to its parent's.</summary>
    private SKMatrix PaintTransform(Vector2 parentSize, Vector2 size)
    {
        Slot area = _slot ?? new Slot(Vector2.Zero, parentSize);
        float x = area.Corner.X + (AnchorMin.X + (AnchorMax.X - AnchorMin.X) * Pivot.X) * area.Size.X + Position.X;
        float y = parentSize.Y - area.Corner.Y - (AnchorMin.Y + (AnchorMax.Y - AnchorMin.Y) * Pivot.Y) * area.Size.Y - Position.Y;
        Vector2 center = Center ?? Pivot;
        float centerX = center.X * size.X;
        float centerY = (1 - center.Y) * size.Y;
        x += centerX - Pivot.X * size.X;
        y += centerY - (1 - Pivot.Y) * size.Y;
        if (Rotation == 0)
            return new SKMatrix(Scale.X, 0, x - centerX * Scale.X, 0, Scale.Y, y - centerY * Scale.Y, 0, 0, 1);

        (float sin, float cos) = MathF.SinCos(-Rotation * MathF.PI / 180);
        float a = cos * Scale.X, b = -sin * Scale.Y, c = sin * Scale.X, d = cos * Scale.Y;
        return new SKMatrix(a, b, x - a * centerX - b * centerY, c, d, y - c * centerX - d * centerY, 0, 0, 1);
    }

    private void DrawHere(Painter painter, Vector2 size, float opacity)
    {
        // One picture alone fades by its own paint; several would show through each other.
        bool layer = opacity < 1 && _drawers + _children.Count > 1;
        if (layer)
            painter.Canvas.SaveLayer(painter.Fade(opacity));
        DrawContent(painter, size, layer ? 1 : opacity);
    }

    private void DrawContent(Painter painter, Vector2 size, float opacity)
    {
        bool clips = false;
        for (int i = 0; i < _components.Count; i++)
        {
            Component component = _components[i];
            if (!component.IsActive)
                continue;
            clips |= component.ClipsChildren;
            if (!component.Draws)
                continue;
            painter.Enter(size, opacity);
            component.Paint(painter);
        }

        if (_children.Count == 0)
            return;
        if (clips)
            ClipChildren(painter, size, false);
        for (int i = 0; i < _children.Count; i++)
        {
            Node child = _children[i];
            // What a group placed stays near its slot: a long list costs no more than its visible rows.
            if (!(clips || KeepsChildrenNear || child._slot != null) || child.MayBeSeen(painter.Canvas, size))
                child.Draw(painter, size, opacity);
        }

        if (clips)
            ClipChildren(painter, size, true);
    }

    private void ClipChildren(Painter painter, Vector2 size, bool end)
    {
        foreach (Component component in _components)
        {
            if (!component.IsActive || !component.ClipsChildren)
                continue;
            painter.Enter(size, 1);
            if (end)
                component.EndClip(painter);
            else
                component.ClipCanvas(painter);
        }
    }

    private bool MayBeSeen(SKCanvas canvas, Vector2 parentSize)
    {
        Vector2 size = SizeIn(parentSize);
        SKRect bounds = PaintTransform(parentSize, size).MapRect(new SKRect(-Bleed, -Bleed, size.X + Bleed, size.Y + Bleed));
        return !canvas.QuickReject(bounds);
    }

    private void RefreshControls()
    {
        for (int i = 0; i < _components.Count; i++)
            (_components[i] as Control)?.ReactionChanged();
        for (int i = 0; i < _children.Count; i++)
            _children[i].RefreshControls();
    }
}
