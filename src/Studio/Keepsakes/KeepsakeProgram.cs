using System.Diagnostics;
using System.Globalization;
using System.IO.Compression;
using System.Text.Json;
using Solvira.Engine;

namespace Solvira.Studio.Keepsakes;

/// <summary>What is to be painted, and out of what.</summary>
/// <param name="Recipes">The folder that holds the recipes of people and things.</param>
/// <param name="Bundles">Where the finished pictures of places lie: the archive of each by the picture's key.</param>
/// <param name="Folder">Where the new pictures go.</param>
/// <param name="Wishes">What each picture shows, by its file's name.</param>
public sealed record KeepsakeOrder(
    string Recipes, IReadOnlyDictionary<string, string> Bundles, string Folder, IReadOnlyDictionary<string, Keepsake> Wishes);

/// <summary>
/// Paints what players get for their gifts in a program of its own: it needs hundreds of megabytes for some seconds, and steps
/// back behind everything that players notice.
/// </summary>
public static class KeepsakeProgram
{
    /// <summary>The word by which the program knows what it was started for.</summary>
    internal const string Word = "keepsake";

    private static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web);

    /// <summary>Ends when all pictures are there. Mistakes in the recipes are an <see cref="InvalidDataException"/>.</summary>
    /// <param name="progress">Hears which share of the work is done.</param>
    public static async Task Paint(KeepsakeOrder order, IProgress<double> progress, CancellationToken cancellation)
    {
        using Process program = Process.Start(StudioProgram.With(Word)) ?? throw new InvalidOperationException("Nothing can be painted here.");
        using CancellationTokenRegistration end = cancellation.Register(program.Kill);
        await program.StandardInput.WriteLineAsync(JsonSerializer.Serialize(order, Format));
        await program.StandardInput.FlushAsync(CancellationToken.None);
        Task<string> complaints = program.StandardError.ReadToEndAsync(CancellationToken.None);
        while (await program.StandardOutput.ReadLineAsync(CancellationToken.None) is { } line)
            progress.Report(double.Parse(line, CultureInfo.InvariantCulture));
        await program.WaitForExitAsync(CancellationToken.None);
        cancellation.ThrowIfCancellationRequested();
        if (program.ExitCode != 0)
            throw new InvalidDataException($"A gift could not be painted. {await complaints}");
    }

    /// <summary>The program's own side: reads one order, says how far it is, and ends.</summary>
    internal static int Serve()
    {
        using var itself = Process.GetCurrentProcess();
        itself.PriorityClass = ProcessPriorityClass.BelowNormal;
        KeepsakeOrder order = JsonSerializer.Deserialize<KeepsakeOrder>(Console.ReadLine()!, Format)!;
        // It ends with whoever ordered.
        Task.Run(() =>
        {
            Console.ReadLine();
            Environment.Exit(1);
        }).Forget();
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        var craft = new KeepsakesCraft(order.Recipes, key => Unpack(order.Bundles[key], key));
        int done = 0;
        foreach (var (name, wish) in order.Wishes)
        {
            int before = done++;
            foreach (var (file, content) in craft.Make(name, wish, share => Console.WriteLine(((before + share) / order.Wishes.Count).ToString("0.00"))))
                File.WriteAllBytes(Path.Combine(order.Folder, file), content);
        }

        return 0;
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
