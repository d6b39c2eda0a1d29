/*
 * Plays a signed-in player against a running server and checks what claims of days, clothes,
 * packages, tickets, codes and invitations bring. Most methods post claims through Player, read
 * the balance or status back and compare totals, so a double payment shows up as a wrong sum. Time
 * moves only through the base class, by Wait or by a restart with the clock set back; it begins at
 * noon UTC on 16 March 2026. Steps within a test build on each other and can't be reordered. The
 * two tests of Ownership.SkinsFor call it directly with made-up days.
 */
using System.Net;
using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.Status;
using Solvira.ApiTypes.User;
using Solvira.Testing;

namespace Solvira.Server.Tests;

public sealed class RewardTests : ServerTest
{
    [Fact]
    public async Task CountsEachDayOnceAndNoneBeforeItCame()
    {
        // The clock stands at 16 March. The repeated 16th and the 15th that follows it are
        // answered without an error but don't count: the reward number stays 1 and the date stays
        // the 16th. The 18th lies ahead of the clock and is a conflict, while a date in another
        // format is a bad request.
        await Player.Post("/user/claim-login-rewards/2026-03-16");
        await Player.Post("/user/claim-login-rewards/2026-03-16");
        await Player.Post("/user/claim-login-rewards/2026-03-15");
        await Refuses(HttpStatusCode.Conflict, () => Player.Post("/user/claim-login-rewards/2026-03-18"));
        await Refuses(HttpStatusCode.BadRequest, () => Player.Post("/user/claim-login-rewards/16.3.2026"));
        Assert.Equal(700, (await Player.Get<UserResourcesResponse>("/user/resources"))!.coin);
        UserSignInResponse answer = await Player.SignIn();
        Assert.Equal((1, "2026-03-16"), (answer.last_login_reward_no, answer.last_login_reward_date));
        // The tea party is on.
        Assert.Equal(["solvira.skins.t2603.ethan"], (await Player.Get<PurchasedCharacterSkinsResponse>("/status/purchased-character-skins"))!.product_ids!);
    }

    [Fact]
    public async Task WhatWasClaimedInTheFutureWasNeverClaimed()
    {
        // The clock goes to 24 June, everything is claimed, and the restart puts a new clock back
        // at 16 March. The claims dated in June must not block those of March, so the sign-in
        // reports no reward date and the second ClaimAll has to succeed like the first.
        Wait(TimeSpan.FromDays(100));
        await ClaimAll();
        await RestartServer(setBack: TimeSpan.FromDays(100));
        Assert.Null((await Player.SignIn()).last_login_reward_date);
        await ClaimAll();
        Assert.Equal($"{Clock.UtcNow:yyyy-MM-dd}", (await Player.SignIn()).last_login_reward_date);

        // Reads Clock at each call, which matters because RestartServer replaces the clock with
        // another object. Post throws on a refusal, so the first two claims are checked without an
        // assertion; the coin purchase reports its outcome in the answer and needs one.
        async Task ClaimAll()
        {
            await Player.Post($"/user/claim-login-rewards/{Clock.UtcNow:yyyy-MM-dd}");
            await Player.Post("/user/claim-daily-energy-v2", new ClaimDailyEnergyRequest { energy = 100 });
            CoinPurchaseRequest coins = new() { product_id = "solvira.coins.free", method = "Free", amount = 100 };
            Assert.Equal("success", (await Player.Post<CoinPurchaseResponse>("/purchase/coin-purchase-v2", coins))!.status);
        }
    }

    [Fact]
    public void OldSetsComeWithFullWeeks()
    {
        Grants grants = Tables.Load<Grants>("grants.json");
        DateOnly today = new(2027, 1, 20);
        // Fifteen days in a row hold two full weeks and one day over, and two sets come of them.
        // The last day claimed is the 15th, so today, the 20th, is passed separately.
        DateOnly[] days = [.. Enumerable.Range(1, 15).Select(day => new DateOnly(2027, 1, day))];
        Assert.Equal(["solvira.skins.xmas2025.all", "solvira.skins.c2601.all"], Ownership.SkinsFor(days, today, grants));
    }

    [Theory]
    [InlineData(1, "solvira.skins.f2604.ethan")]
    [InlineData(6, "solvira.skins.f2604.all")]
    public void ClothesThatAreBackForAWeekComeWithEachDay(int visits, string last)
    {
        // Range takes a start and a count: one visit gives 13 November, six give the 13th to the
        // 18th. The last visit also serves as today. As many skins as visits must come, and the
        // sixth is the whole set instead of a single character's clothes.
        DateOnly[] days = [.. Enumerable.Range(13, visits).Select(day => new DateOnly(2026, 11, day))];
        string[] skins = [.. Ownership.SkinsFor(days, days[^1], Tables.Load<Grants>("grants.json"))];
        Assert.Equal((visits, last), (skins.Length, skins[^1]));
    }

    [Fact]
    public async Task PlayingOnWinsThePackageAndTheCharacter()
    {
        SpecialPackageItem offer = Assert.Single((await Player.SignIn()).special_packages_v2!);
        Assert.Equal("newbie", offer.package_id);
        // 71 hours after the first sign-in it is 19 March, 11:00, and the quest still earns two
        // rewards. The package on offer changes with it from newbie to chapter, and Assert.Single
        // makes sure that the two aren't offered together.
        Wait(TimeSpan.FromHours(71));
        await Player.Post("/story/quest-complete/main_02_01?round=0");
        List<SpecialRewardItem> rewards = (await Player.SignIn()).special_rewards!;
        Assert.Equal([1000, 0], rewards.Select(reward => reward.coin));
        offer = Assert.Single((await Player.Get<SpecialPackageListResponse>("/purchase/special-package-list-v2?weekly=true"))!.packages!);
        Assert.Equal("chapter", offer.package_id);

        // Too late for the next one.
        Wait(TimeSpan.FromDays(8));
        await Player.Post("/story/quest-complete/main_03_01?round=0");
        Assert.Equal(2, (await Player.SignIn()).special_rewards!.Count);
        // The id comes from the list read eight days earlier, so a reward that was earned must
        // stay claimable under the same id. Claiming takes it off the list and leaves one.
        await Player.Post($"/user/claim-special-rewards/{rewards[0].reward_id}");
        Assert.Single((await Player.SignIn()).special_rewards!);

        Assert.Empty((await Player.Get<PurchasedCharactersResponse>("/status/purchased-characters"))!.character_ids!);
        await Player.Post("/story/quest-complete/main_11_30?round=0");
        Assert.Equal(["master"], (await Player.Get<PurchasedCharactersResponse>("/status/purchased-characters"))!.character_ids!);
    }

    [Fact]
    public async Task PaysTicketsOnceForEachOccasion()
    {
        // Neither the quest nor the level has been reached, so asking for the tickets gets a
        // normal answer with no-reward. It must not use up the claim, since both names are paid
        // further down.
        foreach (string early in new[] { "main_02_19", "level_2" })
            Assert.Equal("no-reward", await Claim(early, 3));

        await Player.Post("/story/quest-complete/main_02_19?round=0");
        Assert.Equal("success", await Claim("main_02_19", 2));
        // A repeated claim is told success again but pays nothing more, so the status alone proves
        // no payment. That is why the balance is compared after each group of claims.
        Assert.Equal("success", await Claim("main_02_19", 2));
        const string chats = "/user/claim-daily-mission/2026-03-16/daily_mission_reward_daily_mission.character_chat";
        await Player.Post(chats);
        await Player.Post(chats);
        Assert.Equal(13, await Tickets());

        // The next round through the story and the next day pay again, also if the first round's claim comes late.
        await Player.Post("/story/quest-complete/main_03_07?round=0");
        foreach (string group in new[] { "main_02_19", "main_03_07" })
            await Player.Post($"/story/quest-complete/{group}?round=1");
        Wait(TimeSpan.FromDays(1));
        // From 13 to 20 makes 7. The second round of main_02_19 pays 2, and main_03_07 pays 2 for
        // each of its two rounds while the third claim finds none left. The mission of the 16th is
        // paid already, and that of the 17th adds 1. The Replace below touches nothing but the day
        // in the path.
        foreach (string product in new[] { "main_02_19", "main_03_07", "main_03_07", "main_03_07" })
            await Claim(product, 2);
        await Player.Post(chats);
        await Player.Post(chats.Replace("16", "17"));
        Assert.Equal(20, await Tickets());

        await Player.Post("/user/level", new SetUserLevelRequest { level = 3 });
        await Player.Post("/user/level", new SetUserLevelRequest { level = 2 });
        Assert.Equal("success", await Claim("level_2", 3));
        // It has no second name, and the first level pays none.
        foreach (string product in new[] { "level_02", "level_1" })
            Assert.Equal("no-reward", await Claim(product, 3));
        Assert.Equal(23, await Tickets());

        // The code brings a special reward that is claimed by its id like those from quests. Two
        // claims of the same id raise the balance from 23 to 26, which is 3 once.
        PromotionCodeResponse promotion = await Register("ninestamps");
        Assert.Equal(("issued", 3), (promotion.status, promotion.reward!.dialogue_ticket));
        for (int i = 0; i < 2; i++)
            await Player.Post($"/user/claim-special-rewards/{promotion.reward.reward_id}");
        Assert.Equal(26, await Tickets());

        async Task<string?> Claim(string product, int amount) => (await Player.Post<DialogueTicketPurchaseResponse>(
            "/purchase/dialogue-ticket-purchase", new DialogueTicketPurchaseRequest { method = "Reward", product_id = product, amount = amount }))!.status;
        async Task<int> Tickets() => (await Player.Get<UserResourcesResponse>("/user/resources"))!.dialogue_ticket;
    }

    /// <summary>
    /// A code that gives nothing is no failed request: the reason stands in the status of a normal
    /// answer, so Register returns instead of throwing.
    /// </summary>
    [Theory]
    [InlineData("nonsense", "invalid")]
    [InlineData("DEPOSIT", "not-started")]
    public async Task ExplainsACodeThatGivesNothing(string code, string status) => Assert.Equal(
        status, (await Register(code)).status);

    [Fact]
    public async Task RewardsWhoBroughtAFriend()
    {
        string code = (await Player.Get<NewInviteCodeResponse>("/user/new-invite-code"))!.code!;
        // The player uses their own code first. The list below must still hold a single entry, the
        // friend, so inviting oneself counts for nothing.
        await Player.SignIn(new() { invite_code = code });
        // Stranger makes a player without signing in, so that the friend's very first sign-in can
        // carry the code. The SignIn helper of the base class would already have signed in without
        // it.
        SimulatedPlayer friend = Stranger("friend");
        await friend.SignIn(new() { invite_code = code, name = "Kim" });
        // Nine stories give a progress of .9 and no reward yet; the tenth, written story_01_010,
        // completes it.
        for (int i = 1; i <= 9; i++)
            await friend.Post($"/story/story-complete/story_01_00{i}");
        InvitedUserInfo invited = Assert.Single((await Player.Get<InvitedUserListResponse>("/user/invited-user-list"))!.invited!);
        Assert.Equal(("Kim", false, .9f), (invited.user_name, invited.available, invited.progress));
        Assert.Equal("Your friend hasn't played far enough yet.", await Claim());
        await friend.Post("/story/story-complete/story_01_010");
        Assert.Equal("success", await Claim());
        // The status of a refused claim is a sentence for the player in the language they have
        // chosen, so the second claim is refused in Korean. The 50 diamonds below show that it
        // paid nothing.
        await Player.Post("/user/change-language", new UserChangeLanguageRequest { language = "Korean" });
        Assert.Equal("이미 받은 보상이에요.", await Claim());
        Assert.Equal(50, (await Player.Get<UserResourcesResponse>("/user/resources"))!.diamond);

        async Task<string?> Claim() => (await Player.Post<ClaimInviteRewardResponse>("/user/claim-invite-reward/" + invited.code))!.status;
    }

    private async Task<PromotionCodeResponse> Register(string code) =>
        (await Player.Post<PromotionCodeResponse>("/user/promotion-code", new PromotionCodeRequest { promotion_code = code }))!;
}
