/*
 * Turns a score text into a mixed and mastered clip. The constructor reads line by line: chords go
 * into one list over the whole piece, notes and steps into the events of their track, all placed
 * in beats. Steps are stored as negative codes, because their pitches depend on chords and
 * voicings; when all lines are read, Lead picks a voicing per chord, and Resolve later turns codes
 * into pitches. Render then sets beats to seconds with Clock, plays each track onto a bus of its
 * own, and sums, echoes and masters the buses.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Solvira.Studio.Sound;

/// <summary>Reads a score (see SOUND.md), leads the voices, plays and mixes it.</summary>
public sealed partial class Score
{
    public string Title = "";
    /// <summary>
    /// Swing is the share of a beat that its first half takes, so 0.5 is straight. Drift is how far
    /// the tempo breathes, and ending is the seconds left to fade when the piece does not loop.
    /// </summary>
    private double tempo = 90, beats = 4, swing = 0.5, drift, level = -18, quality = 0.5, glue = 1.6, drive = 0.5, ending;
    private bool loop = true; int seed = 1;
    /// <summary>
    /// Stays null when the score has no room line; then no echo is added.
    /// </summary>
    private Patch? room;
    private readonly List<Track> tracks = [];
    private readonly List<Chord> chords = [];
    private double total; // beats

    /// <summary>
    /// Late, Loose and Strum are in seconds here though the score gives milliseconds. Lo and Hi
    /// bound the pitches, and a track with one voice is read as a bass.
    /// </summary>
    private sealed class Track
    {
        public required string Name; public required Instrument Play; public required Patch At;
        public readonly List<Event> Events = [];
        public double Vol, PanTo, Room, Late, Loose, Touch, Ring, Strum, LowCut, HighCut; public int Lo, Hi, Voices; public bool Root;
        /// <summary>
        /// Null means the track has no chord steps, and an empty list that Lead still has to fill
        /// it. After that it has one entry per chord, at the same index as in chords.
        /// </summary>
        public List<int[]>? Voicing;
    }

    /// <summary>
    /// A pitch above 0 is a real one, c4 being 60, and drums have 0. Below that it is a code for a
    /// step: a bass step is minus its character, so r is -114, and a chord step is -1000 minus its
    /// character, so x is -1120.
    /// </summary>
    private record struct Event(double Beat, double Length, double Pitch, double Vel, bool Tie = false);
    /// <summary>A chord at a place: tones above the root in order, the bass note.</summary>
    private sealed record Chord(double Beat, double Length, int Root, int[] Tones, int Bass);

    /// <summary>
    /// Half steps above the root. The order matters: the bass steps 3, 5 and 7 take the second,
    /// third and fourth entry, and Lead weighs a missing tone by its position. Tones above 11 are
    /// brought into one octave where they are used.
    /// </summary>
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7],
        ["maj7"] = [0, 4, 7, 11],
        ["maj9"] = [0, 4, 7, 11, 14],
        ["maj7#11"] = [0, 4, 7, 11, 18],
        ["6"] = [0, 4, 7, 9],
        ["69"] = [0, 4, 7, 9, 14],
        ["add9"] = [0, 4, 7, 14],
        ["m7"] = [0, 3, 7, 10],
        ["m9"] = [0, 3, 7, 10, 14],
        ["m11"] = [0, 3, 7, 10, 17],
        ["m6"] = [0, 3, 7, 9],
        ["madd9"] = [0, 3, 7, 14],
        ["mmaj7"] = [0, 3, 7, 11],
        ["7"] = [0, 4, 7, 10],
        ["9"] = [0, 4, 7, 10, 14],
        ["13"] = [0, 4, 7, 10, 21],
        ["7b9"] = [0, 4, 7, 10, 13],
        ["7sus"] = [0, 5, 7, 10],
        ["9sus"] = [0, 5, 7, 10, 14],
        ["sus"] = [0, 5, 7],
        ["sus2"] = [0, 2, 7],
        ["dim"] = [0, 3, 6],
        ["dim7"] = [0, 3, 6, 9],
        ["m7b5"] = [0, 3, 6, 10],
        ["aug"] = [0, 4, 8],
    };

    /// <summary>
    /// The position in the text is the half step above c, with dots for the black keys: e is at 4,
    /// f at 5, b at 11.
    /// </summary>
    private static int Letter(char c) => "c.d.ef.g.a.b".IndexOf(char.ToLowerInvariant(c));
    public static double Pitch(string s, Patch p)
    {
        var m = PitchRx().Match(s);
        if (!m.Success)
            throw p.Error($"'{s}' is no pitch");
        // For bb3 this is 11 - 1 + 12 * 4 = 58.
        return Letter(s[0]) + (m.Groups[2].Value switch
        {
            "#" => 1,
            "b" => -1,
            _ => 0
        }) + 12 * (m.Groups[3].Value[0] - '0' + 1);
    }

    [GeneratedRegex("^([a-g])([#b]?)(\\d)$")] private static partial Regex PitchRx();
    /// <summary>
    /// The third group takes anything up to a slash, so a wrong kind is only found by the lookup in
    /// Kinds. After the slash comes a bass note of its own, as in Am7/G.
    /// </summary>
    [GeneratedRegex("^([A-G])([#b]?)([^/]*)(?:/([A-G])([#b]?))?$")] private static partial Regex ChordRx();
    /// <summary>
    /// In order: a pitch, a bracketed chord or a rest; the length; a dot; t for a triplet; ' for
    /// louder and , for softer, both repeatable; ~ to tie on. So c4q.' is a louder c4 of one and a
    /// half beats.
    /// </summary>
    [GeneratedRegex("^(\\[[^\\]]+\\]|[a-g][#b]?\\d|r)([whqes]?)(\\.?)(t?)('*)(,*)(~?)$")] private static partial Regex NoteRx();

    public Score(string path, Dictionary<string, Instrument> instruments)
    {
        string file = Path.GetFileName(path);
        var macros = new Dictionary<string, string>();
        // These belong to the section being read: its first beat, its number of bars, which is 0
        // until its chords are read, and its loudness.
        double start = 0, bars = 0, dyn = 0.6;
        bool chordsSeen = false;
        var lines = Patch.Lines(path).ToList();
        foreach (var (no, raw, _) in lines)
            try
            {
                // Patterns are put in before the line is looked at, in let lines too. So a pattern
                // can contain earlier ones, but has to stand above its first use.
                string text = MacroRx().Replace(raw, m => macros.TryGetValue(m.Groups[1].Value, out var v) ? v
                    : throw new ContentException(file, no, $"no pattern '{m.Value}'"));
                int colon = text.IndexOf(": ", StringComparison.Ordinal);
                if (colon > 0 && text.AsSpan(0, colon).Contains(' '))
                    colon = -1; // a title may have a colon
                // Lines with a colon get an empty patch that only serves to report mistakes, as
                // their body is not made of settings.
                var p = new Patch(file, no, colon > 0 ? "" : text);
                if (colon > 0)
                {
                    string name = text[..colon], body = text[(colon + 2)..];
                    if (name == "chords")
                    {
                        ReadChords(p, body, start, ref bars);
                        chordsSeen = true;
                        continue;
                    }

                    // A track has to be declared above the first line that plays it.
                    var t = tracks.Find(x => x.Name == name) ?? throw p.Error($"no track '{name}'");
                    if (!chordsSeen && body.Contains('@'))
                        throw p.Error("chords come first in a section");
                    if (body.Contains('@'))
                        Steps(p, t, body, start, bars, dyn);
                    else
                        Melody(p, t, body, start, bars, dyn);
                    continue;
                }

                // A line without any plain word makes this index throw, which the catch below
                // turns into a mistake with file and line.
                switch (p.Words[0])
                {
                    case "score":
                        Title = string.Join(' ', p.Words.Skip(1));
                        tempo = p.Num("tempo", 90, 20, 300);
                        beats = p.Num("beats", 4, 1, 16);
                        swing = p.Num("swing", 0.5, 0.3, 0.8);
                        drift = p.Num("drift", 0.01, 0, 0.3);
                        level = p.Num("level", -18);
                        loop = p.Num("loop", 1) > 0;
                        seed = (int)p.Num("seed", 1);
                        quality = p.Num("quality", 0.5);
                        glue = p.Num("glue", 1.6, 1, 20);
                        drive = p.Num("drive", 0.5);
                        ending = p.Num("ending", 3);
                        p.Done();
                        break;
                    case "room":
                        // The settings are read in Render, so an unknown key in this line is
                        // reported only there.
                        room = p;
                        break;
                    case "let":
                        macros[p.Words[1]] = text[(text.IndexOf(p.Words[1], StringComparison.Ordinal) + p.Words[1].Length)..].Trim();
                        break;
                    case "track":
                        // The third word names the instrument. Several tracks may share one.
                        if (!instruments.TryGetValue(p.Words[2], out var ins))
                            throw p.Error($"no instrument '{p.Words[2]}'");
                        var tr = new Track
                        {
                            Name = p.Words[1],
                            Play = ins,
                            At = p,
                            Vol = p.Num("vol", -6),
                            PanTo = p.Num("pan", 0),
                            Room = p.Num("room", 0.2),
                            Late = p.Num("late", 0) / 1000,
                            Loose = p.Num("loose", 6) / 1000,
                            Touch = p.Num("touch", 0.05),
                            Ring = p.Num("ring", 0),
                            Strum = p.Num("strum", 12) / 1000,
                            LowCut = p.Num("lowcut", 30),
                            HighCut = p.Num("highcut", 18000),
                            Lo = (int)Pitch(p.Str("low", "c3"), p),
                            Hi = (int)Pitch(p.Str("high", "g4"), p),
                            Voices = (int)p.Num("voices", 4, 1, 6),
                            Root = p.Num("root", 0) > 0
                        };

                        p.Done();
                        tracks.Add(tr);
                        break;
                    case "section":
                        // A section starts where the chords read so far end. Its own length is
                        // known only after its chords line, and so that line has to come first.
                        start = total;
                        bars = 0;
                        dyn = p.Num("dyn", 0.6);
                        chordsSeen = false;
                        p.Done();
                        break;
                    default:
                        throw p.Error($"'{p.Words[0]}' is not understood");
                }
            }
            catch (Exception e) when (e is FormatException or ArgumentException or IndexOutOfRangeException) { throw new ContentException(file, no, "the line is not complete or has a wrong number"); }
        // Only a chords line with bars moves the total on, so this catches a score that has none.
        if (total <= 0)
            throw new ContentException(file, 1, "no section with chords");
        // This has to wait for the last line, because Lead looks at all chords and melodies. It
        // goes in the order of the score, because each track makes room for the voicings of those
        // above it.
        foreach (var t in tracks.Where(t => t.Voicing != null))
            t.Voicing = Lead(t);
    }

    [GeneratedRegex("\\$(\\w+)")] private static partial Regex MacroRx();

    private void ReadChords(Patch p, string body, double start, ref double bars)
    {
        var all = body.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        string before = "";
        foreach (var (bar0, b) in all.Select((x, i) => (x, i)))
        {
            // A % stands for the bar before, and several in a row repeat the same one.
            string bar = bar0 == "%" ? before : bar0;
            before = bar;
            var names = bar.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            for (int i = 0; i < names.Length; i++)
            {
                var m = ChordRx().Match(names[i]);
                if (!m.Success || !Kinds.TryGetValue(m.Groups[3].Value, out var tones))
                    throw p.Error($"unknown chord '{names[i]}'");
                // A flat adds 11 instead of taking 1 away, so the sum never falls below 0: Cb
                // gives 0 + 11 = 11.
                int Note(Group a, Group acc) => (Letter(a.Value[0]) + (acc.Value == "#" ? 1 : acc.Value == "b" ? 11 : 0)) % 12;
                int root = Note(m.Groups[1], m.Groups[2]), bass = m.Groups[4].Success ? Note(m.Groups[4], m.Groups[5]) : root;
                // The chords of a bar share it evenly: with 4 beats and two names, the second
                // chord of the second bar lies 4 + 2 = 6 beats after the start.
                chords.Add(new(start + b * beats + i * beats / names.Length, beats / names.Length, root, tones, bass));
            }
        }

        bars = all.Length;
        total = start + bars * beats;
    }

    private void Melody(Patch p, Track t, string body, double start, double bars, double dyn)
    {
        // A length holds until another is written, across bars too. The first notes are quarters
        // unless they say otherwise.
        double unit = 1, beat = start, target = dyn;
        string before = "";
        double from = dyn, rampEnd = 0, rampStart = 0;
        // The index of the event that a tied note may lengthen, or -1.
        int open = -1;
        var list = body.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        if (list.Length != bars)
            throw p.Error($"{list.Length} bars, the section has {bars}");
        for (int b = 0; b < list.Length; b++)
        {
            string bar = list[b] == "%" ? before : list[b];
            before = bar;
            // Each bar starts from its exact place, so the rounding of triplets cannot add up over
            // the piece.
            beat = start + b * beats;
            double sum = 0;
            foreach (var w in BarRx().Matches(bar).Select(m => m.Value))
            {
                if (w[0] == '(')
                {
                    // From here to the end of the section the loudness moves from the first number
                    // to the last; a single number stays. With (0.5>0.8) at beat 4 of a section of
                    // 16 beats that starts at 0, a note at beat 10 is half way and gets 0.65.
                    var v = w.Trim('(', ')').Split('>').Select(x => double.Parse(x, CultureInfo.InvariantCulture)).ToArray();
                    from = v[0];
                    target = v[^1];
                    rampStart = beat;
                    rampEnd = start + bars * beats;
                    continue;
                }

                var m = NoteRx().Match(w);
                if (!m.Success)
                    throw p.Error($"bar {b + 1}: '{w}' is no note");
                if (m.Groups[2].Length > 0)
                    unit = m.Groups[2].Value[0] switch
                    {
                        'w' => 4,
                        'h' => 2,
                        'q' => 1,
                        'e' => 0.5,
                        _ => 0.25
                    };

                // A dot makes it half as long again, and t takes two thirds: et is 0.5 * 2 / 3, a
                // third of a beat.
                double len = unit * (m.Groups[3].Length > 0 ? 1.5 : 1) * (m.Groups[4].Length > 0 ? 2.0 / 3 : 1);
                string s = m.Groups[1].Value;
                if (s != "r")
                {
                    double x = rampEnd > rampStart ? (beat - rampStart) / (rampEnd - rampStart) : 0;
                    double v = from + (target - from) * x + 0.09 * m.Groups[5].Length - 0.12 * m.Groups[6].Length;
                    // The first note of a bar is a little louder, notes on a beat stay as they
                    // are, and those between are a little softer.
                    v += sum == 0 ? 0.03 : sum % 1 == 0 ? 0 : -0.03;
                    var ps = s.Trim('[', ']').Split(' ', StringSplitOptions.RemoveEmptyEntries);
                    foreach (var n in ps)
                    {
                        double pitch = Pitch(n, p);
                        // A tie works for single notes of the same pitch only. With c4h~ c4q the
                        // event grows from 2 to 3 beats and no second one is struck. Any other
                        // note starts an event of its own.
                        if (open >= 0 && ps.Length == 1 && t.Events[open].Pitch == pitch)
                        {
                            t.Events[open] = t.Events[open] with
                            {
                                Length = t.Events[open].Length + len
                            };

                            // The event stays open as long as each tied note has a ~ itself.
                            if (m.Groups[7].Length == 0)
                                open = -1;
                            continue;
                        }

                        // Higher notes are played louder, by 0.005 per half step from pitch 72: an
                        // octave above it adds 0.06.
                        t.Events.Add(new(beat, len, pitch, v + 0.005 * (pitch - 72)));
                        open = m.Groups[7].Length > 0 ? t.Events.Count - 1 : -1;
                    }
                }

                beat += len;
                sum += len;
            }

            // The allowance is for triplets, whose thirds do not add up exactly.
            if (Math.Abs(sum - beats) > 0.01)
                throw p.Error($"bar {b + 1} has {sum:0.##} beats, not {beats}");
        }
    }

    [GeneratedRegex("\\[[^\\]]+\\]\\S*|\\S+")] private static partial Regex BarRx();

    /// <summary>A grid over the bar. r bass root, 3 5 7 tones of the chord in the bass, 8 octave, a step to the next root; 1 to 6 voices from below, x all, X all with weight; drums: 1 to 9 strength.</summary>
    private void Steps(Patch p, Track t, string body, double start, double bars, double dyn)
    {
        // Drum or not, and one voice or more, decide how the same characters are read: as strokes,
        // as bass steps or as voices of a chord.
        bool drum = t.Play is Drum, bass = t.Voices == 1;
        var gm = StepRx().Match(body);
        if (!gm.Success)
            throw p.Error("expected: (from>to) @(factor) steps");
        double N(int i, double def) => gm.Groups[i].Success ? double.Parse(gm.Groups[i].Value, CultureInfo.InvariantCulture) : def;
        // All three numbers may be left out: the loudness then comes from the section, a single
        // one stays for the whole line, and the factor is 1.
        double from = N(1, dyn), to = N(2, from), g = N(3, 1);
        body = body[gm.Length..];
        var grids = body.Split('|').Select(x => x.Replace(" ", "")).Where(x => x.Length > 0).ToArray();
        // The empty list tells the constructor that this track needs Lead.
        if (!drum && !bass)
            t.Voicing ??= [];
        // A distance of 11 half steps holds all twelve tones, which the search for the nearest
        // tone in Resolve relies on.
        if (bass && t.Hi - t.Lo < 11)
            throw t.At.Error("a bass track needs a range of an octave, or it cannot reach every root");
        for (int b = 0; b < bars; b++)
        {
            // Fewer grids than bars start over: two grids in a section of eight bars are played
            // four times.
            string grid = grids[b % grids.Length];
            // The length of the text sets the step: 16 characters in 4 beats give a quarter of a
            // beat each. Bars may differ in this.
            double step = beats / grid.Length;
            for (int i = 0; i < grid.Length; i++)
            {
                char ch = grid[i];
                if (ch is '.' or '-')
                    continue;
                // The loudness moves evenly over the whole section: in a section of four bars the
                // start of the third is half way.
                dyn = from + (to - from) * (b + i / (double)grid.Length) / bars;
                double at = start + b * beats + i * step, len = step;
                // Each dash after a step makes it one step longer, up to the end of the bar: x--.
                // lasts three steps.
                for (int k = i + 1; k < grid.Length && grid[k] == '-'; k++)
                    len += step;
                double accent = at % beats == 0 ? 0.05 : at % 1 == 0 ? 0.01 : -0.03;
                if (drum)
                {
                    // An x counts as 6 of 9. At a loudness of 0.6 and a factor of 1, a 9 gives
                    // 0.55 + 0.39 = 0.94 and an x about 0.63. The accent of the beat is not added
                    // to drums.
                    double v = ch == 'x' ? 6 : char.IsDigit(ch) ? ch - '0' : throw p.Error($"'{ch}' is no stroke");
                    t.Events.Add(new(at, len, 0, v / 9 * (0.55 + dyn * 0.65) * g));
                    continue;
                }

                double vel = (dyn + accent) * g;
                if (bass)
                {
                    t.Events.Add(new(at, len, -(int)ch, vel));
                    continue;
                } // resolved when all chords are known
                t.Events.Add(new(at, len, -1000 - ch, ch == 'X' ? vel + 0.1 : vel));
            }
        }
    }

    [GeneratedRegex("^\\s*(?:\\(([\\d.]+)(?:>([\\d.]+))?\\))?\\s*@(?:\\(([\\d.]+)\\))?")] private static partial Regex StepRx();

    /// <summary>
    /// Chords are stored in order of time, so the last one that has begun is the one sounding. The
    /// 0.01 forgives rounding in the place of a step. There has to be a chord at or before the
    /// beat.
    /// </summary>
    private Chord ChordAt(double beat) => chords.Last(c => c.Beat <= beat + 0.01);

    /// <summary>
    /// The way through all voicings with the smallest movement, around the loop (dynamic programming). A voicing makes room for written
    /// melodies and for tracks above it in the score: no half step against them, and not on top of them.
    /// </summary>
    private List<int[]> Lead(Track t)
    {
        // Codes of steps are negative, so only written notes remain, including those of this track
        // itself.
        var sung = tracks.Where(x => x.Play is not Drum).SelectMany(x => x.Events).Where(e => e.Pitch > 0).ToList();
        var before = tracks.TakeWhile(x => x != t).Where(x => x.Voicing is { Count: > 0 }).Select(x => x.Voicing!).ToList();
        var options = chords.Select((c, slot) =>
        {
            // The time is how many beats note and chord sound together: a note from 3 to 5 over a
            // chord from 4 to 8 gives 1. Up to 0.4 beats it is left out as passing.
            var melody = sung.Select(e => (pitch: (int)e.Pitch, time: Math.Min(e.Beat + e.Length, c.Beat + c.Length)
                - Math.Max(e.Beat, c.Beat))).Where(e => e.time > 0.4).ToList();
            // What it costs to put a voice on pitch v. A half step against the melody, also an
            // octave apart, costs up to 14, depending on the time; doubling the melody or lying
            // above it costs less than 1.
            double Rub(int v)
            {
                double sum = 0;
                foreach (var (m, time) in melody)
                {
                    int d = m - v;
                    if (d is 1 or 13 or 25 or -1 or -13)
                        sum += 14 * Math.Min(1, time);
                    else if (d == 0)
                        sum += 0.7;
                    else if (d < 0)
                        sum += 0.8;
                }

                // Voicings of tracks above have the same slots, so the same index gives what
                // sounds at the same time.
                foreach (var b in before)
                    foreach (var x in b[slot])
                        if (Math.Abs(x - v) is 1 or 13)
                            sum += 8;
                return sum;
            }

            var pcs = c.Tones.Select(x => (c.Root + x) % 12).ToArray();
            var found = new List<(int[] v, double cost)>();
            int third = pcs.Length > 1 ? pcs[1] : -1;
            // Worked out once per pitch, since the search below tries the same pitches in very
            // many voicings.
            var rub = Enumerable.Range(t.Lo, t.Hi - t.Lo + 1).Select(Rub).ToArray();
            // Tries every way to fill the voices from n on, each higher than the one before. All
            // calls share the array v, so a finished voicing has to be copied before it is kept.
            void Next(int[] v, int n, int from)
            {
                if (n == t.Voices)
                {
                    // A missing root costs 1.5 and a missing third entry of the chord 1, while any
                    // other missing tone costs 9, as those give the chord its colour.
                    double cost = 0;
                    foreach (var (pc, i) in pcs.Select((x, i) => (x, i)))
                        if (!v.Any(x => x % 12 == pc))
                            cost += i == 0 ? 1.5 : i == 2 ? 1 : 9;
                    // Each doubling costs too: 1.5 for the root, 4 for the second entry of the
                    // chord and 3 for the rest. So c e g c pays 1.5.
                    cost += v.GroupBy(x => x % 12).Sum(x => (x.Count() - 1) * (x.Key == pcs[0] ? 1.5 : x.Key == third ? 4 : 3));
                    // With a bass note in the lowest voice, the gap above it is not judged.
                    for (int i = t.Root ? 2 : 1; i < v.Length; i++)
                    {
                        int d = v[i] - v[i - 1];
                        // A half step costs 8 between the two top voices and 3 further down, a
                        // whole step 4 if its upper note is below pitch 55. Gaps above 9 cost what
                        // they have over: an octave costs 3.
                        cost += d == 1 ? (i == v.Length - 1 ? 8 : 3) : d == 2 && v[i] < 55 ? 4 : d > 9 ? d - 9 : 0;
                        // Low voices close together sound muddy, so below pitch 48 gaps under 5
                        // half steps cost extra.
                        if (v[i - 1] < 48 && d < 5)
                            cost += 4;
                    }

                    // Tells which tone of the chord lies lowest. A bass note from after a slash
                    // may be no tone of the chord and gives -1, but both tests below leave tracks
                    // with a root out.
                    int low = Array.IndexOf(pcs, v[0] % 12);
                    if (low > 3 && !t.Root)
                        cost += 6;
                    if (!t.Root && v[0] < 50 && low != 0 && low != 2)
                        cost += 4; // no colour notes in the cellar
                    // A quarter of the distance from the middle of the range draws the voicing
                    // there, and each voice adds what its pitch rubs.
                    cost += Math.Abs(v.Average() - (t.Lo + t.Hi) / 2.0) * 0.25 + v.Sum(x => rub[x - t.Lo]);
                    found.Add(((int[])v.Clone(), cost));
                    return;
                }

                // a track that stands alone has the bass note in its lowest voice, with air above it
                for (int x = from; x <= (t.Root && n == 0 ? t.Lo + 12 : t.Hi); x++)
                    if (t.Root && n == 0 ? x % 12 == c.Bass : pcs.Contains(x % 12))
                    {
                        v[n] = x;
                        // The next voice starts above this one, or at least 5 half steps above the
                        // bass note.
                        Next(v, n + 1, x + (t.Root && n == 0 ? 5 : 1));
                    }
            }

            Next(new int[t.Voices], 0, t.Lo);
            if (found.Count == 0)
                throw t.At.Error("the range is too small for the voices");
            // Only the 60 cheapest go on, because the search compares all pairs of neighbouring
            // chords: up to 3600 per change, each over all voices.
            return found.OrderBy(x => x.cost).Take(60).ToArray();
        }).ToArray();
        // A loop is gone through twice, and the result is taken from the middle: of 8 chords,
        // places 4 to 11 of 16. So the last chord is chosen with the first one following it.
        int n = options.Length, rounds = loop ? 2 : 1;
        // For each voicing of the chord reached so far, the cost of the cheapest way that ends
        // there.
        var cost = options[0].Select(x => x.cost).ToArray();
        var back = new List<int[]>();
        for (int i = 1; i < n * rounds; i++)
        {
            var a = options[(i - 1) % n];
            var b = options[i % n];
            var c2 = new double[b.Length];
            // Remembers from which voicing of the chord before the cheapest way came, so the way
            // can be walked back at the end.
            var bk = new int[b.Length];
            for (int j = 0; j < b.Length; j++)
            {
                double best = double.MaxValue;
                for (int k = 0; k < a.Length; k++)
                {
                    double move = 0;
                    int up = 0;
                    for (int v = 0; v < t.Voices; v++)
                    {
                        int d = b[j].v[v] - a[k].v[v];
                        // Each voice pays for its half steps, and a leap of more than 4 pays 2
                        // more: movements of 2, 0, -1 and 5 make 2 + 0 + 1 + 7 = 10.
                        move += Math.Abs(d) + (Math.Abs(d) > 4 ? 2 : 0);
                        up += Math.Sign(d);
                    }

                    if (Math.Abs(up) == t.Voices)
                        move += 1.5; // all in one direction sounds pushed
                    if (cost[k] + move < best)
                    {
                        best = cost[k] + move;
                        bk[j] = k;
                    }
                }

                c2[j] = best + b[j].cost;
            }

            cost = c2;
            back.Add(bk);
        }

        // The cheapest end is found first; from there the stored indexes lead back to the first
        // chord.
        int at = Array.IndexOf(cost, cost.Min());
        var way = new int[n * rounds];
        way[^1] = at;
        for (int i = back.Count - 1; i >= 0; i--)
            way[i] = back[i][way[i + 1]];
        // in a loop the middle of the doubled way: its neighbours are right on both sides
        return Enumerable.Range(0, n).Select(i => options[i][way[loop && i < n / 2 ? i + n : i]].v).ToList();
    }

    /// <summary>
    /// Gives each event its real pitches, one entry per voice. Beats and lengths stay in beats,
    /// while the delay of a strum is in seconds and is added after the clock.
    /// </summary>
    private List<(double beat, double len, double pitch, double vel, double delay)> Resolve(Track t)
    {
        var o = new List<(double, double, double, double, double)>();
        var lead = t.Voicing;
        int last = -1;
        // Lines of a track need not come in order of time, but the bass line depends on the note
        // played before.
        var order = t.Events.OrderBy(e => e.Beat).ToList();
        for (int idx = 0; idx < order.Count; idx++)
        {
            var e = order[idx];
            // Drums have to be let through by their type, because their pitch of 0 would be taken
            // for a code.
            if (t.Play is Drum || e.Pitch > 0)
            {
                o.Add((e.Beat, e.Length, e.Pitch, e.Vel, 0));
                continue;
            }

            var c = ChordAt(e.Beat);
            if (e.Pitch > -1000)
            {
                char ch = (char)-(int)e.Pitch;
                // After the last chord the first one follows, as in a loop.
                var next = chords.FirstOrDefault(x => x.Beat > e.Beat + 0.01) ?? chords[0];
                // The nearest pitch of a tone within the range. The lowest pitch is only a start
                // and gives way to the first match; of two equally near ones the lower stays.
                int Near(int pc, int to)
                {
                    int best = t.Lo;
                    for (int x = t.Lo; x <= t.Hi; x++)
                        if (x % 12 == pc && (best % 12 != pc || Math.Abs(x - to) < Math.Abs(best - to)))
                            best = x;
                    return best;
                }

                // Two thirds of the last note and one third of the middle draw the line back into
                // its range: with 28 to 48 and a last note of 45 it aims at (90 + 38) / 3 = 42.
                int home = last < 0 ? (t.Lo + t.Hi) / 2 - 2 : (last * 2 + (t.Lo + t.Hi) / 2) / 3, root = Near(c.Bass, home);
                // A chord with fewer tones gives its last one, so 7 over a triad plays the fifth.
                int Tone(int i) => (c.Root + c.Tones[Math.Min(i, c.Tones.Length - 1)]) % 12;
                // The octave may go up to 3 half steps above the range, else the root is repeated.
                // A step towards a chord with the same bass has nowhere to lead and plays the
                // third chord tone instead.
                int p = ch switch
                {
                    'r' => root,
                    '3' => Near(Tone(1), root + 3),
                    '5' => Near(Tone(2), root + 2),
                    '7' => Near(Tone(3), root),
                    '8' => root + 12 <= t.Hi + 3 ? root + 12 : root,
                    'a' when next.Bass == c.Bass => Near(Tone(2), root + 2),
                    'a' => Approach(Near(next.Bass, last < 0 ? root : last), last < 0 ? root : last, c),
                    _ => throw t.At.Error($"'{ch}' is no bass step")
                };

                last = p;
                o.Add((e.Beat, e.Length, p, e.Vel, 0));
                continue;
            }

            int ci = chords.IndexOf(c);
            var v = lead![ci];
            char s = (char)(-1000 - (int)e.Pitch);
            // Ringing lengthens a step but stops at the end of the chord, and never makes it
            // shorter than written: with a ring of 4 and 2 beats left, a short step lasts 2.
            double len = t.Ring > 0 ? Math.Max(e.Length, Math.Min(t.Ring, c.Beat + c.Length - e.Beat)) : e.Length;
            if (char.IsDigit(s))
            {
                // Step 1 is the lowest voice. A number above the count of voices plays the
                // highest.
                int k = Math.Min(s - '1', v.Length - 1);
                o.Add((e.Beat, len, v[k], e.Vel * (k == v.Length - 1 ? 1.05 : k == 0 ? 1 : 0.93), 0));
            }
            else if (s is 'x' or 'X' or 'u')
            {
                bool up = e.Beat % 1 > 0.01; // off the beat the hand comes back
                // A u leaves the lowest voice out. On the beat the strum runs from the lowest
                // voice up, off the beat from the highest down, each voice one strum time after
                // the other.
                for (int k = s == 'u' ? 1 : 0; k < v.Length; k++)
                    o.Add((e.Beat, len, v[k], e.Vel * (k == v.Length - 1 ? 1 : 0.88), t.Strum * (up ? v.Length - 1 - k : k)));
            }
            else
                throw t.At.Error($"'{s}' is no step");
        }

        return o;
    }

    /// <summary>The last note before a new root: a scale step or a half step below or above it, from the side where the line is.</summary>
    private static int Approach(int target, int from, Chord c)
    {
        int dir = from > target ? 1 : -1;
        var tones = c.Tones.Select(x => (c.Root + x) % 12).ToHashSet();
        // The whole step is taken only if it is a tone of the chord still sounding. From 43 to a c
        // at 48 over G7, 46 is none, so 47 is played. The 120 keeps the remainder from going
        // negative.
        return tones.Contains((target + dir * 2 + 120) % 12) ? target + dir * 2 : target + dir;
    }

    /// <summary>Seconds from beats: swing inside the beat and a breath over every four bars.</summary>
    private Func<double, double> Clock()
    {
        int per = 48;
        // Sixteen beats more than the piece, so notes that reach past its end still get a time.
        int n = (int)Math.Ceiling(total * per) + per * 16;
        var at = new double[n + 1];
        for (int i = 0; i < n; i++)
        {
            double phrase = i / (double)per / (beats * 4);
            phrase -= Math.Floor(phrase);
            // Adds up seconds in steps of a 48th of a beat. The mean of half a sine wave is
            // 0.6366, so taking it away keeps the mean tempo as given: slower at the ends of a
            // phrase and quicker in its middle.
            at[i + 1] = at[i] + 60 / (tempo * (1 + drift * (Math.Sin(Math.PI * phrase) - 0.6366))) / per;
        }

        return b =>
        {
            double whole = Math.Floor(b), f = b - whole; // swung eighths
            // With a swing of 0.6 the middle of the beat moves from 0.5 to 0.6, and what lies
            // around it is stretched or squeezed evenly: 0.25 becomes 0.3 and 0.75 becomes 0.8.
            f = f < 0.5 ? f * 2 * swing : swing + (f - 0.5) * 2 * (1 - swing);
            // Ends one short of the last place, because the line below also reads the next one.
            double x = Math.Clamp((whole + f) * per, 0, n - 1);
            int i = (int)x;
            return at[i] + (at[i + 1] - at[i]) * (x - i);
        };
    }

    public record Stem(string Name, Clip Audio);

    public Clip Render(List<Stem>? stems = null, Action<string>? log = null)
    {
        var clock = Clock();
        // A loop ends exactly on its last beat; otherwise the ending leaves time to die away.
        int frames = (int)(clock(total) * Clip.Rate) + (loop ? 0 : (int)(ending * Clip.Rate));
        var mix = new Clip(frames);
        var send = new Clip(frames);
        var buses = new Clip[tracks.Count];
        Parallel.For(0, tracks.Count, ti =>
        {
            var t = tracks[ti];
            var bus = new Clip(frames);
            // Each track has its own chance, made from the seed and its place in the score, so the
            // result does not depend on which thread is quicker.
            var rng = new Rng((ulong)(seed * 131 + ti * 17 + 3));
            var notes = new List<Note>();
            double wander = 0;
            foreach (var (beat, len, pitch, vel, delay) in Resolve(t).OrderBy(x => x.beat))
            {
                wander = wander * 0.8 + rng.Gauss() * 0.4; // people stray a little and come back, they do not jump about
                // Only the start strays and waits for the strum; the end follows the clock, so the
                // next line has to guard against notes that become too short or negative.
                double a = clock(beat) + t.Late + t.Loose * (wander + 0.5 * rng.Gauss()) + delay, b = clock(beat + len) + t.Late;
                double v = Math.Clamp(vel * (1 + t.Touch * 1.5 * rng.Gauss()), 0.05, 1);
                notes.Add(new(a, Math.Max(0.04, b - a), pitch, v, (int)(rng.Next() * 100000)));
            }

            if (t.Play.Phrased)
            {
                var groups = new List<List<Note>>();
                foreach (var n in notes)
                {
                    // Notes less than 0.06 seconds apart belong to one phrase, which the
                    // instrument gets as a whole.
                    if (groups.Count == 0 || n.Start - (groups[^1][^1].Start + groups[^1][^1].Length) >= 0.06)
                    {
                        groups.Add([n]);
                        continue;
                    }

                    var prev = groups[^1][^1];
                    if (n.Start - groups[^1][0].Start > 4.5 && prev.Length > 0.9) // nobody blows for ever: a breath after a long note
                    {
                        groups[^1][^1] = prev with
                        {
                            Length = prev.Length - 0.2
                        };

                        groups.Add([n]);
                    }
                    else
                        groups[^1].Add(n);
                }

                foreach (var g in groups)
                    bus.Add(t.Play.Phrase(g), (int)(g[0].Start * Clip.Rate), 1, 1, loop);
            }
            else
                for (int i = 0; i < notes.Count; i += 32)
                {
                    // Up to 32 notes are rendered at a time, but added one after the other: no two
                    // threads write to the bus, and the sum is formed in a fixed order.
                    var part = new Clip[Math.Min(32, notes.Count - i)];
                    Parallel.For(0, part.Length, k => part[k] = t.Play.Render(notes[i + k]));
                    for (int k = 0; k < part.Length; k++)
                        bus.Add(part[k], (int)(notes[i + k].Start * Clip.Rate), 1, 1, loop);
                }

            t.Play.Post(bus, loop);
            // The filters remember earlier samples, so they are made inside the function and not
            // shared between tracks.
            Dsp.Run(bus, loop, () =>
            {
                var h = new Biquad().High(t.LowCut);
                var l = new Biquad().Low(t.HighCut);
                return x =>
                l.Run(h.Run(x));
            });
            buses[ti] = bus;
        });

        for (int i = 0; i < tracks.Count; i++)
        {
            var t = tracks[i];
            // Measured loudness is taken away first, so a track with vol -6 that measures -20 gets
            // -6 - 26 + 20 = -12 decibels.
            double g = Dsp.Db(t.Vol - 26 - Master.Loudness(buses[i], false, -45)); // vol is what is heard, whatever the instrument
            if (g > 1e3)
                continue; // a silent track
            var (l, r) = Dsp.Pan(t.PanTo);
            mix.Add(buses[i], 0, g * l, g * r, false);
            // The room hears the track after its volume and place are set, so turning a track down
            // turns its echo down as well.
            send.Add(buses[i], 0, g * l * t.Room, g * r * t.Room, false);
            if (stems != null)
            {
                // A stem has volume and place but neither echo nor mastering, and a silent track
                // leaves none.
                var s = new Clip(frames);
                s.Add(buses[i], 0, g * l, g * r, false);
                stems.Add(new(t.Name, s));
            }
        }

        if (room != null)
        {
            Reverb.Apply(send, mix, loop, room.Num("time", 1.8), room.Num("damp", 0.5), room.Num("size", 1), room.Num("pre", 15));
            // Has to come after the four settings are read, or they would be reported as unknown.
            room.Done();
        }

        Dsp.Run(mix, loop, () =>
        {
            var h = new Biquad().High(32);
            var s = new Biquad().Shelf(9000, -1.5, true);
            return x =>
            s.Run(h.Run(x));
        });
        // Glue has a fixed threshold and the saturation depends on level too, so the mix is
        // brought to a known loudness first. Finish sets the final one.
        mix.Scale(Dsp.Db(-16 - Master.Loudness(mix)));
        Master.Glue(mix, loop, -20, glue);
        Master.Saturate(mix, drive);
        Master.Finish(mix, level, -1.5, loop);
        return mix;
    }

    public bool Loop => loop;
    public float Quality => (float)quality;
    /// <summary>For checking: what each track plays.</summary>
    public IEnumerable<string> Dump()
    {
        // The times shown are without the random straying that Render adds.
        var clock = Clock();
        foreach (var t in tracks)
            foreach (var (b, l, p, v, d) in Resolve(t))
                yield return FormattableString.Invariant($"{t.Name}\t{b:0.###}\t{l:0.###}\t{p}\t{v:0.##}\t{clock(b) + d:0.####}\t{clock(b + l):0.####}");
    }
}
