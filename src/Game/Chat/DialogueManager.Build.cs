/*
 * Builds the chat screen as two pages on one canvas: a main page with the character's standing and
 * doors to other places, and a content page with the conversation. Build runs the private
 * constructor, which wires the message input, fills the bubble list and then makes both pages. The
 * labels and gauges are fields because the other parts of the class fill them later. ShowPage
 * decides which page is seen.
 */
using Solvira.Core.CharacterProfile;
using Solvira.Home.Story;
using Solvira.UI;

namespace Solvira.Home.Dialogue;

/// <summary>How the chat screen is built.</summary>
public sealed partial class DialogueManager
{
    private readonly Node _mainPage;
    private readonly Node _contentPage;
    private readonly Action _leave;
    private readonly Node _figure;
    /// <summary>
    /// Enabled by ShowPage only together with the conversation.
    /// </summary>
    private readonly Panel _background = new() { Color = Theme.Sheet.Strong(.8f) };

    // The main page.
    private readonly Node _nameplate = Nameplate.Build(84, Theme.Name with { Size = 46 }).At(Place.TopLeft(Gap.L, -42, 0, 84));
    private readonly Label _affectionText = new();
    private readonly Label _affectionLevelText = new();
    private readonly Gauge _affection = new() { Color = Theme.Gold };
    private readonly Label _collectLevelText = new();
    private readonly Gauge _collectLevel = new() { Color = Theme.Calm };
    private readonly CharacterKeywordsCollectRewardNotifySymbol _rewardNotifySymbol = new();

    // The conversation.
    private readonly ScrollView _view;
    /// <summary>
    /// The end alignment works with the minimum height set in the constructor: a list shorter than
    /// the view is stretched to it, and its bubbles gather at the bottom.
    /// </summary>
    private readonly Node _list = new("Bubbles", Place.TopRow(0, 0)) { new ContentFitter(), new VerticalGroup { Spacing = Gap.M, Padding = new Padding(Gap.L, Gap.M), Align = Align.End }, new LayoutElement() };
    /// <summary>
    /// One row serves every answer. It stays in the list and is switched on and off, and AddBubble
    /// keeps it last.
    /// </summary>
    private readonly Node _typing = ChatBubbleLoading.Build();
    private readonly Node _silence;
    private readonly Label _silenceText = new();

    private DialogueManager(Action leave, Node figure)
    {
        (_leave, _figure) = (leave, figure);
        _messageInput.OnSubmitEvent += OnSubmit;
        _messageInput.OnClickSend += OnClickSendButton;
        _messageInput.OnRectHeightChanged += OnInputRectHeightChanged;
        _silence = Kit.Text(_silenceText, Theme.Body, Theme.Quiet, TextAlign.Center).At(Place.Fill(80, Gap.XL, 80, Gap.XL));
        _list.Add(_silence);
        _list.Add(_typing);
        // Few lines stand above the keyboard, where the next one will.
        _view = new() { Content = _list };
        // The view's height is read anew on each scroll callback, so the minimum follows it when
        // the input field grows or shrinks.
        _view.Scrolled = () => _list.Get<LayoutElement>()!.MinHeight = _view.Node.Height;
        _mainPage = MainPage();
        // ContentPage puts _view into its nodes, so the view must have been created by now.
        _contentPage = ContentPage();
    }

    /// <param name="leave">Leads back to the lobby.</param>
    /// <param name="figure">Whoever stands at home, and steps back while lines are read.</param>
    internal static Node Build(Action leave, Node figure)
    {
        var manager = new DialogueManager(leave, figure);
        return new("DialogueCanvas") { manager, new Node("Background") { manager._background }, manager._mainPage, manager._contentPage };
    }

    private static Words Words(string key) => (LOCALIZATION_DATA_TABLE.HomeUI, key);

    /// <summary>
    /// Both pages call this and Menu, and each call makes a new node, since each page holds its own
    /// buttons.
    /// </summary>
    private Node BackButton() => Kit.Disc("BackButton", new Button(GoBack), Sign.Back).At(Place.TopLeft(Gap.L, 26, 96, 96));

    private Node Menu() => Kit.Disc("MenuButton", new Button(OnClickMenuButton), Sign.More).At(Place.TopRight(Gap.L, 26, 96, 96));

    private Node MainPage()
    {
        Node badge = Kit.Badge();
        // The symbol sits on the badge of the profile door. SetKeywordCollectionInfo hides it
        // until the keyword count arrives.
        badge.Add(_rewardNotifySymbol);
        Node profile = Door("ProfileButton", Sign.People, HomeUIKeys.ChatProfile, OnClickProfileButton);
        profile.Add(badge);
        Node doors = Kit.Evenly(Gap.S,
            Door("MemoriesButton", Sign.Frame, HomeUIKeys.HomeMemories, OnClickReceivePresentLogButton),
            profile,
            Door("ReportsButton", Sign.Log, HomeUIKeys.ChatReports, OnClickDialogueReportList));
        Node standing = Kit.Column(Gap.S, Line(Sign.Heart, _affectionText, _affectionLevelText, _affection), Line(Sign.Book, Words(HomeUIKeys.ChatKnown), _collectLevelText, _collectLevel));
        Node sheet = Kit.Column(Gap.M, standing, Kit.Button("ChatButton", new Button(OnClickDialogueButton), Words(HomeUIKeys.ChatBegin)), doors)
            .On(Surfaces.Sheet(), new Padding(Gap.L, 72, Gap.L, Gap.L)).At(Place.Bottom(Gap.L, 1000, 0));
        // The sheet is placed with height 0 and gets its real height from its content.
        sheet.Add(new ContentFitter());
        // Left out of the column's layout, the nameplate keeps its own place. At 84 high and 42
        // above the edge, it lies half on the sheet, and the top padding of 72 leaves 30 free
        // beneath it.
        _nameplate.Add(new LayoutElement { Ignored = true });
        sheet.Add(_nameplate);
        return new("MainPage") { BackButton(), Menu(), sheet };
    }

    /// <summary>A value with its bar.</summary>
    private static Node Line(Sign sign, Words name, Words value, Gauge gauge)
    {
        Node words = Kit.Row(Gap.S, Kit.Text(name, Theme.Label, Theme.Quiet).Wide(), Kit.Text(value, Theme.Label));
        Node line = Kit.Row(Gap.S, Kit.Symbol(sign, 44, Theme.Quiet), Kit.Column(Gap.XS, words, Kit.Progress(gauge, 14)).Wide());
        line.Get<HorizontalGroup>()!.Align = Align.Middle;
        return line;
    }

    /// <summary>A way to something that belongs to the character.</summary>
    private static Node Door(string name, Sign sign, string key, Action open)
    {
        Node text = Kit.Text(Words(key), Theme.Label, align: TextAlign.Center);
        Node card = Kit.Column(Gap.XS, Kit.Symbol(sign, 56, Theme.Calm).At(Place.Top(0, 56, 56)), text).On(Surfaces.Card(), new Padding(Gap.XS, 20));
        // The button sits on the outer node, and Face names the card as the part that represents
        // it.
        var button = new Button(open) { Face = card };
        return new(name) { button, new VerticalGroup(), card };
    }

    private Node ContentPage()
    {
        // The parts share a middle line at 74: the discs run from 26 to 122, the name from 18 to
        // 130 and the tickets from 38 to 110. Change one and the others must follow.
        Node header = new("Header", Place.TopRow(0, 146))
        {
            BackButton(),
            DialogueTopCharacter.Build().At(Place.TopLeft(160, 18, 540, 112)),
            new Node("Tickets", Place.TopRight(Gap.L + 96 + Gap.S, 38, 400, 72)) { new HorizontalGroup { Align = Align.End }, DialogueTicket.Build() },
            Menu(),
        };
        // The flexible height gives the list whatever the header and the input leave over.
        Node list = new("List") { _view, new LayoutElement { FlexibleHeight = 1 }, _list };
        Node presets = Kit.Disc("PresetButton", new Button(OnClickPresetButton), Sign.Say, size: 88).At(Place.BottomLeft(0, 8, 96, 96));
        return new("ContentPage") { Kit.Column(0, header, list, DialogueMessageInput.Build(_messageInput, presets)) };
    }

    private void ShowPage(Node page)
    {
        _mainPage.Active = page == _mainPage;
        _contentPage.Active = _background.Enabled = page == _contentPage;
        // The figure fades out behind the conversation and returns with the main page, in .2
        // seconds either way.
        _figure.FadeTo(page == _contentPage ? 0 : 1, .2f);
    }
}
