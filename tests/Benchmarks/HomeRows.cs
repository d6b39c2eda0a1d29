/*
 * Measures what the home screen costs while it is left alone, as a share of one core and as bytes
 * allocated in a frame. Stay starts a RunningGame, brings it home with Enter and hands
 * FrameRows.Measure the playing of one frame. The first and the last row share a single run
 * through a Lazy, while the other two start games of their own. StoreRows begins its visit with
 * the same Enter.
 */
using System.Globalization;
using Solvira.Core;
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.Utils;
using Solvira.Home;

namespace Solvira.Benchmarks;

/// <summary>The home screen while nobody touches it: somebody stands there and breathes.</summary>
internal static class HomeRows
{
    private static readonly Lazy<(double Time, long Bytes)> Stayed = new(static () => Stay(540, 60));

    public static IEnumerable<Row> All =>
    [
        new("home screen left alone at 60 frames a second", "25 % of a core", static () => Share(Stayed.Value.Time, 60)),
        new("home screen left alone at 30 frames a second", "15 % of a core", static () => Share(Stay(540, 30).Time, 30)),
        new("home screen left alone in a window of 1080 x 1920", "25 % of a core", static () => Share(Stay(1080, 60).Time, 60)),
        new("allocated by such a frame: home screen", "0 bytes", static () => $"{Stayed.Value.Bytes} bytes"),
    ];

    /// <summary>
    /// A frame of 4 ms at 60 a second takes 240 ms of each second, which reads "24 %"; the % in the
    /// format does the multiplying by 100.
    /// </summary>
    private static string Share(double frame, int rate) => (frame * rate / 1000).ToString("0 %", CultureInfo.InvariantCulture);

    private static (double Time, long Bytes) Stay(int width, int rate)
    {
        using var game = new RunningGame(width);
        Enter(game);
        return FrameRows.Measure(() => game.Frame(rate));
    }

    /// <summary>Goes to the home screen.</summary>
    public static void Enter(RunningGame game)
    {
        // Somebody who has an errand to do before the story goes on.
        StoryPoint point = StoryPoint.Before("story_01_003") with { Quests = [] };
        game.Stage.Scheduler.Post(() =>
        {
            // The model is filled before the message is fired, so that whoever listens finds the
            // progress in place.
            DiContainer.Get<UserStoryModel>()!.SetCompletedStoryIds(point.Stories, point.Quests);
            DiContainer.Get<IMessageBus>()!.Fire<UserStoryProgressLoadedMessage>();
            game.Stage.Scenes.Open(new Node(nameof(SceneType.Title)));
            SceneLoader.LoadScene(SceneType.Home);
        });
        game.Until(() => game.Stage.Root.GetBelow<Life>() != null);
    }
}
