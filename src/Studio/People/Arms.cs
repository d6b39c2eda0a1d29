/*
 * Draws the two arms of a figure, with sleeves, hands and what the hands hold. Arms asks Does for
 * the Gesture of each side and hands those of the wanted layer to Arm, which turns elbow and wrist
 * into picture points and then paints sleeve, hand, cuff and held thing, later paint covering
 * earlier. Limb gives each half of an arm its own axes, so that creases, stripes and cuffs written
 * in percent follow it at any length or angle. Side is -1 or 1: it mirrors places about the middle
 * and picks lit or shaded colours.
 */
using static Solvira.Studio.People.Geo;

namespace Solvira.Studio.People;

/// <summary>What one arm does, written once for both sides. Places on the body count outward from the middle of the mannequin; with At "head" the wrist is a place in head axes.</summary>
internal record Gesture
{
    /// <summary>
    /// Each pair is across, then down. Arm puts it at 510 + side * across, so the default wrist
    /// lands at x 288 for side -1 and at 732 for side 1. In head axes the pair goes to FromHead
    /// without side, so it is not mirrored there.
    /// </summary>
    public float[] Elbow { get; init; } = [232, 940]; public float[] Wrist { get; init; } = [222,
        1176]; public string At { get; init; } = "body";
    /// <summary>none, flat, open, fist, relaxed; Turn bends it at the wrist, outward when positive.</summary>
    public string Hand { get; init; } = "none"; public float Turn { get; init; }
    /// <summary>
    /// Multiplied by side and then used as a mirroring scale, so it has to be 1 or -1. On a hand
    /// hanging straight down, 1 puts the thumb outward and -1 towards the body.
    /// </summary>
    public int Thumb { get; init; } = 1;
    /// <summary>behind the body, over the body, or in front of the face.</summary>
    public string Where { get; init; } = "over"; public bool Pocket { get; init; }
    /// <summary>
    /// A key into under or held. The empty default and an unknown key paint nothing, whereas an
    /// unknown gesture name throws in Does.
    /// </summary>
    public string Holds { get; init; } = "";
    /// <summary>Bound to its side of the clothes: the arms do not change places when the figure looks the other way.</summary>
    public bool Stays { get; init; }
}

internal sealed partial class Figure
{
    /// <summary>
    /// Swaps the two names of the stance when right is set. One gesture that Stays stops the swap
    /// for both arms, because moving only one would leave a side without its own.
    /// </summary>
    private Gesture Does(int side)
    {
        string left = stance.Left, rightHand = stance.Right;
        if (right && !Named(left).Stays && !Named(rightHand).Stays)
            (left, rightHand) = (rightHand, left);
        return Named(side < 0 ? left : rightHand);
        Gesture Named(string name) => gestures.TryGetValue(name, out var x) ? x
            : throw new KeyNotFoundException($"There is no gesture \"{name}\".");
    }

    /// <summary>Both arms, the one farther from the viewer first.</summary>
    public void Arms(string where)
    {
        // The sign of way decides the order: with 1, the arm on side 1 is painted first. A gesture
        // is painted only in the call whose where equals its own Where, so each layer in use needs
        // a call.
        foreach (int side in new[] { (int)way, -(int)way })
            if (Does(side) is var gesture && gesture.Where == where)
            {
                Piece?.Invoke(side < 0 ? "arm-left" : "arm-right");
                Arm(side, gesture);
            }
    }

    private void Arm(int side, Gesture p)
    {
        SKPoint Body(float[] at) => B(510 + side * at[0], at[1]);
        SKPoint shoulder = B(510 + side * 180, 656), elbow = Body(p.Elbow), wrist = p.At == "head" ? FromHead(p.Wrist[0], p.Wrist[1])
            : Body(p.Wrist);
        // Only the wrist is clamped, after mapping and in picture units. Bend, hem and hand angle
        // are worked out from the clamped point, so sleeve and hand still meet.
        wrist.X = Math.Clamp(wrist.X, 196, 828);        // broad people keep their hands inside the picture, too
        // A "forearm" colour means rolled sleeves, and skin holds a usable value only then. Bend
        // is 0 for a straight arm; an upper arm pointing down with a level forearm gives 90, which
        // counts as bent.
        bool lit = side < 0, rolled = colors.TryGetValue("forearm", out var skin), bent = Bend(shoulder, elbow, wrist) > 60;
        var cloth = lit ? C("sleeve") : Dark(C("sleeve"), .2f);
        // A rolled sleeve stops 36% of the way from elbow to wrist. The lower limb is measured to
        // this point, so its u of 100 is the hem, not always the wrist.
        var hem = rolled ? Between(elbow, wrist, .36f) : wrist;
        float k = build.Arm;
        Limb upper = new(shoulder, elbow, 49 * k, side), lower = new(elbow, hem, 45 * k, side);

        if (!bent)      // a hanging arm is one sleeve
        {
            // The palm begins 24 units behind the wrist, and the sleeve painted next hides that
            // end.
            Hand();
            Sleeve($"{shoulder.X},{shoulder.Y},{47 * k} {upper.At(50, 0)},{49 * k} {elbow.X},{elbow.Y},{44 * k} {lower.At(40, 0)},{43 * k} {hem.X},{hem.Y},{(rolled ? 40 : 35) * k}", 9, 6, lit ? 106 : 74, upper, lower);
            if (shawl)
                ShawlOver(side);
        }
        else            // a bent forearm lies over the upper arm
        {
            // The upper sleeve runs on to u 104, just past the elbow, so that the forearm sleeve
            // painted later overlaps it and leaves no gap at the joint.
            Sleeve($"{shoulder.X},{shoulder.Y},{47 * k} {upper.At(45, 0)},{50 * k} {upper.At(104, -8)},{45 * k}", 9, 6, lit ? 106 : 74,
                upper);
            if (shawl)
                ShawlOver(side);
            // These things go between upper arm and forearm, so the forearm crosses over them. A
            // straight arm is painted in one piece and does not look them up.
            if (under.TryGetValue(p.Holds, out var thing))
                thing(this, wrist);
            Hand();
            Sleeve($"{elbow.X},{elbow.Y},{46 * k} {lower.At(40, 0)},{46 * k} {hem.X},{hem.Y},{(rolled ? 41 : 34) * k}", 5, 18,
                Angle(elbow, wrist), lower);
        }

        // The cuff is placed in percent of the lower limb. When rolled it runs from 104 to 142,
        // and as the hem lies at .36 of the forearm, 142 is about .51 of the way to the wrist.
        // Otherwise it straddles the hem.
        var (from, to, wide) = rolled ? (104, 142, 106) : (93, 105, 88);
        if (p.Hand != "none" || rolled)
            Flap(Shape($"{lower.At(from, -wide)}! {lower.At(to, -wide)}! {lower.At(to + 3, 0)} {lower.At(to, wide)}! {lower.At(from, wide)}! {lower.At(from + 3, 0)}"), Light(cloth, .2f), rolled ? Shade(skin, .4f) : cloth);
        if (held.TryGetValue(p.Holds, out var item))
            item(this, wrist, side);
        // The pocket from HipPockets lies beneath the hand, so it is painted again on top.
        // HipPockets must have run before this, or the flag is false and the hand stays in view.
        if (p.Pocket && pockets)
            HipPocket(side);

        void Sleeve(string line, float dx, float dy, float angle, params Limb[] limbs)
        {
            var path = Tube(line);
            if (p.Where != "behind")
                g.Cast(path, dx, dy, Dark(cloth, 1.12f), 5);
            // Limbs compare by value, which is how each half finds its own crease list. A straight
            // arm passes both halves, a bent one only the half being painted.
            g.Part(path, cloth, lit ? 24 : 30, angle, lift: lit ? .5f : .2f, inside: () =>
                { foreach (var l in limbs) { Rings(l); Creases(l, l == upper ? upperCreases : lowerCreases, cloth); } });
        }

        void Hand()
        {
            if (rolled)
            {
                var middle = Between(elbow, wrist, .4f);
                var bare = Tube($"{elbow.X},{elbow.Y},{36 * k} {middle.X},{middle.Y},{35 * k} {wrist.X},{wrist.Y},{26 * k}");
                var tone = lit ? skin : Shade(skin, .16f);
                g.Cast(bare, 5, 16, Dark(cloth, 1.15f), 6);
                g.Part(bare, tone, 18, Angle(elbow, wrist), streaks: .08f, deep: Shade(tone, .3f), shade: .4f);
            }

            // Taking Turn off with the sign of side bends both hands outward: at 90 degrees,
            // straight down, a Turn of 10 gives 80 on side 1 and 100 on side -1. The word this is
            // needed to reach the method instead of the local function.
            if (p.Hand != "none")
                this.Hand(wrist, Angle(elbow, wrist) - side * p.Turn, side * p.Thumb, p.Hand, !lit);
        }
    }

    /// <summary>One half of an arm with its own axes: u runs along it from 0 to 100, v across it, 100 being the edge on the inside of the elbow.</summary>
    private readonly record struct Limb(SKPoint From, SKPoint To, float Radius, int Side)
    {
        public SKPoint Map(float u, float v, float _ = 0)
        {
            // n is the distance across already divided by the length, so dx and dy, swapped, give
            // a step at right angles. From (0,0) to (0,200) with Radius 49, Side 1 and v 100, n is
            // .245 and x becomes -49, towards the body. Max keeps a limb of no length from
            // dividing by zero.
            float dx = To.X - From.X, dy = To.Y - From.Y, n = Side * v * Radius / 100 / MathF.Max(1, MathF.Sqrt(dx * dx + dy * dy));
            return new(From.X + dx * u / 100 - dy * n, From.Y + dy * u / 100 + dx * n);
        }

        public string At(float u, float v)
        {
            var p = Map(u, v);
            return $"{p.X},{p.Y}";
        }
    }

    // no two sleeves crease alike: each arm picks its own set; every crease starts broad at the inner edge and runs out
    private static readonly string[] upperCreases =
    [
        "84,112,10 88,40,8 96,-30,1;64,112,6 72,60,5 78,10,1", "90,112,12 92,30,9 88,-50,1;8,110,7 24,60,6 44,40,1",
            "76,112,9 86,50,8 98,10,1;94,112,7 99,50,6 100,0,1",
        "88,112,9 94,60,9 92,0,1;28,112,5 44,70,6 62,60,1",
    ];
    private static readonly string[] lowerCreases =
    [
        "8,112,11 14,30,8 10,-50,1;30,112,7 36,50,5 46,0,1", "14,112,12 22,40,9 38,-20,1;84,112,5 82,30,5 86,-40,1",
            "4,112,8 12,40,8 30,10,1;22,112,8 26,50,7 22,-10,1",
        "10,112,10 18,50,9 16,-30,1;70,112,5 76,40,5 88,10,1",
    ];
    private void Creases(Limb limb, string[] sets, SKColor c)
    {
        // Being two sets apart among four, the arms cannot pick the same one: a Seed of 5 gives
        // set 1 on side -1 and set 3 on side 1. With only two sets both arms would crease alike.
        Strokes(sets[(Seed + (limb.Side > 0 ? 2 : 0)) % sets.Length], Dark(c, .62f), 4.5f, .45f, .3f, limb.Map);
        if (limb.Side < 0 && !colors.ContainsKey("stripes"))
            Strokes("6,-70,2 44,-58,13 92,-74,1", Light(c, .45f), 9, .4f, .5f, limb.Map);
    }

    private void Rings(Limb limb)
    {
        if (!colors.TryGetValue("stripes", out var c))
            return;
        // Turns 56 picture units into percent of the limb, so stripes keep their distance on long
        // and short halves. A limb 280 long gets a step of 20, with rings at 6, 26, 46, 66, 86 and
        // 106.
        float step = 5600 / SKPoint.Distance(limb.From, limb.To);
        for (float u = 6; u < 112; u += step)
            Strokes($"{u},-130,10 {u + step * .14f},0,11 {u},130,10", c, 2, .3f, .15f, limb.Map);
    }

    private static SKPoint Between(SKPoint a, SKPoint b, float t) => new(a.X + (b.X - a.X) * t, a.Y + (b.Y - a.Y) * t);
    private static float Angle(SKPoint a, SKPoint b) => MathF.Atan2(b.Y - a.Y, b.X - a.X) * 57.2958f;
    /// <summary>
    /// The remainder brings the difference into -180 to 180 before the sign is dropped, so
    /// directions of 170 and -170 count as 20 apart, not 340.
    /// </summary>
    private static float Bend(SKPoint a, SKPoint b, SKPoint c) => MathF.Abs(MathF.IEEERemainder(Angle(b, c) - Angle(a, b), 360));

    // ---------- hands ----------
    /// <summary>Fingers point along the angle, the thumb lies on the side +1 or -1. Each finger: place and direction at the palm, length.</summary>
    private void Hand(SKPoint at, float angle, int thumb, string kind, bool dark)
    {
        var skin = Shade(C("skin"), dark ? .14f : 0);
        // The matrix added last acts first: points are scaled and mirrored, then turned, then
        // moved to the wrist. In hand coordinates the wrist is 0,0, the fingers run along x and
        // the thumb has negative y.
        var turn = SKMatrix.CreateTranslation(at.X,
            at.Y).PreConcat(SKMatrix.CreateRotationDegrees(angle)).PreConcat(SKMatrix.CreateScale(build.Arm, build.Arm * thumb));
        SKPoint M(float x, float y, float _ = 0) => turn.MapPoint(x, y);
        // each finger: place at the palm, direction, length; curl bends its end
        ((float X, float Y, float Turn, float Length)[] Fingers, float Curl, string Thumb) hand = kind switch
        {
            "open" => ([(56, -25, -15, 60), (62, -8, -4, 70), (61, 9, 7, 64), (54, 24, 20, 50)], 3, "6,-16,15 32,-42,12.5 52,-64,9"),
            "fist" => ([(40, -26, 4, 26), (43, -9, 2, 29), (41, 8, -2, 28), (36, 24, -4, 23)], 0, "4,-16,14 32,-34,12.5 60,-22,10"),
            "relaxed" => ([(54, -22, 6, 46), (60, -7, 8, 56), (58, 8, 10, 52), (51, 21, 14, 42)], 22, "4,-14,14 34,-28,12 64,-18,8.5"),
            _ => ([(58, -24, -4, 56), (63, -8, 0, 66), (61, 8, 3, 60), (54, 23, 8, 46)], 6, "4,-16,14 38,-38,12 70,-44,8.5"),
        };

        // With across 0 this gives the finger itself, otherwise a thin line beside it. The first
        // half follows Turn and the second Turn + Curl: the first "relaxed" finger, 46 long, runs
        // 23 units at 6 degrees and the rest at 28.
        string Finger(int i, float from, float across, float r)
        {
            var f = hand.Fingers[i];
            var (s1, c1) = MathF.SinCos(f.Turn / 57.2958f);
            var (s2, c2) = MathF.SinCos((f.Turn + hand.Curl) / 57.2958f);
            float half = f.Length * .5f;
            string At(float d, float w) => d < half ? $"{f.X + d * c1 - across * s1},{f.Y + d * s1 + across * c1},{w}"
                : $"{f.X + half * c1 + (d - half) * c2 - across * s2},{f.Y + half * s1 + (d - half) * s2 + across * c2},{w}";
            return across == 0 ? $"{At(from, r)} {At(half, r * 1.03f)} {At(f.Length, r * .8f)}"
                : $"{At(from, .9f)} {At(half, r)} {At(f.Length - 3, .6f)}";
        }

        var back = Shape("-24,-20 4,-26 34,-35 62,-33 70,-4 62,30 34,34 4,26 -24,19", M);
        // Starting at -14 sets the finger roots inside the palm, so the joined outline has no
        // gaps.
        var all = Join([back, .. Enumerable.Range(0, 4).Select(i => Tube(Finger(i, -14, 0, i == 3 ? 9 : 10.4f), M))]);
        g.Cast(all, 5, 14, colors.ContainsKey("forearm") ? new(70, 34, 48, 120) : Dark(C("sleeve"), 1.2f), 5);
        // The palm covers the root of the thumb, but a fist's thumb crosses the fingers and has to
        // wait until they are painted.
        if (kind != "fist")
            Thumb();
        g.Part(all, skin, 11, 40, streaks: 0, deep: Shade(skin, .26f), shade: .3f, inside: () =>
        {
            // Four fingers have three gaps, so the last finger gets no line.
            for (int i = 0; i < 3; i++)
                g.Brush(Tube(Finger(i, kind == "fist" ? 2 : -4, 8.6f, 1.7f), M), Shade(skin, .85f), .8f, .2f);
            g.Brush(Shape("8,-10 40,-20 54,-4 44,14 16,10", M), Light(skin, .3f), 6, .4f, 30, .5f);
        });

        if (kind == "fist")
            Thumb();

        void Thumb()
        {
            var d = Tube(hand.Thumb, M);
            if (kind == "fist")
                g.Brush(d.Moved(1, 4), Shade(skin, .9f), 1.5f, .1f);
            g.Part(d, Shade(skin, kind == "fist" ? 0 : .12f), 6, 20, streaks: 0, deep: Shade(skin, .25f), shade: .3f);
        }
    }

    /// <summary>Four fingers closed around a thing, stacked like the rungs of a ladder.</summary>
    private void Grip(float x, float y, float dx, float dy)
    {
        var skin = C("skin");
        for (int i = 0; i < 4; i++)
        {
            // Scales the reach of each finger: for the 34 of "strap" the four come to 34, 36.7,
            // 36.7 and 28.6.
            float l = i is 1 or 2 ? 1.08f : i == 3 ? .84f : 1;
            var f = Tube($"{x + 3 * i},{y + 19 * i},10.5 {x + 3 * i + dx * l * .55f},{y + 19 * i + dy * l * .55f - 2},10.7 {x + 3 * i + dx * l},{y + 19 * i + dy * l},8.6");
            g.Brush(f.Moved(3, 4), Shade(skin, 1), 1.6f, .1f);
            g.Part(f, skin, 5, 20, streaks: 0, deep: Shade(skin, .3f), shade: .3f);
        }
    }

    // ---------- things in the hand ----------
    /// <summary>Painted before the forearm, which then holds them to the body.</summary>
    private static readonly Dictionary<string, Action<Figure,
        SKPoint>> under = new()
        {
            ["ledger"] = (f, _) => f.Ledger(),
            ["ledger-high"] = (f, _) => f.Ledger(248),
            ["hen"] = (f, at) =>
        f.Hen(at)
        };
    /// <summary>Painted last, with the fingers around them.</summary>
    private static readonly Dictionary<string, Action<Figure, SKPoint, int>> held = new()
    {
        ["cup"] = (f, at, side) => f.Cup(at, side),
        ["strap"] = (f, at, side) => f.Grip(at.X - 14, at.Y - 56, -side * 34, 8),
        ["bolt"] = (f, at, side) => f.Bolt(at, side),
    };

    private void Hen(SKPoint at) => new Animal(g).Hen(at.X + 10, at.Y - 44, .62f);

    private void Cup(SKPoint at, int side)
    {
        var cup = colors.GetValueOrDefault("cup", new(0xe0, 0xa1, 0x3e));
        var skin = C("skin");
        // The cup stands 30 units from the wrist towards the body. Palm, cup and then Grip are
        // painted in that order, so the fingers start at the outer wall and close over the front.
        float x = at.X - side * 30, y = at.Y - 34;
        g.Part(Shape($"{x + side * 66},{y + 30} {x + side * 58},{y - 6} {x + side * 34},{y - 20} {x + side * 10},{y} {x + side * 14},{y + 50} {x + side * 44},{y + 62}"), skin, 8, 60, streaks: 0, deep: Shade(skin, .3f));
        g.Fill(Oval(x, y - 50, 47, 13), Dark(cup, .9f));
        g.Fill(Oval(x + 1, y - 48, 41, 10), new(74, 42, 34));
        g.Part(Shape($"{x - 47},{y - 50}! {x - 24},{y - 39} {x},{y - 37} {x + 24},{y - 39} {x + 47},{y - 50}! {x + 44},{y + 10} {x + 32},{y + 52}! {x},{y + 60} {x - 32},{y + 52}! {x - 44},{y + 10}"), cup, 16, 85, inside: () =>
            g.Brush(Shape($"{x + 14},{y - 60} {x + 12},{y + 70} {x + 70},{y + 70} {x + 70},{y - 60}"), Dark(cup, .7f), 5));
        Grip(x + side * 46, y - 22, -side * 46, 4);
        Strokes($"{x - 14},{y - 66},1 {x - 26},{y - 100},7 {x - 4},{y - 136},5 {x - 18},{y - 176},1;{x + 16},{y - 64},1 {x + 8},{y - 92},5 {x + 24},{y - 120},4 {x + 14},{y - 146},1", new(255, 248, 232, 120), 7, .5f, .8f);
    }

    /// <summary>The largest bolt in town: an odd number, by day a doorstop.</summary>
    private void Bolt(SKPoint at, int side)
    {
        var c = new SKColor(0x8d, 0x84, 0x86);
        float x = at.X - side * 26, y = at.Y - 20;
        // The head is painted after the shank and covers its start at y - 30; the fingers come
        // last.
        g.Part(Tube($"{x},{y - 30},24 {x},{y + 118},24"), c, 12, 85, () =>
            Strokes(string.Join(';', Enumerable.Range(0, 6).Select(i => $"{x - 30},{y + 44 + i * 14},2 {x + 30},{y + 50 + i * 14},2")),
            Dark(c, 1.1f), 1));
        g.Part(Shape($"{x - 50},{y - 84}! {x - 22},{y - 96}! {x + 26},{y - 96}! {x + 52},{y - 84}! {x + 52},{y - 40}! {x + 24},{y - 26}! {x - 24},{y - 26}! {x - 50},{y - 40}!"), Light(c, .15f), 10, 85, () => g.Brush(Shape($"{x + 22},{y - 110} {x + 24},{y - 20} {x + 70},{y - 20} {x + 70},{y - 110}"), Dark(c, .8f), 2));
        Grip(x + side * 30, y - 8, -side * 44, 2);
    }

    /// <summary>The arrival book; no form in it gets past question six.</summary>
    private void Ledger(float up = 0)
    {
        var book = colors.GetValueOrDefault("book", new(0xc0, 0x8a, 0x3a));
        // The book has a fixed place on the mannequin and ignores the wrist, so the gesture must
        // bring the hand to it. An up of 248 lifts it by that much, and Restore ends the shift
        // before anything else is painted.
        g.Canvas.Save();
        g.Canvas.Translate(0, -up);
        Flap("388,742! 640,716! 664,1010! 410,1040!", book, C("sleeve"), () =>
            { Plane("600,700 620,1050 700,1050 700,700", Dark(book, .8f), 6); Folds("416,760,5 436,1030,5", Dark(book, .9f), 1.5f); });
        Flap("470,776! 596,764! 600,812! 474,824!", new SKColor(240, 226, 196), book);
        g.Fill(Shape("404,1036! 668,1006! 670,1020! 408,1052!", B), new(238, 224, 196));
        g.Canvas.Restore();
    }
}
