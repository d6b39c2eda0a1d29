namespace Solvira.Engine;

/// <summary>
/// Thousands of rows below each other with no more nodes than are seen. It stands on the content of a vertical
/// <see cref="ScrollView"/>. Rows have the heights that their contents need; one that was never seen counts with
/// the usual height.
/// </summary>
/// <param name="make">Makes an empty row.</param>
/// <param name="fill">Shows the item of a number in a row, which may have shown another one before.</param>
public sealed class ListView(Func<Node> make, Action<Node, int> fill) : Component, ILayoutController
{
    /// <summary>How far beyond the view rows are ready, so that a swipe finds no gap.</summary>
    private const float Margin = 200;

    private readonly List<float> _heights = [];
    private readonly List<(int Index, Node Node)> _shown = [];
    private readonly Stack<Node> _free = new();
    private ScrollView? _view;
    private int _first;
    private float _firstTop;

    /// <summary>How many items there are. Known rows keep their heights when it changes.</summary>
    public int Count
    {
        get => _heights.Count;
        set
        {
            for (int i = Count; i < value; i++)
                _heights.Add(UsualHeight);
            if (value < Count)
                _heights.RemoveRange(value, Count - value);
            if (_first >= value)
                (_first, _firstTop) = (0, 0);
            Refill();
        }
    }

    public float Spacing { get; init; }

    /// <summary>The height that most rows have.</summary>
    public float UsualHeight { get; init; } = 100;

    /// <summary>Fills the rows in view again, because their items changed.</summary>
    public void Refill()
    {
        Release(0, 0);
        if (IsActive)
            Show();
    }

    /// <summary>Brings an item to the upper end of the view, or as near as the list's end lets it.</summary>
    public void JumpTo(int index)
    {
        if (_view == null || Count == 0)
            return;
        while (_first < index)
            StepDown();
        while (_first > index)
            StepUp();
        _view.Offset = new(0, Math.Clamp(_firstTop, 0, _view.Range.Y));
        Show();
    }

    protected override void OnEnabled()
    {
        _view = Node.GetAbove<ScrollView>() ?? throw new InvalidOperationException($"{Node} stands in no scroll view.");
        _view.Scrolled += Show;
        Show();
    }

    protected override void OnDisabled() => _view!.Scrolled -= Show;

    void ILayoutController.Arrange() => Show();

    private void Show()
    {
        if (_view == null || Node.Width <= 0)
            return;
        float from = _view.Offset.Y - Margin;
        float to = from + _view.Node.Height + 2 * Margin;
        while (_first > 0 && _firstTop > from)
            StepUp();
        while (_first < Count - 1 && _firstTop + _heights[_first] + Spacing < from)
            StepDown();

        int last = _first;
        for (float top = _firstTop; last < Count && top < to; last++)
            top += _heights[last] + Spacing;
        Release(_first, last);
        float grown = 0;
        for (int i = _first; i < last; i++)
            grown += Measure(i, _view.Offset.Y + grown);
        foreach (Node unused in _free)
            unused.Active = false;

        Node.SetHeight(TopOf(Count) - (Count > 0 ? Spacing : 0));
        if (grown != 0)
            _view.Follow(grown);
        PlaceRows();
    }

    /// <summary>Finds out how high an item is now. Answers by how much that moves what is already seen.</summary>
    private float Measure(int index, float seenFrom)
    {
        float height = RowOf(index).WantedRoom(1, Node.Width).Preferred;
        float growth = height - _heights[index];
        bool above = growth != 0 && TopOf(index) + _heights[index] <= seenFrom;
        _heights[index] = height;
        return above ? growth : 0;
    }

    private Node RowOf(int index)
    {
        foreach ((int shown, Node node) in _shown)
        {
            if (shown == index)
                return node;
        }

        if (!_free.TryPop(out Node? row))
            Node.Add(row = make());
        row.Active = true;
        fill(row, index);
        _shown.Add((index, row));
        return row;
    }

    private void PlaceRows()
    {
        foreach ((int index, Node row) in _shown)
        {
            var slot = new Slot(new(0, Node.Height - TopOf(index) - _heights[index]), new(Node.Width, _heights[index]));
            if (row.Slot?.Size != slot.Size)
                row.MarkLayout();
            row.Slot = slot;
        }
    }

    /// <summary>Takes back the rows of all items but some.</summary>
    private void Release(int first, int last)
    {
        for (int i = _shown.Count - 1; i >= 0; i--)
        {
            (int index, Node row) = _shown[i];
            if (index >= first && index < last)
                continue;
            _shown.RemoveAt(i);
            _free.Push(row);
        }
    }

    private void StepUp() => _firstTop -= _heights[--_first] + Spacing;

    private void StepDown() => _firstTop += _heights[_first++] + Spacing;

    private float TopOf(int index)
    {
        float top = _firstTop;
        for (int i = _first; i < index; i++)
            top += _heights[i] + Spacing;
        return top;
    }
}
