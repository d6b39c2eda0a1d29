using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.UI;
using Solvira.UI.Popups;

namespace Solvira.Core.Story;

/// <summary>Completes quests of the main story: because the player did what they ask, or paid to skip them.</summary>
public interface IStoryQuestService
{
    /// <summary>Asks whether the player wants to pay for the open quests of a sub group.</summary>
    /// <param name="subGroup">The quests.</param>
    /// <param name="onClickConfirm">Hears whether they are completed, unless the player changed their mind.</param>
    Task RequestSkipSubGroup(StoryQuestSubGroupStruct.ItemStruct subGroup, Action<bool>? onClickConfirm);

    /// <summary>Saves a quest as completed and pays what it brings.</summary>
    /// <param name="quest">The quest.</param>
    /// <param name="callback">Hears at the end whether all of it worked.</param>
    /// <param name="onProgressSaved">Called as soon as the quest is saved.</param>
    Task RequestCompleteQuest(StoryQuestStruct.ItemStruct quest, Action<bool>? callback, Action? onProgressSaved);
}

/// <inheritdoc cref="IStoryQuestService"/>
public sealed class StoryQuestService : IStoryQuestService
{
    private const string NotEnoughDiamonds = "not_enough_diamonds";

    [Introduce]
    private IStoryService StoryService { get; set; } = null!;

    [Introduce]
    private IConfigsService ConfigService { get; set; } = null!;

    [Introduce]
    private IStoryQuestManager StoryQuestManager { get; set; } = null!;

    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    [Introduce]
    private IWindowUtils WindowUtils { get; set; } = null!;

    [Introduce]
    private UserResourceModel UserResourceModel { get; set; } = null!;

    public async Task RequestCompleteQuest(StoryQuestStruct.ItemStruct quest, Action<bool>? callback, Action? onProgressSaved)
    {
        bool isSaved = false;
        await LoadingManager.ShowSubLoading(() => StoryService.SaveQuestProgress(quest, saved =>
        {
            isSaved = saved;
            if (saved)
                onProgressSaved?.Invoke();
        }));
        if (isSaved)
            LoadingManager.ShowSubLoading(() => UserResourceModel.AddMultipleResources(RewardOf([quest]), 0, 0), callback).Forget();
        else
            callback?.Invoke(false);
    }

    public Task RequestSkipSubGroup(StoryQuestSubGroupStruct.ItemStruct subGroup, Action<bool>? onClickConfirm)
    {
        if (StoryQuestManager.GetQuestMainGroup(subGroup) is not { } mainGroup)
            return Task.CompletedTask;
        int price = PriceOfSkipping(mainGroup);
        WindowSystem.OpenOnce(new ConfirmPopupArgs
        {
            DataTable = LOCALIZATION_DATA_TABLE.SystemMessage,
            StringKey = SystemMessageKeys.SkipQuest,
            ConfirmIcon = Sign.Diamond,
            ConfirmIconAmount = price,
            OnConfirm = () => Skip(subGroup, price, onClickConfirm).Forget(),
        });
        return Task.CompletedTask;
    }

    /// <summary>Ten diamonds more with each chapter; the tutorial stands before the first.</summary>
    internal int PriceOfSkipping(StoryQuestMainGroupStruct.ItemStruct mainGroup)
    {
        StoryQuestManager.SplitQuestMainGroupId(mainGroup, out _, out int chapter, out _);
        return 90 + 10 * chapter;
    }

    private async Task Skip(StoryQuestSubGroupStruct.ItemStruct subGroup, int price, Action<bool>? onClickConfirm)
    {
        if (UserResourceModel.Diamond.Value < price)
        {
            onClickConfirm?.Invoke(false);
            await WindowUtils.OpenNotEnoughResourceWindow(NotEnoughDiamonds, price, null);
            return;
        }

        StoryQuestStruct.ItemStruct[] quests = [.. StoryQuestManager.GetQuestsExceptCompleted(subGroup)];
        await StoryService.SkipQuests(subGroup, price, RewardOf(quests), skipped =>
        {
            if (skipped)
                Analytics.LogEvent("story_skip_quest");
            onClickConfirm?.Invoke(skipped);
        });
    }

    /// <summary>Things from the board are worth coins, each kind once. Talks and gifts are their own reward.</summary>
    private int RewardOf(IEnumerable<StoryQuestStruct.ItemStruct> quests) =>
        quests.Select(StoryQuestManager.GetQuestItemSet)
            .Where(static set => set.QuestType is StoryQuestTypeStruct.ItemKey.TutorialGameMerge or StoryQuestTypeStruct.ItemKey.GameMerge)
            .SelectMany(static set => set.QuestItems)
            .Sum(item => ConfigService.GetConfigWithName(item.ItemId)?.CommonSettings.OrderRewardSettings.Amount ?? 0);
}
