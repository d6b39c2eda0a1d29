/*
 * Reads a score file from top to bottom into settings, tracks, chords and the events of each
 * track. The constructor puts patterns into each line and then hands it to the reader for its
 * first word, or to ReadNotes if it has the form "name: notes". The order of lines matters:
 * settings come before chords, which need the beats in a bar, patterns and tracks before their
 * use, and the chords of a section before its notes. Beats grows with the chords and tells where
 * the next section starts.
 */
using System.Text.RegularExpressions;
using Solvira.Studio.Sound.Instruments;

namespace Solvira.Studio.Sound.Scores;

/// <summary>A piece of music that comes out of silence and rings out. content/sound/README.md shows how it is written.</summary>
internal sealed partial class Score
{
    /// <summary>
    /// What each "let" stands for, for the lines after it; a later "let" of the same name replaces
    /// it.
    /// </summary>
    private readonly Dictionary<string, string> _patterns = [];

    private Score(string path, IReadOnlyDictionary<string, Instrument> instruments)
    {
        // Notes and chords before any "section" line belong to this one.
        Section section = new(0, .6);
        foreach (SoundLine raw in SoundLine.Read(path))
        {
            // This happens to "let" lines too, so a pattern can be built from earlier ones. The
            // new line keeps its place in the file for errors.
            SoundLine line = raw.With(Pattern().Replace(raw.Text, match =>
                _patterns.TryGetValue(match.Groups[1].Value, out string? pattern) ? pattern : throw raw.Error($"There is no pattern {match.Value}.")));
            // A space before the colon means a command, so "score Night: part two" is still read
            // as settings.
            if (line.Text.Split(": ", 2) is [var name, var notes] && !name.Contains(' '))
            {
                ReadNotes(line, name, notes, section);
                continue;
            }

            switch (line.Words[0])
            {
                case "score":
                    ReadSettings(line);
                    continue;
                case "room":
                    Room = RoomSound.Read(line);
                    break;
                case "let":
                    // Takes everything after the name, spaces included: "let a x . x" stores "x .
                    // x".
                    _patterns[line.Words[1]] = line.Text.Split(' ', 3)[2].Trim();
                    // Skips End, since settings inside a pattern are read only by the lines that
                    // use it.
                    continue;
                case "track":
                    // The track reads its settings from the line while it is made, so End below
                    // finds those that it does not know.
                    Tracks.Add(new(line, instruments.GetValueOrDefault(line.Words[2]) ?? throw line.Error($"There is no instrument \"{line.Words[2]}\".")));
                    break;
                case "section":
                    section = new(Beats, line.Number("dyn", .6));
                    break;
                default:
                    throw line.Error($"\"{line.Words[0]}\" is not understood.");
            }

            line.End();
        }
    }

    public string Title { get; private set; } = "";

    /// <summary>Beats in a minute.</summary>
    public double Tempo { get; private set; }

    public double BeatsInBar { get; private set; }

    /// <summary>The share of a beat that its first half takes.</summary>
    public double Swing { get; private set; }

    /// <summary>How much the tempo breathes within four bars.</summary>
    public double Drift { get; private set; }

    /// <summary>How firmly the mix is held together.</summary>
    public double Glue { get; private set; }

    public int Seed { get; private set; }

    public RoomSound Room { get; private set; } = new(1.8, .5, 1, 15);

    /// <summary>
    /// The order counts: voice leading makes room for earlier tracks, and the index goes into a
    /// track's seed.
    /// </summary>
    public List<Track> Tracks { get; } = [];

    /// <summary>
    /// In order of their beats, as ChordAt needs; the index of a chord is also its index in
    /// Track.Voicings.
    /// </summary>
    public List<Chord> Chords { get; } = [];

    /// <summary>The length of the whole score.</summary>
    public double Beats { get; private set; }

    public static Score Read(string path, IReadOnlyDictionary<string, Instrument> instruments) => new(path, instruments);

    /// <summary>
    /// The tolerance lets a beat just short of a change have the new chord: 3.995 finds the one at
    /// 4. Before the first chord the result is -1.
    /// </summary>
    public int ChordAt(double beat) => Chords.FindLastIndex(chord => chord.Beat <= beat + .01);

    private void ReadSettings(SoundLine line)
    {
        Title = string.Join(' ', line.Words.Skip(1));
        Tempo = line.Number("tempo", 90);
        BeatsInBar = line.Number("beats", 4);
        Swing = line.Number("swing", .5);
        Drift = line.Number("drift", .01);
        Glue = line.Number("glue", 1.6);
        Seed = (int)line.Number("seed", 1);
        line.End();
    }

    private void ReadNotes(SoundLine line, string name, string notes, Section section)
    {
        if (name == "chords")
        {
            ReadChords(line, Bars(notes), section);
            return;
        }

        Track track = Tracks.Find(track => track.Name == name) ?? throw line.Error($"There is no track \"{name}\".");
        // The chords have already moved Beats to the end of the section: from 16 to 48 with 4
        // beats in a bar makes 8 bars. Without chords both are equal, which gives 0.
        int bars = (int)((Beats - section.Start) / BeatsInBar);
        if (bars == 0)
            throw line.Error("Chords come first in a section.");
        if (notes.Contains('@'))
            new GridReader(line, track, section, BeatsInBar).Read(notes, bars);
        else
            new MelodyReader(line, track, section, BeatsInBar).Read(notes, bars);
    }

    private void ReadChords(SoundLine line, string[] bars, Section section)
    {
        for (int bar = 0; bar < bars.Length; bar++)
        {
            string[] names = bars[bar].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // The chords of a bar share it evenly: in a section from beat 16, the second of two
            // chords in the third bar starts at 16 + 8 + 2 = 26.
            double length = BeatsInBar / names.Length;
            for (int i = 0; i < names.Length; i++)
                Chords.Add(Chord.Read(names[i], section.Start + bar * BeatsInBar + i * length, length) ?? throw line.Error($"There is no chord \"{names[i]}\"."));
        }

        Beats = section.Start + bars.Length * BeatsInBar;
    }

    /// <summary>Bars stand between "|"; "%" is the same bar again.</summary>
    public static string[] Bars(string notes)
    {
        // Empty bars are dropped and take no time, so "C || G" has two bars.
        string[] bars = notes.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        for (int i = 1; i < bars.Length; i++)
        {
            // Going from left to right lets repeats follow each other: "C | % | %" becomes three
            // bars of C.
            if (bars[i] == "%")
                bars[i] = bars[i - 1];
        }

        return bars;
    }

    [GeneratedRegex(@"\$(\w+)")]
    private static partial Regex Pattern();
}

/// <summary>Some bars with chords of their own: where they begin, and how strongly they are played.</summary>
internal readonly record struct Section(double Start, double Force);
