namespace Solvira.Studio.Sound.Voices;

/// <summary>All voices, and how they say a line.</summary>
internal sealed class VoiceBook
{
    private readonly Dictionary<string, Speaker> _speakers = [];
    private readonly Dictionary<string, Delivery> _moods = [];

    private readonly SignReadings _readings;

    public VoiceBook(string folder)
    {
        _readings = new(Path.Combine(folder, "readings.txt"));
        foreach (SoundLine line in SoundLine.Read(Path.Combine(folder, "voices.txt")))
        {
            if (line.Words[0] == "voice")
                _speakers.Add(line.Words[1], new(line));
            else
                _moods.Add(line.Words[1], new(line));
            line.End();
        }
    }

    /// <inheritdoc cref="SignReadings.Spell"/>
    public string Spell(string text, bool isChinese) => _readings.Spell(text, isChinese);

    public bool Knows(string speaker) => _speakers.ContainsKey(speaker);

    /// <summary>Everything about a voice that decides how a line sounds.</summary>
    public string RecipeOf(string speaker, string mood) => _speakers[speaker].Line.Text + _moods[mood].Line.Text;

    /// <summary>Speaks a spelled line and packs it.</summary>
    public byte[] Say(string text, string speaker, string mood, bool isChinese)
    {
        Delivery delivery = _moods[mood];
        Speaker voice = _speakers[speaker];
        var chance = Chance.Of(text + speaker + mood);
        List<Spoken> line = new Melody(voice, delivery, chance).Speak(Reading.Read(text, isChinese));
        Clip clip = Throat.Speak(line, voice, delivery, chance);

        Room.Answer(clip, clip, new(.55, .6, .55, 6, Echoes: 8), .07);
        clip.Process(() =>
        {
            // The treble stands for the resonances above the eighth. It reaches further down in a voice that is bright with anger or joy.
            Filter.Pair rumble = new(new Filter().High(voice.Band.Low)), hiss = new(new Filter().Low(voice.Band.High)),
                treble = new(new Filter().Treble(4300 * Math.Pow(2, -1.2 * delivery.Brightness), 15));
            return x => hiss.Run(treble.Run(rumble.Run(x)));
        });
        Mastering.Finish(clip, -19 + delivery.Loudness * .7);
        clip.Trim(-64, .03);
        return OggFile.Pack(clip, speaker);
    }
}
