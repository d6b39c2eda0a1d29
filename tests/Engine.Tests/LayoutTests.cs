/*
 * Checks the sizes and places that groups, fitters and grids give to nodes. Each test builds a
 * small tree, shows it, which advances the stage enough for one layout, and compares the result
 * with sums that can be done by hand. Words stands in for real text: it wraps in steps of 20 and
 * counts how often it is measured, so that the tests can tell a new layout from an idle frame.
 */
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public class LayoutTests
{
    private readonly Rig _rig = new();

    [Fact]
    public void Windows_grow_with_text_that_wraps_in_nested_groups()
    {
        var text = new Words(8);
        Node row = new("Row")
        {
            new HorizontalGroup { Spacing = 10, Padding = 5 },
            new Node("Icon", Place.Middle(40, 40)),
            new Node("Text") { text },
        };
        Node window = new("Window", Place.Middle(200, 0))
        {
            new ContentFitter(),
            new VerticalGroup { Padding = 20, Spacing = 6 },
            row,
            new Node("Button", Place.BottomRow(0, 50)),
        };
        Show(window);
        // 200 - 2 x 20 - 2 x 5 - 40 - 10 leaves 100 for the text, which breaks into two lines.
        Assert.Equal((100, 40), (MathF.Round(text.Node.Width), text.Node.Height));
        // Twice the padding of 20, the row of 40 + 2 x 5, the button of 50 and one gap of 6 make
        // 146.
        Assert.Equal(40 + 50 + 50 + 6, window.Height);
        // Thirteen words at five a line need three lines, so the text grows to 60 and the row to
        // 70.
        text.Count = 13;
        _rig.Advance(.01);
        Assert.Equal((60, 70), (text.Node.Height, row.Height));
        // The button below has moved down with the growing row and again ends 20 above the
        // window's edge.
        Assert.Equal(window.WorldCorners[0].Y + 20, row.Parent!.Children[1].WorldCorners[0].Y, .01f);
    }

    [Fact]
    public void Nothing_is_measured_while_nothing_changes()
    {
        var text = new Words(8);
        Show(new Node("Window", Place.Middle(200, 0)) { new ContentFitter(), new VerticalGroup(), new Node { text } });
        int before = text.Measured;
        _rig.Advance(1);
        Assert.Equal(before, text.Measured);
    }

    /// <summary>
    /// Without expanding, the flexible child takes what 60 and 100 leave of 300; with it, all three
    /// get equal shares.
    /// </summary>
    [Theory]
    [InlineData(false, new float[] { 60, 100, 140 })]
    [InlineData(true, new float[] { 100, 100, 100 })]
    public void Lines_share_their_room(bool expand, float[] widths)
    {
        Node line = new("Line", Place.BottomLeft(0, 0, 300, 50))
        {
            new HorizontalGroup { Expand = expand },
            new Node { new Words(3) },
            new Node { new LayoutElement { PreferredWidth = 100 } },
            new Node { new LayoutElement { FlexibleWidth = 1 } },
        };
        Show(line);
        Assert.Equal(widths, line.Children.Select(child => MathF.Round(child.Width)));
        line.Children[1].Active = false;
        _rig.Advance(.01);
        // A child that is switched off gives up its room, and the other two fill the line between
        // them.
        Assert.Equal(300, line.Children[0].Width + line.Children[2].Width, .01f);
    }

    [Fact]
    public void Short_room_takes_from_the_longest()
    {
        Node line = new("Line", Place.BottomLeft(0, 0, 300, 50))
        {
            new HorizontalGroup(),
            new Node { new Words(30) },
            new Node { new Words(3) },
            new Node("Button", Place.Middle(100, 30)),
        };
        Show(line);
        // The children want 600, 60 and 100 but have 300. The longest alone gives way and gets 300
        // - 60 - 100 = 140.
        Assert.Equal([140, 60, 100], line.Children.Select(child => MathF.Round(child.Width)));
    }

    [Fact]
    public void Grids_read_like_a_page_and_move_with_their_parent()
    {
        Node grid = new("Grid", Place.TopLeft(0, 0, 340, 0))
        {
            new ContentFitter(),
            new GridGroup { CellWidth = 100, Spacing = new(10, 20), Align = Align.Middle },
        };
        for (int i = 0; i < 4; i++)
            grid.Add(new Node { new LayoutElement { MinHeight = 30 + 10 * i } });
        Show(grid);
        // Three cells with their gaps take 320 of 340, so the fourth starts a second line. Each
        // line is as high as its highest cell: 50 and 60, with 20 between.
        Assert.Equal(50 + 20 + 60, grid.Height);
        // The 20 left over are split, so lines start at 10. The lone fourth cell starts there too
        // and is not centred by itself.
        Assert.Equal(new Vector2(10, 0), grid.Children[3].WorldCorners[0] - grid.WorldCorners[0]);
        Assert.Equal(new Vector2(330, 130), grid.Children[2].WorldCorners[2] - grid.WorldCorners[0]);
        Node child = grid.Children[3];
        child.Position = new(5, 0);
        _rig.Advance(.01);
        // The child's own position is added to the place of its cell, 10 + 5, and the layout does
        // not undo it.
        Assert.Equal(15, child.WorldCorners[0].X);
    }

    [Fact]
    public void Lists_shrink_when_their_window_may_not_grow()
    {
        Node list = new("List") { new LayoutElement { PreferredHeight = 5000, MinHeight = 100 } };
        Node window = new("Window", Place.Middle(800, 0))
        {
            new ContentFitter(),
            new LayoutElement { MaxHeight = 1690 },
            new VerticalGroup(),
            new Node("Title", Place.TopRow(0, 90)),
            list,
        };
        Show(window);
        // The window stops at its greatest height, and the list gives up all but 1690 - 90, well
        // above its least height of 100.
        Assert.Equal((1690, 1600), (window.Height, MathF.Round(list.Height)));
    }

    private void Show(Node node)
    {
        _rig.Stage.Root.Add(node);
        _rig.Advance(.01);
    }

    /// <summary>Text as simple as can be: words of 20 by 20 that wrap.</summary>
    private sealed class Words(int count) : LayoutComponent, ILayoutElement
    {
        /// <summary>
        /// Goes through Set so that the layout learns of the change; a test changes the count and
        /// expects new heights after the next frame.
        /// </summary>
        public int Count { get; set => Set(ref field, value); } = count;

        public int Measured { get; private set; }

        public Vector2 PreferredSize(float availableWidth)
        {
            Measured++;
            // The small addition keeps a width of 99.99 at five words instead of four. A line
            // holds at least one word, however narrow, so the count must be 1 or more, or Clamp
            // throws.
            int inLine = (int)Math.Clamp(availableWidth / 20 + .01f, 1, Count);
            // Divides rounding up: 8 words at five a line give 12 / 5 = 2 lines, 13 give 17 / 5 =
            // 3.
            return new(inLine * 20, (Count + inLine - 1) / inLine * 20);
        }
    }
}
