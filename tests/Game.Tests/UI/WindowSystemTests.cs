/*
 * Opens and closes windows through the real window system and factory, and checks their states,
 * the order in which they end and the dark veil behind them. The window system creates the
 * presenters itself, so they report through static collections: OnInitialize files the view in
 * Shown under the presenter's type, and OnDestroyWindow adds the type's name to Ended. The
 * constructor empties both, binds the services and registers the windows. Tests then read a
 * presenter's state through Shown, even after its window has closed.
 */
using Solvira.Core;
using Solvira.Testing;
using Solvira.UI.Windows;

namespace Solvira.Game.Tests.UI;

public sealed class WindowSystemTests : IDisposable
{
    /// <summary>
    /// Keeps the latest view for each presenter type. Entries stay after closing, so that State can
    /// still tell Closed.
    /// </summary>
    private static readonly Dictionary<Type, Window> Shown = [];
    private static readonly List<string> Ended = [];

    private readonly Rig _rig = new();
    private readonly IWindowSystem _windows;

    public WindowSystemTests()
    {
        Shown.Clear();
        Ended.Clear();
        DiContainer.Clear();
        DiContainer.RegisterInterfacesFor<MessageBus>().AsSingleton();
        DiContainer.RegisterInterfacesFor<WindowSystem>().AsSingleton();
        DiContainer.RegisterInterfacesFor<WindowFactory>().AsSingleton();
        DiContainer.PostProcess();
        // The prefabs are loaded once the services are bound and before any window is opened.
        DiContainer.Get<IWindowFactory>()!.LoadPrefabs();
        _windows = DiContainer.Get<IWindowSystem>()!;
        // A type has to be registered before it can be opened. Unknown is left out on purpose, as
        // one test expects it to be refused.
        WindowStorage.Register<A, Window>("Test/A", SortingLayers.Popup, false);
        WindowStorage.Register<B, Window>("Test/B", SortingLayers.Popup, false);
        WindowStorage.Register<Question, Window>("Test/Question", SortingLayers.Modal, false);
        WindowStorage.Register<Broken, Window>("Test/Broken", SortingLayers.Popup, false);
        WindowStorage.Register<Slow, SlowWindow>("Test/Slow", SortingLayers.Popup, false);
    }

    /// <summary>
    /// Searched anew at each use, and null if the stage has no such node.
    /// </summary>
    private Node? Blackout => _rig.Stage.Root.Find("Blackout");

    public void Dispose() => DiContainer.Clear();

    [Fact]
    public void A_window_hides_the_one_it_covers_and_brings_it_back()
    {
        Open<A>();
        Assert.Equal(WindowState.Opened, State<A>());
        Open<B>();
        Assert.Equal((WindowState.Hidden, WindowState.Opened), (State<A>(), State<B>()));
        Assert.True(_windows.CloseLastWindow());
        Assert.Equal((WindowState.Opened, WindowState.Closed), (State<A>(), State<B>()));
        // Question lies in the modal layer and leaves A open beneath it, whereas B in A's own
        // layer had hidden it.
        Open<Question>();
        Assert.Equal(WindowState.Opened, State<A>());
        // Closing A takes along the Question that lies above it: both names are in Ended, and A
        // comes first.
        _windows.CloseWindow(Shown[typeof(A)].Presenter);
        Assert.Equal(["B", "A", "Question"], Ended);
        // The veil needs a moment to go, so it is checked only after some time has passed.
        _rig.Advance(.3);
        Assert.False(_windows.IsWindowOpenedAny());
        Assert.False(Blackout!.Active);
        Assert.False(_windows.CloseLastWindow());
    }

    [Fact]
    public void The_veil_of_a_hidden_question_takes_no_taps()
    {
        _windows.OpenWindow<Question>(false, true, null);
        _rig.Advance(.5);
        Assert.True(Blackout!.Active);
        // A later popup hides even the modal Question. The veil has to go with it, or it would lie
        // over A and catch the taps meant for it.
        _windows.OpenWindow<A>(false, false, null);
        _rig.Advance(.5);
        Assert.Equal((WindowState.Hidden, false), (State<Question>(), Blackout!.Active));
    }

    [Fact]
    public void A_window_that_replaces_others_ends_them_all_hidden_ones_too()
    {
        Open<A>();
        Open<B>();
        Open<Question>(closePrevious: true);
        // Right after the call nothing has ended yet; the windows that are replaced go later.
        Assert.Empty(Ended);
        _windows.OpenWindow<Slow>(true, true, null);
        _rig.Advance(.5);
        // The names are sorted because only the set matters here. B was hidden by then and has to
        // end like the others.
        Assert.Equal(["A", "B", "Question"], Ended.Order());
        _windows.CloseLastWindow();
        _rig.Advance(1);
        Assert.False(_windows.IsWindowOpenedAny());
        Assert.False(Blackout!.Active);
    }

    [Fact]
    public void An_animated_window_answers_its_close_button_only_once_it_is_open()
    {
        // The task of OpenWindow is complete while the window is still Opening, so it does not
        // wait for the animation.
        Open<Slow>();
        Window window = Shown[typeof(Slow)];
        Assert.Equal(WindowState.Opening, State<Slow>());
        // A click during the opening is ignored and not saved up: the window is Opened later and
        // stays so until it is clicked again.
        window.CloseButton!.Click();
        Assert.Equal(WindowState.Opening, State<Slow>());
        _rig.Advance(.3);
        Assert.Equal(WindowState.Opened, State<Slow>());
        window.CloseButton.Click();
        // The second click meets a window that is Closing already. It must not close it twice,
        // which the single entry in Ended confirms.
        window.CloseButton.Click();
        Assert.Equal(WindowState.Closing, State<Slow>());
        _rig.Advance(.3);
        Assert.Equal(["Slow"], Ended);
        Assert.False(window.IsAlive);
    }

    [Fact]
    public void One_of_a_kind_opens_once()
    {
        _windows.OpenWindowOnce<A>(false, false, null);
        _windows.OpenWindowOnce<A>(false, false, null);
        Assert.Single(_rig.Stage.Root.GetAll<Window>());
        Assert.True(_windows.IsWindowOpened<A>());
        Assert.Throws<InvalidOperationException>(() => _windows.OpenWindowOnce<Unknown>(false, false, null));
    }

    [Fact]
    public void A_window_that_cannot_be_filled_does_not_stay()
    {
        // The exception from OnInitialize arrives in the returned task and is not thrown at the
        // caller. The half-made window is still taken down, and its OnDestroyWindow still runs.
        Assert.True(_windows.Open<Broken>().IsFaulted);
        _rig.Advance(.1);
        Assert.Empty(_rig.Stage.Root.GetAll<Window>());
        Assert.Equal(["Broken"], Ended);
    }

    /// <summary>
    /// Works only for a presenter whose OnInitialize has run; any other type is missing from Shown
    /// and throws.
    /// </summary>
    private static WindowState State<TPresenter>() => Shown[typeof(TPresenter)].Presenter.State;

    /// <summary>
    /// Insists that the task is complete on return, so tests can look at the states without
    /// advancing the rig first.
    /// </summary>
    private void Open<TPresenter>(bool closePrevious = false) where TPresenter : IWindowPresenter, new() =>
        Assert.True(_windows.OpenWindow<TPresenter>(closePrevious, true, null).IsCompletedSuccessfully);

    private class Window : WindowBase, ITemplate
    {
        /// <summary>
        /// Set by the presenter when it initializes, and null until then.
        /// </summary>
        public IWindowPresenter Presenter = null!;

        public static Node Build() => Build(new Window());

        protected static Node Build(Window window)
        {
            window.CloseButton = new Button();
            return new Node("Window") { window, window.CloseButton };
        }
    }

    /// <summary>
    /// Names ITemplate again so that the interface uses the Build of this class. Without that, the
    /// inherited Build would count and the window would come without its animation.
    /// </summary>
    private sealed class SlowWindow : Window, ITemplate
    {
        public static new Node Build()
        {
            Node node = Build(new SlowWindow());
            node.Add(new SlowAnimation());
            return node;
        }
    }

    /// <summary>
    /// Announces the start at once and the end after a fade of .2 seconds, which leaves a span in
    /// which the window is Opening or Closing. Initialize has to come first, as both methods call
    /// the listener.
    /// </summary>
    private sealed class SlowAnimation : Component, IWindowAnimationController
    {
        private IWindowAnimationListener _listener = null!;

        public void Initialize(IWindowAnimationListener listener) => _listener = listener;

        public void OpenWindow()
        {
            _listener.OnOpenStarted();
            Node.FadeTo(1, .2f).OnComplete(OnOpenEnd);
        }

        public void CloseWindow()
        {
            _listener.OnCloseStarted();
            Node.FadeTo(0, .2f).OnComplete(OnCloseEnd);
        }

        public void OnOpenEnd() => _listener.OnOpenFinished();

        public void OnCloseEnd() => _listener.OnCloseFinished();
    }

    private sealed class Model : WindowModel;

    private abstract class Presenter : WindowPresenter<Window, Model>
    {
        protected override void OnInitialize(IWindowArgs? args)
        {
            // GetType gives the concrete presenter, so this one base class files A, B and the
            // others under their own types.
            Shown[GetType()] = View;
            View.Presenter = this;
        }

        protected override void OnDestroyWindow() => Ended.Add(GetType().Name);
    }

    private sealed class A : Presenter;

    private sealed class B : Presenter;

    private sealed class Question : Presenter;

    private sealed class Slow : Presenter;

    private sealed class Unknown : Presenter;

    private sealed class Broken : Presenter
    {
        /// <summary>
        /// Throws before anything is put into Shown, so State cannot be asked about this presenter.
        /// </summary>
        protected override void OnInitialize(IWindowArgs? args) => throw new NotSupportedException();
    }
}
