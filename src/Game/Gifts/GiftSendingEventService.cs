/*
 * Keeps one record for each loaded gift event, with the gifts sent and the rewards taken, and
 * keeps it in step with the server. A load passes through LoadedGiftDataHandle, which merges the
 * record with the server's own gift count and stores it in _eventDatas; until then the questions
 * about rewards answer no. After Initialize, a SendGiftMessage raises the count, while ClaimReward
 * marks a reward; both set IsDataChanged and go through SaveEventData. Pausing or quitting saves
 * what is still flagged, and signing out empties the dictionary.
 */
using System.Text.Json;
using Solvira.ApiTypes.Gift;
using Solvira.Core.GiftSendingEvent.Data;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.GiftSendingEventStructs;
using Solvira.Net;
using Solvira.Protocol;
using static Solvira.GiftSendingEventStructs.GiftSendingEventSelector;

namespace Solvira.Core.GiftSendingEvent;

/// <summary>Counts the gifts that the player sends during an event, and knows what they have earned.</summary>
public interface IGiftSendingEventService
{
    bool IsEventDataLoaded(GiftSendingEventType eventType);

    /// <summary>Whether the player has come far enough to take part.</summary>
    bool IsRequiredProgressSatisfied(GiftSendingEventType eventType);

    /// <summary>
    /// With selectable rewards this asks whether all the backgrounds are taken; with a single
    /// reward the answer also depends on the event dates.
    /// </summary>
    bool IsRewardClaimed(GiftSendingEventType eventType);

    bool IsRewardClaimed(GiftSendingEventType eventType, string backgroundId);

    /// <summary>Whether a reward has been earned and not been taken.</summary>
    bool IsRewardUnlocked(GiftSendingEventType eventType);

    /// <summary>Whether the player may take a reward now.</summary>
    bool IsRewardClaimable(GiftSendingEventType eventType);

    /// <summary>
    /// Both numbers are 0 if the event has no gift. Before a load, current is 0 and required is the
    /// plain requirement.
    /// </summary>
    void GetGiftProgress(GiftSendingEventType eventType, out int current, out int required);

    void GetGiftProgress(string giftId, out int current, out int required);

    /// <summary>
    /// False if the tutorial is unfinished, the event has no gift, the load fails, or the first
    /// save of a fresh record fails. In the last case the record is in memory all the same.
    /// </summary>
    Task<bool> LoadEventData(GiftSendingEventType eventType, bool loadIfDataNotContains = false);

    /// <param name="loadIfDataNotContains">Leaves alone what is known already.</param>
    Task LoadEventDatas(bool loadIfDataNotContains = false);

    /// <summary>
    /// False also when there was nothing to save, so false alone does not mean a failure.
    /// </summary>
    Task<bool> SaveEventData(GiftSendingEventType eventType);

    Task ClaimReward(GiftSendingEventType eventType, Action<bool>? callback = null);

    Task ClaimReward(GiftSendingEventType eventType, string backgroundId, Action<bool>? callback = null);
}

/// <inheritdoc cref="IGiftSendingEventService"/>
public sealed class GiftSendingEventService : IGiftSendingEventService, IInitializable, IDisposable, IMonoApplicationQuitHandler, IMonoApplicationPauseHandler
{
    /// <summary>
    /// A missing key means not loaded, which differs from a record with a count of 0.
    /// </summary>
    private readonly Dictionary<GiftSendingEventType, EventDataStruct> _eventDatas = [];

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private ResourcePosts Posts { get; set; } = null!;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IStoryQuestManager StoryQuestManager { get; set; } = null!;

    public void Initialize()
    {
        MessageBus.AddListener<AuthSignOutEvent>(OnSignOut);
        MessageBus.AddListener<SendGiftMessage>(OnSendGift);
        MonoEventsListener.Instance.SubscribeOnApplicationQuit(this);
        MonoEventsListener.Instance.SubscribeOnApplicationPause(this);
    }

    public void Dispose()
    {
        MessageBus.RemoveListener<AuthSignOutEvent>(OnSignOut);
        MessageBus.RemoveListener<SendGiftMessage>(OnSendGift);
        MonoEventsListener.Instance.UnsubscribeFromApplicationQuit(this);
        MonoEventsListener.Instance.UnsubscribeFromApplicationPause(this);
    }

    public void OnApplicationPause(bool pause)
    {
        if (pause)
            SaveAll().Forget();
    }

    public void OnApplicationQuit() => Stage.Current.Lifecycle.FinishFirst(SaveAll());

    public bool IsEventDataLoaded(GiftSendingEventType eventType) => _eventDatas.ContainsKey(eventType);

    /// <summary>
    /// The event type plays no part: the finished tutorial opens every event alike.
    /// </summary>
    public bool IsRequiredProgressSatisfied(GiftSendingEventType eventType) => StoryQuestManager.IsTutorialQuestAllCompleted();

    public bool IsRewardClaimed(GiftSendingEventType eventType)
    {
        if (DataOf(eventType) is not { } data)
            return false;
        if (HasSelectableRewards(eventType))
            return GetSelectableRewardBackgroundIds(eventType).All(data.ClaimedRewardIds.Contains);
        // Whoever gave enough keeps the reward after the event, claimed or not.
        return GiftSendingEventDateSelector.IsEventActive(eventType)
            ? data.IsRewardClaimed
            : CountOf(data, eventType)?.Count >= GetGiftRequirement(eventType).RequiredCount;
    }

    public bool IsRewardClaimed(GiftSendingEventType eventType, string backgroundId) =>
        HasSelectableRewards(eventType) ? DataOf(eventType)?.ClaimedRewardIds.Contains(backgroundId) == true : IsRewardClaimed(eventType);

    public bool IsRewardUnlocked(GiftSendingEventType eventType)
    {
        if (DataOf(eventType) is not { } data || CountOf(data, eventType) is not { } sent)
            return false;
        int required = GetGiftRequirement(eventType).RequiredCount;
        if (!HasSelectableRewards(eventType))
            return !data.IsRewardClaimed && sent.Count >= required;
        IReadOnlyList<string> backgrounds = GetSelectableRewardBackgroundIds(eventType);
        // Each full requirement earns one background, up to the number there are. With 3
        // backgrounds, 10 gifts required and 25 sent, Math.Min(3, 25 / 10) gives 2, so one
        // background taken leaves one to take, and two leave none.
        return backgrounds.Count(data.ClaimedRewardIds.Contains) < Math.Min(backgrounds.Count, sent.Count / required);
    }

    // The dates don't count: what was earned on the last day can still be taken.
    public bool IsRewardClaimable(GiftSendingEventType eventType) => IsRewardUnlocked(eventType);

    public void GetGiftProgress(GiftSendingEventType eventType, out int current, out int required)
    {
        (current, required) = (0, 0);
        if (GetGiftRequirement(eventType) is not { GiftId: not null } requirement)
        {
            Log.Error($"[GiftSendingEvent] GiftRequirement not found. eventType: {eventType}");
            return;
        }

        required = requirement.RequiredCount;
        if (DataOf(eventType) is not { } data || CountOf(data, eventType) is not { } sent)
            return;
        current = sent.Count;
        // The goal moves on by one requirement each time it is reached: with 10 required, 10 sent
        // gives a goal of 20 and 25 sent a goal of 30. GetMaxSendCount caps it, so with a cap of
        // 30 the player ends at 30 of 30.
        if (HasSelectableRewards(eventType))
            required = Math.Min(required * (current / required + 1), GetMaxSendCount(eventType));
    }

    public void GetGiftProgress(string giftId, out int current, out int required)
    {
        (current, required) = (0, 0);
        GiftSendingEventType eventType = GetEventTypeFromGiftId(giftId);
        if (eventType == GiftSendingEventType.None)
            Log.Error("[GiftSendingEvent] EventType not found. giftId: " + giftId);
        else
            GetGiftProgress(eventType, out current, out required);
    }

    public async Task<bool> LoadEventData(GiftSendingEventType eventType, bool loadIfDataNotContains = false)
    {
        if (!IsRequiredProgressSatisfied(eventType))
            return false;
        if (loadIfDataNotContains && IsEventDataLoaded(eventType))
            return true;
        if (GetGiftRequirement(eventType).GiftId is not { } giftId)
            return false;
        // Filled inside the loading lambda and read after it. isLoaded stays false unless
        // ShowSubLoading reports success, so a failed load leaves the old record in place.
        GiftSendingEventData? data = null;
        int sent = 0;
        bool isLoaded = false;
        await LoadingManager.ShowSubLoading(
            async () =>
            {
                data = await Posts.Fetch(() => ApiRepository.LoadGameData<GiftSendingEventData>(GetDataKey(eventType)));
                sent = (await ApiRepository.GetMyGiftCount(giftId))?.count ?? 0;
            },
            loaded => isLoaded = loaded);
        return isLoaded && await LoadedGiftDataHandle(eventType, data, sent);
    }

    public async Task LoadEventDatas(bool loadIfDataNotContains = false)
    {
        GiftSendingEventType[] types = [.. Enum.GetValues<GiftSendingEventType>().Where(type =>
            type != GiftSendingEventType.None && IsRequiredProgressSatisfied(type) && !(loadIfDataNotContains && IsEventDataLoaded(type)))];
        if (types.Length == 0)
            return;
        await LoadingManager.ShowSubLoading(async () =>
        {
            // What this device still had to save comes first, or its claims would be gone.
            GiftSendingEventMultipleData? answer = await Posts.Fetch(() => ApiRepository.LoadGameMultipleData<GiftSendingEventMultipleData>([.. types.Select(GetDataKey)]));
            List<MyGiftCountResponse> counts = await ApiRepository.GetMyGiftCounts([.. types.Select(static type => GetGiftRequirement(type).GiftId!)]) ?? [];
            // Throws before the loop, so that a missing answer is not taken for a player without
            // records, who would be given fresh ones.
            Dictionary<string, GiftSendingEventData> datas = answer?.Datas ?? throw new InvalidDataException("The server told nothing about gift events.");
            foreach (GiftSendingEventType type in types)
            {
                int sent = counts.Find(count => count.gift_id == GetGiftRequirement(type).GiftId)?.count ?? 0;
                await LoadedGiftDataHandle(type, datas.GetValueOrDefault(GetDataKey(type)), sent);
            }
        });
    }

    public async Task<bool> SaveEventData(GiftSendingEventType eventType)
    {
        if (!_eventDatas.TryGetValue(eventType, out EventDataStruct? entry) || !entry.IsDataChanged)
            return false;
        // From here on the record waits on the device until the server has it, also when the player signs out.
        var save = new SavedDocument { Key = GetDataKey(eventType), Data = JsonSerializer.SerializeToElement(entry.Data, Wire.Json) };
        // Cleared before the await, so that a gift or claim arriving during the save can set it
        // again; the data serialized above does not contain such a change. The |= sets the flag
        // again on failure and leaves it alone on success, so a success cannot hide a newer
        // change.
        entry.IsDataChanged = false;
        await LoadingManager.ShowSubLoading(() => Posts.Send(save), saved => entry.IsDataChanged |= !saved);
        return !entry.IsDataChanged;
    }

    public Task ClaimReward(GiftSendingEventType eventType, Action<bool>? callback = null)
    {
        if (HasSelectableRewards(eventType))
            Log.Error($"[GiftSendingEvent] Reward background must be selected. eventType: {eventType}");
        else if (IsRewardUnlocked(eventType))
            return Claim(eventType, static data => data.IsRewardClaimed = true, callback);
        callback?.Invoke(false);
        return Task.CompletedTask;
    }

    public Task ClaimReward(GiftSendingEventType eventType, string backgroundId, Action<bool>? callback = null)
    {
        if (!HasSelectableRewards(eventType))
            return ClaimReward(eventType, callback);
        IReadOnlyList<string> backgrounds = GetSelectableRewardBackgroundIds(eventType);
        // Read early because the last callback reports it: a background taken before is logged as
        // an error, yet the caller hears true. One not yet earned gives false.
        bool isClaimed = IsRewardClaimed(eventType, backgroundId);
        if (!backgrounds.Contains(backgroundId))
        {
            Log.Error($"[GiftSendingEvent] Invalid reward background. eventType: {eventType}, backgroundId: {backgroundId}");
        }
        else if (isClaimed)
        {
            Log.Error($"[GiftSendingEvent] Reward already claimed. eventType: {eventType}, backgroundId: {backgroundId}");
        }
        else if (IsRewardUnlocked(eventType))
        {
            return Claim(
                eventType,
                data =>
                {
                    data.ClaimedRewardIds.Add(backgroundId);
                    // Turns true with the last background: after the second of three it is still
                    // false.
                    data.IsRewardClaimed = backgrounds.All(data.ClaimedRewardIds.Contains);
                },
                callback);
        }

        callback?.Invoke(isClaimed);
        return Task.CompletedTask;
    }

    private static GiftSendCount? CountOf(GiftSendingEventData data, GiftSendingEventType eventType) =>
        data.GiftSendCounts.Find(count => count.GiftId == GetGiftRequirement(eventType).GiftId);

    private GiftSendingEventData? DataOf(GiftSendingEventType eventType) => _eventDatas.GetValueOrDefault(eventType)?.Data;

    /// <summary>
    /// Both callers have checked IsRewardUnlocked, which needs a loaded record, so the lookup
    /// relies on an entry being there. The claim is made in memory before the save; if that fails,
    /// it stays there, flagged, for a later save.
    /// </summary>
    private Task Claim(GiftSendingEventType eventType, Action<GiftSendingEventData> claim, Action<bool>? callback) => LoadingManager.ShowSubLoading(
        () =>
        {
            EventDataStruct entry = _eventDatas[eventType];
            claim(entry.Data);
            entry.IsDataChanged = true;
            return SaveEventData(eventType);
        },
        callback);

    /// <summary>Takes in what the server keeps. It may have counted gifts of which the record does not know.</summary>
    private Task<bool> LoadedGiftDataHandle(GiftSendingEventType eventType, GiftSendingEventData? data, int actualSendingCount)
    {
        bool isFresh = string.IsNullOrEmpty(data?.EventId);
        if (isFresh)
            data = new() { EventId = GetDataKey(eventType), GiftSendCounts = [new() { GiftId = GetGiftRequirement(eventType).GiftId! }] };
        data!.ClaimedRewardIds ??= [];
        data.GiftSendCounts ??= [];
        // Says whether the immediate save can be skipped. Just a fresh record in an active event
        // is written at once; other changes made here are flagged and wait for the next gift,
        // claim, pause or quit.
        bool isSaved = !isFresh || !GiftSendingEventDateSelector.IsEventActive(eventType);
        bool isChanged = !isSaved;
        if (CountOf(data, eventType) is not { } sent)
        {
            data.GiftSendCounts.Add(sent = new() { GiftId = GetGiftRequirement(eventType).GiftId! });
            isChanged = true;
        }

        // The higher count wins, up to the cap. With a cap of 30 and a record of 4, a server count
        // of 7 gives 7, one of 2 leaves 4, and one of 35 gives 30.
        int count = Math.Min(Math.Max(actualSendingCount, sent.Count), GetMaxSendCount(eventType));
        isChanged |= count != sent.Count;
        sent.Count = count;
        // While IsReturnActive holds, a single reward that was earned but not claimed is marked as
        // claimed by the load itself.
        if (!HasSelectableRewards(eventType) && GiftSendingEventDateSelector.IsReturnActive(eventType) && !data.IsRewardClaimed
            && count >= GetGiftRequirement(eventType).RequiredCount)
            data.IsRewardClaimed = isChanged = true;
        // Stored before the save, because SaveEventData looks the entry up by its type.
        _eventDatas[eventType] = new(data) { IsDataChanged = isChanged };
        return isSaved ? Task.FromResult(true) : SaveEventData(eventType);
    }

    private async void OnSendGift(SendGiftMessage message)
    {
        GiftSendingEventType eventType = GetEventTypeFromGiftId(message.GiftId);
        // A gift is not counted here outside the event, before the record is loaded, or once there
        // is no reward left to take.
        if (!GiftSendingEventDateSelector.IsEventActive(eventType) || !_eventDatas.TryGetValue(eventType, out EventDataStruct? entry) || IsAllClaimed(eventType, entry.Data))
            return;
        if (CountOf(entry.Data, eventType) is not { } sent)
        {
            Log.Error($"[GiftSendingEvent] GiftSendCount not found. eventType: {eventType}, giftId: {message.GiftId}");
            return;
        }

        if (sent.Count >= GetMaxSendCount(eventType))
            return;
        sent.Count++;
        entry.IsDataChanged = true;
        await SaveEventData(eventType);
    }

    /// <summary>
    /// Unlike IsRewardClaimed, this ignores the dates and the count and reads just what was
    /// recorded.
    /// </summary>
    private static bool IsAllClaimed(GiftSendingEventType eventType, GiftSendingEventData data) =>
        HasSelectableRewards(eventType) ? GetSelectableRewardBackgroundIds(eventType).All(data.ClaimedRewardIds.Contains) : data.IsRewardClaimed;

    private void OnSignOut(AuthSignOutEvent message) => _eventDatas.Clear();

    private async Task SaveAll()
    {
        // The keys are copied because a load can add an entry while a save is awaited, which would
        // break the enumeration. SaveEventData passes over a key that a sign-out has removed
        // meanwhile.
        foreach (GiftSendingEventType eventType in _eventDatas.Keys.ToArray())
            await SaveEventData(eventType);
    }

    /// <param name="data">Changed in place.</param>
    private sealed class EventDataStruct(GiftSendingEventData data)
    {
        /// <summary>Whether the server does not know all of it.</summary>
        public bool IsDataChanged { get; set; }

        /// <summary>
        /// Whoever changes this object must also set IsDataChanged, or SaveEventData passes the
        /// change over.
        /// </summary>
        public GiftSendingEventData Data => data;
    }
}
