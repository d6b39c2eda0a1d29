using Solvira.Studio.Painting;
using Solvira.Studio.Places.Props;
using static Solvira.Studio.Painting.Shapes;

namespace Solvira.Studio.Places;

/// <summary>
/// Where a place is drawn, in plain daylight colours. Every solid shape also leaves its distance and how much it shines
/// by itself and mirrors; <see cref="Darkroom"/> lights the finished drawing with them.
/// </summary>
internal sealed class Stage : IDisposable
{
    private readonly SKSurface _colors, _facts;
    private Nearness _nearness = Nearness.At(5);
    private float _glow, _gloss;

    public Stage(Camera camera, Hour hour, int level)
    {
        Camera = camera;
        Hour = hour;
        Level = level;
        _colors = SKSurface.Create(new SKImageInfo(camera.Width, Camera.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        _facts = SKSurface.Create(new SKImageInfo(camera.Width, Camera.Height, SKColorType.RgbaF16, SKAlphaType.Premul));
        _facts.Canvas.Clear(new SKColorF(0, .02f, 0, 1));
    }

    public Camera Camera { get; }

    public Hour Hour { get; }

    /// <summary>How far the place is rebuilt, from 1.</summary>
    public int Level { get; }

    /// <summary>The walls that everything stands between, unless the place is open.</summary>
    public Room Room { get; set; } = Room.Usual;

    /// <summary>Drawings of things, and who paints them.</summary>
    public required ThingPainter Things { get; init; }

    /// <inheritdoc cref="Things"/>
    public required IReadOnlyDictionary<string, Sketch> Drawings { get; init; }

    /// <summary>Whatever gives light brings its own.</summary>
    public List<Lamp> Lamps { get; } = [];

    /// <summary>Light that comes in from the sky.</summary>
    public List<Lamp> Daylight { get; } = [];

    /// <summary>Where no grass grows.</summary>
    public Func<float, float, bool> IsTrodden { get; set; } = (_, _) => false;

    /// <summary>Where sunlight travels to.</summary>
    public required Vector3 SunWay { get; init; }

    /// <summary>How much sunlight reaches a point.</summary>
    public Func<Vector3, float> Sunlight { get; set; } = _ => 0;

    /// <summary>The distance of what glossy ground mirrors.</summary>
    public float MirroredDistance { get; set; } = 6;

    public SKCanvas Canvas => _colors.Canvas;

    public SKImage Colors => _colors.Snapshot();

    public SKImage Facts => _facts.Snapshot();

    public void Dispose()
    {
        _colors.Dispose();
        _facts.Dispose();
    }

    // ---- planes

    /// <summary>Draws on any plane, in centimetres, wherever one was drawing before.</summary>
    public void On(Vector3 origin, Vector3 right, Vector3 down, Action draw)
    {
        Nearness before = _nearness;
        _nearness = Camera.NearnessOf(origin, right * .01f, down * .01f);
        SKMatrix plane = Camera.Plane(origin, right, down);
        Canvas.Save();
        Canvas.SetMatrix(in plane);
        draw();
        Canvas.Restore();
        _nearness = before;
    }

    /// <summary>Facing the viewer, standing at a point: the foot of the thing is 0,0, up is negative.</summary>
    public void Stand(float x, float y, float z, Action draw) => On(new(x, y, z), Vector3.UnitX, -Vector3.UnitY, draw);

    /// <summary>On the ground or at a height above it: x to the right, y away from the viewer.</summary>
    public void Floor(float height, Action draw) => On(new(0, height, .01f), Vector3.UnitX, Vector3.UnitZ, draw);

    /// <summary>On a wall to the left or right: x away from the viewer, up is negative.</summary>
    public void Side(float x, Action draw) => On(new(x, 0, .01f), Vector3.UnitZ, -Vector3.UnitY, draw);

    /// <summary>Lying around a point: x to the right, y toward the viewer.</summary>
    public void Lie(float x, float y, float z, Action draw) => On(new(x, y, z), Vector3.UnitX, -Vector3.UnitZ, draw);

    /// <summary>A flat layer far away, drawn in pixels from the middle of the horizon.</summary>
    public void Layer(float distance, Action draw)
    {
        Nearness before = _nearness;
        _nearness = Nearness.At(distance);
        Canvas.Save();
        Canvas.ResetMatrix();
        Canvas.Translate(Camera.Middle, Camera.Horizon);
        draw();
        Canvas.Restore();
        _nearness = before;
    }

    /// <summary>A box with the faces that one can see; each may carry a drawing of its own.</summary>
    public void Block(Box3 box, SKColor color, Action? front = null, Action? side = null, Action? top = null)
    {
        var (left, right, low, high, near, far) = box;
        float width = (right - left) * 100, height = (high - low) * 100, depth = (far - near) * 100;
        if (high < Camera.Eye)
        {
            On(new(left, high, near), Vector3.UnitX, Vector3.UnitZ, () =>
            {
                Fill(Box(0, 0, width, depth), color.Tone(.22f));
                top?.Invoke();
            });
        }

        if (low > Camera.Eye)
            On(new(left, low, near), Vector3.UnitX, Vector3.UnitZ, () => Fill(Box(0, 0, width, depth), color.Tone(-.35f)));
        if (left > 0 || right < 0)
        {
            bool isLit = left > 0;
            On(new(isLit ? left : right, low, near), Vector3.UnitZ, -Vector3.UnitY, () =>
            {
                Fill(Box(0, -height, depth, height), Ink.Down(-height, 0, color.Tone(isLit ? .02f : -.12f), color.Tone(isLit ? -.16f : -.28f)));
                side?.Invoke();
            });
        }

        On(new(left, low, near), Vector3.UnitX, -Vector3.UnitY, () =>
        {
            Fill(Box(0, -height, width, height), Ink.Down(-height, 0, color.Tone(-.04f), color.Tone(-.2f)));
            front?.Invoke();
        });
    }

    // ---- paint

    /// <summary>A solid shape.</summary>
    public void Fill(SKPath shape, Ink ink)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = ink.Color, Shader = ink.Shader };
        Canvas.DrawPath(shape, paint);
        using SKPath seen = Seen(shape);
        using SKPaint note = Note();
        _facts.Canvas.DrawPath(seen, note);
    }

    /// <summary>Shade, light or texture laid over what is there.</summary>
    public void Over(SKPath shape, Ink ink, float blur = 0)
    {
        using SKMaskFilter? soft = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        using var paint = new SKPaint { IsAntialias = true, Color = ink.Color, Shader = ink.Shader, MaskFilter = soft };
        Canvas.DrawPath(shape, paint);
    }

    /// <summary>A solid line, like a rope or a twig.</summary>
    public void Line(SKPath way, Ink ink, float width)
    {
        using SKPaint pen = Pen(width);
        using SKPath? outline = pen.GetFillPath(way);
        if (outline != null)
            Fill(outline, ink);
    }

    public void Line(float x0, float y0, float x1, float y1, Ink ink, float width) => Line(Polygon(x0, y0, x1, y1), ink, width);

    /// <summary>A line drawn over what is there.</summary>
    public void Mark(SKPath way, Ink ink, float width)
    {
        using SKPaint pen = Pen(width);
        pen.Color = ink.Color;
        pen.Shader = ink.Shader;
        Canvas.DrawPath(way, pen);
    }

    /// <summary>A painted thing, as a flat picture in centimetres.</summary>
    public void Picture(SKImage picture, SKRect place)
    {
        Canvas.DrawImage(picture, place, Pictures.Smooth);
        SKMatrix view = Canvas.TotalMatrix;
        SKCanvas facts = _facts.Canvas;
        facts.SaveLayer();
        facts.SetMatrix(in view);
        facts.DrawImage(picture, place, Pictures.Smooth);
        facts.ResetMatrix();
        using SKPaint note = Note();
        note.BlendMode = SKBlendMode.SrcIn;
        facts.DrawPaint(note);
        facts.Restore();
    }

    /// <summary>What is drawn ends at the edge of the shape.</summary>
    public void Inside(SKPath shape, Action draw)
    {
        Canvas.Save();
        Canvas.ClipPath(shape, SKClipOperation.Intersect, true);
        using SKPath seen = Seen(shape);
        _facts.Canvas.Save();
        _facts.Canvas.ClipPath(seen, SKClipOperation.Intersect, true);
        draw();
        _facts.Canvas.Restore();
        Canvas.Restore();
    }

    public void At(float x, float y, float scale, Action draw, float degrees = 0)
    {
        Canvas.Save();
        Canvas.Translate(x, y);
        Canvas.RotateDegrees(degrees);
        Canvas.Scale(scale);
        draw();
        Canvas.Restore();
    }

    /// <summary>What is drawn really stands nearer, so that it shades what lies behind it.</summary>
    public void Forward(float metres, Action draw)
    {
        Nearness before = _nearness;
        _nearness = Nearness.At(1 / before.Start - metres);
        draw();
        _nearness = before;
    }

    /// <summary>What is drawn shines by itself: 1 like the world outside a window, 2 like a lamp.</summary>
    public void Glowing(float glow, Action draw)
    {
        float before = _glow;
        _glow = glow;
        draw();
        _glow = before;
    }

    /// <summary>What is drawn mirrors, from 0 to 1.</summary>
    public void Glossy(float gloss, Action draw)
    {
        float before = _gloss;
        _gloss = gloss;
        draw();
        _gloss = before;
    }

    private static SKPaint Pen(float width) =>
        new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };

    private SKPath Seen(SKPath shape)
    {
        SKMatrix view = Canvas.TotalMatrix;
        var seen = new SKPath();
        shape.Transform(in view, seen);
        return seen;
    }

    /// <summary>Writes down glow, nearness and gloss as if they were red, green and blue.</summary>
    private SKPaint Note()
    {
        var slope = new Vector2(_nearness.Right, _nearness.Down);
        if (slope == Vector2.Zero)
            return new() { IsAntialias = true, ColorF = Fact(_nearness.Start) };

        // A plane's nearness changes evenly over the picture, like a gradient from where it is 0 to where it is 1.
        Vector2 step = slope / slope.LengthSquared();
        Vector2 far = -_nearness.Start * step, near = far + step;
        using SKShader shader = SKShader.CreateLinearGradient(new(far.X, far.Y), new(near.X, near.Y), [Fact(0), Fact(1)], null, null, SKShaderTileMode.Clamp);
        return new() { IsAntialias = true, Shader = shader };
    }

    /// <summary>A glow of 2 is the most there is.</summary>
    private SKColorF Fact(float nearness) => new(_glow / 2, nearness, _gloss);
}

/// <summary>The space that a box takes, in metres.</summary>
internal readonly record struct Box3(float Left, float Right, float Low, float High, float Near, float Far);
