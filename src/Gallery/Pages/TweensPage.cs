/*
 * Shows tweens in three ways. At the top, a grid of EaseGraph components is driven by one Player
 * on the page's root, which sets the same time on all of them. Below it, LetterSequence plays a
 * composed sequence on a letter while a head moves along bars that picture its timing. At the
 * bottom, each tile made by Word plays one entry of Words on its own small square when tapped.
 */
namespace Solvira.Gallery;

/// <summary>All eases side by side, a sequence with its time line, and the common changes.</summary>
internal static class TweensPage
{
    /// <summary>
    /// The order forms the grid, five to a row, so that the In, Out and InOut forms of an ease
    /// stand in one column. The last entries of the first column are the odd ones: Flash and a
    /// custom curve.
    /// </summary>
    private static readonly (string Name, Ease Ease)[] Eases =
    [
        ("Linear", Ease.Linear), ("InSine", Ease.InSine), ("InQuad", Ease.InQuad), ("InCubic", Ease.InCubic), ("InBack", Ease.InBack),
        ("Flash", Ease.Flash), ("OutSine", Ease.OutSine), ("OutQuad", Ease.OutQuad), ("OutCubic", Ease.OutCubic), ("OutBack", Ease.OutBack),
        ("A curve", new Curve(new(0, 0, Out: 5), new(.5f, .5f), new(1, 1, 5))),
        ("InOutSine", Ease.InOutSine), ("InOutQuad", Ease.InOutQuad), ("InOutCubic", Ease.InOutCubic), ("InOutBack", Ease.InOutBack),
    ];

    /// <summary>
    /// Each entry gets the node and its panel, as a colour change acts on the panel and the others
    /// on the node. Those with Repeat(2, backAndForth: true) go out and come back, so the thing is
    /// ready for another tap.
    /// </summary>
    private static readonly (string Name, Action<Node, Panel> Play)[] Words =
    [
        ("JumpTo", (node, _) => node.JumpTo(node.Position, 60, .5f, Ease.InOutSine)),
        ("Shake", (node, _) => node.Shake()),
        ("Punch", (node, _) => node.Punch(.3f, .5f)),
        ("FadeTo", (node, _) => node.FadeTo(0, .4f).Repeat(2, backAndForth: true)),
        ("ColorTo", (_, panel) => panel.ColorTo(Theme.Calm, .5f).Repeat(2, backAndForth: true)),
        ("SizeTo", (node, _) => node.SizeTo(new(150, 40), .3f, Ease.InOutBack).Repeat(2, backAndForth: true)),
        ("RotateTo", (node, _) => node.RotateTo(node.Rotation + 90, .6f, Ease.OutBack)),
        ("ScaleTo", (node, _) => node.ScaleTo(.4f, .4f).Repeat(2, backAndForth: true)),
    ];

    public static Node Build()
    {
        Node page = new("Tweens") { new Player() };
        for (int i = 0; i < Eases.Length; i++)
        {
            (string name, Ease ease) = Eases[i];
            // Remainder and quotient give column and row: OutQuad at index 7 is in column 2 and
            // row 1, at X 40 + 2 * 203 = 446 and Y 10 + 222 = 232.
            page.Add(new Node(name, Place.TopLeft(40 + i % 5 * 203, 10 + i / 5 * 222, 188, 208))
            {
                new Panel { Color = Theme.Card, Radius = 20 },
                new Node("Graph", Place.TopLeft(26, 32, 136, 100)) { new EaseGraph(ease) },
                new Node("Name", Place.BottomRow(6, 40)) { new Label(name) { Style = Theme.Tiny, Color = Theme.Ink, Align = TextAlign.Center } },
            });
        }

        page.Add(new Node("Letter", Place.TopRow(700, 520, 40, 40)) { new LetterSequence() });
        page.Add(Samples.Note("Tap one", Place.TopRow(1240, 60, 40, 40)));
        for (int i = 0; i < Words.Length; i++)
            page.Add(Word(i));
        return page;
    }

    private static Node Word(int index)
    {
        (string name, Action<Node, Panel> play) = Words[index];
        var panel = new Panel { Color = Theme.Main, Radius = 16 };
        var thing = new Node("Thing", Place.Middle(72, 72, 0, 22)) { panel };
        // Four tiles to a row: index 5 is in column 1 and row 1, at X 294 and Y 1520.
        return new Node(name, Place.TopLeft(40 + index % 4 * 254, 1310 + index / 4 * 210, 238, 194))
        {
            new Panel { Color = Theme.Card, Radius = 20 },
            thing,
            new Node("Name", Place.BottomRow(8, 40)) { new Label(name) { Style = Theme.Tiny, Color = Theme.Ink, Align = TextAlign.Center } },
            new Button(() =>
            {
                // Brings a running change to its end first, because the new one starts from the
                // current values. RotateTo adds 90 to the rotation it finds: a tap at 45 degrees
                // would otherwise aim at 135 and leave the square askew.
                thing.KillTweens(complete: true);
                play(thing, panel);
            }),
        };
    }

    /// <summary>Sends all graphs through the same two seconds, again and again.</summary>
    private sealed class Player : Component
    {
        protected override void Started()
        {
            // Collected once, so the graphs must already be below this node when it starts; Build
            // adds them all before it returns the page.
            List<EaseGraph> graphs = Node.GetAll<EaseGraph>();
            // Time itself runs evenly from 0 to 1 in 1.6 seconds, and each graph applies its own
            // ease to it. The wait of .4 holds the end state and completes the two seconds.
            new Sequence()
                .Append(Node.Change(1.6f, time => graphs.ForEach(graph => graph.Time = time), Ease.Linear))
                .Wait(.4f)
                .Repeat();
        }
    }

    /// <summary>Draws the way against the time, and a bead that rises as a tweened thing would.</summary>
    private sealed class EaseGraph(Ease ease) : Component
    {
        private const int Steps = 40;

        /// <summary>
        /// One point more than there are steps, so that both ends are included. The array is filled
        /// again in each drawing instead of being allocated.
        /// </summary>
        private readonly SKPoint[] _line = new SKPoint[Steps + 1];

        /// <summary>
        /// Share of the way in time, from 0 to 1. Setting it asks for a new drawing, without which
        /// the beads would stand still.
        /// </summary>
        public float Time
        {
            get;
            set
            {
                field = value;
                Invalidate();
            }
        }

        protected override void Draw(Painter painter)
        {
            (float width, float height) = (painter.Size.X - 24, painter.Size.Y);
            for (int i = 0; i <= Steps; i++)
                _line[i] = new(width * i / Steps, height * (1 - ease.At((float)i / Steps)));
            painter.Canvas.DrawLine(0, 0, width + 24, 0, painter.Stroke(Theme.Well, 3));
            painter.Canvas.DrawLine(0, height, width + 24, height, painter.Stroke(Theme.Well, 3));
            painter.Canvas.DrawPoints(SKPointMode.Polygon, _line, painter.Stroke(Theme.Line, 5));
            float y = height * (1 - ease.At(Time));
            // The small bead follows the curve, while the large one keeps its X and shows the
            // height alone, as the eased movement looks.
            painter.Canvas.DrawCircle(width * Time, y, 7, painter.Fill(Theme.Calm));
            painter.Canvas.DrawCircle(width + 24, y, 12, painter.Fill(Theme.Main));
        }
    }

    /// <summary>A letter that is written, folded and thrown, and the time line that says so.</summary>
    private sealed class LetterSequence : Component
    {
        /// <summary>
        /// Start and end in seconds, written by hand to match the sequence in Play. A change to a
        /// duration or wait there must be repeated here, and also in the 2.8 seconds used for the
        /// scale and the head.
        /// </summary>
        private readonly (string Name, float Start, float End, SKColor Color)[] _parts =
        [
            ("ScaleTo", 0, .4f, Theme.Gold), ("JumpTo", .6f, 1.6f, Theme.Main), ("RotateTo", .6f, 1.6f, Theme.Calm), ("Punch", 1.8f, 2.2f, Theme.Gold), ("FadeTo", 2.4f, 2.8f, Theme.Quiet),
        ];

        private readonly Node _letter = new("Letter", Place.At(new(0, 1), 150, 104, 130, -200))
        {
            new Panel { Color = Theme.Card, Radius = 10, Shadow = new(Theme.Shade.WithAlpha(60), 5, 8) },
            new Node("Flap", Place.Fill(8, 8, 8, 30)) { new Shape("M0 0 L50 34 L100 0") { Pen = 4, Color = Theme.Main } },
        };

        private readonly Node _head = new("Head", Place.BottomLeft(0, 0, 6, 122)) { new Panel { Color = Theme.Ink, Radius = 3 } };
        private readonly Label _said = new() { Style = Theme.Small, Color = Theme.Quiet, Align = TextAlign.Right };
        private Tween? _sequence;

        protected override void Created()
        {
            // Scaling and turning should happen around the middle of the letter. This comes before
            // Play, which sets the position for this pivot.
            _letter.Pivot = new(.5f);
            Node.Add(new Node("Ground") { new Panel { Color = Theme.Well, Radius = 28 } });
            // Width of one second on the time line, about 343. JumpTo, from .6 to 1.6, thus starts
            // at 20 + .6 * 343, or about 226, and is 343 wide.
            float unit = 960 / 2.8f;
            for (int i = 0; i < _parts.Length; i++)
            {
                (string name, float start, float end, SKColor color) = _parts[i];
                // RotateTo, at index 2, runs at the same time as JumpTo, so its bar is raised by
                // 60 to keep both visible.
                Node.Add(new Node(name, Place.BottomLeft(20 + start * unit, 20 + (i == 2 ? 60 : 0), (end - start) * unit, 50))
                {
                    new Panel { Color = color, Radius = 12 },
                    new Label(name) { Style = Theme.Tiny, Color = Theme.OnDark, Align = TextAlign.Center },
                });
            }

            Node.Add(_head);
            Node.Add(_letter);
            Node.Add(new Node("Said", Place.BottomRow(150, 76, 660, 30)) { _said });
            Node.Add(Samples.Button("Play", Place.At(new(0, 0), 180, 76, 20, 150), Play, Look.Main));
            Node.Add(Samples.Button("Kill", Place.At(new(0, 0), 180, 76, 220, 150), () => _sequence?.Kill()));
            Node.Add(Samples.Button("Complete", Place.At(new(0, 0), 220, 76, 420, 150), () => _sequence?.Kill(complete: true)));
            Play();
        }

        private void Play()
        {
            // Ends the old run before anything is reset, as its OnEnd handler writes to the label
            // and reads _sequence, which must still hold the run that is ending.
            _sequence?.Kill();
            (_letter.Position, _letter.Scale, _letter.Rotation, _letter.Alpha) = (new(130, -200), Vector2.Zero, 0, 1);
            _said.Text = "";
            // Append and Wait follow one another, Join runs beside the last Append, and Insert(0)
            // starts the head with the whole. The parts add up to .4 + .2 + 1 + .2 + .4 + .2 + .4
            // = 2.8 seconds, the time the head takes.
            _sequence = new Sequence()
                .Append(_letter.ScaleTo(1, .4f, Ease.OutBack))
                .Wait(.2f)
                .Call(() => _said.Text = "Off it goes")
                .Append(_letter.JumpTo(new(860, -200), 100, 1, Ease.InOutSine))
                .Join(_letter.RotateTo(-360, 1, Ease.InOutSine))
                .Wait(.2f)
                .Call(() => _said.Text = "Delivered")
                .Append(_letter.Punch(.2f, .4f))
                .Wait(.2f)
                .Append(_letter.FadeTo(0, .4f))
                .Insert(0, _head.MoveTo(new(980, 14), 2.8f, Ease.Linear))
                .OnStart(() => _head.Position = new(20, 14))
                .OnEnd(() => _said.Text = _sequence is { IsComplete: true } ? "Complete" : "Killed");
        }
    }
}
