/*
 * Checks when buyers appear for elements at the end of their evolution chain, and when they leave.
 * The tests put elements on the board, let time pass so that the order list can catch up, and read
 * the order components from the stage. Finished supplies suitable elements from the configuration,
 * so the tests depend on at least four chains that end in something sellable.
 */
using Tavrel.Core.FieldElements;
using Tavrel.Game;
using Tavrel.Game.Messages;
using Tavrel.Game.Services;
using Tavrel.Game.UI.Orders;

namespace Solvira.Game.Tests.Merge;

/// <summary>Buyers of things that can grow no further.</summary>
public sealed class MaxLevelOrderTests : BoardTest
{
    /// <summary>The last of their chains.</summary>
    private static readonly string[] Finished = [.. Configs.LevelConfig.EvolutionsScheme.Evolution
        .Select(static chain => chain.Chain[^1])
        .Where(static element => element is { IsGenerator: false, CommonSettings: { IsConsumable: false, OrderRewardSettings.Amount: > 0 } })
        .Select(static element => element.Name)];

    /// <summary>
    /// Searched anew on each use and sorted as the cards stand on screen, so comparisons also check
    /// their order.
    /// </summary>
    private IEnumerable<MaxLevelOrderItemComponent> Orders => Rig.Stage.Root.GetAll<MaxLevelOrderItemComponent>().OrderBy(static order => order.Node.SiblingIndex);

    /// <summary>
    /// A blocked copy does not count towards the pair: one free and one blocked bring no buyer, a
    /// second free one does.
    /// </summary>
    [Fact]
    public void One_of_two_is_bought_while_both_can_be_given_away()
    {
        Clear();
        Put(Finished[0], 3, 3);
        Put(Finished[0], 3, 4, blocked: true);
        Rig.Advance(.1);
        Assert.Empty(Orders);
        Put(Finished[0], 3, 5);
        Rig.Advance(.5);
        Rig.Picture("board-max-level");

        List<MaxLevelOrderClaimedMessage> claimed = [];
        // The claim is awaited first, and the time after it lets the reward reach the purse before
        // it is compared.
        Bus.AddListener<MaxLevelOrderClaimedMessage>(claimed.Add);
        MaxLevelOrderItemComponent order = Orders.Single();
        (int coins, int experience) = (Player.Coin.Value, Player.Experience.Value);
        Rig.Tap("SellOneButton");
        Rig.Until(() => claimed.Count > 0);
        Rig.Advance(2);
        Assert.Equal((coins + order.RewardAmount, experience), (Player.Coin.Value, Player.Experience.Value));
        // Three were put down and one was sold. A free and a blocked one remain, which is no pair,
        // so the buyer is gone.
        Assert.Equal(2, Board.FieldElements.Values.Count(static element => element.InfoParameters.Name == Finished[0]));
        Assert.Empty(Orders);
        AssertSound();
    }

    [Fact]
    public void Three_buyers_wait_at_most_and_the_next_comes_when_one_has_gone()
    {
        Clear();
        // Four pairs in rows 2 to 5 compete for three places; the fourth has to wait.
        for (int i = 0; i < 4; i++)
        {
            Put(Finished[i], 2 + i, 2);
            Put(Finished[i], 2 + i, 4);
        }

        Rig.Advance(.1);
        Assert.Equal(Finished[..3], Orders.Select(static order => order.ElementConfig.Name));
        // Row 3 holds the pair of Finished[1]. The count is taken without letting time pass, so it
        // is still three here.
        Rig.InFrame(static () => Bus.Fire(new RemoveElementMessage { RemoveAtPoint = new(3, 2) }));
        Assert.Equal(3, Orders.Count());
        Rig.InFrame(static () => Bus.Fire(new RemoveElementMessage { RemoveAtPoint = new(3, 4) }));
        Rig.Advance(.1);
        // Finished[3] joins at the end, and those who stayed keep their order.
        Assert.Equal(new[] { Finished[0], Finished[2], Finished[3] }, Orders.Select(static order => order.ElementConfig.Name));
    }

    /// <summary>
    /// Splitting the Soap3 must leave the very same card standing, hence Same and not Equal.
    /// Splitting one Soap5 breaks the pair.
    /// </summary>
    [Fact]
    public void A_buyer_goes_when_one_of_two_is_split_and_stays_when_anything_else_is()
    {
        Clear();
        Put("Soap5", 3, 3);
        IFieldElement split = Put("Soap5", 3, 5), other = Put("Soap3", 5, 3);
        Rig.Advance(.1);
        MaxLevelOrderItemComponent order = Orders.Single();
        Rig.InFrame(() => DiContainerGame.Get<IElementService>()!.TrySplit(other));
        Assert.Same(order, Orders.Single());
        Rig.InFrame(() => DiContainerGame.Get<IElementService>()!.TrySplit(split));
        Rig.Advance(.1);
        Assert.Empty(Orders);
    }
}
