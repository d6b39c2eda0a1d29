/*
 * Covers the window with a card and a bar while a report is made. Build puts the nodes together
 * around one component. Enabling that component starts an invented rise that levels off at .85,
 * and CompleteAsync replaces it with a short run to full. Both animations write the same gauge and
 * share one cancellation source, so each cancels the other before it starts. Disabling the
 * component cancels whichever is running.
 */
using Solvira.UI;

namespace Solvira.Home.UI;

/// <summary>
/// Covers a window while a report is written. Nobody says how far it is, so the bar rises ever more slowly, and runs to
/// its end when the report is there.
/// </summary>
public sealed class DialogueReportLoadingScreen : Component
{
    private const float ProgressMaxBeforeComplete = .85f;
    private const float ProgressTimeConstant = 1;
    private const float CompletionDuration = .35f;

    private readonly Gauge _progressImage = new() { Color = Theme.Gold };
    private CancellationTokenSource? _animationCts;

    internal static Node Build()
    {
        var screen = new DialogueReportLoadingScreen();
        Node card = Kit.Column(
            Gap.M,
            Kit.Question((LOCALIZATION_DATA_TABLE.DialogueReport, DialogueReportKeys.CreatingConversationReport)),
            Kit.Progress(screen._progressImage),
            Kit.Text((LOCALIZATION_DATA_TABLE.DialogueReport, DialogueReportKeys.PleaseWait), Theme.Small, Theme.Quiet, TextAlign.Center))
            .On(Surfaces.Card(44), new Padding(Gap.XL, Gap.XL)).At(Place.Middle(860, 0));
        card.Add(new ContentFitter());
        // Taps go nowhere meanwhile.
        return new(nameof(DialogueReportLoadingScreen)) { screen, new Panel { Color = Theme.Shade.Strong(.6f) }, new Button(), card };
    }

    /// <summary>Ends when the bar is full.</summary>
    public async Task CompleteAsync()
    {
        // Without this the invented rise would go on writing the gauge each frame and pull the bar
        // back.
        CancelAnimation();
        _animationCts = CancellationTokenSource.CreateLinkedTokenSource(WhileActive);
        await AnimateToFillAsync(1, CompletionDuration, _animationCts.Token);
    }

    protected override void OnEnabled() => StartFakeProgress();

    protected override void OnDisabled() => CancelAnimation();

    private void StartFakeProgress()
    {
        CancelAnimation();
        _animationCts = CancellationTokenSource.CreateLinkedTokenSource(WhileActive);
        RunFakeProgressAsync(_animationCts.Token).Forget();
    }

    private void CancelAnimation()
    {
        _animationCts?.Cancel();
        _animationCts = null;
    }

    private async Task RunFakeProgressAsync(CancellationToken end)
    {
        // The loop has no end of its own. Only cancelling the token stops it, at the wait.
        for (float elapsed = 0; ; elapsed += Stage.Clock.Delta)
        {
            // With a time constant of 1 the bar stands at about .54 after one unit of time and
            // about .81 after three.
            _progressImage.Value = ProgressMaxBeforeComplete * (1 - MathF.Exp(-elapsed / ProgressTimeConstant));
            await Wait.Frame(1, end);
        }
    }

    /// <summary>Being cancelled is no error.</summary>
    private async Task AnimateToFillAsync(float target, float duration, CancellationToken end)
    {
        float start = _progressImage.Value;
        try
        {
            for (float elapsed = 0; elapsed < duration; elapsed += Stage.Clock.Delta)
            {
                // The share still to go is cubed, so the bar starts fast and slows down. Halfway
                // through, left is .5 and the bar has covered .875 of its way: from .6 it has come
                // to .95.
                float left = 1 - Math.Clamp(elapsed / duration, 0, 1);
                _progressImage.Value = float.Lerp(start, target, 1 - (left * left * left));
                await Wait.Frame(1, end);
            }

            // The loop stops at or past the duration without drawing that last step, so the exact
            // end is set here. A cancelled run skips this, and CompleteAsync then returns normally
            // with the bar short of full.
            _progressImage.Value = target;
        }
        catch (OperationCanceledException)
        {
        }
    }
}
