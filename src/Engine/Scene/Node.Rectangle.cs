namespace Solvira.Engine;

/// <summary>The node's rectangle: where it lies, how large it is, and what lies at a point.</summary>
public sealed partial class Node
{
    /// <summary>Anchors, pivot, position and size in one.</summary>
    public Place Place
    {
        get => new(AnchorMin, AnchorMax, Pivot, Position, SizeDelta);
        set => (AnchorMin, AnchorMax, Pivot, Position, SizeDelta) = value;
    }

    public Vector2 AnchorMin { get; set => Resize(ref field, value); }

    public Vector2 AnchorMax { get; set => Resize(ref field, value); }

    /// <summary>The point of the rectangle that is positioned, scaled and turned around.</summary>
    public Vector2 Pivot { get; set => Set(ref field, value); }

    /// <summary>Another point to scale and turn around, as a share of the sides. A thing at an edge swells around its middle.</summary>
    public Vector2? Center { get; set => Set(ref field, value); }

    /// <summary>How far the pivot lies from the anchors.</summary>
    public Vector2 Position { get; set => Set(ref field, value); }

    /// <summary>How much larger the rectangle is than the area between its anchors.</summary>
    public Vector2 SizeDelta { get; set => Resize(ref field, value); }

    public Vector2 Scale { get; set => Set(ref field, value); } = Vector2.One;

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get; set => Set(ref field, value); }

    /// <summary>Width and height. Always true, also in the middle of a change.</summary>
    public Vector2 Size => AnchorMin == AnchorMax ? SizeDelta : SizeIn(ParentSize);

    public float Width => Size.X;

    public float Height => Size.Y;

    /// <summary>The lower left corner's distance from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => Position - SizeDelta * Pivot;
        set
        {
            Vector2 max = OffsetMax;
            SizeDelta = max - value;
            Position = value + SizeDelta * Pivot;
        }
    }

    /// <summary>The upper right corner's distance from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => Position + SizeDelta * (Vector2.One - Pivot);
        set
        {
            Vector2 min = OffsetMin;
            SizeDelta = value - min;
            Position = min + SizeDelta * Pivot;
        }
    }

    /// <summary>Sets the width whatever the anchors are.</summary>
    public void SetWidth(float width) =>
        SizeDelta = new(width - Area.Size.X * (AnchorMax.X - AnchorMin.X), SizeDelta.Y);

    /// <summary>Sets the height whatever the anchors are.</summary>
    public void SetHeight(float height) =>
        SizeDelta = new(SizeDelta.X, height - Area.Size.Y * (AnchorMax.Y - AnchorMin.Y));

    /// <summary>From this node's own space (the pivot is its origin) to its parent's.</summary>
    public Matrix3x2 Transform
    {
        get
        {
            Slot area = Area;
            Vector2 parentPivot = Parent == null ? Vector2.Zero : Parent.Pivot * Parent.Size;
            Vector2 origin = area.Corner + (AnchorMin + (AnchorMax - AnchorMin) * Pivot) * area.Size + Position - parentPivot;
            Matrix3x2 matrix = Matrix3x2.CreateScale(Scale);
            if (Rotation != 0)
                matrix *= Matrix3x2.CreateRotation(Rotation * MathF.PI / 180);
            Vector2 center = (Center - Pivot) * Size ?? Vector2.Zero;
            matrix.Translation = origin + center - Vector2.TransformNormal(center, matrix);
            return matrix;
        }
    }

    /// <summary>From this node's own space to the stage's, whose origin is the canvas's lower left corner.</summary>
    public Matrix3x2 WorldTransform
    {
        get
        {
            Matrix3x2 matrix = Transform;
            for (Node? parent = Parent; parent != null; parent = parent.Parent)
                matrix *= parent.Transform;
            return matrix;
        }
    }

    /// <summary>Where the pivot lies on the stage.</summary>
    public Vector2 WorldPosition
    {
        get => ToWorld(Vector2.Zero);
        set
        {
            Vector2 wanted = Parent?.ToLocal(value) ?? value;
            Position += wanted - Transform.Translation;
        }
    }

    /// <summary>The middle of the rectangle on the stage.</summary>
    public Vector2 WorldCenter => ToWorld((new Vector2(.5f) - Pivot) * Size);

    /// <summary>The four corners on the stage: lower left, upper left, upper right, lower right.</summary>
    public Vector2[] WorldCorners
    {
        get
        {
            Vector2 min = -Pivot * Size;
            Vector2 max = min + Size;
            return [ToWorld(min), ToWorld(new(min.X, max.Y)), ToWorld(max), ToWorld(new(max.X, min.Y))];
        }
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, WorldTransform);

    /// <summary>A point of the stage in this node's own space. A node scaled to nothing has no such point and answers NaN.</summary>
    public Vector2 ToLocal(Vector2 world) =>
        Matrix3x2.Invert(WorldTransform, out Matrix3x2 inverse) ? Vector2.Transform(world, inverse) : new(float.NaN);

    /// <summary>Whether a point of the stage lies in the rectangle.</summary>
    public bool Contains(Vector2 world) => ContainsLocal(ToLocal(world));

    /// <summary>Whether a point of this node's own space lies in the rectangle.</summary>
    public bool ContainsLocal(Vector2 local)
    {
        Vector2 corner = local + Pivot * Size;
        return corner.X >= 0 && corner.Y >= 0 && corner.X < Size.X && corner.Y < Size.Y;
    }

    /// <summary>The size for a size of the parent, which matters only where no group gave the node a slot.</summary>
    internal Vector2 SizeIn(Vector2 parent) => (_slot?.Size ?? parent) * (AnchorMax - AnchorMin) + SizeDelta;

    private Vector2 ParentSize => Parent?.Size ?? Vector2.Zero;

    /// <summary>What the anchors refer to: the slot that a group gave, else the whole parent.</summary>
    private Slot Area => _slot ?? new Slot(Vector2.Zero, ParentSize);

    /// <summary>Changes what decides where things lie, and asks for a new layout when it differs.</summary>
    private void Resize(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        MarkLayout();
    }

    /// <summary>Changes what matters to the picture alone, and asks for a new one when it differs.</summary>
    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Invalidate();
    }
}
