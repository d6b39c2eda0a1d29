/*
 * Takes a report through three steps: Order gathers the lines and checks history and balance,
 * ReportWriter writes without a call at hand, and Deliver takes the payment and stores the result.
 * Paying comes last, so a report that could not be written costs nothing. List and Read show what
 * is stored, and only the player's own. The quoted line is kept as a message's id and joined in on
 * reading, so the report holds no copy of it.
 */
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Solvira.ApiTypes.Chat;
using Solvira.Protocol;
using Solvira.Server.Talk;

namespace Solvira.Server;

/// <summary>Reports on the player's conversations: ordered, paid for, kept and shown.</summary>
internal static class Reports
{
    /// <summary>What the game shows at once.</summary>
    private const int Page = 10;

    /// <summary>From fewer lines of the player's one can read nothing.</summary>
    private const int FewestLines = 20;

    /// <summary>More than that would tell the same.</summary>
    private const int MostLines = 400;

    public static void Map(Endpoints endpoints, ReportWriter writer)
    {
        endpoints.Post<ConversationReportRequest, ReportOrder, ConversationReportResponse>("/chat/report", Order, async order =>
        {
            // A refused order never reaches the writer; its reason goes out as the status.
            if (order.Refusal != null)
                return _ => new() { status = order.Refusal };
            WrittenReport report = await writer.Write(order);
            return call => Deliver(call, order, report);
        });
        endpoints.Get("/chat/reports/{character}", List);
        endpoints.Get("/chat/report/{id}", Read);
    }

    /// <summary>Gathers what was said, if there is enough of it and the player can pay.</summary>
    private static ReportOrder Order(Call call, ConversationReportRequest body)
    {
        string character = Refuse.Text(body.character_id);
        // Takes the newest lines of both sides together, so the limit is not one of the player's
        // lines alone.
        List<SaidLine> lines = call.Data.List($"""
            SELECT id, role, content, sent FROM messages
            WHERE player = {call.Player} AND character = {character} AND content IS NOT NULL ORDER BY id DESC LIMIT {MostLines}
            """, row => new SaidLine(row.GetInt64(0), row.GetString(1) == ChatHistory.User, row.GetString(2), row.Time(3)));
        // Back to the order in which they were said. The search for the best line looks at the
        // line before each, and a model reads them from top to bottom.
        lines.Reverse();
        // History is checked first, so a player with 19 lines hears of that, whatever their
        // balance.
        string? refusal = lines.Count(static line => line.IsPlayers) < FewestLines ? "not-enough-chat-history"
            : Diamonds.Balance(call) < Price(call) ? "not-enough-diamonds"
            : null;
        // A refused order gets an empty memory, as nothing will be written from it.
        return new(character, Talks.LanguageCode(body.language), lines, refusal == null ? Talks.Know(call, character).Memory : new(), refusal);
    }

    private static int Price(Call call) => call.Settings.Store.DialogueReportPrice;

    private static ConversationReportResponse Deliver(Call call, ReportOrder order, WrittenReport report)
    {
        // The balance may have changed while the report was being written, so Order's check is not
        // enough. If the payment fails, the report is dropped unsaved.
        if (!Diamonds.TryPay(call, Price(call)))
            return new() { status = "not-enough-diamonds" };
        // The title gets a column of its own, so that lists need not parse the report.
        call.Data.Execute($"""
            INSERT INTO reports (player, character, title, report, quote, written)
            VALUES ({call.Player}, {order.Character}, {report.Report.relationship_overview!.title}, {JsonSerializer.Serialize(report.Report, Wire.Json)}, {report.Quote}, {call.Now})
            """);
        // The row just stored is found as the one with the highest id for this character, so ids
        // must grow. The answer carries only the list entry; the text is fetched through Read.
        return new() { report = Find(call, order.Character, 0, 1)[0] };
    }

    private static ReportListResponse List(Call call)
    {
        // There are two ways to page. With "before", the list goes on below that id and "page" is
        // ignored; otherwise page 3 skips (3 - 1) * 10 = 20 reports, and pages 0 and 1 both skip
        // none.
        int before = call.Number("before");
        return new() { reports = [.. Find(call, call["character"], before, Page, before > 0 ? 0 : Math.Max(0, call.Number("page") - 1) * Page)] };
    }

    /// <summary>
    /// A "before" of 0 sets no bound.
    /// </summary>
    private static List<ReportListItem> Find(Call call, string character, int before, int count, int first = 0) => call.Data.List($"""
        SELECT id, character, title, written FROM reports
        WHERE player = {call.Player} AND character = {character} AND ({before} = 0 OR id < {before}) ORDER BY id DESC LIMIT {count} OFFSET {first}
        """, row => new ReportListItem
    {
        report_id = row.GetString(0),
        character_id = row.GetString(1),
        title = row.GetString(2),
        timestamp = Wire.Time(row.Time(3)),
    });

    private static ConversationReport Read(Call call)
    {
        // The left join keeps a report whose quote is null or whose message is gone. Somebody
        // else's report is refused just like one that doesn't exist.
        ConversationReport report = call.Data.First($"""
            SELECT report, content FROM reports LEFT JOIN messages ON messages.id = reports.quote
            WHERE reports.player = {call.Player} AND reports.id = {call.Number("id")}
            """, row =>
        {
            ConversationReport found = JsonSerializer.Deserialize<ConversationReport>(row.GetString(0), Wire.Json)!;
            // A line that the player has deleted is no longer quoted.
            found.best_moment = row.Text(1) is { } quote ? new() { quote = ReportWriter.Quote(quote) } : null;
            return found;
        }) ?? throw new Refusal(StatusCodes.Status409Conflict, "There is no such report.");
        return report;
    }
}

/// <summary>A line of a conversation.</summary>
internal sealed record SaidLine(long Id, bool IsPlayers, string Text, DateTimeOffset Sent);

/// <summary>What a report is written from.</summary>
/// <param name="Refusal">Why none is written, in the words of the protocol.</param>
internal sealed record ReportOrder(string Character, string Language, IReadOnlyList<SaidLine> Lines, Memory Memory, string? Refusal);
