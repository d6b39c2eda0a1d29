/*
 * Checks against a running server how rewards for watched adverts, limited offers and a gift of
 * diamonds are handed out. An advert reward takes two requests: SpendTicket uses up a skip ticket
 * and names the reward, then TakeDiamonds or a save of the board collects it. Between the two the
 * server owes the reward, and the next sign-in settles what is still owed. The tests therefore
 * depend on the order of these calls and compare balances before and after.
 */
using System.Net;
using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.User;

namespace Solvira.Server.Tests;

public sealed class StoreTests : ServerTest
{
    [Fact]
    public async Task A_ticket_pays_once_and_without_one_adverts_set_the_pace()
    {
        // The player starts with a single ticket, so the second attempt fails. Each payment is 20:
        // the ticket brings the balance to 40 and an advert to 60. The next is a conflict until
        // the clock has moved on by two minutes.
        Assert.True(await SpendTicket("diamonds"));
        Assert.False(await SpendTicket("diamonds"));
        Assert.Equal(40, await TakeDiamonds());
        // The game says that an ad was watched. Two in a row are too many.
        Assert.Equal(60, await TakeDiamonds());
        await Refuses(HttpStatusCode.Conflict, TakeDiamonds);
        Wait(TimeSpan.FromMinutes(2));
        Assert.Equal(80, await TakeDiamonds());
    }

    [Theory]
    [InlineData("diamonds", 0, 20, 0)]
    [InlineData("coins", 0, 0, 4000)]
    // Only the board can charge a generator, so the ticket comes back.
    [InlineData("generator_charge", 1, 0, 0)]
    public async Task Whoever_ends_the_game_between_ticket_and_reward_gets_it_at_the_next_sign_in(string reward, int tickets, int diamonds, int coins)
    {
        UserResourcesResponse before = await Resources();
        await SpendTicket(reward);
        // The reward was never collected, so signing in pays it, or returns the ticket, and names
        // it. The second sign-in must report nothing, or the reward would be paid again each time.
        Assert.Equal([reward], (await Player.SignIn()).rewarded_ad_recovered!);
        UserResourcesResponse after = await Resources();
        Assert.Equal((tickets, diamonds, coins), (after.skip_ads, after.diamond - before.diamond, after.coin - before.coin));
        Assert.Empty((await Player.SignIn()).rewarded_ad_recovered!);
        // What the game had not sent before it ended may still come, and is paid already.
        if (reward == "diamonds")
            Assert.Equal(after.diamond, await TakeDiamonds());
    }

    [Fact]
    public async Task A_reward_that_came_is_not_paid_again()
    {
        await SpendTicket("generator_charge");
        // Saving the board, even with no fields, counts as the arrival of the charge. The sign-in
        // then has nothing to recover and the ticket stays spent.
        await Player.Post("/game/save-data/field", new Dictionary<string, int>());
        Assert.Empty((await Player.SignIn()).rewarded_ad_recovered!);
        Assert.Equal(0, (await Resources()).skip_ads);
    }

    /// <summary>
    /// The last item passes the check of what may be offered and fails at the price, which a new
    /// player can't pay. The others are turned down before diamonds matter.
    /// </summary>
    [Theory]
    [InlineData("Coffee_Item1_Lv1_CoffeeBean", "unknown-item")]
    [InlineData("Coin_Generator_Lv1_SmallPiggyBank", "unknown-item")]
    [InlineData("Beverage_Item1_Lv1_FlatPaperCup", "unknown-item")]
    [InlineData("Coffee_Generator_Lv1_HandGrinder", "not-enough-diamonds")]
    public async Task Only_what_an_offer_can_hold_is_sold(string item, string status) => Assert.Equal(status, (await Player.Post<LimitedOfferPurchaseResponse>(
        "/purchase/limited-offer-purchase", new LimitedOfferPurchaseRequest { element_id = item }))!.status);

    [Fact]
    public async Task Vive8zo_brings_diamonds_while_the_store_says_so()
    {
        // The days are claimed in rising order up to today, because a day before the last one
        // claimed doesn't count.
        for (int day = 14; day <= 16; day++)
            await Player.Post($"/user/claim-login-rewards/2026-03-{day}");
        Assert.Equal(500, Assert.Single((await Player.SignIn()).special_rewards!).diamond);
    }

    private async Task<bool> SpendTicket(string reward) =>
        (await Player.Post<RewardedAdSkipResponse>("/purchase/rewarded-ad-skip", new RewardedAdSkipRequest { reward = reward }))!.success;

    /// <summary>
    /// Despite its route this adds to the balance: with WatchAd as the spend type the amount is
    /// credited, and the new balance comes back.
    /// </summary>
    private async Task<int> TakeDiamonds() => (await Player.Post<PostDiamondSpendResponse>(
        "/purchase/diamond-spend", new PostDiamondSpendRequest { spend_type = nameof(DiamondSpendType.WatchAd), amount = 20 }))!.balance;

    private async Task<UserResourcesResponse> Resources() => (await Player.Get<UserResourcesResponse>("/user/resources"))!;
}
