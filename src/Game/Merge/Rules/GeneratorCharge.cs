namespace Tavrel.Game.Rules;

/// <summary>How a kind of generator charges.</summary>
/// <param name="Loads">How many full loads it has in its life.</param>
/// <param name="Minimum">Once empty, it rests until it has so many charges.</param>
/// <param name="Most">The most charges at once.</param>
/// <param name="Seconds">Time for a charge.</param>
/// <param name="IsEndless">Whether its life has no end.</param>
internal readonly record struct ChargeRules(int Loads, int Minimum, int Most, int Seconds, bool IsEndless)
{
    /// <summary>What it can drop before it is used up.</summary>
    public int Life => IsEndless ? Most : Loads * Most;
}

/// <summary>
/// The charges of a generator at one moment, and how time, drops and payments change them. Moments are Unix seconds.
/// Only <see cref="Available"/>, <see cref="HeldBack"/>, <see cref="Dropped"/> and <see cref="Since"/> need to be kept;
/// the rest follows from them.
/// </summary>
internal record struct GeneratorCharge
{
    /// <summary>What it can drop now.</summary>
    public int Available { get; set; }

    /// <summary>Charges of an empty generator that are not enough yet.</summary>
    public int HeldBack { get; set; }

    /// <summary>What it has dropped in its life. Only counted where that has an end.</summary>
    public int Dropped { get; set; }

    /// <summary>When the charge on its way was begun; 0 when the generator is full.</summary>
    public long Since { get; set; }

    /// <summary>Seconds until that charge is there.</summary>
    public float Remaining { get; set; }

    /// <summary>Seconds until an empty generator can be used again; 0 while it can.</summary>
    public float UntilMinimum { get; set; }

    /// <summary>Seconds that it rests in all once it is empty.</summary>
    public float WholeMinimum { get; set; }

    public readonly bool IsCharging => Since != 0;

    /// <summary>The most charges that it may have now.</summary>
    public readonly int Limit(ChargeRules rules) => Math.Clamp(rules.Life - Dropped, 0, rules.Most);

    /// <summary>Adds what was charged up to a moment.</summary>
    public readonly GeneratorCharge At(long now, ChargeRules rules)
    {
        if (!IsCharging)
            return this;
        int limit = Limit(rules);
        int needed = Math.Min(rules.Minimum, limit);
        // A device whose clock was set back charges nothing, but loses nothing either.
        (long count, long begun) = Divide(Math.Max(0, now - Since), rules.Seconds);
        int charged = (int)Math.Min(HeldBack + count, limit);
        bool isEnough = Available > 0 || charged >= needed;
        GeneratorCharge next = this with
        {
            Available = Math.Min(isEnough ? Available + charged : 0, limit),
            HeldBack = isEnough ? 0 : charged,
            Since = now - begun,
            Remaining = rules.Seconds - begun,
            UntilMinimum = isEnough ? 0 : rules.Seconds - begun + rules.Seconds * (needed - charged - 1),
            WholeMinimum = needed * rules.Seconds,
        };
        return next.Available >= limit ? next.Full() : next;
    }

    /// <summary>Takes a charge for a drop. False: there was none, or it was the last one of the generator's life.</summary>
    public bool TryDrop(long now, ChargeRules rules)
    {
        if (Available <= 0)
            return false;
        Available--;
        if (!rules.IsEndless && ++Dropped >= rules.Life && Available == 0)
            return false;
        int needed = Math.Min(rules.Minimum, Limit(rules));
        WholeMinimum = needed * rules.Seconds;
        if (!IsCharging)
            (Since, Remaining) = (now, rules.Seconds);
        if (Available == 0)
            UntilMinimum = Remaining + rules.Seconds * (needed - HeldBack - 1);
        return true;
    }

    /// <summary>Adds charges. The next one was begun the given seconds ago.</summary>
    public readonly GeneratorCharge Add(int count, long begun, long now, ChargeRules rules)
    {
        int limit = Limit(rules);
        int needed = Math.Min(rules.Minimum, limit);
        int charged = HeldBack + count;
        bool isEnough = Available > 0 || charged >= needed;
        GeneratorCharge next = this with
        {
            Available = Math.Min(isEnough ? Available + charged : 0, limit),
            HeldBack = isEnough ? 0 : charged,
            Since = now - begun,
            Remaining = rules.Seconds - begun,
            WholeMinimum = needed * rules.Seconds,
        };
        return next.Available == limit ? next.Full() : next;
    }

    /// <summary>Moves on as if seconds had passed.</summary>
    public readonly GeneratorCharge Skip(float seconds, long now, ChargeRules rules)
    {
        if (!IsCharging)
            return this;
        GeneratorCharge next = this with { UntilMinimum = UntilMinimum - seconds };
        int remaining = (int)(Remaining - seconds);
        if (remaining >= 0)
            return next with { Remaining = remaining, Since = now - (rules.Seconds - remaining) };
        (long count, long begun) = Divide(-remaining, rules.Seconds);
        return next.Add((int)count + 1, begun, now, rules);
    }

    /// <summary>Makes an empty generator usable at once. The charge on its way goes on.</summary>
    public readonly GeneratorCharge SkipToMinimum(long now, ChargeRules rules) => this with
    {
        Available = Math.Clamp(rules.Life - Dropped, 0, rules.Minimum),
        HeldBack = 0,
        UntilMinimum = 0,
        Since = now - (rules.Seconds - (int)Remaining),
    };

    /// <summary>Lets an empty generator go with the charges that it has, and be it one.</summary>
    public readonly GeneratorCharge Release(ChargeRules rules)
    {
        int limit = Limit(rules);
        if (limit == 0)
            return this;
        return Available > 0 ? this with { UntilMinimum = 0 } : this with { Available = Math.Clamp(HeldBack, 1, limit), HeldBack = 0, UntilMinimum = 0 };
    }

    /// <summary>How often a time goes into another one, and what is left. Nothing goes into anything without end.</summary>
    private static (long Count, long Left) Divide(long time, int by) => by == 0 ? (0, time) : (time / by, time % by);

    private readonly GeneratorCharge Full() => this with { Since = 0, Remaining = 0, HeldBack = 0 };
}
