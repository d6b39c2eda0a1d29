namespace Solvira.UI;

/// <summary>Moves a window in and out like paper: a sheet rises, a tag falls into place on its string.</summary>
public sealed class PaperMotion(Node paper) : Component, IWindowAnimationController
{
    private IWindowAnimationListener _listener = null!;
    private Vector2 _place;

    public void Initialize(IWindowAnimationListener listener) => _listener = listener;

    public void OpenWindow()
    {
        paper.KillTweens(complete: true);
        _place = paper.Position;
        // Unseen until the window is shown, which may be a frame later.
        paper.Alpha = 0;
        _listener.OnOpenStarted();
        if (paper.Find("String") is { } thread)
            Fall(thread);
        else
            Rise();
    }

    public void CloseWindow()
    {
        _listener.OnCloseStarted();
        paper.KillTweens(complete: true);
        paper.MoveTo(_place - new Vector2(0, 30), .16f, Ease.InCubic);
        paper.FadeTo(0, .16f, Ease.InCubic).OnComplete(OnCloseEnd);
    }

    public void OnOpenEnd() => _listener.OnOpenFinished();

    public void OnCloseEnd() => _listener.OnCloseFinished();

    private void Rise()
    {
        paper.Position = _place - new Vector2(0, 80);
        paper.FadeTo(1, .24f, Ease.OutCubic);
        paper.MoveTo(_place, .24f, Ease.OutCubic).OnComplete(OnOpenEnd);
    }

    private void Fall(Node thread)
    {
        paper.Position = _place + new Vector2(0, 60);
        paper.Rotation = -3;
        thread.Rotation = 8;
        paper.FadeTo(1, .1f);
        paper.RotateTo(0, .28f, Ease.OutBack);
        paper.MoveTo(_place, .28f, Ease.OutBack).OnComplete(OnOpenEnd);
        thread.RotateTo(0, .28f, Ease.OutBack).After(.05f);
    }
}
