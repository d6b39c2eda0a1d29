/*
 * Puts together the tree of nodes that the story window consists of. Build makes the window, takes
 * the popup, the cards and the log from their own Build methods, and hands their components to
 * fields that the rest of the class uses without null checks. BuildDialogueBox and BuildStrip run
 * once within it, while BuildPerson is called later, when somebody new comes on stage.
 */
using Solvira.Core.Localization;
using Solvira.UI;

namespace Solvira.Home.Story;

public sealed partial class StoryDialogueWindow : ITemplate
{
    /// <summary>How much of the screen's height the bars at its upper and lower edge take.</summary>
    private const float BarHeight = .15f;

    /// <summary>The place is larger than the screen, so that its edges stay out of sight when it shakes.</summary>
    private const float Overlap = StoryEffectAnimationHelper.Strength + 1;

    /// <summary>Half of the screen is one person's room; the picture reaches beyond it on both sides.</summary>
    private static readonly Vector2 PersonSize = new(540, 810), PictureSize = new(1024, 1536);

    /// <summary>How lines can be written, by the names that scenes give.</summary>
    private static readonly Dictionary<string, TextStyle> TextStyles = new() { ["StoryDialogue_default"] = Theme.Speech };

    private readonly Label _dialogueText = new() { VerticalAlign = VerticalAlign.Top };
    private readonly Toggle _autoPlayToggle = new();
    private readonly Node _autoPlaySign = ToolSign(Sign.Auto);
    /// <summary>
    /// Holds the persons; their order among its children is who stands in front, and At sorts by
    /// it.
    /// </summary>
    private readonly Node _people = new("People");
    private readonly StoryDialogueSystemEventHelper _systemEventHelper = new();
    /// <summary>
    /// Build sets this and the fields below. A window made with new alone has them null.
    /// </summary>
    private StoryDialogueEffectHelper _effectHelper = null!;
    private StoryDialoguePopupImageHelper _popupImageHelper = null!;
    private StoryDialoguePrayerHelper _prayerHelper = null!;
    private StoryLogPanel _logPanel = null!;
    private Node _scenery = null!;
    private Node _dialogueBox = null!;
    private Nameplate _nameplate = null!;
    private Node _hint = null!;

    public static Node Build()
    {
        // Where a letter is a whole syllable, it takes as long as speaking it.
        var window = new StoryDialogueWindow { TypingSpeed = LanguageSettingHelper.CurrentLocaleCode == STSTEM_LANGUAGE_CODE.English.Code ? .05f : .12f };
        Node popupImage = StoryDialoguePopupImageHelper.Build();
        Node prayers = StoryDialoguePrayerHelper.Build();
        Node log = StoryLogPanel.Build();
        log.Active = false;
        // SetBackground later adds the picture here beside the people, so a shake moves both while
        // the box and the buttons stay still. The scenery must exist before the effect helper,
        // which is given it to shake.
        window._scenery = new("Scenery") { window._people };
        window._effectHelper = new(window._scenery);
        window._popupImageHelper = popupImage.Get<StoryDialoguePopupImageHelper>()!;
        window._prayerHelper = prayers.Get<StoryDialoguePrayerHelper>()!;
        // A tap on a card takes the same way as a tap on the story, with the same cooldown.
        window._prayerHelper.OnNextButtonClick += window.OnNextButtonClickHandler;
        window._logPanel = log.Get<StoryLogPanel>()!;
        window._dialogueBox = window.BuildDialogueBox();
        // The children go from back to front. The large button lies over the dialogue box, so that
        // a tap on the words counts too, but under the cards, the strip and the log, which have
        // controls of their own. The shades take no touches.
        return new Node("StoryDialogueWindow")
        {
            window,
            window._speakingAudio,
            window._systemEventHelper,
            window._effectHelper,
            window._scenery,
            Shade("UpperBar", new Place(new(0, 1 - BarHeight), Vector2.One, new(.5f, 1), Vector2.Zero, Vector2.Zero), .2f, 0),
            Shade("LowerBar", new Place(Vector2.Zero, new(1, BarHeight), new(.5f, 0), Vector2.Zero, new(0, 452)), 0, .8f),
            popupImage,
            window._dialogueBox,
            new Node("NextButton") { new Button(window.OnNextButtonClickHandler) },
            prayers,
            window.BuildStrip(),
            log,
        };
    }

    private Node BuildDialogueBox()
    {
        // Marks a line that is fully written: StartTypingAnimation hides it and FinishLine shows
        // it.
        _hint = new("Hint", Place.BottomRight(44, 38, 32, 22)) { new Shape("M0 0 L32 0 L16 22 Z") { Color = Theme.Main, TakesTouches = false } };
        Node nameplate = Nameplate.Build(88, Theme.Name with { Size = 46 });
        nameplate.Position = new(40, 50);
        _nameplate = nameplate.Get<Nameplate>()!;
        return new Node("DialogueBox", Place.BottomRow(64, 360, Gap.L, Gap.L))
        {
            new Panel { Color = SKColor.Parse("#fbf1dd"), Radius = 40, Texture = Theme.FinePaper, Shadow = Surfaces.Shade(.4f, 14, 22) },
            Kit.Text(_dialogueText, Theme.Speech).At(Place.Fill(left: 56, top: 74, right: 56, bottom: 50)),
            _hint,
            nameplate,
        };
    }

    /// <summary>Log, auto and skip. The strip grows to the left with its words.</summary>
    private Node BuildStrip()
    {
        _autoPlayToggle.Changed = OnAutoPlayToggleValueChangedHandler;
        Node strip = Kit.Row(0,
            Tool("LogButton", new Button(OnLogButtonClickHandler), ToolSign(Sign.Log), SystemMessageKeys.StoryLog),
            Tool("AutoPlayToggle", _autoPlayToggle, _autoPlaySign, SystemMessageKeys.StoryAuto),
            Tool("SkipButton", new Button(OnSkipButtonClickHandler), ToolSign(Sign.Skip), SystemMessageKeys.StorySkip));
        strip.Add(new ContentFitter { Width = true, Height = false });
        return strip.On(Surfaces.Glass(48), new Padding(Gap.S, 0)).At(Place.TopRight(Gap.L, 36, 0, 96));
    }

    private static Node ToolSign(Sign sign) => Kit.Symbol(sign, 37, Theme.OnDark);

    /// <summary>
    /// The words are a key of the SystemMessage table, not the text itself.
    /// </summary>
    private static Node Tool(string name, Control control, Node sign, string words) => new(name)
    {
        control,
        new HorizontalGroup { Spacing = 12, Padding = new Padding(Gap.M, 0) },
        sign,
        Kit.Text((LOCALIZATION_DATA_TABLE.SystemMessage, words), Theme.Label, Theme.OnDark),
    };

    /// <summary>
    /// The node is the room of 540 by 810 and the picture a child of 1024 by 1536, so with both
    /// centred (1024 - 540) / 2 = 242 stick out on each side. The character image sits on the outer
    /// node, because FreeImage fetches it from there.
    /// </summary>
    private static Node BuildPerson()
    {
        var picture = new Picture { TakesTouches = false };
        return new Node("Person", Place.Bottom(0, PersonSize.X, PersonSize.Y))
        {
            new StoryDialogueCharacterImage(picture) { ZoomOutColor = new(228, 222, 232) },
            new Node("Picture", Place.Bottom(0, PictureSize.X, PictureSize.Y)) { picture },
        };
    }

    /// <summary>
    /// The numbers are the strength of the shade at the upper and at the lower edge. The upper bar
    /// runs from .2 to 0 and the lower one from 0 to .8, so both are clear towards the middle of
    /// the screen.
    /// </summary>
    private static Node Shade(string name, Place place, float above, float below) => new(name, place)
    {
        new Panel { Color = Theme.Shade.Strong(above), ColorBelow = Theme.Shade.Strong(below), TakesTouches = false },
    };
}
