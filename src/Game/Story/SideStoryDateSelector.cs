using Solvira.Home.Character;

namespace Solvira.SideStoryStructs;

/// <summary>Knows until when those who own a character get something on top, by the player's own clock.</summary>
public static class SideStoryDateSelector
{
    private static readonly Dictionary<string, (DateTime Start, DateTime End)> PackageEvents = new()
    {
        [ConstCharacterId.Vive8zo] = (DateTime.MinValue, new(2026, 4, 30, 23, 59, 59)),
    };

    /// <summary>False for those who never had such a time.</summary>
    public static bool IsPackageEventEnded(string characterId) =>
        PackageEvents.TryGetValue(characterId, out (DateTime Start, DateTime End) period) && period.End < Stage.Current.Clock.Now;

    public static (DateTime Start, DateTime End) GetPackageEventPeriod(string characterId) => PackageEvents.GetValueOrDefault(characterId);
}
