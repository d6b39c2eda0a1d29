using System.Globalization;

namespace Solvira.Studio.Painting;

/// <summary>One measured point of a drawing. A corner keeps its angle; the radius counts where a line is swept.</summary>
internal readonly record struct MeasuredPoint(float X, float Y, float Radius = 0, bool IsCorner = false)
{
    /// <summary>The second radius of an oval, which one point alone describes.</summary>
    public float RadiusY { get; init; }

    /// <summary>By how many degrees an oval is turned.</summary>
    public float Turn { get; init; }

    public bool IsOval => RadiusY > 0;

    public SKPoint Place => new(X, Y);

    public static implicit operator MeasuredPoint((float X, float Y) point) => new(point.X, point.Y);

    public static implicit operator MeasuredPoint((float X, float Y, float Radius) point) => new(point.X, point.Y, point.Radius);

    /// <summary>A point at which the outline keeps an angle.</summary>
    public static MeasuredPoint Corner(float x, float y, float radius = 0) => new(x, y, radius, true);

    public MeasuredPoint At(SKPoint place) => this with { X = place.X, Y = place.Y };

    /// <summary>
    /// Reads <c>x,y x,y! x,y,radius</c>: numbers of a point are parted by commas, "!" makes a corner. An oval is
    /// <c>x,y,radius,radius,turn</c>.
    /// </summary>
    public static MeasuredPoint[] Read(string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var points = new MeasuredPoint[words.Length];
        for (int i = 0; i < words.Length; i++)
        {
            bool corner = words[i][^1] == '!';
            string[] numbers = words[i].TrimEnd('!').Split(',');
            points[i] = new(Number(0), Number(1), Number(2), corner) { RadiusY = Number(3), Turn = Number(4) };

            float Number(int at) => at < numbers.Length ? float.Parse(numbers[at], CultureInfo.InvariantCulture) : 0;
        }

        return points;
    }
}

/// <summary>Moves a point of a pattern to where it lies on a certain body or head. The third number is depth or radius.</summary>
internal delegate SKPoint Fitting(float x, float y, float z);

/// <summary>Turns measured points into smooth shapes.</summary>
internal static class Curves
{
    /// <summary>A closed smooth shape through the points.</summary>
    public static SKPath Shape(string points, Fitting? fit = null) => Shape(MeasuredPoint.Read(points), fit);

    /// <inheritdoc cref="Shape(string, Fitting?)"/>
    public static SKPath Shape(MeasuredPoint[] points, Fitting? fit = null) =>
        Curve(fit == null ? points : [.. points.Select(point => point.At(fit(point.X, point.Y, point.Radius)))], true);

    /// <summary>A limb, lock, strap or brush line: points with radii, swept into one tapered outline with round ends.</summary>
    public static SKPath Tube(string points, Fitting? fit = null) => Tube(MeasuredPoint.Read(points), fit);

    /// <inheritdoc cref="Tube(string, Fitting?)"/>
    public static SKPath Tube(MeasuredPoint[] points, Fitting? fit = null)
    {
        if (fit != null)
            points = [.. points.Select(point => point.At(fit(point.X, point.Y, 0)))];
        List<MeasuredPoint> left = [], right = [];
        Sweep(points, left, right);

        using var outline = new SKPathBuilder { FillType = SKPathFillType.Winding };
        outline.MoveTo(left[0].Place);
        foreach (MeasuredPoint point in left.Skip(1))
            outline.LineTo(point.Place);
        Cap(outline, left[^1], right[^1]);
        foreach (MeasuredPoint point in right.AsEnumerable().Reverse())
            outline.LineTo(point.Place);
        Cap(outline, right[0], left[0]);
        outline.Close();
        return outline.Detach();
    }

    public static SKPath Oval(float x, float y, float radiusX, float radiusY, float turn = 0)
    {
        using var outline = new SKPathBuilder();
        outline.AddOval(new(x - radiusX, y - radiusY, x + radiusX, y + radiusY));
        SKPath oval = outline.Detach();
        if (turn != 0)
            oval.Transform(SKMatrix.CreateRotationDegrees(turn, x, y));
        return oval;
    }

    public static SKPath Joined(params ReadOnlySpan<SKPath> parts)
    {
        SKPath joined = parts[0];
        foreach (SKPath part in parts[1..])
            joined = joined.Op(part, SKPathOp.Union) ?? joined;
        return joined;
    }

    public static SKPath Without(this SKPath shape, SKPath hole) => shape.Op(hole, SKPathOp.Difference) ?? shape;

    public static SKPath Within(this SKPath shape, SKPath border) => shape.Op(border, SKPathOp.Intersect) ?? shape;

    public static SKPath Moved(this SKPath shape, float x, float y)
    {
        var moved = new SKPath(shape);
        moved.Transform(SKMatrix.CreateTranslation(x, y));
        return moved;
    }

    private static SKPath Curve(MeasuredPoint[] points, bool closed)
    {
        int count = points.Length;
        using var curve = new SKPathBuilder();
        curve.MoveTo(At(0));
        for (int i = 0; i < (closed ? count : count - 1); i++)
        {
            float reach = SKPoint.Distance(At(i), At(i + 1)) * .36f;
            curve.CubicTo(Handle(i, reach, 1), Handle(i + 1, reach, -1), At(i + 1));
        }

        if (closed)
            curve.Close();
        return curve.Detach();

        int Index(int i) => closed ? (i % count + count) % count : Math.Clamp(i, 0, count - 1);

        SKPoint At(int i) => points[Index(i)].Place;

        // A smooth point is left along the line between its neighbours, a corner straight toward the next point.
        SKPoint Handle(int i, float reach, int direction)
        {
            SKPoint point = At(i);
            if (points[(i % count + count) % count].IsCorner)
            {
                SKPoint next = At(i + direction);
                return new(point.X + (next.X - point.X) * .3f, point.Y + (next.Y - point.Y) * .3f);
            }

            SKPoint along = At(i + 1) - At(i - 1);
            float scale = reach * direction / MathF.Max(.001f, along.Length);
            return new(point.X + along.X * scale, point.Y + along.Y * scale);
        }
    }

    /// <summary>Walks along the middle line and notes both edges.</summary>
    private static void Sweep(MeasuredPoint[] points, List<MeasuredPoint> left, List<MeasuredPoint> right)
    {
        using SKPath middle = Curve(points, false);
        using var measure = new SKPathMeasure(middle);
        var walked = new float[points.Length];
        for (int i = 1; i < points.Length; i++)
            walked[i] = walked[i - 1] + SKPoint.Distance(points[i].Place, points[i - 1].Place);

        int steps = Math.Clamp((int)(measure.Length / 7), 24, 80);
        for (int step = 0; step <= steps; step++)
        {
            float share = (float)step / steps, distance = share * walked[^1];
            int next = 1;
            while (next < points.Length - 1 && walked[next] < distance)
                next++;
            float part = walked[next] > walked[next - 1] ? (distance - walked[next - 1]) / (walked[next] - walked[next - 1]) : 0;
            float radius = float.Lerp(points[next - 1].Radius, points[next].Radius, part * part * (3 - 2 * part));
            measure.GetPositionAndTangent(share * measure.Length, out SKPoint place, out SKPoint along);
            left.Add(new(place.X - along.Y * radius, place.Y + along.X * radius, radius));
            right.Add(new(place.X + along.Y * radius, place.Y - along.X * radius, radius));
        }
    }

    private static void Cap(SKPathBuilder outline, MeasuredPoint from, MeasuredPoint to)
    {
        if (from.Radius > .6f)
            outline.ArcTo(from.Radius, from.Radius, 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise, to.X, to.Y);
        else
            outline.LineTo(to.X, to.Y);
    }
}
