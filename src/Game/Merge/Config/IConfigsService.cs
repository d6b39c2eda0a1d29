namespace Tavrel.Core.Services;

/// <summary>Everything about the merge game that its authors have set.</summary>
public interface IConfigsService
{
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
