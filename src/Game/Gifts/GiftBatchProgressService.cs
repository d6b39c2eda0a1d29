/*
 * Keeps the set of batch jobs that are still being made and compares it with the server's list. A
 * submitted job or a sign-in fills the set, and ShowPending publishes its size and starts or stops
 * a poll that calls Refresh every 60 seconds. When a job known before a request is missing from
 * the answer, Refresh reloads the player's data and fires the completion message.
 */
using Solvira.Core.UserData;
using Solvira.Net;

namespace Solvira.Core.Gift;

/// <summary>How many gifts the server makes without telling how far it is.</summary>
public sealed class GiftBatchProgressModel
{
    public Bindable<int> PendingCount { get; } = new();

    /// <summary>Some have arrived that the player has not gone to see.</summary>
    public bool IsCompleted { get; set; }
}

/// <summary>Asks now and then which gifts are finished.</summary>
public interface IGiftBatchProgressService
{
    void OnBatchGiftSubmitted(string? jobId);

    /// <param name="force">Asks even if it did so a moment ago.</param>
    Task Refresh(bool force);
}

/// <inheritdoc cref="IGiftBatchProgressService"/>
public sealed class GiftBatchProgressService : IGiftBatchProgressService, IInitializable, IDisposable
{
    private const float PollIntervalSeconds = 60;

    private readonly HashSet<string> _pendingJobIds = [];
    /// <summary>
    /// Negative infinity lets the first unforced Refresh through, whatever the clock says.
    /// </summary>
    private double _lastRefreshTime = double.NegativeInfinity;
    private bool _isRefreshing;
    /// <summary>
    /// Null means that no poll is running; ShowPending relies on this to start no second one.
    /// </summary>
    private CancellationTokenSource? _pollCts;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private GiftBatchProgressModel Model { get; set; } = null!;

    [Introduce]
    private IUserResourceService UserResourceService { get; set; } = null!;

    [Introduce]
    private ICommonStatusService CommonStatusService { get; set; } = null!;

    [Introduce]
    private ICharacterStatusService CharacterStatusService { get; set; } = null!;

    public void Initialize() => MessageBus.AddListener<AuthSignInEvent>(OnSignIn);

    public void Dispose()
    {
        MessageBus.RemoveListener<AuthSignInEvent>(OnSignIn);
        StopPolling();
    }

    public void OnBatchGiftSubmitted(string? jobId)
    {
        if (string.IsNullOrEmpty(jobId) || !_pendingJobIds.Add(jobId))
            return;
        ShowPending();
    }

    public async Task Refresh(bool force)
    {
        double now = Stage.Current.Clock.UnscaledTime;
        // Force lifts the 60-second limit but not the guard against overlapping requests.
        if (_isRefreshing || (!force && now - _lastRefreshTime < PollIntervalSeconds))
            return;
        _isRefreshing = true;
        // Set before the request, so a failed attempt counts towards the limit too.
        _lastRefreshTime = now;
        try
        {
            // A snapshot from before the await. With a and b known, c submitted meanwhile and b
            // alone in the answer, the set ends as b and c, and a counts as finished.
            string[] known = [.. _pendingJobIds];
            HashSet<string> atServer = [.. ((await ApiRepository.GetGiftBatchPending())?.jobs ?? []).Select(static job => job.job_id!)];
            // Gifts that were sent meanwhile stay.
            _pendingJobIds.ExceptWith(known);
            _pendingJobIds.UnionWith(atServer);
            ShowPending();
            // Also true when nothing was known, as after a sign-in, so jobs first learned from the
            // server announce no completion.
            if (known.All(atServer.Contains))
                return;
            await UserResourceService.FetchUserResources();
            await CommonStatusService.GetCommonStatus();
            await CharacterStatusService.GetDefaultCharacterStatus(true);
            Model.IsCompleted = true;
            // Fired after the three fetches, so listeners find the new resources and status.
            MessageBus.Fire<GiftBatchCompletedMessage>();
        }
        catch (Exception error)
        {
            Log.Warning("Gift batch pending fetch failed. " + error.Message);
        }
        finally
        {
            _isRefreshing = false;
        }
    }

    private void OnSignIn(AuthSignInEvent message)
    {
        _pendingJobIds.Clear();
        Model.PendingCount.Value = 0;
        Refresh(true).Forget();
    }

    private void ShowPending()
    {
        Model.PendingCount.Value = _pendingJobIds.Count;
        if (_pendingJobIds.Count == 0)
            StopPolling();
        else if (_pollCts == null)
            Poll((_pollCts = new CancellationTokenSource()).Token).Forget();
    }

    private void StopPolling()
    {
        _pollCts?.Cancel();
        _pollCts = null;
    }

    private async Task Poll(CancellationToken end)
    {
        // The loop has no exit of its own: it relies on the cancelled wait to end it.
        while (true)
        {
            await Wait.RealSeconds(PollIntervalSeconds, end);
            // Forced, because a Refresh from elsewhere 20 seconds ago would otherwise make this
            // one return at once.
            await Refresh(true);
        }
    }
}
