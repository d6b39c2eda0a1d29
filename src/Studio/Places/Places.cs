
/*
 * Reads a recipe file that may hold several places, and paints one of them for an hour, a level
 * and a list of items. Read gathers the places with their props; Paint sets up a Stage, runs the
 * props that stand at that level in recipe order, and develops the result in the indoor or the
 * open light. Words carries a line's name=value pairs from the one to the other.
 */
namespace Solvira.Studio.Places;

/// Parameters of one recipe word.
public record Words(Dictionary<string, string> Has)
{
    public float N(string k, float d = 0) => Has.TryGetValue(k, out var v) ? float.Parse(v) : d;
    public string S(string k, string d = "") => Has.GetValueOrDefault(k, d);
    public SKColor? Col(string k) => Has.TryGetValue(k, out var v) ? Palette.Of(v) : null;
    public SKColor Col(string k, string d) => Col(k) ?? Palette.Of(d);
    public static Dictionary<string, string> Read(IEnumerable<string> pairs) =>
        pairs.Select(p => p.Split('=')).ToDictionary(p => p[0], p => p[1]);
}

public record Place(string Name, bool Room, float Horizon, List<(int From, int To, string Prop, Words W)> Props);

/// Reads place recipes and paints them for an hour of the day and a level of rebuilding.
public static class Places
{
    public static List<Place> Read(string file)
    {
        var all = new List<Place>();
        foreach (var raw in File.ReadLines(file))
        {
            var w = raw.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (w.Length == 0 || w[0][0] == '#')
                continue;
            if (w[0] == "place")
            {
                all.Add(new(w[1], w[2] == "room", new Words(Words.Read(w.Skip(3))).N("horizon", 900), []));
                continue;
            }

            // A prop joins the place read last, so a place line has to come before it.
            if (!Room.Props.ContainsKey(w[1]) && !Country.Props.ContainsKey(w[1]))
                throw new FormatException($"unknown prop '{w[1]}' in place {all[^1].Name}");
            // The first character gives the lower level and the last the upper, so levels are
            // single digits: "1-2" becomes 1 to 2, and "2+" becomes 2 to 9.
            int from = w[0] == "*" ? 1 : w[0][0] - '0', to = w[0] == "*" || w[0].EndsWith('+') ? 9 : w[0][^1] - '0';       // 2  2+  1-2  *
            all[^1].Props.Add((from, to, w[1], new(Words.Read(w.Skip(2)))));
        }

        return all;
    }

    public static SKBitmap Paint(Place p, Time time, int level, IReadOnlyList<Item> items)
    {
        var s = Stage.New(horizon: p.Horizon);
        s.Hour = time;
        s.Level = level;
        s.Items = items;
        foreach (var (from, to, prop, w) in p.Props)
            if (level >= from && level <= to)
                (Room.Props.GetValueOrDefault(prop) ?? Country.Props[prop])(s, w);
        return Gouache.Paint(s.Develop(p.Room ? time.Inside : time.Open));
    }
}
