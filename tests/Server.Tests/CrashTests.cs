/*
 * Lets twenty customers earn and spend against a real server process, kills the process after a
 * drawn number of purchases and starts it again on the same folder. Each customer counts the steps
 * that were answered, and the step's number is also the id of its request, so a step cut off by a
 * crash is sent again under the same id. In the end each balance must follow from that count
 * alone: an answered step that was lost, or a repeated one that was carried out twice, would shift
 * it.
 */
using System.Diagnostics;
using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.User;
using Solvira.Testing;

namespace Solvira.Server.Tests;

/// <summary>
/// Kills a server in the middle of its work, again and again. SOLVIRA_KILLS=100 tries it as often as it takes to
/// trust it.
/// </summary>
public sealed class CrashTests : IDisposable
{
    private static readonly int Kills = int.Parse(Environment.GetEnvironmentVariable("SOLVIRA_KILLS") ?? "2");

    private readonly string _folder = Directory.CreateTempSubdirectory("solvira").FullName;
    private Process? _server;

    public void Dispose()
    {
        // The process has to be gone before its folder is deleted, or it could still hold or write
        // files there.
        _server?.Kill();
        _server?.WaitForExit();
        Directory.Delete(_folder, true);
    }

    [Fact]
    public async Task LosesNothingThatWasAnswered()
    {
        Customer[] customers = [.. Enumerable.Range(0, 20).Select(number => new Customer("player " + number))];
        var chance = new Random(1);
        for (int i = 0; i < Kills; i++)
        {
            using HttpClient http = Start();
            Task playing = Task.WhenAll(customers.Select(customer => customer.Play(http)));
            // Sold counts the earlier rounds too, so the draw is added to it: with 40 sold and a
            // draw of 7, the kill comes at 47 or soon after.
            int enough = Sold() + chance.Next(1, 300);
            while (Sold() < enough && !playing.IsCompleted)
                await Task.Delay(1);
            _server!.Kill();
            await _server.WaitForExitAsync();
            // The next round plays the same customers, so their last steps have to be settled
            // first.
            await playing;
        }

        using HttpClient last = Start();
        foreach (Customer customer in customers)
            await customer.Check(last);

        int Sold() => customers.Sum(customer => customer.Bought);
    }

    private HttpClient Start()
    {
        string program = Path.Combine(AppContext.BaseDirectory, "Solvira.Server.dll");
        var start = new ProcessStartInfo("dotnet", [program, "--data", _folder, "--content", _folder]) { RedirectStandardOutput = true };
        _server = Process.Start(start)!;
        // The first line the server prints is taken as its address; null means that its output
        // ended before that.
        string address = _server.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The server didn't start.");
        return new HttpClient { BaseAddress = new Uri(address) };
    }

    /// <summary>Earns a diamond and spends it on coins, as fast as it can. What got no answer is sent again after the crash.</summary>
    private sealed class Customer(string name)
    {
        private const int CoinsAtFirst = 500;
        private const int DiamondsAtFirst = 20;

        private static readonly PostDiamondSpendRequest Earn = new() { spend_type = "QuestReward", amount = 5 };
        private static readonly CoinPurchaseRequest Buy = new() { method = "Diamond", product_id = "solvira.coins.diamonds", amount = 1000 };

        private int _step;

        public int Bought => _step / 2;

        public async Task Play(HttpClient http)
        {
            try
            {
                var player = new SimulatedPlayer(http, name);
                await player.SignIn();
                while (true)
                {
                    await Act(player);
                    _step++;
                }
            }
            catch (HttpRequestException)
            {
                // The crash.
            }
        }

        public async Task Check(HttpClient http)
        {
            var player = new SimulatedPlayer(http, name);
            await player.SignIn();
            // Repeats the step that the last crash left without an answer. Whether or not the
            // server had carried it out, it counts once from here on. If step 6 becomes 7, that
            // makes three purchases and one unspent reward: 3500 coins and 25 diamonds.
            await Act(player);
            _step++;
            UserResourcesResponse resources = (await player.Get<UserResourcesResponse>("/user/resources"))!;
            Assert.Equal((CoinsAtFirst + 1000 * Bought, DiamondsAtFirst + 5 * (_step % 2)), (resources.coin, resources.diamond));
        }

        private Task Act(SimulatedPlayer player) => _step % 2 == 0
            ? player.Post("/purchase/diamond-spend", Earn, id: _step.ToString())
            : player.Post("/purchase/coin-purchase-v2", Buy, id: _step.ToString());
    }
}
