namespace Solvira.Engine;

/// <summary>Makes its node as high as what it holds, or as wide. A <see cref="LayoutElement"/> beside it sets bounds.</summary>
public sealed class ContentFitter : LayoutComponent, ILayoutController
{
    public bool Width { get; set => Set(ref field, value); }

    public bool Height { get; set => Set(ref field, value); } = true;

    public void Arrange()
    {
        if (Width)
            Node.SetWidth(Node.Measure(Node.Slot?.Size.X ?? float.PositiveInfinity).Preferred.X);
        if (Height)
            Node.SetHeight(Node.Measure(Node.Width).Preferred.Y);
    }

    internal bool Fits(int axis) => axis == 0 ? Width : Height;
}
