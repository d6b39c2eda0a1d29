/*
 * Plays the kinds of generators on a live board: boxes that use themselves up, mills that
 * recharge, chests that open first and trees that drop by themselves, plus the clock and the
 * booster. Each test clears the board first. A generator needs two taps to begin with, one to
 * select it and one to make something; while it stays selected, one tap is enough. Products go to
 * the nearest free cell, so from (5, 3) the first lands at (4, 3) and the next at (5, 2).
 */
using Solvira.Core;
using Solvira.Core.UserData;
using Tavrel.Core.FieldElements;
using Tavrel.Game;
using Tavrel.Game.Messages;
using Tavrel.Game.Services;

namespace Solvira.Game.Tests.Merge;

public sealed class GeneratorTests : BoardTest
{
    private static IGeneratorsService Generators => DiContainerGame.Get<IGeneratorsService>()!;

    [Fact]
    public void A_box_gives_what_it_has_and_turns_into_something_else()
    {
        Clear();
        Put("Box", 5, 3);
        Tap(5, 3);
        Tap(5, 3);
        Assert.Equal(("Soap1", true), (NameAt(4, 3), ElementAt(4, 3)!.InfoParameters.IsBlocked));
        Tap(5, 3);
        Assert.Equal(("Soap1", "Soap2"), (NameAt(5, 2), NameAt(5, 3)));
        // Two drops at one energy each, from 100.
        Assert.Equal(98, Player.Energy.Value);
    }

    [Fact]
    public void A_box_whose_end_is_unknown_still_gives_its_last()
    {
        Clear();
        Put("Riddle", 5, 3);
        Tap(5, 3);
        Tap(5, 3);
        Assert.Equal(("Soap1", null), (NameAt(4, 3), NameAt(5, 3)));
        // The missing target is reported as an error that the test has to expect; the box still
        // gives its Soap1 and leaves the board.
        Rig.ExpectErrors("ExhaustionConversionTarget");
    }

    [Fact]
    public void Without_energy_room_or_charge_nothing_is_made()
    {
        Clear();
        IFieldElement mill = Put("Mill1", 5, 3);
        int busy = 0, full = 0;
        Bus.AddListener<GeneratorBusyMessage>(_ => busy++);
        Bus.AddListener<FieldFullMessage>(_ => full++);
        Tap(5, 3);
        Tap(5, 3);
        // The first tap selects, the second reports the empty mill as busy. The mill itself is the
        // only element.
        Assert.Equal((1, 1), (busy, Board.FieldElements.Count));

        // A new mill is empty, and rests until it has four charges.
        Rig.Advance(238);
        // Three charges have come in by now, at 60 seconds each, but they are held back until the
        // fourth at 240 seconds.
        Assert.Equal(0, mill.GeneratorParameters!.AvailableToDrop.Value);
        Rig.Advance(2);
        Assert.Equal(4, mill.GeneratorParameters.AvailableToDrop.Value);
        Player.Energy.Value = 0;
        // One tap is enough, as the mill is still selected from before.
        Tap(5, 3);
        Assert.Single(Board.FieldElements);
        CloseWindows();

        Player.Energy.Value = 9;
        Fill("Soap5");
        Tap(5, 3);
        // A full board is reported once, and costs neither energy nor a charge.
        Assert.Equal((1, 9, 4), (full, Player.Energy.Value, mill.GeneratorParameters.AvailableToDrop.Value));
    }

    [Fact]
    public void Two_mills_that_merge_keep_what_they_had()
    {
        Clear();
        Put("Mill1", 5, 3);
        Put("Mill1", 5, 4);
        // 130 seconds give each mill two charges, too few to be released. Together they make 2 + 2
        // = 4, which is the minimum, so the merged mill can use them at once.
        Rig.Advance(130);
        Drag((5, 3), (5, 4));
        Assert.Equal("Mill2", NameAt(5, 4));
        Assert.Equal(4, ElementAt(5, 4)!.GeneratorParameters!.AvailableToDrop.Value);
    }

    [Fact]
    public void A_closed_chest_opens_while_the_player_is_away()
    {
        Clear();
        IFieldElement chest = Put("Chest", 5, 3);
        Tap(5, 3);
        Tap(5, 3);
        Assert.Single(Board.FieldElements);
        Generators.TryOpen(chest);
        Rig.Advance(30);
        Save();
        Restart(TimeSpan.FromSeconds(40));
        // On a busy machine time also passes while the game waits for its server.
        GeneratorOpenParameters opening = ElementAt(5, 3)!.GeneratorOpenParameters!;
        // A chest takes 100 seconds: 30 pass before the save and 40 while away, so about 30 are
        // left. The exact figure is taken from the clock.
        long left = 100 - (Rig.Clock.UtcNow.ToUnixTimeSeconds() - opening.StartOpeningTime);
        Assert.InRange(opening.RemainingTime.Value, left - 1, left + 1);
        Rig.Advance(left + 1);
        // No open parameters means that the chest is open, and the taps below then work as on any
        // generator.
        Assert.Null(ElementAt(5, 3)!.GeneratorOpenParameters);
        Tap(5, 3);
        Tap(5, 3);
        Assert.Equal("Soap1", NameAt(4, 3));
    }

    [Fact]
    public void Diamonds_open_a_chest_and_a_clock_moves_time()
    {
        Clear();
        Player.Diamond.Value = 20;
        Rig.InFrame(() => Generators.TrySkipOpening(Put("Chest", 5, 3)));
        // Opening at once costs 7 diamonds, even for a chest that had not begun to open.
        Assert.Equal((null, 13), (ElementAt(5, 3)!.GeneratorOpenParameters, Player.Diamond.Value));

        IFieldElement mill = Put("Mill1", 2, 3);
        Put("Clock", 2, 4);
        Tap(2, 4);
        Tap(2, 4);
        Assert.Null(NameAt(2, 4));
        // The mill was empty, so five charges of 60 seconds show that the clock moved it on by at
        // least 300 seconds.
        Assert.Equal(5, mill.GeneratorParameters!.AvailableToDrop.Value);
    }

    [Fact]
    public void A_tree_drops_fruit_around_itself_as_soon_as_there_is_room()
    {
        Clear();
        Put("Tree", 2, 0);
        // Five places around it, three of them taken.
        Put("Soap3", 3, 0);
        Put("Soap3", 3, 1);
        Put("Soap3", 2, 1);
        Put("Soap4", 1, 0);
        Rig.Advance(101);
        // The tree stands at the edge with neighbours (1, 0), (1, 1), (2, 1), (3, 0) and (3, 1).
        // Only (1, 1) is free, so one fruit falls and the others wait.
        Assert.Equal("Soap1", NameAt(1, 1));
        Assert.Equal(6, Board.FieldElements.Count);
        Drag((3, 1), (6, 6));
        Drag((3, 0), (6, 5));
        // Each cell that is cleared is filled by a waiting fruit, with no further round needed: 6
        // + 2 = 8.
        Assert.Equal(("Soap1", "Soap1", 8), (NameAt(3, 1), NameAt(3, 0), Board.FieldElements.Count));
        Assert.Equal(1, ElementAt(2, 0)!.SpreadGeneratorParameters!.Stack);
        // The second round is its last.
        Clear();
        Put("Tree", 4, 3);
        Rig.Advance(201);
        // Two rounds of 100 seconds with three fruits each leave 6, and the tree is gone.
        Assert.Equal((null, 6), (NameAt(4, 3), Board.FieldElements.Count));
    }

    [Fact]
    public void The_booster_doubles_the_price_and_gives_the_next_level()
    {
        Clear();
        DiContainer.Get<UserSettingsData>()!.SetMergeBoosterEnabled(true);
        Put("Box", 5, 3);
        Tap(5, 3);
        Tap(5, 3);
        // A box gives Soap1 for one energy without the booster; here it is Soap2 for two.
        Assert.Equal(("Soap2", 98), (NameAt(4, 3), Player.Energy.Value));
    }
}
