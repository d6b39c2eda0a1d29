namespace Solvira.Engine;

/// <summary>Where the canvas lies in a window of any shape: as large as it fits, in the middle.</summary>
/// <param name="Scale">Pixels a canvas unit.</param>
/// <param name="Left">Pixels beside the canvas.</param>
/// <param name="Top">Pixels above the canvas.</param>
/// <param name="Density">Pixels a window point, on displays that tell the two apart.</param>
internal readonly record struct CanvasFit(float Scale, float Left, float Top, float Density)
{
    /// <summary>Whether there is something to see around the canvas.</summary>
    public bool HasRoom => Left > 1 || Top > 1;

    public static CanvasFit Inside(int width, int height, Vector2 canvas, float density)
    {
        float scale = MathF.Min(width / canvas.X, height / canvas.Y);
        // Whole pixels, so that pictures at their own size stay sharp.
        return new(scale, MathF.Round((width - canvas.X * scale) / 2), MathF.Round((height - canvas.Y * scale) / 2), density <= 0 ? 1 : density);
    }

    /// <summary>From a point of the window to the stage, whose origin is the lower left corner.</summary>
    public Vector2 ToStage(float x, float y, Vector2 canvas) =>
        new((x * Density - Left) / Scale, canvas.Y - (y * Density - Top) / Scale);

    /// <summary>All pixels on which an area of the stage shows, as it is painted.</summary>
    public SKRectI ToPixels(SKRect area) =>
        SKRectI.Ceiling(SKRect.Create(area.Left * Scale + Left, area.Top * Scale + Top, area.Width * Scale, area.Height * Scale), true);

    /// <summary>From a point of the stage to the window.</summary>
    public Vector2 ToWindow(Vector2 point, Vector2 canvas) =>
        new((point.X * Scale + Left) / Density, ((canvas.Y - point.Y) * Scale + Top) / Density);
}
