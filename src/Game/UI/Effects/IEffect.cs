using Tavrel.Core.FieldElements;

namespace Solvira.UI.Effects;

/// <summary>A short effect on a node, run by the <see cref="IEffectsManager"/>.</summary>
public interface IEffect
{
    bool Started { get; }

    bool Finished { get; }

    bool IsTargetExist { get; }

    void Start();

    /// <summary>One frame.</summary>
    void Update();

    void Setup(Node target, IEffectParameters? effectParameters, Action? finishedCallback);

    /// <summary>Ends an effect whose target is gone.</summary>
    void InvokeCleanupCallback();
}

/// <summary>An effect on an element of the merge board.</summary>
public interface IEffectWithPresenter
{
    void Setup(IFieldElementPresenter presenter, IEffectParameters? effectParameters, Action? finishedCallback);

    IFieldElementPresenter GetPresenter();
}

/// <summary>What an effect needs to know besides its target.</summary>
public interface IEffectParameters
{
    /// <summary>Settings to use instead of the effect's own, or null.</summary>
    string? OverriddenName { get; }
}
