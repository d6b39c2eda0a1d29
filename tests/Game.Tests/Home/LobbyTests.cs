/*
 * Plays the home screen through taps, keys and messages on the bus, and looks at which canvas or
 * window is showing afterwards. Touches on the character, the ways to the story and the board, the
 * menu and the gift displays are tried on a running stage. Most waits are game time moved by the
 * rig, so the order of taps and advances is part of what is tested. The last test leaves the
 * screen alone for an hour and compares its nodes and memory.
 */
using Solvira.Core.Gift;
using Solvira.Core.Messages.Character;
using Solvira.Core.Messages.Gift;
using Solvira.Core.Messages.Scene;
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Home.Story;
using Solvira.Home.Windows.CharacterTouchBark;
using Solvira.UI.Loading;

namespace Solvira.Game.Tests.Home;

public sealed class LobbyTests : HomeTest
{
    /// <summary>
    /// The seconds are how long a line stays. A silent one is still there about 3.2 seconds after
    /// the tap and gone at 4.0, a spoken one is there at 4.2 and gone at 5.0.
    /// </summary>
    [Theory]
    [InlineData(false, 2.5)]
    [InlineData(true, 3.5)]
    public void One_tap_brings_a_line_and_two_bring_the_chat(bool isHeard, double seconds)
    {
        Get<UserSettingsData>().SetIsSoundCharacterTouchBark(isHeard);
        // Three lines for strangers. Without waiting for their voices they would be silent.
        for (int i = 1; i <= 3; i++)
            Do(() => AddressablesUtil.LoadAsset<SoundClip>($"CharacterTouchSounds/{CharacterTouchBarkPresenter.BuildKey("ethan", 1, i)}-en"));
        Rig.Tap(Body);
        Rig.Advance(.4);
        // One tap is not answered at once, since a second may still follow and mean the chat
        // instead.
        Assert.False(Windows.IsWindowOpened<CharacterTouchBarkPresenter>());
        Rig.Advance(.4);
        Rig.Picture("home-bark").Dispose();
        Assert.True(Windows.IsWindowOpened<CharacterTouchBarkPresenter>());
        string said = Rig.Find("Bubble").GetAll<Label>()[0].Text;
        Assert.NotEqual("", said);
        Rig.Advance(seconds - .1);
        Assert.True(Windows.IsWindowOpened<CharacterTouchBarkPresenter>());
        Rig.Advance(.8);
        Assert.False(Windows.IsWindowOpened<CharacterTouchBarkPresenter>());

        // No time passes between these two taps, which makes them one double tap. With a pause
        // such as the one above, the first would bring a line.
        Rig.Tap(Body);
        Rig.Tap(Body);
        Assert.True(Home.DialogueCanvas.Active);
        Rig.Advance(1);
        Assert.False(Windows.IsWindowOpened<CharacterTouchBarkPresenter>());
        // The chat is still loading behind its cover, and the taps that lead back have to wait
        // until that is gone.
        Rig.Until(() => !LoadingManager.IsSubLoadingShowing);
        Rig.Tap(Body);
        Rig.Tap(Body);
        Assert.True(Home.LobbyCanvas.Active);
    }

    [Fact]
    public void The_story_points_at_the_board_and_ends_when_the_player_goes_there()
    {
        // Listening starts before the story opens, so that its end cannot be missed.
        List<StoryEndedEvent> ended = Hear<StoryEndedEvent>();
        StoryConfig scene = new() { StoryId = "story_01_003", Entries = [new StoryDialogueEntry { HighlightId = "game_play_button" }] };
        // The entry names its target by HighlightId, and the same key has to be in TargetUI for
        // the button to be found.
        Rig.InFrame(() => Windows.OpenWindow<StoryPresenter>(false, false, new StoryArgs { StoryConfigs = new([scene]), TargetUI = new Dictionary<string, Node> { ["game_play_button"] = Home.GamePlayButton } }).Forget());
        Rig.Until(() => Rig.Stage.Root.Find("StoryHighlightWindow") is { ActiveInTree: true });
        Rig.Advance(.5);
        Rig.Picture("home-highlight").Dispose();
        Rig.Tap("merge-button");
        // The end of the story and the change of scene are awaited together, so neither has to
        // come first.
        Rig.Until(() => ended.Count > 0 && SceneLoader.GetCurrentSceneType() == SceneType.MergeGame);
        Assert.False(Windows.IsWindowOpened<StoryPresenter>());
    }

    [Fact]
    public void Whoever_goes_back_while_the_board_loads_comes_home()
    {
        Rig.Tap("merge-button");
        // Waits for the change of scene only, not for the board to be ready, so that Escape comes
        // as early as the loader allows.
        Rig.Until(() => Rig.Stage.Scenes.Active!.Name == nameof(SceneType.MergeGame) && !SceneLoader.IsLoading);
        Rig.Press(Key.Escape);
        Rig.Until(() => Rig.Stage.Scenes.Active!.Name == nameof(SceneType.Home) && !SceneLoader.IsLoading);
        // Gives anything the abandoned board had started time to show up at home.
        Rig.Advance(5);
        Assert.False(Windows.IsWindowOpenedAny());
    }

    [Fact]
    public void The_menu_opens_and_closes_beside_itself()
    {
        // The character stands behind all of this.
        List<TouchCharacterMessage> touched = Hear<TouchCharacterMessage>();
        Rig.Tap("MoreButton");
        Rig.Advance(.5);
        Rig.Tap("home_settings");
        Rig.Advance(.5);
        Assert.True(Windows.IsWindowOpenedAny());
        Windows.CloseWindowAll();
        Rig.Advance(.5);

        Rig.Tap("MoreButton");
        Rig.Advance(.5);
        // The tap lands next to the open menu, which has to close for the SwitchButton to be
        // reached below.
        Rig.Tap("MoreMenu/Beside");
        Rig.Advance(.5);
        Rig.Tap("SwitchButton");
        Assert.True(Home.CharacterCanvas.Active);
        // A tap that fell through the menu or the settings to the character would be in this list.
        Assert.Empty(touched);
    }

    [Fact]
    public void What_lies_on_top_gives_the_chat_back_as_it_was()
    {
        Rig.InFrame(Home.StartDialog);
        // Only the messages are fired and no scene is loaded, because the home screen hides and
        // returns by these alone.
        Rig.InFrame(() => Bus.Fire(new SceneLoadedMessage { SceneType = SceneType.CharacterProfile }));
        Assert.False(Home.LobbyCanvas.ActiveInTree);
        Rig.InFrame(() => Bus.Fire(new SceneUnloadedMessage { SceneType = SceneType.CharacterProfile }));
        // The chat was open before, so the lobby must stay hidden. Bringing back the lobby after
        // each unloaded scene would fail here.
        Assert.False(Home.LobbyCanvas.ActiveInTree);
        Assert.True(Home.DialogueCanvas.Active);
        Rig.InFrame(Home.ReturnToLobby);
        Assert.True(Home.LobbyCanvas.ActiveInTree);
    }

    [Fact]
    public void Presents_tell_how_far_they_are()
    {
        GiftProgressModel gift = Get<GiftProgressModel>();
        Rig.InFrame(() =>
        {
            // The model is filled in the same frame as the message, so the bar finds its state
            // when it is told to look.
            gift.IsInProgress = true;
            Bus.Fire<GiftProgressSocketConnected>();
            gift.Progress.Value = 37;
        });
        Assert.Contains("37%", Texts("GiftProgressBar"));
        Rig.InFrame(() => Rig.Stage.Lifecycle.ReportFocus(false));
        // Without focus the bar is gone from the stage, and Find throws for a node it cannot find.
        Assert.Throws<InvalidOperationException>(() => Rig.Find("GiftProgressBar"));
        Rig.InFrame(() => Rig.Stage.Lifecycle.ReportFocus(true));
        Rig.InFrame(() => Bus.Fire<SendGiftCompletedMessage>());
        Assert.Contains("Done", Texts("GiftProgressBar"));

        GiftBatchProgressModel batch = Get<GiftBatchProgressModel>();
        Bindable<int> pending = batch.PendingCount;
        Rig.InFrame(() => pending.Value = 2);
        Assert.Contains("On their way: 2", Texts("GiftBatchSleigh"));
        Rig.Picture("home-gifts").Dispose();
        Rig.InFrame(() =>
        {
            batch.IsCompleted = true;
            Bus.Fire<GiftBatchCompletedMessage>();
        });
        // Nothing pending after completion reads as done, and a new present afterwards brings the
        // count back, though the test does not reset IsCompleted.
        Rig.InFrame(() => pending.Value = 0);
        Assert.Contains("Done", Texts("GiftBatchSleigh"));
        Rig.InFrame(() => pending.Value = 1);
        Assert.Contains("On their way: 1", Texts("GiftBatchSleigh"));
    }

    /// <summary>Everything goes on by itself, and nothing piles up.</summary>
    [Fact]
    public void An_hour_at_home_leaves_nothing_behind()
    {
        // Five minutes first, so that what is created once and kept is already in both figures.
        Stay(300);
        long before = GC.GetTotalMemory(true);
        int nodes = Rig.Stage.Root.GetAll<Component>().Count;
        Stay(3600);
        Assert.Equal(nodes, Rig.Stage.Root.GetAll<Component>().Count);
        // Only growth is limited, to a million bytes. Memory may shrink by any amount, hence the
        // open lower end.
        Assert.InRange(GC.GetTotalMemory(true) - before, long.MinValue, 1_000_000);
    }

    private string[] Texts(string node) => [.. Rig.Find(node).GetAll<Label>().Select(static label => label.Text)];

    /// <summary>
    /// Draws four frames for each second of game time, so an hour takes 14,400 frames.
    /// </summary>
    private void Stay(int seconds)
    {
        for (int i = 0; i < seconds * 4; i++)
        {
            Rig.Clock.Advance(.25);
            Rig.Stage.Frame();
        }
    }
}
