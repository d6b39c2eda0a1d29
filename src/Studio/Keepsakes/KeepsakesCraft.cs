using Solvira.Studio.Painting;

namespace Solvira.Studio.Keepsakes;

/// <summary>
/// Paints what a player receives for a present. There are more keepsakes than anybody could paint ahead, so they are no
/// products of the workshop: each is made when somebody has been given something.
/// </summary>
/// <param name="sources">The folder "content".</param>
/// <param name="places">Gives the file of a place's picture by its key.</param>
public sealed class KeepsakesCraft(string sources, Func<string, string> places)
{
    private const int Quality = 90;

    private readonly KeepsakePainter _painter = new(new(Path.Combine(sources, "people")), new(sources), key => SKBitmap.Decode(places(key)));

    /// <summary>The picture as the game shows it, and a small one for lists.</summary>
    public (byte[] Picture, byte[] Thumbnail) Make(Keepsake wish)
    {
        SKBitmap picture = Paint(wish);
        byte[] thumbnail = Pictures.WebP(KeepsakePainter.Thumbnail(picture), Quality);
        return (Pictures.WebP(picture, Quality), thumbnail);
    }

    /// <summary>Eight seconds that repeat, as MP4.</summary>
    public void Film(Keepsake wish, string file) => KeepsakeFilm.Write(_painter.Compose(wish, lives: true), file);

    internal SKBitmap Paint(Keepsake wish) => _painter.Compose(wish).Paint();
}
