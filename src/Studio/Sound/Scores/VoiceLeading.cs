namespace Solvira.Studio.Sound.Scores;

/// <summary>
/// Finds for every chord the keys that a track plays: the way through all voicings with the smallest movement. They make
/// room for written melodies and for the tracks above: no half step against them, and not on top.
/// </summary>
internal sealed class VoiceLeading
{
    /// <summary>Only the best voicings of a chord are tried.</summary>
    private const int Choices = 60;

    private readonly Track _track;
    private readonly List<Event> _melodies;
    private readonly List<int[][]> _others;

    private VoiceLeading(Score score, Track track)
    {
        _track = track;
        _melodies = [.. score.Tracks.SelectMany(other => other.Events).Where(item => item.IsWritten)];
        _others = [.. score.Tracks.TakeWhile(other => other != track).Select(other => other.Voicings).Where(voicings => voicings.Length > 0)];
    }

    public static int[][] Find(Score score, Track track)
    {
        var leading = new VoiceLeading(score, track);
        return Shortest([.. score.Chords.Select((chord, number) => leading.Voicings(chord, number))]);
    }

    private Voicing[] Voicings(Chord chord, int number)
    {
        double[] clashes = [.. Enumerable.Range(_track.Lowest, _track.Highest - _track.Lowest + 1).Select(key => Clash(key, chord, number))];
        List<Voicing> found = [];
        Choose(chord, new int[_track.Voices], 0, _track.Lowest, keys =>
            found.Add(new([.. keys], Cost(chord, keys) + keys.Sum(key => clashes[key - _track.Lowest]))));
        return found.Count > 0 ? [.. found.OrderBy(voicing => voicing.Cost).Take(Choices)] : throw _track.Line.Error("The range is too small for the voices.");
    }

    /// <summary>Tries all keys of the chord, from the lowest voice up. A track that stands alone has the bass below, with air above it.</summary>
    private void Choose(Chord chord, int[] keys, int voice, int from, Action<int[]> found)
    {
        if (voice == keys.Length)
        {
            found(keys);
            return;
        }

        bool isBass = _track.HasBass && voice == 0;
        for (int key = from; key <= (isBass ? _track.Lowest + 12 : _track.Highest); key++)
        {
            if (isBass ? key % 12 != chord.Bass : !chord.Tones.Contains(key % 12))
                continue;
            keys[voice] = key;
            Choose(chord, keys, voice + 1, key + (isBass ? 5 : 1), found);
        }
    }

    /// <summary>How much a key rubs against what others play at the same time.</summary>
    private double Clash(int key, Chord chord, int number)
    {
        double cost = 0;
        foreach (Event note in _melodies)
        {
            double together = Math.Min(note.Beat + note.Length, chord.End) - Math.Max(note.Beat, chord.Beat);
            if (together > .4)
                cost += (note.Key - key) switch { 1 or 13 or 25 or -1 or -13 => 14 * Math.Min(1, together), 0 => .7, < 0 => .8, _ => 0 };
        }

        return cost + 8 * _others.Sum(voicings => voicings[number].Count(other => Math.Abs(other - key) is 1 or 13));
    }

    /// <summary>What makes a chord hard to hear: missing and doubled tones, mud, crowds and holes.</summary>
    private double Cost(Chord chord, int[] keys)
    {
        double cost = Math.Abs(keys.Average() - (_track.Lowest + _track.Highest) / 2.0) * .25;
        for (int i = 0; i < chord.Tones.Length; i++)
        {
            int times = keys.Count(key => key % 12 == chord.Tones[i]);
            if (times == 0)
                cost += i == 0 ? 1.5 : i == 2 ? 1 : 9;
            else
                cost += (times - 1) * (i == 0 ? 1.5 : i == 1 ? 4 : 3);
        }

        for (int i = _track.HasBass ? 2 : 1; i < keys.Length; i++)
        {
            int apart = keys[i] - keys[i - 1];
            cost += apart == 1 ? (i == keys.Length - 1 ? 12 : 9) : apart == 2 && keys[i] < 55 ? 4 : Math.Max(0, apart - 9);
            if (keys[i - 1] < 48 && apart < 5)
                cost += 4;
        }

        int lowest = Array.IndexOf(chord.Tones, keys[0] % 12);
        if (!_track.HasBass)
            cost += (lowest > 3 ? 6 : 0) + (keys[0] < 50 && lowest is not (0 or 2) ? 4 : 0);
        return cost;
    }

    private static int[][] Shortest(Voicing[][] chords)
    {
        double[] costs = [.. chords[0].Select(voicing => voicing.Cost)];
        List<int[]> cameFrom = [];
        foreach (var (before, now) in chords.Zip(chords.Skip(1)))
        {
            var from = new int[now.Length];
            var reached = new double[now.Length];
            for (int choice = 0; choice < now.Length; choice++)
            {
                double[] ways = [.. before.Select((voicing, way) => costs[way] + Movement(voicing.Keys, now[choice].Keys))];
                from[choice] = Array.IndexOf(ways, ways.Min());
                reached[choice] = ways[from[choice]] + now[choice].Cost;
            }

            costs = reached;
            cameFrom.Add(from);
        }

        var way = new int[chords.Length];
        way[^1] = Array.IndexOf(costs, costs.Min());
        for (int i = cameFrom.Count - 1; i >= 0; i--)
            way[i] = cameFrom[i][way[i + 1]];
        return [.. chords.Select((voicings, i) => voicings[way[i]].Keys)];
    }

    private static double Movement(int[] from, int[] to)
    {
        double cost = 0;
        int direction = 0;
        for (int i = 0; i < from.Length; i++)
        {
            int step = to[i] - from[i];
            cost += Math.Abs(step) + (Math.Abs(step) > 4 ? 2 : 0);
            direction += Math.Sign(step);
        }

        return Math.Abs(direction) == from.Length ? cost + 1.5 : cost; // All in one direction sounds pushed.
    }

    private sealed record Voicing(int[] Keys, double Cost);
}
