/*
 * Joins one skin's data, its lock and its tile on the screen. Build creates the thumbnail and its
 * tile, SetData gives it a skin and looks at the lock, and SetThumbnailSelf loads the picture
 * separately. Each successful look at the lock comes back through OnLockUpdated, which sets the
 * theme and the reason. Loaded story progress and a matching purchase trigger further looks, so
 * the tile follows the player's progress while it exists.
 */
using Solvira.EventStoryStructs;
using Solvira.Story.Tables;
using Solvira.UI.Widgets;

namespace Solvira.Home.Character;

/// <summary>A skin to choose, which knows whether it may be worn.</summary>
public sealed class CharacterSkinThumbnail : CharacterCanvasObject
{
    private readonly CharacterSkinLock _skinLock = new();
    private readonly ThumbnailTile _tile = new();
    private readonly CharacterSkinTheme _theme;

    private CharacterSkinThumbnail() => _theme = new() { LockObjects = [new(_tile.LockObj)] };

    public event Action<CharacterSkinThumbnail>? OnClickThumbnail;

    public CharacterSkinStructItem? Item { get; private set; }

    public string CharacterSkinId => Item?.CharacterSkinId ?? "";

    public string CharacterId => Item?.CharacterId ?? "";

    public string SkinInitial => Item?.SkinInitial ?? "";

    public bool IsSkinEventActive => EventStoryDateSelector.IsEventOrReturnActive(SkinInitial);

    public bool IsSelected { get; private set; }

    /// <summary>The character's own lock doesn't count here.</summary>
    public bool IsLocked => IsLockedByStory || IsLockedByPurchase;

    /// <summary>
    /// True until the first successful look, as the lock starts closed.
    /// </summary>
    public bool IsLockedByStory => _skinLock.IsSkinLockedByStory;

    public bool IsLockedByPurchase => _skinLock.IsSkinLockedByPurchase;

    /// <summary>Nothing is shown before it is finished.</summary>
    public bool IsPreparing => false;

    public static Node Build()
    {
        var thumbnail = new CharacterSkinThumbnail();
        return thumbnail._tile.Build("SkinThumbnail", thumbnail.OnClickThumbnailEvent, thumbnail);
    }

    public void SetData(CharacterSkinStructItem? item)
    {
        // Stored first, because the id properties below and OnLockUpdated read from it. With null
        // they become empty and the method ends, leaving name and lock as they were.
        Item = item;
        if (CharacterId == "" || SkinInitial == "")
            return;
        _tile.SetName(UnlockHint.Occasion(SkinInitial));
        // Passing true refreshes the character as well, which the skin check needs for its
        // character id. The tile is redrawn through OnLockUpdated, which listens only from Created
        // on.
        _skinLock.UpdateSkinLockState(CharacterSkinId, true);
    }

    /// <summary>
    /// SetData doesn't load the picture, so call this after it; the ids are taken from the item at
    /// the moment of the call.
    /// </summary>
    public void SetThumbnailSelf() => ShowPicture(CharacterId, SkinInitial).Forget();

    public void SetPriceText(string text) => _tile.SetPriceText(text);

    public void SetActivePriceText(bool active) => _tile.SetActivePriceText(active);

    public void SetActiveGlowEffect(bool active) => _tile.SetActiveGlowEffect(active);

    public void SetSelectedUI(bool isSelected)
    {
        IsSelected = isSelected;
        _tile.SetSelectedUI(isSelected);
    }

    public void OnClickThumbnailEvent() => OnClickThumbnail?.Invoke(this);

    public override void OnSelectModeChanged(CharacterSelectMode selectMode)
    {
        Logger.Log($"SelectMode changed to {selectMode}.");
        _tile.PreviewObj.Active = selectMode == CharacterSelectMode.Preview;
    }

    protected override void Created()
    {
        MessageBus.AddListener<PurchaseCharacterSkinMessage>(OnPurchase);
        MessageBus.AddListener<UserStoryProgressLoadedMessage>(OnStoryProgressLoaded);
        _skinLock.OnSkinLockStateUpdated += OnLockUpdated;
    }

    protected override void Destroyed()
    {
        MessageBus.RemoveListener<PurchaseCharacterSkinMessage>(OnPurchase);
        MessageBus.RemoveListener<UserStoryProgressLoadedMessage>(OnStoryProgressLoaded);
    }

    /// <summary>The player can go on while pictures arrive.</summary>
    private async Task ShowPicture(string characterId, string skinInitial)
    {
        // Removes the picture of the former skin, which would otherwise stay until the new one
        // arrives.
        _tile.Picture.Sprite = null;
        Sprite? sprite = await AddressablesUtil.LoadAsset<Sprite>($"skin-thumbnail/{characterId}_{skinInitial}");
        // It may show something else by now.
        if ((characterId, skinInitial) == (CharacterId, SkinInitial))
            _tile.Picture.Sprite = sprite;
    }

    private void OnLockUpdated(CharacterSkinLock skinLock)
    {
        // The theme also counts the character's own lock, but the reason below looks only at the
        // skin. A skin that is open itself, on a locked character, therefore looks locked and
        // gives no reason.
        if (skinLock.IsSkinLocked)
            _theme.SetAsLocked();
        else
            _theme.SetAsUnlocked();
        // Story must be asked first, since a story lock sets the purchase lock too. For a purchase
        // lock there is a hint only while the skin's event is active.
        _tile.SetReason(
            IsLockedByStory ? UnlockHint.Chapter(Item!.SkinUnlockRequiredStoryId)
            : IsLockedByPurchase && IsSkinEventActive ? UnlockHint.Text(HomeUIKeys.EarnByVisits)
            : "");
    }

    private void OnStoryProgressLoaded(UserStoryProgressLoadedMessage message)
    {
        // Without an item no skin was looked at, so there is nothing to look at again.
        if (Item != null)
            _skinLock.UpdateSkinLockStateSelf(true);
    }

    private void OnPurchase(PurchaseCharacterSkinMessage message)
    {
        // The message carries ids in the server's form, so "x-mas-2025" of ethan has to be
        // compared as "xmas2025.ethan". Purchases of other skins end here.
        if (Item == null || !message.SkinIds.Contains(CharacterSkinLock.OwnedIdOf(SkinInitial, CharacterId)))
            return;
        _skinLock.UpdateSkinLockStateSelf(true);
        if (_skinLock.IsLockedByPurchase)
            return;
        SetPriceText("");
        SetActivePriceText(false);
    }
}
