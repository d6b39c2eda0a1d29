/*
 * Paints the neck, face and ear from hand-set outlines, which the traits of the face widen,
 * stretch or push. Features of the face pass through one of two mappings: OnFace bends a frontal
 * drawing round a turned head, while OnSkull only scales points that are already drawn turned.
 * PaintHead lays the face down from skin to moustache, later layers covering earlier ones; neck
 * and ear are painted as parts of their own. Everything but the neck needs the canvas in the axes
 * of the head, which OnHead sets.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Curves;
using static Solvira.Studio.Painting.MeasuredPoint;

namespace Solvira.Studio.People;

// The face without its eyes, in the axes of the head.
internal sealed partial class Figure
{
    /// <summary>A point of a face seen from the front, mirrored and laid on a head that is turned by 25 degrees.</summary>
    private SKPoint OnFace(float x, float y, float depth = 0)
    {
        // Width and length come first, so that the curve below is measured on the scaled face.
        x *= _face.Width;
        y = Lengthened(y);
        // The height of a half circle of radius 118 above x. The floor of .02 keeps the root real
        // beyond the rim: from about x 117 outward the depth stays near 13 instead of becoming
        // NaN.
        float round = MathF.Sqrt(MathF.Max(.02f, 1 - x * x / (118 * 118f)));
        // The head is deepest at y 20 and loses a tenth of its depth 150 units above or below. A
        // depth that is passed in comes on top, as for the tip of the nose.
        depth += 95 * round * (1 - .10f * (y - 20) * (y - 20) / 22500f);
        // .906 and .423 are the cosine and sine of 25 degrees. With width and length 1, the point
        // 0,20 has depth 95 and lands at x -40. A nod moves points in proportion to their depth,
        // so the middle of the face travels far and the rim little.
        return new(x * .906f - depth * .423f, y + _mood.Nod * depth / 95);
    }

    /// <summary>A point of the head with this face's width and length.</summary>
    private SKPoint OnSkull(float x, float y, float _ = 0) => new(x * _face.Width, Lengthened(y));

    /// <summary>Everything below the eyes stretches.</summary>
    private float Lengthened(float y) => y > 14 ? 14 + (y - 14) * _face.Length : y;

    /// <summary>
    /// The points go down the far side, round the chin and up the near side. They are drawn as
    /// already turned, hence OnSkull; OnFace would turn them a second time.
    /// </summary>
    private SKPath FaceOutline()
    {
        // Jaw and cheek become units here, whereas the chin is added as it is: a chin of 5 lowers
        // the lowest points by 5 before the face is lengthened.
        float jaw = _face.Jaw * 9, chin = _face.Chin, cheek = _face.Cheek * 7;
        return Shape(
        [
            (-66, -122), (-102, -72), (-105, -30), (-98 - cheek * .3f, 4), (-103 - cheek, 36), (-94 - jaw * .2f - cheek * .4f, 74),
            (-78 - jaw * .4f, 112 + chin * .4f), (-57 - jaw * .8f, 147 + chin), (-34 - jaw * .4f, 162 + chin), (jaw, 161 + chin),
            (44 + jaw, 136 + chin * .6f), (83 + jaw, 96 + jaw * .6f), (101, 48), (108, 0), (114, -60), (70, -138), (0, -150),
        ], OnSkull);
    }

    /// <summary>The shadow of hair ends at the edge of the face.</summary>
    private void ShadeFace(SKPath hair)
    {
        using SKPath face = FaceOutline(), shadow = hair.Moved(4 * _gouache.Side, 11);
        // The sketch painter calls this for drawings whose head trait is "hair", with the canvas
        // already in the axes of the head.
        _gouache.Inside(face, () => _gouache.Brush(shadow, Color("skin").SkinShadowed(.62f), new(4, .4f, 10, .3f)));
    }

    /// <summary>Rises from the collar to under the skull, which lies behind the turned face; the jaw throws its shadow on it.</summary>
    private void PaintNeck()
    {
        // The neck belongs to the body, so it is painted in the axes of the picture and has to
        // mirror itself.
        SKColor skin = Color("skin");
        SKPath neck = Shape("458,420 560,380 572,430 568,520 584,580 604,640 600,700 520,760 440,700 436,600 456,540", Turned);
        // Both shadows are written for a head that looks left, as Turned mirrors them afterwards.
        // They differ because mirroring alone would carry the shadow to the wrong side of the
        // light.
        string shadow = Away
            ? "420,400! 446,516! 496,566 560,560 620,520! 640,330"
            : "420,400! 446,520! 500,560 548,574! 564,640 600,760! 720,600 640,330";
        _gouache.Form(neck, skin, new(0, 80) { Streaks = .08f, Deep = skin.SkinShadowed(.2f) },
            () => _gouache.Brush(Shape(shadow, Turned), skin.SkinShadowed(), new(2, .3f, 82)));

        // Mirrors about the middle before the build is applied: x 460 stays 460 for a head looking
        // left and becomes 560 for one looking right. FromBody then adds width, sway and shrug,
        // which keeps the neck joined to the shoulders.
        SKPoint Turned(float x, float y, float _) => FromBody(Middle + _way * (x - Middle), y);
    }

    /// <summary>
    /// Must run through OnHead. The order matters: the beard covers the lines and freckles, the
    /// nose lies over the beard, and the moustache lies over nose and lips.
    /// </summary>
    private void PaintHead()
    {
        // Announced before the first stroke, so that a listener can change sheets in time.
        Piece?.Invoke("head");
        SKColor skin = Color("skin");
        _gouache.Form(FaceOutline(), skin, new(0, 75) { Streaks = .08f, Deep = skin.SkinShadowed(.12f) }, () =>
        {
            // These layers are painted from the callback of Form, as part of the face. Several of
            // their shapes run far past the outline, to x 160 where it ends at 114.
            if (Away)
                PaintPlanesAway(skin);
            else
                PaintPlanes(skin);
            PaintSockets(skin);
            PaintCheeks(skin);
            PaintStubble(skin);
        });
        PaintLines(skin);
        PaintFreckles(skin);
        PaintBeard();
        PaintNose(skin);
        // From here on the strokes belong to the mouth, so the moustache goes with it and not with
        // the head.
        Piece?.Invoke("mouth");
        PaintMouth(skin);
        PaintMoustache(skin);
    }

    /// <summary>Toward the light: the side plane of the head, cut by the cheekbone, and what catches the light.</summary>
    private void PaintPlanes(SKColor skin)
    {
        float cheek = _face.Cheek * 7;
        // The sum is tested, so a little of either stubble or age is enough for the rougher edge.
        float dry = _face.Stubble + _face.Age > 0 ? .34f : .12f; // A smooth cheek turns smoothly.
        // The cheek pushes the edge out at the cheekbone and in below it. From y 22 to y 82 the
        // edge steps back by 28 units at cheek 0 and by 42 at cheek 1.
        SKPath side = Shape(
        [
            (48, -130), (50, -60), (57, -14), (66 + cheek, 22), (58 + cheek, 52), (38 - cheek, 82), (30 - cheek, 108), (16, 136), (-14, 172),
            (60, 200), (160, 120), (160, -100),
        ], OnSkull);
        _gouache.Brush(side, skin.SkinShadowed(.56f), new(6, dry, 80, .3f));
        // A darker, half transparent coat toward the back of the head deepens the side plane, so
        // it has to follow it.
        _gouache.Brush(Shape("92,-60 88,20 78,70 50,116 10,156 60,200 170,120 170,-80", OnSkull), skin.SkinShadowed(.95f).WithAlpha(150), new(9, dry, 80, .6f));
        _gouache.Brush(Shape("-58,-96 -20,-98 6,-84 0,-58 -30,-46 -62,-52", OnFace), skin.Lit(.42f), new(7, .6f, 60, .4f));
        _gouache.Brush(Shape("24,32 44,26 64,26 58,40 42,52 28,46", OnFace), skin.Lit(.5f), new(3, .5f, 20, .3f));
        _gouache.Brush(Shape("-26,136 -4,134 10,142 0,152 -22,150", OnFace), skin.Lit(.4f), new(4, .5f, 20, .4f));
    }

    /// <summary>Away from the light: the front turns into half shadow, the near cheek and jaw catch the light.</summary>
    private void PaintPlanesAway(SKColor skin)
    {
        float cheek = _face.Cheek * 7;
        // Two shadows, the second darker and closer to the far edge, step the face away from the
        // light. The lit planes come after them, and the shadow under the jaw comes last.
        _gouache.Brush(Shape("-140,-150 -12,-150 -10,-60 -22,-8 -30,26 -46,60 -40,90 -34,120 -20,170 -140,180", OnSkull), skin.SkinShadowed(.32f),
            new(10, .3f, 100, .6f));
        _gouache.Brush(Shape("-140,-60 -74,-50 -76,0 -88,40 -74,84 -58,120 -40,190 -160,180", OnSkull), skin.SkinShadowed(.58f), new(9, .3f, 100, .6f));
        SKPath cheekbone = Shape([(34, -40), (72, -30), (84 + cheek, 16), (72 + cheek, 44), (44, 40), (26, 24), (30, -6)], OnSkull);
        _gouache.Brush(cheekbone, skin.Lit(.4f), new(9, .3f, 60, .7f));
        _gouache.Brush(Shape("40,70 78,56 80,88 48,122 22,128 26,96", OnSkull), skin.Lit(.22f), new(9, .3f, 60, .7f));
        _gouache.Brush(Shape("-70,176 -34,150 4,150 48,126 100,80 130,140 40,210", OnSkull), skin.SkinShadowed(.6f), new(4, .5f, 160, .3f));
    }

    /// <summary>The wedges between brow and eye, open toward the light.</summary>
    private void PaintSockets(SKColor skin)
    {
        _gouache.Brush(Shape("10,-16 26,-22 52,-17 66,-8 48,-8 30,0 22,12 14,10", OnFace), skin.SkinShadowed(.5f), new(2.5f, .35f, 10, .3f));
        // Only the far socket changes with the light: it is the paler of the two toward the light
        // and slightly the darker one away from it.
        _gouache.Brush(Shape("-18,-16 -34,-19 -62,-10 -44,-9 -26,2 -20,10", OnFace), skin.SkinShadowed(Away ? .55f : .34f), new(2.5f, .35f, 10, .3f));
    }

    private void PaintCheeks(SKColor skin)
    {
        // Face and mood add up, and a negative sum counts as none. Warmth 1 gives alpha 120 and
        // the limit of 1.8 gives 216, so the value fits a byte.
        float warmth = Math.Clamp(_face.Blush + _mood.Blush, 0, 1.8f);
        SKColor blush = Colors.Between(skin, new(214, 84, 70), .55f).WithAlpha((byte)Math.Min(235, 120 * warmth));
        // The sign mirrors one drawing to both cheeks, and OnFace then makes the far one narrower.
        foreach (int side in new[] { -1, 1 })
        {
            SKPath cheek = Shape([(30 * side, 42), (52 * side, 34), (74 * side, 42), (70 * side, 62), (48 * side, 68), (32 * side, 58)], OnFace);
            _gouache.Brush(cheek, blush, new(10, .45f, 25, .8f));
        }
    }

    private void PaintStubble(SKColor skin)
    {
        if (_face.Stubble <= 0)
            return;
        // Stubble sets the opacity, not the area: .5 gives alpha 65. The product has to fit a
        // byte, so stubble must stay below 1.97.
        SKColor shade = Colors.Between(skin.SkinShadowed(.45f), new(70, 74, 96), .35f).WithAlpha((byte)(130 * _face.Stubble));
        _gouache.Brush(Shape("-100,70 -70,84 -46,84 -24,78 0,82 24,78 46,84 70,76 100,40 100,180 0,190 -100,180", OnFace), shade, new(10, .15f, 85, 1));
    }

    /// <summary>The marks of a life: laughter lines, brow lines, the fold beside the mouth, a leaner cheek.</summary>
    private void PaintLines(SKColor skin)
    {
        if (_face.Age <= 0)
            return;
        // The lines fade in with age, .5 giving alpha 127, and are at full strength from 1 on.
        SKColor line = skin.SkinShadowed(.75f).WithAlpha((byte)(255 * Math.Min(1, _face.Age)));
        _gouache.Strokes("26,64,.8 38,80,2.4 38,102,.8;-25,64,.8 -36,80,1.8 -37,100,.8;72,10,.6 84,4,1.5 92,4,.5;72,17,.6 84,18,1.5 92,22,.5;"
            + "70,23,.6 80,29,1.3 86,36,.5;-40,-62,.6 -8,-66,1.5 30,-62,.6;-34,-76,.6 -4,-80,1.4 36,-75,.6;-5,-26,.6 -6,-16,1.6 -4,-8,.6",
            line, new(1, .3f, 0, .15f), OnFace);
        // Unlike the lines, the hollow of the cheek does not fade: any age above 0 shows it whole.
        _gouache.Brush(Shape("60,54 72,58 66,84 52,108 48,92 52,72", OnFace), skin.SkinShadowed(.5f), new(4, .5f, 70, .3f));
    }

    private void PaintFreckles(SKColor skin)
    {
        if (_face.Freckles <= 0)
            return;
        SKColor color = skin.SkinShadowed(.75f).WithAlpha((byte)(210 * _face.Freckles));
        foreach (MeasuredPoint freckle in Read("-62,40,2 -52,48,2.4 -40,42,1.8 -34,52,2.2 -22,46,1.8 -10,40,1.8 14,44,2 26,40,2.2 36,50,2.6 46,42,2 54,52,2.2 62,44,2.4 44,60,1.8 66,58,1.8 -56,58,1.8 30,60,1.6"))
        {
            // Freckles near the middle sit on the nose and are raised by 12, which moves them
            // about 5 units toward the far side. Only the centre is mapped; the oval keeps its
            // size.
            SKPoint place = OnFace(freckle.X, freckle.Y, Math.Abs(freckle.X) < 16 ? 12 : 0);
            _gouache.Fill(Oval(place.X, place.Y, freckle.Radius * .9f, freckle.Radius * .8f), color);
        }
    }

    /// <summary>Bridge, tip, wing and underside as one designed plane.</summary>
    private void PaintNose(SKColor skin)
    {
        // The length counts from y 0 between the eyes, so 1 ends the nose near y 62. The hook is
        // added as depth to the bridge alone, which bends the profile and leaves the tip in place.
        float wide = _face.Nose, end = 62 * _face.NoseLength, hook = _face.Hook * 6;
        if (Away)
        {
            // Bridge and wing are lit; the shadow falls over the ridge onto the far cheek.
            SKPath shadow = Shape(
            [
                (-8, -16, 2), (-7 * wide, 10, 7 + hook), (-7 * wide, end * .6f, 14 + hook), (-13 * wide, end - 6, 18), Corner(-21 * wide, end + 2, 8),
                (-26 * wide, end - 4, 2), (-20 * wide, end * .5f, 0), (-16, 8, 0),
            ], OnFace);
            _gouache.Brush(shadow, skin.SkinShadowed(.72f), new(1.6f, .3f, 80));
            SKPath ridge = Shape([(4 * wide, end * .3f, 12 + hook), (8 * wide, end * .6f, 15 + hook), (10 * wide, end - 8, 22), (2 * wide, end - 6, 27),
                (0, end * .5f, 19 + hook)], OnFace);
            _gouache.Brush(ridge, skin.Lit(.55f), new(1.8f, .5f, 80));
            // The third number of a tube point is its thickness, so the lambda drops it and gives
            // a fixed depth of 6.
            SKPath wing = Tube([(17 * wide, end - 14, .8f), (23 * wide, end - 6, 2.2f), (19 * wide, end + 3, 1)], (x, y, _) => OnFace(x, y, 6));
            _gouache.Brush(wing, skin.SkinShadowed(.7f), new(1, .3f));
        }
        else
        {
            // The third number is depth here. At the tip 27 shifts a point some 11 units further
            // toward the far side, which makes the nose stand out from the face.
            SKPath plane = Shape(
            [
                (9, -16, 2), (6 * wide, 14, 9 + hook), (5 * wide, end * .62f, 17 + hook), (5 * wide, end - 10, 27), (-2 * wide, end - 1, 27),
                Corner(-12 * wide, end + 1, 18), (-4 * wide, end + 6, 18), (8 * wide, end + 5, 15), (20 * wide, end + 3, 6), (24 * wide, end - 8, 3),
                (18 * wide, end * .66f, 3), (15 * wide, 16, 0), (17, -10, 0),
            ], OnFace);
            _gouache.Brush(plane, skin.SkinShadowed(.62f), new(1.4f, .3f, 80));
            SKPath tip = Shape([(-3 * wide, end * .5f, 18), (0, end * .5f, 18), (0, end - 12, 27), (-5 * wide, end - 10, 27)], OnFace);
            _gouache.Brush(tip, skin.Lit(.7f), new(1.5f, .5f, 80));
        }

        // Shared by both lightings and painted last, so that it closes the lower edge of either
        // plane.
        SKPath underside = Shape([(-9 * wide, end + 2, 18), (3 * wide, end + 1, 19), (15 * wide, end - 1, 12), (13 * wide, end + 5, 12),
            (2 * wide, end + 7, 16)], OnFace);
        _gouache.Brush(underside, skin.SkinShadowed(1.05f), new(1.2f, .3f, 10));
    }

    private void PaintEar()
    {
        // The ear goes through neither mapping, so the width is applied by hand and the length of
        // the face leaves it alone.
        float wide = _face.Width;
        SKColor skin = Color("skin");
        SKPath ear = Shape([(96 * wide, -14), (108 * wide, -28), (126 * wide, -26), (134 * wide, -4), (126 * wide, 24), (114 * wide, 46), (100 * wide, 50),
            (94 * wide, 30)]);
        SKPath hollow = Shape([(104 * wide, -12), (118 * wide, -16), (122 * wide, 0), (114 * wide, 16), (112 * wide, 32), (102 * wide, 30), (106 * wide, 8)]);
        _gouache.Form(ear, skin.SkinShadowed(Away ? .1f : .45f), new(0, 80) { Streaks = 0, Deep = skin.SkinShadowed(Away ? .3f : .7f) },
            () => _gouache.Brush(hollow, skin.SkinShadowed(Away ? .75f : 1.1f), new(1.5f, .4f)));
    }
}
