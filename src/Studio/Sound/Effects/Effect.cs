/*
 * Builds an effect from a head line and its layer lines, and renders it. The constructor reads the
 * settings and has Layer.Make turn each line into a layer, so mistakes that the layers check for
 * surface there. Play mixes the layers over all repeats; Render adds fades, room, filters and
 * mastering to one such take, while Drum uses Play alone. Name and take seed the chance, so a take
 * can be repeated.
 */
using Solvira.Studio.Sound.Instruments;

namespace Solvira.Studio.Sound.Effects;

/// <summary>A sound made of layers, written as text: notes, noise, struck bodies, gliding tones, grains, creaking.</summary>
internal sealed class Effect
{
    private readonly Layer[] _layers;
    private readonly double _level, _room, _roomSeconds, _every, _vary, _width;
    private readonly (double In, double Out) _fade;
    private readonly int _times;

    public Effect(SoundLine head, IReadOnlyList<SoundLine> layers, IReadOnlyDictionary<string, Instrument> instruments)
    {
        Name = head.Words[1];
        Recipe = string.Join('\n', layers.Prepend(head).Select(line => line.Text));
        _level = head.Number("level", -20);
        _room = head.Number("room", .1);
        _roomSeconds = head.Number("time", .9);
        _fade = head.Move("fade", 0);
        _times = (int)head.Number("times", 1);
        _every = head.Number("every", .5);
        _vary = head.Number("vary", .06);
        _width = head.Number("pan", 0);
        Keys = [.. head.Word("as", "").Split(',', StringSplitOptions.RemoveEmptyEntries)];
        // The length for layers that name none; like the other settings it is read before End.
        double length = head.Number("len", .3);
        head.End();
        _layers = [.. layers.Select(line => Layer.Make(line, instruments, length))];
    }

    public string Name { get; }

    public string Recipe { get; }

    /// <summary>By which names the game asks for it, if not by its own.</summary>
    public IReadOnlyList<string> Keys { get; }

    /// <summary>The finished sound as it goes into a file.</summary>
    public Clip Render()
    {
        Clip played = Play(1, .7), clip = new(played.Length + (int)((_room > 0 ? _roomSeconds * 1.1 : .05) * Clip.Rate));
        // The fades touch only the dry layers. The room is added later and rings on past the
        // fade-out.
        played.FadeIn((int)(_fade.In * Clip.Rate));
        played.FadeOut((int)(_fade.Out * Clip.Rate));
        clip.Add(played, 0, Balance.Even);
        if (_room > 0)
        {
            var sent = new Clip(clip.Length);
            sent.Add(clip, 0, Balance.Even * _room);
            Room.Answer(sent, clip, new(_roomSeconds, .5, .7, 8));
        }

        clip.Process(() =>
        {
            Filter.Pair rumble = new(new Filter().High(40)), hiss = new(new Filter().Low(16000));
            return x => hiss.Run(rumble.Run(x));
        });
        // Trim comes last, so that its threshold meets the final level.
        Mastering.Finish(clip, _level, true);
        clip.Trim(-66, .03);
        return clip;
    }

    /// <summary>The layers alone. Each take is a little different.</summary>
    public Clip Play(int take, double force)
    {
        var chance = new Chance(Chance.Number(Name) + (ulong)take * 977);
        // Needs at least one layer, since Max throws on an empty array.
        var clip = new Clip((int)((_layers.Max(layer => layer.End) + (_times - 1) * _every * (1 + _vary) + .1) * Clip.Rate));
        for (int time = 0; time < _times; time++)
        {
            Balance balance = Balance.At(_width * (time % 2 == 0 ? -1 : 1) + (_times > 1 ? .05 * chance.Either() : 0));
            // The shift stays the same size for each later repeat: with every .5 and vary .06,
            // repeat 2 starts at 1 s plus .015 s times the random number.
            double start = time == 0 ? 0 : (time + _vary * .5 * chance.Either()) * _every, gain = _times > 1 ? 1 - .3 * chance.Next() : 1;
            foreach (Layer layer in _layers)
            {
                Balance own = layer.Balance * (gain * layer.GainOf(force));
                // One draw seeds the layer's own chance, so its inner draws don't disturb the
                // layers after it.
                clip.Add(layer.Play(force, new((ulong)(chance.Next() * 1e15))), (int)((start + layer.Start) * Clip.Rate),
                    new(balance.Left * own.Left, balance.Right * own.Right));
            }
        }

        return clip;
    }
}

/// <summary>A piece of the drum kit: eight takes, so that no two strokes side by side are alike.</summary>
internal sealed class Drum(Effect effect) : Instrument
{
    /// <summary>
    /// Only seed and force count here. Room, fades and mastering are left out, as they belong to
    /// Render.
    /// </summary>
    public override Clip Play(Note note) => effect.Play(note.Seed & 7, note.Force);
}
