/*
 * Checks the life cycle and the geometry of Node on a Rig, whose clock the test moves with
 * Advance. Ear writes each hook it receives into a list the test shares with it, so order and
 * number of calls are compared in one go. Sizes and corners must match exactly, round trips within
 * a small tolerance.
 */
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public class NodeTests
{
    private readonly Rig _rig = new();

    [Fact]
    public void Hooks_come_in_order_and_end_with_the_node()
    {
        List<string> heard = [];
        var node = new Node { new Ear(heard) };
        _rig.Stage.Root.Add(node);
        Assert.Equal(["created", "enabled"], heard);
        _rig.Advance(.01);
        node.Active = false;
        _rig.Advance(.05);
        node.Active = true;
        // Destroy takes effect in the next frame: the node is still alive here and gets one more
        // update before it is disabled and destroyed. Being enabled again brought no second
        // "started".
        node.Destroy();
        Assert.True(node.IsAlive);
        _rig.Advance(.01);
        Assert.Equal(["created", "enabled", "started", "update", "disabled", "enabled", "update", "disabled", "destroyed"], heard);
        Assert.False(node.IsAlive);
    }

    [Fact]
    public void Places_count_from_the_edge_they_name()
    {
        var parent = new Node("Parent", Place.BottomLeft(100, 200, 400, 300));
        Node title = parent.With(new Node("Title", Place.TopRow(10, 50, 20, 20)));
        _rig.Stage.Root.Add(parent);
        Assert.Equal(new Vector2(360, 50), title.Size);
        // The parent's top edge is at 200 + 300 = 500, so the row spans 440 to 490. Margins of 20
        // inside 100 to 500 leave 120 to 480.
        Assert.Equal(new Vector2(120, 440), title.WorldCorners[0]);
        Assert.Equal(new Vector2(480, 490), title.WorldCorners[2]);
        title.Rotation = 90;
        title.Scale = new(2);
        Vector2 point = new(7, 11);
        Assert.True(Vector2.Distance(point, title.ToLocal(title.ToWorld(point))) < .001f);

        (title.Rotation, title.Scale) = (0, Vector2.One);
        Vector2 middle = title.WorldCenter;
        (title.Center, title.Rotation, title.Scale) = (new Vector2(.5f), 30, new(3));
        // Turning and scaling keep the middle in place only if setting Center did not move the
        // node.
        Assert.True(Vector2.Distance(middle, title.WorldCenter) < .001f);
    }

    private sealed class Ear(List<string> heard) : Component
    {
        protected override void Created() => heard.Add("created");

        protected override void OnEnabled() => heard.Add("enabled");

        protected override void Started() => heard.Add("started");

        protected override void Update() => heard.Add("update");

        protected override void OnDisabled() => heard.Add("disabled");

        protected override void Destroyed() => heard.Add("destroyed");
    }
}
