using Solvira.Core;
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Net;
using Solvira.Server;
using Solvira.Testing;
using Solvira.UI.Windows;

namespace Solvira.Game.Tests.Story;

/// <summary>The whole game with its server and its scenes, and a player who has just signed in.</summary>
public abstract class StoryTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("solvira").FullName;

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
        Rig.Until(() => isReady && Get<UserResourceModel>().IsFirstSetCalled);
    }

    protected Rig Rig { get; } = new();

    protected GameServer Server { get; private set; }

    protected IMessageBus Bus => Get<IMessageBus>();

    protected UserStoryModel Progress => Get<UserStoryModel>();

    protected IStoryManager Stories => Get<IStoryManager>();

    protected IWindowSystem Windows => Get<IWindowSystem>();

    public void Dispose()
    {
        Rig.Dispose();
        DiContainer.Clear();
        AddressablesUtil.Connect(_folder, null);
        Server.DisposeAsync().AsTask().Wait();
        Directory.Delete(_folder, true);
    }

    protected static T Get<T>() where T : class => DiContainer.Get<T>()!;

    /// <summary>Lets the server vanish, or come back where it was.</summary>
    protected void StopServer() => Server.DisposeAsync().AsTask().Wait();

    protected void RestartServer() => Server = StartServer(new Uri(Server.Address).Port);

    /// <summary>Everything that happened so far counts as the server's answer to a sign-in.</summary>
    protected void Complete(IReadOnlyList<string> stories, params string[] quests) => Rig.InFrame(() =>
    {
        Progress.SetCompletedStoryIds(stories, quests);
        Bus.Fire<UserStoryProgressLoadedMessage>();
    });

    private GameServer StartServer(int port = 0) => GameServer.Start(new(Path.Combine(_folder, "server"))
    {
        Clock = Rig.Clock,
        Port = port,
        ContentFolder = StandInContent.Folder,
        MakeBundle = StandInContent.Make,
    }).Result;
}
