/*
 * Adds the lock of a skin to the lock of the character who wears it. UpdateSkinLockState finds the
 * skin by its id, refreshes the character first if asked to, then works out the story and purchase
 * locks of the skin and raises the skin's own events. The other two update methods build the id
 * from what was looked at last and end in the same place. The skin check relies on the character
 * id remembered by the base class, so that character must have been looked at before or in the
 * same call.
 */
using Solvira.Store;
using Solvira.Story.Tables;

namespace Solvira.Home.Character;

/// <summary>Whether a character may wear a skin, and why not.</summary>
public sealed class CharacterSkinLock : CharacterLock
{
    private IPurchaseCharacterSkinService? _purchaseCharacterSkinService;
    private CharacterSkinStructItem? _item;

    public event Action<CharacterSkinLock>? OnSkinLockStateUpdated;

    /// <summary>Hears whether the skin is locked now.</summary>
    public event Action<bool>? OnSkinLockStateChanged;

    public event Action<bool>? OnSkinLockStateChangedByStory;

    public event Action<bool>? OnSkinLockStateChangedByPurchase;

    /// <summary>
    /// Empty until a skin was found. UpdateSkinLockStateSelf then builds an id such as ".ethan",
    /// which is rejected as invalid.
    /// </summary>
    public string LastUpdatedSkinInitial => _item?.SkinInitial ?? "";

    public string LastUpdatedCharacterSkinId => _item?.CharacterSkinId ?? "";

    /// <summary>No skin can be worn by somebody who is locked.</summary>
    public bool IsSkinLocked => IsLocked || IsSkinLockedByStory || IsSkinLockedByPurchase;

    public bool IsSkinLockedByStory { get; private set; } = true;

    public bool IsSkinLockedByPurchase { get; private set; } = true;

    /// <summary>The name under which the server knows the skin of an event, "xmas2025.ethan".</summary>
    public static string OwnedIdOf(string skinInitial, string characterId) => $"{skinInitial.Replace("-", "")}.{characterId}";

    /// <param name="skinId">As in "x-mas-2025.ethan".</param>
    public void UpdateSkinLockState(string skinId, bool updateCharacterLockState)
    {
        // Both parts must have text: "x-mas-2025.ethan" gives the character "ethan", while "ethan"
        // or ".ethan" is logged and changes nothing.
        if (skinId.Split('.') is not [{ Length: > 0 }, { Length: > 0 } characterId, ..])
        {
            Logger.LogError("Invalid skinId: " + skinId);
            return;
        }

        if (!CharacterSkinStruct.Map.TryGetValue(skinId, out CharacterSkinStructItem? item))
        {
            Logger.LogError("Character Skin Struct Item is not found for skinId: " + skinId);
            return;
        }

        if (updateCharacterLockState)
            UpdateLockState(characterId);
        (bool locked, bool byStory, bool byPurchase) = (IsSkinLocked, IsSkinLockedByStory, IsSkinLockedByPurchase);
        _item = item;
        IsSkinLockedByStory = !StoryManager.IsStoryCompleted(item.SkinUnlockRequiredStoryId);
        // As with characters, a story lock implies a purchase lock. The default skin needs no
        // ownership, so with its story completed it is open without asking the service.
        IsSkinLockedByPurchase = IsSkinLockedByStory
            || (item.SkinInitial != "default" && !DiGetter(ref _purchaseCharacterSkinService).IsAvailable(OwnedIdOf(item.SkinInitial, LastUpdatedCharacterId)));

        Tell(OnSkinLockStateChanged, locked, IsSkinLocked);
        Tell(OnSkinLockStateChangedByStory, byStory, IsSkinLockedByStory);
        Tell(OnSkinLockStateChangedByPurchase, byPurchase, IsSkinLockedByPurchase);
        OnSkinLockStateUpdated?.Invoke(this);
    }

    /// <summary>Looks at another skin of the same character.</summary>
    public void UpdateSkinLockStateWithSkinInitial(string skinInitial)
    {
        if (LastUpdatedCharacterId == "")
            Logger.LogError("Character Id is not updated yet. You must be update character lock state first.");
        else
            UpdateSkinLockState($"{skinInitial}.{LastUpdatedCharacterId}", false);
    }

    public void UpdateSkinLockStateSelf(bool updateCharacterLockState)
    {
        // The character is looked at here, raising the base events; the call below passes false
        // on, so it isn't looked at twice.
        if (updateCharacterLockState)
            UpdateLockStateSelf();
        UpdateSkinLockStateWithSkinInitial(LastUpdatedSkinInitial);
    }
}
