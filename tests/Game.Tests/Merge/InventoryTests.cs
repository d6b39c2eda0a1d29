/*
 * Checks the bag beside the board: a generator keeps its charge in it across a restart, and a full
 * bag refuses things until a slot is bought. Things go in by a drag onto InventoryButton, and
 * slots are bought in the inventory window through PaidCell and ConfirmButton. Both tests first
 * wait for InventorySize to rise above zero, as the bag is not ready at once.
 */
using Solvira.Core;
using Solvira.UI.Windows;
using Tavrel.Game;
using Tavrel.Game.Services;
using Tavrel.Game.Windows;
using Tavrel.Game.Windows.ElementInfo;

namespace Solvira.Game.Tests.Merge;

public sealed class InventoryTests : BoardTest
{
    private static InventoryServiceModel Bag => DiContainerGame.Get<InventoryServiceModel>()!;

    private static IWindowSystem Windows => DiContainer.Get<IWindowSystem>()!;

    [Fact]
    public void A_charging_generator_comes_back_from_the_bag_as_it_went_in()
    {
        Clear();
        Rig.Until(() => Bag.InventorySize > 0);
        // Since is set to the present, so no earlier time counts as charging and the next charge
        // is 20 seconds away.
        Put("Beverage_Generator_Lv1_PaperBag", 5, 3).GeneratorParameters!.Charge = new() { Available = 7, Since = Rig.Clock.UtcNow.ToUnixTimeSeconds(), Remaining = 20 };
        DropIntoBag(5, 3);
        Assert.Equal((null, 1), (NameAt(5, 3), Bag.InventoryElements.Count));
        Save();
        Restart();

        Rig.Tap("StoredItem");
        Rig.Advance(1);
        Assert.Empty(Bag.InventoryElements);
        // It is found by name among the generators, as it need not return to the cell it came
        // from.
        var generator = Assert.Single(Board.AllGenerators, generator => generator.InfoParameters.Name == "Beverage_Generator_Lv1_PaperBag");
        // The eighth charge may arrive during the restart and the waits, so 7 and 8 are both
        // right.
        Assert.InRange(generator.GeneratorParameters!.AvailableToDrop.Value, 7, 8);
        AssertSound();
    }

    [Fact]
    public void A_full_bag_takes_nothing_until_there_is_another_slot()
    {
        Clear();
        Rig.Until(() => Bag.InventorySize > 0);
        int size = Bag.InventorySize;
        // Runs size + 1 times: the first ones fill the bag, and the last Soap1 finds no slot and
        // stays at (5, 3).
        for (int i = 0; i <= size; i++)
        {
            Put("Soap1", 5, 3);
            DropIntoBag(5, 3);
            if (i < size)
                Assert.Null(NameAt(5, 3));
        }

        Assert.Equal(("Soap1", size), (NameAt(5, 3), Bag.InventoryElements.Count));

        // A slot costs 500 coins, so 499 must change nothing and 500 must leave 0.
        Rig.InFrame(() => Player.Coin.Value = 499);
        Buy();
        Assert.Equal(size, Bag.InventorySize);
        CloseWindows();
        Rig.InFrame(() => Player.Coin.Value = 500);
        Buy();
        Rig.Picture("inventory").Dispose();
        Assert.Equal((size + 1, 0), (Bag.InventorySize, Player.Coin.Value));
        Rig.Tap("InfoButton");
        Rig.Until(() => Windows.IsWindowOpened<ElementInfoPresenter>());
        Rig.Advance(.5);
        // The info window opens on top of the inventory and does not replace it.
        Assert.True(Windows.IsWindowOpened<InventoryPresenter>());
        CloseWindows();

        // The initial slots plus all paid ones are the most there can be, so no PaidCell is left
        // to offer.
        Bag.InventorySize = Configs.InventoryConfig.InitialCapacity + Configs.InventoryConfig.PaidCells.Count;
        Open();
        Assert.Throws<InvalidOperationException>(() => Rig.Find("PaidCell"));
    }

    private void DropIntoBag(int row, int column)
    {
        Rig.Drag(Cell(row, column).Node.WorldCenter, Rig.Find("InventoryButton").WorldCenter);
        Rig.Advance(.5);
    }

    private void Open()
    {
        Rig.Tap("InventoryButton");
        Rig.Until(() => Windows.IsWindowOpened<InventoryPresenter>());
        Rig.Advance(.5);
    }

    /// <summary>
    /// Goes through the purchase without checking its result, so it serves the refused attempt as
    /// well as the paid one.
    /// </summary>
    private void Buy()
    {
        Open();
        Rig.Tap("PaidCell");
        Rig.Advance(.7);
        Rig.Tap("ConfirmButton");
        Rig.Advance(.7);
    }
}
