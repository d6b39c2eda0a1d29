/*
 * Checks the text tables embedded next to TextTables, one case for each table, with the English
 * text as the measure for all languages.
 */
using System.Text.RegularExpressions;
using Solvira.Core.Localization;

namespace Solvira.Game.Tests.Core;

public partial class TextTableTests
{
    /// <summary>
    /// The prefix is cut off, so a resource "text/abc" becomes the case "abc", the form that
    /// TextTables.Find takes.
    /// </summary>
    public static TheoryData<string> Tables =>
        [.. typeof(TextTables).Assembly.GetManifestResourceNames().Where(name => name.StartsWith("text/")).Select(name => name["text/".Length..])];

    /// <summary>A missing translation shows in English, and a place that only one language fills shows its braces.</summary>
    [Theory]
    [MemberData(nameof(Tables))]
    public void Every_text_is_there_in_all_languages_and_fills_the_same_places(string name)
    {
        TextTable table = TextTables.Find(name)!;
        // Faults are gathered instead of asserted one by one, so a single run names them all.
        List<string> faults = [];
        foreach (string key in table.Keys)
        {
            string places = Places(table.FindExact(key, "en"));
            foreach (TableLanguage language in TableLanguage.All)
            {
                string? text = table.FindExact(key, language.LocaleCode);
                if (string.IsNullOrWhiteSpace(text) || Places(text) != places)
                    faults.Add($"{key}, {language.Mark}: {text ?? "missing"}");
            }
        }

        Assert.Empty(faults);
    }

    /// <summary>
    /// Order and repetition do not count, as a translation may need both: "{1} {0} {0}" and "{0}
    /// {1}" give the same result.
    /// </summary>
    private static string Places(string? text) => string.Join(' ', Place().Matches(text ?? "").Select(place => place.Value).Distinct().Order());

    [GeneratedRegex(@"\{[^}]*\}|</?[a-z]+[^>]*>")]
    private static partial Regex Place();
}
