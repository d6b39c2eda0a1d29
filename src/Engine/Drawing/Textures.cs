namespace Solvira.Engine;

/// <summary>
/// Textures in the colours of their surfaces, in pixels of the screen. Such a tile costs little more than a plain
/// colour; laying a texture over a colour costs fifty times as much.
/// </summary>
internal sealed class Textures(float scale)
{
    private const int Most = 64;

    private readonly Dictionary<(Sprite Texture, SKColor Color), SKShader> _known = [];

    public SKShader Find(Sprite texture, SKColor color)
    {
        // How much the surface covers is up to the paint.
        color = color.WithAlpha(255);
        if (_known.TryGetValue((texture, color), out SKShader? known))
            return known;
        // Colours that change all the time would fill the memory.
        if (_known.Count >= Most)
            _known.Clear();
        return _known[(texture, color)] = Make(texture, color);
    }

    private SKShader Make(Sprite texture, SKColor color)
    {
        int width = (int)MathF.Ceiling(texture.Size.X * scale);
        int height = (int)MathF.Ceiling(texture.Size.Y * scale);
        using SKSurface surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        using SKColorFilter tint = SKColorFilter.CreateBlendMode(color, SKBlendMode.Modulate);
        using var paint = new SKPaint { ColorFilter = tint };
        surface.Canvas.DrawImage(texture.Image, new SKRect(0, 0, width, height), Painter.Smooth, paint);
        using SKImage tile = surface.Snapshot();
        var size = SKMatrix.CreateScale(texture.Size.X / width, texture.Size.Y / height);
        return tile.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, Painter.Exact, size);
    }
}
