namespace Solvira.UI.Widgets;

/// <summary>Passes the time while something loads: one tip after another, none twice before all were shown.</summary>
/// <param name="tipsText">Where they stand.</param>
/// <param name="tipsCount">How many the table has.</param>
/// <param name="cycleTime">The seconds that each stays.</param>
public sealed class GameTipsWidget(Label tipsText, int tipsCount = 21, float cycleTime = 5) : Component
{
    private CancellationTokenSource? _cycleAnimation;

    public void StartCycleAnimation()
    {
        if (_cycleAnimation != null)
            return;
        _cycleAnimation = new();
        Cycle(_cycleAnimation.Token).Forget();
    }

    public void StopCycleAnimation()
    {
        _cycleAnimation?.Cancel();
        _cycleAnimation = null;
    }

    protected override void OnEnabled() => StartCycleAnimation();

    protected override void OnDisabled() => StopCycleAnimation();

    private async Task Cycle(CancellationToken end)
    {
        var tips = new Queue<int>();
        while (cycleTime > 0 && !end.IsCancellationRequested)
        {
            if (tips.Count == 0)
            {
                int[] numbers = [.. Enumerable.Range(1, Math.Max(0, tipsCount))];
                Random.Shared.Shuffle(numbers);
                tips = new(numbers);
            }

            if (!tips.TryDequeue(out int tip))
            {
                Logger.LogWarning($"Tips queue count is '0'. tipsCount: {tipsCount}");
                return;
            }

            tipsText.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.GameTips, $"common_{tip:D3}");
            await Wait.RealSeconds(cycleTime, end);
        }
    }
}
