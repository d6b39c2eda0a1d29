/*
 * Turns strings of measured points into Skia paths and combines those paths. Parse reads the
 * points and Curve joins them with cubic segments; Shape closes such a curve, while Tube walks
 * along an open one and lays an outline down both sides of it. An optional map moves the points
 * before the curve is drawn, so lengths and tangents belong to the mapped shape. No state is kept
 * between calls.
 */
using System.Globalization;

namespace Solvira.Studio.People;

/// <summary>Measured points become smooth shapes. "x,y x,y! x,y": a "!" makes that point a sharp corner.</summary>
internal static class Geo
{
    /// <summary>
    /// R is half the width of a Tube at that point. Shape only hands it to the map, and Curve
    /// ignores it.
    /// </summary>
    public record struct Pt(float X, float Y, float R, bool Corner);

    public static List<Pt> Parse(string text)
    {
        var list = new List<Pt>();
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            // The "!" comes off before the split, or the last number would not parse: "4,5!" gives
            // X 4, Y 5, R 0 and a corner.
            var n = word.TrimEnd('!').Split(',');
            float V(int i) => float.Parse(n[i], CultureInfo.InvariantCulture);
            list.Add(new(V(0), V(1), n.Length > 2 ? V(2) : 0, word.EndsWith('!')));
        }

        return list;
    }

    /// <summary>A closed smooth curve through the points.</summary>
    public static SKPath Shape(string text, Func<float, float, float, SKPoint>? map = null) =>
        Curve(Parse(text).Select(p => map == null ? p : On(p, map(p.X, p.Y, p.R))).ToList(), true);

    private static Pt On(Pt p, SKPoint at) => p with { X = at.X, Y = at.Y };

    public static SKPath Curve(IReadOnlyList<Pt> p, bool closed)
    {
        int n = p.Count;
        SKPoint At(int i)
        {
            // A closed curve wraps in both directions, so -1 is the last point. An open one
            // repeats its end points, which makes the tangents there one-sided.
            var q = p[closed ? (i % n + n) % n : Math.Clamp(i, 0, n - 1)];
            return new(q.X, q.Y);
        }

        SKPoint Handle(int i, float reach, int sign)
        {
            var q = At(i);
            if (p[(i % n + n) % n].Corner)
            {
                // Each handle of a corner aims 30% of the way to its own neighbour and ignores
                // reach, so the two sides need not share a tangent.
                var o = At(i + sign);
                return new(q.X + (o.X - q.X) * .3f, q.Y + (o.Y - q.Y) * .3f);
            }

            // A smooth point takes one tangent, parallel to the line between its neighbours, for
            // both sides, so segments meet without a kink. The floor of .001 prevents a division
            // by zero when the neighbours coincide.
            SKPoint a = At(i - 1), b = At(i + 1);
            float dx = b.X - a.X, dy = b.Y - a.Y, len = MathF.Max(.001f, MathF.Sqrt(dx * dx + dy * dy));
            return new(q.X + dx / len * reach * sign, q.Y + dy / len * reach * sign);
        }

        using var path = new SKPathBuilder();
        path.MoveTo(At(0));
        for (int i = 0; i < (closed ? n : n - 1); i++)
        {
            float reach = SKPoint.Distance(At(i), At(i + 1)) * .36f;
            path.CubicTo(Handle(i, reach, 1), Handle(i + 1, reach, -1), At(i + 1));
        }

        if (closed)
            path.Close();
        return path.Detach();
    }

    /// <summary>A limb, lock, strap or brush line: "x,y,radius ..." swept into one tapered outline with round ends.</summary>
    public static SKPath Tube(string text, Func<float, float, float, SKPoint>? map = null)
    {
        // At least two points are needed: the radius lookup below starts at at[1].
        var p = Parse(text);
        if (map != null)
            p = p.Select(q => On(q, map(q.X, q.Y, 0))).ToList();
        var line = new List<Pt>();
        using (var curve = Curve(p, false))
        using (var m = new SKPathMeasure(curve))
        {
            // radius follows the share of the chord length walked so far
            var at = new float[p.Count];
            for (int i = 1; i < p.Count; i++)
                at[i] = at[i - 1] + SKPoint.Distance(new(p[i].X, p[i].Y), new(p[i - 1].X, p[i - 1].Y));
            // One cross-section about every 7 units: a length of 140 gives 20 steps and 21
            // sections.
            int steps = Math.Clamp((int)(m.Length / 7), 8, 80);
            for (int s = 0; s <= steps; s++)
            {
                float t = (float)s / steps, d = t * at[^1];
                int k = 1;
                while (k < p.Count - 1 && at[k] < d)
                    k++;
                float u = at[k] > at[k - 1] ? (d - at[k - 1]) / (at[k] - at[k - 1]) : 0;
                // Eases the radius between points: a quarter of the way from 2 to 12, u becomes
                // .156 and r about 3.6.
                u = u * u * (3 - 2 * u);
                float r = p[k - 1].R + (p[k].R - p[k - 1].R) * u;
                m.GetPositionAndTangent(t * m.Length, out var pos, out var tan);
                // Sections are stored in pairs, even index on one side and odd on the other; the
                // outline below runs down the even side and back up the odd one.
                line.Add(new(pos.X - tan.Y * r, pos.Y + tan.X * r, r, false));
                line.Add(new(pos.X + tan.Y * r, pos.Y - tan.X * r, r, false));
            }
        }

        using var path = new SKPathBuilder { FillType = SKPathFillType.Winding };
        for (int i = 0; i < line.Count; i += 2)
            if (i == 0)
                path.MoveTo(line[i].X, line[i].Y);
            else
                path.LineTo(line[i].X, line[i].Y);
        void Cap(Pt from, Pt to)
        {
            if (from.R > .6f)
                path.ArcTo(from.R, from.R, 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise, to.X, to.Y);
            else
                path.LineTo(to.X, to.Y);
        }

        Cap(line[^2], line[^1]);
        for (int i = line.Count - 1; i > 0; i -= 2)
            path.LineTo(line[i].X, line[i].Y);
        Cap(line[1], line[0]);
        path.Close();
        return path.Detach();
    }

    public static SKPath Oval(float x, float y, float rx, float ry, float turn = 0)
    {
        using var b = new SKPathBuilder();
        b.AddOval(new(x - rx, y - ry, x + rx, y + ry));
        var p = b.Detach();
        if (turn != 0)
            p.Transform(SKMatrix.CreateRotationDegrees(turn, x, y));
        return p;
    }

    public static SKPath Join(params SKPath[] parts)
    {
        // An empty call throws, and a single part comes back as the same object. When a union
        // yields null, that part is left out.
        var r = parts[0];
        foreach (var p in parts.Skip(1))
            r = r.Op(p, SKPathOp.Union) ?? r;
        return r;
    }

    /// <summary>
    /// If the operation yields null, the caller gets the first path itself, not a copy.
    /// </summary>
    public static SKPath Cut(this SKPath a, SKPath b) => a.Op(b, SKPathOp.Difference) ?? a;
    public static SKPath And(this SKPath a, SKPath b) => a.Op(b, SKPathOp.Intersect) ?? a;
    public static SKPath Moved(this SKPath a, float dx, float dy)
    {
        // The copy keeps the caller's path in place, so the moved one can be disposed on its own.
        var p = new SKPath(a);
        p.Transform(SKMatrix.CreateTranslation(dx, dy));
        return p;
    }
}
