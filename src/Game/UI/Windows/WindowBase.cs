namespace Solvira.UI.Windows;

/// <summary>Hears what a window's animation does.</summary>
public interface IWindowAnimationListener
{
    void OnOpenStarted();

    void OnOpenFinished();

    void OnCloseStarted();

    void OnCloseFinished();
}

/// <summary>Moves a window in and out. A component of this kind on the window's node is found by itself.</summary>
public interface IWindowAnimationController
{
    void Initialize(IWindowAnimationListener listener);

    void OpenWindow();

    void CloseWindow();

    void OnOpenEnd();

    void OnCloseEnd();
}

public interface IWindow : IView
{
    event Action? InitiateCloseEvent;

    event Action? ShowStartEvent;

    event Action? ShowEndEvent;

    event Action? CloseStartEvent;

    event Action? CloseEndEvent;

    bool OverrideSorting { get; }

    int SortingOrder { get; }

    void Show();

    void Close();

    void SetLayer(string? layer);

    void SetSortingOrder(int sortingOrder);
}

/// <summary>The part of a window that the player sees. Its template is built by the window's own class.</summary>
public abstract class WindowBase : View, IWindow, IWindowAnimationListener
{
    private IWindowAnimationController? _animationController;
    private Canvas? _canvas;
    private Node? _shield;

    /// <summary>The player wants the window to close.</summary>
    public virtual event Action? InitiateCloseEvent;

    public virtual event Action? ShowStartEvent;

    public virtual event Action? ShowEndEvent;

    public virtual event Action? CloseStartEvent;

    public virtual event Action? CloseEndEvent;

    public Button? CloseButton { get; set; }

    public Button? ClickOutsideArea { get; set; }

    public virtual bool OverrideSorting => WindowCanvas.OverrideSorting;

    public virtual int SortingOrder => WindowCanvas.Order;

    private Canvas WindowCanvas => _canvas ??= Node.Get<Canvas>() ?? Node.With(new Canvas { OverrideSorting = false });

    private IWindowAnimationController AnimationController
    {
        get
        {
            if (_animationController != null)
                return _animationController;
            _animationController = Node.Get<IWindowAnimationController>() ?? new WindowDefaultAnimationController();
            _animationController.Initialize(this);
            return _animationController;
        }
    }

    public virtual void Show()
    {
        _shield?.Active = false;
        ListenToButtons(false);
        ListenToButtons(true);
        AnimationController.OpenWindow();
    }

    public virtual void Close()
    {
        ListenToButtons(false);
        // A second tap must not do again what the first has done.
        _shield ??= Node.With(new Node("Shield") { new Button() });
        _shield.Active = true;
        AnimationController.CloseWindow();
    }

    /// <summary>Without a layer the window is drawn where it stands in the tree.</summary>
    public virtual void SetLayer(string? layer)
    {
        WindowCanvas.OverrideSorting = !string.IsNullOrEmpty(layer);
        WindowCanvas.Layer = string.IsNullOrEmpty(layer) ? Stage.SortingLayers[0] : layer;
    }

    public virtual void SetSortingOrder(int sortingOrder) => WindowCanvas.Order = sortingOrder;

    /// <summary>Takes away the ways out of a question without whose answer the game can't go on.</summary>
    public void SetNeeded(bool isNeeded) => CloseButton!.Node.Active = ClickOutsideArea!.Interactable = !isNeeded;

    public virtual void OnOpenStarted() => ShowStartEvent?.Invoke();

    public virtual void OnOpenFinished() => ShowEndEvent?.Invoke();

    public virtual void OnCloseStarted() => CloseStartEvent?.Invoke();

    public virtual void OnCloseFinished() => CloseEndEvent?.Invoke();

    protected override void Destroyed()
    {
        base.Destroyed();
        ListenToButtons(false);
    }

    private void ListenToButtons(bool listen)
    {
        foreach (Button? button in (ReadOnlySpan<Button?>)[CloseButton, ClickOutsideArea])
        {
            if (button == null)
                continue;
            if (listen)
                button.Clicked += AskToClose;
            else
                button.Clicked -= AskToClose;
        }
    }

    private void AskToClose() => InitiateCloseEvent?.Invoke();
}

/// <summary>Shows and closes a window at once.</summary>
public sealed class WindowDefaultAnimationController : IWindowAnimationController
{
    private IWindowAnimationListener _listener = null!;

    public void Initialize(IWindowAnimationListener listener) => _listener = listener;

    public void OpenWindow()
    {
        _listener.OnOpenStarted();
        OnOpenEnd();
    }

    public void CloseWindow()
    {
        _listener.OnCloseStarted();
        OnCloseEnd();
    }

    public void OnOpenEnd() => _listener.OnOpenFinished();

    public void OnCloseEnd() => _listener.OnCloseFinished();
}
