/*
 * Plays from the title scene to the start of the second chapter and checks that no quest on the
 * way is left out or completed twice. Three listeners record the current tutorial step, the ended
 * scenes and the completed quests. The loop then does one thing a turn: a tutorial comes first,
 * then unwritten scenes, chats and gifts, then a button, and the board only when none of these had
 * anything to do. The helpers therefore return whether they used up the turn, and their order
 * matters.
 */
using Solvira.Core.Messages.Story;
using Solvira.Core.Messages.Tutorial;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.Tutorial;
using Solvira.Core.Tutorial.Config;
using Solvira.Core.Utils;
using Solvira.Game.Tests.Merge;
using Solvira.Home.Story;
using Solvira.Home.Tutorial;
using Solvira.Story.Tables;
using Solvira.UI.Loading;
using Tavrel.Game;
using Tavrel.Game.Field;

namespace Solvira.Game.Tests.Story;

/// <summary>Plays as a new player does, who presses what is shown and makes what is asked for.</summary>
public sealed class FirstEveningTests : StoryTest
{
    /// <summary>What leads on, wherever it stands. The first that can be pressed is.</summary>
    private static readonly string[] WaysOn = ["SendButton", "FemaleItem", "ConfirmButton", "LevelUpButton", "CompleteButton", "HandInButton", "ShortcutButton", "SkipButton", "QuestButton", "CloseButton"];

    private const string SecondChapter = "main_02_01";

    private static readonly Vector2 Somewhere = new(540, 700);

    private readonly List<string> _scenes = [];
    private readonly List<string> _quests = [];

    /// <summary>
    /// Set by the TutorialStepChangedMessage listener, so it stays null until a first step is
    /// announced. FollowTutorial reads it only while a tutorial window is open.
    /// </summary>
    private TutorialStep? _lesson;

    /// <summary>
    /// Empty when no main group is available, which never equals SecondChapter, so the loop plays
    /// on.
    /// </summary>
    private static string Group => Get<IStoryQuestManager>().GetAvailableQuestMainGroup()?.QuestMainGroupId ?? "";

    [Fact]
    public void The_first_chapter_has_no_gap()
    {
        Bus.AddListener<TutorialStepChangedMessage>(step => _lesson = TutorialConfigs.Find(TutorialQuestMapping.FromString(step.TutorialId))!.Steps[step.CurrentStepIndex]);
        Bus.AddListener<StoryEndedEvent>(scene => _scenes.Add(scene.StoryId));
        Bus.AddListener<StoryQuestCompleteMessage>(done => _quests.Add(done.Quest!.QuestId));
        Rig.Do(() => Rig.Stage.Scenes.Open(new Node("Title")));
        Rig.InFrame(() => SceneLoader.LoadScene(SceneType.Home));
        var hand = new BoardHand(Rig);
        // Reaching the group is not enough: a scene may still be due in front of it, and the loop
        // goes on until that is done too.
        for (int steps = 0; Group != SecondChapter || Get<IStoryManager>().GetAvailableStory() != null; steps++)
        {
            Assert.True(steps < 40000, $"The player is stuck at {Group}. Scenes: {string.Join(" ", _scenes)}. Quests: {string.Join(" ", _quests)}.");
            Rig.Advance(.5);
            Rig.Until(static () => !LoadingManager.IsSubLoadingShowing && !SceneLoader.IsLoading);
            if (FollowTutorial() || TalkAndGive() || PressOn())
                continue;
            // The merge scene can be current before its cells exist, and without them there is
            // nothing for the hand to work on.
            if (SceneLoader.GetCurrentSceneType() == SceneType.MergeGame && DiContainerGame.Get<FieldLogicModel>()!.CellComponents.Count > 0)
                hand.Act();
        }

        // Relies on the table's order: what stands before the first id that starts with main_02_01
        // has to be completed. The row "none" is no quest and is left out.
        IEnumerable<string> quests = StoryQuestStruct.Map.Keys.TakeWhile(static id => !id.StartsWith(SecondChapter, StringComparison.Ordinal));
        Assert.Empty(quests.Where(static id => id != "none").Except(_quests));
        Assert.Distinct(_quests);
    }

    /// <summary>Chats and presents are not on this road, nor are scenes that are still to be written.</summary>
    private bool TalkAndGive()
    {
        if (Get<IStoryManager>().GetAvailableStory() is { } scene && !StoryManager.IsWritten(scene.StoryId))
        {
            Do(() => Stories.RequestCompleteStory(scene, null));
            return true;
        }

        // Only the next available quest is looked at. A quest of another kind gives false, so that
        // PressOn or the board gets the turn.
        if (Get<IStoryQuestManager>().GetAvailableQuest(StoryQuestTypeStruct.ItemKey.None) is not { } quest
            || Get<IStoryQuestManager>().GetQuestType(quest) is not (StoryQuestTypeStruct.ItemKey.CharacterChat or StoryQuestTypeStruct.ItemKey.SendGift))
            return false;
        Do(() => Get<IStoryQuestService>().RequestCompleteQuest(quest, null, null));
        return true;
    }

    /// <summary>Does what a tutorial says.</summary>
    private bool FollowTutorial()
    {
        if (!Windows.IsWindowOpened<TutorialPresenter>())
            return false;
        // The touch button goes first, since a step can be left with it whatever its type. A
        // TargetComponent step returns what Press found, so a control that is not ready yet leaves
        // the turn to the others.
        if (Rig.CanTap("ScreenTouchButton"))
            Rig.Tap("ScreenTouchButton");
        else if (_lesson!.StepType == TutorialStepType.TargetComponent)
            return Press(_lesson.TargetObjectId);
        else if (_lesson.StepType == TutorialStepType.MergeItems)
            Drag(Cells(_lesson.TargetObjectId));
        else
            Rig.Tap(Cells(_lesson.TargetObjectId)[0]);
        return true;
    }

    private bool Press(string control)
    {
        if (!Rig.CanTap(control))
            return false;
        Rig.Tap(control);
        return true;
    }

    /// <summary>
    /// Centres of the unblocked elements of that name. A tap needs one and Drag needs two; with
    /// fewer, the index throws and the test fails there.
    /// </summary>
    private static Vector2[] Cells(string element) => [.. DiContainerGame.Get<FieldLogicModel>()!.FieldElements.Values
        .Where(lying => lying.InfoParameters.Name == element && !lying.InfoParameters.IsBlocked)
        .Select(lying => DiContainerGame.Get<FieldLogicModel>()!.CellComponents[lying.InfoParameters.LogicPosition].Node.WorldCenter)];

    private void Drag(Vector2[] cells) => Rig.Drag(cells[0], cells[1]);

    /// <summary>Reads the scene that points at the board to its end, and skips the others.</summary>
    private bool PressOn()
    {
        if (Rig.Stage.Root.Find("StoryHighlightWindow") is { ActiveInTree: true })
        {
            Rig.Tap("merge-button");
            return true;
        }

        // The order of WaysOn decides, not the place on the screen: with SkipButton and
        // CloseButton both free, SkipButton is pressed.
        string? way = Array.Find(WaysOn, Rig.CanTap);
        // Once story_01_001 is completed and until story_01_002 is, a tap on the open screen takes
        // the place of skipping.
        if (way == "SkipButton" && !Progress.IsStoryCompletedInRun("story_01_002") && Progress.IsStoryCompletedInRun("story_01_001"))
            Rig.Tap(Somewhere);
        else if (way != null)
            Rig.Tap(Rig.Find(way).WorldCenter); // What comes up in between takes the tap, as it would from a player.
        return way != null;
    }
}
