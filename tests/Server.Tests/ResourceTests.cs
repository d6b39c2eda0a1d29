/*
 * Checks the player's coins, diamonds, energy, experience and goods against devices that count for
 * themselves, repeat requests or claim too much. Most tests go through the HTTP interface with
 * Player and read the balances back; the prices of limited offers and the growth of energy are
 * computed directly. A new player has 500 coins and 20 diamonds, and the expected numbers follow
 * from these. Wait moves the clock where a reward needs time to pass.
 */
using System.Net;
using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.User;
using Solvira.Store;
using Solvira.Testing;

namespace Solvira.Server.Tests;

public sealed class ResourceTests : ServerTest
{
    /// <summary>
    /// Costs 5 diamonds, so a new player can buy it four times.
    /// </summary>
    private static readonly CoinPurchaseRequest ThousandCoins = new() { method = "Diamond", product_id = "solvira.coins.diamonds", amount = 1000 };

    [Fact]
    public async Task ADeviceThatCountsOnDoesNotUndoAPurchase()
    {
        // The device has to read its balance once, since what it sends later is measured against
        // the 500 it was told.
        await Resources();
        Assert.Equal("success", (await Player.Post<CoinPurchaseResponse>("/purchase/coin-purchase-v2", ThousandCoins))!.status);
        // The device knows of 500 coins and has just earned 20.
        await Player.Post("/user/coin", new SetUserCoinRequest { coin = 520 });
        // The server takes the difference and not the total: 520 is 20 more than the 500 the
        // device knew, and 1500 plus 20 is 1520.
        Assert.Equal(1520, (await Resources()).coin);
        await Player.Post("/user/coin", new SetUserCoinRequest { coin = 1530 });
        Assert.Equal(1530, (await Resources()).coin);

        // It is switched off before it hears of the next purchase, and then sends what it had counted.
        await Player.Post<CoinPurchaseResponse>("/purchase/coin-purchase-v2", ThousandCoins);
        // A new sign-in must not change what the device is taken to know. The balance is 2530
        // after the purchase, the device last heard of 1530, and its 1540 therefore adds 10.
        SimulatedPlayer restarted = await SignIn("rena");
        await restarted.Post("/user/coin", new SetUserCoinRequest { coin = 1540 });
        Assert.Equal(2540, (await restarted.Get<UserResourcesResponse>("/user/resources"))!.coin);
    }

    [Fact]
    public async Task BuysOnceHoweverOftenTheRequestIsRepeated()
    {
        for (int i = 0; i < 3; i++)
            Assert.Equal("success", (await Player.Post<CoinPurchaseResponse>("/purchase/coin-purchase-v2", ThousandCoins, id: "lost"))!.status);
        // The id has to outlast the restart, or the fourth request would buy again. One purchase
        // leaves 1500 coins and 15 diamonds.
        await RestartServer();
        await Player.Post("/purchase/coin-purchase-v2", ThousandCoins, id: "lost");
        UserResourcesResponse resources = await Resources();
        Assert.Equal((1500, 15), (resources.coin, resources.diamond));
    }

    [Fact]
    public async Task TakesItsOwnPricesAndNothingThatIsNotThere()
    {
        // Method, product and amount have to fit together as the server offers them; here the
        // product is known but not for free, and below not in that amount.
        Assert.Equal("unknown-product", await Buy(new() { method = "Free", product_id = "solvira.coins.diamonds", amount = 1000 }));
        Assert.Equal("unknown-product", await Buy(new() { method = "Diamond", product_id = "solvira.coins.diamonds", amount = 100000 }));
        Assert.Equal("success", await Buy(new() { method = "Free", product_id = "solvira.coins.free", amount = 100 }));
        Assert.Equal("too-early", await Buy(new() { method = "Free", product_id = "solvira.coins.free", amount = 100 }));
        Wait(TimeSpan.FromHours(8));
        Assert.Equal("success", await Buy(new() { method = "Free", product_id = "solvira.coins.free", amount = 100 }));

        await Refuses(HttpStatusCode.Conflict, () => Spend("Energy", -1));
        await Refuses(HttpStatusCode.BadRequest, () => Spend("SkipQuest", -100));
        await Refuses(HttpStatusCode.BadRequest, () => Player.Post("/user/level", new SetUserLevelRequest { level = int.MaxValue }));
        // The sign has to suit the type: a reward can't take diamonds away.
        await Refuses(HttpStatusCode.Conflict, () => Spend("QuestReward", -5));
        // The only number that stays negative when its sign is turned.
        await Refuses(HttpStatusCode.Conflict, () => Spend("SellItem", int.MinValue));
        await Refuses(HttpStatusCode.Conflict, () => Spend("BubbleUnlock", int.MinValue));
        await Refuses(HttpStatusCode.BadRequest, () => Player.Post("/user/coin", new SetUserCoinRequest { coin = -1 }));
        // Paying 20 leaves exactly 0, which also shows that none of the refused requests above has
        // moved the balance.
        Assert.Equal(0, await Spend("Energy", -20));
        Assert.Equal(5, await Spend("LoginReward", 5));

        async Task<string?> Buy(CoinPurchaseRequest request) => (await Player.Post<CoinPurchaseResponse>("/purchase/coin-purchase-v2", request))!.status;
    }

    [Fact]
    public async Task LevelsUpWhenTheExperienceIsThere()
    {
        Assert.Equal("not-enough-experience", (await Player.Post<ClaimLevelUpResponse>("/user/claim-level-up"))!.status);
        await Resources();
        await Player.Post("/user/exp", new SetUserExperienceRequest { exp = 130 });
        Assert.Equal("success", (await Player.Post<ClaimLevelUpResponse>("/user/claim-level-up"))!.status);
        // A reward counted before the device heard of the new level.
        await Player.Post("/user/exp", new SetUserExperienceRequest { exp = 140 });
        UserResourcesResponse resources = await Resources();
        Assert.Equal((2, 40, 200), (resources.level, resources.exp, resources.exp_required));
    }

    [Fact]
    public async Task MerchandiseWaitsUntilTheBoardHasIt()
    {
        const string item = "8518875c-f6ad-5853-6a92-a8faa916396d";
        Assert.Null(await Player.Get<Stocked>("/game/load-data/elements-stock"));
        var offer = new LimitedOfferPurchaseRequest { method = "Coin", element_id = item, element_name = "Beverage_Item1_Lv3", price = 1 };
        Assert.Equal("success", (await Player.Post<LimitedOfferPurchaseResponse>("/purchase/limited-offer-purchase", offer))!.status);
        // The price of 1 in the request has no say: after one purchase the coins no longer suffice
        // for a second.
        Assert.Equal("not-enough-coins", (await Player.Post<LimitedOfferPurchaseResponse>("/purchase/limited-offer-purchase", offer))!.status);

        // The board saves what it knows, without the new item; only then it looks.
        await Player.Post("/game/save-data/elements-stock", new Stocked([]));
        // The purchase is added to what the board saved, and loading it twice doesn't add it
        // twice.
        Assert.Equal([item], (await Player.Get<Stocked>("/game/load-data/elements-stock"))!.Elements);
        Assert.Equal([item], (await Player.Get<Stocked>("/game/load-data/elements-stock"))!.Elements);
        await Player.Post("/game/save-data/elements-stock", new Stocked([item, "sold back"]));
        // Once a save contains the item, it has arrived and is no longer added, so it doesn't
        // appear a second time.
        Assert.Equal([item, "sold back"], (await Player.Get<Stocked>("/game/load-data/elements-stock"))!.Elements);
    }

    [Fact]
    public async Task PaysEachAdOnce()
    {
        await Player.Post("/user/energy", new SetUserEnergyRequest { energy = 50 });
        RewardedAdSessionResponse session = (await Player.Post<RewardedAdSessionResponse>(
            "/purchase/rewarded-ad-session", new RewardedAdSessionRequest { reward = "energy" }))!;
        Wait(TimeSpan.FromMinutes(3));
        // One point has grown during the ad. The rest of what the device claims is its own dream.
        var claim = new RewardedAdClaimRequest { session_id = session.session_id, trigger = "earned", energy = 190 };
        for (int i = 0; i < 3; i++)
        {
            // A repeated claim gets the same answer as the first, so a device that missed the
            // answer can ask again without being paid twice.
            RewardedAdClaimResponse answer = (await Player.Post<RewardedAdClaimResponse>("/purchase/rewarded-ad-claim", claim))!;
            Assert.Equal(("granted", 151), (answer.status, answer.energy));
        }

        Assert.Equal(151, (await Resources()).energy);
    }

    [Fact]
    public async Task GivesTheDailyEnergyOnceAWindow()
    {
        Assert.Equal(1970, DateTime.Parse((await Player.Get<LastDailyEnergyResponse>("/user/last-daily-energy"))!.timestamp!).Year);
        Assert.Equal(200, (await Claim(100))!.energy);
        await Refuses(HttpStatusCode.Conflict, () => Claim(100));
        // Refused for its amount, though the window is used up as well: the answer is BadRequest
        // and not Conflict.
        await Refuses(HttpStatusCode.BadRequest, () => Claim(5000));
        Wait(TimeSpan.FromHours(7));
        // 200 and the claimed 200 make 400. The seven hours added nothing by themselves, and the
        // claim may go beyond the point where growth stops.
        Assert.Equal(400, (await Claim(200))!.energy);

        Task<ClaimDailyEnergyResponse?> Claim(int energy) =>
            Player.Post<ClaimDailyEnergyResponse>("/user/claim-daily-energy-v2", new ClaimDailyEnergyRequest { energy = energy });
    }

    /// <summary>
    /// Item1 costs 500 coins at level 3 and 8000 four doublings later. The next doubling to 16000
    /// is asked in diamonds, at 500 coins each, which makes 32. Likewise 5000 coins are followed by
    /// 10000, that is 20 diamonds.
    /// </summary>
    [Theory]
    [InlineData("Food_Generator", 1, 25, PaymentMethod.Diamond)]
    [InlineData("Food_Item1", 3, 500, PaymentMethod.Coin)]
    [InlineData("Food_Item1", 7, 8000, PaymentMethod.Coin)]
    [InlineData("Food_Item1", 8, 32, PaymentMethod.Diamond)]
    [InlineData("Food_Item3", 4, 5000, PaymentMethod.Coin)]
    [InlineData("Food_Item3", 5, 20, PaymentMethod.Diamond)]
    [InlineData("Seed_Item1", 3, 5000, PaymentMethod.Coin)]
    [InlineData("Seed_Item1", 4, 20, PaymentMethod.Diamond)]
    public void LimitedOffersDoubleWithEachLevel(string name, int level, int price, PaymentMethod method)
    {
        LimitedOfferPrice offer = LimitedOfferPrice.Of(name, level, name.Contains("Generator"), name.Contains("Item3"));
        Assert.Equal((price, method), (offer.Price, offer.PaymentMethod));
    }

    [Theory]
    [InlineData(50, 50, 130, 0)] // Nothing changed: the point goes on growing.
    [InlineData(50, 51, 130, 120)] // One point grew, and ten seconds of the next.
    [InlineData(50, 20, 130, 120)] // Thirty were spent meanwhile; that doesn't hold up the next.
    [InlineData(200, 199, 130, 130)] // At the cap nothing grew.
    [InlineData(199, 150, 130, 130)] // The cap was reached meanwhile.
    public void EnergyGrowsOnFromWhereItWas(int before, int after, int seconds, int since)
    {
        DateTimeOffset start = Clock.UtcNow;
        // A point takes 120 seconds here and growth stops at 200. The result is the moment from
        // which the next point grows: after 130 seconds, one finished point leaves 10 seconds
        // towards the next, so it lies at 120. Where the cap was reached, it is the present
        // moment, 130.
        DateTimeOffset begun = EnergyClock.After(before, after, start, start.AddSeconds(seconds), new BoardRules(200, TimeSpan.FromSeconds(120), 10));
        Assert.Equal(since, (begun - start).TotalSeconds);
    }

    private async Task<UserResourcesResponse> Resources() => (await Player.Get<UserResourcesResponse>("/user/resources"))!;

    private async Task<int> Spend(string type, int amount) => (await Player.Post<PostDiamondSpendResponse>(
        "/purchase/diamond-spend", new PostDiamondSpendRequest { spend_type = type, amount = amount }))!.balance;

    /// <summary>
    /// The server keeps the items of the stock under the short name "e", so the record has to use
    /// it as well.
    /// </summary>
    private sealed record Stocked([property: System.Text.Json.Serialization.JsonPropertyName("e")] string[] Elements);
}
