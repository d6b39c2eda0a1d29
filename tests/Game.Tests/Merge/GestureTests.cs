/*
 * Checks how pointers act on the board: long presses, a drag whose thing vanishes, and what a drop
 * does on each kind of cell, along with the grid's measures and two searches on the board. Press,
 * Move and Release are sent one by one where the moment between them matters; elsewhere Drag makes
 * the whole gesture. Coordinates are row first, then column. Tests that don't clear the board use
 * the cup at (4, 2) of the starting layout.
 */
using Tavrel.Core.FieldElements;
using Tavrel.Core.Services;
using Tavrel.Game;
using Tavrel.Game.Field;
using Tavrel.Game.Messages;

namespace Solvira.Game.Tests.Merge;

public sealed class GestureTests : BoardTest
{
    /// <summary>
    /// A press of .1 seconds is a plain tap. At .3 it is too long for a tap and too short to
    /// repeat, so nothing counts. By 1.9 seconds there are 10 clicks, yet ten seconds give only 20,
    /// far fewer than that pace would bring.
    /// </summary>
    [Theory]
    [InlineData(.1, 1)]
    [InlineData(.3, 0)]
    [InlineData(1.9, 10)]
    [InlineData(10, 20)]
    public void A_long_press_taps_again_and_again(double seconds, int expected)
    {
        int clicks = 0;
        Bus.AddListener<ClickElementMessage>(_ => clicks++);
        Vector2 cup = Cell(4, 2).Node.WorldCenter;
        Rig.Stage.Pointers.Press(0, cup);
        Rig.Advance(seconds);
        Rig.Stage.Pointers.Release(0, cup);
        Rig.Advance(.1);
        Assert.Equal(expected, clicks);
    }

    [Fact]
    public void What_vanishes_while_it_is_dragged_leaves_the_cell_as_any_other()
    {
        bool hints = true;
        Bus.AddListener<ActivateHintsMessage>(message => hints = message.Active);
        Vector2 cup = Cell(4, 2).Node.WorldCenter;
        Rig.Stage.Pointers.Press(0, cup);
        Rig.Stage.Pointers.Move(0, cup + new Vector2(100, 0));
        Rig.Advance(.1);
        // Hints are off for as long as something is dragged.
        Assert.Equal((true, false), (Cell(4, 2).IsDragging, hints));
        Rig.InFrame(() => Bus.Fire(new RemoveElementMessage { RemoveAtPoint = new(4, 2) }));
        // The finger lifts only after the thing is gone. That must still end the drag and bring
        // the hints back, or the cell would stay marked as dragged.
        Rig.Stage.Pointers.Release(0, cup + new Vector2(100, 0));
        Rig.Advance(.1);
        Assert.Equal((false, true), (Cell(4, 2).IsDragging, hints));
    }

    [Fact]
    public void Cells_are_square_and_found_from_the_nearest_on()
    {
        BoardGrid grid = BoardGrid.Fit(new(700, 1200), 7, 10, 0);
        // The width allows 700 / 7 = 100 and the height 1200 / 10 = 120; the smaller one wins. The
        // 200 left over in height are shared, and row 0 is the highest: 100 + 9 * 100 = 1000.
        Assert.Equal((100, new Vector2(0, 1000)), (grid.Cell, grid.PlaceOf(new(0, 0), new(0, 0)).Position));

        Clear();
        Put("Soap1", 2, 3);
        IGameFieldService board = DiContainerGame.Get<IGameFieldService>()!;
        // Each answer is filled before the next question. Equally near cells come in order of row,
        // then column, and a diagonal step counts as two, so (0, 3) is found while (1, 2) is still
        // free.
        foreach ((int row, int column) in new[] { (1, 3), (2, 2), (2, 4), (3, 3), (0, 3) })
        {
            Assert.Equal(new GridPoint(row, column), board.GetNearestFreeCell(new(2, 3)));
            Put("Soap1", row, column);
        }
    }

    [Fact]
    public void One_free_thing_is_enough_for_all_who_ask_for_it()
    {
        Clear();
        Put("Soap1", 5, 3);
        Put("Soap2", 5, 4, blocked: true);
        ElementConfig soap = Configs.GetConfigWithName("Soap1")!;
        Assert.True(Board.IsElementAllExist([soap, soap], out _));
        // Soap2 is there but blocked, so it doesn't count. The array answers each request in the
        // order asked.
        Assert.False(Board.IsElementAllExist([soap, Configs.GetConfigWithName("Soap2")!], out bool[] found));
        Assert.Equal([true, false], found);
        // Asking for nothing gives false, not true.
        Assert.False(Board.IsElementAllExist([], out _));
    }

    [Fact]
    public void What_is_dragged_merges_swaps_pushes_aside_or_slides_home()
    {
        Clear();
        Put("Soap1", 4, 1);
        Put("Soap1", 4, 2);
        Put("Soap4", 4, 3);
        Put("Soap1", 4, 4, blocked: true);
        Put("Soap3", 4, 5, blocked: true);

        // On an equal thing that is taped down: it comes free as something better.
        Drag((4, 2), (4, 4));
        Assert.Equal((null, "Soap2"), (NameAt(4, 2), NameAt(4, 4)));
        Assert.False(ElementAt(4, 4)!.InfoParameters.IsBlocked);

        // On a free cell.
        Drag((4, 1), (6, 1));
        Assert.Equal((null, "Soap1"), (NameAt(4, 1), NameAt(6, 1)));

        // On something else, which makes room.
        Drag((6, 1), (4, 3));
        Assert.Equal("Soap1", NameAt(4, 3));
        // Soap4 goes to (3, 3), the nearest free cell to the one it had to leave.
        Assert.Equal("Soap4", NameAt(3, 3));

        // On something else that cannot move, beside the board, and nowhere.
        Drag((4, 3), (4, 5));
        Rig.Drag(Cell(4, 3).Node.WorldCenter, new(20, 1000));
        Drag((4, 3), (4, 3));
        // After three drops that lead nowhere Soap1 is still at home, and the blocked Soap3 has
        // not moved.
        Assert.Equal(("Soap1", "Soap3"), (NameAt(4, 3), NameAt(4, 5)));
        // What is taped down does not move.
        Drag((4, 5), (5, 5));
        Assert.Equal("Soap3", NameAt(4, 5));
        Rig.Advance(1);
        AssertSound();
    }
}
