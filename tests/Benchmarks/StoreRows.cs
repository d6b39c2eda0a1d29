/*
 * Measures the way from home into the store and the slowest frame while its shelves scroll. Both
 * rows read from one visit, which runs in a single RunningGame that HomeRows.Enter has brought
 * home. The pauses between the steps let the screen settle, so that one measurement does not run
 * into the next.
 */
using System.Diagnostics;
using Solvira.Core;
using Solvira.Core.Messages.Store;
using Solvira.Core.Utils;

namespace Solvira.Benchmarks;

/// <summary>The store, from the tap that leads there until its shelves are full, and while somebody scrolls through them.</summary>
internal static class StoreRows
{
    private const int Frames = 240;

    private static readonly Lazy<(double Opened, double Frame)> Visit = new(Enter);

    public static IEnumerable<Row> All =>
    [
        new("the store opens", "500 ms", static () => $"{Visit.Value.Opened:0} ms"),
        new("longest frame while the store scrolls", "16 ms", static () => $"{Visit.Value.Frame:0.0} ms"),
    ];

    private static (double Opened, double Frame) Enter()
    {
        using var game = new RunningGame();
        HomeRows.Enter(game);
        game.Play(2);
        bool isFull = false;
        // Listens before the scene is asked for, so the message cannot be missed. The frame after
        // it is counted as well, since only then are the full shelves drawn.
        DiContainer.Get<IMessageBus>()!.AddListener<StoreDataLoaded>(_ => isFull = true);
        long start = Stopwatch.GetTimestamp();
        game.Stage.Scheduler.Post(static () => SceneLoader.LoadScene(SceneType.Store));
        game.Until(() => isFull);
        game.Frame();
        double opened = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        game.Play(2);
        ScrollView shelves = game.Stage.Root.Find("Store/StoreItemTabPage")!.Get<ScrollView>()!;
        double longest = 0;
        for (int i = 0; i < Frames; i++)
        {
            // Goes from 1 down to 1/240, with 0.5 at frame 120. The cast is needed, as a division
            // of whole numbers would give 0 each time.
            shelves.NormalizedPosition = new(0, 1 - (float)i / Frames);
            double begin = ThreadClock.Milliseconds;
            game.Frame();
            longest = Math.Max(longest, ThreadClock.Milliseconds - begin);
        }

        return (opened, longest);
    }
}
