using Solvira.Core.Messages.Character;
using Solvira.Core.Messages.Scene;
using Solvira.Core.UserData;
using Solvira.Home;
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
}
