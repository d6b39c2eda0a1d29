/*
 * Keeps one socket to the chat server, sends the player's lines over it and puts the answers on
 * the message bus. StartDialog opens it through Connect, which first leaves any earlier socket.
 * SendChatMessage waits for the network, takes a ticket and sends, connecting first if the socket
 * is not open; if that fails, the ticket goes back. Update drains the socket's message queue,
 * except while a send is under way. The socket and its path are set together by Connect and
 * cleared together by Leave, and a null path means that no conversation is wanted.
 */
using System.Text;
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.UI.Popups;

namespace Solvira.Core.Dialogue;

/// <summary>The socket on which the player talks to the character at home. A reply arrives in pieces on the message bus.</summary>
public interface IDialogueService
{
    /// <summary>Opens the socket anew if the player has chosen another model.</summary>
    void ReconnectDialogue();

    void StartDialog();

    void StartDialog(Action? callback);

    void StartDialog(string llmModel);

    /// <param name="llmModel">Who is to answer. Empty: whom the player has chosen.</param>
    /// <param name="callback">Called when the socket is open.</param>
    void StartDialog(string llmModel, Action? callback);

    void EndDialog();

    /// <summary>Sends a line for one ticket and says whether it left. One that didn't costs nothing.</summary>
    Task<bool> SendChatMessage(string chat, Action? onTicketPurchased);

    Task DeleteChatMessage(string chatId);

    /// <summary>The server's id of a line of the character's that is known by its words only.</summary>
    Task<string?> GetChatIdByContent(string content);

    string CharacterId { get; }

    /// <summary>What the player said last, until an answer comes.</summary>
    string LastSentChat { get; }
}

/// <inheritdoc cref="IDialogueService"/>
public sealed class DialogueService : IDialogueService, IUpdatable
{
    /// <summary>How long a line waits for the network to come back.</summary>
    private static readonly TimeSpan OfflinePatience = TimeSpan.FromSeconds(10);

    private ServerSocket? _socket;
    /// <summary>
    /// Stays set when a connection fails or breaks off; only Leave clears it. ReconnectDialogue and
    /// Start read it to tell a lost conversation from an ended one.
    /// </summary>
    private string? _connectedPath;
    /// <summary>
    /// True for the whole of Send, a reconnect included, which holds back the dispatch in Update.
    /// </summary>
    private bool _isSending;

    public string CharacterId => CharacterStatusService.CharacterId;

    public string LastSentChat { get; private set; } = "";

    [Introduce]
    private IApiClient ApiClient { get; set; } = null!;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    [Introduce]
    private IWindowUtils WindowUtils { get; set; } = null!;

    [Introduce]
    private UserSettingsData UserSettingsData { get; set; } = null!;

    [Introduce]
    private UserResourceModel UserResourceModel { get; set; } = null!;

    [Introduce]
    private ICharacterStatusService CharacterStatusService { get; set; } = null!;

    public void Update()
    {
        // An answer must not overtake the line that it answers.
        if (!_isSending)
            _socket?.DispatchMessageQueue();
    }

    public void ReconnectDialogue()
    {
        // The empty name yields the path for the model in the settings. The path also holds the
        // character and the user, so a change of either reopens the socket too, as does a
        // conversation that was started with a model other than the one in the settings.
        if (_connectedPath == null || GetSocketPath("") == _connectedPath)
            return;
        EndDialog();
        StartDialog();
    }

    public void StartDialog() => StartDialog("", null);

    public void StartDialog(Action? callback) => StartDialog("", callback);

    public void StartDialog(string llmModel) => StartDialog(llmModel, null);

    /// <summary>
    /// Returns before the socket is open. An exception from Start, such as the one for a missing
    /// character id, ends in the forgotten task and does not reach the caller.
    /// </summary>
    public void StartDialog(string llmModel, Action? callback) => Start(llmModel, callback).Forget();

    public void EndDialog()
    {
        Analytics.LogEvent("dialogue_ends");
        Leave();
    }

    public async Task<bool> SendChatMessage(string chat, Action? onTicketPurchased)
    {
        if (string.IsNullOrEmpty(chat))
        {
            Log.Warning("Chat message is empty, not sending.");
            return false;
        }

        // Set before the checks below, so the line is kept even if it never leaves. The next
        // message from the server clears it.
        LastSentChat = chat;
        if (!await WaitForNetwork())
            return false;
        // The ticket is taken before sending, so every way out from here on must either deliver
        // the line or give the ticket back. If there is none, the purchase callback is passed to
        // the window and this call still returns false: it does not send the line again by itself.
        if (!UserResourceModel.TryPayDialogueTicket(1))
        {
            Analytics.LogEvent("dialogue_not_enough_tickets");
            await WindowUtils.OpenNotEnoughResourceWindow(HomeUIKeys.NotEnoughDialogueTickets, 1, onTicketPurchased);
            return false;
        }

        // Send turns its exceptions into false, so the refund below is reached when the socket
        // fails.
        if (await Send(chat))
        {
            Analytics.LogEvent("dialogue_send_chat_message", [new("source", "app")]);
            MessageBus.Fire(new DialogUserChatSent { Chat = chat });
            return true;
        }

        UserResourceModel.AddDialogueTicket(1);
        TellOffline();
        return false;
    }

    public async Task DeleteChatMessage(string chatId)
    {
        if (string.IsNullOrEmpty(chatId))
            return;
        Analytics.LogEvent("delete_chat_message");
        Analytics.LogEvent("delete_chat_message_" + chatId);
        await ApiRepository.DeleteChatMessage(chatId);
    }

    /// <summary>
    /// Without a character or with blank content the answer is null and the server is not asked. It
    /// is also null when the repository returns nothing.
    /// </summary>
    public async Task<string?> GetChatIdByContent(string content) => CharacterId.Length == 0 || string.IsNullOrWhiteSpace(content)
        ? null
        : (await ApiRepository.FindChatIdByContent(new FindChatIdByContentRequest { character_id = CharacterId, content = content }))?.chat_id;

    private async Task Start(string llmModel, Action? callback)
    {
        if (CharacterId.Length == 0)
            throw new InvalidOperationException("CharacterId is not set");
        Analytics.LogEvent("dialogue_starts");
        Analytics.LogEvent("dialogue_starts_" + CharacterId);
        // Carries the result of Connect out of the lambda that runs under the loading cover.
        bool isOpen = false;
        await LoadingManager.ShowSubLoading(async () => isOpen = await Connect(GetSocketPath(llmModel)));
        // The callback runs only after success. Connect leaves the path set when it fails, so a
        // null path here means that the conversation was ended during the attempt, and then no
        // error is shown.
        if (isOpen)
            callback?.Invoke();
        else if (_connectedPath != null)
            TellOffline();
    }

    /// <summary>Opens a socket in place of the last one, and says whether it opened.</summary>
    private async Task<bool> Connect(string path)
    {
        Analytics.LogEvent("dialogue_create_socket");
        Leave();
        ServerSocket socket = ApiClient.CreateWebSocket(path);
        socket.Failed += static error => Log.Warning("[FreeChat] WebSocket Error: " + error);
        socket.MessageReceived += OnSocketMessage;
        // Captures this very socket and not the field, so that OnSocketClosed can tell an old
        // socket from the current one.
        socket.Closed += _ => OnSocketClosed(socket);
        (_socket, _connectedPath) = (socket, path);
        // Not awaited: the state is polled below, so that the wait can be given up when the
        // patience runs out.
        socket.Connect().Forget();
        using var patience = new CancellationTokenSource(ApiSettings.Current.Patience);
        try
        {
            // Ends on any state other than Connecting, so a refused connection does not use up the
            // whole patience. The return value then checks for Open.
            await Wait.Until(() => socket.State != SocketState.Connecting, patience.Token);
        }
        catch (OperationCanceledException)
        {
            socket.Close().Forget();
        }

        return socket.State == SocketState.Open;
    }

    private async Task<bool> Send(string chat)
    {
        _isSending = true;
        try
        {
            // A missing socket counts as not open, so a line can be sent without StartDialog. A
            // socket opened here uses the model from the settings, whichever one StartDialog was
            // given.
            if (_socket?.State != SocketState.Open && !await Connect(GetSocketPath("")))
                return false;
            await _socket!.SendText(chat);
            return true;
        }
        catch (Exception error)
        {
            Log.Warning($"Failed to send chat message: Socket state is {_socket?.State}. {error.Message}");
            return false;
        }
        finally
        {
            _isSending = false;
        }
    }

    private async Task<bool> WaitForNetwork()
    {
        Clock clock = Stage.Current.Clock;
        double end = clock.UnscaledTime + OfflinePatience.TotalSeconds;
        await Wait.Until(() => IsReachable || clock.UnscaledTime > end);
        // The wait ends either way, so this second look tells a network that came back from ten
        // seconds that ran out.
        if (IsReachable)
            return true;
        Log.Warning("No internet connection. Failed to send chat message.");
        TellOffline();
        return false;
    }

    private void TellOffline() => WindowSystem.OpenOnce(new MessagePopupArgs
    {
        Message = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ServerNetworkError),
    });

    private void Leave()
    {
        _socket?.Close().Forget();
        (_socket, _connectedPath) = (null, null);
    }

    private void OnSocketMessage(byte[] message)
    {
        // Cleared before the message is fired, so a listener that reads LastSentChat already finds
        // it empty. Any message counts as the answer, even the first piece of a longer one.
        LastSentChat = "";
        MessageBus.Fire(new DialogCharacterChatReceived { Chat = Encoding.UTF8.GetString(message) });
    }

    private void OnSocketClosed(ServerSocket socket)
    {
        // A close event that comes in after Leave or a newer Connect has changed the field belongs
        // to an old socket and is not announced.
        if (socket == _socket)
            MessageBus.Fire<DialogBrokenOff>();
    }

    /// <summary>A server on this machine needs no network.</summary>
    private static bool IsReachable => Stage.Current.Platform.IsNetworkReachable || new Uri(ApiSettings.Current.Address).IsLoopback;

    private string GetSocketPath(string llmModel)
    {
        string model = llmModel.Length > 0 ? llmModel : UserSettingsData.LlmModel;
        // A name such as "gpt-x" goes to the shared route character-chat-chatgpt and is added as
        // llm_model=gpt-x. Another name, say "abc", becomes part of the route itself,
        // character-chat-abc, with no such parameter.
        bool isVersion = model.StartsWith("gpt-", StringComparison.Ordinal);
        string path = $"/ws/character-chat-{(isVersion ? "chatgpt" : model)}/{CharacterId}/{ApiClient.GetUserId()}?response_version=2";
        return isVersion ? $"{path}&llm_model={model}" : path;
    }
}
