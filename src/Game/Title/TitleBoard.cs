/*
 * Builds the hanging board with the two halves of the game's name and plays its entrance. Build
 * makes the bird first and gives it both to the TitleBoard component and to the tree, so that
 * Started can move it apart from the board. The pictures come from TitleArt; when it has none for
 * the board, Plank draws one instead.
 */
using Solvira.UI;

namespace Solvira.Title;

/// <summary>The café's board with the game's name. It comes down on its ropes, and then the jackdaw takes its place.</summary>
internal sealed class TitleBoard(Node bird) : Component
{
    private const float Fall = 420;

    private static readonly TextStyle Lettering = Theme.Display with { Size = 152, SmallestSize = 0, Shadow = new(SKColor.Parse("#14201f"), 5, 0) };
    private static readonly SKColor Paint = SKColor.Parse("#fff0cf");

    public static Node Build()
    {
        Node bird = new("Jackdaw", Place.TopLeft(700, 337, 110, 153)) { Still("Title/jackdaw") };
        return new Node("Board", Place.Top(-262, 1110, 777))
        {
            new TitleBoard(bird),
            TitleArt.Find("Title/board") == null ? Plank() : new Node("Painting") { Still("Title/board") },
            Word("SOL", TextAlign.Right, 130, 482),
            Word("VIRA", TextAlign.Left, 528, 970),
            bird,
        };
    }

    protected override void Started()
    {
        Analytics.LogEvent("title_logo_animation_start");
        if (TitleArt.DrawIcon() is { } icon)
            Stage.Platform.ShowIcon(icon);
        // It hangs from above, so it swings around a point there.
        Node.Pivot = new(.5f, 1);
        // The layout from Build is the goal of the movement: the board starts 420 above it and
        // drops back.
        Vector2 place = Node.Position;
        Node.Position = place + new Vector2(0, Fall);
        Node.MoveTo(place, .5f, Ease.OutBack);
        // The squared factor lets the swing die away to exactly 0 at time 1; halfway it is 2.2 ×
        // sin(4.5) × .25, about -.54.
        Node.Change(1.4f, time => Node.Rotation = 2.2f * MathF.Sin(time * 9) * (1 - time) * (1 - time), Ease.Linear);
        Vector2 perch = bird.Position;
        bird.Position = perch + new Vector2(420, 260);
        // The bird waits .55 s, a little longer than the board's fall of .5 s, and lands after 1
        // s, when the stop is logged.
        bird.MoveTo(perch, .45f, Ease.OutCubic).After(.55f).OnComplete(static () => Analytics.LogEvent("title_logo_animation_stop"));
    }

    /// <summary>A plain board on two ropes, as long as nobody has painted one.</summary>
    private static Node Plank() => new("Plank")
    {
        Rope(252), Rope(846),
        new Node("Wood", Place.TopLeft(126, 477, 856, 226)) { new Panel { Color = SKColor.Parse("#2f5f5c"), ColorBelow = SKColor.Parse("#234a4a"), Radius = 8 } },
    };

    private static Node Rope(float left) => new("Rope", Place.TopLeft(left, 0, 8, 480)) { new Panel { Color = SKColor.Parse("#d9a063"), Radius = 4 } };

    private static Picture Still(string key) => new(TitleArt.Find(key)) { Fit = PictureFit.Inside, TakesTouches = false };

    private static Node Word(string word, TextAlign align, float left, float right) =>
        Kit.Text(new Label(word) { Wraps = false }, Lettering, Paint, align).At(Place.TopLeft(left, 484, right - left, 200));
}
