using NVorbis;

namespace Solvira.Engine;

/// <summary>A sound to play, from the content of an Ogg Vorbis or WAV file.</summary>
public sealed class SoundClip
{
    /// <summary>Longer clips stay compressed and are decoded while they play: a minute of music would fill 20 MB.</summary>
    private const double LongestDecoded = 10;

    private readonly byte[] _file;
    private readonly float[]? _decoded;
    private VorbisSamples? _opened;

    public SoundClip(string name, byte[] file)
    {
        Name = name;
        _file = file;
        if (file.AsSpan().StartsWith("RIFF"u8))
        {
            (_decoded, Rate) = Wave.Read(file);
            Length = _decoded.Length / 2d / Rate;
            return;
        }

        var samples = new VorbisSamples(file);
        Rate = samples.Rate;
        Length = samples.Length;
        if (Length > LongestDecoded)
        {
            // Opening takes milliseconds. Clips are loaded on worker threads, but played on the main thread.
            _opened = samples;
            return;
        }

        _decoded = samples.ReadAll();
        samples.Dispose();
    }

    public string Name { get; }

    /// <summary>Seconds.</summary>
    public double Length { get; }

    /// <summary>Moments a second.</summary>
    internal int Rate { get; }

    public override string ToString() => Name;

    /// <summary>A reader of its own for each time the clip sounds.</summary>
    internal ISamples Open() =>
        _decoded != null ? new DecodedSamples(_decoded, Rate) : Interlocked.Exchange(ref _opened, null) ?? new VorbisSamples(_file);
}

/// <summary>Sound on its way to the mixer: pairs of values, left and right, at a rate of its own.</summary>
internal interface ISamples : IDisposable
{
    int Rate { get; }

    /// <summary>Fills as much as there is and says how many values that was; zero is the end.</summary>
    int Read(Span<float> pairs);

    void Seek(double seconds);
}

/// <summary>A short sound that lies decoded in memory.</summary>
internal sealed class DecodedSamples(float[] pairs, int rate) : ISamples
{
    private int _next;

    public int Rate => rate;

    public int Read(Span<float> target)
    {
        int count = Math.Min(target.Length, pairs.Length - _next);
        pairs.AsSpan(_next, count).CopyTo(target);
        _next += count;
        return count;
    }

    public void Seek(double seconds) => _next = 2 * (int)Math.Clamp(seconds * rate, 0, pairs.Length / 2);

    public void Dispose()
    {
    }
}

/// <summary>Decodes Ogg Vorbis step by step.</summary>
internal sealed class VorbisSamples : ISamples
{
    private readonly VorbisReader _reader;
    private float[] _other = [];

    public VorbisSamples(byte[] file)
    {
        _reader = new VorbisReader(new MemoryStream(file, false)) { ClipSamples = false };
        Rate = _reader.SampleRate;
        Length = _reader.TotalTime.TotalSeconds;
    }

    public int Rate { get; }

    public double Length { get; }

    public int Read(Span<float> pairs)
    {
        if (_reader.Channels == 2)
            return _reader.ReadSamples(pairs[..(pairs.Length & ~1)]);
        int channels = _reader.Channels;
        int wanted = pairs.Length / 2 * channels;
        if (_other.Length < wanted)
            _other = new float[wanted];
        int count = _reader.ReadSamples(_other.AsSpan(0, wanted));
        return Wave.ToPairs(_other.AsSpan(0, count), channels, pairs);
    }

    public float[] ReadAll()
    {
        List<float> all = new((int)(Length * Rate * 2) + 2);
        float[] some = new float[8192];
        for (int count = Read(some); count > 0; count = Read(some))
            all.AddRange(some.AsSpan(0, count));
        return [.. all];
    }

    public void Seek(double seconds)
    {
        long target = Math.Clamp((long)(seconds * Rate), 0, Math.Max(0, _reader.TotalSamples - 1));
        long reached = target;
        while (!TrySeek(reached))
            reached = Math.Max(0, reached - Rate);
        float[] skipped = new float[8192];
        for (int left = 2 * (int)(target - reached), count = 1; left > 0 && count > 0; left -= count)
            count = Read(skipped.AsSpan(0, Math.Min(left, skipped.Length)));
    }

    public void Dispose() => _reader.Dispose();

    /// <summary>The decoder cannot find its way into the last page when the sound ends before the page does.</summary>
    private bool TrySeek(long sample)
    {
        try
        {
            _reader.SeekTo(sample);
            return true;
        }
        catch (InvalidDataException) when (sample > 0)
        {
            return false;
        }
    }
}
