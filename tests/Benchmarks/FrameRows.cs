using System.Diagnostics;
using System.Globalization;

namespace Solvira.Benchmarks;

/// <summary>Frames of three busy screens, painted on the processor as in a window of 540 x 960.</summary>
internal static class FrameRows
{
    private const int WarmUp = 240;
    private const int Measured = 1200;

    private static readonly Dictionary<string, (double Time, long Bytes)> Known = [];

    public static IEnumerable<Row> All =>
    [
        new("mean frame: dialogue, typed over a full picture", "2.3 ms", () => Time("dialogue", DialogueScreen.Build)),
        new("mean frame: board with 70 items, 500 particles", "1.8 ms", () => Time("board", BoardScreen.Build)),
        new("mean frame: popup with 200 rich rows, scrolling", "2.2 ms", () => Time("popup", ListScreen.Build)),
        new("allocated by such a frame: dialogue", "0 bytes", () => Bytes("dialogue", DialogueScreen.Build)),
        new("allocated by such a frame: board", "0 bytes", () => Bytes("board", BoardScreen.Build)),
        new("allocated by such a frame: popup", "0 bytes", () => Bytes("popup", ListScreen.Build)),
    ];

    private static string Time(string name, Func<Node> build) =>
        Of(name, build).Time.ToString("0.00 ms", CultureInfo.InvariantCulture);

    private static string Bytes(string name, Func<Node> build) => $"{Of(name, build).Bytes} bytes";

    private static (double Time, long Bytes) Of(string name, Func<Node> build) =>
        Known.TryGetValue(name, out (double, long) known) ? known : Known[name] = Play(build);

    private static (double Time, long Bytes) Play(Func<Node> build)
    {
        Clock clock = Clock.Manual(new DateTimeOffset(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
        var stage = new Stage(clock);
        stage.Scenes.Open(build());
        using var surface = SKSurface.Create(new SKImageInfo(540, 960, SKColorType.Bgra8888, SKAlphaType.Opaque));
        surface.Canvas.Scale(.5f);
        for (int i = 0; i < WarmUp; i++)
            Frame();

        // The frame in the middle creates nothing, though now and then one begins a new line of text.
        long[] allocated = new long[Measured];
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Measured; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Frame();
            allocated[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }

        watch.Stop();
        stage.Scenes.CloseAll();
        Array.Sort(allocated);
        return (watch.Elapsed.TotalMilliseconds / Measured, allocated[Measured / 2]);

        void Frame()
        {
            clock.Advance(1 / 60d);
            stage.Frame();
            stage.Draw(surface.Canvas);
        }
    }
}
