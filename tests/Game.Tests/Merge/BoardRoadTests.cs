/*
 * Plays one merge and one generator tap with real gestures, then restarts the game and checks that
 * the board and the energy are as they were left.
 */
namespace Solvira.Game.Tests.Merge;

/// <summary>The shortest way through the board: make something, merge it, and find it all again.</summary>
public sealed class BoardRoadTests : BoardTest
{
    [Fact]
    public void What_a_player_makes_and_merges_is_there_after_a_restart()
    {
        Assert.Equal("Beverage_Item1_Lv2_PaperCup", NameAt(4, 2));
        Drag((4, 2), (4, 4));
        Assert.Null(NameAt(4, 2));
        Assert.Equal("Beverage_Item1_Lv3_SmallWaterBottle", NameAt(4, 4));

        Put("Food_Generator_Lv1_DeliveryPouch", 6, 3);
        int energy = Player.Energy.Value;
        int things = Board.FieldElements.Count;
        // The first tap only selects the generator, so nothing may appear; the second drops one
        // thing and costs one energy.
        Tap(6, 3);
        Assert.Equal(things, Board.FieldElements.Count);
        Tap(6, 3);
        Assert.Equal(things + 1, Board.FieldElements.Count);
        Assert.Equal(energy - 1, Player.Energy.Value);

        string[] lying = Lying();
        Rig.Advance(10);
        Rig.Until(() => Player.LastSyncedEnergy == energy - 1);
        Restart();
        Assert.Equal(lying, Lying());
        Assert.Equal(energy - 1, Player.Energy.Value);
    }

    /// <summary>
    /// Sorted by cell, so that the comparison doesn't depend on the order in which a restarted
    /// board fills its dictionary.
    /// </summary>
    private static string[] Lying() => [.. Board.FieldElements.OrderBy(static element => element.Key).Select(static element => $"{element.Key} {element.Value.InfoParameters.Name}")];
}
