/*
 * Reads a dotted version text and orders versions by number, so that 1.10.0 comes after 1.9.9.
 */
using System.Globalization;

namespace Solvira.Core.UserData;

/// <summary>The first three numbers of a version text. What follows them doesn't count.</summary>
public readonly record struct AppVersion(int Major, int Minor, int Patch) : IComparable<AppVersion>
{
    public static bool TryParse(string? text, out AppVersion version)
    {
        version = default;
        string[] parts = (text ?? "").Split('.');
        if (parts.Length < 3 || !TryRead(parts[0], out int major) || !TryRead(parts[1], out int minor) || !TryRead(parts[2], out int patch))
            return false;
        version = new(major, minor, patch);
        return true;

        static bool TryRead(string part, out int number) => int.TryParse(part, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number);
    }

    public int CompareTo(AppVersion other) => (Major, Minor, Patch).CompareTo((other.Major, other.Minor, other.Patch));
}
