namespace Solvira.Core;

/// <summary>Marks a property or field that the container fills before <see cref="IInitializable.Initialize"/>.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class IntroduceAttribute(string key = "") : Attribute
{
    public string Key { get; } = key;
}

/// <summary>A service that starts its work once its own services are there.</summary>
public interface IInitializable
{
    void Initialize();
}

/// <summary>A service with work in every frame.</summary>
public interface IUpdatable
{
    void Update();
}

/// <summary>
/// The one container of the process. A service is found by its interface and a key: "" for what lives as long as
/// the program, the scene's name for what ends with a scene. Main thread only.
/// </summary>
public static class DiContainer
{
    private static readonly HashSet<Type> ReservedInterfaces =
    [
        typeof(IInitializable), typeof(IUpdatable), typeof(IDisposable),
        typeof(IMonoApplicationPauseHandler), typeof(IMonoApplicationQuitHandler), typeof(IMonoUpdateHandler),
        typeof(Story.IReplayGroups),
    ];

    private static readonly List<IUpdatable> UpdatableObjects = [];
    private static readonly Dictionary<Type, Dictionary<string, DiHandler>> TypesHandlers = [];
    private static IUpdatable[]? _tick;

    /// <summary>Binds a class under its own type.</summary>
    public static DiHandler Register<TClass>(string key = "") where TClass : class => Register<TClass, TClass>(key);

    /// <summary>Binds a class under another type.</summary>
    public static DiHandler Register<TBound, TClass>(string key = "") where TClass : class, TBound
    {
        var handler = new DiHandler();
        handler.AddDependency<TClass>();
        return Bind<TClass>(typeof(TBound), handler, key);
    }

    /// <summary>Binds one instance of a class under every interface that it implements.</summary>
    public static DiHandler RegisterInterfacesFor<TClass>(string key = "") where TClass : class
    {
        var handler = new DiHandler();
        handler.AddDependency<TClass>();
        foreach (Type type in BindableInterfaces(typeof(TClass)))
            Bind<TClass>(type, handler, key);
        return handler;
    }

    public static T? Get<T>(string key = "") where T : class => Get(typeof(T), key) as T;

    public static void Drop<T>(string key = "") => Drop(typeof(T), key);

    public static void Drop(Type type, string key)
    {
        if (!TypesHandlers.TryGetValue(type, out Dictionary<string, DiHandler>? handlers))
        {
            Log.Warning($"Binding for {type.Name} was not found");
            return;
        }

        if (!handlers.TryGetValue(key, out DiHandler? handler))
        {
            Log.Warning($"Binding for {type.Name} with key '{key}' was not found");
            return;
        }

        handler.Clear();
        handlers.Remove(key);
        if (handlers.Count == 0)
            TypesHandlers.Remove(type);
    }

    /// <summary>Forgets everything without disposing it.</summary>
    public static void Clear()
    {
        foreach (Dictionary<string, DiHandler> handlers in TypesHandlers.Values)
            handlers.Clear();
        TypesHandlers.Clear();
        UpdatableObjects.Clear();
        _tick = null;
    }

    internal static IEnumerable<Type> BindableInterfaces(Type type) =>
        type.GetInterfaces().Where(candidate => !ReservedInterfaces.Contains(candidate));

    internal static object? Get(Type type, string key)
    {
        if (TypesHandlers.TryGetValue(type, out Dictionary<string, DiHandler>? handlers) && handlers.TryGetValue(key, out DiHandler? handler))
            return handler.Setup();
        Log.Error($"Bindings for {type.Name} were not found");
        return null;
    }

    /// <summary>Sets up every binding that is not set up yet, in the order in which they were made.</summary>
    internal static void PostProcess()
    {
        DiHandler[] all = [.. TypesHandlers.Values.SelectMany(handlers => handlers.Values)];
        foreach (DiHandler handler in all)
            handler.Setup();
    }

    /// <summary>One frame for every service that wants it. Those that join or leave meanwhile count from the next one.</summary>
    internal static void Update()
    {
        foreach (IUpdatable updatable in _tick ??= [.. UpdatableObjects])
            updatable.Update();
    }

    internal static void Join(IUpdatable updatable)
    {
        if (UpdatableObjects.Contains(updatable))
            return;
        UpdatableObjects.Add(updatable);
        _tick = null;
    }

    internal static void Leave(IUpdatable updatable)
    {
        UpdatableObjects.Remove(updatable);
        _tick = null;
    }

    private static DiHandler Bind<TClass>(Type type, DiHandler handler, string key)
    {
        if (!TypesHandlers.TryGetValue(type, out Dictionary<string, DiHandler>? handlers))
            TypesHandlers[type] = handlers = [];
        if (!handlers.TryAdd(key, handler))
            throw new InvalidOperationException($"Container already has dependency with key '{key}': {type.Name} -> {typeof(TClass).Name}");
        return handler;
    }
}
