/*
 * Leads from the home screen into the main, side and event stories, and from a quest to the place
 * where it can be done. The click handlers first try to begin a scene and fall back to a quest
 * popup when none is available. Bus messages, subscribed in Subscribe, bring in shortcuts,
 * completed quests and highlights, and the end of a scene reloads missions and events.
 * SetActiveGlowEffect recomputes the state of the story button from the quest manager, so it can
 * be called after any change.
 */
using Solvira.Core.GiftSendingEvent;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.UI.Animation;
using Solvira.UI.Popups;

namespace Solvira.Home;

/// <summary>The home screen's ways into the story and to its quests.</summary>
public sealed partial class HomeUIController
{
    /// <summary>
    /// The item id of a quest that accepts a chat with whichever character; the count service is
    /// asked for "all" instead.
    /// </summary>
    private const string Anyone = "anyone";

    private static readonly string ChatQuestThatLeadsHome = StoryQuestStruct.EnumToStringId[StoryQuestStruct.ItemKey.Main01090101];
    private static readonly string GamePlayHighlight = StoryHighlightStruct.EnumToStringId[StoryHighlightStruct.ItemKey.GamePlayButton];

    /// <summary>Lets the story button glow and bounce while its quests wait to be claimed.</summary>
    public void SetActiveGlowEffect()
    {
        // Off first, so that the glow doesn't stay on when the progress isn't loaded and the
        // method returns early.
        QuestGlowEffect.Active = false;
        if (!StoryProgress.IsLoaded)
            return;
        bool isReady = Quests.GetAvailableQuestMainGroup() is { } group && Quests.IsQuestMainGroupCompletedAllSubGroupQuestsInRun(group);
        IUIAnimationManager animations = DiContainer.Get<IUIAnimationManager>()!;
        QuestGlowEffect.Active = isReady;
        // Many messages call this method, so the loop is registered only when the button has none
        // yet.
        if (!isReady)
            animations.CancelAll(QuestButton, false);
        else if (!animations.IsCommandRegistered(QuestButton))
            animations.Register(DiContainer.Get<IUIAnimationFactory>()!.Create(UIAnimationType.CompleteNotify_Loop, QuestButton), false);
        // The button's own Animator rests while the loop plays, so that the two don't move it at
        // once.
        QuestButton.Get<Animator>()?.Enabled = !isReady;
    }

    public async void OnQuestClick()
    {
        if (!IsContentInteractable || await MainStory.TryOpenAvailableStory(false))
            return;
        // With a quest group available the quest popup opens directly. Without one the story mode
        // popup is tried, and the quest popup is what remains if that doesn't open.
        if (Quests.GetAvailableQuestMainGroup() != null || !MainStory.TryOpenStoryModePopup(null))
            MainStory.TryOpenQuestPopup();
    }

    public async void OnSideQuestClick()
    {
        if (IsContentInteractable && !await SideStory.TryOpenAvailableStory())
            SideStory.TryOpenQuestPopup();
    }

    /// <summary>Begins the next scene of an event, or shows what it waits for. Who has just arrived sees its clothes first.</summary>
    public async void OnEventClick(EventStoryType type)
    {
        if (!IsContentInteractable)
            return;
        PlayClick();
        // An event whose required progress is missing leads to its skin store scene; only past
        // that point are its story and quests tried.
        if (!DiContainer.Get<IEventStoryManager>()!.IsEventStoryRequiredProgressSatisfied(type))
            SceneLoader.LoadScene(SceneLoader.GetSkinStoreSceneType(type));
        else if (!await EventStory.TryOpenAvailableStory(type))
            EventStory.TryOpenEventOrQuestPopup(type);
    }

    /// <summary>Goes where a quest can be done.</summary>
    private void OnStoryQuestShortcutMessage(StoryQuestShortcutMessage message)
    {
        if (message.StoryQuest is not { } quest)
            return;
        switch (Quests.GetQuestType(quest))
        {
            case StoryQuestTypeStruct.ItemKey.TutorialGameMerge or StoryQuestTypeStruct.ItemKey.GameMerge:
                SceneLoader.LoadScene(SceneType.MergeGame);
                break;
            case StoryQuestTypeStruct.ItemKey.CharacterChat:
                GoToChat(quest);
                break;
            case StoryQuestTypeStruct.ItemKey.SendGift:
                // Makes its own check of IsContentInteractable, so the shortcut does nothing while
                // popups are being chosen.
                OpenGiftListWindow();
                break;
            default:
                Logger.LogWarning($"Undefined quest type. type: {message.StoryQuestType}");
                break;
        }
    }

    private void GoToChat(StoryQuestStruct.ItemStruct quest)
    {
        string report = "quest_chat_shortcut_" + quest.QuestMainGroupId;
        Analytics.LogEvent(report);
        // Empty when the quest's group is unknown or requires no other; the count service gets it
        // with every character asked about.
        string since = Quests.GetQuestMainGroup(quest)?.RequiredQuestMainGroupId ?? "";
        ICharacterChatCountService counts = DiContainer.Get<ICharacterChatCountService>()!;
        // Whom the player has talked to enough is no longer asked for.
        string[] wanted =
        [
            .. new StoryQuestItemSet(quest).QuestItems
                .Where(item => counts.GetCachedCharacterChatCount(item.ItemId == Anyone ? "all" : item.ItemId, since) < item.Amount)
                .Select(static item => item.ItemId),
        ];
        // If A needs 3 chats and has 3, and B needs 2 and has 1, only B is wanted: with A chosen
        // the selection opens, with B the chat. An open "anyone" item accepts the current
        // character.
        if (!wanted.Contains(Anyone) && !wanted.Contains(CharacterStatus.CharacterId))
        {
            Analytics.LogEvent(report + "_select");
            OpenCharacterSelect();
            return;
        }

        Analytics.LogEvent(report + "_move");
        OpenChat().Forget();
    }

    /// <summary>Opens the conversation, if need be after the popups that are still being chosen.</summary>
    private async Task OpenChat()
    {
        // StartDialog returns without a word while the screen isn't interactable, for instance
        // while a closed window is being answered, so the wait must come first.
        if (!IsContentInteractable)
            await Wait.Until(() => IsContentInteractable, Lifetime);
        StartDialog();
        _messageBus!.Fire<CharacterDialogueContentShortcutMessage>();
    }

    private void OnStoryQuestCompleted(StoryQuestCompleteMessage message)
    {
        SetActiveGlowEffect();
        // Every completed quest refreshes the glow, but only this one offers the way back to the
        // lobby.
        if (message.Quest?.QuestId != ChatQuestThatLeadsHome)
            return;
        TryOpen<ConfirmPopupPresenter>(new ConfirmPopupArgs
        {
            DirectMessage = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.RequestMoveToHomeWhenQuestCompleted),
            OnConfirm = () =>
            {
                // The canvases switch before the first wait inside ShowLobby, so the quest popup
                // opens over the lobby and not over the conversation.
                ReturnToLobby();
                MainStory.TryOpenQuestPopupWhenComplatableQuestMainGroupExists();
            },
        });
    }

    private void OnStoryHighlightRegisterMessage(StoryHighlightRegisterMessage message)
    {
        if (message.HighlightId == GamePlayHighlight)
            DiContainer.Get<IStoryManager>()!.RegisterUITarget(message.HighlightId, GamePlayButton);
    }

    /// <summary>The end of a scene can bring daily missions and events with it.</summary>
    private async Task OnStoryEndEvent()
    {
        try
        {
            await PrepareDailyMissions();
            await DiContainer.Get<IGiftSendingEventService>()!.LoadEventDatas(true);
        }
        finally
        {
            // The character was hidden when the story started and must come back even if loading
            // fails.
            ShowCharacter(true);
        }
    }

    private void ShowCharacter(bool shown)
    {
        // OnStoryEndEvent doesn't watch Lifetime, so the selector may be gone by the time its
        // loading ends.
        if (CharacterSelector.IsAlive)
            CharacterSelector.Node.Active = shown;
    }
}
