/*
 * Turns a line's list of ids into a stack of cards that lie over the story until they are tapped
 * through. The helper has to come from Build, which sets the _prayerRect that Init, Show and Hide
 * work on. Init only stores the ids, then each Show moves _prayerIdIndex on by one and fills the
 * same two labels anew. The caller reads AwaitCall before Show to learn whether a card is left.
 */
using Solvira.Core.Story;
using Solvira.UI;

namespace Solvira.Home.Story;

/// <summary>Shows the postcards that people of the story wrote, one after the other, each tap the next.</summary>
public sealed class StoryDialoguePrayerHelper : StoryDialogueHelper, ITemplate
{
    private const float FadeTime = .4f;

    /// <summary>Seconds that a long text shows how far the player has read.</summary>
    private const float HandleTime = 2;

    private readonly Label _address = new(), _text = new();
    private readonly CrossedOut _crossedInAddress, _crossedInText;
    private readonly ScrollView _scrollView = new() { GrowsWithContent = true };
    private readonly Node _handle = new("Handle") { new Panel { Color = SKColor.Parse("#96896c40"), Radius = 6, TakesTouches = false } };
    private Node _prayerRect = null!;
    private string _currentStoryId = "";
    private string[] _prayerIds = [];
    /// <summary>
    /// Index of the card on show, -1 before the first. With two ids AwaitCall is true at -1 and 0,
    /// and false at 1, when the last card is out.
    /// </summary>
    private int _prayerIdIndex;

    private StoryDialoguePrayerHelper() => (_crossedInAddress, _crossedInText) = (new(_address), new(_text));

    /// <summary>Called by the button on the card, which does what a tap anywhere does.</summary>
    public event Action? OnNextButtonClick;

    public bool IsShowing => _prayerRect.Active;

    /// <summary>Whether the next tap shows a card instead of the next line.</summary>
    public bool AwaitCall => _prayerIdIndex + 1 < _prayerIds.Length;

    public static Node Build()
    {
        var helper = new StoryDialoguePrayerHelper();
        helper._prayerRect = new Node("Prayer") { new Panel { Color = Theme.Shade.Strong(.58f) }, new Button(() => helper.OnNextButtonClick?.Invoke()), helper.BuildCard() };
        helper._prayerRect.Active = false;
        return new Node("Prayers") { helper, helper._prayerRect };
    }

    /// <summary>
    /// An empty text or "none" leaves no ids, so AwaitCall is false from the start and no card
    /// comes.
    /// </summary>
    public override void Init(string storyId, string itemId)
    {
        (_currentStoryId, _prayerIds, _prayerIdIndex) = (storyId, Ids(itemId), -1);
        Hide();
    }

    /// <summary>Shows the next card, or takes the last one away.</summary>
    public override void Show()
    {
        if (!AwaitCall)
        {
            Hide();
            return;
        }

        // The first line break parts the address from the letter; a text without one is all
        // address. The s tags become links with the id of CrossedOut, whose Write is called once
        // both labels have their text.
        string[] letter = StoryTexts.Prayer(_currentStoryId, _prayerIds[++_prayerIdIndex]).Replace("<s>", $"<link={CrossedOut.Id}>").Replace("</s>", "</link>").Split('\n', 2);
        (_address.Text, _text.Text) = (letter[0], letter.ElementAtOrDefault(1) ?? "");
        _crossedInAddress.Write();
        _crossedInText.Write();
        // A fade still running from the card before would go on changing Alpha against the new
        // one.
        _prayerRect.KillTweens();
        _prayerRect.Active = true;
        _prayerRect.Alpha = 0;
        _prayerRect.FadeTo(1, FadeTime, Ease.Linear);
        _scrollView.NormalizedPosition = Vector2.One;
        ShowHandle();
    }

    /// <summary>
    /// Takes away the card only. The ids and the index stay, so it is Init that empties the stack.
    /// </summary>
    public override void Hide() => _prayerRect.Active = false;

    /// <summary>A postcard: to whom and the stamp, then what is written.</summary>
    private Node BuildCard()
    {
        SKColor ink = SKColor.Parse("#34405e");
        Node address = Kit.Text(_address, Theme.Letter, ink).Wide();
        address.Add(_crossedInAddress);
        Node text = Kit.Text(_text, Theme.Letter, ink);
        text.Add(_crossedInText);
        Node stamp = new("Stamp", Place.Middle(250, 216)) { new Postmark() };
        _scrollView.Content = Kit.Column(Gap.S, Kit.Row(Gap.M, address, stamp), text).At(Place.TopRow(0, 0));
        _scrollView.Content.Add(new ContentFitter());
        _scrollView.Scrolled += ShowHandle;
        // Ignored keeps the bar, and the button below it, out of the column that VerticalGroup
        // lays out, so both keep the places given here.
        Node bar = new("ScrollBar", new Place(Vector2.UnitX, Vector2.One, new(1, .5f), new(-24, 63), new(12, -214))) { new ScrollBar(_scrollView, _handle), _handle, new LayoutElement { Ignored = true } };
        Node next = Kit.Button("NextPrayerButton", new Button(() => OnNextButtonClick?.Invoke()), Look.Main, 104, Kit.Symbol(Sign.Next)).At(Place.BottomRight(44, 40, 150, 104));
        next.Add(new LayoutElement { Ignored = true });
        Node card = new("Card", Place.Middle(960, 0, 0, 190))
        {
            new Panel { Color = SKColor.Parse("#f8ecd2"), Radius = 10, Texture = Theme.Paper, Shadow = Surfaces.Shade(.5f, 18, 28) },
            new ContentFitter(),
            new LayoutElement { MaxHeight = 1250 },
            new VerticalGroup { Padding = new Padding(70, 44, 60, 170) },
            new Node("Letter") { _scrollView, _scrollView.Content },
            bar,
            next,
        };
        // Nobody puts a postcard down quite straight.
        card.Rotation = 1.3f;
        return card;
    }

    private void ShowHandle()
    {
        // Ends a fade that an earlier call left waiting, or it would dim the handle too soon. The
        // handle stays for 2 seconds and fades for 1, so it is gone 3 seconds after the last
        // scroll.
        _handle.KillTweens();
        _handle.Alpha = 1;
        _handle.FadeTo(0, 1, Ease.Linear).After(HandleTime);
    }
}
