/*
 * Reads the energy cap, the seconds that one energy point takes and the first number of inventory
 * slots from the embedded `board.json`, whose comments are skipped.
 */
using System.Text.Json;

namespace Solvira.Server;

/// <summary>What the server must know of the merge board's own settings.</summary>
internal sealed record BoardRules(int EnergyCap, TimeSpan EnergyRestoreTime, int InventorySlots)
{
    /// <summary>
    /// A missing property throws here. EnergyClock divides by the restore time, so it must not be
    /// 0.
    /// </summary>
    public static BoardRules Load()
    {
        using Stream file = typeof(BoardRules).Assembly.GetManifestResourceStream("board.json")!;
        using JsonDocument board = JsonDocument.Parse(file, new() { CommentHandling = JsonCommentHandling.Skip });
        JsonElement game = board.RootElement.GetProperty("Game");
        return new(
            game.GetProperty("EnergyCap").GetInt32(),
            TimeSpan.FromSeconds(game.GetProperty("EnergyRestoreTime").GetInt32()),
            board.RootElement.GetProperty("Inventory").GetProperty("InitialCapacity").GetInt32());
    }
}
