using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Curves;

namespace Solvira.Studio.People;

// Arms and sleeves, which follow a gesture.
internal sealed partial class Figure
{
    // No two sleeves crease alike: each arm picks its own set. Every crease starts broad at the inner edge and runs out.
    private static readonly string[] UpperCreases =
    [
        "84,112,10 88,40,8 96,-30,1;64,112,6 72,60,5 78,10,1",
        "90,112,12 92,30,9 88,-50,1;8,110,7 24,60,6 44,40,1",
        "76,112,9 86,50,8 98,10,1;94,112,7 99,50,6 100,0,1",
        "88,112,9 94,60,9 92,0,1;28,112,5 44,70,6 62,60,1",
    ];

    private static readonly string[] LowerCreases =
    [
        "8,112,11 14,30,8 10,-50,1;30,112,7 36,50,5 46,0,1",
        "14,112,12 22,40,9 38,-20,1;84,112,5 82,30,5 86,-40,1",
        "4,112,8 12,40,8 30,10,1;22,112,8 26,50,7 22,-10,1",
        "10,112,10 18,50,9 16,-30,1;70,112,5 76,40,5 88,10,1",
    ];

    /// <summary>Both arms, the one farther from the viewer first.</summary>
    private void PaintArms(string where)
    {
        foreach (int side in new[] { _way, -_way })
        {
            Gesture gesture = GestureOf(side);
            // A satchel hangs over a hand in the pocket on its side.
            bool isUnder = gesture.Pocket && side > 0 && _outfit.Parts.Contains("satchel");
            if ((isUnder ? "under" : gesture.Where) != where)
                continue;
            Piece?.Invoke(side < 0 ? "arm-left" : "arm-right");
            PaintArm(side, gesture);
        }
    }

    /// <summary>The gesture of the arm on the left (-1) or right (1) of the picture. Facing the other way they change places.</summary>
    private Gesture GestureOf(int side)
    {
        if (_arms is { } arms)
            return side < 0 ? arms.Left : arms.Right;
        Gesture left = _book.Gesture(_stance.Left), right = _book.Gesture(_stance.Right);
        if (Away && !left.Stays && !right.Stays)
            (left, right) = (right, left);
        Gesture gesture = side < 0 ? left : right;
        if (gesture.Needs != "" && !_outfit.Parts.Contains(gesture.Needs))
            gesture = _book.Gesture(gesture.Otherwise);
        // Where there is no pocket, the hand rests on the hip.
        return gesture.Pocket && !_outfit.Parts.Contains("hip-pockets") ? gesture with { Hand = "flat", Pocket = false } : gesture;
    }

    private void PaintArm(int side, Gesture gesture)
    {
        SKPoint shoulder = FromBody(Middle + side * 180, 656), elbow = OnBody(gesture.Elbow);
        SKPoint wrist = gesture.At == "head" ? FromHead(gesture.Wrist[0], gesture.Wrist[1]) : OnBody(gesture.Wrist);
        // Broad people keep their arms inside the picture, too.
        elbow.X = Math.Clamp(elbow.X, 88, 936);
        wrist.X = Math.Clamp(wrist.X, 160, 864);
        bool isRolled = _outfit.Colors.ContainsKey("forearm");
        SKPoint hem = isRolled ? Between(elbow, wrist, .36f) : wrist;
        var sleeve = new Sleeve(side, side < 0 ? Color("sleeve") : Color("sleeve").Shadowed(.2f), gesture.Where != "behind");
        Limb upper = new(shoulder, elbow, 49 * _build.Arm, side), lower = new(elbow, hem, 45 * _build.Arm, side);

        if (Bend(shoulder, elbow, wrist) > 60)
        {
            // A bent forearm lies over the upper arm.
            PaintSleeve(sleeve, UpperSleeve(upper), 9, 6, side < 0 ? 106 : 74, (upper, UpperCreases));
            PaintShawlOver(side);
            if (gesture.Hugs != "")
                PaintHugged(gesture.Hugs, wrist);
            PaintForearm(sleeve, gesture, elbow, wrist);
            PaintSleeve(sleeve, LowerSleeve(lower, isRolled), 5, 18, Angle(elbow, wrist), (lower, LowerCreases));
        }
        else
        {
            // A hanging arm is one sleeve.
            PaintForearm(sleeve, gesture, elbow, wrist);
            PaintSleeve(sleeve, WholeSleeve(upper, lower, isRolled), 9, 6, side < 0 ? 106 : 74, (upper, UpperCreases), (lower, LowerCreases));
            PaintShawlOver(side);
        }

        if (gesture.Hand != "none" || isRolled)
            PaintCuff(sleeve, lower, isRolled);
        if (gesture.Holds != "")
            PaintHeld(gesture.Holds, wrist, side);
        if (gesture.Pocket)
            Wear(side < 0 ? _book.Drawings["hip-pocket-left"] : _book.Drawings["hip-pocket-right"], movable: false);

        SKPoint OnBody(float[] place) => gesture.At == "picture" ? new(place[0], place[1]) : FromBody(Middle + side * place[0], place[1]);
    }

    private void PaintSleeve(Sleeve sleeve, SKPath path, float shadowX, float shadowY, float angle, params (Limb Limb, string[] Creases)[] limbs)
    {
        bool isLit = sleeve.Side < 0;
        if (sleeve.ThrowsShadow)
            _gouache.Cast(path, shadowX, shadowY, 5);
        _gouache.Form(path, sleeve.Color, new(isLit ? 24 : 30, angle) { Light = isLit ? .5f : .2f }, () =>
        {
            foreach (var (limb, creases) in limbs)
            {
                PaintStripes(limb);
                PaintCreases(limb, creases, sleeve.Color);
            }
        });
    }

    private void PaintCreases(Limb limb, string[] sets, SKColor cloth)
    {
        string creases = sets[(_seed + (limb.Side > 0 ? 2 : 0)) % sets.Length];
        _gouache.Strokes(creases, cloth.Shadowed(.62f), new(4.5f, .45f, 0, .3f), limb.Map);
        if (limb.Side < 0 && !_outfit.Colors.ContainsKey("stripes"))
            _gouache.Strokes("6,-70,2 44,-58,13 92,-74,1", cloth.Lit(.45f), new(9, .4f, 0, .5f), limb.Map);
    }

    private void PaintStripes(Limb limb)
    {
        if (!_outfit.Colors.TryGetValue("stripes", out SKColor color))
            return;
        float step = 5600 / SKPoint.Distance(limb.From, limb.To);
        for (float along = 6; along < 112; along += step)
            _gouache.Brush(Tube([(along, -130, 10), (along + step * .14f, 0, 11), (along, 130, 10)], limb.Map), color, new(2, .3f, 90, .15f));
    }

    private void PaintCuff(Sleeve sleeve, Limb limb, bool isRolled)
    {
        // Foreshortened arms have cuffs as broad as others.
        float unit = 100 * _build.Arm / MathF.Max(1, SKPoint.Distance(limb.From, limb.To));
        var (from, to, wide) = isRolled ? (100 + 2 * unit, 100 + 36 * unit, 106) : (100 - 16 * unit, 100 + 11 * unit, 88);
        SKPath cuff = Shape(
        [
            limb.Corner(from, -wide), limb.Corner(to, -wide), limb.Point(to + 3, 0), limb.Corner(to, wide), limb.Corner(from, wide), limb.Point(from + 3, 0),
        ]);
        _gouache.Cast(cuff, 6, 10);
        _gouache.Form(cuff, sleeve.Color.Lit(.2f), new(12, 80));
    }

    /// <summary>The bare part of the arm, where sleeves are rolled up, and the hand.</summary>
    private void PaintForearm(Sleeve sleeve, Gesture gesture, SKPoint elbow, SKPoint wrist)
    {
        SKPath? bare = null;
        SKColor skin = Color("skin");
        if (_outfit.Colors.TryGetValue("forearm", out SKColor arm))
        {
            // It begins where the sleeve ends: in a foreshortened arm it would show behind the elbow.
            float size = _build.Arm, start = MathF.Min(.7f, .36f + 46 * size / SKPoint.Distance(elbow, wrist));
            SKPoint from = Between(elbow, wrist, start), middle = Between(elbow, wrist, (start + 1) / 2);
            bare = Tube([(from.X, from.Y, 36 * size), (middle.X, middle.Y, 31 * size), (wrist.X, wrist.Y, 23 * size)]);
            skin = arm;
        }

        if (sleeve.Side > 0)
            skin = skin.SkinShadowed(.15f);
        if (gesture.Hand != "none")
            PaintHand(wrist, Angle(elbow, wrist) - sleeve.Side * gesture.Turn, sleeve.Side * gesture.Thumb, gesture.Hand, skin, bare);
        else if (bare != null)
        {
            _gouache.Cast(bare, 5, 16, 6);
            _gouache.Form(bare, skin, new(18, Angle(elbow, wrist)) { Streaks = 0, Deep = skin.SkinShadowed(.3f), Shade = .4f });
        }
    }

    private void PaintShawlOver(int side)
    {
        if (_outfit.Parts.Contains("shawl"))
            Wear(_book.Drawings[side < 0 ? "shawl-over-left" : "shawl-over-right"], movable: false);
    }

    /// <summary>A hanging sleeve: full around the elbow, creased inside it, gathered above the cuff.</summary>
    private static SKPath WholeSleeve(Limb upper, Limb lower, bool isRolled) => Shape(
    [
        upper.Point(-17, 10), upper.Point(-14, -52), upper.Point(2, -92), upper.Point(28, -104), upper.Point(60, -95), upper.Point(84, -101), upper.Point(101, -115),
        lower.Point(13, -110), lower.Point(42, -95), .. Hem(lower, isRolled), lower.Point(40, 90), lower.Point(21, 108), upper.Corner(93, 82),
        upper.Point(80, 109), upper.Point(54, 93), upper.Point(22, 102), upper.Point(-2, 94), upper.Point(-14, 62),
    ]);

    /// <summary>The upper half of a bent sleeve. A raised arm draws the cloth below it away from the body.</summary>
    private static SKPath UpperSleeve(Limb limb)
    {
        float raised = Math.Clamp(1.2f - (limb.To.Y - limb.From.Y) / 160, 0, 1);
        return Shape(
        [
            limb.Point(-17, 10), limb.Point(-14, -52 - 70 * raised), limb.Point(2, -92 - 74 * raised), limb.Point(28, -104 - 22 * raised), limb.Point(60, -95),
            limb.Point(88, -104), limb.Point(108, -102), limb.Point(117, -44), limb.Point(112, 40), limb.Point(98, 96), limb.Point(78, 106), limb.Point(50, 94),
            limb.Point(22, 102), limb.Point(-2, 94), limb.Point(-14, 62),
        ]);
    }

    /// <summary>The lower half of a bent sleeve, from the point of the elbow on.</summary>
    private static SKPath LowerSleeve(Limb limb, bool isRolled) => Shape(
    [
        limb.Point(-18, 6), limb.Point(-17, -52), limb.Point(-4, -94), limb.Point(16, -106), limb.Point(42, -95), .. Hem(limb, isRolled),
        limb.Point(40, 92), limb.Point(16, 106), limb.Point(-8, 80),
    ]);

    /// <summary>The end of a sleeve, from its outer to its inner edge. Rolled up it is wide, else the cuff holds it together.</summary>
    private static MeasuredPoint[] Hem(Limb limb, bool isRolled) => isRolled
        ? [limb.Corner(100, -90), limb.Corner(100, 90)]
        : [limb.Point(68, -88), limb.Point(87, -95), limb.Corner(100, -76), limb.Corner(100, 76), limb.Point(86, 94), limb.Point(66, 84)];

    private static SKPoint Between(SKPoint from, SKPoint to, float share) => new(float.Lerp(from.X, to.X, share), float.Lerp(from.Y, to.Y, share));

    private static float Angle(SKPoint from, SKPoint to) => MathF.Atan2(to.Y - from.Y, to.X - from.X) * 180 / MathF.PI;

    private static float Bend(SKPoint shoulder, SKPoint elbow, SKPoint wrist) =>
        MathF.Abs(MathF.IEEERemainder(Angle(elbow, wrist) - Angle(shoulder, elbow), 360));

    /// <summary>The cloth around one arm.</summary>
    private readonly record struct Sleeve(int Side, SKColor Color, bool ThrowsShadow);

    /// <summary>
    /// One half of an arm with its own axes: the first coordinate runs along it from 0 to 100, the second across it,
    /// 100 being the edge on the inside of the elbow.
    /// </summary>
    private readonly record struct Limb(SKPoint From, SKPoint To, float Radius, int Side)
    {
        public SKPoint Map(float along, float across, float _ = 0)
        {
            SKPoint way = To - From;
            float aside = Side * across * Radius / 100 / MathF.Max(1, way.Length);
            return new(From.X + way.X * along / 100 - way.Y * aside, From.Y + way.Y * along / 100 + way.X * aside);
        }

        public MeasuredPoint Point(float along, float across, float radius = 0) => new MeasuredPoint(0, 0, radius).At(Map(along, across));

        public MeasuredPoint Corner(float along, float across) => Point(along, across) with { IsCorner = true };
    }
}
