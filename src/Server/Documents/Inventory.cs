using System.Text.Json.Nodes;
using Solvira.ApiTypes.Game;

namespace Solvira.Server;

/// <summary>How many slots the board's inventory has: those that the board has saved, or else the first ones.</summary>
internal static class Inventory
{
    private const string Key = "inventory";

    public static void Map(Endpoints endpoints) =>
        endpoints.Get("/game/inventory-slots", call => new InventorySlotsResponse { slots = Slots(call) });

    private static int Slots(Call call)
    {
        int first = call.Settings.Board.InventorySlots;
        JsonNode? saved = (JsonNode.Parse(Documents.Load(call, Key)) as JsonObject)?["s"];
        return Math.Max(first, saved is JsonValue size && size.TryGetValue(out int slots) ? slots : 0);
    }
}
