using System.Text.Json;
using Solvira.Engine;

namespace Solvira.Studio;

/// <summary>A line to the program that asked for a bundle: how far it is, then the bundle or the mistake. Without any of them, nobody knows the name.</summary>
/// <param name="IsIdle">Nothing is left to do, and whoever ordered may close the desk.</param>
internal sealed record Answer(string Name, double? Progress = null, Bundle? Bundle = null, string? Mistake = null, bool IsIdle = false);

/// <summary>The workshop's side of a <see cref="PaintingProgram"/>: reads an order a line, and answers in lines.</summary>
internal sealed class OrderDesk(Workshop workshop)
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    /// <summary>What is being done. Making ahead counts as one.</summary>
    private int _works = 1;

    /// <summary>Serves until nobody can order any more.</summary>
    /// <param name="ahead">Labels of what is made without an order.</param>
    public void Open(string[] ahead)
    {
        // Most of them wait: for a place, or for a file that another one makes.
        ThreadPool.SetMinThreads(16 * Environment.ProcessorCount, Environment.ProcessorCount);
        workshop.WriteCatalogue();
        Say(new(Catalogue.FileName));
        Task.Run(() => MakeAhead(ahead));
        while (Console.ReadLine() is { } order)
        {
            string name = JsonSerializer.Deserialize<string>(order)!;
            Interlocked.Increment(ref _works);
            Task.Run(() =>
            {
                Say(Make(name));
                return EndWork();
            });
        }

        // Nobody is there to use what is still being made.
        Environment.Exit(0);
    }

    private static void Say(Answer answer) => Console.WriteLine(JsonSerializer.Serialize(answer));

    private async Task EndWork()
    {
        if (Interlocked.Decrement(ref _works) > 0)
            return;
        // Orders seldom come alone, and a new workshop reads all recipes again.
        await Task.Delay(Patience);
        if (_works == 0)
            Say(new("", IsIdle: true));
    }

    private Task MakeAhead(string[] labels)
    {
        foreach (string label in labels)
        {
            try
            {
                workshop.Make(workshop.BundlesOf([label]), rests: () => _works > 1);
            }
            catch (Exception mistake)
            {
                Console.Error.WriteLine(Mistakes.Of(mistake));
            }
        }

        return EndWork();
    }

    private Answer Make(string name)
    {
        try
        {
            if (!workshop.Knows(name))
                return new(name);
            workshop.Make([name], new Progress(made => Say(new(name, (double)made.Done / made.Total))));
            return new(name, Bundle: workshop.Make(name));
        }
        catch (Exception mistake)
        {
            return new(name, Mistake: Mistakes.Of(mistake));
        }
    }

    /// <summary>Unlike the system's, it says things at once and in order.</summary>
    private sealed class Progress(Action<MakingProgress> report) : IProgress<MakingProgress>
    {
        public void Report(MakingProgress value) => report(value);
    }
}
