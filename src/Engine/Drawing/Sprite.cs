namespace Solvira.Engine;

/// <summary>
/// A picture to draw, and how it is divided and placed. Its pixels are decoded when they are drawn first; those of
/// content are forgotten when it was not seen for a while.
/// </summary>
public sealed class Sprite
{
    /// <summary>A picture may be shown this much larger than it was decoded before anybody sees it.</summary>
    private const float Tolerance = 1.15f;

    private readonly SKData? _encoded;
    private SKImage? _image;
    private Painted? _painted;
    private float _scale = 1;

    public Sprite(SKImage image)
    {
        _image = image;
        PixelSize = new(image.Width, image.Height);
    }

    /// <param name="encoded">The content of a picture file: PNG, JPEG or WebP.</param>
    public Sprite(ReadOnlySpan<byte> encoded) : this(SKData.CreateCopy(encoded))
    {
        IsContent = false;
    }

    /// <param name="content">A picture file that stays within reach, so that it can be decoded as often as needed.</param>
    public Sprite(SKData content)
    {
        _encoded = content;
        IsContent = true;
        using SKCodec codec = SKCodec.Create(content) ?? throw new InvalidDataException("These bytes are no picture.");
        PixelSize = new(codec.Info.Width, codec.Info.Height);
    }

    public Vector2 PixelSize { get; }

    /// <summary>1 on a canvas; pictures of a camera's world have more.</summary>
    public float PixelsPerUnit { get; init; } = 1;

    /// <summary>Width and height in units.</summary>
    public Vector2 Size => PixelSize / PixelsPerUnit;

    /// <summary>The point by which the picture stands in a world, as a share of its sides from the lower left.</summary>
    public Vector2 Pivot { get; init; } = new(.5f);

    /// <summary>The edges that keep their size when the picture is sliced, in pixels.</summary>
    public Padding Borders { get; init; }

    /// <summary>All pixels.</summary>
    public SKImage Image => ImageFor(1);

    /// <summary>Where the present pixels are not empty.</summary>
    internal Painted Painted => _painted ??= Painted.Of(_image!);

    internal bool IsOpaque => _image is { AlphaType: SKAlphaType.Opaque };

    internal bool IsContent { get; }

    /// <summary>What is done with the pixels when they are decoded.</summary>
    private Func<SKImage, SKImage>? Finish { get; init; }

    /// <summary>Who forgets the pixels when nobody sees them.</summary>
    internal Pixels? Keeper { get; set; }

    internal bool IsDecoded => _image != null;

    /// <summary>When the picture was seen last.</summary>
    internal double LastDrawn { get; set; }

    /// <summary>The same picture, painted over each time when its pixels are decoded. Only content can be.</summary>
    /// <param name="finish">Makes a new image of the same size, on any thread. The old one is gone afterwards.</param>
    public Sprite PaintedOver(Func<SKImage, SKImage> finish) =>
        IsContent ? new(_encoded!) { Finish = finish, PixelsPerUnit = PixelsPerUnit, Pivot = Pivot, Borders = Borders } : this;

    /// <summary>
    /// Decodes the pixels on another thread, as large as the stage shows them, so that the first frame with the picture
    /// need not wait. They are forgotten like all others when nobody sees them.
    /// </summary>
    /// <param name="share">How large it will be shown, as a share of its own size.</param>
    public async Task Prepare(float share = 1)
    {
        if (!IsContent)
            return;
        Stage stage = Stage.Current;
        stage.Pixels.Expect(this);
        float scale = stage.PixelScale * share;
        if (IsDecodedFor(scale))
            return;
        (SKImage image, float size) = await Task.Run(() => Decode(scale));
        if (IsDecodedFor(scale))
        {
            image.Dispose();
            return;
        }

        Forget();
        (_image, _scale) = (image, size);
    }

    /// <summary>The pixels that it takes to show the picture at a share of its own size. Content keeps no more of them than that.</summary>
    public SKImage ImageFor(float scale)
    {
        if (!IsDecodedFor(scale))
        {
            Forget();
            (_image, _scale) = Decode(scale);
        }

        return _image!;
    }

    internal void Forget()
    {
        _image?.Dispose();
        _image = null;
        _painted = null;
    }

    private bool IsDecodedFor(float scale) => _image != null && (_scale == 1 || scale <= _scale * Tolerance);

    private (SKImage Image, float Scale) Decode(float wanted)
    {
        float scale = 1;
        while (IsContent && wanted <= scale / 2 * Tolerance && scale > 1 / 8f)
            scale /= 2;
        SKImage image = scale == 1 ? SKImage.FromEncodedData(_encoded).ToRasterImage(true) : DecodeSmaller(scale);
        if (Finish == null)
            return (image, scale);
        using (image)
            return (Finish(image), scale);
    }

    private SKImage DecodeSmaller(float scale)
    {
        using SKCodec codec = SKCodec.Create(_encoded);
        // WebP and JPEG can be decoded at another size; PNG answers with its own.
        SKSizeI size = codec.GetScaledDimensions(scale);
        var format = new SKImageInfo(size.Width, size.Height, SKImageInfo.PlatformColorType, codec.Info.IsOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul);
        using var pixels = new SKBitmap(format);
        codec.GetPixels(format, pixels.GetPixels());
        if (size.Width <= PixelSize.X * scale * Tolerance)
            return Share(pixels);
        using SKBitmap smaller = pixels.Resize(format.WithSize((int)MathF.Ceiling(PixelSize.X * scale), (int)MathF.Ceiling(PixelSize.Y * scale)), Painter.Smooth);
        return Share(smaller);
    }

    /// <summary>An image of the same pixels, which go with it.</summary>
    private static SKImage Share(SKBitmap pixels)
    {
        pixels.SetImmutable();
        return SKImage.FromBitmap(pixels);
    }
}
