using System.Net;
using System.Net.WebSockets;
using System.Text;
using Solvira.ApiTypes.Chat;
using Solvira.ApiTypes.Game;
using Solvira.ApiTypes.Status;
using Solvira.ApiTypes.Story;
using Solvira.ApiTypes.User;
using Solvira.Core.Dialogue;
using Solvira.Protocol;
using Solvira.Testing;

namespace Solvira.Server.Tests;

public sealed class PlayTests : ServerTest
{
    [Fact]
    public async Task AnOldBoardOfAnotherDeviceReplacesNothing()
    {
        SimulatedPlayer tablet = await SignIn("rena", device: "tablet");
        await Player.Get<object>("/game/load-data/field");
        await Player.Post("/game/save-data/field", new[] { 1 });
        await Refuses(HttpStatusCode.Conflict, () => tablet.Post("/game/save-data/field", new[] { 0 }));
        await tablet.Get<object>("/game/load-data/field");
        await tablet.Post("/game/save-data/field", new[] { 2 });
        await tablet.Post("/game/save-data/field", new[] { 3 });
        await Refuses(HttpStatusCode.Conflict, () => Player.Post("/game/save-data/field", new[] { 1 }));
        Assert.Equal("3", string.Join(" ", (await Player.Get<int[]>("/game/load-data/field"))!));
    }

    [Fact]
    public async Task RemembersTheStoryByRounds()
    {
        foreach (string path in (string[])["story-complete/story_01_001", "quest-complete/main_01_01", "story-complete/story_01_001?round=2"])
            await Player.Post("/story/" + path);
        UserStoryProgressResponse progress = (await Player.Get<UserStoryProgressResponse>("/story/user-progress/"))!;
        Assert.Equal(["story_01_001"], progress.completed_stories!);
        Assert.Equal(["main_01_01"], progress.completed_quests!);
        Assert.Equal(2, progress.latest_round);
        Assert.Equal(["story_01_001"], progress.round_stories!);
        Assert.Empty(progress.round_quests!);
    }

    [Fact]
    public async Task HearsTheChatAndCountsItSinceACheckpoint()
    {
        await Say("ethan", "Is anybody here?");
        await Player.Post("/story/quest-complete/main_01_03?round=0");
        Wait(TimeSpan.FromSeconds(1));
        await Say("ethan", "나 왔어");
        await Say("momo", "Hello");

        Assert.Equal(3, await Count("all"));
        Assert.Equal(2, await Count("ethan"));
        Assert.Equal(1, await Count("ethan/main_01_03?round=0"));
        Assert.Equal(0, await Count("ethan/main_01_03?round=1"));
        Assert.Equal(0, await Count("all/main_01_04?round=0"));
        ChatMessage[] history = (await Player.Get<ChatHistoryResponse>("/chat/chat-history/ethan?page=1"))!.history!;
        Assert.Equal(["나 왔어", "Is anybody here?"], history.Select(line => line.content));
        Assert.Empty((await Player.Get<ChatHistoryResponse>("/chat/chat-history/ethan?page=2"))!.history!);
        Assert.Equal(7, (await Player.Get<UserResourcesResponse>("/user/resources"))!.dialogue_ticket);

        // What is deleted is gone, but it was said.
        var line = new FindChatIdByContentRequest { character_id = "ethan", content = "나 왔어" };
        string? id = (await Player.Post<FindChatIdByContentResponse>("/chat/find-chat-id", line))!.chat_id;
        await Player.Delete("/chat/delete-message/" + id);
        Assert.Single((await Player.Get<ChatHistoryResponse>("/chat/chat-history/ethan?page=1"))!.history!);
        Assert.Equal(2, (await Player.Get<ChatCountAllResponse>("/chat/chat-count-all"))!["ethan"]);

        async Task<int> Count(string what) => (await Player.Get<ChatCountResponse>("/chat/chat-count/" + what))!.count;
    }

    [Fact]
    public async Task OpensAChatOnlyForItsOwnPlayer()
    {
        await Assert.ThrowsAsync<WebSocketException>(() => Connect("ethan", "somebody else"));
        using var socket = new ClientWebSocket();
        await Assert.ThrowsAsync<WebSocketException>(() => socket.ConnectAsync(ChatAddress("ethan", "rena"), default));
    }

    [Fact]
    public async Task GivesAutoMergeTimeByThePlayersDays()
    {
        Assert.Equal(300, (await Report("start", 0)).remaining_seconds);
        Wait(TimeSpan.FromSeconds(100));
        // A question alone forgives nothing.
        Assert.Equal(300, (await Report("sync", 0)).remaining_seconds);
        Assert.Equal(200, (await Report("sync", 5000)).remaining_seconds);
        Assert.Equal("time-remaining", (await Charge()).status);
        Wait(TimeSpan.FromSeconds(300));
        AutoMergeTimerResponse over = await Report("sync", 300);
        Assert.Equal((0, false), (over.remaining_seconds, over.is_active));
        Assert.Equal((null, 600), ((await Charge()).status, (await Report("sync", 0)).remaining_seconds));
        Assert.Equal(15, (await Player.Get<UserResourcesResponse>("/user/resources"))!.diamond);

        // It is 21:07 in Seoul. Three hours later a new day has begun there; the paid time is worth more and stays.
        Wait(TimeSpan.FromHours(3));
        Assert.Equal(600, (await Report("start", 0)).remaining_seconds);
        Wait(TimeSpan.FromSeconds(590));
        Assert.Equal(10, (await Report("stop", 590)).remaining_seconds);
        Wait(TimeSpan.FromDays(1));
        Assert.Equal(300, (await Report("sync", 0)).remaining_seconds);

        async Task<AutoMergeTimerResponse> Report(string progress, float elapsed) => (await Player.Post<AutoMergeTimerResponse>(
            "/game/auto-merge-timer", new AutoMergeTimerRequest { progress = progress, elapsed_seconds = elapsed, timezone_offset_minutes = 540 }))!;
        async Task<AutoMergeChargeResponse> Charge() => (await Player.Post<AutoMergeChargeResponse>(
            "/game/auto-merge-charge", new AutoMergeChargeRequest { charge_type = "diamond", timezone_offset_minutes = 540 }))!;
    }

    [Fact]
    public async Task TheCharacterThatWasAskedForStaysOnTheHomeScreen()
    {
        Assert.Equal("ethan", (await Player.Get<CharacterStatusResponse>("/status/character-status"))!.character_id);
        var skin = new SetCharacterSkinRequest { character_id = "momo", skin_id = "t2603" };
        await Refuses(HttpStatusCode.Conflict, () => Player.Post("/status/character-skin", skin));
        foreach (int day in (int[])[15, 16, 17])
            await Player.Post($"/user/claim-login-rewards/2026-03-{day}");
        await Player.Post("/status/character-skin", skin);
        await Player.Get<CharacterStatusResponse>("/status/character-status/momo");
        await Refuses(HttpStatusCode.BadRequest, () => Player.Get<object>("/status/character-status/nobody"));
        CharacterStatusResponse status = (await Player.Get<CharacterStatusResponse>("/status/character-status"))!;
        Assert.Equal(("momo", "t2603"), (status.character_id, status.skin_id));
    }

    [Fact]
    public async Task SaysWhatIsWrongWithARequest()
    {
        await Refuses(HttpStatusCode.BadRequest, () => Player.Post("/user/coin"));
        await Refuses(HttpStatusCode.BadRequest, () => Player.Post("/user/coin", "many"));
        await Refuses(HttpStatusCode.BadRequest, () => Player.Post("/user/profile-name", new SetProfileNameRequest { name = new string('x', 21) }));
        await Refuses(HttpStatusCode.BadRequest, () => Player.Post("/game/save-data/" + new string('x', 65), 1));
        await Refuses(HttpStatusCode.RequestEntityTooLarge, () => Player.Post("/game/save-data/field", new string('x', 500001)));
        await Refuses(HttpStatusCode.NotFound, () => Player.Get<object>("/content/../server.db"));
        // Eight family members make one character.
        await Player.Post("/user/profile-name", new SetProfileNameRequest { name = string.Concat(Enumerable.Repeat("👩‍👩‍👧‍👦", 20)) });
    }

    private async Task Say(string character, string line)
    {
        using ClientWebSocket socket = await Connect(character, "rena");
        await socket.SendAsync(Encoding.UTF8.GetBytes(line), WebSocketMessageType.Text, true, default);
        await socket.CloseAsync(WebSocketCloseStatus.NormalClosure, null, default);
    }

    private async Task<ClientWebSocket> Connect(string character, string userId)
    {
        var socket = new ClientWebSocket();
        socket.Options.SetRequestHeader(Headers.UserId, "rena");
        socket.Options.SetRequestHeader(Headers.Session, Player.Session);
        await socket.ConnectAsync(ChatAddress(character, userId), default);
        return socket;
    }

    private Uri ChatAddress(string character, string userId) =>
        new($"{Address.Replace("http:", "ws:")}/ws/character-chat-chatgpt/{character}/{userId}?response_version=2");
}
