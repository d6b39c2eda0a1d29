/*
 * Tries the tools behind the recipes one at a time on tiny inputs: reading lines as syllables,
 * rendering and packing sound, drawing, cutting out figures, writing fonts and sorting keys into
 * bundles. The tests share no state. Those that need a recipe write it to a temporary folder and
 * delete that at the end, so a failed test leaves its folder behind. Expected values follow from
 * the inputs written beside them, so change both together.
 */
using NVorbis;
using Solvira.Studio.Letters;
using Solvira.Studio.Painting;
using Solvira.Studio.Sound;
using Solvira.Studio.Sound.Instruments;
using Solvira.Studio.Sound.Scores;
using Solvira.Studio.Sound.Voices;

namespace Solvira.Studio.Tests;

public sealed class RecipeTests
{
    /// <summary>
    /// Letters alone don't decide: "fixed" counts as one syllable and "needed" as two, which makes
    /// 8 with the rest of the line. Dots without any word still give one syllable.
    /// </summary>
    [Theory]
    [InlineData("You kept the stove warm!", 5)]
    [InlineData("ちょっと待って。", 5)]
    [InlineData("안녕하세요", 5)]
    [InlineData("Nineteen houses, fixed and needed", 8)]
    [InlineData("……", 1)]
    public void A_line_is_spoken_in_the_syllables_of_its_language(string line, int syllables) => Assert.Equal(syllables, Reading.Read(line, false).Count);

    [Fact]
    public void Signs_are_read_as_their_language_reads_them()
    {
        string file = Path.Combine(Directory.CreateTempSubdirectory("readings").FullName, "readings.txt");
        File.WriteAllText(file, "ja 今いま 今日きょう 日ひ\nzh 今jin1 日ri4 好hao3 了le0\n");
        var readings = new SignReadings(file);
        // The longest entry wins, so 今日 becomes きょう and isn't read as 今 and 日. The は after it is
        // spelled わ, and 好, which has no Japanese reading in the file, stays as it is.
        Assert.Equal("きょうわ ひが好い。", readings.Spell("今日は日が好い。", false));

        List<Syllable> syllables = Reading.Read(readings.Spell("今日，好了龍", true), true);
        // Four of the five signs have a reading in the file. 龍 has none, so its vowel isn't
        // compared, but it still has to give a syllable with a tone.
        Assert.Equal(["im", "y", "au", "@"], syllables.Take(4).Select(syllable => syllable.Vowel));
        // A mark belongs to the syllable before it: the comma is with 日, the second one.
        Assert.Equal([' ', ',', ' ', ' ', ' '], syllables.Select(syllable => syllable.Mark));
        Assert.All(syllables, syllable => Assert.NotEqual(default, syllable.Tone));
        Directory.Delete(Path.GetDirectoryName(file)!, true);
    }

    [Fact]
    public void Each_kana_has_its_own_sound()
    {
        List<Syllable> syllables = Reading.Read("あこさちつでのはぴめやりをミゾ", false);
        Assert.Equal("a o a i u e o a i e a i o i o", string.Join(' ', syllables.Select(syllable => syllable.Vowel)));
        // A blank stands for no consonant, as in あ, and を is read the same way. ち and つ share the
        // c and differ in their vowel. The katakana ミゾ go through the same reading as hiragana.
        Assert.Equal(" ksccdnhpmyr mz", string.Concat(syllables.Select(syllable => syllable.Consonant)));
    }

    /// <summary>Nobody fades it: the game only starts the next piece.</summary>
    [Fact]
    public void A_piece_begins_and_ends_in_silence()
    {
        string file = Path.Combine(Directory.CreateTempSubdirectory("score").FullName, "short.score");
        // The bell has a note on the very first beat and a track setting of late=-30, and the last
        // note is held for the whole second bar, so both ends are put to the test.
        File.WriteAllText(file, "score Short tempo=120\nroom time=.8\ntrack bell bell vol=0 late=-30\nsection A\nchords: C | C\nbell: c5q e5q g5h | c6w\n");
        var bell = Instrument.Make("chime", new("", 1, ""));
        Clip clip = Mixer.Render(Score.Read(file, new Dictionary<string, Instrument> { ["bell"] = bell }));
        Assert.InRange(Loudness.OfAll(clip), -18.5, -17.5);
        // The first 1000 and the last 200 samples may not leave .002 to either side, or a click
        // could be heard where pieces meet.
        Assert.All([.. clip.Left[..1000], .. clip.Left[^200..]], sample => Assert.InRange(sample, -.002f, .002f));
        Directory.Delete(Path.GetDirectoryName(file)!, true);
    }

    [Fact]
    public void A_packed_voice_is_as_loud_as_before()
    {
        var clip = new Clip(Clip.Rate, isMono: true);
        for (int i = 0; i < clip.Length; i++)
            clip.Left[i] = .5f * MathF.Sin(i * .05f);
        using var reader = new VorbisReader(new MemoryStream(OggFile.Pack(clip, "voice")));
        // Room for twice the clip, so samples that packing added would be counted and not cut off
        // by the buffer.
        var heard = new float[2 * Clip.Rate];
        Assert.Equal(clip.Length, reader.ReadSamples(heard));
        // The sine had a peak of .5; after packing it has to lie between .45 and .55.
        Assert.Equal(.5, heard.Max(), .05);
    }

    /// <summary>Long music is encoded in parts, which have to meet between strokes and in held tones.</summary>
    [Fact]
    public void Packed_music_has_no_seams()
    {
        const int moment = 1024;
        // The 77 samples beyond whole seconds make sure that an uneven end is packed too and keeps
        // its exact length.
        using var clip = new Clip(41 * Clip.Rate + 77);
        for (int i = 0; i < clip.Length; i++)
        {
            // The whole division gives the second, so strokes sound in seconds 1, 4, 7 and so on,
            // one every 11000 samples. The minus applies to i before the remainder, which keeps
            // its sign, so the exponent is never above 0 and a stroke falls to about .37 after 900
            // samples.
            double stroke = i / Clip.Rate % 3 == 1 ? Math.Exp(-i % 11000 / 900.0) * Math.Sin(i % 11000 * .11) : 0;
            // Held tone and stroke together stay within .5. The stroke has opposite signs left and
            // right, so the channels can't be mistaken for each other.
            clip.Left[i] = (float)(.2 * Math.Sin(i * .03) + .3 * stroke);
            clip.Right[i] = (float)(.2 * Math.Sin(i * .041) - .3 * stroke);
        }

        using var reader = new VorbisReader(new MemoryStream(OggFile.Pack(clip, "music")));
        // Samples come in pairs, left then right. One more moment of room shows whether the packed
        // music became longer.
        var heard = new float[2 * (clip.Length + moment)];
        Assert.Equal(2 * clip.Length, reader.ReadSamples(heard));
        // Each moment is judged by itself, so a short fault at a seam isn't lost in the average of
        // 41 seconds. A rest shorter than a moment isn't compared.
        for (int at = 0; at + moment <= clip.Length; at += moment)
        {
            double error = 0;
            for (int i = at; i < at + moment; i++)
                error += Math.Pow(heard[2 * i] - clip.Left[i], 2) + Math.Pow(heard[2 * i + 1] - clip.Right[i], 2);
            // The squares of both channels are added before the root. An error of .04 in each
            // gives about .057 and passes; .05 in each gives about .071 and fails.
            Assert.True(Math.Sqrt(error / moment) < .06, $"{Math.Sqrt(error / moment)} at {at / (double)Clip.Rate} s");
        }
    }

    [Fact]
    public void A_mistake_in_a_drawing_is_named_with_its_place()
    {
        string file = Path.Combine(Directory.CreateTempSubdirectory("drawing").FullName, "things.txt");
        // The name crem is unknown and stands in the third row, counted from 1 with the heading.
        // Reading accepts it, since colours are looked up only when the cup is painted.
        File.WriteAllText(file, "cup\n    form cream: 0,0,9,9\n    form crem: 0,0,9,9\n");
        Sketch cup = SketchBook.Read(file).Single();
        using SKBitmap sheet = Pictures.Sheet(20, 20);
        using var canvas = new SKCanvas(sheet);
        var painter = new SketchPainter(new(canvas), name => name == "cream" ? SKColors.White : null, new Dictionary<string, Sketch>());
        var error = Assert.Throws<FormatException>(() => painter.Paint(cup));
        Assert.Contains("things.txt(3)", error.Message);
        Assert.Contains("crem", error.Message);
        Directory.Delete(Path.GetDirectoryName(file)!, true);
    }

    [Fact]
    public void A_figure_is_unpacked_where_it_stood()
    {
        SKBitmap figure = Pictures.Compose(200, 300, SKColors.Transparent, canvas => canvas.DrawRect(70, 101, 60, 150, new() { Color = SKColors.Teal }));
        using SKBitmap seen = SKBitmap.Decode(Pictures.CutOut(figure, 90));
        Assert.Equal(new SKSizeI(200, 300), seen.Info.Size);
        // The rectangle starts at 70, 101 and is 60 by 150, so it ends at 130, 251. Cutting out
        // may not move it or shrink the picture around it.
        Assert.Equal(new SKRectI(70, 101, 130, 251), Pictures.Bounds(seen));
        using SKBitmap nothing = SKBitmap.Decode(Pictures.CutOut(Pictures.Sheet(20, 10), 90));
        // A sheet with nothing on it must still give a picture that can be decoded.
        Assert.True(Pictures.Bounds(nothing).IsEmpty);
    }

    [Fact]
    public void A_small_font_has_the_letters_of_its_source()
    {
        using SKTypeface source = SKTypeface.Default;
        using SKData file = SKData.CreateCopy(FontFile.Write(source, "Aé9".Select(letter => (int)letter)));
        using SKTypeface small = SKTypeface.FromData(file);
        using SKFont drawn = new(small, 100), original = new(source, 100);
        Assert.Equal(source.FamilyName, small.FamilyName);
        // Three letters and the glyph that a font keeps for missing characters. An é put together
        // from parts may not bring further glyphs.
        Assert.Equal(4, small.GlyphCount);
        Assert.Equal(original.MeasureText("Aé9"), drawn.MeasureText("Aé9"), .2f);
        // The accent is what reaches highest, so the top edge shows whether it is still there and
        // in its place.
        original.MeasureText("é", out SKRect expected);
        drawn.MeasureText("é", out SKRect actual);
        Assert.Equal(expected.Top, actual.Top, 1.5f);
        Assert.Equal(expected.Right, actual.Right, 1.5f);
    }

    [Fact]
    public void A_key_goes_into_the_first_bundle_that_fits()
    {
        // The first star fills {1}, so Backgrounds/cafe_night goes to place-cafe with the label
        // places-cafe. The line that begins with # picks no bundle; it adds the label dark to keys
        // that end in _night.
        var plan = new BundlePlan(["// pictures", "main: Backgrounds/main #first", "place-{1}: Backgrounds/*_* #places-{1}", "#dark: *_night", "Home = places-cafe"]);
        Assert.Equal("main", plan.Place("Backgrounds/main").Bundle);
        var (bundle, labels) = plan.Place("Backgrounds/cafe_night");
        Assert.Equal("place-cafe", bundle);
        Assert.Equal(["places-cafe", "dark"], labels);
        Assert.Equal("places-cafe", Assert.Single(Assert.Single(plan.BuiltByTheProgram).Needs!));
        // A key that no rule fits is an error and isn't put anywhere by default. The second key
        // has a further slash, which a star doesn't reach across.
        Assert.Throws<FormatException>(() => plan.Place("Sounds/Button"));
        Assert.Throws<FormatException>(() => plan.Place("Backgrounds/c2601/day_1"));
    }
}
