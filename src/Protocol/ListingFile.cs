using System.Text.Json;
using System.Text.Json.Serialization;

namespace Solvira.Protocol;

/// <summary>Tables that people write in JSON, with comments. Those of content/store are read by both sides: the game shows them, the server charges them.</summary>
public static class ListingFile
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
        using Stream file = typeof(ListingFile).Assembly.GetManifestResourceStream(name)!;
        return Read<T>(file);
    }

    public static T Read<T>(Stream file) => JsonSerializer.Deserialize<T>(file, Format)!;
}
