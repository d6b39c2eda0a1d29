namespace Solvira.Server;

/// <summary>
/// Since when the energy point grows that the player is waiting for. Devices count energy themselves and post totals;
/// the server keeps the moment from which the next device counts on.
/// </summary>
internal static class EnergyClock
{
    public static DateTimeOffset After(int before, int after, DateTimeOffset since, DateTimeOffset now, BoardRules rules)
    {
        if (after == before)
            return since;
        long points = (now - since).Ticks / rules.EnergyRestoreTime.Ticks;
        // At the cap nothing grows, so the next point begins with the first one that is spent.
        if (now <= since || before + points >= rules.EnergyCap)
            return now;
        return since + points * rules.EnergyRestoreTime;
    }
}
