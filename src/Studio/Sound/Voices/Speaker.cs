namespace Solvira.Studio.Sound.Voices;

/// <summary>What a voice is like.</summary>
internal sealed record Speaker(SoundLine Line)
{
    public double Hertz { get; } = Line.Number("pitch", 180);

    /// <summary>How far the melody of the speech moves, in half steps.</summary>
    public double Range { get; } = Line.Number("range", 4);

    /// <summary>Syllables in a second.</summary>
    public double Speed { get; } = Line.Number("speed", 5.6);

    /// <summary>The length of mouth and throat: 1 is a middle-sized adult.</summary>
    public double Tract { get; } = Line.Number("tract", 1);

    public double Breath { get; } = Line.Number("breath", .25);

    public double Rasp { get; } = Line.Number("rasp", .1);

    public double Softness { get; } = Line.Number("soft", .5);

    /// <summary>How much the speech is pulled to a scale.</summary>
    public double Singing { get; } = Line.Number("sing", .4);

    public double Vibrato { get; } = Line.Number("vib", .2);
}

/// <summary>How a feeling changes every voice.</summary>
internal sealed record Delivery(SoundLine Line)
{
    public double Pitch { get; } = Line.Number("pitch", 0);

    public double Range { get; } = Line.Number("range", 1);

    public double Speed { get; } = Line.Number("speed", 1);

    public double Loudness { get; } = Line.Number("loud", 0);

    public double Breath { get; } = Line.Number("breath", 1);

    public double Brightness { get; } = Line.Number("bright", 0);

    /// <summary>How far the voice sinks over a sentence, in half steps.</summary>
    public double Fall { get; } = Line.Number("fall", 2);
}
