/*
 * Checks how neighbours' orders are shown, served and paid, and how they give way to what the
 * story needs. Each test loads its own orders through INpcOrderService, then puts the wanted
 * elements on the board and looks at or taps the cards. The first follows an order until it is
 * paid and replaced; the other two let an order and a quest want the same bread. Time has to pass
 * between putting and tapping, because cards do not take touches at once.
 */
using Solvira.Core;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.UI.Popups;
using Solvira.UI.Windows;
using Tavrel.Core.Saves;
using Tavrel.Game;
using Tavrel.Game.Messages;
using Tavrel.Game.Services;
using Tavrel.Game.UI.Orders;
using Tavrel.Game.Windows.ElementInfo;

namespace Solvira.Game.Tests.Merge;

/// <summary>Neighbours who want something from the board.</summary>
public sealed class NpcOrderTests : BoardTest
{
    [Fact]
    public void Whoever_can_be_served_stands_in_front_and_pays_all_of_the_reward()
    {
        Put("Food_Generator_Lv1_DeliveryPouch", 7, 1);
        // These groups are marked as completed before the orders are loaded and filled.
        string[] tutorial = [.. StoryQuestMainGroupStruct.Map.Keys.Where(static id => id.StartsWith("tutorial_", StringComparison.Ordinal))];
        Rig.InFrame(() =>
        {
            foreach (string id in tutorial)
                DiContainer.Get<UserStoryModel>()!.SetUserQuestState(id, StoryState.Completed);
            DiContainerGame.Get<INpcOrderService>()!.LoadNpcOrderData(new()
            {
                Orders = [Order(40, "Food_Item1_Lv5_TripleSnackBundle"), Order(25, "Beverage_Item1_Lv2_PaperCup", "Beverage_Item1_Lv3_SmallWaterBottle")],
            });
            DiContainerGame.Get<INpcOrderService>()!.FillNpcOrders();
        });
        Rig.Advance(.5);
        Rig.Picture("board-orders");
        // Find throws when there is no such button, which shows that neither order can be served
        // yet.
        Assert.Throws<InvalidOperationException>(() => Rig.Find("ServeButton"));
        Rig.Tap("Slot");
        Rig.Until(DiContainer.Get<IWindowSystem>()!.IsWindowOpened<ElementInfoPresenter>);
        CloseWindows();
        // The board was not cleared, so the paper cup is already there and this bottle completes
        // the second order.
        Put("Beverage_Item1_Lv3_SmallWaterBottle", 6, 3);
        Rig.Advance(.5);
        Rig.Picture("board-order-ready");
        Node served = Rig.Find("ServeButton").GetAbove<NpcOrderItemComponent>()!.Node;
        // The card that can be served has moved ahead of the others, although its order was loaded
        // second.
        Assert.Equal(served, served.Parent!.Children.First(static card => card.Active));

        (int coins, int experience) = (Player.Coin.Value, Player.Experience.Value);
        Rig.Tap("ServeButton");
        Rig.Advance(2);
        // The 25 coins also prove which of the two orders was served, as the other pays 40.
        Assert.Equal((coins + 25, experience + 2), (Player.Coin.Value, Player.Experience.Value));
        Assert.Null(NameAt(6, 3));
        // The served order has been replaced, so the list is as long as the configuration allows.
        Assert.Equal(Configs.GameConfig.MaxNpcOrderCount, DiContainerGame.Get<NpcOrderServiceModel>()!.Orders.Count);
    }

    [Fact]
    public void A_neighbours_wish_shows_when_a_quest_needs_the_last_one()
    {
        const string thing = "Food_Item2_Lv3_WholeWheatBread";
        // Makes sure that a quest really wants the bread; without that the check mark would have
        // no reason to show.
        Assert.Contains(Reach("main_01_01"), static quest => quest.Item01Id == thing);
        Rig.InFrame(() =>
        {
            DiContainerGame.Get<INpcOrderService>()!.LoadNpcOrderData(new() { Orders = [Order(40, thing), Order(40, "Food_Item1_Lv5_TripleSnackBundle")] });
            Bus.Fire<NpcOrderUpdatedMessage>();
        });
        Put("Food_Item1_Lv5_TripleSnackBundle", 4, 3);
        // One bread on the board is the last one, so one view carries the mark. A second bread
        // leaves one for the quest, and the mark goes. The snack order, which can be served too,
        // never adds to the count.
        foreach (bool isLast in new[] { true, false })
        {
            Put(thing, 6, isLast ? 3 : 5);
            Assert.Equal(isLast ? 1 : 0, Rig.Stage.Root.GetAll<NpcOrderElementView>().Count(static view => view.Node.Find("StoryCheck")!.Active));
        }
    }

    /// <summary>
    /// The order could be served, but a quest wants the same bread, so the tap only opens a
    /// question. The bread leaves the board after the answer.
    /// </summary>
    [Fact]
    public void What_the_story_needs_is_not_given_away_by_a_hasty_tap()
    {
        const string thing = "Food_Item2_Lv3_WholeWheatBread";
        Reach("main_01_01");
        Rig.InFrame(() =>
        {
            DiContainerGame.Get<INpcOrderService>()!.LoadNpcOrderData(new() { Orders = [Order(40, "Food_Item1_Lv5_TripleSnackBundle"), Order(40, thing)] });
            Bus.Fire<NpcOrderUpdatedMessage>();
        });
        Rig.Advance(1);
        Put(thing, 6, 3);
        Rig.Advance(.1);
        // The button has just appeared and takes no touches yet; after another .5 it does.
        Assert.False(Rig.CanTap("ServeButton"));
        Rig.Advance(.5);
        Rig.Tap("ServeButton");
        Rig.Until(DiContainer.Get<IWindowSystem>()!.IsWindowOpened<ConfirmPopupPresenter>);
        // Checked while the popup is open, since asking must not already cost the bread.
        Assert.Equal(thing, NameAt(6, 3));
        Rig.Advance(.5);
        Rig.Tap("ConfirmButton");
        Rig.Until(() => NameAt(6, 3) == null);
    }

    /// <summary>
    /// Saved orders hold ids, so the readable names are looked up in the configuration first.
    /// </summary>
    private static SavedNpcOrderItem Order(int reward, params string[] names) =>
        new() { Reward = reward, ElementIdsToClaim = [.. names.Select(name => Configs.GetConfigWithName(name)!.Id)] };
}
