/*
 * Builds whole sample windows as node trees: a purchase question, a name prompt, a settings sheet
 * and a gift list. Each internal page method puts its window together from Kit parts and hands it
 * to Behind, which sets it in front of a picture and a shade. The values are fixed samples, and
 * the buttons are created without an action. The class keeps no state, so a call makes new nodes
 * and new toggle groups.
 */
namespace Solvira.Gallery;

/// <summary>Whole windows of the game, written with its kit.</summary>
internal static class WindowPages
{
    public static Node Question() => Behind(Kit.Tag(
        Kit.Question("Use diamonds to buy this?"),
        Kit.Evenly(Gap.M,
            Kit.Button("CloseButton", new Button(), "Not now", Look.Quiet),
            Kit.Price("ConfirmButton", new Button(), Sign.Diamond, "30"))));

    public static Node Naming() => Behind(Kit.Tag(
        Kit.Question("Name for the cup?"),
        Kit.Field("Name", new TextField { Text = "Robin", CharacterLimit = 20 }),
        Kit.Evenly(Gap.M,
            Kit.Button("CloseButton", new Button(), "Not now", Look.Quiet),
            Kit.Button("ConfirmButton", new Button(), "Done"))));

    public static Node Settings()
    {
        // Two groups keep the picture choices and the tabs apart: choosing Medium must not switch
        // off the Sound tab. The switches under "Merge board" get no group, since they are set
        // independently of each other.
        var pictures = new ToggleGroup();
        var pages = new ToggleGroup();
        return Behind(Kit.Tabbed(
            Kit.Sheet("Settings", new Button(),
                Kit.Card(Volume("Music", .3f), Volume("Sounds", .5f), Volume("Voices", 1)),
                Kit.Section("Pictures",
                    Kit.Evenly(Gap.S,
                        Kit.Choice("Light", new Toggle { Group = pictures }, "Light"),
                        Kit.Choice("Medium", new Toggle { Group = pictures }, "Medium"),
                        Kit.Choice("Fine", new Toggle { Group = pictures, IsOn = true }, "Fine"))),
                Kit.Section("Merge board",
                    Kit.Card(
                        Kit.Switch("Hints", new Toggle { IsOn = true }, "Show hints"),
                        Kit.Switch("Bubbles", new Toggle(), "Let bubbles appear"),
                        Kit.Switch("Ask", new Toggle { IsOn = true }, "Ask before using special items")))),
            Kit.Tab("Sound", new Toggle { Group = pages, IsOn = true }, "Sound"),
            Kit.Tab("Language", new Toggle { Group = pages }, "Language"),
            Kit.Tab("Reminders", new Toggle { Group = pages }, "Reminders"),
            Kit.Tab("Account", new Toggle { Group = pages }, "Account")));
    }

    public static Node Gifts()
    {
        // The number names the button and sets the price: 1 gives Give1 at 150, and 12 gives
        // Give12 at 1800, written with the group separator of the current culture.
        Node[] gifts = [.. Enumerable.Range(1, 12).Select(number => Kit.Entry(
            Kit.Slot(new Node("Thing") { new Picture(Samples.Mug) { Fit = PictureFit.Inside } }, 176),
            Kit.Column(Gap.XS,
                Kit.Text("A hot drink", Theme.Name),
                Kit.Text("She forgets them. Bring two.", Theme.Small, Theme.Quiet),
                Kit.Row(Gap.M, Kit.Amount(Sign.Heart, "+4"), Kit.Amount(Sign.Thirst, "+20"))),
            Kit.Price("Give" + number, new Button(), Sign.Coin, $"{number * 150:N0}", Look.Calm, 104)))];
        return Behind(Kit.Sheet("A gift for Ena", new Button(), Kit.List(new ScrollView(), Gap.S, gifts)));
    }

    private static Node Volume(string name, float value) => Kit.Row(Gap.L,
        Kit.Text(name, Theme.Body with { Size = 38 }).At(Place.Left(0, 230, 60)),
        Kit.Slider(name, new Slider { Value = value }).Wide()).High(120);

    /// <summary>
    /// The window comes last, after the picture and the shade that it has to stand out from. An
    /// alpha of 168 out of 255 makes the shade about two thirds opaque, so the landscape still
    /// shows through.
    /// </summary>
    private static Node Behind(Node window) => new("Screen")
    {
        new Node("Picture") { new Picture(Samples.Landscape) { Fit = PictureFit.Cover } },
        new Node("Dark") { new Panel { Color = Theme.Shade.WithAlpha(168) } },
        window,
    };
}
