/*
 * Lets one try out pointer events and read them in a running log. Build makes one EventLog and
 * gives it to the things on the table; their Report components turn each event into a line with
 * the thing's name in front. Report also does the dragging, for those things that may move. The
 * button below the table blocks the pointers for a while, and RoundArea and the see-through pane
 * show areas that touches pass by.
 */
namespace Solvira.Gallery;

/// <summary>What mouse and fingers do, as the things under them hear it.</summary>
internal static class PointersPage
{
    public static Node Build()
    {
        var log = new EventLog();
        // The pane comes last and so lies on top, over part of "Hills": from 740, 160 to 940, 320.
        // Touches there should still reach the hills, which is what the pane is for. The cup alone
        // is allowed to move.
        Node table = new("Table", Place.TopRow(0, 760))
        {
            Surfaces.Well(),
            Thing("Cup", Place.TopLeft(60, 60, 260, 260), Samples.Mug, log, moves: true),
            Disc("Round", Place.TopLeft(380, 70, 240, 240), log),
            Thing("Hills", Place.TopLeft(680, 60, 260, 260), Samples.Landscape, log),
            Nest(Place.TopLeft(60, 400, 560, 300), log),
            Pane(Place.TopLeft(740, 160, 220, 260)),
        };
        var block = new Button();
        // Assigned after the button exists, because the callback needs the button itself: Run
        // starts the task and supplies the token that can end it.
        block.Clicked = () => block.Run(end => Block(log, end));
        return Samples.Page("Pointers",
            Kit.Text("Press, hold, drag and drop the cup; use the wheel and several fingers.", color: Theme.Quiet),
            table.High(760),
            Kit.Button("Block", block, "Take no touches for two seconds", Look.Calm, 96),
            Samples.Heading("What they hear"),
            log.Build());
    }

    private static Node Thing(string name, Place place, Sprite picture, EventLog log, bool moves = false) => new(name, place)
    {
        Surfaces.Card(),
        new Node("Picture", Place.Fill(16, 16, 16, 16)) { new Picture(picture) { Fit = PictureFit.Inside } },
        new Report(log, name) { Moves = moves },
    };

    /// <summary>Its corners take no touches: they aren't there.</summary>
    private static Node Disc(string name, Place place, EventLog log) => new(name, place)
    {
        new Panel { Color = Theme.Calm, Radius = 120, TakesTouches = false },
        new RoundArea(),
        Kit.Text(name, Theme.Label, Theme.OnDark, TextAlign.Center),
        new Report(log, name),
    };

    /// <summary>
    /// The outer node has a Report and the inner one just a button for clicks. So a wheel turned
    /// over the inner node is left for the outer one to hear.
    /// </summary>
    private static Node Nest(Place place, EventLog log) => new("Outer", place)
    {
        Surfaces.Card(),
        new Report(log, "Outer"),
        Kit.Text("hears the wheel of what lies in it", Theme.Small, Theme.Quiet).At(Place.TopRow(10, 60, 24, 24)),
        new Node("Inner", Place.Fill(40, 90, 40, 40)) { new Panel { Color = Theme.Gold, Radius = 20 }, Kit.Text("Inner", Theme.Label, align: TextAlign.Center), new Button(() => log.Write("Inner: clicked")) },
    };

    /// <summary>
    /// Neither a Report nor a touchable panel: the pane is there to be seen, not to be hit.
    /// </summary>
    private static Node Pane(Place place) => new("Pane", place)
    {
        new Panel { Color = Theme.Shade.WithAlpha(150), Radius = 24, TakesTouches = false },
        Kit.Text("lets touches through", Theme.Small, Theme.OnDark, TextAlign.Center).At(Place.Fill(16, 120, 16)),
    };

    /// <summary>
    /// The block lasts as long as the using statement, so it is lifted even if the wait ends in an
    /// exception; the closing line is then not written. The first line is logged before the block
    /// begins.
    /// </summary>
    private static async Task Block(EventLog log, CancellationToken end)
    {
        log.Write("Nobody hears anything now");
        using (Stage.Current.Pointers.Block())
            await Wait.RealSeconds(2, end);
        log.Write("All ears again");
    }

    private sealed class RoundArea : Component, IHitArea
    {
        /// <summary>
        /// The point counts from the pivot, so the centre is found from there. With a pivot of 0, 0
        /// and a size of 240 it is 120, 120, and the corner, about 170 away, falls outside the
        /// radius of 120. The radius comes from the width alone, so the node should be square.
        /// </summary>
        public bool Covers(Vector2 local) => Vector2.Distance(local, (new Vector2(.5f) - Node.Pivot) * Node.Size) < Node.Width / 2;
    }

    /// <summary>The last things that were heard, the newest on top.</summary>
    private sealed class EventLog
    {
        private const int Lines = 9;

        /// <summary>
        /// Starts with the same text as the label. That entry counts as one of the nine and is
        /// pushed out by the ninth event.
        /// </summary>
        private readonly List<string> _heard = ["Nothing yet"];
        private readonly Label _label = new("Nothing yet") { VerticalAlign = VerticalAlign.Top };

        /// <summary>
        /// Hands out the log's one label, so it is meant to be called once per log.
        /// </summary>
        public Node Build() => Kit.Card(Kit.Text(_label, Theme.Small)).High(430);

        public void Write(string what)
        {
            _heard.Insert(0, what);
            // One entry is added per call, so removing one is enough to keep the limit.
            if (_heard.Count > Lines)
                _heard.RemoveAt(Lines);
            _label.Text = string.Join('\n', _heard);
        }
    }

    /// <summary>Writes down what it hears.</summary>
    private sealed class Report(EventLog log, string name) : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick, IPointerHold, IPointerWheel, IDraggable
    {
        public bool Moves { get; init; }

        public void PointerEnter(Pointer pointer) => Write("entered");

        public void PointerExit(Pointer pointer) => Write("left");

        public void PointerDown(Pointer pointer) => Write($"pressed by pointer {pointer.Id}");

        public void PointerUp(Pointer pointer) => Write("let go");

        public void PointerClick(Pointer pointer) => Write("clicked");

        public void PointerHold(Pointer pointer) => Write("held");

        /// <summary>
        /// The format has one part for zero and above and one for below, so the direction shows:
        /// 1.5 becomes "+1.5", -2 becomes "-2", and 0 becomes "+0".
        /// </summary>
        public void PointerWheel(Pointer pointer) => Write($"wheel {pointer.Wheel.Y:+0.#;-0.#}");

        public void DragStart(Pointer pointer)
        {
            Write("drag begins");
            if (Moves)
                Lift(true);
        }

        /// <summary>
        /// Adds the pointer's movement instead of taking over its position, so the thing stays held
        /// at the spot where it was grabbed. Nothing is logged here, as a single drag would push
        /// everything else out of the log.
        /// </summary>
        public void Drag(Pointer pointer)
        {
            if (Moves)
                Node.Position += pointer.Delta;
        }

        public void DragEnd(Pointer pointer)
        {
            // Read before Lift(false), while the thing still lets touches through and the pointer
            // can see what lies below it. Over nothing, the name is null and "nothing" is written.
            Write($"dropped on {pointer.Over?.Name ?? "nothing"}");
            if (Moves)
                Lift(false);
        }

        /// <summary>What hangs from the pointer lies above everything, and lets it see what is below.</summary>
        private void Lift(bool lifted)
        {
            Node.MoveToFront();
            // Without this the thing under the pointer would be the dragged one itself, and the
            // drop would name the wrong target.
            Node.LetsTouchesThrough = lifted;
            Node.ScaleTo(lifted ? 1.1f : 1, .15f, Ease.OutBack);
        }

        private void Write(string what) => log.Write($"{name}: {what}");
    }
}
