/*
 * Turns what the player does into quest counts of dated events. Initialize subscribes to messages,
 * and many handlers just name a quest type for IncreaseQuestCurrentCount, which raises the fitting
 * quests in the records held in _checkDatas and hands changed ones to Save. Two kinds of quest are
 * also matched to known totals: CheckProgressQuests counts the clothes owned, and
 * SyncSendGiftQuestCount asks the server for the gifts sent. IsDataChanged marks an entry that
 * still has to be sent; without it, saving passes the entry by.
 */
using Solvira.ApiTypes.Gift;
using Solvira.Core.Story.EventStory.Data;
using Solvira.EventStoryStructs;

namespace Solvira.Core.Story;

public sealed partial class EventStoryQuestService
{
    public const string QuestType_SimpleMergeItem = "simple-merge-item";
    public const string QuestType_CreateMergeItem03 = "create-merge-item_03";
    public const string QuestType_CreateMergeItem04 = "create-merge-item_04";
    public const string QuestType_CreateMergeItem05 = "create-merge-item_05";
    public const string QuestType_CreateMergeItem06 = "create-merge-item_06";
    public const string QuestType_ExtraEnergyRecharging = "extra-energy-recharging";
    public const string QuestType_NpcOrder = "npc-order";
    public const string QuestType_BuyStoreItem = "buy-store-item";
    public const string QuestType_SendGift = "send-gift";

    private Subscriptions? _heard;

    public void Initialize()
    {
        _heard = new(MessageBus);
        _heard.Add<AuthSignOutEvent>(_ => OnSignOut());
        _heard.Add<PurchaseCharacterSkinMessage>(OnSkinPurchased);
        _heard.Add<ExtraEnergyRechargingMessage>(_ => IncreaseQuestCurrentCount(QuestType_ExtraEnergyRecharging, true));
        _heard.Add<MergeElementsMessage>(OnMerged);
        _heard.Add<SendGiftMessage>(_ => IncreaseQuestCurrentCount(QuestType_SendGift, true));
        _heard.Add<StoreItemPurchasedMessage>(_ => IncreaseQuestCurrentCount(QuestType_BuyStoreItem, true));
        _heard.Add<NpcOrderClaimedMessage>(_ => IncreaseQuestCurrentCount(QuestType_NpcOrder, true));
        _heard.Add<StoryQuestCompleteMessage>(OnStoryQuestCompleted);
        _heard.Add<MaxLevelOrderClaimedMessage>(_ => IncreaseQuestCurrentCount(QuestType_NpcOrder, true));
        _heard.Add<EventStoryEndedEvent>(OnEventStoryEnded);
        _heard.Add<PurchasedSkinListUpdated>(_ => OnSkinsKnown());
        MonoEventsListener.Instance.SubscribeOnApplicationQuit(this);
        MonoEventsListener.Instance.SubscribeOnApplicationPause(this);
    }

    public void Dispose()
    {
        _heard?.Clear();
        MonoEventsListener.Instance.UnsubscribeFromApplicationQuit(this);
        MonoEventsListener.Instance.UnsubscribeFromApplicationPause(this);
    }

    /// <summary>
    /// True means that a count rose, not that the server has taken it, as the result of the save is
    /// not used.
    /// </summary>
    public async Task<bool> SyncSendGiftQuestCount(EventStoryType eventStoryType)
    {
        if (!_checkDatas.TryGetValue(eventStoryType, out QuestDataStruct? held) || !await SyncSendGiftQuestCount(held, eventStoryType))
            return false;
        // Set before saving, because SaveQuestData turns away an entry that is not marked as
        // changed.
        held.IsDataChanged = true;
        await SaveQuestData(eventStoryType);
        MessageBus.Fire(new EventStoryQuestDataLoadedMessage { EventStoryType = eventStoryType });
        return true;
    }

    private void OnSignOut()
    {
        // Unsent counts move to _unsent before the entries go, and Hold looks for them there when
        // the event is held again. Clearing keeps the next player from counting on in these
        // records.
        foreach ((EventStoryType type, QuestDataStruct held) in _checkDatas)
        {
            if (held.IsDataChanged)
                _unsent.Keep(KeyOf(type), held.Data);
        }

        _checkDatas.Clear();
    }

    /// <summary>A product is called like "character.skin.u2607.all".</summary>
    private void OnSkinPurchased(PurchaseCharacterSkinMessage message)
    {
        // The third part of the product is compared with the initials without their hyphens, so
        // "x-mas-2025" is matched as "xmas2025". A product with fewer parts or an unknown set
        // counts for nothing.
        if (message.ProductId.Split('.') is [_, _, var set, ..] && EventStoryRow.All.FirstOrDefault(row => row.Initial.Replace("-", "") == set) is { } row)
            IncreaseQuestCurrentCount(row.SkinQuestType, true);
    }

    private void OnMerged(MergeElementsMessage message)
    {
        // Each merge counts here without a forced save. For a new element of level 3 to 6 the
        // second call forces one, which also sends the simple count just made, even if no quest
        // asks for that level.
        IncreaseQuestCurrentCount(QuestType_SimpleMergeItem, false);
        string? created = message.NewElement.ConfigParameters.Level switch
        {
            3 => QuestType_CreateMergeItem03,
            4 => QuestType_CreateMergeItem04,
            5 => QuestType_CreateMergeItem05,
            6 => QuestType_CreateMergeItem06,
            _ => null,
        };
        if (created != null)
            IncreaseQuestCurrentCount(created, true);
    }

    private void OnStoryQuestCompleted(StoryQuestCompleteMessage message)
    {
        if (StoryQuestManager.GetQuestType(message.Quest).IsMerge())
            IncreaseQuestCurrentCount(QuestType_NpcOrder, true);
    }

    private void OnEventStoryEnded(EventStoryEndedEvent message)
    {
        // A scene outside the dated events gives None. For the others its end may have opened a
        // group; if none is available, CreateAvailableQuestData returns without touching the held
        // record.
        EventStoryType type = EventStoryManager.GetEventStoryType(message.StoryId);
        if (type != EventStoryType.None)
            CreateAvailableQuestData(type).Forget();
    }

    /// <summary>Clothes also come without being bought, as with a login reward.</summary>
    private void OnSkinsKnown()
    {
        foreach ((EventStoryType type, QuestDataStruct held) in _checkDatas.ToArray())
        {
            if (!CheckProgressQuests(held, type))
                continue;
            held.IsDataChanged = true;
            Save([type]).Forget();
            MessageBus.Fire(new EventStoryQuestDataLoadedMessage { EventStoryType = type });
        }
    }

    /// <summary>Counts one deed for all events at once. The server hears of it later, so that nobody waits for it.</summary>
    private void IncreaseQuestCurrentCount(string questTypeId, bool forceSave)
    {
        foreach ((EventStoryType type, QuestDataStruct held) in _checkDatas.ToArray())
        {
            // A record without a group, or whose group is completed, takes no more counts and is
            // dropped. The loop walks a copy, so the removal does not disturb it.
            if (!IsValidQuestData(held.Data))
            {
                _checkDatas.Remove(type);
                continue;
            }

            IncreaseQuestCurrentCount(held, questTypeId);
            // The change may stem from an earlier deed: without forceSave a record waits for
            // DataSaveWaitCountSatisfied, and the next forced deed sends whatever has gathered.
            if (held.IsDataChanged && (forceSave || held.DataSaveWaitCountSatisfied))
                Save([type]).Forget();
        }
    }

    private void IncreaseQuestCurrentCount(QuestDataStruct held, string questTypeId)
    {
        foreach (EventStoryQuestData quest in held.Quests)
        {
            // The type is tested first: a quest missing from the tables has none and is skipped
            // before Targets would throw. At a target of 3 a count of 3 stays, and the entry is
            // not marked.
            if (held.Types.GetValueOrDefault(quest.QuestId) != questTypeId || quest.CurrentCount >= held.Targets[quest.QuestId] || UserStoryModel.IsQuestCompleted(quest.QuestId))
                continue;
            quest.CurrentCount++;
            held.DataSaveWaitCount++;
            held.IsDataChanged = true;
        }
    }

    /// <summary>Sets the quest for the event's clothes to the number that the player owns. True when that changed it.</summary>
    private bool CheckProgressQuests(QuestDataStruct held, EventStoryType type)
    {
        EventStoryRow row = EventStoryRow.Of(type)!;
        // As long as nobody knows what the player owns, it counts as before.
        if (!PurchaseCharacterSkinService.IsPurchasedSkinListLoaded || !IsValidQuestData(held.Data)
            || held.Quests.FirstOrDefault(quest => held.Types.GetValueOrDefault(quest.QuestId) == row.SkinQuestType && !UserStoryModel.IsQuestCompleted(quest.QuestId)) is not { } quest)
            return false;
        // Capped at the target: three owned with a target of 2 gives 2. Unlike the gift count this
        // can also fall, since the number owned replaces what was counted.
        int owned = Math.Min(row.SkinIds.Count(PurchaseCharacterSkinService.IsAvailable), held.Targets[quest.QuestId]);
        bool isNew = owned != quest.CurrentCount;
        quest.CurrentCount = owned;
        return isNew;
    }

    /// <summary>Raises the quests that ask for gifts to the number sent since the group before this one was completed.</summary>
    private async Task<bool> SyncSendGiftQuestCount(QuestDataStruct held, EventStoryType type)
    {
        EventStoryQuestData[] quests =
        [
            .. held.Quests.Where(quest => held.Types.GetValueOrDefault(quest.QuestId) == QuestType_SendGift && quest.CurrentCount < held.Targets[quest.QuestId]
                && !UserStoryModel.IsQuestCompleted(quest.QuestId)),
        ];
        // Gifts count from the quest that the present group requires. Without such a quest there
        // is no starting point, and the counts stay as they are.
        string? since = EventStoryQuestManager.GetQuestMainGroupRequiredIdSets(type).FirstOrDefault(group => group.BaseId == held.Data.QuestMainGroupId).RequiredQuestId;
        if (quests.Length == 0 || !IsValidQuestData(held.Data) || since is null or "" or "none")
            return false;
        // Stays 0 when the request fails or brings no answer; since counts are only raised below,
        // that leaves them untouched.
        int count = 0;
        await LoadingManager.ShowSubLoading(async () =>
        {
            try
            {
                GiftCountSinceStoryResponse? answer = await ApiRepository.GetGiftCount(since);
                count = answer?.count ?? 0;
            }
            catch (HttpRequestException error)
            {
                Log.Error("[ Event Quest ] Failed to fetch gift count. " + error.Message);
            }
        });
        bool isRaised = false;
        foreach (EventStoryQuestData quest in quests)
        {
            // With a target of 5 and a count of 2, an answer of 7 gives 5 and reports a rise,
            // while an answer of 1 leaves 2.
            int sent = Math.Min(count, held.Targets[quest.QuestId]);
            isRaised |= sent > quest.CurrentCount;
            quest.CurrentCount = Math.Max(sent, quest.CurrentCount);
        }

        return isRaised;
    }
}
