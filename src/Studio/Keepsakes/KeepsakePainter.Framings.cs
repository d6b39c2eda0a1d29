/*
 * Composes a keepsake as layers in Scene, one method for one framing, from what is far to what is
 * near. Most methods place the gift in the figure's own coordinates, build a view with See, and
 * draw the sitter through it; whatever else must meet the gift gets its place from view.MapPoint.
 * The order of calls matters: what is added later covers what came before, and a change of _light
 * has to come before the layers that it should light.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Curves;

namespace Solvira.Studio.Keepsakes;

internal sealed partial class KeepsakePainter
{
    private sealed partial class Work
    {
        /// <summary>
        /// The table is added after the sitter and hides the lower body, and the blurred thing
        /// comes last because it stands nearest. Breathe works in the picture's coordinates, so it
        /// gets the mapped gift and not the figure's own point.
        /// </summary>
        public void AcrossTable()
        {
            const float scale = 1.74f;
            SKPoint gift = Held(498, 866);
            SKMatrix view = See(510, 150 + Stature, new(525, 225), scale, -1.5f);
            Behind();
            Scene.Add(Sit(new(gift, 1.12f) { LooksRight = LooksRight, Elbows = new(262, 1015) }, view).Draw);
            Table(1630);
            Watch(new(778, 1370, 1088, 1705));
            Breathe(view.MapPoint(gift), scale * 1.1f);
            Near(Pick(3, "plant", "bouquet", "jar-of-honey"), new(30, 1930), 430);
        }

        /// <summary>
        /// The light is moved to 60 units above the gift before anything is added, so that the room
        /// and the sitter share it. Pane follows the sitter, which puts the bars in front, and the
        /// witness follows Pane, so it sits on the viewer's side.
        /// </summary>
        public void ThroughWindow()
        {
            const float scale = 1.68f;
            SKPoint gift = Held(506, 850);
            SKMatrix view = See(510, 150 + Stature, new(600, 372), scale, 1.2f);
            LightFrom(view.MapPoint(gift.X, gift.Y - 60));
            Behind(30, 1.5f);
            Scene.Add(Sit(new(gift, 1.1f) { LooksRight = LooksRight, Elbows = new(255, 1000) }, view).Draw);
            Breathe(view.MapPoint(gift), scale);
            Pane(wish.Air == "snow");
            bool isLeft = view.MapPoint(gift).X > 540; // Never before the hand that holds the gift.
            // The two places mirror each other about the middle, 540: 60 to 330 on the left, 750
            // to 1020 on the right. The witness on the left looks right, toward the gift.
            Watch(isLeft ? new(60, 1400, 330, 1712) : new(750, 1400, 1020, 1712), looksRight: isLeft);
        }

        /// <summary>
        /// The hands are the viewer's own here, so no sitter is drawn and the gift's point is
        /// already one of the picture. That is why NoteGift is called by hand, with a plain
        /// translation.
        /// </summary>
        public void OverShoulder()
        {
            const float scale = 3.1f;
            Behind(40, 1.3f, .5f, .3f);
            TableFromAbove(500);
            Near(Pick(3, "jar-of-honey", "plant", "books"), new(930, 650), 330, 9);
            SKPoint gift = Held(630, 960);
            // The .95 is the same by which OwnHands shrinks the gift; change both together.
            NoteGift(SKMatrix.CreateTranslation(gift.X, gift.Y), scale * .95f);
            Scene.Add(OwnHands(gift, scale));
            Breathe(gift, scale * .8f);
            Watch(new(330, 420, 600, 690), looksRight: true, blur: 5);
            Scene.Add(FromBehind(See(510, 340, new(-250, 420), 2.2f, -6)));
            _words = new(640, 1800);
        }

        /// <summary>
        /// The sitter goes through two matrices: view, as elsewhere, and then high, which bends the
        /// whole figure as if seen from above.
        /// </summary>
        public void OnSteps()
        {
            SKPoint gift = Held(506, 1000);
            SKMatrix view = See(510, 150 + Stature, new(540, 180), 1.5f);
            Steps();
            // The sitter is kept in a variable because its drawing is wrapped in another matrix
            // below.
            Sitter sitter = Sit(new(gift, 1.4f) { LooksRight = LooksRight, Elbows = new(264, 960), HasLap = true, Tilt = 2 }, view);

            // From above, the head is nearer than the feet.
            SKMatrix high = SKMatrix.CreateTranslation(540, 190).PreConcat(SKMatrix.CreateRotationDegrees(-6)).PreConcat(SKMatrix.CreateScale(1.34f, 1.24f))
                .PreConcat(new(1, 0, 0, 0, 1, 0, 0, .00034f, 1)).PreConcat(SKMatrix.CreateTranslation(-540, -180));
            // The matrices act from the last to the first: pivot to zero, perspective, scale,
            // turn, and back. The perspective divides by 1 + .00034y, so 1000 units below the
            // pivot the width is scaled by 1.34 / 1.34 = 1, while at the pivot it is 1.34.
            Scene.Add((canvas, time) =>
            {
                canvas.Save();
                canvas.Concat(in high);
                sitter.Draw(canvas, time);
                canvas.Restore();
            });
            // The gift takes the same way as the drawing, first through view, then through high;
            // the other order would put the breath beside it.
            Breathe(high.MapPoint(view.MapPoint(gift)), 1.3f);
            Watch(new(770, 1130, 1070, 1440));
        }

        /// <summary>
        /// The room in the glass is a scene of its own, drawn through a clip inside the outer one.
        /// The frame is added after it and covers the rim of the clip.
        /// </summary>
        public void InMirror()
        {
            // Left edge and half the width give 540 for both arches, 130 + 410 and 84 + 456, which
            // leaves a frame 46 wide at each side.
            SKPath glass = Shapes.Arch(130, 820, 1480, 1590, 1.05f), frame = Shapes.Arch(84, 912, 1572, 1636, 1.05f);
            Scene.Add(Lit(gouache =>
            {
                SKColor wall = IsLampLit ? new(0xff8f6a5c) : new(0xffd9c6a4);
                gouache.Form(Shapes.Box(-40, -40, 1160, 2000), wall, new(0, 84) { Streaks = .35f });
                gouache.Cast(frame, 34, 40, 24);
            }));

            SKPoint gift = Held(506, 800);
            SKMatrix view = See(510, 150 + Stature, new(560, 340), 1.56f, 2);
            var inside = new Scene();
            Scene outside = Scene;
            // Behind and the sitter add to whatever Scene holds, so the field is exchanged while
            // they run and must be put back before the outer layers follow.
            Scene = inside;
            Behind(20, 1.4f);
            Scene.Add(Sit(new(gift, 1) { LooksRight = LooksRight, Elbows = new(284, 905) }, view).Draw);
            // Face and gift were noted on the inner scene and are copied, or the outer one would
            // not know them.
            Scene = outside;
            (Scene.Face, Scene.Gift) = (inside.Face, inside.Gift);
            Scene.Add((canvas, time) =>
            {
                canvas.Save();
                canvas.ClipPath(glass, antialias: true);
                inside.Draw(canvas, time);
                // Tint and shine are drawn before Restore, so they stay within the glass.
                Wash(canvas, new(new SKColor(190, 214, 224, 26)), SKBlendMode.SrcOver);
                Streak(canvas, 250, 150, .16f);
                Streak(canvas, 460, 44, .12f);
                canvas.Restore();
            });
            Scene.Add(Lit(gouache =>
            {
                gouache.Form(frame.Without(glass), new(0xffb98245), new(16, 80), () =>
                {
                    using SKPath inner = Shapes.Arch(112, 856, 1516, 1608, 1.05f), line = Shapes.Arch(106, 868, 1528, 1614, 1.05f);
                    gouache.Fill(line.Without(inner), new(0xff7a4c2c));
                });
            }, rim: 6));
            Table(1700);
            Near("bouquet", new(110, 1960), 520);
            // Only what lies right of 770 is shown of the back, which keeps most of the mirror
            // free.
            Scene.Add(FromBehind(See(510, 340, new(1130, 1560), 1.9f, 8), from: 770));
            _words = new(500, 1850);
        }

        public void HandsAlone()
        {
            const float scale = 3.35f;
            SKPoint gift = Held(508, 880 + Stature * .6f);
            // See gets the gift's own point as its anchor, not one near the head as in the wider
            // framings, since the gift is what must stay in view here.
            SKMatrix view = See(gift.X, gift.Y, new(520, 860), scale, -4);
            Behind(40, 1.8f);
            Scene.Add(Sit(new(gift, 1.12f) { Elbows = new(246, 1040) }, view, softness: 12).Draw);
            Table(1230);
            Breathe(view.MapPoint(gift), scale * .85f);
            Watch(new(420, 1240, 1060, 1640), blur: 2.5f);
            Near(Pick(3, "jar-of-honey", "plant", "books"), new(60, 1960), 560);
        }

        public void HandsAndSmile()
        {
            const float scale = 2.9f;
            // Stature counts for .8 here and .6 in HandsAlone; the view below follows the gift, so
            // both have to use the same point.
            SKPoint gift = Held(505, 838 + Stature * .8f);
            SKMatrix view = See(gift.X, gift.Y, new(530, 1130), scale, -3);
            Behind(40, 1.8f);
            Scene.Add(Sit(new(gift, 1.1f) { Elbows = new(250, 1000) }, view, softness: 7).Draw);
            Table(1610);
            Breathe(view.MapPoint(gift), scale * .9f);
            Near(Pick(3, "jar-of-honey", "plant", "books"), new(990, 1960), 460);
        }

        public void NoseToNose()
        {
            const float scale = 2.25f;
            // Y grows downward, so adding Tall lowers a tall gift, away from the face.
            SKPoint gift = Held(500, 742 + _gift.Tall);
            SKMatrix view = See(505, 360 + Stature, new(545, 650), scale, -3);
            LightFrom(view.MapPoint(gift.X, gift.Y - 60));
            Behind(34, 1.5f);
            Scene.Add(Sit(new(gift, 1.05f) { LooksRight = LooksRight, Elbows = new(240, 960) }, view).Draw);
            Breathe(view.MapPoint(gift), scale);
        }

        /// <summary>
        /// The sitter is drawn in two parts with the table between them: the body behind its edge,
        /// the hands on top of it.
        /// </summary>
        public void Dreaming()
        {
            const float scale = 1.74f;
            int side = LooksRight ? 1 : -1;
            // The gift lies on the side away from the look: x is 448 for somebody who looks right
            // and 572 otherwise.
            SKPoint gift = new(510 - side * 62, 900 - _gift.Height);
            SKMatrix view = See(510, 150 + Stature, new(525, 245), scale, 1.5f * side);
            Behind();
            Sitter sitter = Sit(new(gift, 1.14f) { LooksRight = LooksRight, Elbows = new(290, 1015), Dreams = side, Tilt = -7 }, view);
            Scene.Add(sitter.DrawBody);
            Table(1560);
            // The shadow under the gift needs the table below it and the hands above it, so it
            // stands between the two.
            Scene.Add(canvas => Stand(canvas, SKRect.Create(view.MapPoint(gift).X - 130, view.MapPoint(gift).Y, 260, 40), 8));
            Scene.Add(sitter.DrawHands);
            Breathe(view.MapPoint(gift), scale * 1.1f);
            Near(Pick(3, "plant", "books", "jar-of-honey"), new(side < 0 ? 1010 : 60, 1930), 400);
        }

        public void BeforeTheLight()
        {
            const float scale = 1.95f;
            // One sign moves everything together: looking right puts the gift at 606, the view's
            // anchor at 430 and the sun at 870; looking left mirrors gift and sun about their
            // middles, to 414 and 210.
            int way = LooksRight ? 1 : -1;
            SKPoint gift = new(510 + way * 96, 850 + _gift.Tall);
            SKMatrix view = See(505, 360 + Stature, new(540 - way * 110, 690), scale, way * 2);
            SKPoint sun = new(540 + way * 330, 520);
            _light = new(sun, new(0xffffc880), new(0xff9a80b4), 1900) { Back = new(0xffffb070) };
            Behind(38, 1.5f);
            // The glow is screened over the background before the sitter is added, so that it does
            // not bleach the figure, which should stand dark against it.
            Scene.Add(canvas => Wash(canvas, Ink.Around(sun.X, sun.Y, 1300, new SKColor(0xffffd690).Faded(.9f), new SKColor(0xffff9c60).Faded(.5f), new SKColor(0xffb8607c).Faded(.1f)),
                SKBlendMode.Screen));
            Scene.Add(Sit(new(gift, 1.08f) { LooksRight = LooksRight, Elbows = new(250, 990), IsProfile = true }, view).Draw);
            Breathe(view.MapPoint(gift), scale);
        }

        public void InTent()
        {
            const float scale = 1.74f;
            SKPoint gift = new(505, 850);
            SKMatrix view = See(510, 150 + Stature, new(545, 470), scale, -1);
            // The light sits at the same point as the lantern that Lamp draws below; move both
            // together. Using "with" keeps the other properties of the light that was there.
            _light = _light with { From = new(540, 330), Color = new(0xffffc078), Shade = new(0xff8a7cb4), Reach = 1700 };
            Behind(24, 1.3f);
            Scene.Add(Sit(new(gift, 1.1f) { LooksRight = LooksRight, Elbows = new(250, 1000) }, view).Draw);
            Breathe(view.MapPoint(gift), scale);
            Flaps();
            Lamp(new(540, 330));
        }

        public void BelowParasol()
        {
            const float scale = 1.5f;
            SKPoint gift = Held(506, 905);
            SKMatrix view = See(510, 150 + Stature, new(540, 520), scale, -1);
            Behind(26, 1.3f);
            Scene.Add(Lit(gouache =>
            {
                gouache.IsFine = true;
                // Canvas steps act on the drawing in reverse: it is turned about its own origin,
                // then enlarged, then moved. The end of the stem therefore stays in place
                // whichever way the parasol leans.
                gouache.Canvas.Translate(view.MapPoint(gift.X, 290)); // Where the stem ends.
                gouache.Canvas.Scale(1.62f);
                gouache.Canvas.RotateDegrees(LooksRight ? 17 : -17);
                new ThingPainter(painter._items.Palette, painter._items.Drawings).Paint(painter._items.Drawings["parasol-open"], gouache);
            }));
            Scene.Add(Sit(new(gift, 1.45f) { LooksRight = LooksRight, Elbows = new(250, 1010) }, view).Draw);
        }

        public void ThroughCamera()
        {
            const float scale = 2.05f;
            SKMatrix view = See(505, 360 + Stature, new(530, 700), scale, -2);
            Behind(30, 1.4f);
            // Nothing is held, because the gift is the camera itself: the hands are hidden, and
            // the finder goes over everything at the end.
            Scene.Add(Sit(new(new(505, 1400)) { LooksRight = LooksRight, HidesHands = true }, view).Draw);
            Finder();
        }
    }
}
