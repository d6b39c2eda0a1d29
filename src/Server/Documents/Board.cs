using Microsoft.AspNetCore.Http;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>
/// The merge board, which is saved as a whole. A device that could not send its last one sends it when it starts again; if
/// the player has gone on elsewhere meanwhile, that board holds, and the device gets it.
/// </summary>
internal static class Board
{
    /// <summary>The key of the board's document.</summary>
    public const string Key = "field";

    private const string SeenHeader = Headers.Seen + "Board";

    /// <summary>Tells the device which board it gets.</summary>
    public static void Loaded(Call call) => call.Tell(SeenHeader, Last(call).Saves);

    /// <summary>Refuses a board that was laid out before another device saved one.</summary>
    public static void Saved(Call call)
    {
        (string? device, long saves) = Last(call);
        string own = call.Header(Headers.DeviceId) ?? "";
        if (device != null && device != own && saves > call.Seen(SeenHeader))
            throw new Refusal(StatusCodes.Status409Conflict, "The player has gone on with another device.");
        call.Data.Execute($"INSERT OR REPLACE INTO boards VALUES ({call.Player}, {own}, {saves + 1})");
    }

    private static (string? Device, long Saves) Last(Call call) =>
        call.Data.First($"SELECT device, saves FROM boards WHERE player = {call.Player}", static row => (row.Text(0), row.GetInt64(1)));
}
