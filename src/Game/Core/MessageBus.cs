namespace Solvira.Core;

/// <summary>Tells everyone who listens what happened, at once and in the order in which they began to listen.</summary>
public interface IMessageBus
{
    void DefineMessage<T>() where T : IMessage;

    void AddListener<T>(Action<T> listener) where T : IMessage;

    void RemoveListener<T>(Action<T> listener) where T : IMessage;

    void Fire<T>(T message) where T : IMessage;

    /// <summary>Gives each listener a new message of its own.</summary>
    void Fire<T>() where T : IMessage, new();
}

/// <inheritdoc cref="IMessageBus"/>
public sealed class MessageBus : IMessageBus, IInitializable
{
    private static readonly Dictionary<Type, List<Delegate>> Messages = [];

    /// <summary>Gives every kind of message an empty list of listeners.</summary>
    public void Initialize()
    {
        foreach (Type type in typeof(MessageBus).Assembly.GetTypes())
        {
            if (type is { IsClass: true, IsAbstract: false } && typeof(IMessage).IsAssignableFrom(type))
                Messages[type] = [];
        }
    }

    public void DefineMessage<T>() where T : IMessage => Messages.TryAdd(typeof(T), []);

    public void AddListener<T>(Action<T> listener) where T : IMessage
    {
        if (!Messages.TryGetValue(typeof(T), out List<Delegate>? listeners))
        {
            Log.Warning($"Message with type {typeof(T).Name} was not defined and will added to cache.");
            Messages[typeof(T)] = listeners = [];
        }

        listeners.Add(listener);
    }

    public void RemoveListener<T>(Action<T> listener) where T : IMessage
    {
        if (Messages.TryGetValue(typeof(T), out List<Delegate>? listeners))
            listeners.Remove(listener);
    }

    public void Fire<T>(T message) where T : IMessage
    {
        // The debug overlay writes into the log itself, and a streamed reply comes in hundreds of pieces.
        if (message is not (EventLogMessage or DialogCharacterChatReceived))
            LogFire<T>();
        Deliver(() => message);
    }

    public void Fire<T>() where T : IMessage, new()
    {
        LogFire<T>();
        Deliver(static () => new T());
    }

    private static void LogFire<T>() => Log.Info("[MessageBus] Fire " + typeof(T).Name);

    private static void Deliver<T>(Func<T> message) where T : IMessage
    {
        if (!Messages.TryGetValue(typeof(T), out List<Delegate>? listeners))
            return;
        foreach (Delegate listener in listeners.ToArray())
        {
            // One that was removed by an earlier listener must not hear of it any more.
            if (listeners.Contains(listener))
                InvokeListener((Action<T>)listener, message());
        }
    }

    private static void InvokeListener<T>(Action<T> listener, T message) where T : IMessage
    {
        try
        {
            listener(message);
        }
        catch (Exception error)
        {
            Log.Error("[MessageBus] Listener failed. message: " + typeof(T).Name, error);
        }
    }
}
