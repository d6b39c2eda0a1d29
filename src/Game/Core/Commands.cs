namespace Solvira.Core.Commands;

public interface ICommand
{
    event Action<ICommand>? Finished;

    void Execute();

    Task ExecuteAsync();
}

/// <summary>A piece of work that says itself when it has ended.</summary>
public abstract class Command : ICommand, IDisposable
{
    public virtual event Action<ICommand>? Finished;

    public void Dispose() => OnDispose();

    public virtual void Execute()
    {
    }

    /// <summary>Runs <see cref="Execute"/> on a worker thread. Override it for work that touches nodes.</summary>
    public virtual Task ExecuteAsync() => Task.Run(Execute);

    protected virtual void Finish()
    {
        Finished?.Invoke(this);
        OnDispose();
    }

    protected virtual void OnDispose()
    {
    }
}

public interface ICommandManager
{
    event Action<ICommandManager>? Finished;

    bool Executing { get; }

    /// <summary>How many commands still wait in the queue.</summary>
    int CommandCount { get; }

    /// <summary>One command after the other, each when the one before has finished.</summary>
    void Run();

    /// <summary>Starts all commands at once.</summary>
    void RunSimultaneously();

    void Add(ICommand command);
}

/// <inheritdoc cref="ICommandManager"/>
public class CommandManager : ICommandManager
{
    private readonly Queue<ICommand> _commands = new();
    private int _running;
    private ICommand? _currentCommand;

    public virtual event Action<ICommandManager>? Finished;

    public virtual bool Executing { get; private set; }

    public virtual int CommandCount => _commands.Count;

    public virtual void Add(ICommand command) => _commands.Enqueue(command);

    public virtual void Run()
    {
        Executing = _currentCommand != null || _commands.Count > 0;
        RunNext();
    }

    public virtual void RunSimultaneously()
    {
        Executing = true;
        if (_commands.Count == 0)
        {
            End();
            return;
        }

        // All of them count before the first one starts, so that the batch ends with its last command.
        _running = _commands.Count;
        while (_commands.TryDequeue(out ICommand? command))
        {
            command.Finished += OnBatchCommandFinished;
            command.Execute();
        }
    }

    /// <summary>Awaits one command after the other on the main thread. The queue keeps them.</summary>
    public async Task RunAsync()
    {
        Executing = true;
        foreach (ICommand command in _commands.ToArray())
        {
            _currentCommand = command;
            try
            {
                await command.ExecuteAsync();
            }
            catch (Exception error)
            {
                Log.Error($"Error occurred while executing command {command.GetType().Name}: {error}");
            }
        }

        _currentCommand = null;
        End();
    }

    private void RunNext()
    {
        if (_currentCommand != null)
        {
            Log.Info($"Command manager is busy. Running command {_currentCommand.GetType().Name}");
            return;
        }

        if (!_commands.TryDequeue(out ICommand? command))
            return;
        _currentCommand = command;
        command.Finished += OnCommandFinished;
        command.Execute();
    }

    private void OnCommandFinished(ICommand command)
    {
        command.Finished -= OnCommandFinished;
        _currentCommand = null;
        if (_commands.Count > 0)
            RunNext();
        else
            End();
    }

    private void OnBatchCommandFinished(ICommand command)
    {
        command.Finished -= OnBatchCommandFinished;
        if (--_running == 0)
            End();
    }

    private void End()
    {
        Executing = false;
        Finished?.Invoke(this);
    }
}
