using System.Text.Json;

namespace Solvira.Server;

/// <summary>A thing of the merge board, as far as the server prices and gives it.</summary>
internal sealed record MergeItem(string Id, string Name, int Level, bool IsGenerator, bool IsThirdLine, bool IsConsumable);

/// <summary>All things of the merge board.</summary>
internal static class MergeItems
{
    private static readonly Lazy<(Dictionary<string, MergeItem> ById, Dictionary<string, MergeItem> ByName)> All = new(Load);

    /// <summary>Finds an item by its id, or by its name where people wrote it.</summary>
    public static MergeItem? Find(string? idOrName) =>
        idOrName == null ? null : All.Value.ById.GetValueOrDefault(idOrName) ?? All.Value.ByName.GetValueOrDefault(idOrName);

    private static (Dictionary<string, MergeItem>, Dictionary<string, MergeItem>) Load()
    {
        using Stream file = typeof(MergeItems).Assembly.GetManifestResourceStream("elements.json")!;
        using JsonDocument chains = JsonDocument.Parse(file);
        List<MergeItem> items = [];
        foreach (JsonElement chain in chains.RootElement.EnumerateArray())
        {
            int level = 0;
            foreach (JsonElement item in chain.GetProperty("Chain").EnumerateArray())
            {
                items.Add(new(
                    item.GetProperty("Id").GetString()!,
                    item.GetProperty("Name").GetString()!,
                    ++level,
                    item.GetProperty("Type").ValueEquals("Generator"),
                    item.GetProperty("ItemType").ValueEquals("Item3"),
                    item.TryGetProperty("IsConsumable", out JsonElement isConsumable) && isConsumable.GetBoolean()));
            }
        }

        return (items.ToDictionary(item => item.Id), items.ToDictionary(item => item.Name));
    }
}
