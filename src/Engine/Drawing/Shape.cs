using System.Collections.Concurrent;

namespace Solvira.Engine;

/// <summary>A vector drawing in one colour, sharp at any size: an icon, a string, a torn edge.</summary>
/// <param name="path">The drawing in the path language of SVG.</param>
public sealed class Shape(string path) : Surface
{
    private static readonly ConcurrentDictionary<string, SKPath> Parsed = new();

    public string Path { get; set => Reshape(ref field, value); } = path;

    /// <summary>The part of the drawing that fits into the node, in its own proportions. Left out, all that is drawn.</summary>
    public SKRect? View { get; set => Reshape(ref field, value); }

    /// <summary>How thick a pen draws along the path, in units of the drawing; 0 fills it instead.</summary>
    public float Pen { get; set => Reshape(ref field, value); }

    protected override object Form => (Path, View, Pen);

    protected override float Corner => float.PositiveInfinity;

    protected override void Outline(SKPathBuilder path, Vector2 size)
    {
        SKPath drawing = Parsed.GetOrAdd(Path, static data => SKPath.ParseSvgPathData(data) ?? throw new FormatException($"This is no path: {data}"));
        SKPath? drawn = null;
        if (Pen > 0)
        {
            using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = Pen, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
            drawn = pen.GetFillPath(drawing);
        }

        SKRect view = View ?? (drawn ?? drawing).TightBounds;
        float scale = MathF.Min(size.X / view.Width, size.Y / view.Height);
        var fit = new SKMatrix(scale, 0, size.X / 2 - view.MidX * scale, 0, scale, size.Y / 2 - view.MidY * scale, 0, 0, 1);
        path.AddPath(drawn ?? drawing, in fit);
        drawn?.Dispose();
    }
}
