using Solvira.Core.UserData;

namespace Solvira.UI.Widgets;

public enum UserSettingsDataType
{
    None = 0,
    HomeDropdownMenuIsOn = 1,
}

/// <summary>A list that folds in and out below its button.</summary>
/// <param name="onOffButton">What the player taps.</param>
/// <param name="background">Its height opens and closes.</param>
/// <param name="items">The parent of the items, inside the background.</param>
/// <param name="mark">An arrow, or null.</param>
public sealed class DropdownButton(Button onOffButton, Node background, Node items, Icon? mark = null) : Component
{
    private UserSettingsData? _settings;
    private Tween? _animation;

    /// <summary>Hears whether the list is opening or closing.</summary>
    public event Action<bool>? Changed;

    /// <summary>The setting that remembers whether it is open.</summary>
    public UserSettingsDataType DataType { get; init; }

    public bool OpenWithStart { get; init; }

    /// <summary>Off: taps wait until the list has arrived.</summary>
    public bool CancelableAnimation { get; init; } = true;

    public float AnimationTime { get; init; } = .4f;

    /// <summary>How suddenly it starts.</summary>
    public float AnimationAcceleration { get; init; } = 3;

    public bool IsOn { get; private set; }

    private float OpenHeight
    {
        get
        {
            items.RebuildLayout();
            VerticalGroup? group = items.Get<VerticalGroup>();
            float gaps = group == null ? 0 : group.Padding.Height + group.Spacing * Math.Max(0, items.Children.Count - 1);
            return gaps + items.OffsetMin.Y - items.OffsetMax.Y + items.Children.Sum(static item => item.Height);
        }
    }

    public void SetIsOn(bool value)
    {
        if (value != IsOn)
            OnClick();
    }

    public void ChangeOnOffForce() => onOffButton.Clicked?.Invoke();

    public void SetIsOnImmediately(bool value)
    {
        _animation?.Kill();
        IsOn = value;
        background.SetHeight(value ? OpenHeight : 0);
        ShowState();
    }

    protected override void Created() => onOffButton.Clicked += OnClick;

    protected override void Started()
    {
        if (DataType == UserSettingsDataType.HomeDropdownMenuIsOn)
            _settings = DiContainer.Get<UserSettingsData>();
        SetIsOnImmediately(_settings?.HomeDropdownMenuIsOn ?? OpenWithStart);
    }

    private void OnClick()
    {
        if (_animation is { IsActive: true } && !CancelableAnimation)
            return;
        _animation?.Kill();
        IsOn = !IsOn;
        _settings?.SetHomeDropdownMenuIsOn(IsOn);
        ShowState();

        float open = OpenHeight;
        float from = IsOn ? 0 : open;
        float to = open - from;
        // Turned round half way, it goes on from where it is.
        float covered = open == 0 ? 0 : Math.Clamp((background.Height - from) / (to - from), 0, 1);
        _animation = Node.Change(AnimationTime * (1 - covered), share =>
        {
            float time = covered + (1 - covered) * share;
            background.SetHeight(from + (to - from) * (1 - MathF.Pow(1 - time, AnimationAcceleration)));
        }, Ease.Linear);
    }

    private void ShowState()
    {
        mark?.Sign = IsOn ? Sign.Up : Sign.Down;
        Changed?.Invoke(IsOn);
    }
}
