/*
 * Loads the instruments and effects of a folder once and renders its scores on demand. The
 * constructor fills one dictionary from the instruments and then the kit, and hands it to all
 * effects and scores. Music reads a score anew at each call, mixes it and packs it as a file.
 */
using Solvira.Studio.Sound.Effects;
using Solvira.Studio.Sound.Instruments;
using Solvira.Studio.Sound.Scores;

namespace Solvira.Studio.Sound;

/// <summary>The instruments and effects of a folder.</summary>
internal sealed class SoundBook
{
    private readonly Dictionary<string, Instrument> _instruments = [];
    private readonly string _folder;

    public SoundBook(string folder)
    {
        _folder = folder;
        foreach (SoundLine line in SoundLine.Read(Path.Combine(folder, "instruments.txt")))
            _instruments.Add(line.Words[0], Instrument.Make(line.Words[1], line));
        // ReadEffects is lazy, so each drum is in the dictionary before the next effect of the kit
        // is made. Add throws if a name comes twice.
        foreach (Effect effect in ReadEffects("kit.txt"))
            _instruments.Add($"kit.{effect.Name}", new Drum(effect));
        Interface = [.. ReadEffects("effects.txt")];
        Story = [.. ReadEffects("story.txt")];
    }

    /// <summary>The sounds of buttons and successes.</summary>
    public IReadOnlyList<Effect> Interface { get; }

    /// <summary>The sounds that lines of the story ask for.</summary>
    public IReadOnlyList<Effect> Story { get; }

    public byte[] Music(string name)
    {
        _ = Task.Run(OggFile.Prepare); // Until it has something to encode.
        Score score = Score.Read(Path.Combine(_folder, "scores", name + ".score"), _instruments);
        return OggFile.Pack(Mixer.Render(score), name);
    }

    private IEnumerable<Effect> ReadEffects(string file)
    {
        SoundLine? head = null;
        List<SoundLine> layers = [];
        foreach (SoundLine line in SoundLine.Read(Path.Combine(_folder, file)))
        {
            if (line.IsInner)
            {
                layers.Add(line);
                continue;
            }

            // An effect is complete only when the next head appears. It was given the list of
            // layers, so the next one gets a new list.
            if (head != null)
                yield return new(head, layers, _instruments);
            (head, layers) = (line, []);
        }

        // No head follows the last effect, so it is handed out here.
        if (head != null)
            yield return new(head, layers, _instruments);
    }
}
