using System.Globalization;
using System.Text.RegularExpressions;

namespace Solvira.Studio.Sound.Scores;

/// <summary>
/// Reads a grid over the bar, <c>(.5>.7) @(.8) 1.u..u..</c>: a sign plays, "-" holds on, "." rests. Chords: 1 to 6 are
/// voices from below, x all, u all but the lowest. Bass: r root, 3 5 7 8 tones of the chord, a leads to the next root.
/// Drums: 1 to 9 tell the force.
/// </summary>
internal sealed partial class GridReader(SoundLine line, Track track, Section section, double beatsInBar)
{
    public void Read(string notes, int bars)
    {
        Match head = Head().Match(notes);
        if (!head.Success)
            throw line.Error("A grid begins with \"@\".");
        double from = Number("from", section.Force), to = Number("to", from), gain = Number("gain", 1);
        string[] grids = [.. notes[head.Length..].Split('|').Select(grid => grid.Replace(" ", "")).Where(grid => grid.Length > 0)];
        for (int bar = 0; bar < bars; bar++)
        {
            string grid = grids[bar % grids.Length];
            for (int i = 0; i < grid.Length; i++)
            {
                if (grid[i] is not ('.' or '-'))
                    Add(grid, i, section.Start + bar * beatsInBar, double.Lerp(from, to, (bar + i / (double)grid.Length) / bars), gain);
            }
        }

        double Number(string name, double otherwise) => head.Groups[name].Success ? double.Parse(head.Groups[name].Value, CultureInfo.InvariantCulture) : otherwise;
    }

    private void Add(string grid, int place, double bar, double force, double gain)
    {
        double step = beatsInBar / grid.Length, beat = bar + place * step;
        int steps = 1;
        while (place + steps < grid.Length && grid[place + steps] == '-')
            steps++;
        if (track.IsDrum)
        {
            if (!char.IsAsciiDigit(grid[place]))
                throw line.Error($"\"{grid[place]}\" is no stroke.");
            track.Events.Add(new(beat, steps * step, (grid[place] - '0') / 9.0 * (.55 + force * .65) * gain, 0, grid[place]));
            return;
        }

        double accent = beat % beatsInBar == 0 ? .05 : beat % 1 == 0 ? .01 : -.03;
        track.Events.Add(new(beat, steps * step, (force + accent) * gain, 0, grid[place]));
    }

    [GeneratedRegex(@"^\s*(?:\((?<from>[\d.]+)(?:>(?<to>[\d.]+))?\))?\s*@(?:\((?<gain>[\d.]+)\))?")]
    private static partial Regex Head();
}
