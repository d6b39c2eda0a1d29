using System.Security.Cryptography;
using System.Text.Json;
using Solvira.ApiTypes.Gift;
using Solvira.Protocol;
using Solvira.Studio.Keepsakes;

namespace Solvira.Server;

/// <summary>The gifts on offer, those that the player has sent, and those that something is being made of.</summary>
internal static class Gifts
{
    /// <summary>Says that nobody is there to make a picture. Nothing is charged and nothing counts.</summary>
    private const string Unavailable = "orven-server-error";

    private const string Picture = "picture", Batch = "batch", Letter = "letter", Film = "film";

    private const int PicturesOfBatch = 3, MostBatches = 5;

    /// <summary>How often whoever follows a job hears of it.</summary>
    private static readonly TimeSpan Beat = TimeSpan.FromSeconds(.3);

    private static readonly Lazy<List<GiftItemDetail>> Catalogue = new(static () => [.. GiftListing.LoadAll()]);

    public static void Map(Endpoints endpoints, GiftJobs jobs)
    {
        endpoints.Get("/gift/gift-list", _ => new GiftListResponse { gifts = Catalogue.Value });
        endpoints.Post<SendGiftRequest, SendGiftResponse>("/gift/send-gift-image", (call, body) => Send(call, body, Picture, jobs));
        endpoints.Post<SendGiftRequest, SendGiftResponse>("/gift/send-gift-image-batch", (call, body) => Send(call, body, Batch, jobs));
        endpoints.Post<SendGiftVideoLetterRequest, SendGiftVideoLetterResponse>("/gift/send-gift-video-letter", (call, body) =>
        {
            SendGiftResponse answer = Send(call, new() { gift_id = body.gift_id, character_id = body.character_id }, Letter, jobs);
            return new() { status = answer.status, job_id = answer.job_id, progress_server_url = answer.progress_server_url };
        });
        endpoints.Post<SendGiftVideoRequest, SendGiftVideoResponse>("/gift/video-conversion", (_, _) => new() { status = Unavailable });
        endpoints.Get("/gift/pending-job", PendingJob);
        endpoints.Get("/gift/batch-pending", PendingBatch);
        endpoints.SocketAsStranger("/gift/progress/{job}", socket => Follow(socket, jobs, endpoints.End));

        endpoints.Get("/gift/daily-gift-count", call => new DailyGiftCountResponse { count = Count(call, call.Time("since")) });
        endpoints.Get("/gift/gift-count/{story}", CountSinceStory);
        endpoints.Get("/gift/my-gift-count/{gift}", call => CountOf(call, call["gift"]));
        endpoints.Get("/gift/my-gift-counts", CountSeveral);
    }

    private static SendGiftResponse Send(Call call, SendGiftRequest body, string kind, GiftJobs jobs)
    {
        GiftItemDetail? gift = Catalogue.Value.Find(gift => gift.gift_id == body.gift_id);
        Refuse.Unless(gift != null, "There is no such gift.");
        if (!call.Settings.Characters.Contains(body.character_id))
            return new() { status = "character-not-found" };
        if (!jobs.CanBegin)
            return new() { status = Unavailable };
        if (Pending(call, kind) >= (kind == Batch ? MostBatches : 1))
            return new() { status = "pending-job-exists" };
        if (gift!.diamond > 0 && Diamonds.Balance(call) < gift.diamond)
            return new() { status = "not-enough-diamonds" };
        if (!Balances.TryChange(call, -gift.coin))
            return new() { status = "not-enough-coins" };
        Diamonds.TryPay(call, gift.diamond);

        string job = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        Keepsake[] wishes = [.. Enumerable.Range(0, kind == Batch ? PicturesOfBatch : 1).Select(_ => GiftWishes.Imagine(call, body.character_id!, gift.gift_id!))];
        call.Data.Execute($"""
            INSERT INTO gifts (id, player, character, gift, kind, wishes, coin, diamond, sent)
            VALUES ({job}, {call.Player}, {body.character_id}, {gift.gift_id}, {kind}, {JsonSerializer.Serialize(wishes)}, {gift.coin}, {gift.diamond}, {call.Now})
            """);
        jobs.Begin();
        return new() { job_id = job, progress_server_url = kind == Batch ? null : AddressOf(call, job) };
    }

    /// <summary>Of the others only one at a time is made for a player.</summary>
    private static int Pending(Call call, string kind) => call.Data.Value<int>(
        $"SELECT count(*) FROM gifts WHERE player = {call.Player} AND ended IS NULL AND (kind = {Batch}) = {kind == Batch}");

    private static string AddressOf(Call call, string? job) => $"ws{call.Address["http".Length..]}/gift/progress/{job}";

    /// <summary>Says how far a job is until it has ended. By then the player has everything that came of it.</summary>
    private static async Task Follow(PlayerSocket socket, GiftJobs jobs, CancellationToken end)
    {
        string job = socket["job"];
        int told = -1;
        while (!end.IsCancellationRequested && await socket.Do(call => call.Data.Value<int>($"SELECT count(*) FROM gifts WHERE id = {job} AND ended IS NULL")) > 0)
        {
            int percent = jobs.Percent(job);
            if (percent != told)
                await socket.Say(JsonSerializer.Serialize(new JobProgressMessageBody { progress = percent }, Wire.Json));
            told = percent;
            await Task.Delay(Beat, CancellationToken.None);
        }
    }

    private static PendingJobResponse PendingJob(Call call) => call.Data.First(
        $"SELECT id FROM gifts WHERE player = {call.Player} AND ended IS NULL AND kind <> {Batch}",
        row => new PendingJobResponse { job_id = row.Text(0), progress_server_url = AddressOf(call, row.Text(0)) }) ?? new();

    private static BatchPendingResponse PendingBatch(Call call) => new()
    {
        jobs = call.Data.List(
            $"SELECT id, character, gift, sent FROM gifts WHERE player = {call.Player} AND ended IS NULL AND kind = {Batch}",
            row => new BatchPendingEntry
            {
                job_id = row.Text(0),
                character_id = row.Text(1),
                gift_id = row.Text(2),
                submitted_at = Wire.Time(row.Time(3)),
            }),
    };

    private static int Count(Call call, DateTimeOffset since) =>
        call.Data.Value<int>($"SELECT count(*) FROM gifts WHERE player = {call.Player} AND sent > {since} AND kind <> {Film}");

    private static GiftCountSinceStoryResponse CountSinceStory(Call call) => new()
    {
        count = Progress.CompletedAt(call, call["story"], call.Number("round")) is { } completed ? Count(call, completed) : 0,
    };

    private static MyGiftCountResponse CountOf(Call call, string gift) => new()
    {
        gift_id = gift,
        count = call.Data.Value<int>($"SELECT count(*) FROM gifts WHERE player = {call.Player} AND gift = {gift} AND kind <> {Film}"),
    };

    private static List<MyGiftCountResponse> CountSeveral(Call call) =>
        [.. call["gift_ids"].Split(',', StringSplitOptions.RemoveEmptyEntries).Select(gift => CountOf(call, gift))];
}
