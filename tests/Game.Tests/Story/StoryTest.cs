using Solvira.Core;
using Solvira.Core.Messages;
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Server;
using Solvira.Testing;
using Solvira.UI.Loading;
using Solvira.UI.Windows;

namespace Solvira.Game.Tests.Story;

/// <summary>The whole game with its server and its scenes, and a player who has just signed in.</summary>
public abstract class StoryTest : GameTest
{
    protected StoryTest() => Enter();

    protected IMessageBus Bus => Get<IMessageBus>();

    protected UserStoryModel Progress => Get<UserStoryModel>();

    protected IStoryManager Stories => Get<IStoryManager>();

    protected IWindowSystem Windows => Get<IWindowSystem>();

    /// <summary>Closes the game as a player does, and starts it again on the same device after some time.</summary>
    protected void Restart(TimeSpan pause)
    {
        Rig.InFrame(Rig.Stage.Lifecycle.Quit);
        Rig.Until(() => !Rig.Stage.Lifecycle.HasLastWork);
        End(pause);
        Enter();
    }

    protected static T Get<T>() where T : class => DiContainer.Get<T>()!;

    /// <summary>Puts the player to a point of the story, as if the server had told it.</summary>
    protected void GoTo(StoryPoint point) => Rig.InFrame(() =>
    {
        Progress.SetCompletedStoryIds(point.Stories, point.Quests);
        Bus.Fire<UserStoryProgressLoadedMessage>();
    });

    /// <summary>Remembers what is said on the bus.</summary>
    protected List<T> Hear<T>() where T : IMessage
    {
        List<T> heard = [];
        Bus.AddListener<T>(heard.Add);
        return heard;
    }

    protected override GameServerOptions Offer(GameServerOptions server) => server with
    {
        ContentFolder = StandInContent.Folder,
        MakeBundle = static name => Task.Run(() => StandInContent.Make(name)),
        PaintKeepsake = StandInContent.Paint,
    };

    protected override void End(TimeSpan pause = default)
    {
        // Work and windows that are on their way would go on in the next test.
        Rig.Advance(1);
        Rig.Until(() => !LoadingManager.IsSubLoadingShowing && !SceneLoader.IsLoading, 30);
        base.End(pause);
    }

    private void Enter()
    {
        Start(Path.Combine(Folder, "content"), true);
        Rig.Stage.Scenes.Open(new Node("Home"));
        bool isReady = false;
        Bus.AddListener<UserStoryProgressLoadedMessage>(_ => isReady = true);
        Rig.Await(async () =>
        {
            await CoreRoot.Instance!.StartUp();
            if (!Get<IAuthManager>().IsSignedIn)
                Get<IAuthManager>().SignInAnonymously();
            return true;
        });
        Rig.Until(() => isReady && Get<UserResourceModel>().IsFirstSetCalled && Get<ICharacterStatusService>().CharacterId != "" && !LoadingManager.IsSubLoadingShowing);
    }
}
