using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.FileProviders;
using Solvira.ApiTypes.Gift;
using Solvira.Protocol;
using Solvira.Studio.Keepsakes;

namespace Solvira.Server;

/// <summary>
/// The pictures and films that came of the player's gifts. Whoever knows the address of a file may see it, for viewers have no
/// session: each address holds 128 random bits. The server's own address changes, so only what comes after it is kept.
/// </summary>
internal static class Memories
{
    private const string Root = "/gift/files";

    public static string FolderIn(string dataFolder) => Path.Combine(Path.GetFullPath(dataFolder), "memories");

    /// <summary>Delivers the files, with ranges, so that films can be wound on. Who asks for a width gets the small copy.</summary>
    public static void Deliver(WebApplication web, string folder)
    {
        var files = new PhysicalFileProvider(Directory.CreateDirectory(folder).FullName);
        web.Use((context, next) =>
        {
            if (context.Request.Query.ContainsKey("width") && context.Request.Path.StartsWithSegments(Root, out PathString file)
                && files.GetFileInfo(file + Keepsake.SmallEnding).Exists)
                context.Request.Path += Keepsake.SmallEnding;
            return next(context);
        });
        web.UseStaticFiles(new StaticFileOptions { RequestPath = Root, FileProvider = files });
    }

    public static void Map(Endpoints endpoints, string folder)
    {
        endpoints.Get("/gift/history", call => History(call, null));
        endpoints.Get("/gift/history/{character}", call => History(call, call["character"]));
        endpoints.Delete("/gift/delete-item/{id}", call => Delete(call, folder));
        endpoints.Post("/gift/favorite-memory/{id}", call => SetFavorite(call, true));
        endpoints.Delete("/gift/favorite-memory/{id}", call => SetFavorite(call, false));
    }

    public static void Add(Call call, string id, string character, string gift, Keepsake wish)
    {
        string files = JsonSerializer.Serialize(wish.Files);
        call.Data.Execute($"""
            INSERT INTO memories (id, player, character, gift, wish, files, made)
            VALUES ({id}, {call.Player}, {character}, {gift}, {JsonSerializer.Serialize(wish)}, {files}, {call.Now})
            """);
    }

    /// <summary>The player's own memory that an address leads to, or null.</summary>
    public static Memory? Find(Call call, string? address)
    {
        string path = address?.Split(Root + "/")[^1] ?? "";
        return call.Data.First(
            $"SELECT character, gift, wish, files FROM memories WHERE player = {call.Player} AND id = {path.Split('/')[0]}",
            row => new Memory(path, row.GetString(0), row.GetString(1), JsonSerializer.Deserialize<Keepsake>(row.GetString(2))!, Names(row.GetString(3))))
            is { } memory && memory.Files.Contains(path.Split('/')[^1]) ? memory : null;
    }

    /// <summary>Where the player finds a file or a folder.</summary>
    public static string AddressOf(Call call, string path) => $"{call.Address}{Root}/{path}";

    public static void DeleteFiles(string folder, string memory)
    {
        string files = Path.Combine(folder, memory);
        if (Directory.Exists(files))
            Directory.Delete(files, true);
    }

    /// <summary>Deletes the files of a player who is about to be forgotten.</summary>
    public static void DeleteAll(Call call, string folder) =>
        call.Data.List($"SELECT id FROM memories WHERE player = {call.Player}", row => row.GetString(0)).ForEach(memory => DeleteFiles(folder, memory));

    private static GiftHistoryResponse History(Call call, string? character)
    {
        int size = call.Settings.GiftPage;
        int first = Math.Max(0, call.Number("page") - 1) * size;
        return new()
        {
            history = call.Data.List($"""
                SELECT id, gift, made, favorite, files FROM memories
                WHERE player = {call.Player} AND character = coalesce({character}, character)
                ORDER BY made DESC, id LIMIT {size} OFFSET {first}
                """, row => new GiftHistoryEntry
            {
                job_id = row.Text(0),
                gift_id = row.Text(1),
                timestamp = Wire.Time(row.Time(2)),
                url_prefix = AddressOf(call, row.GetString(0)),
                favorite = row.Flag(3),
                file_list = Names(row.GetString(4)),
            }),
        };
    }

    private static List<string> Names(string json) => JsonSerializer.Deserialize<List<string>>(json)!;

    private static void Delete(Call call, string folder)
    {
        string memory = call["id"];
        if (call.Data.Execute($"DELETE FROM memories WHERE player = {call.Player} AND id = {memory}") == 0)
            return;
        call.Data.Execute($"UPDATE characters SET image_url = NULL WHERE player = {call.Player} AND image_url LIKE {memory + "/%"}");
        DeleteFiles(folder, memory);
    }

    private static void SetFavorite(Call call, bool favorite) =>
        call.Data.Execute($"UPDATE memories SET favorite = {favorite} WHERE player = {call.Player} AND id = {call["id"]}");

    /// <param name="Path">The folder and the file that was asked for.</param>
    public sealed record Memory(string Path, string Character, string Gift, Keepsake Wish, List<string> Files);
}
