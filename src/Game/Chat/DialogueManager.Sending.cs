using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Home.Windows.DialogueMessageSelectPopup;
using Solvira.UI.Audio;

namespace Solvira.Home.Dialogue;

/// <summary>The way of a line to the character, and of the answer back.</summary>
public sealed partial class DialogueManager
{
    /// <summary>Seconds for which an answer stands alone.</summary>
    private const float ReadingTime = 2.5f;

    private bool _isCompletingQuest;

    /// <summary>Whoever writes by keyboard goes on writing.</summary>
    public void OnSubmit(string text) => SendFromInput(text, true).Forget();

    public void OnClickSendButton() => SendFromInput(_messageInput.Text, false).Forget();

    public void OnClickPresetButton() => WindowSystem.OpenOnce(new DialogueMessageSelectPopupArgs
    {
        CharacterId = CharacterId,
        OnMessageSelected = Suggest,
    });

    /// <summary>Puts a line where it only has to be sent.</summary>
    private void Suggest(string message)
    {
        _messageInput.ActivateInputField();
        _messageInput.SetText(message);
        _messageInput.SetActiveSendButtonAnimation(true);
    }

    /// <summary>Says whatever comes to mind, if the player left that to chance.</summary>
    private async Task OnCloseWindowMessageReceived(CloseWindowMessage message)
    {
        if (message.Presenter is not DialogueMessageSelectPopupPresenter { IsSurpriseWanted: true } || _messageInput.Text.Length > 0)
            return;
        string[] presets = [.. ChatPresets.For(CharacterId)];
        if (presets.Length == 0)
            return;
        string preset = presets[Random.Shared.Next(presets.Length)];
        if (!await SendChat(preset) && IsActive)
            Suggest(preset);
    }

    /// <summary>Whoever bought tickets wanted to say something.</summary>
    private void RetrySendChat()
    {
        if (IsActive)
            SendWritten(_messageInput.Text, false).Forget();
    }

    private Task SendFromInput(string text, bool goesOnWriting)
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.Send);
        return SendWritten(text, goesOnWriting);
    }

    private async Task SendWritten(string text, bool goesOnWriting)
    {
        if (!await SendChat(text) || !IsActive)
            return;
        _messageInput.ClearText();
        _messageInput.SetActiveSendButtonAnimation(false);
        if (!goesOnWriting)
            _messageInput.DeactivateInputField();
    }

    /// <summary>Says whether the line left.</summary>
    private async Task<bool> SendChat(string message)
    {
        if (string.IsNullOrWhiteSpace(message))
            return false;
        bool result = false;
        await LoadingManager.ShowSubLoading(async () => result = await DialogueService.SendChatMessage(message, RetrySendChat));
        if (result)
            _totalChatCount++;
        return result;
    }

    private void OnUserChatSent(DialogUserChatSent message)
    {
        // The next piece of an answer begins a new bubble.
        _lastCharacterChat = null;
        AddBubble(false, false).SetChatText(message.Chat);
        _typing.Active = true;
        ScrollToBottom();
        CheckQuestWhenSentChat().Forget();
    }

    private void OnCharacterChatReceived(DialogCharacterChatReceived message)
    {
        if (_lastCharacterChat == null)
        {
            _lastCharacterChat = AddBubble(true, true);
            _lastCharacterChat.OnPointerDownEvent += OnPointerDownChat;
        }

        _lastCharacterChat.AppendChatText(message.Chat);
        // A character who only thinks has not said anything yet.
        _lastCharacterChat.Node.Active = _lastCharacterChat.HasWords;
        _typing.Active = !_lastCharacterChat.HasWords;
        ScrollToBottom();
    }

    private void OnBrokenOff()
    {
        if (!_typing.Active)
            return;
        _typing.Active = false;
        DiContainer.Get<IWindowUtils>()!.OpenMessagePopupWindow(Text(HomeUIKeys.ChatBrokenOff)).Forget();
        // The server may count fewer tickets than the screen shows.
        DiContainer.Get<IUserResourceService>()!.FetchUserResources().Forget();
    }

    private async Task CheckQuestWhenSentChat()
    {
        if (_dialogueQuest is not { } quest)
            return;
        Analytics.LogEvent($"quest_chat_{quest.Quest.QuestMainGroupId}_send_chat");
        quest.Count(CharacterId);
        if (!quest.IsMet || _isCompletingQuest)
            return;
        _isCompletingQuest = true;
        await ReadAnswer();
        await DiContainer.Get<IStoryQuestService>()!.RequestCompleteQuest(quest.Quest, isComplete => _dialogueQuest = isComplete ? null : quest, null);
        _isCompletingQuest = false;
    }

    /// <summary>What a finished quest brings must not cover the answer. Whoever leaves has seen enough.</summary>
    private async Task ReadAnswer()
    {
        try
        {
            CancellationToken end = WhileActive;
            await Wait.Until(() => !_typing.Active, end);
            for (string read = ""; _lastCharacterChat?.GetChatText() is { } shown && shown != read; read = shown)
                await Wait.Seconds(ReadingTime, end);
        }
        catch (OperationCanceledException)
        {
        }
    }
}
