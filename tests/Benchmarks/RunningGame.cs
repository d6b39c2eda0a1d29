using Solvira.Core;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Net;
using Solvira.Server;
using Solvira.Studio;

namespace Solvira.Benchmarks;

/// <summary>The game itself in a window, with its server, and a player who has just signed in.</summary>
internal sealed class RunningGame : IDisposable
{
    /// <summary>What the game shows here is made beforehand, or its making would be measured too.</summary>
    private static readonly Lazy<Workshop> Content = new(static () =>
    {
        Workshop workshop = Workshop.OfProject(Environment.CurrentDirectory)!;
        Console.Error.WriteLine("Making the content that is measured, where it is missing.");
        workshop.Make(workshop.BundlesOf(["title", "first", "soon"]));
        return workshop;
    });

    private readonly string _folder = Directory.CreateTempSubdirectory("solvira-bench").FullName;
    private readonly Clock _clock = Clock.Manual(new DateTimeOffset(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
    private readonly GameServer _server;
    private readonly Window _window;

    public RunningGame(int width = 540)
    {
        Workshop workshop = Content.Value;
        _server = GameServer.Start(new(Path.Combine(_folder, "server")) { Clock = _clock, ContentFolder = workshop.Output, MakeBundle = name => Task.Run(() => workshop.Make(name)) }).Result;
        Stage = new Stage(_clock);
        _window = FrameRows.Open(Stage, width);
        ApiSettings.Current = new(_server.Address, "device", "1.4.0", Path.Combine(_folder, "client"));
        AddressablesUtil.Connect(Path.Combine(_folder, "content"), new Uri(_server.Address + "/content/"));
        CoreRoot.Install(Stage);
        Stage.Scenes.Open(new Node(nameof(SceneType.Home)));
        Do(static async () =>
        {
            await CoreRoot.Instance!.StartUp();
            DiContainer.Get<IAuthManager>()!.SignInAnonymously();
        });
        Until(static () => DiContainer.Get<UserResourceModel>()!.IsFirstSetCalled);
    }

    public Stage Stage { get; }

    public void Frame() => Frame(60);

    /// <summary>Plays a frame and shows what changed, as the game's own loop does.</summary>
    /// <param name="rate">Frames a second.</param>
    public void Frame(int rate)
    {
        _clock.Advance(1d / rate);
        Stage.Frame();
        if (Stage.NeedsDraw)
            _window.Show();
    }

    /// <summary>Plays frames for the given seconds of the game.</summary>
    public void Play(double seconds)
    {
        for (int i = 0; i < seconds * 60; i++)
            Frame();
    }

    public void Until(Func<bool> condition)
    {
        while (!condition())
        {
            Frame();
            Thread.Yield();
        }
    }

    /// <summary>Starts work in a frame, as the game does, and waits for its end.</summary>
    public void Do(Func<Task> work)
    {
        Task? task = null;
        Stage.Scheduler.Post(() => task = work());
        Until(() => task?.IsCompleted == true);
        task!.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        Stage.Scenes.CloseAll();
        _window.Dispose();
        DiContainer.Clear();
        _server.DisposeAsync().AsTask().Wait();
        Directory.Delete(_folder, true);
    }
}
