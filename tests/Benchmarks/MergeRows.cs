using System.Diagnostics;
using System.Globalization;
using Solvira.Core;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Net;
using Solvira.Server;
using Tavrel.Core.FieldElements;
using Tavrel.Core.Services;
using Tavrel.Game;
using Tavrel.Game.Field;
using Tavrel.Game.Messages;

namespace Solvira.Benchmarks;

/// <summary>The merge board of the game itself, with its server and, where it was built, its pictures.</summary>
internal static class MergeRows
{
    private const int Visits = 5;

    private static readonly Lazy<(double Enter, double Frame, long Bytes)> Played = new(Play);

    public static IEnumerable<Row> All =>
    [
        new("entering the merge board", "500 ms", static () => $"{Played.Value.Enter:0} ms"),
        new("mean frame: merge board, all 70 items moving", "2 ms", static () => Played.Value.Frame.ToString("0.00 ms", CultureInfo.InvariantCulture)),
        new("allocated by such a frame: merge board", "0 bytes", static () => $"{Played.Value.Bytes} bytes"),
    ];

    private static (double Enter, double Frame, long Bytes) Play()
    {
        string folder = Directory.CreateTempSubdirectory("solvira-bench").FullName;
        using var game = new Visit(folder);
        double enter = Enumerable.Range(0, Visits).Select(_ => game.Enter()).Order().ElementAt(Visits / 2);
        game.Fill();
        (double frame, long bytes) = game.Measure();
        return (enter, frame, bytes);
    }

    private sealed class Visit : IDisposable
    {
        private readonly string _folder;
        private readonly GameServer _server;
        private readonly Clock _clock = Clock.Manual(new DateTimeOffset(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
        private readonly Stage _stage;
        private readonly Window _window;

        public Visit(string folder)
        {
            _folder = folder;
            _server = GameServer.Start(new(Path.Combine(folder, "server")) { Clock = _clock, ContentFolder = Path.GetFullPath("build/content") }).Result;
            _stage = new Stage(_clock);
            _window = FrameRows.Open(_stage);
            ApiSettings.Current = new(_server.Address, "device", "1.4.0", Path.Combine(folder, "client"));
            AddressablesUtil.Connect(Path.Combine(folder, "content"), new Uri(_server.Address + "/content/"));
            CoreRoot.Install(_stage);
            _stage.Scenes.Open(new Node(nameof(SceneType.Home)));
            Task<bool>? start = null;
            _stage.Scheduler.Post(() => start = StartUp());
            Until(() => start?.IsCompleted == true && DiContainer.Get<UserResourceModel>()!.IsFirstSetCalled);
        }

        private static FieldLogicModel Board => DiContainerGame.Get<FieldLogicModel>()!;

        private static IMessageBus Bus => DiContainer.Get<IMessageBus>()!;

        /// <summary>Milliseconds from the wish to the first picture with the board on it.</summary>
        public double Enter()
        {
            _stage.Scenes.Open(new Node(nameof(SceneType.Home)));
            Frame();
            bool isThere = false;
            Action<FieldCreatedMessage> arrive = _ => isThere = true;
            Bus.AddListener(arrive);
            long start = Stopwatch.GetTimestamp();
            _stage.Scheduler.Post(() => SceneLoader.LoadScene(SceneType.MergeGame));
            Until(() => isThere);
            Frame();
            Bus.RemoveListener(arrive);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        public void Fill()
        {
            ElementConfig[] kinds = [.. DiContainer.Get<IConfigsService>()!.GetConfigs()];
            IGameFieldService field = DiContainerGame.Get<IGameFieldService>()!;
            _stage.Scheduler.Post(() =>
            {
                foreach (GridPoint point in Board.CellComponents.Keys.Except(Board.FieldElements.Keys).ToArray())
                    Bus.Fire(new CreateElementMessage { NewElement = field.CreateNewElement(kinds[(point.X * 7 + point.Y) * 4], point, false), ToPoint = point });
            });
        }

        public (double Time, long Bytes) Measure() => FrameRows.Measure(() =>
        {
            foreach (FieldCellComponent cell in Board.CellComponents.Values)
            {
                if (cell.FieldElementPresenter is { State: FieldElementState.Idle } shown)
                    shown.SetState(FieldElementState.Hint);
            }

            Frame();
        });

        public void Dispose()
        {
            _stage.Scenes.CloseAll();
            _window.Dispose();
            DiContainer.Clear();
            _server.DisposeAsync().AsTask().Wait();
            Directory.Delete(_folder, true);
        }

        private static async Task<bool> StartUp()
        {
            await CoreRoot.Instance!.StartUp();
            DiContainer.Get<IAuthManager>()!.SignInAnonymously();
            return true;
        }

        private void Until(Func<bool> condition)
        {
            while (!condition())
            {
                Frame();
                Thread.Yield();
            }
        }

        private void Frame()
        {
            _clock.Advance(1 / 60d);
            _stage.Frame();
            _window.Show();
        }
    }
}
