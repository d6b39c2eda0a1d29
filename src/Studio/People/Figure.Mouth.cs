/*
 * Paints the mouth, beard and moustache of a head whose axes are already set on the canvas.
 * PaintMouth asks a MouthShape, built anew from face and mood, for outlines seen from the front,
 * and sends them through OnFace to turn them with the head. It then paints one of three mouths: a
 * round one, an open one with its inside, or a closed one with a seam. PaintHead calls the beard
 * before the mouth and the moustache after it, and the code relies on that order.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Curves;
using static Solvira.Studio.Painting.MeasuredPoint;

namespace Solvira.Studio.People;

// Mouth, beard and moustache, in the axes of the head.
internal sealed partial class Figure
{
    /// <summary>The height at which the lips meet.</summary>
    private const float MouthHeight = 100;

    /// <summary>
    /// These are the same for everybody, while lips and beard take their colours from the outfit.
    /// </summary>
    private static readonly SKColor Throat = new(92, 30, 36), Tongue = new(196, 84, 80), Teeth = new(250, 238, 220);

    private void PaintMouth(SKColor skin)
    {
        var mouth = new MouthShape(_face, _mood);
        SKColor lip = Color("lips");
        // The beard is already painted at this point, and a shadow in the colour of skin would lie
        // on top of it.
        if (_face.Beard == 0)
            _gouache.Brush(Shape(mouth.Hollow(), OnFace), skin.SkinShadowed(.5f), new(1.6f, .35f, 5, .3f));
        // A round mouth is two filled rings, lip colour below and throat above, the inner one 5
        // units narrower on each side. It returns early, so it gets no teeth, tongue, seam or
        // smile folds.
        if (mouth.IsRound)
        {
            _gouache.Fill(Shape(mouth.Ring(3, mouth.Upper * .45f, 7), OnFace), lip.Shadowed(.1f));
            _gouache.Fill(Shape(mouth.Ring(-2, -1, 7), OnFace), Throat);
            return;
        }

        _gouache.Fill(Shape(mouth.LowerLip(), OnFace), lip.Lit(.08f));
        _gouache.Fill(Shape(mouth.UpperLip(), OnFace), lip.Shadowed(.35f));
        // The lips go first, because the hole or the seam covers the place where they meet.
        if (_mood.Open > .05f)
            PaintInside(mouth);
        else
            _gouache.Fill(Tube(mouth.Seam(), (x, y, _) => OnFace(x, y, 9 * (1 - Math.Abs(x) / 40))), lip.Shadowed(.7f).SkinShadowed(.6f));
        if (_mood.Smile > .5f)
            PaintSmileFolds(mouth, skin);
    }

    private void PaintInside(MouthShape mouth)
    {
        SKPath hole = Shape(mouth.Hole(), OnFace);
        _gouache.Fill(hole, Throat);
        // Teeth and tongue are drawn larger than the opening and are cut to it here.
        _gouache.Inside(hole, () =>
        {
            // Bared teeth with a falling mouth fill the whole opening, parted by one dark line.
            // The return leaves only this callback and skips the tongue.
            if (_mood.Smile < 0 && _mood.Teeth)
            {
                // Clenched.
                _gouache.Canvas.DrawColor(new(246, 232, 212));
                _gouache.Fill(Tube(mouth.Bite(), OnFace), Throat);
                return;
            }

            // The tongue comes first, so that the upper teeth hang in front of it.
            _gouache.Fill(Shape(mouth.TongueTip(), OnFace), Tongue);
            if (_mood.Teeth)
                _gouache.Fill(Shape(mouth.UpperTeeth(), OnFace), Teeth);
        });
    }

    private void PaintSmileFolds(MouthShape mouth, SKColor skin)
    {
        // A young face keeps a faint fold of alpha 40, and age 1 or more gives 250.
        SKColor fold = skin.SkinShadowed(.75f).WithAlpha((byte)(40 + 210 * Math.Clamp(_face.Age, 0, 1)));
        // y grows downward, so a smile of 1 lifts the corners from 100 to 90.
        float width = mouth.Width, corner = MouthHeight - mouth.Smile;
        foreach (int side in new[] { -1, 1 })
            _gouache.Brush(Tube([(side * (width + 5), corner - 9, .6f), (side * (width + 10), corner - 1, 2), (side * (width + 7), corner + 8, .6f)], OnFace),
                fold, new(1, .3f));
    }

    private void PaintBeard()
    {
        if (_face.Beard <= 0)
            return;
        // Beard is both the switch and the length in units.
        float wide = _face.Width, jaw = _face.Jaw * 9, length = _face.Beard;
        SKColor color = Color("beard");
        // Without a mapping the points are plain head coordinates, so width is applied by hand.
        // The length counts in full at the chin and less up the sides: 40 lowers the chin from 172
        // to 212, and both jaw corners end at y 124.
        SKPath beard = Shape(
        [
            Corner(-101 * wide, 50), (-88 * wide, 80), (-66, 88), (-46, 78), (-16, 88), (10, 98), (40, 84), (72 * wide, 50), (88 * wide, 0),
            Corner(90 * wide, -30), (108 * wide, -20), (106 * wide + jaw, 50), (90 * wide + jaw, 104 + length * .5f), (50 * wide + jaw, 146 + length),
            (0, 172 + length), (-36, 172 + length), (-66 * wide, 150 + length * .8f), (-88 * wide, 112 + length * .3f),
        ]);
        _gouache.Form(beard, color, new(18, 78) { Light = .25f }, () =>
        {
            // Light locks on one side and dark ones on the other model the beard. Their places are
            // fixed and do not follow its length.
            _gouache.Strokes("-70,100,1 -66,130,7 -44,160,1;-30,126,1 -26,146,7 -10,166,1;20,110,1 20,140,8 6,164,1;-88,86,1 -82,110,6 -70,130,1",
                color.Lit(.9f), new(3, .8f, 0, .15f));
            _gouache.Strokes("50,90,1 50,126,9 30,156,1;84,30,1 88,70,9 70,112,1;0,120,1 2,140,5 -8,160,1", color.Shadowed(.9f), new(3, .7f, 0, .15f));
        });
    }

    private void PaintMoustache(SKColor skin)
    {
        if (_face.Moustache <= 0)
            return;
        SKColor color = Color("beard");
        // Smiling and opening the mouth raise the moustache, more toward the tips: a smile of 1
        // gives a lift of 5, which raises the inner end by 1 and the tip by 6.5.
        float full = _face.Moustache, lift = _mood.Smile * 5 + _mood.Open * 3;
        const float top = MouthHeight - 16;
        foreach (int side in new[] { -1, 1 })
        {
            // With a fullness of 1 the tip rests at x 41 and y 100, the height where the lips
            // meet. The depth shrinks from 13 at the middle to about 1 there, so that the hair
            // follows the curve of the lip.
            SKPath half = Shape(
            [
                (-3 * side, top - 4 - lift * .2f), (14 * side, top - 3 - lift * .3f), (30 * side, top + 5 - lift),
                Corner((36 + 5 * full) * side, top + 12 + 4 * full - lift * 1.3f), (26 * side, top + 12 + 2 * full - lift * .8f),
                (12 * side, top + 9 + 2 * full - lift * .4f), (-2 * side, top + 8),
            ], (x, y, _) => OnFace(x, y, 13 * (1 - Math.Abs(x) / 46)));
            // The shadow on the skin goes first, a little lower, and the hair then covers all but
            // its lower edge.
            _gouache.Brush(half.Moved(1, 4), skin.SkinShadowed(.8f), new(2, .2f));
            _gouache.Form(half, side < 0 ? color.Lit(.2f) : color.Shadowed(.12f), new(5, 10 * side));
        }
    }

    /// <summary>The outlines of one mouth for a face and a feeling, measured on a face seen from the front.</summary>
    private readonly struct MouthShape(Face face, Mood mood)
    {
        private const float Y = MouthHeight;

        /// <summary>
        /// The skew is added at the left corner and subtracted at the right, so one sinks as the
        /// other rises. The lower lip is at least 9 thick, even where lips of .7 would give 7.
        /// </summary>
        private readonly float _skew = mood.Skew * 6, _open = mood.Open * 32, _lower = MathF.Max(9, 10 * face.Lips);

        public float Width { get; } = 28 * face.Mouth * mood.Wide;

        /// <summary>How far the corners rise.</summary>
        public float Smile { get; } = mood.Smile * 10;

        /// <summary>The thickness of the upper lip.</summary>
        public float Upper { get; } = 7 * face.Lips;

        /// <summary>A small round mouth says "oh".</summary>
        public bool IsRound => mood.Open > .3f && mood.Wide < .8f;

        /// <summary>
        /// An opening mouth drops the lower lip much more than it raises the upper: fully open,
        /// _open is 32, the top moves up by 7 and the bottom down by 29.
        /// </summary>
        private float Top => -_open * .22f;

        private float Bottom => _open * .9f;

        /// <summary>Below the lower lip; it seats the mouth in the face.</summary>
        public MeasuredPoint[] Hollow()
        {
            // Starts under the lower lip, so the shadow sinks with it: closed, with lips of 1, the
            // edge lies at 110.
            float edge = Y + Bottom + _lower;
            return [Corner(-Width * .62f, edge + 1, 4), (0, edge + 4, 6), Corner(Width * .62f, edge + 1, 4), (Width * .3f, edge + 10, 4),
                (-Width * .25f, edge + 10, 4)];
        }

        /// <summary>
        /// An oval about y 104 that ignores smile and skew. The arguments widen it on each side, so
        /// one outline serves both lip and opening; .7 and .68 place the diagonal points close to
        /// those of a true ellipse.
        /// </summary>
        public MeasuredPoint[] Ring(float wider, float higher, float depth)
        {
            float x = Width * .92f + wider, y = _open * .8f + higher;
            return
            [
                (0, Y + 2 - y, depth), (x * .72f, Y + 2 - y * .68f, depth), (x, Y + 4, depth - 2), (x * .7f, Y + 6 + y * .68f, depth),
                (0, Y + 6 + y, depth), (-x * .7f, Y + 6 + y * .68f, depth), (-x, Y + 4, depth - 2), (-x * .72f, Y + 2 - y * .68f, depth),
            ];
        }

        /// <summary>
        /// Runs along the inner edge and back along the outer one. It stops at .74 of the width,
        /// leaving the corners to the upper lip.
        /// </summary>
        public MeasuredPoint[] LowerLip() =>
        [
            (-Width * .74f, Y - Smile * .6f + _skew * .6f + Bottom * .55f, 5), (0, Y + Bottom, 9), (Width * .74f, Y - Smile * .6f - _skew * .6f + Bottom * .55f, 5),
            (Width * .6f, Y - Smile * .4f + Bottom * .75f + _lower * .7f, 5), (0, Y + Bottom + _lower, 8),
                (-Width * .6f, Y - Smile * .4f + Bottom * .75f + _lower * .7f, 5),
        ];

        /// <summary>
        /// The middle dips between two peaks: with lips of 1 and a closed mouth the peaks stand at
        /// y 93 and the dip at 95. A smile acts fully at the corners and not at all in the middle.
        /// </summary>
        public MeasuredPoint[] UpperLip() =>
        [
            Corner(-Width, Y - Smile + _skew, 2), (-Width * .4f, Y - Smile * .4f + Top - Upper * .7f, 7), (-Width * .16f, Y + Top - Upper, 9),
                (0, Y + Top - Upper * .72f, 9),
            (Width * .16f, Y + Top - Upper, 9), (Width * .4f, Y - Smile * .4f + Top - Upper * .7f, 7), Corner(Width, Y - Smile - _skew, 2),
            (Width * .5f, Y - Smile * .25f + Top + 1, 7), (0, Y + Top + 2, 9), (-Width * .5f, Y - Smile * .25f + Top + 1, 7),
        ];

        /// <summary>
        /// The corners equal those of the upper lip, and the lower middle equals the inner edge of
        /// the lower lip, so no skin shows between lips and hole. Change them together.
        /// </summary>
        public MeasuredPoint[] Hole() =>
        [
            Corner(-Width, Y - Smile + _skew, 2), (-Width * .45f, Y - Smile * .35f + Top, 7), (0, Y + Top + 1, 9), (Width * .45f, Y - Smile * .35f + Top, 7),
            Corner(Width, Y - Smile - _skew, 2), (Width * .84f, Y - Smile * .5f + Bottom * .42f, 4), (Width * .46f, Y + Bottom * .88f, 7), (0, Y + Bottom, 9),
            (-Width * .46f, Y + Bottom * .88f, 7), (-Width * .84f, Y - Smile * .5f + Bottom * .42f, 4),
        ];

        /// <summary>The line between closed lips.</summary>
        public MeasuredPoint[] Seam() =>
        [
            (-Width - 2, Y - Smile + _skew - 1, .6f), (-Width * .5f, Y - Smile * .25f + .5f, 1.8f), (0, Y + 1, 2.6f), (Width * .5f, Y - Smile * .25f + .5f, 2.2f),
            (Width + 3, Y - Smile - _skew - 2, .8f),
        ];

        /// <summary>The line between clenched teeth.</summary>
        public MeasuredPoint[] Bite() => [(-Width, Y - Smile - 1, .8f), (0, Y + (Top + Bottom) * .5f + 2, 1.8f), (Width, Y - Smile - 1, .8f)];

        /// <summary>
        /// Measured from the bottom of the opening, so the tongue sinks with the jaw. Its base
        /// reaches 12 units below the hole and is cut off there.
        /// </summary>
        public MeasuredPoint[] TongueTip() => [(-Width * .5f, Y + Bottom, 7), (0, Y + Bottom * .62f, 9), (Width * .5f, Y + Bottom, 7), (0, Y + Bottom + 12, 9)];

        /// <summary>
        /// The upper edge lies well above the hole and is hidden by the cut; only the lower edge is
        /// seen. Fully open, it hangs at about y 103 in a hole that reaches from 94 to 129.
        /// </summary>
        public MeasuredPoint[] UpperTeeth() =>
        [
            (-Width * 1.1f, Y - Smile - 20, 2), (0, Y + Top - 14, 9), (Width * 1.1f, Y - Smile - 20, 2), (Width * .86f, Y - Smile * .7f + _open * .10f, 4),
            (Width * .4f, Y + Top + _open * .26f, 8), (0, Y + Top + _open * .30f, 9), (-Width * .4f, Y + Top + _open * .26f, 8),
                (-Width * .86f, Y - Smile * .7f + _open * .10f, 4),
        ];
    }
}
