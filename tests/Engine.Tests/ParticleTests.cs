/*
 * Checks particle emitters, the line between points and the noise function, partly by counting and
 * partly by looking at pixels. The particle and line tests hang their components on one shared
 * node, which the constructor puts on the stage, and let time pass with Advance. Counts are given
 * as ranges because a particle may fall just before or after a frame's edge.
 */
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public sealed class ParticleTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly Node _node = new("Emitter", Place.BottomLeft(100, 100, 200, 200));

    public ParticleTests() => _rig.Stage.Root.Add(_node);

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void They_appear_by_rate_and_in_bursts_and_vanish()
    {
        var particles = _node.With(new Particles { Rate = 30, Bursts = [new(5), new(7, .5f)], Life = .4f });
        _rig.Advance(.3);
        // Thirty a second for .3 s make 9, and the burst at the start adds 5, so 14 are expected.
        Assert.InRange(particles.Count, 13, 14);
        _rig.Advance(.3);
        // At .6 s the first burst has outlived its .4 s. The rate accounts for 12 living particles
        // and the burst at .5 s for 7, together 19.
        Assert.InRange(particles.Count, 18, 20);
        _rig.Advance(.5);
        Assert.False(particles.IsPlaying);
        _rig.Advance(.4);
        Assert.Equal(0, particles.Count);
        particles.Play();
        _rig.Advance(.1);
        // Play after the end starts the schedule over: 3 by rate and the first burst of 5.
        Assert.InRange(particles.Count, 7, 8);
    }

    [Fact]
    public void Those_below_pause_stop_and_start_together()
    {
        var above = _node.With(new Particles { PlaysAtOnce = false, Rate = 60, Loops = true });
        var below = _node.With(new Node("Below")).With(new Particles { PlaysAtOnce = false, Rate = 60, Loops = true, StartsInFullSwing = true });
        _rig.Advance(.1);
        Assert.Equal(0, above.Count + below.Count);
        above.Play();
        // Play reaches the emitter on the child node too, and StartsInFullSwing fills it at once,
        // before a frame has passed.
        Assert.InRange(below.Count, 55, 60);
        _rig.Advance(.1);
        above.Pause();
        int count = above.Count + below.Count;
        _rig.Advance(2);
        Assert.Equal(count, above.Count + below.Count);
        above.Play();
        above.Stop();
        _rig.Advance(.1);
        // Stop ends the supply but leaves those in the air to live out their time; Clear is what
        // removes them.
        Assert.InRange(below.Count, 1, 59);
        above.Clear();
        Assert.Equal((0, 0), (above.Count, below.Count));
        above.Play();
        _node.Active = false;
        Assert.Equal((0, false), (below.Count, below.IsPlaying));
    }

    [Theory]
    [InlineData(false, 700, 200)]
    [InlineData(true, 300, 300)]
    public void They_follow_their_node_or_stay_behind(bool staysInWorld, int x, int y)
    {
        _node.Add(new Particles { Bursts = [new(1)], StaysInWorld = staysInWorld, Size = 60, Life = 9 });
        _node.Scale = new(2);
        _rig.Advance(.05);
        // Doubled from its corner at (100, 100), the node had its centre at (300, 300) when the
        // particle was born. Moved by 500 and back at normal size, it has its centre at (700,
        // 200).
        _node.Position += new Vector2(500, 0);
        _node.Scale = Vector2.One;
        // A new pivot must not shift a particle that is already in the air.
        _node.Pivot = new(.5f);
        using SKBitmap picture = _rig.Picture("particles-" + (staysInWorld ? "left-behind" : "carried"), 1080);
        Assert.NotEqual(Window.Backdrop, picture.GetPixel(x, 1920 - y));
    }

    [Fact]
    public void Hundreds_in_the_air_allocate_nothing()
    {
        _node.Add(new Particles { Rate = 500, Loops = true, StartsInFullSwing = true, Drift = 10, SizeOverLife = Curve.Linear(0, 1, 1, 0), ColorOverLife = [SKColors.White, SKColors.Red] });
        using var bitmap = new SKBitmap(540, 960);
        using var canvas = new SKCanvas(bitmap);
        long before = 0;
        for (int frame = 0; frame < 120; frame++)
        {
            // The first 60 frames may allocate while buffers grow; only the 60 after them are
            // measured.
            if (frame == 60)
                before = GC.GetAllocatedBytesForCurrentThread();
            _rig.Advance(1 / 60d);
            _rig.Stage.Draw(canvas);
        }

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void A_line_runs_from_colour_to_colour()
    {
        var line = _node.With(new WorldLine { Count = 3, StartWidth = 10, EndWidth = 40, StartColor = SKColors.Red, EndColor = SKColors.Blue });
        line.Points[0] = new(100, 1000);
        line.Points[1] = new(500, 1000);
        line.Points[2] = new(500, 1400);
        _rig.Advance(.02);
        using SKBitmap picture = _rig.Picture("line", 1080);
        Assert.True(picture.GetPixel(300, 920).Red > picture.GetPixel(300, 920).Blue);
        Assert.True(picture.GetPixel(500, 720).Red < picture.GetPixel(500, 720).Blue);
        // A quarter of the way along, the line is 10 + 30 / 4 = 17.5 wide, so 10 below its middle
        // is backdrop. Further on it is over 32 wide, and 10 beside the middle is still covered.
        Assert.Equal((Window.Backdrop, false), (picture.GetPixel(300, 930), picture.GetPixel(510, 700) == Window.Backdrop));
    }

    [Fact]
    public void Noise_wavers_smoothly_over_its_whole_range()
    {
        float[] values = [.. Enumerable.Range(0, 20000).Select(i => Noise.Perlin(i * .01f - 100, i * .003f))];
        // The samples run from -100 to 100 in x, so negative coordinates are covered as well.
        Assert.InRange(values.Min(), 0, .2f);
        Assert.InRange(values.Max(), .8f, 1);
        Assert.InRange(values.Average(), .45f, .55f);
        Assert.True(values.Zip(values.Skip(1)).All(pair => MathF.Abs(pair.First - pair.Second) < .03f));
    }
}
