/*
 * Loads, creates and sends the records that hold the quest counts of events. Loading and creating
 * both lead to Hold, which works out targets and types and puts the entry into _checkDatas, where
 * counting finds it. Save gathers events in _toSave, and a single run of SendChanged, remembered
 * in _saving, sends the entries marked as changed. A record that could not be sent is kept in
 * _unsent under its key, and Hold merges it in later. Pausing or quitting the application saves
 * all held events.
 */
using Solvira.Core.Story.EventStory.Data;
using Solvira.EventStoryStructs;

namespace Solvira.Core.Story;

public sealed partial class EventStoryQuestService
{
    private readonly UnsentEventQuests _unsent = new();
    private readonly HashSet<EventStoryType> _toSave = [];
    private Task _saving = Task.CompletedTask;

    public Task SaveAllQuestDatas() => Save([.. _checkDatas.Keys]);

    public async Task<bool> SaveQuestData(EventStoryType eventStoryType)
    {
        if (_checkDatas.GetValueOrDefault(eventStoryType) is not { IsDataChanged: true })
            return false;
        await Save([eventStoryType]);
        // Send keeps a failed record in _unsent and forgets it after a success, so finding none
        // means that the server has it.
        return _unsent.Find(KeyOf(eventStoryType)) == null;
    }

    public async Task LoadQuestDatas()
    {
        EventStoryType[] types = [.. EventStoryRow.All.Select(static row => row.Type).Where(type => EventStoryManager.IsEventStoryRequiredProgressSatisfied(type) && !IsAllCompleted(type))];
        if (types.Length == 0)
            return;
        EventStoryQuestMainGroupMultipleData? answer = null;
        await LoadingManager.ShowSubLoading(async () => answer = await ApiRepository.LoadGameMultipleData<EventStoryQuestMainGroupMultipleData>([.. types.Select(KeyOf)]));
        if (answer?.Datas == null)
        {
            Log.Warning("Failed to load event story quest datas.");
            return;
        }

        // What was never saved may be missing in the answer: such an event needs a record all the same.
        foreach (EventStoryType type in types)
            await LoadedQuestDataHandle(type, answer.Datas.GetValueOrDefault(KeyOf(type)));
    }

    public async Task<bool> LoadQuestData(EventStoryType eventStoryType)
    {
        if (!EventStoryManager.IsEventStoryRequiredProgressSatisfied(eventStoryType))
            return false;
        EventStoryQuestMainGroupData? record = null;
        // Tells a failed load from a record that was never saved, as both can leave the record
        // null. Only the second may lead to a new record; after a failure that would begin again
        // from zero counts.
        bool isLoaded = false;
        await LoadingManager.ShowSubLoading(async () => record = await ApiRepository.LoadGameData<EventStoryQuestMainGroupData>(KeyOf(eventStoryType)), loaded => isLoaded = loaded);
        return isLoaded && await LoadedQuestDataHandle(eventStoryType, record);
    }

    public async Task<bool> CreateAvailableQuestData(EventStoryType eventStoryType)
    {
        string mainGroup = EventStoryQuestManager.GetAvailableEventQuestMainGroupId(eventStoryType);
        if (mainGroup == "")
            return false;
        // isNew marks the entry as changed; otherwise SaveQuestData could turn it away and the
        // server would not learn of the new group.
        await Hold(eventStoryType, CreateEventStoryQuestMainGroupData(mainGroup), isNew: true);
        return await SaveQuestData(eventStoryType);
    }

    public void OnApplicationPause(bool pause)
    {
        if (pause)
            SaveAllQuestDatas().Forget();
    }

    public void OnApplicationQuit() => Stage.Current.Lifecycle.FinishFirst(SaveAllQuestDatas());

    /// <summary>The event's quests begin with its key.</summary>
    private string KeyOf(EventStoryType type) => EventStoryQuestManager.GetEventStoryQuestInitial(type)!;

    private bool IsValidQuestData(EventStoryQuestMainGroupData? record) => record is { QuestMainGroupId: not (null or "") } && !UserStoryModel.IsQuestCompleted(record.QuestMainGroupId);

    private async Task<bool> LoadedQuestDataHandle(EventStoryType type, EventStoryQuestMainGroupData? record)
    {
        // A record whose group is completed is not held but replaced by one for the group now
        // available. If there is none, or the new record cannot be saved, no message goes out.
        if (IsValidQuestData(record))
            await Hold(type, record!, isNew: false);
        else if (!await CreateAvailableQuestData(type))
            return false;
        MessageBus.Fire(new EventStoryQuestDataLoadedMessage { EventStoryType = type });
        return true;
    }

    private EventStoryQuestMainGroupData CreateEventStoryQuestMainGroupData(string mainGroup) => new()
    {
        QuestMainGroupId = mainGroup,
        QuestSubGroupDatas =
        [
            .. EventStoryQuestManager.GetQuestIdGroup(mainGroup).Select(static subGroup => new EventStoryQuestSubGroupData
            {
                QuestSubGroupId = subGroup.Key,
                QuestDatas = [.. subGroup.Value.Keys.Select(static quest => new EventStoryQuestData { QuestId = quest })],
            }),
        ],
    };

    /// <summary>From now on counts into a record. What was counted elsewhere for the same group, here or on the device, stays.</summary>
    private async Task Hold(EventStoryType type, EventStoryQuestMainGroupData record, bool isNew)
    {
        // Flattens the sub groups into one lookup from quest to target. ToDictionary throws on a
        // repeated key, so a quest may stand in only one sub group of a group.
        var targets = EventStoryQuestManager.GetQuestIdGroup(record.QuestMainGroupId).Values.SelectMany(static quests => quests).ToDictionary();
        var entry = new QuestDataStruct(record)
        {
            Targets = targets,
            Types = targets.Keys.ToDictionary(static quest => quest, quest => EventStoryQuestManager.GetEventStoryQuestTypeId(quest) ?? ""),
            IsDataChanged = isNew,
        };
        CheckProgressQuests(entry, type);
        if (await SyncSendGiftQuestCount(entry, type))
            entry.IsDataChanged = true;
        _unsent.Open(ApiRepository.GetUserId());
        entry.TakeHigher(_unsent.Find(KeyOf(type)));
        // Read only after the gift request, because deeds went on counting into the old entry
        // while it ran. Keep it free of awaits from here to the swap, or counts made in between
        // would stay behind in the old entry.
        entry.TakeHigher(_checkDatas.GetValueOrDefault(type)?.Data);
        _checkDatas[type] = entry;
    }

    /// <summary>Records are sent one after the other, behind the player's back.</summary>
    private Task Save(IEnumerable<EventStoryType> types)
    {
        // Added before the check, because a running SendChanged goes on until _toSave is empty and
        // so takes these along; the caller then awaits that same run.
        _toSave.UnionWith(types);
        return _saving.IsCompleted ? _saving = SendChanged() : _saving;
    }

    private async Task SendChanged()
    {
        while (_toSave.Count > 0)
        {
            EventStoryType type = _toSave.First();
            // Taken out before sending, so that a request made during the send puts the event back
            // for another round.
            _toSave.Remove(type);
            if (_checkDatas.GetValueOrDefault(type) is { IsDataChanged: true } entry)
                await Send(KeyOf(type), entry);
        }
    }

    /// <summary>
    /// A failed send adds its wait count back: with 4 taken at the start and 1 counted meanwhile it
    /// becomes 5. Exceptions of other kinds pass on to whoever awaits the save.
    /// </summary>
    private async Task Send(string key, QuestDataStruct entry)
    {
        // What is counted meanwhile is not in what is sent, and marks the entry anew.
        int sent = entry.DataSaveWaitCount;
        (entry.IsDataChanged, entry.DataSaveWaitCount) = (false, 0);
        try
        {
            await ApiRepository.SaveGameData(key, entry.Data);
            _unsent.Forget(key);
        }
        catch (Exception error) when (error is HttpRequestException or InvalidOperationException)
        {
            Log.Warning($"The counts of {key} wait on the device. {error.Message}");
            (entry.IsDataChanged, entry.DataSaveWaitCount) = (true, entry.DataSaveWaitCount + sent);
            _unsent.Keep(key, entry.Data);
        }
    }
}
