namespace Solvira.Gallery;

internal static class TextFieldPage
{
    public static Node Build() => new("TextField");
}
