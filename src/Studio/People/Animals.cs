/*
 * Paints whole animals from point lists in code, without drawings from outside. An entry of All
 * takes an Animal, paints a crate where one is needed, and places the body through At, which moves
 * and scales the canvas. Each body is built from back to front, since later paint covers earlier:
 * what lies behind comes first, then the trunk, then the head inside its own Save, turn and
 * Restore. All heads call Eye, and the mood reaches the picture only through the head: its tilt,
 * eyes and mouth, and the cat's brows. The methods share the Gouache and its canvas, so each must
 * leave the canvas as it found it.
 */
using static Solvira.Studio.People.Geo;

namespace Solvira.Studio.People;

/// <summary>The animals, painted like the people and with the same moods. All of them look to the left.</summary>
internal sealed class Animal(Gouache g, Mood? mood = null)
{
    /// <summary>
    /// In this initialiser the name means the constructor's parameter, which may be null; in the
    /// methods it means this field, which falls back to a default Mood.
    /// </summary>
    private readonly Mood mood = mood ?? new();
    private static readonly SKColor ink = new(44, 28, 36);
    private static SKColor Dark(SKColor c, float k = 1) => Gouache.Dark(c, k);
    private static SKColor Light(SKColor c, float k = 1) => Gouache.Light(c, k);

    /// <summary>
    /// The actions get the Animal as an argument, so one table serves every gouache and mood.
    /// Positions and sizes are matched to the crate, whose lid lies at about 1116 to 1172: the
    /// jackdaw's toes at 262 land at 768 + 1.4 * 262 = 1135, the hen's at 228 on 1137, the
    /// hamster's feet at 222 on 1151. Whoever changes a size must move y as well, or the animal
    /// floats or sinks.
    /// </summary>
    public static readonly Dictionary<string, Action<Animal>> All = new()
    {
        ["momo-animal"] = a => { a.Crate(new(0x8f, 0x6a, 0x4a)); a.At(530, 768, 1.4f, a.Jackdaw); },
        ["boss-cat"] = a => a.Cat(new(0xc9, 0x7a, 0x42), new(0xf0, 0xdd, 0xbe), 1, new(0x9a, 0xa8, 0x4a), true),
        ["kitten"] = a =>
            {
                // The crate goes first, so that the animal stands in front of its lid.
                a.Crate(new(0x6f, 0x80, 0x7c));
                // The cat is laid out for the full sheet with its feet at 1540. Here they land at
                // 102 + .68 * 1540 = 1149, on the lid, and its middle of 512 lands at 528.
                a.At(180, 102, .68f, () =>
            a.Cat(new(0x8b, 0x88, 0x96), new(0xf2, 0xe6, 0xd4), 1.55f, new(0x6f, 0xa8, 0xba), false));
            },
        ["hamster"] = a => { a.Crate(new(0xb0, 0x7a, 0x40)); a.At(512, 862, 1.3f, a.Hamster); },
        ["hen"] = a => { a.Crate(new(0x9a, 0x74, 0x50)); a.At(500, 800, 1.48f, () => a.Hen(0, 0, 1, true)); },
    };

    /// <summary>
    /// Translate stands before Scale, so x and y count in the units outside and are not scaled
    /// themselves. With 530, 768 and 1.4 the inner point 10, 20 lands at 544, 796. Calls may be
    /// nested, as for the hen.
    /// </summary>
    private void At(float x, float y, float size, Action paint)
    {
        g.Canvas.Save();
        g.Canvas.Translate(x, y);
        g.Canvas.Scale(size);
        paint();
        g.Canvas.Restore();
    }

    /// <summary>
    /// Takes the outline as text. Paths that exist already, such as a Tube, an Oval or a head used
    /// twice, go to g.Part directly.
    /// </summary>
    private void Part(string points, SKColor c, float volume = 20, float angle = 80, Action? inside = null, float lift = .5f) =>
        g.Part(Shape(points), c, volume, angle, inside, lift: lift);

    /// <summary>A museum crate: small animals stand at eye level.</summary>
    private void Crate(SKColor wood)
    {
        Part("238,1150! 786,1140! 800,1540! 226,1540!", wood, 30, 2, () =>
        {
            // Two seams divide the front into three boards. They start and end beyond its slanting
            // sides, so that no gap remains at the edges.
            g.Strokes("220,1262,4 800,1256,4;220,1384,4 800,1378,4", Dark(wood, 1.1f), 1.5f, .2f);
            g.Strokes("300,1190,2 420,1200,5 560,1190,2;420,1320,2 560,1330,5 720,1320,2;260,1440,2 360,1450,5 480,1440,2", Dark(wood, .5f),
                3);
            // Darkens the right side, away from the light.
            g.Brush(Shape("700,1100 690,1560 840,1560 840,1100"), Dark(wood, .9f), 8, .6f);
        });

        // Painted after the front and reaching about 20 below its upper edge, so the lid hides the
        // joint.
        Part("214,1128! 806,1116! 812,1160! 210,1172!", Light(wood, .25f), 12, 2);
        Part("420,1230! 600,1226! 602,1306! 422,1310!", new(0xe9, 0xd8, 0xb4), 8, 80, () =>
            g.Strokes("444,1254,3 578,1252,3;444,1272,3 560,1270,3;444,1290,3 520,1289,3", new(0x8a, 0x5a, 0x44), 1, .2f));
    }

    /// <summary>An eye that follows the mood: joy closes it upward, tiredness halves it.</summary>
    private void Eye(float x, float y, float rx, float ry, SKColor iris, float pupil, float lid = 0, SKColor? closed = null)
    {
        // Every value but "open" counts as closed. The arc's ends lie 3 below the centre and its
        // middle .6 of ry above it. A caller may pass its own line colour for dark skin, where ink
        // would hardly show.
        if (mood.Lids != "open")
        {
            g.Fill(Tube($"{x - rx},{y + 3},1.5 {x},{y - ry * .6f},4.5 {x + rx},{y + 3},1.5"), closed ?? ink);
            return;
        }

        // Tired eyes add to the lid that the animal has anyway: Eyes of .7 turn the Director's .34
        // into .61. Wide eyes can bring it below 0, and then no lid is painted.
        lid = Math.Clamp(lid + (1 - mood.Eyes) * .9f, -.1f, .72f);
        var eye = Oval(x, y, rx, ry);
        // The ink oval is 3.4 larger on each side and must come before the iris, which leaves only
        // a rim of it visible.
        g.Fill(Oval(x, y, rx + 3.4f, ry + 3.4f), ink);
        g.Fill(eye, iris);
        // The clip keeps the pupil within the eye when the look goes far to one side.
        g.Inside(eye, () =>
        {
            float px = x + mood.LookX * rx * .3f - rx * .1f, py = y + mood.LookY * ry * .25f;
            g.Fill(Oval(x, y + ry * .5f, rx * .8f, ry * .5f), Light(iris, .5f));
            g.Fill(Oval(px, py, rx * pupil, ry * Math.Min(.92f, pupil * 1.5f)), ink);
            // Both radii come from rx, so the glint stays round in an eye that is not.
            g.Fill(Oval(px - g.Side * rx * .3f, py - ry * .34f, rx * .24f, rx * .24f), new(255, 251, 240));
        });

        if (lid > 0)
            g.Fill(Shape($"{x - rx - 4},{y - ry - 4}! {x + rx + 4},{y - ry - 4}! {x + rx + 4},{y - ry + ry * 2 * lid - mood.BrowOut * .4f}! {x},{y - ry + ry * 2 * lid + 3} {x - rx - 4},{y - ry + ry * 2 * lid}!").And(Oval(x, y, rx + 4, ry + 4)), ink);
    }

    // ---------- cats ----------
    /// <summary>Sits upright; a larger head on a shorter body makes it young. The Director wears his badge.</summary>
    private void Cat(SKColor fur, SKColor pale, float headSize, SKColor iris, bool director)
    {
        // The stripes derive from the fur, so a new coat needs no further colour.
        var stripe = Dark(fur, .85f);
        float tall = director ? 1 : .74f;
        g.Canvas.Save();
        // Squeezes the height only, around the ground line at 1540, so the paws stay put: with .74
        // the shoulder point at 740 moves down to 948.
        g.Canvas.Scale(1, tall, 0, 1540);
        // The tail comes before the trunk, which covers its root.
        Part("660,1500 780,1480 856,1400 860,1290 820,1226! 870,1210 930,1280 936,1400 880,1510 760,1560 660,1560", fur, 30, 100, () =>
            g.Strokes("800,1300,10 940,1260,12;810,1380,10 960,1370,12;760,1440,10 880,1520,12", stripe, 3, .6f));
        Part("400,740 346,860 284,1010 240,1190 226,1380 240,1540! 800,1540! 812,1370 784,1170 730,990 676,850 624,740 510,700", fur, 56,
            84, () =>
        {
            g.Strokes("250,1100,4 330,1130,13 396,1110,2;230,1210,4 320,1250,14 392,1230,2;300,980,3 360,1000,11 410,980,2;780,1100,4 700,1130,13 640,1110,2;800,1210,4 710,1250,14 640,1230,2;730,980,3 670,1000,11 620,980,2;226,1330,4 300,1370,13 360,1360,2;812,1330,4 730,1370,13 670,1360,2", stripe, 4, .7f);
            g.Brush(Shape("440,720 396,850 410,1000 460,1110 510,1160 560,1110 616,1000 630,850 590,720"), pale, 6, .9f, 85);
            g.Strokes("440,900,2 450,980,8 480,1040,1;580,880,2 570,970,8 540,1050,1;510,960,2 512,1040,7 510,1110,1", Dark(pale, .45f), 4,
                .7f);
            g.Brush(Shape("690,700 740,1000 730,1560 900,1560 900,700"), Dark(fur, .8f), 14, .7f);
        });

        // The right side goes first and gets the darker fur, because the light comes from the
        // left. The legs stand at 574 and 450.
        foreach (int s in new[] { 1, -1 })      // front legs, paws, hind paws
        {
            float x = 512 + s * 62;
            Part($"{512 + s * 190},1470 {512 + s * 250},1450 {512 + s * 286},1490 {512 + s * 280},1540! {512 + s * 130},1540! {512 + s * 140},1490", Light(fur, .1f), 14, 80);
            // The leg's shadow has to fall on the trunk before the leg itself is painted over it.
            g.Cast(Shape($"{x - 54},1080 {x - 50},1540 {x + 50},1540 {x + 54},1080"), 12, 4, Dark(fur, 1), 8);
            Part($"{x - 46},1060 {x - 50},1240 {x - 44},1420 {x - 62},1500 {x - 54},1540! {x + 54},1540! {x + 62},1500 {x + 44},1420 {x + 50},1240 {x + 46},1060", s > 0 ? Dark(fur, .1f) : fur, 20, 84, () =>
            {
                g.Brush(Shape($"{x - 80},1560 {x - 70},1440 {x},1420 {x + 70},1440 {x + 80},1560"), pale, 5, .8f, 85);
                g.Strokes($"{x - 18},1500,1 {x - 18},1540,3;{x + 18},1500,1 {x + 18},1540,3", Dark(pale, .9f), 1.5f, .2f);
                g.Strokes($"{x - 60},1200,2 {x - 20},1214,9 {x + 10},1206,1;{x - 60},1300,2 {x - 14},1316,9 {x + 16},1306,1", stripe, 3,
                    .7f);
            });
        }

        // The collar belongs to the squeezed body and is painted before the head, so that the chin
        // can hang over it.
        if (director)
        {
            g.Part(Tube("396,770,15 450,806,16 512,818,16 580,804,16 632,768,15"), new(0x6b, 0x2f, 0x3a), 8, 5);
            Part("484,812 540,812 552,846 512,884 474,846", new(0xd9, 0xa9, 0x4a), 8, 40, () =>
                g.Strokes("496,838,3 530,838,3;500,852,3 526,852,3", new(0x8a, 0x5a, 0x2a), 1, .2f));
        }
        else
            g.Part(Tube("410,790,7 512,830,7 620,786,7"), new(0xcf, 0x6a, 0x4a), 4, 5);

        // Ends the squeeze here, or the young cat's head would be flattened too.
        g.Canvas.Restore();

        g.Canvas.Save();
        // Sets the head on the shoulders. The Director's origin is 1540 - 950 = 590. The kitten's
        // is 1540 - 703 - 60.5 = 776.5: the last term lifts a larger head, whose chin would
        // otherwise hang too low over the short body.
        g.Canvas.Translate(496, 1540 - 950 * tall - (headSize - 1) * 110);
        g.Canvas.Scale(headSize);
        // The turn comes after move and scale, so its pivot near the chin, 0, 120, counts in head
        // units and fits every head size.
        g.Canvas.RotateDegrees(mood.Tilt - 3, 0, 120);
        // Ears before the face, which covers their roots; s mirrors them.
        foreach (int s in new[] { 1, -1 })
        {
            Part($"{62 * s},-124! {118 * s},-180 {166 * s},-232! {184 * s},-160 {182 * s},-60!", s > 0 ? Dark(fur, .15f) : fur, 14, 70,
                () => g.Brush(Shape($"{96 * s},-130 {152 * s},-206 {164 * s},-110"), Gouache.Mix(fur, new(226, 150, 130), .6f), 4, .5f));
        }

        // One outline serves both the shadow on the body and the face, so the two cannot drift
        // apart.
        var face = Shape("-150,-112 -60,-142 60,-142 150,-112 192,-30 206,44! 178,58 186,98! 132,108 74,136 0,146 -74,136 -132,108 -190,96! -178,58 -210,40! -194,-30");
        g.Cast(face, 10, 26, Dark(fur, 1.1f), 10);
        g.Part(face, fur, 34, 84, () =>
        {
            g.Strokes("-6,-150,5 -4,-96,8 -8,-62,1;-46,-146,5 -40,-104,8 -34,-70,1;38,-146,5 32,-104,8 22,-70,1;-210,-10,4 -160,0,8 -130,14,1;-206,40,4 -160,42,8 -130,44,1;210,-10,4 166,0,8 134,14,1;206,40,4 166,42,8 134,44,1", stripe, 3, .7f);
            g.Brush(Shape("-84,26 -30,-10 -12,-60 8,-60 22,-10 76,26 92,80 50,130 -56,130 -98,80"), pale, 5, .8f, 85);
            g.Brush(Shape("96,-150 120,0 90,100 40,160 240,160 240,-150"), Dark(fur, .75f), 10, .6f);
        });

        var (wide, pupil, lid) = director ? (31f, .36f, .34f) : (37f, .62f, 0f);
        // The eyes lie around -6 rather than 0, since the face is turned a little to the left.
        Eye(-78, -10, wide, wide * .95f, iris, pupil, lid);
        Eye(66, -10, wide, wide * .95f, iris, pupil, lid);
        // Only a clear frown shows. The strokes are fixed, with the inner ends lower, so a
        // stronger BrowIn changes nothing more.
        if (mood.BrowIn < -4)
            g.Strokes("-118,-58,2 -80,-50,6 -40,-32,2;108,-58,2 70,-50,6 30,-32,2", stripe, 2, .4f);
        Part("-24,32 -4,28 16,32 8,48 -4,56 -16,48", new(0xc9, 0x76, 0x6c), 5, 60);
        // A Smile of 1 raises the corners from 80 to 73, one of -1 lowers them to 87. An Open of
        // .5 gives 17, and below about .09 the mouth stays shut.
        float open = mood.Open * 34, up = mood.Smile * 7;
        if (open > 3)
            g.Fill(Shape($"-26,78 -4,72 18,78 14,{84 + open} -4,{92 + open} -22,{84 + open}"), new(92, 30, 36));
        // Both lines meet at -4, 74 and come after the throat, so that they edge its top.
        g.Fill(Tube($"-52,{80 - up},1.4 -32,90,3 -4,74,2.4 -4,54,2"), ink);
        g.Fill(Tube($"44,{80 - up},1.4 24,90,3 -4,74,2.4"), ink);
        // Three whiskers on each side fan out: they start between 66 and 80 and end between 40 and
        // 126. They come last because they reach beyond the face, and before the Restore so that
        // they tilt with it.
        foreach (int s in new[] { -1, 1 })
            foreach (float d in new[] { -10f, 8f, 26f })
                g.Fill(Tube($"{-4 + s * 66},{70 + d * .4f},2 {-4 + s * 160},{58 + d * 1.4f},1.7 {-4 + s * 246},{64 + d * 2.4f},.6"),
                    new(255, 248, 232, 210));
        g.Canvas.Restore();
    }

    // ---------- birds ----------
    public void Hen(float x, float y, float size, bool legs = false) => At(x, y, size, () =>
    {
        // In the table an outer At has placed the hen already, so it passes 0, 0 and 1 here; other
        // values would add to that placing.
        SKColor c = new(0xb8, 0x66, 0x34), gold = new(0xd9, 0x9a, 0x4a), red = new(0xc2, 0x40, 0x38), horn = new(0xe0, 0xa8, 0x4a);
        // The legs are painted before the trunk, which hides their upper ends.
        if (legs)
            foreach (float l in new[] { 40f, -14f })
            {
                g.Fill(Tube($"{l},140,11 {l - 4},214,8"), Dark(horn, .3f));
                g.Fill(Tube($"{l - 4},214,8 {l - 44},226,5"), horn);
                g.Fill(Tube($"{l - 4},214,8 {l + 30},228,5"), Dark(horn, .3f));
            }

        Part("90,-50 150,-120 170,-196! 204,-180 222,-214! 246,-170 272,-176! 262,-90 210,10 140,60", new(0x4a, 0x4a, 0x52), 16, 120, () =>
            g.Strokes("130,0,2 190,-90,8 206,-170,1;160,10,2 230,-90,8 250,-160,1", Light(new(0x4a, 0x62, 0x66), .8f), 3, .7f));
        Part("-124,-70 -176,0 -168,84 -100,150 10,168 110,136 170,64 196,-20 150,-70 60,-56 -40,-70", c, 34, 30, () =>
            g.Strokes("-150,40,2 -120,66,8 -80,60,1;-130,90,2 -90,112,8 -40,104,1;-60,126,2 -10,142,8 40,130,1;-140,-10,2 -110,14,8 -70,10,1", Light(gold, .2f), 3, .7f));
        Part("-50,-24 -66,40 -20,96 70,96 160,20 190,-16! 100,-40 20,-44", Dark(c, .25f), 18, 20, () =>
            g.Strokes("-30,20,2 40,44,8 150,0,1;-20,54,2 50,70,8 120,40,1;0,-10,2 60,10,7 160,-14,1", Dark(c, 1.1f), 2.5f, .5f));
        // Neck and head turn together around a point inside the trunk, so that no gap opens at the
        // neck.
        g.Canvas.Save();
        g.Canvas.RotateDegrees(-mood.Tilt, -90, -60);
        // The comb goes under the head, which covers its base.
        Part("-156,-204 -158,-250 -134,-232 -122,-268 -102,-236 -80,-254 -74,-200 -110,-190", red, 8, 80);
        Part("-176,26! -160,20 -182,-60 -184,-140 -160,-196 -112,-212 -74,-186 -64,-130 -42,-60 0,-20! -30,20 -50,70! -80,50 -110,76! -130,44", gold, 22, 70, () =>
            g.Strokes("-150,-90,2 -140,-30,7 -150,30,1;-110,-100,2 -100,-30,8 -110,50,1;-80,-90,2 -60,-30,8 -50,40,1", Dark(gold, .8f), 3,
                .7f));
        Part("-166,-146 -178,-110 -166,-88 -148,-96 -146,-140", red, 6, 80);
        Part($"-170,-180! -206,-168 -224,-150! -172,-146!", horn, 5, 20);
        // Up to .2 there is no lower beak at all. Beyond that its tip sinks with Open, to -136 at
        // .5.
        if (mood.Open > .2f)
            Part($"-172,-148! -214,{-146 + mood.Open * 20}! -166,-134!", Dark(horn, .4f), 4, 20);
        Eye(-134, -172, 11, 12, new(0xe8, 0x9a, 0x3a), .62f);
        g.Canvas.Restore();
    });

    /// <summary>Charcoal with a silver nape and a pale eye; the museum ring on its leg carries a radio.</summary>
    private void Jackdaw()
    {
        SKColor c = new(0x41, 0x40, 0x50), nape = new(0x93, 0x93, 0xa4), leg = new(0x33, 0x2f, 0x3a);
        // Each foot spreads three toes from one point: for the leg at 36 they start at 32 and end
        // at -14, 18 and 58.
        foreach (float l in new[] { 36f, -22f })
        {
            g.Fill(Tube($"{l},180,12 {l - 4},250,8"), leg);
            foreach (float t in new[] { -46f, -14f, 26f })
                g.Fill(Tube($"{l - 4},248,7 {l - 4 + t},262,4.6"), leg);
        }

        // This ring spans -36 to -8, around the leg at -22. It must follow the legs and move with
        // them if that number changes.
        Part("-36,212! -8,212! -8,228! -36,228!", new(0xd9, 0xa9, 0x4f), 4, 80);
        Part("-64,204! -34,200! -32,234! -62,238!", new(0xc4, 0x50, 0x3e), 6, 80);
        g.Fill(Tube("-60,204,2 -76,150,1.4"), ink);
        Part("60,60 150,170 214,300! 178,316 150,300! 130,316! 60,210 20,120", Dark(c, .3f), 16, 60);
        Part("-92,-150 -132,-60 -138,50 -96,146 -20,196 70,176 116,80 110,-40 70,-140", c, 34, 80, () =>
            g.Strokes("-110,-20,2 -90,20,8 -60,10,1;-110,60,2 -80,96,8 -44,84,1;-60,130,2 -26,156,8 14,142,1;-90,-80,2 -70,-50,8 -40,-60,1",
            Light(c, .9f), 3, .8f));
        // The wing comes after tail and trunk and lies over both.
        Part("20,-116 84,-60 130,50 170,170 190,270! 120,220 40,140 -20,50 -26,-50", Dark(c, .15f), 22, 60, () =>
        {
            g.Strokes("0,0,2 60,80,9 150,220,1;30,-50,2 90,50,9 170,210,1;0,60,2 50,130,8 110,200,1", Light(new(0x4c, 0x58, 0x7e), .7f), 3,
                .8f);
            g.Strokes("16,-20,1 80,70,4 160,230,1;-8,30,1 50,110,4 120,206,1", Dark(c, 1.3f), 2, .4f);
        });

        // From here to the Restore everything turns with the head, the beak and eye included.
        g.Canvas.Save();
        g.Canvas.RotateDegrees(-mood.Tilt, -30, -130);
        Part("-134,-160 -136,-226 -96,-276 -36,-286 24,-262 52,-206 52,-140 20,-92 -50,-86 -104,-110", c, 26, 70, () =>
        {
            g.Brush(Shape("-16,-270 40,-250 70,-190 60,-80 -20,-70 -44,-120 -10,-160 0,-210"), nape, 6, .9f, 70);
            g.Strokes("6,-240,2 24,-190,8 16,-130,1;34,-220,2 44,-170,7 36,-110,1", Light(nape, .8f), 3, .8f);
            g.Strokes("-110,-240,2 -70,-270,9 -20,-272,1", Light(c, 1), 4, .8f);
        });

        Part("-122,-216! -176,-212 -226,-184! -180,-174 -124,-172!", leg, 8, 10);
        if (mood.Open > .2f)
            Part($"-126,-176! -210,{-168 + mood.Open * 26}! -120,-150!", Light(leg, .3f), 5, 10);
        else
            g.Fill(Tube("-222,-184,.8 -170,-190,1.8 -124,-188,1.6"), Light(leg, .6f));
        // A closed eye takes the silver of the nape, because ink would be lost on the charcoal
        // head.
        Eye(-84, -206, 17, 17, new(0xd6, 0xe2, 0xe2), .44f, closed: nape);
        g.Canvas.Restore();
    }

    // ---------- the night shift ----------
    private void Hamster()
    {
        SKColor c = new(0xd9, 0x9a, 0x58), pale = new(0xf6, 0xe8, 0xd0), hat = new(0xe8, 0xb8, 0x3c), pink = new(0xdb, 0x94, 0x84);
        // The feet come first, so that the belly covers their inner parts.
        foreach (int s in new[] { -1, 1 })
            Part($"{60 * s},190 {100 * s},178 {128 * s},200 {120 * s},222! {44 * s},222!", pink, 6, 10);
        Part("-110,-70 -158,40 -154,140 -96,206 0,220 96,206 154,140 158,40 110,-70 0,-110", c, 40, 84, () =>
            {
                g.Brush(Shape("-90,-30 -110,70 -80,170 0,204 80,170 104,70 84,-30"), pale, 7, .9f,
            85);
                g.Brush(Shape("90,-120 110,60 60,230 220,230 220,-120"), Dark(c, .7f), 12, .7f);
            });
        g.Canvas.Save();
        // The pivot is the origin, low in a head that reaches from -232 to 60, so it nods from the
        // neck and the helmet swings along.
        g.Canvas.RotateDegrees(mood.Tilt, 0, 0);
        // Ears before the head, with the inner oval set 4 nearer to the middle.
        foreach (int s in new[] { 1, -1 })
            g.Part(Oval(116 * s, -196, 36, 38), s > 0 ? Dark(c, .15f) : c, 8, 80, () => g.Fill(Oval(112 * s, -192, 20, 22), pink));
        var head = Shape("-110,-200 -158,-110 -186,-30 -150,34 -70,56 0,60 70,56 150,34 186,-30 158,-110 110,-200 0,-232");
        g.Cast(head, 6, 18, Dark(c, .9f), 8);
        g.Part(head, c, 34, 84, () =>
            {
                g.Brush(Shape("-196,10 -170,-50 -100,-56 -40,-30 0,-90 40,-30 100,-56 170,-50 196,10 120,80 -120,80"), pale, 7, .9f,
            85);
                g.Brush(Shape("120,-240 140,-60 100,80 240,80 240,-240"), Dark(c, .7f), 10, .6f);
                g.Brush(Oval(-116, -6, 26, 17),
            new(226, 130, 110, 150), 8, .4f, 20, .8f);
                g.Brush(Oval(108, -6, 26, 17), new(226, 130, 110, 150), 8, .4f, 20, .8f);
            });
        Eye(-68, -70, 20, 23, new(0x3a, 0x26, 0x28), .8f);
        Eye(60, -70, 20, 23, new(0x3a, 0x26, 0x28), .8f);
        Part("-16,-38 -2,-42 12,-38 6,-26 -2,-22 -10,-26", pink, 4, 60);
        // The mouth opens less far than the cat's: Open has to pass .125 before the throat shows,
        // and 1 gives 24.
        float open = mood.Open * 24;
        if (open > 3)
            g.Fill(Shape($"-16,-4 -2,-8 12,-4 8,{4 + open} -2,{8 + open} -12,{4 + open}"), new(92, 30, 36));
        // The corners move by 4 for a full Smile: -10 at 1, -2 at -1.
        g.Fill(Tube($"-24,{-6 - mood.Smile * 4},1 -14,0,2.2 -2,-8,1.8 -2,-22,1.6"), ink);
        g.Fill(Tube($"20,{-6 - mood.Smile * 4},1 10,0,2.2 -2,-8,1.8"), ink);
        // The helmet follows the face, because its lower edge has to cover the forehead; the brim
        // then hides the edge of the dome, and the lamp goes on top.
        Part("-112,-170 -106,-240 -50,-284 40,-288 100,-250 112,-176 0,-160", hat, 24, 90, () =>
            {
                g.Strokes("-20,-290,9 -24,-220,10 -20,-160,9", Light(hat, .8f), 3, .5f);
                g.Brush(Shape("60,-300 70,-150 140,-150 140,-300"),
            Dark(hat, .7f), 6, .5f);
            });
        Part("-140,-158 -120,-184 0,-172 116,-186 136,-160 60,-142 -60,-140", Light(hat, .2f), 9, 5);
        g.Part(Oval(-30, -214, 24, 24), new(0xfb, 0xf0, 0xc8), 6, 30);
        g.Canvas.Restore();
        // Painted after the Restore, so it hangs straight while the head tilts. Its top at 48 lies
        // over the chin, which ends at 60.
        Part("-20,60 4,48 24,66 26,110 4,136 -18,110", new(0x5a, 0x4a, 0x4c), 8, 85, () =>
            g.Strokes("-6,60,2 -6,90,3 -2,126,1;12,60,2 14,90,3 8,126,1", new(0xe6, 0xd8, 0xbe), 1, .3f));
        // The paws come last, since their inner ends at 14 reach over the striped piece, which is
        // up to 26 wide on the right.
        foreach (int s in new[] { -1, 1 })
            Part($"{60 * s},60 {24 * s},70 {14 * s},90 {26 * s},104 {64 * s},98", s < 0 ? pink : Dark(pink, .15f), 6, 10);
    }
}
