using System.Text.Json;
using System.Text.Json.Nodes;
using Solvira.ApiTypes.User;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>
/// Merge items that the player bought or earned away from the board. Written into the board's document at once, they
/// would be lost with the board's next save, which doesn't know of them. So they wait beside it: each load shows them
/// at the end of the stock, and they are the board's once it saves a stock after it has seen them.
/// </summary>
internal static class Stock
{
    /// <summary>The key of the board's document: <c>{"e": [ids, the next one to place first]}</c>.</summary>
    public const string Key = "elements-stock";

    private const string SeenHeader = Headers.Seen + "Stock";

    public static void Map(Endpoints endpoints) =>
        endpoints.Post<ClaimElementRewardsRequest>("/user/claim-element-rewards", Claim);

    public static void Claim(Call call, ClaimElementRewardsRequest body)
    {
        Refuse.Unless(MergeItems.Find(body.element_id) != null, "There is no such item.");
        Refuse.Unless(body.amount >= 0 && body.amount <= call.Settings.MostItemsAtOnce, "Nothing rewards so many items.");
        Add(call, body.element_id!, body.amount);
    }

    public static void Add(Call call, string element, int amount = 1)
    {
        for (int i = 0; i < amount; i++)
            call.Data.Execute($"INSERT INTO arrivals (player, element) VALUES ({call.Player}, {element})");
    }

    public static byte[]? WithArrivals(Call call, byte[]? document)
    {
        List<(long Id, string Element)> arrivals = call.Data.List(
            $"SELECT id, element FROM arrivals WHERE player = {call.Player} ORDER BY id", row => (row.GetInt64(0), row.GetString(1)));
        call.Tell(SeenHeader, arrivals.Count == 0 ? 0 : arrivals[^1].Id);
        if (arrivals.Count == 0)
            return document;
        JsonObject stock = (document == null ? null : JsonNode.Parse(document)) as JsonObject ?? [];
        if (stock["e"] is not JsonArray elements)
            stock["e"] = elements = [];
        foreach ((_, string element) in arrivals)
            elements.Add(element);
        return JsonSerializer.SerializeToUtf8Bytes(stock, Wire.Json);
    }

    public static void Saved(Call call)
    {
        call.Data.Execute($"DELETE FROM arrivals WHERE player = {call.Player} AND id <= {call.Seen(SeenHeader)}");
    }
}
