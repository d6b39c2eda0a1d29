using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.Extensions.FileProviders;
using Solvira.ApiTypes.Gift;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>The pictures and films that came of the player's gifts.</summary>
internal static class Memories
{
    /// <summary>Where their files are found, without a session: viewers and players of films only know addresses.</summary>
    public const string Path = "/gift/files";

    public static void Map(Endpoints endpoints, string folder)
    {
        endpoints.Get("/gift/history", call => History(call, null));
        endpoints.Get("/gift/history/{character}", call => History(call, call["character"]));
        endpoints.Delete("/gift/delete-item/{id}", call => Delete(call, folder));
        endpoints.Post("/gift/favorite-memory/{id}", call => SetFavorite(call, true));
        endpoints.Delete("/gift/favorite-memory/{id}", call => SetFavorite(call, false));
    }

    /// <summary>Delivers the files, with ranges, so that films can be wound on.</summary>
    public static void Deliver(WebApplication web, string folder) => web.UseStaticFiles(new StaticFileOptions
    {
        RequestPath = Path,
        FileProvider = new PhysicalFileProvider(Directory.CreateDirectory(System.IO.Path.GetFullPath(folder)).FullName),
    });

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
                url_prefix = $"{call.Address}{Path}/{row.Text(0)}",
                favorite = row.Flag(3),
                file_list = JsonSerializer.Deserialize<List<string>>(row.GetString(4)),
            }),
        };
    }

    private static void Delete(Call call, string folder)
    {
        if (call.Data.Execute($"DELETE FROM memories WHERE player = {call.Player} AND id = {call["id"]}") > 0)
            Directory.Delete(System.IO.Path.Combine(folder, call["id"]), true);
    }

    private static void SetFavorite(Call call, bool favorite) =>
        call.Data.Execute($"UPDATE memories SET favorite = {favorite} WHERE player = {call.Player} AND id = {call["id"]}");
}
