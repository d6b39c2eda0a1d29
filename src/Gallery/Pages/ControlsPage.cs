/*
 * Builds a page of buttons, choices and sliders that report to one shared label. Build creates
 * that label first and passes it to the section methods, whose callbacks write into it. The
 * sections sit in one column, which the "All" switch turns on and off together. Signs stands apart
 * from this and just shows the symbols in a grid.
 */
namespace Solvira.Gallery;

/// <summary>Buttons, switches and sliders that say what happens to them.</summary>
internal static class ControlsPage
{
    public static Node Build()
    {
        var heard = new Label();
        // Built before the switch, whose callback needs this column. The switch itself stays
        // outside it, or turning it off would leave nothing to turn it on again.
        Node controls = Kit.Column(Gap.L, Buttons(heard), Choices(heard), Volume(heard));
        var all = new Toggle(on => controls.Interactable = on) { IsOn = true };
        // Set after the sections are built, so it replaces whatever their setup may have written.
        heard.Text = "Nothing yet";
        return Samples.Page("Controls",
            Kit.Card(Kit.Text(heard, Theme.Name, Theme.Calm, TextAlign.Center).High(96)),
            Kit.Card(Kit.Switch("All", all, "All of these react")),
            controls,
            Samples.Heading("Signs"),
            Signs());
    }

    private static Node Buttons(Label heard)
    {
        // Shared by Tap and Hold: after two taps, the first count of Hold reads "Counted to 3".
        int clicks = 0;
        var off = new Button(() => heard.Text = "This cannot be") { Interactable = false };
        return Kit.Column(Gap.M,
            Samples.Heading("Buttons"),
            Kit.Evenly(Gap.M,
                Kit.Button("Tap", new Button(() => heard.Text = $"Tapped {++clicks} times"), "Tap me"),
                Kit.Button("Hold", new Button(() => heard.Text = $"Counted to {++clicks}") { RepeatEvery = .08f }, "Hold me", Look.Calm),
                Kit.Button("Off", off, "In progress", Look.Calm)),
            Kit.Row(Gap.M,
                Kit.Disc("Before", new Button(() => heard.Text = "Back"), Sign.Back),
                Kit.Disc("More", new Button(() => heard.Text = "More"), Sign.More, dark: true),
                Kit.Price("Buy", new Button(() => heard.Text = "Bought"), Sign.Coin, "1,200", Look.Calm, 96),
                Kit.Button("Switch", new Button(() => off.Interactable = !off.Interactable), "Switch the third one", Look.Quiet, 96).Wide()));
    }

    private static Node Choices(Label heard)
    {
        var group = new ToggleGroup();
        return Kit.Column(Gap.M,
            Samples.Heading("One of a few"),
            Kit.Evenly(Gap.M, Choice("Morning", true), Choice("Noon", false), Choice("Night", false)));

        Node Choice(string name, bool on)
        {
            var toggle = new Toggle { Group = group, IsOn = on };
            // The toggle that loses the choice writes the label's own text back, so the chosen
            // name survives whichever of the two is told first.
            toggle.Changed = chosen => heard.Text = chosen ? name : heard.Text;
            return Kit.Choice(name, toggle, name);
        }
    }

    private static Node Volume(Label heard) => Kit.Column(0,
        Samples.Heading("Sliders"),
        Kit.Slider("Smooth", new Slider(value => heard.Text = $"{value:P0}") { Value = .3f }),
        Kit.Slider("Steps", new Slider(value => heard.Text = $"Step {value:0}") { Max = 5, WholeNumbers = true, Value = 2 }));

    private static Node Signs()
    {
        Node grid = Kit.Grid(11, Gap.M);
        foreach (Sign sign in Sign.All)
            grid.Add(Kit.Symbol(sign, 56));
        return grid;
    }
}
