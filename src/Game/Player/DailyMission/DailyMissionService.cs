/*
 * Keeps the missions of the player's current day: loads them, starts a new day, and sends changes
 * back to the server. Everything works on one DailyMissionData object, and Change flags it as
 * unsent and announces it. Save clears that flag as it sends and sets it again when the request
 * fails, so a later save tries once more. Initialize must run before messages are heard. The day
 * itself is there only after LoadDailyMission or CreateDailyMission, and signing out drops it.
 */
using System.Globalization;
using System.Text.Json;
using Solvira.Core.DailyMission.Data;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.Protocol;

namespace Solvira.Core.DailyMission;

/// <inheritdoc cref="IDailyMissionService"/>
public sealed partial class DailyMissionService : IDailyMissionService, IInitializable, IDisposable, IMonoApplicationQuitHandler, IMonoApplicationPauseHandler
{
    private const string DataKey = "daily-mission";

    /// <summary>Merges come thick and fast; so many are saved together.</summary>
    private const int DATA_SAVE_WAIT_COUNT_MAX = 20;

    private Subscriptions _heard = null!;
    /// <summary>
    /// Counted merges since the last attempt to save.
    /// </summary>
    private int _dataSaveWaitCount;
    /// <summary>
    /// Whether there are changes that haven't been sent; SaveDailyMission does nothing without it.
    /// </summary>
    private bool _dataChanged;

    /// <summary>Whether the server has said what is stored. Before that, nothing may take its place.</summary>
    private bool _isLoaded;

    /// <summary>
    /// Null before anything is loaded or begun, when the server has nothing stored, and after
    /// signing out.
    /// </summary>
    public DailyMissionData? DailyMissionData { get; private set; }

    /// <summary>
    /// Compares calendar dates, not 24 hours: a day begun at 23:50 is over at 00:05. No day at all,
    /// or one whose creation time can't be read, counts as ended too.
    /// </summary>
    public bool IsDailyMissionDayEnded => DailyMissionData is not { } missions || missions.LocalDate < Now.Date;

    public bool IsAbleToAcceptDailyMission
    {
        get
        {
            string group = StoryReplayGroupStruct.EnumToStringId[ConfigService.RequiredStory];
            // The earliest chapter of the required group decides. If its stories are in chapters
            // 4, 5 and 6, having completed one in chapter 4 is enough. The group must hold at
            // least one story, since Min throws on an empty list.
            int required = StoryManager.GetStoriesInReplayGroup(StoryReplayGroupStruct.Map[group]).Min(static story => story.ChapterNum);
            return StoryManager.GetLatestCompleteStory(UserStoryModel.MainStoryInitial).ChapterNum >= required;
        }
    }

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private ResourcePosts Posts { get; set; } = null!;

    [Introduce]
    private IUserResourceService UserResourceService { get; set; } = null!;

    [Introduce]
    private IDailyMissionConfigService ConfigService { get; set; } = null!;

    [Introduce]
    private IStoryManager StoryManager { get; set; } = null!;

    [Introduce]
    private IStoryQuestManager StoryQuestManager { get; set; } = null!;

    private static DateTime Now => Stage.Current.Clock.Now;

    public void Initialize()
    {
        _heard = new(MessageBus);
        // Drops unsent changes as well, or they could be saved for whoever signs in next.
        _heard.Add<AuthSignOutEvent>(_ => (DailyMissionData, _isLoaded, _dataChanged) = (null, false, false));
        CountActions();
        MonoEventsListener.Instance.SubscribeOnApplicationQuit(this);
        MonoEventsListener.Instance.SubscribeOnApplicationPause(this);
    }

    public void Dispose()
    {
        _heard.Clear();
        MonoEventsListener.Instance.UnsubscribeFromApplicationQuit(this);
        MonoEventsListener.Instance.UnsubscribeFromApplicationPause(this);
    }

    /// <summary>
    /// This method can't wait, so it hands the running save to the lifecycle.
    /// </summary>
    public void OnApplicationQuit() => Stage.Current.Lifecycle.FinishFirst(SaveDailyMission());

    /// <summary>
    /// On return the server's counts are taken over first, so the save that follows includes them.
    /// On leaving, only what is unsent is saved.
    /// </summary>
    public async void OnApplicationPause(bool pause)
    {
        if (!pause)
            await SyncMissionCountsFromServer();
        await SaveDailyMission();
    }

    /// <summary>
    /// Runs to the next midnight, so 22:30 gives an hour and a half.
    /// </summary>
    public TimeSpan GetRemainingTime() => DailyMissionData == null ? TimeSpan.Zero : Now.Date.AddDays(1) - Now;

    public async Task<Sprite?> GetDailyCompleteRewardBackgroundImage()
    {
        if (DailyMissionData?.CreatedMoment is not { } created)
            return null;
        // DayOfWeek starts with Sunday as 0, while the keys start with Monday: Monday gives (1 +
        // 6) % 7 = 0 and Sunday (0 + 6) % 7 = 6. The keys therefore need seven entries.
        int daysSinceMonday = ((int)created.DayOfWeek + 6) % 7;
        return await AddressablesUtil.LoadAsset<Sprite>(ConfigService.RewardBackgroundKeys[daysSinceMonday]);
    }

    /// <summary>
    /// The callback tells whether the stored day is still today's, not whether loading worked. On
    /// false there is no message either, and a new day has to be created.
    /// </summary>
    public async Task LoadDailyMission(Action<bool>? callback = null)
    {
        await LoadingManager.ShowSubLoading(async () =>
        {
            await Load();
            await SyncMissionCountsFromServer();
        });
        // Sends something only if the sync raised a count.
        await SaveDailyMission();
        bool isToday = !IsDailyMissionDayEnded;
        callback?.Invoke(isToday);
        if (isToday)
            MessageBus.Fire<DailyMissionLoadedMessage>();
    }

    /// <summary>
    /// Begins a new day, unless this call has to load first and finds that today's missions are
    /// already stored. When loading throws, no day is begun, so one on the server isn't overwritten
    /// unseen.
    /// </summary>
    public async Task CreateDailyMission(Action<bool>? callback = null)
    {
        bool isReady = false;
        await LoadingManager.ShowSubLoading(async () =>
        {
            bool wasUnknown = !_isLoaded;
            if (wasUnknown)
                await Load();
            if (!wasUnknown || IsDailyMissionDayEnded)
                BeginDay();
            await SyncMissionCountsFromServer();
            // Uses Save directly, so a failed request breaks off the loading step instead of
            // merely being logged.
            await Save();
        }, ended => isReady = ended);
        callback?.Invoke(isReady);
        if (isReady)
            MessageBus.Fire<DailyMissionCreatedMessage>();
    }

    /// <summary>
    /// The callback also gets false when there was nothing to save. A failed request doesn't throw
    /// from here; the changes stay flagged for the next attempt.
    /// </summary>
    public async Task SaveDailyMission(Action<bool>? callback = null)
    {
        bool isSaved = false;
        if (_dataChanged && DailyMissionData != null)
        {
            try
            {
                await Save();
                isSaved = true;
            }
            catch (HttpRequestException error)
            {
                Log.Warning("[ Daily Mission ] The server hears of it later. " + error.Message);
            }
        }

        callback?.Invoke(isSaved);
        if (isSaved)
            MessageBus.Fire<DailyMissionSavedMessage>();
    }

    private async Task Load()
    {
        Log.Info("[ Daily Mission ] Start load DailyMissionData");
        DailyMissionData? stored = await Posts.Fetch(() => ApiRepository.LoadGameData<DailyMissionData>(DataKey));
        // Set only once the server has answered, even if it has nothing stored. A failed request
        // leaves it false, and the next creation loads again.
        _isLoaded = true;
        if (stored == null)
            return;
        // Done before the day is put in place, so nobody sees missions without a definition.
        stored.Keep(mission => ConfigService.GetConfigData(mission) != null);
        DailyMissionData = stored;
        (_dataSaveWaitCount, _dataChanged) = (0, false);
        Log.Info("[ Daily Mission ] DailyMissionData loaded.");
    }

    /// <summary>
    /// Replaces the present day with one unclaimed mission, at count 0, for each definition in the
    /// table. The creation time is what later decides which day they belong to.
    /// </summary>
    private void BeginDay()
    {
        DailyMissionData = new()
        {
            CreatedAt = Stage.Current.Clock.UtcNow.UtcDateTime.ToString("o", CultureInfo.InvariantCulture),
            BuyStoreItemMissions = Begin<BuyStoreItemMissionItemData>(DailyMissionType.BuyStoreItem),
            CharacterChatMissions = Begin<CharacterChatMissionItemData>(DailyMissionType.CharacterChat),
            CreateMergeItemMissions = Begin<CreateMergeItemMissionItemData>(DailyMissionType.CreateMergeItem),
            ExtraEnergyRechargingMissions = Begin<ExtraEnergyRechargingMissionItemData>(DailyMissionType.ExtraEnergyRecharging),
            NpcOrderClaimMissions = Begin<NpcOrderClaimMissionItemData>(DailyMissionType.NpcOrderClaim),
            SendGiftMissions = Begin<SendGiftMissionItemData>(DailyMissionType.SendGift),
            SimpleMergeItemMissions = Begin<SimpleMergeItemMissionItemData>(DailyMissionType.SimpleMergeItem),
        };
        Change();
        Log.Info("[ Daily Mission ] DailyMissionData created.");

        List<T> Begin<T>(DailyMissionType type) where T : DailyMissionItemData, new() =>
            [.. ConfigService.GetAllConfigDatas().Where(config => config.DataType == type).Select(static config => new T { Id = config.Id })];
    }

    /// <summary>
    /// Only flags and announces; saving is left to the callers, since merges wait for a batch.
    /// </summary>
    private void Change()
    {
        _dataChanged = true;
        MessageBus.Fire<DailyMissionDataChangedMessage>();
    }

    /// <summary>Sends the missions as they are now. Whatever changes meanwhile goes out with the next save.</summary>
    private async Task Save()
    {
        Log.Info("[ Daily Mission ] Start save DailyMissionData");
        (_dataSaveWaitCount, _dataChanged) = (0, false);
        try
        {
            // The flag is cleared before this wait, not after it, or a change made during the
            // request would be taken as sent. The data is turned to JSON before the request
            // starts, so such a change isn't half included.
            await Posts.Send(new SavedDocument { Key = DataKey, Data = JsonSerializer.SerializeToElement(DailyMissionData, Wire.Json) });
        }
        catch (HttpRequestException)
        {
            // The server may not have the data, so it counts as unsent again before the error goes
            // on to the caller.
            _dataChanged = true;
            throw;
        }

        Log.Info("[ Daily Mission ] DailyMissionData saved.");
    }
}
