using Solvira.UI;
using Solvira.UI.Widgets;

namespace Solvira.Title;

/// <summary>Says what the player is waiting for, and how much of it is done. A wait that is over at once stays unseen.</summary>
public sealed class DownloadProgressComponent(Gauge progressBar, Label label, Label percent) : Component
{
    private const float Patience = .3f;

    /// <summary>The share of the way to the true value that the bar goes in a second.</summary>
    private const float Speed = 6;

    private float _progress;

    public static Node Build()
    {
        var (gauge, label, percent, tip) = (new Gauge(), new Label(), new Label(), new Label());
        return new Node("Progress")
        {
            new DownloadProgressComponent(gauge, label, percent),
            new VerticalGroup { Spacing = Gap.S },
            Kit.Row(Gap.M, Kit.Text(label, Theme.Body, Theme.OnDark).Wide(), Kit.Text(percent, Theme.Label, Theme.OnDark)),
            Kit.Progress(gauge),
            new Node("Tip") { new GameTipsWidget(tip), new VerticalGroup(), Kit.Text(tip, Theme.Small, Theme.OnDark, TextAlign.Center) },
        };
    }

    public void SetData(double progress, string text)
    {
        _progress = (float)progress;
        label.Text = text;
    }

    protected override void OnEnabled()
    {
        Node.Alpha = 0;
        Node.FadeTo(1, .2f).After(Patience);
    }

    protected override void Update()
    {
        float left = _progress - progressBar.Value;
        progressBar.Value = MathF.Abs(left) < .002f ? _progress : progressBar.Value + left * MathF.Min(1, Speed * Stage.Clock.UnscaledDelta);
        percent.Text = $"{progressBar.Value * 100:F0}%";
    }
}
