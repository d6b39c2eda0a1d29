namespace Solvira.Core;

/// <summary>What somebody hears on the message bus, so that he can stop listening to all of it at once.</summary>
public sealed class Subscriptions(IMessageBus messageBus)
{
    private readonly List<Action> _leave = [];

    public void Add<T>(Action<T> listener) where T : IMessage
    {
        messageBus.AddListener(listener);
        _leave.Add(() => messageBus.RemoveListener(listener));
    }

    public void Clear()
    {
        foreach (Action leave in _leave)
            leave();
        _leave.Clear();
    }
}
