using Solvira.UI;

namespace Tavrel.Game.Field;

/// <summary>The frame of the board, and the room for its cells.</summary>
public sealed class FieldView(Node cellsContainer) : View
{
    // The wooden frame.
    private const float SideEdge = 24;
    private const float UpperEdge = 32;

    public Node CellsContainer => cellsContainer;

    /// <summary>What is left free between two cells.</summary>
    public float CellSpacing { get; init; }

    public static Node Build()
    {
        Node cells = new("Cells", Place.Fill(SideEdge, UpperEdge, SideEdge, UpperEdge)) { new Canvas { Order = FieldRenderSortingOrders.Cell } };
        return new Node("FieldContainer")
        {
            new Panel { Color = SKColor.Parse("#b07d4c"), Radius = 32, Texture = Theme.Paper, Shadow = Surfaces.Shade(.4f, 10, 18) },
            new FieldView(cells),
            cells,
        };
    }

    /// <summary>Takes as much of the parent as a board of seven columns and ten rows can fill.</summary>
    public void FitToParent()
    {
        Vector2 size = Node.Size;
        Vector2 inner = size - 2 * new Vector2(SideEdge, UpperEdge);
        if (inner.X / inner.Y > .7f)
        {
            Node.SizeDelta += new Vector2(inner.Y * 7 / 10 - inner.X, 0);
            return;
        }

        float lost = inner.Y - inner.X * 10 / 7;
        Node.SizeDelta -= new Vector2(0, lost);
        Node.Position = new(0, Node.Position.Y + lost / 2);
    }
}

/// <summary>The view of the board has no state of its own: everything stands in <see cref="FieldLogicModel"/>.</summary>
public sealed class FieldModel : IModel;
