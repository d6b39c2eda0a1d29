using System.Collections.Concurrent;

namespace Solvira.Studio.Painting;

/// <summary>Paints drawings of things alone, on sheets just as large as they are.</summary>
internal sealed class ThingPainter(IReadOnlyDictionary<string, SKColor> palette, IReadOnlyDictionary<string, Sketch> drawings)
{
    private readonly ConcurrentDictionary<Sketch, SKRect> _places = [];

    /// <summary>How far a drawing reaches, in its own units.</summary>
    public SKRect Measure(Sketch thing) => _places.GetOrAdd(thing, FindEdges);

    /// <summary>A small trial is enough to find the edges. What is too large for it is tried again, smaller.</summary>
    private SKRect FindEdges(Sketch thing)
    {
        const int side = 200;
        const float foot = side * .8f;
        for (float scale = .5f; ; scale /= 3)
        {
            using SKBitmap trial = Pictures.Sheet(side, side);
            using var canvas = new SKCanvas(trial);
            canvas.Translate(side / 2f, foot);
            canvas.Scale(scale);
            Paint(thing, canvas);
            SKRectI box = Pictures.Bounds(trial);
            if (box.Left > 0 && box.Top > 0 && box.Right < side && box.Bottom < side)
                return new((box.Left - side / 2f) / scale, (box.Top - foot) / scale, (box.Right - side / 2f) / scale, (box.Bottom - foot) / scale);
        }
    }

    public void Paint(Sketch thing, SKCanvas canvas) => Paint(thing, new Gouache(canvas));

    public void Paint(Sketch thing, Gouache gouache) =>
        new SketchPainter(gouache, name => palette.TryGetValue(name, out SKColor color) ? color : null, drawings).Paint(thing);

    /// <summary>The thing as a picture with so many pixels to a unit, and the place that it takes, in units.</summary>
    public (SKImage Picture, SKRect Place) Paint(Sketch thing, float scale)
    {
        SKRect place = Measure(thing);
        using SKBitmap sheet = Pictures.Sheet((int)MathF.Ceiling(place.Width * scale), (int)MathF.Ceiling(place.Height * scale));
        using (var canvas = new SKCanvas(sheet))
        {
            canvas.Scale(scale);
            canvas.Translate(-place.Left, -place.Top);
            Paint(thing, canvas);
        }

        return (SKImage.FromBitmap(sheet), place);
    }
}
