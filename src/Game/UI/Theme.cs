namespace Solvira.UI;

/// <summary>The look of the whole game: colours by their role, and the styles of all texts.</summary>
public static class Theme
{
    // Text, and what stands on dark ground.
    public static readonly SKColor Ink = SKColor.Parse("#3d2c38");
    public static readonly SKColor Quiet = SKColor.Parse("#7a645f");
    public static readonly SKColor OnDark = SKColor.Parse("#fff6e4");
    public static readonly SKColor OnDarkQuiet = SKColor.Parse("#e3d2c4");

    // Paper, from the row that lies on top to the hollow in it.
    public static readonly SKColor Card = SKColor.Parse("#fffaf0");
    public static readonly SKColor Sheet = SKColor.Parse("#f5ead3");
    public static readonly SKColor Well = SKColor.Parse("#ead9b9");
    public static readonly SKColor Line = SKColor.Parse("#dcc8a4");

    /// <summary>The next step. A screen has one thing in this colour, or none.</summary>
    public static readonly SKColor Main = SKColor.Parse("#c4583a");

    /// <summary>The same action repeated in a list, and what is switched on.</summary>
    public static readonly SKColor Calm = SKColor.Parse("#4d7b72");

    public static readonly SKColor Gold = SKColor.Parse("#dfa23d");
    public static readonly SKColor Alert = SKColor.Parse("#c23b46");
    public static readonly SKColor Good = SKColor.Parse("#5f8a4c");

    /// <summary>Plum instead of black: shadows, and glass over pictures.</summary>
    public static readonly SKColor Shade = SKColor.Parse("#2c1f35");

    // Asian letters fill their box and look larger than Latin ones of the same size.
    private static readonly Font AsianSans = new("Noto Sans CJK JP") { Scale = .93f };
    private static readonly Font AsianSerif = new("Noto Serif CJK JP", AsianSans) { Scale = .93f };
    private static readonly Font Sans = new("Cabin", AsianSans) { Languages = [TextLanguage.English], Weight = 500 };
    private static readonly Font Serif = new("Averia Serif GWF", AsianSerif, AsianSans) { Languages = [TextLanguage.English] };

    private static readonly Font Handwriting = new(
        "Klee One",
        new Font("Nanum Pen Script") { Languages = [TextLanguage.Korean], Scale = 1.25f },
        new Font("LXGW WenKai") { Languages = [TextLanguage.SimplifiedChinese, TextLanguage.TraditionalChinese] },
        AsianSans)
    { Languages = [TextLanguage.English, TextLanguage.Japanese], Weight = 600 };

    /// <summary>Families that come with the game, because few devices have them, with their weights.</summary>
    public static readonly (string Family, int Weight)[] Families = [(Sans.Name, 500), (Sans.Name, 700), (Serif.Name, 400), (Serif.Name, 700)];

    /// <summary>Where the letters of a language come from if no font for it is installed.</summary>
    public static IReadOnlyList<Font> LetterSources
    {
        get;
        set
        {
            foreach (Font font in new[] { Sans, Serif, Handwriting })
                font.Fallbacks = [.. font.Fallbacks.Except(field), .. value];
            field = value;
        }
    } = [];

    public static readonly TextStyle Display = Print(76, 1.1f);
    public static readonly TextStyle Title = Print(52, 1.14f);
    public static readonly TextStyle Name = Print(40, 1.16f);
    public static readonly TextStyle Speech = Read(50, 1.34f);
    public static readonly TextStyle Body = Read(36, 1.34f);
    public static readonly TextStyle Small = Read(30, 1.3f);
    public static readonly TextStyle Button = Read(44, 1.1f) with { Bold = true };
    public static readonly TextStyle SmallButton = Button with { Size = 36 };
    public static readonly TextStyle Label = Read(32, 1.16f) with { Bold = true };
    public static readonly TextStyle Tiny = Read(28, 1.14f) with { Bold = true };

    /// <summary>What people of the story write themselves.</summary>
    public static readonly TextStyle Letter = new() { Font = Handwriting, Size = 48, LineHeight = 1.42f };

    /// <summary>The tooth of paper, for sheets and tags.</summary>
    public static readonly Sprite Paper = Grain(1);

    /// <summary>A finer tooth, for cards and buttons.</summary>
    public static readonly Sprite FinePaper = Grain(.7f);

    /// <summary>However long a translation is, no text becomes smaller.</summary>
    private const float SmallestText = 26;

    /// <summary>Names and titles.</summary>
    private static TextStyle Print(float size, float lineHeight) =>
        new() { Font = Serif, Size = size, SmallestSize = SmallestText, LineHeight = lineHeight, Bold = true };

    /// <summary>Everything that is read.</summary>
    private static TextStyle Read(float size, float lineHeight) =>
        new() { Font = Sans, Size = size, SmallestSize = SmallestText, LineHeight = lineHeight };

    private static Sprite Grain(float strength)
    {
        const int size = 256;
        using SKSurface surface = SKSurface.Create(new SKImageInfo(size, size, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        surface.Canvas.Clear(SKColors.White);
        using SKShader noise = SKShader.CreatePerlinNoiseFractalNoise(.35f, .5f, 3, 4, new SKSizeI(size, size));
        // Warm brown where the noise is high, nothing where it is low.
        using SKColorFilter fibre = SKColorFilter.CreateColorMatrix(
        [
            0, 0, 0, 0, .80f,
            0, 0, 0, 0, .68f,
            0, 0, 0, 0, .58f,
            strength * .24f, 0, 0, 0, strength * -.08f,
        ]);
        using var paint = new SKPaint { Shader = noise, ColorFilter = fibre, BlendMode = SKBlendMode.Multiply };
        surface.Canvas.DrawPaint(paint);
        return new Sprite(surface.Snapshot());
    }
}

/// <summary>The only distances between things.</summary>
public static class Gap
{
    public const float XS = 8;
    public const float S = 16;
    public const float M = 24;
    public const float L = 40;
    public const float XL = 64;
}
