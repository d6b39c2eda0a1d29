/*
 * Checks buttons, toggles, scroll views, long lists, sliders and spotlights on a stage without a
 * screen. Some tests call a control's pointer methods directly; others press, drag and tap through
 * the rig, so that the stage decides who gets the touch. Show puts a node on the stage and
 * advances a moment, which lays it out before positions are read. Most lists come from MakeList,
 * whose view is 400 high with its upper edge at 700.
 */
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public class ControlTests
{
    private readonly Rig _rig = new();

    [Fact]
    public void A_subtree_switches_its_buttons_off_and_shows_it()
    {
        int clicks = 0;
        var button = new Button(() => clicks++);
        Node window = new("Window") { new Node("Row") { new Node("Buy", Place.Middle(200, 96)) { button } } };
        Show(window);
        button.Click();
        window.Interactable = false;
        button.Click();
        // The click on the switched-off window did not count, and the button is dimmed through its
        // parent.
        Assert.Equal((1, .5f), (clicks, button.Node.Dim));
        window.Interactable = true;
        // The window is on again, but the button's own switch is off: both must be on for a click.
        button.Interactable = false;
        button.Click();
        button.Interactable = true;
        Assert.Equal((1, 1f), (clicks, button.Node.Dim));
    }

    [Fact]
    public void A_held_button_clicks_again_and_again_but_not_on_release()
    {
        int clicks = 0;
        var button = new Button(() => clicks++) { RepeatEvery = .1f, Face = new Node("Face") };
        Show(new Node("More", Place.Middle(96, 96)) { button, button.Face });
        var finger = new Pointer();
        _rig.Stage.Scheduler.Post(() => button.PointerDown(finger));
        _rig.Advance(.4);
        Assert.Equal((0, -5f), (clicks, button.Face.Position.Y));
        _rig.Advance(.35);
        // No click came within .4 s and three did by .75 s, so the first wait is longer than the
        // .1 s between repeats.
        Assert.Equal(3, clicks);
        button.PointerUp(finger);
        // The click that follows the release adds nothing, because holding has already clicked.
        button.PointerClick(finger);
        _rig.Advance(1);
        Assert.Equal((3, 0f), (clicks, button.Face.Position.Y));
    }

    [Fact]
    public void One_toggle_of_a_group_stays_on()
    {
        List<string> heard = [];
        var group = new ToggleGroup();
        var first = new Toggle(on => heard.Add("first " + on)) { Group = group };
        var second = new Toggle(on => heard.Add("second " + on)) { Group = group };
        first.SetWithoutNotify(true);
        second.PointerClick(new Pointer());
        second.PointerClick(new Pointer());
        // The one that loses its place reports before the new one does. The second tap on the
        // chosen toggle changes nothing and is not heard.
        Assert.Equal(["first False", "second True"], heard);
        // Silent for the handlers, yet the group still moves its choice to this toggle.
        first.SetWithoutNotify(true);
        Assert.Equal((first, 2), (group.Chosen, heard.Count));
    }

    [Fact]
    public void Content_follows_the_finger_runs_on_and_comes_back_from_its_ends()
    {
        ScrollView view = MakeList(20);
        // The finger has moved 20 before the drag starts. Those do not count: ten steps of 20 from
        // the start give exactly 200.
        var finger = new Pointer { Position = new(100, 500), PressedAt = new(100, 480) };
        view.DragStart(finger);
        for (int i = 0; i < 10; i++)
        {
            finger.Position += new Vector2(0, 20);
            view.Drag(finger);
            _rig.Advance(1 / 60d);
        }

        Assert.Equal(200, view.Offset.Y, .01f);
        view.DragEnd(finger);
        _rig.Advance(.2);
        // The finger left at about 1200 a second, so without any slowing the list would run on by
        // 240 to 440.
        Assert.InRange(view.Offset.Y, 300, 600);
        // Zero is the lower end: 20 rows of 100 less the view's 400.
        view.NormalizedPosition = Vector2.Zero;
        Assert.Equal(2000 - 400, view.Offset.Y);
        view.DragStart(finger);
        finger.Position += new Vector2(0, 300);
        view.Drag(finger);
        // Pulled 300 beyond the end, the content gives way by just a part of it and springs back
        // after the release.
        Assert.InRange(view.Offset.Y, 1650, 1800);
        view.DragEnd(finger);
        _rig.Advance(1);
        Assert.Equal(1600, view.Offset.Y);
        view.ScrollTo(view.Content.Children[3], jump: true);
        Assert.Equal(300, view.Offset.Y);
        view.ScrollTo(view.Content.Children[9]);
        _rig.Advance(1);
        // The list moves no further than it must: row 9 lies below the view and ends at 1000, so
        // its lower edge meets the view's at 1000 - 400. Row 3 lay above and was brought to the
        // upper edge.
        Assert.Equal(600, view.Offset.Y);
    }

    [Fact]
    public void A_strip_leaves_drags_across_it_to_the_list_around_it()
    {
        ScrollView list = MakeList(20);
        Node content = new("Items", Place.BottomLeft(0, 0, 900, 100));
        var strip = new ScrollView { Content = content, Horizontal = true, Vertical = false };
        list.Content.Children[0].Add(new Node("Strip") { strip, content });
        _rig.Advance(.01);
        // From press to drag start the finger went 2 sideways and 20 up, so the drag belongs to
        // the list. The sideways movement that follows no longer reaches the strip.
        var up = new Pointer { PressedAt = new(100, 500), Position = new(102, 520) };
        strip.DragStart(up);
        up.Position = new(150, 560);
        strip.Drag(up);
        strip.DragEnd(up);
        Assert.Equal((0, 40), (strip.Offset.X, MathF.Round(list.Offset.Y)));
        // Now 20 sideways against 2 up: the strip keeps the drag, although the finger later rises
        // by 58. It moves by 80 - 20 = 60.
        var left = new Pointer { PressedAt = new(100, 500), Position = new(80, 502) };
        strip.DragStart(left);
        left.Position = new(20, 560);
        strip.Drag(left);
        Assert.Equal(60, strip.Offset.X, .01f);
    }

    [Fact]
    public void A_row_that_cannot_be_filled_does_not_end_the_game()
    {
        Node content = new("Rows", Place.TopRow(0, 0)) { new ListView(static () => new Node(), static (_, index) => throw new FormatException($"Row {index}")) { Count = 1 } };
        Show(new Node("List", Place.Middle(500, 400)) { new ScrollView { Content = content }, content });
        // The exception of the row must end up among the rig's errors rather than break out of
        // this call.
        _rig.Advance(1);
        while (_rig.Errors.Count > 0)
            _rig.ExpectErrors("Row 0");
    }

    [Fact]
    public void Thousands_of_rows_need_few_nodes_and_stay_in_place_while_their_heights_become_known()
    {
        int made = 0;
        // Nodes are reused for other rows, so whatever depends on the index has to be set here
        // each time. Heights repeat as 60, 100, 140.
        var list = new ListView(MakeItem, (row, index) =>
        {
            row.Name = index.ToString();
            row.Get<LayoutElement>()!.MinHeight = 60 + index % 3 * 40;
        })
        { Count = 5000, Spacing = 10 };
        Node content = new("Rows", Place.TopRow(0, 0)) { list };
        var view = new ScrollView { Content = content };
        Show(new Node("List", Place.BottomLeft(0, 300, 500, 400)) { view, content });
        list.JumpTo(2500);
        _rig.Advance(.02);
        Assert.Equal(700, content.Find("2500")!.WorldCorners[1].Y, .1f);
        for (int i = 0; i < 20; i++)
        {
            // Rows above were never seen: finding out how high they are must not move those in view.
            Node seen = content.Children.First(row => row.Active && row.WorldCorners[1].Y is > 400 and < 690);
            (string name, float before) = (seen.Name, seen.WorldCorners[1].Y);
            view.Offset -= new Vector2(0, 70);
            _rig.Advance(.02);
            Assert.Equal(before - 70, content.Find(name)!.WorldCorners[1].Y, .1f);
        }

        Node[] rows = [.. content.Children.Where(row => row.Active).OrderBy(row => int.Parse(row.Name))];
        Assert.All(rows.Zip(rows.Skip(1)), pair => Assert.Equal(pair.First.WorldCorners[0].Y - 10, pair.Second.WorldCorners[1].Y, .1f));
        // About a dozen nodes serve 5000 rows, since those that leave the view are filled again.
        Assert.InRange(made, 8, 14);
        rows[3].Get<LayoutElement>()!.MinHeight += 50;
        float below = rows[4].WorldCorners[1].Y;
        _rig.Advance(.02);
        Assert.Equal(below - 50, rows[4].WorldCorners[1].Y, .1f);
        list.Count = 2;
        _rig.Advance(1);
        // Two rows are lower than the view, so the offset returns to the start.
        Assert.Equal((0, 60 + 10 + 100), (view.Offset.Y, content.Height));

        Node MakeItem()
        {
            made++;
            return new Node { new LayoutElement() };
        }
    }

    [Fact]
    public void Bars_and_the_wheel_scroll_and_a_slider_in_the_list_keeps_its_own_drags()
    {
        ScrollView view = MakeList(20);
        var slider = new Slider { Max = 10, WholeNumbers = true };
        view.Content.Children[1].Add(new Node("Slider") { slider });
        Node handle = new("Handle") { new Panel() };
        Show(new Node("Bar", Place.BottomLeft(520, 300, 20, 400)) { new ScrollBar(view, handle), handle });
        // The slider's row is 500 wide, so 350 stands for 7 of 10. The finger also rises by 40,
        // which the list must ignore.
        _rig.Drag(new Vector2(10, 550), new(350, 590));
        Assert.Equal((7, 0), (slider.Value, view.Offset.Y));
        // This one goes 10 sideways and 70 up, so the list takes it and the slider keeps its 7.
        _rig.Drag(new Vector2(350, 550), new(340, 620));
        Assert.Equal((7, true), (slider.Value, view.Offset.Y > 40));
        _rig.Stage.Pointers.Scroll(new(100, 500), new(0, -2));
        // Read before the next frame: the wheel's way is covered during the frames that follow,
        // 160 for each notch.
        float before = view.Offset.Y;
        _rig.Advance(1);
        Assert.Equal(before + 320, view.Offset.Y, .1f);
        view.Content.Children[8].Add(new Button());
        // Ends without a rest, so the list is still running when the finger comes down. The press
        // must stop it, even though it lands on a button.
        _rig.Drag(new Vector2(100, 400), new(100, 600), frames: 4, rest: 0);
        _rig.Stage.Pointers.Press(0, view.Content.Children[8].WorldCenter);
        _rig.Advance(.02);
        float held = view.Offset.Y;
        _rig.Advance(.5);
        Assert.Equal(held, view.Offset.Y);
        _rig.Stage.Pointers.Release(0, default);
        _rig.Advance(.02);
        _rig.Drag(handle.WorldCenter, new(530, 0));
        Assert.Equal(1600, view.Offset.Y, .1f);
    }

    [Fact]
    public void Touches_reach_only_what_a_spotlight_shows()
    {
        int clicks = 0;
        Show(new Node("Button", Place.Middle(200, 200)) { new Panel(), new Button(() => clicks++) });
        var light = new Spotlight();
        Show(new Node("Dark") { light });
        light.Surround(_rig.Find("Button"));
        _rig.Tap(new Vector2(540, 960));
        // Inside of the button, but outside of the round hole.
        _rig.Tap(new Vector2(630, 1050));
        // Without a hole the light covers the button entirely, so the last tap is lost and just
        // the first one counts.
        light.HoleSize = default;
        _rig.Tap(new Vector2(540, 960));
        Assert.Equal(1, clicks);
    }

    /// <summary>
    /// Rows are 100 high, so the offset ends at 100 times their number less 400.
    /// </summary>
    private ScrollView MakeList(int rows)
    {
        Node content = new("Rows", Place.TopRow(0, 0)) { new VerticalGroup(), new ContentFitter() };
        for (int i = 0; i < rows; i++)
            content.Add(new Node("Row", Place.TopRow(0, 100)));
        var view = new ScrollView { Content = content };
        Show(new Node("List", Place.BottomLeft(0, 300, 500, 400)) { view, content });
        return view;
    }

    private void Show(Node node)
    {
        _rig.Stage.Root.Add(node);
        _rig.Advance(.01);
    }
}
