namespace Solvira.Engine;

/// <summary>Does something when it is tapped, or again and again while it is held.</summary>
public sealed class Button : Control, IPointerClick
{
    private float _sunk;
    private Tween? _sinking;
    private int _presses;
    private bool _repeated;

    public Button(Action? clicked = null) => Clicked = clicked;

    public Action? Clicked { get; set; }

    /// <summary>The part that sinks while the button is pressed, or null.</summary>
    public Node? Face { get; set; }

    /// <summary>How deep the face sinks.</summary>
    public float Depth { get; set; } = 5;

    /// <summary>Seconds from click to click while the button is held, or 0 for one click a tap.</summary>
    public float RepeatEvery { get; set; }

    /// <summary>Seconds before the first repetition.</summary>
    public float RepeatAfter { get; set; } = .5f;

    public override void PointerDown(Pointer pointer)
    {
        base.PointerDown(pointer);
        _repeated = false;
        if (IsPressed && RepeatEvery > 0)
            Run(Repeat);
    }

    public override void PointerUp(Pointer pointer)
    {
        _presses++;
        base.PointerUp(pointer);
    }

    public void PointerClick(Pointer pointer)
    {
        if (_repeated || !Reacts)
            return;
        Stage stage = Stage;
        Click();
        stage.Tapped?.Invoke(this);
    }

    /// <summary>Does what a tap does, unless the button is switched off.</summary>
    public void Click()
    {
        if (Reacts)
            Clicked?.Invoke();
    }

    protected override void ShowState()
    {
        if (Face == null)
            return;
        if (IsPressed)
            Sink(Depth, .05f, Ease.OutQuad);
        else if (IsActive)
            Sink(0, .12f, Ease.OutBack);
        else
            SinkTo(0);
    }

    private async Task Repeat(CancellationToken end)
    {
        int press = _presses;
        await Wait.RealSeconds(RepeatAfter, end);
        while (press == _presses && IsPressed)
        {
            _repeated = true;
            Click();
            await Wait.RealSeconds(RepeatEvery, end);
        }
    }

    private void Sink(float depth, float seconds, Ease ease)
    {
        _sinking?.Kill();
        float from = _sunk;
        if (from != depth)
            _sinking = Node.Change(seconds, share => SinkTo(float.Lerp(from, depth, share)), ease).InRealTime();
    }

    /// <summary>Moves by the difference only, so that the face may move for other reasons too.</summary>
    private void SinkTo(float depth)
    {
        Face!.Position += new Vector2(0, _sunk - depth);
        _sunk = depth;
    }
}
