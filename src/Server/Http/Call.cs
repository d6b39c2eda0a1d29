using System.Globalization;
using Microsoft.AspNetCore.Http;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>A player's request while it is answered. It has the database to itself.</summary>
internal sealed class Call(HttpContext context, Database data, Settings settings, DateTimeOffset now, long player)
{
    public Database Data => data;

    public Settings Settings => settings;

    public DateTimeOffset Now => now;

    /// <summary>The player's number in the database.</summary>
    public long Player => player;

    /// <summary>Where the player reaches this server: scheme, host and port, without a slash at the end.</summary>
    public string Address => $"{context.Request.Scheme}://{context.Request.Host}";

    /// <summary>A part of the path, or else a value of the query.</summary>
    public string this[string name] => Part(context, name);

    public static string Part(HttpContext context, string name) => context.Request.RouteValues[name] is string part
        // Everything else is unescaped already.
        ? part.Replace("%2F", "/")
        : context.Request.Query[name].ToString();

    /// <summary>The same request, once it is known who sends it.</summary>
    public Call As(long who) => new(context, data, settings, now, who);

    public int Number(string name)
    {
        string text = this[name];
        if (text.Length == 0)
            return 0;
        Refuse.Unless(int.TryParse(text, CultureInfo.InvariantCulture, out int number) && number >= 0, $"{name} is no number.");
        return number;
    }

    public DateTimeOffset Time(string name)
    {
        const DateTimeStyles utc = DateTimeStyles.AssumeUniversal;
        Refuse.Unless(DateTimeOffset.TryParse(this[name], CultureInfo.InvariantCulture, utc, out DateTimeOffset time), $"{name} is no time.");
        return time;
    }

    public string? Header(string name) => context.Request.Headers[name];

    /// <summary>Tells the client which of the server's own changes it knows from now on; see <see cref="Headers.Seen"/>.</summary>
    public void Tell(string name, long change)
    {
        context.Response.Headers[name] = change.ToString(CultureInfo.InvariantCulture);
        data.Execute($"""
            INSERT INTO told VALUES ({player}, {name}, {change})
            ON CONFLICT DO UPDATE SET change = excluded.change WHERE change <> excluded.change
            """);
    }

    /// <summary>The last of the server's changes that the client knew when it counted what it sends.</summary>
    public long Seen(string name) => long.TryParse(Header(name), out long change)
        ? change
        : data.Value<long>($"SELECT change FROM told WHERE player = {player} AND name = {name}");
}

/// <summary>A request that the rules don't allow. Nothing of it has happened.</summary>
internal sealed class Refusal(int status, string reason) : Exception(reason)
{
    public int Status => status;
}

internal static class Refuse
{
    /// <summary>Refuses what no honest client sends.</summary>
    public static void Unless(bool sound, string reason)
    {
        if (!sound)
            throw new Refusal(StatusCodes.Status400BadRequest, reason);
    }

    /// <summary>Refuses an id, a key or a name that is missing or longer than any real one.</summary>
    public static string Text(string? text, int longest = 64)
    {
        Unless(!string.IsNullOrEmpty(text) && text.Length <= longest, "A text is missing or too long.");
        return text!;
    }
}
