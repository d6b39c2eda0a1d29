namespace Solvira.Engine;

/// <summary>
/// Textures in the colours of their surfaces. A finished tile in the pixels of the screen costs no more than a plain
/// colour; laying a texture over a colour costs fifty times as much.
/// </summary>
internal sealed class Textures
{
    private const int Most = 64;

    private readonly Dictionary<(Sprite Texture, SKColor Color), SKShader> _known = [];
    private float _scale;

    /// <summary>Pixels of the screen a canvas unit. Another scale needs other tiles.</summary>
    public float Scale
    {
        get => _scale;
        set
        {
            if (_scale == value)
                return;
            _scale = value;
            Clear();
        }
    }

    public SKShader Find(Sprite texture, SKColor color)
    {
        if (_known.TryGetValue((texture, color), out SKShader? known))
            return known;
        if (_known.Count >= Most)
            Clear();
        return _known[(texture, color)] = Make(texture, color.WithAlpha(255));
    }

    private SKShader Make(Sprite texture, SKColor color)
    {
        int width = (int)MathF.Ceiling(texture.Size.X * Scale);
        int height = (int)MathF.Ceiling(texture.Size.Y * Scale);
        using SKSurface surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        using SKColorFilter tint = SKColorFilter.CreateBlendMode(color, SKBlendMode.Modulate);
        using var paint = new SKPaint { ColorFilter = tint };
        surface.Canvas.DrawImage(texture.Image, new SKRect(0, 0, width, height), Painter.Smooth, paint);
        using SKImage tile = surface.Snapshot();
        var size = SKMatrix.CreateScale(texture.Size.X / width, texture.Size.Y / height);
        return tile.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, new SKSamplingOptions(SKFilterMode.Nearest), size);
    }

    private void Clear()
    {
        foreach (SKShader shader in _known.Values)
            shader.Dispose();
        _known.Clear();
    }
}
