using System.Globalization;
using System.Security.Cryptography;
using Microsoft.AspNetCore.Http;
using Solvira.ApiTypes.User;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>Signing in, which makes an account for whom nobody knows yet, and what belongs to the account itself.</summary>
internal static class Accounts
{
    /// <param name="memories">Where the files of all memories lie.</param>
    public static void Map(Endpoints endpoints, string memories)
    {
        endpoints.PostAsStranger<UserSignInRequest, UserSignInResponse>("/user/sign-in", SignIn);
        endpoints.Post<SetPushTokenRequest>("/user/push-token", SetPushToken);
        endpoints.Post<UserChangeLanguageRequest>("/user/change-language", SetLanguage);
        endpoints.Delete("/user/delete-account", call => Delete(call, memories));
    }

    /// <summary>The device's distance from UTC in minutes, as its own clock shows it. Time zones lie a quarter of an hour apart.</summary>
    public static int UtcOffset(string? localDate, DateTimeOffset now)
    {
        if (!DateTime.TryParse(localDate, CultureInfo.InvariantCulture, out DateTime local))
            return 0;
        double quarters = Math.Round((local - now.UtcDateTime).TotalMinutes / 15);
        return (int)Math.Clamp(quarters * 15, -12 * 60, 14 * 60);
    }

    private static UserSignInResponse SignIn(Call stranger, UserSignInRequest body)
    {
        string userId = Refuse.Text(body.user_id, 128);
        Refuse.Unless(stranger.Header(Headers.UserId) == userId, "The header names another user.");
        string?[] particulars = [body.provider, body.platform, body.version, body.language, body.push_token];
        Refuse.Unless(particulars.All(text => text is not { Length: > 1000 }), "A text is too long.");
        byte[] identity = Sessions.Hash(Refuse.Text(stranger.Header(Headers.Identity), 256));
        Call call = stranger.As(Open(stranger.Data, userId, identity) ?? Create(stranger, body, identity));
        call.Data.Execute($"""
            UPDATE players SET provider = {body.provider}, platform = {body.platform}, version = {body.version},
                language = {body.language}, push_token = {body.push_token}, utc_offset = {UtcOffset(body.local_date, call.Now)}
            WHERE id = {call.Player}
            """);
        Invitations.Accept(call, body.invite_code);
        Sessions.Forget(call);
        Posts.Forget(call);
        UserSignInResponse answer = call.Data.First(
            $"SELECT banned, login_reward_no FROM players WHERE id = {call.Player}", row => new UserSignInResponse
            {
                login_ban = row.Flag(0),
                last_login_reward_no = row.Int(1),
            })!;
        answer.last_login_reward_date = LoginRewards.LastClaimed(call);
        answer.special_rewards = SpecialRewards.Waiting(call);
        answer.special_packages_v2 = SpecialPackages.OnOffer(call);
        answer.rewarded_ad_recovered = SpentTickets.Recover(call, UtcOffset(body.local_date, call.Now));
        answer.latest_android_version = answer.latest_ios_version = GameServer.Version;
        answer.min_required_version = call.Settings.OldestVersion;
        answer.new_version_page = call.Settings.NewVersionPage;
        if (!answer.login_ban)
            answer.session_token = Sessions.Begin(call);
        return answer;
    }

    private static long? Open(Database data, string userId, byte[] identity)
    {
        (long player, byte[]? known) = data.First(
            $"SELECT id, identity FROM players WHERE user_id = {userId}", row => (row.GetInt64(0), row.GetFieldValue<byte[]>(1)));
        if (player == 0)
            return null;
        if (!CryptographicOperations.FixedTimeEquals(known, identity)
            && data.Value<int>($"SELECT count(*) FROM device_keys WHERE player = {player} AND key = {identity}") == 0)
            throw new Refusal(StatusCodes.Status403Forbidden, "This account opens only with its own key.");
        return player;
    }

    public static long Create(Call stranger, UserSignInRequest body, byte[] identity)
    {
        StartSettings start = stranger.Settings.Start;
        return stranger.Data.Value<long>($"""
            INSERT INTO players (user_id, identity, created, name, level, exp, coin, diamond, dialogue_ticket, skip_ads,
                energy, energy_since, character, thirst, hunger, needs_since)
            VALUES ({body.user_id}, {identity}, {stranger.Now}, {Profile.Shorten(body.name)}, 1, 0, {start.Coin}, {start.Diamond},
                {start.DialogueTicket}, {start.SkipAds}, {start.Energy}, {stranger.Now}, {start.Character}, {start.Need}, {start.Need}, {stranger.Now})
            RETURNING id
            """);
    }

    private static void SetPushToken(Call call, SetPushTokenRequest body) =>
        call.Data.Execute($"UPDATE players SET push_token = {body.push_token} WHERE id = {call.Player}");

    private static void SetLanguage(Call call, UserChangeLanguageRequest body) =>
        call.Data.Execute($"UPDATE players SET language = {Refuse.Text(body.language)} WHERE id = {call.Player}");

    /// <summary>Forgets the player. Everything that refers to them goes too.</summary>
    private static void Delete(Call call, string memories)
    {
        Memories.DeleteAll(call, memories);
        call.Data.Execute($"DELETE FROM players WHERE id = {call.Player}");
    }
}
