/*
 * Stores and returns each player's JSON documents, one row per player and key. Reads, single or
 * several, go through Find, which also handles the board and stock keys: it tells the device what
 * it has seen and adds waiting items to the stock. Writes go through Save, which settles those two
 * keys before it stores the bytes. What a load told the device matters at the next save, where
 * Board and Stock compare it with the database.
 */
using System.Runtime.InteropServices;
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

    private static readonly byte[] None = "null"u8.ToArray();

    public static void Map(Endpoints endpoints)
    {
        endpoints.Get("/game/load-data/{key}", call => Load(call, call["key"]));
        endpoints.Get("/game/load-multiple-data", LoadSeveral);
        endpoints.Post<JsonElement>("/game/save-data/{key}", (call, document) => Save(call, call["key"], document));
        endpoints.Post<SaveMultipleDataRequest>("/game/save-multiple-data", (call, body) =>
        {
            Refuse.Unless(body.data != null, "The documents are missing.");
            SaveSeveral(call, body.data!);
        });
    }

    /// <summary>A document as it was saved, "null" when there is none.</summary>
    public static byte[] Load(Call call, string key) => Find(call, key) ?? None;

    private static byte[]? Find(Call call, string key)
    {
        // Null means that no row exists; Load turns that into "null", while LoadSeveral leaves the
        // key out.
        byte[]? document = call.Data.Value<byte[]>($"SELECT document FROM documents WHERE player = {call.Player} AND key = {key}");
        if (key == Board.Key)
            Board.Loaded(call);
        return key == Stock.Key ? Stock.WithArrivals(call, document) : document;
    }

    private static byte[] LoadSeveral(Call call)
    {
        string[] keys = call["keys"].Split(',', StringSplitOptions.RemoveEmptyEntries);
        Refuse.Unless(keys.Length <= call.Settings.MostDocuments, "These are too many keys.");
        using var answer = new MemoryStream();
        using (var json = new Utf8JsonWriter(answer))
        {
            json.WriteStartObject();
            json.WriteStartObject("Datas");
            // A key asked for twice would otherwise appear twice in the object.
            foreach (string key in keys.Distinct())
            {
                if (Find(call, key) is not { } document)
                    continue;
                json.WritePropertyName(key);
                // The bytes come from JSON already parsed or serialized here, so they go in
                // unchanged.
                json.WriteRawValue(document, skipInputValidation: true);
            }

            json.WriteEndObject();
            json.WriteEndObject();
        }

        return answer.ToArray();
    }

    public static void SaveSeveral(Call call, Dictionary<string, object?> documents)
    {
        // Anything but a JsonElement, null included, is saved as "null".
        foreach ((string key, object? document) in documents)
            Save(call, key, document as JsonElement?);
    }

    private static void Save(Call call, string key, JsonElement? json)
    {
        Refuse.Text(key);
        byte[] document = json is { } value ? JsonMarshal.GetRawUtf8Value(value).ToArray() : None;
        if (document.Length > call.Settings.LongestDocument)
            throw new Refusal(StatusCodes.Status413PayloadTooLarge, "The document is too long.");
        // Removes only arrivals up to the last id the device saw: after seeing 7, number 8 keeps
        // waiting.
        if (key == Stock.Key)
            Stock.Saved(call);
        if (key == Board.Key)
        {
            // Throws when another device has saved since, so the stored board stays.
            Board.Saved(call);
            SpentTickets.Settle(call, SpentTickets.GeneratorCharge);
        }

        if (call.Data.Execute($"UPDATE documents SET document = {document} WHERE player = {call.Player} AND key = {key}") > 0)
            return;
        // Only a new key counts against the limit, so a player with the full number can still
        // overwrite.
        int count = call.Data.Value<int>($"SELECT count(*) FROM documents WHERE player = {call.Player}");
        Refuse.Unless(count < call.Settings.MostDocuments, "These are too many documents.");
        call.Data.Execute($"INSERT INTO documents VALUES ({call.Player}, {key}, {document})");
    }
}
