namespace Solvira.Core.Helpers;

public interface IMonoUpdateHandler
{
    void Update();
}

public interface IMonoApplicationPauseHandler
{
    /// <param name="pause">True when the window is minimised or the machine sleeps, false when it returns.</param>
    void OnApplicationPause(bool pause);
}

public interface IMonoApplicationQuitHandler
{
    void OnApplicationQuit();
}

/// <summary>
/// Passes frames, pauses and the end of the program on to classes that are no components. Every subscription is
/// called once, even when a handler fails or leaves while it is called: saves depend on it.
/// </summary>
public sealed class MonoEventsListener : Component
{
    private static MonoEventsListener? _instance;
    private readonly List<IMonoUpdateHandler> _updatableHandlers = [];
    private readonly List<IMonoApplicationPauseHandler> _applicationPauseHandlers = [];
    private readonly List<IMonoApplicationQuitHandler> _applicationQuitHandlers = [];

    /// <summary>The one listener of the stage, made when it is first needed.</summary>
    public static MonoEventsListener Instance
    {
        get
        {
            if (_instance is { IsAlive: true } && _instance.Node.Stage == Stage.Current)
                return _instance;
            _instance = new MonoEventsListener();
            Stage.Current.Scenes.Keep(new Node("MonoEventsListener") { _instance });
            return _instance;
        }
    }

    public void SubscribeOnUpdate(IMonoUpdateHandler handler) => _updatableHandlers.Add(handler);

    public void UnsubscribeFromUpdate(IMonoUpdateHandler handler) => _updatableHandlers.Remove(handler);

    public void SubscribeOnApplicationPause(IMonoApplicationPauseHandler handler) => _applicationPauseHandlers.Add(handler);

    public void UnsubscribeFromApplicationPause(IMonoApplicationPauseHandler handler) => _applicationPauseHandlers.Remove(handler);

    public void SubscribeOnApplicationQuit(IMonoApplicationQuitHandler handler) => _applicationQuitHandlers.Add(handler);

    public void UnsubscribeFromApplicationQuit(IMonoApplicationQuitHandler handler) => _applicationQuitHandlers.Remove(handler);

    protected override void Created()
    {
        Stage.Lifecycle.PauseChanged += OnPause;
        Stage.Lifecycle.Quitting += OnQuit;
    }

    protected override void Destroyed()
    {
        if (Node.Stage is not { } stage)
            return;
        stage.Lifecycle.PauseChanged -= OnPause;
        stage.Lifecycle.Quitting -= OnQuit;
    }

    protected override void Update() => Call(_updatableHandlers, static handler => handler.Update());

    private void OnPause(bool pause) => Call(_applicationPauseHandlers, handler => handler.OnApplicationPause(pause));

    private void OnQuit()
    {
        Call(_applicationQuitHandlers, static handler => handler.OnApplicationQuit());
        Node.Destroy();
    }

    private static void Call<T>(List<T> handlers, Action<T> call)
    {
        if (handlers.Count == 0)
            return;
        foreach (T handler in handlers.ToArray())
        {
            try
            {
                call(handler);
            }
            catch (Exception error)
            {
                Log.Error($"[MonoEventsListener] {handler!.GetType().Name} failed", error);
            }
        }
    }
}
