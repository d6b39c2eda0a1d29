using System.Text.Json;
using System.Text.Json.Serialization;

namespace Solvira.Server;

/// <summary>Tables that people write: JSON with comments, from the folders content/server and content/store.</summary>
internal static class Content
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
        using Stream file = typeof(Content).Assembly.GetManifestResourceStream(name)!;
        return JsonSerializer.Deserialize<T>(file, Format)!;
    }
}
