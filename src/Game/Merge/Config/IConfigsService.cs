namespace Tavrel.Core.Services;

/// <summary>Everything about the merge game that its authors have set.</summary>
public interface IConfigsService
{
    GameConfig GameConfig { get; }

    /// <summary>The settings of an effect, or null when there are none of this name and kind.</summary>
    T? GetEffectConfig<T>(string name) where T : EffectConfig;
}

/// <summary>Settings of an effect, found by their name.</summary>
public abstract class EffectConfig
{
    public string Name { get; init; } = "";

    /// <summary>Seconds.</summary>
    public float Duration { get; init; }
}

/// <summary>The board's pace.</summary>
public sealed class GameConfig
{
    /// <summary>At this energy nothing comes back any more.</summary>
    public int EnergyCap { get; init; }

    /// <summary>Seconds for a point of energy.</summary>
    public int EnergyRestoreTime { get; init; }
}

/// <summary>What things on the board cost.</summary>
public enum CurrencyType
{
    /// <summary>Coins.</summary>
    Soft = 0,

    /// <summary>Diamonds.</summary>
    Hard = 1,
    Energy = 2,
}
