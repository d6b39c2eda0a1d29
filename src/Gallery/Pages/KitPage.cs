/*
 * Lays out samples of the game's ready-made controls in one vertical column: list states, buttons,
 * tabs, switches, gauges, tiles and type. Build calls one helper for each section and does the
 * four plain buttons itself. The smaller helpers, Frame, Badge, Switch and Tile, wrap single
 * samples so that their sections need to name only what differs. Nothing is kept between calls,
 * and most controls have no callback, so they show their looks without doing anything.
 */
namespace Solvira.Gallery;

/// <summary>Every look of the game's own controls, tiles and lists, and its type.</summary>
internal static class KitPage
{
    public static Node Build() => new("Kit")
    {
        new VerticalGroup { Padding = Gap.L, Spacing = 34 },
        Lists(),
        Kit.Evenly(Gap.S,
            Kit.Button("Main", new Button(), "Next step"),
            Kit.Button("Calm", new Button(), "In a list", Look.Calm),
            Kit.Button("Quiet", new Button(), "Way out", Look.Quiet),
            Kit.Button("Off", new Button { Interactable = false }, "Not yet")),
        Tabs(),
        Switches(),
        Tiles(),
        Type(),
    };

    /// <summary>
    /// Three states of a list side by side: still loading, empty, and failed with a way to try
    /// again. The last two are both made by Kit.Empty and differ in text and button.
    /// </summary>
    private static Node Lists() => Kit.Evenly(Gap.M,
        Frame(Kit.Loading().At(Place.Fill(20, 20, 20, 20))),
        Frame(Kit.Empty(new Picture(Samples.Mug), "Nothing here yet. Give somebody a gift.", Kit.Button("Gifts", new Button(), "Gifts", Look.Quiet, 104))),
        Frame(Kit.Empty(new Picture(Samples.Mug), "The other bank isn't answering.", Kit.Button("Again", new Button(), "Try again", Look.Calm, 104))));

    private static Node Frame(Node content)
    {
        // Changes the node it is given. The flexible height lets the content take the room that
        // the frame's fixed height of 560 leaves.
        content.Add(new LayoutElement { FlexibleHeight = 1 });
        return new Node("Frame") { new Panel { Color = Theme.Well.WithAlpha(140), Radius = 28 }, new VerticalGroup(), content }.High(560);
    }

    private static Node Tabs()
    {
        // The three toggles have to name this same group to exclude one another; "Open" starts as
        // the chosen one.
        var group = new ToggleGroup();
        // Made apart from the other two, since a badge still has to be hung on it.
        Node fresh = Kit.Tab("New", new Toggle { Group = group }, "New");
        fresh.Add(Kit.Badge());
        // The edge is a child of the same node as the tabs, so it is marked as ignored. Otherwise
        // the horizontal group would give it a slot of its own, and its place along the bottom
        // wouldn't hold.
        return new("Tabs")
        {
            group,
            new HorizontalGroup { Spacing = 70 },
            Kit.Evenly(10, Kit.Tab("Open", new Toggle { Group = group, IsOn = true }, "Open"), Kit.Tab("Closed", new Toggle { Group = group }, "Closed"), fresh).Wide(),
            new Node("Badges", Place.Middle(240, 1)) { Badge(40, null), Badge(120, "3"), Badge(210, "12") },
            new Node("Edge", Place.BottomRow(-4, 6)) { new LayoutElement { Ignored = true }, new Panel { Color = Theme.Line } },
        };
    }

    /// <summary>
    /// The holder is a mere point of 1 by 1 that fixes where the badge hangs. A null count gives a
    /// badge without a number.
    /// </summary>
    private static Node Badge(float x, Words? count) => new("Badge", Place.Left(x, 1, 1, 16)) { Kit.Badge(count) };

    private static Node Switches() => new("Switches")
    {
        new HorizontalGroup { Spacing = Gap.L },
        Switch("Hints", true),
        Switch("Bubbles", false),
        Kit.Slider("Music", new Slider { Value = .6f }).Wide(),
        new Node("Half", Place.Middle(150, 22)) { Kit.Progress(new Gauge { Value = .45f }) },
        new Node("Full", Place.Middle(150, 22)) { Kit.Progress(new Gauge { Value = 1 }) },
    };

    /// <summary>
    /// The toggle goes both into the node and to SwitchMark. With two separate toggles, the mark
    /// wouldn't show the state of the one being pressed.
    /// </summary>
    private static Node Switch(string name, bool on)
    {
        var toggle = new Toggle { IsOn = on };
        return new(name, Place.Middle(108, 96)) { toggle, Kit.SwitchMark(toggle) };
    }

    private static Node Tiles() => Kit.Evenly(Gap.M,
        Tile(Standing.Chosen, "Chosen"), Tile(Standing.Locked, "Locked"), Tile(Standing.Claimable, "Claimable"), Tile(Standing.UsedUp, "Used up"));

    private static Node Tile(Standing standing, string name)
    {
        // Made first because it is needed twice: as a child of the tile, and as the thing that
        // StandingMark acts on.
        Node thing = new("Thing", Place.Fill(30, 30, 30, 30)) { new Picture(Samples.Mug) { Fit = PictureFit.Inside } };
        return Kit.Column(Gap.S,
            new Node("Tile") { Surfaces.Card(), new StandingMark { Standing = standing, Thing = thing }, thing }.High(266),
            Kit.Text(name, Theme.Label, Theme.Quiet, TextAlign.Center));
    }

    /// <summary>
    /// The sizes in these texts are typed by hand and not read from Theme, so a changed style needs
    /// its number changed here too.
    /// </summary>
    private static Node Type() => Kit.Grid(2, Gap.S,
        Kit.Text("Display 76", Theme.Display), Kit.Text("Speech 50", Theme.Speech),
        Kit.Text("Title 52", Theme.Title), Kit.Text("Body 36", Theme.Body),
        Kit.Text("Name 40", Theme.Name), Kit.Text("Label 32", Theme.Label),
        Kit.Text("Letter 48", Theme.Letter), Kit.Text("Tiny 28", Theme.Tiny));
}
