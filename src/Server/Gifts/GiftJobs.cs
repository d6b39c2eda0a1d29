using System.Collections.Concurrent;
using System.Text.Json;
using Solvira.Engine;
using Solvira.Studio.Keepsakes;

namespace Solvira.Server;

/// <summary>
/// Makes what players get for their gifts, one after the other and never on the database thread. What was being made when
/// the server ended is made after its next start; what can't be made is paid back.
/// </summary>
internal sealed class GiftJobs
{
    private const int MostTries = 3;

    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);

    private readonly Endpoints _endpoints;
    private readonly GiftPainter _painter;
    private readonly string _folder;
    private readonly SemaphoreSlim _waiting = new(1);
    private readonly ConcurrentDictionary<string, int> _percent = [];

    /// <param name="folder">Where the files of all memories lie.</param>
    public GiftJobs(Endpoints endpoints, GiftPainter painter, string folder)
    {
        (_endpoints, _painter, _folder) = (endpoints, painter, folder);
        Work().Forget();
    }

    public bool CanBegin => _painter.IsReady;

    /// <summary>Tells that there is something new to make.</summary>
    public void Begin() => _waiting.Release();

    /// <summary>How far a job is; 0 while it waits for its turn.</summary>
    public int Percent(string job) => _percent.GetValueOrDefault(job);

    private async Task Work()
    {
        while (!_endpoints.End.IsCancellationRequested)
        {
            if (await _endpoints.Do(0, Next) is { } job)
                await Make(job);
            else
                await _waiting.WaitAsync(_endpoints.End);
        }
    }

    /// <summary>Players take turns: next is who has waited longest since the last gift that was finished for them.</summary>
    private static Job? Next(Call call)
    {
        Job? job = call.Data.First($"""
            SELECT id, player, character, gift, wishes, tries FROM gifts WHERE ended IS NULL
            ORDER BY (SELECT max(ended) FROM gifts AS earlier WHERE earlier.player = gifts.player), sent
            """, row => new Job(row.GetString(0), row.GetInt64(1), row.GetString(2), row.GetString(3), row.GetString(4), row.Int(5)));
        if (job != null)
            call.Data.Execute($"UPDATE gifts SET tries = tries + 1 WHERE id = {job.Id}");
        return job;
    }

    private async Task Make(Job job)
    {
        List<Keepsake> wishes = JsonSerializer.Deserialize<List<Keepsake>>(job.Wishes)!;
        string[] memories = [.. wishes.Select((_, index) => index == 0 ? job.Id : $"{job.Id}-{index + 1}")];
        try
        {
            if (job.Tries >= MostTries)
                throw new InvalidDataException($"The gift {job.Id} could not be made in {MostTries} tries.");
            using var patience = CancellationTokenSource.CreateLinkedTokenSource(_endpoints.End);
            patience.CancelAfter(Patience);
            for (int i = 0; i < wishes.Count; i++)
            {
                int before = i;
                string folder = Directory.CreateDirectory(Path.Combine(_folder, memories[i])).FullName;
                await _painter.Paint(folder, new Dictionary<string, Keepsake> { ["picture"] = wishes[i] },
                    new Progress(share => _percent[job.Id] = (int)((before + share) * 100 / wishes.Count)), patience.Token);
            }

            await _endpoints.Do(job.Player, call => Finish(call, job, memories, wishes));
        }
        catch (Exception) when (_endpoints.End.IsCancellationRequested)
        {
            // It begins again with the next start.
        }
        catch (Exception error)
        {
            Log.Error($"[Server] The gift {job.Id} could not be made", error);
            await _endpoints.Do(job.Player, call => PayBack(call, job));
        }
        finally
        {
            _percent.TryRemove(job.Id, out _);
        }
    }

    private static bool Finish(Call call, Job job, string[] memories, List<Keepsake> wishes)
    {
        if (call.Data.Execute($"UPDATE gifts SET ended = {call.Now} WHERE id = {job.Id} AND ended IS NULL") == 0)
            return false;
        for (int i = 0; i < memories.Length; i++)
        {
            call.Data.Execute($"""
                INSERT INTO memories (id, player, character, gift, wish, files, made)
                VALUES ({memories[i]}, {call.Player}, {job.Character}, {job.Gift}, {JsonSerializer.Serialize(wishes[i])}, {"[\"picture.png\"]"}, {call.Now})
                """);
        }

        return true;
    }

    private static bool PayBack(Call call, Job job)
    {
        call.Data.Execute($"UPDATE gifts SET ended = {call.Now} WHERE id = {job.Id}");
        (int coin, int diamond) = call.Data.First($"SELECT coin, diamond FROM gifts WHERE id = {job.Id}", row => (row.Int(0), row.Int(1)));
        SpecialRewards.Issue(call, "gift-" + job.Id, "gift_failure", coin: coin, diamond: diamond);
        return true;
    }

    private sealed record Job(string Id, long Player, string Character, string Gift, string Wishes, int Tries);

    /// <summary>Unlike the system's, it says things at once and in order.</summary>
    private sealed class Progress(Action<double> report) : IProgress<double>
    {
        public void Report(double value) => report(value);
    }
}
