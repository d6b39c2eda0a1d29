using System.Diagnostics;
using System.Globalization;
using System.IO.Compression;
using System.Text.Json;
using Solvira.Engine;

namespace Solvira.Studio.Keepsakes;

/// <summary>What is to be made, and out of what.</summary>
/// <param name="Recipes">The folder that holds the recipes of people and things.</param>
/// <param name="Bundles">The archives in which its place and its music lie finished, by their keys.</param>
/// <param name="Folder">Where the files go.</param>
public sealed record KeepsakeOrder(string Recipes, IReadOnlyDictionary<string, string> Bundles, string Folder, Keepsake Wish);

/// <summary>
/// Makes what players get for their gifts in a program of its own: it needs hundreds of megabytes for some seconds, and steps
/// back behind everything that players notice.
/// </summary>
public static class KeepsakeProgram
{
    /// <summary>The word by which the program knows what it was started for.</summary>
    internal const string Word = "keepsake";

    /// <summary>Whether ffmpeg is installed, which packs films.</summary>
    public static bool CanFilm { get; } = (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator)
        .Any(folder => File.Exists(Path.Combine(folder, OperatingSystem.IsWindows() ? "ffmpeg.exe" : "ffmpeg")));

    /// <summary>Ends when all files are there, or with an <see cref="InvalidDataException"/> that says what went wrong.</summary>
    /// <param name="progress">Hears which share of the work is done.</param>
    public static async Task Make(KeepsakeOrder order, Action<double> progress, CancellationToken cancellation)
    {
        using Process program = Process.Start(StudioProgram.With(Word)) ?? throw new InvalidOperationException("Nothing can be painted here.");
        using CancellationTokenRegistration end = cancellation.Register(() => program.Kill(entireProcessTree: true));
        Task<string> complaints = program.StandardError.ReadToEndAsync(CancellationToken.None);
        await program.StandardInput.WriteLineAsync(JsonSerializer.Serialize(order));
        await program.StandardInput.FlushAsync(CancellationToken.None);
        while (await program.StandardOutput.ReadLineAsync(CancellationToken.None) is { } line)
            progress(double.Parse(line, CultureInfo.InvariantCulture));
        await program.WaitForExitAsync(CancellationToken.None);
        cancellation.ThrowIfCancellationRequested();
        if (program.ExitCode != 0)
            throw new InvalidDataException(await complaints);
    }

    /// <summary>The program's own side: reads one order, says how far it is, and ends.</summary>
    internal static int Serve()
    {
        using var itself = Process.GetCurrentProcess();
        itself.PriorityClass = ProcessPriorityClass.BelowNormal;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        KeepsakeOrder order = JsonSerializer.Deserialize<KeepsakeOrder>(Console.ReadLine()!)!;
        // It ends with whoever ordered.
        Task.Run(() =>
        {
            Console.ReadLine();
            Environment.Exit(1);
        }).Forget();
        try
        {
            new KeepsakesCraft(order.Recipes, key => Unpack(order.Bundles[key], key))
                .Make(order.Wish, order.Folder, share => Console.WriteLine(share.ToString("0.00")));
            return 0;
        }
        catch (Exception error)
        {
            Console.Error.WriteLine(Mistakes.Of(error));
            return 1;
        }
    }

    private static byte[] Unpack(string bundle, string key)
    {
        using ZipArchive archive = ZipFile.OpenRead(bundle);
        ZipArchiveEntry entry = archive.GetEntry(key) ?? throw new KeyNotFoundException($"{bundle} does not hold {key}.");
        byte[] content = new byte[entry.Length];
        using Stream file = entry.Open();
        file.ReadExactly(content);
        return content;
    }
}
