namespace Solvira.Engine;

/// <summary>
/// How a text is written. The theme names its styles; a label that differs a little says
/// <c>Style = Theme.Title with { Size = 40 }</c>.
/// </summary>
public sealed record TextStyle
{
    public static TextStyle Default { get; } = new();

    public Font Font { get; init; } = Font.Default;

    /// <summary>Height of the letters' box in canvas units.</summary>
    public float Size { get; init; } = 36;

    /// <summary>A text that does not fit its rectangle shrinks down to this size. 0: it keeps its size.</summary>
    public float SmallestSize { get; init; }

    public bool Bold { get; init; }

    public bool Italic { get; init; }

    /// <summary>Distance from line to line as a share of the size.</summary>
    public float LineHeight { get; init; } = 1.3f;

    /// <summary>Added between characters, in canvas units.</summary>
    public float Spacing { get; init; }

    public Outline? Outline { get; init; }

    public Shadow? Shadow { get; init; }
}

/// <summary>A line around every letter.</summary>
public readonly record struct Outline(SKColor Color, float Width);

public enum TextAlign
{
    Left,
    Center,
    Right,
}

public enum VerticalAlign
{
    Top,
    Middle,
    Bottom,
}
