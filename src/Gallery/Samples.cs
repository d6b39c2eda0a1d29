/*
 * Draws the gallery's sample sprites in code and offers small builders for the nodes that its
 * pages are made of. The sprites are static fields: each is painted once, through the private
 * Paint method, and then shared by whoever shows it. Page stacks parts from top to bottom, Row
 * sets samples side by side, and Note, Heading and Button make the single pieces.
 */
namespace Solvira.Gallery;

/// <summary>What the pages show their facilities with.</summary>
internal static class Samples
{
    /// <summary>Hills under an evening sky, wider than high.</summary>
    public static readonly Sprite Landscape = Paint(480, 320, canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true };
        paint.Shader = SKShader.CreateLinearGradient(default, new(0, 320), [new SKColor(0x8f, 0xa9, 0xb8), new SKColor(0xf3, 0xc9, 0x98)], SKShaderTileMode.Clamp);
        canvas.DrawPaint(paint);
        // A shader takes precedence over the colour, so it must go before the circles are drawn.
        // The sun comes first; the hills are circles with their centres below the picture, each
        // overlapping the ones before. The first has its centre at 420 and a radius of 240, so its
        // top is at 180.
        paint.Shader = null;
        Circle(330, 150, 44, "#fff0cc");
        Circle(90, 420, 240, "#8c9a78");
        Circle(400, 460, 260, "#6f8468");
        Circle(240, 520, 260, "#4d7b72");

        void Circle(float x, float y, float radius, string color)
        {
            paint.Color = SKColor.Parse(color);
            canvas.DrawCircle(x, y, radius, paint);
        }
    });

    /// <summary>A frame of honey wood whose corners must not stretch.</summary>
    public static readonly Sprite Frame = new(Paint(96, 96, canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#b98a4e") };
        canvas.DrawRoundRect(0, 0, 96, 96, 20, 20, paint);
        paint.Color = SKColor.Parse("#e2bd82");
        canvas.DrawRoundRect(5, 4, 86, 84, 16, 16, paint);
        paint.Color = Theme.Card;
        canvas.DrawRoundRect(18, 18, 60, 60, 8, 8, paint);
        paint.Color = SKColor.Parse("#8a6234");
        // The four dots lie within 16 units of the edges, well inside the border of 30, and so
        // does the rounding of the inner card, which ends at 26. Anything moved beyond 30 would
        // stretch with the frame.
        foreach (float x in (ReadOnlySpan<float>)[12, 84])
        {
            canvas.DrawCircle(x, 12, 4, paint);
            canvas.DrawCircle(x, 84, 4, paint);
        }
    }).Image)
    { Borders = 30 };

    /// <summary>A checked cloth that repeats.</summary>
    public static readonly Sprite Cloth = Paint(48, 48, canvas =>
    {
        using var paint = new SKPaint { Color = Theme.Card };
        canvas.DrawPaint(paint);
        // The two half-transparent stripes overlap in the upper left quarter, which gives the
        // cloth three tones: about 35% colour under one stripe, 58% under both and none in the
        // lower right quarter. Each square is half the tile, so the pattern continues across the
        // seams.
        paint.Color = Theme.Main.WithAlpha(90);
        canvas.DrawRect(0, 0, 24, 48, paint);
        canvas.DrawRect(0, 0, 48, 24, paint);
    });

    /// <summary>A stamp with a perforated edge, to cut pictures with.</summary>
    public static readonly Sprite Stamp = Paint(180, 180, canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true };
        canvas.DrawRect(10, 10, 160, 160, paint);
        // Clear erases to transparency whatever colour the paint has, so the circles become holes
        // in the black square.
        paint.BlendMode = SKBlendMode.Clear;
        // Nine holes a side, 20 apart, run from 10 to 170 and so meet both corners exactly. The
        // corners are punched twice, which changes nothing.
        for (int i = 0; i <= 8; i++)
        {
            canvas.DrawCircle(10 + 20 * i, 10, 6, paint);
            canvas.DrawCircle(10 + 20 * i, 170, 6, paint);
            canvas.DrawCircle(10, 10 + 20 * i, 6, paint);
            canvas.DrawCircle(170, 10 + 20 * i, 6, paint);
        }
    });

    /// <summary>A cup of coffee.</summary>
    public static readonly Sprite Mug = Paint(256, 256, canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeWidth = 18 };
        Draw("M30 90 L190 90 L172 200 C170 214 160 220 150 220 L70 220 C60 220 50 214 48 200 Z", Theme.Calm);
        Draw("M38 150 L181 150 L175 186 L44 186 Z", Theme.Card);
        Draw("M30 92 A80 20 0 0 1 190 92 A80 20 0 0 1 30 92 Z", Theme.Calm.Mix(Theme.Card, .3f));
        Draw("M42 93 A68 14 0 0 1 178 93 A68 14 0 0 1 42 93 Z", SKColor.Parse("#5b3526"));
        // Only the handle is an open line. The stroke width of 18 set above has no effect on the
        // filled shapes before it.
        paint.Style = SKPaintStyle.Stroke;
        Draw("M186 116 C240 104 240 190 176 182", Theme.Calm);

        void Draw(string path, SKColor color)
        {
            paint.Color = color;
            canvas.DrawPath(SKPath.ParseSvgPathData(path), paint);
        }
    });

    /// <summary>A line that says what stands below it.</summary>
    public static Node Note(string text, Place place) => Kit.Text(text, color: Theme.Quiet).At(place);

    /// <summary>
    /// The text is also the node's name, and the height is read from the place, so the place needs
    /// a SizeDelta with a real height.
    /// </summary>
    public static Node Button(string text, Place place, Action clicked, Look look = Look.Calm) =>
        Kit.Button(text, new Button(clicked), text, look, place.SizeDelta.Y).At(place);

    /// <summary>A heading above what follows.</summary>
    public static Node Heading(string text) =>
        new(text) { new Label(text) { Style = Theme.Name, Color = Theme.Ink, VerticalAlign = VerticalAlign.Bottom }, new LayoutElement { MinHeight = 80 } };

    /// <summary>A page that is written from top to bottom.</summary>
    public static Node Page(string name, params ReadOnlySpan<Node> parts)
    {
        Node page = new(name, Place.Fill(Gap.L, Gap.M, Gap.L, Gap.M)) { new VerticalGroup { Spacing = Gap.S } };
        foreach (Node part in parts)
            page.Add(part);
        return page;
    }

    /// <summary>A row of equally wide samples, each with its name below.</summary>
    public static Node Row(float height, params ReadOnlySpan<Node> samples)
    {
        Node row = new("Row") { new HorizontalGroup { Spacing = Gap.M, Expand = true } };
        foreach (Node sample in samples)
        {
            // The sample's own name becomes the caption, so it has to be readable. The height
            // applies to the frame alone; the caption comes on top of it.
            row.Add(new Node(sample.Name)
            {
                new VerticalGroup { Spacing = Gap.XS },
                new Node("Frame", Place.TopRow(0, height)) { sample },
                new Node("Caption") { new Label(sample.Name) { Style = Theme.Small, Color = Theme.Quiet, Align = TextAlign.Center } },
            });
        }

        return row;
    }

    private static Sprite Paint(int width, int height, Action<SKCanvas> paint)
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(width, height));
        paint(surface.Canvas);
        // The snapshot is an image of its own and stays valid after the surface is disposed at the
        // end of the method.
        return new Sprite(surface.Snapshot());
    }
}
