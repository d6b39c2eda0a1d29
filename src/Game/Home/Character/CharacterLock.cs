/*
 * Works out whether a character is open to the player from three questions: is the required story
 * completed, is the required quest group completed, and is the character available by purchase.
 * UpdateLockState asks them, stores the answers together with details of the character, and then
 * raises the events, so listeners read a finished state. Nothing here refreshes itself: until the
 * first successful look the object reports locked and its details are empty. Subclasses reuse the
 * lazily found services and Tell.
 */
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Store;
using Solvira.Story.Tables;

namespace Solvira.Home.Character;

/// <summary>
/// Whether the player may use a character, and why not: the story has not come there, or the character is not theirs. It
/// looks only when it is asked to.
/// </summary>
public class CharacterLock
{
    private IStoryManager? _storyManager;
    private IStoryQuestManager? _storyQuestManager;
    private IPurchaseCharacterService? _purchaseCharacterService;
    private StoryStruct.ItemStruct? _requiredStory;
    private BackgroundStructItem? _defaultBackground;

    /// <summary>Hears whether it is locked now.</summary>
    public event Action<bool>? OnLockStateChanged;

    public event Action<bool>? OnLockStateChangedByStory;

    public event Action<bool>? OnLockStateChangedByPurchase;

    /// <summary>Raised by every look, whether something changed or not.</summary>
    public event Action<CharacterLock>? OnLockStateUpdated;

    public bool IsLocked => IsLockedByStory || IsLockedByPurchase;

    public bool IsLockedByStory { get; private set; } = true;

    public bool IsLockedByPurchase { get; private set; } = true;

    public string LastUpdatedCharacterId { get; private set; } = "";

    public string LastUpdatedChatUnlockRequiredStoryId => _requiredStory?.StoryId ?? "";

    /// <summary>
    /// -1 stands for no required story, either because nothing was looked at yet or because the
    /// story table lacks the id.
    /// </summary>
    public int LastUpdatedChatUnlockRequiredStoryChapterNum => _requiredStory?.ChapterNum ?? -1;

    public int LastUpdatedChatUnlockRequiredStorySceneNum => _requiredStory?.SceneNum ?? -1;

    public string LastUpdatedDefaultBackgroundId => _defaultBackground?.BackgroundId ?? "";

    public IReadOnlyList<CharacterSkinStructItem> LastUpdatedCharacterSkinInitialItems { get; private set; } = [];

    protected IStoryManager StoryManager => DiGetter(ref _storyManager);

    protected IStoryQuestManager StoryQuestManager => DiGetter(ref _storyQuestManager);

    public void UpdateLockState(string characterId)
    {
        // An unknown id leaves the state of the last successful look in place and raises no event.
        if (!CharacterStruct.Map.TryGetValue(characterId, out CharacterStructItem? character))
        {
            Logger.LogError("Character id not found. characterId: " + characterId);
            return;
        }

        (bool locked, bool byStory, bool byPurchase) = (IsLocked, IsLockedByStory, IsLockedByPurchase);
        // The old values were copied just before, because Tell compares them with the new ones.
        // The comparison is with the previous look, even if that was at another character.
        IsLockedByStory = !StoryManager.IsStoryCompleted(character.ChatUnlockRequiredStoryId)
            || !StoryQuestManager.IsQuestMainGroupCompleted(StoryQuestManager.GetRequiredQuestMainGroup(character));
        // A story lock counts as a purchase lock too, and the purchase service isn't asked then.
        // So IsLockedByPurchase alone doesn't mean that buying would help; check IsLockedByStory
        // first.
        IsLockedByPurchase = IsLockedByStory || !DiGetter(ref _purchaseCharacterService).IsAvailable(characterId);

        LastUpdatedCharacterId = characterId;
        _requiredStory = StoryStruct.Map.GetValueOrDefault(character.ChatUnlockRequiredStoryId);
        _defaultBackground = BackgroundStruct.Map.GetValueOrDefault(character.DefaultBackgroundImageId);
        // "default, x-mas-2025" for ethan looks up "default.ethan" and "x-mas-2025.ethan"; ids
        // missing from the table are dropped.
        LastUpdatedCharacterSkinInitialItems =
            [.. character.SkinInitials.Split(", ").Select(initial => CharacterSkinStruct.Map.GetValueOrDefault($"{initial}.{characterId}")).OfType<CharacterSkinStructItem>()];

        Tell(OnLockStateChanged, locked, IsLocked);
        Tell(OnLockStateChangedByStory, byStory, IsLockedByStory);
        Tell(OnLockStateChangedByPurchase, byPurchase, IsLockedByPurchase);
        OnLockStateUpdated?.Invoke(this);
    }

    /// <summary>Looks again at the same character.</summary>
    public void UpdateLockStateSelf()
    {
        if (LastUpdatedCharacterId == "")
            Logger.LogWarning("Last updated character id is null or empty. Cannot update lock state.");
        else
            UpdateLockState(LastUpdatedCharacterId);
    }

    protected static void Tell(Action<bool>? listeners, bool before, bool now)
    {
        // As the flags start as true, a first look that finds the character locked passes silently
        // here, and only OnLockStateUpdated is raised.
        if (before != now)
            listeners?.Invoke(now);
    }

    /// <summary>A service, found when it is needed first.</summary>
    protected static T DiGetter<T>(ref T? member) where T : class => member ??= DiContainer.Get<T>()!;
}
