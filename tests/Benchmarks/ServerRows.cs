/*
 * Measures how quickly the server answers while a thousand simulated players each do one thing a
 * second. Crowd starts a server in a temporary folder, runs all players at once over one shared
 * HttpClient and sorts their times to find the 99th percentile. Play is the course of one player,
 * and it also checks at the end that the server has kept count. One player who fails makes the
 * whole row fail.
 */
using System.Diagnostics;
using Solvira.ApiTypes.Game;
using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.User;
using Solvira.Server;
using Solvira.Testing;

namespace Solvira.Benchmarks;

/// <summary>The game's server under a crowd.</summary>
internal static class ServerRows
{
    private const int Players = 1000;
    /// <summary>
    /// Also the number of actions of each player. The check of the coins needs a purchase as the
    /// last step that touches them: with 10 seconds the coins would just have been set to 600
    /// again.
    /// </summary>
    private const int Seconds = 12;

    /// <summary>Everybody arrives at once, and the server itself has just started.</summary>
    private const int WarmUp = 2;

    public static IEnumerable<Row> All =>
        [new("1,000 players, one action a second: 99 of 100 answers", "50 ms", () => Crowd().GetAwaiter().GetResult())];

    private static async Task<string?> Crowd()
    {
        string folder = Directory.CreateTempSubdirectory("solvira-bench").FullName;
        await using (GameServer server = await GameServer.Start(new(folder)))
        {
            // The server lets one machine have only so many connections.
            using var http = new HttpClient(new SocketsHttpHandler { MaxConnectionsPerServer = 150 }) { BaseAddress = new Uri(server.Address) };
            // All players share the 150 connections, so a wait for a free one is part of the
            // measured time.
            double[][] times = await Task.WhenAll(Enumerable.Range(0, Players).Select(number => Play(http, number)));
            // Drops the first two times of each player and leaves 10 * 1,000 = 10,000 values. The
            // one at index 9,900 is the answer, with 99 slower ones behind it.
            double[] all = [.. times.SelectMany(time => time[WarmUp..]).Order()];
            Directory.Delete(folder, true);
            return $"{all[all.Length * 99 / 100]:0} ms";
        }
    }

    /// <summary>Signs in, saves a board, earns and buys, and finds at the end what it was told.</summary>
    private static async Task<double[]> Play(HttpClient http, int number)
    {
        var player = new SimulatedPlayer(http, "player " + number);
        var board = new SaveMultipleDataRequest { data = new() { ["field"] = new string('x', 30_000), ["inventory"] = new string('x', 5_000) } };
        var purchase = new CoinPurchaseRequest { method = "Diamond", product_id = "solvira.coins.diamonds", amount = 1000 };
        // The order counts: signing in comes first, and the coins are set before the purchase adds
        // to them. Twelve seconds go through the list twice.
        Func<Task>[] actions =
        [
            () => player.SignIn(),
            () => player.Get<UserResourcesResponse>("/user/resources"),
            () => player.Post("/game/save-multiple-data", board),
            () => player.Post("/user/coin", new SetUserCoinRequest { coin = 600 }),
            () => player.Post("/purchase/coin-purchase-v2", purchase),
            () => player.Post("/game/save-multiple-data", board),
        ];
        double[] times = new double[Seconds];
        // Spreads the players evenly over a second: number 250 starts after 250 ms.
        await Task.Delay(number * 1000 / Players);
        for (int second = 0; second < Seconds; second++)
        {
            long start = Stopwatch.GetTimestamp();
            await actions[second % actions.Length]();
            TimeSpan passed = Stopwatch.GetElapsedTime(start);
            times[second] = passed.TotalMilliseconds;
            // Waits only for the rest of the second, 800 ms after an answer that took 200. After
            // an answer slower than a second the next action follows at once.
            if (passed < TimeSpan.FromSeconds(1))
                await Task.Delay(TimeSpan.FromSeconds(1) - passed);
        }

        int found = (await player.Get<UserResourcesResponse>("/user/resources"))!.coin;
        // Setting the coins replaces the amount, so the second round ends at 600 + 1,000 again and
        // not at 3,200. A server that answers fast but loses a step gets no time at all.
        return found == 1600 ? times : throw new InvalidOperationException($"Player {number} has {found} coins instead of 1600.");
    }
}
