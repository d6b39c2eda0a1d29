using System.Buffers.Binary;
using Solvira.Studio.Items;
using Solvira.Studio.Painting;
using Solvira.Studio.People;
using Solvira.Studio.Sound;
using Solvira.Studio.Sound.Voices;

namespace Solvira.Studio.Keepsakes;

/// <summary>
/// Paints what a player receives for a present. There are more keepsakes than anybody could paint ahead, so they are no
/// products of the workshop: each is made when somebody has been given something.
/// </summary>
/// <param name="sources">The folder "content".</param>
/// <param name="content">Gives a finished place or piece of music by its key.</param>
public sealed class KeepsakesCraft(string sources, Func<string, byte[]> content)
{
    /// <summary>What both files of a picture may take on the player's disk.</summary>
    private const int MostBytes = 1_850_000;

    private const int SmallWidth = 480, SmallHeight = 853, SmallQuality = 82;

    private readonly PeopleBook _people = new(Path.Combine(sources, "people"));
    private readonly ItemBook _items = new(sources);

    /// <summary>Puts the files of a keepsake into a folder; <see cref="Keepsake.Files"/> names them.</summary>
    /// <param name="progress">Hears which share of the work is done.</param>
    public void Make(Keepsake wish, string folder, Action<float> progress)
    {
        wish = Dress(wish);
        if (wish.Moves)
            MakeFilm(wish, folder, progress);
        else
            WritePicture(Painter.Compose(wish, null, progress).Paint(), folder);
    }

    internal SKBitmap Paint(Keepsake wish) => Painter.Compose(wish).Paint();

    /// <summary>Whoever has no such clothes wears their own.</summary>
    private Keepsake Dress(Keepsake wish) => _people.Skins(wish.Who).Contains(wish.Skin) ? wish : wish with { Skin = "default" };

    private KeepsakePainter Painter => new(_people, _items, key => SKBitmap.Decode(content(key)));

    private void MakeFilm(Keepsake wish, string folder, Action<float> progress)
    {
        string music = Path.Combine(folder, "music"), voice = Path.Combine(folder, "voice");
        File.WriteAllBytes(music, content(wish.MusicKey));
        var script = new Script(Air.Loop);
        if (wish.Letter != "")
        {
            var voices = new VoiceBook(Path.Combine(sources, "sound"));
            bool isChinese = wish.Language.StartsWith("chinese", StringComparison.Ordinal);
            byte[] speech = voices.Say(voices.Spell(wish.Letter, isChinese), wish.Who, "default", isChinese);
            File.WriteAllBytes(voice, speech);
            const float before = 1.4f, after = 2.6f;
            float until = before + Seconds(speech);
            script = new(until + after) { LooksUp = (.6f, until + .8f), SpeaksFrom = before, SpeaksUntil = until };
        }

        Scene scene = Painter.Compose(wish, script, share => progress(share * .25f));
        WritePicture(scene.Paint(), folder);
        KeepsakeFilm.Write(scene, script, music, wish.Letter == "" ? null : voice, Path.Combine(folder, Keepsake.FilmFile), share => progress(.25f + .75f * share));
        File.Delete(music);
        File.Delete(voice);
    }

    /// <summary>The last page of a stream tells how many samples there are.</summary>
    private static float Seconds(byte[] ogg) =>
        BinaryPrimitives.ReadInt64LittleEndian(ogg.AsSpan(ogg.AsSpan().LastIndexOf("OggS"u8) + 6)) / (float)Clip.Rate;

    /// <summary>Writes a picture and its small copy. Colours are rounded as far as the grain hides it, or the file would take twice the room.</summary>
    private static void WritePicture(SKBitmap picture, string folder)
    {
        using (picture)
        {
            byte[] small = Pictures.WebP(Pictures.Compose(SmallWidth, SmallHeight, SKColors.Black,
                canvas => canvas.Put(picture, new(0, 0, picture.Width, picture.Height), new(0, 0, SmallWidth, SmallHeight))), SmallQuality);
            File.WriteAllBytes(Path.Combine(folder, Keepsake.PictureFile + Keepsake.SmallEnding), small);
            byte[] file;
            int step = 4;
            do
                file = Png(picture, step);
            while (file.Length + small.Length > MostBytes && ++step < 12);
            File.WriteAllBytes(Path.Combine(folder, Keepsake.PictureFile), file);
        }
    }

    private static byte[] Png(SKBitmap picture, int step)
    {
        byte[] rounded = [.. Enumerable.Range(0, 256).Select(value => (byte)Math.Min(255, (value + step / 2) / step * step))];
        using SKBitmap plain = new(new(picture.Width, picture.Height, picture.ColorType, SKAlphaType.Opaque));
        ReadOnlySpan<byte> from = picture.GetPixelSpan();
        Span<byte> to = plain.GetPixelSpan();
        for (int i = 0; i < from.Length; i++)
            to[i] = rounded[from[i]];
        using SKPixmap pixels = plain.PeekPixels();
        // Few different numbers are packed best as they are.
        using SKData data = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.None, 6))
            ?? throw new InvalidOperationException("The picture could not be encoded.");
        return data.ToArray();
    }
}
