/*
 * Draws the abbey with a Pen from back to front: nave, transept, tower, then leaves and scaffold,
 * each covering what came before. The ground is y = 0 and heights are negative. The local
 * functions share the colours and switches of Draw: Wall shades a surface, Stones and Lancet add
 * masonry and windows, and Out brings a part forward when the view is near. The level decides how
 * far the building is restored, and a glow above zero lights the windows and the door.
 */
using static Solvira.Studio.Places.Shape;

namespace Solvira.Studio.Places;

/// The abbey, seen from the south; 100 units are the height of the tower, foot of the tower at 0,0.
public static class Abbey
{
    /// <summary>
    /// Below level 3 the nave roof has a hole and the tower a broken crown; level 2 adds the
    /// scaffold, and from level 3 on the roof is whole and the tower has its spire. Levels below 2
    /// look alike.
    /// </summary>
    public static void Draw(Pen p, SKColor lit, SKColor shade, SKColor roof, SKColor window, int level = 2, float glow = 0,
        bool near = false)
    {
        // The span may be wider than the shape: the transept front runs from 40 to 66 but is
        // shaded from 38 to 70, so it stops short of the outermost tones.
        Ink Wall(float x0, float x1) => Ink.Across(x0, x1, Hue.Mix(lit, shade, .12f), lit, Hue.Mix(lit, shade, .25f));
        // here and there a few stones show: two or three courses, never a full wall
        void Stones(float x, float y, float w, float h, int seed)
        {
            // One patch for each 130 square units, rounded up: the nave's 84 x 37 gives 24
            // patches, the tower's 24 x 84 gives 16.
            if (near)
                for (int i = 0; i < w * h / 130; i++)
                {
                    float a = x + (w - 9) * Noise.Hash(i, seed, 1), b = y + (h - 7) * Noise.Hash(i, seed, 2);
                    // Three courses of up to three stones. The middle course is shifted by 1.5,
                    // about half the step of 3.1, so the joints don't line up; stones with a low
                    // hash are left out.
                    for (int r = 0; r < 3; r++)
                        for (int k = 0; k < 3; k++)
                            if (Noise.Hash(i * 3 + k, r, seed) > .38f)
                                p.Over(Box(a + k * 3.1f + r % 2 * 1.5f, b + r * 1.9f, 2.8f, 1.6f, .4f),
                                    ((k + r + i) % 3 == 0 ? shade : lit.Tone(.28f)).A(.34f));
                }
        }

        // x is the left edge, y the sill and h the height. The order matters: frame, dark pane,
        // light, coloured glass, and the middle bar last, so that it stands out against the light.
        void Lancet(float x, float y, float w, float h)
        {
            p.Fill(Arch(x - w * .18f, w * 1.36f, h + w * .3f, y, 1.5f), Hue.Mix(lit, shade, .35f));
            p.Fill(Arch(x, w, h, y, 1.5f), window);
            if (glow > 0)
                p.Lit(glow, () => p.Fill(Arch(x + w * .12f, w * .76f, h - w * .15f, y, 1.5f),
                    Ink.Down(y - h, y, "#ffe3a8".Tone(0), "#f0a052".Tone(0))));
            if (near && glow > 0)
                p.In(Arch(x + w * .12f, w * .76f, h - w * .15f, y, 1.5f), () => p.Lit(glow, () =>
            {
                string[] g = ["#e8875a", "#ffe0a0", "#7fb0a8", "#f3b45c", "#d8607a", "#ffe0a0"];
                // The 60 keeps the colour index from going negative for windows left of zero: at x
                // = -8 the first pane gets (60 - 8) % 6 = 4, while -8 % 6 would be -2 and outside
                // the array.
                for (int r = 0; r < h / 2.2f; r++)
                    for (int k = 0; k < 2; k++)
                        if (Noise.Hash(r, k, (int)(x * 7)) > .45f)
                            p.Over(Box(x + w * (.12f + k * .4f), y - r * 2.2f - 2, w * .36f, 1.9f), g[(r * 5 + k * 3 + 60 + (int)x) % 6].A(.62f));
            }));
            p.Fill(Box(x + w * .46f, y - h + w * .2f, w * .08f, h - w * .2f), Hue.Mix(lit, shade, .75f));
        }

        // The distances grow in the order of painting, from 1.4 for the buttresses to 6.5 for the
        // scaffold, so a part painted later also stands further forward.
        void Out(float metres, Action draw)
        {
            if (near)
                p.Forward(metres, draw);
            else
                draw();
        }

        // nave with buttresses
        p.Fill(Poly(12, -38, 96, -38, 90, -58, 14, -58), Ink.Down(-58, -38, roof.Tone(.1f), roof.Tone(-.12f)));
        // The lines are 5 apart at the ridge and 5.3 at the eaves, so they spread with the slanted
        // ends of the roof.
        for (int i = 0; i < 16; i++)
            p.Over(Poly(14 + i * 5, -58, 14.5f + i * 5, -58, 13.6f + i * 5.3f, -38, 12.9f + i * 5.3f, -38), roof.Tone(-.35f).A(.35f));
        if (near)
            for (int r = 0; r < 9; r++)
                for (int i = 0; i < 34; i++)
                    if (Noise.Hash(i, r, 6) > .5f)
                        p.Over(Box(14 + i * 2.35f + r % 2, -57.4f + r * 2.1f, 2.1f, 1.8f, .7f), roof.Tone((Noise.Hash(i, r, 7) - .5f) * .5f).A(.5f));
        // Comes after the tiles, so that the hole covers them; the two lines are rafters laid
        // across it.
        if (level < 3)
        {
            p.Fill(Poly(62, -58.5f, 71, -58.5f, 77, -47, 70, -43, 64, -49), shade.Tone(-.3f));
            p.Line(66, -58, 68, -45, roof.Tone(-.2f), .7f);
            p.Line(71, -58, 73, -46, roof.Tone(-.2f), .7f);
        }

        p.Fill(Box(12, -38, 84, 38), Wall(12, 96));
        Stones(12, -37, 84, 37, 1);
        p.Fill(Box(12, -39, 84, 2), Hue.Mix(lit, shade, .5f));
        p.Fill(Box(12, -40, 84, 1.2f), lit.Tone(.2f));
        // Six bays, 13.6 apart, from 18 to 86. The transept, painted later, stands in front of the
        // third and fourth windows.
        for (int i = 0; i < 6; i++)
        {
            // Declared inside the loop, so each action passed to Out keeps the x of its own bay.
            float x = 18 + i * 13.6f;
            Lancet(x, -11, 5, 20);
            Out(1.4f, () =>
            {
                p.Fill(Poly(x + 8, 0, x + 8, -33, x + 9.6f, -36, x + 9.6f, 0), lit.Tone(.12f));
                p.Fill(Poly(x + 9.6f, 0, x + 9.6f, -36, x + 11.6f, -31, x + 12, 0), shade);
            });
        }

        // transept with rose window
        Out(3, () =>
        {
            p.Fill(Poly(40, 0, 40, -44, 53, -66, 66, -44, 66, 0), Wall(38, 70));
            p.Fill(Poly(66, 0, 66, -44, 70, -40, 70, 0), shade);
            Stones(41, -43, 25, 43, 2);
            p.Fill(Poly(38.5f, -43, 53, -68.5f, 67.5f, -43, 66, -42, 53, -65, 40, -42), lit.Tone(.25f));
            p.Fill(Oval(53, -41, 8, 8), Hue.Mix(lit, shade, .45f));
            p.Fill(Oval(53, -41, 6.8f, 6.8f), window);
            if (glow > 0)
                p.Lit(glow, () => p.Fill(Oval(53, -41, 6.2f, 6.2f), Ink.Glow(53, -41, 7, "#ffeec4".Tone(0), "#f0a052".Tone(0))));
            // Eight spokes, .785 being about an eighth of a turn in radians. They are 7 long, just
            // past the pane of 6.8, and come after the glow so that they show against it.
            for (int i = 0; i < 8; i++)
                p.Line(53, -41, 53 + 7 * MathF.Cos(i * .785f), -41 + 7 * MathF.Sin(i * .785f), Hue.Mix(lit, shade, .35f), .7f);
            p.Fill(Oval(53, -41, 2, 2), Hue.Mix(lit, shade, .2f));
            for (int i = 0; i < 3; i++)
                Lancet(44.5f + i * 6.2f, -12, 4, 14);
            p.Fill(Arch(49, 8, 11, 0, 1.4f), shade.Tone(-.35f));
            if (glow > 0)
                p.Lit(glow, () => p.Fill(Arch(50.2f, 5.6f, 9, 0, 1.4f), "#ffc06a"));
        });

        // tower
        Out(5, () =>
        {
            p.Fill(Box(-13, -84, 24, 84), Wall(-13, 14));
            // The side face in shade, 6 wide. The ledges and the spire below carry the same turn
            // on to the right, so the light comes from the left throughout.
            p.Fill(Poly(11, 0, 11, -84, 17, -80, 17, 0), shade);
            Stones(-13, -84, 24, 84, 3);
            foreach (var y in new[] { -28f, -56f })
            {
                p.Fill(Box(-14, y - 1.6f, 26, 2), lit.Tone(.2f));
                p.Fill(Poly(12, y - 1.6f, 18, y - 1, 18, y + 1, 12, y + .4f), shade.Tone(-.15f));
            }

            Lancet(-8, -61, 5, 17);
            Lancet(1, -61, 5, 17);
            Lancet(-4, -34, 6, 16);
            Lancet(-3, -8, 4, 12);
            foreach (var x in new[] { -14f, 8f })
            {
                p.Fill(Poly(x, 0, x, -80, x + 2, -86, x + 4, -80, x + 4, 0),
                    Ink.Across(x, x + 4, lit.Tone(.15f), Hue.Mix(lit, shade, .4f)));
            }

            if (level >= 3)
            {
                // Five battlements, 5.2 apart, the last ending at x = 11, the edge of the front
                // wall. The spire comes after them and covers their feet.
                for (int i = 0; i < 5; i++)
                    p.Fill(Box(-13 + i * 5.2f, -88, 3.2f, 5), lit);
                p.Fill(Poly(-10, -86, 1, -112, 12, -86), Ink.Across(-10, 12, roof.Tone(.16f), roof.Tone(-.3f)));
                p.Fill(Poly(1, -112, 12, -86, 15, -83.5f), roof.Tone(-.4f));
                p.Line(1, -112, 1, -120, shade, .8f);
            }
            else
            {
                // broken crown
                p.Fill(Poly(-13, -83, -13, -96, -9, -98, -7, -92, -3, -94, -1, -88, 4, -89, 7, -84, 11, -86, 11, -83), Wall(-13, 14));
                p.Fill(Poly(-13, -96, -9, -98, -7, -92, -8, -88), lit.Tone(.2f));
            }
        });

        // Painted after the tower, so the leaves hang over its left edge and over the far end of
        // the nave.
        if (near)
            Out(6, () =>
        {
            p.Leaves(-11, -9, 4.5f, 10, Hue.Of("#6f8f52"), 5, .3f);
            p.Leaves(-12, -24, 3, 9, Hue.Of("#7c9a56"), 6, .34f);
            p.Leaves(90, -8, 7, 10, Hue.Of("#6f8f52"), 7, .28f);
            p.Leaves(94, -22, 3.4f, 9, Hue.Of("#8a9a50"), 8, .34f);
        });

        // Tests for exactly 2, while the roof and crown compare with 3: the scaffold disappears
        // once the tower is whole.
        if (level == 2)
            Out(6.5f, () =>
        {   // scaffold: people are at work
            var w = "#a87a4a".Tone(0);
            w = Hue.Mix(w, shade, .35f);
            for (int i = 0; i < 4; i++)
                p.Line(-1 + i * 7, -46, -1 + i * 7, -101, w, .6f);
            // Five planks, 12 apart, from -50 up to -98. The braces change sides at each storey:
            // the first climbs from x = -1 to 6, the second from 13 to 20. The top plank has none,
            // as no storey follows.
            for (int i = 0; i < 5; i++)
            {
                p.Line(-3, -50 - i * 12, 23, -50 - i * 12, w.Tone(.2f), .8f);
                if (i < 4)
                    p.Line(-1 + (i % 2) * 14, -50 - i * 12, 6 + (i % 2) * 14, -62 - i * 12, w, .4f);
            }

            // A cloth with curved sides, hung between the planks at -74 and -86 and the poles at
            // 13 and 20.
            p.Fill(Svg("M13.4 -74.6 L20.4 -74.6 C20 -79 20.8 -82 20.2 -86 L13.2 -86 C13.8 -82 13 -79 13.4 -74.6 Z"),
                Ink.Across(13, 21, "#e9d9b4".Tone(0), "#c9b390".Tone(0)));
            p.Line(9, -101, 24, -104, w, 1);
        });
    }
}
