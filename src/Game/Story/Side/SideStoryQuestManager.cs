/*
 * Answers questions about side story quests by joining the fixed tables with the completed ids in
 * UserStoryModel; it saves no progress itself. Chapter checks and progress go through GroupsOf,
 * which reads the chapter out of each main group's id. The way down from main group to sub groups
 * to quests uses two dictionaries, which BuildMaps fills together on the first lookup. The latest
 * and the available group come from the base class, for which MainGroupsOf supplies the rows.
 */
using Solvira.SideStoryStructs;
using Solvira.Story.Tables;

namespace Solvira.Core.Story;

/// <summary>The quests of side stories: groups that are completed one after the other, in them sub groups, in them the quests.</summary>
public interface ISideStoryQuestManager
{
    /// <summary>What a quest asks for. Empty for an unknown story, null for an unknown quest.</summary>
    string? GetSideStoryQuestTypeId(string sideStoryQuestId);

    SideStoryType GetSideStoryType(string sideStoryQuestId);

    string? GetSideStoryQuestInitial(SideStoryType sideStoryType);

    string GetLatestCompletedSideStoryQuestMainGroupId(SideStoryType sideStoryType);

    /// <summary>The group that the player can work on now, or an empty text.</summary>
    string GetAvailableSideStoryQuestMainGroupId(SideStoryType sideStoryType);

    /// <summary>The share of completed groups, from 0 to 1.</summary>
    /// <param name="sideStoryType">The story.</param>
    /// <param name="chapterNum">All chapters when it is below 0.</param>
    float GetMainGroupProgress(SideStoryType sideStoryType, int chapterNum);

    void GetMainGroupProgress(SideStoryType sideStoryType, out int completeCount, out int totalCount);

    void GetMainGroupProgress(SideStoryType sideStoryType, int chapterNum, out int completeCount, out int totalCount);

    bool IsAvailableQuestId(RequiredIdSet requiredIdSet);

    List<RequiredIdSet> GetQuestMainGroupRequiredIdSets(SideStoryType sideStoryType);

    IReadOnlyList<StoryQuestSubGroupItemStruct>? GetQuestSubGroups(string mainGroupId);

    IReadOnlyList<StoryQuestItemStruct>? GetQuests(string subGroupId);

    /// <summary>
    /// False for a story without a quest table, because the missing result is compared with true.
    /// </summary>
    bool IsChapterCompleted(SideStoryType sideStoryType, int chapterNum);

    bool IsQuestCompleted(string questId);
}

/// <inheritdoc cref="ISideStoryQuestManager"/>
public sealed class SideStoryQuestManager() : ShortStoryQuestManager<SideStoryType>(Initials), ISideStoryQuestManager
{
    /// <summary>
    /// Goes to the base class and is walked by BuildMaps, so a new story needs an entry here as
    /// well as its cases in SideStoryQuestSelector.
    /// </summary>
    private static readonly Dictionary<SideStoryType, string> Initials = new() { [SideStoryType.Vive8zo] = SideStoryQuestSelector.Vive8zoQuestInitial };

    // The board asks about every thing on it, so these are kept.
    private readonly Dictionary<string, StoryQuestSubGroupItemStruct[]> _mainGroupSubGroupsMap = [];
    private readonly Dictionary<string, StoryQuestItemStruct[]> _subGroupQuestsMap = [];

    public string? GetSideStoryQuestTypeId(string sideStoryQuestId) =>
        SideStoryQuestSelector.GetStoryQuestStruct(InitialOf(GetSideStoryType(sideStoryQuestId))) is { } quests ? quests.Map.GetValueOrDefault(sideStoryQuestId)?.QuestTypeId : "";

    public SideStoryType GetSideStoryType(string sideStoryQuestId) => TypeOf(sideStoryQuestId);

    public string? GetSideStoryQuestInitial(SideStoryType sideStoryType) => InitialOf(sideStoryType);

    public string GetLatestCompletedSideStoryQuestMainGroupId(SideStoryType sideStoryType) => LatestCompletedMainGroup(sideStoryType);

    public string GetAvailableSideStoryQuestMainGroupId(SideStoryType sideStoryType) => AvailableMainGroup(sideStoryType);

    public float GetMainGroupProgress(SideStoryType sideStoryType, int chapterNum)
    {
        GetMainGroupProgress(sideStoryType, chapterNum, out int completed, out int total);
        // The cast comes before the division, so 1 of 4 gives 0.25 and not 0. No groups give 0
        // instead of NaN, even though IsChapterCompleted is true for an empty chapter of a known
        // story.
        return total == 0 ? 0 : (float)completed / total;
    }

    public void GetMainGroupProgress(SideStoryType sideStoryType, out int completeCount, out int totalCount) =>
        GetMainGroupProgress(sideStoryType, -1, out completeCount, out totalCount);

    public void GetMainGroupProgress(SideStoryType sideStoryType, int chapterNum, out int completeCount, out int totalCount)
    {
        // An unknown story reports 0 of 0. The query is put into an array because it is read
        // twice, and each pass would split the ids again.
        string[] groups = [.. GroupsOf(sideStoryType, chapterNum) ?? []];
        (completeCount, totalCount) = (groups.Count(id => id != "none" && IsQuestCompleted(id)), groups.Length);
    }

    /// <summary>
    /// Null for an unknown group, but an empty array for a known group without sub groups. Callers
    /// get the kept array with its own rows, so a changed row would show in later answers.
    /// </summary>
    public IReadOnlyList<StoryQuestSubGroupItemStruct>? GetQuestSubGroups(string mainGroupId)
    {
        BuildMaps();
        return _mainGroupSubGroupsMap.GetValueOrDefault(mainGroupId);
    }

    /// <summary>
    /// Finds only sub groups that some main group names, because the map is filled from the main
    /// groups downwards and not from the table of sub groups.
    /// </summary>
    public IReadOnlyList<StoryQuestItemStruct>? GetQuests(string subGroupId)
    {
        BuildMaps();
        return _subGroupQuestsMap.GetValueOrDefault(subGroupId);
    }

    /// <summary>A chapter without groups is completed.</summary>
    public bool IsChapterCompleted(SideStoryType sideStoryType, int chapterNum) => GroupsOf(sideStoryType, chapterNum)?.All(IsQuestCompleted) == true;

    /// <summary>
    /// Takes the ids of main groups as well as of quests; the progress and chapter checks here pass
    /// main group ids.
    /// </summary>
    public bool IsQuestCompleted(string questId) => UserStoryModel.IsQuestCompleted(questId);

    private protected override IEnumerable<MainGroupRow>? MainGroupsOf(SideStoryType type) => SideStoryQuestSelector.GetStoryQuestMainGroupStruct(InitialOf(type))?.Map.Values;

    /// <summary>
    /// Keeps the order of the list, not of the table. The separator is a comma with a space: "a, b"
    /// gives two ids, while "a,b" stays one. Ids without a row come back null and are dropped by
    /// OfType without a message.
    /// </summary>
    private static TRow[] Find<TRow>(OrderedDictionary<string, TRow> rows, string ids) where TRow : class =>
        [.. ids.Split(", ").Where(static id => id is not ("" or "none")).Select(id => rows.GetValueOrDefault(id)).OfType<TRow>()];

    /// <summary>
    /// Null when the story has no table. A chapterNum below 0 keeps chapters from 1 up, so groups
    /// of chapter 0 are found only when 0 is asked for.
    /// </summary>
    private IEnumerable<string>? GroupsOf(SideStoryType type, int chapterNum) => MainGroupsOf(type)?.Select(static group => group.QuestMainGroupId).Where(id =>
    {
        StoryIdentifier.SplitQuestId(id, out _, out int chapter, out _, out _, out _);
        return chapterNum < 0 ? chapter > 0 : chapter == chapterNum;
    });

    private void BuildMaps()
    {
        // A filled main group map means that both maps are ready, so both lookups can call this
        // each time at little cost.
        if (_mainGroupSubGroupsMap.Count > 0)
            return;
        foreach (string initial in Initials.Values)
        {
            // The selector makes a new table on each call, so both are fetched once per story,
            // before the loop over its groups. Each initial in Initials must have its tables, or
            // this throws on null.
            OrderedDictionary<string, StoryQuestSubGroupItemStruct> subGroups = SideStoryQuestSelector.GetStoryQuestSubGroupStruct(initial)!.Map;
            OrderedDictionary<string, StoryQuestItemStruct> quests = SideStoryQuestSelector.GetStoryQuestStruct(initial)!.Map;
            foreach (StoryQuestMainGroupItemStruct group in SideStoryQuestSelector.GetStoryQuestMainGroupStruct(initial)!.Map.Values)
            {
                StoryQuestSubGroupItemStruct[] ofGroup = _mainGroupSubGroupsMap[group.QuestMainGroupId] = Find(subGroups, group.QuestSubGroupIds);
                foreach (StoryQuestSubGroupItemStruct subGroup in ofGroup)
                    _subGroupQuestsMap[subGroup.QuestSubGroupId] = Find(quests, subGroup.QuestIds);
            }
        }
    }
}
