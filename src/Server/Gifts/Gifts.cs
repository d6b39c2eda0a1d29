using System.Text.Json;
using Solvira.ApiTypes.Gift;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>The gifts on offer, those that the player has sent, and the pictures and videos that came of them.</summary>
internal static class Gifts
{
    /// <summary>Says that nobody is there to make a picture. Nothing is charged and nothing counts.</summary>
    private const string Unavailable = "orven-server-error";

    private static readonly Lazy<List<GiftItemDetail>> Catalogue = new(static () => [.. GiftListing.LoadAll()]);

    public static void Map(Endpoints endpoints)
    {
        endpoints.Get("/gift/gift-list", _ => new GiftListResponse { gifts = Catalogue.Value });
        endpoints.Post<SendGiftRequest, SendGiftResponse>("/gift/send-gift-image", (_, _) => new() { status = Unavailable });
        endpoints.Post<SendGiftRequest, SendGiftResponse>("/gift/send-gift-image-batch", (_, _) => new() { status = Unavailable });
        endpoints.Post<SendGiftVideoRequest, SendGiftVideoResponse>("/gift/video-conversion", (_, _) => new() { status = Unavailable });
        endpoints.Post<SendGiftVideoLetterRequest, SendGiftVideoLetterResponse>(
            "/gift/send-gift-video-letter", (_, _) => new() { status = Unavailable });
        endpoints.Get("/gift/pending-job", PendingJob);
        endpoints.Get("/gift/batch-pending", PendingBatch);

        endpoints.Get("/gift/daily-gift-count", call => new DailyGiftCountResponse { count = Count(call, call.Time("since")) });
        endpoints.Get("/gift/gift-count/{story}", CountSinceStory);
        endpoints.Get("/gift/my-gift-count/{gift}", call => CountOf(call, call["gift"]));
        endpoints.Get("/gift/my-gift-counts", CountSeveral);

        endpoints.Get("/gift/history", call => History(call, null));
        endpoints.Get("/gift/history/{character}", call => History(call, call["character"]));
        endpoints.Delete("/gift/delete-item/{id}", call => call.Data.Execute(
            $"UPDATE gifts SET deleted = 1, files = NULL WHERE player = {call.Player} AND id = {call["id"]}"));
        endpoints.Post("/gift/favorite-memory/{id}", call => SetFavorite(call, true));
        endpoints.Delete("/gift/favorite-memory/{id}", call => SetFavorite(call, false));
    }

    private static PendingJobResponse PendingJob(Call call) => call.Data.First(
        $"SELECT id, url_prefix FROM gifts WHERE player = {call.Player} AND finished IS NULL AND batch = 0",
        row => new PendingJobResponse { job_id = row.Text(0), progress_server_url = row.Text(1) }) ?? new();

    private static BatchPendingResponse PendingBatch(Call call) => new()
    {
        jobs = call.Data.List(
            $"SELECT id, character, gift, sent FROM gifts WHERE player = {call.Player} AND finished IS NULL AND batch = 1",
            row => new BatchPendingEntry
            {
                job_id = row.Text(0),
                character_id = row.Text(1),
                gift_id = row.Text(2),
                submitted_at = Wire.Time(row.Time(3)),
            }),
    };

    private static int Count(Call call, DateTimeOffset since) =>
        call.Data.Value<int>($"SELECT count(*) FROM gifts WHERE player = {call.Player} AND sent > {since}");

    private static GiftCountSinceStoryResponse CountSinceStory(Call call) => new()
    {
        count = Progress.CompletedAt(call, call["story"], call.Number("round")) is { } completed ? Count(call, completed) : 0,
    };

    private static MyGiftCountResponse CountOf(Call call, string gift) => new()
    {
        gift_id = gift,
        count = call.Data.Value<int>($"SELECT count(*) FROM gifts WHERE player = {call.Player} AND gift = {gift}"),
    };

    private static List<MyGiftCountResponse> CountSeveral(Call call) =>
        [.. call["gift_ids"].Split(',', StringSplitOptions.RemoveEmptyEntries).Select(gift => CountOf(call, gift))];

    private static GiftHistoryResponse History(Call call, string? character)
    {
        int size = call.Settings.GiftPage;
        int first = Math.Max(0, call.Number("page") - 1) * size;
        return new()
        {
            history = call.Data.List($"""
                SELECT id, gift, finished, url_prefix, favorite, files FROM gifts
                WHERE player = {call.Player} AND character = coalesce({character}, character) AND finished IS NOT NULL AND deleted = 0
                ORDER BY finished DESC, id LIMIT {size} OFFSET {first}
                """, row => new GiftHistoryEntry
            {
                job_id = row.Text(0),
                gift_id = row.Text(1),
                timestamp = Wire.Time(row.Time(2)),
                url_prefix = row.Text(3),
                favorite = row.Flag(4),
                file_list = JsonSerializer.Deserialize<List<string>>(row.Text(5) ?? "[]"),
            }),
        };
    }

    private static void SetFavorite(Call call, bool favorite) =>
        call.Data.Execute($"UPDATE gifts SET favorite = {favorite} WHERE player = {call.Player} AND id = {call["id"]}");
}
