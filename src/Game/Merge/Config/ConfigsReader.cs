/*
 * Builds the ConfigsContainer from two JSON files embedded in the assembly. ReadAll reads the
 * chains first, because the start items on the board refer to their elements by name, and then
 * turns the board file's compact records into the settings the game uses. The private records at
 * the end mirror the shape of the files, so a renamed property there has to be renamed in the JSON
 * as well. Everything is read once and then shared, so a change to a returned object is seen by
 * all who hold it.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Solvira.UI.Effects;
namespace Tavrel.Core.Services;

/// <summary>Reads what authors have set: elements.json lists all items, board.json says how one plays with them.</summary>
internal static class ConfigsReader
{
    /// <summary>
    /// Enum values may be written by name. Property names have to match in upper and lower case.
    /// </summary>
    private static readonly JsonSerializerOptions Json = new()
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>
    /// Several threads may ask at once: one reads, the others wait. An exception is kept too and
    /// thrown again at each later call, without a second try.
    /// </summary>
    private static readonly Lazy<ConfigsContainer> Settings = new(ReadAll);

    /// <summary>The same objects each time.</summary>
    public static ConfigsContainer Read() => Settings.Value;

    private static ConfigsContainer ReadAll()
    {
        List<EvolutionData> chains = ReadChains();
        BoardFile board = Read<BoardFile>("board.json");
        return new()
        {
            GameConfig = board.Game,
            HintsConfig = board.Hints,
            InventoryConfig = new()
            {
                InitialCapacity = board.Inventory.InitialCapacity,
                PaidCells = [.. board.Inventory.PaidCells.Select(static coins => new CurrencySettings(CurrencyType.Soft, coins))],
            },
            LevelConfig = new()
            {
                FieldWidth = board.FieldWidth,
                FieldHeight = board.FieldHeight,
                EvolutionsScheme = new(chains),
                FieldElementsData = [.. board.StartItems.Select(item => Place(item, chains))],
            },
            RegionLockConfig = new() { RegionConfigurations = [.. board.Regions.Select(rows => Region(rows, board.FieldWidth))] },
            EffectConfigs = EffectConfigs.All,
            NpcQuestTextConfig = new([.. board.NpcQuestTexts.SelectMany(static texts => texts.Value.Select(id => new NpcQuestTextData(id, texts.Key)))]),
        };
    }

    /// <summary>
    /// The name has to be exactly that of the embedded resource. If there is none, the stream is
    /// null and Deserialize throws.
    /// </summary>
    private static T Read<T>(string file)
    {
        using Stream stream = typeof(ConfigsReader).Assembly.GetManifestResourceStream(file)!;
        return JsonSerializer.Deserialize<T>(stream, Json)!;
    }

    /// <summary>
    /// Works in two passes: first all elements are made, then the generators get their products,
    /// which are the same objects that stand in the chains. Two elements of the same name make
    /// ToDictionary throw.
    /// </summary>
    private static List<EvolutionData> ReadChains()
    {
        ChainFile[] files = Read<ChainFile[]>("elements.json");
        List<EvolutionData> chains =
            [.. files.Select(static file => new EvolutionData(file.Id, file.Name, file.Description, file.Discovered, [.. file.Chain.Select(ReadElement)]))];
        // Generators name what they make, which may stand further down.
        Dictionary<string, ElementConfig> elements = chains.SelectMany(static chain => chain.Chain).ToDictionary(static element => element.Name);
        // Pairs each JSON element with its object by position alone. This holds because the
        // dictionary was filled in file order and nothing is removed from it, so keep both
        // sequences in the same order.
        foreach ((JsonElement file, ElementConfig element) in files.SelectMany(static file => file.Chain).Zip(elements.Values))
        {
            if (element.IsGenerator)
                element.GeneratorSettings.GenerateItems = [.. ReadProducts(file, elements)];
        }

        return chains;
    }

    /// <summary>
    /// The common settings are read from the element's whole object, so they stand beside Id and
    /// Type and not in a block of their own. Id and Type are required, GeneratorSettings may be
    /// missing.
    /// </summary>
    private static ElementConfig ReadElement(JsonElement file) => new()
    {
        Id = file.GetProperty("Id").GetString()!,
        Type = file.GetProperty("Type").Deserialize<ElementType>(Json),
        CommonSettings = file.Deserialize<ElementCommonSettings>(Json)!,
        GeneratorSettings = file.TryGetProperty("GeneratorSettings", out JsonElement settings) ? settings.Deserialize<ElementGeneratorSettings>(Json)! : new(),
    };

    /// <summary>
    /// A product name that no chain contains throws here, so a typing error shows up on loading.
    /// </summary>
    private static IEnumerable<GeneratableElement> ReadProducts(JsonElement file, Dictionary<string, ElementConfig> elements) =>
        file.GetProperty("GeneratorSettings").GetProperty("GenerateItems").EnumerateArray()
            .Select(product => new GeneratableElement(elements[product.GetProperty("Element").GetString()!], product.GetProperty("Possibility").GetInt32()));

    /// <summary>
    /// Finds the chain by the element's name and throws if there is none. The row goes first into
    /// the GridPoint.
    /// </summary>
    private static LevelElementData Place(StartItem item, List<EvolutionData> chains)
    {
        EvolutionData chain = chains.First(chain => chain.Chain.Any(element => element.Name == item.Element));
        return new(chain.Id, chain.Chain.First(element => element.Name == item.Element), item.IsBlocked, GridPoint.Create(item.Row, item.Column));
    }

    /// <summary>
    /// A region in the file is a band of full rows. With 7 columns, rows 2 to 3 become the corners
    /// (0, 2) and (6, 3), which makes 14 cells, as both corners belong to it.
    /// </summary>
    private static RegionData Region(ClosedRows rows, int columns) => new()
    {
        RegionId = rows.RegionId,
        RegionType = rows.RegionType,
        RequiredLevel = rows.RequiredLevel,
        RequiredChapterId = rows.RequiredChapterId,
        TopLeft = (0, rows.FirstRow),
        BottomRight = (columns - 1, rows.LastRow),
    };

    private sealed record ChainFile(string Id, string Name, string Description, bool Discovered, JsonElement[] Chain);

    private sealed record BoardFile(
        GameConfig Game, HintsConfig Hints, InventoryFile Inventory, int FieldWidth, int FieldHeight, ClosedRows[] Regions, StartItem[] StartItems,
        Dictionary<MergeItemCategory, string[]> NpcQuestTexts);

    private sealed record InventoryFile(int InitialCapacity, int[] PaidCells);

    /// <summary>
    /// RequiredLevel and RequiredChapterId may be left out in the file and then take these
    /// defaults.
    /// </summary>
    private sealed record ClosedRows(int RegionId, RegionType RegionType, int FirstRow, int LastRow, int RequiredLevel = 0, string RequiredChapterId = "");

    private sealed record StartItem(string Element, int Row, int Column, bool IsBlocked = false);
}
