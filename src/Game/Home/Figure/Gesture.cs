namespace Solvira.Home;

/// <summary>
/// What a person does for some seconds, beside breathing. Each row of numbers is passed through evenly; 0 is at rest, -1
/// and 1 are as far as it goes.
/// </summary>
public sealed class Gesture(float seconds)
{
    /// <summary>To the right.</summary>
    public float[] LookAside { get; init; } = [0];

    /// <summary>Down.</summary>
    public float[] LookDown { get; init; } = [0];

    /// <summary>Tilts the head to the right.</summary>
    public float[] Head { get; init; } = [0];

    /// <summary>Puts the weight on the right leg.</summary>
    public float[] Weight { get; init; } = [0];

    public float[] Brows { get; init; } = [0];

    /// <summary>Swings the arms against each other, the free one farther.</summary>
    public float[] Arm { get; init; } = [0];

    /// <summary>Laughs with closed eyes while it is 1.</summary>
    public float[] Laugh { get; init; } = [0];

    /// <summary>Units that the whole person rises.</summary>
    public float[] Rise { get; init; } = [0];

    /// <summary>Keeps the animator busy for as long as the gesture lasts. It moves nobody: that is <see cref="Life"/>.</summary>
    public Clip Clip => new() { Y = new([new CurveKey(0, 0), new CurveKey(seconds, 0)]) };

    /// <summary>A value at a share of the time.</summary>
    internal static float At(float[] values, float time)
    {
        float place = Math.Clamp(time, 0, 1) * (values.Length - 1);
        int before = Math.Min((int)place, values.Length - 1);
        return float.Lerp(values[before], values[Math.Min(before + 1, values.Length - 1)], place - before);
    }
}
