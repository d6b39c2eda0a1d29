namespace Solvira.Core;

/// <summary>Binds the services of a scene, or of the whole program, as soon as its node joins the stage.</summary>
public abstract class DiRoot : Component
{
    /// <summary>Registers the bindings and then sets them up, without running.</summary>
    public void Install()
    {
        OnInstall();
        PostInstall();
    }

    protected abstract void OnInstall();

    protected static void PostInstall() => DiContainer.PostProcess();

    protected virtual void Run()
    {
    }

    protected override void Created()
    {
        Install();
        Run();
    }
}

/// <summary>What one scene bound under its key, so that all of it can be dropped with the scene.</summary>
public sealed class SceneBindings(string key)
{
    private readonly HashSet<Type> _registered = [];

    public T? Get<T>() where T : class => DiContainer.Get<T>(key);

    public DiHandler Register<TClass>() where TClass : class
    {
        _registered.Add(typeof(TClass));
        return DiContainer.Register<TClass>(key);
    }

    public DiHandler RegisterInterfacesFor<TClass>() where TClass : class
    {
        _registered.UnionWith(DiContainer.BindableInterfaces(typeof(TClass)));
        return DiContainer.RegisterInterfacesFor<TClass>(key);
    }

    public void Clear()
    {
        foreach (Type type in _registered)
            DiContainer.Drop(type, key);
    }
}
