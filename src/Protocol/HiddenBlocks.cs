using System.Text.RegularExpressions;

namespace Solvira.Protocol;

/// <summary>What characters send with their words and nobody sees: elements named "thinking" and "system".</summary>
public static partial class HiddenBlocks
{
    /// <summary>The text without them. One that hasn't ended yet reaches to the end.</summary>
    public static string Strip(string raw)
    {
        string text = HiddenBlock().Replace(raw, "");
        return text.Length == raw.Length ? raw : text.Trim();
    }

    [GeneratedRegex(@"<(thinking|system)\b[^>]*>[\s\S]*?(?:</\1\s*>|\z)|</(?:thinking|system)\s*>", RegexOptions.IgnoreCase)]
    private static partial Regex HiddenBlock();
}
