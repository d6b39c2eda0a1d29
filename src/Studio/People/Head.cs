/*
 * Paints the face of a figure as shapes built from point strings, whose coordinates mix constants
 * with the numbers in face and mood. Head lays down skin and shadow first, then age lines,
 * freckles, beard, nose and mouth, so later strokes cover earlier ones. Eyes and Ear are passes of
 * their own inside OnHead, because they follow the hair. In the point strings y grows downward and
 * x is 0 at the middle of the face. Piece, when set, hears a layer's name before that layer is
 * painted; Home.cs matches the same names, so both must change together.
 */
using static Solvira.Studio.People.Geo;

namespace Solvira.Studio.People;

// The face. "Away" means it looks away from the light: then its near side is lit and its far side lies in half shadow.
internal sealed partial class Figure
{
    private bool Away => way < 0;

    private SKPath FaceShape()
    {
        // Only points from y 4 down react; forehead and crown are constants. Cheek widens the left
        // contour alone: at 1, k is 7 and the point at y 36 moves from -103 to -110. Jaw pushes
        // both lower sides outward. Chin lowers the bottom points by its full value, fading to .4
        // of it at y 112.
        float j = face.Jaw * 9, c = face.Chin, k = face.Cheek * 7;
        return Shape($"-66,-122 -102,-72 -105,-30 {-98 - k * .3f},4 {-103 - k},36 {-94 - j * .2f - k * .4f},74 {-78 - j * .4f},{112 + c * .4f} {-57 - j * .8f},{147 + c} {-34 - j * .4f},{162 + c} {j},{161 + c} {44 + j},{136 + c * .6f} {83 + j},{96 + j * .6f} 101,48 108,0 114,-60 70,-138 0,-150", H);
    }

    public void Head() => OnHead(() =>
    {
        // The name has to go out before the first stroke, since Home.cs keeps one sheet per name.
        // When nobody listens, Piece is null and the head is simply painted.
        Piece?.Invoke("head");
        var skin = C("skin");
        var shape = FaceShape();
        float k = face.Cheek * 7;
        float dry = face.Stubble + face.Age > 0 ? .34f : .12f;      // a smooth cheek turns smoothly
        // The strokes handed over as inside overrun the face, for example to x -140 where the
        // outline ends near -105, and rely on Part to keep them within the shape.
        g.Part(shape, skin, 0, 75, streaks: .08f, deep: Shade(skin, .12f), inside: () =>
        {
            if (Away)
            {
                // the front turns into half shadow, the near cheek and jaw catch the light
                g.Brush(Shape("-140,-150 -12,-150 -10,-60 -22,-8 -30,26 -46,60 -40,90 -34,120 -20,170 -140,180", H), Shade(skin, .32f), 10,
                    .3f, 100, .6f);
                g.Brush(Shape("-140,-60 -74,-50 -76,0 -88,40 -74,84 -58,120 -40,190 -160,180", H), Shade(skin, .58f), 9, .3f, 100, .6f);
                g.Brush(Shape($"34,-40 72,-30 {84 + k},16 {72 + k},44 44,40 26,24 30,-6", H), Light(skin, .4f), 9, .3f, 60, .7f);
                g.Brush(Shape("40,70 78,56 80,88 48,122 22,128 26,96", H), Light(skin, .22f), 9, .3f, 60, .7f);
                g.Brush(Shape("-70,176 -34,150 4,150 48,126 100,80 130,140 40,210", H), Shade(skin, .6f), 4, .5f, 160, .3f);
            }
            else
            {
                // the side plane of the head, cut by the cheekbone
                g.Brush(Shape($"48,-130 50,-60 57,-14 {66 + k},22 {58 + k},52 {38 - k},82 {30 - k},108 16,136 -14,172 60,200 160,120 160,-100", H), Shade(skin, .56f), 6, dry, 80, .3f);
                g.Brush(Shape("92,-60 88,20 78,70 50,116 10,156 60,200 170,120 170,-80", H), Shade(skin, .95f).WithAlpha(150), 9, dry, 80,
                    .6f);
                g.Brush(Shape("-58,-96 -20,-98 6,-84 0,-58 -30,-46 -62,-52", F), Light(skin, .42f), 7, .6f, 60, .4f);
                g.Brush(Shape("24,32 44,26 64,26 58,40 42,52 28,46", F), Light(skin, .5f), 3, .5f, 20, .3f);
                g.Brush(Shape("-26,136 -4,134 10,142 0,152 -22,150", F), Light(skin, .4f), 4, .5f, 20, .4f);
            }

            // the wedge between brow and eye, open toward the light
            g.Brush(Shape("10,-16 26,-22 52,-17 66,-8 48,-8 30,0 22,12 14,10", F), Shade(skin, .5f), 2.5f, .35f, 10, .3f);
            // The far socket is darker when the figure looks away, .55 against .34, since that
            // half of the face then lies in shadow.
            g.Brush(Shape("-18,-16 -34,-19 -62,-10 -44,-9 -26,2 -20,10", F), Shade(skin, Away ? .55f : .34f), 2.5f, .35f, 10, .3f);
            // warm cheeks
            float b = Math.Clamp(face.Blush + mood.Blush, 0, 1.8f);
            var blush = Mix(skin, new(214, 84, 70), .55f);
            foreach (int s in new[] { -1, 1 })
                g.Brush(Shape($"{30 * s},42 {52 * s},34 {74 * s},42 {70 * s},62 {48 * s},68 {32 * s},58", F),
                    blush.WithAlpha((byte)Math.Min(235, 120 * b)), 10, .45f, 25, .8f);
            if (face.Stubble > 0)
                g.Brush(Shape("-100,70 -70,84 -46,84 -24,78 0,82 24,78 46,84 70,76 100,40 100,180 0,190 -100,180", F),
                    Mix(Shade(skin, .45f), new(70, 74, 96), .35f).WithAlpha((byte)(130 * face.Stubble)), 10, .15f, 85, 1);
        });

        if (face.Age > 0)
            Lines(skin);
        if (face.Freckles > 0)
            foreach (var p in Parse("-62,40,2 -52,48,2.4 -40,42,1.8 -34,52,2.2 -22,46,1.8 -10,40,1.8 14,44,2 26,40,2.2 36,50,2.6 46,42,2 54,52,2.2 62,44,2.4 44,60,1.8 66,58,1.8 -56,58,1.8 30,60,1.6"))
            {
                // The two freckles nearest the middle, at x -10 and 14, get 12 as third number so
                // that they follow the raised nose; the others lie flat at 0.
                var q = F(p.X, p.Y, Math.Abs(p.X) < 16 ? 12 : 0);
                g.Fill(Oval(q.X, q.Y, p.R * .9f, p.R * .8f), Shade(skin, .75f).WithAlpha((byte)(210 * face.Freckles)));
            }

        // The beard goes on before nose and mouth, because its shape reaches up into their area
        // and would cover them.
        if (face.Beard > 0)
            Beard();
        Nose(skin);
        // From here on strokes belong to the mouth, including the moustache that Mouth paints at
        // its end. The nose stays with the head, so exchanging the mouth leaves it alone.
        Piece?.Invoke("mouth");
        Mouth();
    });

    /// <summary>Eyes and brows come after the hair: whatever the fringe does, a face stays readable.</summary>
    private void Eyes() => OnHead(() =>
    {
        // The layer loop is the outer one, so both eyes share each layer and a layer is complete
        // before the next name is announced. Turning the loops around would return to a layer
        // already left.
        foreach (string layer in new[] { "eyes", "pupils", "lashes" })
        {
            Piece?.Invoke(layer);
            foreach (int s in new[] { -1, 1 })
                Eye(s, layer);
        }

        foreach (int s in new[] { -1, 1 })
        {
            Piece?.Invoke(s < 0 ? "brow-far" : "brow-near");
            Brow(s);
        }
    });

    /// <summary>The marks of a life: laughter lines, brow lines, the fold beside the mouth, a leaner cheek.</summary>
    private void Lines(SKColor skin)
    {
        // Alpha grows with Age and stops at 1: .4 gives 102, and 1 or more gives 255. The hollow
        // of the cheek below does not scale; it appears at full strength with any Age above 0.
        var c = Shade(skin, .75f).WithAlpha((byte)(255 * Math.Min(1, face.Age)));
        Strokes("26,64,.8 38,80,2.4 38,102,.8;-25,64,.8 -36,80,1.8 -37,100,.8;72,10,.6 84,4,1.5 92,4,.5;72,17,.6 84,18,1.5 92,22,.5;70,23,.6 80,29,1.3 86,36,.5;-40,-62,.6 -8,-66,1.5 30,-62,.6;-34,-76,.6 -4,-80,1.4 36,-75,.6;-5,-26,.6 -6,-16,1.6 -4,-8,.6", c, 1, .3f, .15f, F);
        g.Brush(Shape("60,54 72,58 66,84 52,108 48,92 52,72", F), Shade(skin, .5f), 4, .5f, 70, .3f);
    }

    private void Beard()
    {
        // Beard is both switch and length. With 20, the bottom rim drops by 20 from 172 to 192,
        // while the sides follow by only .5 and .3 of it. Width scales the points beside the face,
        // and Jaw pushes the right side out with the jaw line.
        float w = face.Width, j = face.Jaw * 9, b = face.Beard;
        var c = C("beard");
        var shape = Shape($"{-101 * w},50! {-88 * w},80 {-66},88 {-46},78 {-16},88 {10},98 {40},84 {72 * w},50 {88 * w},0 {90 * w},-30! {108 * w},-20 {106 * w + j},50 {90 * w + j},{104 + b * .5f} {50 * w + j},{146 + b} {0},{172 + b} {-36},{172 + b} {-66 * w},{150 + b * .8f} {-88 * w},{112 + b * .3f}");
        g.Part(shape, c, 18, 78, lift: .25f, inside: () =>
        {
            Strokes("-70,100,1 -66,130,7 -44,160,1;-30,126,1 -26,146,7 -10,166,1;20,110,1 20,140,8 6,164,1;-88,86,1 -82,110,6 -70,130,1",
                Light(c, .9f), 3, .8f);
            Strokes("50,90,1 50,126,9 30,156,1;84,30,1 88,70,9 70,112,1;0,120,1 2,140,5 -8,160,1", Dark(c, .9f), 3, .7f);
        });
    }

    private void Moustache()
    {
        var c = C("beard");
        // Smile and Open lift the moustache, the tips most: they rise by 1.3 times up, the inner
        // ends by .2. With Smile 1, Open 0 and Moustache 1, up is 5 and the tip stands at 84 + 12
        // + 4 - 6.5 = 93.5.
        float m = face.Moustache, up = mood.Smile * 5 + mood.Open * 3, y = 84;
        foreach (int s in new[] { -1, 1 })
        {
            // The lambda replaces the third number by a depth that falls from 13 at the middle to
            // 0 at x 46, so the moustache bends around the face; at x 23 it is 6.5.
            var half = Shape($"{-3 * s},{y - 4 - up * .2f} {14 * s},{y - 3 - up * .3f} {30 * s},{y + 5 - up} {(36 + 5 * m) * s},{y + 12 + 4 * m - up * 1.3f}! {26 * s},{y + 12 + 2 * m - up * .8f} {12 * s},{y + 9 + 2 * m - up * .4f} {-2 * s},{y + 8}", (x, yy, _) => F(x, yy, 13 * (1 - Math.Abs(x) / 46)));
            // The shadow on the skin is the same half moved down by 4. It must come first, or it
            // would darken the hair instead.
            g.Brush(half.Moved(1, 4), Shade(C("skin"), .8f), 2, .2f);
            g.Part(half, s < 0 ? Light(c, .2f) : Dark(c, .12f), 5, 10 * s, shade: .5f);
        }
    }

    /// <summary>Painted after short hair; long hair simply leaves it out.</summary>
    private void Ear() => OnHead(() =>
    {
        // Each x is multiplied by Width, so the ear stays at the side of a broader or narrower
        // head.
        float w = face.Width;
        var skin = C("skin");
        var ear = Shape($"{96 * w},-14 {108 * w},-28 {126 * w},-26 {134 * w},-4 {126 * w},24 {114 * w},46 {100 * w},50 {94 * w},30");
        g.Part(ear, Shade(skin, Away ? .1f : .45f), 0, 80, streaks: 0, deep: Shade(skin, Away ? .3f : .7f), inside: () =>
            g.Brush(Shape($"{104 * w},-12 {118 * w},-16 {122 * w},0 {114 * w},16 {112 * w},32 {102 * w},30 {106 * w},8"),
                Shade(skin, Away ? .75f : 1.1f), 1.5f, .4f));
    });

    private void Nose(SKColor skin)
    {
        // Three numbers steer both versions below: n scales the nose sideways, l is the y its tip
        // hangs on (62 when NoseLength is 1), and h raises the third coordinate along the bridge
        // only, which gives the hook without moving the tip.
        float n = face.Nose, l = 62 * face.NoseLength, h = face.Hook * 6;
        if (Away)   // bridge and wing are lit; the shadow falls over the ridge onto the far cheek
        {
            g.Brush(Shape($"-8,-16,2 {-7 * n},10,{7 + h} {-7 * n},{l * .6f},{14 + h} {-13 * n},{l - 6},18 {-21 * n},{l + 2},8! {-26 * n},{l - 4},2 {-20 * n},{l * .5f},0 -16,8,0", F), Shade(skin, .72f), 1.6f, .3f, 80);
            g.Brush(Shape($"{4 * n},{l * .3f},{12 + h} {8 * n},{l * .6f},{15 + h} {10 * n},{l - 8},22 {2 * n},{l - 6},27 {0},{l * .5f},{19 + h}", F), Light(skin, .55f), 1.8f, .5f, 80);
            g.Brush(Tube($"{17 * n},{l - 14},.8 {23 * n},{l - 6},2.2 {19 * n},{l + 3},1", (x, y, _) => F(x, y, 6)), Shade(skin, .7f), 1,
                .3f);
        }
        else        // one designed plane: bridge, tip, wing and the underside
        {
            g.Brush(Shape($"9,-16,2 {6 * n},14,{9 + h} {5 * n},{l * .62f},{17 + h} {5 * n},{l - 10},27 {-2 * n},{l - 1},27 {-12 * n},{l + 1},18! {-4 * n},{l + 6},18 {8 * n},{l + 5},15 {20 * n},{l + 3},6 {24 * n},{l - 8},3 {18 * n},{l * .66f},3 {15 * n},16,0 17,-10,0", F), Shade(skin, .62f), 1.4f, .3f, 80);
            g.Brush(Shape($"{-3 * n},{l * .5f},18 {0},{l * .5f},18 {0},{l - 12},27 {-5 * n},{l - 10},27", F), Light(skin, .7f), 1.5f, .5f,
                80);
        }

        // The dark underside is common to both lightings and comes last, so it lies over the wing
        // and tip whichever branch painted them.
        g.Brush(Shape($"{-9 * n},{l + 2},18 {3 * n},{l + 1},19 {15 * n},{l - 1},12 {13 * n},{l + 5},12 {2 * n},{l + 7},16", F),
            Shade(skin, 1.05f), 1.2f, .3f, 10);
    }

    private void Mouth()
    {
        var skin = C("skin");
        // w is half the mouth's width. The corners sit at y - s + k on the left and y - s - k on
        // the right, so a smile lifts both, while Skew 1 lowers the left by 6 and raises the right
        // by 6.
        float w = 28 * face.Mouth * mood.Wide, s = mood.Smile * 10, o = mood.Open * 32, y = 100, k = mood.Skew * 6;
        var lip = C("lips");
        var inside = new SKColor(92, 30, 36);
        // The mouth opens mostly downward: with Open 1, o is 32, the upper edge rises by 7.04 and
        // the lower edge drops by 28.8.
        float up = 7 * face.Lips, low = 10 * face.Lips, top = -o * .22f, bottom = o * .9f;
        // the hollow below the lower lip seats the mouth in the face
        if (face.Beard == 0)
            g.Brush(Shape($"{-w * .62f},{y + bottom + low + 1},4! 0,{y + bottom + low + 4},6 {w * .62f},{y + bottom + low + 1},4! {w * .3f},{y + bottom + low + 10},4 {-w * .25f},{y + bottom + low + 10},4", F), Shade(skin, .5f), 1.6f, .35f, 5, .3f);
        // Both conditions are needed: a wide open mouth keeps its corners. The round form uses
        // neither Smile, Skew nor Teeth, so those have no effect here.
        if (mood.Open > .3f && mood.Wide < .8f)      // "oh": a small round mouth
        {
            float r = w * .92f, h = o * .8f;
            // Builds the point string of an upright ring around y + 4, reaching from y + 2 - ry to
            // y + 6 + ry. It is filled twice, lip first and then the smaller dark opening; the
            // radii r + 3 and r - 2 leave a rim 5 wide at the sides.
            string Ring(float rx, float ry, float z) =>
                $"0,{y + 2 - ry},{z} {rx * .72f},{y + 2 - ry * .68f},{z} {rx},{y + 4},{z - 2} {rx * .7f},{y + 6 + ry * .68f},{z} 0,{y + 6 + ry},{z} {-rx * .7f},{y + 6 + ry * .68f},{z} {-rx},{y + 4},{z - 2} {-rx * .72f},{y + 2 - ry * .68f},{z}";
            g.Fill(Shape(Ring(r + 3, h + up * .45f, 7), F), Dark(lip, .1f));
            g.Fill(Shape(Ring(r - 2, h - 1, 7), F), inside);
        }
        else
        {
            g.Fill(Shape($"{-w * .74f},{y - s * .6f + k * .6f + bottom * .55f},5 0,{y + bottom},9 {w * .74f},{y - s * .6f - k * .6f + bottom * .55f},5 {w * .6f},{y - s * .4f + bottom * .75f + low * .7f},5 0,{y + bottom + low},8 {-w * .6f},{y - s * .4f + bottom * .75f + low * .7f},5", F), Light(lip, .35f));
            g.Fill(Shape($"{-w},{y - s + k},2! {-w * .4f},{y - s * .4f + top - up * .7f},7 {-w * .16f},{y + top - up},9 0,{y + top - up * .72f},9 {w * .16f},{y + top - up},9 {w * .4f},{y - s * .4f + top - up * .7f},7 {w},{y - s - k},2! {w * .5f},{y - s * .25f + top + 1},7 0,{y + top + 2},9 {-w * .5f},{y - s * .25f + top + 1},7", F), Dark(lip, .35f));
            if (mood.Open > .05f)
            {
                // The corners repeat those of the upper lip exactly, so the opening ends where the
                // lips meet. Change both together.
                var hole = Shape($"{-w},{y - s + k},2! {-w * .45f},{y - s * .35f + top},7 0,{y + top + 1},9 {w * .45f},{y - s * .35f + top},7 {w},{y - s - k},2! {w * .84f},{y - s * .5f + bottom * .42f},4 {w * .46f},{y + bottom * .88f},7 0,{y + bottom},9 {-w * .46f},{y + bottom * .88f},7 {-w * .84f},{y - s * .5f + bottom * .42f},4", F);
                g.Fill(hole, inside);
                g.Inside(hole, () =>
                {
                    // The return leaves only this lambda: teeth fill the opening with one dark
                    // line across, tongue and upper row are skipped, and Mouth carries on after
                    // it.
                    if (mood.Smile < 0 && mood.Teeth)       // clenched
                    {
                        g.Canvas.DrawColor(new(246, 232, 212));
                        g.Fill(Tube($"{-w},{y - s - 1},.8 0,{y + (top + bottom) * .5f + 2},1.8 {w},{y - s - 1},.8", F), inside);
                        return;
                    }

                    g.Fill(Shape($"{-w * .5f},{y + bottom},7 0,{y + bottom * .62f},9 {w * .5f},{y + bottom},7 0,{y + bottom + 12},9", F),
                        new(196, 84, 80));
                    // Starts 20 above the corners and is wider than the mouth, so that no gap
                    // shows at the edges; Inside trims it to the opening.
                    if (mood.Teeth)
                        g.Fill(Shape($"{-w * 1.1f},{y - s - 20},2 0,{y + top - 14},9 {w * 1.1f},{y - s - 20},2 {w * .86f},{y - s * .7f + o * .10f},4 {w * .4f},{y + top + o * .26f},8 0,{y + top + o * .30f},9 {-w * .4f},{y + top + o * .26f},8 {-w * .86f},{y - s * .7f + o * .10f},4", F), new(250, 238, 220));
                });
            }
            else
                g.Fill(Tube($"{-w - 2},{y - s + k - 1},.6 {-w * .5f},{y - s * .25f + .5f},1.8 0,{y + 1},2.6 {w * .5f},{y - s * .25f + .5f},2.2 {w + 3},{y - s - k - 2},.8", (a, b, _) => F(a, b, 9 * (1 - Math.Abs(a) / 40))), Shade(Dark(lip, .7f), .6f));
            // The creases get alpha 110 on a young, soft face and up to 250 with Age or Jaw. Age 0
            // and Jaw 1 give 110 + 140 * .4 = 166.
            if (mood.Smile > .5f)
                foreach (int side in new[] { -1, 1 })
                    g.Brush(Tube($"{side * (w + 5)},{y - s - 9},.6 {side * (w + 10)},{y - s - 1},2 {side * (w + 7)},{y - s + 8},.6", F),
                        Shade(skin, .75f).WithAlpha((byte)(110 + 140 * Math.Clamp(face.Age + face.Jaw * .4f, 0, 1))), 1, .3f);
        }

        // Comes last so that the hair overlaps the upper lip.
        if (face.Moustache > 0)
            Moustache();
    }

    /// <summary>One eye in three sheets, so that pupils may wander and lids may close: the white, the pupil, the lids and lashes.</summary>
    private void Eye(int s, string layer)
    {
        var skin = C("skin");
        float cx = 45, cy = 13, w = 23f * face.Eye, t = face.EyeTilt * 4, lash = s < 0 ? face.Lash * .2f
            : face.Lash;    // the far lashes would leave the face
        SKPoint M(float x, float y, float z) => F((cx + x) * s, cy + y, z);     // x grows away from the nose on both sides
        var ink = new SKColor(44, 28, 36);
        // Any value but "open" closes the eye. White and pupil then paint nothing, and the whole
        // lid goes into the lashes layer, the one Home.cs takes as a replacement.
        if (mood.Lids != "open")
        {
            if (layer != "lashes")
                return;
            if (Piece != null)      // a lid of its own, to be laid over the open eye
                g.Brush(Shape($"{-w - 5},4 {-w * .5f},{-18 * face.Eye} {w * .3f},{-21 * face.Eye} {w + 6},-4 {w * .6f},{12 * face.Eye} {-w * .4f},{13 * face.Eye}", M), Shade(skin, s < 0 ? .16f : .1f), 2.5f, .2f, 10, .5f);
            // The lid line bends up for joy and sags otherwise: at its inner quarter y is 3 - 8.8
            // = -5.8 against 3 + 4.8 = 7.8.
            float d = mood.Lids == "joy" ? -11 : 6;
            g.Fill(Tube($"{-w},{4},1.2 {-w * .45f},{3 + d * .8f},3.4 {w * .3f},{3 + d * .9f},3.8 {w + 3},{1 - t},1.4", M), ink);
            if (lash > 0)
                g.Fill(Tube($"{w * .7f},{3 + d * .4f},2 {w + 8},{-2 - t},.5", M), ink);
            if (mood.Lids == "joy")
                g.Brush(Tube($"{-w * .6f},{12},1 0,{9},2.2 {w * .8f},{11},1", M), Shade(skin, .6f), 1.5f, .4f);
            return;
        }

        // With all factors at 1, h is 19, the upper lid stands 12.16 above the eye's middle and
        // the lower 7.98 below. Cheek 1 pushes the lower lid up to 3.19. Positive LidIn and LidOut
        // lower the inner and outer part of the upper lid.
        float h = 19f * face.Eye * mood.Eyes * face.Lids, up = h * .64f, low = h * .42f * (1 - mood.Cheek * .6f), a = mood.LidIn,
            b = mood.LidOut;
        // These hold x and y only, so the eye outline can use them as they are and the lash line
        // can append its own thickness. Sharing them keeps the lashes on the lid's edge.
        string inner = $"{-w * .45f},{-up * .85f + a}", middle = $"{w * .25f},{-up + a * .4f + b * .4f}",
            outer = $"{w * .78f},{-up * .45f - t * .7f + b}";
        var eye = Shape($"{-w},3! {inner} {middle} {outer} {w},{-t + b * .3f}! {w * .5f},{low} {-w * .3f},{low + 1}", M);
        if (layer == "eyes")
            g.Fill(eye, Mix(new(250, 240, 226), skin, Away && s < 0 ? .28f : .12f));
        if (layer == "pupils")
        {
            // As a separate piece the pupil stays whole, since it will move later and Home.Frame
            // cuts it at the white. Otherwise it is cut here.
            if (Piece != null)
                Pupil();
            else
                g.Inside(eye, Pupil);
        }

        void Pupil()
        {
            // M mirrors x by s, so LookX is multiplied by s once more to send both pupils the same
            // way: LookX 1 moves x from 44 to 50 on one side and from -44 to -38 on the other.
            var at = M(mood.LookX * 6 * s - 1, -2.5f + mood.LookY * 4, 0);
            float r = 15.2f * face.Eye, rx = s < 0 ? r * .86f : r, toLight = g.Side;
            g.Fill(Oval(at.X, at.Y, rx, r), Mix(ink, C("eyes"), .38f));
            g.Fill(Oval(at.X + toLight, at.Y + 3.8f, rx * .74f, r * .6f), Light(C("eyes"), .35f));
            g.Fill(Oval(at.X, at.Y, rx * .48f, r * .5f), ink);
            g.Fill(Oval(at.X - 4.6f * toLight, at.Y - 4.8f, 3.8f, 3.8f), new(255, 251, 240));
            g.Fill(Oval(at.X + 4.8f * toLight, at.Y + 5.4f, 1.8f, 1.8f), new(255, 246, 226, 190));
        }

        if (layer != "lashes")
            return;
        // The lid's shadow falls on white and pupil, so it is painted after them, and it belongs
        // to the lashes so that it vanishes with an exchanged lid.
        g.Inside(eye, () => g.Brush(Tube($"{-w},{1 + a},3 0,{-up + a * .6f},5 {w},{-t - 2 + b * .5f},3.4", M), new SKColor(70, 40, 60, 130),
            1.5f, .2f, 0, .5f));
        g.Fill(Tube($"{-w - 1},{4 + a * .3f},.8 {inner},2.7 {middle},{3f + lash * 1.3f} {outer},{2.8f + lash * 1.4f} {w + 2 + lash * 6},{-1 - t - lash * 4 + b * .4f},.7", M), ink);
        g.Brush(Tube($"{-w * .7f},{-up * .8f - 6 + a},.8 {w * .2f},{-up - 8 + (a + b) * .4f},1.9 {w + 1},{-up * .5f - 6 - t + b},.9", M),
            Shade(skin, .95f), .9f, .35f);
        g.Brush(Tube($"{-w * .4f},{low + 2.5f},.6 {w * .3f},{low + 2.2f},1.5 {w},{2 - t},.8", M), Shade(skin, .9f), .8f, .35f);
        // Age counts half as much as Bags: Age .6 alone gives alpha 60.
        if (mood.Bags + face.Age > 0)
            g.Brush(Shape($"{-w * .7f},{low + 5} {w * .2f},{low + 7} {w * .8f},{low + 3} {w * .4f},{low + 13} {-w * .4f},{low + 12}", M),
                Shade(Mix(skin, new(120, 90, 140), .25f), .55f).WithAlpha((byte)(200 * Math.Min(1, mood.Bags + face.Age * .5f))), 2, .5f);
    }

    private void Brow(int s)
    {
        // Positive BrowIn, BrowMid and BrowOut raise the inner end, middle and outer end, as they
        // are subtracted from y. A lift of 3 puts the inner end at -25 - 1 - 3 = -29.
        float b = face.Brow, a = face.BrowArch * 5, y = -25, lift = mood.BrowIn + face.BrowTilt * 4;
        g.Brush(Tube($"{-25},{y - 1 - lift},{4.8f * b} {-4},{y - 6 - a * .6f - mood.BrowMid - lift * .4f},{5.6f * b} {14},{y - 8 - a - mood.BrowMid - mood.BrowOut * .5f},{4.4f * b} {32},{y + 2 - mood.BrowOut},{1.3f * b}", (x, yy, _) => F((45 + x) * s, yy, 4)), Dark(C("brows"), .2f), 1.3f, .5f, s * 12);
    }
}
