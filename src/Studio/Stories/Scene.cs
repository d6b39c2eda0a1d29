using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using Solvira.Engine;

namespace Solvira.Studio.Stories;

/// <summary>One file of the story: its lines, the title of the group that it opens, and what is read in it.</summary>
/// <param name="Title">Empty when the scene is replayed together with the one before.</param>
/// <param name="Prayers">Texts by their ids.</param>
internal sealed record Scene(string Id, Texts Title, IReadOnlyList<SceneLine> Lines, IReadOnlyDictionary<string, Texts> Prayers)
{
    private static readonly JsonSerializerOptions Format = new()
    {
        PropertyNamingPolicy = new AssetNaming(),
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    /// <summary>The files of all scenes, in the order of the story.</summary>
    public static IEnumerable<string> FilesIn(string sources) =>
        Directory.EnumerateFiles(Path.Combine(sources, "story", "scenes"), "*.txt").Order(StringComparer.Ordinal);

    /// <summary>The scene as the game loads it, with its part of each table of texts.</summary>
    /// <param name="texts">How the names of these tables begin.</param>
    public byte[] Write(string texts) => JsonSerializer.SerializeToUtf8Bytes(new
    {
        StoryId = Id,
        Entries = Lines,
        Texts = new Dictionary<string, string>
        {
            [texts + "StoryDialogue"] = Table(Lines.Where(line => line.Texts.Count > 0).Select(line => (line.EntryId, line.Texts))),
            [texts + "StoryPrayer"] = Table(Prayers.Select(prayer => (prayer.Key, prayer.Value))),
        },
    }, Format);

    /// <summary>Texts as the files in content/text hold them.</summary>
    public static string Table(IEnumerable<(string Key, Texts Texts)> blocks)
    {
        var table = new StringBuilder();
        foreach (var (key, texts) in blocks)
        {
            table.Append(key).Append('\n');
            foreach (var (language, text) in texts)
                table.Append(language).Append("  ").Append(text.Replace("\n", "\\n")).Append('\n');
            table.Append('\n');
        }

        return table.ToString();
    }
}
