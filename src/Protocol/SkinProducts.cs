namespace Solvira.Store;

/// <summary>How skin products are named: the prefix, the event's set and who wears it, as in "solvira.skins.f2604.ethan".</summary>
public static class SkinProducts
{
    public const string Prefix = "solvira.skins";

    /// <param name="set">The event's code, "f2604".</param>
    /// <param name="suffix">A character, "f4" for the first four or "all".</param>
    public static string Id(string set, string suffix) => $"{Prefix}.{set}.{suffix}";
}
