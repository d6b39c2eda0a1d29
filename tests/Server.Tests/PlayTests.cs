/*
 * Checks what the server keeps of a player's progress: saved boards, completed stories, auto-merge
 * time and the character on the home screen, and also how it answers malformed requests. The tests
 * go through the HTTP interface with Player and, where two devices compete, a second
 * SimulatedPlayer for the same user. Time moves by Wait, so hours and days pass at once. Each test
 * is a sequence in which later numbers build on earlier steps, so a step can't be moved without
 * working them out again.
 */
using System.Net;
using Solvira.ApiTypes.Game;
using Solvira.ApiTypes.Status;
using Solvira.ApiTypes.Story;
using Solvira.ApiTypes.User;
using Solvira.Testing;

namespace Solvira.Server.Tests;

public sealed class PlayTests : ServerTest
{
    [Fact]
    public async Task AnOldBoardOfAnotherDeviceReplacesNothing()
    {
        await Player.Get<object>("/game/load-data/field");
        await Player.Post("/game/save-data/field", new[] { 1 });
        SimulatedPlayer tablet = await SignIn("rena", device: "tablet");
        // The tablet has signed in but not yet loaded the board, so it can't know what it would
        // replace. After loading it may save several times in a row.
        await Refuses(HttpStatusCode.Conflict, () => tablet.Post("/game/save-data/field", new[] { 0 }));
        await tablet.Get<object>("/game/load-data/field");
        await tablet.Post("/game/save-data/field", new[] { 2 });
        await tablet.Post("/game/save-data/field", new[] { 3 });
        // Without signing in again the save would be refused because the tablet holds the game.
        // Here it has to be refused because the board has changed since this device loaded it.
        await Player.SignIn();
        await Refuses(HttpStatusCode.Conflict, () => Player.Post("/game/save-data/field", new[] { 1 }));
        Assert.Equal("3", string.Join(" ", (await Player.Get<int[]>("/game/load-data/field"))!));
    }

    [Fact]
    public async Task RemembersTheStoryByRounds()
    {
        foreach (string path in (string[])["story-complete/story_01_001", "quest-complete/main_01_01", "story-complete/story_01_001?round=2"])
            await Player.Post("/story/" + path);
        UserStoryProgressResponse progress = (await Player.Get<UserStoryProgressResponse>("/story/user-progress/"))!;
        // The story was completed in both rounds but is listed once. The round lists cover the
        // latest round alone, in which no quest was completed.
        Assert.Equal(["story_01_001"], progress.completed_stories!);
        Assert.Equal(["main_01_01"], progress.completed_quests!);
        Assert.Equal(2, progress.latest_round);
        Assert.Equal(["story_01_001"], progress.round_stories!);
        Assert.Empty(progress.round_quests!);
    }

    [Fact]
    public async Task GivesAutoMergeTimeByThePlayersDays()
    {
        Assert.Equal(300, (await Report("start", 0)).remaining_seconds);
        Wait(TimeSpan.FromSeconds(100));
        // A question alone forgives nothing.
        Assert.Equal(300, (await Report("sync", 0)).remaining_seconds);
        // The device claims 5000 seconds, but 100 have passed since the start, so 300 become 200.
        // The sync before it claimed none and didn't use them up.
        Assert.Equal(200, (await Report("sync", 5000)).remaining_seconds);
        Assert.Equal("time-remaining", (await Charge()).status);
        Wait(TimeSpan.FromSeconds(300));
        AutoMergeTimerResponse over = await Report("sync", 300);
        // 200 seconds were left and 300 are reported: the rest stops at zero, and the timer with
        // it.
        Assert.Equal((0, false), (over.remaining_seconds, over.is_active));
        // A charge is taken now that nothing remains. It brings 600 seconds for 5 of the 20
        // diamonds.
        Assert.Equal((null, 600), ((await Charge()).status, (await Report("sync", 0)).remaining_seconds));
        Assert.Equal(15, (await Player.Get<UserResourcesResponse>("/user/resources"))!.diamond);

        // It is 21:07 in Seoul. Three hours later a new day has begun there; the paid time is worth more and stays.
        Wait(TimeSpan.FromHours(3));
        // The day turns by the offset of 540 minutes: 21:07 in Seoul is 12:07 UTC, where three
        // hours later it is still the same day. The new day offers 300 seconds, less than the 600
        // that were paid for.
        Assert.Equal(600, (await Report("start", 0)).remaining_seconds);
        Wait(TimeSpan.FromSeconds(590));
        Assert.Equal(10, (await Report("stop", 590)).remaining_seconds);
        Wait(TimeSpan.FromDays(1));
        // Another day later 10 seconds are left, less than the daily 300, so the daily time
        // replaces them and isn't added.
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
        // The skin has to be earned first; it can be worn after the login rewards of the three
        // days below are claimed.
        await Refuses(HttpStatusCode.Conflict, () => Player.Post("/status/character-skin", skin));
        foreach (int day in (int[])[15, 16, 17])
            await Player.Post($"/user/claim-login-rewards/2026-03-{day}");
        await Player.Post("/status/character-skin", skin);
        await Player.Get<CharacterStatusResponse>("/status/character-status/momo");
        // A request for an unknown character is refused and must not push momo off the home
        // screen.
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
}
