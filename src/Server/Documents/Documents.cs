using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Solvira.ApiTypes.Game;

namespace Solvira.Server;

/// <summary>
/// JSON documents that parts of the game keep under their own keys. The server doesn't look into them, except for the
/// merge board's stock, which bought items join.
/// </summary>
internal static class Documents
{
    public static void Map(Endpoints endpoints)
    {
        endpoints.Get("/game/load-data/{key}", call => Encoding.UTF8.GetBytes(Load(call, call["key"])));
        endpoints.Get("/game/load-multiple-data", LoadSeveral);
        endpoints.Post<JsonElement>("/game/save-data/{key}", (call, document) => Save(call, call["key"], document.GetRawText()));
        endpoints.Post<SaveMultipleDataRequest>("/game/save-multiple-data", SaveSeveral);
    }

    /// <summary>The text of a document, "null" when there is none.</summary>
    public static string Load(Call call, string key)
    {
        string? document = call.Data.Value<string>($"SELECT document FROM documents WHERE player = {call.Player} AND key = {key}");
        return (key == Stock.Key ? Stock.WithArrivals(call, document) : document) ?? "null";
    }

    private static byte[] LoadSeveral(Call call)
    {
        string[] keys = call["keys"].Split(',', StringSplitOptions.RemoveEmptyEntries);
        Refuse.Unless(keys.Length <= call.Settings.MostDocuments, "These are too many keys.");
        IEnumerable<string> documents = keys.Distinct().Select(key => $"{JsonSerializer.Serialize(key)}:{Load(call, key)}");
        return Encoding.UTF8.GetBytes($"{{\"Datas\":{{{string.Join(',', documents)}}}}}");
    }

    private static void SaveSeveral(Call call, SaveMultipleDataRequest body)
    {
        Refuse.Unless(body.data != null, "The documents are missing.");
        foreach ((string key, object? document) in body.data!)
            Save(call, key, document is JsonElement json ? json.GetRawText() : "null");
    }

    private static void Save(Call call, string key, string document)
    {
        Refuse.Text(key);
        if (document.Length > call.Settings.LongestDocument)
            throw new Refusal(StatusCodes.Status413PayloadTooLarge, "The document is too long.");
        if (key == Stock.Key)
            Stock.Saved(call);
        if (call.Data.Execute($"UPDATE documents SET document = {document} WHERE player = {call.Player} AND key = {key}") > 0)
            return;
        int count = call.Data.Value<int>($"SELECT count(*) FROM documents WHERE player = {call.Player}");
        Refuse.Unless(count < call.Settings.MostDocuments, "These are too many documents.");
        call.Data.Execute($"INSERT INTO documents VALUES ({call.Player}, {key}, {document})");
    }
}
