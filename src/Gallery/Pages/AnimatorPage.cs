namespace Solvira.Gallery;

internal static class AnimatorPage
{
    public static Node Build() => new("Animator");
}
