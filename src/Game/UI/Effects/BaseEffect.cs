namespace Solvira.UI.Effects;

/// <summary>
/// The life of an effect. Its target's own animation rests meanwhile, and whoever asked for the effect is told once
/// that it is over, however it ended.
/// </summary>
public abstract class BaseEffect : IEffect
{
    /// <summary>Lengths in settings count in units of the board's world; this is one of them on the canvas.</summary>
    public const float WorldUnit = 192;

    public bool Started { get; private set; }

    public bool Finished { get; private set; }

    public virtual bool IsTargetExist => Target is { IsAlive: true };

    protected Node Target { get; set; } = null!;

    protected Animator? Animator { get; private set; }

    protected Action? FinishedCallback { get; set; }

    protected IConfigsService? ConfigsService { get; } = DiContainer.Get<IConfigsService>();

    public virtual void Setup(Node target, IEffectParameters? effectParameters, Action? finishedCallback)
    {
        Target = target;
        FinishedCallback = finishedCallback;
    }

    public virtual void Start()
    {
        Started = true;
        Finished = false;
        Animator = Target.Get<Animator>();
        if (Animator != null)
            Animator.Enabled = false;
        OnStarted();
    }

    public abstract void Update();

    public void InvokeCleanupCallback()
    {
        Action? callback = FinishedCallback;
        FinishedCallback = null;
        WakeAnimator();
        OnCleanup();
        callback?.Invoke();
    }

    protected void Finish()
    {
        Started = false;
        Finished = true;
        Action? callback = FinishedCallback;
        FinishedCallback = null;
        callback?.Invoke();
        WakeAnimator();
        OnFinished();
    }

    protected virtual void OnStarted()
    {
    }

    protected virtual void OnFinished()
    {
    }

    protected virtual void OnCleanup()
    {
    }

    /// <summary>The settings of a name. Without them an effect plays by the defaults instead of not at all.</summary>
    protected T Config<T>(string name) where T : EffectConfig, new()
    {
        if (ConfigsService?.GetEffectConfig<T>(name) is { } config)
            return config;
        Log.Error($"[{GetType().Name}] There are no effect settings \"{name}\".");
        return new T();
    }

    private void WakeAnimator()
    {
        if (Animator is { IsAlive: true })
            Animator.Enabled = true;
    }
}
