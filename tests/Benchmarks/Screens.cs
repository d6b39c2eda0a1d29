/*
 * Provides three screens to be measured without the game's own content: a dialogue, a full board
 * and a long list. Each static Build returns a tree of nodes to be opened on a stage, with
 * pictures that Art paints once and all screens share. Something moves in each of them at every
 * frame, so that there is always work to do. The dialogue and the list are moved by a component at
 * the root of their tree, which is given the label or the scroll view it drives; the board leaves
 * the motion to its particles.
 */
using Solvira.UI;

namespace Solvira.Benchmarks;

/// <summary>Pictures of the size and detail that the game's own have.</summary>
internal static class Art
{
    /// <summary>
    /// The fixed seeds make the pictures the same in each run, so that results stay comparable.
    /// They are all painted together when the class is first used, which takes time and should not
    /// fall into a measurement.
    /// </summary>
    public static readonly Sprite Room = Paint(1080, 1920, 5, false);
    public static readonly Sprite Person = Paint(900, 1500, 6, true);
    public static readonly Sprite[] Items = [.. Enumerable.Range(0, 12).Select(seed => Paint(128, 128, 20 + seed, true))];

    private static Sprite Paint(int width, int height, int seed, bool cutOut)
    {
        var random = new Random(seed);
        using SKSurface surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Clear(cutOut ? SKColors.Transparent : Theme.Shade);
        // The clip keeps the circles inside a rounded shape and the rest transparent, as with a
        // figure that is cut out. For the person it spans x from 90 to 810 and y from 75 to 1425,
        // with corners of 270.
        if (cutOut)
            surface.Canvas.ClipRoundRect(new SKRoundRect(new SKRect(width * .1f, height * .05f, width * .9f, height * .95f), width * .3f), antialias: true);
        using var paint = new SKPaint { IsAntialias = true };
        // Half transparent circles in changing colours fill the picture with detail. The random
        // numbers are drawn in a fixed order, so another call in between would change the whole
        // picture.
        for (int i = 0; i < 300; i++)
        {
            paint.Color = Theme.Main.Mix(i % 2 == 0 ? Theme.Gold : Theme.Calm, random.NextSingle()).WithAlpha(160);
            surface.Canvas.DrawCircle(random.Next(width), random.Next(height), width * random.NextSingle() * .2f, paint);
        }

        return new Sprite(surface.Snapshot());
    }
}

/// <summary>A person over a full picture, and a line that is typed out, again and again.</summary>
internal sealed class DialogueScreen(Label line) : Component
{
    private static readonly string[] Lines =
    [
        "It was a really <color=#c4583a>strange day</color>. Even after the rain stopped, <b>that alley</b> was empty and the door stood half open.",
        "오늘은 정말 <color=#c4583a>이상한 하루</color>였어요. 비가 그친 뒤에도 <b>그 골목</b>에는 아무도 없었고, 문은 반쯤 열려 있었거든요.",
        "今日は本当に<color=#c4583a>不思議な一日</color>だった。雨が止んだ後も、<b>あの路地</b>には誰もいなくて、扉は半分だけ開いていた。",
    ];

    /// <summary>
    /// Seconds until the next line. It starts at zero, so the first Update already sets a text.
    /// </summary>
    private float _typed;
    private int _next;

    public static Node Build()
    {
        var line = new Label { Style = Theme.Speech, Color = Theme.Ink, VerticalAlign = VerticalAlign.Top };
        var person = new Node("Person", Place.Bottom(-60, 900, 1500)) { new Picture(Art.Person) };
        return new Node("Dialogue")
        {
            new Picture(Art.Room),
            person,
            new Breath(),
            new Node("Box", Place.BottomRow(70, 350, 40, 40))
            {
                new Panel { Color = Theme.Card, Radius = 40, Shadow = new(Theme.Shade.WithAlpha(90), 10, 16) },
                new Node("Line", Place.Fill(56, 56, 56, 30)) { line },
            },
            new DialogueScreen(line),
        };
    }

    protected override void Update()
    {
        _typed -= Stage.Clock.Delta;
        if (_typed <= 0)
        {
            line.Text = Lines[_next++ % Lines.Length];
            _typed = 5;
        }

        // Types 28 characters a second: one second into a line _typed is 4 and 28 are visible.
        // After five seconds it would be 140, more than the lines have, so each stands complete
        // for a while before the next.
        line.VisibleCharacters = (int)((5 - _typed) * 28);
    }

    private sealed class Breath : Component
    {
        /// <summary>
        /// Stretches the person by up to 1.2 % either way, once in about 4.5 seconds (2π / 1.4).
        /// The node is looked up by its name, so it must stay "Person" and lie below the node that
        /// carries this component.
        /// </summary>
        protected override void Update() =>
            Node.Find("Person")!.Scale = new(1, 1 + .012f * MathF.Sin((float)Stage.Clock.Time * 1.4f));
    }
}

/// <summary>A full board on which something bursts all the time.</summary>
internal static class BoardScreen
{
    private const int Columns = 7;
    private const int Rows = 10;
    private const float Cell = 144;

    public static Node Build()
    {
        var board = new Node("Board", Place.Middle(Columns * Cell, Rows * Cell)) { new Panel { Color = Theme.Line, Radius = 28 } };
        for (int i = 0; i < Columns * Rows; i++)
        {
            // Cells run row by row, with a margin of 4 on each side. Number 17 lies in column 3
            // and row 2, so at x = 3 * 144 + 4 = 436 and y = 292, and shows item 17 % 12 = 5.
            board.Add(new Node("Cell", Place.TopLeft(i % Columns * Cell + 4, i / Columns * Cell + 4, Cell - 8, Cell - 8))
            {
                new Panel { Color = Theme.Card, Radius = 16 },
                new Node("Item", Place.Fill(6, 6, 6, 6)) { new Picture(Art.Items[i % Art.Items.Length]) },
            });
        }

        return new Node("Game")
        {
            new Panel { Color = Theme.Shade },
            board,
            new Node("Burst", Place.Middle(0, 0))
            {
                new Particles { Loops = true, StartsInFullSwing = true, Rate = 500, Life = 1, Speed = (200, 900), Gravity = 900, Size = (12, 32), Colors = [Theme.Gold, Theme.Main, Theme.Card] },
            },
        };
    }
}

/// <summary>A long list of rows with pictures, texts in five languages and switches, in constant motion.</summary>
internal sealed class ListScreen(ScrollView view) : Component
{
    private static readonly string[] Texts =
    [
        "<b>에단</b> 계단 고쳤어요. <color=#c4583a>맨날 걸리는 거</color>.", "<b>ゼキ</b> 本日は<color=#4d7b72>どんぐり焙煎</color>です。",
        "<b>Momo</b> I'm being <color=#c4583a>accurate</color> at you.", "<b>艾娜</b> 死不了。你只是<color=#4d7b72>不会休息</color>。", "<b>迪亞哥</b> 先吃，<color=#c4583a>再哭</color>。",
    ];

    public static Node Build()
    {
        // Must be as high as all rows together: 200 steps of 156 make 31,200. A row is 140 high,
        // which leaves a gap of 16.
        var content = new Node("Content", Place.TopRow(0, 200 * 156));
        for (int i = 0; i < 200; i++)
        {
            // Pictures and main texts repeat, but each row has a note of its own, so no two rows
            // are alike.
            content.Add(new Node("Row", Place.TopRow(i * 156, 140))
            {
                new Panel { Color = Theme.Card, Radius = 28 },
                new Node("Icon", Place.Left(16, 108, 108)) { new Picture(Art.Items[i % Art.Items.Length]) },
                new Node("Text", Place.Fill(150, 10, 170, 60)) { new Label(Texts[i % Texts.Length]) { Style = Theme.Body, Color = Theme.Ink } },
                new Node("Note", Place.Fill(150, 80, 170, 12)) { new Label($"#{i + 1} · 12:{i % 60:00}") { Style = Theme.Tiny, Color = Theme.Quiet } },
                new Node("Switch", Place.Right(24, 120, 64)) { new Panel { Color = i % 3 == 0 ? Theme.Calm : Theme.Line, Radius = 32 }, new Toggle() },
            });
        }

        var view = new ScrollView { Content = content };
        return new Node("List")
        {
            new Picture(Art.Room),
            new Panel { Color = Theme.Shade.WithAlpha(170) },
            new Node("Sheet", Place.Middle(1000, 1640))
            {
                new Panel { Color = Theme.Sheet, Radius = 44 },
                new Node("View", Place.Fill(30, 140, 30, 40)) { view, content },
            },
            new ListScreen(view),
        };
    }

    /// <summary>
    /// Moves by a fixed step for each frame and not by time, so each measured frame has the same
    /// distance to scroll, whatever the rate.
    /// </summary>
    protected override void Update() => view.Offset = new(0, view.Offset.Y + 7);
}
