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
    void Setup(IEffectTarget presenter, IEffectParameters? effectParameters, Action? finishedCallback);

    IEffectTarget GetPresenter();
}

/// <summary>What an effect needs to know besides its target.</summary>
public interface IEffectParameters
{
    /// <summary>Settings to use instead of the effect's own, or null.</summary>
    string? OverriddenName { get; }
}

/// <summary>An element of the board, as far as effects play with it.</summary>
public interface IEffectTarget
{
    /// <summary>The element's node.</summary>
    Node RectTransform { get; }

    /// <summary>Decides how high the element is drawn.</summary>
    Canvas? Canvas { get; }

    /// <summary>A busy element takes no part in merges and drags.</summary>
    void SetBusy(bool isBusy);

    /// <summary>Finds out again whether somebody's order asks for the element.</summary>
    void CheckIfInNpcOrder();
}
