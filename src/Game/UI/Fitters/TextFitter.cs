namespace Solvira.UI.Fitters;

/// <summary>Makes a rectangle as large as a text needs, within bounds.</summary>
public sealed class TextFitter : Component
{
    private bool _pending;

    /// <summary>The rectangle that follows the text.</summary>
    public required Node ResizeRect { get; init; }

    public required Label TextComponent { get; init; }

    /// <summary>A field whose writing is followed letter by letter.</summary>
    public TextField? InputField { get; init; }

    public bool FitOnEnabled { get; init; }

    /// <summary>Follows every change of the text, one frame later.</summary>
    public bool FitOnPreRender { get; init; } = true;

    public bool FitHeight { get; set; }

    public bool FitWidth { get; set; }

    public Padding Padding { get; init; }

    public Vector2 SizeMin { get; init; }

    public Vector2 SizeMax { get; set; } = new(float.MaxValue);

    /// <summary>Called after every change of the size.</summary>
    public Action? OnFit { get; set; }

    public void Fit()
    {
        if (!ResizeRect.ActiveInTree || !TextComponent.IsActive)
            return;
        ResizeRect.SizeDelta = GetFittedSize();
        OnFit?.Invoke();
    }

    /// <summary>The size that the present text needs.</summary>
    public Vector2 GetFittedSize() => GetFittedSize(TextComponent.Text);

    /// <summary>The size that a text would need.</summary>
    public Vector2 GetFittedSize(string text)
    {
        Vector2 size = ResizeRect.SizeDelta;
        var padding = new Vector2(Padding.Width, Padding.Height);
        if (FitWidth)
        {
            Vector2 wanted = TextComponent.Measure(text, FitHeight ? SizeMax.X - padding.X : 0);
            size = new(wanted.X + padding.X, FitHeight ? wanted.Y + padding.Y : size.Y);
        }
        else if (FitHeight)
        {
            size.Y = TextComponent.Measure(text, size.X - padding.X).Y + padding.Y;
        }

        return Vector2.Min(Vector2.Max(size, SizeMin), SizeMax);
    }

    protected override void OnEnabled()
    {
        TextComponent.LaidOut += OnLaidOut;
        if (InputField != null)
            InputField.Changed += OnWritten;
        if (FitOnEnabled)
            FitLater();
    }

    protected override void OnDisabled()
    {
        TextComponent.LaidOut -= OnLaidOut;
        if (InputField != null)
            InputField.Changed -= OnWritten;
    }

    private void OnWritten(string text) => Fit();

    private void OnLaidOut(Label label)
    {
        if (FitOnPreRender)
            FitLater();
    }

    private void FitLater()
    {
        if (_pending)
            return;
        _pending = true;
        Run(async ended =>
        {
            try
            {
                await Wait.Frame(1, ended);
            }
            finally
            {
                _pending = false;
            }

            Fit();
        });
    }
}
