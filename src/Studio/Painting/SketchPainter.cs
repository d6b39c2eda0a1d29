using System.Globalization;
using System.Text.RegularExpressions;

namespace Solvira.Studio.Painting;

/// <summary>Paints drawings: on a sheet of their own, or fitted to a body.</summary>
internal sealed partial class SketchPainter(Gouache gouache, Func<string, SKColor?> colors, IReadOnlyDictionary<string, Sketch> sketches)
{
    private static readonly string[] Placement = ["at", "size", "turn", "times", "step", "spin"];

    /// <summary>Traits that tell others what a drawing is for; all further ones are colours.</summary>
    private static readonly string[] Uses = ["piece", "head", "as", "size"];

    /// <summary>How dry a fine brush may be.</summary>
    private const float Finest = .14f;

    private Dictionary<string, SKColor> _given = [];
    private Fitting? _fit;

    /// <summary>Where the points of the drawing lie, if it is cut for a body.</summary>
    public Fitting? Fit { get => _fit; init => _fit = value; }

    /// <summary>What a "flap" throws on things below, if not a plain shadow.</summary>
    public Action<SKPath>? Shadow { get; init; }

    /// <summary>Hears where a drawing goes on with another movable piece.</summary>
    public Action<string>? Piece { get; init; }

    public void Paint(Sketch sketch) => Paint(sketch.Lines);

    /// <summary>Paints a drawing of the book in its own colours.</summary>
    public void Paint(string name) => PaintOther(sketches[name], SketchLine.Plain);

    /// <summary>
    /// A colour as drawings write it: <c>coat</c>, <c>#7a4560</c>, <c>coat-.6</c> in shadow, <c>coat+.6</c> in light,
    /// <c>coat/skin/.3</c> mixed, <c>coat@.5</c> half covering.
    /// </summary>
    public SKColor Color(string text)
    {
        Match match = ColorPattern().Match(text);
        if (!match.Success)
            throw new FormatException($"\"{text}\" is no colour.");
        SKColor color = Named(match.Groups["name"].Value);
        if (match.Groups["other"].Success)
            color = Colors.Between(color, Named(match.Groups["other"].Value), Number("share"));
        if (match.Groups["tone"].Success)
            color = Number("tone") is var tone and < 0 ? color.Shadowed(-tone) : color.Lit(Number("tone"));
        return match.Groups["cover"].Success ? color.Faded(Number("cover")) : color;

        float Number(string group) => float.Parse(match.Groups[group].Value, CultureInfo.InvariantCulture);
    }

    private SKColor Named(string name) =>
        name[0] == '#' ? Colors.Of(name)
        : _given.TryGetValue(name, out SKColor given) ? given
        : colors(name) ?? throw new KeyNotFoundException($"There is no colour \"{name}\".");

    private void Paint(IReadOnlyList<SketchLine> lines)
    {
        foreach (SketchLine line in lines)
            Paint(line);
    }

    private void Paint(SketchLine line)
    {
        try
        {
            if (sketches.TryGetValue(line.Verb, out Sketch? sketch))
                PaintOther(sketch, line);
            else if (line.Verb == "onto")
                gouache.Onto(() => Paint(line.Inside));
            else if (line.Verb == "piece")
                Piece?.Invoke(line.Color);
            else
                PaintShapes(line);
        }
        catch (Exception error) when (error is FormatException or KeyNotFoundException && !error.Message.Contains(".txt("))
        {
            throw new FormatException($"{line.Source}: {error.Message}", error);
        }
    }

    /// <summary>Another drawing, moved, sized, turned and in colours of one's own. What is indented is painted upon it.</summary>
    private void PaintOther(Sketch sketch, SketchLine line)
    {
        Dictionary<string, SKColor> outer = _given;
        Fitting? fit = _fit;
        SKPoint at = line.Option("at"), step = line.Option("step");
        if (fit != null && line.Options.ContainsKey("at"))
        {
            // It is small and stiff: only its place follows the body.
            at = fit(at.X, at.Y, 0);
            _fit = null;
        }

        SKPoint size = line.Options.TryGetValue("size", out string? text) ? Size(text) : new(1, 1);
        for (int i = 0; i < line.Option("times", 1 + line.Color.Count(letter => letter == ',')); i++)
        {
            _given = outer;
            _given = Given(sketch, line, i);
            gouache.Canvas.Save();
            gouache.Canvas.Translate(at.X + step.X * i, at.Y + step.Y * i);
            gouache.Canvas.RotateDegrees(line.Option("turn", 0) + line.Option("spin", 0) * i);
            gouache.Canvas.Scale(size.X, size.Y);
            Paint(sketch);
            if (line.Inside.Count > 0)
                gouache.Onto(() => Paint(line.Inside));
            gouache.Canvas.Restore();
        }

        _given = outer;
        _fit = fit;
    }

    /// <summary>The colours that a line gives to a drawing, and the drawing's own for all others.</summary>
    private Dictionary<string, SKColor> Given(Sketch sketch, SketchLine line, int copy)
    {
        Dictionary<string, SKColor> outer = _given;
        var given = new Dictionary<string, SKColor>(outer);
        if (line.Color != "")
            given["c"] = Color(InTurn(line.Color, copy));
        foreach (var (name, value) in line.Options)
        {
            if (!Placement.Contains(name))
                given[name] = Color(InTurn(value, copy));
        }

        _given = given;
        foreach (var (name, value) in sketch.Traits)
        {
            if (!line.Options.ContainsKey(name) && !Uses.Contains(name))
                given[name] = Color(value);
        }

        _given = outer;
        return given;
    }

    /// <summary>Of several colours, parted by commas, each shape or copy has one.</summary>
    private static string InTurn(string colors, int number)
    {
        string[] all = colors.Split(',');
        return all[number % all.Length];
    }

    private static SKPoint Size(string text) => text.Contains(',')
        ? MeasuredPoint.Read(text)[0].Place
        : new(float.Parse(text, CultureInfo.InvariantCulture), float.Parse(text, CultureInfo.InvariantCulture));

    private void PaintShapes(SketchLine line)
    {
        int times = (int)line.Option("times", 1), number = 0;
        SKPoint step = line.Option("step"), about = line.Option("about");
        for (int i = 0; i < times; i++)
        {
            SKMatrix move = SKMatrix.CreateTranslation(step.X * i, step.Y * i)
                .PreConcat(SKMatrix.CreateRotationDegrees(line.Option("spin", 0) * i, about.X, about.Y));
            foreach (MeasuredPoint[] points in line.Shapes)
                Paint(line, InTurn(line.Color, number++), i == 0 ? points : [.. points.Select(point => point.At(move.MapPoint(point.Place)))]);
        }
    }

    private void Paint(SketchLine line, string ink, MeasuredPoint[] points)
    {
        SKColor color = ink == "" ? SKColors.Black : Color(ink);
        using SKPath shape = Outline(points);
        Action? inside = line.Inside.Count == 0 ? null : () => Paint(line.Inside);
        switch (line.Verb)
        {
            case "fill":
                gouache.Fill(shape, color);
                if (inside != null)
                    gouache.Inside(shape, inside);
                break;
            case "form":
                gouache.Form(shape, color, VolumeOf(line, shape), inside);
                break;
            case "flap":
                ThrowShadow(line, shape);
                gouache.Form(shape, color, VolumeOf(line, shape), inside);
                break;
            case "cut":
                gouache.Cut(shape);
                break;
            case "brush":
                gouache.Brush(shape, color, BristlesOf(line, points));
                break;
            default:
                throw new FormatException($"Nothing is called \"{line.Verb}\".");
        }
    }

    private void ThrowShadow(SketchLine line, SKPath shape)
    {
        if (Shadow != null)
        {
            Shadow(shape);
            return;
        }

        SKPoint fall = line.Options.ContainsKey("fall") ? line.Option("fall") : new(6, 10);
        gouache.Cast(shape, fall.X, fall.Y);
    }

    /// <summary>One point with four numbers is an oval, points with a radius are a swept line, all others a closed shape.</summary>
    private SKPath Outline(MeasuredPoint[] points) => points switch
    {
        [{ IsOval: true } oval] when (_fit?.Invoke(oval.X, oval.Y, 0) ?? oval.Place) is var middle =>
            Curves.Oval(middle.X, middle.Y, oval.Radius, oval.RadiusY, oval.Turn),
        [{ Radius: > 0 }, ..] => Curves.Tube(points, _fit),
        _ => Curves.Shape(points, _fit),
    };

    private static Volume VolumeOf(SketchLine line, SKPath shape)
    {
        SKRect bounds = shape.Bounds;
        float natural = Math.Min(bounds.Width, bounds.Height) * .16f;
        return new(line.Number(0, natural), line.Number(1, 80))
        {
            Shade = line.Option("shade", .55f),
            Light = line.Option("light", .5f),
            Streaks = line.Option("streaks", .3f),
        };
    }

    private Bristles BristlesOf(SketchLine line, MeasuredPoint[] points)
    {
        bool isArea = points[0].Radius <= 0 || points[0].IsOval;
        SKPoint way = points[^1].Place - points[0].Place;
        float rough = line.Number(1, isArea ? .6f : .5f), angle = isArea ? 82 : MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
        return new(line.Number(0, isArea ? 7 : 4), gouache.IsFine ? Math.Min(rough, Finest) : rough, line.Option("angle", angle), line.Option("blend", isArea ? .12f : .2f));
    }

    [GeneratedRegex(@"^(?<name>#?\w+)(/(?<other>#?\w+)/(?<share>[\d.]+))?(?<tone>[+-][\d.]+)?(@(?<cover>[\d.]+))?$")]
    private static partial Regex ColorPattern();
}
