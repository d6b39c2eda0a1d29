using Solvira.UI;

namespace Solvira.Home.Story;

public sealed partial class StoryDialogueWindow : ITemplate
{
    /// <summary>How much of the screen's height the bars at its upper and lower edge take.</summary>
    private const float BarHeight = .15f;

    /// <summary>Half of the screen is one person's room; the picture reaches beyond it on both sides.</summary>
    private static readonly Vector2 PersonSize = new(540, 810), PictureSize = new(1024, 1536);

    private readonly Label _characterName = new() { ReadsTags = false };
    private readonly Label _dialogueText = new() { VerticalAlign = VerticalAlign.Top };
    private readonly Picture _nameplateImage = new();
    private readonly Toggle _autoPlayToggle = new();
    private readonly Node _people = new("People");
    private Node _scenery = null!;
    private Node _nameplate = null!;
    private Node _hint = null!;

    public static Node Build()
    {
        var window = new StoryDialogueWindow();
        window._autoPlayToggle.Changed = window.OnAutoPlayToggleValueChangedHandler;
        window._scenery = new("Scenery") { window._people };
        window._hint = new("Hint", Place.BottomRight(44, 38, 32, 22)) { new Shape("M0 0 L32 0 L16 22 Z") { Color = Theme.Main, TakesTouches = false } };
        window._nameplate = new("Nameplate", Place.TopLeft(16, -64, 440, 110))
        {
            window._nameplateImage,
            Kit.Text(window._characterName, Theme.Title with { Size = 46 }, Theme.OnDark).At(Place.Fill(left: 56, top: 8, right: 116, bottom: 14)),
        };
        return new Node("StoryDialogueWindow")
        {
            window,
            window._speakingAudio,
            new Panel { Color = Theme.Shade },
            window._scenery,
            Shade("UpperBar", new Place(new(0, 1 - BarHeight), Vector2.One, new(.5f, 1), Vector2.Zero, Vector2.Zero), .4f, 0),
            Shade("LowerBar", new Place(Vector2.Zero, new(1, BarHeight), new(.5f, 0), Vector2.Zero, new(0, 452)), 0, .8f),
            new Node("NextButton") { new Button(window.OnNextButtonClickHandler) },
            new Node("DialogueBox", Place.BottomRow(64, 360, Gap.L, Gap.L))
            {
                new Panel { Color = SKColor.Parse("#fbf1dd"), Radius = 40, Texture = Theme.FinePaper, Shadow = Surfaces.Shade(.4f, 14, 22), TakesTouches = false },
                Kit.Text(window._dialogueText, Theme.Speech).At(Place.Fill(left: 56, top: 74, right: 56, bottom: 50)),
                window._hint,
                window._nameplate,
            },
            window.BuildStrip(),
        };
    }

    private Node BuildStrip()
    {
        return Kit.Row(0, Tool("SkipButton", new Button(OnSkipButtonClickHandler), Sign.Skip, "Skip"))
            .On(Surfaces.Glass(48), new Padding(12, 0)).At(Place.TopRight(Gap.L, 36, 640, 96));
    }

    private static Node Tool(string name, Control control, Sign sign, Words words) =>
        new(name) { control, new HorizontalGroup { Spacing = 12, Padding = new Padding(24, 0) }, Kit.Symbol(sign, 37, Theme.OnDark), Kit.Text(words, Theme.Label, Theme.OnDark) };

    private static Node BuildPerson()
    {
        var picture = new Picture { TakesTouches = false };
        return new Node("Person", Place.Bottom(0, PersonSize.X, PersonSize.Y))
        {
            new StoryDialogueCharacterImage(picture) { ZoomOutColor = new(170, 160, 176) },
            new Node("Picture", Place.Bottom(0, PictureSize.X, PictureSize.Y)) { picture },
        };
    }

    private static Node Shade(string name, Place place, float above, float below) => new(name, place)
    {
        new Panel { Color = Theme.Shade.Strong(above), ColorBelow = Theme.Shade.Strong(below), TakesTouches = false },
    };
}
