/*
 * Turns the catalogue into the JSON text of elements.json. Write joins one block per chain; Chain
 * writes the block's frame as text and has Element build one JsonObject per item. Element fills in
 * the common fields and hands the object to AddGenerator, AddConsumer or AddGoods, which add their
 * settings to it in place. Prices and drop counts that depend on the level come from tables in
 * Rules, indexed by level minus one.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Solvira.Studio.Board;

/// <summary>Writes elements.json: every item with all its settings, as the game reads them. Fields that stay 0 or false are left out.</summary>
internal sealed class ElementWriter(Catalogue catalogue)
{
    /// <summary>
    /// Keeps non-ASCII letters and signs such as &amp; readable instead of escaping them.
    /// Indentation isn't switched on, so each item stays on one line.
    /// </summary>
    private static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private Rules Rules => catalogue.Rules;

    public string Write() => $"[\n{string.Join(",\n", catalogue.Chains.Select(Chain))}\n]\n";

    /// <summary>
    /// The chain's id is hashed from its line name, so renaming a line changes its id.
    /// </summary>
    private string Chain(Chain chain) =>
        $$"""
        {"Id": "{{Id(chain.Line)}}", "Name": "{{chain.Line}}", "Description": "{{chain.Title}}", "Chain": [
          {{string.Join(",\n  ", chain.Items.Select(item => Element(item).ToJsonString(Plain)))}}
        ]}
        """;

    /// <summary>
    /// Id holds the hash of the item's name, but references such as Element under GenerateItems
    /// hold the plain item.Id. Renaming an item changes both.
    /// </summary>
    private JsonObject Element(Item item)
    {
        Chain chain = item.Chain;
        // MergeTargetId is the item itself, except for a FruitPot with a next level, which names
        // Rules.PotPartner. The last pot has no next level and names itself.
        var element = new JsonObject
        {
            ["Id"] = Id(item.Id),
            ["Name"] = item.Id,
            ["Type"] = chain.IsGenerator ? "Generator" : "Regular",
            ["ItemType"] = chain.Role.StartsWith("Item") ? chain.Role : "None",
            ["MergeItemCategory"] = chain.Family,
            ["MergeTargetId"] = chain.Family == "FruitPot" && item.Next != null ? Rules.PotPartner : item.Id,
        };
        // AddGoods gets a level that already counts from 0; the other two take the item and
        // subtract 1 themselves.
        if (chain.IsGenerator)
            AddGenerator(element, item);
        else if (chain.IsConsumer)
            AddConsumer(element, item);
        else
            AddGoods(element, item.Level - 1);
        return element;
    }

    private void AddGenerator(JsonObject element, Item item)
    {
        int price = Rules.GeneratorSellPrice[item.Level - 1];
        element["SellCostSettings"] = Coins(price);
        // Unlocking costs twice the selling price: a generator that sells for 30 unlocks for 60.
        element["UnlockCostSettings"] = Coins(2 * price);
        element["GeneratorSettings"] = Generator(item);
    }

    private void AddConsumer(JsonObject element, Item item)
    {
        element["IsConsumable"] = true;
        // The first two families get uses instead of a value, so they never reach the lookup in
        // Rules.Consumers. Coin and Diamond are translated to the currency they add to; any other
        // family is its own target.
        element["ConsumableSettings"] = item.Chain.Family switch
        {
            "MagicHammer" => Special("ElementSplit"),
            "CreditCard" => Special("ElementDuplicate"),
            string family => new JsonObject
            {
                ["Target"] = family switch { "Coin" => "SoftCurrency", "Diamond" => "HardCurrency", _ => family },
                ["Operation"] = "Add",
                ["Value"] = Rules.Consumers[family][item.Level - 1],
            },
        };
    }

    private void AddGoods(JsonObject element, int level)
    {
        element["SellCostSettings"] = Coins(Rules.SellPrice[level]);
        element["OrderRewardSettings"] = Coins(Rules.OrderReward[level]);
        element["UnlockCostSettings"] = Coins(Rules.UnlockPrice[level]);
        element["SplitCostSettings"] = Coins(Rules.SplitPrice[level]);
        // A price of 0 means no bubble, and the whole block is left out. Otherwise the price is
        // written twice, as a Hard price and as the bare number in Cost.
        int bubblePrice = Rules.BubblePrice[level];
        if (bubblePrice == 0)
            return;
        element["BubbleDropSettings"] = new JsonObject
        {
            ["Duration"] = Rules.BubbleSeconds,
            ["DropChance"] = Rules.BubbleChance,
            ["UnlockBubbleCostSettings"] = Price("Hard", bubblePrice),
            ["Cost"] = bubblePrice,
            ["CanDropElementsChance"] = List(Rules.BubbleBecomes, pair => new() { ["ElementId"] = pair.Key, ["Chance"] = pair.Value }),
        };
    }

    private JsonObject Generator(Item item)
    {
        int level = item.Level - 1;
        // Level counts from 0 here, so seed bags from level 2 on turn into the first flower pot,
        // and the bag of level 1 leaves nothing.
        JsonObject settings = item.Chain.Family switch
        {
            // Full when they arrive, gone when they are empty. What is left of a big bag makes a flower pot.
            "Seed" => new()
            {
                ["GeneratorType"] = "Default",
                ["Stack"] = 1,
                ["MinDrop"] = 1,
                ["MaxDrop"] = Rules.SeedDrops[level],
                ["ChargeTime"] = Rules.ChargeTime,
                ["ExhaustionConversionTarget"] = level > 0 ? catalogue.Line("FruitPot_Generator").Items[0].Id : "none",
            },
            "FruitPot" => new()
            {
                ["GeneratorType"] = "Spread",
                ["Stack"] = Rules.PotCycles,
                ["DropCount"] = Rules.PotDrops[level],
                ["ChargeTime"] = Rules.PotChargeTime,
                ["ExhaustionConversionTarget"] = "none",
            },
            "Coin" => Unlimited(1, Rules.CoinDrops[level], Rules.CoinChargeTime),
            _ => Unlimited(Rules.MinDrop, Rules.MaxDrop[level], Rules.ChargeTime),
        };
        // Pots skip these fields. Since a field left out counts as 0 or false, a pot doesn't
        // arrive charged and its drops take no energy.
        if (item.Chain.Family != "FruitPot")
        {
            settings["Charged"] = true;
            settings["EnergyCost"] = 1;
            settings["SkipChargeCostSettings"] = Price("Hard", 1);
        }

        settings["GenerateItems"] = List(catalogue.Drops(item), drop => new() { ["Element"] = drop.Item.Id, ["Possibility"] = drop.Weight });
        return settings;
    }

    private static JsonObject Unlimited(int minDrop, int maxDrop, int chargeTime) => new()
    {
        ["GeneratorType"] = "Default",
        ["IsUnlimited"] = true,
        ["MinDrop"] = minDrop,
        ["MaxDrop"] = maxDrop,
        ["ChargeTime"] = chargeTime,
        ["ExhaustionConversionTarget"] = "none",
    };

    private JsonObject Special(string target) => new()
    {
        ["Target"] = target,
        ["InitialUses"] = Rules.SpecialItemUses,
        ["MaxUses"] = Rules.SpecialItemMaxUses,
    };

    private static JsonObject Coins(int amount) => Price("Soft", amount);

    /// <summary>
    /// Builds a new object on each call, because a JsonNode can have only one parent: adding a
    /// shared price to a second item would throw.
    /// </summary>
    private static JsonObject Price(string currency, int amount) => new() { ["Currency"] = currency, ["Amount"] = amount };

    private static JsonArray List<T>(IEnumerable<T> entries, Func<T, JsonObject> write) => [.. entries.Select(write)];

    /// <summary>The same name always gets the same id, so that saved games survive a rebuild.</summary>
    private static string Id(string name) => new Guid(MD5.HashData(Encoding.UTF8.GetBytes("solvira/" + name))).ToString();
}
