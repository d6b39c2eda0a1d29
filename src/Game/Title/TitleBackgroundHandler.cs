/*
 * Picks the title's background whenever the component is enabled, and shows it through up to two
 * image controllers, created on first need and then kept for reuse. OnEnabled tries the override
 * pictures, then the event's, then the default, and Show decides between ShowStill and Drift.
 * Drift has no end of its own: its two controllers trade roles as current and next until the token
 * is cancelled.
 */
using System.Globalization;
using Solvira.EventStoryStructs;

namespace Solvira.Title;

/// <summary>
/// Chooses what stands behind the title. One picture stands still; several drift by, each until the next one pushes it out
/// like the page of a book.
/// </summary>
public sealed class TitleBackgroundHandler : Component
{
    private TitleBackgroundImageController? _image;
    private TitleBackgroundImageController? _other;

    /// <summary>The event for which the title is set up. Without one, the default picture stands still.</summary>
    public EventStoryType EventStoryType { get; init; }

    public BackgroundWithLogos DefaultBackground { get; init; } = new();

    public IReadOnlyList<BackgroundWithLogos> EventBackgrounds { get; init; } = [];

    public bool RandomizeEventOrder { get; init; }

    /// <summary>Whether a period of its own goes before the event's pictures.</summary>
    public bool EnableOverride { get; init; } = true;

    public string OverrideStartDate { get; init; } = "2026-01-01 00:00:00";

    public string OverrideEndDate { get; init; } = "2026-12-31 23:59:59";

    public IReadOnlyList<BackgroundWithLogos> OverrideBackgrounds { get; init; } = [];

    public bool RandomizeOverrideOrder { get; init; } = true;

    /// <summary>Seconds that a picture drifts.</summary>
    public float BackgroundMoveTime { get; init; } = 5;

    public Ease BackgroundMoveCurve { get; init; } = Ease.Linear;

    /// <summary>Seconds in which the page is turned.</summary>
    public float BackgroundChangeTime { get; init; } = 1;

    public Ease BackgroundChangeCurve { get; init; } = Ease.Linear;

    /// <summary>How many times as wide as the title a drifting picture is at least.</summary>
    public float ImageSizeOffset { get; init; } = 1.2f;

    protected override void OnEnabled()
    {
        // No event means the default picture, even within the override period.
        if (EventStoryType == EventStoryType.None)
            ShowStill(DefaultBackground);
        else if (EnableOverride && OverrideBackgrounds.Count > 0 && IsOverridePeriodActive())
            Show(OverrideBackgrounds, RandomizeOverrideOrder);
        else if (EventBackgrounds.Count > 0 && EventStoryDateSelector.IsEventActive(EventStoryType))
            Show(EventBackgrounds, RandomizeEventOrder);
        else
            ShowStill(DefaultBackground);
    }

    protected override void OnDisabled()
    {
        _image?.Node.KillTweens();
        _other?.Node.KillTweens();
    }

    private bool IsOverridePeriodActive()
    {
        try
        {
            DateTime now = Stage.Clock.Now;
            // Both ends count as inside. A date that can't be parsed makes the answer false, so
            // OnEnabled goes on to the event's pictures.
            return now >= DateTime.Parse(OverrideStartDate, CultureInfo.InvariantCulture) && now <= DateTime.Parse(OverrideEndDate, CultureInfo.InvariantCulture);
        }
        catch (FormatException error)
        {
            Log.Error("Failed to parse override dates: " + error.Message);
            return false;
        }
    }

    private void Show(IReadOnlyList<BackgroundWithLogos> backgrounds, bool randomize)
    {
        if (backgrounds.Count == 1)
        {
            ShowStill(backgrounds[0]);
            return;
        }

        // Entries without a picture are dropped, because the controller's Show reads the picture's
        // size. If only one of several is left, it still drifts, from its start again each time.
        BackgroundWithLogos[] there = [.. backgrounds.Where(background => background.Background != null)];
        if (there.Length == 0)
        {
            ShowStill(DefaultBackground);
            return;
        }

        // Shuffles the new array, so the configured list keeps its order.
        if (randomize)
            Random.Shared.Shuffle(there);
        Run(cancellation => Drift(there, cancellation));
    }

    private void ShowStill(BackgroundWithLogos background)
    {
        _image ??= NewImage();
        _other?.Node.Active = false;
        _image.Node.Active = background.Background != null;
        if (_image.Node.Active)
            _image.Show(background);
    }

    private async Task Drift(BackgroundWithLogos[] backgrounds, CancellationToken cancellation)
    {
        TitleBackgroundImageController current = _image ??= NewImage(), next = _other ??= NewImage();
        current.Node.Active = true;
        next.Node.Active = false;
        current.Show(backgrounds[0], ImageSizeOffset);
        for (int i = 1; ; i++)
        {
            // With a title 1000 wide and a picture 1200 wide, the drift goes from x = 100 to -100,
            // so no side edge comes into view.
            current.Node.Position = current.MoveStart;
            await current.Node.MoveTo(current.MoveEnd, BackgroundMoveTime, BackgroundMoveCurve);
            cancellation.ThrowIfCancellationRequested();
            if (backgrounds.Length == 1)
                continue;

            next.Node.Active = true;
            // Show comes before the placing, since OffscreenRight depends on the width that Show
            // sets. With three pictures, i = 3 wraps round to the first.
            next.Show(backgrounds[i % backgrounds.Length], ImageSizeOffset);
            next.Node.Position = next.OffscreenRight;
            // Not awaited, since the move below has the same length and curve. Both cover one
            // title width, in the example 1100 to 100 and -100 to -1100, so the edges of the two
            // pictures stay together.
            _ = next.Node.MoveTo(next.MoveStart, BackgroundChangeTime, BackgroundChangeCurve);
            await current.Node.MoveTo(current.OffscreenLeft, BackgroundChangeTime, BackgroundChangeCurve);
            cancellation.ThrowIfCancellationRequested();
            // The new picture already stands at its MoveStart, so after the swap the next round
            // begins without a jump.
            current.Node.Active = false;
            (current, next) = (next, current);
        }
    }

    private TitleBackgroundImageController NewImage() =>
        Node.With(TitleBackgroundImageController.Build()).Get<TitleBackgroundImageController>()!;
}
