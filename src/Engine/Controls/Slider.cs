namespace Solvira.Engine;

/// <summary>Chooses a number by dragging along a line, or by tapping on it.</summary>
public sealed class Slider : Control, IPointerClick, IDraggable
{
    private float _value;
    private ScrollView? _scrolled;

    public Slider(Action<float>? changed = null) => Changed = changed;

    /// <summary>Called with every new value while the finger moves.</summary>
    public Action<float>? Changed { get; set; }

    /// <summary>Called when the finger leaves the slider: time to save.</summary>
    public Action? Released { get; set; }

    public float Min { get; set; }

    public float Max { get; set; } = 1;

    public bool WholeNumbers { get; set; }

    public float Value
    {
        get => _value;
        set => Change(value, true);
    }

    /// <summary>The value as a share of the way from the least to the greatest.</summary>
    public float Share => Max > Min ? (Value - Min) / (Max - Min) : 0;

    /// <summary>The part that grows with the value, stretched over the line.</summary>
    public Node? Fill { get; set; }

    /// <summary>The part that stands at the value.</summary>
    public Node? Knob { get; set; }

    /// <summary>Sets the value without calling <see cref="Changed"/>.</summary>
    public void SetWithoutNotify(float value) => Change(value, false);

    public void PointerClick(Pointer pointer)
    {
        if (!Reacts)
            return;
        Follow(pointer);
        Released?.Invoke();
    }

    public void DragStart(Pointer pointer)
    {
        _scrolled = ScrollView.Behind(Node, pointer, horizontal: true, vertical: false);
        _scrolled?.DragStart(pointer);
        Drag(pointer);
    }

    public void Drag(Pointer pointer)
    {
        if (_scrolled != null)
            _scrolled.Drag(pointer);
        else if (Reacts)
            Follow(pointer);
    }

    public void DragEnd(Pointer pointer)
    {
        if (_scrolled != null)
            _scrolled.DragEnd(pointer);
        else if (Reacts)
            Released?.Invoke();
        _scrolled = null;
    }

    protected override void ShowState()
    {
        Fill?.AnchorMax = new(Share, Fill.AnchorMax.Y);
        if (Knob != null)
            Knob.AnchorMin = Knob.AnchorMax = new(Share, Knob.AnchorMax.Y);
    }

    private void Follow(Pointer pointer)
    {
        float x = Node.ToLocal(pointer.Position).X + Node.Pivot.X * Node.Width;
        Value = float.Lerp(Min, Max, Math.Clamp(x / Node.Width, 0, 1));
    }

    private void Change(float value, bool notify)
    {
        value = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, Min, MathF.Max(Min, Max));
        if (_value == value)
            return;
        _value = value;
        ShowState();
        if (notify)
            Changed?.Invoke(value);
    }
}
