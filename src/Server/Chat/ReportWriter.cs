/*
 * Writes a report in one of two ways: a model is asked first, and if it brings nothing usable,
 * authors' texts are chosen by ConversationFigures. Either way the quoted line leaves as a
 * message's id beside the report, never as text inside it, and Reports looks the words up when the
 * report is read. Quote is shared by all of them, so that lines are measured, sent to the model
 * and shown in the same form.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Solvira.ApiTypes.Chat;
using Solvira.Engine;
using Solvira.Protocol;
using Solvira.Server.Talk;

namespace Solvira.Server;

/// <summary>A report, and the number of the line that it quotes.</summary>
internal sealed record WrittenReport(ConversationReport Report, long? Quote);

/// <summary>
/// Reads out of a conversation how the two talk to each other. Neither authors nor a model tell what was said: that stays in
/// the chat, where the player can delete it.
/// </summary>
internal sealed partial class ReportWriter(Services services)
{
    /// <summary>
    /// The keys must match the properties of ConversationReport, because Read deserializes the
    /// answer straight into one. The best line is asked for as a number, which Read turns into an
    /// id.
    /// </summary>
    private const string Task = """
        You write a short report on a conversation between a player and a character of a warm, funny game. Be kind, dry and concrete about HOW they talk: who asks, who answers, who comes back. Never repeat facts, names, events or words of theirs.
        Answer with nothing but JSON, every text in the language asked for, each one or two short sentences:
        {"relationship_overview":{"title":"two to four words","keywords":["three or four single words"]},"relationship_metrics":{"sweetness":"0.00 to 1.00","trust":"...","chemistry":"..."},"communication_pattern":{"initiative_and_responsiveness":"","linguistic_intimacy":""},"psychological_diagnosis":{"ai_perspective_on_user":"how the character sees the player","attachment_and_trust":""},"analysts_conclusion":{"sustainability":"","advice":""},"best_moment":{"quote":"the NUMBER of the best line"}}
        """;

    /// <summary>
    /// Read when the first report is written without a model, and then kept. If reading throws,
    /// Lazy keeps the exception too and throws it again.
    /// </summary>
    private static readonly Lazy<Script> Texts = new(static () => ScriptReader.Read([], Companions.Texts("reports")));

    /// <summary>
    /// Needs an entry for each code an order can carry: AskModel looks the language up even when
    /// there is no model to ask.
    /// </summary>
    private static readonly Dictionary<string, string> Languages = new() { ["en"] = "English", ["ko"] = "Korean", ["ja"] = "Japanese", ["cn"] = "Simplified Chinese", ["tw"] = "Traditional Chinese" };

    private readonly LanguageModels _models = new(services);

    /// <summary>A line as it is quoted: what was said, not what was done.</summary>
    public static string Quote(string line) => Actions().Replace(HiddenBlocks.Strip(line), "").Trim();

    /// <summary>
    /// The figures are only worked out when AskModel returns null.
    /// </summary>
    public async Task<WrittenReport> Write(ReportOrder order) => await AskModel(order) ?? WriteFrom(new(order), order.Language);

    /// <summary>What authors make of the numbers.</summary>
    private static WrittenReport WriteFrom(ConversationFigures figures, string language)
    {
        var report = new ConversationReport
        {
            relationship_overview = new() { title = Say("title-" + figures.Character), keywords = [.. figures.Keywords.Select(keyword => Say("keyword-" + keyword))] },
            relationship_metrics = new() { sweetness = Number(figures.Sweetness), trust = Number(figures.Trust), chemistry = Number(figures.Chemistry) },
            communication_pattern = new() { initiative_and_responsiveness = Say("asks-" + figures.Asks), linguistic_intimacy = Say("words-" + figures.Words) },
            psychological_diagnosis = new() { ai_perspective_on_user = Say("sees-" + figures.Sees), attachment_and_trust = Say("trust-" + figures.Confides) },
            analysts_conclusion = new() { sustainability = Say("lasts-" + figures.Lasts), advice = Say("advice-" + figures.Advice) },
        };
        return new(report, figures.BestLine);

        string Say(string pool)
        {
            // The number of lines picks the text, so the same conversation gets the same words: 43
            // lines and 4 texts give 43 % 4 = 3, the last one. A pool must hold at least one text,
            // in every language that can be ordered.
            IReadOnlyList<Answer> texts = Texts.Value.Find(pool)!.Part("");
            string text = texts[figures.Lines % texts.Count].Texts[language];
            return text.Replace("{lines}", $"{figures.Lines}").Replace("{questions}", $"{figures.Questions}").Replace("{days}", $"{figures.Days}").Replace("{confided}", $"{figures.Confided}");
        }
    }

    /// <summary>
    /// The invariant culture keeps the decimal point, whatever the server's locale: .5 becomes
    /// "0.50".
    /// </summary>
    private static string Number(double share) => share.ToString("0.00", CultureInfo.InvariantCulture);

    private async Task<WrittenReport?> AskModel(ReportOrder order)
    {
        StringBuilder talk = new();
        // Numbers start at 1 and follow the order's list, which Read relies on to find the line
        // again. A line that was nothing but an action stays as an empty one, so that the numbers
        // don't shift.
        for (int i = 0; i < order.Lines.Count; i++)
            talk.AppendLine($"{i + 1} {(order.Lines[i].IsPlayers ? "player" : "character")}: {Quote(order.Lines[i].Text)}");
        StringBuilder answer = new();
        ModelMessage[] messages = [new("system", $"{Task}\nLanguage: {Languages[order.Language]}"), new(ChatHistory.User, talk.ToString())];
        await foreach (string piece in _models.Speak("", messages, default))
            answer.Append(piece);
        // Empty if there is no model or it said nothing. An answer that broke off halfway goes to
        // Read, where it fails as JSON and ends in null as well.
        return answer.Length == 0 ? null : Read(answer.ToString(), order);
    }

    private static WrittenReport? Read(string answer, ReportOrder order)
    {
        try
        {
            // Drops whatever the model wrote around the object. Without any braces the range
            // begins at -1 and throws an ArgumentOutOfRangeException, which the catch below takes
            // for no report.
            string json = answer[answer.IndexOf('{')..(answer.LastIndexOf('}') + 1)];
            ConversationReport report = JsonSerializer.Deserialize<ConversationReport>(json, Wire.Json)!;
            string? best = report.best_moment?.quote;
            // Cleared so that the model's number isn't stored with the report as if it were a
            // quote.
            report.best_moment = null;
            bool isWhole = report is
            {
                relationship_overview: { title.Length: > 0, keywords: not null }, relationship_metrics: not null,
                communication_pattern: not null, psychological_diagnosis: not null, analysts_conclusion: not null,
            };
            // "12" means order.Lines[11]. A number outside the list, or no number at all, costs
            // only the quote; the report still counts.
            return isWhole ? new(report, int.TryParse(best, out int line) ? order.Lines.ElementAtOrDefault(line - 1)?.Id : null) : null;
        }
        catch (Exception error) when (error is JsonException or ArgumentException)
        {
            Log.Warning("[Chat] A model wrote no report: " + error.Message);
            return null;
        }
    }

    /// <summary>
    /// An action that is never closed runs to the end of the text: "Hello &lt;action&gt;waves"
    /// leaves "Hello".
    /// </summary>
    [GeneratedRegex("<action>.*?(?:</action>|$)", RegexOptions.IgnoreCase | RegexOptions.Singleline)]
    private static partial Regex Actions();
}
