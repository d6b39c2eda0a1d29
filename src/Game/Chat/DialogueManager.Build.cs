using Solvira.UI;

namespace Solvira.Home.Dialogue;

/// <summary>How the chat screen is built.</summary>
public sealed partial class DialogueManager
{
    private readonly Node _mainPage;
    private readonly Node _contentPage;
    private readonly Node _list = new("Bubbles") { new ContentFitter(), new VerticalGroup { Spacing = Gap.M, Padding = new Padding(Gap.L, Gap.L), Align = Align.End }, new LayoutElement() };
    private readonly Node _typing = ChatBubbleLoading.Build();
    private readonly ScrollView _view;
    private readonly Panel _background = new() { Color = Theme.Sheet.Strong(.8f) };
    private readonly Label _nameText = new();
    private readonly Label _affectionText = new();

    private DialogueManager(Action back)
    {
        _messageInput = DialogueMessageInput.Create(Text(HomeUIKeys.ChatPlaceholder));
        _messageInput.OnSubmitEvent += OnSubmit;
        _messageInput.OnClickSend += OnClickSendButton;
        _view = new() { Content = _list };
        _list.Place = Place.TopRow(0, 0);
        _list.Add(_typing);
        _typing.Active = false;
        _view.Scrolled = () => _list.Get<LayoutElement>()!.MinHeight = _view.Node.Height;
        _mainPage = new Node("MainPage")
        {
            Kit.Disc("BackButton", new Button(back), Sign.Back).At(Place.TopLeft(Gap.L, 26, 96, 96)),
            Kit.Button("ChatButton", new Button(OnClickDialogueButton), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.HomeChat)).At(Place.BottomRow(180, 120, 200, 200)),
        };
        Node list = new("List") { _view, new LayoutElement { FlexibleHeight = 1 }, _list };
        _contentPage = new Node("ContentPage") { Kit.Column(0, Header(), list, DialogueMessageInput.Build(_messageInput, Kit.Space())) };
    }

    /// <param name="back">Leaves the screen.</param>
    internal static Node Build(Action back)
    {
        var manager = new DialogueManager(back);
        return new("DialogueCanvas") { manager, new Node("Background") { manager._background }, manager._mainPage, manager._contentPage };
    }

    private Node Header()
    {
        Node header = new("Header") { new LayoutElement { MinHeight = 150 } };
        header.Add(Kit.Disc("BackButton", new Button(OnClickContentPageBackButton), Sign.Back).At(Place.TopLeft(Gap.L, 26, 96, 96)));
        header.Add(Kit.Text(_nameText, Theme.Title).At(Place.TopLeft(160, 30, 560, 60)));
        return header;
    }

    private void ShowCharacter()
    {
        _nameText.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.CharacterName, CharacterId);
    }

    private void ShowPage(Node page)
    {
        _mainPage.Active = page == _mainPage;
        _contentPage.Active = page == _contentPage;
        _background.Enabled = page == _contentPage;
    }
}
