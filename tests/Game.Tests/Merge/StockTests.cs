/*
 * Checks the stock of things that wait for a place on the board. Two are added, a full board
 * refuses them, and after clearing it they come out by one tap each. The button disappears with
 * the last one, and a save and restart must neither lose nor repeat anything.
 */
using Tavrel.Game;
using Tavrel.Game.Messages;
using Tavrel.Game.Services;

namespace Solvira.Game.Tests.Merge;

public sealed class StockTests : BoardTest
{
    private static IElementsStockService Stock => DiContainerGame.Get<IElementsStockService>()!;

    private bool IsOffered => Rig.Stage.Root.Find("StockButton")!.Active;

    [Fact]
    public void What_waits_comes_to_the_board_one_by_one_when_there_is_room()
    {
        Assert.False(IsOffered);
        Rig.InFrame(() =>
        {
            Stock.Add(Configs.GetConfigWithName("Soap1"));
            Stock.Add(Configs.GetConfigWithName("Soap2"));
            Bus.Fire<ElementStockRefreshedMessage>();
        });
        // With no free cell the tap must leave the stock as it was, so both still wait.
        Fill("Soap3");
        Take("2");
        Assert.Equal(2, Stock.GetData().Elements!.Length);

        Clear();
        // The number is checked before the tap, hence 2 and then 1.
        Take("2");
        Take("1");
        Assert.False(IsOffered);
        Save();
        Restart();
        Assert.Equal(["Soap1", "Soap2"], Board.FieldElements.Values.Select(element => element.ConfigParameters.ElementConfig.Name).Order());
        Assert.False(IsOffered);
    }

    /// <summary>Taps the first thing, while so many are said to wait.</summary>
    private void Take(string waiting)
    {
        Rig.Advance(.2);
        // The last label on the button carries the number.
        Assert.Equal(waiting, Rig.Find("StockButton").GetAll<Label>()[^1].Text);
        Rig.Tap("StockButton");
        Rig.Advance(1);
    }
}
