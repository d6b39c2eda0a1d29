namespace Solvira.UI.Effects;

/// <summary>What effects put into the scene beside the things on which they play.</summary>
internal static class EffectScene
{
    /// <summary>Puts a node into the scene, with its pivot at a point of the stage.</summary>
    public static Node Put(Stage stage, Node node, Vector2 point)
    {
        (stage.Scenes.Active ?? stage.Root).Add(node);
        node.WorldPosition = point;
        return node;
    }

    /// <summary>Sorts everything that flies or is drawn in a node, whatever its own nodes say.</summary>
    public static void Sort(Node node, string layer, Func<int, int> order)
    {
        foreach (Component drawn in node.GetAll<Component>().Where(static component => component is Particles or WorldLine))
        {
            Canvas canvas = drawn.Node.Get<Canvas>() ?? drawn.Node.With(new Canvas());
            canvas.Layer = layer;
            canvas.Order = order(canvas.Order);
        }
    }
}
