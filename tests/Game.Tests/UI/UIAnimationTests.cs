/*
 * Runs UI animation commands frame by frame on a simulated stage and checks what they do to scale,
 * position, draw order and layout. The constructor empties the static DiContainer, installs the
 * rig's stage and takes the animation manager from the container; a test then has the factory make
 * a command, registers it and advances the rig's clock. Both a command's progress and its removal
 * from the manager show only after such an advance, except where a test checks an effect at once.
 * As the container is shared state, it is emptied before and after a test.
 */
using Solvira.Core;
using Solvira.Net;
using Solvira.Testing;
using Solvira.UI.Animation;
using Tavrel.Core.FieldElements;
using Tavrel.Game.Field;
using Tavrel.Game.Messages;
using Tavrel.Game.Services;

namespace Solvira.Game.Tests.UI;

public sealed class UIAnimationTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly UIAnimationFactory _factory = new();
    private readonly IUIAnimationManager _manager;
    private readonly FieldLogicModel _board = new();
    /// <summary>
    /// The vertical group stacks the children, so an entry that loses its height pulls the next one
    /// up; the quest test measures just that.
    /// </summary>
    private readonly Node _list = new("List", Place.BottomLeft(0, 0, 400, 1000)) { new VerticalGroup() };

    public UIAnimationTests()
    {
        // Clearing has to come first, because it would wipe out registrations made before it.
        DiContainer.Clear();
        ApiSettings.Current = new("http://nowhere.invalid", "device", "1.0.0", Path.GetTempPath());
        CoreRoot.Install(_rig.Stage);
        DiContainer.Register<NpcOrderServiceModel>("Game").AsSingleton();
        // The very instance that PutOnBoard fills is registered, so code that resolves the model
        // finds the cells of the test.
        DiContainer.Register<FieldLogicModel>("Game").AsSingleton(_board);
        _manager = DiContainer.Get<IUIAnimationManager>()!;
        _rig.Stage.Root.Add(_list);
    }

    public void Dispose()
    {
        DiContainer.Clear();
        _rig.Dispose();
    }

    [Fact]
    public void A_claimable_button_swells_twice_rests_and_stops_when_told()
    {
        Node button = _list.With(new Node("Button", Place.Top(0, 100, 50)));
        _manager.Register(_factory.Create(UIAnimationType.CompleteNotify_Loop, button), true);
        // Holds the largest scale seen in each of eight spans of 15 frames, a quarter of a second
        // apiece and two seconds together.
        var largest = new List<float>();
        for (int half = 0; half < 8; half++)
        {
            largest.Add(1);
            for (int frame = 0; frame < 15; frame++)
            {
                _rig.Advance(1 / 60d);
                largest[^1] = MathF.Max(largest[^1], button.Scale.X);
            }
        }

        // The first second passes 1.05 in all four of its quarters, and the next second stays
        // below it: that is the rest before the loop starts over.
        Assert.Equal([true, true, true, true, false, false, false, false], largest.Select(scale => scale > 1.05f));
        // At 2.1 seconds the loop has begun again, so the button is larger than 1 and a
        // cancellation can be seen.
        _rig.Advance(.1);
        Assert.True(_manager.IsCommandRegistered<ScaleBounceCommand>(button));
        // Cancelling goes by the command's type: asking for ScaleCommand leaves the running
        // ScaleBounceCommand and its scale alone.
        _manager.CancelAll<ScaleCommand>(button, true);
        Assert.True(button.Scale.X > 1);

        // This cancellation takes effect in the next frame. Until then the command stays
        // registered and the button keeps its size; the frame then puts the scale back to exactly
        // one and drops the command.
        _manager.CancelAll<ScaleBounceCommand>(button, false);
        Assert.True(button.Scale.X > 1);
        Assert.True(_manager.IsCommandRegistered(button));
        _rig.Advance(1 / 60d);
        Assert.Equal((Vector2.One, false), (button.Scale, _manager.IsCommandRegistered(button)));
    }

    [Fact]
    public void What_cannot_be_animated_gives_nothing()
    {
        var gone = new Node();
        gone.DestroyNow();
        Assert.Null(_factory.Create(UIAnimationType.CompleteNotify_Loop, null));
        Assert.Null(_factory.Create(UIAnimationType.MergeItemMoveInAnchor, _list));
        Assert.Null(_factory.Create(UIAnimationType.MergeItemMerged, _list, new Vector3(1)));
        // The manager accepts null, so a caller may pass on what the factory returns without a
        // check.
        _manager.Register(null, true);
        // Built without the factory, a command for a destroyed node does get registered; the next
        // frame finds the node gone and lets go of the command without an exception.
        _manager.Register(new AnchorPositionCommand(gone, Vector2.One, Ease.Linear, 1), false);
        Assert.True(_manager.IsCommandRegistered(gone));
        _rig.Advance(1 / 60d);
        Assert.False(_manager.IsCommandRegistered(gone));
    }

    /// <summary>
    /// The element lies at (1, 1). Selecting column 1 hits it and ends the growth, while column 2
    /// is a neighbouring cell and must not disturb it.
    /// </summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void A_merged_element_grows_until_the_player_takes_it(int selected, bool stillGrows)
    {
        Node element = PutOnBoard(new(1, 1));
        Animator animator = element.Get<Animator>()!;
        _manager.Register(_factory.Create(UIAnimationType.MergeItemMerged, element), true);
        _rig.Advance(.1);
        // The animator is off while the command sets the scale, and it has to be on again however
        // the command ends.
        Assert.True(element.Scale != Vector2.One && !animator.Enabled);
        // No frame passes between the message and the next two checks, so the listener must
        // restore scale and animator within Fire.
        DiContainer.Get<IMessageBus>()!.Fire(new SelectedElementMessage { Point = new(selected, 1) });
        Assert.Equal(stillGrows, element.Scale != Vector2.One);
        Assert.Equal(stillGrows, !animator.Enabled);
        // Left alone, the animation is over after .1 + .7 seconds. Once cut short, a single short
        // step is enough for the manager to drop it.
        _rig.Advance(stillGrows ? .7 : .02);
        Assert.Equal((Vector2.One, true, false), (element.Scale, animator.Enabled, _manager.IsCommandRegistered(element)));
    }

    /// <summary>
    /// An element that is home already finishes within Register. One that lies 250 away may take .3
    /// seconds, and the extra .02 covers the last frame.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(250, .3)]
    public void A_dropped_element_slides_home_above_its_neighbours(float distance, double seconds)
    {
        Node element = PutOnBoard(new(1, 1));
        Canvas canvas = element.Get<Canvas>()!;
        element.Position = new(distance, 0);
        IUIAnimationCommand command = _factory.Create(UIAnimationType.MergeItemMoveInAnchor, element, Vector2.Zero)!;
        // The order rises to 33 when the command is made, before it is registered, and returns to
        // 30 when the command ends.
        Assert.Equal(33, canvas.Order);
        _manager.Register(command, true);
        Assert.Equal(seconds == 0, command.State == UIAnimationState.Finished);
        _rig.Advance(seconds + .02);
        Assert.Equal((Vector2.Zero, 30), (element.Position, canvas.Order));
    }

    [Fact]
    public void A_claimed_quest_shrinks_away_after_it_is_gone_and_the_list_closes()
    {
        Node first = _list.With(Entry("First"));
        Node second = _list.With(Entry("Second"));
        // One step lets the vertical group lay out both entries, so that the noted position is a
        // real one.
        _rig.Advance(.02);
        float place = second.WorldPosition.Y;
        _manager.Register(_factory.Create(UIAnimationType.MergeQuestCompleted, first), true);
        // A whole second changes nothing, because the command waits for the quest to vanish and
        // not for time to pass.
        _rig.Advance(1);
        Node container = _list.Find(nameof(MergeQuestCompletedCommand))!;
        Assert.False(container.Active);

        // Now the copy takes the place of the destroyed entry, so the second entry stays within
        // one unit of where it was.
        first.Destroy();
        _rig.Advance(.02);
        Assert.True(container.Active);
        Assert.Equal(place, second.WorldPosition.Y, 1f);
        // The copy holds what could be seen: the inactive child is left out, and no button remains
        // that could still be clicked.
        Assert.Equal(["First_Copy", "Name_Copy"], new[] { container.Children[0], container.Children[0].Children[0] }.Select(node => node.Name));
        Assert.Single(container.Children[0].Children);
        Assert.Null(container.GetBelow<Button>());
        // After about .62 seconds the gap is partly closed. At .82 the second entry has moved up
        // by the full 100 of the first one's row, and the container has removed itself.
        _rig.Advance(.6);
        Assert.InRange(second.WorldPosition.Y, place + 20, place + 100);
        _rig.Advance(.2);
        Assert.Equal(place + 100, second.WorldPosition.Y, .01f);
        Assert.False(container.IsAlive);
    }

    [Fact]
    public void An_empty_stock_leaves_without_its_element()
    {
        Node stock = _rig.Stage.Root.With(new Node("Stock", Place.TopRight(40, 300, 150, 120)) { new Panel(), new Node("Element"), new Node("Frame") { new Panel() } });
        // The third argument names a child to leave out of the copy, which is why only Frame_Copy
        // turns up below.
        IUIAnimationCommand command = _factory.Create(UIAnimationType.ElementsStockConsumed, stock, [stock.Find("Element")!])!;
        _manager.Register(command, true);
        _rig.Advance(.1);
        Node container = _rig.Stage.Root.Find(nameof(ElementsStockConsumedCommand))!;
        Assert.False(container.Active);

        // One that is called off while the stock still shows leaves nothing behind.
        Node other = _rig.Stage.Root.With(new Node("Other", Place.TopRight(40, 600, 150, 120)));
        _manager.Register(_factory.Create(UIAnimationType.ElementsStockConsumed, other), true);
        _manager.CancelAll(other, false);
        _rig.Advance(.05);
        // Only the first container is left, so cancelling has also removed the one made for the
        // other node.
        Assert.Equal([container], _rig.Stage.Root.Children.Where(node => node.Name == container.Name));

        // Hiding the stock is enough to start the animation; it need not be destroyed as the quest
        // was.
        stock.Active = false;
        _rig.Advance(1 / 60d);
        Assert.True(container.Active);
        Assert.True(Vector2.Distance(stock.WorldCenter, container.WorldCenter) < .1f);
        Assert.Equal(["Frame_Copy"], container.Children[0].Children.Select(child => child.Name));
        // Destroying the stock while its copy is on show must not strand the container, which is
        // gone shortly after.
        stock.DestroyNow();
        _rig.Advance(.05);
        Assert.False(container.IsAlive);
    }

    /// <summary>
    /// Builds a row with one child that shows, one that is hidden and a button, so that a copy can
    /// be checked for what it keeps and what it drops.
    /// </summary>
    private static Node Entry(string name) => new(name, Place.TopRow(0, 100))
    {
        new Panel(),
        new Button(),
        new Node("Name") { new Label(name) },
        new Node("Hidden") { Active = false },
    };

    /// <summary>
    /// Builds a cell, files it in the board under its point, then initializes it and attaches a
    /// fresh element. It returns the node of the element and not that of the cell, since the
    /// commands work on the element.
    /// </summary>
    private Node PutOnBoard(GridPoint point)
    {
        var element = new FieldElement { ConfigParameters = new(new ElementConfig(), null), InfoParameters = new() };
        Node node = _rig.Stage.Root.With(FieldCellComponent.Build());
        FieldCellComponent cell = _board.CellComponents[point] = node.Get<FieldCellComponent>()!;
        node.Place = Place.Middle(60, 80);
        cell.Initialize(point);
        cell.AttachObject(new FieldElementVisualFactory().CreateFieldElement(element));
        return cell.FieldElementPresenter!.RectTransform;
    }
}
