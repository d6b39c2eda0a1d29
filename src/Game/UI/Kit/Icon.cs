namespace Solvira.UI;

/// <summary>Draws a sign. Its colour is the ink; currencies keep colours of their own.</summary>
public sealed class Icon : Artwork
{
    public Icon(Sign sign)
    {
        Sign = sign;
        Color = Theme.Ink;
        TakesTouches = false;
    }

    public Sign Sign { get; set => Repaint(ref field, value); }

    protected override float Bleed => 4;

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        canvas.Translate(size.X / 2, size.Y / 2);
        canvas.Scale(MathF.Min(size.X, size.Y) / Sign.Size);
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        foreach (Sign.Layer layer in Sign.Layers)
        {
            using SKPath path = SKPath.ParseSvgPathData(layer.Path)!;
            paint.Style = layer.Pen > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill;
            paint.StrokeWidth = layer.Pen;
            paint.Color = layer.Colors.Length > 0 ? layer.Colors[0] : Color;
            // Light comes from the upper left, as in all pictures of the game.
            using SKShader? shade = layer.Colors.Length > 1 ? SKShader.CreateLinearGradient(new(-20, -24), new(20, 24), layer.Colors, SKShaderTileMode.Clamp) : null;
            paint.Shader = shade;
            canvas.DrawPath(path, paint);
        }
    }
}

/// <summary>A small vector drawing, <see cref="Size"/> units wide and high around its middle.</summary>
public sealed partial class Sign
{
    public const float Size = 56;

    private Sign(params Layer[] layers)
    {
        Layers = layers;
        Known.Add(this);
    }

    public static IReadOnlyList<Sign> All => Known;

    internal IReadOnlyList<Layer> Layers { get; }

    /// <summary>A part of a drawing: filled, or drawn with a pen. Without colours it takes the icon's ink; several shade it.</summary>
    internal readonly record struct Layer(string Path, float Pen, params SKColor[] Colors);

    private static Layer Pen(string path, float width = 6.5f) => new(path, width);

    private static Layer Fill(string path) => new(path, 0);

    private static Layer Fill(string path, string color) => new(path, 0, SKColor.Parse(color));

    /// <summary>A colour that is lit from one side.</summary>
    private static Layer Lit(string path, string color)
    {
        SKColor middle = SKColor.Parse(color);
        return new(path, 0, middle.Mix(SKColor.Parse("#fff0c8"), .26f), middle, middle.Mix(SKColor.Parse("#2f2547"), .2f));
    }

    private static string Dot(float x, float y, float radius) =>
        FormattableString.Invariant($"M{x - radius} {y} a{radius} {radius} 0 1 0 {2 * radius} 0 a{radius} {radius} 0 1 0 {-2 * radius} 0 Z ");
}
