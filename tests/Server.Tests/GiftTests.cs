/*
 * Sends gifts through the server's HTTP interface and follows the jobs that turn them into
 * pictures. Furnish replaces the painter by one that waits for _mayPaint, so a test can look at a
 * job while it is pending and then let it go on. The painter writes the gift's name into each file
 * it was asked for, or throws if _fails is set. Tests learn of the end of a job through Follow,
 * which listens on the job's socket, or through Until, which asks again and again. Along the way
 * they check what was charged, counted, refused and paid back.
 */
using System.Net;
using System.Net.WebSockets;
using System.Text;
using Solvira.ApiTypes.Gift;
using Solvira.ApiTypes.Status;
using Solvira.ApiTypes.User;
using Solvira.Studio.Keepsakes;
using Solvira.Testing;

namespace Solvira.Server.Tests;

/// <summary>Gives presents to a server whose painter only writes down what it was asked for.</summary>
public sealed class GiftTests : ServerTest
{
    /// <summary>
    /// Has not signed in as anybody: a picture's address has to be enough to open it.
    /// </summary>
    private static readonly HttpClient Viewer = new();

    private readonly List<Keepsake> _painted = [];
    /// <summary>
    /// One gate for the paintings of a test. It can be completed once, and a painting that comes
    /// later passes without waiting.
    /// </summary>
    private readonly TaskCompletionSource _mayPaint = new();
    private bool _fails;

    protected override GameServerOptions Furnish(GameServerOptions options) => options with
    {
        PaintKeepsake = async (wish, folder) =>
        {
            await _mayPaint.Task;
            // Read after the gate, so a test can still decide on failure while the job waits.
            if (_fails)
                throw new InvalidDataException("The paint has dried up.");
            // Several jobs can paint at the same time, and a List can't take additions from
            // several threads at once.
            lock (_painted)
                _painted.Add(wish);
            foreach (string file in wish.Files)
                await File.WriteAllTextAsync(Path.Combine(folder, file), wish.Gift);
        },
    };

    [Fact]
    public async Task MakesAPictureThatOnlyItsAddressOpens()
    {
        SendGiftResponse answer = (await Give("coffee", post: "gift"))!;
        Assert.Null(answer.status);
        // Sent again under the id "gift", the request finds the first job instead of beginning
        // another. The next line shows that it was paid for once: 500 coins less 300.
        Assert.Equal(answer.job_id, (await Give("coffee", post: "gift"))!.job_id);
        Assert.Equal(200, (await Resources()).coin);
        Assert.Equal(answer.progress_server_url, (await Player.Get<PendingJobResponse>("/gift/pending-job"))!.progress_server_url);
        // Without that id the same gift is a new one, and it is refused while the first is
        // pending.
        Assert.Equal("pending-job-exists", (await Give("coffee"))!.status);
        Assert.Empty(await History());

        // The end of the talk is the end of the job. By then everything is there.
        Assert.StartsWith("{\"progress\":", await Follow(answer, _mayPaint.SetResult));
        GiftHistoryEntry memory = Assert.Single(await History("ethan"));
        Assert.Empty(await History("momo"));
        Assert.Equal("coffee", await Viewer.GetStringAsync(memory.url_prefix + "/" + memory.GetFirstImageFile() + "?width=480"));
        // Neither the bare folder, nor a well-formed name that was made up, nor a way up to the
        // database may open anything.
        foreach (string guess in (string[])["", "/..", "/" + new string('0', 32) + "/picture.png", "/../server.db", "/%2e%2e/server.db"])
            Assert.Equal(HttpStatusCode.NotFound, (await Viewer.GetAsync($"{Address}/gift/files{guess}")).StatusCode);
        Assert.Null((await Player.Get<PendingJobResponse>("/gift/pending-job"))!.job_id);
        Assert.Equal(3, (await Player.Get<CharacterStatusResponse>("/status/character-status/ethan"))!.affection);
        Assert.Equal(100, (await Player.Get<CommonStatusResponse>("/status/common-status"))!.thirst, .1);
        Assert.Equal(1, (await Player.Get<MyGiftCountResponse>("/gift/my-gift-count/coffee"))!.count);

        await Player.Delete("/gift/delete-item/" + memory.job_id);
        Assert.Empty(await History());
        Assert.Equal(HttpStatusCode.NotFound, (await Viewer.GetAsync(memory.url_prefix + "/picture.png")).StatusCode);
    }

    /// <summary>
    /// The first row fails on the character, the second on a price above the 500 coins of a new
    /// player, the third on a chat that isn't there.
    /// </summary>
    [Theory]
    [InlineData("coffee", "nobody", "character-not-found")]
    [InlineData("scarf", "ethan", "not-enough-coins")]
    [InlineData("recorder", "ethan", "no-chat-history")]
    public async Task SaysWhyAGiftIsNotTaken(string gift, string character, string status)
    {
        // The recorder has a request of its own, because it needs the chat that the letter is made
        // from.
        if (gift == "recorder")
            Assert.Equal(status, (await Player.Post<SendGiftVideoLetterResponse>("/gift/send-gift-video-letter",
                new SendGiftVideoLetterRequest { gift_id = gift, character_id = character, chat_id = "-1" }))!.status);
        else
            Assert.Equal(status, (await Give(gift, character))!.status);
        // A refused gift costs nothing and doesn't count among the gifts given.
        Assert.Equal(500, (await Resources()).coin);
        Assert.Equal(0, (await Player.Get<DailyGiftCountResponse>("/gift/daily-gift-count?since=2000-01-01"))!.count);
    }

    [Fact]
    public async Task MakesThreeMemoriesOfABatchAndKeepsFiveWaiting()
    {
        await Player.Post("/user/coin", new SetUserCoinRequest { coin = 100_000 });
        for (int i = 0; i < 5; i++)
            Assert.Null((await Give("picnic", batch: true))!.status);
        // Five batches may wait and the sixth is refused. The single gift on the next line still
        // goes through, so it isn't measured by the batches.
        Assert.Equal("pending-job-exists", (await Give("picnic", batch: true))!.status);
        Assert.Null((await Give("coffee"))!.status);
        _mayPaint.SetResult();
        await Until(async () => (await Player.Get<BatchPendingResponse>("/gift/batch-pending"))!.jobs!.Count == 0);
        // Five batches of three memories and one coffee make 16. The batches are waited for
        // separately above, so this wait also covers the single gift.
        await Until(async () => (await History()).Count == 16);
        // A batch counts as one gift, though it leaves three memories.
        Assert.Equal(5, (await Player.Get<MyGiftCountResponse>("/gift/my-gift-count/picnic"))!.count);
        // No two pictures may share gift, framing and place, so the three of a batch differ and so
        // do the batches among themselves.
        Assert.Equal(16, _painted.Select(wish => (wish.Gift, wish.Framing, wish.Place)).Distinct().Count());
    }

    [Fact]
    public async Task FinishesAfterARestartWhatWasBegun()
    {
        await Give("coffee");
        // The gate is still closed, so the server goes down while the job is unfinished.
        await RestartServer();
        Assert.NotNull((await Player.Get<PendingJobResponse>("/gift/pending-job"))!.job_id);
        _mayPaint.SetResult();
        await Until(async () => (await History()).Count == 1);
        // Still 500 less 300: the job that was taken up again was not charged a second time.
        Assert.Equal(200, (await Resources()).coin);
    }

    [Fact]
    public async Task PaysBackWhatCannotBeMade()
    {
        _fails = true;
        SendGiftResponse answer = (await Give("lantern"))!;
        Assert.Equal(0, (await Resources()).diamond);
        _mayPaint.SetResult();
        await Follow(answer);
        // The price comes back as a reward at the next sign-in. The lantern took all 20 diamonds,
        // so 20 diamonds and no coins are returned.
        SpecialRewardItem reward = Assert.Single((await Player.SignIn()).special_rewards!);
        Assert.Equal(("gift_failure", 20, 0), (reward.reward_type, reward.diamond, reward.coin));
        Assert.Empty(await History());
    }

    [Fact]
    public async Task LetsOnlyOwnPicturesMoveOrHangInAProfile()
    {
        _mayPaint.SetResult();
        await Follow((await Give("coffee"))!);
        string picture = (await History())[0].url_prefix + "/picture.png";
        // The cost of 0 that the device names has no say, as the next answer shows. That answer
        // also shows that the owner's request gets as far as the price, so the Conflict for the
        // other player comes from whose picture it is.
        var film = new SendGiftVideoRequest { gift_id = "coffee", character_id = "ethan", image_url = picture, diamond_cost = "0" };
        Assert.Equal("not-enough-diamonds", (await Player.Post<SendGiftVideoResponse>("/gift/video-conversion", film))!.status);
        var illustration = new SetCharacterImageRequest { character_id = "ethan", image_url = picture };
        SimulatedPlayer other = await SignIn("other");
        await Refuses(HttpStatusCode.Conflict, () => other.Post("/gift/video-conversion", film));
        await Refuses(HttpStatusCode.Conflict, () => other.Post("/status/character-image", illustration));

        await Player.Post("/status/character-image", illustration);
        Assert.Equal(picture, (await Player.Get<GetCharacterImageResponse>("/status/character-image/ethan"))!.image_url);
        // The picture has to go with the account, even while it is set as a character's image.
        await Player.Delete("/user/delete-account");
        Assert.Equal(HttpStatusCode.NotFound, (await Viewer.GetAsync(picture)).StatusCode);
    }

    private static async Task Until(Func<Task<bool>> happens)
    {
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(30));
        // When the thirty seconds are over, the delay throws, so a test that waits in vain fails
        // instead of hanging.
        while (!await happens())
            await Task.Delay(20, patience.Token);
    }

    /// <summary>Listens until a job ends, and tells what was said last.</summary>
    private static async Task<string> Follow(SendGiftResponse job, Action? heard = null)
    {
        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(new Uri(job.progress_server_url!), default);
        byte[] buffer = new byte[256];
        string last = "";
        // Each part received is taken as a whole message, which holds as long as messages fit into
        // the 256 bytes. The loop ends with the first part that isn't text, such as the server's
        // closing.
        while (await socket.ReceiveAsync(buffer, default) is { MessageType: WebSocketMessageType.Text } part)
        {
            // Runs heard after the first message, when the listener is surely connected. Opening
            // the gate earlier could let the job end before anybody listens.
            if (last == "")
                heard?.Invoke();
            last = Encoding.UTF8.GetString(buffer, 0, part.Count);
        }

        return last;
    }

    /// <summary>
    /// The value of post goes along as the request's id; tests that repeat a request pass the same
    /// one twice.
    /// </summary>
    private Task<SendGiftResponse?> Give(string gift, string character = "ethan", bool batch = false, string? post = null) => Player.Post<SendGiftResponse>(
        "/gift/send-gift-image" + (batch ? "-batch" : ""), new SendGiftRequest { gift_id = gift, character_id = character }, post);

    private async Task<List<GiftHistoryEntry>> History(string character = "") =>
        (await Player.Get<GiftHistoryResponse>(character == "" ? "/gift/history?page=1" : $"/gift/history/{character}?page=1"))!.history!;

    private async Task<UserResourcesResponse> Resources() => (await Player.Get<UserResourcesResponse>("/user/resources"))!;
}
