/*
 * Works out whether a character may use a background, and keeps the reasons apart: the character's
 * own lock, the story, a skin purchase and a gift event. An update looks up the background, stores
 * it, computes each reason anew and then tells the listeners. The character must be updated before
 * the background, since skin ownership depends on who was updated last. The Self variant repeats
 * the check for the stored background, for instance after story progress was loaded.
 */
using Solvira.Core.GiftSendingEvent;
using Solvira.Core.Story.StoryStructs;
using Solvira.GiftSendingEventStructs;
using Solvira.Store;
using Solvira.Story.Tables;

namespace Solvira.Home.Character;

/// <summary>Whether a character may stand in front of a background, and why not.</summary>
public sealed class BackgroundLock : CharacterLock
{
    private IPurchaseCharacterSkinService? _purchaseCharacterSkinService;
    private IGiftSendingEventService? _giftSendingEventService;
    /// <summary>
    /// Null until an update has found its background, and kept when a later id is unknown.
    /// </summary>
    private BackgroundStructItem? _item;

    /// <summary>Hears whether the background is locked now.</summary>
    public event Action<bool>? OnBackgroundLockStateChanged;

    public event Action<bool>? OnBackgroundLockStateChangedByStory;

    public event Action<bool>? OnBackgroundLockStateChangedByPurchase;

    public event Action<bool>? OnBackgroundLockStateChangedByEvent;

    public event Action<BackgroundLock>? OnBackgroundLockStateUpdated;

    /// <summary>Somebody who is locked can stand nowhere.</summary>
    public bool IsBackgroundLocked => IsLocked || IsBackgroundLockedByStory || IsBackgroundLockedByPurchase || IsBackgroundLockedByEvent;

    /// <summary>
    /// The three reasons start as true, so a background counts as locked until it has been checked.
    /// </summary>
    public bool IsBackgroundLockedByStory { get; private set; } = true;

    /// <summary>It comes with a skin that the player doesn't own.</summary>
    public bool IsBackgroundLockedByPurchase { get; private set; } = true;

    /// <summary>It is the reward of a gift event, and was not claimed.</summary>
    public bool IsBackgroundLockedByEvent { get; private set; } = true;

    public string LastUpdatedBackgroundId => LastUpdatedBackgroundItemId;

    public string LastUpdatedBackgroundItemId => _item?.BackgroundId ?? "";

    public void UpdateBackgroundLockState(string characterId, string backgroundId)
    {
        // The character goes first and the second call gets false, so the character's lock isn't
        // computed twice.
        UpdateLockState(characterId);
        UpdateBackgroundLockState(backgroundId, false);
    }

    public void UpdateBackgroundLockState(string backgroundId, bool updateCharacterLockState = true)
    {
        // An unknown id leaves the stored background and its reasons as they were, and tells
        // nobody.
        if (!BackgroundStruct.Map.TryGetValue(backgroundId, out BackgroundStructItem? item))
        {
            Logger.LogError("Background Struct Item is not found for backgroundId: " + backgroundId);
            return;
        }

        if (updateCharacterLockState)
            UpdateLockStateSelf();
        (bool locked, bool byStory, bool byPurchase, bool byEvent) =
            (IsBackgroundLocked, IsBackgroundLockedByStory, IsBackgroundLockedByPurchase, IsBackgroundLockedByEvent);
        // The old values were copied above, before anything is overwritten, so that Tell can be
        // given old and new side by side.
        _item = item;
        IsBackgroundLockedByStory = !IsStoryReached(item);
        // Uses the story result from the line before. While the story is locked this is true even
        // for a skin that the player owns, so true here doesn't prove that a purchase is missing.
        IsBackgroundLockedByPurchase = IsBackgroundLockedByStory || !IsSkinOwned(item);
        IsBackgroundLockedByEvent = !IsRewardClaimed(item);

        Tell(OnBackgroundLockStateChanged, locked, IsBackgroundLocked);
        Tell(OnBackgroundLockStateChangedByStory, byStory, IsBackgroundLockedByStory);
        Tell(OnBackgroundLockStateChangedByPurchase, byPurchase, IsBackgroundLockedByPurchase);
        Tell(OnBackgroundLockStateChangedByEvent, byEvent, IsBackgroundLockedByEvent);
        // Raised after each completed update, even if no reason changed, and only once all of them
        // are set.
        OnBackgroundLockStateUpdated?.Invoke(this);
    }

    public void UpdateBackgroundLockStateSelf(bool updateCharacterLockState = true)
    {
        if (_item == null)
            Logger.LogWarning("Last updated background id is null or empty. Cannot update lock state.");
        else
            UpdateBackgroundLockState(_item.BackgroundId, updateCharacterLockState);
    }

    /// <summary>
    /// Both the story and the quest group must be done. An empty story id asks for nothing, and
    /// neither does a quest group id that the map doesn't know.
    /// </summary>
    private bool IsStoryReached(BackgroundStructItem item) =>
        (item.RequiredStoryId == "" || StoryManager.IsStoryCompleted(item.RequiredStoryId))
        && (!StoryQuestMainGroupStruct.Map.TryGetValue(item.RequiredQuestMainGroupId, out StoryQuestMainGroupStruct.ItemStruct? group)
            || StoryQuestManager.IsQuestMainGroupCompleted(group));

    /// <summary>
    /// An empty initial means that no skin is needed. Otherwise the owned id is made from the
    /// initial and the character updated last.
    /// </summary>
    private bool IsSkinOwned(BackgroundStructItem item) => item.RequiredPurchaseSkinInitial == ""
        || DiGetter(ref _purchaseCharacterSkinService).IsAvailable(CharacterSkinLock.OwnedIdOf(item.RequiredPurchaseSkinInitial, LastUpdatedCharacterId));

    private bool IsRewardClaimed(BackgroundStructItem item)
    {
        GiftSendingEventType type = GiftSendingEventSelector.GetEventTypeFromGiftId(item.BackgroundInitial);
        // A background that belongs to no gift event counts as claimed, so the event never locks
        // it.
        return type == GiftSendingEventType.None || DiGetter(ref _giftSendingEventService).IsRewardClaimed(type, item.BackgroundId);
    }
}
