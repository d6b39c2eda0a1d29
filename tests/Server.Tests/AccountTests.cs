using System.Net;
using Solvira.ApiTypes.User;
using Solvira.Testing;

namespace Solvira.Server.Tests;

public sealed class AccountTests : ServerTest
{
    [Fact]
    public async Task OpensOnlyWithItsOwnKey()
    {
        await Player.Post("/user/coin", new SetUserCoinRequest { coin = 77 });
        await Refuses(HttpStatusCode.Forbidden, () => SignIn("rena", key: "guessed"));
        // A second device with a copy of the key doesn't end the first one's session.
        SimulatedPlayer tablet = await SignIn("rena", device: "tablet");
        Assert.Equal(77, (await tablet.Get<UserResourcesResponse>("/user/resources"))!.coin);
        Assert.Equal(77, (await Player.Get<UserResourcesResponse>("/user/resources"))!.coin);
    }

    [Fact]
    public async Task ListensOnlyToWhoHasSignedIn()
    {
        await Refuses(HttpStatusCode.Unauthorized, () => Stranger("rena").Get<object>("/user/resources"));
        await Refuses(HttpStatusCode.BadRequest, () => Player.Post("/user/sign-in", new UserSignInRequest { user_id = "someone else" }));
    }

    [Fact]
    public async Task RemembersSessionsOverARestart()
    {
        await RestartServer();
        Assert.Equal(500, (await Player.Get<UserResourcesResponse>("/user/resources"))!.coin);
    }

    [Fact]
    public async Task ForgetsADeletedPlayer()
    {
        await Player.Post("/story/story-complete/story_01_001");
        await Player.Delete("/user/delete-account");
        await Refuses(HttpStatusCode.Unauthorized, () => Player.Get<object>("/user/resources"));
        SimulatedPlayer again = await SignIn("rena", key: "another");
        Assert.Empty((await again.Get<ApiTypes.Story.UserStoryProgressResponse>("/story/user-progress/"))!.completed_stories!);
    }

    [Fact]
    public async Task SaysPlainlyThatASavedGameIsDamaged()
    {
        string folder = Directory.CreateTempSubdirectory("solvira").FullName;
        string file = Path.Combine(folder, "server.db");
        File.WriteAllText(file, "Once upon a time");
        IOException error = await Assert.ThrowsAsync<IOException>(() => GameServer.Start(new(folder)));
        Assert.StartsWith($"The saved game {file} cannot be opened", error.Message);
        Directory.Delete(folder, true);
    }

    [Theory]
    [InlineData("2026-03-16 21:04:59", 9 * 60)]
    [InlineData("2026-03-16 08:29:00", -3 * 60 - 30)]
    [InlineData("2031-01-01 00:00:00", 14 * 60)]
    [InlineData(null, 0)]
    public void TellsTheTimeZoneFromTheDevicesClock(string? local, int minutes) =>
        Assert.Equal(minutes, Accounts.UtcOffset(local, Clock.UtcNow));
}
