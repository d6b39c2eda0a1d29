using Solvira.Core.Story;
using Solvira.SideStoryStructs.Vive8zoStoryStructs;

namespace Solvira.SideStoryStructs;

/// <summary>Makes the tables of scenes of a side story anew for whoever asks.</summary>
public static class SideStorySelector
{
    public const string Vive8zoStoryInitial = "vive8zo-story", Vive8zoStoryReplayGroupInitial = "vive8zo-story-replay-group";

    public static IReadOnlyCollection<string> AllSideStoryInitials { get; } = [Vive8zoStoryInitial];

    public static IStoryStruct? GetStoryStruct(string? initial) => initial == Vive8zoStoryInitial ? new Vive8zoStoryStruct() : null;

    public static IStoryReplayGroupStruct? GetStoryReplayGroupStruct(string? initial) => initial == Vive8zoStoryReplayGroupInitial ? new Vive8zoStoryReplayGroupStruct() : null;
}

/// <summary>Makes the tables of quests of a side story anew for whoever asks.</summary>
public static class SideStoryQuestSelector
{
    public const string Vive8zoQuestInitial = "vive8zo-quest";

    public static IReadOnlyCollection<string> AllSideStoryQuestInitials { get; } = [Vive8zoQuestInitial];

    public static IStoryQuestMainGroupStruct? GetStoryQuestMainGroupStruct(string? initial) => initial == Vive8zoQuestInitial ? new Vive8zoStoryQuestMainGroupStruct() : null;

    public static IStoryQuestSubGroupStruct? GetStoryQuestSubGroupStruct(string? initial) => initial == Vive8zoQuestInitial ? new Vive8zoStoryQuestSubGroupStruct() : null;

    public static IStoryQuestStruct? GetStoryQuestStruct(string? initial) => initial == Vive8zoQuestInitial ? new Vive8zoStoryQuestStruct() : null;

    public static IStoryQuestMainGroupRewardStruct? GetStoryQuestMainGroupRewardStruct(string? initial) =>
        initial == Vive8zoQuestInitial ? new Vive8zoStoryQuestMainGroupRewardStruct() : null;
}

/// <summary>Knows until when a character came with a present, by the player's own clock.</summary>
public static class SideStoryDateSelector
{
    public const string Vive8zoInitial = "vive8zo";

    /// <summary>It had no beginning: such a time never starts, but it ends.</summary>
    private static readonly EventPeriod Vive8zoPackage = new(DateTime.MinValue, new(2026, 4, 30, 23, 59, 59));

    public static EventPeriod GetPackageEventPeriod(SideStoryType type) => type == SideStoryType.Vive8zo ? Vive8zoPackage : default;

    public static EventPeriod GetPackageEventPeriod(string initial) => GetPackageEventPeriod(GetSideStoryType(initial));

    public static bool IsPackageEventEnded(SideStoryType type) => GetPackageEventPeriod(type) is { EndDate: var end } && end != default && end < Stage.Current.Clock.Now;

    public static bool IsPackageEventEnded(string initial) => IsPackageEventEnded(GetSideStoryType(initial));

    public static bool IsPackageEventStarted(SideStoryType type) => GetPackageEventPeriod(type) is { StartDate: var start } && start != default && start <= Stage.Current.Clock.Now;

    public static bool IsPackageEventStarted(string initial) => IsPackageEventStarted(GetSideStoryType(initial));

    public static bool IsPackageEventActive(SideStoryType type) => IsPackageEventStarted(type) && GetPackageEventPeriod(type).EndDate != default && !IsPackageEventEnded(type);

    public static bool IsPackageEventActive(string initial) => IsPackageEventActive(GetSideStoryType(initial));

    public static SideStoryType GetSideStoryType(string initial) => initial == Vive8zoInitial ? SideStoryType.Vive8zo : SideStoryType.None;

    /// <summary>A time by the clock on the wall. An end that is unset never comes.</summary>
    public readonly record struct EventPeriod(DateTime StartDate, DateTime EndDate);
}
