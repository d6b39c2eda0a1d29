/*
 * Runs the chat screen's switch between the main page and the conversation. Opening fetches the
 * quest and the first page of history, rebuilds the bubbles, shows the content page and then
 * starts the dialogue with DialogueService. The back button and OnDisabled both stop the scroll
 * check, clear the bubbles and end the dialogue. Bus subscriptions made in OnEnabled last until
 * OnDisabled, and the static properties look their service up in the container at each use.
 */
using Solvira.ApiTypes.Chat;
using Solvira.Core.Dialogue;
using Solvira.Core.UserData;

namespace Solvira.Home.Dialogue;

/// <summary>
/// The chat screen. Its main page shows how the player and the character stand, and leads to all that belongs to them;
/// its content page is the conversation.
/// </summary>
public sealed partial class DialogueManager : Component, IGoesBack
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly DialogueMessageInput _messageInput = new();
    private ChatQuest? _dialogueQuest;
    /// <summary>
    /// While this is zero, leaving the conversation skips the refresh of the character's status and
    /// the player's resources.
    /// </summary>
    private int _totalChatCount;

    private static IWindowSystem WindowSystem => DiContainer.Get<IWindowSystem>()!;

    private static IDialogueService DialogueService => DiContainer.Get<IDialogueService>()!;

    private static IChatHistoryService History => DiContainer.Get<IChatHistoryService>()!;

    private static string CharacterId => DiContainer.Get<ICharacterStatusService>()!.CharacterId;

    private static string CharacterName => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.CharacterName, CharacterId);

    private static UserSettingsData Settings => DiContainer.Get<UserSettingsData>()!;

    /// <summary>Opens the conversation.</summary>
    public void OnClickDialogueButton() => OpenContent().Forget();

    /// <summary>Leaves the conversation.</summary>
    public void OnClickContentPageBackButton()
    {
        ShowPage(_mainPage);
        StopCheckScrollTop();
        ClearChatBubbles();
        DialogueService.EndDialog();
        if (_totalChatCount == 0)
            return;
        // Every line has changed what the character thinks of the player, and what the player has.
        _totalChatCount = 0;
        // Neither refresh is awaited, so the main page shows at once and the new figures follow
        // when they arrive.
        DiContainer.Get<ICharacterStatusService>()!.RefreshCharacterStatus().Forget();
        DiContainer.Get<IUserResourceService>()!.FetchUserResources().Forget();
    }

    public void GoBack()
    {
        if (_contentPage.Active)
            OnClickContentPageBackButton();
        else
            _leave();
    }

    protected override void OnEnabled()
    {
        // OnDisabled clears these again. Without that, a screen enabled twice would handle each
        // message twice.
        _heard.Add<CloseWindowMessage>(message => OnCloseWindowMessageReceived(message).Forget());
        _heard.Add<DialogUserChatSent>(OnUserChatSent);
        _heard.Add<DialogCharacterChatReceived>(OnCharacterChatReceived);
        _heard.Add<DialogBrokenOff>(_ => OnBrokenOff());
        _heard.Add<CharacterDialogueLlmModelChangedMessage>(_ =>
        {
            DialogueService.ReconnectDialogue();
            _typing.Active = false;
        });
        _heard.Add<CharacterDialogueSubmitChangedMessage>(message => _messageInput.UseSubmit = message.Value);
        _heard.Add<CharacterDialogueContentShortcutMessage>(_ => OnClickDialogueButton());
        // The message above tells only of later changes, so the present setting is read here each
        // time the screen is enabled.
        _messageInput.UseSubmit = Settings.UseDialogueSubmit;
        ShowCharacter();
        ShowPage(_mainPage);
    }

    protected override void OnDisabled()
    {
        StopCheckScrollTop();
        ClearChatBubbles();
        DialogueService.EndDialog();
        _figure.Alpha = 1;
        _heard.Clear();
    }

    private static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key);

    private async Task OpenContent()
    {
        List<ChatMessage> messages = [];
        await LoadingManager.ShowSubLoading(async () =>
        {
            _dialogueQuest = await ChatQuest.Find();
            messages = await History.FetchFirstPage();
        });
        // The screen can be disabled while the fetch runs. OnDisabled has then already ended the
        // dialogue, and going on would start one that it no longer ends.
        if (!IsActive)
            return;
        if (_dialogueQuest != null)
            Analytics.LogEvent($"quest_chat_{_dialogueQuest.Quest.QuestMainGroupId}_start_dialogue");
        // The bubbles go before the history is added, or lines still on the screen would appear
        // twice.
        ClearChatBubbles();
        AddHistory(messages);
        ShowPage(_contentPage);
        StartCheckScrollTop(.1f);
        _messageInput.ClearText();
        _typing.Active = false;
        // A missing quest counts as unguided. The guided start suggests a line to send, the other
        // may return an unsent one.
        if (_dialogueQuest?.IsGuided == true)
            DialogueService.StartDialog("chatgpt", ShowWhatToSay);
        else
            DialogueService.StartDialog(() => GiveBack(messages));
        ScrollToBottom();
    }

    /// <summary>The first conversation begins with a line that only has to be sent.</summary>
    private void ShowWhatToSay()
    {
        string[] presets = [.. ChatPresets.For(CharacterId)];
        if (presets.Length == 0)
            Log.Warning("No preset messages found. characterId: " + CharacterId);
        // The second preset is preferred, then the first, then an empty text: of three presets
        // index 1 is taken, of a single one index 0.
        Suggest(presets.ElementAtOrDefault(1) ?? presets.FirstOrDefault() ?? "");
    }

    /// <summary>A line that never arrived returns to where it was written.</summary>
    private void GiveBack(List<ChatMessage> messages)
    {
        string last = DialogueService.LastSentChat;
        // Find returns the first user line in the page's order, so the comparison relies on the
        // newest line standing first. If that line equals the last one sent, it arrived and the
        // field is left alone.
        if (last.Length == 0 || messages.Find(static message => message.role == User)?.content == last)
            return;
        _messageInput.ActivateInputField();
        _messageInput.SetText(last);
    }
}
