using System.Globalization;
using Solvira.Studio.Painting;
using Solvira.Studio.Places.Props;

namespace Solvira.Studio.Places;

/// <summary>One prop of a place: from which to which level of rebuilding it stands there, and its settings.</summary>
internal sealed record PlacedProp(int From, int To, string Name, Settings Settings);

/// <summary>A place: a room or a piece of country, with its props from the back to the front.</summary>
internal sealed record Place(string Name, Settings Settings, IReadOnlyList<PlacedProp> Props)
{
    public bool IsOpen => Settings.Word("under", "roof") == "sky";
}

/// <summary>What a recipe says about one thing: <c>name=value</c>, in metres where it is a length.</summary>
internal sealed class Settings(IReadOnlyDictionary<string, string> values)
{
    public float Number(string name, float otherwise = 0) =>
        values.TryGetValue(name, out string? text) ? float.Parse(text, CultureInfo.InvariantCulture) : otherwise;

    public string Word(string name, string otherwise = "") => values.GetValueOrDefault(name, otherwise);

    public SKColor Color(string name, string otherwise) => Colors.Of(Word(name, otherwise));

    public bool Has(string name) => values.ContainsKey(name);

    public static Settings Read(IEnumerable<string> words) =>
        new(words.Select(word => word.Split('=', 2)).ToDictionary(pair => pair[0], pair => pair.Length > 1 ? pair[1] : ""));
}

/// <summary>Reads places and paints them.</summary>
internal sealed class PlacePainter(ThingPainter things, IReadOnlyDictionary<string, Sketch> drawings)
{
    /// <summary>Reads a place: a line of settings, then one prop a line, "levels prop name=value ...".</summary>
    public static Place Read(string file)
    {
        Settings settings = new(new Dictionary<string, string>());
        List<PlacedProp> props = [];
        int number = 0;
        foreach (string raw in File.ReadLines(file))
        {
            number++;
            string[] words = raw.Split("//")[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            if (words[0] == "place")
            {
                settings = Settings.Read(words.Skip(1));
                continue;
            }

            var (from, to) = Levels(words[0]);
            if (!PropShelf.All.ContainsKey(words[1]))
                throw new FormatException($"{Path.GetFileName(file)}({number}): nothing is called \"{words[1]}\".");
            props.Add(new(from, to, words[1], Settings.Read(words.Skip(2))));
        }

        return new(Path.GetFileNameWithoutExtension(file), settings, props);
    }

    public SKBitmap Paint(Place place, Hour hour, int level, string skin, int width)
    {
        Light light = place.IsOpen ? hour.Outdoors : hour.Indoors;
        using var stage = new Stage(new(width, place.Settings.Number("horizon", 900)), hour, level) { Things = things, Drawings = drawings, SunWay = light.SunWay };
        foreach (PlacedProp prop in place.Props)
        {
            if (level >= prop.From && level <= prop.To && prop.Settings.Word("skin", skin) == skin)
                PropShelf.All[prop.Name](stage, prop.Settings);
        }

        using SKBitmap lit = Darkroom.Develop(stage, light);
        return Brushwork.Over(lit);
    }

    /// <summary>"2" is only then, "2+" from then on, "1-2" both, "*" always.</summary>
    private static (int From, int To) Levels(string text) => text switch
    {
        "*" => (1, 9),
        [var only] => (only - '0', only - '0'),
        [var from, '+'] => (from - '0', 9),
        [var from, '-', var to] => (from - '0', to - '0'),
        _ => throw new FormatException($"\"{text}\" names no levels."),
    };
}
