using System.Globalization;
using Solvira.Core.Messages.Story;
using Solvira.Core.Messages.Tutorial;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.Tutorial;
using Solvira.Core.Tutorial.Config;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Game.Tests.Merge;
using Solvira.Home.Dialogue;
using Solvira.Home.Tutorial;
using Solvira.Home.Windows;
using Solvira.UI.Loading;
using Tavrel.Game;
using Tavrel.Game.Field;
using Xunit.Abstractions;

namespace Solvira.Game.Tests.Story;

/// <summary>
/// Plays as a new player does, who presses what is shown and makes what is asked for, three times a day and never for long.
/// SOLVIRA_CHAPTERS=3 plays on for as many chapters, with all that the server and the device have to keep meanwhile.
/// </summary>
public sealed class NewPlayerTests(ITestOutputHelper output) : StoryTest
{
    /// <summary>Seconds for which a scene is read. Here they are skipped.</summary>
    private const double SceneTime = 55;

    /// <summary>What leads on, wherever it stands. The first that can be pressed is.</summary>
    private static readonly string[] WaysOn = ["SendButton", "FemaleItem", "ConfirmButton", "LevelUpButton", "CompleteButton", "HandInButton", "ShortcutButton", "SkipButton", "QuestButton", "GiveButton", "CloseButton"];

    /// <summary>Hours of the day at which the player has time.</summary>
    private static readonly int[] Sittings = [8, 13, 19];

    private static readonly TimeSpan Sitting = TimeSpan.FromMinutes(15), FirstSitting = TimeSpan.FromMinutes(45);

    private static readonly int Chapters = int.Parse(Environment.GetEnvironmentVariable("SOLVIRA_CHAPTERS") ?? "1");

    private static readonly Vector2 Somewhere = new(540, 700);

    private readonly List<string> _scenes = [];
    private readonly List<string> _quests = [];

    private BoardHand? _hand;
    private TutorialStep? _lesson;
    private DateTimeOffset _end;

    /// <summary>A window that closes still takes touches.</summary>
    private bool IsSomethingOpen => Windows.IsWindowOpenedAny() || Rig.Stage.Root.Find("Blackout") is { ActiveInTree: true };

    private static string Group => Get<IStoryQuestManager>().GetAvailableQuestMainGroup()?.QuestMainGroupId ?? "";

    [Fact]
    public void The_story_has_no_gap()
    {
        Begin(FirstSitting);
        foreach (string[] pace in File.ReadLines(Path.Combine(StandInContent.Sources, "board", "pace.csv")).Skip(1).Take(Chapters).Select(static line => line.Split(',')))
        {
            DateTimeOffset begun = Rig.Clock.UtcNow;
            PlayUntil($"main_{int.Parse(pace[0]) + 1:00}_01");
            double days = (Rig.Clock.UtcNow - begun).TotalDays;
            output.WriteLine($"Chapter {pace[0]}: {days:0.0} days. {_hand!.Taps} taps and {Get<UserResourceModel>().Coin.Value} coins until then.");
            Assert.InRange(days, 0, 2 * double.Parse(pace[1], CultureInfo.InvariantCulture));
        }

        // Behind the last chapter that is written, home looks for the next.
        Rig.ExpectErrors([.. Rig.Errors.Where(static error => error.Contains("Story config is missing"))]);
    }

    private void PlayUntil(string goal)
    {
        for (int steps = 0; Group != goal || Get<IStoryManager>().GetAvailableStory() != null; steps++)
        {
            Assert.True(steps < 40000, $"The player is stuck at {Group}. Scenes: {string.Join(" ", _scenes)}. Quests: {string.Join(" ", _quests)}.");
            Rig.Until(static () => !LoadingManager.IsSubLoadingShowing && !SceneLoader.IsLoading);
            if (SceneLoader.GetCurrentSceneType() == SceneType.MergeGame && DiContainerGame.Get<FieldLogicModel>()!.CellComponents.Count > 0 && !IsSomethingOpen && _hand!.Act())
                continue;
            if (_hand!.IsTired || Rig.Clock.UtcNow > _end)
            {
                Sleep();
                continue;
            }

            if (!FollowTutorial() && !SkipUnwritten() && !Write() && !TakeWhatIsServed())
                PressOn();
            Rig.Advance(.5);
        }

        IEnumerable<string> quests = StoryQuestStruct.Map.Keys.TakeWhile(id => !id.StartsWith(goal, StringComparison.Ordinal));
        Assert.Empty(quests.Where(static id => id != "none").Except(_quests));
        Assert.Distinct(_quests);
    }

    /// <summary>Comes home, and looks around for a while.</summary>
    private void Begin(TimeSpan sitting)
    {
        _end = Rig.Clock.UtcNow + sitting;
        Bus.AddListener<TutorialStepChangedMessage>(step => _lesson = TutorialConfigs.Find(TutorialQuestMapping.FromString(step.TutorialId))!.Steps[step.CurrentStepIndex]);
        Bus.AddListener<StoryEndedEvent>(scene =>
        {
            _scenes.Add(scene.StoryId);
            Rig.Clock.Advance(SceneTime);
        });
        Bus.AddListener<StoryQuestCompleteMessage>(done => _quests.Add(done.Quest!.QuestId));
        Rig.Do(() => Rig.Stage.Scenes.Open(new Node("Title")));
        Rig.InFrame(() => SceneLoader.LoadScene(SceneType.Home));
        _hand = new BoardHand(Rig, _hand);
    }

    /// <summary>Switches the game off until the next sitting.</summary>
    private void Sleep()
    {
        DateTimeOffset now = Rig.Clock.UtcNow;
        DateTimeOffset next = Sittings.Concat(Sittings.Select(static hour => hour + 24)).Select(hour => now - now.TimeOfDay + TimeSpan.FromHours(hour)).First(time => time > now);
        Restart(next - now);
        Begin(Sitting);
    }

    /// <summary>Thinks of something to say when nothing is suggested any more.</summary>
    private bool Write()
    {
        if (Rig.Stage.Root.GetBelow<DialogueMessageInput>() is not { IsActive: true, Text: "" } || Windows.IsWindowOpenedAny()
            || Get<IStoryQuestManager>().GetAvailableQuest(StoryQuestTypeStruct.ItemKey.CharacterChat) == null)
            return false;
        Rig.Tap("Input");
        Rig.Type("Have you eaten today?");
        return true;
    }

    /// <summary>Scenes that are still to be written count as read.</summary>
    private bool SkipUnwritten()
    {
        if (Get<IStoryManager>().GetAvailableStory() is not { } scene || StoryManager.IsWritten(scene.StoryId))
            return false;
        Do(() => Stories.RequestCompleteStory(scene, null));
        return true;
    }

    /// <summary>Breakfast and supper come with energy, and new levels with presents.</summary>
    private bool TakeWhatIsServed()
    {
        if (!Windows.IsWindowOpened<EnergyStorePresenter>())
            return !Windows.IsWindowOpenedAny() && Get<UserResourceModel>().ReadyToLevelUp.Value && Press("UserStatusPanel");
        int energy = Get<UserResourceModel>().Energy.Value;
        Rig.Until(() => Get<UserResourceModel>().Energy.Value >= energy + 100 || !Press("ClaimButton"));
        Rig.Advance(4);
        return Press("CloseButton");
    }

    /// <summary>Does what a tutorial says: whatever it points at is tapped, or dragged onto what it points at, too.</summary>
    private bool FollowTutorial()
    {
        if (Rig.Stage.Root.GetBelow<TutorialWindow>() is not { IsActive: true } lesson)
            return false;
        if (Press("ScreenTouchButton"))
            return true;
        Vector2[] rings = [.. lesson.Node.Find("Pointers")!.Children.Where(static icon => icon.Name == "Pulse").Select(static icon => icon.WorldCenter)];
        if (rings.Length == 0)
            return Press(_lesson!.StepType == TutorialStepType.TargetComponent ? _lesson.TargetObjectId : TutorialConfigs.Stock);
        if (rings.Length == 1)
            Rig.Tap(rings[0]);
        else
            Rig.Drag(rings[0], rings[1]);
        _hand!.Count();
        return true;
    }

    private bool Press(string control)
    {
        if (!Rig.CanTap(control))
            return false;
        Rig.Tap(control);
        return true;
    }

    /// <summary>Reads the scene that points at the board to its end, and skips the others.</summary>
    private bool PressOn()
    {
        if (Rig.Stage.Root.Find("StoryHighlightWindow") is { ActiveInTree: true })
        {
            Rig.Tap("merge-button");
            return true;
        }

        string? way = Array.Find(WaysOn, button => Rig.CanTap(button) && Rig.Find(button).Get<Button>() is not { Interactable: false });
        int done = _quests.Count;
        if (way == "SkipButton" && !Progress.IsStoryCompletedInRun("story_01_002") && Progress.IsStoryCompletedInRun("story_01_001"))
            Rig.Tap(Somewhere);
        else if (way != null)
            Rig.Tap(Rig.Find(way).WorldCenter); // What comes up in between takes the tap, as it would from a player.
        if (way == "HandInButton")
            Rig.Until(() => _quests.Count > done);
        return way != null;
    }
}
