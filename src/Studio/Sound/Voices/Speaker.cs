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

    /// <summary>Wide lips make a voice light, round ones make it dark: from 1 to -1.</summary>
    public double Smile { get; } = Line.Number("smile", 0);

    /// <summary>The share of each swing in which the folds are open: little in a pressed voice, much in an airy one.</summary>
    public double Open { get; } = Line.Number("open", .62);

    /// <summary>The ring of a trained voice, which carries over an orchestra.</summary>
    public double Ring { get; } = Line.Number("ring", 0);

    /// <summary>The lowest and the highest tone that reach the ear: a radio lets few pass.</summary>
    public (double Low, double High) Band { get; } = Line.Has("band") ? Line.Move("band", 0) : (80, 10500);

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

    /// <summary>Wide lips make a voice light, round ones make it dark: from 1 to -1.</summary>
    public double Smile { get; } = Line.Number("smile", 0);

    /// <summary>The share of each swing in which the folds are open: little in a pressed voice, much in an airy one.</summary>
    public double Open { get; } = Line.Number("open", .62);

    /// <summary>The ring of a trained voice, which carries over an orchestra.</summary>
    public double Ring { get; } = Line.Number("ring", 0);

    /// <summary>The lowest and the highest tone that reach the ear: a radio lets few pass.</summary>
    public (double Low, double High) Band { get; } = Line.Has("band") ? Line.Move("band", 0) : (80, 10500);

    public double Breath { get; } = Line.Number("breath", 1);

    public double Brightness { get; } = Line.Number("bright", 0);

    /// <summary>How far the voice sinks over a sentence, in half steps.</summary>
    public double Fall { get; } = Line.Number("fall", 2);
}
