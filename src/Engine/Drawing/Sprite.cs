namespace Solvira.Engine;

/// <summary>A picture to draw, and how it is divided and placed. Its pixels are decoded when they are drawn first.</summary>
public sealed class Sprite
{
    private readonly SKData? _encoded;
    private SKImage? _image;

    public Sprite(SKImage image)
    {
        _image = image;
        PixelSize = new(image.Width, image.Height);
    }

    /// <param name="encoded">The content of a picture file: PNG, JPEG or WebP.</param>
    public Sprite(ReadOnlySpan<byte> encoded) : this(SKData.CreateCopy(encoded))
    {
    }

    internal Sprite(SKData encoded)
    {
        _encoded = encoded;
        using SKCodec codec = SKCodec.Create(_encoded) ?? throw new InvalidDataException("These bytes are no picture.");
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

    public SKImage Image => _image ??= SKImage.FromEncodedData(_encoded).ToRasterImage(true);
}
