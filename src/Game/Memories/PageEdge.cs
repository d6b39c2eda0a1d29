using Solvira.UI;

namespace Solvira.Memories.Widgets;

/// <summary>Lets what is scrolled up fade into a page of paper.</summary>
internal static class PageEdge
{
    /// <summary>A sheet as it looks with its grain, which has no colour of its own to fade.</summary>
    private static readonly SKColor Paper = SKColor.Parse("#f3e7cf");

    public static Node Build(ScrollView view)
    {
        Node edge = new("Edge", Place.TopRow(0, 28)) { new Panel { Color = Paper, ColorBelow = Paper.Strong(0), TakesTouches = false } };
        edge.Alpha = 0;
        view.Scrolled += () => edge.Alpha = Math.Clamp(view.Offset.Y / edge.Height, 0, 1);
        return edge;
    }
}
