using Solvira.UI;
using Solvira.UI.Audio;

namespace Solvira.Home.Windows.StoryReplayPopup;

/// <summary>A strip of chapter numbers that always comes to rest with one of them in the middle.</summary>
public sealed class StoryReplayPopupMagneticChapterScroll : Component
{
    private const float Step = 132, SlideTime = .4f;

    private readonly ScrollView _scroll = new() { Horizontal = true, Vertical = false };
    private readonly Node _numbers = new("Numbers");
    private Action<int>? _focusChanged;
    private Tween? _slide;
    private float _last;

    public int ItemCount => _numbers.Children.Count;

    public int FocusedIndex { get; private set; } = -1;

    /// <summary>Shows these chapters, one of them in the middle.</summary>
    /// <param name="focused">Its index.</param>
    /// <param name="focusChanged">Hears the index of each chapter that comes to the middle, beginning with this one.</param>
    public void Init(IReadOnlyList<int> chapters, int focused, Action<int> focusChanged)
    {
        _slide?.Kill();
        _numbers.DestroyChildren();
        for (int i = 0; i < chapters.Count; i++)
        {
            int index = i;
            _numbers.Add(new Node("ChapterItem") { new Button(() => Choose(index)), Kit.Text($"{chapters[i]}", Theme.Display, align: TextAlign.Center) });
        }

        (_focusChanged, FocusedIndex) = (focusChanged, focused);
        Arrange();
        ShowFocus();
    }

    internal Node Build()
    {
        _scroll.Content = _numbers;
        return new Node("Chapters") { this, _scroll, _numbers }.High(110);
    }

    protected override void Resized() => Arrange();

    protected override void Update()
    {
        float offset = _scroll.Offset.X;
        // After a swipe or a turn of the wheel, the nearest chapter comes to the middle.
        if (!_scroll.IsDragged && _slide is not { IsActive: true } && offset == _last && MathF.Abs(offset - FocusedIndex * Step) > 1)
        {
            int nearest = Math.Clamp((int)MathF.Round(offset / Step), 0, ItemCount - 1);
            bool isNew = nearest != FocusedIndex;
            FocusedIndex = nearest;
            Slide();
            if (isNew)
                ShowFocus();
        }

        _last = offset;
    }

    private void Choose(int index)
    {
        if (index == FocusedIndex)
            return;
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        FocusedIndex = index;
        Slide();
        ShowFocus();
    }

    private void Slide()
    {
        _slide?.Kill();
        float from = _scroll.Offset.X, to = FocusedIndex * Step;
        _slide = Node.Change(SlideTime, share => _scroll.Offset = new(from + (to - from) * share, 0), Ease.OutCubic);
    }

    private void Arrange()
    {
        _numbers.Place = new(Vector2.Zero, new(0, 1), new(0, .5f), Vector2.Zero, new(Node.Width + Math.Max(0, ItemCount - 1) * Step, 0));
        for (int i = 0; i < ItemCount; i++)
            _numbers.Children[i].Place = Place.Left((Node.Width - Step) / 2 + i * Step, Step, 110);
        _scroll.Offset = new(FocusedIndex * Step, 0);
    }

    /// <summary>The further from the middle, the paler.</summary>
    private void ShowFocus()
    {
        for (int i = 0; i < ItemCount; i++)
            _numbers.Children[i].Alpha = Math.Abs(i - FocusedIndex) switch { 0 => 1, 1 => .625f, _ => .25f };
        _focusChanged?.Invoke(FocusedIndex);
    }
}
