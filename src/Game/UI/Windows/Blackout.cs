namespace Solvira.UI.Windows;

/// <summary>The one dim layer that stands behind the foremost window and keeps touches from everything below.</summary>
public sealed class BlackoutComponent : Component, ITemplate
{
    private const float FadeTime = .2f;

    private readonly Canvas _canvas = new();
    private Tween? _fade;

    public int SortingOrder => _canvas.Order;

    public static Node Build()
    {
        var blackout = new BlackoutComponent();
        return new Node("Blackout") { blackout._canvas, new Panel { Color = Theme.Shade.WithAlpha(168) }, blackout };
    }

    public void SetActive(bool active)
    {
        // While it fades away the player can already use what lies behind it.
        Node.LetsTouchesThrough = !active;
        _fade?.Kill();
        if (active && !Node.Active)
        {
            Node.Alpha = 0;
            Node.Active = true;
        }

        if (Node.Active)
            _fade = Node.FadeTo(active ? 1 : 0, FadeTime).OnComplete(() => Node.Active = active);
    }

    /// <summary>Stands on a layer, without a name on the lowest one.</summary>
    public void SetLayer(string? layer)
    {
        _canvas.OverrideSorting = true;
        _canvas.Layer = string.IsNullOrEmpty(layer) ? Stage.SortingLayers[0] : layer;
    }
}
