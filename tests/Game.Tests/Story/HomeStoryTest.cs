using Solvira.Core.Story;
using Solvira.Core.Utils;
using Solvira.Home;
using Solvira.Home.Character;
using Solvira.Home.Story;
using Solvira.Net;
using Solvira.UI.Loading;

namespace Solvira.Game.Tests.Story;

/// <summary>Stories as they are played from the home screen.</summary>
public abstract class HomeStoryTest : StoryTest
{
    protected bool IsPlaying => Windows.IsWindowOpened<StoryPresenter>();

    /// <summary>Comes home on a day, with the main story at a point.</summary>
    protected void ComeHome(StoryPoint point, DateTimeOffset day)
    {
        Restart(day - Rig.Clock.UtcNow);
        Do(async () =>
        {
            foreach (string scene in point.Stories)
                await Get<IApiRepository>().SaveStoryProgress(scene, 0);
            foreach (string quest in point.Quests.Where(static id => !id.StartsWith("main", StringComparison.Ordinal)))
                await Get<IApiRepository>().SaveQuestProgress(quest, 0);
            await Get<IStoryService>().FetchUserStoryProgress();
        });
        GoHome();
    }

    protected void GoHome()
    {
        Rig.Do(() => Rig.Stage.Scenes.Open(new Node("Title")));
        Rig.InFrame(() => SceneLoader.LoadScene(SceneType.Home));
        Rig.Until(() => Rig.Stage.Root.GetBelow<Life>() != null);
    }

    /// <summary>Closes what home opens by itself, until nothing more comes.</summary>
    protected void CloseAll()
    {
        Rig.Until(() => Rig.Stage.Root.GetBelow<CharacterSelector>()!.UseInteract);
        for (double quiet = 0; quiet < 3; quiet += .5)
        {
            Rig.Advance(.5);
            if (LoadingManager.IsSubLoadingShowing)
                quiet = 0;
            if (!Rig.CanTap("CloseButton"))
                continue;
            Rig.Tap("CloseButton");
            quiet = 0;
        }
    }

    /// <summary>Waits for a scene, skips it, and sees that it counts.</summary>
    protected void PlayScene(string id)
    {
        SkipScene(() => Assert.False(Progress.IsStoryCompleted(id)));
        Rig.Until(() => !LoadingManager.IsSubLoadingShowing);
        Rig.Advance(1);
        Assert.True(Progress.IsStoryCompleted(id));
    }

    /// <summary>Waits until scenes are played, and skips them.</summary>
    protected void SkipScene(Action? begun = null)
    {
        // Other things may be due first, and voices are offered. On a busy machine it takes a while until they are packed.
        while (!IsPlaying)
        {
            Rig.Until(() => IsPlaying || Rig.CanTap("CloseButton"), 120);
            if (!IsPlaying)
                Rig.Tap("CloseButton");
            Rig.Advance(.5);
        }

        begun?.Invoke();
        // A group holds several scenes.
        while (IsPlaying)
        {
            Rig.Advance(.5);
            if (Rig.CanTap("SkipButton"))
                Rig.Tap("SkipButton");
        }
    }
}
