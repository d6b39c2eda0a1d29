using Solvira.Core.Messages.Character;
using Solvira.Core.Messages.Scene;
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Home;
using Solvira.Home.Story;
using Solvira.Home.Windows.CharacterTouchBark;
using Solvira.UI.Popups;

namespace Solvira.Game.Tests.Home;

public sealed class LobbyTests : HomeTest
{
    [Fact]
    public void One_tap_brings_a_line_and_two_bring_the_chat()
    {
        Rig.Tap(Body);
        Rig.Advance(.4);
        Assert.False(Windows.IsWindowOpened<CharacterTouchBarkPresenter>());
        Rig.Advance(.4);
        Rig.Picture("home-bark").Dispose();
        Assert.True(Windows.IsWindowOpened<CharacterTouchBarkPresenter>());
        string said = Rig.Find("Bubble").GetAll<Label>()[0].Text;
        Assert.NotEqual("", said);
        Rig.Advance(2.4);
        Assert.True(Windows.IsWindowOpened<CharacterTouchBarkPresenter>());
        Rig.Advance(1);
        Assert.False(Windows.IsWindowOpened<CharacterTouchBarkPresenter>());

        Rig.Tap(Body);
        Rig.Tap(Body);
        Assert.True(Home.DialogueCanvas.Active);
        Rig.Advance(1);
        Assert.False(Windows.IsWindowOpened<CharacterTouchBarkPresenter>());
        Rig.Tap(Body);
        Rig.Tap(Body);
        Assert.True(Home.LobbyCanvas.Active);
    }

    [Fact]
    public void The_story_points_at_the_board_and_ends_when_the_player_goes_there()
    {
        List<StoryEndedEvent> ended = Hear<StoryEndedEvent>();
        StoryConfig scene = new() { StoryId = "story_01_003", Entries = [new StoryDialogueEntry { HighlightId = "game_play_button" }] };
        Rig.InFrame(() => Windows.OpenWindow<StoryPresenter>(false, false, new StoryArgs { StoryConfigs = new([scene]), TargetUI = new Dictionary<string, Node> { ["game_play_button"] = Home.GamePlayButton } }).Forget());
        Rig.Until(() => Rig.Stage.Root.Find("StoryHighlightWindow") is { ActiveInTree: true });
        Rig.Advance(.5);
        Rig.Picture("home-highlight").Dispose();
        Rig.Tap("merge-button");
        Rig.Until(() => ended.Count > 0 && SceneLoader.GetCurrentSceneType() == SceneType.MergeGame);
        Assert.False(Windows.IsWindowOpened<StoryPresenter>());
    }
}
