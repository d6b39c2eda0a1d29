/*
 * Keeps the colours, fonts and text styles of the gallery's own furniture and builds two pieces
 * from them, a note and a button. Everything shared is static and read-only, set up once when the
 * class is first used.
 */
namespace Solvira.Gallery;

/// <summary>How the gallery's own bar, buttons and notes look. Pages use it around what they show.</summary>
internal static class Look
{
    public static readonly SKColor Paper = SKColor.Parse("#f3e6cc");
    public static readonly SKColor Card = SKColor.Parse("#fffaf0");
    public static readonly SKColor Well = SKColor.Parse("#ead9b9");
    public static readonly SKColor Ink = SKColor.Parse("#46313f");
    public static readonly SKColor Quiet = SKColor.Parse("#806a70");
    public static readonly SKColor Terracotta = SKColor.Parse("#c4583a");
    public static readonly SKColor Teal = SKColor.Parse("#4d7b72");
    public static readonly SKColor Gold = SKColor.Parse("#e2a43c");

    /// <summary>
    /// The fonts must stay above the styles: static fields are initialized in the order they are
    /// written, and a style placed earlier would get null.
    /// </summary>
    private static readonly Font Serif = new("Averia Serif GWF", Font.Default);
    private static readonly Font Sans = new("Cabin", Font.Default) { Weight = 500 };

    public static readonly TextStyle Title = new() { Font = Serif, Size = 52, Bold = true };
    public static readonly TextStyle Body = new() { Font = Sans, Size = 36 };
    public static readonly TextStyle Label = new() { Font = Sans, Size = 32, Bold = true };

    /// <summary>A line that says what stands below it.</summary>
    public static Node Note(string text, Place place) => new("Note", place) { new Label(text) { Style = Body, Color = Quiet } };

    /// <summary>
    /// Makes two panels of one colour, Teal if none is given: the lower is mixed with Ink to be
    /// darker, the upper belongs to the face that the button component receives.
    /// </summary>
    public static Node Button(string text, Place place, Action clicked, SKColor? color = null)
    {
        var face = new Node("Face")
        {
            new Panel { Color = color ?? Teal, Radius = 24 },
            new Node("Text", Place.Fill(16, 0, 16)) { new Label(text) { Style = Label, Color = Card, Align = TextAlign.Center } },
        };
        return new Node(text, place)
        {
            new Panel { Color = (color ?? Teal).Mix(Ink, .45f), Radius = 24 },
            face,
            new Button(clicked) { Face = face },
        };
    }
}
