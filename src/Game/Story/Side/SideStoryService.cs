using Solvira.Core.UserData;

namespace Solvira.Core.Story;

/// <summary>Saves what the player has done in the stories of single characters.</summary>
public interface ISideStoryService
{
    Task SaveStoryProgress(string storyId, Action<bool>? callback);

    Task SaveQuestMainGroupProgress(string questMainGroupId, Action<bool>? callback);

    Task SaveQuestProgress(string questId, Action<bool>? callback);

    /// <summary>Saves a quest together with the coins that it pays: both happen, or neither.</summary>
    Task ClaimQuest(string questId, int coins, Action<bool>? callback);
}

/// <inheritdoc cref="ISideStoryService"/>
public sealed class SideStoryService : ShortStoryService, ISideStoryService
{
    [Introduce]
    private UserResourceModel UserResourceModel { get; set; } = null!;

    public Task ClaimQuest(string questId, int coins, Action<bool>? callback) => coins < 1
        ? SaveQuestProgress(questId, callback)
        : SaveQuest(questId, "Quest", () => new ClaimedQuests { Id = questId, Resources = UserResourceModel.AddTogether(coins, 0, 0) }, TellQuestCompleted, callback);

    private protected override void TellQuestCompleted(string questId) => MessageBus.Fire(new SideStoryQuestCompleteMessage { QuestId = questId });

    private protected override void TellMainGroupCompleted(string questMainGroupId) =>
        MessageBus.Fire(new SideStoryQuestMainGroupCompleteMessage { QuestMainGroupId = questMainGroupId });
}
