using Solvira.Core.Story.EventStory.Data;
using Solvira.EventStoryStructs;
using Solvira.Net;
using Solvira.Store;

namespace Solvira.Core.Story;

/// <summary>Counts what the player does for the quests of dated events, wherever they do it.</summary>
public partial interface IEventStoryQuestService
{
    /// <summary>The group whose counts are held, or an empty text.</summary>
    string GetCurrentQuestMainGroupId(EventStoryType eventStoryType);

    void GetQuestProgress(string questId, out int current, out int total);

    /// <param name="questId">The quest.</param>
    /// <param name="completed">Whether the player has claimed it.</param>
    /// <param name="canComplete">Whether it can be claimed now.</param>
    void GetQuestState(string questId, out bool completed, out bool canComplete);

    /// <summary>Whether any event has a quest that can be claimed now.</summary>
    bool IsCompletableQuestExistsInCurrentQuestData();

    bool IsCompletableQuestExistsInCurrentQuestData(EventStoryType eventStoryType);

    /// <summary>Whether every quest of the present group was claimed.</summary>
    bool IsQuestDataAllCompleted(EventStoryType eventStoryType);

    /// <summary>Whether the event's last group was claimed.</summary>
    bool IsAllCompleted(EventStoryType eventStoryType);

    /// <summary>Sends all counts that the server doesn't know. What it can't be told waits on the device.</summary>
    Task SaveAllQuestDatas();

    Task<bool> SaveQuestData(EventStoryType eventStoryType);

    Task LoadQuestDatas();

    Task<bool> LoadQuestData(EventStoryType eventStoryType);

    /// <summary>Begins to count for the group that is open now.</summary>
    Task<bool> CreateAvailableQuestData(EventStoryType eventStoryType);

    /// <summary>Brings the quests that ask for gifts up to date. True when that changed anything.</summary>
    Task<bool> SyncSendGiftQuestCount(EventStoryType eventStoryType);
}

/// <inheritdoc cref="IEventStoryQuestService"/>
public sealed partial class EventStoryQuestService : IEventStoryQuestService, IInitializable, IDisposable, IMonoApplicationPauseHandler, IMonoApplicationQuitHandler
{
    private readonly Dictionary<EventStoryType, QuestDataStruct> _checkDatas = [];

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IStoryQuestManager StoryQuestManager { get; set; } = null!;

    [Introduce]
    private IEventStoryManager EventStoryManager { get; set; } = null!;

    [Introduce]
    private IEventStoryQuestManager EventStoryQuestManager { get; set; } = null!;

    [Introduce]
    private UserStoryModel UserStoryModel { get; set; } = null!;

    [Introduce]
    private IPurchaseCharacterSkinService PurchaseCharacterSkinService { get; set; } = null!;

    public string GetCurrentQuestMainGroupId(EventStoryType eventStoryType) => _checkDatas.GetValueOrDefault(eventStoryType)?.Data.QuestMainGroupId ?? "";

    public void GetQuestProgress(string questId, out int current, out int total)
    {
        (current, total) = (0, 0);
        EventStoryType type = EventStoryQuestManager.GetEventStoryType(questId);
        if (!_checkDatas.TryGetValue(type, out QuestDataStruct? held))
            return;
        if (held.Find(questId) is { } quest && held.Targets.TryGetValue(questId, out int target))
            (current, total) = (quest.CurrentCount, target);
        else
            Log.Error($"Compare data not found. eventStoryType: {type}, questId: {questId}");
    }

    public void GetQuestState(string questId, out bool completed, out bool canComplete)
    {
        completed = UserStoryModel.IsQuestCompleted(questId);
        canComplete = !completed && _checkDatas.GetValueOrDefault(EventStoryQuestManager.GetEventStoryType(questId))?.IsReached(questId) == true;
    }

    public bool IsCompletableQuestExistsInCurrentQuestData() => EventStoryRow.All.Any(row => IsCompletableQuestExistsInCurrentQuestData(row.Type));

    public bool IsCompletableQuestExistsInCurrentQuestData(EventStoryType eventStoryType) =>
        OpenToClaims(eventStoryType) is { } held && held.Quests.Any(quest => !UserStoryModel.IsQuestCompleted(quest.QuestId) && held.IsReached(quest.QuestId));

    public bool IsQuestDataAllCompleted(EventStoryType eventStoryType) =>
        OpenToClaims(eventStoryType) is { } held && held.Quests.All(quest => UserStoryModel.IsQuestCompleted(quest.QuestId));

    public bool IsAllCompleted(EventStoryType eventStoryType) =>
        EventStoryQuestManager.GetQuestMainGroupRequiredIdSets(eventStoryType) is [.., var last] && UserStoryModel.IsQuestCompleted(last.BaseId);

    /// <summary>What is held for an event that runs, or whose clothes the player owns.</summary>
    private QuestDataStruct? OpenToClaims(EventStoryType type) =>
        _checkDatas.TryGetValue(type, out QuestDataStruct? held) && (EventStoryDateSelector.IsEventOrReturnActive(type) || EventStoryManager.IsEventStoryContinuable(type)) ? held : null;

    /// <summary>The counts of an event's present group.</summary>
    /// <param name="data">As the server keeps them.</param>
    private sealed class QuestDataStruct(EventStoryQuestMainGroupData data)
    {
        /// <summary>So many merges are sent together.</summary>
        private const int DATA_SAVE_WAIT_COUNT_MAX = 20;

        public EventStoryQuestMainGroupData Data => data;

        /// <summary>How often each quest is to be done, as the tables have it today.</summary>
        public Dictionary<string, int> Targets { get; init; } = [];

        /// <summary>What each quest counts.</summary>
        public Dictionary<string, string> Types { get; init; } = [];

        /// <summary>Counts that the server doesn't know.</summary>
        public int DataSaveWaitCount { get; set; }

        public bool DataSaveWaitCountSatisfied => DataSaveWaitCount >= DATA_SAVE_WAIT_COUNT_MAX;

        public bool IsDataChanged { get; set; }

        public IEnumerable<EventStoryQuestData> Quests => data.QuestSubGroupDatas.SelectMany(static group => group.QuestDatas);

        public EventStoryQuestData? Find(string questId) => Quests.FirstOrDefault(quest => quest.QuestId == questId);

        public bool IsReached(string questId) => Find(questId) is { } quest && Targets.TryGetValue(questId, out int target) && quest.CurrentCount >= target;

        /// <summary>Takes over counts of the same group that are higher. Nothing that was counted is lost.</summary>
        public void TakeHigher(EventStoryQuestMainGroupData? other)
        {
            if (other?.QuestMainGroupId != data.QuestMainGroupId)
                return;
            foreach (EventStoryQuestData counted in other.QuestSubGroupDatas.SelectMany(static group => group.QuestDatas))
            {
                if (Find(counted.QuestId) is not { } quest || quest.CurrentCount >= counted.CurrentCount)
                    continue;
                quest.CurrentCount = counted.CurrentCount;
                IsDataChanged = true;
            }
        }
    }
}
