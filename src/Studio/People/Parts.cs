/*
 * Links the names in a recipe to the code that paints them, and holds the small helpers which that
 * code shares. An entry gives the movable piece and an action that takes the figure, so one static
 * table serves all figures. The piece decides what the paint moves with: HomeModelPainter starts a
 * new sheet when the piece changes, and adds "-over" to the name if that piece was painted before.
 * A piece name without a case of its own in HomeModelPainter.Joint moves as the body does. The
 * helpers turn strings of points into paths and hand them to g; Band and Flap cast a shadow first.
 */
using static Solvira.Studio.People.Geo;

namespace Solvira.Studio.People;

internal sealed partial class Figure
{
    /// <summary>Every name a recipe may use, with the movable piece it belongs to. A recipe lists its parts in painting order.</summary>
    public static readonly Dictionary<string, (string Piece, Action<Figure> Paint)> Parts = new()
    {
        // carried on the back
        ["bedroll"] = ("back", f => f.Bedroll()),
        ["guitar"] = ("back", f => f.Guitar()),
        ["long-coat-back"] = ("back", f => f.CoatBack()),
        // body and clothes
        ["trousers"] = ("body", f => f.Trousers()),
        ["neck"] = ("body", f => f.Neck()),
        ["jumper"] = ("body", f => f.Top("shirt", "606,566! 592,600 552,626 496,626 456,598 444,566!")),
        ["henley"] = ("body", f => f.Henley()),
        ["roll-neck"] = ("body", f => f.RollNeck()),
        ["shirt"] = ("body", f => f.Shirt()),
        ["striped-shirt"] = ("body", f => f.StripedShirt()),
        ["tunic"] = ("body", f => f.Tunic()),
        ["collar-back"] = ("body", f => f.CollarBack()),
        ["jacket"] = ("body", f => f.OpenFronts(1236, 0)),
        ["long-coat"] = ("body", f => f.OpenFronts(1600, 26)),
        ["chest-pockets"] = ("body", f => f.ChestPockets()),
        ["hip-pockets"] = ("body", f => f.HipPockets()),
        ["patches"] = ("body", f => f.Patches()),
        ["waistcoat"] = ("body", f => f.Waistcoat()),
        ["apron"] = ("body", f => f.Apron()),
        ["herbs"] = ("body", f => f.Herbs()),
        ["braces"] = ("body", f => f.Braces()),
        ["sash"] = ("body", f => f.Sash()),
        ["satchel"] = ("body", f => f.Satchel()),
        ["backpack-straps"] = ("body", f => f.BackpackStraps()),
        ["spanner"] = ("body", f => f.Spanner()),
        ["radio"] = ("body", f => f.Radio()),
        ["name-plate"] = ("body", f => f.NamePlate()),
        ["coffee-card"] = ("body", f => f.CoffeeCard()),
        ["tags"] = ("body", f => f.Tags()),
        ["thimble"] = ("body", f => f.Thimble()),
        ["snow-pattern"] = ("body", f => f.SnowPattern()),
        ["flower"] = ("body", f => f.Flower()),
        ["bow-tie"] = ("body", f => f.BowTie()),
        // arms, from the stance; a recipe says where they come
        ["arms"] = ("body", f => f.Arms("over")),
        // loose things that may swing
        ["collar"] = ("collar", f => f.Collar(0)),
        ["wide-collar"] = ("collar", f => f.Collar(34)),
        ["hood"] = ("collar", f => f.Hood()),
        ["neckerchief"] = ("loose", f => f.Neckerchief()),
        ["towel"] = ("loose", f => f.Towel()),
        ["long-scarf"] = ("loose", f => f.LongScarf()),
        ["shawl"] = ("loose", f => f.Shawl()),
        // head
        ["head"] = ("head", f => f.Head()),
        ["eyes"] = ("eyes", f => f.Eyes()),
        ["ear"] = ("hair", f => f.Ear()),
        ["glasses"] = ("glasses", f => f.Glasses()),
        ["hair-tousled"] = ("hair", f => f.HairTousled()),
        ["hair-curls"] = ("hair", f => f.HairCurls()),
        ["hair-bob"] = ("hair", f => f.HairBob()),
        ["hair-tied"] = ("hair-back", f => f.HairTied()),
        ["hair-braid"] = ("hair", f => f.HairBraid()),
        ["hair-undercut"] = ("hair", f => f.HairUndercut()),
        ["hair-knot"] = ("hair-back", f => f.HairKnot()),
        ["hair-waves"] = ("hair", f => f.HairWaves()),
        ["knit-cap"] = ("hair", f => f.KnitCap()),
        ["headphone-band"] = ("hair-back", f => f.HeadphoneBand()),
        ["headphones"] = ("hair", f => f.Headphones()),
        ["braid"] = ("head-back", f => f.FarBraid()),
        ["hair-cropped"] = ("hair", f => f.HairCropped()),
        ["bobble-cap"] = ("hair", f => f.BobbleCap()),
        ["bowler"] = ("hair", f => f.BrimHat(104, 10)),
        ["straw-hat"] = ("hair", f => f.BrimHat(112, 40)),
    };

    /// <summary>
    /// Hands everything on to g, with the points unmapped unless the caller gives a map. Parts
    /// drawn in the coordinates of the clothes should use Folds, which passes B.
    /// </summary>
    private void Strokes(string lines, SKColor color, float soft = 3, float rough = .5f, float blend = .15f, Func<float, float, float,
        SKPoint>? map = null) => g.Strokes(lines, color, soft, rough, blend, map);
    /// <summary>A part of the clothes, cut for the mannequin.</summary>
    private void Cloth(string points, SKColor color, float volume = 24, float angle = 80, Action? inside = null) =>
        g.Part(Shape(points, B), color, volume, angle, inside);
    /// <summary>
    /// Uses the same B as Cloth and Flap, so folds can be written in the same coordinates as the
    /// piece they lie on. A semicolon starts another stroke.
    /// </summary>
    private void Folds(string lines, SKColor color, float soft = 4) => Strokes(lines, color, soft, .5f, .2f, B);
    /// <summary>
    /// Goes to g.Brush instead of g.Part and casts nothing, which suits a change of tone within a
    /// cloth rather than a separate piece.
    /// </summary>
    private void Plane(string points, SKColor color, float soft = 7, float rough = .6f, float angle = 82) =>
        g.Brush(Shape(points, B), color, soft, rough, angle);
    /// <summary>A strap or ribbon.</summary>
    private void Band(string line, SKColor tone, SKColor below)
    {
        // One path serves both the shadow and the strap, so they can't drift apart when the line
        // changes.
        var p = Tube(line, B);
        // The shadow has to come before the strap, or it would lie on top of it. It takes its
        // colour from the cloth below, not from the strap.
        g.Cast(p, 5, 9, Dark(below, 1.1f), 3);
        g.Part(p, tone, 7, 80);
    }

    /// <summary>A piece sewn or laid on top: it casts a short shadow on the cloth below.</summary>
    private void Flap(string points, SKColor tone, SKColor below, Action? inside = null) => Flap(Shape(points, B), tone, below, inside);
    /// <summary>
    /// The overload with a string ends here after mapping its points with B. A path given directly
    /// is used as it is, so the caller must have mapped it already.
    /// </summary>
    private void Flap(SKPath p, SKColor tone, SKColor below, Action? inside = null)
    {
        // A wrong colour for the cloth below shows up here, as a shadow that doesn't match: a bow
        // tie on a shirt passes the shirt's colour, a scarf on a coat the coat's.
        g.Cast(p, 6, 10, Dark(below, 1.1f));
        g.Part(p, tone, 12, 80, inside);
    }
}
