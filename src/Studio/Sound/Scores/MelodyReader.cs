/*
 * Turns written notes into events on the track, bar by bar. Read cuts each bar into words, sends
 * those that open a bracket to Change and the others to Add, and moves the beat on by what they
 * return. Length, force and an open tie live in fields, so they carry over from word to word and
 * across bar lines.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Solvira.Studio.Sound.Scores;

/// <summary>
/// Reads written notes: <c>f5e</c> is a key and its length, which stays until it changes; "." is half as long again,
/// "~" ties to the next note, "'" and "," are stronger and softer, <c>r</c> is a rest and <c>(.5>.7)</c> grows louder.
/// </summary>
internal sealed partial class MelodyReader(SoundLine line, Track track, Section section, double beatsInBar)
{
    private double _from = section.Force, _to = section.Force, _changesAt = section.Start, _length = 1;
    /// <summary>
    /// Place in track.Events of the note that waits for its tie, or -1 for none.
    /// </summary>
    private int _tied = -1;

    public void Read(string notes, int bars)
    {
        string[] all = Score.Bars(notes);
        if (all.Length != bars)
            throw line.Error($"There are {all.Length} bars where the section has {bars}.");
        double end = section.Start + bars * beatsInBar;
        for (int bar = 0; bar < bars; bar++)
        {
            double start = section.Start + bar * beatsInBar, beat = start;
            foreach (string word in Word().Matches(all[bar]).Select(match => match.Value))
                beat += word[0] == '(' ? Change(word, beat) : Add(word, beat, start, end);
            if (Math.Abs(beat - start - beatsInBar) > .01)
                throw line.Error($"Bar {bar + 1} has {beat - start:0.##} beats instead of {beatsInBar}.");
        }
    }

    private double Change(string force, double beat)
    {
        double[] ends = [.. force.Trim('(', ')').Split('>').Select(number => double.Parse(number, CultureInfo.InvariantCulture))];
        (_from, _to, _changesAt) = (ends[0], ends[^1], beat);
        // A change of force takes no time in the bar.
        return 0;
    }

    /// <summary>Adds a note and tells how many beats it takes.</summary>
    private double Add(string word, double beat, double bar, double end)
    {
        Match match = Note().Match(word);
        if (!match.Success)
            throw line.Error($"\"{word}\" is no note.");
        // Only the letter is kept for later notes, not the dot: after "f5q." a plain "g5" lasts 1
        // beat, not 1.5.
        _length = match.Groups["length"].Value switch { "w" => 4, "h" => 2, "q" => 1, "e" => .5, "s" => .25, _ => _length };
        double length = _length * (match.Groups["dot"].Length > 0 ? 1.5 : 1);
        string key = match.Groups["key"].Value;
        if (key == "r")
            return length;

        int pitch = Keys.Read(key, line);
        bool isTied = match.Groups["tie"].Length > 0;
        if (_tied >= 0 && track.Events[_tied].Key == pitch)
        {
            // The held note grows instead of being struck again, so it keeps its first force.
            // Another "~" leaves it open for the next note.
            track.Events[_tied] = track.Events[_tied] with { Length = track.Events[_tied].Length + length };
            _tied = isTied ? _tied : -1;
            return length;
        }

        // The force moves evenly from the change to the end of the section: with "(.5>.7)" at beat
        // 0 of 8, a note at beat 4 has share .5 and starts from .6, before accent, signs and pitch
        // are added.
        double share = end > _changesAt ? (beat - _changesAt) / (end - _changesAt) : 0;
        double accent = beat == bar ? .03 : (beat - bar) % 1 == 0 ? 0 : -.03;
        double force = double.Lerp(_from, _to, share) + accent + .09 * match.Groups["strong"].Length - .12 * match.Groups["soft"].Length + .005 * (pitch - 72);
        track.Events.Add(new(beat, length, force, pitch));
        _tied = isTied ? track.Events.Count - 1 : -1;
        return length;
    }

    [GeneratedRegex(@"\S+")]
    private static partial Regex Word();

    [GeneratedRegex("^(?<key>[a-g][#b]?[0-9]|r)(?<length>[whqes]?)(?<dot>\\.?)(?<strong>'*)(?<soft>,*)(?<tie>~?)$")]
    private static partial Regex Note();
}
