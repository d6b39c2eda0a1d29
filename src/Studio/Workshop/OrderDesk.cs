using System.Text.Json;
using Solvira.Engine;

namespace Solvira.Studio;

/// <summary>A line to the program that asked for a bundle: how far it is, then the bundle or the mistake. Without any of them, nobody knows the name.</summary>
internal sealed record Answer(string Name, double? Progress = null, Bundle? Bundle = null, string? Mistake = null);

/// <summary>The workshop's side of a <see cref="PaintingProgram"/>: reads an order a line, and answers in lines.</summary>
internal sealed class OrderDesk(Workshop workshop)
{
    private int _orders;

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
            Task.Run(() => Say(Make(name)));
        }

        // Nobody is there to use what is still being made.
        Environment.Exit(0);
    }

    private static void Say(Answer answer) => Console.WriteLine(JsonSerializer.Serialize(answer));

    private void MakeAhead(string[] labels)
    {
        foreach (string label in labels)
        {
            try
            {
                workshop.Make(workshop.BundlesOf([label]), rests: () => _orders > 0);
            }
            catch (Exception mistake)
            {
                Console.Error.WriteLine(Mistakes.Of(mistake));
            }
        }

        // From now on it mostly waits, and must not keep what painting took.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, true, true);
    }

    private Answer Make(string name)
    {
        Interlocked.Increment(ref _orders);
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
        finally
        {
            Interlocked.Decrement(ref _orders);
        }
    }

    /// <summary>Unlike the system's, it says things at once and in order.</summary>
    private sealed class Progress(Action<MakingProgress> report) : IProgress<MakingProgress>
    {
        public void Report(MakingProgress value) => report(value);
    }
}
