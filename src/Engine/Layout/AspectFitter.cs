namespace Solvira.Engine;

/// <summary>Which side an <see cref="AspectFitter"/> changes.</summary>
public enum AspectMode
{
    /// <summary>The height follows the width.</summary>
    Height,

    /// <summary>The width follows the height.</summary>
    Width,

    /// <summary>As large as fits into the parent.</summary>
    Inside,

    /// <summary>As small as covers the parent.</summary>
    Cover,
}

/// <summary>Keeps its node's proportions.</summary>
public sealed class AspectFitter(float ratio = 1) : LayoutComponent, ILayoutElement, ILayoutController
{
    /// <summary>Width by height.</summary>
    public float Ratio { get; set => Set(ref field, value); } = ratio;

    public AspectMode Mode { get; set => Set(ref field, value); }

    public Vector2 PreferredSize(float availableWidth) =>
        Mode == AspectMode.Height && float.IsFinite(availableWidth) ? new(availableWidth, availableWidth / Ratio) : Vector2.Zero;

    public void Arrange()
    {
        Vector2 room = Node.Slot?.Size ?? Node.Parent?.Size ?? Vector2.Zero;
        bool fullWidth = room.X < room.Y * Ratio == (Mode == AspectMode.Inside);
        if (Mode >= AspectMode.Inside)
        {
            Node.SetWidth(fullWidth ? room.X : room.Y * Ratio);
            Node.SetHeight(fullWidth ? room.X / Ratio : room.Y);
        }
        else if (Mode == AspectMode.Height)
        {
            Node.SetHeight(Node.Width / Ratio);
        }
        else
        {
            Node.SetWidth(Node.Height * Ratio);
        }
    }
}
