using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>Who is who. User ids are no secret, so each request also carries the token that a sign-in answered.</summary>
internal static class Sessions
{
    /// <summary>
    /// Gives the device a new session, and says the token. Two devices would overwrite each other's numbers and boards, so
    /// the player's others end.
    /// </summary>
    public static string Begin(Call call)
    {
        string token = RandomNumberGenerator.GetHexString(64, lowercase: true);
        string device = call.Header(Headers.DeviceId) ?? "";
        call.Data.Execute($"DELETE FROM sessions WHERE player = {call.Player} AND device = {device}");
        call.Data.Execute($"UPDATE sessions SET ended = 1 WHERE player = {call.Player}");
        call.Data.Execute($"INSERT INTO sessions (token, player, device, used) VALUES ({Hash(token)}, {call.Player}, {device}, {call.Now})");
        return token;
    }

    /// <summary>Ends the sessions of devices that were put away.</summary>
    public static void Forget(Call call) =>
        call.Data.Execute($"DELETE FROM sessions WHERE player = {call.Player} AND used < {call.Now.AddDays(-call.Settings.SessionDays)}");

    /// <summary>The player who sent a request, or a refusal when the session isn't theirs.</summary>
    public static long PlayerOf(Database data, IHeaderDictionary headers, DateTimeOffset now)
    {
        string? userId = headers[Headers.UserId], token = headers[Headers.Session];
        if (string.IsNullOrEmpty(userId) || string.IsNullOrEmpty(token))
            throw SignInFirst();
        byte[] hash = Hash(token);
        (long player, DateTimeOffset used, bool ended) = data.First(
            $"SELECT player, used, ended FROM sessions JOIN players ON players.id = player WHERE token = {hash} AND user_id = {userId}",
            row => (row.GetInt64(0), row.Time(1), row.Flag(2)));
        if (player == 0)
            throw SignInFirst();
        if (ended)
            throw new Refusal(StatusCodes.Status423Locked, "The player goes on on another device.");
        if (now - used > TimeSpan.FromDays(1))
            data.Execute($"UPDATE sessions SET used = {now} WHERE token = {hash}");
        return player;
    }

    /// <summary>What is kept in place of a secret: enough to recognise it, useless to a thief.</summary>
    public static byte[] Hash(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));

    private static Refusal SignInFirst() => new(StatusCodes.Status401Unauthorized, "Sign in first.");
}
