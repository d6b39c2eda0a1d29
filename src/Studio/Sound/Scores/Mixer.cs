/*
 * Renders a score to one finished clip. Render has the chord voicings found in the background,
 * gets every track as a clip of full length, adds them up by gain and place, and gives the sum to
 * the room and to Finish. Play builds a track's clip from single notes or, for instruments that
 * breathe, from the groups that Breaths makes.
 */
using Solvira.Studio.Sound.Instruments;

namespace Solvira.Studio.Sound.Scores;

/// <summary>Lets all tracks of a score play together in their room.</summary>
internal static class Mixer
{
    private const double Level = -18;

    /// <summary>So many notes of a track are played before they are put in their places: more would take too much memory.</summary>
    private const int Together = 8;

    public static Clip Render(Score score)
    {
        // Those who play only what is written begin meanwhile.
        Task voiceLeading = Task.Run(() =>
        {
            // One after another in score order, because Find looks at the voicings of the tracks
            // before this one.
            foreach (Track track in score.Tracks.Where(track => track.PlaysChords))
                track.Voicings = VoiceLeading.Find(score, track);
        });
        var performance = new Performance(score);
        // Leaves time to ring out: 60 seconds of music in a room of 1.8 make 60 + 2.7 + 1 = 63.7
        // seconds.
        int length = (int)((performance.Seconds + 1.5 * score.Room.Seconds + 1) * Clip.Rate);
        var played = Enumerable.Range(0, score.Tracks.Count).ToArray().SelectAtOnce(i =>
        {
            Track track = score.Tracks[i];
            // Performance reads the voicings of such a track, so it must wait; an error from voice
            // leading is thrown again here.
            if (track.PlaysChords)
                voiceLeading.GetAwaiter().GetResult();
            // A chance of its own for each track keeps the result independent of who is played
            // first: seed 1 gives 134, then 151.
            Clip sound = Play(track, performance.Play(track, new((ulong)(score.Seed * 131 + i * 17 + 3))), length);
            // Taking out the measured loudness makes "vol" count alike for all instruments: -6
            // with a clip at -20 gives -6 - 26 + 20 = -12 dB.
            return (Track: track, Sound: sound, Gain: Decibels.ToGain(track.Volume - 26 - Loudness.OfLoudParts(sound, -45)));
        });

        Clip mix = new(length), sent = new(length);
        mix.EachStretch((start, count) =>
        {
            foreach (var (track, sound, gain) in played.Where(track => track.Gain < 1000)) // The others have nothing to play.
            {
                Balance balance = Balance.At(track.Place) * gain;
                for (int side = 0; side < mix.Sides; side++)
                {
                    Span<float> heard = sound.Side(side).Slice(start, count);
                    float level = (float)(side == 0 ? balance.Left : balance.Right);
                    Clip.Add(mix.Side(side).Slice(start, count), heard, level);
                    Clip.Add(sent.Side(side).Slice(start, count), heard, (float)(level * track.Room));
                }
            }
        });
        foreach (var (_, sound, _) in played)
            sound.Dispose();

        Room.Answer(sent, mix, score.Room);
        Finish(mix, score.Glue);
        mix.Trim(-62, .4);
        return mix;
    }

    private static void Finish(Clip mix, double glue)
    {
        mix.Process(() =>
        {
            Filter.Pair rumble = new(new Filter().High(32)), treble = new(new Filter().Treble(3600, 2.5));
            return x => treble.Run(rumble.Run(x));
        });
        // Mastering works with fixed levels, so the mix is first brought to a known loudness: one
        // at -22 is raised by 6 dB.
        mix.Scale(Decibels.ToGain(-16 - Loudness.OfAll(mix)));
        Mastering.Glue(mix, -20, glue);
        Mastering.Warm(mix, .5);
        Mastering.Finish(mix, Level);
    }

    private static Clip Play(Track track, List<Note> notes, int length)
    {
        var clip = new Clip(length);
        track.Instrument.Prepare(notes);
        (double Start, Func<Clip> Play)[] parts = track.Instrument.Breathes
            ? [.. Breaths(notes).Select(breath => (breath[0].Start, (Func<Clip>)(() => track.Instrument.Play(breath))))]
            : [.. notes.Select(note => (note.Start, (Func<Clip>)(() => track.Instrument.Play(note))))];
        // Only the playing within a chunk runs at once; the clips are added one by one, so no two
        // write to the track's clip together.
        foreach (var few in parts.Chunk(Together))
        {
            foreach (var (start, sound) in few.SelectAtOnce(part => (part.Start, part.Play())))
            {
                clip.Add(sound, (int)(start * Clip.Rate), Balance.Even);
                sound.Dispose();
            }
        }

        track.Instrument.Resound(clip);
        clip.Process(() =>
        {
            Filter.Pair low = new(new Filter().High(track.LowCut)), high = new(new Filter().Low(18000));
            return x => high.Run(low.Run(x));
        });
        return clip;
    }

    /// <summary>Notes without a gap belong to one breath, but nobody blows for ever.</summary>
    private static List<List<Note>> Breaths(List<Note> notes)
    {
        List<List<Note>> breaths = [];
        foreach (Note note in notes)
        {
            // An overlap counts as a negative gap and stays in the breath: after an end at 2.00, a
            // start at 2.03 joins and one at 2.10 begins anew.
            if (breaths.Count == 0 || note.Start - breaths[^1][^1].End >= .06)
            {
                breaths.Add([note]);
                continue;
            }

            List<Note> breath = breaths[^1];
            // A long breath ends only after a note that can spare the time: 4.8 seconds in, a last
            // note of 1.2 is cut to 1.0 and the next begins a new breath. After a short note it
            // goes on.
            if (note.Start - breath[0].Start > 4.5 && breath[^1].Length > .9)
            {
                breath[^1] = breath[^1] with { Length = breath[^1].Length - .2 };
                breaths.Add([note]);
            }
            else
            {
                breath.Add(note);
            }
        }

        return breaths;
    }
}
