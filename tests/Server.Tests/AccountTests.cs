/*
 * Checks who may enter an account and what survives a restart, a deletion, a damaged data file or
 * a crowd of idle connections. Most tests act through Player, who is signed in as rena, and then
 * read the state back over HTTP to see what the server kept. The time zone test calls Accounts
 * directly.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Solvira.ApiTypes.User;
using Solvira.Testing;

namespace Solvira.Server.Tests;

public sealed class AccountTests : ServerTest
{
    [Fact]
    public async Task OpensOnlyWithItsOwnKey()
    {
        // The coins are set first so that the last line can show that the refused sign-in changed
        // neither them nor the session of the real player.
        await Player.Post("/user/coin", new SetUserCoinRequest { coin = 77 });
        await Refuses(HttpStatusCode.Forbidden, () => SignIn("rena", key: "guessed"));
        Assert.Equal(77, (await Player.Get<UserResourcesResponse>("/user/resources"))!.coin);
    }

    [Fact]
    public async Task ListensOnlyToWhoHasSignedIn()
    {
        await Refuses(HttpStatusCode.Unauthorized, () => Stranger("rena").Get<object>("/user/resources"));
        // Posts by hand, since SignIn would replace the name. The body then contradicts the user
        // header that Send adds.
        await Refuses(HttpStatusCode.BadRequest, () => Player.Post("/user/sign-in", new UserSignInRequest { user_id = "someone else" }));
    }

    [Fact]
    public async Task RemembersSessionsOverARestart()
    {
        // Nobody signs in again afterwards, so the next request succeeds only if the server still
        // knows the old session.
        await RestartServer();
        Assert.Equal(500, (await Player.Get<UserResourcesResponse>("/user/resources"))!.coin);
    }

    [Fact]
    public async Task ForgetsADeletedPlayer()
    {
        // Leaves progress behind, without which the empty list at the end would prove nothing. The
        // new key is accepted only because the old one went with the account.
        await Player.Post("/story/story-complete/story_01_001");
        await Player.Delete("/user/delete-account");
        await Refuses(HttpStatusCode.Unauthorized, () => Player.Get<object>("/user/resources"));
        SimulatedPlayer again = await SignIn("rena", key: "another");
        Assert.Empty((await again.Get<ApiTypes.Story.UserStoryProgressResponse>("/story/user-progress/"))!.completed_stories!);
    }

    [Theory]
    [InlineData("")]
    [InlineData("Once upon a time")]
    [InlineData(null)]
    public async Task ReturnsToTheCopyOfADamagedSavedGame(string? damage)
    {
        await Player.Post("/user/coin", new SetUserCoinRequest { coin = 77 });
        Assert.Null(Loss);
        await RestartServer(() =>
        {
            // Null stands for a file cut short by 5000 bytes, which must therefore be at least
            // that long. Other values replace the whole content.
            byte[] content = damage == null ? File.ReadAllBytes(DataFile)[..^5000] : Encoding.UTF8.GetBytes(damage);
            File.WriteAllBytes(DataFile, content);
        });
        Assert.Equal(DateTimeOffset.UtcNow, Loss!.BackTo!.Value, TimeSpan.FromMinutes(1));
        Assert.Equal(77, (await Player.Get<UserResourcesResponse>("/user/resources"))!.coin);

        // With the copy spoiled too there is nothing to return to: the loss has no date, the
        // unreadable file is kept aside, and the player can sign in afresh.
        await RestartServer(() =>
        {
            File.WriteAllText(DataFile, "What a day");
            File.WriteAllText(DataFile + ".copy", "What a day");
        });
        Assert.Equal(new Loss(null), Loss);
        Assert.Equal("What a day", File.ReadAllText(DataFile + ".unreadable"));
        await Player.SignIn();
    }

    [Fact]
    public async Task StrangersCannotTakeAllTheRoom()
    {
        List<Socket> silent = [];
        for (int i = 0; i < 400; i++)
        {
            Socket stranger = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
            stranger.Bind(new IPEndPoint(IPAddress.Parse("127.0.0.2"), 0));
            // Those that come too late are let go at once.
            try
            {
                await stranger.ConnectAsync(IPAddress.Loopback, new Uri(Address).Port);
                silent.Add(stranger);
            }
            catch (SocketException)
            {
                stranger.Dispose();
            }
        }

        await SignIn("momo");
        // A silent socket becomes readable once the server closes it, so this counts those still
        // open. Closing may lag behind connecting, hence the wait for exactly 200.
        Assert.True(SpinWait.SpinUntil(() => silent.Count(static stranger => !stranger.Poll(0, SelectMode.SelectRead)) == 200, TimeSpan.FromSeconds(10)));
        silent.ForEach(static stranger => stranger.Dispose());
    }

    /// <summary>
    /// The first two rows imply 12:04:59 and 11:59:00 UTC, yet expect even offsets, so a device's
    /// clock may be some minutes off. A date years ahead ends at 14 hours, and a missing one gives
    /// 0.
    /// </summary>
    [Theory]
    [InlineData("2026-03-16 21:04:59", 9 * 60)]
    [InlineData("2026-03-16 08:29:00", -3 * 60 - 30)]
    [InlineData("2031-01-01 00:00:00", 14 * 60)]
    [InlineData(null, 0)]
    public void TellsTheTimeZoneFromTheDevicesClock(string? local, int minutes) =>
        Assert.Equal(minutes, Accounts.UtcOffset(local, Clock.UtcNow));
}
