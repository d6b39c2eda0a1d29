/*
 * Plays through the store by tapping cards: purchases, refusals, skip tickets, limited offers and
 * the window for missing resources, and takes pictures in five languages. Most steps go through
 * the helpers at the end. EnterStore waits until the store's data has arrived, Buy taps a card,
 * confirms if asked and closes the message that follows, and Leave waits until the scene is gone.
 * The tests then compare the player's balances, the purchase messages and the labels on the cards.
 */
using Solvira.Core.Helpers;
using Solvira.Core.Helpers.LocalizationTableKeys;
using Solvira.Core.Localization;
using Solvira.Core.Messages.Store;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Game.Tests.Home;
using Solvira.Home.Windows;
using Solvira.Net;
using Solvira.Store;
using Solvira.UI.Popups;
using Solvira.UI.Windows;

namespace Solvira.Game.Tests.Store;

public sealed class StoreTests : HomeTest
{
    private static UserResourceModel Player => Get<UserResourceModel>();

    private static ILimitedOfferService Offers => DiContainerStore.Get<ILimitedOfferService>()!;

    [Fact]
    public void Something_from_the_store_comes_home()
    {
        List<StoreItemPurchasedMessage> bought = Hear<StoreItemPurchasedMessage>();
        int coins = Player.Coin.Value;
        EnterStore();
        Buy("solvira.coins.free", confirm: false);
        Rig.Until(() => Player.Coin.Value == coins + 100);
        // It comes again, but not at once.
        Buy("solvira.coins.free", confirm: false);
        Assert.Equal((coins + 100, 1), (Player.Coin.Value, bought.Count));
        Rig.Tap("BackButton");
        Rig.Until(() => !SceneLoader.IsSceneLoadedAsAdditive(SceneType.Store));
        Rig.Advance(.5);
        Assert.True(Home.LobbyCanvas.ActiveInTree);
    }

    [Fact]
    public void The_first_deal_of_the_day_is_the_best_and_the_last_one_sells_out()
    {
        Earn(200);
        EnterStore();
        int coins = Player.Coin.Value;
        // The first deal gives half as much again: 10,000 + 50% = 15,000, at the usual price of
        // 40.
        Assert.Equal(["15,000", "40", "+50%"], Shown("CoinReward"));
        Buy("CoinReward");
        // The player has 20 diamonds of their own besides the 200 earned: 220 - 40 = 180, and
        // after the second purchase 140.
        Assert.Equal((coins + 15000, 180), (Player.Coin.Value, Player.Diamond.Value));
        Assert.Equal(["10,000", "40"], Shown("CoinReward"));
        Buy("CoinReward");
        Assert.Equal((coins + 25000, 140), (Player.Coin.Value, Player.Diamond.Value));
        Assert.Equal(["10,000", "Sold out"], Shown("CoinReward"));
        // A sold-out card never asks for confirmation, it answers with a message at once. Waiting
        // for ConfirmButton would fail here.
        Buy("CoinReward", confirm: false);

        // Tomorrow there is more, and not before.
        Leave();
        EnterStore();
        Assert.Equal(["10,000", "Sold out"], Shown("CoinReward"));
        Rig.Clock.Advance(24 * 3600);
        // The new day has to reach the open screen by itself: the store is not entered again after
        // the clock moves.
        Rig.Until(() => Shown("CoinReward")[0] == "15,000");
    }

    [Fact]
    public void What_the_server_refuses_changes_nothing()
    {
        List<StoreItemPurchasedMessage> bought = Hear<StoreItemPurchasedMessage>();
        EnterStore();
        // The screen knows nothing of what another device has spent.
        Rig.InFrame(() => Player.Diamond.Value = 500);
        (int coins, int tickets) = (Player.Coin.Value, Player.DialogueTicket.Value);
        foreach (string item in (string[])["CoinReward", "solvira.coins.diamonds.chest", "solvira.dialogue_tickets.diamonds"])
        {
            Buy(item);
            // Fetching brings back the server's balances, so a purchase that had gone through
            // there would show up below. It also replaces the 500 diamonds, which have to be set
            // again for the next item.
            Do(() => Get<IUserResourceService>().FetchUserResources());
            Rig.InFrame(() => Player.Diamond.Value = 500);
        }

        Rig.ExpectErrors("/purchase/payment", "409 Conflict");
        Assert.Equal((coins, tickets, 0), (Player.Coin.Value, Player.DialogueTicket.Value, bought.Count));
        // A refused purchase must not use up the first deal of the day.
        Assert.Equal("15,000", Shown("CoinReward")[0]);
    }

    [Fact]
    public void A_ticket_pays_where_there_are_no_adverts_and_whoever_has_none_learns_how_to_earn_one()
    {
        EnterStore();
        (int diamonds, int tickets) = (Player.Diamond.Value, Player.SkipAds.Value);
        // The rest depends on exactly one ticket: it is spent on the first tap, and the second tap
        // finds none.
        Assert.Equal(1, tickets);
        Rig.Tap("solvira.diamonds.ad");
        Rig.Until(() => Rig.CanTap("UseTicketButton"));
        Rig.Advance(.5);
        Rig.Picture("store-ticket").Dispose();
        Assert.False(Rig.CanTap("WatchAdButton"));
        Rig.Tap("UseTicketButton");
        CloseMessage();
        Assert.Equal((diamonds + 20, 0), (Player.Diamond.Value, Player.SkipAds.Value));
        Rig.Tap("solvira.diamonds.ad");
        Rig.Until(() => Windows.IsWindowOpened<AdSkipConfirmPopupPresenter>());
        Rig.Advance(.5);
        Rig.Picture("store-no-ticket").Dispose();
        // Without adverts and without a ticket, closing the window is all that is left to do.
        Assert.Equal([false, false, true], ((string[])["WatchAdButton", "UseTicketButton", "CloseButton"]).Select(Rig.CanTap));
    }

    [Fact]
    public void Limited_offers_hold_nine_things_worth_buying_until_others_come()
    {
        Earn(2000);
        EnterStore();
        LimitedOfferItemData[] items = [.. Offers.LimitedOffersData!.Items!];
        Assert.Equal((9, 9), (items.Length, items.Select(static item => item.ElementId).Distinct().Count()));
        Assert.All(items, static item => Assert.True(Offers.FindItemConfig(item.ElementId)!.Price > 0));
        Assert.Single(items, static item => Offers.FindItemConfig(item.ElementId)!.ElementConfig.IsGenerator);

        // Picks something the player can pay for: anything priced in diamonds, as 2000 were just
        // earned, or else something that costs at most 500.
        LimitedOfferItemData first = items.First(static item => Offers.FindItemConfig(item.ElementId) is { PaymentMethod: PaymentMethod.Diamond } or { Price: <= 500 });
        Buy(first.ElementId + "/Price");
        // Reads the item object taken before the purchase, so the purchase has to lower the amount
        // on that same object.
        Assert.Equal(Offers.FindItemConfig(first.ElementId)!.MaxAmount - 1, first.Available);
        // A look at the server when the window comes to the front again must not bring it back.
        Rig.Stage.Lifecycle.ReportFocus(false);
        Rig.InFrame(() => Rig.Stage.Lifecycle.ReportFocus(true));
        Rig.Advance(2);
        // Looks the item up again by its id, because the answer from the server may have replaced
        // the list.
        Assert.Equal(first.Available, Offers.LimitedOffersData.Items!.Find(item => item.ElementId == first.ElementId)!.Available);

        // Brings the balance in line with the server first, so that the price of 10 for new offers
        // is measured from the right number.
        Do(() => Get<IUserResourceService>().FetchUserResources());
        int diamonds = Player.Diamond.Value;
        Rig.Tap("RefreshButton");
        Rig.Until(() => Rig.CanTap("ConfirmButton"));
        Rig.Advance(.5);
        Rig.Tap("ConfirmButton");
        Rig.Until(() => Player.Diamond.Value == diamonds - 10);
        Rig.Advance(1);
        // Compares the ids in their order with the copy made on entering.
        Assert.NotEqual(items.Select(static item => item.ElementId), Offers.LimitedOffersData.Items!.Select(static item => item.ElementId));
        Rig.Clock.Advance(6 * 3600);
        Rig.Advance(.1);
    }

    [Fact]
    public void What_a_payment_is_short_of_is_bought_on_the_spot()
    {
        IWindowUtils windows = Get<IWindowUtils>();
        (int coins, int diamonds, bool isPaid) = (Player.Coin.Value, Player.Diamond.Value, false);
        // One coin more than the player has makes the payment fall short. The call is not awaited,
        // since the test itself has to tap in the window that it opens. The callback must run once
        // the missing coins are bought.
        Rig.InFrame(() => windows.OpenNotEnoughResourceWindow(HomeUIKeys.NotEnoughCoins, coins + 1, () => isPaid = true).Forget());
        Rig.Until(() => Rig.CanTap("ProductCard"));
        Rig.Advance(.5);
        Rig.Picture("store-quick").Dispose();
        Buy("ProductCard");
        Assert.Equal((coins + 1000, diamonds - 5, true), (Player.Coin.Value, Player.Diamond.Value, isPaid));

        // Nobody buys diamonds: they are earned.
        Rig.InFrame(() => windows.OpenNotEnoughResourceWindow(HomeUIKeys.NotEnoughDiamonds, 1000, null).Forget());
        CloseMessage();
        Assert.False(Windows.IsWindowOpened<NotEnoughResourcePopupPresenter>());
    }

    /// <summary>Looks at everything in all languages.</summary>
    [Theory]
    [InlineData(SystemLanguage.English)]
    [InlineData(SystemLanguage.Korean)]
    [InlineData(SystemLanguage.Japanese)]
    [InlineData(SystemLanguage.ChineseTraditional)]
    [InlineData(SystemLanguage.ChineseSimplified)]
    public void Everything_can_be_read(SystemLanguage language)
    {
        Rig.InFrame(() => LanguageSettingHelper.ChangeLanguage(language));
        EnterStore();
        Picture("store", language);
        // Zero is the far end of the list, which the next picture shows.
        Rig.Stage.Root.Find("Store/StoreItemTabPage")!.Get<ScrollView>()!.NormalizedPosition = Vector2.Zero;
        Rig.Advance(.2);
        Picture("store-end", language);
        Rig.Tap("StoreCharacterTab");
        Rig.Advance(.5);
        Picture("store-people", language);
        Leave();
        foreach (EventStoryType type in (EventStoryType[])[EventStoryType.Xmas2025, EventStoryType.FlowerDays2604])
        {
            SceneType scene = SceneLoader.GetSkinStoreSceneType(type);
            Rig.InFrame(() => SceneLoader.LoadScene(scene));
            Rig.Until(() => SceneLoader.IsSceneLoadedAsAdditive(scene));
            Rig.Advance(1);
            Picture($"store-{type}", language);
            Rig.Tap("BackButton");
            Rig.Until(() => !SceneLoader.IsSceneLoadedAsAdditive(scene));
        }

        Rig.InFrame(() => Windows.OpenOnce(new SkinReturnPopupArgs("f2604")));
        Rig.Advance(1);
        Picture("store-return", language);
        Rig.InFrame(Windows.CloseWindowAll);
        // The package window shows what is in the model, so the packages have to be loaded before
        // it is opened. The returned value only serves Await, which expects a result.
        Rig.Await(async () =>
        {
            Get<SpecialPackageModel>().SetPackages((await Get<IApiRepository>().GetSpecialPackageList())!.packages);
            return true;
        });
        Rig.InFrame(SpecialPackagePopupOpener.OnClickButton);
        Rig.Advance(1);
        Picture("store-package", language);
        // Puts the language back, so that this row does not leave its own behind.
        Rig.InFrame(() => LanguageSettingHelper.ChangeLanguage(SystemLanguage.English));
    }

    private void Picture(string name, SystemLanguage language) => Rig.Picture($"{name}-{language}").Dispose();

    /// <summary>What one reads on a card.</summary>
    private string[] Shown(string item) => [.. Rig.Find(item).GetAll<Label>().Where(static label => label.IsActive).Select(static label => label.Text)];

    private void EnterStore()
    {
        // Listening has to begin before the tap, or the message could be missed and the wait would
        // never end.
        List<StoreDataLoaded> loaded = Hear<StoreDataLoaded>();
        Rig.Tap("store-button");
        Rig.Until(() => loaded.Count > 0);
        Rig.Advance(.5);
    }

    private void Leave()
    {
        Rig.Tap("BackButton");
        Rig.Until(() => !SceneLoader.IsSceneLoadedAsAdditive(SceneType.Store));
        Rig.Advance(.5);
    }

    /// <summary>
    /// Adds the diamonds in portions of at most 200: 500 would come as 200, 200 and 100. The check
    /// after a moment makes sure that the sum has stayed, so tests can rely on it.
    /// </summary>
    private void Earn(int diamonds)
    {
        int before = Player.Diamond.Value;
        Rig.InFrame(() =>
        {
            for (int i = 0; i < diamonds; i += 200)
                Player.AddDiamond(Math.Min(200, diamonds - i), ApiTypes.Purchase.DiamondSpendType.QuestReward);
        });
        Rig.Advance(1);
        Assert.Equal(before + diamonds, Player.Diamond.Value);
    }

    /// <summary>
    /// Pass confirm: false for cards that answer without asking first, such as free or sold-out
    /// ones. Success and refusal both end in a message, so a returned call does not mean that
    /// anything was bought: callers have to check the balances.
    /// </summary>
    private void Buy(string item, bool confirm = true)
    {
        Rig.Tap(item);
        if (confirm)
        {
            Rig.Until(() => Rig.CanTap("ConfirmButton"));
            Rig.Advance(.5);
            Rig.Tap("ConfirmButton");
        }

        CloseMessage();
    }

    /// <summary>
    /// Waits for the popup and gives it time to open before the tap. The longer pause afterwards
    /// lets it close, so that the next tap reaches the screen below.
    /// </summary>
    private void CloseMessage()
    {
        Rig.Until(() => Windows.IsWindowOpened<MessagePopupPresenter>());
        Rig.Advance(.5);
        Rig.Tap("CloseButton");
        Rig.Advance(1.5);
    }
}
