/*
 * Checks that a stage at rest, drawn again and again, keeps the look of its first drawing, and
 * that a later change still shows. The test draws a faded node with a tinted and a tilted picture,
 * repeats the drawing without changes and compares pixels. It then recolours one picture and
 * expects a clear difference.
 */
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public sealed class PrintTests : IDisposable
{
    private readonly Rig _rig = new();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void A_picture_at_rest_looks_as_it_did_in_motion()
    {
        using SKSurface surface = SKSurface.Create(new SKImageInfo(90, 60));
        surface.Canvas.Clear(SKColors.White);
        surface.Canvas.DrawCircle(30, 30, 25, new SKPaint { Color = SKColors.Teal });
        var picture = new Picture(new Sprite(surface.Snapshot())) { Color = new SKColor(255, 200, 120, 200) };
        var tilted = new Picture(picture.Sprite);
        // Two pictures in a faded node are painted on a layer of their own.
        var node = new Node("Faded", Place.BottomLeft(201, 333, 400, 300))
        {
            new Node("Picture", Place.Fill(11, 7, 3, 40)) { picture },
            new Node("Tilted", Place.Middle(90, 60)) { tilted },
        };
        node.Alpha = .7f;
        tilted.Node.Rotation = 20;
        _rig.Stage.Root.Add(node);
        _rig.Advance(.02);

        using SKBitmap first = _rig.Picture("print-first");
        // Several drawings without a change give the engine the chance to reuse what it painted
        // before; only the one after them is compared.
        for (int i = 0; i < 6; i++)
            _rig.Picture("print-later").Dispose();
        using SKBitmap later = _rig.Picture("print-later");
        Assert.InRange(LargestDifference(first, later), 0, 2);

        picture.Color = SKColors.Red;
        using SKBitmap changed = _rig.Picture("print-changed");
        // A reused painting would still show the old tint, so a difference below 50 means that the
        // change was missed.
        Assert.InRange(LargestDifference(first, changed), 50, 255);
    }

    /// <summary>
    /// Only red and blue are compared; a difference in green or alpha alone goes unnoticed.
    /// </summary>
    private static int LargestDifference(SKBitmap one, SKBitmap other) =>
        one.Pixels.Zip(other.Pixels).Max(pair => Math.Max(Math.Abs(pair.First.Red - pair.Second.Red), Math.Abs(pair.First.Blue - pair.Second.Blue)));
}
