/*
 * Checks how an animator moves through its table of states while a test rig advances time in small
 * frames. Each test hangs an animator on the shared node, sends triggers or sets values, advances
 * the rig and then compares the node's position, rotation or alpha with what the clip gives at
 * that moment. The frame in which a state is entered shows its clip at time zero, which is why
 * many expected values lag one frame behind the time that was advanced.
 */
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public sealed class AnimatorTests : IDisposable
{
    /// <summary>
    /// The curve's Y comes on top of the node's own place: half a second in, a node resting at 10
    /// stands at 10 + 50 = 60.
    /// </summary>
    private static readonly Clip Rising = new() { Y = Curve.Linear(0, 0, 1, 100), Alpha = Curve.Linear(0, 0, 1, 1) };
    private static readonly Clip Turning = new() { Rotation = Curve.Linear(0, 0, .5f, 90), Loops = true };

    private readonly Rig _rig = new();
    private readonly Node _node = new("Thing", Place.BottomLeft(10, 10, 10, 10));
    private readonly List<string> _heard = [];

    public AnimatorTests() => _rig.Stage.Root.Add(_node);

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void Triggers_conditions_and_ends_lead_from_state_to_state()
    {
        var ear = new Ear(_heard);
        var animator = _node.With(new Animator(new AnimatorTable()
            .Any().To("Turn", on: "turn", when: animator => animator.Number("index") == 2)
            .State("Idle").With(ear).To("Rise", on: "rise")
            .State("Rise", Rising).With(ear).To("Idle")
            .State("Turn", Turning).With(ear).To("Idle", when: animator => animator.Is("tired"))));
        _rig.Advance(.1);
        animator.Trigger("rise");
        _rig.Advance(1 / 60d);
        // One frame after the trigger the clip is at its start: no height added yet and alpha 0.
        Assert.Equal((new Vector2(10, 10), 0), (_node.Position, _node.Alpha));
        _rig.Advance(.5);
        Assert.Equal(60, _node.Position.Y, .01);
        Assert.Equal(.5f, _node.Alpha, .001f);
        _rig.Advance(.6);
        Assert.Equal((new Vector2(10, 10), 1), (_node.Position, _node.Alpha));

        // The index is not 2 yet, so the condition holds the way back. The trigger stays pending
        // and leads to Turn once the index is set, without being sent again.
        animator.Trigger("turn");
        _rig.Advance(.1);
        Assert.Equal("Idle", animator.State.Name);
        animator.Set("index", 2);
        _rig.Advance(1);
        // Time counts in lengths of the clip: 59 of 60 frames at half a second a round make about
        // 1.97.
        Assert.InRange(animator.Time, 1.9f, 2);
        animator.Set("tired", true);
        _rig.Advance(.1);
        Assert.Equal(0, _node.Rotation);
        Assert.Equal(["+Idle", "-Idle", "+Rise", "-Rise", "+Idle", "-Idle", "+Turn", "-Turn", "+Idle"], _heard);
    }

    [Fact]
    public void A_new_state_melts_in_from_wherever_the_node_is()
    {
        var animator = _node.With(new Animator(new AnimatorTable()
            .Any().To("Rest", on: "rest", blend: .4f)
            .State("Turn", Turning)
            .State("Rest")));
        animator.Speed = .5f;
        // Half speed turns half a second into .25 s of the clip, half of its 90 degrees.
        _rig.Advance(.5 + 1 / 60d);
        Assert.Equal(45, _node.Rotation, .01);
        animator.Trigger("rest");
        // The blend runs at the animator's speed too: .4 s cover half of it, leaving about half of
        // 45 degrees.
        _rig.Advance(.4 + 1 / 60d);
        Assert.True(animator.IsBlending);
        Assert.InRange(_node.Rotation, 22, 25);
        _rig.Advance(.5);
        Assert.Equal((0, false), (_node.Rotation, animator.IsBlending));
    }

    [Fact]
    public void Played_by_name_from_the_middle_and_switched_off_at_rest()
    {
        var animator = _node.With(new Animator(new AnimatorTable().State("Idle").State("Rise", Rising)));
        animator.Play("Rise", .5f);
        _rig.Advance(.1);
        // Six frames pass and the first shows the middle itself, so five frames of 100 a second
        // are added to 60.
        Assert.Equal(60 + 5 / 60f * 100, _node.Position.Y, .01);
        _node.Position = new(200, 0);
        _rig.Advance(.1);
        Assert.Equal(200, _node.Position.X);
        animator.Enabled = false;
        // Switched off, the node rests where it was put meanwhile, not at the (10, 10) it began
        // with.
        Assert.Equal((new Vector2(200, 0), 1, "Idle"), (_node.Position, _node.Alpha, animator.State.Name));
        animator.Play("Nowhere");
        Assert.Equal("Idle", animator.State.Name);
    }

    [Fact]
    public void Whoever_hears_of_an_end_may_choose_what_follows()
    {
        var animator = _node.With(new Animator(new AnimatorTable()
            .Any().To("Rise", on: "next").To("Idle", on: "stop")
            .State("Idle")
            .State("Rise", Rising).With(new Restart()).To("Pause")
            .State("Pause")));
        animator.Trigger("next");
        // Rise lasts one second. Its exit triggers "next", which wins over the way to Pause, so
        // 2.5 s end in the middle of the third round.
        _rig.Advance(2.5);
        Assert.Equal("Rise", animator.State.Name);
        Assert.Equal(.5, animator.Time, .06);
        // Leaving Rise for Idle triggers "next" again, which leads straight back to Rise.
        animator.Trigger("stop");
        _rig.Advance(.1);
        Assert.Equal("Rise", animator.State.Name);
        Assert.Throws<InvalidOperationException>(() => new Animator(new AnimatorTable().State("Idle").To("Nowhere")));
    }

    private sealed class Ear(List<string> heard) : StateBehaviour
    {
        public override void OnStateEnter(Animator animator, AnimatorState state) => heard.Add("+" + state.Name);

        public override void OnStateExit(Animator animator, AnimatorState state) => heard.Add("-" + state.Name);
    }

    private sealed class Restart : StateBehaviour
    {
        public override void OnStateExit(Animator animator, AnimatorState state) => animator.Trigger("next");
    }
}
