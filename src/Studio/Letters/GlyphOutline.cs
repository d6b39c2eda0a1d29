/*
 * Turns a drawn path into the bytes of one TrueType glyph. The constructor collects closed lines
 * of rounded points and replaces cubic curves by quadratic ones; Write then puts out the header,
 * the line ends and the points as differences. Write also sets Left, so callers read that
 * afterwards.
 */
namespace Solvira.Studio.Letters;

/// <summary>The shape of a letter as font files keep it: closed lines of whole points, some of which only bend the line.</summary>
internal sealed class GlyphOutline
{
    private readonly List<List<Point>> _lines = [];

    /// <param name="path">In units of the font, downwards.</param>
    public GlyphOutline(SKPath path)
    {
        using SKPath.Iterator steps = path.CreateIterator(false);
        var points = new SKPoint[4];
        for (SKPathVerb verb = steps.Next(points); verb != SKPathVerb.Done; verb = steps.Next(points))
        {
            switch (verb)
            {
                // The iterator gives the current point as points[0] for the other verbs, so those
                // add only what comes after it.
                case SKPathVerb.Move:
                    _lines.Add([new(points[0], true)]);
                    break;
                case SKPathVerb.Line:
                    _lines[^1].Add(new(points[1], true));
                    break;
                case SKPathVerb.Quad:
                    _lines[^1].AddRange([new(points[1], false), new(points[2], true)]);
                    break;
                case SKPathVerb.Cubic:
                    Bend(_lines[^1], points);
                    break;
            }
        }

        // Has to come before the count below: a stroke from A to B and back has three points,
        // loses the repeated A and is then dropped, as two points enclose nothing.
        foreach (List<Point> line in _lines.Where(line => line.Count > 1 && line[0] == line[^1]))
            line.RemoveAt(line.Count - 1); // It closes by itself.
        _lines.RemoveAll(line => line.Count < 3);
    }

    /// <summary>
    /// Zero until Write has run, and still zero after it for a blank.
    /// </summary>
    public short Left { get; private set; }

    /// <summary>The outline as bytes, or none for a blank.</summary>
    public byte[] Write()
    {
        if (_lines.Count == 0)
            return [];
        Point[] points = [.. _lines.SelectMany(line => line)];
        // The edges count bending points too, so the box may be wider than the visible curve.
        Left = (short)points.Min(point => point.X);
        var bytes = new BigEndian();
        bytes.Short(_lines.Count);
        foreach (int edge in new int[] { Left, points.Min(point => point.Y), points.Max(point => point.X), points.Max(point => point.Y) })
            bytes.Short(edge);
        // Each line is named by the number of its last point, counted through all lines: lines of
        // 4 and 3 points give 3 and 6.
        int end = -1;
        foreach (List<Point> line in _lines)
            bytes.Short(end += line.Count);
        bytes.Short(0); // No instructions for small sizes.
        WritePoints(bytes, points);
        bytes.Align(4);
        return bytes.ToArray();
    }

    /// <summary>Each point counts from the one before, in one byte where that is enough.</summary>
    private static void WritePoints(BigEndian bytes, Point[] points)
    {
        // The format wants all flags first, then all steps sideways, then all steps upwards, so
        // the two kinds are gathered apart.
        BigEndian right = new(), up = new();
        // The first point counts from the origin, and a new line goes on counting from the last
        // point of the line before.
        Point before = default;
        foreach (Point point in points)
        {
            int flags = point.IsOnLine ? 1 : 0;
            flags |= Step(right, point.X - before.X, 2, 16) | Step(up, point.Y - before.Y, 4, 32);
            bytes.Byte(flags);
            before = point;
        }

        bytes.Append(right.ToArray());
        bytes.Append(up.ToArray());

        static int Step(BigEndian to, int step, int isShort, int isPositiveOrNone)
        {
            // For sideways steps, 0 gives flag 16 and no byte, -40 gives flag 2 and the byte 40,
            // and 300 gives no flag and two bytes that carry their own sign.
            if (step == 0)
                return isPositiveOrNone;
            if (Math.Abs(step) > 255)
            {
                to.Short(step);
                return 0;
            }

            to.Byte(Math.Abs(step));
            return step > 0 ? isShort | isPositiveOrNone : isShort;
        }
    }

    /// <summary>Fonts of this kind bend a line with one point, not two: the curve becomes several.</summary>
    private static void Bend(List<Point> line, SKPoint[] curve)
    {
        const float tolerance = .6f;
        SKPoint third = curve[3] - Times(curve[2], 3) + Times(curve[1], 3) - curve[0];
        // The error of a single quadratic piece is about .048 of this length and shrinks with the
        // cube of the number of pieces. A length of 200 gives the cube root of 16, about 2.5, so 3
        // pieces; zero still needs one, and above 6400 eight have to do.
        int pieces = Math.Clamp((int)MathF.Ceiling(MathF.Cbrt(third.Length * .048f / tolerance)), 1, 8);
        for (int i = 0; i < pieces; i++)
        {
            float from = i / (float)pieces, to = (i + 1) / (float)pieces, reach = (to - from) / 3;
            // Rebuilds the cubic control points of this piece alone; a third of its span times the
            // slope leads from an end to its control point.
            SKPoint start = At(curve, from), end = At(curve, to), first = start + Times(Slope(curve, from), reach), second = end - Times(Slope(curve, to), reach);
            // The start is already the last point in the line. With start 0, controls 2 and 4 and
            // end 6, the bending point is (18 - 6) / 4 = 3.
            line.AddRange([new(Times(Times(first + second, 3) - start - end, .25f), false), new(end, true)]);
        }
    }

    private static SKPoint At(SKPoint[] curve, float t)
    {
        float s = 1 - t;
        return Times(curve[0], s * s * s) + Times(curve[1], 3 * s * s * t) + Times(curve[2], 3 * s * t * t) + Times(curve[3], t * t * t);
    }

    /// <summary>
    /// The derivative of At, with its length kept, since Bend multiplies it by a share of t.
    /// </summary>
    private static SKPoint Slope(SKPoint[] curve, float t)
    {
        float s = 1 - t;
        return Times(curve[1] - curve[0], 3 * s * s) + Times(curve[2] - curve[1], 6 * s * t) + Times(curve[3] - curve[2], 3 * t * t);
    }

    private static SKPoint Times(SKPoint point, float factor) => new(point.X * factor, point.Y * factor);

    private readonly record struct Point(int X, int Y, bool IsOnLine)
    {
        /// <summary>
        /// Paths run downwards and fonts upwards, hence the minus. Positions are rounded before
        /// differences are taken, so rounding errors don't add up along a line.
        /// </summary>
        public Point(SKPoint point, bool isOnLine) : this((int)MathF.Round(point.X), (int)MathF.Round(-point.Y), isOnLine)
        {
        }
    }
}
