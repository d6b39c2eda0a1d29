namespace Solvira.UI.Effects;

/// <summary>The small painted things that fly about. They are pale, so that each particle can have a colour of its own.</summary>
internal static class ParticleSprites
{
    public static readonly Sprite Leaf = Paint(64, 64, canvas =>
    {
        Fill(canvas, "M4 60 C2 26 26 4 60 4 C62 38 38 62 4 60 Z", Grey(255));
        Fill(canvas, "M4 60 C24 44 42 26 60 4 C62 38 38 62 4 60 Z", Grey(214));
    });

    /// <summary>A scrap of paper, torn by hand.</summary>
    public static readonly Sprite Scrap = Paint(32, 32, canvas =>
    {
        Fill(canvas, "M3 7 L27 2 L30 23 L8 30 Z", Grey(255));
        Fill(canvas, "M30 23 L8 30 L12 21 Z", Grey(210));
    });

    /// <summary>A glint with four points. Its rim lets it show on pale ground too.</summary>
    public static readonly Sprite Glint = Paint(64, 64, canvas =>
    {
        Fill(canvas, "M32 0 C35 21 43 29 64 32 C43 35 35 43 32 64 C29 43 21 35 0 32 C21 29 29 21 32 0 Z", Theme.Gold);
        Fill(canvas, "M32 10 C34 25 39 30 54 32 C39 34 34 39 32 54 C30 39 25 34 10 32 C25 30 30 25 32 10 Z", new SKColor(0xff, 0xf9, 0xe6));
    });

    /// <summary>A falling drop, drawn long by its speed.</summary>
    public static readonly Sprite Drop = Paint(8, 96, canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true };
        paint.Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, 96), [SKColors.White.WithAlpha(0), SKColors.White], SKShaderTileMode.Clamp);
        canvas.DrawRoundRect(1, 0, 6, 96, 3, 3, paint);
    });

    /// <summary>A small cloud, lit from the upper left.</summary>
    public static readonly Sprite Puff = Paint(128, 128, canvas =>
    {
        ReadOnlySpan<(float X, float Y, float Radius)> parts = [(42, 74, 32), (86, 76, 32), (62, 48, 34), (66, 84, 34)];
        using var paint = new SKPaint { IsAntialias = true };
        foreach (byte light in (ReadOnlySpan<byte>)[232, 255])
        {
            float lit = light == 255 ? 7 : 0;
            paint.Color = Grey(light);
            foreach ((float x, float y, float radius) in parts)
                canvas.DrawCircle(x - lit * .7f, y - lit, radius - lit * .6f, paint);
        }
    });

    private static SKColor Grey(byte light) => new(light, light, light);

    private static void Fill(SKCanvas canvas, string path, SKColor color)
    {
        using SKPath outline = SKPath.ParseSvgPathData(path);
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        canvas.DrawPath(outline, paint);
    }

    private static Sprite Paint(int width, int height, Action<SKCanvas> paint)
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(width, height));
        paint(surface.Canvas);
        return new Sprite(surface.Snapshot());
    }
}
