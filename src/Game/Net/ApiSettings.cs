namespace Solvira.Net;

/// <summary>What the program tells the client about itself and its server, before anything is sent.</summary>
/// <param name="Address">Scheme, host and port of the server, without a slash at the end.</param>
/// <param name="DeviceId">Tells the player's devices apart.</param>
/// <param name="AppVersion">The program's version, "1.2.3".</param>
/// <param name="DataFolder">Where the keys of the player's accounts are kept.</param>
public sealed record ApiSettings(string Address, string DeviceId, string AppVersion, string DataFolder)
{
    private static ApiSettings? _current;

    /// <summary>The server of this run. The program sets it when it starts.</summary>
    public static ApiSettings Current
    {
        get => _current ?? throw new InvalidOperationException("No server was named.");
        set => _current = value;
    }

    /// <summary>How long an answer may take. A player who waits longer believes that the game has died.</summary>
    public TimeSpan Patience { get; init; } = TimeSpan.FromSeconds(30);
}
