namespace Solvira.Studio.Sound.Instruments;

/// <summary>A note as somebody plays it, in seconds. No two notes with different seeds are quite alike.</summary>
internal readonly record struct Note(double Start, double Length, double Key, double Force, int Seed)
{
    public double End => Start + Length;
}

/// <summary>Turns notes into sound.</summary>
internal abstract class Instrument
{
    /// <summary>Whether a melody is played in whole breaths instead of single notes.</summary>
    public virtual bool Breathes => false;

    /// <summary>Builds the kind of instrument that a recipe names.</summary>
    public static Instrument Make(string kind, SoundLine line)
    {
        Instrument instrument = kind switch
        {
            "pluck" => new PluckedString(line),
            "felt" => new FeltPiano(line),
            "pad" => new Ensemble(line),
            "chime" => new Chime(line),
            "flute" => new Flute(line),
            _ => throw line.Error($"\"{kind}\" is no kind of instrument."),
        };
        line.End();
        return instrument;
    }

    /// <summary>Hears what it is about to play.</summary>
    public virtual void Prepare(IReadOnlyList<Note> notes)
    {
    }

    public abstract Clip Play(Note note);

    /// <summary>Plays notes that lean into each other. The clip begins with the first.</summary>
    public virtual Clip Play(IReadOnlyList<Note> breath) => throw new NotSupportedException();

    /// <summary>The body that all notes of a track go through.</summary>
    public virtual void Resound(Clip track)
    {
    }

    /// <summary>From its end on a note dies away within so many seconds.</summary>
    protected static void Release(Clip clip, double noteLength, double seconds)
    {
        double gain = 1, fall = Math.Pow(10, -3 / (seconds * Clip.Rate));
        Span<float> left = clip.Left, right = clip.Right;
        for (int i = (int)(noteLength * Clip.Rate); i < left.Length; i++)
        {
            gain *= fall;
            left[i] *= (float)gain;
            right[i] *= (float)gain;
        }
    }

    /// <summary>No click at either end.</summary>
    protected static void SoftenEnds(Clip clip, double attack)
    {
        clip.FadeIn((int)(attack * Clip.Rate));
        clip.FadeOut(400);
    }
}
