namespace Solvira.Engine;

/// <summary>Shows which part of a scroll view's content is seen, and moves it.</summary>
/// <param name="view">The scroll view.</param>
/// <param name="handle">The part that moves along the bar; hidden while everything is seen.</param>
public sealed class ScrollBar(ScrollView view, Node handle) : Control, IDraggable
{
    /// <summary>The handle never becomes shorter than this share of the bar.</summary>
    private const float Shortest = .08f;

    private float _grip;

    public bool Horizontal { get; init; }

    /// <summary>How far the view is: 0 at the left or bottom, 1 at the right or top.</summary>
    public float Value
    {
        get => view.NormalizedPosition[Axis];
        set => view.NormalizedPosition = Horizontal ? new(value, view.NormalizedPosition.Y) : new(view.NormalizedPosition.X, value);
    }

    public override void PointerDown(Pointer pointer)
    {
        base.PointerDown(pointer);
        // Beside the handle the bar jumps there; on it, the handle stays under the finger.
        _grip = handle.Contains(pointer.Position) ? ShareAt(pointer) - Begin : Length / 2;
        Drag(pointer);
    }

    public void DragStart(Pointer pointer)
    {
    }

    public void Drag(Pointer pointer)
    {
        if (Reacts && Length < 1)
            Value = Math.Clamp((ShareAt(pointer) - _grip) / (1 - Length), 0, 1);
    }

    public void DragEnd(Pointer pointer)
    {
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        view.Scrolled += Follow;
        Follow();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        view.Scrolled -= Follow;
    }

    private int Axis => Horizontal ? 0 : 1;

    private float Length => Math.Clamp(view.Node.Size[Axis] / MathF.Max(view.Content.Size[Axis], 1), Shortest, 1);

    private float Begin => Value * (1 - Length);

    private void Follow()
    {
        handle.Active = view.Range[Axis] > .5f;
        Vector2 along = Horizontal ? Vector2.UnitX : Vector2.UnitY;
        handle.AnchorMin = along * Begin;
        handle.AnchorMax = along * (Begin + Length) + (Vector2.One - along);
    }

    private float ShareAt(Pointer pointer) => (Node.ToLocal(pointer.Position) / Node.Size + Node.Pivot)[Axis];
}
