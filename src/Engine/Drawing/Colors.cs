namespace Solvira.Engine;

/// <summary>Arithmetic with colours.</summary>
public static class Colors
{
    /// <summary>A colour on the way to another one.</summary>
    public static SKColor Mix(this SKColor from, SKColor to, float share)
    {
        float t = Math.Clamp(share, 0, 1);
        return new(
            Between(from.Red, to.Red, t), Between(from.Green, to.Green, t),
            Between(from.Blue, to.Blue, t), Between(from.Alpha, to.Alpha, t));
    }

    private static byte Between(byte from, byte to, float share) => (byte)(from + (to - from) * share + .5f);
}
