/*
 * Follows a gift job over a socket and reports its percent through the model. An accepted gift, or
 * a pending job found at sign-in, goes to Connect, which resets the model and opens the socket;
 * Update then dispatches the queued messages. The closing of the socket is taken as the end of the
 * job, unless OnClosed asks the server and learns that one is still pending, in which case it
 * connects again. Otherwise it reloads the player's data and announces the gift.
 */
using System.Text.Json;
using Solvira.ApiTypes.Gift;
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.Protocol;

namespace Solvira.Core.Gift;

/// <summary>How far the server is with the picture or film that it makes of a gift.</summary>
public sealed class GiftProgressModel
{
    public bool IsInProgress { get; set; }

    /// <summary>Percent.</summary>
    public Bindable<int> Progress { get; } = new();

    /// <summary>Something has arrived that the player has not gone to see.</summary>
    public bool IsCompleted { get; set; }
}

/// <summary>Follows what the server makes of a single gift. Answers that tell of a refusal are ignored.</summary>
public interface IGiftProgressService
{
    bool IsInProgress { get; }

    void SendNewGift(SendGiftResponse resp);

    void SendNewGiftVideo(SendGiftVideoResponse resp);

    void SendNewGiftVideoLetter(SendGiftVideoLetterResponse resp);
}

/// <inheritdoc cref="IGiftProgressService"/>
public sealed class GiftProgressService : IGiftProgressService, IInitializable, IUpdatable, IDisposable
{
    private const float FirstPause = 2;
    private const float LongestPause = 30;

    private ServerSocket? _socket;
    /// <summary>
    /// False from an accepted SendNewGift until the next close, which then asks the server once
    /// even if the connection did not fail. Videos and video letters leave it as it is.
    /// </summary>
    private bool _isPendingJobRechecked = true;

    /// <summary>The connection broke off, which says nothing about the gift.</summary>
    private bool _isLost;

    public bool IsInProgress => Model.IsInProgress;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private GiftProgressModel Model { get; set; } = null!;

    [Introduce]
    private IUserResourceService UserResourceService { get; set; } = null!;

    [Introduce]
    private ICommonStatusService CommonStatusService { get; set; } = null!;

    [Introduce]
    private ICharacterStatusService CharacterStatusService { get; set; } = null!;

    public void Initialize() => MessageBus.AddListener<AuthSignInEvent>(OnSignIn);

    public void Dispose() => MessageBus.RemoveListener<AuthSignInEvent>(OnSignIn);

    public void Update() => _socket?.DispatchMessageQueue();

    public void SendNewGift(SendGiftResponse resp)
    {
        if (resp.status != null)
            return;
        // Must come before Connect, since OnClosed reads it when the new socket closes.
        _isPendingJobRechecked = false;
        Connect(resp.progress_server_url);
    }

    public void SendNewGiftVideo(SendGiftVideoResponse resp)
    {
        if (resp.status == null)
            Connect(resp.progress_server_url);
    }

    public void SendNewGiftVideoLetter(SendGiftVideoLetterResponse resp)
    {
        if (resp.status == null)
            Connect(resp.progress_server_url);
    }

    /// <summary>Goes on with what another run of the game began.</summary>
    private async void OnSignIn(AuthSignInEvent message)
    {
        try
        {
            await TryCheckPendingJob();
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Gift pending job fetch failed. " + error.Message);
        }
    }

    private void Connect(string? address)
    {
        if (string.IsNullOrEmpty(address))
        {
            Log.Error("Progress server URL is empty");
            return;
        }

        (Model.IsInProgress, Model.IsCompleted) = (true, false);
        // Cleared before the socket opens, so the last gift's percent is not shown for this one.
        Model.Progress.Value = 0;
        Log.Info("Connecting to progress server: " + address);
        // Listeners find the model already reset, but the socket does not exist yet, so this is no
        // proof of a connection.
        MessageBus.Fire<GiftProgressSocketConnected>();
        _socket = new ServerSocket(address);
        _socket.Failed += error =>
        {
            Log.Error("[FreeChat] WebSocket Error: " + error);
            // OnClosed reads this flag, so the failure has to be reported before the close.
            _isLost = true;
        };
        _socket.MessageReceived += OnMessage;
        _socket.Closed += _ => OnClosed().Forget();
        _socket.Connect().Forget();
    }

    private void OnMessage(byte[] message)
    {
        try
        {
            // A message that can't be read, or that is a JSON null, leaves the last percent
            // standing.
            if (JsonSerializer.Deserialize<JobProgressMessageBody>(message, Wire.Json) is { } body)
                Model.Progress.Value = body.progress;
        }
        catch (JsonException error)
        {
            Log.Warning("A gift's progress can't be read. " + error.Message);
        }
    }

    private async Task OnClosed()
    {
        // Gives a broken connection two seconds before the server is asked; a normal close goes on
        // at once.
        if (_isLost)
            await Wait.RealSeconds(FirstPause);
        if (_isLost || !_isPendingJobRechecked)
        {
            Log.Info("Recheck gift pending job");
            _isLost = false;
            // Both flags are settled before the question, because a job that is found opens a new
            // socket, whose normal close must then count as the end.
            _isPendingJobRechecked = true;
            if (await Insist(TryCheckPendingJob))
                return;
        }

        // Progress ends before the data is reloaded and IsCompleted follows after it, so in
        // between both are false.
        Model.IsInProgress = false;
        // If one of the fetches fails on the network, Insist runs all three again from the first.
        await Insist(async () =>
        {
            await UserResourceService.FetchUserResources();
            await CommonStatusService.GetCommonStatus();
            await CharacterStatusService.GetDefaultCharacterStatus(true);
            return true;
        });
        Model.IsCompleted = true;
        MessageBus.Fire<SendGiftCompletedMessage>();
    }

    private async Task<bool> TryCheckPendingJob()
    {
        // An answer without a job id counts as no pending job. Network errors pass to the caller:
        // OnSignIn logs them and gives up, while Insist tries again.
        if (await ApiRepository.GetGiftPendingJob() is not { job_id: not null } job)
            return false;
        Connect(job.progress_server_url);
        return true;
    }

    /// <summary>Asks until the server answers: nobody else would, and the player waits for the gift.</summary>
    private static async Task<T> Insist<T>(Func<Task<T>> ask)
    {
        // The pauses are 2, 4, 8, 16 and then 30 seconds, as 32 is cut to the limit. Errors other
        // than HttpRequestException end the loop and reach the caller.
        for (float pause = FirstPause; ; pause = MathF.Min(pause * 2, LongestPause))
        {
            try
            {
                return await ask();
            }
            catch (HttpRequestException error)
            {
                Log.Warning("The end of a gift could not be looked up. " + error.Message);
                await Wait.RealSeconds(pause);
            }
        }
    }
}
