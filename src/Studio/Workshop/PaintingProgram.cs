using System.Diagnostics;
using System.Text.Json;
using Solvira.Engine;

namespace Solvira.Studio;

/// <summary>
/// A workshop in a program of its own, because painting takes gigabytes that a game must not keep. It begins with what
/// will be needed first, makes whatever it is asked for meanwhile, and ends when all is done, or with the program that
/// started it. The next order starts it again.
/// </summary>
/// <param name="project">The folder that holds <c>content</c>.</param>
/// <param name="ahead">Labels of what is made before anybody asks, in this order.</param>
public sealed class PaintingProgram(string project, params string[] ahead) : IDisposable
{
    private readonly Lock _lock = new();
    private readonly Dictionary<string, Order> _orders = [];
    private readonly TaskCompletionSource _catalogue = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private Process? _process;

    /// <summary>The folder with everything that is made.</summary>
    public string Output { get; } = Workshop.OutputOf(project);

    /// <summary>Starts painting, and ends when the catalogue lists what the present sources describe, or nobody can say.</summary>
    public Task RenewCatalogue()
    {
        lock (_lock)
            Start();
        return _catalogue.Task;
    }

    /// <summary>Has a bundle made. An unknown name ends with a <see cref="KeyNotFoundException"/>, a mistake in the recipes with its message.</summary>
    /// <param name="bundle">The name in the catalogue.</param>
    /// <param name="progress">Hears which share of the files is there.</param>
    public Task<Bundle> Make(string bundle, IProgress<double>? progress = null)
    {
        lock (_lock)
        {
            if (!_orders.TryGetValue(bundle, out Order? order))
            {
                Process process = Start();
                _orders[bundle] = order = new Order(process);
                Send(process, bundle);
            }

            if (progress != null)
                order.Progress += progress.Report;
            return order.Bundle.Task;
        }
    }

    public void Dispose()
    {
        lock (_lock)
            Stop();
    }

    private void Stop()
    {
        // It ends when nobody can order any more.
        _process?.StandardInput.Close();
        _process = null;
    }

    private Process Start()
    {
        if (_process is { HasExited: false })
            return _process;
        ProcessStartInfo start = StudioProgram.With(["serve", .. ahead]);
        start.WorkingDirectory = project;
        Process process = new() { StartInfo = start, EnableRaisingEvents = true };
        process.OutputDataReceived += (_, line) => Hear(line.Data);
        process.ErrorDataReceived += static (_, line) => Complain(line.Data);
        process.Exited += (_, _) => GiveUp(process);
        process.Start();
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
        return _process = process;
    }

    private static void Send(Process process, string bundle)
    {
        try
        {
            process.StandardInput.WriteLine(JsonSerializer.Serialize(bundle));
        }
        catch (IOException)
        {
            // It has just ended, and everybody who waits for it hears of that.
        }
    }

    private static void Complain(string? line)
    {
        if (!string.IsNullOrEmpty(line))
            Log.Warning("[Content] " + line);
    }

    private void Hear(string? line)
    {
        if (line == null)
            return;
        Answer answer = JsonSerializer.Deserialize<Answer>(line)!;
        // Whatever it says, it has written the catalogue before.
        _catalogue.TrySetResult();
        lock (_lock)
        {
            if (answer.IsIdle && _orders.Count == 0)
                Stop();
            if (answer.IsIdle || !_orders.TryGetValue(answer.Name, out Order? order))
                return;
            if (answer.Progress is { } share)
            {
                order.Progress?.Invoke(share);
                return;
            }

            _orders.Remove(answer.Name);
            if (answer.Bundle != null)
                order.Bundle.SetResult(answer.Bundle);
            else
                order.Bundle.SetException(answer.Mistake == null ? new KeyNotFoundException(answer.Name) : new InvalidDataException(answer.Mistake));
        }
    }

    private void GiveUp(Process process)
    {
        // What it said last may still be on its way.
        process.WaitForExit();
        _catalogue.TrySetResult();
        lock (_lock)
        {
            foreach (var (name, order) in _orders.Where(order => order.Value.Process == process).ToArray())
            {
                _orders.Remove(name);
                order.Bundle.SetException(new InvalidDataException("The program that makes the content has ended."));
            }
        }
    }

    private sealed class Order(Process process)
    {
        public Process Process => process;

        public TaskCompletionSource<Bundle> Bundle { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public Action<double>? Progress { get; set; }
    }
}
