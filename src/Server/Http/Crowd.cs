using System.Collections.Concurrent;
using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Solvira.Server;

/// <summary>Counts who is there at the same time, so that nobody takes the room of all others.</summary>
/// <param name="mostOfOne">How often one may be there.</param>
internal sealed class Crowd<T>(int mostOfOne) where T : notnull
{
    private readonly ConcurrentDictionary<T, int> _there = new();

    /// <summary>Lets somebody in, who leaves when the answer is disposed. Null when that would be too often.</summary>
    public IDisposable? Enter(T who)
    {
        var place = new Place(this, who);
        if (_there.AddOrUpdate(who, 1, static (_, count) => count + 1) <= mostOfOne)
            return place;
        place.Dispose();
        return null;
    }

    private void Leave(T who)
    {
        // The last one takes the entry along, unless another has come meanwhile.
        if (_there.AddOrUpdate(who, 0, static (_, count) => count - 1) == 0)
            _there.TryRemove(new(who, 0));
    }

    private sealed class Place(Crowd<T> crowd, T who) : IDisposable
    {
        public void Dispose() => crowd.Leave(who);
    }
}

/// <summary>How many connections the server holds. Each is an open file, and a server that may open no more ends.</summary>
internal static class Connections
{
    private const int UsualFiles = 1024;

    /// <summary>Half of the files that the system allows, because everything else opens some as well.</summary>
    public static int MostInAll(Settings settings) => Math.Min(settings.MostConnections, OpenFiles() / 2);

    /// <summary>Closes at once what one machine opens beyond its share.</summary>
    public static Func<ConnectionDelegate, ConnectionDelegate> LimitEach(Settings settings)
    {
        var crowd = new Crowd<IPAddress>(Math.Min(settings.MostConnectionsOfOne, MostInAll(settings) / 2));
        return next => async connection =>
        {
            IPAddress from = (connection.RemoteEndPoint as IPEndPoint)?.Address ?? IPAddress.None;
            using IDisposable? place = crowd.Enter(from);
            if (place == null)
                connection.Abort();
            else
                await next(connection);
        };
    }

    private static int OpenFiles()
    {
        const string limits = "/proc/self/limits", name = "Max open files";
        string? line = File.Exists(limits) ? File.ReadLines(limits).FirstOrDefault(static line => line.StartsWith(name, StringComparison.Ordinal)) : null;
        return int.TryParse(line?[name.Length..].Split(' ', StringSplitOptions.RemoveEmptyEntries)[0], out int most) ? most : UsualFiles;
    }
}
