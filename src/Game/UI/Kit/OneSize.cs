namespace Solvira.UI;

/// <summary>Lets all texts of a row shrink together until the longest fits, so that none looks more important.</summary>
internal sealed class OneSize(TextStyle style, float margin) : LayoutComponent, ILayoutController
{
    /// <summary>The one that looks more important all the same.</summary>
    public Node? Except { get; init; }

    public void Arrange()
    {
        float size = style.Size;
        foreach (Node part in Node.Children)
        {
            if (part == Except || part.GetBelow<Label>() is not { } label)
                continue;
            float width = label.Measure(label.Text).X;
            size = MathF.Min(size, label.Style.Size * (part.Width - margin) / MathF.Max(width, 1));
        }

        // Whole sizes, with some tolerance: a text that was just fitted must not be fitted again.
        TextStyle fitting = style with { Size = MathF.Max(style.SmallestSize, MathF.Floor(size + .1f)) };
        foreach (Node part in Node.Children)
        {
            if (part != Except)
                part.GetBelow<Label>()?.Style = fitting;
        }
    }
}
