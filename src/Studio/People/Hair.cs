/*
 * Paints hair styles, caps, hats, glasses and headphones from fixed outlines that Geo turns into
 * paths, drawn inside OnHead. Later paint covers earlier paint, so the order of calls within a
 * method is its depth order, back to front. Mass and Hat lay a shadow first and then hand the body
 * to Part, which clips the strokes of the "inside" callback to the outline. Strokes mostly come as
 * a broad light pass followed by a narrower dark one. The braid and the headphones are split over
 * two methods each, so that one piece can be painted earlier than the rest.
 */
using static Solvira.Studio.People.Geo;

namespace Solvira.Studio.People;

// Hair and everything worn on the head, in head axes.
internal sealed partial class Figure
{
    /// <summary>A mass of hair or a cap: first its shadow on the face, then the part itself.</summary>
    private void Mass(SKPath path, SKColor color, float volume, float angle, Action? inside = null, float shade = .55f, float lift = .2f)
    {
        // The shadow is the same outline shifted 4 sideways and 11 down, clipped to the face so
        // that it can't spill beyond it. Part then covers most of it and leaves a strip below the
        // hairline. Side flips the shift on a mirrored canvas, which keeps the shadow falling the
        // same way in the picture.
        g.Inside(FaceShape(), () => { using var p = path.Moved(4 * g.Side, 11); g.Brush(p, Shade(C("skin"), .62f), 4, .4f, 10, .3f); });
        g.Part(path, color, volume, angle, inside, shade, lift);
    }

    /// <summary>A cap or hat: its shadow falls on hair and skin alike.</summary>
    private void Hat(SKPath path, SKColor color, float volume, float angle, Action? inside = null, float lift = .2f)
    {
        // The 4 goes in without Side because Cast multiplies by it itself. Cast has to run before
        // Part, or the shadow would land on the hat instead of on what lies beneath it.
        g.Cast(path, 4, 11, new(62, 26, 40, 130), 4);
        g.Part(path, color, volume, angle, inside, lift: lift);
    }

    private void HairTousled() => OnHead(() =>
    {
        var hair = C("hair");
        Mass(Shape("-99,-30! -118,-66 -128,-104 -124,-138! -112,-146 -104,-172! -92,-180 -64,-212! -50,-202 -18,-214 26,-232! 30,-214 70,-210 98,-196! 104,-178 128,-150 146,-104 150,-44 140,10 118,62! 104,40 100,0 96,-8 88,40! 80,8 76,-38 62,-72 24,-86 -14,-72 -50,-22! -50,-52 -62,-62 -84,-30! -88,-52"), hair, 26, 150, lift: .2f, inside: () =>
        {
            // Each group is one lock: thin at both ends and up to 15 in radius in the middle, so
            // the swept line tapers like a brush mark. Mixing 30% of a cool grey-blue into the
            // hair before lightening keeps the shine from being just a paler hair colour.
            Strokes("60,-78,2 20,-112,15 -40,-108,10 -84,-60,1;30,-150,2 -30,-158,14 -84,-128,8 -112,-88,1;70,-176,1 20,-190,8 -40,-184,2;96,-100,1 70,-136,9 30,-146,1", Light(Mix(hair, new(126, 130, 170), .3f), .5f), 4, .9f);
            // Painted after the lights and with smaller radii, so these lines part the broad
            // bright locks instead of hiding them.
            Strokes("62,-92,2 10,-128,5 -50,-122,4 -100,-66,1;80,-50,1 92,-90,8 70,-130,1;112,-40,1 124,-90,9 100,-140,1;50,-164,1 -10,-176,5 -70,-152,1", Dark(hair, .9f), 2.5f, .6f);
        });
    });

    /// <summary>A cloud of curls: round locks melt into one silhouette, then each gets a turn of the brush.</summary>
    private void HairCurls() => OnHead(() =>
    {
        var hair = C("hair");
        // Each entry is the centre and radius of one round lock; Parse serves here as a plain list
        // reader.
        var locks = Parse("132,66,24 152,34,28 164,-8,32 166,-56,34 154,-104,38 124,-150,42 78,-186,44 22,-204,44 -34,-198,42 -82,-174,38 -116,-136,34 -130,-94,28 -114,-62,20 -84,-70,22 -50,-78,24 -18,-92,24 18,-96,26 52,-84,26 78,-54,24 96,-20,22 106,20,20 112,56,18 110,-80,40 60,-130,44 -10,-140,44 -66,-120,40 130,-10,30");
        // The first shape fills the middle, so gaps between the ovals don't become holes. Every
        // oval is slightly flattened and turned 40 degrees further than the one before, which
        // keeps the bumps from looking alike.
        var mass = Join([Shape("-112,-70 -110,-140 -20,-190 70,-186 130,-130 156,-50 140,50 104,40 92,-30 60,-86 0,-100 -70,-70"),
            .. locks.Select((p, i) => Oval(p.X, p.Y, p.R, p.R * .92f, i * 40))]);
        Mass(mass, hair, 40, 130, shade: .7f, lift: .5f, inside: () =>
        {
            // commas of the brush, laid on a sunflower spiral, light where the head turns to the light
            for (int i = 6; i < 92; i++)
            {
                // A turn of 2.39996 radians, about 137.5 degrees, with a distance growing as the
                // square root of i, spreads the marks evenly over an ellipse around 10,-80. For i
                // = 23, d is .5, so the mark sits on an ellipse of 83 by 80. Its size r cycles
                // through five values from 17 to 27.4, and t turns each comma differently.
                float a = i * 2.39996f + .9f, d = MathF.Sqrt(i / 92f), x = 10 + d * 166 * MathF.Cos(a), y = -80 + d * 160 * MathF.Sin(a),
                    r = 17 + i * 7 % 5 * 2.6f, t = i * 1.9f;
                // Gives one "x,y,radius" point, at angle t + turn and k times r from the centre of
                // the comma. As k falls from 1 to .55 below, the stroke curls inward.
                string At(float turn, float k, float w) => $"{x + MathF.Cos(t + turn) * r * k},{y + MathF.Sin(t + turn) * r * k},{w}";
                // True toward the upper left. The limit cycles through -90, -60 and -30, which
                // frays the border between light and dark: a mark at 10,-80 scores -73 and is lit
                // only under the last two.
                bool lit = x * .7f + y < -90 + i % 3 * 30;
                // Three of every five marks are dark. The other two are light, strongly so only
                // where lit is true.
                Strokes($"{At(0, 1, .8f)} {At(.8f, .96f, 5)} {At(1.7f, .92f, 5.6f)} {At(2.7f, .8f, 3)} {At(3.8f, .55f, .8f)}", i % 5 < 3
                    ? Dark(hair, .7f) : Light(hair, lit ? 1.1f : .3f), 1.8f, .5f);
            }
        });
    });

    private void HairBob() => OnHead(() =>
    {
        var hair = C("hair");
        // The outline climbs the outer left side, passes over the crown and down the right, then
        // returns along the inner edge. That return leaves the face open and draws the nearly
        // straight fringe between 70,-60 and -94,-46.
        Mass(Shape("-104,112! -126,70 -136,0 -132,-70 -112,-134 -60,-180 10,-196 80,-184 132,-140 158,-70 164,10 158,80 150,128! 110,136 60,130 36,118! 62,84 76,40 78,-14 70,-60! 20,-55 -40,-50 -94,-46! -94,10 -96,50 -92,104!"), hair, 26, 95, lift: .2f, inside: () =>
        {
            var shine = Light(Mix(hair, new(110, 120, 170), .35f), .6f);
            Strokes("-72,-74,1 -76,-120,12 -44,-158,2;-32,-72,1 -34,-122,13 -4,-162,2;8,-74,1 12,-122,11 36,-158,2;48,-78,1 54,-118,9 70,-148,1;110,60,2 122,0,12 112,-70,2", shine, 3, .8f);
            Strokes("-52,-40,1 -54,-80,5 -40,-120,1;-8,-44,1 -8,-90,6 10,-130,1;32,-46,1 36,-90,6 56,-130,1;84,100,1 98,40,8 92,-50,1;130,110,1 144,40,9 134,-50,1", Dark(hair, 1), 2.5f, .6f);
        });
    });

    /// <summary>Combed back and tied low.</summary>
    private void HairTied() => OnHead(() =>
    {
        var hair = C("hair");
        // The tail and its tie come first, because the main mass has to overlap the place where
        // they are fastened.
        g.Part(Shape("122,34! 150,40 172,76 176,130 160,176! 150,140 132,110 112,70"), Dark(hair, .3f), 12, 70);
        g.Fill(Oval(126, 44, 11, 15, 30), C("tie"));
        // Piece is optional. When set, it is called after the tail and tie and before the mass, so
        // moving this line changes what has been painted by then.
        Piece?.Invoke("hair");
        Mass(Shape("-94,-62! -112,-96 -108,-142 -78,-184 -24,-208 40,-208 100,-184 140,-138 154,-80 148,-16 136,52! 114,50 100,10 92,48! 80,14 76,-24 80,-56 66,-88 46,-106! 14,-96 -20,-104 -60,-90"), hair, 26, 170, lift: .5f, inside: () =>
        {
            Strokes("-84,-84,1 -84,-130,12 -30,-174,9 60,-176,1;-40,-100,1 -30,-144,12 40,-160,8 116,-110,1;10,-100,1 40,-132,10 104,-92,6 128,-20,1;76,-60,1 104,-50,8 122,10,1", Light(hair, 1), 3, .8f);
            Strokes("-66,-92,1 -58,-134,6 0,-166,5 90,-156,1;-14,-104,1 10,-136,6 70,-140,5 126,-60,1;40,-106,1 76,-112,6 112,-50,4 128,20,1;-70,-170,1 -10,-192,6 70,-190,1;80,-34,1 100,-10,5 112,34,1", Dark(hair, .95f), 2, .6f);
        });
    });

    /// <summary>Parted hair and one thick braid over the shoulder.</summary>
    private void HairBraid() => OnHead(() =>
    {
        var hair = C("hair");
        Mass(Shape("-98,-20! -120,-60 -122,-120 -92,-176 -30,-206 4,-200! 54,-208 118,-172 148,-108 152,-30 144,40 134,96! 112,84 100,60 88,40 80,0 74,-40 50,-84 10,-118! -30,-104 -70,-76 -92,-44"), hair, 22, 130, lift: .3f, inside: () =>
        {
            Strokes("0,-124,1 -50,-126,10 -96,-70,1;24,-120,1 70,-120,11 108,-50,1;10,-150,1 -40,-160,8 -90,-130,1;40,-156,1 90,-134,9 126,-70,1", Light(hair, .95f), 3, .8f);
            Strokes("8,-122,1 8,-150,4 16,-186,2;12,-118,1 60,-104,6 96,-20,1;30,-140,1 96,-110,6 120,-20,1;92,0,1 112,20,7 124,70,1",
                Dark(hair, .95f), 2, .6f);
        });

        // Painted over the mass and already inside OnHead. When Away is set, FarBraid paints the
        // braid instead, so the two conditions must stay opposites or it appears twice or not at
        // all.
        if (!Away)
            Braid();
    });

    /// <summary>Hangs over her left shoulder whichever way she looks: seen past the face it is painted before the head.</summary>
    private void FarBraid()
    {
        // Braid doesn't call OnHead itself, so this caller has to wrap it.
        if (Away)
            OnHead(Braid);
    }

    private void Braid()
    {
        Piece?.Invoke("braid");
        // leaning links, left and right in turn, each over the one before
        var hair = C("hair");
        // Every part of the braid goes through this map, so links, core, tuft and tie shift
        // together. The third parameter is there only to fit the map's signature.
        SKPoint T(float x, float y, float _ = 0) => new(x * way + (Away ? 22 : 0), y);
        // The loose tuft comes first; the tie painted at the end covers its upper edge.
        g.Part(Shape("88,396! 112,396 110,440 92,484! 80,440", T), hair, 6, 85);
        // A dark core behind the links, so that gaps between them read as shadow and not as
        // background.
        g.Fill(Tube("124,80,20 136,160,22 130,260,20 100,390,12", T), Dark(hair, 1));
        for (int i = 0; i < 12; i++)
        {
            // From the first link to the twelfth, y runs from 84 to 353.5, r shrinks from 31 to
            // about 18, and x drifts from 126 to about 95, where the tie waits. A link is about
            // 1.57 r tall, still 29 at the end, so it always overlaps the step of 24.5.
            float y = 84 + i * 24.5f, x = 126 + 12 * MathF.Sin(i * .3f) - i * i * .24f, r = 31 - i * 1.15f;
            // -1 for even links and 1 for odd ones; it mirrors the outline below around x, and the
            // -1 side is painted a little lighter.
            int s = i % 2 * 2 - 1;
            g.Part(Shape($"{x + s * r * .9f},{y - r * .55f} {x + s * r * 1.02f},{y + r * .1f} {x + s * r * .35f},{y + r * .85f} {x - s * r * .62f},{y + r * 1.02f}! {x - s * r * .5f},{y + r * .3f} {x + s * r * .1f},{y - r * .45f}", T), s < 0 ? Light(hair, .2f) : hair, 7, 60, lift: .9f);
        }

        // Last, to hide both the end of the core and the root of the tuft.
        g.Part(Shape("82,388 100,382 116,388 114,410 98,414 82,408", T), C("tie"), 6, 0);
    }

    /// <summary>Shaved sides, a long bleached top swept over the brow.</summary>
    private void HairUndercut() => OnHead(() =>
    {
        var hair = C("hair");
        // The unbleached colour, taken from the brows, for the shaved side and for the shade at
        // the parting.
        var roots = C("brows");
        if (Away)       // from the other side one sees the long half
        {
            Mass(Shape("-72,-98! -98,-134 -88,-182! -104,-190 -68,-214! -80,-232 -20,-244 50,-242 112,-218 152,-174 172,-118! 190,-108 184,-52! 200,-34 182,14! 178,50 154,88! 148,52 130,110! 122,66 102,98! 100,52 84,66! 84,30 62,26! 62,-4 36,-16! 28,-42 -4,-54! -10,-76 -44,-84"), hair, 24, 150, lift: .7f, inside: () =>
            {
                Strokes("-60,-104,1 0,-116,9 56,-66,7 74,20,1;-70,-140,1 20,-164,12 96,-90,8 112,60,1;-60,-196,1 50,-206,10 136,-130,8 150,50,1;30,-234,1 110,-200,8 160,-130,6 180,-10,1", Light(hair, .9f), 2.5f, .8f);
                Strokes("-66,-94,1 -10,-96,4 36,-54,4 56,14,1;-74,-118,1 14,-140,5 80,-70,5 92,50,1;-76,-166,1 30,-186,5.5 118,-104,5 130,70,1;-40,-214,1 70,-222,5 150,-140,4 168,20,1", Dark(hair, .68f), 1.6f, .5f);
            });

            // one lock that never stays where it should
            g.Part(Tube("-40,-92,4 4,-84,9 26,-56,7 34,-14,.6"), hair, 5, 120, lift: .8f);
            // This view is complete; the shaved side below must not be painted over the long half.
            return;
        }

        // The shaved side is the root colour mixed 35% toward skin. It is painted before the long
        // top, which then overlaps its upper edge.
        g.Part(Shape("60,-90 40,-150 110,-150 138,-100 142,-40 134,20 120,56! 104,40 98,-4 90,30! 80,6 74,-40"),
            Mix(roots, C("skin"), .35f), 16, 80, lift: .1f);
        Mass(Shape("-98,34! -112,8 -118,-22! -128,-2 -138,22! -144,-14 -142,-48! -152,-34 -168,-20! -172,-70 -156,-126 -122,-174 -74,-206! -84,-222 -104,-230! -60,-238 -10,-240 50,-234 104,-208 134,-160 130,-110! 98,-114 74,-98 62,-74! 36,-94 0,-98 -40,-86 -72,-60 -92,-20 -95,6"), hair, 24, 150, lift: .7f, inside: () =>
        {
            // A soft patch of root colour at the parting. It precedes the strokes so that single
            // locks run across it and break up its edge.
            g.Brush(Shape("136,-96 70,-66 44,-92 66,-124 104,-140 146,-146"), Mix(hair, roots, .62f), 9, 1, 160, .3f);
            Strokes("50,-112,1 -10,-122,9 -62,-80,6 -84,-20,1;40,-160,1 -40,-166,11 -106,-110,8 -132,-20,1;80,-196,1 10,-216,9 -80,-190,8 -160,-60,1", Light(hair, .9f), 2.5f, .8f);
            Strokes("66,-98,1 0,-114,3 -56,-88,4 -92,-30,1;72,-112,1 -10,-140,5.5 -80,-92,4 -102,20,1;30,-158,1 -40,-152,3 -96,-104,3 -118,-24,1;86,-144,1 0,-186,5 -104,-140,5.5 -140,10,1;20,-206,1 -60,-190,3 -130,-120,3 -146,-50,1;104,-190,1 40,-226,3.5 -50,-216,3 -96,-228,1", Dark(hair, .68f), 1.6f, .5f);
        });

        // one lock that never stays where it should
        g.Part(Tube("44,-96,4 10,-92,9 -12,-68,7 -14,-34,.6"), hair, 5, 120, lift: .8f);
    });

    /// <summary>Waves to the jaw with a loose knot on top.</summary>
    private void HairKnot() => OnHead(() =>
    {
        var hair = C("hair");
        // The knot goes first, so the mass painted afterwards covers its base and it seems to rise
        // from behind the crown.
        g.Part(Shape("40,-186 24,-226 50,-262 100,-268 138,-240 142,-200 112,-170 70,-166"), hair, 18, 140, inside: () =>
        {
            Strokes("50,-200,1 60,-240,9 100,-250,1;80,-190,1 110,-206,8 122,-236,1", Light(hair, .9f), 3, .8f);
            Strokes("60,-190,1 84,-220,6 120,-220,1;44,-220,1 64,-256,5 100,-262,1", Dark(hair, .9f), 2, .6f);
        });

        Piece?.Invoke("hair");
        Mass(Shape("-91,62! -118,20 -124,-40 -122,-100 -92,-156 -34,-188 36,-194 100,-170 142,-116 156,-40 150,30 160,84 138,120! 132,100 112,124 92,132! 102,96 92,56 86,20 78,-30 58,-76 22,-106! -20,-100 -62,-76 -87,-36 -91,0 -91,30"), hair, 24, 110, lift: .35f, inside: () =>
        {
            Strokes("16,-112,1 -40,-122,11 -92,-66,2 -110,0,1;30,-110,1 80,-100,11 110,-20,2 114,60,1;40,-160,1 100,-136,9 130,-60,1;-10,-160,1 -60,-150,9 -104,-100,1", Light(hair, .9f), 3, .8f);
            Strokes("20,-108,1 66,-92,6 96,-10,4 104,80,1;24,-130,1 96,-110,7 126,0,1;122,20,1 136,60,7 126,104,1;10,-140,1 -50,-138,5 -100,-80,1", Dark(hair, .9f), 2.2f, .6f);
        });

        // A loose strand over the finished hair, thin enough for a flat fill without volume.
        g.Fill(Tube("64,-72,1 86,-20,3 78,40,2.6 88,84,.6"), hair);
    });

    /// <summary>Soft waves, side parting.</summary>
    private void HairWaves() => OnHead(() =>
    {
        var hair = C("hair");
        // The "!" points along the crown, such as -78,-178 and 22,-200, are the notches where two
        // waves meet; the curve swells between them.
        Mass(Shape("-98,-34! -124,-58 -122,-104! -136,-124 -114,-164 -78,-178! -66,-206 -14,-214 22,-200! 56,-216 104,-190 124,-156! 150,-130 156,-80 146,-40! 156,0 142,44 122,62! 106,40 100,0 94,-8 88,34! 78,6 76,-36 66,-62 44,-86! 16,-70 -16,-76 -32,-92! -44,-68 -74,-56 -90,-66!"), hair, 24, 120, lift: .35f, inside: () =>
        {
            Strokes("40,-90,1 10,-120,11 -30,-100,1;-30,-96,1 -60,-120,10 -100,-80,1;50,-150,1 0,-180,12 -60,-150,1;110,-140,1 80,-170,9 40,-180,1;70,-80,1 104,-90,9 126,-50,1", Light(hair, .9f), 3, .8f);
            Strokes("46,-88,1 30,-130,7 -20,-130,1;-36,-92,1 -60,-146,7 -110,-120,1;70,-66,1 84,-120,8 130,-110,1;100,-20,1 122,-10,8 130,40,1", Dark(hair, .9f), 2.2f, .6f);
        });
    });

    /// <summary>The short hair that shows under a cap or hat.</summary>
    private void HairCropped() =>
        OnHead(() => g.Part(Shape("70,-70 120,-80 138,-20 130,30 116,60! 102,40 98,0 92,26! 80,4"), C("hair"), 12, 80));

    /// <summary>A knitted cap, pulled down or worn high.</summary>
    private void KnitCap(float up = 0) => OnHead(() =>
    {
        var c = C("cap");
        // y grows downward, so subtracting raises the cap: with up = 30, -78 becomes -108. The
        // strokes take the same map, or the knitting would stay behind when the cap moves.
        SKPoint U(float x, float y, float _ = 0) => new(x, y - up);
        Hat(Shape("-106,-78 -112,-130 -84,-182 -30,-212 40,-214 104,-184 138,-130 144,-80 20,-100", U), c, 26, 110, inside: () =>
            Strokes("-80,-90,1 -70,-150,5 -20,-204,1;-40,-96,1 -30,-150,5 0,-204,1;0,-98,1 12,-150,5 24,-206,1;44,-96,1 60,-150,5 50,-204,1;90,-90,1 104,-140,5 74,-196,1", Dark(c, .7f), 2, .5f, map: U));
        // The turned-up edge is a second Hat, so it throws its own shadow on the cap and covers
        // its lower rim.
        Hat(Shape("-110,-58 -114,-84 -104,-102 -40,-112 40,-112 110,-100 146,-88 150,-64 144,-44 90,-62 10,-72 -60,-66", U), Light(c, .1f),
            14, 90, inside: () =>
            Strokes("-90,-64,2 -90,-100,2;-64,-66,2 -64,-106,2;-36,-68,2 -34,-108,2;-6,-70,2 -4,-110,2;26,-70,2 28,-110,2;56,-68,2 60,-108,2;86,-62,2 90,-104,2;114,-54,2 120,-98,2", Dark(c, .65f), 1.5f, .3f, map: U));
    });

    private void BobbleCap()
    {
        // Has to come first: the bobble reaches down to -234 and overlaps the top of the raised
        // cap, at about -244. KnitCap opens its own OnHead, so it stays outside the one below.
        KnitCap(30);
        OnHead(() =>
        {
            var c = C("bobble");
            g.Part(Shape("-10,-244 -26,-270 -8,-302 26,-310 56,-292 62,-260 40,-236 12,-234"), c, 16, 40, inside: () =>
                Strokes("0,-250,1 6,-270,6 -4,-292,1;24,-242,1 26,-268,6 34,-298,1;44,-244,1 44,-266,5 56,-280,1", Dark(c, .6f), 2, .8f));
        });
    }

    /// <summary>A stiff round hat with a ribbon; "hat" and "ribbon" are its colours, crown its height.</summary>
    private void BrimHat(float crown, float brim) => OnHead(() =>
    {
        var c = C("hat");
        // Only the upper points follow the crown height; the lower edge stays on the head. A crown
        // of 80 puts top at -192.
        float top = -112 - crown;
        // The ribbon strokes run past both sides of the hat on purpose, from -130 to 170, and the
        // clip in Part trims them to the outline.
        Hat(Shape($"-108,-88 -118,-130 -108,{top + 40} -60,{top + 4} 20,{top - 8} 94,{top + 4} 140,{top + 44} 154,-126 148,-80 20,-66"), c,
            26, 100, lift: .4f, inside: () =>
            Strokes("-130,-106,17 -40,-92,18 60,-90,18 170,-110,17", C("ribbon"), 2, .2f));
        // The brim is painted over the crown and shades it. The tips move by the full brim, the
        // points beside them by .7 and .5 of it: a brim of 40 puts the tips at -156 and 200.
        Hat(Shape($"{-116 - brim},-62 {-108 - brim * .7f},-80 -112,-88 -30,-74 60,-72 146,-90 {154 + brim * .7f},-80 {160 + brim},-60 {124 + brim * .5f},-42 30,-30 {-82 - brim * .5f},-42"), Light(c, .12f), 12, 5, lift: .5f);
    });

    private void Glasses() => OnHead(() =>
    {
        var c = C("glasses");
        // Twelve points, 30 degrees apart, around 45 left or right of the middle, which Shape
        // joins into one smooth ring.
        SKPath Ring(int s, float r) =>
            Shape(string.Join(' ', Enumerable.Range(0, 12).Select(i =>
            ($"{45 * s + r * MathF.Cos(i * MathF.Tau / 12)},{15 + r * .98f * MathF.Sin(i * MathF.Tau / 12)},6"))), F);
        foreach (int s in new[] { -1, 1 })
        {
            var lens = Ring(s, 32);
            // The glint sits at nearly the same offset in both lenses and isn't mirrored with s,
            // because both catch light from the same side.
            g.Inside(lens, () =>
                g.Brush(Shape($"{(s < 0 ? -72 : 18)},26 {(s < 0 ? -56 : 34)},-14 {(s < 0 ? -50 : 41)},-15 {(s < 0 ? -66 : 25)},32", F),
                new(255, 250, 236, 90), 1.5f, .4f, 120));
            // The frame is the outer ring minus the lens, 4.5 wide before mapping, and is painted
            // after the glint to cover its edge.
            g.Fill(Ring(s, 36.5f).Cut(lens), c);
        }

        // Tube always passes 0 as the third map argument, so the lambda drops it and supplies 10.
        g.Fill(Tube("-12,10,2.4 0,5,2.6 12,10,2.4", (x, y, _) => F(x, y, 10)), c);
        // Only the start of the arm is mapped. Its end is offset from the mapped point, so the arm
        // keeps its length of about 22 whatever the map does.
        var a = F(79, 8, 4);
        g.Fill(Tube($"{a.X},{a.Y},2.6 {a.X + 22},{a.Y - 4},2.4"), c);
    });

    /// <summary>The far half of the band, painted before the hair.</summary>
    private void HeadphoneBand() =>
        OnHead(() => g.Part(Tube("112,-170,9 84,-220,10 40,-242,10 0,-244,9 -34,-230,8 -60,-200,6"), Dark(C("phones"), .1f), 6, 20));

    /// <summary>Big home-made headphones with an aerial.</summary>
    private void Headphones() => OnHead(() =>
    {
        var c = C("phones");
        var pad = C("pads");
        // The aerial comes first, so the ear cup hides its foot.
        g.Fill(Tube("140,-30,2.4 172,-150,2 190,-246,1.6"), Dark(c, .6f));
        g.Fill(Oval(191, -250, 7, 7), C("scarf"));
        // The near half of the band ends at 40,-241, where the band in HeadphoneBand passes at
        // 40,-242. Move both together, or the arch breaks.
        g.Part(Tube("122,-20,9 130,-90,9.5 120,-160,10 84,-218,10 40,-241,10"), c, 6, 60);
        // The pad begins at x 92 and the cup at 108, so a strip of padding stays visible on the
        // side of the face.
        g.Part(Shape("92,-20 108,-44 136,-46 152,-20 152,24 136,50 108,48 92,26"), Dark(pad, .2f), 8, 80);
        g.Part(Shape("108,-24 122,-38 146,-36 160,-14 160,18 146,42 122,42 108,24"), c, 10, 80, inside: () =>
            g.Brush(Oval(134, 2, 13, 17), pad, 1.5f, .3f));
    });
}
