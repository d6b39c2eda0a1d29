using Solvira.Core;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Net;
using Solvira.Server;
using Solvira.Testing;
using Tavrel.Core.FieldElements;
using Tavrel.Core.Services;
using Tavrel.Game;
using Tavrel.Game.Field;
using Tavrel.Game.Messages;

namespace Solvira.Game.Tests.Merge;

/// <summary>A test that plays the merge board: the whole game with its server, and a new guest at the table.</summary>
public abstract class BoardTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("solvira").FullName;
    private GameServer _server = null!;

    protected BoardTest() => Enter(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));

    protected Rig Rig { get; private set; } = null!;

    protected static IMessageBus Bus => DiContainer.Get<IMessageBus>()!;

    protected static IConfigsService Configs => DiContainer.Get<IConfigsService>()!;

    protected static UserResourceModel Player => DiContainer.Get<UserResourceModel>()!;

    protected static FieldLogicModel Board => DiContainerGame.Get<FieldLogicModel>()!;

    public void Dispose()
    {
        Leave();
        Directory.Delete(_folder, true);
    }

    /// <summary>Ends the game as a power cut would, and starts it again after some time.</summary>
    protected void Restart(TimeSpan pause = default)
    {
        DateTimeOffset now = Rig.Clock.UtcNow;
        Leave();
        Enter(now + pause);
    }

    protected FieldCellComponent Cell(int row, int column) => Board.CellComponents[new(row, column)];

    protected string? NameAt(int row, int column) => Board.FieldElements.GetValueOrDefault(new(row, column))?.InfoParameters.Name;

    /// <summary>Lays something on a free cell.</summary>
    protected IFieldElement Put(string name, int row, int column, bool blocked = false)
    {
        GridPoint cell = new(row, column);
        IFieldElement element = DiContainerGame.Get<IGameFieldService>()!.CreateNewElement(Configs.GetConfigWithName(name)!, cell, blocked);
        Bus.Fire(new CreateElementMessage { NewElement = element, ToPoint = cell, FromPosition = Board.GetPosition(cell) });
        Rig.Advance(.5);
        return element;
    }

    protected void Tap(int row, int column)
    {
        Rig.Tap(Cell(row, column).Node.WorldCenter);
        Rig.Advance(.5);
    }

    protected void Drag((int Row, int Column) from, (int Row, int Column) to)
    {
        Rig.Drag(Cell(from.Row, from.Column).Node.WorldCenter, Cell(to.Row, to.Column).Node.WorldCenter);
        Rig.Advance(.3);
    }

    private void Enter(DateTimeOffset now)
    {
        Rig = new Rig(now);
        _server = GameServer.Start(new(Path.Combine(_folder, "server")) { Clock = Rig.Clock }).Result;
        ApiSettings.Current = new(_server.Address, "device", "1.4.0", Path.Combine(_folder, "client"));
        Rig.Stage.Platform = new() { Preferences = new Preferences(Path.Combine(_folder, "preferences")) };
        File.WriteAllBytes(Path.Combine(_folder, Catalogue.FileName), new Catalogue([], []).Write());
        AddressablesUtil.Connect(_folder, null);
        DiContainer.Clear();
        CoreRoot.Install(Rig.Stage);
        Rig.Stage.Scenes.Open(new Node("Home"));
        Play(CoreRoot.Instance!.StartUp);
        IAuthManager player = DiContainer.Get<IAuthManager>()!;
        if (!player.IsSignedIn)
            Rig.InFrame(player.SignInAnonymously);
        Rig.Until(() => Player.IsFirstSetCalled);
        bool isThere = false;
        Bus.AddListener<FieldCreatedMessage>(_ => isThere = true);
        Rig.InFrame(() => SceneLoader.LoadScene(SceneType.MergeGame));
        Rig.Until(() => isThere);
    }

    private void Leave()
    {
        Rig.Dispose();
        DiContainer.Clear();
        _server.DisposeAsync().AsTask().Wait();
    }

    private void Play(Func<Task> work) => Rig.Await(async () =>
    {
        await work();
        return true;
    });
}
