/*
 * Checks which node a touch reaches and which events its listeners hear. Add puts a node with a
 * Panel on the stage, so that it has an area to touch, and Ear and Handle write what they hear
 * into the shared list. Input comes through Tap and Drag of the Rig, or straight through Pointers
 * when fingers have to be told apart. Frames have to pass between inputs, which Play sees to. The
 * stage is 1080 by 1920, so (540, 960) is the middle, where Place.Middle puts its nodes.
 */
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public sealed class PointerTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly List<string> _heard = [];

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void The_foremost_area_takes_the_touch_and_the_nearest_listener_handles_it()
    {
        Node card = Add("Card", Place.Middle(400, 400), new Ear(_heard));
        card.Add(new Node("Picture", Place.Middle(100, 100)) { new Panel() });
        Node cover = Add("Cover", Place.Middle(50, 50));
        _rig.Tap(card.WorldCenter);
        // Cover lies in front and takes the touch, though neither it nor a parent listens. The
        // touch does not fall through to Card.
        Assert.Empty(_heard);
        cover.LetsTouchesThrough = true;
        _rig.Tap("Card");
        // The touch now lands on Picture, which has no listener, and climbs to its parent.
        Assert.Equal(["down", "up", "click"], _heard);
        Assert.Equal(["Picture", "Card"], _rig.Stage.Pointers.NodesAt(card.WorldCenter).Select(node => node.Name));
    }

    [Fact]
    public void A_sorted_canvas_is_touched_as_it_is_drawn()
    {
        Node behind = Add("Behind", Place.Middle(100, 100));
        Add("Front", Place.Middle(100, 100));
        // Without a Canvas, the sibling added later is in front.
        Assert.Equal("Front", _rig.Stage.Pointers.NodeAt(behind.WorldCenter)!.Name);
        behind.Add(new Canvas { Layer = SortingLayer.Popup });
        Assert.Equal("Behind", _rig.Stage.Pointers.NodeAt(behind.WorldCenter)!.Name);
        // Back on the Main layer, an order of -1 places it behind nodes that have no Canvas.
        behind.Get<Canvas>()!.Order = -1;
        behind.Get<Canvas>()!.Layer = SortingLayer.Main;
        Assert.Equal("Front", _rig.Stage.Pointers.NodeAt(behind.WorldCenter)!.Name);
    }

    [Fact]
    public void A_drag_takes_the_pointer_from_the_button_on_it()
    {
        Node list = Add("List", Place.Middle(400, 400), new Handle(_heard));
        list.Add(new Node("Row", Place.Middle(400, 100)) { new Panel(), new Ear(_heard) });
        _rig.Drag(new Vector2(540, 960), new Vector2(540, 1100), 2, 0);
        // The row hears "up" without a click before the list hears "start", so the button is let
        // go before the drag begins.
        Assert.Equal(["down", "up", "start", "drag", "drag", "end"], _heard);
        _heard.Clear();
        // Ten units are too short for a drag, so the press remains a click.
        _rig.Drag(new Vector2(540, 960), new Vector2(540, 970));
        Assert.Equal(["down", "up", "click"], _heard);
    }

    [Fact]
    public void What_is_dragged_itself_stays_pressed_until_the_end_and_belongs_to_one_finger()
    {
        Add("Item", Place.Middle(400, 400), new Ear(_heard), new Handle(_heard));
        Pointers pointers = _rig.Stage.Pointers;
        Play(() => pointers.Press(0, new(540, 960)), () => pointers.Move(0, new(580, 960)));
        Play(() => pointers.Press(1, new(500, 960)), () => pointers.Move(1, new(540, 960)), () => pointers.Release(1, new(540, 960)));
        // Button and handle share a node here, so the first finger's press goes on during the
        // drag. The second finger moves just as far but starts no drag, and its release is still a
        // click.
        Assert.Equal(["down", "start", "drag", "down", "up", "click"], _heard);
        _heard.Clear();
        Play(() => pointers.Cancel(0));
        // A cancelled touch ends both press and drag, without a click.
        Assert.Equal(["up", "end"], _heard);
    }

    [Fact]
    public void What_appears_under_a_resting_mouse_learns_of_it()
    {
        // The tap leaves pointer 0 resting in the middle before there is anything to hover over.
        _rig.Tap(new Vector2(540, 960));
        Node card = Add("Card", Place.Middle(400, 400));
        var button = new Button();
        card.Add(button);
        using (_rig.Picture("pointer-resting"))
            _rig.Advance(.01);
        // No input has come since the card appeared; a drawn picture and a frame are enough.
        Assert.True(button.IsHovered);
        Play(() => _rig.Stage.Pointers.Leave(0));
        Assert.False(button.IsHovered);
    }

    [Fact]
    public void What_is_switched_off_leaves_the_touch_to_its_parent()
    {
        Node card = Add("Card", Place.Middle(400, 400), new Ear(_heard));
        // The Panel still takes the touch, but the disabled Button is passed over as a listener.
        card.Add(new Node("Button", Place.Middle(100, 100)) { new Panel(), new Button(() => _heard.Add("button")) { Enabled = false } });
        _rig.Tap("Button");
        Assert.Equal(["down", "up", "click"], _heard);
    }

    [Fact]
    public void A_finger_that_rests_holds_and_does_not_click()
    {
        Add("Card", Place.Middle(400, 400), new Ear(_heard));
        _rig.Stage.Pointers.Press(0, new(540, 960));
        _rig.Advance(.6);
        _rig.Stage.Pointers.Release(0, new(540, 960));
        _rig.Advance(.1);
        // After a hold, the release brings "up" alone.
        Assert.Equal(["down", "hold", "up"], _heard);
    }

    [Fact]
    public void A_block_lets_go_of_everything_and_ends_with_its_last_holder()
    {
        Add("Card", Place.Middle(400, 400), new Ear(_heard));
        _rig.Stage.Pointers.Press(0, new(540, 960));
        _rig.Advance(.1);
        IDisposable first = _rig.Stage.Pointers.Block();
        using (_rig.Stage.Pointers.Block())
            _rig.Tap(new Vector2(540, 960));
        first.Dispose();
        // Disposing a holder twice must not count as two releases.
        first.Dispose();
        // The first Block let go of the pressed finger at once, hence "up" without a click. The
        // tap during the block left no trace.
        Assert.Equal(["down", "up"], _heard);
        _rig.Tap("Card");
        // The two from before and the three of this tap: the block is over.
        Assert.Equal(5, _heard.Count);
    }

    private void Play(params Action[] inputs)
    {
        foreach (Action input in inputs)
        {
            input();
            // A frame passes after each input, so that it is dealt with before the next one.
            _rig.Advance(.01);
        }
    }

    private Node Add(string name, Place place, params Component[] components)
    {
        Node node = _rig.Stage.Root.With(new Node(name, place) { new Panel() });
        Array.ForEach(components, node.Add);
        return node;
    }

    private sealed class Ear(List<string> heard) : Component, IPointerDown, IPointerUp, IPointerClick, IPointerHold
    {
        public void PointerDown(Pointer pointer) => heard.Add("down");

        public void PointerUp(Pointer pointer) => heard.Add("up");

        public void PointerClick(Pointer pointer) => heard.Add("click");

        public void PointerHold(Pointer pointer) => heard.Add("hold");
    }

    private sealed class Handle(List<string> heard) : Component, IDraggable
    {
        public void DragStart(Pointer pointer) => heard.Add("start");

        public void Drag(Pointer pointer) => heard.Add("drag");

        public void DragEnd(Pointer pointer) => heard.Add("end");
    }
}
