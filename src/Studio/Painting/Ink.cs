namespace Solvira.Studio.Painting;

/// <summary>What fills a shape: a colour or a gradient. A text "#rrggbb" becomes one by itself.</summary>
internal readonly record struct Ink(SKColor Color, SKShader? Shader = null)
{
    public static implicit operator Ink(SKColor color) => new(color);

    public static implicit operator Ink(string hex) => new(Colors.Of(hex));

    /// <summary>Evenly spaced colours along a line.</summary>
    public static Ink Along(float x0, float y0, float x1, float y1, params SKColor[] colors) =>
        new(colors[0], SKShader.CreateLinearGradient(new(x0, y0), new(x1, y1), colors, SKShaderTileMode.Clamp));

    public static Ink Down(float top, float bottom, params SKColor[] colors) => Along(0, top, 0, bottom, colors);

    public static Ink Across(float left, float right, params SKColor[] colors) => Along(left, 0, right, 0, colors);

    /// <summary>Colours from a middle outward.</summary>
    public static Ink Around(float x, float y, float radius, params SKColor[] colors) =>
        new(colors[0], SKShader.CreateRadialGradient(new(x, y), radius, colors, SKShaderTileMode.Clamp));
}
