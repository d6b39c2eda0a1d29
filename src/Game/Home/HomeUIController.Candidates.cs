/*
 * Decides for one popup at a time whether it is due, from stored settings, the clock and what the
 * services hold, and opens it through TryOpen. The home screen's queues ask these methods in turn
 * and stop at the first that returns true, so true must mean that something was started. Flags and
 * messages that make a popup due are cleared in the call that reads them, because closing a window
 * starts another pass. Once login rewards, the energy store or an announcement has opened,
 * _hasAnnounced holds back the energy store and further announcements. The touch bark stands
 * outside the queues and is started by a tap.
 */
using System.Globalization;
using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.User;
using Solvira.Core.Gift;
using Solvira.Core.Localization;
using Solvira.Core.Rewards.SpecialRewards;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.Tutorial;
using Solvira.Core.UserData;
using Solvira.EventStoryStructs;
using Solvira.Home.Story;
using Solvira.Home.Tutorial;
using Solvira.Home.Windows;
using Solvira.Home.Windows.CharacterTouchBark;
using Solvira.Home.Windows.ExhibitionPopup;
using Solvira.Home.Windows.NoticePopup;
using Solvira.Home.Windows.SNSEventPopup;
using Solvira.Home.Windows.StoryReplayAskPopup;
using Solvira.Home.Windows.TwitterEventPopup;
using Solvira.Net;
using Solvira.Store;
using Solvira.UI.Popups;
using Solvira.UI.Widgets;

namespace Solvira.Home;

/// <summary>The popups that may open by themselves. Each says whether it was due, and did so; else it changes nothing.</summary>
public sealed partial class HomeUIController
{
    private const double TouchBarkDelay = .5;

    /// <summary>
    /// Counted from the last opening that TryOpenRewardWindow recorded: after one at 12:00 the
    /// store stays shut at 14:59 and may open at 15:00.
    /// </summary>
    private static readonly TimeSpan EnergyStoreRest = TimeSpan.FromHours(3);
    private static readonly TimeSpan DailyEnergyRest = TimeSpan.FromHours(2);
    private static readonly TimeSpan SnsEventRest = TimeSpan.FromHours(24);
    /// <summary>
    /// Compared with the clock's Now, while ExhibitionEndUtc is compared with UtcNow. DateTime
    /// comparison ignores the kind of time, so swapping the two clocks would shift the end by the
    /// local offset.
    /// </summary>
    private static readonly DateTime SnsEventEnd = new(2026, 2, 28, 23, 59, 59);
    private static readonly DateTime ExhibitionEndUtc = new(2026, 11, 14, 14, 59, 59);

    /// <summary>
    /// Set by the mission button and by DailyMissionCreatedMessage; the next call of
    /// TryOpenDailyMissionPopup uses it up, whether or not the popup opens.
    /// </summary>
    private bool _forceOpenDailyMissionPopup;
    /// <summary>
    /// Filled when the story progress has loaded and cleared just before the window is tried, so
    /// one load opens the window by itself at most once.
    /// </summary>
    private bool _loginRewardsAvailable;
    /// <summary>
    /// Fetched ahead by CheckDailyEnergyAvailable, because TryOpenRewardWindow is synchronous and
    /// can't wait for the server.
    /// </summary>
    private bool _dailyEnergyAvailable;
    /// <summary>
    /// Holds only the latest change; a newer message replaces one that has not been shown yet.
    /// </summary>
    private AffectionLevelChangedMessage? _receivedAffectionLevelChangedMessage;

    private static UserSettingsData Settings => DiContainer.Get<UserSettingsData>()!;

    private static IStoryQuestManager Quests => DiContainer.Get<IStoryQuestManager>()!;

    private static StoryEventModel StoryEvents => DiContainer.Get<StoryEventModel>()!;

    private DateTime Now => Stage.Clock.Now;

    public bool TryOpenRewardWindow()
    {
        if (WindowSystem.IsWindowOpened<StoryPresenter>() || !Quests.IsTutorialQuestAllCompleted())
            return false;
        ISpecialRewardsService rewards = DiContainer.Get<ISpecialRewardsService>()!;
        // Rewards come before notices and offers. One is taken per call; the next has its turn
        // when this window closes and the general queue is asked again.
        if (rewards.TryPop(out SpecialRewardItem? reward))
            return TryOpen<SpecialRewardsPresenter>(new SpecialRewardsArgs(reward));
        if (TryOpenPromotionNoticePopup(rewards))
            return true;
        // Message popups start no queue when they close, so TellAndGoOn carries the queue on from
        // its OnClose.
        if (rewards.TryPopRewardedAdRecovered())
            return TellAndGoOn(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.RewardedAdRecoveredMessage));
        if (_loginRewardsAvailable)
        {
            // Cleared before opening, or the pass that follows the closing of this window would
            // open it again.
            _loginRewardsAvailable = false;
            return _hasAnnounced = TryOpen<LoginRewardsPresenter>();
        }

        IEnergyService energy = DiContainer.Get<IEnergyService>()!;
        // The energy store gives way to whatever has already been announced in this visit, and
        // afterwards counts as the announcement itself.
        if (_hasAnnounced || !_dailyEnergyAvailable || Now - energy.LatestEnergyStoreWindowForceOpenedTime < EnergyStoreRest)
            return false;
        _dailyEnergyAvailable = false;
        energy.SetLatestEnergyStoreWindowForceOpenedTimeAtNow();
        return _hasAnnounced = TryOpen<EnergyStorePresenter>();
    }

    /// <summary>Offered right after a chapter's last quests.</summary>
    public bool TryOpenReviewPopup()
    {
        if (StoryEvents.LastCompletedQuestMainGroup is not { } group)
            return false;
        // The group was copied to a local above, so the reset can't take it away. It happens even
        // when no review is asked for, so that one completed group is considered once.
        StoryEvents.ResetParams();
        Quests.SplitQuestMainGroupId(group, out string initial, out _, out _);
        return SupportLink.Review != "" && !Settings.IsWriteReview && initial != "tutorial" && Quests.IsLastQuestMainGroupInCurrentChapter(group)
            && TryOpen<ReviewPopupPresenter>(new ReviewPopupArgs());
    }

    /// <summary>
    /// The rest is a full 24 hours, not a change of date: after an opening at 20:00, 19:59 the next
    /// day is too early and 20:00 is not.
    /// </summary>
    public bool TryOpenSNSEventPopupWhenDayElapsed() =>
        TwitterLink.BaseUrl != "" && Now <= SnsEventEnd && Now - Settings.LatestDateWhenSNSEventPopupOpened >= SnsEventRest
        && TryOpen<SNSEventPopupPresenter>(new SNSEventPopupArgs(GiftStruct.VideoCamera, SnsEventEnd));

    public bool TryOpenExhibitionPopupWhenDayElapsed()
    {
        // TryOpen stands last because it acts; the conditions before it only read. The date below
        // is stored only after a real opening, so a missing window doesn't use up the day.
        if (ExhibitionLink.Url == "" || Settings.Language != SystemLanguage.Korean || Stage.Clock.UtcNow.DateTime > ExhibitionEndUtc || Settings.IsExhibitionPopupOpenedToday()
            || !TryOpen<ExhibitionPopupPresenter>(new ExhibitionPopupArgs(ExhibitionLink.Url)))
            return false;
        Analytics.LogEvent("home_open_exhibition_popup");
        Settings.SetLatestDateWhenExhibitionPopupOpened();
        return true;
    }

    /// <summary>Announces clothes that can be had once more.</summary>
    public bool TryOpenSkinReturnPopupWhenDayElapsed()
    {
        // Takes the first active event in the order of the map's keys. When several are active,
        // the later ones are not considered in this call.
        if (!Quests.IsTutorialQuestAllCompleted() || EventStoryDateSelector.InitialTypeMap.Keys.FirstOrDefault(EventStoryDateSelector.IsSkinReturnActive) is not { } initial)
            return false;
        // The interval holds back only a repeat for the same event. When another event's initial
        // comes up, its popup may open at once.
        if ((Settings.LatestSkinReturnPopupInitial == initial && !Settings.IsSkinReturnPopupIntervalElapsed(1))
            || !TryOpen<SkinReturnPopupPresenter>(new SkinReturnPopupArgs(initial)))
            return false;
        Analytics.LogEvent("home_open_skin_return_popup");
        Settings.SetLatestDateWhenSkinReturnPopupOpened(initial);
        return true;
    }

    public bool TryOpenTwitterEventPopupWhenDayElapsed()
    {
        // Days is the whole-day part of the span: 13 days and 23 hours give 13 and are too early,
        // exactly 14 days are enough.
        if (TwitterLink.BaseUrl == "" || (Now - Settings.AlertedTwitterEventTime).Days < 14 || !TryOpen<TwitterEventPopupPresenter>(new TwitterEventPopupArgs()))
            return false;
        Settings.SetAlertedTwitterEventTime(Now);
        return true;
    }

    public bool TryOpenNoticePopupWhenNotOpenedOnCurrentVersion() =>
        Settings.LastVersionWhenNoticePopupOpened != ApiSettings.Current.AppVersion && TryOpenNoticePopup();

    /// <summary>
    /// Also called by OnNoticeClick, so a notice opened by hand is recorded like one that opened by
    /// itself.
    /// </summary>
    public bool TryOpenNoticePopup()
    {
        if (!TryOpen<NoticePopupPresenter>())
            return false;
        Settings.SetLastVersionWhenNoticePopupOpened();
        return true;
    }

    public bool TryOpenSpecialPackagePopup()
    {
        // Offers one package per call: the first whose product id is not recorded yet. It is
        // recorded once opened, which lets a later call reach the next one.
        SpecialPackageItem? package = DiContainer.Get<SpecialPackageModel>()!.SpecialPackages
            .FirstOrDefault(static package => !Settings.AutoOpenedSpecialPackages.Contains(package.ProductId));
        if (package == null || !TryOpen<SpecialPackagePopupPresenter>(new SpecialPackagePopupArgs(package)))
            return false;
        Settings.AddOpenedSpecialPackage(package.ProductId);
        return true;
    }

    public async Task<bool> TryOpenDailyMissionPopup()
    {
        bool open = false;
        if (StoryProgress.IsLoaded && DailyMissions.DailyMissionData != null && DailyMissions.IsAbleToAcceptDailyMission)
        {
            open = _forceOpenDailyMissionPopup;
            // When the mission day is over, the result of the creation replaces the forced flag:
            // with the flag set and a creation that reports false, the popup stays closed.
            if (DailyMissions.IsDailyMissionDayEnded)
                await DailyMissions.CreateDailyMission(created => open = created);
        }

        // Cleared after the wait, so that a DailyMissionCreatedMessage heard during the creation
        // doesn't open the popup a second time.
        _forceOpenDailyMissionPopup = false;
        return open && TryOpen<DailyMissionPopupPresenter>(new DailyMissionPopupArgs());
    }

    public bool TryOpenAffectionLevelUpPopup()
    {
        if (_receivedAffectionLevelChangedMessage is not { } change)
            return false;
        // Taken out before it is judged, so a change that deserves no popup is dropped too. From 2
        // to 3 opens one; from 0 to 1 and from 3 to 2 do not.
        _receivedAffectionLevelChangedMessage = null;
        return change.CharacterId != "" && change.PreviousLevel > 0 && change.PreviousLevel < change.ChangedLevel
            && TryOpen<AffectionLevelUpPopupPresenter>(new AffectionLevelUpPopupArgs
            {
                CharacterId = change.CharacterId,
                PreviousLevel = change.PreviousLevel,
                ChangedLevel = change.ChangedLevel,
            });
    }

    public bool TryOpenTutorialWindow()
    {
        if (!WindowStorage.Knows<TutorialPresenter>() || Quests.GetAvailableQuestMainGroup() is not { } group)
            return false;
        StoryQuestMainGroupStruct.ItemKey key = StoryQuestMainGroupStruct.StringToEnumId[group.QuestMainGroupId];
        TutorialQuestMapping.TutorialConfigKey tutorial = TutorialQuestMapping.GetHomeTutorialConfigForStory(key);
        if (tutorial == TutorialQuestMapping.TutorialConfigKey.None || Settings.GetTutorialCompleted(tutorial))
            return false;
        // Not awaited: the tutorial runs on by itself, while true stops the queue from opening
        // anything over it.
        DiContainer.Get<ITutorialManager>()!.StartHomeTutorial(group).Forget();
        return true;
    }

    public bool TryOpenReplayAskPopup() => TryOpenReplayAskPopup(StoryEvents.LastEndedStoryReplayGroupId);

    public bool TryOpenEventStoryReplayAskPopup() => TryOpenReplayAskPopup(StoryEvents.LastEndedEventStoryReplayGroupId);

    public bool TryOpenSideStoryReplayAskPopup() => TryOpenReplayAskPopup(StoryEvents.LastEndedSideStoryReplayGroupId);

    /// <summary>Whether it is time for a meal that the player has not had yet.</summary>
    public async Task<bool> CheckDailyEnergyAvailable()
    {
        // Asked first, so that outside the meal times no request is sent.
        if (!EnergyStorePresenter.NowInLimitedTime)
            return false;
        try
        {
            LastDailyEnergyResponse? last = await DiContainer.Get<IApiRepository>()!.GetLastDailyEnergy();
            // No answer or an unreadable timestamp counts as no meal yet. With one taken at 12:00,
            // 13:59 gives false and 14:00 gives true.
            return !ServerTime.TryParse(last?.timestamp, out DateTime time) || Now - time >= DailyEnergyRest;
        }
        catch (HttpRequestException error)
        {
            // A failed request only costs the offer; the first pass of the home screen goes on.
            Log.Warning("Last daily energy fetch failed. " + error.Message);
            return false;
        }
    }

    /// <summary>Lets the character say something, unless a second tap follows the first or something else is going on.</summary>
    public async Task<bool> TryOpenCharacterTouchBark(Vector2 position, CancellationToken cancellation)
    {
        try
        {
            // The checks come after the delay because a window or scene may have opened meanwhile.
            // IsContentInteractable can't serve here: it is false as long as this very tap is
            // waiting.
            await Wait.Seconds(TouchBarkDelay, cancellation);
            if (SceneLoader.IsLoading || IsCovered || !StoryProgress.IsLoaded || !_storyProgressLoadedEventEnded || !_closeWindowEventEnded
                || WindowSystem.IsWindowOpenedAny() || DialogueCanvas.Active || CharacterCanvas.Active)
            {
                Logger.LogWarning("Character Touch Bark open blocked.");
                return false;
            }

            WindowSystem.OpenWindowOnce<CharacterTouchBarkPresenter>(false, false, new CharacterTouchBarkArgs { TouchPosition = position });
            return true;
        }
        catch (OperationCanceledException)
        {
            return false;
        }
        catch (Exception error)
        {
            // Until the tap is over, no button answers.
            Log.Error("The character can't answer.", error);
            return false;
        }
    }

    private bool TryOpenPromotionNoticePopup(ISpecialRewardsService rewards)
    {
        if (!rewards.TryPopPromotionNotice(out PromotionCodeResponse? notice))
            return false;
        string? key = notice.status switch
        {
            "not-started" => HomeUIKeys.PromotionNotStartedMessage,
            "ended" => HomeUIKeys.PromotionEndedMessage,
            "already-issued" => HomeUIKeys.PromotionAlreadyIssuedMessage,
            _ => null,
        };
        // An unknown status has no key: the notice is used up silently and the queue goes on. The
        // start date fills {0} and the end date {1}.
        return key != null && TellAndGoOn(string.Format(
            CultureInfo.InvariantCulture, LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key), Day(notice.start_date), Day(notice.end_date)));

        // The invariant culture keeps the Gregorian calendar, where a device's own culture could
        // print another year. A missing date becomes empty text.
        static string Day(DateTime? date) => date?.ToString("yyyy.MM.dd", CultureInfo.InvariantCulture) ?? "";
    }

    /// <summary>Tells the player something, and looks for the next popup after that.</summary>
    private bool TellAndGoOn(string message) =>
        TryOpen<MessagePopupPresenter>(new MessagePopupArgs { Message = message, OnClose = () => OpenNextPopupAfterFrame().Forget() });

    private static bool TryOpenReplayAskPopup(string replayGroupId)
    {
        // Returns before the reset, so a kind of story without an id doesn't clear StoryEvents for
        // the kinds asked after it. The id itself came in as an argument and outlives the reset.
        if (replayGroupId == "")
            return false;
        StoryEvents.ResetParams();
        return TryOpen<StoryReplayAskPopupPresenter>(new StoryReplayAskPopupArgs(replayGroupId));
    }
}
