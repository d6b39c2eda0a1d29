namespace Solvira.Title;

/// <summary>A logo on a picture of the title, at a place of its own.</summary>
public sealed record LogoImageData(Sprite? LogoSprite)
{
    public Vector2 AnchorPosition { get; init; }

    /// <summary>The height follows from the sprite.</summary>
    public float Width { get; init; } = 100;

    public Vector2 Pivot { get; init; } = new(.5f);

    public Vector2 AnchorMin { get; init; } = new(.5f);

    public Vector2 AnchorMax { get; init; } = new(.5f);
}

/// <summary>A picture of the title with the logos that move with it.</summary>
public sealed record BackgroundWithLogos(Sprite? Background = null, params IReadOnlyList<LogoImageData> Logos);

/// <summary>Shows one picture of the title with its logos.</summary>
public sealed class TitleBackgroundImageController : Component
{
    private readonly Picture _picture = new();

    private Vector2 ParentSize => Node.Parent!.Size;

    /// <summary>How much wider than the title the picture is.</summary>
    private float Overflow => MathF.Max(0, Node.Width - ParentSize.X);

    internal Vector2 MoveStart => new(Overflow / 2, 0);

    internal Vector2 MoveEnd => new(-Overflow / 2, 0);

    internal Vector2 OffscreenRight => new((ParentSize.X + Node.Width) / 2, 0);

    internal Vector2 OffscreenLeft => -OffscreenRight;

    public static Node Build() => new("BackgroundImage", Place.Middle(0, 0)) { new TitleBackgroundImageController() };

    /// <summary>Shows a picture that covers its parent, and is at least so many times as wide.</summary>
    internal void Show(BackgroundWithLogos background, float widest = 0)
    {
        _picture.Sprite = background.Background;
        Vector2 size = background.Background!.Size;
        float scale = MathF.Max(MathF.Max(ParentSize.X / size.X, ParentSize.Y / size.Y), widest * ParentSize.X / size.X);
        Node.Place = Place.Middle(size.X * scale, size.Y * scale);
        ClearLogoImages();
        foreach (LogoImageData logo in background.Logos)
            AddLogoImage(logo);
    }

    protected override void Created() => Node.Add(_picture);

    private void AddLogoImage(LogoImageData logo)
    {
        if (logo.LogoSprite is not { } sprite)
            return;
        Vector2 size = new(logo.Width, logo.Width * sprite.Size.Y / sprite.Size.X);
        Node.Add(new Node("LogoImage", new Place(logo.AnchorMin, logo.AnchorMax, logo.Pivot, logo.AnchorPosition, size)) { new Picture(sprite) });
    }

    private void ClearLogoImages()
    {
        Node.DestroyChildren();
    }
}
