namespace Solvira.Engine;

/// <summary>A switch, or one of several choices when it belongs to a group.</summary>
public sealed class Toggle : Control, IPointerClick
{
    private bool _isOn;

    public Toggle(Action<bool>? changed = null) => Changed = changed;

    /// <summary>Called with the new state.</summary>
    public Action<bool>? Changed { get; set; }

    public bool IsOn
    {
        get => _isOn;
        set => Switch(value, true);
    }

    /// <summary>Shown only while the toggle is on.</summary>
    public Node? Mark
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    }

    /// <summary>The toggles of which only one is on.</summary>
    public ToggleGroup? Group
    {
        get;
        set
        {
            field?.Leave(this);
            field = value;
            field?.Join(this);
        }
    }

    /// <summary>Switches without calling <see cref="Changed"/> here or in the group.</summary>
    public void SetWithoutNotify(bool on) => Switch(on, false);

    public void PointerClick(Pointer pointer)
    {
        if (Reacts && !(IsOn && Group is { AllowsNone: false }))
            IsOn = !IsOn;
    }

    protected override void ShowState() => Mark?.Active = _isOn;

    protected override void Destroyed() => Group = null;

    private void Switch(bool on, bool notify)
    {
        if (_isOn == on)
            return;
        _isOn = on;
        ShowState();
        StateChanged?.Invoke();
        if (on)
            Group?.TurnOff(this, notify);
        if (notify)
            Changed?.Invoke(on);
    }
}

/// <summary>Keeps at most one of its toggles on.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> _toggles = [];

    /// <summary>Whether a tap on the chosen toggle may leave none chosen.</summary>
    public bool AllowsNone { get; set; }

    public IReadOnlyList<Toggle> Toggles => _toggles;

    public Toggle? Chosen => _toggles.Find(static toggle => toggle.IsOn);

    internal void Join(Toggle toggle)
    {
        _toggles.Add(toggle);
        if (toggle.IsOn)
            TurnOff(toggle, false);
    }

    internal void Leave(Toggle toggle) => _toggles.Remove(toggle);

    /// <summary>Switches all others off when one was switched on.</summary>
    internal void TurnOff(Toggle chosen, bool notify)
    {
        // A handler may add or remove toggles.
        foreach (Toggle toggle in _toggles.ToArray())
        {
            if (toggle == chosen)
                continue;
            if (notify)
                toggle.IsOn = false;
            else
                toggle.SetWithoutNotify(false);
        }
    }
}
