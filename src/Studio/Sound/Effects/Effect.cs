using Solvira.Studio.Sound.Instruments;

namespace Solvira.Studio.Sound.Effects;

/// <summary>A sound made of layers, written as text: notes, noise, struck bodies, gliding tones, grains, creaking.</summary>
internal sealed class Effect
{
    private readonly Layer[] _layers;
    private readonly double _level, _room, _roomSeconds, _loop, _every, _vary, _width;
    private readonly int _times;

    public Effect(SoundLine head, IReadOnlyList<SoundLine> layers, IReadOnlyDictionary<string, Instrument> instruments)
    {
        Name = head.Words[1];
        Recipe = string.Join('\n', layers.Prepend(head).Select(line => line.Text));
        _level = head.Number("level", -20);
        _room = head.Number("room", .1);
        _roomSeconds = head.Number("time", .9);
        _loop = head.Number("loop", 0);
        _times = (int)head.Number("times", 1);
        _every = head.Number("every", .5);
        _vary = head.Number("vary", .06);
        _width = head.Number("pan", 0);
        Keys = [.. head.Word("as", "").Split(',', StringSplitOptions.RemoveEmptyEntries)];
        head.End();
        _layers = [.. layers.Select(line => Layer.Make(line, instruments, _loop > 0 ? _loop + Math.Min(3, _loop / 3) : 0))];
    }

    public string Name { get; }

    public string Recipe { get; }

    /// <summary>By which names the game asks for it, if not by its own.</summary>
    public IReadOnlyList<string> Keys { get; }

    public bool IsLoop => _loop > 0;

    /// <summary>The finished sound as it goes into a file.</summary>
    public Clip Render()
    {
        Clip clip = IsLoop ? Close(Play(1, .7)) : Lengthen(Play(1, .7), _room > 0 ? _roomSeconds * 1.1 : .05);
        if (_room > 0)
        {
            var sent = new Clip(clip.Length);
            sent.Add(clip, 0, Balance.Even * _room);
            Room.Answer(sent, clip, IsLoop, new(_roomSeconds, .5, .7, 8));
        }

        clip.Process(IsLoop, () =>
        {
            Filter rumble = new Filter().High(40), hiss = new Filter().Low(16000);
            return x => hiss.Run(rumble.Run(x));
        });
        Mastering.Finish(clip, _level, IsLoop, !IsLoop);
        return IsLoop ? clip : clip.Trimmed(-66, .03);
    }

    /// <summary>The layers alone. Each take is a little different.</summary>
    public Clip Play(int take, double force)
    {
        var chance = new Chance(Chance.Number(Name) + (ulong)take * 977);
        double once = IsLoop ? _loop + Math.Min(3, _loop / 3) : _layers.Max(layer => layer.End);
        var clip = new Clip((int)((once + (_times - 1) * _every * (1 + _vary) + .1) * Clip.Rate));
        for (int time = 0; time < _times; time++)
        {
            Balance balance = Balance.At(_width * (time % 2 == 0 ? -1 : 1) + (_times > 1 ? .05 * chance.Either() : 0));
            double start = time == 0 ? 0 : time * _every * (1 + _vary * .4 * chance.Either()), gain = _times > 1 ? 1 - .3 * chance.Next() : 1;
            foreach (Layer layer in _layers)
            {
                Balance own = layer.Balance * (gain * layer.GainOf(force));
                clip.Add(layer.Play(force, new((ulong)(chance.Next() * 1e15))), (int)((start + layer.Start) * Clip.Rate),
                    new(balance.Left * own.Left, balance.Right * own.Right));
            }
        }

        return clip;
    }

    /// <summary>What runs over the end of a loop is faded into its start.</summary>
    private Clip Close(Clip clip)
    {
        int length = (int)(_loop * Clip.Rate), shared = Math.Min(length / 2, clip.Length - length);
        var closed = new Clip(length);
        foreach (var (from, to) in clip.Sides.Zip(closed.Sides))
        {
            for (int i = 0; i < length; i++)
                to[i] = i >= shared ? from[i] : (float)(from[i] * Math.Sqrt(i / (double)shared) + from[length + i] * Math.Sqrt(1 - i / (double)shared));
        }

        return closed;
    }

    private static Clip Lengthen(Clip clip, double seconds)
    {
        var longer = new Clip(clip.Length + (int)(seconds * Clip.Rate));
        longer.Add(clip, 0, Balance.Even);
        return longer;
    }
}

/// <summary>A piece of the drum kit: eight takes, so that no two strokes side by side are alike.</summary>
internal sealed class Drum(Effect effect) : Instrument
{
    public override Clip Play(Note note) => effect.Play(note.Seed & 7, note.Force);
}
