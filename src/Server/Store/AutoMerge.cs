/*
 * Keeps a balance of auto-merge seconds for each player in the auto_merge table and serves the
 * endpoints that use it up or add to it. Load reads the row and works out the daily refill, a
 * changed copy of State is made, and Save writes that copy back whole. Load itself writes nothing,
 * so a refill is stored only when a Save follows. SpentTickets also calls Add, to bring the time
 * for a ticket that was spent but not used.
 */
using Solvira.ApiTypes.Game;

namespace Solvira.Server;

/// <summary>Seconds during which the merge board merges by itself: some every day, more for diamonds or an ad.</summary>
internal static class AutoMerge
{
    public static void Map(Endpoints endpoints)
    {
        endpoints.Post<AutoMergeTimerRequest, AutoMergeTimerResponse>("/game/auto-merge-timer", Report);
        endpoints.Post<AutoMergeChargeRequest, AutoMergeChargeResponse>("/game/auto-merge-charge", Charge);
    }

    /// <summary>Adds what one ad or one payment is worth and says how much there is then.</summary>
    public static double Add(Call call, int utcOffset)
    {
        State state = Load(call, utcOffset);
        state = state with { Seconds = state.Seconds + call.Settings.Store.AutoMergeChargeSeconds };
        Save(call, state);
        return state.Seconds;
    }

    /// <summary>What the player can have used: never more than there was, nor than time has passed since the last report.</summary>
    public static double Used(double reported, double left, TimeSpan sinceReport) =>
        double.IsNaN(reported) ? 0 : Math.Clamp(reported, 0, Math.Min(left, Math.Max(0, sinceReport.TotalSeconds)));

    private static AutoMergeTimerResponse Report(Call call, AutoMergeTimerRequest body)
    {
        State state = Load(call, body.timezone_offset_minutes);
        // Use is taken off before the new progress is looked at, so the last stretch before a stop
        // is charged too. With 50 seconds left, 30 passed since Reported and 40 claimed, 30 are
        // taken and 20 stay.
        double used = state.Active ? Used(body.elapsed_seconds, state.Seconds, call.Now - state.Reported) : 0;
        // Reported moves on by the seconds taken, not to the present: if 30 seconds passed and 10
        // were claimed, the other 20 can still be claimed later.
        state = state with { Seconds = state.Seconds - used, Reported = state.Reported.AddSeconds(used) };
        // A start moves Reported to now, so the idle time before it can't be claimed. An unknown
        // word throws before Save and leaves the row as it was.
        state = body.progress switch
        {
            "start" => state with { Active = true, Reported = call.Now },
            "stop" => state with { Active = false },
            "sync" => state,
            _ => throw new Refusal(400, "Auto-merge starts, stops or syncs."),
        };
        state = state with { Active = state.Active && state.Seconds > 0 };
        Save(call, state);
        return new() { remaining_seconds = (float)state.Seconds, is_active = state.Active };
    }

    private static AutoMergeChargeResponse Charge(Call call, AutoMergeChargeRequest body)
    {
        Refuse.Unless(body.charge_type is "diamond" or "ad", "Time is charged with diamonds or an ad.");
        double left = Load(call, body.timezone_offset_minutes).Seconds;
        // Less than a second counts as used up, but it isn't lost: Add puts the new time on top of
        // it.
        if (left >= 1)
            return new() { remaining_seconds = (float)left, status = "time-remaining" };
        if (body.charge_type == "diamond" && !Diamonds.TryPay(call, call.Settings.Store.AutoMergeChargePrice))
            return new() { remaining_seconds = (float)left, status = "not-enough-diamonds" };
        if (body.charge_type == "ad" && !SpentTickets.TryUse(call, SpentTickets.AutoMergeCharge) && !Ads.TryReward(call))
            return new() { remaining_seconds = (float)left, status = "too-many-ads" };
        return new() { remaining_seconds = (float)Add(call, body.timezone_offset_minutes) };
    }

    /// <summary>The player's time as it is today. At their midnight it is filled up; what was paid for stays.</summary>
    private static State Load(Call call, int utcOffset)
    {
        string today = Day.At(call.Now, utcOffset);
        State? state = call.Data.First(
            $"SELECT seconds, day, active, reported FROM auto_merge WHERE player = {call.Player}",
            row => new State(row.GetDouble(0), row.GetString(1), row.Flag(2), row.Time(3)));
        // Days are compared as text, so Day.At must give texts that sort by date. A changed offset
        // that leads back to an earlier day brings no second refill.
        if (state != null && string.CompareOrdinal(today, state.Day) <= 0)
            return state;
        int daily = call.Settings.AutoMergeDailySeconds;
        return state == null
            ? new State(daily, today, false, call.Now)
            : state with { Seconds = Math.Max(state.Seconds, daily), Day = today };
    }

    private static void Save(Call call, State state) => call.Data.Execute(
        $"INSERT OR REPLACE INTO auto_merge VALUES ({call.Player}, {state.Seconds}, {state.Day}, {state.Active}, {state.Reported})");

    private sealed record State(double Seconds, string Day, bool Active, DateTimeOffset Reported);
}
