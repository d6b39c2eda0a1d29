using System.Text.Json;
using System.Text.Json.Serialization;

namespace Solvira.Protocol;

/// <summary>A file of content/store, which both sides read: the game to show it, the server to charge it.</summary>
internal static class ListingFile
{
    private static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter() },
    };

    public static T Load<T>(string name)
    {
        using Stream file = typeof(ListingFile).Assembly.GetManifestResourceStream(name)!;
        return JsonSerializer.Deserialize<T>(file, Format)!;
    }
}
