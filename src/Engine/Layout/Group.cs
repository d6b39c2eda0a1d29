namespace Solvira.Engine;

/// <summary>Where things stand that are smaller than their room.</summary>
public enum Align
{
    /// <summary>At the left or at the top.</summary>
    Start,
    Middle,
    End,
}

/// <summary>
/// Gives each active child a slot, in which the child's place counts as it otherwise would in the whole parent:
/// a child that stretches fills its slot and gets as much room as it needs, one with a size of its own keeps it.
/// </summary>
public abstract class Group : LayoutComponent, ILayoutElement, ILayoutController
{
    public Padding Padding { get; set => Set(ref field, value); }

    /// <summary>Where the children stand when there is more room than they need.</summary>
    public Align Align { get; set => Set(ref field, value); }

    /// <summary>On: the last child comes first.</summary>
    public bool Reverse { get; set => Set(ref field, value); }

    /// <summary>The children that get slots, in their order.</summary>
    protected List<Node> Items { get; } = [];

    public Vector2 PreferredSize(float availableWidth)
    {
        CollectItems();
        return PaddingSize + SizeOf(availableWidth - Padding.Width, false);
    }

    public Vector2 SmallestSize(float availableWidth)
    {
        CollectItems();
        return PaddingSize + SizeOf(availableWidth - Padding.Width, true);
    }

    public void Arrange()
    {
        CollectItems();
        PlaceItems(Vector2.Max(Vector2.Zero, Node.Size - PaddingSize));
    }

    protected override void OnEnabled() => Node.MarkLayout();

    protected override void OnDisabled()
    {
        if (!Node.ActiveInTree)
            return;
        foreach (Node child in Node.Children)
            child.Slot = null;
    }

    /// <summary>How large all items are together when so much width is available, preferred or at least.</summary>
    protected abstract Vector2 SizeOf(float width, bool smallest);

    /// <summary>Gives the items their slots within the given room.</summary>
    protected abstract void PlaceItems(Vector2 room);

    /// <summary>Gives a slot whose upper left corner is counted from the room's.</summary>
    protected void Give(Node item, float x, float y, float width, float height) =>
        item.Slot = new Slot(new(Padding.Left + x, Node.Height - Padding.Top - y - height), new(width, height));

    /// <summary>How far the first item moves when some room is left over.</summary>
    protected float Indent(float left) => Align == Align.Start ? 0 : Align == Align.Middle ? left / 2 : left;

    private Vector2 PaddingSize => new(Padding.Width, Padding.Height);

    private void CollectItems()
    {
        Items.Clear();
        for (int i = 0; i < Node.Children.Count; i++)
        {
            Node child = Node.Children[i];
            if (child.Active && child.Get<LayoutElement>()?.Ignored != true)
                Items.Add(child);
            else if (child.Active)
                child.Slot = null;
        }

        if (Reverse)
            Items.Reverse();
    }
}
