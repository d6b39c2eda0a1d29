namespace Solvira.UI;

/// <summary>
/// The parts of every window, so that a template reads like the description of its picture. A control comes with the
/// component that the window keeps; the kit dresses it and names its node.
/// </summary>
public static partial class Kit
{
    /// <summary>One below the other, in the middle of their room.</summary>
    public static Node Column(float gap, params ReadOnlySpan<Node> parts) =>
        Fill(new("Column") { new VerticalGroup { Spacing = gap, Align = Align.Middle } }, parts);

    /// <summary>Side by side, each as wide as it needs.</summary>
    public static Node Row(float gap, params ReadOnlySpan<Node> parts) => Fill(new("Row") { new HorizontalGroup { Spacing = gap } }, parts);

    /// <summary>Side by side, all of the same width.</summary>
    public static Node Evenly(float gap, params ReadOnlySpan<Node> parts) => Fill(new("Row") { new HorizontalGroup { Spacing = gap, Expand = true } }, parts);

    public static Node Grid(int columns, float gap, params ReadOnlySpan<Node> parts) =>
        Fill(new("Grid") { new GridGroup { Columns = columns, Spacing = new(gap) } }, parts);

    /// <summary>Takes the room that others leave.</summary>
    public static Node Space(float least = 0) => new("Space") { new LayoutElement { MinWidth = least, MinHeight = least, FlexibleWidth = 1, FlexibleHeight = 1 } };

    /// <summary>Puts a part where it belongs in its parent, or in the slot that a group gives it.</summary>
    public static Node At(this Node part, Place place)
    {
        part.Place = place;
        return part;
    }

    /// <summary>Lays a surface below a part.</summary>
    /// <param name="padding">How far the part's content keeps from the edges.</param>
    public static Node On(this Node part, Panel surface, Padding padding = default)
    {
        part.Add(surface);
        part.Get<Group>()?.Padding = padding;
        return part;
    }

    /// <summary>Takes all the width that others leave.</summary>
    public static Node Wide(this Node part)
    {
        (part.Get<LayoutElement>() ?? part.With(new LayoutElement())).FlexibleWidth = 1;
        return part;
    }

    /// <summary>Gives a part at least this height; it grows with its text.</summary>
    public static Node High(this Node part, float height)
    {
        (part.Get<LayoutElement>() ?? part.With(new LayoutElement())).MinHeight = height;
        return part;
    }

    private static Node Fill(Node node, ReadOnlySpan<Node> parts)
    {
        foreach (Node part in parts)
            node.Add(part);
        return node;
    }
}
