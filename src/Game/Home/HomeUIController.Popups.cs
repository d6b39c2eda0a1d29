using Solvira.Core.DailyMission;
using Solvira.Core.GiftSendingEvent;
using Solvira.Core.Rewards.LoginRewards;
using Solvira.Core.Story;
using Solvira.Home.Story;
using Solvira.Home.Windows;
using Solvira.Home.Windows.ExhibitionPopup;
using Solvira.Home.Windows.NoticePopup;
using Solvira.Home.Windows.SideStoryQuestPopup;
using Solvira.Home.Windows.SNSEventPopup;
using Solvira.Home.Windows.StoryModePopup;
using Solvira.Home.Windows.StoryQuestPopup;
using Solvira.Home.Windows.TwitterEventPopup;
using Solvira.UI.Popups;

namespace Solvira.Home;

/// <summary>Which popups open by themselves, and in what order: at most one at a time, the first that is due.</summary>
public sealed partial class HomeUIController
{
    private readonly List<IWindowPresenter> _closedWindows = [];
    private bool _storyProgressLoadedEventEnded;
    private bool _closeWindowEventEnded = true;
    private bool _hasAnnounced;

    private static IStoryWindowUtils MainStory => DiContainer.Get<IStoryWindowUtils>()!;

    private static ISideStoryWindowUtils SideStory => DiContainer.Get<ISideStoryWindowUtils>()!;

    private static IEventStoryWindowUtils EventStory => DiContainer.Get<IEventStoryWindowUtils>()!;

    /// <summary>Asked whenever a window has closed.</summary>
    private PopupQueue GeneralQueue => new(this)
    {
        TryOpenRewardWindow,
        TryOpenReviewPopup,
        TryOpenAnnouncement,
        SideStory.TryOpenAlertPopup,
        () => MainStory.TryOpenAvailableStory(true),
        SideStory.TryOpenAvailableStory,
        EventStory.TryOpenAvailableStory,
        TryOpenDailyMissionPopup,
        TryOpenAffectionLevelUpPopup,
        TryOpenTutorialWindow,
    };

    /// <summary>Asked once on arrival, when neither quests nor a scene of the story were opened.</summary>
    private PopupQueue ArrivalQueue => new(this)
    {
        TryOpenRewardWindow,
        TryOpenDailyMissionPopup,
        TryOpenAnnouncement,
        SideStory.TryOpenAlertPopup,
        MainStory.TryOpenQuestPopupWhenComplatableQuestMainGroupExists,
        SideStory.TryOpenAvailableStory,
        SideStory.TryOpenQuestPopupWhenCompletableQuestExists,
        EventStory.TryOpenAvailableStory,
        EventStory.TryOpenEventOrQuestPopupWhenCompletableQuestExists,
    };

    private PopupQueue AfterRewards => new(this)
    {
        MainStory.TryOpenQuestPopupWhenLastCompletedStoryExists,
        MainStory.TryOpenQuestPopupWhenComplatableQuestMainGroupExists,
        SideStory.TryOpenQuestPopupWhenLastCompletedStoryExists,
        SideStory.TryOpenQuestPopupWhenCompletableQuestExists,
        EventStory.TryOpenQuestPopupWhenLastCompletedStoryExists,
        EventStory.TryOpenEventOrQuestPopupWhenCompletableQuestExists,
    };

    private PopupQueue AfterAnnouncement => new(this)
    {
        MainStory.TryOpenQuestPopupWhenLastCompletedStoryExists,
        () => MainStory.TryOpenAvailableStory(true),
        SideStory.TryOpenQuestPopupWhenLastCompletedStoryExists,
        SideStory.TryOpenAvailableStory,
        EventStory.TryOpenQuestPopupWhenLastCompletedStoryExists,
        EventStory.TryOpenAvailableStory,
    };

    private PopupQueue AfterStory => new(this)
    {
        TryOpenEventStoryReplayAskPopup,
        TryOpenSideStoryReplayAskPopup,
        TryOpenReplayAskPopup,
        EventStory.TryOpenEventOrQuestPopupWhenLastCompletedStoryExists,
        SideStory.TryOpenQuestPopupWhenLastCompletedStoryExists,
        MainStory.TryOpenQuestPopupWhenLastCompletedStoryExists,
    };

    private PopupQueue AfterQuests => new(this)
    {
        TryOpenReviewPopup,
        () => MainStory.TryOpenAvailableStory(true),
        EventStory.TryOpenAvailableStory,
    };

    /// <summary>What follows a window when nothing in the general queue was due.</summary>
    private PopupQueue FollowUpOf(IWindowPresenter closed) => closed switch
    {
        SpecialRewardsPresenter or LoginRewardsPresenter or EnergyStorePresenter => AfterRewards,
        ReviewPopupPresenter or DailyMissionPopupPresenter or NoticePopupPresenter or SNSEventPopupPresenter
            or ExhibitionPopupPresenter or SkinReturnPopupPresenter or TwitterEventPopupPresenter => AfterAnnouncement,
        StoryPresenter => AfterStory,
        StoryQuestPopupPresenter => AfterQuests,
        SideStoryQuestPopupPresenter => new(this) { SideStory.TryOpenAvailableStory },
        EventPopupPresenter popup => new(this) { () => EventStory.TryOpenAvailableStory(popup.EventStoryType) },
        _ => new(this),
    };

    /// <summary>
    /// News and offers, for those who know their way around. Only one opens by itself in a visit; the others wait until the
    /// player is home again.
    /// </summary>
    private bool TryOpenAnnouncement() =>
        !_hasAnnounced && Quests.IsTutorialQuestAllCompleted()
        && (_hasAnnounced = TryOpenSNSEventPopupWhenDayElapsed() || TryOpenExhibitionPopupWhenDayElapsed() || TryOpenSkinReturnPopupWhenDayElapsed()
            || TryOpenTwitterEventPopupWhenDayElapsed() || TryOpenNoticePopupWhenNotOpenedOnCurrentVersion() || TryOpenSpecialPackagePopup());

    /// <summary>Opens the first popup that is due, and says whether there was one.</summary>
    public Task<bool> TryOpenNextPopup() => GeneralQueue.OpenFirst();

    /// <summary>The first pass: loads what the home screen needs, opens what is due, and then lets the player begin.</summary>
    private async Task OnUserStoryProgressLoaded()
    {
        try
        {
            await PrepareDailyMissions();
            await DiContainer.Get<IGiftSendingEventService>()!.LoadEventDatas();
            await DiContainer.Get<IEventStoryQuestService>()!.LoadQuestDatas();
            Lifetime.ThrowIfCancellationRequested();
            SetActiveGlowEffect();
            _loginRewardsAvailable = DiContainer.Get<ILoginRewardsService>()!.IsLoginRewardAvailable;
            _dailyEnergyAvailable = await CheckDailyEnergyAvailable();
            Lifetime.ThrowIfCancellationRequested();

            bool showsQuests = MainStory.TryOpenRequestedQuestPopup();
            bool playsStory = !showsQuests && await MainStory.TryOpenAvailableStory(true);
            Lifetime.ThrowIfCancellationRequested();
            ShowCharacter(!playsStory);
            if (!showsQuests && !playsStory)
                await ArrivalQueue.OpenFirst();
        }
        finally
        {
            // Whatever went wrong, the player must be able to go on.
            if (IsAlive)
                CharacterSelector.UseInteract = _storyProgressLoadedEventEnded = true;
        }
    }

    private static async Task PrepareDailyMissions()
    {
        IDailyMissionService missions = DailyMissions;
        if (missions.DailyMissionData != null || !missions.IsAbleToAcceptDailyMission)
            return;
        bool isToday = false;
        await missions.LoadDailyMission(loaded => isToday = loaded);
        if (!isToday)
            await missions.CreateDailyMission();
    }

    private void OnCloseWindowMessage(CloseWindowMessage message)
    {
        if (message.Presenter is null or ConfirmPopupPresenter or MessagePopupPresenter or StoryModePopupPresenter)
            return;
        if (SceneLoader.IsLoading || SceneLoader.LastSceneOnTop != null)
            return;
        _closedWindows.Add(message.Presenter);
        if (_closeWindowEventEnded)
            AnswerClosedWindows().Forget();
    }

    /// <summary>Windows that close together are answered together, so that never two open at once.</summary>
    private async Task AnswerClosedWindows()
    {
        _closeWindowEventEnded = false;
        try
        {
            while (_closedWindows.Count > 0)
            {
                await Wait.EndOfFrame(Lifetime);
                await Wait.Until(static () => !LoadingManager.IsSubLoadingShowing, Lifetime);
                IWindowPresenter[] closed = [.. _closedWindows];
                _closedWindows.Clear();
                await OpenAfter(closed);
            }
        }
        finally
        {
            _closedWindows.Clear();
            _closeWindowEventEnded = true;
        }
    }

    private async Task OpenAfter(IWindowPresenter[] closed)
    {
        bool isOpen = await TryOpenNextPopup();
        if (closed.Any(static window => window is StoryPresenter))
            ShowCharacter(!WindowSystem.IsWindowOpened<StoryPresenter>());
        if (closed.Any(static window => window is StoryPresenter or StoryQuestPopupPresenter))
            SetActiveGlowEffect();
        for (int i = 0; i < closed.Length && !isOpen; i++)
            isOpen = await FollowUpOf(closed[i]).OpenFirst();
    }

    /// <summary>Message popups start no queue when they close; those that stand in the queue go on with it themselves.</summary>
    private async Task OpenNextPopupAfterFrame()
    {
        await Wait.EndOfFrame(Lifetime);
        await TryOpenNextPopup();
    }

    private void OnPromotionCodeRegistered(PromotionCodeRegisteredEvent message)
    {
        if (IsContentInteractable && !WindowSystem.IsWindowOpenedAny() && !DialogueCanvas.Active && !CharacterCanvas.Active)
            TryOpenRewardWindow();
    }

    /// <summary>Popups in the order in which they are asked whether they are due.</summary>
    private sealed class PopupQueue(HomeUIController home) : System.Collections.IEnumerable
    {
        private readonly List<Func<Task<bool>>> _candidates = [];

        public void Add(Func<bool> tryOpen) => _candidates.Add(() => Task.FromResult(tryOpen()));

        public void Add(Func<Task<bool>> tryOpen) => _candidates.Add(tryOpen);

        /// <summary>Stops at the first that opens. Nothing opens any more once the home screen is gone.</summary>
        public async Task<bool> OpenFirst()
        {
            foreach (Func<Task<bool>> tryOpen in _candidates)
            {
                bool isOpen = await tryOpen();
                home.Lifetime.ThrowIfCancellationRequested();
                if (isOpen)
                    return true;
            }

            return false;
        }

        public System.Collections.IEnumerator GetEnumerator() => _candidates.GetEnumerator();
    }
}
