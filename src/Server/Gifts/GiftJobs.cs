using System.Collections.Concurrent;
using System.Text.Json;
using Solvira.Engine;
using Solvira.Studio.Keepsakes;

namespace Solvira.Server;

/// <summary>
/// Has made what players get for their gifts, never on the database thread. What was being made when the server ended is
/// made after its next start; what can't be made is paid back.
/// </summary>
internal sealed class GiftJobs
{
    private const int Tries = 2;

    /// <summary>Longer than any film takes where others need the processors too.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);

    /// <summary>After something went wrong that is nobody's gift's fault, as a full disk.</summary>
    private static readonly TimeSpan Rest = TimeSpan.FromSeconds(30);

    /// <summary>How many are made at once. Painting must leave room for everything else.</summary>
    private static readonly int Places = Math.Max(1, Environment.ProcessorCount / 4);

    private readonly Endpoints _endpoints;
    private readonly GiftPainter _painter;
    private readonly string _folder;
    private readonly SemaphoreSlim _new = new(0);

    /// <summary>How far each job is that is being made.</summary>
    private readonly ConcurrentDictionary<string, int> _percent = [];

    /// <param name="folder">Where the files of all memories lie.</param>
    public GiftJobs(Endpoints endpoints, GiftPainter painter, string folder)
    {
        (_endpoints, _painter, _folder) = (endpoints, painter, folder);
        for (int place = 0; place < Places && painter.IsReady; place++)
            Task.Run(Work).Forget();
    }

    /// <summary>Whether somebody can make this.</summary>
    public bool CanMake(Keepsake wish) => _painter.IsReady && (!wish.Moves || _painter.CanFilm);

    /// <summary>Tells that there is something new to make.</summary>
    public void Begin() => _new.Release();

    /// <summary>How far a job is; 0 while it waits for its turn.</summary>
    public int Percent(string job) => _percent.GetValueOrDefault(job);

    /// <summary>What isn't finished when the server ends begins again with its next start.</summary>
    private async Task Work()
    {
        while (!_endpoints.End.IsCancellationRequested)
        {
            try
            {
                if (await _endpoints.Do(0, Next) is { } job)
                    await Make(job);
                else
                    await _new.WaitAsync(_endpoints.End);
            }
            catch (Exception error) when (!_endpoints.End.IsCancellationRequested)
            {
                Log.Error("[Server] A gift has to wait", error);
                await Task.Delay(Rest, _endpoints.End).ContinueWith(static _ => { }, TaskScheduler.Default);
            }
            catch (Exception)
            {
                return;
            }
        }
    }

    /// <summary>Players take turns: next is whose last gift was finished longest ago.</summary>
    private Job? Next(Call call) => call.Data.List($"""
        SELECT id, player, character, gift, wishes FROM gifts WHERE ended IS NULL
        ORDER BY (SELECT max(ended) FROM gifts AS earlier WHERE earlier.player = gifts.player), sent LIMIT {Places}
        """, row => new Job(row.GetString(0), row.GetInt64(1), row.GetString(2), row.GetString(3), JsonSerializer.Deserialize<Keepsake[]>(row.GetString(4))!))
        .Find(job => _percent.TryAdd(job.Id, 0));

    private async Task Make(Job job)
    {
        bool isKept = false;
        try
        {
            Acquaintance player = await _endpoints.Do(job.Player, call => Talks.Know(call, job.Character));
            job.Wishes[0] = GiftWishes.Sign(job.Wishes[0], player);
            isKept = await TryPaint(job) && await _endpoints.Do(job.Player, call => Finish(call, job));
            if (!isKept)
                await _endpoints.Do(job.Player, call => PayBack(call, job));
        }
        finally
        {
            if (!isKept && !_endpoints.End.IsCancellationRequested)
                Array.ForEach(job.Memories, memory => Memories.DeleteFiles(_folder, memory));
            _percent.TryRemove(job.Id, out _);
        }
    }

    private async Task<bool> TryPaint(Job job)
    {
        for (int attempt = 0; attempt < Tries; attempt++)
        {
            try
            {
                for (int i = 0; i < job.Wishes.Length; i++)
                {
                    int before = i;
                    using var patience = CancellationTokenSource.CreateLinkedTokenSource(_endpoints.End);
                    patience.CancelAfter(Patience);
                    string folder = Directory.CreateDirectory(Path.Combine(_folder, job.Memories[i])).FullName;
                    await _painter.Paint(job.Wishes[i], folder, share => _percent[job.Id] = (int)((before + share) * 100 / job.Wishes.Length), patience.Token);
                }

                return true;
            }
            catch (Exception error) when (!_endpoints.End.IsCancellationRequested)
            {
                Log.Error($"[Server] What {job.Character} was to get for {job.Gift} could not be made", error);
            }
        }

        return false;
    }

    /// <summary>Gives the player everything at once: the memories, what the gift does, and the end of the job.</summary>
    private static bool Finish(Call call, Job job)
    {
        // The player may have deleted the account meanwhile.
        if (call.Data.Execute($"UPDATE gifts SET ended = {call.Now} WHERE id = {job.Id}") == 0)
            return false;
        for (int i = 0; i < job.Wishes.Length; i++)
            Memories.Add(call, job.Memories[i], job.Character, job.Gift, job.Wishes[i]);
        Gifts.Enjoy(call, job.Id);
        return true;
    }

    private static bool PayBack(Call call, Job job)
    {
        (int coin, int diamond) = call.Data.First(
            $"UPDATE gifts SET ended = {call.Now} WHERE id = {job.Id} RETURNING coin, diamond", row => (row.Int(0), row.Int(1)));
        if (coin + diamond > 0)
            SpecialRewards.Issue(call, "gift " + job.Id, "gift_failure", coin: coin, diamond: diamond);
        return true;
    }

    /// <summary>Something to be made, with a wish for each memory that will come of it.</summary>
    private sealed record Job(string Id, long Player, string Character, string Gift, Keepsake[] Wishes)
    {
        public string[] Memories { get; } = [.. Wishes.Select((_, index) => index == 0 ? Id : $"{Id}-{index + 1}")];
    }
}
