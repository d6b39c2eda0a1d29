namespace Solvira.Studio.Sound;

/// <summary>How a room answers.</summary>
/// <param name="Seconds">Until its echo has died away.</param>
/// <param name="Damping">How much duller the echo grows, from 0 to 1.</param>
/// <param name="Delay">Milliseconds before it answers.</param>
/// <param name="Echoes">How many feed each other: a small room that is hardly heard needs only the first eight.</param>
internal sealed record RoomSound(double Seconds, double Damping, double Size, double Delay, int Echoes = 16)
{
    public static RoomSound Read(SoundLine line) => new(line.Number("time", 1.8), line.Number("damp", .5), line.Number("size", 1), line.Number("pre", 15));
}

/// <summary>
/// A room of up to sixteen echoes that feed each other, damped and slowly moving. All together are long enough for about one
/// resonance per hertz: fewer would make a held tone flutter.
/// </summary>
internal sealed class Room
{
    private const int Spare = 32;
    private const double Scatter = .6;

    /// <summary>How fast the echoes sway.</summary>
    private const double Sway = 2 * Math.PI * .37 / Clip.Rate;

    /// <summary>So many samples share one state of everything that moves slowly.</summary>
    private const int Step = 8;

    private static readonly int[] Echoes = [1433, 1559, 1699, 1847, 1997, 2143, 2309, 2477, 2647, 2819, 3001, 3191, 3391, 3593, 3803, 4027];
    private static readonly int[] Scattering = [142, 107, 379, 277, 151, 113, 367, 283];

    private readonly Echo[] _echoes;
    private readonly ScatteringLine[] _scattering = [.. Scattering.Select(length => new ScatteringLine(length))];
    private readonly float[] _waitingLeft, _waitingRight;
    private readonly double _damping;
    private long _time;
    private int _waiting;

    private Room(RoomSound sound)
    {
        _damping = Math.Exp(-2 * Math.PI * (9000 - 7500 * sound.Damping) / Clip.Rate);
        _echoes = [.. Echoes.Take(sound.Echoes).Select(length => new Echo((int)(length * sound.Size), sound.Seconds))];
        int delay = Math.Max(1, (int)(sound.Delay * Clip.Rate / 1000));
        _waitingLeft = new float[delay];
        _waitingRight = new float[delay];
    }

    /// <summary>Adds the echo of what was sent into the room. Long music is sent in several parts at a time, whose echoes add up to the same.</summary>
    public static void Answer(Clip sent, Clip mix, RoomSound sound, double gain = 1)
    {
        const int shortest = 1 << 19, most = 8;
        int part = Math.Max(shortest, (sent.Length / most / Step + 1) * Step);
        if (sent.Length <= 2 * part)
        {
            new Room(sound).Run(sent, mix, 0, sent.Length, gain);
            return;
        }

        int[] starts = [.. Enumerable.Range(0, (sent.Length + part - 1) / part).Select(number => number * part)];
        Clip[] fading = starts.SelectAtOnce(start =>
        {
            int end = Math.Min(start + part, sent.Length);
            var room = new Room(sound) { _time = start };
            room.Run(sent, mix, start, end, gain);
            var rest = new Clip(Math.Min((int)(1.5 * sound.Seconds * Clip.Rate), sent.Length - end));
            room.Run(rest, rest, 0, rest.Length, gain); // It hears silence, and answers into it.
            return rest;
        });
        foreach (var (start, rest) in starts.Zip(fading))
        {
            mix.Add(rest, start + part, Balance.Even);
            rest.Dispose();
        }
    }

    /// <summary>Every echo is longer than a step, so that each can hear a whole one before any is fed.</summary>
    private void Run(Clip sent, Clip mix, int from, int to, double gain)
    {
        Span<double> left = stackalloc double[Step], right = stackalloc double[Step], outLeft = stackalloc double[Step], outRight = stackalloc double[Step],
            sum = stackalloc double[Step], heard = stackalloc double[Step * _echoes.Length];
        Span<float> sentLeft = sent.Left, sentRight = sent.Right, mixLeft = mix.Left, mixRight = mix.Right;
        double share = mix.IsMono ? .5 : 1;
        for (int at = from, count; at < to; at += count, _time += count)
        {
            count = Math.Min(Step - (int)(_time & Step - 1), to - at);
            for (int i = 0; i < count; i++)
                (left[i], right[i]) = Enter((float)(sentLeft[at + i] * gain), (float)(sentRight[at + i] * gain));

            sum.Clear();
            outLeft.Clear();
            outRight.Clear();
            for (int number = 0; number < _echoes.Length; number++)
            {
                Span<double> echo = heard.Slice(number * Step, count);
                _echoes[number].Hear(echo, 6 + 5 * QuickSine(Sway * _time + number * .3927), _damping);
                double side = (number & 2) == 0 ? 1 : -1, near = number % 2 == 0 ? side : -.3 * side, far = number % 2 == 0 ? .3 * side : side;
                for (int i = 0; i < echo.Length; i++)
                {
                    sum[i] += echo[i];
                    outLeft[i] += near * echo[i];
                    outRight[i] += far * echo[i];
                }
            }

            for (int number = 0; number < _echoes.Length; number++)
                _echoes[number].Feed(heard.Slice(number * Step, count), sum, 2.0 / _echoes.Length, number % 2 == 0 ? left : right);
            for (int i = 0; i < count; i++)
            {
                mixLeft[at + i] += (float)(share * (.32 * left[i] + .1 * right[i] + .33 * outLeft[i]));
                mixRight[at + i] += (float)(share * (.32 * right[i] + .1 * left[i] + .33 * outRight[i]));
            }
        }
    }

    /// <summary>What is sent waits a moment, then is scattered.</summary>
    private (double Left, double Right) Enter(float sentLeft, float sentRight)
    {
        double left = _waitingLeft[_waiting], right = _waitingRight[_waiting];
        (_waitingLeft[_waiting], _waitingRight[_waiting]) = (sentLeft, sentRight);
        if (++_waiting == _waitingLeft.Length)
            _waiting = 0;
        for (int i = 0; i < 4; i++)
        {
            left = _scattering[i].Run(left);
            right = _scattering[4 + i].Run(right);
        }

        return (left, right);
    }

    private static double QuickSine(double angle)
    {
        angle *= 1 / (2 * Math.PI);
        angle = (angle - Math.Floor(angle)) * 2 - 1;
        return -4 * angle * (1 - Math.Abs(angle));
    }

    private sealed class ScatteringLine(int length)
    {
        private readonly float[] _line = new float[length];
        private int _at;

        public double Run(double x)
        {
            double late = _line[_at], y = late - Scatter * x;
            _line[_at] = (float)(x + Scatter * y);
            _at = _at + 1 == _line.Length ? 0 : _at + 1;
            return y;
        }
    }

    private sealed class Echo(int length, double seconds)
    {
        private readonly float[] _line = new float[length + Spare];
        private readonly double _gain = Math.Pow(10, -3.0 * length / (seconds * Clip.Rate));
        private double _dull, _rumble;
        private int _at;

        public void Hear(Span<double> heard, double sway, double damping)
        {
            double place = _at - length - sway;
            if (place < 0)
                place += _line.Length;
            int whole = (int)place;
            double share = place - whole, before = _line[whole];
            for (int i = 0; i < heard.Length; i++)
            {
                whole = whole + 1 == _line.Length ? 0 : whole + 1;
                double next = _line[whole], echo = before + (next - before) * share;
                before = next;
                _dull = echo + (_dull - echo) * damping;
                _rumble += .004 * (_dull - _rumble);
                heard[i] = (_dull - _rumble * .9) * _gain;
            }
        }

        /// <param name="sum">What all echoes gave, of which each gets back a share.</param>
        public void Feed(ReadOnlySpan<double> heard, ReadOnlySpan<double> sum, double share, ReadOnlySpan<double> entered)
        {
            for (int i = 0; i < heard.Length; i++)
            {
                _line[_at] = (float)(heard[i] - sum[i] * share + entered[i] * .5 + 1e-18);
                _at = _at + 1 == _line.Length ? 0 : _at + 1;
            }
        }
    }
}
