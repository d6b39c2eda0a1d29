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

    /// <summary>A link reached the running game. An empty one says that the player only started the game again.</summary>
    public event Action<string>? Activated;

    /// <summary>The link with which the program was opened, or an empty text.</summary>
    public string Launch => launch;

    /// <summary>Hands a link to the program that already runs on this folder. False: there is none.</summary>
    public static bool HandOver(PlayerFolder folder, string link)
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

    /// <summary>Takes links from later starts, until the program ends.</summary>
    public async Task Listen(PlayerFolder folder, Scheduler scheduler, CancellationToken cancellation = default)
    {
        byte[] buffer = new byte[Longest];
        NamedPipeServerStream next = Listen(folder);
        while (true)
        {
            await using NamedPipeServerStream pipe = next;
            await pipe.WaitForConnectionAsync(cancellation).ConfigureAwait(false);
            // The next one listens before this one ends, or a link that comes in between would be lost.
            next = Listen(folder);
            int length = await pipe.ReadAtLeastAsync(buffer, Longest, throwOnEndOfStream: false, cancellation).ConfigureAwait(false);
            string link = Encoding.UTF8.GetString(buffer, 0, length);
            scheduler.Post(() => Activated?.Invoke(link));
        }
    }

    private static NamedPipeServerStream Listen(PlayerFolder folder) =>
        new(PipeOf(folder), PipeDirection.In, 2, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);

    private static string PipeOf(PlayerFolder folder) =>
        "solvira-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(folder.Path)).AsSpan(0, 8));
}
