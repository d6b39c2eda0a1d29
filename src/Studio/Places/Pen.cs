
/*
 * Draws each solid shape twice: in colour, and, when a second canvas is given, as data holding
 * emission, inverse distance and gloss. Only the colour canvas is moved, turned and scaled; shapes
 * and clips are mapped through its matrix before they reach the data canvas, so both line up in
 * picture coordinates. Near, Emit and Gloss are ambient state read at the moment of each fill, so
 * they must be set before drawing.
 */
namespace Solvira.Studio.Places;

/// Draws colour; inside a place it also writes, for every solid shape, how far away and how luminous it is.
public class Pen(SKCanvas colour, SKCanvas? facts = null)
{
    public readonly SKCanvas C = colour;
    public float Emit, Gloss;
    /// <summary>
    /// The default .2 with no slope puts everything 5 metres away.
    /// </summary>
    protected (float K, float X, float Y) Near = (.2f, 0, 0);   // 1/distance as a plane over the picture
    /// <summary>
    /// Red carries emission, green inverse distance, blue gloss; alpha is 1, so a later shape
    /// replaces what it covers.
    /// </summary>
    private static readonly SKRuntimeEffect Facts = SKRuntimeEffect.CreateShader(
        "uniform float3 k; uniform float2 eg; half4 main(float2 p) { return half4(eg.x, k.x + k.y*p.x + k.z*p.y, eg.y, 1); }", out _)!;

    /// Solid shape.
    public void Fill(SKPath p, Ink ink)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = ink.C, Shader = ink.S };
        C.DrawPath(p, paint);
        if (facts is null)
            return;
        using var q = new SKPath();
        var m = C.TotalMatrix;
        // Without this the data shape would ignore every enclosing At, as the data canvas has no
        // transform of its own.
        p.Transform(in m, q);
        using var sh = Facts.ToShader(new(Facts)
        {
            ["k"] = new[] { Near.K, Near.X, Near.Y },
            ["eg"] = new[] { Emit, Gloss }
        });

        using var fp = new SKPaint { IsAntialias = true, Shader = sh };
        facts.DrawPath(q, fp);
    }

    /// Shade, light or texture laid over what is there.
    public void Over(SKPath p, Ink ink, float blur = 0, SKBlendMode mode = SKBlendMode.SrcOver)
    {
        // Shading goes to colour alone, leaving the distance and gloss of the surface beneath
        // untouched.
        using var mf = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        using var paint = new SKPaint { IsAntialias = true, Color = ink.C, Shader = ink.S, MaskFilter = mf, BlendMode = mode };
        C.DrawPath(p, paint);
    }

    public void Stroke(SKPath p, Ink ink, float w, bool solid = false)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = w,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round
        };
        if (solid)
        {
            // Turning the stroke into its outline lets Fill record it as a solid; other strokes
            // leave no data.
            using var o = paint.GetFillPath(p);
            if (o != null)
                Fill(o, ink);
            return;
        }

        paint.Color = ink.C;
        paint.Shader = ink.S;
        C.DrawPath(p, paint);
    }

    public void Line(float x0, float y0, float x1, float y1, Ink ink, float w, bool solid = false) =>
        Stroke(Shape.Make(b => { b.MoveTo(x0, y0); b.LineTo(x1, y1); }), ink, w, solid);
    /// Keep what is drawn inside a shape.
    public void In(SKPath p, Action draw)
    {
        C.Save();
        C.ClipPath(p, SKClipOperation.Intersect, true);
        if (facts != null)
        {
            facts.Save();
            using var q = new SKPath();
            var m = C.TotalMatrix;
            p.Transform(in m, q);
            facts.ClipPath(q, SKClipOperation.Intersect, true);
        }

        draw();
        C.Restore();
        facts?.Restore();
    }

    public void At(float x, float y, float scale, Action draw, float deg = 0)
    {
        C.Save();
        C.Translate(x, y);
        if (deg != 0)
            C.RotateDegrees(deg);
        C.Scale(scale);
        draw();
        C.Restore();
    }

    /// Part of a flat drawing that really stands nearer, so that it shades what is behind it.
    public void Forward(float metres, Action draw)
    {
        var old = Near;
        // Inverts to distance, subtracts, inverts back: .2 is 5 metres, so 1 metre forward gives
        // 1/4 = .25. The slopes drop to zero, so the part faces the viewer flat. Metres must stay
        // below the current distance.
        Near = (1 / (1 / Near.K - metres), 0, 0);
        draw();
        Near = old;
    }

    public void Lit(float emit, Action draw)
    {
        // Restoring the previous value lets Lit calls nest.
        var e = Emit;
        Emit = emit;
        draw();
        Emit = e;
    }
}
