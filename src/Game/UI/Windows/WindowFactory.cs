namespace Solvira.UI.Windows;

/// <summary>Builds windows, the root that holds them, and the blackout behind them.</summary>
public interface IWindowFactory
{
    void LoadPrefabs();

    Node? GetRoot();

    BlackoutComponent? GetBlackout(Node parent);

    /// <summary>Builds a window that is filled from its arguments but not shown yet.</summary>
    Task<IWindowPresenter?> CreateWindow<TPresenter>(WindowCreateInfo createInfo, Node parent, IWindowArgs? windowArgs)
        where TPresenter : IWindowPresenter, new();
}

/// <inheritdoc cref="IWindowFactory"/>
public sealed class WindowFactory : IWindowFactory
{
    private Func<Node>? _rootPrefab;
    private Func<Node>? _blackoutPrefab;

    public void LoadPrefabs()
    {
        Analytics.LogEvent("load_window_prefabs");
        _rootPrefab = static () => new Node("WindowsRoot");
        _blackoutPrefab = BlackoutComponent.Build;
    }

    public Node? GetRoot() => _rootPrefab?.Invoke();

    public BlackoutComponent? GetBlackout(Node parent)
    {
        if (_blackoutPrefab == null)
            return null;
        Node blackout = parent.With(_blackoutPrefab());
        blackout.MoveToBack();
        return blackout.Get<BlackoutComponent>();
    }

    public async Task<IWindowPresenter?> CreateWindow<TPresenter>(WindowCreateInfo createInfo, Node parent, IWindowArgs? windowArgs)
        where TPresenter : IWindowPresenter, new()
    {
        if (string.IsNullOrEmpty(createInfo.PrefabPath))
            return null;
        var presenter = new TPresenter();
        Func<Node> template = await PrefabUtils.LoadPrefab(createInfo.PrefabPath, createInfo.IsAddressable);
        Node node = template();
        if (node.Components.FirstOrDefault(createInfo.Type.IsInstanceOfType) is not WindowBase window)
        {
            // Nobody could place or close a presenter without a window.
            Log.Error($"The template {createInfo.PrefabPath} has no {createInfo.Type.Name}.");
            node.DestroyNow();
            return null;
        }

        parent.Add(node);
        window.Initialize();
        try
        {
            presenter.Initialize(window, createInfo.LayerName, windowArgs);
        }
        catch
        {
            // The window system won't hear of it, so nobody else could close it.
            presenter.CloseImmediately();
            throw;
        }

        presenter.SetWindowLayer();
        presenter.SetWindowActive(false);
        return presenter;
    }
}
