namespace Solvira.Engine;

/// <summary>A dark layer with a hole through which one sees, and touches, what lies behind it.</summary>
public sealed class Spotlight : Graphic
{
    private readonly SKRoundRect _hole = new();
    private SKShader? _dusk;
    private (Vector2 Middle, float Radius, float Softness, SKColor Color) _duskOf;

    /// <summary>The middle of the hole in the node's own space.</summary>
    public Vector2 Center { get; set => Set(ref field, value); }

    /// <summary>Width and height of the hole; nothing is cut out while one of them is 0.</summary>
    public Vector2 HoleSize { get; set => Set(ref field, value); }

    /// <summary>How round the hole's corners are. Half its size makes a circle.</summary>
    public float Radius { get; set => Set(ref field, value); } = float.MaxValue;

    /// <summary>How far around a round hole the dark takes to reach its full strength.</summary>
    public float Softness { get; set => Set(ref field, value); }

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
        SKPaint paint = painter.Fill(Color);
        if (HasHole)
        {
            Vector2 middle = Center + Node.Pivot * painter.Size;
            Vector2 corner = new Vector2(middle.X, painter.Size.Y - middle.Y) - HoleSize / 2;
            _hole.SetRect(SKRect.Create(corner.X, corner.Y, HoleSize.X, HoleSize.Y), Corner, Corner);
            canvas.ClipRoundRect(_hole, SKClipOperation.Difference, true);
            if (Softness > 0)
            {
                paint = painter.Fill(SKColors.Black);
                paint.Shader = Dusk(corner + HoleSize / 2);
            }
        }

        canvas.DrawRect(painter.Rectangle, paint);
        canvas.RestoreToCount(state);
    }

    private bool HasHole => HoleSize.X > 0 && HoleSize.Y > 0;

    private float Corner => MathF.Min(Radius, MathF.Min(HoleSize.X, HoleSize.Y) / 2);

    private SKShader Dusk(Vector2 middle)
    {
        var wanted = (middle, Corner, Softness, Color);
        if (_dusk != null && _duskOf == wanted)
            return _dusk;
        _dusk?.Dispose();
        _duskOf = wanted;
        float end = Corner + Softness;
        return _dusk = SKShader.CreateRadialGradient(new(middle.X, middle.Y), end, [Color.WithAlpha(0), Color], [Corner / end, 1], SKShaderTileMode.Clamp);
    }

    /// <summary>Measures how far the point lies outside of the hole's corners.</summary>
    private bool InHole(Vector2 fromCenter)
    {
        Vector2 beyond = Vector2.Abs(fromCenter) - HoleSize / 2 + new Vector2(Corner);
        return beyond.X <= Corner && beyond.Y <= Corner && Vector2.Max(beyond, Vector2.Zero).Length() <= Corner;
    }
}
