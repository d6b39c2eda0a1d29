/*
 * Checks eases, curves, tweens and sequences on one node that starts at (0, 0) with scale 1 and
 * full alpha. The tests start movements, advance the rig by chosen times and compare the node with
 * values worked out by hand. Callbacks write into a shared list through Hear, so that their order
 * and number can be checked too.
 */
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public sealed class TweenTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly Node _node = new("Thing", Place.BottomLeft(0, 0, 10, 10));
    private readonly List<string> _heard = [];

    public TweenTests() => _rig.Stage.Root.Add(_node);

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void Every_ease_ends_exactly_where_it_should()
    {
        Ease[] eases =
        [
            Ease.Linear, Ease.InSine, Ease.OutSine, Ease.InOutSine, Ease.InQuad, Ease.OutQuad, Ease.InOutQuad,
            Ease.InCubic, Ease.OutCubic, Ease.InOutCubic, Ease.InBack, Ease.OutBack, Ease.InOutBack, Ease.Flash,
            new Curve(new(2, 0, Out: 3), new(5, 1, In: 3)),
        ];
        // Both ends must be exact, without tolerance. The curve has keys from 2 to 5, so as an
        // ease its own span has to be stretched over 0 to 1.
        Assert.All(eases, ease => Assert.Equal((0, 1), (ease.At(0), ease.At(1))));
        Assert.True(Ease.OutBack.At(.6f) > 1);
    }

    [Fact]
    public void A_curve_passes_its_keys_along_their_tangents()
    {
        var curve = new Curve(new(1, 1, Out: 2), new(3, 5, -4, 0), new(4, 5));
        // Before the first key and after the last the value holds. Halfway between the keys at 1
        // and 3 the middle of the values is 3, and the tangents 2 and -4 over a span of 2 add .5
        // and 1, which gives 4.5.
        Assert.Equal([1, 1, 4.5f, 5, 5, 5], new[] { 0f, 1, 2, 3, 3.5f, 9 }.Select(curve.At));
        Assert.Equal(2.5f, Curve.Linear(0, 1, 4, 7).At(1));
        // A smooth step: .25² × (3 − 2 × .25) = .15625.
        Assert.Equal(.15625f, Curve.EaseInOut(0, 0, 1, 1).At(.25f));
    }

    [Fact]
    public void A_tween_waits_moves_repeats_and_tells()
    {
        Tween tween = _node.MoveTo(new(100, 0), .5f, Ease.Linear).After(1).Repeat(2, backAndForth: true)
            .OnStart(() => Hear("start")).OnStep(() => Hear("step")).OnComplete(() => Hear("complete")).OnEnd(() => Hear("end"));
        // Set after the tween was made but before its delay ends. The start is read when the
        // movement begins, so it runs from 20 to 100.
        _node.Position = new(20, 0);
        _rig.Advance(1.25);
        // A quarter of a second after the delay is half of the way: 60. Half a second later the
        // second round passes the same point going back; the delay is not repeated.
        Assert.Equal(60, _node.Position.X, .01);
        _rig.Advance(.5);
        Assert.Equal(60, _node.Position.X, .01);
        Assert.True(tween.IsActive);
        _rig.Advance(.25);
        Assert.Equal(new Vector2(20, 0), _node.Position);
        Assert.Equal(["start", "step", "step", "complete", "end"], _heard);
        Assert.False(tween.IsActive);
    }

    [Fact]
    public void Real_time_goes_on_while_the_game_stands_still()
    {
        _rig.Clock.TimeScale = 0;
        Tween stopped = _node.MoveTo(Vector2.One, .1f);
        Tween real = _node.FadeTo(0, .1f).InRealTime();
        _rig.Advance(.2);
        Assert.True(stopped.IsActive);
        Assert.True(real.IsComplete);
    }

    [Theory]
    [InlineData(false, 0.5f, "end")]
    [InlineData(true, 0f, "complete end")]
    public void Killing_leaves_or_completes(bool complete, float alpha, string heard)
    {
        _node.FadeTo(0, 1, Ease.Linear).OnComplete(() => Hear("complete")).OnEnd(() => Hear("end"));
        _rig.Advance(.5);
        _node.KillTweens(complete);
        // A second kill finds nothing left to do, so no callback is heard twice.
        _node.KillTweens(complete);
        _rig.Advance(1);
        Assert.Equal(alpha, _node.Alpha, .001f);
        Assert.Equal(heard, string.Join(" ", _heard));
    }

    [Fact]
    public void Callbacks_may_kill_start_and_destroy()
    {
        Tween other = _node.FadeTo(0, 1);
        Tween? next = null;
        Tween self = null!;
        // The tween ends itself from within its own update, ends another and starts a third, all
        // while the tweens are being run. It has to be declared beforehand because its callback
        // refers to it.
        self = _node.ScaleTo(2, 1).OnUpdate(() =>
        {
            self.Kill(complete: true);
            other.Kill();
            next = _node.RotateTo(90, 0).OnEnd(() => Hear("turned"));
        }).OnEnd(() => throw new InvalidOperationException("on purpose")).OnEnd(() => Hear("end"));
        _rig.Advance(.05);
        // The callback that throws does not keep the next one from being called, and the tween of
        // zero length also ends within this advance. The exception is reported to the rig, which
        // is told below to expect it.
        Assert.Equal((2, 90, "end turned"), (_node.Scale.X, _node.Rotation, string.Join(" ", _heard)));
        _rig.ExpectErrors("on purpose");
        Assert.True(self.IsComplete && next!.IsComplete && !other.IsActive);

        Tween late = _node.MoveTo(new(50, 50), 1).OnUpdate(_node.DestroyNow);
        _rig.Advance(.05);
        // Destroying the node ends the tween without completing it.
        Assert.False(late.IsActive || late.IsComplete);
    }

    [Fact]
    public void Waiting_for_a_tween_goes_on_in_the_frame_in_which_it_ends()
    {
        Wait("arrived", _node.FadeTo(0, .1f)).Forget();
        Wait("moved", _node.MoveTo(Vector2.One, 1)).Forget();
        _rig.Advance(.1);
        Assert.Equal(["arrived True"], _heard);
        _node.DestroyNow();
        // Gives the waiting method a moment to go on. Awaiting a tween gives true if it completed
        // and false if its node was destroyed first.
        _rig.Advance(.02);
        Assert.Equal(["arrived True", "moved False"], _heard);

        async Task Wait(string name, Tween tween) => Hear($"{name} {await tween}");
    }

    [Fact]
    public void A_sequence_keeps_its_order_in_every_round()
    {
        List<string> states = [];
        // One round takes 1.2 seconds: .8 for the move, with the growing beside it, .1 of delay,
        // .2 of shrinking and .1 of waiting.
        Tween sequence = new Sequence()
            .Call(() => _node.Position = Vector2.Zero)
            .Append(_node.MoveTo(new(80, 0), .8f, Ease.Linear))
            .Join(_node.ScaleTo(2, .4f, Ease.Linear))
            .Append(_node.ScaleTo(0, .2f, Ease.Linear).After(.1f))
            .Wait(.1f)
            .Call(() => Hear("round"))
            .Repeat(2);
        foreach (double wait in new[] { .2, .6, .2, .4, 1.2 })
        {
            _rig.Advance(wait);
            states.Add(FormattableString.Invariant($"{_node.Position.X:0} {_node.Scale.X:0.0} {_heard.Count}"));
        }

        // The times reached are .2, .8, 1, 1.4 and 2.6. At 1.4 the second round is .2 old and the
        // scale is 1.5 again, so it began at 1, although the call at the start resets just the
        // position.
        Assert.Equal(["20 1.5 0", "80 2.0 0", "80 1.0 0", "20 1.5 1", "80 0.0 2"], states);
        Assert.True(sequence.IsComplete);
    }

    [Fact]
    public void A_sequence_plays_backwards_and_jumps_to_its_end()
    {
        Tween sequence = new Sequence()
            .Append(_node.MoveTo(new(10, 0), 1, Ease.Linear))
            .Append(_node.MoveTo(new(10, 10), 1, Ease.Linear))
            .Call(() => Hear("corner"))
            .Append(_node.MoveTo(new(0, 10), 1, Ease.Linear))
            .Repeat(Tween.Endless, backAndForth: true);
        _rig.Advance(4.5);
        // The way out takes 3 seconds. At 4.5 the way back has come to the point of 1.5 seconds,
        // halfway up the second move. The call at 2 seconds was passed in both directions.
        Assert.Equal(10, _node.Position.X, .01);
        Assert.Equal(5, _node.Position.Y, .01);
        Assert.Equal(2, _heard.Count);
        sequence.Kill(complete: true);
        // A round trip ends where it began, so completing an endless one leads back to the start.
        Assert.Equal(Vector2.Zero, _node.Position);
    }

    [Fact]
    public void Swaying_again_and_again_never_moves_a_node_away()
    {
        for (int i = 0; i < 5; i++)
        {
            // Each new shake and punch begins while the last ones still run. They must sway about
            // the place of rest and not about where the node happens to be, or the offsets would
            // add up.
            _node.Shake();
            _node.Punch();
            _rig.Advance(.07);
            Assert.NotEqual(Vector2.Zero, _node.Position);
        }

        _node.KillTweens();
        Assert.Equal((Vector2.Zero, Vector2.One), (_node.Position, _node.Scale));
    }

    [Fact]
    public void Running_tweens_allocate_nothing()
    {
        new Sequence().Append(_node.MoveTo(new(80, 0), .05f)).Join(_node.Punch()).Call(() => { }).Repeat().OnUpdate(() => { });
        _node.FadeTo(0, .1f).Repeat(backAndForth: true);
        // These tweens are short and repeat, so the first second takes them through many rounds
        // and lets what is allocated once be allocated before counting.
        _rig.Advance(1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        _rig.Advance(1);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    private void Hear(string what) => _heard.Add(what);
}
