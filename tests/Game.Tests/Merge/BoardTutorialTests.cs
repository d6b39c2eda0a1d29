/*
 * Plays tutorials on the merge board and at home, and checks that the player can go on, leave, or
 * do things in another order. Some tests let the story open the tutorial through Begin or Reach;
 * others open the window themselves with a tutorial of a single step. Progress is read from the
 * indexes that TutorialStepChangedMessage brings, and from the rings that Rings finds in the
 * tutorial window. Rings therefore needs that window to be open.
 */
using Solvira.Core;
using Solvira.Core.Messages.Scene;
using Solvira.Core.Messages.Tutorial;
using Solvira.Core.Story;
using Solvira.Core.Tutorial;
using Solvira.Core.Utils;
using Solvira.Home.Tutorial;
using Solvira.UI.Windows;
using Tavrel.Core.FieldElements;
using Tavrel.Game;
using Tavrel.Game.Messages;
using Tavrel.Game.Services;

namespace Solvira.Game.Tests.Merge;

/// <summary>How a new player learns the board.</summary>
public sealed class BoardTutorialTests : BoardTest
{
    private static ITutorialManager Tutorials => DiContainer.Get<ITutorialManager>()!;

    [Fact]
    public void A_new_player_learns_to_merge_by_merging()
    {
        List<int> steps = [];
        string? completed = null;
        // Both listeners are added before Begin, because the first step can be announced while
        // Begin still runs.
        Bus.AddListener<TutorialStepChangedMessage>(step => steps.Add(step.CurrentStepIndex));
        Bus.AddListener<TutorialCompletedMessage>(tutorial => completed = tutorial.TutorialId);
        Begin();
        Rig.Picture("tutorial-read");
        Rig.Tap("ScreenTouchButton");
        Rig.Advance(.4);
        Rig.Picture("tutorial-merge");
        Assert.Equal([Cell(4, 2).Node.WorldCenter, Cell(4, 4).Node.WorldCenter], Rings());

        // Anything else may be done first, and the rings follow.
        Drag((4, 2), (6, 2));
        // The tap on the text brought step 1. Moving a cup to a free cell merges nothing, so no
        // further step may come, and only the ring moves along.
        Assert.Equal([0, 1], steps);
        Assert.Contains(Cell(6, 2).Node.WorldCenter, Rings());
        Drag((6, 2), (4, 4));
        Assert.Equal([0, 1, 2], steps);

        // The places are copied to an array before the drag, since the merge changes the board
        // they are read from.
        GridPoint[] crackers = [.. Board.FieldElements.Values.Where(static element => element.InfoParameters.Name == "Food_Item1_Lv1_Crackers").Select(static element => element.InfoParameters.LogicPosition)];
        Drag((crackers[0].X, crackers[0].Y), (crackers[1].X, crackers[1].Y));
        Assert.Equal([0, 1, 2, 3], steps);
        Rig.Tap("ScreenTouchButton");
        Rig.Advance(.6);
        Rig.Picture("tutorial-control");
        // Whoever doesn't press what is shown goes on, too.
        Rig.Tap(Rig.Stage.Size / 2);
        Rig.Advance(.3);
        Assert.Equal("Tutorial_001", completed);
        Assert.False(Tutorials.IsTutorialActive);
    }

    [Fact]
    public void Nobody_is_locked_in()
    {
        Begin();
        Rig.Tap("ScreenTouchButton");
        Rig.Advance(.3);
        IWindowSystem windows = DiContainer.Get<IWindowSystem>()!;
        Rig.InFrame(() => windows.CloseLastWindow());
        Assert.False(windows.IsWindowOpened<TutorialPresenter>());
        // Closing the window doesn't end the tutorial: it must be back within this time, with a
        // ring for each of the two cups.
        Rig.Advance(1.2);
        Assert.Equal(2, Rings().Length);

        // One of the two cups is gone: a tap goes on.
        Rig.InFrame(() => Bus.Fire(new RemoveElementMessage { RemoveAtPoint = new(4, 2) }));
        Rig.Advance(.3);
        // A single cup can't be merged, so nothing is ringed, and the tap on the screen is what
        // leads on.
        Assert.Empty(Rings());
        Rig.Tap("ScreenTouchButton");
        Rig.Advance(.3);

        // Whoever closes it and leaves is not followed.
        Rig.InFrame(() => windows.CloseLastWindow());
        // Only the message is sent and no scene is opened, so the end of the tutorial hangs on the
        // message alone.
        Rig.InFrame(() => Bus.Fire(new SceneLoadedMessage { SceneType = SceneType.Home }));
        Assert.False(Tutorials.IsTutorialActive);
        // As long as the wait that brought the window back above; this time it must stay closed.
        Rig.Advance(1.2);
        Assert.False(windows.IsWindowOpened<TutorialPresenter>());
    }

    [Fact]
    public void Whoever_is_sent_to_the_title_is_not_followed()
    {
        Begin();
        // Closing the window and changing the scene share one frame, so the tutorial gets no frame
        // in between to open it again.
        Rig.InFrame(() =>
        {
            DiContainer.Get<IWindowSystem>()!.CloseWindowAll();
            Rig.Stage.Scenes.Open(new Node("Title"));
        });
        Rig.Advance(1.2);
        Assert.False(DiContainer.Get<IWindowSystem>()!.IsWindowOpened<TutorialPresenter>());
        Assert.False(Tutorials.IsTutorialActive);
    }

    [Fact]
    public void A_control_is_pressed_through_the_hole_that_follows_it()
    {
        int presses = 0;
        Node control = new("StockButton", Place.Middle(200, 100, 100, 300)) { new Button(() => presses++) };
        Rig.Stage.Scenes.Open(new Node("Home") { control });
        Rig.Advance(.1);
        Rig.InFrame(() => DiContainer.Get<IWindowSystem>()!.OpenWindow<TutorialPresenter>(true, false, new TutorialArgs(new("Shown", SceneType.Home,
            [new(TutorialStepType.TargetComponent, "tutorial_002_01", "", "StockButton") { HighlightRadiusMultiplier = 1.5f }]))).Forget());
        Rig.Advance(.3);
        Spotlight hole = Rig.Find("TutorialWindow/Dim").Get<Spotlight>()!;
        // The hole is 300 both ways: the multiplier 1.5 times 200, the first number given to the
        // control.
        Assert.Equal(new Vector2(300), hole.HoleSize);
        control.Position += new Vector2(-150, 80);
        Rig.Advance(.1);
        // The control moved after the window had opened. The centre of the hole is local to its
        // node, so it is turned into world coordinates before the two are compared.
        Assert.Equal(control.WorldCenter, hole.Node.ToWorld(hole.Center));
        Rig.Tap("StockButton");
        Rig.Advance(.3);
        // The one tap must reach the button below the dimmed screen exactly once, and also finish
        // the only step, which closes the window.
        Assert.Equal(1, presses);
        Assert.False(DiContainer.Get<IWindowSystem>()!.IsWindowOpened<TutorialPresenter>());
    }

    [Fact]
    public void What_is_still_to_come_to_the_board_is_shown_where_it_waits()
    {
        const string bag = "Seed_Generator_Lv1_TornFeedBag";
        ElementConfig waiting = Configs.GetConfigWithName(bag)!;
        Rig.InFrame(() =>
        {
            // Two bags, because the step asks for a merge and a merge takes a pair.
            Array.ForEach([waiting, waiting], DiContainerGame.Get<IElementsStockService>()!.Add);
            Bus.Fire<ElementStockRefreshedMessage>();
        });
        Rig.InFrame(() => DiContainer.Get<IWindowSystem>()!.OpenWindow<TutorialPresenter>(true, false, new TutorialArgs(new("Waiting", SceneType.MergeGame,
            [new(TutorialStepType.MergeItems, "main_01020101_02", "", bag)]))).Forget());
        Rig.Advance(.3);
        // With two bags waiting, and again with one waiting and one on the board, there is no pair
        // to ring and the screen takes no tap. Each round brings one bag over; after the second,
        // both are ringed.
        for (int i = 0; i < 2; i++)
        {
            Assert.Equal((false, 0), (Rig.CanTap("ScreenTouchButton"), Rings().Length));
            Rig.Tap("StockButton");
            Rig.Advance(1);
        }

        Assert.Equal(2, Rings().Length);
    }

    [Fact]
    public void One_tap_brings_what_is_missing_and_nothing_is_said_about_what_lies_there()
    {
        List<int> steps = [];
        Bus.AddListener<TutorialStepChangedMessage>(step => steps.Add(step.CurrentStepIndex));
        Put("Beverage_Generator_Lv1_PaperBag", 4, 3);
        // Saved first, because Reach leaves the board and opens it again.
        Save();
        Reach("tutorial_04");
        Rig.Until(() => steps.Count == 1);
        Rig.Advance(.3);
        Rig.Tap(Cell(4, 3).Node.WorldCenter);
        Rig.Advance(.3);
        Assert.Equal([0, 1], steps);

        Put("Beverage_Item2_Lv1_Yogurt", 6, 3);
        Save();
        Reach("tutorial_04");
        // The list runs on over both rounds: two steps came from the first, and two more must come
        // here without a tap, as the yogurt already lies there.
        Rig.Until(() => steps.Count == 4);
        Rig.Advance(.3);
        Assert.True(Rig.CanTap("ItemInfoButton"));
    }

    /// <summary>
    /// Sorted from left to right, so a test can list the expected cells by column, whatever the
    /// order of the icons.
    /// </summary>
    private Vector2[] Rings() => [.. Rig.Find("TutorialWindow/Pointers").Children.Where(static icon => icon.Name == "Pulse").Select(static icon => icon.WorldCenter).OrderBy(static place => place.X)];

    /// <summary>Comes back to the board when the first scenes are over.</summary>
    private void Begin()
    {
        // The board is already open when a test starts. The story is therefore moved on and the
        // board left in one frame, and loading it again is what brings up the tutorial.
        Rig.InFrame(() =>
        {
            UserStoryModel story = DiContainer.Get<UserStoryModel>()!;
            story.SetUserStoryState("story_01_001", StoryState.Completed);
            story.SetUserStoryState("story_01_002", StoryState.Completed);
            Rig.Stage.Scenes.Open(new Node("Home"));
        });
        Rig.InFrame(() => SceneLoader.LoadScene(SceneType.MergeGame));
        Rig.Until(() => DiContainer.Get<IWindowSystem>()!.IsWindowOpened<TutorialPresenter>());
        Rig.Advance(1);
    }
}
