using System.Globalization;
using System.Security.Cryptography;
using Microsoft.AspNetCore.Http;
using Solvira.ApiTypes.User;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>Signing in, which makes an account for whom nobody knows yet, and what belongs to the account itself.</summary>
internal static class Accounts
{
    public static void Map(Endpoints endpoints, Settings settings)
    {
        endpoints.SignIn<UserSignInRequest, UserSignInResponse>(
            "/user/sign-in", (context, data, now, body) => SignIn(context.Request.Headers, data, settings, now, body));
        endpoints.Post<SetPushTokenRequest>("/user/push-token", SetPushToken);
        endpoints.Post<UserChangeLanguageRequest>("/user/change-language", SetLanguage);
        endpoints.Delete("/user/delete-account", Delete);
    }

    /// <summary>The device's distance from UTC in minutes, as its own clock shows it. Time zones lie a quarter of an hour apart.</summary>
    public static int UtcOffset(string? localDate, DateTimeOffset now)
    {
        if (!DateTime.TryParse(localDate, CultureInfo.InvariantCulture, out DateTime local))
            return 0;
        double quarters = Math.Round((local - now.UtcDateTime).TotalMinutes / 15);
        return (int)Math.Clamp(quarters * 15, -12 * 60, 14 * 60);
    }

    private static UserSignInResponse SignIn(IHeaderDictionary headers, Database data, Settings settings, DateTimeOffset now, UserSignInRequest body)
    {
        string userId = Refuse.Text(body.user_id, 128);
        Refuse.Unless(headers[Headers.UserId] == userId, "The header names another user.");
        string key = Refuse.Text(headers[Headers.Identity], 256);
        long player = Open(data, userId, Sessions.Hash(key)) ?? Create(data, settings.Start, now, body, Sessions.Hash(key));
        data.Execute($"""
            UPDATE players SET provider = {body.provider}, platform = {body.platform}, version = {body.version},
                language = {body.language}, push_token = {body.push_token}, utc_offset = {UtcOffset(body.local_date, now)}
            WHERE id = {player}
            """);
        data.Execute($"DELETE FROM sessions WHERE player = {player} AND used < {now.AddDays(-settings.SessionDays)}");
        Posts.Forget(data, player, now.AddDays(-settings.AnswerDays));
        var answer = data.First($"SELECT banned, login_reward_no, login_reward_date FROM players WHERE id = {player}", row => new UserSignInResponse
        {
            login_ban = row.Flag(0),
            last_login_reward_no = row.Int(1),
            last_login_reward_date = row.Text(2),
        })!;
        answer.special_rewards = [];
        answer.special_packages_v2 = [];
        answer.rewarded_ad_recovered = [];
        answer.latest_android_version = answer.latest_ios_version = GameServer.Version;
        answer.min_required_version = settings.OldestVersion;
        if (!answer.login_ban)
            answer.session_token = Sessions.Begin(data, player, headers[Headers.DeviceId].ToString(), now);
        return answer;
    }

    private static long? Open(Database data, string userId, byte[] identity)
    {
        (long player, byte[]? known) = data.First(
            $"SELECT id, identity FROM players WHERE user_id = {userId}", row => (row.GetInt64(0), row.GetFieldValue<byte[]>(1)));
        if (player == 0)
            return null;
        if (!CryptographicOperations.FixedTimeEquals(known, identity))
            throw new Refusal(StatusCodes.Status403Forbidden, "This account opens only with its own key.");
        return player;
    }

    private static long Create(Database data, StartSettings start, DateTimeOffset now, UserSignInRequest body, byte[] identity) => data.Value<long>($"""
        INSERT INTO players (user_id, identity, created, name, level, exp, coin, diamond, dialogue_ticket, skip_ads,
            energy, energy_since, character, thirst, hunger, needs_since)
        VALUES ({body.user_id}, {identity}, {now}, {Profile.Shorten(body.name)}, 1, 0, {start.Coin}, {start.Diamond}, {start.DialogueTicket},
            {start.SkipAds}, {start.Energy}, {now}, {start.Character}, {start.Need}, {start.Need}, {now})
        RETURNING id
        """);

    private static void SetPushToken(Call call, SetPushTokenRequest body) =>
        call.Data.Execute($"UPDATE players SET push_token = {body.push_token} WHERE id = {call.Player}");

    private static void SetLanguage(Call call, UserChangeLanguageRequest body) =>
        call.Data.Execute($"UPDATE players SET language = {Refuse.Text(body.language)} WHERE id = {call.Player}");

    /// <summary>Forgets the player. Everything that refers to them goes too.</summary>
    private static void Delete(Call call) => call.Data.Execute($"DELETE FROM players WHERE id = {call.Player}");
}
