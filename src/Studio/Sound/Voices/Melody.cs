/*
 * Lays syllables out in time and gives each a length, a pitch and a loudness, which Throat turns
 * into sound. Speak cuts the list behind each syllable that carries a mark, SpeakPhrase times one
 * such phrase, and Pitch works out its melody in half steps from the speaker's own tone. The
 * clock, the random wander and the list of results live on from phrase to phrase, so an instance
 * serves one line: a second call to Speak would append to the first.
 */
namespace Solvira.Studio.Sound.Voices;

/// <summary>A syllable as it is spoken: when, how long, how high in half steps and how loud.</summary>
internal sealed record Spoken(Syllable Syllable, double Start, double Length, double Pitch, double Loudness)
{
    public double End => Start + Length;
}

/// <summary>Gives a line its rhythm and melody: fresh breath at the start of a phrase, a fall at its end, a climb in questions.</summary>
internal sealed class Melody(Speaker speaker, Delivery delivery, Chance chance)
{
    private static readonly double[] Scale = [0, 2, 4, 7, 9, 12];

    private readonly List<Spoken> _spoken = [];
    private double _time = .03, _wander;

    public List<Spoken> Speak(List<Syllable> syllables)
    {
        for (int start = 0; start < syllables.Count;)
        {
            int end = syllables.FindIndex(start, syllable => syllable.Mark != ' ');
            end = end < 0 ? syllables.Count : end + 1;
            SpeakPhrase(syllables[start..end]);
            // The root makes pauses shrink less than syllables: at speed 4 they are halved, while
            // syllables take a quarter of their time.
            _time += Pause(syllables[end - 1].Mark) / Math.Sqrt(delivery.Speed);
            start = end;
        }

        return _spoken;
    }

    private static double Pause(char mark) => mark switch { ',' => .17, '~' => .42, ' ' => 0, _ => .32 };

    private void SpeakPhrase(List<Syllable> phrase)
    {
        char mark = phrase[^1].Mark;
        for (int i = 0; i < phrase.Count; i++)
        {
            Syllable syllable = phrase[i];
            bool isLast = i == phrase.Count - 1;
            // A phrase of one syllable counts as its own end, which also avoids 0 / 0.
            double share = phrase.Count == 1 ? 1 : i / (phrase.Count - 1.0), stress = syllable.Stress, shout = mark == '!' ? 1 : 0;
            double loudness = .78 + .2 * stress + .05 * chance.Either() + .22 * shout - .14 * share * (mark is '.' or '~' ? 1 : .3);
            double length = syllable.Length / (speaker.Speed * delivery.Speed) * (1 + .06 * chance.Either()) * (syllable.Vowel.Length > 1 ? 1.12 : 1);
            if (isLast)
                length *= mark == '~' ? 1.9 : 1.4;
            _spoken.Add(new(syllable, _time, length, Pitch(syllable, i, share, isLast, mark), loudness));
            _time += length + (syllable.EndsWord && !isLast && syllable.Script == Script.Latin ? .012 : 0);
        }
    }

    private double Pitch(Syllable syllable, int place, double share, bool isLast, char mark)
    {
        _wander = _wander * .45 + chance.Stray() * .55;
        double line = delivery.Fall * (.5 - share) + speaker.Range * .8 * delivery.Range * (syllable.Stress * .75 - .3 + _wander * .55) + .9
            * Math.Exp(-place / 1.4);
        line += mark switch
        {
            '?' => isLast ? 5.5 * Math.Sqrt(delivery.Range) : share > .7 ? 1.2 : -.8 * share,
            '!' => 1.3 * (1 - share * .7) + syllable.Stress * 1.2,
            ',' when isLast => 1.4,
            '.' when isLast => -1.8,
            _ => 0,
        };
        // The 12 in the scale lets a pitch round up into the next octave: -1 lies 11 steps above
        // -12 and is tuned to 0.
        double octave = Math.Floor(line / 12) * 12, tuned = octave + Scale.MinBy(step => Math.Abs(octave + step - line));
        return double.Lerp(line, tuned, speaker.Singing) + delivery.Pitch;
    }
}
