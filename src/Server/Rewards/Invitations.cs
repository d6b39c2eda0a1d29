/*
 * Gives a player an invite code, records which new friends came by it, and pays the inviter once a
 * friend has completed enough scenes. Accept writes a row to invitations, Friends reads the
 * caller's rows back with the progress worked out at that moment, and Claim decides from that same
 * list. NewCode makes two kinds of code: players.invite_code, which is passed on to friends, and
 * invitations.code, which names one friendship when its reward is claimed.
 */
using System.Security.Cryptography;
using Solvira.ApiTypes.User;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>Friends who came by a link. Once they know the game, whoever invited them is rewarded.</summary>
internal static class Invitations
{
    /// <summary>No letters that look alike: people read codes to each other.</summary>
    private const string Letters = "abcdefghjkmnpqrstuvwxyz23456789";

    public static void Map(Endpoints endpoints)
    {
        endpoints.Get("/user/new-invite-code", call => new NewInviteCodeResponse { code = CodeOf(call) });
        endpoints.Get("/user/invited-user-list", call => new InvitedUserListResponse { invited = Friends(call) });
        endpoints.Post("/user/claim-invite-reward/{code}", Claim);
    }

    /// <summary>Notes who invited a new player. Whoever plays already isn't new, and nobody invites themselves.</summary>
    public static void Accept(Call call, string? code)
    {
        if (string.IsNullOrEmpty(code))
            return;
        // A friend counts as new if created at or after this moment: with AcceptDays at 7, one
        // created eight days ago is too old.
        DateTimeOffset oldest = call.Now.AddDays(-call.Settings.Grants.Invitation.AcceptDays);
        // The conditions stand in the SELECT, so an unknown code, an old friend or a
        // self-invitation yields no row and inserts nothing, without an error.
        call.Data.Execute($"""
            INSERT OR IGNORE INTO invitations (code, player, friend, accepted)
            SELECT {NewCode()}, host.id, friend.id, {call.Now} FROM players host, players friend
            WHERE host.invite_code = {code} AND friend.id = {call.Player} AND friend.created >= {oldest} AND host.id <> friend.id
            """);
    }

    private static string NewCode() => RandomNumberGenerator.GetString(Letters, 10);

    /// <summary>
    /// The coalesce keeps a code that is already there, so the first call sets it and later calls
    /// return the same one.
    /// </summary>
    private static string CodeOf(Call call) => call.Data.Value<string>(
        $"UPDATE players SET invite_code = coalesce(invite_code, {NewCode()}) WHERE id = {call.Player} RETURNING invite_code")!;

    private static List<InvitedUserInfo> Friends(Call call) => call.Data.List($"""
        SELECT code, user_id, name, accepted, claimed,
            (SELECT count(DISTINCT completions.id) FROM completions WHERE player = friend AND quest = 0)
        FROM invitations JOIN players ON players.id = friend WHERE player = {call.Player} ORDER BY accepted DESC
        """, row =>
    {
        // The float keeps the fraction in the division: with Scenes at 4, three completed scenes
        // give 0.75, and six are capped at 1.
        float progress = Math.Min(1, row.Float(5) / call.Settings.Grants.Invitation.Scenes);
        return new InvitedUserInfo
        {
            code = row.Text(0),
            user_id = row.Text(1),
            user_name = row.Text(2),
            timestamp = Wire.Time(row.Time(3)),
            available = progress >= 1,
            claimed = !row.IsDBNull(4),
            progress = progress,
        };
    });

    /// <summary>The game shows any answer but "success" as it stands.</summary>
    private static ClaimInviteRewardResponse Claim(Call call)
    {
        string code = call["code"];
        InvitationReward reward = call.Settings.Grants.Invitation;
        // A code that isn't among the caller's own friends finds null, fails the pattern and gets
        // the TooEarly text as well.
        if (Friends(call).Find(friend => friend.code == code) is not { available: true } friend)
            return new() { status = InLanguage(call, reward.TooEarly) };
        if (friend.claimed)
            return new() { status = InLanguage(call, reward.Taken) };
        // Friends reads a filled claimed column as taken, so the next claim of this code stops at
        // the check above.
        call.Data.Execute($"UPDATE invitations SET claimed = {call.Now} WHERE code = {code}");
        call.Data.Execute($"UPDATE players SET skip_ads = skip_ads + {reward.SkipAds} WHERE id = {call.Player}");
        Diamonds.Give(call, reward.Diamond);
        Purchases.GiveTickets(call, reward.DialogueTicket);
        return new() { status = "success" };
    }

    /// <summary>The text in the language that the player's game last spoke.</summary>
    private static string InLanguage(Call call, IReadOnlyDictionary<string, string> text) =>
        text.GetValueOrDefault(call.Data.Value<string>($"SELECT coalesce(language, '') FROM players WHERE id = {call.Player}")!) ?? text["English"];
}
