namespace Solvira.Engine;

/// <summary>How a text is written. The theme names its styles; a label that differs says <c>Style = Theme.Title with { Size = 40 }</c>.</summary>
public sealed record TextStyle
{
    public static TextStyle Default { get; } = new();

    /// <summary>Height of the letters' box in canvas units.</summary>
    public float Size { get; init; } = 36;

    public bool Bold { get; init; }

    /// <summary>Distance from line to line as a share of the size.</summary>
    public float LineHeight { get; init; } = 1.3f;
}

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
