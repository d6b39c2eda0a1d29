using System.Text;
using System.Text.RegularExpressions;
using Solvira.Server.Talk;

namespace Solvira.Server;

/// <summary>Tells a language model whom it speaks for: the voice, what they know by now, what the player told them, and what was said.</summary>
internal static partial class Prompt
{
    private static readonly string[] Hours = ["night", "morning", "day", "evening"];

    /// <param name="reply">What authors have the character say. It shows the voice, and knows what is serious.</param>
    public static IReadOnlyList<ModelMessage> For(OpenTalk talk, Reply reply)
    {
        (string character, Memory memory, Moment moment) = talk.Player;
        StringBuilder text = new();
        foreach (string line in Voice("everybody", talk.Scene).Concat(Voice(character, talk.Scene)))
            text.AppendLine(line);
        text.AppendLine().AppendLine($"It is {Hour(moment)}, on a {moment.Now.DayOfWeek}, where the player is. They know you {(moment.Close < 2 ? "little" : moment.Close < 4 ? "well" : "very well")}.");
        foreach (Fact fact in memory.Facts.Values.Where(static fact => fact.Value.Length > 0))
            text.AppendLine($"On {fact.When:d MMMM} they told you, about \"{fact.Section}\": {fact.Value}");
        text.AppendLine().AppendLine($"To their last words you might have said this. Keep its tone, answer better, and be as serious as it is: {reply.Text}");
        return [new("system", text.ToString()), .. talk.Before, new(ChatHistory.User, talk.Text)];
    }

    /// <summary>The lines of a voice that hold after a scene.</summary>
    public static IEnumerable<string> Voice(string name, string scene) => Companions.Texts("voices").Where(file => file.Name.EndsWith($"/{name}.txt"))
        .SelectMany(static file => file.Lines).Where(static line => line.Length > 0 && !line.StartsWith("//"))
        .Select(static line => (Text: line, Since: Since().Match(line)))
        .Where(line => !line.Since.Success || string.CompareOrdinal("story_" + line.Since.Value.Trim(), scene) <= 0)
        .Select(static line => line.Text[line.Since.Length..]);

    private static string Hour(Moment moment) => Hours[moment.Now.Hour switch
    {
        < 5 or >= 22 => 0,
        < 11 => 1,
        < 17 => 2,
        _ => 3,
    }];

    [GeneratedRegex(@"^\d\d_\d\d\d ")]
    private static partial Regex Since();
}
