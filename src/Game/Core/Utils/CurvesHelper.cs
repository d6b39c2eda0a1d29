namespace Solvira.Core.Utils;

/// <summary>Curves that others are made of.</summary>
public static class CurvesHelper
{
    /// <summary>The same curve, higher by a value.</summary>
    public static Curve CopyCurveFrom(Curve curve, float originValue) => CopyCurveFrom(curve, originValue, originValue);

    /// <summary>The same curve, higher by a value, and by another one at its last key.</summary>
    public static Curve CopyCurveFrom(Curve curve, float originValue, float lastValue)
    {
        int last = curve.Keys.Count - 1;
        return new([.. curve.Keys.Select((key, index) => key with { Value = key.Value + (index == last ? lastValue : originValue) })]);
    }
}
