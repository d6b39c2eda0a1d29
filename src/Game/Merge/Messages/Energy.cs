namespace Tavrel.Game.Messages;

/// <summary>Energy is coming back, or has stopped doing so.</summary>
public sealed class StartChargingMessage : IMessage
{
    /// <summary>Seconds until the next point; -1 when none is on its way.</summary>
    public long RemainingTime;
}

/// <summary>The countdown to the next point of energy has ended.</summary>
public sealed class EnergyRestoredMessage : IMessage;
