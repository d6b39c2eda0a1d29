namespace Solvira.UI.Windows;

public enum WindowState
{
    None = 0,
    Opening = 1,
    Opened = 2,
    Hiding = 3,
    Hidden = 4,
    Closing = 5,
    Closed = 6,
}

/// <summary>What a window is opened with.</summary>
public interface IWindowArgs;

/// <summary>What one kind of window is opened with. It names the presenter, so that whoever opens it need not.</summary>
public interface IWindowArgs<TPresenter> : IWindowArgs where TPresenter : IWindowPresenter;

/// <summary>For windows that need nothing to open.</summary>
public sealed record WindowArgs : IWindowArgs;

/// <summary>The state of a window. One that has none beyond what it shows uses this as it is.</summary>
public class WindowModel : Model;

/// <summary>A window asks to be closed.</summary>
public sealed class CloseWindowMessage : IMessage
{
    public IWindowPresenter? Presenter;
}

/// <summary>A window as the window system drives it.</summary>
public interface IWindowPresenter
{
    string Layer { get; }

    bool OverrideSorting { get; }

    int SortingOrder { get; }

    WindowState State { get; }

    /// <summary>True while the window's node exists.</summary>
    bool IsValid { get; }

    void Initialize(IView view, string layer, IWindowArgs? windowArgs);

    void Show();

    void Hide();

    void Close();

    void CloseImmediately();

    void SetWindowActive(bool active);

    void SetWindowLayer();

    void SetSortingOrder(int sortingOrder);
}

/// <summary>
/// Joins a window to its model and takes it through its life. A window overrides <see cref="OnInitialize(IWindowArgs?)"/>
/// to read its arguments, and <see cref="OnDestroyWindow"/> to let go of what it listens to.
/// </summary>
public abstract class WindowPresenter<TWindow, TModel> : Presenter<TWindow, TModel>, IWindowPresenter
    where TWindow : WindowBase
    where TModel : WindowModel, new()
{
    private WindowState _state;

    public virtual string Layer { get; private set; } = "";

    public virtual bool OverrideSorting => View.OverrideSorting;

    public virtual int SortingOrder => View.SortingOrder;

    public virtual WindowState State => _state;

    public virtual bool IsValid => View is { IsAlive: true };

    protected IMessageBus MessageBus { get; private set; } = null!;

    protected IWindowSystem WindowSystem { get; private set; } = null!;

    public virtual void Initialize(IView view, string layer, IWindowArgs? windowArgs)
    {
        Initialize(view);
        MessageBus = DiContainer.Get<IMessageBus>()!;
        WindowSystem = DiContainer.Get<IWindowSystem>()!;
        Layer = layer;
        OnInitialize(windowArgs);
    }

    public virtual void Show()
    {
        _state = WindowState.Opening;
        View.ShowStartEvent += OnWindowStartShowing;
        View.ShowEndEvent += OnWindowShown;
        View.Show();
    }

    /// <summary>Closes the window so that it can be shown again.</summary>
    public virtual void Hide() => StartClosing(WindowState.Hiding);

    public virtual void Close() => StartClosing(WindowState.Closing);

    public virtual void CloseImmediately()
    {
        StartClosing(WindowState.Closing);
        OnWindowClosed();
    }

    public virtual void SetWindowActive(bool active) => View.Node.Active = active;

    public virtual void SetWindowLayer() => View.SetLayer(Layer);

    public virtual void SetSortingOrder(int sortingOrder) => View.SetSortingOrder(sortingOrder);

    protected virtual void OnInitialize(IWindowArgs? args)
    {
    }

    /// <summary>The window has closed and is about to be destroyed.</summary>
    protected virtual void OnDestroyWindow()
    {
    }

    protected virtual void OnWindowStartShowing()
    {
        View.ShowStartEvent -= OnWindowStartShowing;
        SetWindowActive(true);
    }

    protected virtual void OnWindowShown()
    {
        View.ShowEndEvent -= OnWindowShown;
        View.InitiateCloseEvent -= AskToClose;
        View.InitiateCloseEvent += AskToClose;
        _state = WindowState.Opened;
    }

    protected virtual void OnWindowStartClosing()
    {
        View.CloseStartEvent -= OnWindowStartClosing;
        View.InitiateCloseEvent -= AskToClose;
    }

    protected virtual void OnWindowClosed()
    {
        View.CloseEndEvent -= OnWindowClosed;
        switch (_state)
        {
            case WindowState.Hiding:
                _state = WindowState.Hidden;
                SetWindowActive(false);
                break;
            case WindowState.Closing:
                _state = WindowState.Closed;
                SetWindowActive(false);
                DestroyWindow();
                break;
        }
    }

    protected override void OnDispose()
    {
        if (IsValid)
            View.InitiateCloseEvent -= AskToClose;
    }

    private void StartClosing(WindowState state)
    {
        _state = state;
        // An opening that is cut short must not report later that the window is open.
        View.ShowStartEvent -= OnWindowStartShowing;
        View.ShowEndEvent -= OnWindowShown;
        View.CloseStartEvent -= OnWindowStartClosing;
        View.CloseEndEvent -= OnWindowClosed;
        View.CloseStartEvent += OnWindowStartClosing;
        View.CloseEndEvent += OnWindowClosed;
        View.Close();
    }

    private void DestroyWindow()
    {
        OnDestroyWindow();
        View.InitiateCloseEvent -= AskToClose;
        View.Node.Destroy();
    }

    private void AskToClose() => MessageBus.Fire(new CloseWindowMessage { Presenter = this });
}

/// <summary>A window that can't do without its arguments.</summary>
public abstract class WindowPresenter<TWindow, TModel, TArgs> : WindowPresenter<TWindow, TModel>
    where TWindow : WindowBase
    where TModel : WindowModel, new()
    where TArgs : class, IWindowArgs
{
    protected sealed override void OnInitialize(IWindowArgs? args)
    {
        if (args is TArgs own)
            OnInitialize(own);
        else
            Log.Error($"{GetType().Name}: args is not of type {typeof(TArgs).Name}");
    }

    protected abstract void OnInitialize(TArgs args);
}
