using Solvira.Studio.Painting;

namespace Solvira.Studio.Keepsakes;

/// <summary>
/// Paints what a player receives for a present. There are more keepsakes than anybody could paint ahead, so they are no
/// products of the workshop: each is made when somebody has been given something.
/// </summary>
/// <param name="sources">The folder "content".</param>
/// <param name="places">Gives a place's finished picture by its key.</param>
public sealed class KeepsakesCraft(string sources, Func<string, byte[]> places)
{
    private readonly KeepsakePainter _painter = new(new(Path.Combine(sources, "people")), new(sources), key => SKBitmap.Decode(places(key)));

    /// <summary>The picture, and a small one for lists.</summary>
    /// <param name="name">The file's name without its ending.</param>
    /// <param name="progress">Hears which share of the work is done.</param>
    public IEnumerable<(string File, byte[] Content)> Make(string name, Keepsake wish, Action<float> progress)
    {
        using SKBitmap picture = Paint(wish, progress);
        using SKBitmap thumbnail = KeepsakePainter.Thumbnail(picture);
        yield return (name + ".png", Pictures.Png(picture));
        yield return (name + ".small.png", Pictures.Png(thumbnail));
        progress(1);
    }

    /// <summary>Eight seconds that repeat, as MP4.</summary>
    public void Film(Keepsake wish, string file) => KeepsakeFilm.Write(_painter.Compose(wish, lives: true), file);

    internal SKBitmap Paint(Keepsake wish, Action<float>? progress = null) => _painter.Compose(wish, progress: progress).Paint();
}
