using Tavrel.Game.Rules;

namespace Tavrel.Core.FieldElements;

/// <summary>The charges of a generator. Views follow those of its values that can be bound.</summary>
public sealed class GeneratorParameters
{
    /// <summary>All of it. Whoever hears of a change finds everything else changed already.</summary>
    internal GeneratorCharge Charge
    {
        get;
        set
        {
            field = value;
            MinDropChargeTime.Value = value.UntilMinimum;
            AvailableToDrop.Value = value.Available;
        }
    }

    /// <summary>What it can drop now.</summary>
    public Bindable<int> AvailableToDrop { get; } = new();

    /// <summary>Seconds until an empty generator can be used again.</summary>
    public Bindable<float> MinDropChargeTime { get; } = new();

    /// <summary>Charges that an empty generator holds back until it has enough of them.</summary>
    public int ChargedCount => Charge.HeldBack;

    /// <summary>When the charge on its way was begun, in Unix seconds; 0 when none is.</summary>
    public long StartChargingTime => Charge.Since;

    public bool Charging => Charge.IsCharging;

    public float RemainChargeTime => Charge.Remaining;

    /// <summary>Seconds that an empty generator rests in all.</summary>
    public float MinDropFullChargeTime => Charge.WholeMinimum;

    public int DroppedElements => Charge.Dropped;
}

/// <summary>The rounds of a generator that spreads things around itself.</summary>
public sealed class SpreadGeneratorParameters
{
    /// <summary>What it has dropped in this round.</summary>
    public int SpawnCount { get; set; }

    /// <summary>Rounds that are over.</summary>
    public int Stack { get; set; }

    /// <summary>Seconds until the next round. It goes on falling while there is no room.</summary>
    public Bindable<float> RemainSpawnTime { get; } = new();

    /// <summary>The round is due and waits for room.</summary>
    public bool IsReadyToProcess { get; set; }
}

/// <summary>The wait before a closed generator can be used.</summary>
public sealed class GeneratorOpenParameters
{
    /// <summary>Unix seconds; 0 until somebody begins to open it.</summary>
    public long StartOpeningTime { get; set; }

    public bool IsOpening => StartOpeningTime != 0;

    /// <summary>Seconds.</summary>
    public Bindable<float> RemainingTime { get; } = new();
}
