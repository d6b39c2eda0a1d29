using Solvira.Studio.Sound.Instruments;

namespace Solvira.Studio.Sound.Scores;

/// <summary>Something to play: a written key, or a step that the chord at its beat turns into keys.</summary>
/// <param name="Step">A sign of the grid, or nothing where the key is written.</param>
internal readonly record struct Event(double Beat, double Length, double Force, int Key, char Step = '\0')
{
    public bool IsWritten => Step == '\0';
}

/// <summary>One player of a score, and where in the room he sits.</summary>
internal sealed class Track(SoundLine line, Instrument instrument)
{
    public string Name { get; } = line.Words[1];

    public SoundLine Line => line;

    public Instrument Instrument => instrument;

    /// <summary>How loud it is heard beside the lead, whatever its instrument, in decibels.</summary>
    public double Volume { get; } = line.Number("vol", -6);

    public double Place { get; } = line.Number("pan", 0);

    /// <summary>The share that goes into the room.</summary>
    public double Room { get; } = line.Number("room", .2);

    /// <summary>Seconds behind the beat, and how far it strays from there.</summary>
    public double Late { get; } = line.Number("late", 0) / 1000;

    /// <inheritdoc cref="Late"/>
    public double Loose { get; } = line.Number("loose", 6) / 1000;

    /// <summary>Notes of a chord sound at least so many beats, unless the chord changes.</summary>
    public double Ring { get; } = line.Number("ring", 0);

    /// <summary>Seconds between the strings of a strummed chord.</summary>
    public double Strum { get; } = line.Number("strum", 12) / 1000;

    /// <summary>Takes away what lies below this frequency.</summary>
    public double LowCut { get; } = line.Number("lowcut", 30);

    public int Lowest { get; } = Keys.Read(line.Word("low", "c3"), line);

    public int Highest { get; } = Keys.Read(line.Word("high", "g4"), line);

    /// <summary>Keys at a time; a track with one is a bass.</summary>
    public int Voices { get; } = (int)line.Number("voices", 4);

    /// <summary>Whether its lowest voice plays the bass, because nobody else does.</summary>
    public bool HasBass { get; } = line.Number("root", 0) > 0;

    public List<Event> Events { get; } = [];

    public bool IsDrum => instrument is Effects.Drum;

    public bool IsBass => Voices == 1;

    public bool PlaysChords => !IsDrum && !IsBass && Events.Any(item => !item.IsWritten);

    /// <summary>What the track plays on each chord of the score, from the lowest key up.</summary>
    public int[][] Voicings { get; set; } = [];
}
