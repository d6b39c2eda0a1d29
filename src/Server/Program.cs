/*
 * Runs the game server as a console process until SIGINT or SIGTERM. Main turns the arguments into
 * options through Read, starts the server, prints its address to standard output and waits on a
 * task that the signal handler completes. Complaints go to standard error. The exit code is 0
 * after a signal, and 1 for unusable options or an expected file, access or socket error.
 */
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Solvira.Engine;

namespace Solvira.Server;

/// <summary>The server alone: <c>dotnet run --project src/Server -- --port 5080 --data FOLDER</c></summary>
internal static class Program
{
    private static async Task<int> Main(string[] arguments)
    {
        Log.Written += (level, message) =>
        {
            if (level != LogLevel.Info)
                Console.Error.WriteLine(message);
        };
        if (Read(arguments) is not { } options)
        {
            Console.Error.WriteLine("Options: --data FOLDER [--port NUMBER] [--host ADDRESS] [--content FOLDER]");
            return 1;
        }

        var end = new TaskCompletionSource();
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        try
        {
            using GameContent? content = options.ContentFolder == null ? new() : null;
            await using GameServer server = await GameServer.Start(content?.OfferBy(options) ?? options);
            if (server.Loss is { } loss)
                Console.Error.WriteLine(loss.BackTo == null ? "The saved game was damaged. All players begin anew." : $"The saved game was damaged. This is its copy of {loss.BackTo:u}.");
            Console.WriteLine(server.Address);
            await end.Task;
            return 0;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SocketException)
        {
            // A port that is taken, an address of another machine, a folder that can't be written, a saved game of a newer version.
            Console.Error.WriteLine(error.Message);
            return 1;
        }

        void End(PosixSignalContext signal)
        {
            // Without this the default handling of the signal would end the process before Main
            // could dispose the server.
            signal.Cancel = true;
            // A second signal finds the task completed, where SetResult would throw.
            end.TrySetResult();
        }
    }

    private static GameServerOptions? Read(string[] arguments)
    {
        var options = new GameServerOptions("");
        for (int i = 0; i + 1 < arguments.Length; i += 2)
        {
            string value = arguments[i + 1];
            options = arguments[i] switch
            {
                "--data" => options with { DataFolder = value },
                "--port" when ushort.TryParse(value, out ushort port) => options with { Port = port },
                "--host" when IPAddress.TryParse(value, out IPAddress? host) => options with { Host = host },
                "--content" => options with { ContentFolder = value },
                _ => null!,
            };
            // An unknown name and a value that doesn't parse both end in the null arm: `--port
            // 70000` is beyond ushort, so its guard fails.
            if (options == null)
                return null;
        }

        // The loop passes over a last name without its value, so an odd count is refused here, as
        // is a data folder that was left out or empty.
        return arguments.Length % 2 == 0 && options.DataFolder.Length > 0 ? options : null;
    }
}
