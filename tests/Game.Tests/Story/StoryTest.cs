using Solvira.Core;
using Solvira.Core.Messages;
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Net;
using Solvira.Server;
using Solvira.Testing;
using Solvira.UI.Loading;
using Solvira.UI.Windows;

namespace Solvira.Game.Tests.Story;

/// <summary>The whole game with its server and its scenes, and a player who has just signed in.</summary>
public abstract class StoryTest : IDisposable
{
    /// <summary>What errors say of a server that can't be reached, or goes away while somebody connects.</summary>
    private static readonly string[] Outage = ["[ApiClient]", nameof(HttpRequestException), "SocketException"];

    private readonly string _folder = Directory.CreateTempSubdirectory("solvira").FullName;
    private readonly Preferences _preferences = new();
    private bool _hadOutage;

    protected StoryTest() => Enter();

    protected Rig Rig { get; private set; } = new();

    protected GameServer Server { get; private set; } = null!;

    protected IMessageBus Bus => Get<IMessageBus>();

    protected UserStoryModel Progress => Get<UserStoryModel>();

    protected IStoryManager Stories => Get<IStoryManager>();

    protected IWindowSystem Windows => Get<IWindowSystem>();

    public void Dispose()
    {
        Leave();
        Assert.True(SpinWait.SpinUntil(TryDelete, TimeSpan.FromSeconds(10)));

        // A download that was on its way may still write its last part.
        bool TryDelete()
        {
            try
            {
                Directory.Delete(_folder, true);
                return true;
            }
            catch (IOException)
            {
                return false;
            }
        }
    }

    /// <summary>Closes the game as a player does, and starts it again on the same device after some time.</summary>
    protected void Restart(TimeSpan pause)
    {
        Rig.InFrame(Rig.Stage.Lifecycle.Quit);
        Rig.Until(() => !Rig.Stage.Lifecycle.HasLastWork);
        DateTimeOffset now = Rig.Clock.UtcNow;
        Leave();
        Rig = new(now + pause);
        Enter();
    }

    protected static T Get<T>() where T : class => DiContainer.Get<T>()!;

    /// <summary>Does something in a frame, as the game does everything, and waits for its end.</summary>
    protected void Do(Func<Task> work) => Rig.Await(async () =>
    {
        await work();
        return true;
    }, 30);

    /// <summary>Lets the server vanish. What the log says about that is no fault of the game.</summary>
    protected void StopServer()
    {
        _hadOutage = true;
        Server.DisposeAsync().AsTask().Wait();
    }

    /// <summary>Brings the server back where it was.</summary>
    protected void RestartServer() => Server = StartServer(new Uri(ApiSettings.Current.Address).Port);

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

    private void Enter()
    {
        DiContainer.Clear();
        Rig.Stage.Platform = new() { Preferences = _preferences };
        Server = StartServer();
        ApiSettings.Current = new(Server.Address, "device", "1.4.0", Path.Combine(_folder, "client"));
        AddressablesUtil.Connect(Path.Combine(_folder, "content"), new Uri(Server.Address + "/content/"));
        CoreRoot.Install(Rig.Stage);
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

    private void Leave()
    {
        // Work and windows that are on their way would go on in the next test.
        Rig.Advance(1);
        Rig.Until(() => !LoadingManager.IsSubLoadingShowing && !SceneLoader.IsLoading, 30);
        if (_hadOutage)
            Rig.ExpectErrors([.. Rig.Errors.Where(static error => Outage.Any(error.Contains))]);
        Rig.Dispose();
        DiContainer.Clear();
        AddressablesUtil.Connect(_folder, null);
        Server.DisposeAsync().AsTask().Wait();
    }

    private GameServer StartServer(int port = 0) => GameServer.Start(new(Path.Combine(_folder, "server"))
    {
        Clock = Rig.Clock,
        Port = port,
        ContentFolder = StandInContent.Folder,
        MakeBundle = static name => Task.Run(() => StandInContent.Make(name)),
    }).Result;
}
