namespace Solvira.Engine;

/// <summary>Brings touches and the mouse to the nodes under them.</summary>
public sealed class Pointers(Stage stage)
{
    internal void Deliver() => _ = stage;
}
