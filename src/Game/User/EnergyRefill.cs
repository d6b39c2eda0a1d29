namespace Solvira.Core.UserData;

/// <summary>How energy counts back up while the player is away.</summary>
public static class EnergyRefill
{
    /// <summary>Adds what came back since the point that was on its way was begun.</summary>
    /// <param name="data">Energy, the start of the unfinished point and the booster's end; changed in place.</param>
    /// <param name="now">Local time.</param>
    /// <param name="cap">At this energy nothing comes back any more.</param>
    /// <param name="restoreTime">Seconds a point without the booster.</param>
    public static void CatchUp(UserResourceData data, DateTime now, int cap, int restoreTime)
    {
        if (data.Energy >= cap)
        {
            data.EnergyRestoringStartTime = DateTime.MinValue;
            return;
        }

        bool boosted = data.EnergyBoosterUntil > now;
        if (!boosted && data.EnergyBoosterUntil > data.EnergyRestoringStartTime)
        {
            data.Energy += Points(data.EnergyRestoringStartTime, data.EnergyBoosterUntil, restoreTime) * 2;
            data.EnergyRestoringStartTime = data.EnergyBoosterUntil;
        }

        int step = boosted ? restoreTime / 2 : restoreTime;
        int points = Points(data.EnergyRestoringStartTime, now, step);
        data.Energy = (int)Math.Min((long)data.Energy + points, cap);
        data.EnergyRestoringStartTime = data.Energy < cap ? data.EnergyRestoringStartTime.AddSeconds((double)points * step) : DateTime.MinValue;
    }

    /// <summary>A device whose clock was set back earns nothing, but loses nothing either.</summary>
    private static int Points(DateTime start, DateTime end, int step) =>
        end <= start ? 0 : (int)Math.Min(int.MaxValue, Math.Floor((end - start).TotalSeconds) / step);
}
