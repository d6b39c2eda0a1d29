/*
 * Shows small reusable widgets, one section for each, with just enough around them to make them
 * work. Reward, Box, Stack and Grid each return a finished node that Build places under its
 * heading. The lock button and the text field change their widgets while the page is open; the
 * other sections need no input.
 */
using Solvira.Core.Rewards.Common;
using Solvira.UI.Fitters;
using Solvira.UI.Widgets;

namespace Solvira.Gallery;

/// <summary>Small parts of windows that stand ready and that no window uses at present.</summary>
internal static class WidgetsPage
{
    public static Node Build()
    {
        Node sign = new("Sign") { new Icon(Sign.Lock) };
        // The sign is also a child of the Theme node below; the theme holds a reference to it to
        // show or hide it.
        var theme = new BackgroundTheme { LockObjects = [new ObjectStruct(sign)] };
        // Captured by the button's handler and so kept between taps. It starts as true because the
        // sign is there at first, and the first tap therefore unlocks.
        bool isLocked = true;
        return Samples.Page("Widgets",
            Samples.Heading("Rewards"),
            Samples.Row(160, Reward(RewardType.CoinReward, 1200, true), Reward(RewardType.DiamondReward, 5, true), Reward(RewardType.EnergyReward, 30, false)),
            Samples.Heading("A box that follows its text"),
            Box(),
            Samples.Heading("Children one below the other"),
            Stack(),
            Samples.Heading("Square cells in any width"),
            Grid(),
            Samples.Heading("What is there only sometimes"),
            Samples.Row(
                110,
                Samples.Button("Lock", Place.Fill(), () =>
                {
                    isLocked = !isLocked;
                    if (isLocked)
                        theme.SetAsLocked();
                    else
                        theme.SetAsUnlocked();
                }),
                new Node("Theme") { theme, sign },
                new Node("UntilNewYear") { new DateEndActivator(new DateTime(2027, 1, 1)), Kit.Text("Until New Year", Theme.Small) }));
    }

    private static Node Reward(RewardType type, int amount, bool isThere)
    {
        Node icon = new("Icon", Place.Top(10, 84, 84));
        var (background, text) = (new Panel { Radius = 24 }, new Label());
        // Icon, background and label are handed to the item and also added to the node below, so
        // the item changes the very parts that are on screen.
        var item = new BaseRewardItem(icon, background, text);
        Node reward = new("Reward") { background, item, icon, Kit.Text(text, Theme.Label, align: TextAlign.Center).At(Place.BottomRow(8, 44)) };
        // Fills in kind and amount once the node is complete; the label has no text before this.
        // SetEnabled then chooses between the available and the unavailable look.
        item.SetItemConfig(new(type, amount));
        item.SetEnabled(isThere);
        return reward;
    }

    private static Node Box()
    {
        // The box shows this label and not the field, so its first text stays until something is
        // written.
        var text = new Label("Write here") { Style = Theme.Body, Color = Theme.Ink };
        var field = new TextField();
        Node box = new("Box", Place.TopLeft(0, 110, 300, 80)) { new Panel { Color = Theme.Well, Radius = 20 }, new Node("Text", Place.Fill(20, 10, 20, 10)) { text } };
        Node area = new("Area", Place.TopRow(0, 320));
        // Copies each change to the label, whose size the fitter follows; the field itself keeps
        // its size.
        field.Changed = written => text.Text = written;
        area.Add(Kit.Field("Words", field).At(Place.TopRow(0, 90)));
        area.Add(box);
        // The offset equals the margins around the label, 20 + 20 across and 10 + 10 down, so the
        // two must change together. SizeMin keeps the box visible when the text is empty, and the
        // area is its container. FitOnEnabled fits the first text before anything is written.
        box.Add(new TextSizeFitter { ResizeRect = box, TextComponent = text, ContainerRect = area, FitOnEnabled = true, FitHeight = true, FitWidth = true, SizeOffset = new(40, 20), SizeMin = new(120, 70) });
        return area;
    }

    private static Node Stack()
    {
        Node stack = new("Stack", Place.TopRow(0, 200)) { new SimpleRectHeightFitter { Spacing = 12 } };
        // All parts are placed at the top, 0, and would cover each other without the fitter. With
        // gaps of 12 they need 40 + 12 + 70 + 12 + 50 = 184 of the 200.
        foreach (float height in new[] { 40f, 70f, 50f })
            stack.Add(new Node("Part", Place.TopRow(0, height)) { new Panel { Color = Theme.Line, Radius = 16 } });
        return stack;
    }

    private static Node Grid()
    {
        // The cells have no size of their own: GridGroup arranges them and ResponsiveGridLayout on
        // the same node adapts them to the width. Six cells in six columns make one row.
        Node grid = new("Grid") { new GridGroup { Columns = 6, Spacing = new(Gap.S) }, new ResponsiveGridLayout() };
        for (int i = 0; i < 6; i++)
            grid.Add(new Node("Cell") { new Panel { Color = Theme.Well, Radius = 16 } });
        return grid;
    }
}
