/*
 * Covers what a player can use up or do to a single thing: treasures, the splitting and doubling
 * tools, and freeing, selling, buying back and splitting through IElementService. Drags and taps
 * go through the board, while the service is called inside a frame. Results are mostly read as
 * totals: Wealth sums four currencies, and Count looks for a name over the whole board, because
 * split halves may land in any free cell.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.Core;
using Solvira.Core.UserData;
using Tavrel.Core.FieldElements;
using Tavrel.Game;
using Tavrel.Game.Services;

namespace Solvira.Game.Tests.Merge;

public sealed class ConsumableTests : BoardTest
{
    private static IElementService Elements => DiContainerGame.Get<IElementService>()!;

    [Theory]
    [InlineData("Coin_Consumer_Lv3")]
    [InlineData("Diamond_Consumer_Lv2")]
    [InlineData("Energy_Consumer_Lv3")]
    [InlineData("Experience_Consumer_Lv1")]
    public void Treasures_are_paid_out_at_the_second_tap(string name)
    {
        Clear();
        int value = Put(name, 5, 3).ConfigParameters.ElementConfig.CommonSettings.ConsumableSettings.Value;
        int before = Wealth();
        Tap(5, 3);
        // One tap only selects the treasure: it still lies there and nothing has been paid.
        Assert.Equal((name, before), (NameAt(5, 3), Wealth()));
        Tap(5, 3);
        Rig.Advance(3);
        Assert.Equal((null, before + value), (NameAt(5, 3), Wealth()));
    }

    [Fact]
    public void The_hammer_splits_and_the_card_doubles_until_they_are_used_up()
    {
        Clear();
        // Without the question a drag applies the tool at once; the next test leaves it on and has
        // to press ConfirmButton.
        DiContainer.Get<UserSettingsData>()!.SetConfirmSpecialItemUse(false);
        // All of it first: what comes of them lies anywhere.
        IFieldElement hammer = Put(Tool(ConsumableTargetType.ElementSplit), 2, 0);
        IFieldElement card = Put(Tool(ConsumableTargetType.ElementDuplicate), 3, 0);
        // With a single use left the card must vanish after doubling Soap5, which is why (3, 0) is
        // expected to be empty at the end.
        card.ConsumableParameters!.RemainingUses = 1;
        Put("Soap1", 6, 6);
        Put("Soap3", 5, 3);
        Put("Soap5", 4, 3);
        int uses = hammer.ConsumableParameters!.RemainingUses = 3;
        Drag((2, 0), (5, 3));
        // Soap3 becomes two Soap2, and the hammer goes from 3 uses to 2.
        Assert.Equal((2, 0, uses - 1), (Count("Soap2"), Count("Soap3"), hammer.ConsumableParameters.RemainingUses));
        // What can't be split stays whole, and costs no use.
        Drag((2, 0), (6, 6));
        Assert.Equal((1, uses - 1), (Count("Soap1"), hammer.ConsumableParameters.RemainingUses));
        Drag((3, 0), (4, 3));
        Assert.Equal((2, null), (Count("Soap5"), NameAt(3, 0)));
    }

    [Fact]
    public void A_tool_works_on_what_was_asked_about_or_on_nothing()
    {
        Clear();
        IFieldElement hammer = Put(Tool(ConsumableTargetType.ElementSplit), 2, 0);
        IFieldElement asked = Put("Soap3", 5, 3);
        Drag((2, 0), (5, 3));
        // While the question is open, something else takes its place.
        Rig.InFrame(() => Elements.TrySell(asked));
        Put("Soap5", 5, 3);
        Rig.Tap("ConfirmButton");
        Rig.Advance(.5);
        // The two elements are the hammer and Soap5. A split of either soap would have made it
        // three.
        Assert.Equal(("Soap5", 2), (NameAt(5, 3), Board.FieldElements.Count));

        // Asking again, now about the Soap5 that really lies there, does split it into two Soap4.
        Drag((2, 0), (5, 3));
        Rig.Tap("ConfirmButton");
        Rig.Advance(.5);
        Assert.Equal(2, Count("Soap4"));
        // Nobody has yet what still floats in a bubble.
        Clear();
        IFieldElement coins = Put("Coin_Consumer_Lv3", 7, 3);
        coins.InfoParameters.IsBubbled = true;
        int wealth = Wealth();
        Tap(7, 3);
        Tap(7, 3);
        Rig.Advance(3);
        Assert.Equal(wealth, Wealth());
    }

    [Fact]
    public void Things_are_sold_bought_back_freed_and_split()
    {
        Clear();
        int diamonds = Player.Diamond.Value;
        IFieldElement foam = Put("Soap2", 5, 3, blocked: true);
        Rig.InFrame(() => Elements.TryUnlock(foam));
        // Freeing Soap2 costs 4 diamonds.
        Assert.Equal((false, diamonds - 4), (foam.InfoParameters.IsBlocked, Player.Diamond.Value));
        // Twice, as a slow popup might.
        Rig.InFrame(() => Elements.TrySell(foam));
        Rig.InFrame(() => Elements.TrySell(foam));
        Settle();
        // The sale brings 3 diamonds, so the balance is -4 + 3 = -1 against the start. A second
        // payout would make it +2.
        Assert.Equal((null, diamonds - 1), (NameAt(5, 3), Player.Diamond.Value));
        // Diamonds that are spent can't buy it back.
        Rig.InFrame(() => Player.TryPayDiamond(diamonds - 3, DiamondSpendType.InventorySlot));
        Settle();
        Rig.InFrame(() => Elements.TryUndoSell(foam));
        // From diamonds - 1 the payment of diamonds - 3 leaves 2, one short of the 3 that the sale
        // brought. The refused undo takes nothing.
        Assert.Equal((null, 2), (NameAt(5, 3), Player.Diamond.Value));
        Rig.InFrame(() => Player.AddDiamond(1, DiamondSpendType.QuestReward));
        Settle();
        Rig.InFrame(() => Elements.TryUndoSell(foam));
        Settle();
        // With one more diamond the balance is 3, and buying back takes it to 0.
        Assert.Equal(("Soap2", 0), (NameAt(5, 3), Player.Diamond.Value));
        int coins = Player.Coin.Value;
        // The thing is looked up again by its cell, so the test does not rely on the undo bringing
        // back the same object.
        Rig.InFrame(() => Elements.TrySplit(ElementAt(5, 3)!));
        Assert.Equal((2, coins - 10), (Count("Soap1"), Player.Coin.Value));
    }

    /// <summary>
    /// First throws when no config is both a tool and made for this target, so a missing tool fails
    /// the test here.
    /// </summary>
    private static string Tool(ConsumableTargetType target) => Configs.GetConfigs(config => config.CommonSettings.ConsumableSettings.Target == target && config.CommonSettings.IsTool).First().Name;

    /// <summary>
    /// One sum serves all four treasures, whichever currency they pay in.
    /// </summary>
    private static int Wealth() => Player.Coin.Value + Player.Diamond.Value + Player.Energy.Value + Player.Experience.Value;

    private static int Count(string name) => Board.FieldElements.Values.Count(element => element.InfoParameters.Name == name);
}
