using Solvira.UI;

namespace Solvira.Home.Character;

/// <summary>
/// A row of thumbnails that scrolls sideways. What runs now stands first, then what is open, then what is locked, each in
/// the order in which it was added. Thumbnails that are not needed wait for the next time.
/// </summary>
/// <param name="build">Makes a thumbnail.</param>
internal sealed class ThumbnailRow<T>(Func<Node> build) where T : Component
{
    private readonly Queue<T> _pool = [];
    private readonly List<T> _shown = [];
    private readonly ScrollView _scroll = new() { Horizontal = true, Vertical = false };
    private int _running;
    private int _locked;

    /// <summary>In the order in which they were added.</summary>
    public IReadOnlyList<T> Thumbnails => _shown;

    public Node Build()
    {
        Node content = Kit.Row(Gap.M);
        content.Add(new ContentFitter { Width = true, Height = false });
        content.Get<HorizontalGroup>()!.Padding = new Padding(Gap.L, 0);
        content.Place = new(Vector2.Zero, new(0, 1), new(0, .5f), Vector2.Zero, Vector2.Zero);
        _scroll.Content = content;
        return new("Row") { _scroll, content };
    }

    public void Clear()
    {
        foreach (T thumbnail in _shown)
        {
            thumbnail.Node.Active = false;
            _pool.Enqueue(thumbnail);
        }

        _shown.Clear();
        _running = _locked = 0;
    }

    /// <summary>Shows another thumbnail, a new one if none waits.</summary>
    /// <param name="created">Called for a new one.</param>
    public T Add(Action<T> created)
    {
        if (!_pool.TryDequeue(out T? thumbnail))
        {
            thumbnail = _scroll.Content.With(build()).Get<T>()!;
            created(thumbnail);
        }

        thumbnail.Node.Active = true;
        _shown.Add(thumbnail);
        return thumbnail;
    }

    public void Place(T thumbnail, bool isRunning, bool isLocked)
    {
        if (isRunning)
            thumbnail.Node.SiblingIndex = _running++;
        else if (isLocked)
            thumbnail.Node.MoveToFront();
        else
            thumbnail.Node.SiblingIndex = _scroll.Content.Children.Count - 1 - _locked;
        if (!isRunning && isLocked)
            _locked++;
    }

    public void ScrollToStart() => _scroll.Offset = Vector2.Zero;
}
