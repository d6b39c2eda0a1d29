using System.Net;
using System.Text.Json;
using Solvira.ApiTypes.Chat;
using System.Text.Json.Serialization;
using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.Story;
using Solvira.ApiTypes.User;
using Solvira.Net;
using Solvira.Protocol;

namespace Solvira.Core.UserData;

/// <summary>
/// Everything that changes the player's resources at the server, one after the other. What was not answered stays in a
/// file and is sent again under its old name, also after a restart; what the server refuses is dropped, and the
/// player sees the server's numbers again. While the merge board is open, it is a part of every payment: what happens in
/// one frame is written down and sent as one, so that a game that dies finds both what was paid and what came of it, or
/// neither.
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
        [nameof(PaymentRequest)] = async (api, body) => await api.Pay(body.Deserialize<PaymentRequest>(Wire.Json)!),
        [nameof(SavedDocument)] = Plain<SavedDocument>((api, body) => api.SaveGameData(body.Key, body.Data)),
        [nameof(ClaimedDay)] = Plain<ClaimedDay>((api, body) => api.ClaimLoginRewards(body.Date)),
        [nameof(ClaimedSpecialReward)] = Plain<ClaimedSpecialReward>((api, body) => api.ClaimSpecialRewards(body.Id)),
        [nameof(ClaimedMission)] = Plain<ClaimedMission>((api, body) => api.ClaimDailyMission(body.Day, body.Reward)),
        [nameof(ClaimedQuests)] = async (api, body) => await Claim(api, body.Deserialize<ClaimedQuests>(Wire.Json)!),
        [nameof(ClaimedKeyword)] = async (api, body) => await Claim(api, body.Deserialize<ClaimedKeyword>(Wire.Json)!),
    };

    private readonly List<Pending> _waiting = [];

    /// <summary>What was told in this frame.</summary>
    private readonly List<Pending> _told = [];

    /// <summary>Who speaks to the server. What is asked must not overtake what is told.</summary>
    private readonly SemaphoreSlim _line = new(1, 1);

    private string? _player;
    private Task<HttpRequestException?>? _sending;
    private float _pause = FirstPause;
    private bool _pausing;
    private bool _interrupted;

    /// <summary>The server refused something, or heard of it late: its numbers may not be those on the screen.</summary>
    public event Action? OutOfStep;

    /// <summary>The server refused something of which the board was a part: it has another one than the player.</summary>
    public event Action? BoardRefused;

    /// <summary>Says what the merge board looks like and what the device counts, as long as there is a board.</summary>
    public Func<PaymentRequest>? Board { get; set; }

    /// <summary>The diamonds that the player has already paid or got, and the server has not heard of.</summary>
    public int DiamondsOnTheirWay => _waiting.Concat(_told).Sum(static pending => pending.Diamonds);

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IApiClient ApiClient { get; set; } = null!;

    private string Path => System.IO.Path.Combine(ApiSettings.Current.DataFolder, $"waiting-{_player}.json");

    /// <summary>
    /// Sends a body when all earlier ones have been answered, and ends with its answer. Without a connection it fails, but
    /// the body is kept and sent as soon as there is one.
    /// </summary>
    public Task<object?> Send(object body)
    {
        Load();
        var pending = new Pending(PostId.New(), body.GetType().Name, JsonSerializer.SerializeToElement(body, body.GetType(), Wire.Json), ApiClient.Seen);
        var sender = new TaskCompletionSource<object?>();
        pending.Senders.Add(sender);
        _told.Add(pending);
        if (Board == null)
            Keep();
        else if (_told.Count == 1)
            KeepAtEndOfFrame().Forget();
        return sender.Task;
    }

    /// <summary>Whether what could not be sent is kept, rather than refused.</summary>
    public static bool IsKept(HttpRequestException error) => !IsRefusal(error);

    /// <summary>Sends a body for whose answer nobody waits.</summary>
    public async void Tell(object body)
    {
        try
        {
            await Send(body);
        }
        catch (HttpRequestException error)
        {
            Log.Warning($"[ResourcePosts] A {body.GetType().Name} was not answered. {error.Message}");
        }
    }

    /// <summary>Writes down what was told in this frame, and sends it. That happens by itself, unless there may be no next frame.</summary>
    public void Keep()
    {
        if (_told.Count == 0)
            return;
        if (Board?.Invoke() is { } board)
            Join(board);
        _waiting.AddRange(_told);
        _told.Clear();
        Save();
        SendAll().Forget();
    }

    /// <summary>
    /// Asks the server for something when it has been told everything. Until the function ends, nothing else is sent: all
    /// that the player does meanwhile is not in the answer, and comes on top.
    /// </summary>
    public async Task<T> Fetch<T>(Func<Task<T>> fetch)
    {
        Load();
        while (true)
        {
            if (_told.Count > 0)
            {
                await Wait.EndOfFrame();
                Keep();
            }

            if (await SendAll() is { } failure)
                throw failure;
            await _line.WaitAsync();
            if (_waiting.Count + _told.Count == 0)
                break;
            _line.Release();
        }

        try
        {
            return await fetch();
        }
        finally
        {
            _line.Release();
        }
    }

    /// <summary>Drops what still waits for an account that no longer exists.</summary>
    public void Forget()
    {
        Load();
        GiveUpWaiting(new("The account is deleted."));
        _waiting.Clear();
        _told.Clear();
        SafeFile.Delete(Path);
    }

    private static Func<IApiRepository, JsonElement, Task<object?>> Plain<T>(Func<IApiRepository, T, Task> send) => async (api, body) =>
    {
        await send(api, body.Deserialize<T>(Wire.Json)!);
        return null;
    };

    /// <summary>Completes a group of quests and pays for it. Each step has its own name, so that none is done twice.</summary>
    private static async Task<object> Claim(IApiRepository api, ClaimedQuests claim)
    {
        (string id, IReadOnlyDictionary<string, string>? seen) = PostId.Take();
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

        Task Next(Func<Task> send) => PostId.Use($"{id}-{step++}", send, seen);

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

    /// <summary>Marks a keyword as claimed, which the server does once, and pays for it.</summary>
    private static async Task<PostDiamondSpendResponse?> Claim(IApiRepository api, ClaimedKeyword claim)
    {
        (string id, IReadOnlyDictionary<string, string>? seen) = PostId.Take();
        await PostId.Use(id + "-0", () => api.ClaimProfileKeywordRewards(claim.Keyword), seen);
        return await PostId.Use(id + "-1", () => api.PostDiamondSpend(claim.Diamonds), seen);
    }

    /// <summary>Whether the server will never take it. A lost session, a slow line or a crowd are no refusals.</summary>
    public static bool IsRefusal(HttpRequestException error) => error.StatusCode is >= HttpStatusCode.BadRequest and < HttpStatusCode.InternalServerError
        and not (HttpStatusCode.Unauthorized or HttpStatusCode.RequestTimeout or HttpStatusCode.TooManyRequests);

    private async Task KeepAtEndOfFrame()
    {
        await Wait.EndOfFrame();
        Keep();
    }

    /// <summary>
    /// Makes one body of the board and all that was paid for on it in this frame. What waits for a connection since
    /// earlier frames joins it too, unless the server may have heard of it.
    /// </summary>
    private void Join(PaymentRequest board)
    {
        List<Pending> parts = [.. _told.Where(static told => told.BelongsToBoard)];
        _told.RemoveAll(static told => told.BelongsToBoard);
        if (_waiting is [_, .., { Kind: nameof(PaymentRequest) } earlier])
        {
            _waiting.Remove(earlier);
            parts.Insert(0, earlier);
        }

        (board.diamonds, board.elements, board.quests) = ([], [], []);
        foreach (Pending part in parts)
        {
            switch (part.Kind)
            {
                case nameof(PostDiamondSpendRequest):
                    board.diamonds.Add(part.Body.Deserialize<PostDiamondSpendRequest>(Wire.Json)!);
                    break;
                case nameof(ClaimElementRewardsRequest):
                    board.elements.Add(part.Body.Deserialize<ClaimElementRewardsRequest>(Wire.Json)!);
                    break;
                case nameof(CompletedQuest):
                    board.quests.Add(part.Body.Deserialize<CompletedQuest>(Wire.Json)!);
                    break;
                case nameof(PaymentRequest):
                    PaymentRequest payment = part.Body.Deserialize<PaymentRequest>(Wire.Json)!;
                    board.diamonds.AddRange(payment.diamonds ?? []);
                    board.elements.AddRange(payment.elements ?? []);
                    board.quests.AddRange(payment.quests ?? []);
                    foreach ((string key, object? document) in payment.data ?? [])
                        board.data!.TryAdd(key, document);
                    break;
            }
        }

        var joined = new Pending(PostId.New(), nameof(PaymentRequest), JsonSerializer.SerializeToElement(board, Wire.Json), ApiClient.Seen);
        joined.Senders.AddRange(parts.SelectMany(static part => part.Senders));
        _told.Add(joined);
    }

    /// <summary>Sends what waits. Ends with what stopped it, if anything did.</summary>
    private Task<HttpRequestException?> SendAll() => _sending is { IsCompleted: false } ? _sending : _sending = SendInOrder();

    private async Task<HttpRequestException?> SendInOrder()
    {
        while (_waiting.Count > 0)
        {
            await _line.WaitAsync();
            Pending? next = _waiting.FirstOrDefault();
            object? answer = null;
            HttpRequestException? refusal = null;
            try
            {
                // Another player may have signed in since the last one was sent.
                if (next == null || Load())
                    continue;
                answer = await PostId.Use(next.Id, () => Kinds[next.Kind](ApiRepository, next.Body), next.Seen);
            }
            catch (HttpRequestException error) when (IsRefusal(error))
            {
                Log.Warning($"[ResourcePosts] The server refuses a {next!.Kind}. {error.Message}");
                refusal = error;
            }
            catch (JsonException error)
            {
                // Neither sending it again nor waiting would help, and everything behind it must go on.
                Log.Warning($"[ResourcePosts] A {next!.Kind} or its answer cannot be read. {error.Message}");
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
            finally
            {
                _line.Release();
            }

            _pause = FirstPause;
            _waiting.Remove(next);
            Save();
            if (answer is PostDiamondSpendResponse paid)
                paid.balance += DiamondsOnTheirWay;
            if (refusal == null)
            {
                next.Senders.ForEach(sender => sender.TrySetResult(answer));
                continue;
            }

            _interrupted = true;
            next.Senders.ForEach(sender => sender.TrySetException(refusal));
            if (next.Kind == nameof(PaymentRequest))
                DropBoards(refusal);
        }

        if (_interrupted)
        {
            _interrupted = false;
            OutOfStep?.Invoke();
        }

        return null;
    }

    /// <summary>A payment was refused, and all later boards hold what it should have paid for.</summary>
    private void DropBoards(HttpRequestException refusal)
    {
        Pending[] later = [.. _waiting.Where(static pending => pending.Kind == nameof(PaymentRequest)), .. _told.Where(static told => told.BelongsToBoard)];
        _waiting.RemoveAll(later.Contains);
        _told.RemoveAll(later.Contains);
        Save();
        GiveUp(later, refusal);
        BoardRefused?.Invoke();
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

    private void GiveUpWaiting(HttpRequestException error) => GiveUp([.. _waiting, .. _told], error);

    private static void GiveUp(Pending[] bodies, HttpRequestException error)
    {
        foreach (Pending pending in bodies)
        {
            TaskCompletionSource<object?>[] senders = [.. pending.Senders];
            pending.Senders.Clear();
            foreach (TaskCompletionSource<object?> sender in senders)
                sender.TrySetException(error);
        }
    }

    /// <summary>Finds what another run of this player's game left behind. Returns whether another player has signed in.</summary>
    private bool Load()
    {
        string player = ApiRepository.GetUserId();
        if (_player == player)
            return false;
        GiveUpWaiting(new("Another player has signed in."));
        if (_told.Count > 0)
        {
            _waiting.AddRange(_told);
            Save();
        }

        _player = player;
        _waiting.Clear();
        _told.Clear();
        if (!SafeFile.HasEither(Path))
            return true;
        byte[]? content = SafeFile.ReadEither(Path, static file => Read(file)?.TrueForAll(IsKnown) == true);
        if (content == null && File.Exists(Path))
        {
            content = File.ReadAllBytes(Path);
            SafeFile.KeepUnreadable(Path);
        }

        _waiting.AddRange(Read(content ?? [])?.Where(IsKnown) ?? []);
        return true;
    }

    private static List<Pending>? Read(byte[] file)
    {
        try
        {
            return JsonSerializer.Deserialize<List<Pending>>(file);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static bool IsKnown(Pending? pending) => pending is { Id: not null, Kind: not null, Body.ValueKind: JsonValueKind.Object } && Kinds.ContainsKey(pending.Kind);

    private void Save()
    {
        try
        {
            SafeFile.WriteTwice(Path, JsonSerializer.SerializeToUtf8Bytes(_waiting));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The server hears of it all the same. On a full disk only the end of the game could lose it.
            Log.Warning("[ResourcePosts] What is waiting could not be written down. " + error.Message);
        }
    }

    /// <param name="Seen">What the server had told when this was counted.</param>
    private sealed record Pending(string Id, string Kind, JsonElement Body, IReadOnlyDictionary<string, string>? Seen = null)
    {
        /// <summary>Who waits for the answer.</summary>
        [JsonIgnore]
        public List<TaskCompletionSource<object?>> Senders { get; } = [];

        [JsonIgnore]
        public int Diamonds => Kind switch
        {
            nameof(PostDiamondSpendRequest) => Body.GetProperty("amount").GetInt32(),
            nameof(PaymentRequest) when Body.GetProperty("diamonds") is { ValueKind: JsonValueKind.Array } changes => changes.EnumerateArray().Sum(static change => change.GetProperty("amount").GetInt32()),
            _ => 0,
        };

        /// <summary>Whether this is told with the board: what the device counts, and what is paid or sold. Rewards are the player's in any case.</summary>
        [JsonIgnore]
        public bool BelongsToBoard => Kind is nameof(SetUserCoinRequest) or nameof(SetUserEnergyRequest) or nameof(SetUserExperienceRequest) or nameof(SetMultipleResourcesRequest)
            or nameof(ClaimElementRewardsRequest) or nameof(CompletedQuest) or nameof(PaymentRequest)
            || (Kind == nameof(PostDiamondSpendRequest) && (Diamonds < 0 || Body.GetProperty("spend_type").ValueEquals(nameof(DiamondSpendType.SellItem))));
    }
}

/// <summary>A scene that was played to its end.</summary>
public sealed class CompletedStory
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

/// <summary>The reward for coming by on a day.</summary>
public sealed class ClaimedDay
{
    public DateTime Date;
}

public sealed class ClaimedSpecialReward
{
    public int Id;
}

/// <summary>A mission's reward, or the one for all of them, with the day on which the player earned it.</summary>
public sealed class ClaimedMission
{
    public DateTime Day;
    public string Reward = "";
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

/// <summary>Something that the player found out about a character, with what it pays.</summary>
public sealed class ClaimedKeyword
{
    public ClaimProfileKeywordRewardRequest Keyword = new();
    public PostDiamondSpendRequest Diamonds = new() { spend_type = nameof(DiamondSpendType.CollectProfileKeyword), amount = 1 };
}
