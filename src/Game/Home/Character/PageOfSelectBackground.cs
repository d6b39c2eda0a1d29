/*
 * Fills a row with the backgrounds of one character and applies the one that is tapped.
 * SetPageEvent builds a thumbnail for each background the service returns, and the selected mark
 * lives on the thumbnails themselves, where SaveData and the next tap look for it. A tap on an
 * unlocked place changes the background and moves the mark. A tap on a locked one first tries to
 * claim an event reward, and failing that gives a reason or leads to the store.
 */
using Solvira.Core.GiftSendingEvent;
using Solvira.Core.Story;
using Solvira.EventStoryStructs;
using Solvira.GiftSendingEventStructs;
using Solvira.Home.Windows.GiftEventRewardSelectPopup;
using Solvira.Story.Tables;
using Solvira.UI.Audio;
using Solvira.UI.Popups;

namespace Solvira.Home.Character;

/// <summary>The page where the player chooses where a character stands.</summary>
public sealed class PageOfSelectBackground : CharacterOwnerPage
{
    private readonly ThumbnailRow<BackgroundThumbnail> _row = new(BackgroundThumbnail.Build);

    private static ICharacterBackgroundService Backgrounds => DiContainer.Get<ICharacterBackgroundService>()!;

    public static Node Build()
    {
        var page = new PageOfSelectBackground { ObjectType = CharacterCanvasObjectType.CharacterBackgroundSelect };
        return new("BackgroundPage") { page, page._row.Build() };
    }

    public override async Task SaveData()
    {
        // Nothing is saved until the page has a character and a marked thumbnail. The ids come
        // from that thumbnail, so they belong together.
        if (SettingCharacterId != "" && _row.Thumbnails.FirstOrDefault(static thumbnail => thumbnail.IsSelected) is { } chosen)
            await LoadingManager.ShowSubLoading(() => Backgrounds.ChangeBackground(chosen.CharacterId, chosen.BackgroundId, true));
    }

    protected override void OnEnabled() => _row.ScrollToStart();

    protected override void SetPageEvent(string characterId)
    {
        _row.Clear();
        // False sorts before true, so unlocked backgrounds come first, and the stable sort keeps
        // the service's order within both groups.
        foreach (CharacterBackgroundItemSet set in Backgrounds.GetBackgroundItemSets(characterId).OrderBy(static set => set.IsLocked))
        {
            BackgroundThumbnail thumbnail = _row.Add(created => created.OnClickThumbnail += thumb => OnClickThumbnail(thumb).Forget());
            // The data must come first, because the price, the event flags and the lock read below
            // depend on it. Placing comes last for the same reason.
            thumbnail.SetData(characterId, set.Item);
            thumbnail.SetPriceText(PriceOf(thumbnail));
            Mark(thumbnail, set.IsSelected);
            thumbnail.SetThumbnailSelf();
            _row.Place(thumbnail, thumbnail.IsSkinEventActive || thumbnail.IsGiftEventActive, thumbnail.IsLocked);
        }
    }

    private static void Mark(BackgroundThumbnail thumbnail, bool isSelected)
    {
        thumbnail.SetActiveGlowEffect(isSelected);
        thumbnail.SetSelectedUI(isSelected);
    }

    /// <summary>How a background that is not the player's can be had, or that it can't any more.</summary>
    private static string PriceOf(BackgroundThumbnail thumbnail) =>
        thumbnail is { IsGiftEventBackground: true, IsLockedByEvent: true } && GiftSendingEventDateSelector.IsEventEnded(thumbnail.Item!.BackgroundInitial)
            ? UnlockHint.Text(HomeUIKeys.EventExpired)
            : UnlockHint.HowToGet(thumbnail.SkinInitial, thumbnail.CharacterId);

    private async Task OnClickThumbnail(BackgroundThumbnail thumb)
    {
        Analytics.LogEvent("on_character_background_thumbnail_click");
        if (thumb.IsLocked)
        {
            Analytics.LogEvent("on_character_background_thumbnail_click_locked");
            // Claiming is tried first, and the reason is asked for only if that fails, since
            // asking can itself load the store scene. An empty reason means that no popup should
            // open.
            if (!TryClaim(thumb) && WhyLocked(thumb) is { Length: > 0 } reason)
                DiContainer.Get<IWindowSystem>()!.OpenOnce(new MessagePopupArgs { Message = reason });
            return;
        }

        await Backgrounds.ChangeBackground(SettingCharacterId, thumb.BackgroundId);
        // The old mark is looked for before the new one is set, or the search might find the new
        // thumbnail. If the player taps the place already chosen, its mark is taken off and put
        // back.
        if (_row.Thumbnails.FirstOrDefault(static thumbnail => thumbnail.IsSelected) is { } before)
            Mark(before, false);
        Mark(thumb, true);
    }

    /// <summary>Lets the player take a place that they have earned by gifts.</summary>
    private bool TryClaim(BackgroundThumbnail thumb)
    {
        GiftSendingEventType type = GiftSendingEventSelector.GetEventTypeFromGiftId(thumb.Item!.BackgroundInitial);
        // The event must be the one lock left, with rewards to select and a claim that the service
        // allows. Any story or purchase lock leaves the tap to WhyLocked.
        if (thumb is not { IsLockedByStory: false, IsLockedByPurchase: false, IsLockedByEvent: true }
            || !GiftSendingEventSelector.HasSelectableRewards(type) || !DiContainer.Get<IGiftSendingEventService>()!.IsRewardClaimable(type))
            return false;
        // Remembered because the claim is finished in a callback, when the page may be gone or
        // show another character. It is then left alone; otherwise the page is set again to show
        // the new lock state.
        string characterId = SettingCharacterId;
        GiftEventRewardClaimFlow.ConfirmAndClaim(type, thumb.BackgroundId, () =>
        {
            if (IsAlive && SettingCharacterId == characterId)
                SetPage(characterId);
        });
        // True means that the claim flow was started, not that the reward was taken.
        return true;
    }

    /// <summary>What the player should hear; empty when they are led elsewhere instead.</summary>
    private static string WhyLocked(BackgroundThumbnail thumb)
    {
        // Locks are checked in the order story, purchase, event, so a place with several tells of
        // the first that applies.
        if (thumb.IsLockedByStory)
        {
            string story = BackgroundStruct.Map[thumb.BackgroundId].RequiredStoryId;
            int chapter = UnlockHint.ChapterOf(story);
            // A chapter below 1 counts as unreadable: it is logged, and the player gets no popup
            // rather than a wrong number.
            if (chapter >= 1)
                return UnlockHint.Explain(SystemMessageKeys.BackgroundLockMessage, chapter);
            Logger.LogError("Chapter parse failed. id: " + story);
            return "";
        }

        if (thumb.IsLockedByPurchase)
            return GoToStoreOrExplain(thumb.SkinInitial);
        if (!thumb.IsLockedByEvent)
            return "";
        string giftId = thumb.Item!.BackgroundInitial;
        return GiftSendingEventDateSelector.IsEventActive(giftId)
            ? LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.SystemMessage, SystemMessageKeys.LockedByEventReward)
            : WhyNotNow(GiftSendingEventDateSelector.IsEventStarted(giftId), GiftSendingEventDateSelector.IsEventEnded(giftId));
    }

    private static string GoToStoreOrExplain(string skinInitial)
    {
        // Outside the event or its return, the text tells how the skin is earned. While it is
        // active, the story progress must be enough before the store is opened.
        if (!EventStoryDateSelector.IsEventOrReturnActive(skinInitial))
            return UnlockHint.HowToEarnSkin(skinInitial);
        EventStoryType type = EventStoryDateSelector.GetEventStoryType(skinInitial);
        if (!DiContainer.Get<IEventStoryManager>()!.IsEventStoryRequiredProgressSatisfied(type))
            return UnlockHint.Text(HomeUIKeys.StoryProgressNotEnoughMessage);
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        SceneLoader.LoadScene(SceneLoader.GetSkinStoreSceneType(type));
        // The scene change is the answer here, so the empty text keeps a popup from opening as
        // well.
        return "";
    }

    /// <summary>
    /// The start is tested first, so an event that has not begun is never called ended. One that
    /// has started and not ended gives an empty text and so no popup.
    /// </summary>
    private static string WhyNotNow(bool hasStarted, bool hasEnded) =>
        !hasStarted ? UnlockHint.Text(HomeUIKeys.EventNotYetMessage) : hasEnded ? UnlockHint.Text(HomeUIKeys.EventEndedMessage) : "";
}
