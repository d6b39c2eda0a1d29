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

    public Task SaveStoryProgress(string storyId, Action<bool>? callback) => Save(storyId, "Story", UserStoryModel.IsStoryCompleted, callback, async () =>
    {
        await Tell(new CompletedStory { Id = storyId });
        Analytics.LogEvent("complete_" + storyId);
        UserStoryModel.SetUserStoryState(storyId, StoryState.Completed);
    });

    public Task SaveQuestMainGroupProgress(string questMainGroupId, Action<bool>? callback) =>
        SaveQuest(questMainGroupId, "Quest main group", () => new CompletedQuest { Id = questMainGroupId }, TellMainGroupCompleted, callback);

    public Task SaveQuestProgress(string questId, Action<bool>? callback) => SaveQuest(questId, "Quest", () => new CompletedQuest { Id = questId }, TellQuestCompleted, callback);

    /// <param name="id">The quest, or the group.</param>
    /// <param name="kind">What the log calls it.</param>
    /// <param name="post">Makes what the server is told. Nothing is paid before it is asked.</param>
    /// <param name="tell">What everybody else is told.</param>
    /// <param name="callback">Hears whether it counts.</param>
    private protected Task SaveQuest(string id, string kind, Func<object> post, Action<string> tell, Action<bool>? callback) => Save(id, kind, UserStoryModel.IsQuestCompleted, callback, async () =>
    {
        await Tell(post());
        ReportQuest(id);
        UserStoryModel.SetUserQuestState(id, StoryState.Completed);
    }, () => tell(id));

    private protected virtual void ReportQuest(string id)
    {
    }

    private protected abstract void TellQuestCompleted(string questId);

    private protected abstract void TellMainGroupCompleted(string questMainGroupId);

    private static async Task Save(string id, string kind, Predicate<string> isCompleted, Action<bool>? callback, Func<Task> save, Action? tell = null)
    {
        if (string.IsNullOrEmpty(id) || id is "none" or "block")
        {
            Log.Error(kind + " progress save failed.");
            callback?.Invoke(false);
        }
        else if (isCompleted(id))
        {
            Log.Info($"{kind} '{id}' already completed.");
            callback?.Invoke(false);
        }
        else
        {
            await LoadingManager.ShowSubLoading(save, saved =>
            {
                if (saved)
                    tell?.Invoke();
                callback?.Invoke(saved);
            });
        }
    }

    private async Task Tell(object post)
    {
        try
        {
            await Posts.Send(post);
        }
        catch (HttpRequestException error) when (ResourcePosts.IsKept(error))
        {
            Log.Warning("It counts, and the server is told when it can be reached. " + error.Message);
        }
    }
}
