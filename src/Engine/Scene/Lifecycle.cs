namespace Solvira.Engine;

/// <summary>What happens to the program as a whole: who has the focus, whether it is paused, and its end.</summary>
public sealed class Lifecycle
{
    private readonly List<Task> _lastWork = [];

    /// <summary>The window gained (true) or lost the focus.</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>The window was minimised or the machine sleeps (true), or is back. Losing the focus alone pauses nothing.</summary>
    public event Action<bool>? PauseChanged;

    /// <summary>The program is about to end. Work that must still be done goes to <see cref="FinishFirst"/>.</summary>
    public event Action? Quitting;

    public bool HasFocus { get; private set; } = true;

    public bool IsPaused { get; private set; }

    public bool IsQuitting { get; private set; }

    /// <summary>Whether something still has to be done before the program ends.</summary>
    public bool HasLastWork => _lastWork.Exists(static work => !work.IsCompleted);

    /// <summary>Ends the program once its last work is done.</summary>
    public void Quit()
    {
        if (IsQuitting)
            return;
        IsQuitting = true;
        Raise(Quitting, static handler => handler());
    }

    /// <summary>Keeps the program from ending before a save has arrived, for a few seconds at most.</summary>
    public void FinishFirst(Task work) => _lastWork.Add(work);

    public void ReportFocus(bool focused)
    {
        if (HasFocus == focused)
            return;
        HasFocus = focused;
        Raise(FocusChanged, handler => handler(focused));
    }

    public void ReportPause(bool paused)
    {
        if (IsPaused == paused)
            return;
        IsPaused = paused;
        Raise(PauseChanged, handler => handler(paused));
    }

    /// <summary>Saves depend on these events: one handler that fails must not keep them from the others.</summary>
    private static void Raise<T>(T? handlers, Action<T> call) where T : Delegate
    {
        foreach (Delegate handler in handlers?.GetInvocationList() ?? [])
        {
            try
            {
                call((T)handler);
            }
            catch (Exception error)
            {
                Log.Error($"[Lifecycle] {handler.Method.DeclaringType?.Name} failed", error);
            }
        }
    }
}
