/*
 * Runs the quest window: it listens to the view, opens one of the two tabs and carries out what
 * the player clicks. Claiming a main group asks the story service, then plays sound and effects,
 * refreshes the offers if a chapter begins, and closes the window. Claiming an event quest
 * refreshes its row and then tries to complete the whole event group, which closes the window on
 * success. The shortcut closes the window and sends the next quest out as a message.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.Core.Rewards.Common;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Net;
using Solvira.Store;
using Solvira.UI.Audio;

namespace Solvira.Home.Windows.StoryQuestPopup;

public sealed record StoryQuestPopupArgs : IWindowArgs<StoryQuestPopupPresenter>
{
    /// <summary>Whether the events are shown first.</summary>
    public bool ShortcutToEventQuest { get; init; }
}

/// <summary>Lets the player go where the next quest is done, and claim what a finished group of quests brings.</summary>
public sealed class StoryQuestPopupPresenter : WindowPresenter<StoryQuestPopupWindow, WindowModel, StoryQuestPopupArgs>
{
    /// <summary>
    /// Set from the first click on, so that further clicks during the awaits do not claim again. A
    /// refused claim clears it; after a successful one it stays set, as the window closes.
    /// </summary>
    private bool _isMainQuestCompleteExcuting;

    protected override void OnInitialize(StoryQuestPopupArgs args)
    {
        View.OnClickMainQuestShortcut += OnClickMainQuestShortcut;
        View.OnClickMainQuestComplete += group => OnClickMainQuestComplete(group).Forget();
        View.EventQuestPageGroup.OnClickQuestComplete += quest => OnClickEventQuestComplete(quest).Forget();
        // Saving the group may have failed the last time.
        View.EventQuestPageGroup.OnEventShown += type => CheckEventQuestCompletion(type).Forget();
        // The tab is chosen after the handlers are in place, so that whatever its page raises
        // while being filled is heard.
        if (args.ShortcutToEventQuest)
            View.SetPageToEventQuest();
        else
            View.SetPageToMainQuest();
    }

    private async Task OnClickEventQuestComplete(EventQuestItem quest)
    {
        // IsValid is asked after the await, because the window may have gone while the claim was
        // under way, and then the view must be left alone.
        if (!await EventQuestClaims.TryClaim(quest.QuestId) || !IsValid)
            return;
        // The row takes on its new state before the sorting, so that the order can reflect it.
        quest.Refresh();
        View.EventQuestPageGroup.SortQuestItems();
        await CheckEventQuestCompletion(View.EventQuestPageGroup.CurrentEventStoryType);
    }

    private async Task CheckEventQuestCompletion(EventStoryType type)
    {
        // Reached after a claimed quest and also when an event is shown. As long as the group
        // cannot be completed, the window stays open.
        if (!await EventQuestClaims.TryCompleteGroup(type) || !IsValid)
            return;
        WindowSystem.CloseWindow(this);
        DiContainer.Get<IMessageBus>()!.Fire(new CloseWindowMessage { Presenter = this });
    }

    private void OnClickMainQuestShortcut(StoryQuestMainGroupStruct.ItemStruct mainGroup)
    {
        // Closing comes before the lookup, so the window goes away even when no quest is available
        // or its type is None; in both cases no shortcut message is sent.
        WindowSystem.CloseWindowOnly(this);
        IStoryQuestManager quests = DiContainer.Get<IStoryQuestManager>()!;
        if (quests.GetAvailableQuestInMainGroup(mainGroup, StoryQuestTypeStruct.ItemKey.None) is not { } quest)
            return;
        StoryQuestTypeStruct.ItemKey type = quests.GetQuestType(quest);
        if (type == StoryQuestTypeStruct.ItemKey.None)
            Log.Warning($"Undefined quest type. type: {type}");
        else
            DiContainer.Get<IMessageBus>()!.Fire(new StoryQuestShortcutMessage { StoryQuest = quest });
    }

    private async Task OnClickMainQuestComplete(StoryQuestMainGroupStruct.ItemStruct mainGroup)
    {
        if (_isMainQuestCompleteExcuting)
            return;
        _isMainQuestCompleteExcuting = true;
        bool claimed = false;
        // Taken once, so that the check for tickets and the claim work on the same list.
        List<RewardItemConfig> rewards = View.GetMainQuestRewardConfigs();
        View.SetActiveDialogueTickets(rewards.Exists(static reward => reward.RewardType == RewardType.DialogueTicketReward));
        // The outcome arrives through the callback. If it is not called, claimed stays false and
        // the player can click again.
        await DiContainer.Get<IStoryService>()!.ClaimQuestMainGroup(mainGroup, rewards, View.GetMainQuestRewardExp(), value => claimed = value);
        if (!claimed)
        {
            _isMainQuestCompleteExcuting = false;
            return;
        }

        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ChapterClear);
        // Awaited so that the window stays until the effects have run.
        await View.ActivateMainQuestCompleteEffects();
        if (BeginsChapter(mainGroup.QuestMainGroupId))
            await LoadingManager.ShowSubLoading(RefreshSpecialPackages);
        View.SetActiveDialogueTickets(false);
        WindowSystem.CloseWindow(this);
        DiContainer.Get<IMessageBus>()!.Fire(new CloseWindowMessage { Presenter = this });
    }

    /// <summary>
    /// "main_03_01" begins a chapter, while "main_03_02" and "side_03_01" do not.
    /// </summary>
    private static bool BeginsChapter(string mainGroupId) =>
        mainGroupId.StartsWith("main_", StringComparison.Ordinal) && mainGroupId.EndsWith("_01", StringComparison.Ordinal);

    /// <summary>Each chapter has its own offers.</summary>
    private static async Task RefreshSpecialPackages()
    {
        try
        {
            SpecialPackageListResponse? answer = await DiContainer.Get<IApiRepository>()!.GetSpecialPackageList();
            DiContainer.Get<SpecialPackageModel>()!.SetPackages(answer?.packages);
        }
        catch (HttpRequestException error)
        {
            // A failed request ends here, so the claim that led to it still goes on to close the
            // window.
            Log.Warning("Special package list refresh failed: " + error.Message);
        }
    }
}
