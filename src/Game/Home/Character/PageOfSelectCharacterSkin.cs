/*
 * Shows the skins of one character in a row and turns a click into wearing, trying on or an
 * explanation. SetPageEvent fills the row; a click passes through OnClickThumbnail to a download,
 * whose end in OnCharacterSkinAssetDownloadEnd marks the thumbnail, fires the message that changes
 * the clothes and asks for Preview mode if the skin is locked, else Default. What was worn before
 * trying on is remembered in between and put back when SetPageEvent next runs. SaveData stores a
 * choice only if it is unlocked.
 */
using Solvira.Core.Story;
using Solvira.EventStoryStructs;
using Solvira.Story.Tables;
using Solvira.UI.Popups;

namespace Solvira.Home.Character;

/// <summary>The page where the player chooses what a character wears. What is sold during an event can be tried on.</summary>
public sealed class PageOfSelectCharacterSkin : CharacterOwnerPage
{
    /// <summary>
    /// Stands first in the row and is what FindModel falls back to. UnlockHint.HowToGet compares
    /// with the same literal, so the two must stay equal.
    /// </summary>
    private const string DefaultSkin = "default";

    private readonly ThumbnailRow<CharacterSkinThumbnail> _row = new(CharacterSkinThumbnail.Build);
    /// <summary>
    /// What was selected when trying on began, or null when nothing is being tried on. It points
    /// into the row, whose thumbnails are reused.
    /// </summary>
    private CharacterSkinThumbnail? _prevThumbBeforeIntoPreview;

    private static ICharacterSkinService Skins => DiContainer.Get<ICharacterSkinService>()!;

    private static IWindowSystem WindowSystem => DiContainer.Get<IWindowSystem>()!;

    public static Node Build()
    {
        var page = new PageOfSelectCharacterSkin { ObjectType = CharacterCanvasObjectType.CharacterSkinSelect };
        return new("SkinPage") { page, page._row.Build() };
    }

    public CharacterSkinThumbnail? GetSelectedSkinThumbnail() => _row.Thumbnails.FirstOrDefault(static thumbnail => thumbnail.IsSelected);

    /// <summary>The event to which the chosen skin belongs.</summary>
    public EventStoryType GetSelectedSkinEventStoryType() => EventStoryDateSelector.GetEventStoryType(GetSelectedSkinThumbnail()?.SkinInitial ?? "");

    public override async Task SaveData()
    {
        // The pattern fails for null as well as for a locked skin, so what is only being tried on
        // is not saved.
        if (SettingCharacterId != "" && GetSelectedSkinThumbnail() is { IsLocked: false } chosen)
            await LoadingManager.ShowSubLoading(() => Skins.ChangeCharacterSkin(chosen.CharacterId, chosen.SkinInitial, true));
    }

    protected override void OnEnabled() => _row.ScrollToStart();

    protected override void SetPageEvent(string characterId)
    {
        // Undoes trying on. This has to come before the loop below, where SetData may give the
        // remembered thumbnail, by then back in the pool, another skin.
        if (_prevThumbBeforeIntoPreview is { } before)
            Wear(before.CharacterId, before.SkinInitial);
        _prevThumbBeforeIntoPreview = null;
        _row.Clear();
        // Place groups the thumbnails, and this order decides within a group. In InOrder the
        // second OrderBy sorts anew, but LINQ sorts stably, so the lock still decides between sets
        // that are equal in everything else.
        foreach (CharacterSkinItemSet set in InOrder(Skins.GetCharacterSkinItemSets(characterId)))
        {
            // The handler is attached only to a new thumbnail. A reused one still has it, and a
            // second would handle each click twice.
            CharacterSkinThumbnail thumbnail = _row.Add(created => created.OnClickThumbnail += OnClickThumbnail);
            // The price and the place below are read from the thumbnail itself, so its data goes
            // in first.
            thumbnail.SetData(set.Item);
            ShowPrice(thumbnail);
            Mark(thumbnail, set.IsSelected);
            thumbnail.SetThumbnailSelf();
            thumbnail.OnSelectModeChanged(CharacterSelectMode.Default);
            // Running wins over locked: a locked skin of an active event stands among the first,
            // not at the end.
            _row.Place(thumbnail, thumbnail.IsSkinEventActive, thumbnail.IsLocked);
        }
    }

    protected override void SetPageAsPreviewEvent(string characterId)
    {
        // Does not refill the row, so the selection and the remembered thumbnail survive the
        // change of mode.
        foreach (CharacterSkinThumbnail thumbnail in _row.Thumbnails)
            thumbnail.OnSelectModeChanged(thumbnail.IsSelected ? CharacterSelectMode.Preview : CharacterSelectMode.Default);
    }

    /// <summary>Everyday clothes, then what can be had now, then the latest event first.</summary>
    private static IEnumerable<CharacterSkinItemSet> InOrder(List<CharacterSkinItemSet> sets) => sets
        .OrderBy(static set => set.IsLocked)
        .OrderBy(static set => set.Item.SkinInitial != DefaultSkin)
        .ThenByDescending(static set => EventStoryDateSelector.IsEventOrReturnActive(set.Item.SkinInitial))
        .ThenByDescending(static set => EventStoryDateSelector.GetEventPeriod(set.Item.SkinInitial).StartDate);

    private static void Mark(CharacterSkinThumbnail thumbnail, bool isSelected)
    {
        thumbnail.SetActiveGlowEffect(isSelected);
        thumbnail.SetSelectedUI(isSelected);
    }

    private static void ShowPrice(CharacterSkinThumbnail thumbnail)
    {
        // Empty for the default skin and for what the player owns. The text is set in any case, so
        // a reused thumbnail loses its old one, but the badge shows only once the event is over.
        string price = UnlockHint.HowToGet(thumbnail.SkinInitial, thumbnail.CharacterId);
        thumbnail.SetPriceText(price);
        thumbnail.SetActivePriceText(price != "" && UnlockHint.IsOver(thumbnail.SkinInitial));
    }

    private static void Say(string message) => WindowSystem.OpenOnce(new MessagePopupArgs { Message = message });

    private void Wear(string characterId, string skinInitial) =>
        MessageBus.Fire(new SelectCharacterSkinMessage { CharacterId = characterId, SkinInitial = skinInitial });

    private void OnClickThumbnail(CharacterSkinThumbnail thumb)
    {
        if (thumb.IsSelected)
            return;
        Analytics.LogEvent("on_character_skin_thumbnail_click");
        if (thumb.IsLockedByStory)
            TellStoryLock(thumb);
        // A story lock is only explained, while a purchase lock may still lead to trying on.
        if (thumb.IsLockedByPurchase)
            OfferOrExplain(thumb);
        if (!thumb.IsLocked)
            RequestDownloadCharacterSkinAsset(thumb).Forget();
    }

    private static void TellStoryLock(CharacterSkinThumbnail thumb)
    {
        Analytics.LogEvent("on_character_skin_thumbnail_click_locked");
        if (!CharacterStruct.Map.TryGetValue(thumb.CharacterId, out CharacterStructItem? character))
        {
            Logger.LogError("Character not found. id: " + thumb.CharacterId);
            return;
        }

        // ChapterOf never goes below 0, and 0 means that the id names no chapter, so that case is
        // logged instead of shown to the player.
        int chapter = UnlockHint.ChapterOf(character.ChatUnlockRequiredStoryId);
        if (chapter < 1)
            Logger.LogError("Chapter parse failed. id: " + character.ChatUnlockRequiredStoryId);
        else
            Say(UnlockHint.Explain(SystemMessageKeys.CharacterLockMessage, chapter));
    }

    private void OfferOrExplain(CharacterSkinThumbnail thumb)
    {
        Analytics.LogEvent("on_character_skin_thumbnail_click_locked");
        string initial = thumb.SkinInitial;
        if (EventStoryDateSelector.IsEventOrReturnActive(initial))
        {
            // During the event, or its return, a locked skin can be tried on once the story has
            // come far enough. The download then runs as for an unlocked skin, and its end chooses
            // Preview.
            if (DiContainer.Get<IEventStoryManager>()!.IsEventStoryRequiredProgressSatisfied(EventStoryDateSelector.GetEventStoryType(initial)))
                RequestDownloadCharacterSkinAsset(thumb).Forget();
            else
                Say(UnlockHint.Text(HomeUIKeys.StoryProgressNotEnoughMessage));
        }
        else
        {
            Say(UnlockHint.HowToEarnSkin(initial));
        }
    }

    /// <summary>Puts a skin on, after downloading what the device lacks.</summary>
    private Task RequestDownloadCharacterSkinAsset(CharacterSkinThumbnail thumb)
    {
        (string key, string characterId) = FindModel(thumb.CharacterId, thumb.SkinInitial);
        // The callback gets only the key. What is marked and worn is therefore what FindModel
        // found, which need not be the skin that was clicked.
        return CharacterDownload.Bring<DownloadCharacterSkinAsset>(key, characterId, "character_skin_download", () => OnCharacterSkinAssetDownloadEnd(key));
    }

    /// <summary>The figure that content has: in the best quality at least, else in everyday clothes, else the first character.</summary>
    private static (string Key, string CharacterId) FindModel(string characterId, string skinInitial)
    {
        // In order of preference; the first key that exists in the content wins.
        string[] keys =
        [
            CharacterDownload.ModelKeyOf(characterId, skinInitial),
            AddressableKeyFormatter.GetCharacterSkinAssetKey(characterId, skinInitial, QualityLevel.High),
            AddressableKeyFormatter.GetCharacterSkinAssetKey(characterId, DefaultSkin, QualityLevel.High),
        ];
        // Array.Find gives null when none of the keys exists. The first character's default key is
        // then returned without a lookup, together with that character's id.
        return Array.Find(keys, AddressablesUtil.IsKeyExist) is { } key
            ? (key, characterId)
            : (AddressableKeyFormatter.GetCharacterSkinAssetKey(ConstCharacterId.Default, DefaultSkin, QualityLevel.High), ConstCharacterId.Default);
    }

    private void OnCharacterSkinAssetDownloadEnd(string skinDownloadKey)
    {
        AddressableKeyFormatter.ParseCharacterSkinAssetKey(skinDownloadKey, out string characterId, out string skinInitial, out string quality);
        if (characterId == "" || skinInitial == "" || quality == "")
        {
            Logger.LogError("Invalid skinDownloadKey: " + skinDownloadKey);
            return;
        }

        // Only the skin is compared. After a fallback to the first character, this row's default
        // thumbnail is marked while Wear gets the first character's id.
        if (_row.Thumbnails.FirstOrDefault(thumbnail => thumbnail.SkinInitial == skinInitial) is not { } chosen)
        {
            Logger.LogError("Thumbnail not found for skinInitial: " + skinInitial);
            return;
        }

        // The chosen one is left out because a fallback can lead to the thumbnail that is already
        // selected.
        CharacterSkinThumbnail? before = _row.Thumbnails.FirstOrDefault(thumbnail => thumbnail.IsSelected && thumbnail != chosen);
        if (before != null)
            Mark(before, false);
        Mark(chosen, true);
        Wear(characterId, skinInitial);
        if (chosen.IsLocked)
            Logger.Log("newThumb is locked.");
        // The first skin before trying on is kept through several tries. With A worn, trying
        // locked B stores A; trying locked C finds B selected but keeps A; choosing unlocked D
        // clears it, so D stays on.
        _prevThumbBeforeIntoPreview = chosen.IsLocked ? _prevThumbBeforeIntoPreview ?? before : null;
        // SetPageAsPreviewEvent gives the preview look to whichever thumbnail is selected, so the
        // marks must be set before the mode is asked for.
        RequestSelectModeChange(chosen.IsLocked ? CharacterSelectMode.Preview : CharacterSelectMode.Default);
    }
}
