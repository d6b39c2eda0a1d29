namespace Solvira.Gallery;

internal static class ControlsPage
{
    public static Node Build() => new("Controls");
}
