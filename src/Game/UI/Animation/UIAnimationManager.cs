namespace Solvira.UI.Animation;

/// <summary>Steps all small animations of the interface once a frame.</summary>
public interface IUIAnimationManager
{
    /// <summary>Takes a command over. <paramref name="processImmediately"/> takes its first step now.</summary>
    void Register(IUIAnimationCommand? command, bool processImmediately);

    void CancelAll(bool withFinishedEvent);

    /// <summary>Cancels the commands of exactly this type.</summary>
    void CancelAll<T>(bool withFinishedEvent) where T : IUIAnimationCommand;

    void CancelAll(Node? root, bool withFinishedEvent);

    void CancelAll<T>(Node? root, bool withFinishedEvent) where T : IUIAnimationCommand;

    /// <summary>Whether there is a command for the node. A cancelled one counts until the next frame.</summary>
    bool IsCommandRegistered(Node? root);

    bool IsCommandRegistered<T>(Node? root) where T : IUIAnimationCommand;
}

/// <inheritdoc cref="IUIAnimationManager"/>
public sealed class UIAnimationManager : IUIAnimationManager, IUpdatable
{
    private readonly List<IUIAnimationCommand> _commands = [];

    public void Register(IUIAnimationCommand? command, bool processImmediately)
    {
        if (command == null)
            return;
        _commands.Add(command);
        (command as IInitializable)?.Initialize();
        if (processImmediately)
            command.Process();
    }

    public void CancelAll(bool withFinishedEvent) => Cancel(static _ => true, withFinishedEvent);

    public void CancelAll<T>(bool withFinishedEvent) where T : IUIAnimationCommand =>
        Cancel(static command => command.GetType() == typeof(T), withFinishedEvent);

    public void CancelAll(Node? root, bool withFinishedEvent) => Cancel(command => command.Root == root, withFinishedEvent);

    public void CancelAll<T>(Node? root, bool withFinishedEvent) where T : IUIAnimationCommand =>
        Cancel(command => command.Root == root && command.GetType() == typeof(T), withFinishedEvent);

    public bool IsCommandRegistered(Node? root) => _commands.Exists(command => command.Root == root);

    public bool IsCommandRegistered<T>(Node? root) where T : IUIAnimationCommand =>
        _commands.Exists(command => command.Root == root && command.GetType() == typeof(T));

    /// <summary>Commands that others register meanwhile have their turn in the same frame.</summary>
    public void Update()
    {
        for (int i = 0; i < _commands.Count; i++)
        {
            IUIAnimationCommand command = _commands[i];
            if (!TryProcess(command) || command.State == UIAnimationState.Finished)
            {
                Log.Info("UI animation command finished. type: " + command.GetType().Name);
                (command as IDisposable)?.Dispose();
                _commands.RemoveAt(i--);
            }
        }
    }

    /// <summary>A command that fails is dropped, so that it does not hold up the others in every frame.</summary>
    private static bool TryProcess(IUIAnimationCommand command)
    {
        try
        {
            command.Process();
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"[UIAnimationManager] {command.GetType().Name} failed", error);
            return false;
        }
    }

    private void Cancel(Func<IUIAnimationCommand, bool> matches, bool withFinishedEvent)
    {
        for (int i = 0; i < _commands.Count; i++)
        {
            if (matches(_commands[i]))
                _commands[i].Cancel(withFinishedEvent);
        }
    }
}
