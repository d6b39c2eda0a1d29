namespace Solvira.UI.Windows;

/// <summary>The one dim layer that stands behind the top window and keeps touches from everything below.</summary>
public sealed class BlackoutComponent : Component, ITemplate
{
    private const float FadeTime = .2f;

    private readonly Canvas _canvas = new();

    public int SortingOrder => _canvas.Order;

    public static Node Build()
    {
        var blackout = new BlackoutComponent();
        return new Node("Blackout")
        {
            blackout._canvas, blackout, new Panel { Color = Theme.Blackout },
        };
    }

    public void SetActive(bool active)
    {
        // While it fades away the player can already use what lies behind it.
        Node.LetsTouchesThrough = !active;
        Tweens.Kill(Node);
        if (active && !Node.Active)
        {
            Node.Alpha = 0;
            Node.Active = true;
        }

        if (Node.Active)
            Node.Fade(active ? 1 : 0, FadeTime).OnComplete(() => Node.Active = active);
    }

    /// <summary>Stands on a layer, without a name on the lowest one.</summary>
    public void SetLayer(string? layer)
    {
        _canvas.OverrideSorting = true;
        _canvas.Layer = string.IsNullOrEmpty(layer) ? Stage.SortingLayers[0] : layer;
    }
}
