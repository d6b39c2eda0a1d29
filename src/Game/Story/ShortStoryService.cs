using Solvira.ApiTypes.Story;
using Solvira.Core.UserData;

namespace Solvira.Core.Story;

/// <summary>
/// Tells the server what the player has done in stories beside the main one. Without a connection it counts all the same,
/// and is told as soon as there is one. Callbacks hear whether it counts.
/// </summary>
public abstract class ShortStoryService
{
    [Introduce]
    private protected IMessageBus MessageBus { get; private set; } = null!;

    [Introduce]
    private ResourcePosts Posts { get; set; } = null!;

    [Introduce]
    private UserStoryModel UserStoryModel { get; set; } = null!;

    public async Task SaveStoryProgress(string storyId, Action<bool>? callback)
    {
        if (IsSavable(storyId, "Story", UserStoryModel.IsStoryCompleted))
            await LoadingManager.ShowSubLoading(() => SaveStory(storyId), callback);
        else
            callback?.Invoke(false);
    }

    public Task SaveQuestMainGroupProgress(string questMainGroupId, Action<bool>? callback) => SaveQuest(questMainGroupId, "Quest main group", TellMainGroupCompleted, callback);

    public Task SaveQuestProgress(string questId, Action<bool>? callback) => SaveQuest(questId, "Quest", TellQuestCompleted, callback);

    private protected virtual void ReportQuest(string id)
    {
    }

    private protected abstract void TellQuestCompleted(string questId);

    private protected abstract void TellMainGroupCompleted(string questMainGroupId);

    private static bool IsSavable(string? id, string kind, Predicate<string> isCompleted)
    {
        if (id is null or "" or "none" or "block")
            Log.Error(kind + " progress save failed.");
        else if (isCompleted(id))
            Log.Info($"{kind} '{id}' already completed.");
        else
            return true;
        return false;
    }

    private async Task SaveStory(string storyId)
    {
        try
        {
            await Posts.Send(new CompletedStory { Id = storyId });
        }
        catch (HttpRequestException error) when (ResourcePosts.IsKept(error))
        {
            Log.Warning($"'{storyId}' was seen, and the server is told when it can be reached. {error.Message}");
        }

        Analytics.LogEvent("complete_" + storyId);
        UserStoryModel.SetUserStoryState(storyId, StoryState.Completed);
    }

    /// <summary>Nobody waits for the answer: what the quest takes and pays in this frame is told with it, or none of it.</summary>
    private Task SaveQuest(string id, string kind, Action<string> tell, Action<bool>? callback)
    {
        bool isSavable = IsSavable(id, kind, UserStoryModel.IsQuestCompleted);
        if (isSavable)
        {
            Posts.Tell(new CompletedQuest { Id = id });
            ReportQuest(id);
            UserStoryModel.SetUserQuestState(id, StoryState.Completed);
            tell(id);
        }

        callback?.Invoke(isSavable);
        return Task.CompletedTask;
    }
}
