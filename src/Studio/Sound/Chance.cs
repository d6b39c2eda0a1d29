namespace Solvira.Studio.Sound;

/// <summary>Random numbers that are the same on every machine.</summary>
internal sealed class Chance(ulong seed)
{
    private ulong _state = seed * 0x9E3779B97F4A7C15UL + 0x1234567;

    public static Chance Of(string text) => new(Number(text));

    public static ulong Number(string text)
    {
        ulong hash = 14695981039346656037;
        foreach (char letter in text)
            hash = (hash ^ letter) * 1099511628211;
        return hash;
    }

    /// <summary>From 0 to 1.</summary>
    public double Next()
    {
        _state += 0x9E3779B97F4A7C15UL;
        ulong mixed = _state;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9UL;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EBUL;
        return ((mixed ^ (mixed >> 31)) >> 11) * (1.0 / (1UL << 53));
    }

    /// <summary>From -1 to 1.</summary>
    public double Either() => Next() * 2 - 1;

    /// <summary>Mostly near 0, as people stray.</summary>
    public double Stray() => (Next() + Next() + Next() + Next() - 2) * 1.732;

    public double Between(double from, double to) => from + (to - from) * Next();

    /// <summary>Between two frequencies or times, equally often in each octave.</summary>
    public double Among(double from, double to) => from * Math.Pow(to / from, Next());
}
