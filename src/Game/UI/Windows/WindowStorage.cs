namespace Solvira.UI.Windows;

/// <summary>The layers on which windows stand, from back to front.</summary>
public static class SortingLayers
{
    public const string Main = SortingLayer.Main;
    public const string Popup = SortingLayer.Popup;
    public const string Modal = SortingLayer.Modal;
    public const string Tutorial = SortingLayer.Tutorial;
}

/// <summary>A class that knows how its own nodes are built.</summary>
public interface ITemplate
{
    static abstract Node Build();
}

/// <summary>How a window is built and where it stands.</summary>
/// <param name="IsAddressable">Whether what the template needs is downloaded content.</param>
public readonly record struct WindowCreateInfo(string LayerName, string PrefabPath, Type Type, bool IsAddressable);

/// <summary>The windows that can be opened now, by their presenters.</summary>
public static class WindowStorage
{
    private static readonly Dictionary<Type, WindowCreateInfo> Windows = [];

    /// <param name="scene">The life of the scene with which the window leaves, if it belongs to one.</param>
    public static void Register<TPresenter, TWindow>(string prefabName, string layerName, bool isAddressable, CancellationToken scene = default)
        where TPresenter : IWindowPresenter, new()
        where TWindow : WindowBase, ITemplate
    {
        PrefabUtils.Define(prefabName, TWindow.Build);
        Windows[typeof(TPresenter)] = new(layerName, prefabName, typeof(TWindow), isAddressable);
        scene.Register(Drop<TPresenter>);
    }

    public static bool Knows<TPresenter>() => Windows.ContainsKey(typeof(TPresenter));

    public static WindowCreateInfo GetWindowInfo<TPresenter>() => GetWindowInfo(typeof(TPresenter));

    public static WindowCreateInfo GetWindowInfo(Type type) =>
        Windows.TryGetValue(type, out WindowCreateInfo info) ? info : throw new InvalidOperationException($"Window info for {type.FullName} not found");

    public static void Drop<TPresenter>() => Windows.Remove(typeof(TPresenter));
}
