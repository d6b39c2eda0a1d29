/*
 * Checks that coins, diamonds, energy and levels agree between the player's model and a running
 * server, also when answers are lost, the server goes away or the account changes. Nearly every
 * test starts with Begin, which binds the services, signs in and waits for the first numbers. It
 * then changes the model within a frame and waits until Ask, which questions the server and not
 * the model, gives the expected sum. Failures come from stopping the server and starting it again
 * on the same port, or from DeafClient, which lets the server act and loses its answer.
 */
using System.Reflection;
using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.User;
using Solvira.Core;
using Solvira.Core.Messages.Auth;
using Solvira.Core.Notifications;
using Solvira.Core.UserData;
using Solvira.Game.Tests.Net;
using Solvira.Net;
using Tavrel.Core.Services;

namespace Solvira.Game.Tests.User;

public sealed class ResourceTests : ClientTest
{
    /// <summary>
    /// Resolved at each use, so after a second Begin it gives the model of the new run.
    /// </summary>
    private UserResourceModel Model => DiContainer.Get<UserResourceModel>()!;

    private IUserResourceService Service => DiContainer.Get<IUserResourceService>()!;

    private IUserResourceSaveService SaveService => DiContainer.Get<IUserResourceSaveService>()!;

    /// <summary>
    /// A point takes 300 seconds and 100 is the limit. 1000 seconds give three points and 100
    /// seconds towards the next. From 99 the limit is reached, so the start time is cleared. With
    /// the clock set back nothing changes, and the start stays 500 seconds ahead. With a booster,
    /// 600 seconds at 150 a point give four, and the other 300 give one.
    /// </summary>
    [Theory]
    [InlineData(90, 1000, null, 93, 100)] // three points, and the rest of the unfinished one
    [InlineData(99, 1000, null, 100, null)]
    [InlineData(90, -500, null, 90, -500)] // the clock was set back
    [InlineData(50, 900, 600, 55, 0)] // four at double speed, then one
    public void Energy_comes_back_while_the_player_is_away(int energy, int seconds, int? boosted, int expected, int? unfinished)
    {
        var now = new DateTime(2026, 1, 5, 12, 0, 0);
        DateTime start = now.AddSeconds(-seconds);
        var data = new UserResourceData { Energy = energy, EnergyRestoringStartTime = start, EnergyBoosterUntil = boosted == null ? default : start.AddSeconds(boosted.Value) };
        EnergyRefill.CatchUp(data, now, 100, 300);
        Assert.Equal(expected, data.Energy);
        // No unfinished point means DateTime.MinValue, otherwise the start of the point that is
        // still growing.
        Assert.Equal(unfinished == null ? DateTime.MinValue : now.AddSeconds(-unfinished.Value), data.EnergyRestoringStartTime);
    }

    [Fact]
    public void What_changes_reaches_the_server_in_order_and_once()
    {
        Begin();
        int coins = Model.Coin.Value;
        Do(() => Model.AddMultipleResources(500, 10, 0));
        Rig.Do(() => Model.AddDiamond(5, DiamondSpendType.DailyMission));
        int diamonds = Model.Diamond.Value;
        Rig.Do(() =>
        {
            Assert.True(Model.TryPayDiamond(1, DiamondSpendType.BubbleUnlock));
            // The diamond is gone from the model at once, before the server has answered.
            Assert.Equal(diamonds - 1, Model.Diamond.Value);
            // A payment without a spend type is refused and costs nothing.
            Assert.False(Model.TryPayDiamond(1, DiamondSpendType.None));
            for (int i = 0; i < 9; i++)
                Model.TryPayEnergy(1);
            Model.TryPayCoin(200);
        });
        int energy = Model.Energy.Value;
        // 500 earned less 200 paid leaves 300 more than before.
        Rig.Until(() => Ask().coin == coins + 300);
        // The server already knows the coins but still has the nine points of energy, so spent
        // energy is held back for a while.
        Assert.Equal(energy + 9, Ask().energy);
        // With the tenth point the held ones go out too, and the server drops by ten in all.
        Rig.Do(() => Model.TryPayEnergy(1));
        Rig.Until(() => Ask().energy == energy - 1);
        // The diamond was taken once, even though other changes were sent after it.
        Assert.Equal(diamonds - 1, Ask().diamond);
    }

    [Fact]
    public void What_was_not_answered_is_sent_by_the_next_run()
    {
        Begin();
        int coins = Model.Coin.Value;
        int port = new Uri(Server.Address).Port;
        // The server is gone before anything is earned, so neither sending can be answered.
        Do(() => Server.DisposeAsync().AsTask());
        Rig.Do(() =>
        {
            Model.AddCoin(70);
            Model.AddDiamond(5, DiamondSpendType.DailyMission);
        });
        Rig.Until(() => Rig.Errors.Count > 1);
        Rig.ExpectErrors("POST", "Request failed");
        int diamonds = Model.Diamond.Value;

        // The same name and port bring the same server back with its data. Connect and Begin then
        // act as a new run of the game, which has to find the unsent changes on its own.
        Server = StartServer("server", port);
        Connect(Server.Address);
        Begin();
        Assert.Equal((coins + 70, diamonds), (Model.Coin.Value, Model.Diamond.Value));
        Assert.Equal((coins + 70, diamonds), (Ask().coin, Ask().diamond));
    }

    [Fact]
    public void A_level_whose_answer_was_lost_can_be_claimed_again()
    {
        Begin();
        // The 130 points of experience are 100 for the level and 30 that must be left over.
        Do(() => Model.AddMultipleResources(0, 130, 0));
        // The property is not public, so it is found by its name as text; renaming it breaks this
        // only when the test runs.
        PropertyInfo server = typeof(UserResourceService).GetProperty("ApiRepository", BindingFlags.Instance | BindingFlags.NonPublic)!;
        IApiRepository deaf = DispatchProxy.Create<IApiRepository, DeafClient>();
        ((DeafClient)deaf).Server = Repository;
        server.SetValue(Service, deaf);
        // The server has raised the level, but the client sees only an exception.
        Assert.Throws<HttpRequestException>(() => Do(Service.ClaimLevelUp));
        server.SetValue(Service, Repository);

        // Claiming again succeeds and leads to level 2, not 3, with the 30 points kept. A third
        // claim fails, as 30 points are not enough for another level.
        Assert.True(Rig.Await(Service.ClaimLevelUp));
        Assert.Equal((2, 30), (Model.Level.Value, Model.Experience.Value));
        Assert.False(Rig.Await(Service.ClaimLevelUp));
    }

    [Fact]
    public void What_was_waiting_and_cannot_be_read_is_kept_and_stops_nothing()
    {
        Begin();
        string file = Path.Combine(ApiSettings.Current.DataFolder, $"waiting-{Guest.UserId}.json");
        Rig.Do(() => Model.AddCoin(1));
        // The file has to be written and emptied first, or a late write of the client would
        // replace the broken text.
        Rig.Until(() => File.Exists(file) && File.ReadAllText(file) == "[]");
        // The text breaks off in the middle of an entry, as after a write that was cut short.
        File.WriteAllText(file, """[{"Id":"1","Kind":"SetUserCo""");
        Connect(Server.Address);
        Begin();
        int coins = Model.Coin.Value;
        Rig.Do(() => Model.AddCoin(70));
        Rig.Until(() => Ask().coin == coins + 70);
        // The broken text is moved aside unchanged, while the 70 coins earned afterwards have
        // reached the server.
        Assert.StartsWith("""[{"Id":"1""", File.ReadAllText(file + ".unreadable"));
    }

    [Fact]
    public void What_is_earned_while_the_server_is_asked_counts()
    {
        Begin();
        for (int i = 0; i < 5; i++)
        {
            int coins = Model.Coin.Value;
            Task? fetch = null;
            Rig.Do(() =>
            {
                // The question goes out before the coins are added, so its answer may hold the old
                // sum. That sum must not wipe out the 300.
                fetch = Service.FetchUserResources();
                Model.AddCoin(300);
            });
            // The server hears of them soon.
            Rig.Until(() => fetch!.IsCompleted && Ask().coin == coins + 300);
            Assert.Equal(coins + 300, Model.Coin.Value);
        }
    }

    /// <summary>The second answer must not take the first one for something that was earned.</summary>
    [Fact]
    public void What_two_answers_tell_counts_once()
    {
        Begin();
        int coins = Model.Coin.Value;
        // Raises the sum on the server past the model, so that both answers bring the same news of
        // 50 coins.
        Do(() => Repository.SetUserCoin(new() { coin = coins + 50 }));
        List<int> seen = [];
        Task[] asked = [];
        Rig.Do(() =>
        {
            Model.Coin.Subscribe(seen.Add);
            // Both questions are on their way before either is answered. If the second answer took
            // the first for earnings, the sum would grow by another 50 and seen would hold a
            // second value.
            asked = [Service.FetchUserResources(), Service.FetchUserResources()];
        });
        Rig.Until(() => asked.All(static question => question.IsCompleted));
        Assert.Equal([coins + 50], seen.Distinct());
    }

    [Fact]
    public void What_was_not_answered_never_reaches_another_account()
    {
        Begin();
        int coins = Model.Coin.Value;
        int port = new Uri(Server.Address).Port;
        Do(() => Server.DisposeAsync().AsTask());
        Rig.Do(() => Model.AddCoin(70));
        Rig.Until(() => Rig.Errors.Count > 1);
        Rig.ExpectErrors("POST", "Request failed");

        // There is no Connect here: the running client keeps its address, so the server has to
        // come back on the same port.
        Server = StartServer("server", port);
        Guest.UserId = "guest 2";
        Do(SignIn);
        // Leaves time for the waiting coins to be sent wrongly to the second guest, whose sum must
        // stay that of a new account.
        Rig.Advance(5);
        Assert.Equal(coins, Ask().coin);

        // Back in the first account, the waiting 70 coins are delivered after all, and only there.
        Guest.UserId = "guest 1";
        Do(SignIn);
        Do(Service.FetchUserResources);
        Assert.Equal((coins + 70, coins + 70), (Model.Coin.Value, Ask().coin));
    }

    [Fact]
    public void Nobody_waits_for_an_answer_after_signing_out()
    {
        Begin();
        Task? energy = null;
        Rig.Do(() =>
        {
            Model.AddCoin(70);
            energy = SaveService.SaveEnergyImmediately();
            // The id goes away in the same frame in which the saving began, so the sending finds
            // no user.
            Guest.UserId = null;
        });
        // IsCompleted is also true for a failed task; what matters is that nobody is left waiting.
        Rig.Until(() => energy!.IsCompleted);
        Rig.ExpectErrors("User ID is empty");
    }

    [Fact]
    public void A_payment_without_a_connection_costs_nothing()
    {
        Begin();
        Do(() => Model.PostDiamondSpendAsync(20, DiamondSpendType.DailyMission));
        int diamonds = Model.Diamond.Value;
        int port = new Uri(Server.Address).Port;
        Do(() => Server.DisposeAsync().AsTask());
        // Unlike TryPayDiamond, this payment waits for the server, and the failure reaches the
        // caller as an exception.
        Assert.Throws<HttpRequestException>(() => Do(() => Model.TryPayDiamondAsync(2, DiamondSpendType.RefreshNpcOrder)));
        Rig.ExpectErrors("POST", "Request failed");

        Server = StartServer("server", port);
        Do(Service.FetchUserResources);
        // Neither the model nor the server has taken the two diamonds, and none are taken later.
        Assert.Equal((diamonds, diamonds), (Model.Diamond.Value, Ask().diamond));
    }

    [Fact]
    public void Diamonds_that_are_on_their_way_are_spent_already()
    {
        Begin();
        int diamonds = Model.Diamond.Value, bought = 0;
        // Each payment changes the balance and so calls TryOnce again from within the
        // notification. The amount has to be taken off before listeners hear of it, or the same
        // diamonds would pay twice: 25 diamonds must give two purchases and leave 5.
        Model.Diamond.Subscribe(_ => TryOnce());
        Rig.Do(TryOnce);
        Rig.Advance(1);
        Rig.Until(() => Ask().diamond == Model.Diamond.Value);
        Assert.Equal((diamonds / 10, diamonds % 10), (bought, Model.Diamond.Value));

        void TryOnce()
        {
            if (Model.TryPayDiamond(10, DiamondSpendType.InventorySlot))
                bought++;
        }
    }

    [Fact]
    public void What_is_bought_comes_with_its_payment_or_not_at_all()
    {
        Begin();
        (int diamonds, int energy, int coins) = (Model.Diamond.Value, Model.Energy.Value, Model.Coin.Value);
        // The server refuses 19 diamonds for this energy and answers 409. The next try costs more
        // than the player has. Both return false and leave the model as it was.
        Assert.False(Rig.Await(() => Service.TryBuy(DiamondSpendType.Energy, 19, new() { energy = 100 })));
        Rig.ExpectErrors("POST", "409");
        Assert.False(Rig.Await(() => Service.TryBuy(DiamondSpendType.Energy, 2000, new() { energy = 100 })));
        Assert.Equal((diamonds, energy), (Model.Diamond.Value, Model.Energy.Value));

        // The server sells, but nobody hears of it, and the game goes on counting.
        PropertyInfo server = typeof(UserResourceService).GetProperty("ApiRepository", BindingFlags.Instance | BindingFlags.NonPublic)!;
        IApiRepository deaf = DispatchProxy.Create<IApiRepository, DeafClient>();
        ((DeafClient)deaf).Server = Repository;
        server.SetValue(Service, deaf);
        // The server takes the 20 diamonds and hands over the goods, but the client hears only a
        // failure.
        Assert.Throws<HttpRequestException>(() => Rig.Await(Buy));
        // The model still counts from the old sums. What it now sends must add to the purchase on
        // the server and not overwrite it: 50 coins bought and 5 earned make 55.
        Rig.Do(() => Model.AddCoin(5));
        Do(SaveService.SaveEnergyImmediately);
        Assert.Equal((diamonds - 20, energy + 100, coins + 55), (Ask().diamond, Ask().energy, Ask().coin));

        server.SetValue(Service, Repository);
        // The repeated purchase is recognised and not charged again. It brings the model to the
        // sums that the server had already.
        Assert.True(Rig.Await(Buy));
        Assert.Equal((diamonds - 20, energy + 100, coins + 55), (Model.Diamond.Value, Model.Energy.Value, Model.Coin.Value));

        Task<bool> Buy() => Service.TryBuy(DiamondSpendType.Energy, 20, new() { energy = 100, coin = 50 });
    }

    /// <summary>Hears no answer to what the server has done.</summary>
    public class DeafClient : DispatchProxy
    {
        /// <summary>
        /// DispatchProxy creates the object itself, so this is set right after Create and before
        /// the first call.
        /// </summary>
        public IApiRepository Server { get; set; } = null!;

        /// <summary>
        /// Passes the call on and picks out two kinds of answer by the type of their task: claimed
        /// levels and spent diamonds. Other results go back untouched; a null result, as from a
        /// method without a return value, is not supported.
        /// </summary>
        protected override object Invoke(MethodInfo? method, object?[]? arguments) => method!.Invoke(Server, arguments) switch
        {
            Task<ClaimLevelUpResponse?> answer => Lose(answer),
            Task<PostDiamondSpendResponse?> answer => Lose(answer),
            object answer => answer,
            _ => throw new NotSupportedException(),
        };

        private static async Task<T> Lose<T>(Task<T> answer)
        {
            // Waiting first makes sure that the server has done its work before the answer is
            // lost.
            await answer;
            throw new HttpRequestException("The line is dead.");
        }
    }

    /// <summary>Binds the player's services and waits for the first numbers.</summary>
    private void Begin()
    {
        DiContainer.RegisterInterfacesFor<MessageBus>().AsSingleton();
        DiContainer.RegisterInterfacesFor<ConfigsService>().AsSingleton();
        DiContainer.Get<IConfigsService>()!.Load();
        DiContainer.Register<UserSettingsData>().AsSingleton();
        DiContainer.Register<CommonStatusModel>().AsSingleton();
        DiContainer.RegisterInterfacesFor<NotificationsManager>().AsSingleton();
        DiContainer.Register<ResourcePosts>().AsSingleton();
        DiContainer.Register<UserResourceModel>().AsSingleton();
        DiContainer.RegisterInterfacesFor<UserResourceService>().AsSingleton();
        DiContainer.RegisterInterfacesFor<UserResourceSaveService>().AsSingleton();
        // Comes after the last registration and before the first use of the services.
        DiContainer.PostProcess();
        Do(SignIn);
        // The event is fired by hand once the sign-in is through; the wait below then lasts until
        // the model has its first numbers, since sums read earlier would not be the server's.
        Rig.Do(() => DiContainer.Get<IMessageBus>()!.Fire(new AuthSignInEvent()));
        Rig.Until(() => Model.IsFirstSetCalled);
    }

    /// <summary>
    /// Asks the server anew at each call and leaves the model untouched, so a test can compare the
    /// two.
    /// </summary>
    private ApiTypes.User.UserResourcesResponse Ask()
    {
        ApiTypes.User.UserResourcesResponse? answer = null;
        Do(async () => answer = await Repository.GetUserResources());
        return answer!;
    }
}
