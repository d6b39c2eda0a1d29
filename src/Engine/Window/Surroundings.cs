namespace Solvira.Engine;

/// <summary>What a window of another shape shows around the canvas: the canvas's own picture, darker and out of focus.</summary>
internal sealed class Surroundings : IDisposable
{
    /// <summary>So few pixels are blurred quickly, and nobody sees them.</summary>
    private const int Width = 36, Height = 64;

    /// <summary>While places fade into each other, not every frame counts.</summary>
    private const double Rest = .5;

    private SKImage? _picture;
    private bool _isOutdated = true;
    private double _taken = double.MinValue;

    /// <summary>Looks at the canvas again when all of it has changed, and says whether the surroundings are new.</summary>
    /// <param name="surface">The window's pixels, with the canvas on them.</param>
    public bool Follow(SKSurface? surface, CanvasFit fit, Stage stage, bool changedAll)
    {
        _isOutdated |= changedAll;
        if (!_isOutdated || surface == null || stage.Clock.UnscaledTime < _taken + Rest)
            return false;
        (_isOutdated, _taken) = (false, stage.Clock.UnscaledTime);
        using SKImage seen = surface.Snapshot(fit.ToPixels(new SKRect(0, 0, stage.Size.X, stage.Size.Y)));
        using SKSurface small = SKSurface.Create(new SKImageInfo(Width, Height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        using var blur = SKImageFilter.CreateBlur(2.5f, 2.5f, SKShaderTileMode.Clamp);
        using var shade = SKColorFilter.CreateBlendMode(new SKColor(150, 138, 150), SKBlendMode.Modulate);
        using var paint = new SKPaint { ImageFilter = blur, ColorFilter = shade };
        small.Canvas.DrawImage(seen, new SKRect(0, 0, Width, Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
        _picture?.Dispose();
        _picture = small.Snapshot();
        return true;
    }

    /// <summary>Covers the whole window. At the canvas's edges its picture goes on, as in a mirror.</summary>
    public void Draw(SKCanvas canvas, CanvasFit fit, Stage stage)
    {
        if (_picture == null)
            return;
        float scale = stage.Size.X * fit.Scale / Width;
        using SKShader mirrored = _picture.ToShader(
            SKShaderTileMode.Mirror, SKShaderTileMode.Mirror, new SKSamplingOptions(SKCubicResampler.Mitchell), SKMatrix.CreateScaleTranslation(scale, scale, fit.Left, fit.Top));
        using var paint = new SKPaint { Shader = mirrored };
        canvas.DrawPaint(paint);
    }

    public void Dispose() => _picture?.Dispose();
}
