using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Curves;

namespace Solvira.Studio.People;

// Hands, and what they hold.
internal sealed partial class Figure
{
    /// <summary>How a hand is held, on a hand that points along x with its thumb above.</summary>
    /// <param name="Fingers">Place at the palm, direction in degrees and length of each.</param>
    /// <param name="Curl">Bends the ends of the fingers.</param>
    private sealed record HandShape((float X, float Y, float Turn, float Length)[] Fingers, float Curl, string Thumb)
    {
        public static readonly HandShape
            Open = new([(56, -25, -15, 60), (62, -8, -4, 70), (61, 9, 7, 64), (54, 24, 20, 50)], 3, "2,-14,16 24,-44,12.6 36,-66,9.4"),
            Fist = new([(40, -26, 4, 26), (43, -9, 2, 29), (41, 8, -2, 28), (36, 24, -4, 23)], 0, "4,-16,14 32,-34,12.5 60,-22,10"),
            Relaxed = new([(54, -22, 6, 46), (60, -7, 8, 56), (58, 8, 10, 52), (51, 21, 14, 42)], 22, "2,-14,15 28,-36,12 50,-38,8.8"),
            Flat = new([(58, -24, -4, 56), (63, -8, 0, 66), (61, 8, 3, 60), (54, 23, 8, 46)], 6, "4,-16,14 38,-38,12 70,-44,8.5");

        public static HandShape Of(string name) => name switch
        {
            "open" => Open,
            "fist" => Fist,
            "relaxed" => Relaxed,
            _ => Flat,
        };

        /// <summary>A line along a finger, in its middle or beside it.</summary>
        public MeasuredPoint[] Line(int finger, float from, float across, float radius)
        {
            var (x, y, turn, length) = Fingers[finger];
            var (sine, cosine) = MathF.SinCos(turn * MathF.PI / 180);
            var (endSine, endCosine) = MathF.SinCos((turn + Curl) * MathF.PI / 180);
            float half = length / 2;
            return across == 0
                ? [At(from, radius), At(half, radius * 1.03f), At(length, radius * .8f)]
                : [At(from, .9f), At(half, radius), At(length - 3, .6f)];

            MeasuredPoint At(float distance, float width) => distance < half
                ? (x + distance * cosine - across * sine, y + distance * sine + across * cosine, width)
                : (x + half * cosine + (distance - half) * endCosine - across * endSine, y + half * sine + (distance - half) * endSine + across * endCosine, width);
        }
    }

    /// <summary>Fingers point along the angle, the thumb lies on the side 1 or -1.</summary>
    /// <param name="arm">The bare forearm, which is one shape with its hand; null where a sleeve ends at the wrist.</param>
    private void PaintHand(SKPoint wrist, float angle, int thumbSide, string kind, SKColor skin, SKPath? arm)
    {
        SKMatrix turn = SKMatrix.CreateTranslation(wrist.X, wrist.Y).PreConcat(SKMatrix.CreateRotationDegrees(angle))
            .PreConcat(SKMatrix.CreateScale(_build.Arm, _build.Arm * thumbSide));
        SKPoint OnHand(float x, float y, float _) => turn.MapPoint(x, y);

        HandShape shape = HandShape.Of(kind);
        bool isFist = shape == HandShape.Fist;
        SKPath hand = Shape("18,-29 34,-34 62,-33 70,-4 62,30 34,33 18,28", OnHand);
        for (int finger = 0; finger < 4; finger++)
            hand = Joined(hand, Tube(shape.Line(finger, -14, 0, finger == 3 ? 9 : 10.4f), OnHand));

        // The wrist goes on into the arm, so it throws no shadow there.
        _gouache.Cast(arm == null ? hand : Joined(hand, arm), 5, 14, 5);
        hand = Joined(hand, Shape("-24,-21 2,-23 34,-34 62,-33 70,-4 62,30 34,33 2,23 -24,20", OnHand));
        if (arm != null)
            hand = Joined(hand, arm);
        if (!isFist)
            PaintThumb();
        _gouache.Form(hand, skin, new(arm == null ? 11 : 15, arm == null ? 40 : angle) { Streaks = 0, Deep = skin.SkinShadowed(.26f), Shade = .32f }, () =>
        {
            // The ball of the thumb and the edge of the hand turn away; what lies between has no patch of its own.
            _gouache.Brush(Shape("-6,14 22,17 48,18 72,24 60,44 20,44 -10,34", OnHand), skin.SkinShadowed(.34f), new(6, .15f, angle, .8f));
            for (int finger = 0; finger < 3; finger++)
                _gouache.Brush(Tube(shape.Line(finger, isFist ? 2 : -4, 8.6f, 1.7f), OnHand), skin.SkinShadowed(.85f), new(.8f, .2f));
            PaintKnuckles();
        });
        if (isFist)
            PaintThumb();

        void PaintKnuckles()
        {
            for (int finger = 0; finger < 3; finger++)
            {
                var (x, y, _, _) = shape.Fingers[finger];
                // An open hand shows its palm: there the lines run across instead.
                SKPath mark = shape == HandShape.Open
                    ? Tube([(x - 34 + 6 * finger, y - 2, .5f), (x - 24 + 4 * finger, y + 7, 1.5f), (x - 22, y + 17, .5f)], OnHand)
                    : Tube([(x - 7, y - 5, .5f), (x - 3, y, 1.6f), (x - 7, y + 5, .5f)], OnHand);
                _gouache.Brush(mark, skin.SkinShadowed(.55f), new(1, .2f));
            }
        }

        void PaintThumb()
        {
            SKPath thumb = Tube(shape.Thumb, OnHand);
            if (isFist)
                _gouache.Brush(thumb.Moved(1, 4), skin.SkinShadowed(.9f), new(1.5f, .1f));
            _gouache.Form(thumb, isFist ? skin : skin.SkinShadowed(.1f), new(6, 20) { Streaks = 0, Deep = skin.SkinShadowed(.25f), Shade = .3f });
        }
    }

    /// <summary>Things that the forearm then holds to the body.</summary>
    private void PaintHugged(string thing, SKPoint wrist)
    {
        _gouache.Canvas.Save();
        if (thing == "hen")
        {
            _gouache.Canvas.Translate(wrist.X + 10, wrist.Y - 44);
            _gouache.Canvas.Scale(.62f);
            new Animal(_gouache, _book.Animals, _mood).Paint("hen-itself");
        }
        else
        {
            // Held up, the ledger is something to hide behind.
            _gouache.Canvas.Translate(0, thing == "ledger-high" ? -248 : 0);
            Wear(_book.Drawings["ledger"], movable: false);
        }

        _gouache.Canvas.Restore();
    }

    /// <summary>Things with the fingers around them.</summary>
    private void PaintHeld(string thing, SKPoint wrist, int side)
    {
        if (thing == "strap")
        {
            PaintGrip(wrist.X - 14, wrist.Y - 56, -side * 34, 8);
            return;
        }

        _gouache.Canvas.Save();
        _gouache.Canvas.Translate(wrist.X, wrist.Y);
        _gouache.Canvas.Scale(side, 1);
        new SketchPainter(_gouache, ColorOf, _book.Drawings).Paint(_book.Drawings[thing + "-in-hand"]);
        _gouache.Canvas.Restore();
        if (thing == "cup")
            PaintGrip(wrist.X + side * 16, wrist.Y - 56, -side * 46, 4);
        else
            PaintGrip(wrist.X + side * 4, wrist.Y - 28, -side * 44, 2);
    }

    /// <summary>Four fingers closed around a thing, stacked like the rungs of a ladder.</summary>
    private void PaintGrip(float x, float y, float reachX, float reachY)
    {
        SKColor skin = Color("skin");
        ReadOnlySpan<float> lengths = [1, 1.08f, 1.08f, .84f];
        for (int finger = 0; finger < 4; finger++)
        {
            float startX = x + 3 * finger, startY = y + 19 * finger, length = lengths[finger];
            SKPath path = Tube(
            [
                (startX, startY, 10.5f), (startX + reachX * length * .55f, startY + reachY * length * .55f - 2, 10.7f),
                (startX + reachX * length, startY + reachY * length, 8.6f),
            ]);
            _gouache.Brush(path.Moved(3, 4), skin.SkinShadowed(), new(1.6f, .1f));
            _gouache.Form(path, skin, new(5, 20) { Streaks = 0, Deep = skin.SkinShadowed(.3f), Shade = .3f });
        }
    }
}
