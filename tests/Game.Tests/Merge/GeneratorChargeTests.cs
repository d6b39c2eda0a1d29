/*
 * Checks the arithmetic of generator charges on plain values, with no board and a fixed Now in
 * seconds. At brings a charge up to a given time, Skip adds seconds on top, and Release and
 * SkipToMinimum give charges early; these return the result, while TryDrop changes the charge it
 * is called on. Charges that an empty generator gains wait in HeldBack until they reach the
 * minimum.
 */
using Tavrel.Game.Rules;

namespace Solvira.Game.Tests.Merge;

public sealed class GeneratorChargeTests
{
    private const long Now = 1_000_000;

    /// <summary>
    /// Both rules share a minimum of 4, a cap of 10 and 60 seconds for a charge. Limited ends after
    /// 3 loads of 10, which is 30 drops.
    /// </summary>
    private static readonly ChargeRules Endless = new(1, 4, 10, 60, true);
    private static readonly ChargeRules Limited = new(3, 4, 10, 60, false);

    /// <summary>
    /// In the first row 150 seconds make 2 charges with 30 seconds to the third; the minimum needs
    /// 4 * 60 = 240, so 90 are missing. In the second, 250 seconds pass that mark and all 4 are
    /// released.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 150, 0, 2, 30, 90)] // two charges are not enough yet
    [InlineData(0, 0, 250, 4, 0, 50, 0)]
    [InlineData(2, 0, 60, 3, 0, 60, 0)] // the minimum counts only when it is empty
    [InlineData(9, 0, 600, 10, 0, 0, 0)]
    [InlineData(0, 3, -500, 0, 3, 60, 60)] // the clock was set back
    public void Charges_come_back_with_time(int available, int heldBack, int seconds, int expected, int expectedBack, float remaining, float untilMinimum)
    {
        GeneratorCharge charge = new GeneratorCharge { Available = available, HeldBack = heldBack, Since = Now - seconds }.At(Now, Endless);
        Assert.Equal((expected, expectedBack, remaining, untilMinimum), (charge.Available, charge.HeldBack, charge.Remaining, charge.UntilMinimum));
        Assert.Equal(expected < 10, charge.IsCharging);
    }

    [Fact]
    public void A_generator_with_an_end_gives_what_it_has_and_no_more()
    {
        GeneratorCharge charge = new() { Available = 10 };
        long now = Now;
        int drops = 0;
        while (charge.TryDrop(now, Limited))
        {
            drops++;
            // An hour is far more than the 600 seconds a full load takes, so each refill is
            // complete.
            if (charge.Available == 0)
                charge = charge.At(now += 3600, Limited);
        }

        // TryDrop returns false for the drop that ends the generator: the loop counts 29, though
        // Dropped says 30.
        Assert.Equal((29, 30, 0), (drops, charge.Dropped, charge.Available));
        // A later version may give it a shorter life.
        Assert.Equal(0, charge.At(now, Limited with { Loads = 1 }).Limit(Limited with { Loads = 1 }));
    }

    [Fact]
    public void Time_is_skipped_over_several_charges()
    {
        GeneratorCharge charge = new() { Since = Now - 40, Remaining = 20, UntilMinimum = 200 };
        // The 40 seconds already waited count too: 40 + 500 = 540, which is 9 charges and a fresh
        // 60 seconds for the next.
        charge = charge.Skip(500, Now, Endless);
        Assert.Equal((9, Now, 60f), (charge.Available, charge.Since, charge.Remaining));
        // Nothing takes no time at all: one charge, and no error.
        Assert.Equal(1, new GeneratorCharge { Available = 0, Since = Now }.Skip(30, Now, Endless with { Seconds = 0, Minimum = 1 }).Available);
    }

    [Fact]
    public void An_advert_frees_at_least_one_charge_and_a_payment_the_minimum()
    {
        GeneratorCharge empty = new() { Since = Now, Remaining = 60, UntilMinimum = 240 };
        ChargeRules slow = Endless with { Seconds = 3600 };
        // 300 of 3600 seconds are too few for a charge, so the one that comes is owed to Release.
        Assert.Equal(1, (empty with { Remaining = 3600 }).Skip(300, Now, slow).Release(slow).Available);
        GeneratorCharge paid = empty.SkipToMinimum(Now, Endless);
        // 4 is the minimum but below the cap of 10, so charging goes on.
        Assert.Equal((4, 0f, true), (paid.Available, paid.UntilMinimum, paid.IsCharging));
    }
}
