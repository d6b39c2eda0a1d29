/*
 * Works out which main group of the story has quests for the board, and holds it with its sub
 * groups and quests. SetCurrentQuest alone writes the three properties, so they are either all
 * null or all set, with at least one quest. Initialize subscribes and fills them for the first
 * time; later messages about the story fill them again. Whether a quest is done isn't held here
 * but asked of UserStoryModel each time.
 */
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;

namespace Tavrel.Game.Services;

/// <summary>Knows what the main story wants from the board. Everything is null while it wants nothing.</summary>
public interface IMergeQuestService
{
    StoryQuestMainGroupStruct.ItemStruct? CurrentMainGroup { get; }

    IReadOnlyList<StoryQuestSubGroupStruct.ItemStruct>? CurrentSubGroups { get; }

    /// <summary>The quests of those sub groups, done or not.</summary>
    IReadOnlyList<StoryQuestStruct.ItemStruct>? CurrentQuests { get; }

    /// <summary>Whether the story waits for the player at home.</summary>
    bool IsCurrentQuestAllCompleted();
}

/// <inheritdoc cref="IMergeQuestService"/>
public sealed class MergeQuestService : IMergeQuestService, IInitializable, IDisposable
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    public StoryQuestMainGroupStruct.ItemStruct? CurrentMainGroup { get; private set; }

    public IReadOnlyList<StoryQuestSubGroupStruct.ItemStruct>? CurrentSubGroups { get; private set; }

    public IReadOnlyList<StoryQuestStruct.ItemStruct>? CurrentQuests { get; private set; }

    [Introduce]
    private IStoryQuestManager StoryQuestManager { get; set; } = null!;

    [Introduce]
    private UserStoryModel UserStoryModel { get; set; } = null!;

    public void Initialize()
    {
        _heard.Add<StoryQuestMainGroupCompleteMessage>(message =>
        {
            // The null check must come first, as the comparison reads the held group's id. A
            // message about another group leaves what is held untouched.
            if (CurrentMainGroup != null && message.MainGroup?.QuestMainGroupId == CurrentMainGroup.QuestMainGroupId)
                SetCurrentQuest();
        });
        _heard.Add<UserStoryProgressLoadedMessage>(_ => SetCurrentQuest());
        _heard.Add<StoryEndedEvent>(_ => SetCurrentQuest());
        SetCurrentQuest();
    }

    public void Dispose() => _heard.Clear();

    /// <summary>
    /// Without quests the comparison with true gives false, so "nothing wanted" doesn't count as
    /// "all done". Ids "" and "none" count as done: with "none" and a finished quest the answer is
    /// true, with one unfinished quest it is false.
    /// </summary>
    public bool IsCurrentQuestAllCompleted() => CurrentQuests?.All(quest => quest.QuestId is "" or "none" || UserStoryModel.IsQuestCompletedInRun(quest.QuestId)) == true;

    /// <summary>
    /// Clears all three first, so that both ways out, no main group and no quests for the board,
    /// leave them null and not stale.
    /// </summary>
    private void SetCurrentQuest()
    {
        (CurrentMainGroup, CurrentSubGroups, CurrentQuests) = (null, null, null);
        if (StoryQuestManager.GetAvailableQuestMainGroup() is not { } mainGroup)
            return;
        // The first quest of a sub group speaks for all of them.
        StoryQuestSubGroupStruct.ItemStruct[] subGroups =
            [.. (StoryQuestManager.GetQuestSubGroups(mainGroup) ?? []).Where(subGroup => StoryQuestManager.GetQuestType(subGroup).IsMerge())];
        // Flattened in the order of the sub groups. One without quests adds nothing here but stays
        // among the sub groups: with 2 and 0 quests, two sub groups and 2 quests are kept.
        StoryQuestStruct.ItemStruct[] quests = [.. subGroups.SelectMany(subGroup => StoryQuestManager.GetQuests(subGroup) ?? [])];
        if (quests.Length > 0)
            (CurrentMainGroup, CurrentSubGroups, CurrentQuests) = (mainGroup, subGroups, quests);
    }
}
