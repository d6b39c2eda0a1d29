/*
 * Shows the preset lines of a character in a popup and hands the chosen one to the callback from
 * the args. A tap travels from the entry to the window and from there to the presenter, which
 * calls back and closes. The surprise button takes another way: it sets a flag on the presenter
 * and asks for closing over the message bus.
 */
using Solvira.Home.Dialogue;
using Solvira.UI;
using Solvira.UI.Audio;

namespace Solvira.Home.Windows.DialogueMessageSelectPopup;

public sealed record DialogueMessageSelectPopupArgs : IWindowArgs<DialogueMessageSelectPopupPresenter>
{
    /// <summary>Whose lines to offer.</summary>
    public string CharacterId { get; init; } = "";

    public Action<string>? OnMessageSelected { get; init; }
}

public sealed class DialogueMessageSelectPopupModel : WindowModel
{
    public string CharacterId { get; set; } = "";

    /// <summary>
    /// Null when the caller gave no callback, and also once a line has been picked.
    /// </summary>
    public Action<string>? OnMessageSelected { get; set; }
}

/// <summary>Offers lines for whoever doesn't know what to say.</summary>
public sealed class DialogueMessageSelectPopupPresenter : WindowPresenter<DialogueMessageSelectPopupWindow, DialogueMessageSelectPopupModel, DialogueMessageSelectPopupArgs>
{
    /// <summary>Whether the player leaves the choice to chance. Every other way out only leaves.</summary>
    public bool IsSurpriseWanted { get; private set; }

    protected override void OnInitialize(DialogueMessageSelectPopupArgs args)
    {
        (Model.CharacterId, Model.OnMessageSelected) = (args.CharacterId, args.OnMessageSelected);
        // Emptying the list first keeps entries from an earlier filling from standing beside the
        // new ones.
        View.ClearEntries();
        foreach (string message in ChatPresets.For(Model.CharacterId))
            View.AddMessageEntry(message);
        View.OnClickEntryEvent += OnClickEntry;
        View.OnClickSurpriseEvent += OnClickSurprise;
    }

    protected override void OnDestroyWindow()
    {
        // Undoes the subscriptions of OnInitialize, so the view holds no handler of a presenter
        // whose window is gone.
        View.OnClickEntryEvent -= OnClickEntry;
        View.OnClickSurpriseEvent -= OnClickSurprise;
    }

    private void OnClickEntry(DialogueMessageSelectPopupEntry entry)
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        Action<string>? select = Model.OnMessageSelected;
        // The callback is taken out before it is called, so a second tap before the window is gone
        // finds null and selects nothing more.
        Model.OnMessageSelected = null;
        select?.Invoke(entry.Message);
        WindowSystem.CloseWindow(this);
    }

    private void OnClickSurprise()
    {
        // The flag is set before the message goes out, because a listener can read it from the
        // presenter that the message carries.
        IsSurpriseWanted = true;
        MessageBus.Fire(new CloseWindowMessage { Presenter = this });
    }
}

/// <summary>A line that can be said with a tap.</summary>
public sealed class DialogueMessageSelectPopupEntry : Component
{
    /// <summary>
    /// Tags are not read, so a line with angle brackets shows as it is written.
    /// </summary>
    private readonly Label _messageText = new() { ReadsTags = false };

    public event Action<DialogueMessageSelectPopupEntry>? OnClick;

    /// <summary>
    /// Read back from the label, so the line handed on is the one the player saw.
    /// </summary>
    public string Message => _messageText.Text;

    public void SetMessage(string text) => _messageText.Text = text;

    public void OnClickEntry() => OnClick?.Invoke(this);

    internal Node Build()
    {
        var button = new Button(OnClickEntry);
        Node card = Kit.Card(Kit.Text(_messageText, Theme.Body with { Size = 38 })).High(124);
        card.Name = "Entry";
        card.Get<VerticalGroup>()!.Align = Align.Middle;
        button.Face = card;
        // The component joins its own node here, and ClearEntries needs that node to remove the
        // entry.
        return new("Message") { this, button, new VerticalGroup(), card };
    }
}

/// <summary>Stands above the keyboard, so that the character's last line stays in sight.</summary>
public sealed class DialogueMessageSelectPopupWindow : WindowBase, ITemplate
{
    private readonly List<DialogueMessageSelectPopupEntry> _messageEntries = [];
    private readonly ScrollView _view = new();

    public event Action<DialogueMessageSelectPopupEntry>? OnClickEntryEvent;

    public event Action? OnClickSurpriseEvent;

    public static Node Build()
    {
        var window = new DialogueMessageSelectPopupWindow { CloseButton = new Button() };
        // The ticket and its amount are only a label. Pressing the button raises the event, and
        // nothing in this window takes a ticket.
        Node surprise = Kit.Button("SurpriseButton", new Button(() => window.OnClickSurpriseEvent?.Invoke()), Look.Quiet, 112,
            Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ChatSurprise), Theme.SmallButton), Kit.Amount(Sign.Ticket, "1", Theme.SmallButton));
        Node sheet = Kit.Sheet((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ChatSayThis), window.CloseButton, Kit.List(window._view, Gap.S), surprise);
        sheet.Place = Place.Bottom(Gap.L, 1000, 0);
        return Kit.Popup(window, sheet);
    }

    public void ClearEntries()
    {
        // Clearing the list alone would leave the rows on the screen, so each node is destroyed
        // before the entries are forgotten.
        foreach (DialogueMessageSelectPopupEntry entry in _messageEntries)
            entry.Node.Destroy();
        _messageEntries.Clear();
    }

    public void AddMessageEntry(string text)
    {
        var entry = new DialogueMessageSelectPopupEntry();
        entry.SetMessage(text);
        // The window listens to each entry and passes the tap on, so the presenter needs one
        // subscription however many lines there are.
        entry.OnClick += OnClickEntry;
        _view.Content.Add(entry.Build());
        _messageEntries.Add(entry);
    }

    public void OnClickEntry(DialogueMessageSelectPopupEntry entry) => OnClickEntryEvent?.Invoke(entry);
}
