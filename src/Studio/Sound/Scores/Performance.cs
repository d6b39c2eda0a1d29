using Solvira.Studio.Sound.Instruments;

namespace Solvira.Studio.Sound.Scores;

/// <summary>Turns what is written into what people play: keys for the steps of a grid, and seconds that breathe.</summary>
internal sealed class Performance
{
    /// <summary>The clock knows the time at so many places of a beat.</summary>
    private const int Ticks = 48;

    /// <summary>Seconds of silence before the first beat, so that nobody who comes in early is cut.</summary>
    private const double Lead = .12;

    /// <summary>For so many seconds longer the last notes are held.</summary>
    private const double LastBreath = .9;

    private readonly Score _score;
    private readonly double[] _clock;

    public Performance(Score score)
    {
        _score = score;
        _clock = new double[(int)Math.Ceiling(score.Beats * Ticks) + Ticks * 16 + 1];
        _clock[0] = Lead;
        for (int i = 1; i < _clock.Length; i++)
        {
            double bar = (i - 1) / (double)Ticks / score.BeatsInBar, breath = score.Drift * (Math.Sin(Math.PI * (bar / 4 % 1)) - .6366);
            double end = (.05 + Math.Min(.15, score.Drift * 5)) * Tones.Ease((bar + 2.5 - score.Beats / score.BeatsInBar) / 1.5); // People slow down before the last bar.
            _clock[i] = _clock[i - 1] + 60 / (score.Tempo * (1 + breath - end)) / Ticks;
        }
    }

    public double Seconds => At(_score.Beats);

    /// <summary>What a track plays, in order.</summary>
    public List<Note> Play(Track track, Chance chance)
    {
        List<Note> notes = [];
        double stray = 0;
        foreach (Sounding sounding in Resolve(track).OrderBy(sounding => sounding.Beat))
        {
            stray = stray * .8 + chance.Stray() * .4; // People stray a little and come back, they do not jump about.
            double start = At(sounding.Beat) + track.Late + track.Loose * (stray + .5 * chance.Stray()) + sounding.Delay;
            double end = At(sounding.Beat + sounding.Length) + track.Late + (sounding.Beat + sounding.Length > _score.Beats - .01 ? LastBreath : 0), force = Math.Clamp(sounding.Force * (1 + .075 * chance.Stray()), .05, 1);
            notes.Add(new(start, Math.Max(.04, end - start), sounding.Key, force, (int)(chance.Next() * 100000)));
        }

        return notes;
    }

    /// <summary>The seconds at a beat, with its halves swung.</summary>
    private double At(double beat)
    {
        double whole = Math.Floor(beat), share = beat - whole;
        share = share < .5 ? share * 2 * _score.Swing : _score.Swing + (share - .5) * 2 * (1 - _score.Swing);
        double place = Math.Clamp((whole + share) * Ticks, 0, _clock.Length - 2);
        return double.Lerp(_clock[(int)place], _clock[(int)place + 1], place % 1);
    }

    private IEnumerable<Sounding> Resolve(Track track)
    {
        int before = -1;
        foreach (Event item in track.Events.OrderBy(item => item.Beat).SelectMany(item => Follow(track, item)))
        {
            if (item.IsWritten || track.IsDrum)
            {
                yield return new(item.Beat, item.Length, item.Key, item.Force);
            }
            else if (track.IsBass)
            {
                before = BassKey(track, item, before);
                yield return new(item.Beat, item.Length, before, item.Force);
            }
            else
            {
                foreach (Sounding sounding in ChordKeys(track, item))
                    yield return sounding;
            }
        }
    }

    /// <summary>What is held while the chord changes goes on with the new one.</summary>
    private IEnumerable<Event> Follow(Track track, Event item)
    {
        while (!item.IsWritten && !track.IsDrum && _score.Chords[_score.ChordAt(item.Beat)].End is var change && item.Beat + item.Length > change + .01)
        {
            yield return item with { Length = change - item.Beat };
            item = item with { Beat = change, Length = item.Beat + item.Length - change };
        }

        yield return item;
    }

    private int BassKey(Track track, Event item, int before)
    {
        int number = _score.ChordAt(item.Beat), middle = (track.Lowest + track.Highest) / 2;
        Chord chord = _score.Chords[number], next = _score.Chords[(number + 1) % _score.Chords.Count];
        int root = Nearest(track, chord.Bass, before < 0 ? middle - 2 : (before * 2 + middle) / 3), here = before < 0 ? root : before;
        bool isNew = Math.Abs(item.Beat - chord.Beat) < .01 && (number == 0 || _score.Chords[number - 1].Bass != chord.Bass);
        return isNew ? root : item.Step switch // A new chord is heard by its bass.
        {
            'r' => root,
            '3' => Nearest(track, Tone(1), root + 3),
            '5' => Nearest(track, Tone(2), root + 2),
            '7' => Nearest(track, Tone(3), root),
            '8' => root + 12 <= track.Highest + 3 ? root + 12 : root,
            'a' when next.Bass == chord.Bass => Nearest(track, Tone(2), root + 2),
            'a' => Approach(Nearest(track, next.Bass, here), here, chord),
            _ => throw track.Line.Error($"\"{item.Step}\" is no step of a bass."),
        };

        int Tone(int index) => chord.Tones[Math.Min(index, chord.Tones.Length - 1)];
    }

    private static int Nearest(Track track, int tone, int key) =>
        Enumerable.Range(track.Lowest, track.Highest - track.Lowest + 1)
            .Where(other => other % 12 == tone).DefaultIfEmpty(track.Lowest).MinBy(other => Math.Abs(other - key));

    /// <summary>The last note before a new root: a step beside it, from the side where the line is.</summary>
    private static int Approach(int root, int from, Chord chord)
    {
        int side = from > root ? 1 : -1;
        return chord.Tones.Contains((root + side * 2) % 12) ? root + side * 2 : root + side;
    }

    private IEnumerable<Sounding> ChordKeys(Track track, Event item)
    {
        int number = _score.ChordAt(item.Beat);
        int[] keys = track.Voicings[number];
        double rest = _score.Chords[number].End - item.Beat, length = number == _score.Chords.Count - 1 ? rest : Math.Max(item.Length, Math.Min(track.Ring, rest));
        if (char.IsAsciiDigit(item.Step))
        {
            int voice = Math.Min(item.Step - '1', keys.Length - 1);
            yield return new(item.Beat, length, keys[voice], item.Force * (voice == keys.Length - 1 ? 1.05 : voice == 0 ? 1 : .93));
            yield break;
        }

        if (item.Step is not ('x' or 'u'))
            throw track.Line.Error($"\"{item.Step}\" is no step of a chord.");
        bool isUpward = item.Beat % 1 > .01; // Off the beat the hand comes back.
        for (int voice = item.Step == 'u' ? 1 : 0; voice < keys.Length; voice++)
            yield return new(item.Beat, length, keys[voice], item.Force * (voice == keys.Length - 1 ? 1 : .88),
                track.Strum * (isUpward ? keys.Length - 1 - voice : voice));
    }

    /// <summary>One key in beats, struck so many seconds late.</summary>
    private readonly record struct Sounding(double Beat, double Length, int Key, double Force, double Delay = 0);
}
