/*
 * Decides when a tutorial starts and keeps its window open until it ends. A loaded board starts
 * one by itself through StartBoardTutorial, while quest and home tutorials are asked for from
 * outside; all of them meet in StartTutorial. The presenter reports each step and the end by
 * messages, from which the current step is remembered here. KeepShown looks every second whether
 * the window is still there and opens it again at that step. End stops this watch and clears the
 * running tutorial.
 */
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.Tutorial.Config;
using Solvira.Core.UserData;
using Solvira.Home.Tutorial;
using ConfigKey = Solvira.Core.Tutorial.TutorialQuestMapping.TutorialConfigKey;

namespace Solvira.Core.Tutorial;

/// <inheritdoc cref="ITutorialManager"/>
public sealed class TutorialManager : ITutorialManager, IInitializable, IDisposable
{
    /// <summary>
    /// The target of the first step in Main03010101, by which IsWanted recognizes a lesson about
    /// the booster.
    /// </summary>
    private const string BoosterModeButton = "BoosterModeButton";

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private TutorialConfig? _currentTutorial;
    /// <summary>
    /// Follows the presenter's messages, so a window that is opened again goes on where the last
    /// one stopped.
    /// </summary>
    private int _currentTutorialStepIndex;
    private CancellationTokenSource? _watch;

    public bool IsTutorialActive => _currentTutorial != null;

    [Introduce]
    private IStoryQuestManager StoryQuestManager { get; set; } = null!;

    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    [Introduce]
    private UserSettingsData UserSettingsData { get; set; } = null!;

    [Introduce]
    private UserStoryModel UserStoryModel { get; set; } = null!;

    public void Initialize()
    {
        _heard.Add<LoadedGameMessage>(_ => StartBoardTutorial().Forget());
        _heard.Add<TutorialStepChangedMessage>(message => _currentTutorialStepIndex = message.CurrentStepIndex);
        // The presenter sends this before it closes its window; otherwise the watch would take the
        // closing for an accident and open it again.
        _heard.Add<TutorialCompletedMessage>(_ => End());
        _heard.Add<TutorialRemoveWatchCtsMessage>(_ => End());
        // Its window may just have been closed, and what it points at is gone.
        _heard.Add<SceneLoadedMessage>(_ => End());
    }

    public void Dispose()
    {
        _heard.Clear();
        End();
    }

    /// <summary>
    /// A group without a tutorial maps to None and counts as completed, since there is nothing to
    /// explain.
    /// </summary>
    public bool IsTutorialCompleted(StoryQuestMainGroupStruct.ItemStruct? questMainGroup) =>
        TutorialQuestMapping.GetQuestTutorialConfigKey(questMainGroup) is var key && (key == ConfigKey.None || UserSettingsData.GetTutorialCompleted(key));

    public Task StartQuestTutorial(StoryQuestMainGroupStruct.ItemStruct? questMainGroup) =>
        StartTutorial(TutorialQuestMapping.GetQuestTutorialConfigKey(questMainGroup));

    public Task StartHomeTutorial(StoryQuestMainGroupStruct.ItemStruct? questMainGroup) =>
        StartTutorial(TutorialQuestMapping.GetHomeTutorialConfigForStory(TutorialQuestMapping.KeyOf(questMainGroup)));

    private async Task StartBoardTutorial()
    {
        // Those who lay out the board hear of it only now.
        await Wait.EndOfFrame();
        // With no open quest there is nothing to teach, and the board stays as it is.
        if (StoryQuestManager.GetAvailableQuest(StoryQuestTypeStruct.ItemKey.None) is { } quest)
            await StartTutorial(TutorialQuestMapping.GetMergeGameTutorialConfigForStory(StoryQuestStruct.StringToEnumId[quest.QuestId]));
    }

    private async Task StartTutorial(ConfigKey key)
    {
        if (TutorialConfigs.Find(key) is not { } config || !IsWanted(key, config))
            return;
        // A tutorial that still runs loses its watch first, so that two of them never open windows
        // in turn.
        End();
        (_currentTutorial, _currentTutorialStepIndex) = (config, 0);
        Log.Info("[TutorialManager] Tutorial Started: " + config.Name);
        _watch = new();
        // Taken before the await, because End may set _watch to null while the window opens.
        CancellationToken ended = _watch.Token;
        await Show(config);
        KeepShown(config, ended).Forget();
        // Noted as soon as the window has been opened, not after the last step. Except for the
        // keys named in IsWanted, a tutorial that was left halfway is therefore not started again.
        UserSettingsData.SetTutorialCompleted(key);
    }

    private bool IsWanted(ConfigKey key, TutorialConfig config)
    {
        // Nothing is taught during a rerun, nor is the booster to someone who has it switched on
        // already.
        if (UserStoryModel.IsRerunActive || (config.Steps[0].TargetObjectId == BoosterModeButton && UserSettingsData.MergeBoosterEnabled))
            return false;
        // The first quests can't be done without these, so they come as long as their quest is open.
        return key is ConfigKey.Tutorial_001 or ConfigKey.Tutorial_002 or ConfigKey.Tutorial_004 || !UserSettingsData.GetTutorialCompleted(key);
    }

    private Task Show(TutorialConfig config) => WindowSystem.OpenWindow<TutorialPresenter>(true, false, new TutorialArgs(config, _currentTutorialStepIndex));

    /// <summary>Opens the window again at the same step when something else has closed it, as long as its scene is there.</summary>
    private async Task KeepShown(TutorialConfig config, CancellationToken ended)
    {
        // The scene in which it started; once another is active, the tutorial ends instead of
        // following the player there.
        Node? scene = Stage.Current.Scenes.Active;
        while (true)
        {
            await Wait.Seconds(1, ended);
            if (scene != Stage.Current.Scenes.Active)
            {
                End();
                return;
            }

            // The wait at the top of the loop leaves up to a second between the closing of the
            // window and its return.
            if (!WindowSystem.IsWindowOpened<TutorialPresenter>())
                await Show(config);
        }
    }

    /// <summary>
    /// Several messages can lead here for one and the same end. With nothing running it changes
    /// nothing, so callers needn't check.
    /// </summary>
    private void End()
    {
        _watch?.Cancel();
        (_watch, _currentTutorial) = (null, null);
    }
}
