/*
 * Answers which quests of the main story are open or done, by joining the static story tables with
 * the progress in UserStoryModel. Initialize builds two lookup maps from the id lists in the
 * tables and then subscribes to messages, so it has to run before the queries that read the maps.
 * Completion methods ending in InRun ask about the present round, their namesakes about what was
 * ever completed. Messages move a marker to the latest completed group, and the search for the
 * next group starts behind it.
 */
using Solvira.Core.Story.StoryStructs;
using Solvira.Story.Tables;

namespace Solvira.Core.Story;

/// <inheritdoc cref="IStoryQuestManager"/>
public sealed class StoryQuestManager : IStoryQuestManager, IInitializable, IDisposable
{
    /// <summary>
    /// Keyed by main group id. Each main group in the table has an entry, which may be empty; the
    /// order is that of its id list.
    /// </summary>
    private readonly Dictionary<string, StoryQuestSubGroupStruct.ItemStruct[]> _mainGroupSubGroupsMap = [];
    /// <summary>
    /// Keyed by sub group id, and filled just for sub groups that some main group lists.
    /// </summary>
    private readonly Dictionary<string, StoryQuestStruct.ItemStruct[]> _subGroupQuestsMap = [];

    /// <summary>What lies before it is not offered again.</summary>
    private StoryQuestMainGroupStruct.ItemStruct? _latestCompletedQuestMainGroup;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private UserStoryModel UserStoryModel { get; set; } = null!;

    [Introduce]
    private IStoryManager StoryManager { get; set; } = null!;

    public void Initialize()
    {
        BuildMaps();
        MessageBus.AddListener<AuthSignOutEvent>(OnSignOut);
        MessageBus.AddListener<UserStoryProgressLoadedMessage>(OnProgressLoaded);
        MessageBus.AddListener<StoryQuestMainGroupCompleteMessage>(OnMainGroupCompleted);
    }

    public void Dispose()
    {
        MessageBus.RemoveListener<AuthSignOutEvent>(OnSignOut);
        MessageBus.RemoveListener<UserStoryProgressLoadedMessage>(OnProgressLoaded);
        MessageBus.RemoveListener<StoryQuestMainGroupCompleteMessage>(OnMainGroupCompleted);
    }

    public StoryQuestMainGroupStruct.ItemStruct? GetQuestMainGroup(StoryQuestStruct.ItemStruct quest) => FindMainGroup(quest.QuestMainGroupId);

    public StoryQuestMainGroupStruct.ItemStruct? GetQuestMainGroup(StoryQuestSubGroupStruct.ItemStruct subGroup) => FindMainGroup(subGroup.QuestMainGroupId);

    /// <summary>
    /// Unlike GetQuests, this throws for a sub group that is not in the map. The filter runs when
    /// the result is enumerated, so copy the result before completing any of its quests, or they
    /// drop out of it.
    /// </summary>
    public IEnumerable<StoryQuestStruct.ItemStruct> GetQuestsExceptCompleted(StoryQuestSubGroupStruct.ItemStruct subGroup) =>
        _subGroupQuestsMap[subGroup.QuestSubGroupId].Where(quest => !UserStoryModel.IsQuestCompletedInRun(quest.QuestId));

    public IReadOnlyList<StoryQuestStruct.ItemStruct>? GetQuests(StoryQuestSubGroupStruct.ItemStruct subGroup) =>
        _subGroupQuestsMap.GetValueOrDefault(subGroup.QuestSubGroupId);

    public IReadOnlyList<StoryQuestSubGroupStruct.ItemStruct>? GetQuestSubGroups(StoryQuestMainGroupStruct.ItemStruct mainGroup) =>
        _mainGroupSubGroupsMap.GetValueOrDefault(mainGroup.QuestMainGroupId);

    public StoryQuestMainGroupStruct.ItemStruct? GetAvailableQuestMainGroup()
    {
        IEnumerable<StoryQuestMainGroupStruct.ItemStruct> groups = StoryQuestMainGroupStruct.Map.Values;
        // Rows up to and including the marker are dropped. Without a marker the search starts at
        // the top of the table; a marker that matches no row leaves nothing to offer.
        if (_latestCompletedQuestMainGroup is { } latest)
            groups = groups.SkipWhile(group => group != latest).Skip(1);
        // FindNext takes the first open group, not simply the next row: a group whose requirements
        // are unmet is passed over for a later one that is open. In a rerun, groups that don't
        // belong to it are filtered out first. An empty result becomes null in FindMainGroup.
        return FindMainGroup(StoryRules.FindNext(
            groups.Where(group => !UserStoryModel.IsRerunActive || UserStoryModel.IsRerunQuest(group.QuestMainGroupId))
                .Select(static group => new RequiredIdSet(group.QuestMainGroupId, group.RequiredStoryId, group.RequiredQuestMainGroupId)),
            UserStoryModel.IsQuestCompletedInRun, StoryManager.IsStoryCompletedInRun, UserStoryModel.IsQuestCompletedInRun));
    }

    /// <summary>
    /// Asks what was ever completed, so starting a new round doesn't make old groups incomplete
    /// again. Groups whose id gives a chapter below 1 are left out, and so are groups whose
    /// required scene hasn't been completed.
    /// </summary>
    public StoryQuestMainGroupStruct.ItemStruct? GetIncompleteMainQuestMainGroup() => StoryQuestMainGroupStruct.Map.Values.FirstOrDefault(group =>
        ChapterOf(group) >= 1 && !IsQuestMainGroupCompleted(group) && StoryManager.IsStoryCompleted(group.RequiredStoryId));

    public StoryQuestStruct.ItemStruct? GetAvailableQuest(StoryQuestTypeStruct.ItemKey questType) =>
        GetAvailableQuestInMainGroup(GetAvailableQuestMainGroup(), questType);

    /// <summary>
    /// ItemKey.None matches a quest of any type. The search stays inside this one main group: if
    /// its open quests are all of other types, the result is null, even when a later group has a
    /// fitting one.
    /// </summary>
    public StoryQuestStruct.ItemStruct? GetAvailableQuestInMainGroup(StoryQuestMainGroupStruct.ItemStruct? mainGroup, StoryQuestTypeStruct.ItemKey questType) =>
        (mainGroup == null ? null : GetQuestSubGroups(mainGroup))?
            .SelectMany(subGroup => GetQuests(subGroup) ?? [])
            .FirstOrDefault(quest => !UserStoryModel.IsQuestCompletedInRun(quest.QuestId)
                && (questType == StoryQuestTypeStruct.ItemKey.None || GetQuestType(quest) == questType));

    public bool IsQuestCompleted(StoryQuestStruct.ItemStruct? quest) => IsCompleted(quest, IsEverCompleted);

    public bool IsQuestSubGroupCompleted(StoryQuestSubGroupStruct.ItemStruct? subGroup) => IsCompleted(subGroup, IsEverCompleted);

    public bool IsQuestMainGroupCompleted(StoryQuestMainGroupStruct.ItemStruct? mainGroup) => IsCompleted(mainGroup, IsEverCompleted);

    /// <summary>
    /// Looks at the quests and not at the group's own state. The two differ while the last quest is
    /// done but the group isn't yet marked completed, which happens when its reward is claimed.
    /// </summary>
    public bool IsQuestMainGroupCompletedAllSubGroupQuests(StoryQuestMainGroupStruct.ItemStruct? mainGroup) => AreQuestsCompleted(mainGroup, IsEverCompleted);

    public bool IsQuestCompletedInRun(StoryQuestStruct.ItemStruct? quest) => IsCompleted(quest, UserStoryModel.IsQuestCompletedInRun);

    public bool IsQuestSubGroupCompletedInRun(StoryQuestSubGroupStruct.ItemStruct? subGroup) => IsCompleted(subGroup, UserStoryModel.IsQuestCompletedInRun);

    public bool IsQuestMainGroupCompletedInRun(StoryQuestMainGroupStruct.ItemStruct? mainGroup) => IsCompleted(mainGroup, UserStoryModel.IsQuestCompletedInRun);

    public bool IsQuestMainGroupCompletedAllSubGroupQuestsInRun(StoryQuestMainGroupStruct.ItemStruct? mainGroup) =>
        AreQuestsCompleted(mainGroup, UserStoryModel.IsQuestCompletedInRun);

    public StoryQuestMainGroupStruct.ItemStruct? GetRequiredQuestMainGroup(StoryStruct.ItemStruct? story) => FindMainGroup(story?.RequiredQuestMainGroupId);

    public StoryQuestMainGroupStruct.ItemStruct? GetRequiredQuestMainGroup(CharacterStructItem? charItem) =>
        FindMainGroup(charItem?.ChatUnlockRequiredQuestMainGroupId);

    /// <summary>
    /// The first quest speaks for the whole sub group; without quests the result is the default
    /// type.
    /// </summary>
    public StoryQuestTypeStruct.ItemKey GetQuestType(StoryQuestSubGroupStruct.ItemStruct? subGroup) =>
        GetQuestType(subGroup == null ? null : GetQuests(subGroup)?.FirstOrDefault());

    public StoryQuestTypeStruct.ItemKey GetQuestType(StoryQuestStruct.ItemStruct? quest) =>
        quest is null or { QuestId: "" } ? default : StoryQuestTypeStruct.StringToEnumId.GetValueOrDefault(quest.QuestTypeId);

    public StoryQuestItemSet GetQuestItemSet(StoryQuestStruct.ItemStruct? quest) => new(quest);

    public StoryQuestMainGroupRewardItemSet GetQuestMainGroupRewardItemSet(StoryQuestMainGroupStruct.ItemStruct? mainGroup) => new(mainGroup);

    public bool IsTutorialQuestAllCompleted() => IsEverCompleted("tutorial_05");

    /// <summary>
    /// Checks just the chapter's last group, so it relies on groups being completed in table order.
    /// </summary>
    public bool IsChapterQuestAllCompleted(int chapterNum) => IsEverCompleted(LastGroupOf(chapterNum)?.QuestMainGroupId ?? "");

    public bool IsLastQuestMainGroupInCurrentChapter(StoryQuestMainGroupStruct.ItemStruct? mainGroup) =>
        mainGroup != null && LastGroupOf(ChapterOf(mainGroup))?.QuestMainGroupId == mainGroup.QuestMainGroupId;

    public void SplitQuestMainGroupId(StoryQuestMainGroupStruct.ItemStruct? mainGroup, out string initial, out int chapterNum, out int mainGroupOrder) =>
        StoryIdentifier.SplitQuestMainGroupId(mainGroup, out initial, out chapterNum, out mainGroupOrder);

    public void SplitQuestId(string questId, out string initial, out int chapterNum, out int mainGroupOrder, out int subGroupOrder, out int order) =>
        StoryIdentifier.SplitQuestId(questId, out initial, out chapterNum, out mainGroupOrder, out subGroupOrder, out order);

    private static StoryQuestMainGroupStruct.ItemStruct? FindMainGroup(string? id) =>
        string.IsNullOrEmpty(id) ? null : StoryQuestMainGroupStruct.Map.GetValueOrDefault(id);

    private static int ChapterOf(StoryQuestMainGroupStruct.ItemStruct group)
    {
        StoryIdentifier.SplitQuestMainGroupId(group, out _, out int chapter, out _);
        return chapter;
    }

    private static StoryQuestMainGroupStruct.ItemStruct? LastGroupOf(int chapterNum) =>
        StoryQuestMainGroupStruct.Map.Values.LastOrDefault(group => ChapterOf(group) == chapterNum);

    /// <summary>
    /// The separator is a comma with one space. Ids without a row are dropped silently: "q1, none,
    /// q9" gives q1 alone if q9 is unknown.
    /// </summary>
    private static T[] Find<T>(IReadOnlyDictionary<string, T> rows, string ids) where T : class =>
        [.. ids.Split(", ").Where(static id => id is not ("" or "none")).Select(id => rows.GetValueOrDefault(id)).OfType<T>()];

    private void BuildMaps()
    {
        foreach (StoryQuestMainGroupStruct.ItemStruct mainGroup in StoryQuestMainGroupStruct.Map.Values)
        {
            StoryQuestSubGroupStruct.ItemStruct[] subGroups = Find(StoryQuestSubGroupStruct.Map, mainGroup.QuestSubGroupIds);
            _mainGroupSubGroupsMap[mainGroup.QuestMainGroupId] = subGroups;
            foreach (StoryQuestSubGroupStruct.ItemStruct subGroup in subGroups)
                _subGroupQuestsMap[subGroup.QuestSubGroupId] = Find(StoryQuestStruct.Map, subGroup.QuestIds);
        }
    }

    private bool IsEverCompleted(string id) => UserStoryModel.GetUserQuestState(id) == StoryState.Completed;

    // Nothing, and the row "none", count as done; what no table knows never is.

    private static bool IsCompleted(StoryQuestStruct.ItemStruct? quest, Predicate<string> isDone) =>
        quest is null or { QuestId: "" } || (StoryQuestStruct.Map.ContainsKey(quest.QuestId) && isDone(quest.QuestId));

    private static bool IsCompleted(StoryQuestMainGroupStruct.ItemStruct? mainGroup, Predicate<string> isDone) =>
        mainGroup is null or { QuestMainGroupId: "" } || (StoryQuestMainGroupStruct.Map.ContainsKey(mainGroup.QuestMainGroupId) && isDone(mainGroup.QuestMainGroupId));

    /// <summary>
    /// A sub group has no saved state of its own; it is done when its quests are. An empty quest
    /// list counts as done, but a sub group missing from the map gives null and so false.
    /// </summary>
    private bool IsCompleted(StoryQuestSubGroupStruct.ItemStruct? subGroup, Predicate<string> isDone) =>
        subGroup is null or { QuestSubGroupId: "" or "none" } || GetQuests(subGroup)?.All(quest => IsCompleted(quest, isDone)) == true;

    /// <summary>
    /// Null is not done here, whereas IsCompleted treats a null group as done.
    /// </summary>
    private bool AreQuestsCompleted(StoryQuestMainGroupStruct.ItemStruct? mainGroup, Predicate<string> isDone) =>
        mainGroup != null && GetQuestSubGroups(mainGroup)?.All(subGroup => IsCompleted(subGroup, isDone)) == true;

    /// <summary>
    /// Otherwise the next account would begin its search behind the previous player's marker.
    /// </summary>
    private void OnSignOut(AuthSignOutEvent message) => _latestCompletedQuestMainGroup = null;

    /// <summary>
    /// StoryService also fires this message when it switches between a round and the first
    /// playthrough, so the marker is read anew from the progress that now applies. No completed
    /// group gives null.
    /// </summary>
    private void OnProgressLoaded(UserStoryProgressLoadedMessage message) =>
        _latestCompletedQuestMainGroup = FindMainGroup(UserStoryModel.GetLatestCompleteQuestMainGroupIdInRun());

    private void OnMainGroupCompleted(StoryQuestMainGroupCompleteMessage message) => _latestCompletedQuestMainGroup = message.MainGroup;
}
