using Solvira.SideStoryStructs;
using Solvira.Store;
using Solvira.Story.Tables;

namespace Solvira.Core.Story;

/// <summary>The stories of single characters.</summary>
public enum SideStoryType
{
    None = 0,
    Vive8zo = 260300,
}

/// <summary>Knows how far the player is in the stories of single characters, and plays them.</summary>
public interface ISideStoryManager : IReplayGroups
{
    /// <summary>Whose story it is.</summary>
    IReadOnlyDictionary<SideStoryType, string> OwnerCharacterMap { get; }

    /// <summary>The side stories that come with a character. Most have none.</summary>
    IReadOnlyDictionary<string, IReadOnlySet<SideStoryType>> CharacterSideStoryMap { get; }

    /// <summary>How many chapters can be played.</summary>
    IReadOnlyDictionary<SideStoryType, int> MaxChapterMap { get; }

    /// <summary>The share of scenes seen, from 0 to 1.</summary>
    /// <param name="sideStoryType">The story.</param>
    /// <param name="chapterNum">All chapters when it is below 0.</param>
    float GetProgress(SideStoryType sideStoryType, int chapterNum);

    void GetProgress(SideStoryType sideStoryType, out int completeCount, out int totalCount);

    void GetProgress(SideStoryType sideStoryType, int chapterNum, out int completeCount, out int totalCount);

    /// <summary>Whether the player has the character whose story it is.</summary>
    bool IsSideStoryContinuable(SideStoryType sideStoryType);

    SideStoryType GetSideStoryTypeWithReplayGroupId(string replayGroupId);

    Dictionary<int, List<string>> GetAllChapterReplayGroupIds(SideStoryType sideStoryType);

    /// <summary>The side story to which a scene belongs, if it does.</summary>
    SideStoryType GetSideStoryType(string storyId);

    string GetLatestCompleteStoryId(SideStoryType sideStoryType);

    /// <summary>How the ids of its scenes begin; empty for no story.</summary>
    string GetSideStoryInitial(SideStoryType sideStoryType);

    bool IsChapterCompleted(SideStoryType sideStoryType, int chapterNum);

    bool IsStoryCompleted(string storyId);

    bool IsSideStoryRequiredProgressSatisfied(SideStoryType sideStoryType);

    Task<bool> StartAvailableStory(SideStoryType sideStoryType);
}

/// <inheritdoc cref="ISideStoryManager"/>
public sealed class SideStoryManager() : ShortStoryManager<SideStoryType>("side", Initials), ISideStoryManager
{
    private static readonly Dictionary<SideStoryType, string> Initials = new() { [SideStoryType.Vive8zo] = SideStoryDateSelector.Vive8zoInitial };

    /// <summary>A story is called after its character.</summary>
    public IReadOnlyDictionary<SideStoryType, string> OwnerCharacterMap => Initials;

    public IReadOnlyDictionary<string, IReadOnlySet<SideStoryType>> CharacterSideStoryMap { get; } =
        Initials.GroupBy(static pair => pair.Value, static pair => pair.Key).ToDictionary(static owner => owner.Key, static owner => (IReadOnlySet<SideStoryType>)owner.ToHashSet());

    public IReadOnlyDictionary<SideStoryType, int> MaxChapterMap { get; } = new Dictionary<SideStoryType, int> { [SideStoryType.Vive8zo] = 1 };

    [Introduce]
    private IPurchaseCharacterService PurchaseCharacterService { get; set; } = null!;

    public float GetProgress(SideStoryType sideStoryType, int chapterNum)
    {
        GetProgress(sideStoryType, chapterNum, out int completed, out int total);
        return total == 0 ? 0 : (float)completed / total;
    }

    public void GetProgress(SideStoryType sideStoryType, out int completeCount, out int totalCount) => GetProgress(sideStoryType, -1, out completeCount, out totalCount);

    public void GetProgress(SideStoryType sideStoryType, int chapterNum, out int completeCount, out int totalCount)
    {
        ReplayGroupRow[] groups = [.. (ReplayGroupsOf(ReplayInitialOf(sideStoryType)) ?? []).Where(group => chapterNum < 0 ? group.ChapterNum > 0 : group.ChapterNum == chapterNum)];
        (completeCount, totalCount) = (groups.Count(group => StoryRules.MayReplay(group.StoryIds, IsStoryCompleted)), groups.Length);
    }

    public bool IsSideStoryContinuable(SideStoryType sideStoryType) =>
        !Initials.TryGetValue(sideStoryType, out string? owner) || PurchaseCharacterService.IsAvailable(owner);

    public SideStoryType GetSideStoryTypeWithReplayGroupId(string replayGroupId) => TypeOfReplayGroup(replayGroupId);

    public SideStoryType GetSideStoryType(string storyId) => TypeOfStory(storyId);

    public string GetSideStoryInitial(SideStoryType sideStoryType) => StoryInitialOf(sideStoryType);

    /// <summary>A chapter without scenes is completed.</summary>
    public bool IsChapterCompleted(SideStoryType sideStoryType, int chapterNum) =>
        ScenesOf(StoryInitialOf(sideStoryType))?.Where(scene => scene.ChapterNum == chapterNum).All(scene => IsStoryCompleted(scene.StoryId)) == true;

    public bool IsSideStoryRequiredProgressSatisfied(SideStoryType sideStoryType)
    {
        if (Initials.TryGetValue(sideStoryType, out string? owner))
            return PurchaseCharacterService.IsAvailable(owner);
        Log.Warning("Undefined side story type. sideStoryType: " + sideStoryType);
        return false;
    }

    private protected override IEnumerable<SceneRow>? ScenesOf(string initial) => SideStorySelector.GetStoryStruct(initial)?.Map.Values;

    private protected override IEnumerable<ReplayGroupRow>? ReplayGroupsOf(string initial) => SideStorySelector.GetStoryReplayGroupStruct(initial)?.Map.Values;
}
