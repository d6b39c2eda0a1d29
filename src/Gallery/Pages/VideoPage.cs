namespace Solvira.Gallery;

internal static class VideoPage
{
    public static Node Build() => new("Video");
}
