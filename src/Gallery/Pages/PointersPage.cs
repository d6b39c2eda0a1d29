namespace Solvira.Gallery;

/// <summary>What a pointer does, as the things under it hear it.</summary>
internal static class PointersPage
{
    public static Node Build()
    {
        var log = new Label("Touch the cards.") { Style = Theme.Body, Color = Theme.Ink, VerticalAlign = VerticalAlign.Top };
        var page = new Node("Pointers")
        {
            Samples.Note("Press, hold, drag and let go", Place.TopRow(20, 60, 40, 40)),
            Card("Dragged", Place.TopLeft(60, 120, 300, 260), Theme.Main, new Report(log, "Dragged") { Moves = true }),
            Card("Round", Place.TopLeft(390, 120, 260, 260), Theme.Calm, new Report(log, "Round"), 130),
            Card("Behind", Place.TopLeft(700, 120, 320, 260), Theme.Gold, new Report(log, "Behind")),
            new Node("Log", Place.TopRow(460, 1100, 60, 60)) { log },
        };
        Node glass = page.With(new Node("Glass", Place.TopLeft(760, 180, 320, 260)) { new Panel { Color = Theme.Ink.WithAlpha(70), Radius = 28 } });
        glass.LetsTouchesThrough = true;
        glass.Add(Samples.Note("lets touches\nthrough", Place.Fill(20, 0, 20)));
        return page;
    }

    private static Node Card(string name, Place place, SKColor color, Report report, float radius = 28) => new(name, place)
    {
        new Panel { Color = color, Radius = radius },
        new Node("Name") { new Label(name) { Style = Theme.Label, Color = Theme.Card, Align = TextAlign.Center } },
        report,
    };

    /// <summary>Writes down what it hears, the newest on top.</summary>
    private sealed class Report(Label log, string name) : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick, IPointerHold, IPointerWheel, IDraggable
    {
        public bool Moves { get; init; }

        public void PointerEnter(Pointer pointer) => Write("entered");

        public void PointerExit(Pointer pointer) => Write("left");

        public void PointerDown(Pointer pointer) => Write("pressed");

        public void PointerUp(Pointer pointer) => Write("let go");

        public void PointerClick(Pointer pointer) => Write("clicked");

        public void PointerHold(Pointer pointer) => Write("held");

        public void PointerWheel(Pointer pointer) => Write($"wheel {pointer.Wheel.Y:+0.#;-0.#}");

        public void DragStart(Pointer pointer) => Write("drag begins");

        public void Drag(Pointer pointer)
        {
            if (Moves)
                Node.Position += pointer.Delta;
        }

        public void DragEnd(Pointer pointer) => Write($"dropped over {pointer.Over?.Name ?? "nothing"}");

        private void Write(string what) => log.Text = string.Join('\n', log.Text.Split('\n').Prepend($"{name}: {what}").Take(20));
    }
}
