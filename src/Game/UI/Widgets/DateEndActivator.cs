namespace Solvira.UI.Widgets;

/// <summary>Shows its node only until a local date.</summary>
public sealed class DateEndActivator(DateTime endDate) : Component
{
    public DateTime GetEndDate() => endDate;

    protected override void Started() => Node.Active = Stage.Clock.Now < endDate;
}
