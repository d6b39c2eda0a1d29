/*
 * Decides whether the home screen shows the alert for a character not yet bought, starts a waiting
 * scene or opens the quest popup. The overloads without a type try the story types in turn and
 * stop at the first that opens something. A time kept in UserSettingsData spaces out the alerts,
 * and StoryEventModel holds the id of the last completed scene for the popup that follows it.
 */
using Solvira.Core.UserData;
using Solvira.Home.Windows.SideStoryQuestPopup;
using Solvira.Home.Windows.Vive8zoPackageAlertPopup;
using Solvira.SideStoryStructs;
using Solvira.Store;

namespace Solvira.Core.Story;

/// <summary>The home screen's ways into the stories of single characters. Each answers whether it opened something.</summary>
public interface ISideStoryWindowUtils
{
    /// <summary>Tells now and then of a story that waits for its character.</summary>
    bool TryOpenAlertPopup(SideStoryType sideStoryType);

    bool TryOpenAlertPopup();

    Task<bool> TryOpenAvailableStory(SideStoryType sideStoryType);

    Task<bool> TryOpenAvailableStory();

    bool TryOpenQuestPopup();

    bool TryOpenQuestPopupWhenCompletableQuestExists();

    bool TryOpenQuestPopupWhenLastCompletedStoryExists();
}

/// <inheritdoc cref="ISideStoryWindowUtils"/>
public sealed class SideStoryWindowUtils : ISideStoryWindowUtils
{
    /// <summary>The town must know its own people first.</summary>
    private const int ChapterBeforeAlert = 2;

    /// <summary>
    /// Read from the enum, so a new story type joins both loops by itself, but TryOpenAlertPopup
    /// refuses it until it has a case there.
    /// </summary>
    private static readonly SideStoryType[] All = [.. Enum.GetValues<SideStoryType>().Where(static type => type != SideStoryType.None)];

    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    [Introduce]
    private IAuthManager AuthManager { get; set; } = null!;

    [Introduce]
    private IStoryQuestManager StoryQuestManager { get; set; } = null!;

    [Introduce]
    private ISideStoryManager SideStoryManager { get; set; } = null!;

    [Introduce]
    private ISideStoryQuestService SideStoryQuestService { get; set; } = null!;

    [Introduce]
    private IPurchaseCharacterService PurchaseCharacterService { get; set; } = null!;

    [Introduce]
    private StoryEventModel StoryEventModel { get; set; } = null!;

    [Introduce]
    private UserSettingsData UserSettingsData { get; set; } = null!;

    public bool TryOpenAlertPopup(SideStoryType sideStoryType)
    {
        if (sideStoryType != SideStoryType.Vive8zo)
        {
            Log.Warning("No alert popup defined for " + sideStoryType);
            return false;
        }

        DateTime now = Stage.Current.Clock.Now;
        // Until the package ends the alert may return after 4 days, from then on only after 9999.
        // Days counts whole days: 3 days and 23 hours give 3, which is still too soon.
        int pause = now < SideStoryDateSelector.GetPackageEventPeriod(sideStoryType).EndDate ? 4 : 9999;
        if (!StoryQuestManager.IsChapterQuestAllCompleted(ChapterBeforeAlert) || (now - UserSettingsData.AlertedVive8zoPackageTime).Days < pause)
            return false;
        // Saved before the ownership check, so for an owner too the pause starts again and the
        // check rests until it is over.
        UserSettingsData.SetAlertedVive8zoPackageTime(now);
        if (PurchaseCharacterService.IsAvailable(SideStoryDateSelector.Vive8zoInitial))
        {
            Log.Info("The user has already purchased the character, so the alert popup will not be shown.");
            return false;
        }

        WindowSystem.OpenOnce(new Vive8zoPackageAlertPopupArgs());
        return true;
    }

    public bool TryOpenAlertPopup() => All.Any(TryOpenAlertPopup);

    /// <summary>
    /// The order matters little for the result, but both story checks are needed:
    /// IsSideStoryContinuable is true for a type without an owner, and only the required progress
    /// check turns such a type away.
    /// </summary>
    public async Task<bool> TryOpenAvailableStory(SideStoryType sideStoryType) =>
        AuthManager.IsSignedIn
        && SideStoryManager.IsSideStoryRequiredProgressSatisfied(sideStoryType)
        && SideStoryManager.IsSideStoryContinuable(sideStoryType)
        && await SideStoryManager.StartAvailableStory(sideStoryType);

    public async Task<bool> TryOpenAvailableStory()
    {
        foreach (SideStoryType type in All)
        {
            // Awaited one by one, so the next story is tried only after the one before has
            // answered that it did not start.
            if (await TryOpenAvailableStory(type))
                return true;
        }

        return false;
    }

    public bool TryOpenQuestPopup()
    {
        WindowSystem.OpenOnce(new SideStoryQuestPopupArgs());
        return true;
    }

    public bool TryOpenQuestPopupWhenCompletableQuestExists() => SideStoryQuestService.IsCompletableQuestExists() && TryOpenQuestPopup();

    public bool TryOpenQuestPopupWhenLastCompletedStoryExists()
    {
        if (StoryEventModel.LastCompletedSideStoryId == "")
            return false;
        // Reset before the popup opens, so that one completed scene is not taken up again by the
        // next call.
        StoryEventModel.ResetParams();
        return TryOpenQuestPopup();
    }
}
