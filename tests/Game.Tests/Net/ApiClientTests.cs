using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using Solvira.Net;
using Solvira.Testing;

namespace Solvira.Game.Tests.Net;

public sealed class ApiClientTests : ClientTest
{
    [Fact]
    public async Task KeepsProgressUnderTheAccountsKey()
    {
        await Repository.SetUserCoin(new() { coin = 1234 });
        await Repository.SaveGameData("field", new Dictionary<string, string> { ["name"] = "초콜릿 & <b>" });
        await Repository.SaveStoryProgress("story_01_001");

        // The next run of the game, in which nobody has signed in yet.
        Connect(Server.Address);
        await Assert.ThrowsAsync<HttpRequestException>(Repository.GetUserResources);
        await SignIn();

        Assert.Equal(1234, (await Repository.GetUserResources())!.coin);
        Assert.Equal("초콜릿 & <b>", (await Repository.LoadGameData<Dictionary<string, string>>("field"))!["name"]);
        Assert.Null(await Repository.LoadGameData<Dictionary<string, string>>("never saved"));
        Assert.Equal(["story_01_001"], (await Repository.GetStoryProgress())!.completed_stories!);
    }

    [Fact]
    public async Task RepeatsAPostUnderItsOldId()
    {
        string id = PostId.New();
        await PostId.Use(id, () => Repository.SetUserEnergy(new() { energy = 7 }));
        await Repository.SetUserEnergy(new() { energy = 8 });
        await PostId.Use(id, () => Repository.SetUserEnergy(new() { energy = 7 }));
        Assert.Equal(8, (await Repository.GetUserResources())!.energy);
    }

    [Fact]
    public async Task SignsInAgainWhenTheServerHasForgottenTheSession()
    {
        int port = new Uri(Server.Address).Port;
        await Server.DisposeAsync();
        await StartServer("another", port);
        // On the game's own thread both are refused, and one new sign-in serves both.
        using var rig = new Rig();
        Task? both = null;
        rig.Stage.Scheduler.Post(() => both = Task.WhenAll(Repository.GetUserResources(), Repository.GetUserProfile()));
        rig.Until(() => both?.IsCompleted == true);
        await both!;
    }

    [Fact]
    public async Task SendsNothingWithoutAUser()
    {
        List<string> log = [];
        void Write(LogLevel level, string message) => log.Add(message);
        Connect("http://127.0.0.1:1");
        Guest.UserId = null;
        Log.Written += Write;
        var error = await Assert.ThrowsAsync<InvalidOperationException>(() => Client.Get<object>("/x"));
        Log.Written -= Write;
        Assert.Equal("User ID is empty", error.Message);
        Assert.Equal(["[ApiClient] User ID is empty"], log);
    }

    [Theory]
    [InlineData("", typeof(HttpRequestException), null)]
    [InlineData("HTTP/1.1 500 Out of order\r\nContent-Length: 2\r\n\r\n{}", typeof(HttpRequestException), HttpStatusCode.InternalServerError)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 6\r\n\r\n<html>", typeof(JsonException), null)]
    [InlineData("I am no web server.\r\n\r\n", typeof(HttpRequestException), null)]
    public async Task TellsWhatIsWrongWithTheServer(string answer, Type kind, HttpStatusCode? status)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        Connect($"http://{listener.LocalEndpoint}", patience: .2);
        Task serving = Answer(listener, answer);
        Exception error = await Assert.ThrowsAnyAsync<Exception>(() => Client.Get<object>("/x"));
        Assert.IsType(kind, error);
        Assert.Equal(status, (error as HttpRequestException)?.StatusCode);
        await serving;
    }

    [Fact]
    public async Task TellsThatThereIsNoServer()
    {
        Connect("http://127.0.0.1:1");
        await Assert.ThrowsAsync<HttpRequestException>(() => Client.Get<object>("/x"));
    }

    /// <summary>Answers one request. Without an answer, the line stays open and silent.</summary>
    private static async Task Answer(TcpListener listener, string answer)
    {
        using Socket client = await listener.AcceptSocketAsync();
        await client.ReceiveAsync(new byte[4096]);
        await client.SendAsync(Encoding.ASCII.GetBytes(answer));
        if (answer.Length == 0)
            await client.ReceiveAsync(new byte[1]);
    }
}
