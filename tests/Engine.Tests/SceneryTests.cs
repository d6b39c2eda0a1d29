/*
 * Checks that changes in the resting part of a scene show even while something in front keeps
 * moving. The constructor builds a background, a table with a red square of order 10 and a blue
 * square of order 20. The test changes one thing at a time and calls Check after each, so every
 * step builds on the state the last one left.
 */
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public sealed class SceneryTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly Panel _back = new() { Color = SKColors.Teal };
    private readonly Node _table = new("Table", Place.BottomLeft(0, 0, 400, 400));
    private readonly Node _resting = new("Resting", Place.BottomLeft(0, 0, 200, 200)) { new Canvas { Order = 10 }, new Panel { Color = SKColors.Red } };
    private readonly Node _moving = new("Moving", Place.BottomLeft(600, 1000, 200, 200)) { new Canvas { Order = 20 }, new Panel { Color = SKColors.Blue } };

    public SceneryTests()
    {
        _table.Add(_resting);
        _rig.Stage.Root.Add(new Node("Back") { _back });
        _rig.Stage.Root.Add(_table);
        _rig.Stage.Root.Add(_moving);
    }

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void Whatever_changes_behind_something_that_moves_is_seen_at_once()
    {
        Check(SKColors.Red, SKColors.Teal);
        _back.Color = SKColors.Green;
        Check(SKColors.Red, SKColors.Green);
        // A parent takes along what is drawn apart from it.
        _table.Position = new(400, 0);
        Check(SKColors.Green, SKColors.Red);
        _table.Position = Vector2.Zero;
        _resting.Get<Canvas>()!.Order = -1;
        // Order -1 puts the red square behind the background, which has no Canvas.
        Check(SKColors.Green, SKColors.Green);
        _resting.Get<Canvas>()!.Order = 10;
        _table.Active = false;
        Check(SKColors.Green, SKColors.Green);
    }

    /// <summary>Looks at the table's two places, at once and when everything but the moving thing has long been at rest.</summary>
    private void Check(SKColor left, SKColor right)
    {
        // The first round catches a change that shows too late, the later ones an outdated
        // painting that comes back.
        for (int i = 0; i < 12; i++)
        {
            _moving.Position = new(600, 1000 + i * 10);
            _rig.Advance(1 / 60d);
            using SKBitmap picture = _rig.Picture("scenery");
            // Pictures are half the stage's size and count y from the top: pixel (50, 910) is
            // (100, 100) on stage. The blue square's middle starts at (700, 1100), or pixel (350,
            // 410), and climbs 5 pixels a round.
            Assert.Equal([left, right, SKColors.Blue], [picture.GetPixel(50, 910), picture.GetPixel(250, 910), picture.GetPixel(350, 960 - 550 - i * 5)]);
        }
    }
}
