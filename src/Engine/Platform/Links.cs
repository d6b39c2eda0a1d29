using System.Diagnostics;
using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace Solvira.Engine;

/// <summary>
/// Links that open the game. The system starts the program anew for each; a second program of the same player hands its
/// link to the one that runs, and ends.
/// </summary>
public sealed class Links(string launch = "")
{
    private const int Longest = 4096;

    /// <summary>How long a start waits for a program that is still starting itself, or saving before its end.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    /// <summary>A link reached the running game. An empty one says that the player only started the game again.</summary>
    public event Action<string>? Activated;

    /// <summary>The link with which the program was opened, or an empty text.</summary>
    public string Launch => launch;

    /// <summary>
    /// Makes this the only program that runs on a folder, as long as the answer is kept. Null: another one does, and has
    /// got the link.
    /// </summary>
    public static IDisposable? Claim(PlayerFolder folder, string link)
    {
        var waited = Stopwatch.StartNew();
        while (!HandOver(folder, link))
        {
            try
            {
                return new FileStream(folder.File("running"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            }
            catch (IOException error)
            {
                if (waited.Elapsed > Patience)
                    throw new IOException("Solvira is running already, but does not answer.", error);
                Thread.Sleep(20);
            }
        }

        return null;
    }

    /// <summary>Takes links from later starts until it is cancelled.</summary>
    public Task Listen(PlayerFolder folder, Scheduler scheduler, CancellationToken cancellation) =>
        // While one reads a link the other one waits for the next.
        Task.WhenAll(Hear(folder, scheduler, cancellation), Hear(folder, scheduler, cancellation));

    private async Task Hear(PlayerFolder folder, Scheduler scheduler, CancellationToken cancellation)
    {
        byte[] buffer = new byte[Longest];
        while (true)
        {
            await using var pipe = new NamedPipeServerStream(
                PipeOf(folder), PipeDirection.In, 2, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            try
            {
                await pipe.WaitForConnectionAsync(cancellation).ConfigureAwait(false);
                int length = await pipe.ReadAtLeastAsync(buffer, Longest, throwOnEndOfStream: false, cancellation).ConfigureAwait(false);
                string link = Encoding.UTF8.GetString(buffer, 0, length);
                scheduler.Post(() => Activated?.Invoke(link));
            }
            catch (IOException error)
            {
                Log.Warning($"[Links] One was lost: {error.Message}");
            }
        }
    }

    private static bool HandOver(PlayerFolder folder, string link)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", PipeOf(folder), PipeDirection.Out, PipeOptions.CurrentUserOnly);
            pipe.Connect(0);
            pipe.Write(Encoding.UTF8.GetBytes(link));
            return true;
        }
        catch (Exception error) when (error is TimeoutException or IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private static string PipeOf(PlayerFolder folder) =>
        "solvira-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(folder.Path)).AsSpan(0, 8));
}
