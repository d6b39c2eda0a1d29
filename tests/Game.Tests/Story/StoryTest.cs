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
    private readonly string _folder = Directory.CreateTempSubdirectory("solvira").FullName;
    private bool _hadOutage;

    protected StoryTest()
    {
        DiContainer.Clear();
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
            Get<IAuthManager>().SignInAnonymously();
            return true;
        });
        Rig.Until(() => isReady && Get<UserResourceModel>().IsFirstSetCalled && Get<ICharacterStatusService>().CharacterId != "" && !LoadingManager.IsSubLoadingShowing);
    }

    protected Rig Rig { get; } = new();

    protected GameServer Server { get; private set; }

    protected IMessageBus Bus => Get<IMessageBus>();

    protected UserStoryModel Progress => Get<UserStoryModel>();

    protected IStoryManager Stories => Get<IStoryManager>();

    protected IWindowSystem Windows => Get<IWindowSystem>();

    public void Dispose()
    {
        // Work and windows that are on their way would go on in the next test.
        Rig.Advance(1);
        Rig.Until(() => !LoadingManager.IsSubLoadingShowing && !SceneLoader.IsLoading, 30);
        if (_hadOutage)
            Rig.ExpectErrors([.. Rig.Errors.Where(static error => error.Contains("[ApiClient]") || error.Contains("Connection refused"))]);
        Rig.Dispose();
        DiContainer.Clear();
        AddressablesUtil.Connect(_folder, null);
        Server.DisposeAsync().AsTask().Wait();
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

    private GameServer StartServer(int port = 0) => GameServer.Start(new(Path.Combine(_folder, "server"))
    {
        Clock = Rig.Clock,
        Port = port,
        ContentFolder = StandInContent.Folder,
        MakeBundle = static name => Task.Run(() => StandInContent.Make(name)),
    }).Result;
}
