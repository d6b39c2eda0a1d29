/*
 * Checks the HTTP client and its repository: progress kept per account, repeated posts, renewed
 * sign-in and the errors a caller sees. Most tests speak to the server that ClientTest starts;
 * TellsWhatIsWrongWithTheServer uses a raw TCP listener that sends scripted bytes. Connect
 * replaces the client with a fresh one, which serves both to play the next run of the game and to
 * aim at another address. Test bodies are asynchronous and run inside Do.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using Solvira.Net;

namespace Solvira.Game.Tests.Net;

public sealed class ApiClientTests : ClientTest
{
    [Fact]
    public void KeepsProgressUnderTheAccountsKey() => Do(async () =>
    {
        await Repository.SetUserCoin(new() { coin = 1234 });
        // Korean letters, an ampersand and angle brackets show that the text comes back unchanged
        // through encoding and storage.
        await Repository.SaveGameData("field", new Dictionary<string, string> { ["name"] = "초콜릿 & <b>" });
        await Repository.SaveStoryProgress("story_01_001");

        // The next run of the game, in which nobody has signed in yet.
        Connect(Server.Address);
        // The guest still has an id, but the new client has no session, so the server answers 401
        // until SignIn.
        await Assert.ThrowsAsync<HttpRequestException>(Repository.GetUserResources);
        Rig.ExpectErrors("/user/resources", "401");
        await SignIn();

        Assert.Equal(1234, (await Repository.GetUserResources())!.coin);
        Assert.Equal("초콜릿 & <b>", (await Repository.LoadGameData<Dictionary<string, string>>("field"))!["name"]);
        Assert.Null(await Repository.LoadGameData<Dictionary<string, string>>("never saved"));
        Assert.Equal(["story_01_001"], (await Repository.GetStoryProgress())!.completed_stories!);
    });

    [Fact]
    public void RepeatsAPostUnderItsOldId() => Do(async () =>
    {
        string id = PostId.New();
        await PostId.Use(id, () => Repository.SetUserEnergy(new() { energy = 7 }));
        await Repository.SetUserEnergy(new() { energy = 8 });
        // The server already knows this id and doesn't carry the post out again: the energy stays
        // 8, where a second execution would set it back to 7.
        await PostId.Use(id, () => Repository.SetUserEnergy(new() { energy = 7 }));
        Assert.Equal(8, (await Repository.GetUserResources())!.energy);
    });

    [Fact]
    public void SignsInAgainWhenTheServerHasForgottenTheSession() => Do(async () =>
    {
        // Read before the server goes, because its successor must listen on the port that the
        // client still calls.
        int port = new Uri(Server.Address).Port;
        await Server.DisposeAsync();
        Server = StartServer("another", port);
        // Both are refused, and one new sign-in serves both.
        await Task.WhenAll(Repository.GetUserResources(), Repository.GetUserProfile());
    });

    [Fact]
    public void SendsNothingWithoutAUser() => Do(async () =>
    {
        Guest.UserId = null;
        var error = await Assert.ThrowsAsync<InvalidOperationException>(() => Client.Get<object>("/x"));
        Assert.Equal("User ID is empty", error.Message);
        Rig.ExpectErrors("[ApiClient] User ID is empty");
    });

    [Theory]
    [InlineData("", typeof(HttpRequestException), null)]
    [InlineData("HTTP/1.1 500 Out of order\r\nContent-Length: 2\r\n\r\n{}", typeof(HttpRequestException), HttpStatusCode.InternalServerError)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 6\r\n\r\n<html>", typeof(JsonException), null)]
    [InlineData("I am no web server.\r\n\r\n", typeof(HttpRequestException), null)]
    public void TellsWhatIsWrongWithTheServer(string answer, Type kind, HttpStatusCode? status) => Do(async () =>
    {
        // Port 0 lets the system pick a free one. The real number can be read from LocalEndpoint
        // only after Start.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        // The short patience ends the case in which the listener stays silent.
        Connect($"http://{listener.LocalEndpoint}", patience: .2);
        // Not awaited yet, since it can only finish while the client asks. Awaiting it at the end
        // brings out its own failures.
        Task serving = Answer(listener, answer);
        Exception error = await Assert.ThrowsAnyAsync<Exception>(() => Client.Get<object>("/x"));
        // ThrowsAny lets any kind through; IsType then demands exactly this type, not a derived
        // one.
        Assert.IsType(kind, error);
        // An error of another kind gives null here, which is what the JSON case expects.
        Assert.Equal(status, (error as HttpRequestException)?.StatusCode);
        if (error is HttpRequestException)
            Rig.ExpectErrors("[ApiClient] GET", "[ApiClient] Request failed: ");
        await serving;
    });

    [Fact]
    public void TellsThatThereIsNoServer() => Do(async () =>
    {
        Connect("http://127.0.0.1:1");
        await Assert.ThrowsAsync<HttpRequestException>(() => Client.Get<object>("/x"));
        Rig.ExpectErrors("[ApiClient] GET", "[ApiClient] Request failed: ");
    });

    /// <summary>Answers one request. Without an answer, the line stays open and silent.</summary>
    private static async Task Answer(TcpListener listener, string answer)
    {
        using Socket client = await listener.AcceptSocketAsync();
        await client.ReceiveAsync(new byte[4096]);
        await client.SendAsync(Encoding.ASCII.GetBytes(answer));
        // Returns only when the client hangs up. Without it the socket would be disposed at once,
        // and the client would meet a closed line instead of a silent one.
        if (answer.Length == 0)
            await client.ReceiveAsync(new byte[1]);
    }
}
