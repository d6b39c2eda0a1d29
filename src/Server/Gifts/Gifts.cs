/*
 * Takes orders for gifts, letters and films and answers what became of them. Send, SendLetter and
 * Convert each work out the wishes and pass them to Begin, which checks, charges and stores a row
 * in the gifts table; while its ended is NULL, that row is the job. GiftJobs picks the row up, has
 * it painted and sets ended, calling Enjoy on success or paying the price back on failure. Follow,
 * the pending lists and the counts only read the table, so they hold no state of their own.
 */
using System.Security.Cryptography;
using System.Text.Json;
using Solvira.ApiTypes.Gift;
using Solvira.Protocol;
using Solvira.Studio.Keepsakes;

namespace Solvira.Server;

/// <summary>The gifts on offer, those that the player has sent, and those of which something is being made.</summary>
internal static class Gifts
{
    /// <summary>What can be made. A film is made from a picture, and is no gift.</summary>
    private const string Picture = "picture", Batch = "batch", Letter = "letter", Film = "film";

    /// <summary>
    /// With these a player can have five batches, so fifteen pictures, unfinished at once, beside
    /// one job of another kind.
    /// </summary>
    private const int PicturesOfBatch = 3, MostBatches = 5;

    /// <summary>How often whoever follows a job hears of it.</summary>
    private static readonly TimeSpan Beat = TimeSpan.FromSeconds(.3);

    /// <summary>
    /// Loaded at first use and then kept until the server ends. The listings are shared by all
    /// requests, so nobody may change one; Convert makes its own instead.
    /// </summary>
    private static readonly Lazy<List<GiftListing>> Catalogue = new(GiftListing.LoadAll);

    public static void Map(Endpoints endpoints, GiftJobs jobs)
    {
        endpoints.Get("/gift/gift-list", _ => new GiftListResponse { gifts = [.. Catalogue.Value] });
        endpoints.Post<SendGiftRequest, SendGiftResponse>("/gift/send-gift-image", (call, body) => Send(call, body, Picture, jobs));
        endpoints.Post<SendGiftRequest, SendGiftResponse>("/gift/send-gift-image-batch", (call, body) => Send(call, body, Batch, jobs));
        endpoints.Post<SendGiftVideoLetterRequest, SendGiftVideoLetterResponse>("/gift/send-gift-video-letter", (call, body) =>
        {
            SendGiftResponse answer = SendLetter(call, body, jobs);
            return new() { status = answer.status, job_id = answer.job_id, progress_server_url = answer.progress_server_url };
        });
        endpoints.Post<SendGiftVideoRequest, SendGiftVideoResponse>("/gift/video-conversion", (call, body) =>
        {
            SendGiftResponse answer = Convert(call, body, jobs);
            return new() { status = answer.status, job_id = answer.job_id, progress_server_url = answer.progress_server_url };
        });
        endpoints.Get("/gift/pending-job", PendingJob);
        endpoints.Get("/gift/batch-pending", PendingBatch);
        // Needs no session: the random job id in the address is all that a follower has to know.
        endpoints.SocketAsStranger("/gift/progress/{job}", socket => Follow(socket, jobs, endpoints.End));

        endpoints.Get("/gift/daily-gift-count", call => new DailyGiftCountResponse { count = Count(call, call.Time("since")) });
        endpoints.Get("/gift/gift-count/{story}", CountSinceStory);
        endpoints.Get("/gift/my-gift-count/{gift}", call => CountOf(call, call["gift"]));
        endpoints.Get("/gift/my-gift-counts", CountSeveral);
    }

    /// <summary>What a gift does to whoever gets it. A film of an old one does nothing.</summary>
    public static void Enjoy(Call call, string job)
    {
        (string character, string gift, string kind) = call.Data.First(
            $"SELECT character, gift, kind FROM gifts WHERE id = {job}", row => (row.GetString(0), row.GetString(1), row.GetString(2)));
        // The row of a film carries the gift id of its picture, so without the check of the kind a
        // conversion would grant the gains a second time. A gift that has left the catalogue since
        // it was sent grants nothing.
        if (kind == Film || Catalogue.Value.Find(listing => listing.gift_id == gift) is not { } gains)
            return;
        Affection.Grow(call, character, gains.affection);
        Needs.Still(call, gains.thirst, gains.hunger);
        Balances.TryChange(call, 0, gains.exp);
    }

    /// <summary>
    /// An unknown gift ends in a 400 thrown by Find, while an unknown character is an ordinary
    /// answer with a status. Neither has cost anything yet, because only Begin charges.
    /// </summary>
    private static SendGiftResponse Send(Call call, SendGiftRequest body, string kind, GiftJobs jobs)
    {
        GiftListing gift = Find(body.gift_id);
        if (!call.Settings.Characters.Contains(body.character_id))
            return Refused("character-not-found");
        return Begin(call, jobs, kind, body.character_id!, gift, GiftWishes.Imagine(call, body.character_id!, gift.gift_id!, kind == Batch ? PicturesOfBatch : 1));
    }

    /// <summary>A letter takes up a line of the chat, or the last one that the character said.</summary>
    private static SendGiftResponse SendLetter(Call call, SendGiftVideoLetterRequest body, GiftJobs jobs)
    {
        GiftListing gift = Find(body.gift_id);
        if (!call.Settings.Characters.Contains(body.character_id))
            return Refused("character-not-found");
        string? line = ChatHistory.Line(call, body.character_id!, body.chat_id);
        return line == null
            ? Refused("no-chat-history")
            : Begin(call, jobs, Letter, body.character_id!, gift, GiftWishes.Write(call, body.character_id!, gift.gift_id!, line, body.language));
    }

    /// <summary>Lets one of the player's own pictures move. The price is the store's, whatever the client says.</summary>
    private static SendGiftResponse Convert(Call call, SendGiftVideoRequest body, GiftJobs jobs) =>
        Memories.Find(call, body.image_url) is { } memory
            ? Begin(call, jobs, Film, memory.Character, new() { gift_id = memory.Gift, diamond = call.Settings.Store.VideoConversionPrice }, memory.Wish with { Moves = true })
            : throw new Refusal(Microsoft.AspNetCore.Http.StatusCodes.Status409Conflict, "The player has no such picture.");

    /// <summary>
    /// Refuses a listing without any price just like an unknown id, so the result is never null and
    /// costs coins, diamonds or both.
    /// </summary>
    private static GiftListing Find(string? id)
    {
        GiftListing? gift = Catalogue.Value.Find(gift => gift.gift_id == id);
        Refuse.Unless(gift is { coin: > 0 } or { diamond: > 0 }, "There is no such gift.");
        return gift!;
    }

    /// <summary>Takes the price and notes what is to be made: both or nothing.</summary>
    private static SendGiftResponse Begin(Call call, GiftJobs jobs, string kind, string character, GiftListing gift, params Keepsake[] wishes)
    {
        // Nobody is there to make a picture. Nothing is charged and nothing counts.
        if (!wishes.All(jobs.CanMake))
            return Refused("orven-server-error");
        bool isBatch = kind == Batch;
        // Compares like with like: a batch counts only batches, anything else counts pictures,
        // letters and films together. Two waiting batches don't hinder a picture, but a waiting
        // letter does.
        int waiting = call.Data.Value<int>(
            $"SELECT count(*) FROM gifts WHERE player = {call.Player} AND ended IS NULL AND (kind = {Batch}) = {isBatch}");
        if (waiting >= (isBatch ? MostBatches : 1))
            return Refused("pending-job-exists");
        // Only looks, and must come before the coins are taken: a refusal is a normal answer that
        // undoes nothing, so coins taken first would be lost when the diamonds fall short.
        if (Diamonds.Balance(call) < gift.diamond)
            return Refused("not-enough-diamonds");
        if (!Balances.TryChange(call, -gift.coin))
            return Refused("not-enough-coins");
        // The result needs no look, since the balance was checked above and the call has the
        // database to itself.
        Diamonds.TryPay(call, gift.diamond);

        // Sixteen random bytes give 32 hex digits. The id also names the folder and the memory of
        // the first wish; further ones get "-2", "-3" appended. System is spelled out because
        // Convert alone would mean the method of this class.
        string job = System.Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        call.Data.Execute($"""
            INSERT INTO gifts (id, player, character, gift, kind, wishes, coin, diamond, sent)
            VALUES ({job}, {call.Player}, {character}, {gift.gift_id}, {kind}, {JsonSerializer.Serialize(wishes)}, {gift.coin}, {gift.diamond}, {call.Now})
            """);
        // Wakes a worker that waits for jobs. It finds the job by its row, so the row has to be
        // written first.
        jobs.Begin();
        return new() { job_id = job, progress_server_url = isBatch ? null : AddressOf(call, job) };
    }

    private static SendGiftResponse Refused(string status) => new() { status = status };

    private static string AddressOf(Call call, string? job) => $"ws{call.Address["http".Length..]}/gift/progress/{job}";

    /// <summary>Says how far a job is until it has ended. By then the player has everything that came of it.</summary>
    private static async Task Follow(PlayerSocket socket, GiftJobs jobs, CancellationToken end)
    {
        string job = socket["job"];
        // No percentage is -1, so the first one is told even when it is 0.
        int told = -1;
        // An unknown or ended job closes the loop at once. Success and repayment both set ended,
        // so the end alone doesn't tell which it was.
        while (!end.IsCancellationRequested && await socket.Do(call => call.Data.Value<int>($"SELECT count(*) FROM gifts WHERE id = {job} AND ended IS NULL")) > 0)
        {
            // Can fall again when a second try starts from the beginning.
            int percent = jobs.Percent(job);
            if (percent != told)
                await socket.Say(JsonSerializer.Serialize(new JobProgressMessageBody { progress = percent }, Wire.Json));
            told = percent;
            // Not cancelled with the server, which would throw here; the loop's condition notices
            // the end one beat later.
            await Task.Delay(Beat, CancellationToken.None);
        }
    }

    /// <summary>
    /// Begin lets only one such job wait, so the first row is the only one. Without any, the answer
    /// is empty.
    /// </summary>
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

    /// <summary>
    /// Goes by the time of sending, so gifts still being made count too.
    /// </summary>
    private static int Count(Call call, DateTimeOffset since) =>
        call.Data.Value<int>($"SELECT count(*) FROM gifts WHERE player = {call.Player} AND sent > {since} AND kind <> {Film}");

    /// <summary>
    /// A story that isn't completed in that round gives 0. A missing round is read as 0.
    /// </summary>
    private static GiftCountSinceStoryResponse CountSinceStory(Call call) => new()
    {
        count = Progress.CompletedAt(call, call["story"], call.Number("round")) is { } completed ? Count(call, completed) : 0,
    };

    private static MyGiftCountResponse CountOf(Call call, string gift) => new()
    {
        gift_id = gift,
        count = call.Data.Value<int>($"SELECT count(*) FROM gifts WHERE player = {call.Player} AND gift = {gift} AND kind <> {Film}"),
    };

    /// <summary>
    /// Empty pieces are dropped, so "a,,b" gives two entries, in the order asked. An id named twice
    /// is answered twice.
    /// </summary>
    private static List<MyGiftCountResponse> CountSeveral(Call call) =>
        [.. call["gift_ids"].Split(',', StringSplitOptions.RemoveEmptyEntries).Select(gift => CountOf(call, gift))];
}
