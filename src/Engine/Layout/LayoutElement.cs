namespace Solvira.Engine;

/// <summary>Bounds the size that a node asks for. It counts along the sides on which the node stretches or fits its content.</summary>
public sealed class LayoutElement : LayoutComponent
{
    public float MinWidth { get; set => Set(ref field, value); }

    public float MinHeight { get; set => Set(ref field, value); }

    /// <summary>Takes the place of what the content asks for.</summary>
    public float? PreferredWidth { get; set => Set(ref field, value); }

    /// <summary>Takes the place of what the content asks for.</summary>
    public float? PreferredHeight { get; set => Set(ref field, value); }

    public float MaxWidth { get; set => Set(ref field, value); } = float.PositiveInfinity;

    public float MaxHeight { get; set => Set(ref field, value); } = float.PositiveInfinity;

    /// <summary>The node's share of the room that a group has left over.</summary>
    public float FlexibleWidth { get; set => Set(ref field, value); }

    /// <summary>The node's share of the room that a group has left over.</summary>
    public float FlexibleHeight { get; set => Set(ref field, value); }

    /// <summary>Groups take no notice of the node; it lies where its place says.</summary>
    public bool Ignored { get; set => Set(ref field, value); }

    internal float Flexible(int axis) => axis == 0 ? FlexibleWidth : FlexibleHeight;

    internal void Limit(ref Content content)
    {
        (float smallestWidth, float width) = Limit(content.Smallest.X, content.Preferred.X, MinWidth, PreferredWidth, MaxWidth);
        (float smallestHeight, float height) = Limit(content.Smallest.Y, content.Preferred.Y, MinHeight, PreferredHeight, MaxHeight);
        content = content with { Preferred = new(width, height), Smallest = new(smallestWidth, smallestHeight) };
    }

    private static (float Smallest, float Preferred) Limit(float smallest, float content, float min, float? preferred, float max)
    {
        if (preferred is { } wanted)
            (smallest, content) = (min > 0 ? min : wanted, wanted);
        return (MathF.Min(max, MathF.Max(min, smallest)), MathF.Min(max, MathF.Max(min, content)));
    }
}
