namespace Solvira.Engine;

/// <summary>Adds up everything that sounds. The output fetches the result from a thread of its own.</summary>
internal sealed class Mixer
{
    /// <summary>Moments a second; the content's own rate, so that most clips pass unchanged.</summary>
    public const int Rate = 44100;

    private readonly List<Voice> _voices = [];

    /// <summary>Scales every voice that does not ignore it.</summary>
    public float MasterVolume { get; set; } = 1;

    public void Play(Voice voice)
    {
        lock (_voices)
            _voices.Add(voice);
    }

    /// <summary>Fills pairs of left and right with the next stretch of sound.</summary>
    public void Fill(Span<float> pairs)
    {
        pairs.Clear();
        lock (_voices)
        {
            for (int i = _voices.Count - 1; i >= 0; i--)
            {
                if (!MixInto(pairs, _voices[i]))
                    _voices.RemoveAt(i);
            }
        }
    }

    public void Clear()
    {
        lock (_voices)
        {
            _voices.ForEach(voice => voice.Dispose());
            _voices.Clear();
        }
    }

    private bool MixInto(Span<float> pairs, Voice voice)
    {
        try
        {
            if (voice.MixInto(pairs, MasterVolume))
                return true;
        }
        catch (Exception error)
        {
            Log.Error("[Mixer] A sound ended early", error);
        }

        voice.Dispose();
        return false;
    }
}

/// <summary>One sound that is being played. The game turns its knobs while the output's thread reads on.</summary>
internal sealed class Voice(ISamples samples) : IDisposable
{
    /// <summary>A full change of volume takes this many moments, 3 ms, or it would click.</summary>
    private const float Ramp = 1 / 128f;

    private readonly float[] _buffer = new float[2048];
    private int _next;
    private int _filled;
    private (float Left, float Right) _before;
    private (float Left, float Right) _after;
    private float _between = 1;
    private float _gain;
    private bool _fadesIn;
    private bool _hasEnded;

    public float Volume { get; set; } = 1;

    /// <summary>Speed and height of the sound.</summary>
    public float Pitch { get; set; } = 1;

    public bool Loop { get; set; }

    public bool IgnoresMasterVolume { get; set; }

    /// <summary>Ends the sound, after a very short fade.</summary>
    public bool IsStopped { get; set; }

    /// <summary>Begins in the middle of the sound. Only before it is played.</summary>
    public void Begin(double seconds)
    {
        if (seconds <= 0)
            return;
        samples.Seek(seconds);
        _fadesIn = true;
    }

    /// <summary>Adds the next stretch and says whether there is more.</summary>
    public bool MixInto(Span<float> pairs, float masterVolume)
    {
        float target = IsStopped ? 0 : IgnoresMasterVolume ? Volume : Volume * masterVolume;
        if (!_fadesIn)
            (_fadesIn, _gain) = (true, target);
        float step = Pitch * samples.Rate / Mixer.Rate;
        for (int i = 0; i + 1 < pairs.Length; i += 2)
        {
            if (target == 0 && _gain == 0 && IsStopped)
                return false;
            for (; _between >= 1; _between--)
                (_before, _after) = (_after, Next());
            if (_hasEnded && _before == default && _after == default)
                return false;
            _gain += Math.Clamp(target - _gain, -Ramp, Ramp);
            pairs[i] += _gain * (_before.Left + (_after.Left - _before.Left) * _between);
            pairs[i + 1] += _gain * (_before.Right + (_after.Right - _before.Right) * _between);
            _between += step;
        }

        return true;
    }

    public void Dispose() => samples.Dispose();

    private (float Left, float Right) Next()
    {
        if (_next == _filled)
            Refill();
        if (_next == _filled)
            return default;
        _next += 2;
        return (_buffer[_next - 2], _buffer[_next - 1]);
    }

    private void Refill()
    {
        _next = 0;
        _filled = _hasEnded ? 0 : samples.Read(_buffer);
        if (_filled > 0 || _hasEnded)
            return;
        if (Loop)
        {
            samples.Seek(0);
            _filled = samples.Read(_buffer);
        }

        _hasEnded = _filled == 0;
    }
}
