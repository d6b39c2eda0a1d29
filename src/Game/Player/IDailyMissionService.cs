namespace Solvira.Core.DailyMission;

/// <summary>Counts and pays what the player sets out to do each day.</summary>
public interface IDailyMissionService
{
    /// <param name="callback">Hears whether the server took it.</param>
    Task SaveDailyMission(Action<bool>? callback = null);
}
