/*
 * Opens ad sessions, pays their rewards and tells the game how long to wait before the next ad.
 * Open stores the chosen reward in ad_sessions under a random id; Claim looks that row up, pays,
 * and saves its answer in the row, so a repeated claim gets the same answer without a second
 * payment. Watched restarts the wait that Wait reports. TryReward and Skip work without a session:
 * the first goes by ad_rewarded, the second leaves the decision to SpentTickets.
 */
using System.Security.Cryptography;
using System.Text.Json;
using Solvira.ApiTypes.Purchase;
using Solvira.Protocol;
using Solvira.Store;

namespace Solvira.Server;

/// <summary>
/// Rewards for watching an ad. The game opens a session before the ad and claims its reward afterwards: once, however
/// often it asks.
/// </summary>
internal static class Ads
{
    /// <summary>
    /// These texts come in with the request, are stored with the session and are matched again in
    /// Claim. If one changes, sessions already open with the old text match no case there and pay
    /// nothing.
    /// </summary>
    private const string Diamond = "diamond";
    private const string DialogueTicket = "dialogue-ticket";
    private const string Energy = "energy";
    private const string EnergyOfTheDay = "daily-energy";
    private const string AutoMergeCharge = "auto-merge-charge";

    public static void Map(Endpoints endpoints)
    {
        endpoints.Get("/purchase/rewarded-ad-cooltime", Wait);
        endpoints.Post<RewardedAdSessionRequest, RewardedAdSessionResponse>("/purchase/rewarded-ad-session", Open);
        endpoints.Post<RewardedAdClaimRequest, RewardedAdClaimResponse>("/purchase/rewarded-ad-claim", Claim);
        // The body isn't used: a payout restarts the wait and gives nothing.
        endpoints.Post<RewardedAdPayoutRequest>("/purchase/rewarded-ad-payout", (call, _) => Watched(call));
        endpoints.Post<RewardedAdSkipRequest, RewardedAdSkipResponse>("/purchase/rewarded-ad-skip", Skip);
    }

    /// <summary>
    /// Whether the game may give something for an ad without a session. It does so when the server can't be asked before the
    /// ad, and no more often than ads follow each other.
    /// </summary>
    public static bool TryReward(Call call) => call.Data.Execute($"""
        UPDATE players SET ad_rewarded = {call.Now} WHERE id = {call.Player} AND ad_rewarded <= {call.Now.AddSeconds(-call.Settings.AdRestSeconds)}
        """) > 0;

    private static RewardedAdCooltimeResponse Wait(Call call)
    {
        DateTimeOffset last = call.Data.First($"SELECT ad_watched FROM players WHERE id = {call.Player}", row => row.Time(0));
        // With a rest of 30 seconds, an ad watched 12 seconds ago leaves 18; one watched 50
        // seconds ago would give -20 and is raised to 0.
        return new() { wait_time = (float)Math.Max(0, call.Settings.AdRestSeconds - (call.Now - last).TotalSeconds) };
    }

    private static void Watched(Call call) => call.Data.Execute($"UPDATE players SET ad_watched = {call.Now} WHERE id = {call.Player}");

    private static RewardedAdSessionResponse Open(Call call, RewardedAdSessionRequest body)
    {
        // Refusing other texts here means that the stored rewards are those the switch in Claim
        // knows.
        if (body.reward is not (Diamond or DialogueTicket or Energy or EnergyOfTheDay or AutoMergeCharge))
            return new() { status = "unknown-reward" };
        string id = RandomNumberGenerator.GetHexString(32, lowercase: true);
        // Old sessions go when the player opens a new one, and a late claim for one of them then
        // gets "unknown-session".
        call.Data.Execute($"DELETE FROM ad_sessions WHERE player = {call.Player} AND opened < {call.Now.AddDays(-1)}");
        // No columns are named, so the values must keep the table's order. The last is the answer,
        // empty until the claim succeeds.
        call.Data.Execute(
            $"INSERT INTO ad_sessions VALUES ({id}, {call.Player}, {body.reward}, {body.timezone_offset_minutes}, {call.Now}, {null as string})");
        return new() { status = "ok", session_id = id };
    }

    private static RewardedAdClaimResponse Claim(Call call, RewardedAdClaimRequest body)
    {
        (string? reward, int utcOffset, string? earlier) = call.Data.First(
            $"SELECT reward, utc_offset, answer FROM ad_sessions WHERE id = {body.session_id} AND player = {call.Player}",
            row => (row.Text(0), row.Int(1), row.Text(2)));
        // A session that belongs to another player is not found either and gets the same answer as
        // one that doesn't exist.
        if (reward == null)
            return new() { status = "unknown-session" };
        // The balances in a repeated answer are those right after the first claim, not today's.
        if (earlier != null)
            return JsonSerializer.Deserialize<RewardedAdClaimResponse>(earlier, Wire.Json)!;
        var answer = new RewardedAdClaimResponse { status = "granted" };
        StoreListings store = call.Settings.Store;
        switch (reward)
        {
            case Diamond:
                Diamonds.Give(call, SpentTickets.AmountOf(store.DiamondItems));
                break;
            case DialogueTicket:
                Purchases.GiveTickets(call, SpentTickets.AmountOf(store.DialogueTicketItems));
                break;
            case Energy:
                Balances.AddEnergy(call, call.Settings.AdEnergy, body.energy);
                break;
            case EnergyOfTheDay:
                // Returning here skips the saving of the answer and the restart of the wait, so
                // the session stays open and can be claimed again later.
                if (!DailyEnergy.TryTake(call, call.Settings.DailyEnergyWithAd, body.energy))
                    return new() { status = "already-taken" };
                break;
            case AutoMergeCharge:
                // The offset was stored when the session was opened; the claim itself brings none.
                answer.auto_merge_remaining_seconds = (float)AutoMerge.Add(call, utcOffset);
                break;
        }

        (answer.diamond, answer.dialogue_ticket, answer.energy) = call.Data.First(
            $"SELECT diamond, dialogue_ticket, energy FROM players WHERE id = {call.Player}", row => (row.Int(0), row.Int(1), row.Int(2)));
        Watched(call);
        // Saved last, once the payment is made and the new balances are in the answer, because a
        // later claim repeats this text as it stands.
        call.Data.Execute($"UPDATE ad_sessions SET answer = {JsonSerializer.Serialize(answer, Wire.Json)} WHERE id = {body.session_id}");
        return answer;
    }

    private static RewardedAdSkipResponse Skip(Call call, RewardedAdSkipRequest body) => new() { success = SpentTickets.TrySpend(call, Refuse.Text(body.reward)) };
}
