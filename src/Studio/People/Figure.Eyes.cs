/*
 * Paints eyes, brows and glasses on the face with _gouache. PaintEyes builds an Eye for each side
 * from _face and _mood; Eye holds only geometry, and the Paint methods turn its points into paths
 * through OnEye, which mirrors them about the nose and hands them to OnFace. In eye axes x runs
 * from -Width at the inner corner to Width at the outer one, and y grows downward, so raising
 * something means subtracting. Mood.Lids decides between an open eye with white and pupil and a
 * closed line. Piece, when set, is told the name of each layer before it is painted.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Curves;
using static Solvira.Studio.Painting.MeasuredPoint;

namespace Solvira.Studio.People;

// Eyes, brows and glasses, in the axes of the head. They come after the hair: a face stays readable under any fringe.
internal sealed partial class Figure
{
    private static readonly SKColor Ink = new(44, 28, 36);

    /// <summary>
    /// Whites come first, then pupils, then lashes, because each layer covers the edges of the one
    /// before. Both eyes finish a layer before the next begins, so that one Piece name covers the
    /// pair.
    /// </summary>
    private void PaintEyes()
    {
        // In layers, so that pupils may wander and lids may close.
        Eye far = new(_face, _mood, -1), near = new(_face, _mood, 1);
        Piece?.Invoke("eyes");
        PaintWhite(far);
        PaintWhite(near);
        Piece?.Invoke("pupils");
        PaintPupil(far);
        PaintPupil(near);
        Piece?.Invoke("lashes");
        PaintLids(far);
        PaintLids(near);
        Piece?.Invoke("brow-far");
        PaintBrow(-1);
        Piece?.Invoke("brow-near");
        PaintBrow(1);
    }

    /// <summary>A point of an eye; x grows away from the nose on both sides.</summary>
    private Fitting OnEye(Eye eye) => (x, y, depth) => OnFace((eye.FromMiddle + x) * eye.Side, Eye.Height + y, depth);

    /// <summary>
    /// Closed lids get no white. The white is tinted with skin, more strongly for the far eye of a
    /// head that is turned away.
    /// </summary>
    private void PaintWhite(Eye eye)
    {
        if (_mood.Lids == "open")
            _gouache.Fill(Shape(eye.Opening(), OnEye(eye)), Colors.Between(new(250, 240, 226), Color("skin"), Away && eye.Side < 0 ? .28f : .12f));
    }

    private void PaintPupil(Eye eye)
    {
        if (_mood.Lids != "open")
            return;
        // As a piece of its own the pupil is painted whole, so it can move without a cut edge; in
        // a single picture the opening clips it.
        if (Piece != null)
            Pupil();
        else
            _gouache.Inside(Shape(eye.Opening(), OnEye(eye)), Pupil);

        void Pupil()
        {
            // Multiplying LookX by Side cancels the mirroring in OnEye, so both eyes look the same
            // way: LookX 1 moves either pupil 6 to the right. The -1 is mirrored, and draws each
            // pupil one unit toward the nose.
            SKPoint at = OnEye(eye)(_mood.LookX * 6 * eye.Side - 1, -2.5f + _mood.LookY * 4, 0);
            // The far pupil is narrowed to 86 percent, as a turned head foreshortens it. The sign
            // of toLight puts the bright glint on one side and the faint one opposite.
            float radius = 15.2f * _face.Eye, width = eye.Side < 0 ? radius * .86f : radius, toLight = _gouache.Side;
            SKColor iris = Color("eyes");
            _gouache.Fill(Oval(at.X, at.Y, width, radius), Colors.Between(Ink, iris, .38f));
            _gouache.Fill(Oval(at.X + toLight, at.Y + 3.8f, width * .74f, radius * .6f), iris.Lit(.35f));
            _gouache.Fill(Oval(at.X, at.Y, width * .48f, radius * .5f), Ink);
            _gouache.Fill(Oval(at.X - 4.6f * toLight, at.Y - 4.8f, 3.8f, 3.8f), new(255, 251, 240));
            _gouache.Fill(Oval(at.X + 4.8f * toLight, at.Y + 5.4f, 1.8f, 1.8f), new(255, 246, 226, 190));
        }
    }

    private void PaintLids(Eye eye)
    {
        SKColor skin = Color("skin");
        Fitting fit = OnEye(eye);
        if (_mood.Lids != "open")
        {
            PaintClosedLids(eye, skin, fit);
            return;
        }

        // The shadow of the lid is clipped to the opening, since its stroke is wider than the edge
        // it follows; the lashes painted next cover its upper rim.
        _gouache.Inside(Shape(eye.Opening(), fit), () => _gouache.Brush(Tube(eye.LidShadow(), fit), new(70, 40, 60, 130), new(1.5f, .2f, 0, .5f)));
        _gouache.Fill(Tube(eye.Lashes(), fit), Ink);
        _gouache.Brush(Tube(eye.Crease(), fit), skin.SkinShadowed(.95f), new(.9f, .35f));
        _gouache.Brush(Tube(eye.LowerLid(), fit), skin.SkinShadowed(.9f), new(.8f, .35f));
        if (_mood.Bags + _face.Age > 0)
        {
            // Age counts half as much as Bags. Bags .3 and Age .4 give .5 and so an alpha of 100;
            // the cap at 1 keeps the value at 200 or less, within a byte.
            SKColor bag = Colors.Between(skin, new(120, 90, 140), .25f).SkinShadowed(.55f).WithAlpha((byte)(200 * Math.Min(1, _mood.Bags + _face.Age * .5f)));
            _gouache.Brush(Shape(eye.Bag(), fit), bag, new(2, .5f));
        }
    }

    private void PaintClosedLids(Eye eye, SKColor skin, Fitting fit)
    {
        bool joy = _mood.Lids == "joy";
        // As a piece of its own the lid lies over the open eye.
        if (Piece != null)
            _gouache.Brush(Shape(eye.Lid(), fit), skin.SkinShadowed(eye.Side < 0 ? .16f : .1f), new(2.5f, .2f, 10, .5f));
        _gouache.Fill(Tube(eye.ClosedLine(joy), fit), Ink);
        if (eye.Lash > 0)
            _gouache.Fill(Tube(eye.ClosedLash(joy), fit), Ink);
        // A joyful eye also gets a soft fold beneath it, where the cheek pushes up.
        if (joy)
            _gouache.Brush(Tube([(-eye.Width * .6f, 12, 1), (0, 9, 2.2f), (eye.Width * .8f, 11, 1)], fit), skin.SkinShadowed(.6f), new(1.5f, .4f));
    }

    private void PaintBrow(int side)
    {
        // Lift works fully on the inner end of the brow, at .4 on the next point and not at all
        // further out. BrowMid raises the two middle points, BrowOut the outer end and half as
        // much the point before it. Bushy changes only the thickness, never the position.
        float bushy = _face.Brow, arch = _face.BrowArch * 5, lift = _mood.BrowIn + _face.BrowTilt * 4;
        float y = -25 - 4 * _face.BrowLift, fromMiddle = Eye.Between * _face.Apart;
        SKPath brow = Tube(
        [
            (-25, y - 1 - lift, 4.8f * bushy), (-4, y - 6 - arch * .6f - _mood.BrowMid - lift * .4f, 5.6f * bushy),
            (14, y - 8 - arch - _mood.BrowMid - _mood.BrowOut * .5f, 4.4f * bushy), (32, y + 2 - _mood.BrowOut, 1.3f * bushy),
        ], (x, height, _) => OnFace((fromMiddle + x) * side, height, 4));
        _gouache.Brush(brow, Color("brows").Shadowed(.2f), new(1.3f, .5f, side * 12));
    }

    private void PaintGlasses()
    {
        SKColor frame = Color("glasses");
        foreach (int side in new[] { -1, 1 })
        {
            SKPath lens = Ring(side, 32);
            // The shine is not mirrored: both lenses carry the same slant, about 90 apart, as
            // reflections of one light would.
            SKPath shine = Shape([(side < 0 ? -72 : 18, 26), (side < 0 ? -56 : 34, -14), (side < 0 ? -50 : 41, -15), (side < 0 ? -66 : 25, 32)], OnFace);
            _gouache.Inside(lens, () => _gouache.Brush(shine, new(255, 250, 236, 90), new(1.5f, .4f, 120)));
            // Taking the lens out of a larger ring leaves a rim 4.5 wide and keeps the eye behind
            // it visible.
            _gouache.Fill(Ring(side, 36.5f).Without(lens), frame);
        }

        _gouache.Fill(Tube("-12,10,2.4 0,5,2.6 12,10,2.4", (x, y, _) => OnFace(x, y, 10)), frame);
        // The hinge is placed on the face first and the side piece then runs on from it without
        // OnFace, so it leaves the curve of the face instead of bending around it.
        SKPoint hinge = OnFace(79, 8, 4);
        _gouache.Fill(Tube([(hinge.X, hinge.Y, 2.6f), (hinge.X + 22, hinge.Y - 4, 2.4f)]), frame);

        SKPath Ring(int side, float radius)
        {
            var points = new MeasuredPoint[12];
            for (int i = 0; i < points.Length; i++)
            {
                // Twelve points, 30 degrees apart, go through OnFace one by one, so the ring takes
                // on the perspective of the head.
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / points.Length);
                points[i] = (Eye.Between * _face.Apart * side + radius * cosine, 15 + radius * .98f * sine, 6);
            }

            return Shape(points, OnFace);
        }
    }

    /// <summary>The outlines of one eye for a face and a feeling; side -1 is the far one.</summary>
    private readonly struct Eye(Face face, Mood mood, int side)
    {
        /// <summary>How far from the middle of a face the eyes usually are, and how high.</summary>
        public const float Between = 45, Height = 13;

        private readonly float _tilt = face.EyeTilt * 4, _size = face.Eye;

        public int Side => side;

        public float FromMiddle => Between * face.Apart;

        public float Width { get; } = 23 * face.Eye;

        /// <summary>The far lashes would leave the face.</summary>
        public float Lash { get; } = side < 0 ? face.Lash * .2f : face.Lash;

        /// <summary>
        /// With all factors at 1 the eye opens 19: Up is about 12.2 above the axis and Low about 8
        /// below it. A Cheek of 1 pushes the lower lid up to about 3.2.
        /// </summary>
        private float Open => 19 * _size * mood.Eyes * face.Lids;

        private float Up => Open * .64f;

        private float Low => Open * .42f * (1 - mood.Cheek * .6f);

        /// <summary>
        /// Inner, Top and Outer shape the upper lid for Opening and Lashes alike, so the lash line
        /// stays on the edge of the white. Positive LidIn and LidOut lower their end of the lid.
        /// </summary>
        private (float X, float Y) Inner => (-Width * .45f, -Up * .85f + mood.LidIn);

        private (float X, float Y) Top => (Width * .25f, -Up + mood.LidIn * .4f + mood.LidOut * .4f);

        private (float X, float Y) Outer => (Width * .78f, -Up * .45f - _tilt * .7f + mood.LidOut);

        /// <summary>
        /// Runs from the inner corner along the upper lid to the outer corner and back below.
        /// </summary>
        public MeasuredPoint[] Opening() =>
            [Corner(-Width, 3), Inner, Top, Outer, Corner(Width, -_tilt + mood.LidOut * .3f), (Width * .5f, Low), (-Width * .3f, Low + 1)];

        public MeasuredPoint[] LidShadow() =>
            [(-Width, 1 + mood.LidIn, 3), (0, -Up + mood.LidIn * .6f, 5), (Width, -_tilt - 2 + mood.LidOut * .5f, 3.4f)];

        /// <summary>
        /// Lash thickens the line toward the outside and pulls its tip 6 outward and 4 up per unit.
        /// </summary>
        public MeasuredPoint[] Lashes() =>
        [
            (-Width - 1, 4 + mood.LidIn * .3f, .8f), (Inner.X, Inner.Y, 2.7f), (Top.X, Top.Y, 3 + Lash * 1.3f), (Outer.X, Outer.Y, 2.8f + Lash * 1.4f),
            (Width + 2 + Lash * 6, -1 - _tilt - Lash * 4 + mood.LidOut * .4f, .7f),
        ];

        public MeasuredPoint[] Crease() =>
        [
            (-Width * .7f, -Up * .8f - 6 + mood.LidIn, .8f), (Width * .2f, -Up - 8 + (mood.LidIn + mood.LidOut) * .4f, 1.9f),
            (Width + 1, -Up * .5f - 6 - _tilt + mood.LidOut, .9f),
        ];

        public MeasuredPoint[] LowerLid() => [(-Width * .4f, Low + 2.5f, .6f), (Width * .3f, Low + 2.2f, 1.5f), (Width, 2 - _tilt, .8f)];

        public MeasuredPoint[] Bag() => [(-Width * .7f, Low + 5), (Width * .2f, Low + 7), (Width * .8f, Low + 3), (Width * .4f, Low + 13), (-Width * .4f, Low + 12)];

        /// <summary>
        /// Sized by face.Eye alone, not by how far mood or face open the eye.
        /// </summary>
        public MeasuredPoint[] Lid() =>
            [(-Width - 5, 4), (-Width * .5f, -18 * _size), (Width * .3f, -21 * _size), (Width + 6, -4), (Width * .6f, 12 * _size), (-Width * .4f, 13 * _size)];

        public MeasuredPoint[] ClosedLine(bool joy)
        {
            // A joyful line arches up, any other sags: near the inner end y is -5.8 or 7.8,
            // against 4 at the corner. ClosedLash repeats these two numbers to start close to the
            // line, so change them together.
            float bend = joy ? -11 : 6;
            return [(-Width, 4, 1.2f), (-Width * .45f, 3 + bend * .8f, 3.4f), (Width * .3f, 3 + bend * .9f, 3.8f), (Width + 3, 1 - _tilt, 1.4f)];
        }

        public MeasuredPoint[] ClosedLash(bool joy) => [(Width * .7f, 3 + (joy ? -11 : 6) * .4f, 2), (Width + 8, -2 - _tilt, .5f)];
    }
}
