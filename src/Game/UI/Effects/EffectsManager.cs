namespace Solvira.UI.Effects;

/// <summary>Runs all effects, a step each frame.</summary>
public interface IEffectsManager
{
    /// <summary>Starts an effect at once.</summary>
    void AddEffect(IEffect effect);

    bool IsEffectExist { get; }
}

/// <inheritdoc cref="IEffectsManager"/>
public sealed class EffectsManager : IEffectsManager, IUpdatable
{
    private readonly List<IEffect> _effectControllers = [];

    public bool IsEffectExist => _effectControllers.Count > 0;

    public void AddEffect(IEffect effect)
    {
        _effectControllers.Add(effect);
        effect.Start();
    }

    /// <summary>An effect that another one's end begins has its first frame at once.</summary>
    public void Update()
    {
        for (int i = 0; i < _effectControllers.Count; i++)
        {
            if (IsOver(_effectControllers[i]))
                _effectControllers.RemoveAt(i--);
        }
    }

    /// <summary>An effect that fails ends, so that it does not hold up the others in every frame.</summary>
    private static bool IsOver(IEffect effect)
    {
        try
        {
            if (effect.IsTargetExist)
            {
                effect.Update();
                return effect.Finished;
            }

            effect.InvokeCleanupCallback();
        }
        catch (Exception error)
        {
            Log.Error($"[EffectsManager] {effect.GetType().Name} failed", error);
        }

        return true;
    }
}
