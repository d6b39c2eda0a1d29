/*
 * Follows a bubble on the merge board from its birth to its three ends: it pops in time, it is
 * tapped away, or diamonds set its content free. Each test clears the board and calls Blow, which
 * merges two Soap1 and returns the one element that is bubbled afterwards. The bubble's cell is
 * read from its LogicPosition and not written down, so the tests hold wherever the game puts it.
 */
using Solvira.Core.Messages.Scene;
using Solvira.Core.Utils;
using Tavrel.Core.FieldElements;
using Tavrel.Game;
using Tavrel.Game.Services;

namespace Solvira.Game.Tests.Merge;

public sealed class BubbleTests : BoardTest
{
    [Fact]
    public void A_merge_may_leave_a_bubble_that_pops_in_time()
    {
        Clear();
        IFieldElement bubble = Blow();
        // It can neither be dragged nor merged.
        GridPoint at = bubble.InfoParameters.LogicPosition;
        // Y is the column. Taking column 1 when the bubble is in column 0, and column 0 otherwise,
        // keeps (5, elsewhere) and (6, elsewhere) off the bubble's cell.
        int elsewhere = at.Y == 0 ? 1 : 0;
        Put("Soap2", 5, elsewhere);
        Drag((5, elsewhere), (at.X, at.Y));
        Assert.Equal(("Soap2", true), (NameAt(5, elsewhere), bubble.InfoParameters.IsBubbled));
        Drag((at.X, at.Y), (6, elsewhere));
        Assert.Null(NameAt(6, elsewhere));

        Rig.Advance(61);
        Assert.Equal("Soap1", NameAt(at.X, at.Y));
        AssertSound();
    }

    [Fact]
    public void What_a_bubble_leaves_behind_is_saved_while_its_smoke_still_hides_it()
    {
        Clear();
        IFieldElement bubble = Blow();
        GridPoint at = bubble.InfoParameters.LogicPosition;
        // Behind the store the board does not save by itself, which would put down what is left too early.
        Rig.InFrame(() => Bus.Fire(new SceneLoadedMessage { SceneType = SceneType.Store }));
        Tap(at.X, at.Y);
        Rig.Tap(Cell(at.X, at.Y).Node.WorldCenter);
        // The board shows nothing here, yet the save that follows must already hold the Soap1, as
        // the restarted board proves.
        Assert.Null(NameAt(at.X, at.Y));
        Save();
        Restart();
        Assert.Equal("Soap1", NameAt(at.X, at.Y));
    }

    [Fact]
    public void Diamonds_keep_what_is_in_a_bubble()
    {
        Clear();
        IFieldElement bubble = Blow();
        int diamonds = Player.Diamond.Value;
        IElementService elements = DiContainerGame.Get<IElementService>()!;
        Rig.InFrame(() => elements.TryBubbleUnlock(bubble));
        Assert.Equal((false, diamonds - 5), (bubble.InfoParameters.IsBubbled, Player.Diamond.Value));
        // The same 61 seconds pop a bubble in the first test, so an element that is still there
        // has really been freed.
        Rig.Advance(61);
        Assert.Contains(bubble, Board.FieldElements.Values);
        // A popup that comes too late says so.
        Rig.InFrame(() => elements.TryBubbleUnlock(bubble));
        CloseWindows();
    }

    /// <summary>Merges two soaps of a chain that the player knows well.</summary>
    private IFieldElement Blow()
    {
        // Soap5 is here only so that UpdateProgress marks a high level of the chain as reached
        // before the merge.
        Put("Soap5", 7, 0);
        DiContainerGame.Get<Tavrel.Core.Services.IEvolutionsService>()!.UpdateProgress(ElementAt(7, 0)!.ConfigParameters.ElementConfig);
        Put("Soap1", 5, 3);
        Put("Soap1", 5, 4);
        Drag((5, 3), (5, 4));
        Rig.Advance(.5);
        Assert.Equal("Soap2", NameAt(5, 4));
        // Single throws on none or on two, so the merge must leave exactly one bubble.
        return Board.FieldElements.Values.Single(static element => element.InfoParameters.IsBubbled);
    }
}
