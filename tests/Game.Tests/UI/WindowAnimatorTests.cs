/*
 * Checks that a window controller tells its listener of opening and closing as the animator's
 * states begin and end. The controller sets the show and hide triggers, the state behaviour
 * follows the animator, and Ear writes down the four calls in order. Both need to sit on the same
 * node.
 */
using Solvira.Testing;
using Solvira.UI.Windows;

namespace Solvira.Game.Tests.UI;

public class WindowAnimatorTests
{
    [Fact]
    public void A_window_is_open_and_closed_when_its_animator_says_so()
    {
        using var rig = new Rig();
        // One behaviour serves three states, so it has to tell opening from closing by the state
        // it is called for.
        var behaviour = new AnimatorStateMachineBehaviour();
        var fading = new Clip { Alpha = Curve.Linear(0, 0, .3f, 1) };
        var ear = new Ear();
        var controller = new WindowMecanimAnimationController("show", "hide");
        controller.Initialize(ear);
        rig.Stage.Root.Add(new Node("Window")
        {
            controller,
            new Animator(new AnimatorTable()
                .Any().To("Open", on: "show").To("Close", on: "hide", blend: .1f)
                .State("Idle").With(behaviour)
                .State("Open", fading).With(behaviour)
                .State("Close", fading).With(behaviour)),
        });
        // A second in Idle must report nothing, although Idle carries the behaviour too.
        rig.Advance(1);
        controller.OpenWindow();
        // The clip lasts .3 seconds, so after .25 the opening has been announced but not finished.
        rig.Advance(.25);
        Assert.Equal(["opens"], ear.Heard);
        rig.Advance(1);
        controller.CloseWindow();
        rig.Advance(1);
        Assert.Equal(["opens", "open", "closes", "closed"], ear.Heard);
    }

    private sealed class Ear : IWindowAnimationListener
    {
        public List<string> Heard { get; } = [];

        public void OnOpenStarted() => Heard.Add("opens");

        public void OnOpenFinished() => Heard.Add("open");

        public void OnCloseStarted() => Heard.Add("closes");

        public void OnCloseFinished() => Heard.Add("closed");
    }
}
