using System.Text;
using System.Text.RegularExpressions;
using Solvira.Protocol;

namespace Solvira.Home.Dialogue;

/// <summary>
/// Reads what a character sends: words, with elements that are never shown, and stage directions, which stand in grey in
/// paragraphs of their own. A reply grows piece by piece, so any of it may be unfinished.
/// </summary>
internal static partial class ChatMarkup
{
    private const string Action = "<action>";
    private const string ActionEnd = "</action>";

    private static readonly string[] HiddenTagPrefixes = ["<thinking", "</thinking", "<system", "</system"];

    /// <summary>The text as a label shows it. All other tags in it are words.</summary>
    public static string Format(string raw)
    {
        string text = StripTrailingIncompleteTag(HiddenBlocks.Strip(raw));
        text = ParagraphBeforeAction().Replace(text, "\n\n$1");
        int from = 0;
        var shown = new StringBuilder();
        foreach (Match action in Actions().Matches(text))
        {
            shown.Append(TextTags.Escape(text[from..action.Index]));
            shown.Append("<color=#4D4D4D>").Append(TextTags.Escape(action.Groups[1].Value)).Append("</color>");
            from = action.Index + action.Length;
        }

        // Between paragraphs half a line is enough.
        return shown.Append(TextTags.Escape(text[from..])).Replace("\n\n", "\n<size=45%>\n</size>").ToString();
    }

    /// <summary>A tag that is still arriving would flash up as text.</summary>
    private static string StripTrailingIncompleteTag(string text)
    {
        int last = text.LastIndexOf('<');
        if (last < 0 || text.IndexOf('>', last) >= 0)
            return text;
        string piece = text[last..].ToLowerInvariant();
        bool isTag = Action.StartsWith(piece) || ActionEnd.StartsWith(piece) || HiddenTagPrefixes.Any(prefix => prefix.StartsWith(piece) || piece.StartsWith(prefix));
        return isTag ? text[..last] : text;
    }

    [GeneratedRegex(@"(?<=[\s\S])\n*(<action>)", RegexOptions.IgnoreCase)]
    private static partial Regex ParagraphBeforeAction();

    [GeneratedRegex(@"<action>([\s\S]*?)(?:</action>|\z)", RegexOptions.IgnoreCase)]
    private static partial Regex Actions();
}
