/*
 * Measures how fast the merge board opens and what a frame costs once every cell is busy. One Play
 * serves all three rows: it enters the board several times in the same game, stays on it after the
 * last visit, unlocks the parcels, fills the empty cells and then measures frames. The order
 * matters, since Fill only sees the cells that are empty when its posted work runs. Work on the
 * board is posted to the scheduler and takes effect only when a frame is played.
 */
using System.Diagnostics;
using System.Globalization;
using Solvira.Core;
using Solvira.Core.Utils;
using Tavrel.Core.FieldElements;
using Tavrel.Core.Services;
using Tavrel.Game;
using Tavrel.Game.Field;
using Tavrel.Game.Field.RegionLocks;
using Tavrel.Game.Messages;

namespace Solvira.Benchmarks;

/// <summary>The merge board of the game itself, with its server and its pictures.</summary>
internal static class MergeRows
{
    private const int Visits = 5;

    /// <summary>
    /// Runs once, on the first row asked for. A failure is kept too, so the other rows then fail
    /// with the same exception instead of playing again.
    /// </summary>
    private static readonly Lazy<(double Enter, double Frame, long Bytes)> Played = new(Play);

    private static FieldLogicModel Board => DiContainerGame.Get<FieldLogicModel>()!;

    private static IMessageBus Bus => DiContainer.Get<IMessageBus>()!;

    public static IEnumerable<Row> All =>
    [
        new("entering the merge board", "500 ms", static () => $"{Played.Value.Enter:0} ms"),
        new("mean frame: merge board, all 70 items moving", "2 ms", static () => Played.Value.Frame.ToString("0.00 ms", CultureInfo.InvariantCulture)),
        new("allocated by such a frame: merge board", "0 bytes", static () => $"{Played.Value.Bytes} bytes"),
    ];

    private static (double Enter, double Frame, long Bytes) Play()
    {
        using var game = new RunningGame();
        // The median of the visits: of five sorted times, the one at index 2, so a single slow
        // visit does not decide the result.
        double enter = Enumerable.Range(0, Visits).Select(_ => Enter(game)).Order().ElementAt(Visits / 2);
        // Nothing lies hidden below the parcels.
        foreach (RegionLockBase parcel in game.Stage.Root.GetAll<RegionLockBase>())
            game.Do(parcel.UnlockRegion);
        Fill(game.Stage);
        (double frame, long bytes) = FrameRows.Measure(() =>
        {
            // An item that has come to rest is set moving again before each frame; those still in
            // motion are left as they are.
            foreach (FieldCellComponent cell in Board.CellComponents.Values)
            {
                if (cell.FieldElementPresenter is { State: FieldElementState.Idle } shown)
                    shown.SetState(FieldElementState.Hint);
            }

            game.Frame();
        });
        return (enter, frame, bytes);
    }

    /// <summary>Milliseconds from the wish to the first picture with the board on it.</summary>
    private static double Enter(RunningGame game)
    {
        // An empty node takes the place of the board, so that each visit begins from outside it.
        game.Stage.Scenes.Open(new Node(nameof(SceneType.Home)));
        game.Frame();
        bool isThere = false;
        // Kept in a variable because RemoveListener needs the same delegate that was added;
        // otherwise each visit would leave a listener behind.
        Action<FieldCreatedMessage> arrive = _ => isThere = true;
        Bus.AddListener(arrive);
        long start = Stopwatch.GetTimestamp();
        game.Stage.Scheduler.Post(() => SceneLoader.LoadScene(SceneType.MergeGame));
        game.Until(() => isThere);
        game.Frame();
        Bus.RemoveListener(arrive);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private static void Fill(Stage stage)
    {
        ElementConfig[] kinds = [.. DiContainer.Get<IConfigsService>()!.GetConfigs()];
        IGameFieldService field = DiContainerGame.Get<IGameFieldService>()!;
        stage.Scheduler.Post(() =>
        {
            // ToArray settles which points are empty before the first element is created. The kind
            // follows from the place: point (2, 3) takes index (2 * 7 + 3) * 4 = 68, so there must
            // be more configs than the highest index.
            foreach (GridPoint point in Board.CellComponents.Keys.Except(Board.FieldElements.Keys).ToArray())
                Bus.Fire(new CreateElementMessage { NewElement = field.CreateNewElement(kinds[(point.X * 7 + point.Y) * 4], point, false), ToPoint = point });
        });
    }
}
