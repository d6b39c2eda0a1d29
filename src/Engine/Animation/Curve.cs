namespace Solvira.Engine;

/// <summary>A value at a time, and how steeply the curve arrives there and leaves again.</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>A smooth line through keys. Its tangents may carry it beyond their values; before and after them it stays level.</summary>
public sealed class Curve(params CurveKey[] keys)
{
    private readonly CurveKey[] _keys = [.. keys.OrderBy(key => key.Time)];

    public IReadOnlyList<CurveKey> Keys => _keys;

    /// <summary>The time of the last key.</summary>
    public float Length => _keys.Length == 0 ? 0 : _keys[^1].Time;

    public static Curve Constant(float value) => new(new CurveKey(0, value));

    public static Curve Linear(float startTime, float start, float endTime, float end)
    {
        float slope = (end - start) / (endTime - startTime);
        return new(new(startTime, start, slope, slope), new(endTime, end, slope, slope));
    }

    /// <summary>Leaves its start and reaches its end without haste.</summary>
    public static Curve EaseInOut(float startTime, float start, float endTime, float end) =>
        new(new(startTime, start), new(endTime, end));

    /// <summary>The value at a time; a curve without keys is 0.</summary>
    public float At(float time)
    {
        int next = 0;
        while (next < _keys.Length && _keys[next].Time <= time)
            next++;
        if (next == 0)
            return _keys.Length == 0 ? 0 : _keys[0].Value;
        if (next == _keys.Length)
            return _keys[^1].Value;

        ref readonly CurveKey from = ref _keys[next - 1];
        ref readonly CurveKey to = ref _keys[next];
        float span = to.Time - from.Time;
        float t = (time - from.Time) / span;
        float t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * from.Value + (t3 - 2 * t2 + t) * span * from.Out
            + (3 * t2 - 2 * t3) * to.Value + (t3 - t2) * span * to.In;
    }
}
