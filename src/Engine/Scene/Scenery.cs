namespace Solvira.Engine;

/// <summary>
/// What lies behind everything that moves, kept as one picture. Without a graphics card copying it costs a tenth of
/// painting it anew, and whatever moves in front of a full screen costs little more than itself.
/// </summary>
internal sealed class Scenery
{
    /// <summary>What was the same in so many pictures is likely to stay.</summary>
    private const int Patience = 4;

    /// <summary>Seconds. Sprites that are not painted for longer are forgotten, and these are still seen.</summary>
    private const double Longest = 10;

    private SKSurface? _surface;
    private SKSizeI _size;
    private SKMatrix _screen;
    private int _painted;
    private double _begun;

    /// <summary>Paints what rests at the back, and answers how many of the roots that are.</summary>
    public int Draw(Painter painter, IReadOnlyList<Node> roots, int picture, double time)
    {
        SKCanvas canvas = painter.Canvas;
        int resting = 0;
        while (canvas.Context == null && resting < roots.Count && Rests(roots[resting], picture))
            resting++;
        if (resting < _painted || time - _begun > Longest || canvas.TotalMatrix != _screen)
            Forget();
        if (resting == 0 || canvas.IsClipEmpty)
            return 0;

        if (_painted < resting)
            Paint(painter, roots, resting, time);
        int state = canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawSurface(_surface, 0, 0);
        canvas.RestoreToCount(state);
        return resting;
    }

    public void Forget() => _painted = 0;

    /// <summary>What a parent does to its place or its light changes a root too.</summary>
    private static bool Rests(Node root, int picture)
    {
        for (Node? node = root; node != null; node = node.Parent)
        {
            if (node.IsSortedRoot && picture - node.LastChange <= Patience)
                return false;
        }

        return true;
    }

    private void Paint(Painter painter, IReadOnlyList<Node> roots, int resting, double time)
    {
        SKCanvas screen = painter.Canvas;
        if (_painted == 0)
            Begin(screen.TotalMatrix, roots[0].Stage!.Everything, time);
        painter.Canvas = _surface!.Canvas;
        for (; _painted < resting; _painted++)
            roots[_painted].DrawSorted(painter);
        painter.Canvas = screen;
    }

    private void Begin(SKMatrix screen, SKRect stage, double time)
    {
        (_screen, _begun) = (screen, time);
        SKRectI bounds = SKRectI.Ceiling(screen.MapRect(stage), true);
        var size = new SKSizeI(bounds.Right, bounds.Bottom);
        if (_surface == null || size != _size)
        {
            _surface?.Dispose();
            _surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
            _size = size;
        }

        _surface.Canvas.Clear(Window.Backdrop);
        _surface.Canvas.SetMatrix(_screen);
    }
}
