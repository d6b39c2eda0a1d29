namespace Solvira.UI.Widgets;

/// <summary>Where a canvas stands among the others, and how large it is now.</summary>
public sealed class CanvasInfo(Canvas canvas)
{
    public string LayerName => canvas.Layer;

    public int SortingOrder => canvas.Order;

    public float Width => canvas.Node.Width;

    public float Height => canvas.Node.Height;
}
