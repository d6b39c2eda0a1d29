using Microsoft.AspNetCore.Http;
using Solvira.ApiTypes.Chat;

namespace Solvira.Server;

/// <summary>Reports on the player's conversations. Nobody writes any yet, so an order costs nothing and says so.</summary>
internal static class Reports
{
    public static void Map(Endpoints endpoints)
    {
        endpoints.Post<ConversationReportRequest, ConversationReportResponse>("/chat/report", (_, _) => new() { status = "generation-failed" });
        endpoints.Get("/chat/reports/{character}", _ => new ReportListResponse { reports = [] });
        endpoints.Get<ConversationReport>("/chat/report/{id}", _ => throw new Refusal(StatusCodes.Status409Conflict, "There is no such report."));
    }
}
