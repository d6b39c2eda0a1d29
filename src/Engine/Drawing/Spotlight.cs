namespace Solvira.Engine;

/// <summary>A dark layer with a hole through which one sees, and touches, what lies behind it.</summary>
public sealed class Spotlight : Graphic
{
    private readonly SKRoundRect _hole = new();

    /// <summary>The middle of the hole in the node's own space.</summary>
    public Vector2 Center { get; set => Set(ref field, value); }

    /// <summary>Width and height of the hole; nothing is cut out while one of them is 0.</summary>
    public Vector2 HoleSize { get; set => Set(ref field, value); }

    /// <summary>How round the hole's corners are. Half its size makes a circle.</summary>
    public float Radius { get; set => Set(ref field, value); } = float.MaxValue;

    /// <summary>Puts the hole around another node.</summary>
    public void Surround(Node target, float margin = 0)
    {
        Vector2[] corners = target.WorldCorners;
        Vector2 low = Node.ToLocal(corners[0]);
        Vector2 high = Node.ToLocal(corners[2]);
        Center = (low + high) / 2;
        HoleSize = Vector2.Abs(high - low) + new Vector2(2 * margin);
    }

    public override bool Covers(Vector2 local) => base.Covers(local) && !(HasHole && InHole(local - Center));

    protected internal override void Draw(Painter painter)
    {
        SKCanvas canvas = painter.Canvas;
        int state = canvas.Save();
        if (HasHole)
        {
            Vector2 middle = Center + Node.Pivot * painter.Size;
            Vector2 corner = new Vector2(middle.X, painter.Size.Y - middle.Y) - HoleSize / 2;
            _hole.SetRect(SKRect.Create(corner.X, corner.Y, HoleSize.X, HoleSize.Y), Corner, Corner);
            canvas.ClipRoundRect(_hole, SKClipOperation.Difference, true);
        }

        canvas.DrawRect(painter.Rectangle, painter.Fill(Color));
        canvas.RestoreToCount(state);
    }

    private bool HasHole => HoleSize.X > 0 && HoleSize.Y > 0;

    private float Corner => MathF.Min(Radius, MathF.Min(HoleSize.X, HoleSize.Y) / 2);

    /// <summary>Measures how far the point lies outside of the hole's corners.</summary>
    private bool InHole(Vector2 fromCenter)
    {
        Vector2 beyond = Vector2.Abs(fromCenter) - HoleSize / 2 + new Vector2(Corner);
        return beyond.X <= Corner && beyond.Y <= Corner && Vector2.Max(beyond, Vector2.Zero).Length() <= Corner;
    }
}
