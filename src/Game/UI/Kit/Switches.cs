namespace Solvira.UI;

public static partial class Kit
{
    /// <summary>A line with a switch at its end. All of it takes the finger.</summary>
    public static Node Switch(string name, Toggle toggle, Words words) =>
        Fill(new(name) { toggle, new HorizontalGroup { Spacing = Gap.L } }, [Text(words, Theme.Body with { Size = 38 }).Wide(), SwitchMark(toggle)]).High(112);

    /// <summary>Shows whether a toggle is on.</summary>
    public static Node SwitchMark(Toggle toggle)
    {
        Panel track = new() { Radius = 30 };
        Node knob = new("Knob", Place.Left(6, 48, 48)) { new Panel { Color = Theme.Card, Radius = 24, Shadow = Surfaces.Shade(.3f, 3, 4) } };
        var paint = new SwitchLook(toggle, track, knob);
        toggle.StateChanged += paint.Paint;
        return new("Switch", Place.Middle(108, 60)) { track, paint, knob };
    }

    /// <summary>One of a few: the chosen one is filled.</summary>
    public static Node Choice(string name, Toggle toggle, Words words)
    {
        Panel panel = new() { Radius = 50 };
        Node text = Text(words, Theme.Label, align: TextAlign.Center).High(84);
        var paint = new ToggleLook(toggle, panel, text.Get<Label>()!, (Theme.Calm, Theme.OnDark), (Theme.Well, Theme.Ink));
        toggle.StateChanged += paint.Paint;
        return new(name) { toggle, panel, paint, new HorizontalGroup { Padding = new Padding(18, 8), Align = Align.Middle }, text };
    }

    /// <summary>An index tab on the upper edge of a sheet. The open one is joined to it.</summary>
    public static Node Tab(string name, Toggle toggle, Words words)
    {
        Panel panel = new() { Radius = Corners.Top(30), Texture = Theme.Paper };
        Node text = Text(words, Theme.Label, align: TextAlign.Center);
        (text.Get<Label>()!.Wraps, text.Get<Label>()!.Ellipsis) = (false, true);
        var paint = new ToggleLook(toggle, panel, text.Get<Label>()!, (Theme.Sheet, Theme.Ink), (SKColor.Parse("#d3bd95"), Theme.Ink.Strong(.72f)));
        toggle.StateChanged += paint.Paint;
        Node card = new("Card") { panel, new HorizontalGroup { Padding = new Padding(Gap.S, 6), Align = Align.Middle }, text };
        paint.Rises = card;
        return new(name) { toggle, paint, new VerticalGroup { Align = Align.End }, card };
    }

    /// <summary>A line along which a knob is dragged.</summary>
    public static Node Slider(string name, Slider slider)
    {
        slider.Fill = new("Fill") { new Panel { Color = Theme.Calm, Radius = 7 } };
        slider.Knob = new("Knob", Place.Left(0, 54, 54))
        {
            new Panel { Color = Theme.Card, Radius = 27, Shadow = Surfaces.Shade(.3f, 4, 5) },
            new Node("Dot", Place.Middle(18, 18)) { new Panel { Color = Theme.Calm, Radius = 9 } },
        };
        slider.Knob.Pivot = new(.5f);
        return new Node(name)
        {
            slider,
            new Node("Line", new Place(new(0, .5f), new(1, .5f), new(.5f), Vector2.Zero, new(0, 14))) { new Panel { Color = Theme.Line, Radius = 7 }, slider.Fill },
            slider.Knob,
        }.High(96);
    }
}

/// <summary>Paints something that is chosen or not.</summary>
internal sealed class ToggleLook(Toggle toggle, Panel panel, Label label, (SKColor Ground, SKColor Ink) on, (SKColor Ground, SKColor Ink) off) : Component
{
    /// <summary>The part that stands higher while it is chosen.</summary>
    public Node? Rises { get; set; }

    public void Paint()
    {
        (panel.Color, label.Color) = toggle.IsOn ? on : off;
        if (Rises == null)
            return;
        // It covers the light edge of the sheet below it.
        Rises.Place = Place.Fill(bottom: toggle.IsOn ? -5 : 0);
        Rises.High(toggle.IsOn ? 84 : 72);
    }
}

/// <summary>Moves the knob of a switch to its side.</summary>
internal sealed class SwitchLook(Toggle toggle, Panel track, Node knob) : Component
{
    private static readonly SKColor Resting = SKColor.Parse("#cdb791");

    private Tween? _slide;
    private bool? _shown;

    public void Paint()
    {
        if (_shown == toggle.IsOn)
            return;
        _slide?.Kill();
        Vector2 end = new(toggle.IsOn ? 54 : 6, 0);
        SKColor color = toggle.IsOn ? Theme.Calm : Resting;
        if (_shown == null)
        {
            (knob.Position, track.Color) = (end, color);
        }
        else
        {
            Vector2 start = knob.Position;
            SKColor before = track.Color;
            _slide = Node.Change(.16f, share => (knob.Position, track.Color) = (Vector2.Lerp(start, end, share), before.Mix(color, share)), Ease.OutCubic);
        }

        _shown = toggle.IsOn;
    }
}
