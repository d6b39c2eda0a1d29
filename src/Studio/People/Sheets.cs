
/*
 * Arranges finished pictures on new sheets and writes them as PNG. Thumbnail, Cards and Scene all
 * run through Compose, which makes the sheet, lays the ground and lets a callback paint, and
 * through Put, which scales a crop into its place. Bounds reads raw pixels to find where a figure
 * begins. The pictures passed in are not disposed here, and the returned sheets belong to the
 * caller.
 */
namespace Solvira.Studio.People;

/// <summary>Finished pictures put together: thumbnails, overview sheets, scenes.</summary>
internal static class Sheets
{
    /// <summary>
    /// Mipmaps let a strong reduction, such as 600 to 256, average the pixels instead of skipping
    /// some.
    /// </summary>
    private static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>Head and shoulders, square.</summary>
    public static SKBitmap Thumbnail(SKBitmap portrait, int size = 256) => Compose(size, size, SKColors.Transparent, c =>
    {
        // A figure that starts at row 150 is cropped from 126. The limit of 400 ends the crop at
        // row 1000 at the latest.
        float top = Math.Clamp(Bounds(portrait).Top - 24, 0, 400);
        Put(c, portrait, SKRect.Create(210, top, 600, 600), new(0, 0, size, size));
    });

    /// <summary>Pictures side by side on coloured card, each with its name.</summary>
    public static SKBitmap Cards(IReadOnlyList<(string Name, SKBitmap Picture)> items, int columns, float scale, SKRect crop)
    {
        SKColor[] cards = [new(0xffd9cdb4), new(0xffa9b8a4), new(0xffd8b08c), new(0xff9fb0b8), new(0xffc9a9a0)];
        // Rows are rounded up: 7 items in 3 columns give (7 + 2) / 3 = 3. The number of columns
        // must be above zero.
        int w = (int)(crop.Width * scale), h = (int)(crop.Height * scale), gap = 12, rows = (items.Count + columns - 1) / columns;
        return Compose(columns * (w + gap) + gap, rows * (h + gap) + gap, new(0xfff3ead8), canvas =>
        {
            using var font = new SKFont(SKTypeface.Default, 22);
            using var ink = new SKPaint { Color = new(60, 44, 52), IsAntialias = true };
            for (int i = 0; i < items.Count; i++)
            {
                // Item 4 of 3 columns lands in column 1, row 1, counted from zero. The card
                // colours start again after the fifth.
                var box = SKRect.Create(gap + i % columns * (w + gap), gap + i / columns * (h + gap), w, h);
                using var card = new SKPaint { Color = cards[i % cards.Length] };
                canvas.DrawRect(box, card);
                Put(canvas, items[i].Picture, crop, box);
                canvas.DrawText(items[i].Name, box.Left + 12, box.Top + 28, SKTextAlign.Left, font, ink);
            }
        });
    }

    /// <summary>Figures over a painted place as the game shows them: 1080 x 1920, figures 1.25 times as large, x is the middle of each.</summary>
    public static SKBitmap Scene(string place, IEnumerable<(SKBitmap Figure, float X)> figures) =>
        Compose(1080, 1920, SKColors.Black, canvas =>
    {
        using var back = SKBitmap.Decode(place) ?? throw new IOException($"{place} is not a picture.");
        // The larger ratio makes the place cover the whole scene, and what is too much is cut
        // evenly from both sides. A back of 1000 x 1500 gives k = 1.28 and a crop of 843.75 x
        // 1500, which starts at x = 78.125.
        float k = MathF.Max(1080f / back.Width, 1920f / back.Height), w = 1080 / k, h = 1920 / k;
        Put(canvas, back, SKRect.Create((back.Width - w) / 2, (back.Height - h) / 2, w, h), new(0, 0, 1080, 1920));
        // Later figures cover earlier ones. Each must be a full portrait sheet, since the crop is
        // Portrait's width and height.
        foreach (var (figure, x) in figures)
            Put(canvas, figure, new(0, 0, Portrait.Width, Portrait.Height), SKRect.Create(x - 640, 0, 1280, 1920));
    });

    /// <summary>
    /// The canvas is disposed on return, so the callback must do its drawing at once and not keep
    /// it.
    /// </summary>
    public static SKBitmap Compose(int width, int height, SKColor ground, Action<SKCanvas> paint)
    {
        var sheet = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(ground);
        paint(canvas);
        return sheet;
    }

    private static void Put(SKCanvas canvas, SKBitmap picture, SKRect from, SKRect to)
    {
        using var image = SKImage.FromBitmap(picture);
        canvas.DrawImage(image, from, to, smooth);
    }

    /// <summary>The smallest box around everything painted.</summary>
    public static SKRectI Bounds(SKBitmap b)
    {
        // Reads each pixel as one number, which needs four bytes per pixel and rows without
        // padding, as in the sheets of Compose. A pixel counts as painted as soon as any of its
        // bytes is not zero.
        var pixels = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(b.GetPixelSpan());
        var box = SKRectI.Empty;
        for (int y = 0; y < b.Height; y++)
        {
            var row = pixels.Slice(y * b.Width, b.Width);
            int left = row.IndexOfAnyExcept(0u);
            if (left < 0)
                continue;
            // Right and bottom are exclusive: pixels 3 to 7 painted in row 10 give the box 3, 10,
            // 8, 11.
            var line = new SKRectI(left, y, row.LastIndexOfAnyExcept(0u) + 1, y + 1);
            // The first row is taken as it is, because a union with the empty box would stretch it
            // to 0,0. A picture with nothing painted returns the empty box.
            box = box.IsEmpty ? line : SKRectI.Union(box, line);
        }

        return box;
    }

    public static void Save(SKBitmap picture, string file)
    {
        using var pixels = picture.PeekPixels();
        using var f = new SKFileWStream(file);
        // Encode reports failure by its result and not by an exception, so it is turned into one
        // here.
        if (!pixels.Encode(f, new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 3)))
            throw new IOException($"{file} could not be written.");
    }
}
