/*
 * Paints the sprites that elements share, once each, when the fields of this class are set up.
 * Each is drawn in code on a transparent square of 160 units: Paint supplies canvas and brush,
 * Fade the round gradients, and Ground the two cell backgrounds. Later users all get the same
 * finished images.
 */
using Solvira.UI;

namespace Tavrel.Core.FieldElements;

/// <summary>The small painted things that all elements of the board share.</summary>
internal static class ElementArt
{
    private const int Size = 160;
    private const int Middle = Size / 2;

    /// <summary>The hollows of the board, which things stand in: a light and a darker one in turn.</summary>
    public static readonly Sprite[] Grounds = [Ground("#f5e8cc"), Ground("#eddfbf")];

    /// <summary>Light behind something that waits for a merge.</summary>
    public static readonly Sprite Glow = Paint(static (canvas, paint) =>
    {
        // The last stop has no opacity left, so the light ends softly at the sprite's edge. The
        // gold is strongest at .55 of the radius, 44 units from the centre.
        paint.Shader = Fade(Middle, (0, Theme.Card), (.55f, Theme.Gold.WithAlpha(210)), (1, Theme.Gold.WithAlpha(0)));
        canvas.DrawCircle(Middle, Middle, Middle, paint);
    });

    /// <summary>What a lifted thing throws upon the board.</summary>
    public static readonly Sprite Shadow = Paint(static (canvas, paint) =>
    {
        // Flattens everything drawn after it, gradient included: the circle 160 units across
        // becomes an ellipse 160 wide and about 67 high.
        canvas.Scale(1, .42f, Middle, Middle);
        paint.Shader = Fade(Middle, (0, Theme.Shade.WithAlpha(120)), (.45f, Theme.Shade.WithAlpha(80)), (1, Theme.Shade.WithAlpha(0)));
        canvas.DrawCircle(Middle, Middle, Middle, paint);
    });

    /// <summary>A soap bubble: nearly nothing but its rim and the window in it.</summary>
    public static readonly Sprite Bubble = Paint(static (canvas, paint) =>
    {
        SKColor rim = SKColor.Parse("#8cc4cf");
        // Gradient and circle share the radius of 76, so the last stop falls exactly on the rim.
        paint.Shader = Fade(Middle - 4, (0, rim.WithAlpha(20)), (.78f, rim.WithAlpha(52)), (.93f, rim.WithAlpha(190)), (1, Theme.Card.WithAlpha(235)));
        canvas.DrawCircle(Middle, Middle, Middle - 4, paint);
        // A shader takes the place of the paint's colour; left in, it would tint the window and
        // the small highlight.
        paint.Shader = null;
        paint.Color = SKColors.White.WithAlpha(225);
        using SKPath window = SKPath.ParseSvgPathData("M38 62 C44 42 58 32 74 29 C70 42 58 52 48 66 C43 71 36 69 38 62 Z");
        canvas.DrawPath(window, paint);
        paint.Color = SKColors.White.WithAlpha(130);
        canvas.DrawOval(112, 118, 9, 5, paint);
    });

    /// <summary>Paper tape that holds something down.</summary>
    public static readonly Sprite Tape = Paint(static (canvas, paint) =>
    {
        canvas.RotateDegrees(-16, Middle, Middle);
        paint.Color = Theme.Shade.WithAlpha(40);
        // Starts 20 units outside and runs 200 long, so the turned strip still reaches past both
        // sides. It lies 3 units lower than the tape and is 2 higher, which leaves 5 units of
        // shade below it.
        canvas.DrawRect(-20, Middle - 8, Size + 40, 22, paint);
        paint.Color = SKColor.Parse("#e8d2a0");
        canvas.DrawRect(-20, Middle - 11, Size + 40, 20, paint);
        paint.Color = Theme.Card.WithAlpha(140);
        canvas.DrawRect(-20, Middle - 11, Size + 40, 4, paint);
    });

    /// <summary>A flash of warm light.</summary>
    public static readonly Sprite Flash = Paint(static (canvas, paint) =>
    {
        paint.Shader = Fade(Middle, (0, SKColors.White), (.3f, Theme.Card.WithAlpha(220)), (.65f, Theme.Gold.WithAlpha(90)), (1, Theme.Gold.WithAlpha(0)));
        canvas.DrawCircle(Middle, Middle, Middle, paint);
    });

    private static Sprite Ground(string color) => Paint((canvas, paint) =>
    {
        SKColor edge = SKColor.Parse("#c9a878");
        var hollow = SKRect.Create(5, 5, Size - 10, Size - 10);
        // Must come before Clear, which fills only the clipped area; the corners outside stay
        // transparent.
        canvas.ClipRoundRect(new SKRoundRect(hollow, 20), antialias: true);
        canvas.Clear(SKColor.Parse(color));
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 12;
        paint.Color = edge.WithAlpha(150);
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4);
        // The frame sits mostly outside the clip, and its blur falls inwards. At the top the
        // stroke reaches down to 7, past the clip's edge at 5, while at the bottom it begins at
        // 165, beyond 155, so the hollow looks shaded from above.
        canvas.DrawRoundRect(SKRect.Create(-1, 1, Size + 2, Size + 10), 24, 24, paint);
    });

    /// <summary>
    /// Stops go from the centre, 0, to the radius, 1, in rising order. Beyond the radius the last
    /// colour goes on.
    /// </summary>
    private static SKShader Fade(float radius, params (float At, SKColor Color)[] stops) => SKShader.CreateRadialGradient(
        new(Middle, Middle), radius, [.. stops.Select(static stop => stop.Color)], [.. stops.Select(static stop => stop.At)], SKShaderTileMode.Clamp);

    private static Sprite Paint(Action<SKCanvas, SKPaint> paint)
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(Size, Size));
        using var brush = new SKPaint { IsAntialias = true };
        paint(surface.Canvas, brush);
        // The snapshot outlives the surface, which is disposed on return.
        return new Sprite(surface.Snapshot());
    }
}
