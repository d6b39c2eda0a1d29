namespace Solvira.Engine;

/// <summary>How far each corner of a panel is rounded or cut.</summary>
public readonly record struct Corners(float TopLeft, float TopRight, float BottomRight, float BottomLeft)
{
    internal float Largest => MathF.Max(MathF.Max(TopLeft, TopRight), MathF.Max(BottomRight, BottomLeft));

    public static Corners Top(float size) => new(size, size, 0, 0);

    public static Corners Bottom(float size) => new(0, 0, size, size);

    public static implicit operator Corners(float all) => new(all, all, all, all);
}

/// <summary>A rectangle with rounded or cut corners.</summary>
public sealed class Panel : Surface
{
    public Corners Radius { get; set => Reshape(ref field, value); }

    /// <summary>Corners that are cut off straight, like a luggage tag's.</summary>
    public Corners Cut { get; set => Reshape(ref field, value); }

    protected override object Form => (Radius, Cut);

    protected override float Corner => MathF.Max(Radius.Largest, Cut.Largest);

    protected override void Outline(SKPathBuilder path, Vector2 size)
    {
        var area = new SKRect(0, 0, size.X, size.Y);
        if (Cut == default && Radius == default)
        {
            path.AddRect(area);
            return;
        }

        float longest = MathF.Min(area.Width, area.Height) / 2;
        Turn(path, area.Left, area.Top, 0, 1, Radius.TopLeft, Cut.TopLeft, longest, true);
        Turn(path, area.Right, area.Top, -1, 0, Radius.TopRight, Cut.TopRight, longest, false);
        Turn(path, area.Right, area.Bottom, 0, -1, Radius.BottomRight, Cut.BottomRight, longest, false);
        Turn(path, area.Left, area.Bottom, 1, 0, Radius.BottomLeft, Cut.BottomLeft, longest, false);
        path.Close();
    }

    /// <summary>Goes clockwise around a corner, which is entered from the side that the direction names.</summary>
    private static void Turn(SKPathBuilder path, float x, float y, float fromX, float fromY, float radius, float cut, float longest, bool first)
    {
        float size = MathF.Min(cut > 0 ? cut : radius, longest);
        var start = new SKPoint(x + fromX * size, y + fromY * size);
        // The way out is the way in, turned by a quarter.
        var end = new SKPoint(x + fromY * size, y - fromX * size);
        if (first)
            path.MoveTo(start);
        else
            path.LineTo(start);
        if (size == 0)
            return;
        if (cut > 0)
            path.LineTo(end);
        else
            path.ConicTo(new SKPoint(x, y), end, MathF.Sqrt(.5f));
    }
}
