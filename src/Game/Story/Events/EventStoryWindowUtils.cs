/*
 * Decides whether a scene, an event's own window or the common quest window may open, and reports
 * the outcome as a bool. The larger methods chain the smaller ones with && and ||, so evaluation
 * order is behaviour: the first success opens something and stops the rest. The event window is
 * tried before the quest window, which serves as the fallback. The variants for a last completed
 * story share StoryEventModel, whose parameters are reset only after a window was opened.
 */
using Solvira.Core.UserData;
using Solvira.EventStoryStructs;
using Solvira.Home.Windows.StoryQuestPopup;

namespace Solvira.Core.Story;

/// <summary>The game's ways into the stories of dated events. Each answers whether it opened something.</summary>
public partial interface IEventStoryWindowUtils
{
    /// <summary>Plays the event's next scene, if the player may have it: while it runs, while its clothes are back, and always with some of its clothes.</summary>
    Task<bool> TryOpenAvailableStory(EventStoryType eventStoryType);

    /// <summary>The same for the first event that has a scene.</summary>
    Task<bool> TryOpenAvailableStory();

    /// <summary>Opens the quests of all events.</summary>
    bool TryOpenQuestPopup();

    bool TryOpenQuestPopupWhenCompletableQuestExists();

    bool TryOpenQuestPopupWhenLastCompletedStoryExists();

    /// <summary>Opens an event that runs or whose clothes are back, with the quests that are open or were completed last.</summary>
    bool TryOpenEventPopup(EventStoryType eventStoryType);

    bool TryOpenEventPopupWhenCompletableQuestExists(EventStoryType eventStoryType);

    bool TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType eventStoryType);

    /// <summary>
    /// Falls back to the quest window, which opens without a condition, so the answer is true in
    /// either case.
    /// </summary>
    bool TryOpenEventOrQuestPopup(EventStoryType eventStoryType);

    bool TryOpenEventOrQuestPopup();

    /// <summary>
    /// Only the first attempt is bound to the given event. The fallback looks at all events, so a
    /// claimable quest of another event can still open the quest window.
    /// </summary>
    bool TryOpenEventOrQuestPopupWhenCompletableQuestExists(EventStoryType eventStoryType);

    bool TryOpenEventOrQuestPopupWhenCompletableQuestExists();

    bool TryOpenEventOrQuestPopupWhenLastCompletedStoryExists(EventStoryType eventStoryType);

    bool TryOpenEventOrQuestPopupWhenLastCompletedStoryExists();
}

/// <inheritdoc cref="IEventStoryWindowUtils"/>
public sealed class EventStoryWindowUtils : IEventStoryWindowUtils
{
    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    [Introduce]
    private IAuthManager AuthManager { get; set; } = null!;

    [Introduce]
    private IEventStoryManager EventStoryManager { get; set; } = null!;

    [Introduce]
    private IEventStoryQuestManager EventStoryQuestManager { get; set; } = null!;

    [Introduce]
    private IEventStoryQuestService EventStoryQuestService { get; set; } = null!;

    [Introduce]
    private StoryEventModel StoryEventModel { get; set; } = null!;

    /// <summary>
    /// The checks run from left to right and StartAvailableStory comes last, so no scene is started
    /// for a player who is signed out, lacks the required progress, or has neither the dates nor
    /// the clothes on their side.
    /// </summary>
    public async Task<bool> TryOpenAvailableStory(EventStoryType eventStoryType) =>
        AuthManager.IsSignedIn
        && EventStoryManager.IsEventStoryRequiredProgressSatisfied(eventStoryType)
        && (EventStoryDateSelector.IsEventOrReturnActive(eventStoryType) || EventStoryManager.IsEventStoryContinuable(eventStoryType))
        && await EventStoryManager.StartAvailableStory(eventStoryType);

    public async Task<bool> TryOpenAvailableStory()
    {
        foreach (EventStoryRow row in EventStoryRow.All)
        {
            // Awaited one after another in the order of the rows, so a later event is tried only
            // once the earlier one has answered false, and one call starts at most one scene.
            if (await TryOpenAvailableStory(row.Type))
                return true;
        }

        return false;
    }

    public bool TryOpenQuestPopup()
    {
        WindowSystem.OpenOnce(new StoryQuestPopupArgs { ShortcutToEventQuest = true });
        return true;
    }

    public bool TryOpenQuestPopupWhenCompletableQuestExists() => EventStoryQuestService.IsCompletableQuestExistsInCurrentQuestData() && TryOpenQuestPopup();

    /// <summary>
    /// TryOpenQuestPopup answers true without a condition, so whenever an id is present the
    /// parameters are reset as well.
    /// </summary>
    public bool TryOpenQuestPopupWhenLastCompletedStoryExists() => StoryEventModel.LastCompletedEventStoryId != "" && Answered(TryOpenQuestPopup());

    public bool TryOpenEventPopup(EventStoryType eventStoryType)
    {
        // Stricter than the check for claimable quests, which also accepts an event that is over
        // but whose clothes the player owns. For such an event this answers false and the combined
        // methods go on to the quest window.
        if (!EventStoryDateSelector.IsEventOrReturnActive(eventStoryType))
            return false;
        // An empty text means that there is no such group. An open group wins over a completed
        // one, and with neither there is nothing to show.
        string mainGroup = EventStoryQuestManager.GetAvailableEventQuestMainGroupId(eventStoryType);
        if (mainGroup == "")
            mainGroup = EventStoryQuestManager.GetLatestCompletedEventQuestMainGroupId(eventStoryType);
        if (mainGroup == "")
            return false;
        EventPopups.Open(eventStoryType, mainGroup);
        return true;
    }

    public bool TryOpenEventPopupWhenCompletableQuestExists(EventStoryType eventStoryType) =>
        EventStoryQuestService.IsCompletableQuestExistsInCurrentQuestData(eventStoryType) && TryOpenEventPopup(eventStoryType);

    /// <summary>
    /// The id must belong to the asked event, so going through all events opens only the one whose
    /// story was completed. If its window can't open, the id is left in place and the quest window
    /// can still react to it.
    /// </summary>
    public bool TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType eventStoryType) =>
        StoryEventModel.LastCompletedEventStoryId is not "" and var id && EventStoryManager.GetEventStoryType(id) == eventStoryType && Answered(TryOpenEventPopup(eventStoryType));

    public bool TryOpenEventOrQuestPopup(EventStoryType eventStoryType) => TryOpenEventPopup(eventStoryType) || TryOpenQuestPopup();

    /// <summary>
    /// Any stops at the first event whose window opens, so the earliest event in the rows wins when
    /// several are active.
    /// </summary>
    public bool TryOpenEventOrQuestPopup() => EventStoryRow.All.Any(row => TryOpenEventPopup(row.Type)) || TryOpenQuestPopup();

    public bool TryOpenEventOrQuestPopupWhenCompletableQuestExists(EventStoryType eventStoryType) =>
        TryOpenEventPopupWhenCompletableQuestExists(eventStoryType) || TryOpenQuestPopupWhenCompletableQuestExists();

    public bool TryOpenEventOrQuestPopupWhenCompletableQuestExists() =>
        EventStoryRow.All.Any(row => TryOpenEventPopupWhenCompletableQuestExists(row.Type)) || TryOpenQuestPopupWhenCompletableQuestExists();

    public bool TryOpenEventOrQuestPopupWhenLastCompletedStoryExists(EventStoryType eventStoryType) =>
        TryOpenEventPopupWhenLastCompletedStoryExists(eventStoryType) || TryOpenQuestPopupWhenLastCompletedStoryExists();

    public bool TryOpenEventOrQuestPopupWhenLastCompletedStoryExists() =>
        EventStoryRow.All.Any(row => TryOpenEventPopupWhenLastCompletedStoryExists(row.Type)) || TryOpenQuestPopupWhenLastCompletedStoryExists();

    /// <summary>What has led to a window leads to no second one.</summary>
    private bool Answered(bool isOpen)
    {
        // A failed attempt must keep the parameters, since the fallback after || reads the same
        // id.
        if (isOpen)
            StoryEventModel.ResetParams();
        return isOpen;
    }
}
