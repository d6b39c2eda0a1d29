namespace Solvira.Gallery;

internal static class TweensPage
{
    public static Node Build() => new("Tweens");
}
