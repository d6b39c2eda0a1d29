namespace Solvira.Studio.Painting;

/// <summary>Crisp shapes by name, for what people built. Lengths are in the unit of the plane on which they are drawn.</summary>
internal static class Shapes
{
    /// <summary>A shape written as the path of a vector picture.</summary>
    public static SKPath Svg(string path) => SKPath.ParseSvgPathData(path) ?? throw new FormatException($"\"{path}\" is no path.");

    public static SKPath Box(float x, float y, float width, float height, float corner = 0) =>
        Built(path => path.AddRoundRect(SKRect.Create(x, y, width, height), corner, corner, SKPathDirection.Clockwise));

    public static SKPath Oval(float x, float y, float radiusX, float radiusY) =>
        Built(path => path.AddOval(new SKRect(x - radiusX, y - radiusY, x + radiusX, y + radiusY), SKPathDirection.Clockwise));

    /// <summary>A shape with straight sides; the numbers are x and y in turn.</summary>
    public static SKPath Polygon(params ReadOnlySpan<float> corners)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(corners[0], corners[1]);
        for (int i = 2; i < corners.Length; i += 2)
            path.LineTo(corners[i], corners[i + 1]);
        path.Close();
        return path.Detach();
    }

    /// <summary>A smooth closed shape; the numbers are x and y in turn.</summary>
    public static SKPath Blob(params ReadOnlySpan<float> points)
    {
        var measured = new MeasuredPoint[points.Length / 2];
        for (int i = 0; i < measured.Length; i++)
            measured[i] = (points[2 * i], points[2 * i + 1]);
        return Curves.Shape(measured);
    }

    /// <summary>An opening with a round top, standing on its foot. A rise above 1 makes it steeper than a half circle.</summary>
    public static SKPath Arch(float x, float width, float height, float foot = 0, float rise = 1) => Built(path =>
    {
        float spring = foot - height + width / 2 * rise;
        path.MoveTo(x, foot);
        path.LineTo(x, spring);
        path.ArcTo(width / 2, width / 2 * rise, 0, SKPathArcSize.Small, SKPathDirection.Clockwise, x + width, spring);
        path.LineTo(x + width, foot);
        path.Close();
    });

    public static SKPath Leaf(float x, float y, float length, float width, float degrees)
    {
        SKPath leaf = Built(path =>
        {
            path.MoveTo(0, 0);
            path.CubicTo(length * .25f, -width, length * .7f, -width * .8f, length, 0);
            path.CubicTo(length * .7f, width * .7f, length * .25f, width * .8f, 0, 0);
            path.Close();
        });
        leaf.Transform(SKMatrix.CreateRotationDegrees(degrees).PostConcat(SKMatrix.CreateTranslation(x, y)));
        return leaf;
    }

    private static SKPath Built(Action<SKPathBuilder> draw)
    {
        using var path = new SKPathBuilder();
        draw(path);
        return path.Detach();
    }
}
