namespace Solvira.Core;

/// <summary>What somebody hears on the message bus, and which values he follows, so that he can stop all of it at once.</summary>
public sealed class Subscriptions(IMessageBus messageBus)
{
    private readonly List<Action> _leave = [];

    public void Add<T>(Action<T> listener) where T : IMessage
    {
        messageBus.AddListener(listener);
        _leave.Add(() => messageBus.RemoveListener(listener));
    }

    /// <summary>Hears a value now, and whenever it changes.</summary>
    public void Follow<T>(Bindable<T> value, Action<T> changed)
    {
        value.Subscribe(changed, true);
        _leave.Add(() => value.Unsubscribe(changed));
    }

    public void Clear()
    {
        foreach (Action leave in _leave)
            leave();
        _leave.Clear();
    }
}
