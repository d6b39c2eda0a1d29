/*
 * Reads the recipes for instruments, effects and voices once, in the constructor, and turns
 * requests by name into Ogg Vorbis bytes in memory. Instruments come first, because effects and
 * scores are handed that dictionary. ReadEffects groups the lines of a file into sounds with their
 * layers, and serves both the drum kit and the effects. Scores are opened only when Music asks for
 * one, so the constructor does not check them.
 */
namespace Solvira.Studio.Sound;

/// <summary>All sound content of a folder: instruments.txt, effects.txt, voices.txt, lines.txt and scores/*.score.</summary>
public sealed class Library
{
    private readonly Dictionary<string, Instrument> instruments = [];
    private readonly Dictionary<string, Effect> effects = [];
    private readonly Dictionary<string, Voice> voices = [];
    private readonly string folder;

    public Library(string folder)
    {
        this.folder = folder;
        foreach (var (line, text, _) in Patch.Lines(Path.Combine(folder, "instruments.txt")))
        {
            var p = new Patch("instruments.txt", line, text);
            if (p.Words.Count != 2)
                throw p.Error("expected: name kind key=value ...");
            Add(instruments, p.Words[0], Instrument.Make(p.Words[1], p), p);
        }

        // A sound "snare" becomes the instrument "kit.snare". ReadEffects is lazy, so each drum is
        // already in the dictionary when the Effect after it is built from that dictionary.
        foreach (var e in ReadEffects("kit.txt"))
            instruments["kit." + e.Name] = new Drum(e);
        // ReadEffects refuses a name given twice within one file only. A name in both files ends
        // up with the sound from story.txt.
        foreach (var e in ReadEffects("effects.txt").Concat(ReadEffects("story.txt")))
            effects[e.Name] = e;
        foreach (var (line, text, _) in Patch.Lines(Path.Combine(folder, "voices.txt")))
        {
            var p = new Patch("voices.txt", line, text);
            if (p.Words.Count != 2 || p.Words[0] != "voice")
                throw p.Error("expected: voice name key=value ...");
            Add(voices, p.Words[1], new Voice(p), p);
        }
    }

    private static void Add<T>(Dictionary<string, T> d, string name, T value, Patch p)
    {
        if (!d.TryAdd(name, value))
            throw p.Error($"'{name}' is there twice");
    }

    private IEnumerable<Effect> ReadEffects(string file)
    {
        Patch? head = null;
        var layers = new List<Patch>();
        var names = new HashSet<string>();
        foreach (var (line, text, inner) in Patch.Lines(Path.Combine(folder, file)))
        {
            var p = new Patch(file, line, text);
            if (inner)
            {
                if (head == null)
                    throw p.Error("a layer needs a sound before it");
                layers.Add(p);
                continue;
            }

            // A sound is complete only when the next head line comes. For "sound a", two inner
            // lines and "sound b", a is returned here with two layers, and b after the loop with
            // none.
            if (head != null)
                yield return new Effect(head, layers, instruments);
            if (p.Words.Count != 2 || p.Words[0] != "sound")
                throw p.Error("expected: sound name key=value ...");
            if (!names.Add(p.Words[1]))
                throw p.Error($"'{p.Words[1]}' is there twice");
            head = p;
            // Takes a new list, because clearing the old one would empty the list given to the
            // Effect just returned.
            layers = [];
        }

        if (head != null)
            yield return new Effect(head, layers, instruments);
    }

    /// <summary>Speaks a line; returns a whole Ogg Vorbis file. Marks tell when the voice reaches which letter.</summary>
    public byte[] Say(string text, string language, string voice, string emotion, List<Mark>? marks = null)
    {
        if (!voices.TryGetValue(voice, out var v))
            throw new ArgumentException($"no voice '{voice}'");
        var m = new MemoryStream();
        OggFile.Write(m, v.Speak(text, language, emotion, marks), voice, false, 0.4f);
        return m.ToArray();
    }

    public byte[] Music(string name)
    {
        var score = new Score(Path.Combine(folder, "scores", name + ".score"), instruments);
        return Ogg(score.Render(), score.Title, score.Loop, score.Quality);
    }

    /// <summary>
    /// Renders anew at each call. An unknown name throws KeyNotFoundException, whereas Say throws
    /// ArgumentException for an unknown voice.
    /// </summary>
    public byte[] Effect(string name) => Ogg(effects[name].Render(), name, effects[name].Loops, .5f);

    private static byte[] Ogg(Clip clip, string title, bool loop, float quality)
    {
        var file = new MemoryStream();
        OggFile.Write(file, clip, title, loop, quality);
        return file.ToArray();
    }
}
