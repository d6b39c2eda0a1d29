namespace Solvira.Engine;

/// <summary>A line through points of the world, from one width and colour to another.</summary>
public sealed class WorldLine : Component
{
    private Vector2[] _points = [];

    /// <summary>The points from the start to the end. Change them and call <see cref="Component.Invalidate"/>.</summary>
    public Span<Vector2> Points => _points;

    public int Count
    {
        get => _points.Length;
        set => Array.Resize(ref _points, value);
    }

    public float StartWidth { get; set; } = 1;

    public float EndWidth { get; set; } = 1;

    public SKColor StartColor { get; set; } = SKColors.White;

    public SKColor EndColor { get; set; } = SKColors.White;

    protected internal override void Draw(Painter painter)
    {
        SKCanvas canvas = painter.Canvas;
        int state = canvas.Save();
        if (WorldSpace.Enter(painter, Node, WorldSpace.From(Node)))
        {
            for (int i = 1; i < _points.Length; i++)
            {
                float share = (i - .5f) / (_points.Length - 1);
                SKPaint paint = painter.Stroke(StartColor.Mix(EndColor, share), float.Lerp(StartWidth, EndWidth, share));
                paint.StrokeCap = SKStrokeCap.Round;
                canvas.DrawLine(_points[i - 1].X, -_points[i - 1].Y, _points[i].X, -_points[i].Y, paint);
                paint.StrokeCap = SKStrokeCap.Butt;
            }
        }

        canvas.RestoreToCount(state);
    }
}
