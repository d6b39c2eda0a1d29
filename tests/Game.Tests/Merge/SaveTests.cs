/*
 * Checks what survives when the game ends, in which order states reach the server, and what
 * becomes of saved things that no longer fit. The tests change the board, wait for or force a
 * save, restart and compare. Saved and Load read the server's copy through IApiRepository, so a
 * test can wait until a change has arrived there. SlowServer takes the repository's place in one
 * test, to hold payment requests until the test answers them.
 */
using System.Reflection;
using System.Text.Json.Nodes;
using Solvira.ApiTypes.Purchase;
using Solvira.Core;
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.UI.Popups;
using Solvira.UI.Windows;
using Tavrel.Core.FieldElements;
using Tavrel.Core.Saves;
using Tavrel.Core.Services;
using Tavrel.Game;
using Tavrel.Game.Services;
using Tavrel.Game.Services.Saves;
using Tavrel.Game.Services.Saves.Strategies;

namespace Solvira.Game.Tests.Merge;

public sealed class SaveTests : BoardTest
{
    [Fact]
    public void At_most_the_last_seconds_are_lost_and_a_new_device_shows_the_same()
    {
        Drag((4, 2), (4, 4));
        Rig.Advance(10);
        // Waits for the bottle's id in the server's copy, because the restart below may only lose
        // what came after it.
        Rig.Until(() => Saved("field").Contains(Configs.GetConfigWithName("Beverage_Item1_Lv3_SmallWaterBottle")!.Id));
        // This comes too late to be saved.
        Drag((5, 2), (5, 4));
        Restart();
        // The first merge was saved and is found again; the second is undone, so the crackers are
        // back in their old cell.
        Assert.Equal(("Beverage_Item1_Lv3_SmallWaterBottle", "Food_Item1_Lv1_Crackers"), (NameAt(4, 4), NameAt(5, 2)));
        Drag((5, 2), (5, 4));
        Save();
        // After an explicit save the second merge must also appear on a device that has played
        // nothing yet.
        Restart(onNewDevice: true);
        Assert.Equal(("Beverage_Item1_Lv3_SmallWaterBottle", "Food_Item1_Lv2_HandfulOfNuts"), (NameAt(4, 4), NameAt(5, 4)));
    }

    [Fact]
    public void Whoever_ends_the_game_finds_everything_again()
    {
        Drag((4, 2), (4, 4));
        // Nothing here asks for a save; quitting alone has to bring the board to the server.
        Rig.InFrame(Rig.Stage.Lifecycle.Quit);
        Rig.Until(() => Saved("field").Contains(Configs.GetConfigWithName("Beverage_Item1_Lv3_SmallWaterBottle")!.Id));
        Restart();
        Assert.Equal("Beverage_Item1_Lv3_SmallWaterBottle", NameAt(4, 4));
    }

    [Fact]
    public void What_changes_its_place_is_saved_once()
    {
        IElementsStockService stock = DiContainerGame.Get<IElementsStockService>()!;
        IInventoryService inventory = DiContainerGame.Get<IInventoryService>()!;
        IFieldElement mill = Put("Mill1", 6, 3);
        // Board, inventory and stock change in one step, so no save can fall between the removal
        // and the adding.
        Rig.InFrame(() =>
        {
            Bus.Fire(new Tavrel.Game.Messages.RemoveElementMessage { RemoveAtPoint = new(6, 3) });
            inventory.Add(mill);
            stock.Add(Configs.GetConfigWithName("Soap3"));
        });
        // Only the stock is awaited. That the inventory and the board are right after the restart
        // shows that they were saved along with it.
        Rig.Until(() => Saved("elements-stock").Contains("Soap3"));
        Restart();
        Assert.Equal("Mill1", Assert.Single(DiContainerGame.Get<InventoryServiceModel>()!.InventoryElements).InfoParameters.Name);
        Assert.Equal("Soap3", DiContainerGame.Get<IElementsStockService>()!.GetNext()!.Name);
        Assert.DoesNotContain(Board.FieldElements.Values, static element => element.InfoParameters.Name == "Mill1");
    }

    [Fact]
    public void A_slow_server_gets_one_state_after_the_other_and_once_more_what_it_did_not_take()
    {
        Save();
        IGameSaveService saves = DiContainerGame.Get<IGameSaveService>()!;
        // The property is not public, so reflection is needed to put another repository in its
        // place.
        PropertyInfo server = typeof(ResourcePosts).GetProperty("ApiRepository", BindingFlags.Instance | BindingFlags.NonPublic)!;
        ResourcePosts posts = DiContainer.Get<ResourcePosts>()!;
        IApiRepository slow = DispatchProxy.Create<IApiRepository, SlowServer>();
        // The proxy made by DispatchProxy derives from SlowServer, so the same object can be cast
        // to reach its lists.
        var requests = (SlowServer)slow;
        server.SetValue(posts, slow);

        Rig.InFrame(() => saves.SaveNow(GameSaveType.Field).Forget());
        Rig.InFrame(() => saves.SaveNow(GameSaveType.NpcOrder).Forget());
        Rig.Advance(1);
        // The second save was asked for while the first had no answer, so only one request is out.
        // A field save carries inventory and stock with it.
        Assert.Equal([["field", "inventory", "elements-stock"]], requests.Names);
        Rig.InFrame(() => requests.Answers[0].SetException(new HttpRequestException("The server is away.")));
        Rig.Advance(3);
        // After the failure the same parts are sent again, before the waiting orders get their
        // turn.
        Assert.Equal(requests.Names[0], requests.Names[1]);
        Rig.InFrame(() => requests.Answers[1].SetResult(new()));
        Rig.Advance(1);
        Assert.Contains("npc-order", requests.Names[2]);
        // The usual repository returns before the last answer, so that saves which follow it do
        // not end up in a request nobody answers.
        server.SetValue(posts, DiContainer.Get<IApiRepository>());
        Rig.InFrame(() => requests.Answers[2].SetResult(new()));
    }

    /// <summary>
    /// The restart follows the two deeds directly, without Save or a pause, and the result must be
    /// the same whether or not the server can be reached.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_paid_for_is_there_after_a_power_cut(bool isServerAway)
    {
        Clear();
        IFieldElement blocked = Put("Soap2", 4, 3, blocked: true), sold = Put("Soap2", 5, 3);
        Rig.InFrame(() => Player.AddDiamond(100, DiamondSpendType.QuestReward));
        Save();
        int diamonds = Player.Diamond.Value;
        if (isServerAway)
            StopServer();
        IElementService shop = DiContainerGame.Get<IElementService>()!;
        Rig.InFrame(() => shop.TryUnlock(blocked));
        Rig.InFrame(() => shop.TrySell(sold));
        Restart();
        // Unlocking costs 4 diamonds and selling brings 3, so 100 would become 99.
        Assert.Equal(diamonds - 4 + 3, Player.Diamond.Value);
        Assert.False(ElementAt(4, 3)!.InfoParameters.IsBlocked);
        Assert.Null(ElementAt(5, 3));
    }

    [Fact]
    public void A_board_that_was_not_paid_for_is_not_kept()
    {
        Clear();
        IFieldElement blocked = Put("Soap2", 4, 3, blocked: true);
        Save();
        int diamonds = Player.Diamond.Value;
        // The screen knows nothing of what another device has spent.
        Rig.InFrame(static () => Player.Diamond.Value = 900);
        // This spending goes to the server while the screen believes in 900 diamonds, so the
        // unlock after it rests on a purse the server does not agree with.
        Rig.InFrame(() => Player.PostDiamondSpend(-800, DiamondSpendType.ElementUnlock));
        Rig.InFrame(() => DiContainerGame.Get<IElementService>()!.TryUnlock(blocked));
        Rig.Until(static () => DiContainer.Get<IWindowSystem>()!.IsWindowOpened<MessagePopupPresenter>());
        Rig.Advance(.7);
        Rig.Picture("board-out-of-date").Dispose();
        // The refusal is part of the test, so the 409 is announced as expected.
        Rig.ExpectErrors("/purchase/payment", "409");
        Restart();
        // Purse and board both return to the saved state; neither the price nor the unlocked
        // element is kept alone.
        Assert.Equal((diamonds, true), (Player.Diamond.Value, ElementAt(4, 3)!.InfoParameters.IsBlocked));
    }

    [Fact]
    public void Things_without_a_place_wait_in_the_stock()
    {
        Save();
        FieldData board = Load<FieldData>("field");
        // Four cases: a cell already taken, a row outside the board, an unknown id and a free
        // cell. The first two go to the stock in this order, the third disappears and the fourth
        // stays on the board.
        board.SavedElementsData.Add(Saving("Soap1", 4, 2));
        board.SavedElementsData.Add(Saving("Soap2", 12, 2));
        board.SavedElementsData.Add(Saving("Nobody knows", 6, 2));
        board.SavedElementsData.Add(Saving("Soap3", 6, 3));
        Rig.Await(async () =>
        {
            await DiContainer.Get<IApiRepository>()!.SaveGameData("field", board);
            return true;
        });
        Restart();
        // Only rows 2 to 7 are counted, as both limits are exclusive.
        Assert.Equal(("Soap3", 13), (NameAt(6, 3), Board.FieldElements.Count(static element => element.Key.X is > 1 and < 8)));
        Assert.Equal(["Soap1", "Soap2"], DiContainerGame.Get<ElementsStockServiceModel>()!.Elements.Select(static element => element.Name));
    }

    [Fact]
    public void A_board_can_be_kept_on_the_device_instead()
    {
        // The present strategy has to go before the JSON one is registered for the same interface.
        // The save and the load below then both use the new one.
        DiContainer.Drop<ISerializeStrategy>("Game");
        DiContainerGame.RegisterInterfacesFor<JsonSerializeStrategy>().AsSingleton();
        DiContainer.Register<GameSaveOnEveryActionService>("device").AsSingleton();
        Drag((4, 2), (4, 4));
        FieldData board = Rig.Await(async () =>
        {
            await DiContainer.Get<GameSaveOnEveryActionService>("device")!.Save(GameSaveType.Field);
            return (await DiContainerGame.Get<ISerializeStrategy>()!.Load<FieldData>())!;
        });
        Assert.Contains(board.SavedElementsData, element => element.ConfigParameters!.ElementId == ElementAt(4, 4)!.ConfigParameters.ElementConfig.Id);
    }

    /// <summary>Answers each request when the test says so.</summary>
    public class SlowServer : DispatchProxy
    {
        /// <summary>
        /// Entries with the same index in Names and Answers belong to one request, in order of
        /// arrival.
        /// </summary>
        public List<string[]> Names { get; } = [];

        public List<TaskCompletionSource<PostDiamondSpendResponse?>> Answers { get; } = [];

        protected override object? Invoke(MethodInfo? method, object?[]? arguments)
        {
            // Only a call with a single PaymentRequest is held back; others go on to the usual
            // repository, so the rest of the game keeps working.
            if (arguments is not [PaymentRequest payment])
                return method!.Invoke(DiContainer.Get<IApiRepository>(), arguments);
            Names.Add([.. payment.data!.Keys]);
            Answers.Add(new());
            // The task stays open until the test sets a result or an exception, and its type must
            // be the one the caller awaits.
            return Answers[^1].Task;
        }
    }

    private static FieldElementData Saving(string id, int row, int column) => new() { ConfigParameters = new() { ElementId = id }, InfoParameters = new() { LogicPosition = new(row, column) } };

    /// <summary>
    /// Gives an empty text when nothing is saved yet, so that a wait with Contains goes on instead
    /// of failing.
    /// </summary>
    private string Saved(string name) => Load<JsonNode>(name)?.ToJsonString() ?? "";

    private T Load<T>(string name) where T : class => Rig.Await(() => DiContainer.Get<IApiRepository>()!.LoadGameData<T>(name))!;
}
