using System.Net;
using System.Text.Json;
using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.User;
using Solvira.Net;
using Solvira.Protocol;

namespace Solvira.Core.UserData;

/// <summary>
/// Everything that changes the player's resources at the server, one after the other. What was not answered stays in a
/// file and is sent again under its old name, also after a restart; what the server refuses is dropped, and the
/// player sees the server's numbers again.
/// </summary>
public sealed class ResourcePosts
{
    private const float FirstPause = 2;
    private const float LongestPause = 60;

    /// <summary>How each kind of body is sent. The answer may be null.</summary>
    private static readonly Dictionary<string, Func<IApiRepository, JsonElement, Task<object?>>> Kinds = new()
    {
        [nameof(SetUserCoinRequest)] = Plain<SetUserCoinRequest>((api, body) => api.SetUserCoin(body)),
        [nameof(SetUserLevelRequest)] = Plain<SetUserLevelRequest>((api, body) => api.SetUserLevel(body)),
        [nameof(SetUserExperienceRequest)] = Plain<SetUserExperienceRequest>((api, body) => api.SetUserExperience(body)),
        [nameof(SetUserEnergyRequest)] = Plain<SetUserEnergyRequest>((api, body) => api.SetUserEnergy(body)),
        [nameof(SetMultipleResourcesRequest)] = Plain<SetMultipleResourcesRequest>((api, body) => api.SetMultipleResources(body)),
        [nameof(ClaimElementRewardsRequest)] = Plain<ClaimElementRewardsRequest>((api, body) => api.ClaimElementRewards(body)),
        [nameof(DialogueTicketPurchaseRequest)] = async (api, body) => await api.PurchaseDialogueTicket(body.Deserialize<DialogueTicketPurchaseRequest>(Wire.Json)!),
        [nameof(PostDiamondSpendRequest)] = async (api, body) => await api.PostDiamondSpend(body.Deserialize<PostDiamondSpendRequest>(Wire.Json)!),
        [nameof(CompletedStory)] = Plain<CompletedStory>((api, body) => api.SaveStoryProgress(body.Id, body.Round)),
        [nameof(CompletedQuest)] = Plain<CompletedQuest>((api, body) => api.SaveQuestProgress(body.Id, body.Round)),
        [nameof(SavedDocument)] = Plain<SavedDocument>((api, body) => api.SaveGameData(body.Key, body.Data)),
        [nameof(ClaimedQuests)] = async (api, body) => await Claim(api, body.Deserialize<ClaimedQuests>(Wire.Json)!),
    };

    private readonly List<Pending> _waiting = [];
    private readonly Dictionary<string, TaskCompletionSource<object?>> _senders = [];
    private string? _player;
    private Task<HttpRequestException?>? _sending;
    private float _pause = FirstPause;
    private bool _pausing;
    private bool _interrupted;

    /// <summary>The server refused something, or heard of it late: its numbers may not be those on the screen.</summary>
    public event Action? OutOfStep;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    private string Path => System.IO.Path.Combine(ApiSettings.Current.DataFolder, $"waiting-{_player}.json");

    /// <summary>
    /// Sends a body when all earlier ones have been answered, and ends with its answer. Without a connection it fails, but
    /// the body is kept and sent as soon as there is one.
    /// </summary>
    public Task<object?> Send(object body) => Add([body]);

    /// <summary>
    /// Keeps several posts in one write, so that the game can't end between them, and sends them in order. Ends with the
    /// answer to the last one.
    /// </summary>
    public Task<object?> Add(IReadOnlyList<object> bodies)
    {
        Load();
        foreach (object body in bodies)
            _waiting.Add(new(PostId.New(), body.GetType().Name, JsonSerializer.SerializeToElement(body, body.GetType(), Wire.Json)));
        Save();
        var source = new TaskCompletionSource<object?>();
        _senders[_waiting[^1].Id] = source;
        SendAll().Forget();
        return source.Task;
    }

    /// <summary>Whether what could not be sent is kept, rather than refused.</summary>
    public static bool IsKept(HttpRequestException error) => !IsRefusal(error);

    /// <summary>Asks the server for something that depends on what it has been told before.</summary>
    public async Task<T> Fetch<T>(Func<Task<T>> fetch)
    {
        Load();
        if (await SendAll() is { } failure)
            throw failure;
        return await fetch();
    }

    private static Func<IApiRepository, JsonElement, Task<object?>> Plain<T>(Func<IApiRepository, T, Task> send) => async (api, body) =>
    {
        await send(api, body.Deserialize<T>(Wire.Json)!);
        return null;
    };

    /// <summary>Completes a group of quests and pays for it. Each step has its own name, so that none is done twice.</summary>
    private static async Task<object> Claim(IApiRepository api, ClaimedQuests claim)
    {
        string id = PostId.Take();
        int step = 0;
        bool paid = true;
        await Next(() => api.SaveQuestProgress(claim.Id, claim.Round));
        foreach (ClaimElementRewardsRequest element in claim.Elements)
            await Pay(() => api.ClaimElementRewards(element));
        if (claim.Tickets is { } tickets)
            await Pay(async () => paid &= (await api.PurchaseDialogueTicket(tickets))?.status == "success");
        if (claim.Diamonds is { } diamonds)
            await Pay(() => api.PostDiamondSpend(diamonds));
        if (claim.Resources is { } resources)
            await Pay(() => api.SetMultipleResources(resources));
        return paid;

        Task Next(Func<Task> send) => PostId.Use($"{id}-{step++}", send);

        // What is refused must not hold up the rest.
        async Task Pay(Func<Task> send)
        {
            try
            {
                await Next(send);
            }
            catch (HttpRequestException error) when (IsRefusal(error))
            {
                Log.Error($"[ResourcePosts] The server does not pay all of {claim.Id}. {error.Message}");
                paid = false;
            }
        }
    }

    /// <summary>Whether the server will never take it. A lost session, a slow line or a crowd are no refusals.</summary>
    private static bool IsRefusal(HttpRequestException error) => error.StatusCode is >= HttpStatusCode.BadRequest and < HttpStatusCode.InternalServerError
        and not (HttpStatusCode.Unauthorized or HttpStatusCode.RequestTimeout or HttpStatusCode.TooManyRequests);

    /// <summary>Sends what waits. Ends with what stopped it, if anything did.</summary>
    private Task<HttpRequestException?> SendAll() => _sending is { IsCompleted: false } ? _sending : _sending = SendInOrder();

    private async Task<HttpRequestException?> SendInOrder()
    {
        while (_waiting.Count > 0)
        {
            Pending next = _waiting[0];
            object? answer = null;
            HttpRequestException? refusal = null;
            try
            {
                // Another player may have signed in since the last one was sent.
                if (Load())
                    continue;
                answer = await PostId.Use(next.Id, () => Kinds[next.Kind](ApiRepository, next.Body));
            }
            catch (HttpRequestException error) when (IsRefusal(error))
            {
                Log.Warning($"[ResourcePosts] The server refuses a {next.Kind}. {error.Message}");
                refusal = error;
            }
            catch (JsonException error)
            {
                // Neither sending it again nor waiting would help, and everything behind it must go on.
                Log.Warning($"[ResourcePosts] A {next.Kind} or its answer cannot be read. {error.Message}");
                refusal = new HttpRequestException(error.Message, error);
            }
            catch (HttpRequestException error)
            {
                _interrupted = true;
                GiveUpWaiting(error);
                SendLater().Forget();
                return error;
            }
            catch (InvalidOperationException error)
            {
                // Nobody is signed in any more. The rest is sent when the player comes back.
                var end = new HttpRequestException(error.Message, error);
                GiveUpWaiting(end);
                return end;
            }

            _pause = FirstPause;
            _waiting.Remove(next);
            Save();
            _senders.Remove(next.Id, out TaskCompletionSource<object?>? sender);
            if (refusal == null)
            {
                sender?.TrySetResult(answer);
                continue;
            }

            sender?.TrySetException(refusal);
            _interrupted = true;
        }

        if (_interrupted)
        {
            _interrupted = false;
            OutOfStep?.Invoke();
        }

        return null;
    }

    /// <summary>Tries again after a pause, which grows as long as there is no connection.</summary>
    private async Task SendLater()
    {
        if (_pausing)
            return;
        _pausing = true;
        await Wait.RealSeconds(_pause);
        _pausing = false;
        _pause = MathF.Min(_pause * 2, LongestPause);
        await SendAll();
    }

    private void GiveUpWaiting(HttpRequestException error)
    {
        TaskCompletionSource<object?>[] senders = [.. _senders.Values];
        _senders.Clear();
        foreach (TaskCompletionSource<object?> sender in senders)
            sender.TrySetException(error);
    }

    /// <summary>Finds what another run of this player's game left behind. Returns whether another player has signed in.</summary>
    private bool Load()
    {
        string player = ApiRepository.GetUserId();
        if (_player == player)
            return false;
        _player = player;
        _waiting.Clear();
        GiveUpWaiting(new("Another player has signed in."));
        if (!File.Exists(Path))
            return true;
        try
        {
            _waiting.AddRange(JsonSerializer.Deserialize<List<Pending>>(File.ReadAllBytes(Path)) ?? []);
            if (_waiting.RemoveAll(pending => !Kinds.ContainsKey(pending.Kind)) > 0)
                SafeFile.KeepUnreadable(Path);
        }
        catch (JsonException)
        {
            SafeFile.KeepUnreadable(Path);
        }

        return true;
    }

    private void Save()
    {
        try
        {
            SafeFile.Write(Path, JsonSerializer.SerializeToUtf8Bytes(_waiting));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The server hears of it all the same. On a full disk only the end of the game could lose it.
            Log.Warning("[ResourcePosts] What is waiting could not be written down. " + error.Message);
        }
    }

    private sealed record Pending(string Id, string Kind, JsonElement Body);
}

/// <summary>A scene that was played to its end.</summary>
public sealed class CompletedStory
{
    public string Id = "";
    public int Round;
}

/// <summary>A quest or a group of quests that is done.</summary>
public sealed class CompletedQuest
{
    public string Id = "";
    public int Round;
}

/// <summary>A document of the player's that says what they have claimed, and must not be lost.</summary>
public sealed class SavedDocument
{
    public string Key = "";
    public JsonElement Data;
}

/// <summary>A group of quests that the player claimed, with all that it brings.</summary>
public sealed class ClaimedQuests
{
    public string Id = "";
    public int Round;
    public List<ClaimElementRewardsRequest> Elements = [];
    public DialogueTicketPurchaseRequest? Tickets;
    public PostDiamondSpendRequest? Diamonds;

    /// <summary>The player's totals with what was gained.</summary>
    public SetMultipleResourcesRequest? Resources;
}
