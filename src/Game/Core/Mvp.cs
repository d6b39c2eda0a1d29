namespace Solvira.Core.MVP;

public interface IModel;

/// <summary>The state of a screen or widget.</summary>
public abstract class Model : IModel;

public interface IView
{
    event Action? InitializeEvent;

    event Action? DestroyEvent;

    Node Node { get; }

    void Initialize();
}

/// <summary>What the player sees of a model; tells when it is ready and when it ends.</summary>
public abstract class View : Component, IView
{
    public virtual event Action? InitializeEvent;

    public virtual event Action? DestroyEvent;

    public virtual void Initialize() => InitializeEvent?.Invoke();

    protected override void Destroyed() => DestroyEvent?.Invoke();
}

public interface IPresenter
{
    void Initialize(IView view);
}

/// <summary>Joins a view to its model, and ends with the view.</summary>
public abstract class Presenter<TView, TModel> : IPresenter, IDisposable
    where TView : class, IView
    where TModel : IModel, new()
{
    /// <summary>The view given to <see cref="Initialize"/>, or null when it is of another kind.</summary>
    public TView View { get; private set; } = null!;

    public TModel Model { get; } = new();

    public void Initialize(IView view)
    {
        View = (view as TView)!;
        view.DestroyEvent += Dispose;
        OnInitialize(View);
    }

    public void Dispose()
    {
        if (View is Component { IsAlive: true })
            View.DestroyEvent -= Dispose;
        OnDispose();
    }

    protected virtual void OnInitialize(TView view)
    {
    }

    protected virtual void OnDispose()
    {
    }
}
