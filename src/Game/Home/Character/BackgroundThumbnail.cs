/*
 * Presents a background as a tile to choose, with its name, picture, lock and a short reason or
 * hint. SetData stores character and background, has the lock computed and shows the result;
 * SetThumbnailSelf loads the picture separately and must come after it, because it reads the
 * stored background. While the component exists it listens for loaded story progress and then
 * renews the lock. Presses are passed on even for a locked tile, so the listener has to look at
 * the lock properties.
 */
using Solvira.EventStoryStructs;
using Solvira.GiftSendingEventStructs;
using Solvira.Story.Tables;
using Solvira.UI.Widgets;

namespace Solvira.Home.Character;

/// <summary>A place to choose, which knows whether the character may stand there.</summary>
public sealed class BackgroundThumbnail : Component
{
    private readonly BackgroundLock _lock = new();
    private readonly ThumbnailTile _tile = new();
    private readonly BackgroundTheme _theme;
    private IMessageBus? _messageBus;

    /// <summary>
    /// The theme works on the tile's own lock object, so switching the theme is what shows or hides
    /// the lock.
    /// </summary>
    private BackgroundThumbnail() => _theme = new() { LockObjects = [new(_tile.LockObj)] };

    public event Action<BackgroundThumbnail>? OnClickThumbnail;

    public BackgroundStructItem? Item { get; private set; }

    public string CharacterId { get; private set; } = "";

    public string BackgroundId => Item?.BackgroundId ?? "";

    public string SkinInitial => Item?.SkinInitial ?? "";

    public bool IsDefaultBackground => Item is { SkinInitial: "default" };

    /// <summary>
    /// Holds for any background whose initial isn't "default", including those of gift events if
    /// they have such an initial.
    /// </summary>
    public bool IsSkinBackground => Item != null && !IsDefaultBackground;

    public bool IsGiftEventBackground => Item != null && GiftSendingEventSelector.ContainsGiftId(Item.BackgroundInitial);

    public bool IsSkinEventActive => IsSkinBackground && EventStoryDateSelector.IsEventOrReturnActive(SkinInitial);

    public bool IsGiftEventActive => IsGiftEventBackground && GiftSendingEventDateSelector.IsEventActive(Item!.BackgroundInitial);

    public bool IsSelected { get; private set; }

    public bool IsLocked => _lock.IsBackgroundLocked;

    public bool IsLockedByStory => _lock.IsBackgroundLockedByStory;

    public bool IsLockedByPurchase => _lock.IsBackgroundLockedByPurchase;

    public bool IsLockedByEvent => _lock.IsBackgroundLockedByEvent;

    /// <summary>Nothing is shown before it is finished.</summary>
    public bool IsPreparing => false;

    public static Node Build()
    {
        var thumbnail = new BackgroundThumbnail();
        return thumbnail._tile.Build("BackgroundThumbnail", thumbnail.OnClickThumbnailEvent, thumbnail);
    }

    public void SetData(string characterId, BackgroundStructItem? item)
    {
        (CharacterId, Item) = (characterId, item);
        // Character and item are already replaced here; only the name, the lock and the reason are
        // left untouched when data is missing.
        if (item == null || characterId == "" || item.SkinInitial == "")
            return;
        // Text keys use underscores where the initials use hyphens: "night-park" would look up
        // "place_night_park".
        _tile.SetName(UnlockHint.Text("place_" + item.BackgroundInitial.Replace('-', '_')));
        // Must run before ShowLock, which only reads what the lock has computed.
        _lock.UpdateBackgroundLockState(characterId, item.BackgroundId);
        ShowLock();
    }

    public void SetThumbnailSelf() => ShowPicture(BackgroundId).Forget();

    public void SetSelectedUI(bool isSelected)
    {
        IsSelected = isSelected;
        _tile.SetSelectedUI(isSelected);
    }

    public void SetActiveGlowEffect(bool active) => _tile.SetActiveGlowEffect(active);

    public void SetPriceText(string text)
    {
        _tile.SetPriceText(text);
        // An empty text hides the price, so callers need no separate call to remove it.
        _tile.SetActivePriceText(text != "");
    }

    public void OnClickThumbnailEvent() => OnClickThumbnail?.Invoke(this);

    protected override void Created()
    {
        _messageBus = DiContainer.Get<IMessageBus>();
        // Paired with the removal in Destroyed, without which the bus would go on calling a
        // destroyed tile.
        _messageBus?.AddListener<UserStoryProgressLoadedMessage>(OnStoryProgressLoaded);
    }

    protected override void Destroyed() => _messageBus?.RemoveListener<UserStoryProgressLoadedMessage>(OnStoryProgressLoaded);

    /// <summary>The player can go on while pictures arrive.</summary>
    private async Task ShowPicture(string backgroundId)
    {
        // Emptied first, so a reused tile doesn't show the former place under the new name while
        // the picture loads.
        _tile.Picture.Sprite = null;
        Sprite? sprite = await AddressablesUtil.LoadAsset<Sprite>($"{CharacterBackgroundService.BACKGROUND_IMAGE_ADDRESS_ROOT}/{backgroundId}", ThumbnailTile.ShareOfStage);
        // It may show something else by now.
        if (backgroundId == BackgroundId)
            _tile.Picture.Sprite = sprite;
    }

    /// <summary>Tells pictures of the same place apart.</summary>
    private string HowItLooks(BackgroundStructItem item) =>
        IsGiftEventBackground ? IsGiftEventActive && IsLockedByEvent ? UnlockHint.Text(HomeUIKeys.EarnByGifts) : ""
        : item.BackgroundTimeInitial != "default" ? UnlockHint.Text("time_" + item.BackgroundTimeInitial)
        : item.BackgroundLevel > 1 ? UnlockHint.Text($"level_{item.BackgroundLevel}")
        : "";

    private void OnStoryProgressLoaded(UserStoryProgressLoadedMessage message)
    {
        // Progress can arrive before the tile was given a background, when there is nothing to
        // check or show.
        if (Item == null)
            return;
        // The character's lock is renewed as well, since the default argument asks for it.
        _lock.UpdateBackgroundLockStateSelf();
        ShowLock();
    }

    private void ShowLock()
    {
        if (IsLocked)
            _theme.SetAsLocked();
        else
            _theme.SetAsUnlocked();
        // The story comes first, because the purchase reason is also true while the story is
        // locked. A skin then names its occasion, and only default backgrounds reach HowItLooks:
        // one with default time and level 2 that belongs to no gift event gets the text for
        // "level_2".
        _tile.SetReason(IsLockedByStory ? UnlockHint.Chapter(Item!.RequiredStoryId) : IsSkinBackground ? UnlockHint.Occasion(SkinInitial) : HowItLooks(Item!));
    }
}
