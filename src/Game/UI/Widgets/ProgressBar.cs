namespace Solvira.UI.Widgets;

/// <summary>A bar with a text that says how far something is.</summary>
public sealed class ProgressBar(Gauge progressBar, Label progressText) : Component
{
    /// <param name="value">1 is full.</param>
    /// <param name="threshold">Below it the bar warns.</param>
    /// <param name="label">Null shows the share in percent.</param>
    public void SetValue(float value, float threshold = 0, string? label = null)
    {
        progressBar.Value = Math.Clamp(value, 0, 1);
        progressText.Text = label ?? $"{value * 100:F0}%";
        if (value >= threshold)
            return;
        progressText.Color = ColorUtils.Red;
        progressBar.Fill?.Get<Panel>()?.Color = ColorUtils.Red;
    }
}
