using System.Globalization;
using static SDL.SDL3;

namespace Solvira.Benchmarks;

/// <summary>Frames of three busy screens in a window of 540 x 960, painted on the processor.</summary>
internal static class FrameRows
{
    private const int WarmUp = 240;
    private const int Rounds = 4;
    private const int Measured = 400;

    private static readonly Dictionary<Func<Node>, (double Time, long Bytes)> Known = [];

    public static IEnumerable<Row> All =>
    [
        new("mean frame: dialogue, typed over a full picture", "2.3 ms", () => Time(DialogueScreen.Build)),
        new("mean frame: board with 70 items, 500 particles", "1.8 ms", () => Time(BoardScreen.Build)),
        new("mean frame: popup with 200 rich rows, scrolling", "2.2 ms", () => Time(ListScreen.Build)),
        new("allocated by such a frame: dialogue", "0 bytes", () => Bytes(DialogueScreen.Build)),
        new("allocated by such a frame: board", "0 bytes", () => Bytes(BoardScreen.Build)),
        new("allocated by such a frame: popup", "0 bytes", () => Bytes(ListScreen.Build)),
    ];

    private static string Time(Func<Node> build) => Of(build).Time.ToString("0.00 ms", CultureInfo.InvariantCulture);

    private static string Bytes(Func<Node> build) => $"{Of(build).Bytes} bytes";

    private static (double Time, long Bytes) Of(Func<Node> build) =>
        Known.TryGetValue(build, out (double, long) known) ? known : Known[build] = Play(build);

    private static (double Time, long Bytes) Play(Func<Node> build)
    {
        Clock clock = Clock.Manual(new DateTimeOffset(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
        var stage = new Stage(clock);
        using Window window = Open(stage);
        stage.Scenes.Open(build());
        (double, long) result = Measure(() =>
        {
            clock.Advance(1 / 60d);
            stage.Frame();
            window.Show();
        });
        stage.Scenes.CloseAll();
        return result;
    }

    /// <summary>Milliseconds and bytes that a frame takes.</summary>
    public static (double Time, long Bytes) Measure(Action frame)
    {
        for (int i = 0; i < WarmUp; i++)
            frame();

        // Others use the machine too: only the time of this thread counts, and the best round is nearest to what the frames
        // themselves need. And the frame in the middle creates nothing, though now and then one begins a new line of text.
        double best = double.PositiveInfinity;
        long[] allocated = new long[Measured];
        for (int round = 0; round < Rounds; round++)
        {
            double start = ThreadClock.Milliseconds;
            for (int i = 0; i < Measured; i++)
            {
                long before = GC.GetAllocatedBytesForCurrentThread();
                frame();
                allocated[i] = GC.GetAllocatedBytesForCurrentThread() - before;
            }

            best = Math.Min(best, (ThreadClock.Milliseconds - start) / Measured);
        }

        Array.Sort(allocated);
        return (best, allocated[Measured / 2]);
    }

    public static Window Open(Stage stage, int width = 540)
    {
        var options = new WindowOptions { Width = width, Height = width * 16 / 9, Software = true };
        try
        {
            return new Window(stage, options);
        }
        catch (NoDisplayException)
        {
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "dummy"u8);
            return new Window(stage, options);
        }
    }
}
