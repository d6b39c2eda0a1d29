/*
 * Checks the rules behind neighbours' orders without tapping cards: when a new day begins, which
 * coin icon fits a reward, and what a claimed order takes and gives. The claim test writes its
 * order straight into the model's list and announces it with a message, so that the board marks
 * what is wanted before the claim is fired.
 */
using Solvira.Core;
using Solvira.Core.Story;
using Tavrel.Core.FieldElements;
using Tavrel.Game;
using Tavrel.Game.Messages;
using Tavrel.Game.Services;
using Tavrel.Game.UI.Orders;

namespace Solvira.Game.Tests.Merge;

public sealed class OrderTests : BoardTest
{
    /// <summary>
    /// This is the model's own list, so clearing it or adding to it changes the game.
    /// </summary>
    private static List<INpcOrderItem> Orders => DiContainerGame.Get<NpcOrderServiceModel>()!.Orders;

    /// <summary>
    /// The pairs sit on both sides of five o'clock: 04:59 to 05:00 is a new day, 05:00 to 04:59 the
    /// next morning is not. A clock set back does not begin one either.
    /// </summary>
    [Theory]
    [InlineData("2026-01-05T04:59", "2026-01-05T05:00", true)]
    [InlineData("2026-01-05T05:00", "2026-01-06T04:59", false)]
    [InlineData("2026-01-05T23:00", "2026-01-09T05:00", true)]
    [InlineData("2026-01-05T12:00", "2026-01-04T12:00", false)]
    public void A_day_of_orders_begins_at_five(string last, string now, bool expected) =>
        Assert.Equal(expected, NpcOrderService.IsNextDay(DateTime.Parse(last), DateTime.Parse(now)));

    /// <summary>
    /// Upper limits belong to the smaller pile: 100 still gives icon 0, 101 gives 1.
    /// </summary>
    [Theory]
    [InlineData(100, 0)]
    [InlineData(101, 1)]
    [InlineData(300, 1)]
    [InlineData(301, 2)]
    [InlineData(10000, 5)]
    [InlineData(10001, 6)]
    public void The_pile_of_coins_grows_with_the_reward(int reward, int icon) => Assert.Equal(icon, RewardIconView.SelectIcon(reward));

    [Fact]
    public void An_order_is_paid_and_followed_by_another()
    {
        DiContainer.Get<UserStoryModel>()!.SetCompletedStoryIds([], ["tutorial_05"]);
        Clear();
        Put("Beverage_Generator_Lv4_SmallShoppingBag", 3, 3);
        Put("Soap1", 5, 3);
        Put("Soap2", 5, 4);
        Put("Soap2", 6, 4);
        var order = new NpcOrderItem([ElementAt(5, 3)!.ConfigParameters.ElementConfig, ElementAt(5, 4)!.ConfigParameters.ElementConfig], 25);
        Orders.Clear();
        Orders.Add(order);
        Rig.InFrame(Bus.Fire<NpcOrderUpdatedMessage>);
        // The order needs one Soap1 and one Soap2, yet three cells are marked, because both Soap2
        // would do.
        Assert.Equal((true, 3), (order.IsCompleted, Wanted()));
        (int coins, int experience) = (Player.Coin.Value, Player.Experience.Value);
        Rig.InFrame(() => Bus.Fire(new NpcOrderClaimedMessage { Order = order }));
        Rig.Advance(3);
        // One of each was taken, which leaves one Soap2. The filter on Regular keeps the generator
        // out of the count.
        Assert.Equal("Soap2", Assert.Single(Board.FieldElements.Values, static element => element.InfoParameters.Type == ElementType.Regular).InfoParameters.Name);
        // The claimed order has gone and the list has been filled up to four.
        Assert.Equal((coins + 25, experience + 2, 4), (Player.Coin.Value, Player.Experience.Value, Orders.Count));
        Assert.DoesNotContain(order, Orders);
        // Nobody asks for the one that is left.
        Assert.Equal(0, Wanted());

        static int Wanted() => Board.CellComponents.Values.Count(static cell => cell.FieldElementPresenter is { IsInNpcOrder: true });
    }
}
