namespace Solvira.Home.UI;

/// <summary>The place behind the people: covers its node, fades from one picture to the next, and can be darkened.</summary>
public sealed class WorldSpaceBackground : Component, ITemplate
{
    public const string Key = "Home/WorldSpaceBackground";

    private const float TransitionTime = .6f;

    private readonly Picture _mainRenderer = new() { Fit = PictureFit.Cover };
    private readonly Picture _subRenderer = new() { Fit = PictureFit.Cover };
    private readonly Canvas _canvas = new() { OverrideSorting = false };
    private float _dimmedFactor;
    private Tween? _dimming;
    private Tween? _transition;

    /// <summary>Raised when another place is shown.</summary>
    public event Action? Changed;

    public SKColor DimmedColor { get; set; } = new(102, 102, 102);

    public SKColor NormalColor { get; init; } = SKColors.White;

    /// <summary>Seconds from bright to dark.</summary>
    public float DimmedAnimationTime { get; init; } = .6f;

    /// <summary>Set, the place is drawn there instead of where its node stands.</summary>
    public string SortingLayerName
    {
        get => _canvas.Layer;
        set => (_canvas.Layer, _canvas.OverrideSorting) = (value, true);
    }

    public int SortingOrder
    {
        get => _canvas.Order;
        set => (_canvas.Order, _canvas.OverrideSorting) = (value, true);
    }

    public static Node Build()
    {
        var background = new WorldSpaceBackground();
        return new Node("WorldSpaceBackground")
        {
            background._canvas,
            background,
            new Node("Before") { background._subRenderer },
            new Node("Now") { background._mainRenderer },
        };
    }

    /// <summary>Shows a place at once.</summary>
    public void SetImage(Sprite? sprite, bool autoFit = true, float scale = 1)
    {
        _mainRenderer.Sprite = sprite;
        if (autoFit)
            Fit(scale);
        Changed?.Invoke();
    }

    /// <summary>Fades to another place.</summary>
    public void SetImageWithTransition(Sprite? sprite)
    {
        if (sprite == null || sprite == _mainRenderer.Sprite)
            return;
        _transition?.Kill();
        (_subRenderer.Sprite, _subRenderer.Color, _subRenderer.Node.Alpha) = (_mainRenderer.Sprite, _mainRenderer.Color, _mainRenderer.Node.Alpha);
        (_mainRenderer.Sprite, _mainRenderer.Node.Alpha) = (sprite, 0);
        Fit();
        _transition = _mainRenderer.Node.FadeTo(1, TransitionTime, Ease.Linear).OnComplete(() => _subRenderer.Sprite = null);
        Changed?.Invoke();
    }

    public bool IsSameBackground(Sprite? sprite) => sprite != null && _mainRenderer.Sprite == sprite;

    /// <summary>The key of the picture that is shown, or an empty text.</summary>
    public string GetBackgroundAddress() => _mainRenderer.Sprite is { } sprite ? AddressablesUtil.GetAddress(sprite) : "";

    /// <summary>Covers the whole node in the picture's own proportions, or more of it.</summary>
    public void Fit(float scale = 1) => _mainRenderer.Node.Scale = _subRenderer.Node.Scale = new(scale);

    /// <summary>Darkens the place or lights it again. Halfway there, it takes half the time.</summary>
    /// <param name="isOn">Whether it becomes dark.</param>
    /// <param name="forceStop">Off: a change that is under way goes on instead.</param>
    public void Dimmed(bool isOn, bool forceStop = true)
    {
        if (!forceStop && _dimming is { IsActive: true })
            return;
        StopDimmed();
        if (!Node.Active)
        {
            DimmedImmediately(isOn);
            return;
        }

        float from = _dimmedFactor;
        float to = isOn ? 1 : 0;
        _dimming = Node.Change(DimmedAnimationTime * MathF.Abs(to - from), share => Dim(float.Lerp(from, to, share)), Ease.Linear);
    }

    public void DimmedImmediately(bool isOn) => Dim(isOn ? 1 : 0);

    /// <summary>Leaves the light as it is.</summary>
    public void StopDimmed() => _dimming?.Kill();

    protected override void Destroyed()
    {
        StopDimmed();
        _transition?.Kill();
    }

    private void Dim(float factor)
    {
        _dimmedFactor = factor;
        _mainRenderer.Color = NormalColor.Mix(DimmedColor, factor);
    }
}
