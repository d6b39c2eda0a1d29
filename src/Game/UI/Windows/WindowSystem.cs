/*
 * Keeps a stack of windows for each sorting layer and decides which ones show, hide or close when
 * one comes or goes. OpenWindow awaits the factory, checks that the scene is still the same and
 * hands the presenter to Open; the closing methods build their commands with CloseOnLayer and
 * CloseLayer. These iterators change the stacks while Run collects their commands, so the lists
 * are up to date before a window starts to move. _layersWindows and _openedWindows name the same
 * windows, and TakeOut removes from both. Initialize has to run first, because it makes the
 * stacks.
 */
using Solvira.UI.Audio;

namespace Solvira.UI.Windows;

/// <summary>How a window was asked for.</summary>
public interface IWindowOpenParameters
{
    /// <summary>
    /// True closes the windows on the new one's layer and above; false only hides them, so that
    /// they can come back.
    /// </summary>
    bool ClosePrevious { get; }

    bool NeedBlackout { get; }

    IWindowPresenter Presenter { get; }
}

/// <inheritdoc cref="IWindowOpenParameters"/>
public sealed record WindowOpenParameters(bool ClosePrevious, bool NeedBlackout, IWindowPresenter Presenter) : IWindowOpenParameters;

/// <summary>
/// The one place where windows open and close. Each layer is a stack; a new window hides or closes the open ones on
/// its own layer and above, and a closing window takes everything on the layers above with it.
/// </summary>
public interface IWindowSystem
{
    /// <summary>Opens a window unless one of its kind is there or on its way.</summary>
    void OpenWindowOnce<TPresenter>(bool closePrevious, bool enableBlackout, IWindowArgs? args) where TPresenter : IWindowPresenter, new();

    /// <summary>Opens a window. When the task ends the window has begun to show.</summary>
    Task OpenWindow<TPresenter>(bool closePrevious, bool enableBlackout, IWindowArgs? args) where TPresenter : IWindowPresenter, new();

    /// <summary>Opens a window above the others, which it dims.</summary>
    Task Open<TPresenter>(IWindowArgs<TPresenter>? args = null) where TPresenter : IWindowPresenter, new() => OpenWindow<TPresenter>(false, true, args);

    /// <summary>The same, unless one of its kind is there or on its way.</summary>
    void OpenOnce<TPresenter>(IWindowArgs<TPresenter>? args = null) where TPresenter : IWindowPresenter, new() => OpenWindowOnce<TPresenter>(false, true, args);

    /// <summary>Closes a window and everything on the layers above it.</summary>
    void CloseWindow(IWindowPresenter? presenter);

    /// <summary>Closes a window and nothing else.</summary>
    void CloseWindowOnly(IWindowPresenter? presenter);

    /// <summary>
    /// Goes through CloseWindow for each window, hidden ones included.
    /// </summary>
    void CloseWindowAll();

    /// <summary>Closes the foremost window and says whether there was one.</summary>
    bool CloseLastWindow();

    /// <summary>The foremost window, or null.</summary>
    IWindowPresenter? LastWindow { get; }

    /// <summary>Whether a window of this kind is there, hidden ones included.</summary>
    bool IsWindowOpened<TPresenter>() where TPresenter : IWindowPresenter;

    bool IsWindowOpenedAny();
}

/// <inheritdoc cref="IWindowSystem"/>
public sealed class WindowSystem : IWindowSystem, IInitializable, IDisposable
{
    /// <summary>
    /// Layer name to its windows, the lowest first. Hidden windows stay in, which is how
    /// CloseOnLayer finds the one to show again.
    /// </summary>
    private readonly Dictionary<string, List<IWindowPresenter>> _layersWindows = [];
    /// <summary>
    /// The same windows in the order of opening, across the layers, with the wishes they were
    /// opened with. PlaceBlackout needs NeedBlackout from here.
    /// </summary>
    private readonly List<IWindowOpenParameters> _openedWindows = [];
    /// <summary>
    /// Kinds that OpenWindowOnce has asked for and whose creation is still awaited. They are in no
    /// stack yet, so a second request could not see them there.
    /// </summary>
    private readonly HashSet<Type> _requestedOnceOpenWindows = [];
    private Node? _root;
    private BlackoutComponent? _blackout;

    [Introduce]
    private IWindowFactory WindowFactory { get; set; } = null!;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    /// <summary>
    /// Looks from the front layer to the back one and takes the top of the first stack that isn't
    /// empty, whatever the window's state. The type argument picks LINQ's Reverse; the list's own
    /// would turn the stage's layers round in place.
    /// </summary>
    public IWindowPresenter? LastWindow =>
        Layers.Reverse<string>().Select(layer => _layersWindows[layer].LastOrDefault()).FirstOrDefault(window => window != null);

    /// <summary>
    /// From back to front: a higher index lies nearer to the player. Each name needs a stack from
    /// Initialize.
    /// </summary>
    private static List<string> Layers => Stage.Current.SortingLayers;

    private Node Root
    {
        get
        {
            // A root that was destroyed counts as none, and the factory is asked for another.
            if (_root is { IsAlive: true })
                return _root;
            _root = WindowFactory.GetRoot() ?? throw new InvalidOperationException("There is no window root.");
            Stage.Current.Scenes.Keep(_root);
            return _root;
        }
    }

    /// <summary>
    /// Asked for again when the old one is no longer alive. Null if the factory has none, and then
    /// windows open without it.
    /// </summary>
    private BlackoutComponent? Blackout => _blackout is { IsAlive: true } ? _blackout : _blackout = WindowFactory.GetBlackout(Root);

    public void Initialize()
    {
        MessageBus.AddListener<CloseWindowMessage>(OnCloseWindow);
        _layersWindows.Clear();
        foreach (string layer in Layers)
            _layersWindows[layer] = [];
    }

    public void Dispose() => MessageBus.RemoveListener<CloseWindowMessage>(OnCloseWindow);

    /// <summary>
    /// An unknown layer or a window of exactly this type ends the call without a word. Otherwise
    /// the type is noted until OpenWindow is through, and by then the window is in its stack, so
    /// there is no gap in which a second one could slip in.
    /// </summary>
    public void OpenWindowOnce<TPresenter>(bool closePrevious, bool enableBlackout, IWindowArgs? args) where TPresenter : IWindowPresenter, new()
    {
        WindowCreateInfo info = WindowStorage.GetWindowInfo<TPresenter>();
        if (!_layersWindows.TryGetValue(info.LayerName, out List<IWindowPresenter>? windows) || windows.Any(window => window.GetType() == typeof(TPresenter)))
            return;
        if (_requestedOnceOpenWindows.Add(typeof(TPresenter)))
            OpenAndForget().Forget();

        async Task OpenAndForget()
        {
            try
            {
                await OpenWindow<TPresenter>(closePrevious, enableBlackout, args);
            }
            finally
            {
                // Also after a failure, or this kind could never be asked for again.
                _requestedOnceOpenWindows.Remove(typeof(TPresenter));
            }
        }
    }

    public async Task OpenWindow<TPresenter>(bool closePrevious, bool enableBlackout, IWindowArgs? args) where TPresenter : IWindowPresenter, new()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        WindowCreateInfo info = WindowStorage.GetWindowInfo<TPresenter>();
        // Remembered before the await, since the player may have gone to another scene by the time
        // the window is made.
        Node? scene = Stage.Current.Scenes.Active;
        IWindowPresenter? presenter = await WindowFactory.CreateWindow<TPresenter>(info, Root, args);
        if (presenter == null)
        {
            Log.Error($"Couldn't create window with type ({typeof(TPresenter).FullName})");
            return;
        }

        if (scene != Stage.Current.Scenes.Active)
        {
            Log.Warning($"Scene changed during window creation. Aborting open window. type: {typeof(TPresenter).Name}");
            presenter.CloseImmediately();
            return;
        }

        // Checked before anything is recorded: MakeRoom and Open use the layer as an index and a
        // key, and rely on its being known.
        if (LayerIndex(presenter) < 0)
        {
            presenter.CloseImmediately();
            return;
        }

        var parameters = new WindowOpenParameters(closePrevious, enableBlackout, presenter);
        _openedWindows.Add(parameters);
        Run(Open(parameters));
    }

    /// <summary>
    /// Sounds even when there is nothing to close. A window that has already left its stack gives
    /// no command of its own, but the layers above are emptied all the same.
    /// </summary>
    public void CloseWindow(IWindowPresenter? presenter)
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.CloseButton);
        int layer = presenter == null ? -1 : LayerIndex(presenter);
        if (layer < 0)
            return;
        Run(CloseOnLayer(presenter!, _layersWindows[Layers[layer]])
            .Concat(Layers.Skip(layer + 1).SelectMany(above => CloseLayer(_layersWindows[above]))));
    }

    /// <summary>
    /// Layers above stay as they are, but the window below on the same layer is shown again. A
    /// presenter that is null or no longer valid is ignored without a sound.
    /// </summary>
    public void CloseWindowOnly(IWindowPresenter? presenter)
    {
        if (presenter is not { IsValid: true })
            return;
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.CloseButton);
        if (LayerIndex(presenter) >= 0)
            Run(Layers.SelectMany(layer => CloseOnLayer(presenter, _layersWindows[layer])));
    }

    public void CloseWindowAll()
    {
        // A copy, because CloseWindow removes from the list. The oldest goes first: with A below
        // B, A closes at index 0 and then B is at index 0 too, so neither brings back a window
        // that is about to go.
        foreach (IWindowOpenParameters window in _openedWindows.ToArray())
            CloseWindow(window.Presenter);
    }

    public bool CloseLastWindow()
    {
        if (LastWindow is not { } last)
        {
            Log.Info("No window to close.");
            return false;
        }

        CloseWindow(last);
        return true;
    }

    /// <summary>
    /// Compares the short type name of the presenter itself, so asking for a base class or an
    /// interface doesn't find the windows derived from it.
    /// </summary>
    public bool IsWindowOpened<TPresenter>() where TPresenter : IWindowPresenter =>
        _openedWindows.Any(window => window.Presenter.GetType().Name == typeof(TPresenter).Name);

    public bool IsWindowOpenedAny() => _openedWindows.Count > 0;

    private void OnCloseWindow(CloseWindowMessage message) => CloseWindow(message.Presenter);

    /// <summary>Hides or closes the open windows on the new one's layer and above.</summary>
    private IEnumerable<WindowCommand> MakeRoom(IWindowOpenParameters parameters)
    {
        // With three layers and a window for the middle one, Skip(1) visits the middle and the
        // front one and leaves the back one alone.
        foreach (string layer in Layers.Skip(LayerIndex(parameters.Presenter)))
        {
            // From the top down, over a copy, since TakeOut changes the list during the loop.
            foreach (IWindowPresenter window in _layersWindows[layer].ToArray().Reverse())
            {
                // The pattern covers all four states, and ClosePrevious applies to the whole of
                // it. With ClosePrevious, a window in any other state stays in its stack and gets
                // no command.
                if (parameters.ClosePrevious && window.State is WindowState.None or WindowState.Opened or WindowState.Hidden or WindowState.Closed)
                {
                    TakeOut(window);
                    yield return new WindowCloseCommand(window);
                }
                else if (window.State == WindowState.Opened)
                {
                    yield return new WindowHideCommand(window);
                }
            }
        }
    }

    private IEnumerable<WindowCommand> Open(IWindowOpenParameters parameters)
    {
        foreach (WindowCommand command in MakeRoom(parameters))
            yield return command;
        // Only after MakeRoom has run to its end, or the new window would be found among those to
        // hide or close.
        _layersWindows[parameters.Presenter.Layer].Add(parameters.Presenter);
        yield return new WindowOpenCommand(parameters.Presenter);
    }

    /// <summary>Closes a window and shows the one below it again.</summary>
    private IEnumerable<WindowCommand> CloseOnLayer(IWindowPresenter presenter, List<IWindowPresenter> windows)
    {
        // Taken before the removal. In the stack A, B, closing B gives index 1, and A is still at
        // index 0 afterwards; closing the lowest window shows nothing again.
        int index = windows.IndexOf(presenter);
        if (index < 0)
            yield break;
        TakeOut(presenter);
        yield return new WindowCloseCommand(presenter);
        if (index > 0)
            yield return new WindowOpenCommand(windows[index - 1]);
    }

    /// <summary>
    /// Shows nothing again, unlike CloseOnLayer, because the whole stack goes.
    /// </summary>
    private IEnumerable<WindowCommand> CloseLayer(List<IWindowPresenter> windows)
    {
        foreach (IWindowPresenter window in windows.ToArray().Reverse())
        {
            TakeOut(window);
            yield return new WindowCloseCommand(window);
        }
    }

    private void TakeOut(IWindowPresenter presenter)
    {
        _layersWindows[presenter.Layer].Remove(presenter);
        _openedWindows.RemoveAll(window => window.Presenter == presenter);
    }

    /// <summary>
    /// The commands come from lazy iterators that also update the stacks, so they must be collected
    /// to the end before the blackout is placed, and be enumerated only once.
    /// </summary>
    private void Run(IEnumerable<WindowCommand> commands)
    {
        var batch = new CommandManager();
        foreach (WindowCommand command in commands)
            batch.Add(command);
        // At once, so that it fades together with the windows, and again when they have found their places.
        PlaceBlackout();
        batch.Finished += _ => PlaceBlackout();
        batch.RunSimultaneously();
    }

    /// <summary>Puts the blackout behind the foremost window that wants it and can be seen.</summary>
    private void PlaceBlackout()
    {
        // Layer counts before sorting order. Windows that are hiding or hidden are passed over, so
        // the blackout moves on to the next one that wants it.
        IWindowPresenter? front = _openedWindows
            .Where(window => window is { NeedBlackout: true, Presenter.State: not (WindowState.Hiding or WindowState.Hidden) })
            .Select(window => window.Presenter)
            .OrderByDescending(window => Layers.IndexOf(window.Layer))
            .ThenByDescending(window => window.SortingOrder)
            .FirstOrDefault();
        if (Blackout is not { } blackout)
            return;
        blackout.SetActive(front != null);
        if (front == null)
            return;
        front.SetWindowLayer();
        blackout.SetLayer(front.Layer);
        // Within one layer the sorting order decides. With the blackout at 5, a window at 5 is
        // raised to 6, while one at 7 stays.
        if (front.OverrideSorting && blackout.SortingOrder >= front.SortingOrder)
            front.SetSortingOrder(blackout.SortingOrder + 1);
    }

    /// <summary>
    /// Logs an error and gives -1 for an unknown layer; callers must check before they index with
    /// it.
    /// </summary>
    private static int LayerIndex(IWindowPresenter presenter)
    {
        int index = Layers.IndexOf(presenter.Layer);
        if (index < 0)
            Log.Error($"Couldn't find layer with name ({presenter.Layer})");
        return index;
    }
}
