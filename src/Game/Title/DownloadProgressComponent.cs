using Solvira.UI;

namespace Solvira.Title;

/// <summary>Says what the player is waiting for, and how much of it is done.</summary>
public sealed class DownloadProgressComponent(Gauge progressBar, Label label, Label percent) : Component
{
    public static Node Build()
    {
        var (gauge, label, percent) = (new Gauge(), new Label(), new Label());
        return new Node("Progress")
        {
            new DownloadProgressComponent(gauge, label, percent),
            new VerticalGroup { Spacing = Gap.S },
            Kit.Row(Gap.M, Kit.Text(label, Theme.Body, Theme.OnDark).Wide(), Kit.Text(percent, Theme.Label, Theme.OnDark)),
            Kit.Progress(gauge),
        };
    }

    public void SetData(double progress, string text)
    {
        progressBar.Value = (float)progress;
        label.Text = text;
        percent.Text = $"{progress * 100:F0}%";
    }
}
