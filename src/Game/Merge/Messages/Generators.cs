namespace Tavrel.Game.Messages;

// What generators do. Each message names the cell of the one that it is about.

/// <summary>Somebody begins to open a generator.</summary>
public sealed class GeneratorOpenStartMessage : IMessage
{
    public GridPoint GeneratorPoint { get; set; }
}

/// <summary>A generator is open.</summary>
public sealed class GeneratorOpenedMessage : IMessage
{
    public GridPoint GeneratorPoint { get; set; }
}

/// <summary>A generator that was empty can be used again.</summary>
public sealed class GeneratorRestoredMessage : IMessage
{
    public GridPoint GeneratorPoint { get; set; }
}

/// <summary>The charge of a generator has changed.</summary>
public sealed class CheckGeneratorMessage : IMessage
{
    public GridPoint GeneratorPoint { get; set; }
}

/// <summary>The battery of a generator has to be drawn anew.</summary>
public sealed class BatteryStateMessage : IMessage
{
    public GridPoint GeneratorPoint { get; set; }
}

/// <summary>A generator was asked for something and has nothing.</summary>
public sealed class GeneratorBusyMessage : IMessage
{
    public GridPoint Point { get; set; }
}

/// <summary>A generator may have become usable, or no longer be.</summary>
public sealed class CheckEnableGeneratorMessage : IMessage
{
    public GridPoint GeneratorPoint { get; set; }

    public bool IsEnable { get; set; }
}

/// <summary>The timer of a generator that spreads things has to be read again.</summary>
public sealed class SpreadGeneratorTimerMessage : IMessage
{
    public GridPoint GeneratorPoint { get; set; }
}

/// <summary>Taps now cost twice the energy and bring something better, or no longer do.</summary>
public sealed class GeneratorBoosterEnabledChangedMessage : IMessage;

/// <summary>Time goes by faster for everything that charges.</summary>
public sealed class SkipTimeMessage : IMessage
{
    public int Seconds { get; set; }
}
