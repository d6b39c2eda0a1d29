using Solvira.Core;
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Engine;
using Solvira.Title;
using Solvira.UI.Windows;

namespace Solvira.Desktop;

/// <summary>
/// Opens a scene without the way to it, for those who make it. One of the story goes on as in the game until quests come,
/// and then ends the program.
/// </summary>
internal sealed class Rehearsal(string scene) : Component
{
    protected override void Started() => Play().Forget();

    private static async Task SignIn()
    {
        bool isReady = false;
        DiContainer.Get<IMessageBus>()!.AddListener<UserStoryProgressLoadedMessage>(_ => isReady = true);
        await CoreRoot.Instance!.StartUp();
        if (!DiContainer.Get<IAuthManager>()!.IsSignedIn)
            DiContainer.Get<IAuthManager>()!.SignInAnonymously();
        await Wait.Until(() => isReady);
    }

    private async Task Play()
    {
        await SignIn();
        // The scene may have been changed a moment ago.
        await DownloadSizeChecker.UpdateCatalog();
        if (Enum.TryParse(scene, out SceneType type))
        {
            SceneLoader.LoadScene(type);
            return;
        }

        if (StoryStruct.Map.ContainsKey(scene))
        {
            StoryPoint point = StoryPoint.Before(scene);
            DiContainer.Get<UserStoryModel>()!.SetCompletedStoryIds(point.Stories, point.Quests);
        }

        IStoryManager stories = DiContainer.Get<IStoryManager>()!;
        if (await stories.GetStoryConfig(scene) is { } story)
        {
            await stories.StartStory(new([story]), "");
            await Wait.Until(static () => !DiContainer.Get<IWindowSystem>()!.IsWindowOpenedAny());
        }
        else
        {
            Log.Error($"There is no scene {scene}. Its file would be content/story/scenes/{scene}.txt.");
        }

        Stage.Lifecycle.Quit();
    }
}
