namespace Solvira.Core.DailyMission;

/// <summary>Counts and pays what the player sets out to do each day.</summary>
public interface IDailyMissionService
{
    /// <summary>The present missions, or null until they were loaded or made.</summary>
    DailyMissionData? DailyMissionData { get; }

    /// <summary>Whether the story has come far enough.</summary>
    bool IsAbleToAcceptDailyMission { get; }

    /// <summary>Whether the missions are of another day, or there are none.</summary>
    bool IsDailyMissionDayEnded { get; }

    /// <param name="callback">Hears whether there are missions for today.</param>
    Task LoadDailyMission(Action<bool>? callback = null);

    /// <summary>Makes the missions of a new day.</summary>
    /// <param name="callback">Hears whether the server took them.</param>
    Task CreateDailyMission(Action<bool>? callback = null);

    /// <param name="callback">Hears whether the server took it.</param>
    Task SaveDailyMission(Action<bool>? callback = null);
}

/// <summary>The missions of one day.</summary>
public sealed class DailyMissionData;
