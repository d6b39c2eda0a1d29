/*
 * Draws the ring, the arrow and the hand that a tutorial lays over its targets. Build picks one by
 * type, and Pointed sets the pivot on the tip, so callers only have to place the node on the
 * target.
 */
using Solvira.Core.Tutorial;
using Solvira.UI;

namespace Solvira.Home.Tutorial;

/// <summary>What points at things in a tutorial. The middle of a ring, or the tip of what is pointed, lies on the node's position.</summary>
internal static class TutorialPointers
{
    private const string Hand = "M38 8 C38 -2 54 -2 54 8 L54 50 C60 45 69 46 70 53 C76 48 85 50 86 57 C92 54 100 58 100 66 L100 90"
        + " C100 112 84 124 66 124 C50 124 42 116 34 104 L12 74 C6 63 18 54 26 62 L38 75 Z";

    /// <summary>
    /// The tip is at (50, 120), low in a view of 104 by 128, so the pivot lies at the middle of the
    /// lower edge.
    /// </summary>
    private const string Arrow = "M50 120 L8 70 L34 70 L34 8 L66 8 L66 70 L92 70 Z";

    /// <summary>
    /// Whatever is neither Pulse nor Arrow, None included, becomes the hand.
    /// </summary>
    public static Node Build(TutorialAnimationType type) => type switch
    {
        TutorialAnimationType.Pulse => new("Pulse", Place.Middle(138, 138)) { new Panel { Color = SKColors.Transparent, Radius = 34, StrokeColor = Theme.Gold, StrokeWidth = 8, TakesTouches = false } },
        TutorialAnimationType.Arrow => Pointed("Arrow", Arrow, new(.5f, 0), Theme.Gold),
        _ => Pointed("TouchIndicator", Hand, new(.44f, .97f), Theme.Card),
    };

    /// <summary>
    /// Node and view have the same size, so a pivot of .44 lies at 46 in the outline, the middle of
    /// the fingertip.
    /// </summary>
    private static Node Pointed(string name, string outline, Vector2 tip, SKColor color) => new(name, Place.Middle(104, 128) with { Pivot = tip })
    {
        new Shape(outline)
        {
            Color = color, View = new SKRect(0, 0, 104, 128), StrokeColor = Theme.Ink, StrokeWidth = 5, Shadow = Surfaces.Shade(.4f, 6, 8), TakesTouches = false,
        },
    };
}
