/*
 * Builds the pieces from which framings are put together. Most methods add their layers to Scene
 * themselves, while OwnHands and FromBehind return a layer for the caller to add, so the order of
 * calls in a framing decides what covers what. Lit turns painting code into a function that yields
 * a bitmap; Pane and Flaps exchange _light around that call and put the old one back. What changes
 * with time goes through Moving. Coordinates are the picture's, 540 being its middle, and shapes
 * run past the edges so that no end shows.
 */
using Solvira.Studio.Painting;
using Solvira.Studio.People;
using static Solvira.Studio.Painting.Curves;

namespace Solvira.Studio.Keepsakes;

// What framings are made of: tables, steps, windows, and the near things that are only colour.
internal sealed partial class KeepsakePainter
{
    private sealed partial class Work
    {
        /// <summary>
        /// A chance of .7 among three names gives 2.1 and so the last one. The remainder turns a
        /// chance of exactly 1 into the first name instead of an index past the end. The list must
        /// not be empty.
        /// </summary>
        private string Pick(int what, params string[] all) => all[(int)(Chance(what) * all.Length) % all.Length];

        /// <summary>A wooden table, from its far edge toward the viewer.</summary>
        private void Table(float edge)
        {
            SKColor wood = new(0xffb5764a);
            Scene.Add(Lit(gouache =>
            {
                // The far edge falls by 24 from right to left, so the table looks slightly turned;
                // grain and highlight below repeat that slope.
                SKPath top = Shape($"-60,{edge + 14}! 1140,{edge - 10}! 1140,1990! -60,1990!");
                gouache.Form(top, wood, new(0, 2) { Streaks = .5f }, () =>
                {
                    for (int i = 0; i < 5; i++)
                    {
                        // The lines of grain lie 26, 62, 130, 230 and 362 below the edge. Their
                        // gaps grow by 32 each time, which makes the wood seem to come toward the
                        // viewer.
                        float y = edge + 26 + i * i * 16 + i * 20;
                        gouache.Strokes($"-60,{y + 14},1 540,{y + 4},{2 + i} 1140,{y - 10},1", wood.Shadowed(.9f), new(2, .4f));
                    }

                    gouache.Brush(Shape($"-60,{edge + 10} 600,{edge} 760,{edge + 60} 300,{edge + 150} -60,{edge + 190}"), wood.Lit(1).Faded(.6f), new(40, .3f, 2, .9f));
                });
                // The bright rim is drawn last, along the same slope as the edge, so that it lies
                // over the wood.
                gouache.Strokes($"-60,{edge + 15},3 540,{edge + 2},4 1140,{edge - 9},3", wood.Lit(1), new(2, .2f));
            }));
        }

        /// <summary>The same table under one's hands.</summary>
        private void TableFromAbove(float edge)
        {
            SKColor wood = new(0xffb87a4c);
            Scene.Add(Lit(gouache =>
            {
                // Planks across, broader toward the viewer.
                for (int plank = 0; plank < 8; plank++)
                {
                    // A plank's near edge is the far edge of the next. The first is 113 deep and
                    // each following one 42 deeper: from an edge at 500 they begin at 500, 613,
                    // 768 and so on.
                    float far = edge + plank * 92 + plank * plank * 21, near = edge + (plank + 1) * 92 + (plank + 1) * (plank + 1) * 21;
                    // The number decides both direction and strength: .4 darkens by .2, .8
                    // lightens by .24. It comes from the seed, so the same keepsake gets the same
                    // planks.
                    SKColor tone = Noise.Hash(plank, wish.Seed, 5) is var chance && chance < .5f ? wood.Shadowed(chance * .5f) : wood.Lit(chance * .3f);
                    // The near edge stops 3 units short of the next plank on both sides, +23
                    // against +26 and -29 against -26, which leaves a dark joint.
                    gouache.Form(Shapes.Polygon(-60, far + 26, 1140, far - 26, 1140, near - 29, -60, near + 23), tone, new(5, 178) { Streaks = .5f }, () =>
                        gouache.Strokes($"-60,{far + 60},1 500,{far + 44},{2 + plank * .5f} 1140,{far + 20},1;-60,{near - 10},1 640,{near - 34},{2 + plank * .4f} 1140,{near - 60},1", tone.Shadowed(.5f), new(3, .5f)));
                }

                gouache.Brush(Shape("80,560 520,560 760,1000 560,1500 60,1400 -40,900"), wood.Lit(1).Faded(.5f), new(90, .1f, 80, 1));
            }));
        }

        /// <summary>A thing so near that it is only colour.</summary>
        private void Near(string thing, SKPoint foot, float height, float blur = 17)
        {
            ThingPainter things = new(painter._items.Palette, painter._items.Drawings);
            Sketch drawing = painter._items.Drawings[thing];
            SKRect place = things.Measure(drawing);
            // Drawings have their own sizes, so the scale comes from the measured height, and the
            // width follows in proportion.
            float scale = height / place.Height;
            // Only a thing that is still fairly sharp gets a shadow where it stands, as the one in
            // OverShoulder with a blur of 9; with the usual 17 it would not be seen. The shadow is
            // added first, to lie below the thing.
            if (blur < 12)
                Scene.Add(canvas => Stand(canvas, SKRect.Create(foot.X - place.Width * scale / 2, foot.Y - height, place.Width * scale, height), blur));
            Scene.Add(Lit(gouache =>
            {
                gouache.IsFine = true;
                // The move comes before the scaling and is therefore in picture units, so the
                // measured values are multiplied by the scale. The middle of the drawing's bottom
                // lands exactly on foot.
                gouache.Canvas.Translate(foot.X - place.MidX * scale, foot.Y - place.Bottom * scale);
                gouache.Canvas.Scale(scale);
                things.Paint(drawing, gouache);
            }, blur));
        }

        /// <summary>Somebody's own hands with the gift, as they see them.</summary>
        private Func<SKBitmap> OwnHands(SKPoint gift, float scale)
        {
            Outfit outfit = painter._people.Outfit(wish.Who, wish.Skin);
            float arm = painter._people.Build(wish.Who).Arm, size = _gift.Size * .95f;
            // The gift lies between two passes over the hands: first what is behind it, then the
            // gift, then thumbs and sleeves. In one pass it would lie either over the thumbs or
            // under the fingers.
            return Lit(gouache =>
            {
                gouache.Canvas.Translate(gift.X, gift.Y);
                gouache.Canvas.Scale(scale);
                gouache.IsFine = true;
                var hands = new HandPainter(gouache, outfit.Colors["skin"]);
                // An outfit with a colour for the forearm has short sleeves, so the arm has to be
                // painted along with the hand.
                bool isBare = outfit.Colors.ContainsKey("forearm");
                foreach (int side in new[] { -1, 1 })
                    InHand(side, () => hands.PaintBehind(isBare ? new(-66, 210) : null));
                // Size applies to the gift alone and is undone afterwards, so the hands keep
                // theirs. Height is subtracted inside the scaling and so counts in the gift's own
                // units.
                gouache.Canvas.Save();
                gouache.Canvas.Scale(size);
                gouache.Canvas.Translate(0, -_gift.Height);
                new ThingPainter(painter._items.Palette, painter._items.Drawings).Paint(painter._items.Drawings[_gift.Drawing], gouache);
                gouache.Canvas.Restore();
                foreach (int side in new[] { -1, 1 })
                {
                    InHand(side, hands.PaintThumbOver);
                    // Cloth is painted with the coarser setting, and the fine one is put back at
                    // the end of the turn for the other hand.
                    gouache.IsFine = false;
                    SKPoint wrist = new(side * (_gift.Reach * size + 20), 96), elbow = new(side * (_gift.Reach * size + 66), 340);
                    SKColor cloth = outfit.Colors["sleeve"];
                    // A short sleeve ends 40 percent of the way from wrist to elbow, at y = 96 +
                    // .4 * 244, about 194; a long one ends at the wrist.
                    SKPoint hem = isBare ? new(float.Lerp(wrist.X, elbow.X, .4f), float.Lerp(wrist.Y, elbow.Y, .4f)) : wrist;
                    // The sleeve widens from 42 to 62 toward the elbow, which is nearer to the
                    // eye.
                    SKPath sleeve = Tube([(hem.X, hem.Y + 14, 42 * arm), ((hem.X + elbow.X) / 2, (hem.Y + elbow.Y) / 2, 52 * arm), (elbow.X, elbow.Y, 62 * arm)]);
                    gouache.Cast(sleeve, 8, 14, 8);
                    gouache.Form(sleeve, cloth, new(20, 80), () =>
                    {
                        // The look-up is part of the condition, so an outfit without stripes skips
                        // the loop. On a long sleeve they lie at 120, 164 and on to 340, six in
                        // all.
                        for (float y = hem.Y + 24; outfit.Colors.TryGetValue("stripes", out SKColor stripe) && y < 360; y += 44)
                            gouache.Brush(Tube([(elbow.X - 130, y + 8, 8), (elbow.X - 10, y + 16, 9), (elbow.X + 110, y, 8)]), stripe, new(2, .3f));
                        gouache.Strokes($"{hem.X - 30},{hem.Y + 54},1 {hem.X + 6},{hem.Y + 70},5 {hem.X + 44},{hem.Y + 60},1;{hem.X - 34},{hem.Y + 120},1 {hem.X + 14},{hem.Y + 138},6 {hem.X + 58},{hem.Y + 122},1", cloth.Shadowed(.6f), new(4, .3f));
                    });
                    Sitter.PaintCuff(gouache, cloth, elbow, hem, arm * 1.04f);
                    gouache.IsFine = true;
                }

                void InHand(int side, Action paint)
                {
                    gouache.Canvas.Save();
                    // Both hands come from one drawing. Scaling by -side leaves it as it is on the
                    // left and mirrors it on the right, and the distance grows with the gift's
                    // size, so that the hands still reach its rim.
                    gouache.Canvas.Translate(side * _gift.Reach * size, 6);
                    gouache.Canvas.Scale(-side, 1);
                    paint();
                    gouache.Canvas.Restore();
                }
            });
        }

        /// <summary>Somebody's back, so near that one sees only a shoulder and the colour of hair.</summary>
        /// <param name="from">The left edge of what is shown.</param>
        private Func<SKBitmap> FromBehind(SKMatrix view, float from = -100)
        {
            // Body and head go to separate sheets, because only the head is to be recoloured
            // before both are laid over each other and blurred.
            return Lit(all =>
            {
                // Out of focus a front is a back, once the face has the colour of what covers the head.
                using SKBitmap body = Pictures.Sheet(Scene.Width, Scene.Height), head = Pictures.Sheet(Scene.Width, Scene.Height);
                using var canvas = new SKCanvas(body);
                canvas.SetMatrix(in view);
                var gouache = new Gouache(canvas);
                gouache.ContinueOn(body);
                PeopleBook people = painter._people;
                new Figure(gouache, people, wish.Who, people.Mood("default", wish.Who), new(wish.Skin, "tired", LooksRight: true))
                {
                    // The figure calls this when it comes to the head, and from then on the same
                    // brush paints on the other sheet.
                    HeadBegins = () => gouache.ContinueOn(head),
                }.Paint();
                Dictionary<string, SKColor> colors = people.Outfit(wish.Who, wish.Skin).Colors;
                // SrcATop colours only what is already painted, and .82 lets a little of the
                // shading through. A cap wins over hair, but "hair" is looked up in either case
                // and must exist in the outfit.
                using (var hair = new SKCanvas(head))
                    hair.DrawColor(colors.GetValueOrDefault("cap", colors["hair"]).Faded(.82f), SKBlendMode.SrcATop);
                // The clip is set after the figure is painted and so limits only what is copied,
                // not the sheets.
                all.Canvas.ClipRect(new(from, 0, Scene.Width, Scene.Height)); // Instruments on backs would only puzzle.
                all.Canvas.DrawBitmap(body, 0, 0, SKSamplingOptions.Default);
                all.Canvas.DrawBitmap(head, 0, 0, SKSamplingOptions.Default);
            }, 30, 7);
        }

        /// <summary>Stone steps from above, and what the wind has left there.</summary>
        private void Steps()
        {
            // A step is 420 high in the picture: 300 of tread and 120 of front.
            const float pitch = 420, tread = 300;
            SKColor stone = IsLampLit ? new(0xffb09cae) : new(0xffdccbb0),
                fallen = wish.Air switch { "petals" => new(0xfff2b9b0), "snow" => new(0xfff4f6ff), _ => new(0xffcf7f3e) };
            // The layer is kept instead of added, since it still has to be softened below.
            Func<SKBitmap> steps = Lit(gouache =>
            {
                gouache.IsFine = true;
                // The turn is the same -6 degrees as in the sitter's matrix in OnSteps; if they
                // differ, somebody sits askew on the steps.
                gouache.Canvas.RotateDegrees(-6, 540, 960);
                for (int step = 0; step < 6; step++)
                {
                    // Tops run from -330 to 1770 in steps of 420, far enough beyond the picture to
                    // fill its corners after the turn.
                    float top = -330 + step * pitch, edge = top + tread;
                    gouache.Form(Shapes.Box(-160, top, 1400, tread + 4), stone.Lit(.3f * Noise.Hash(step, wish.Seed, 8)), new(0, 2) { Streaks = .08f }, () =>
                    {
                        gouache.Brush(Shapes.Box(-160, top - 20, 1400, 70), stone.Shadowed(.8f), new(30, .2f, 0, 1));
                        for (int joint = 0; joint < 2; joint++)
                        {
                            // The first joint falls between 0 and 600, the second between 700 and
                            // 1300, so they do not come closer than 100 to each other.
                            float x = 700 * joint + 600 * Noise.Hash(step, joint, wish.Seed);
                            gouache.Strokes($"{x},{top},2 {x + 5},{top + 150},3 {x - 3},{edge},2", stone.Shadowed(1.1f), new(2.4f, .3f));
                        }
                    });
                    // The front of a step lies in shadow, and throws one on the step below.
                    gouache.Form(Shapes.Box(-160, edge, 1400, pitch - tread), stone.Shadowed(1.7f), new(0, 2) { Streaks = .12f });
                    gouache.Brush(Shapes.Box(-160, edge + pitch - tread - 8, 1400, 60), new SKColor(0xff3c2448).Faded(.5f), new(34, 0, 0, 1));
                    gouache.Strokes($"-160,{edge},4 540,{edge + 2},7 1240,{edge - 1},4", stone.Lit(1.1f), new(2, .5f));
                    // Tufts are centred on the seam with the next step, which is painted later and
                    // covers their lower halves, so they seem to grow out of the corner.
                    for (int tuft = 0; tuft < 5; tuft++)
                        gouache.Brush(Oval(1200 * Noise.Hash(step, tuft, 31), edge + pitch - tread, 30 + 60 * Noise.Hash(tuft, step, 4), 16), new(0xff7f9455), new(6, .9f));
                    for (int leaf = 0; leaf < 9; leaf++)
                    {
                        // Leaves stay between 40 and 280 on a tread of 300, clear of the front.
                        // Their numbers do not depend on the seed, so they lie alike in all
                        // keepsakes; joints, tones and patches of light differ.
                        float x = 1200 * Noise.Hash(step, leaf, 17), y = top + 40 + (tread - 60) * Noise.Hash(leaf, step, 18);
                        SKPath shape = Shapes.Leaf(x, y, 34 + 16 * Noise.Hash(leaf, step, 5), 15, 360 * Noise.Hash(leaf, step, 19));
                        gouache.Cast(shape, 5, 7, 3);
                        gouache.Form(shape, fallen, new(5, 30));
                    }
                }

                // Light through leaves, and the shadow of whoever sits there.
                for (int spot = 0; spot < 26; spot++)
                    gouache.Brush(Oval(1080 * Noise.Hash(spot, wish.Seed, 41), 1920 * Noise.Hash(spot, wish.Seed, 42), 40 + 90 * Noise.Hash(spot, 3, 43),
                        26 + 50 * Noise.Hash(spot, 4, 44), -30), new SKColor(0xfffff0c4).Faded(.3f), new(26, 0, 0, 1));
                // The shadow has a fixed place that fits the sitter in OnSteps; whoever moves the
                // one has to move the other.
                gouache.Brush(Shape("420,900 800,860 980,1040 960,1300 840,1640 560,1660 460,1300"), new(58, 34, 78, 135), new(34, 0, 0, 1));
            });
            Scene.Add(() =>
            {
                using SKBitmap sharp = steps();
                // The sharp bitmap belongs to this function and is released once the softened one
                // is made.
                return Lens.Blur(sharp, 4);
            });
        }

        /// <summary>A window between viewer and room: bars, a sill, frost or the shine of the sky.</summary>
        private void Pane(bool isCold)
        {
            // The shine is a layer before the bars, so it lies on the glass and not on the wood.
            Scene.Add(canvas =>
            {
                Streak(canvas, 330, 130, .09f);
                Streak(canvas, 540, 40, .07f);
                if (!isCold)
                    return;
                // Frost grows from the four corners and fades to nothing at each radius, which
                // leaves the middle clear for the sitter.
                foreach (var (x, y, radius) in new[] { (60f, 1690f, 420f), (1040f, 1690f, 360f), (1030f, 60f, 330f), (60f, 60f, 300f) })
                    Wash(canvas, Ink.Around(x, y, radius, new(226, 238, 255, 190), new(214, 230, 255, 90), new(214, 230, 255, 0)), SKBlendMode.Screen);
            });
            // The bars are lit from outside, with the colour of the room as light from behind. The
            // exchange must surround the call of Lit and end with the old light, or whatever the
            // framing adds next would be lit like the window.
            KeyLight room = _light;
            _light = new(new(1200, -200), isCold ? new(0xffa9c4ff) : new(0xffffe9c4), isCold ? new(0xff8f9edc) : new(0xffa698c4)) { Back = room.Color, Reach = 3400 };
            SKColor paint = new(0xff5f8a86);
            Scene.Add(Lit(gouache =>
            {
                (float X, float Y, float Width, float Height)[] bars = [(192, -20, 30, 1740), (-20, 236, 1120, 28), (-20, -20, 70, 1740), (1034, -20, 70, 1740),
                    (-20, -20, 1120, 62)];
                // Brush strokes follow the length of each bar: nearly level at 2 degrees for wide
                // ones, nearly upright at 88 for tall ones.
                foreach (var (x, y, width, height) in bars)
                    gouache.Form(Shapes.Box(x, y, width, height), paint, new(7, width > height ? 2 : 88) { Streaks = .4f });
                // The sill begins at 1706 and the upright bars end at 1720, so it has to come
                // after them to hide their ends.
                gouache.Form(Shapes.Box(-20, 1706, 1120, 260), paint.Lit(.1f), new(12, 2) { Streaks = .4f });
                gouache.Strokes("-20,1762,4 540,1766,5 1100,1760,4", paint.Shadowed(1), new(2, .3f));
                if (!isCold)
                    return;
                SKColor snow = new(0xffeef3ff);
                gouache.Form(Shape("-40,1730! -30,1668 90,1650 240,1672 420,1686 640,1680 820,1662 960,1646 1120,1666 1120,1736! 820,1748 560,1738 300,1750"),
                    snow, new(24, 4) { Streaks = .05f });
                // These two heaps rest on the cross bar, whose upper edge is at 236, just above
                // their own base at 240.
                gouache.Form(Shape("40,240! 60,220 150,212 260,224 420,230 560,238! 300,246"), snow, new(8, 4) { Streaks = 0 });
                gouache.Form(Shape("760,240! 860,226 960,214 1040,218 1044,244!"), snow, new(8, 4) { Streaks = 0 });
            }, rim: 5));
            _light = room;
        }

        /// <summary>The cloth of a tent, left and right of its way out.</summary>
        private void Flaps()
        {
            SKColor cloth = new(0xffd59a40);
            KeyLight inside = _light;
            // A weaker rim holds only for the cloth; the former light returns after the layer is
            // made.
            _light = _light with { Rim = .6f };
            Scene.Add(Lit(gouache =>
            {
                foreach (int side in new[] { -1, 1 })
                {
                    // Side mirrors the shape about 540. At the top each flap reaches 30 past the
                    // middle, so they overlap; below, the way out widens to 660 at y = 900 and 940
                    // at the bottom.
                    SKPath flap = Shape($"{540 - side * 30},-60! {540 + side * 700},-60! {540 + side * 700},1990! {540 + side * 470},1990! {540 + side * 420},1500 {540 + side * 330},900 {540 + side * 170},340");
                    // The shadow falls inward, toward the opening, hence the negative side.
                    gouache.Cast(flap, -side * 26, 18, 20);
                    gouache.Form(flap, side < 0 ? cloth : cloth.Shadowed(.3f), new(40, 80) { Streaks = .3f }, () =>
                        gouache.Strokes($"{540 + side * 60},60,2 {540 + side * 330},700,12 {540 + side * 500},1500,3;{540 + side * 120},60,2 {540 + side * 440},700,9 {540 + side * 560},1500,2", cloth.Shadowed(.8f), new(8, .3f)));
                    // A hem, and the band that holds the flap.
                    gouache.Strokes($"{540 + side * 10},60,5 {540 + side * 180},340,7 {540 + side * 340},900,8 {540 + side * 430},1500,8 {540 + side * 478},1990,7", cloth.Lit(.8f), new(2, .2f));
                    gouache.Strokes($"{540 + side * 375},1130,6 {540 + side * 470},1110,9 {540 + side * 600},1140,6", new(0xffb4553c), new(2, .2f));
                }
            }, blur: 3, rim: 6));
            _light = inside;
        }

        /// <summary>A lantern under the roof.</summary>
        private void Lamp(SKPoint place)
        {
            // The foot lies 100 below the given point and the lantern is 330 tall, so the glow
            // sits inside it rather than at its base.
            Near("kept-lantern", new(place.X, place.Y + 100), 330, 3);
            Moving((canvas, time) =>
            {
                // Three whole waves fit into one loop, so a film ends as bright as it began; a
                // broken number would make it jump. The factor stays between .9 and 1.1, which
                // keeps the strongest alpha at .825.
                float flicker = 1 + .1f * MathF.Sin(time * MathF.Tau * 3 / Air.Loop);
                Wash(canvas, Ink.Around(place.X, place.Y, 520, new SKColor(0xffffdc98).Faded(.75f * flicker), new SKColor(0xffffa850).Faded(.24f * flicker),
                    new SKColor(0xffff9a4c).Faded(0)), SKBlendMode.Screen);
            });
        }

        /// <summary>What one sees in the finder of a camera: its corners, the red light, and a cross in the middle.</summary>
        private void Finder()
        {
            Scene.Add(canvas =>
            {
                using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 7, StrokeCap = SKStrokeCap.Round, Color = new(0xe6fff6e2) };
                foreach (var (x, y) in new[] { (-1, -1), (1, -1), (-1, 1), (1, 1) })
                {
                    // The corners stand at 100 and 980 across, 160 and 1600 down. Subtracting the
                    // sign times 110 makes both strokes of a corner point inward.
                    SKPoint corner = new(540 + x * 440, 880 + y * 720);
                    canvas.DrawLine(corner, new(corner.X - x * 110, corner.Y), line);
                    canvas.DrawLine(corner, new(corner.X, corner.Y - y * 110), line);
                }

                // One paint serves for everything, so the order counts: outlines first, then the
                // change to Fill for the solid parts. The three bars begin at 858, 882 and 906 and
                // end at 924, inside the case that ends at 934.
                line.StrokeWidth = 4;
                canvas.DrawRoundRect(850, 210, 84, 40, 8, 8, line);
                line.Style = SKPaintStyle.Fill;
                canvas.DrawRect(936, 222, 7, 16, line);
                for (int part = 0; part < 3; part++)
                    canvas.DrawRect(858 + part * 24, 218, 18, 24, line);
            });
            Moving((canvas, time) =>
            {
                // The light is full for 1.4 of every 2 units of time and then drops to a quarter
                // instead of going out.
                using var red = new SKPaint { IsAntialias = true, Color = new SKColor(0xffe4483c).Faded(time % 2 < 1.4f ? 1 : .25f) };
                canvas.DrawCircle(162, 230, 19, red);
            });
        }

        /// <summary>A slanted band of light on glass.</summary>
        private static void Streak(SKCanvas canvas, float x, float width, float strength)
        {
            using SKPath band = Shapes.Polygon(x + 420, -20, x + 420 + width, -20, x - 340 + width, 1940, x - 340, 1940);
            // The band leans 760 to the left on its way down, and its left edge passes x itself a
            // little below the middle. Screen can only brighten, so what lies behind the glass
            // stays visible.
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White.Faded(strength), BlendMode = SKBlendMode.Screen };
            canvas.DrawPath(band, paint);
        }
    }
}
