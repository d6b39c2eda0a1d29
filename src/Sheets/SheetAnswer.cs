using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Solvira.Sheets;

/// <summary>What the web service answers, and what the file of a sheet holds.</summary>
/// <param name="JsonObject">The sheets of a document by their names. Each has its columns, in order, with their cells.</param>
/// <param name="IsUpdate">Whether a written row took the place of one with the same key.</param>
/// <param name="Error">Why the service refused.</param>
public sealed record SheetAnswer(
    IReadOnlyDictionary<string, OrderedDictionary<string, string?[]>>? JsonObject = null, bool IsUpdate = false, SheetAnswer.Refusal? Error = null)
{
    private static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    public static SheetAnswer Parse(string json) =>
        JsonSerializer.Deserialize<SheetAnswer>(json, Format) ?? throw new JsonException("There is nothing in it.");

    public string Write() => JsonSerializer.Serialize(this, Format);

    /// <summary>The service also repeats the whole request, with the password. That is left unread.</summary>
    public sealed record Refusal(string? Message, string? EType);
}
