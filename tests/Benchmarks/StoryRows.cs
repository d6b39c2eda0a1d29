/*
 * Measures how a story scene opens, how soon a tap brings the next line and how much memory the
 * scene adds. The parameterless Play runs two scenes in one game, and the other Play goes through
 * a single scene by tapping like a reader until its window closes. The time to open comes from the
 * first scene, the memory from the second, and the frames are the worse of both. All rows share
 * this one run.
 */
using System.Diagnostics;
using Solvira.Core;
using Solvira.Core.Story;
using Solvira.Core.Utils;
using Solvira.Home.Story;
using Solvira.UI.Audio;
using Solvira.UI.Windows;

namespace Solvira.Benchmarks;

/// <summary>Scenes of the story that the player has on the device and sees for the first time.</summary>
internal static class StoryRows
{
    private static readonly Lazy<(double Opening, int Frames, double Megabytes)> Played = new(Play);

    public static IEnumerable<Row> All =>
    [
        new("a story scene opens", "300 ms", static () => $"{Played.Value.Opening:0} ms"),
        new("frames until the next line, at most", "1", static () => $"{Played.Value.Frames}"),
        new("memory that a story scene adds until its last line", "60 MB", static () => $"{Played.Value.Megabytes:0} MB"),
    ];

    private static IStoryManager Stories => DiContainer.Get<IStoryManager>()!;

    private static bool IsOpen => DiContainer.Get<IWindowSystem>()!.IsWindowOpened<StoryPresenter>();

    private static double Memory
    {
        get
        {
            // Collects first, so that garbage does not count as growth. The process is asked for
            // anew each time because a Process object keeps the values it has once read.
            GC.Collect();
            using var process = Process.GetCurrentProcess();
            return process.WorkingSet64 / 1e6;
        }
    }

    private static (double Opening, int Frames, double Megabytes) Play()
    {
        using var game = new RunningGame();
        // Sound has begun with the title.
        game.Stage.Scheduler.Post(static () => AudioManager.Instance!.PlaySfxSound(SfxSoundType.ButtonClick));
        game.Play(1);
        // The first scene also brings the game's own code into memory.
        (double opening, int frames, _) = Play(game, "story_01_007");
        game.Play(30);
        (_, int later, double megabytes) = Play(game, "story_01_003");
        return (opening, Math.Max(frames, later), megabytes);
    }

    private static (double Opening, int Frames, double Megabytes) Play(RunningGame game, string id)
    {
        StoryConfig scene = null!;
        game.Do(async () =>
        {
            scene = (await Stories.GetStoryConfig(id))!;
            // Everything the scene shows is fetched before the clock and the first look at memory,
            // so the download counts in neither.
            await AddressablesUtil.DownloadAssets(
            [
                "home-prefabs", id + "-en", .. scene.GetAllBackgroundImageKeys(), .. scene.GetAllPopupImageKeys(), .. scene.GetAllSpeakingCharacterImageKeys(),
            ]);
        });
        // The peak starts at the same value, so the difference cannot fall below zero.
        double before = Memory, most = before;
        long start = Stopwatch.GetTimestamp();
        game.Stage.Scheduler.Post(() => Stories.StartStory(new([scene]), "replay").Forget());
        game.Until(() => game.Stage.Root.Find("DialogueBox") is { ActiveInTree: true });
        game.Frame();
        double opening = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        Node box = game.Stage.Root.Find("DialogueBox")!;
        int frames = 0;
        while (IsOpen)
        {
            // One tap completes a line, the next goes on: three seconds for a quick reader.
            game.Play(1.5);
            // Memory is looked at once for each tap, and the highest value is kept.
            most = Math.Max(most, Memory);
            // Read before the tap: an active hint means that the line is finished and this tap
            // goes on to the next. A tap that merely completes a line is not counted.
            bool goesOn = box.Find("Hint")!.Active;
            game.Stage.Scheduler.Post(() => game.Stage.Root.Find("NextButton")?.Get<Button>()?.Click());
            // The mark of a finished line goes with it.
            for (int i = 1; goesOn && IsOpen && (i == 1 || box.Find("Hint")!.Active); i++)
            {
                // The posted tap takes effect in the first of these frames. If the hint is gone
                // after it, the count is 1; if it is still there, another frame is played and the
                // count becomes 2. The loop also ends when the tap has closed the scene.
                game.Frame();
                frames = Math.Max(frames, i);
            }
        }

        return (opening, frames, most - before);
    }
}
