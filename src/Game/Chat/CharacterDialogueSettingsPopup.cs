/*
 * Shows the chat settings and carries each change to the stored user settings and to the rest of
 * the game. Build creates the window's toggles and buttons, whose handlers raise the window's
 * events. The presenter first sets the toggles from the stored settings, then listens to those
 * events; on a change it saves the value and fires a message. The help button opens its address
 * directly, without the presenter.
 */
using Solvira.Core.UserData;
using Solvira.Home.Dialogue;
using Solvira.Home.Windows.HelpPanel;
using Solvira.UI;
using Solvira.UI.Popups;
using Solvira.UI.Widgets;

namespace Solvira.Home.Windows.CharacterDialogueSettingsPopup;

/// <summary>
/// Carries no data, because the presenter reads what it shows from the user settings.
/// </summary>
public sealed record CharacterDialogueSettingsPopupArgs : IWindowArgs<CharacterDialogueSettingsPopupPresenter>;

/// <summary>How the chat answers and sends, and where real help is.</summary>
public sealed class CharacterDialogueSettingsPopupPresenter : WindowPresenter<CharacterDialogueSettingsPopupWindow, WindowModel>
{
    /// <summary>
    /// Compared exactly with the provider of the auth manager; any other value gets the message in
    /// the default case.
    /// </summary>
    private const string GoogleProvider = "google";
    private const string GuestProvider = "guest";

    private static UserSettingsData Settings => DiContainer.Get<UserSettingsData>()!;

    protected override void OnInitialize(IWindowArgs? args)
    {
        // The toggles are set before the events are connected, and without notifying, so that
        // opening the window neither saves nor announces a choice that nobody made.
        View.SetLlmModelToggle(Settings.LlmModel);
        View.SetSubmitToggle(Settings.UseDialogueSubmit);
        View.OnLlmModelChanged += OnLlmModelChanged;
        View.OnSubmitChanged += OnSubmitChanged;
        View.OnChatWebServiceButtonClicked += OnChatWebServiceButtonClicked;
        View.OnExplainButtonClicked += OnExplainButtonClicked;
    }

    /// <summary>
    /// Undoes the subscriptions of OnInitialize one for one. An event added there needs its
    /// counterpart here.
    /// </summary>
    protected override void OnDestroyWindow()
    {
        View.OnLlmModelChanged -= OnLlmModelChanged;
        View.OnSubmitChanged -= OnSubmitChanged;
        View.OnChatWebServiceButtonClicked -= OnChatWebServiceButtonClicked;
        View.OnExplainButtonClicked -= OnExplainButtonClicked;
    }

    private void OnLlmModelChanged(string model)
    {
        // Saved before the message goes out, so a listener that reads the settings already finds
        // the new model. OnSubmitChanged keeps the same order.
        Settings.SetLlmModel(model);
        MessageBus.Fire(new CharacterDialogueLlmModelChangedMessage { LlmModel = model });
    }

    private void OnSubmitChanged(bool value)
    {
        Settings.SetUseDialogueSubmit(value);
        MessageBus.Fire(new CharacterDialogueSubmitChangedMessage { Value = value });
    }

    private void OnExplainButtonClicked()
    {
        WindowSystem.CloseWindow(this);
        HelpPanelButton.OnClickEvent();
    }

    private void OnChatWebServiceButtonClicked()
    {
        // Only a Google account goes straight to the web chat. A guest is asked first and on
        // confirming is led to the settings; everyone else just gets a message.
        switch (DiContainer.Get<IAuthManager>()!.Provider)
        {
            case GoogleProvider:
                View.Stage.Platform.OpenAddress(ChatLink.WebUrl);
                break;
            case GuestProvider:
                WindowSystem.Open(new ConfirmPopupArgs { StringKey = HomeUIKeys.ChatOnWebGuestGuide, OnConfirm = OpenSettings });
                break;
            default:
                DiContainer.Get<IWindowUtils>()!.OpenMessagePopupWindowWithKey(HomeUIKeys.ChatOnWebGoogleOnly, LOCALIZATION_DATA_TABLE.HomeUI).Forget();
                break;
        }
    }

    /// <summary>There the account can be linked.</summary>
    private void OpenSettings() => WindowSystem.OpenWindowOnce<SettingsPopupPresenter>(true, true, null);
}

public sealed class CharacterDialogueSettingsPopupWindow : WindowBase, ITemplate
{
    /// <summary>
    /// These ids are what is stored in the settings and looked up in _llmToggles. If one is
    /// changed, a choice stored under the old id no longer matches a toggle.
    /// </summary>
    public const string ChatGptModelVersion56 = "gpt-5.6-mirel";
    public const string ChatGptModelVersion6 = "gpt-6-mirel";
    public const string GeminiModel = "gemini";
    public const string AnthropicModel = "anthropic";

    private readonly ToggleGroup _llmToggleGroup = new();
    /// <summary>
    /// Filled by Choice during Build and keyed by model id, so that SetLlmModelToggle can find the
    /// toggle for a stored id.
    /// </summary>
    private readonly Dictionary<string, Toggle> _llmToggles = [];
    private readonly Toggle _submitToggle = new();

    public event Action<string>? OnLlmModelChanged;

    public event Action<bool>? OnSubmitChanged;

    public event Action? OnChatWebServiceButtonClicked;

    public event Action? OnExplainButtonClicked;

    public static Node Build()
    {
        var window = new CharacterDialogueSettingsPopupWindow { CloseButton = new Button() };
        Node choices = Kit.Evenly(Gap.S,
            window.Choice(ChatGptModelVersion56, HomeUIKeys.ChatModelPencil),
            window.Choice(ChatGptModelVersion6, HomeUIKeys.ChatModelInk),
            window.Choice(GeminiModel, HomeUIKeys.ChatModelBrush),
            window.Choice(AnthropicModel, HomeUIKeys.ChatModelChalk));
        choices.Add(window._llmToggleGroup);
        Node newLine = Note(HomeUIKeys.ChatEnterBreaksLine);
        // The event is read at the click and not now, so handlers that are added after Build are
        // reached too.
        Node web = Kit.Button("WebButton", new Button(() => window.OnChatWebServiceButtonClicked?.Invoke()), Text(HomeUIKeys.ChatOnWeb), Look.Quiet);
        // Without a web address there is nothing to open, so the button is hidden.
        web.Active = ChatLink.WebUrl.Length > 0;
        var submit = new DialogueSubmitToggle(newLine);
        // The toggle has two listeners: this one passes its state to the DialogueSubmitToggle that
        // was given the note about line breaks, the next one tells the presenter.
        window._submitToggle.StateChanged += () => submit.OnToggleValueChanged(window._submitToggle.IsOn);
        window._submitToggle.Changed = isOn => window.OnSubmitChanged?.Invoke(isOn);
        return Kit.Popup(window, Kit.Sheet(
            Text(HomeUIKeys.ChatSettings),
            window.CloseButton,
            Kit.Section(Text(HomeUIKeys.ChatModels), choices, Note(HomeUIKeys.ChatModelsNote)),
            Kit.Column(0, Kit.Switch("SubmitToggle", window._submitToggle, Text(HomeUIKeys.ChatEnterSends)), newLine),
            Help(),
            Kit.Button("ExplainButton", new Button(() => window.OnExplainButtonClicked?.Invoke()), Text(HomeUIKeys.ChatExplain), Look.Quiet),
            web));
    }

    public void SetLlmModelToggle(string model)
    {
        // An id without a toggle is passed over, and the choices stay as they are.
        if (_llmToggles.TryGetValue(model, out Toggle? toggle))
            toggle.SetWithoutNotify(true);
    }

    public void SetSubmitToggle(bool value) => _submitToggle.SetWithoutNotify(value);

    private static Words Text(string key) => (LOCALIZATION_DATA_TABLE.HomeUI, key);

    private static Node Note(string key) => Kit.Text(Text(key), Theme.Small, Theme.Quiet);

    /// <summary>Characters miss what matters most, now and then. This is always here.</summary>
    private static Node Help()
    {
        // The padding and spacing are changed afterwards on the card's VerticalGroup, so this
        // relies on Kit.Card giving its node one; without it the line below would throw.
        Node card = Kit.Card(
            Kit.Text(Text(HomeUIKeys.HelpTitle), Theme.Name),
            Kit.Text(Text(HomeUIKeys.HelpText), Theme.Body),
            Kit.Button("HelpButton", new Button(static () => Stage.Current.Platform.OpenAddress(ChatLink.HelpUrl)), Text(HomeUIKeys.HelpButton), Look.Calm, 100));
        (card.Get<VerticalGroup>()!.Padding, card.Get<VerticalGroup>()!.Spacing) = (new Padding(Gap.L, Gap.M), Gap.M);
        return card;
    }

    private Node Choice(string model, string key)
    {
        var toggle = new Toggle { Group = _llmToggleGroup };
        // A change of choice switches one toggle off and another on. Only the one that goes on
        // reports, so the presenter saves and announces the new model once.
        toggle.Changed = isOn =>
        {
            if (isOn)
                OnLlmModelChanged?.Invoke(model);
        };
        _llmToggles[model] = toggle;
        return Kit.Choice(model, toggle, Text(key));
    }
}
