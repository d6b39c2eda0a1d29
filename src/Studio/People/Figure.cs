using Solvira.Studio.Painting;

namespace Solvira.Studio.People;

/// <summary>How a person is to be seen: everything but who it is and what it feels.</summary>
/// <param name="LooksRight">Only head, hair and weight change sides: bags, badges and buttons stay where they are.</param>
/// <param name="Head">How large the head is: 1 as grown, more for a little figure that is mostly head.</param>
internal sealed record View(string Skin = "default", string? Stance = null, bool LooksRight = false, string Light = "day", float Head = 1)
{
    /// <summary>What the arms on the left and right of the picture do, instead of what the stance says.</summary>
    public (Gesture Left, Gesture Right)? Arms { get; init; }

    /// <summary>Something that is put on over everything else, with its colours.</summary>
    public (string Part, IReadOnlyDictionary<string, SKColor> Colors)? Over { get; init; }
}

/// <summary>One standing person: a body to which clothes are fitted, and a head with its own axes.</summary>
internal sealed partial class Figure
{
    public const int Width = 1024, Height = 1536;

    /// <summary>The middle of the mannequin.</summary>
    private const float Middle = 510;

    /// <summary>How far the chin lies below the middle of the skull.</summary>
    private const float Chin = 150;

    /// <summary>The heights at which a build says how wide the body is: neck, shoulders, chest, waist, hips, feet.</summary>
    private static readonly float[] Levels = [560, 640, 760, 940, 1150, 1500];

    private readonly Gouache _gouache;
    private readonly PeopleBook _book;
    private readonly Outfit _outfit;
    private readonly Face _face;
    private readonly Build _build;
    private readonly Mood _mood;
    private readonly Stance _stance;
    private readonly (Gesture Left, Gesture Right)? _arms;
    private readonly float[] _widths;
    private readonly float _head;

    /// <summary>The head is built looking to the left: 1 as built, -1 mirrored.</summary>
    private readonly int _way;

    /// <summary>Small differences between two coats of the same cut.</summary>
    private readonly int _seed;

    public Figure(Gouache gouache, PeopleBook book, string person, Mood mood, View view)
    {
        _gouache = gouache;
        _book = book;
        _mood = mood;
        _outfit = book.Outfit(person, view.Skin);
        if (view.Over is { } over)
            PutOn(over.Part, over.Colors);
        _face = book.Face(person);
        _build = book.Build(person);
        _head = _build.Head * view.Head;
        _arms = view.Arms;
        _stance = _arms == null ? book.Stance(view.Stance ?? mood.Stance, person) : new() { Sway = 0 };
        _way = view.LooksRight ? -1 : 1;
        _seed = person.Sum(letter => letter);
        _widths = [_build.Neck, _build.Shoulders, _build.Chest, _build.Waist, _build.Hips, _build.Hips];
    }

    /// <summary>How far the figure leans, in degrees to the right.</summary>
    public float Lean => _way * _stance.Lean;

    /// <summary>Hears of each movable piece before it is painted, so that it may lie on a sheet of its own.</summary>
    public Action<string>? Piece { get; init; }

    /// <summary>Hears that all of the body is painted and the head begins.</summary>
    public Action? HeadBegins { get; init; }

    /// <summary>Whether the face looks away from the light: then its near side is lit and its far side lies in half shadow.</summary>
    private bool Away => _way < 0;

    private SKMatrix HeadAxes => SKMatrix
        .CreateTranslation(Middle - _way * 12 + _stance.Sway * 5, 362 + _build.Height + (1 - _build.Neck) * 100 - (_head - _build.Head) * Chin)
        .PreConcat(SKMatrix.CreateScale(_way, 1))
        .PreConcat(SKMatrix.CreateRotationDegrees(_mood.Tilt + _build.Tilt, 20, 150))
        .PreConcat(SKMatrix.CreateScale(_head, _head));

    public void Paint()
    {
        PaintArms("behind");
        foreach (string part in _outfit.Parts)
            Paint(part);
        PaintArms("front");
    }

    /// <summary>Where a point of the head lies on the picture.</summary>
    public SKPoint FromHead(float x, float y) => HeadAxes.MapPoint(x, y);

    /// <summary>Where a point of the mannequin lies on this body.</summary>
    public SKPoint FromBody(float x, float y, float _ = 0)
    {
        int level = 1;
        while (level < Levels.Length - 1 && Levels[level] < y)
            level++;
        float width = float.Lerp(_widths[level - 1], _widths[level], Ease((y - Levels[level - 1]) / (Levels[level] - Levels[level - 1])));
        x -= Middle;

        // The chest turns a little where the face looks: its middle moves, its edges stay.
        float turn = -_way * 20 * MathF.Sqrt(Math.Max(0, 1 - x * x / 44000)) * Math.Clamp((1400 - y) / 600, 0, 1);
        x = x * width + turn;

        // The weight rests on one leg: the hips slide out and rise, the shoulders answer the other way.
        float hips = Math.Clamp((y - 640) / 500, 0, 1);
        float shoulders = Math.Clamp((900 - y) / 260, 0, 1) * Math.Clamp((y - 480) / 150, 0, 1);
        float shrug = (_mood.Shoulders + _stance.Shoulders) * Math.Clamp(1 - (y - 620) / 500, 0, 1);
        return new(
            Middle + x - _stance.Sway * 26 * hips * hips,
            y + _build.Height - shrug + _stance.Sway * x * (.05f * hips - .065f * shoulders));
    }

    private void PutOn(string part, IReadOnlyDictionary<string, SKColor> colors)
    {
        _outfit.Parts.RemoveAll(other => other == part || other == "neckerchief");
        _outfit.Parts.Insert(_outfit.Parts.IndexOf("arms"), part);
        foreach (var (name, color) in colors)
            _outfit.Colors[name] = color;
    }

    private static float Ease(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }

    private void Paint(string part)
    {
        switch (part)
        {
            case "neck":
                Piece?.Invoke("body");
                PaintNeck();
                break;
            case "arms":
                PaintArms("over");
                break;
            case "satchel":
                PaintArms("under");
                Wear(part);
                break;
            case "head":
                HeadBegins?.Invoke();
                OnHead(PaintHead);
                break;
            case "ear":
                Piece?.Invoke("hair");
                OnHead(PaintEar);
                break;
            case "eyes":
                OnHead(PaintEyes);
                break;
            case "glasses":
                Piece?.Invoke("glasses");
                OnHead(PaintGlasses);
                break;
            case "hair-curls":
                Piece?.Invoke("hair");
                OnHead(PaintCurls);
                break;
            // She wears it over her left shoulder whichever way she looks: beyond the face it is painted before the head.
            case "braid-behind" when Away:
            case "braid" when !Away:
                Piece?.Invoke("braid");
                OnHead(PaintBraid);
                break;
            case "braid-behind" or "braid":
                break;
            default:
                Wear(part);
                break;
        }
    }

    /// <summary>Puts on something that is drawn as text.</summary>
    private void Wear(string part)
    {
        if (Away && _book.Drawings.TryGetValue(part + "-away", out Sketch? drawing) || _book.Drawings.TryGetValue(part, out drawing))
            Wear(drawing);
        else
            throw new KeyNotFoundException($"There is nothing called \"{part}\" to wear.");
    }

    /// <param name="movable">Whether it may be a piece of its own; what lies over an arm moves with the arm.</param>
    private void Wear(Sketch drawing, bool movable = true)
    {
        if (movable)
            Piece?.Invoke(drawing.Traits.GetValueOrDefault("piece", "body"));
        bool isForHead = drawing.Traits.ContainsKey("head");
        var painter = new SketchPainter(_gouache, ColorOf, _book.Drawings)
        {
            Fit = isForHead ? null : FromBody,
            Shadow = drawing.Traits.GetValueOrDefault("head") == "hair" ? ShadeFace : null,
            Piece = Piece,
        };
        if (isForHead)
            OnHead(() => painter.Paint(drawing));
        else
            painter.Paint(drawing);
    }

    /// <summary>Paints in the axes of the head: 0,0 is the middle of the skull, the face looks toward negative x.</summary>
    private void OnHead(Action paint)
    {
        SKMatrix axes = HeadAxes;
        _gouache.Canvas.Save();
        _gouache.Canvas.Concat(in axes);
        paint();
        _gouache.Canvas.Restore();
    }

    public SKColor? ColorOf(string name) => _outfit.Colors.TryGetValue(name, out SKColor color) ? color : name switch
    {
        "cup" => new SKColor(0xffe0a13e),
        "book" => new SKColor(0xffc08a3a),
        _ => null,
    };

    public SKColor Color(string name) => ColorOf(name) ?? throw new KeyNotFoundException($"The skin names no colour \"{name}\".");
}
