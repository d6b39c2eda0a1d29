namespace Solvira.Gallery;

internal static class SoundPage
{
    public static Node Build() => new("Sound");
}
