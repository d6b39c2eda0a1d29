using System.Text.Json;
using System.Text.Json.Serialization;

namespace Solvira.Server;

/// <summary>Tables that people write: JSON with comments, or lines of cells.</summary>
internal static class Tables
{
    private static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        // A misspelt name would quietly keep its default.
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter() },
    };

    public static T Load<T>(string name)
    {
        using Stream file = Open(name);
        return Read<T>(file);
    }

    public static T Read<T>(Stream file) => JsonSerializer.Deserialize<T>(file, Format)!;

    /// <summary>The cells of each line, without those that name the columns.</summary>
    public static IEnumerable<string[]> Lines(string name)
    {
        using var reader = new StreamReader(Open(name));
        reader.ReadLine();
        while (reader.ReadLine() is { } line)
            yield return line.Split(',');
    }

    private static Stream Open(string name) => typeof(Tables).Assembly.GetManifestResourceStream(name)!;
}
