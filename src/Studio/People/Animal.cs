/*
 * Paints a named animal from its drawing and adds by hand what a mood changes. Paint gives the
 * name to the SketchPainter, which holds PaintHead as its Piece; PaintHead picks the head by name,
 * turns the canvas around a fixed point and runs that head's method. There the drawn head comes
 * first and the eyes and mouth go over it. The painter and the strokes made here share one
 * Gouache, so a turn of its canvas moves both.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Curves;
using static Solvira.Studio.Painting.MeasuredPoint;

namespace Solvira.Studio.People;

/// <summary>An animal with a mood. Its body is a drawing; this turns the head and gives it eyes and a mouth.</summary>
internal sealed class Animal
{
    private static readonly SKColor Ink = new(44, 28, 36), Throat = new(92, 30, 36);

    private readonly Gouache _gouache;
    private readonly IReadOnlyDictionary<string, Sketch> _drawings;
    private readonly Mood _mood;
    private readonly SketchPainter _painter;

    public Animal(Gouache gouache, IReadOnlyDictionary<string, Sketch> drawings, Mood mood)
    {
        _gouache = gouache;
        _drawings = drawings;
        _mood = mood;
        // The lookup answers null to every colour name, so no palette colour comes in from here.
        _painter = new(gouache, _ => null, drawings) { Piece = PaintHead };
    }

    public void Paint(string name) => _painter.Paint(name);

    /// <summary>
    /// A name other than these four paints nothing and raises no error, so a new head needs its own
    /// case.
    /// </summary>
    private void PaintHead(string name)
    {
        switch (name)
        {
            case "cat-head":
                // This head rests 3 degrees off: a Tilt of 5 turns it by 2. The birds take the
                // tilt with the opposite sign.
                Turned(_mood.Tilt - 3, 0, 120, PaintCatHead);
                break;
            case "jackdaw-head":
                Turned(-_mood.Tilt, -30, -130, PaintJackdawHead);
                break;
            case "hen-head":
                Turned(-_mood.Tilt, -90, -60, PaintHenHead);
                break;
            case "hamster-head":
                Turned(_mood.Tilt, 0, 0, PaintHamsterHead);
                break;
        }
    }

    /// <summary>
    /// The point x, y stays in place. Without the Restore the turn would carry over to whatever is
    /// painted next.
    /// </summary>
    private void Turned(float degrees, float x, float y, Action paint)
    {
        _gouache.Canvas.Save();
        _gouache.Canvas.RotateDegrees(degrees, x, y);
        paint();
        _gouache.Canvas.Restore();
    }

    private void PaintCatHead()
    {
        _painter.Paint("cat-head");
        SKColor fur = _painter.Color("fur"), iris = _painter.Color("iris");
        // The Director looks at the world through half-closed eyes; the kitten has only just arrived in it.
        bool isDirector = fur.Red > 180;
        // Half the width of the eye, the pupil's share of it, and how far the lid hangs when the
        // mood adds nothing.
        var (size, pupil, lid) = isDirector ? (31f, .36f, .34f) : (37f, .62f, 0f);
        PaintEye(new(-78, -10, size, size * .95f), fur, iris, pupil, lid);
        PaintEye(new(66, -10, size, size * .95f), fur, iris, pupil, lid);
        if (MathF.Abs(_mood.BrowIn) > 4)
        {
            // Y grows downward. A BrowIn of 10 lifts the inner end to -69 and lowers the outer to
            // -47; -10 gives -39 and -61, a frown.
            float inner = -54 - _mood.BrowIn * 1.5f, outer = -54 + _mood.BrowIn * .7f;
            _gouache.Fill(Tube([(-112, outer, 2), (-78, (inner + outer) / 2 - 5, 6.5f), (-42, inner, 3)]), fur.Shadowed(1.3f));
            _gouache.Fill(Tube([(102, outer, 2), (68, (inner + outer) / 2 - 5, 6.5f), (32, inner, 3)]), fur.Shadowed(1.3f));
        }

        // A Smile of 1 puts the corners at 73, one of -1 at 98.2. The throat shows only once Open
        // exceeds about .09.
        float open = _mood.Open * 34, corner = 80 - Grimace(7);
        if (open > 3)
            _gouache.Fill(Shape([(-26, 78), (-4, 72), (18, 78), (14, 84 + open), (-4, 92 + open), (-22, 84 + open)]), Throat);
        _gouache.Fill(Tube([(-52, corner, 1.4f), (-32, 90, 3), (-4, 74, 2.4f), (-4, 54, 2)]), Ink);
        _gouache.Fill(Tube([(44, corner, 1.4f), (24, 90, 3), (-4, 74, 2.4f)]), Ink);
        // Comes after the mouth, whose line runs up to 54, so that the nose lies on top.
        _painter.Paint("cat-head-nose");
    }

    private void PaintJackdawHead()
    {
        _painter.Paint("jackdaw-head");
        var beak = new SKColor(0xff332f3a);
        // Above .2 the lower beak drops with Open, its tip at -155 for .5; up to .2 a single line
        // closes the beak.
        if (_mood.Open > .2f)
            _gouache.Form(Shape([Corner(-126, -176), Corner(-210, -168 + _mood.Open * 26), Corner(-120, -150)]), beak.Lit(.3f), new(5, 10));
        else
            _gouache.Fill(Tube("-222,-184,.8 -170,-190,1.8 -124,-188,1.6"), beak.Lit(.6f));
        PaintEye(new(-84, -206, 17, 17), new(0xff414050), new(0xffd6e2e2), .44f, closedLine: new(0xff9393a4));
    }

    private void PaintHenHead()
    {
        _painter.Paint("hen-head");
        if (_mood.Open > .2f)
            _gouache.Form(Shape([Corner(-172, -148), Corner(-214, -146 + _mood.Open * 20), Corner(-166, -134)]), new SKColor(0xffe0a84a).Shadowed(.4f), new(4, 20));
        PaintEye(new(-134, -172, 11, 12), new(0xffd99a4a), new(0xffe89a3a), .62f);
    }

    private void PaintHamsterHead()
    {
        _painter.Paint("hamster-head");
        PaintEye(new(-68, -70, 20, 23), new(0xffd99a58), new(0xff3a2628), .8f);
        PaintEye(new(60, -70, 20, 23), new(0xffd99a58), new(0xff3a2628), .8f);
        float open = _mood.Open * 24, corner = -6 - Grimace(4);
        if (open > 3)
            _gouache.Fill(Shape([(-16, -4), (-2, -8), (12, -4), (8, 4 + open), (-2, 8 + open), (-12, 4 + open)]), Throat);
        _gouache.Fill(Tube([(-24, corner, 1), (-14, 0, 2.2f), (-2, -8, 1.8f), (-2, -22, 1.6f)]), Ink);
        _gouache.Fill(Tube([(20, corner, 1), (10, 0, 2.2f), (-2, -8, 1.8f)]), Ink);
        // Last, so that the helmet lies over the finished head and turns with it.
        _painter.Paint("hamster-helmet");
    }

    /// <summary>How far the corners of a mouth rise. They are small: a sad one must show from afar.</summary>
    private float Grimace(float smile) => _mood.Smile * (_mood.Smile < 0 ? 2.6f : 1) * smile;

    /// <summary>An eye that follows the mood: joy closes it upward, tiredness halves it.</summary>
    private void PaintEye(Socket eye, SKColor skin, SKColor iris, float pupil, float lid = 0, SKColor? closedLine = null)
    {
        // Any other word than "open" gives one upward arc; gaze, pupil and lid then play no part.
        if (_mood.Lids != "open")
        {
            _gouache.Fill(Tube([(eye.Left, eye.Y + 3, 1.5f), (eye.X, eye.Y - eye.Height * .6f, 4.5f), (eye.Right, eye.Y + 3, 1.5f)]), closedLine ?? Ink);
            return;
        }

        _gouache.Fill(eye.Outline(3.4f), Ink);
        _gouache.Fill(eye.Outline(0), iris);
        _gouache.Inside(eye.Outline(0), () =>
        {
            // Even a straight look sits a tenth of the width to the left. With a width of 31, a
            // LookX of 1 moves the pupil 6.2 to the right.
            float x = eye.X + _mood.LookX * eye.Width * .3f - eye.Width * .1f, y = eye.Y + _mood.LookY * eye.Height * .25f;
            _gouache.Fill(Oval(eye.X, eye.Y + eye.Height * .5f, eye.Width * .8f, eye.Height * .5f), iris.Lit(.5f));
            // Taller than wide, but capped to stay in the eye: .36 gives a height of .54, .62
            // would give .93 and gets .92.
            _gouache.Fill(Oval(x, y, eye.Width * pupil, eye.Height * Math.Min(.92f, pupil * 1.5f)), Ink);
            _gouache.Fill(Oval(x - _gouache.Side * eye.Width * .3f, y - eye.Height * .34f, eye.Width * .24f, eye.Width * .24f), new(255, 251, 240));
        });

        // Eyes of 1 leave the lid as given. At .5 a lid of .34 would reach .79 and stops at .72,
        // so some of the eye stays visible.
        lid = Math.Clamp(lid + (1 - _mood.Eyes) * .9f, -.1f, .72f);
        if (lid <= 0)
            return;
        // Lashes first: of them only the edge stays visible.
        float rise = _mood.BrowOut * .4f;
        _gouache.Fill(eye.Lid(lid, rise).Within(eye.Outline(4)), Ink);
        _gouache.Fill(eye.Lid(lid, rise).Moved(0, -5).Within(eye.Outline(2)), skin.Shadowed(.35f));
    }

    /// <summary>Where an eye lies and how far it reaches to each side.</summary>
    private readonly record struct Socket(float X, float Y, float Width, float Height)
    {
        public float Left => X - Width;

        public float Right => X + Width;

        public SKPath Outline(float wider) => Oval(X, Y, Width + wider, Height + wider);

        public SKPath Lid(float closed, float rise)
        {
            // Closed counts from the top of the eye, 0, to its bottom, 1; .5 puts the edge at Y.
            // Rise lifts only the right end.
            float top = Y - Height, edge = top + Height * 2 * closed;
            return Shape([Corner(Left - 4, top - 4), Corner(Right + 4, top - 4), Corner(Right + 4, edge - rise), Corner(X, edge + 3), Corner(Left - 4, edge)]);
        }
    }
}
