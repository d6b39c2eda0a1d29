/*
 * Keeps one static SceneBindings for the store: StoreRoot registers services through it, Get
 * resolves them, and Clear must run when the store ends, because the static field outlives the
 * scene.
 */
namespace Solvira.Store;

/// <summary>The services of the store, which end with it.</summary>
public static class DiContainerStore
{
    public const string kNamespace = "Store";

    private static readonly SceneBindings Bindings = new(kNamespace);

    public static T? Get<T>() where T : class => Bindings.Get<T>();

    public static DiHandler Register<T>() where T : class => Bindings.Register<T>();

    public static DiHandler RegisterInterfacesFor<T>() where T : class => Bindings.RegisterInterfacesFor<T>();

    public static void Clear() => Bindings.Clear();
}
