namespace Solvira.Engine;

/// <summary>
/// The space in which things stay where they are when their node moves on: a camera's world or, on a canvas, the
/// whole stage.
/// </summary>
internal static class WorldSpace
{
    /// <summary>From a node's own space to the world.</summary>
    public static Matrix3x2 From(Node node)
    {
        Node world = node.GetAbove<Camera>()?.Node ?? node.Stage!.Root;
        Matrix3x2 matrix = Matrix3x2.Identity;
        for (Node? each = node; each != null && each != world; each = each.Parent)
            matrix *= each.Transform;
        return matrix;
    }

    /// <summary>
    /// Turns a canvas from a node's paint space to a space given by how the node stands in it. Its points are
    /// painted with y reversed, so that pictures stand upright. False if the node is too flat to be seen.
    /// </summary>
    public static bool Enter(Painter painter, Node node, Matrix3x2 nodeToSpace)
    {
        if (!Matrix3x2.Invert(nodeToSpace, out Matrix3x2 m))
            return false;
        Vector2 pivot = new Vector2(node.Pivot.X, 1 - node.Pivot.Y) * painter.Size;
        var matrix = new SKMatrix(m.M11, -m.M21, m.M31 + pivot.X, -m.M12, m.M22, pivot.Y - m.M32, 0, 0, 1);
        painter.Canvas.Concat(in matrix);
        return true;
    }
}
