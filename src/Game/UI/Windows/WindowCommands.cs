namespace Solvira.UI.Windows;

/// <summary>
/// A step in a window's life. It begins as soon as it is made, so that a window is already on its way when the
/// request for it returns, and ends when the window has arrived.
/// </summary>
internal abstract class WindowCommand(IWindowPresenter presenter) : Command, IMonoUpdateHandler
{
    protected IWindowPresenter Presenter { get; } = presenter;

    protected abstract bool HasArrived { get; }

    public override void Execute()
    {
        if (HasArrived)
            Finish();
        else
            MonoEventsListener.Instance.SubscribeOnUpdate(this);
    }

    public void Update()
    {
        if (HasArrived)
            Finish();
    }

    protected override void OnDispose() => MonoEventsListener.Instance.UnsubscribeFromUpdate(this);
}

internal sealed class WindowOpenCommand : WindowCommand
{
    public WindowOpenCommand(IWindowPresenter presenter) : base(presenter)
    {
        if (presenter.State is not (WindowState.Opening or WindowState.Opened))
            presenter.Show();
    }

    /// <summary>Also when somebody closed the window meanwhile.</summary>
    protected override bool HasArrived =>
        !Presenter.IsValid || Presenter.State is WindowState.Opened or WindowState.Closing or WindowState.Closed;
}

internal sealed class WindowHideCommand : WindowCommand
{
    public WindowHideCommand(IWindowPresenter presenter) : base(presenter)
    {
        if (presenter.State is not (WindowState.Hiding or WindowState.Hidden))
            presenter.Hide();
    }

    /// <summary>Also when somebody showed or closed the window meanwhile.</summary>
    protected override bool HasArrived => !Presenter.IsValid || Presenter.State != WindowState.Hiding;
}

internal sealed class WindowCloseCommand : WindowCommand
{
    public WindowCloseCommand(IWindowPresenter presenter) : base(presenter)
    {
        switch (presenter.State)
        {
            case WindowState.None or WindowState.Hidden or WindowState.Hiding:
                presenter.CloseImmediately();
                break;
            case WindowState.Opening or WindowState.Opened:
                presenter.Close();
                break;
        }
    }

    /// <summary>Also when somebody showed the window again meanwhile.</summary>
    protected override bool HasArrived => !Presenter.IsValid || Presenter.State != WindowState.Closing;
}
