namespace Solvira.Engine;

/// <summary>How a change spreads over its time. "In" starts slowly, "Out" ends slowly, "InOut" does both.</summary>
public sealed class Ease(Func<float, float> shape)
{
    /// <summary>How far the back eases swing beyond their ends: a tenth of the way.</summary>
    private const float Overshoot = 1.70158f;

    public static readonly Ease Linear = new(t => t);

    public static readonly Ease InSine = new(Sine);
    public static readonly Ease OutSine = Out(Sine);
    public static readonly Ease InOutSine = InOut(Sine);

    public static readonly Ease InQuad = new(Quad);
    public static readonly Ease OutQuad = Out(Quad);
    public static readonly Ease InOutQuad = InOut(Quad);

    public static readonly Ease InCubic = new(Cubic);
    public static readonly Ease OutCubic = Out(Cubic);
    public static readonly Ease InOutCubic = InOut(Cubic);

    public static readonly Ease InBack = new(Back);
    public static readonly Ease OutBack = Out(Back);
    public static readonly Ease InOutBack = InOut(Back);

    /// <summary>Goes all the way, back, and there again.</summary>
    public static readonly Ease Flash = new(t => 1 - MathF.Abs(1 - t * 3 % 2));

    /// <summary>Follows a curve from its first key to its last, whatever time they span.</summary>
    public static implicit operator Ease(Curve curve)
    {
        float start = curve.Keys.Count == 0 ? 0 : curve.Keys[0].Time;
        return new(t => curve.At(start + t * (curve.Length - start)));
    }

    /// <summary>The share of the way after a share of the time.</summary>
    public float At(float time) => shape(time);

    private static float Sine(float t) => 1 - MathF.Cos(t * MathF.PI / 2);

    private static float Quad(float t) => t * t;

    private static float Cubic(float t) => t * t * t;

    private static float Back(float t) => t * t * ((Overshoot + 1) * t - Overshoot);

    private static Ease Out(Func<float, float> shape) => new(t => 1 - shape(1 - t));

    private static Ease InOut(Func<float, float> shape) =>
        new(t => t < .5f ? shape(2 * t) / 2 : 1 - shape(2 - 2 * t) / 2);
}
