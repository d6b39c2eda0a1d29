/*
 * Tests how SceneLoader replaces scenes, lays them on top of each other and saves before leaving.
 * The constructor fills the static container with a real message bus and the Saves double, defines
 * a bare node for each scene type and starts from Home. Messages are written into _heard and calls
 * to services into Saves.Done, so a test can compare both orders. The steps of Saves end at once,
 * which lets the tests check results right after a load without advancing the rig.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.Core;
using Solvira.Core.Messages.Auth;
using Solvira.Core.Messages.Scene;
using Solvira.Core.Messages.UI;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Testing;
using Solvira.UI.Windows;
using Tavrel.Core.Saves;
using Tavrel.Core.Services;

namespace Solvira.Game.Tests.Core;

public sealed class SceneLoaderTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly Saves _saves = new();
    private readonly List<string> _heard = [];

    public SceneLoaderTests()
    {
        DiContainer.Clear();
        DiContainer.RegisterInterfacesFor<MessageBus>().AsSingleton();
        // One instance stands under both keys and is also given to Board, so the test can read and
        // break the very object that the scenes use.
        DiContainer.RegisterInterfacesFor<Saves>().AsSingleton(_saves);
        DiContainer.RegisterInterfacesFor<Saves>("Game").AsSingleton(_saves);
        DiContainer.PostProcess();
        foreach (SceneType type in Enum.GetValues<SceneType>())
            PrefabUtils.Define(type.ToString(), () => new Node(type.ToString()));
        // Must follow the loop, whose plain node for this type it replaces with one that has
        // something to save.
        PrefabUtils.Define(nameof(SceneType.MergeGame), () => new Node { new Board(_saves) });
        IMessageBus bus = DiContainer.Get<IMessageBus>()!;
        bus.AddListener<SceneLoadedMessage>(message => _heard.Add("loaded " + message.SceneType));
        bus.AddListener<SceneUnloadedMessage>(message => _heard.Add("unloaded " + message.SceneType));
        bus.AddListener<ShowLoadingScreen>(_ => _heard.Add("cover"));
        bus.AddListener<HideLoadingScreen>(_ => _heard.Add("uncover"));
        bus.AddListener<NetworkFailureEvent>(_ => _heard.Add("no server"));
        // The listeners are already in place, so "loaded Home" is the first entry in _heard for
        // each test. Going through the title gives the static loader a known start.
        SceneLoader.LoadTitleScene();
        SceneLoader.LoadScene(SceneType.Home);
    }

    public void Dispose()
    {
        // The loader leaves the scenes while the container still has its services; only then is
        // the container cleared.
        SceneLoader.LoadTitleScene();
        DiContainer.Clear();
        _rig.Dispose();
    }

    [Fact]
    public void Scenes_replace_each_other_or_lie_on_top_and_go_away_again()
    {
        SceneLoader.LoadScene(SceneType.Home);
        SceneLoader.LoadScene(SceneType.SkinStore);
        SceneLoader.LoadScene(SceneType.SkinStore);
        // Loading a scene that is already open says nothing, so each appears once. SkinStore is
        // written as the name that ToString gives for its value.
        Assert.Equal(["loaded Home", "loaded Xmas2025SkinStore"], _heard);
        // A scene on top does not become the current one.
        Assert.Equal(SceneType.Home, SceneLoader.GetCurrentSceneType());
        SceneLoader.UnloadScene(SceneType.SkinStore);
        SceneLoader.UnloadScene(SceneType.SkinStore);
        Assert.Equal(["unloaded Xmas2025SkinStore"], _heard.Skip(2));
        Assert.Null(_rig.Stage.Root.Find("Xmas2025SkinStore"));
    }

    [Fact]
    public void What_a_scene_must_save_is_saved_before_another_opens_and_that_ends_with_the_screen_uncovered()
    {
        SceneLoader.LoadScene(SceneType.MergeGame);
        // Opening the board fetches the resources; the list is cleared so that only the saving
        // shows below.
        Assert.Equal(["resources"], _saves.Done);
        _saves.Done.Clear();
        _heard.Clear();
        _saves.Broken = true;
        SceneLoader.LoadScene(SceneType.Home);
        // The save fails, so Home is not loaded, but the screen is uncovered and the loader is
        // free for the next attempt.
        Assert.Equal(["cover", "uncover", "no server"], _heard);
        Assert.False(SceneLoader.IsLoading);
        _saves.Broken = false;
        SceneLoader.LoadScene(SceneType.Memories);
        // The board was still the open scene after the failure, so leaving it now saves it. The
        // first three entries of _heard belong to the failed attempt and are skipped.
        Assert.Equal(["board"], _saves.Done);
        Assert.Equal(["cover", "uncover", "loaded Memories"], _heard.Skip(3));
    }

    [Fact]
    public void A_scene_that_fails_can_be_loaded_again()
    {
        PrefabUtils.Define("Store", () => throw new InvalidOperationException("a broken shelf"));
        SceneLoader.LoadScene(SceneType.Store);
        _rig.ExpectErrors("Load Scene Error. name: Store");
        // A failed load must not count as loaded, or the next one would be passed over as a
        // repetition.
        Assert.False(SceneLoader.IsSceneLoadedAsAdditive(SceneType.Store));
        PrefabUtils.Define("Store", () => new Node());
        SceneLoader.LoadScene(SceneType.Store);
        Assert.True(SceneLoader.IsSceneLoadedAsAdditive(SceneType.Store));
    }

    [Fact]
    public void A_board_whose_stock_cannot_be_fetched_still_hears_that_the_store_has_closed()
    {
        SceneLoader.LoadScene(SceneType.MergeGame);
        SceneLoader.LoadScene(SceneType.Store);
        SceneLoader.UnloadScene(SceneType.Store);
        _rig.ExpectErrors("Bindings for", "no server");
        // The failed fetch leaves errors in the log but must not keep back the message that the
        // store is gone.
        Assert.Equal("unloaded Store", _heard[^1]);
    }

    private sealed class Board(Saves saves) : Component, ISavesBeforeLeaving
    {
        /// <summary>
        /// The failure comes as a faulted task, as from a real request, and not as an exception
        /// thrown by the call.
        /// </summary>
        public Task SaveBeforeLeaving() => saves.Broken ? Task.FromException(new HttpRequestException("no server")) : saves.Do("board");
    }

    private sealed class Saves : IGameLoadService, IUserResourceService, IMergeGameBGMService
    {
        public List<string> Done { get; } = [];

        public bool Broken { get; set; }

        /// <summary>
        /// Fails on each call, so no saved state can be fetched in these tests.
        /// </summary>
        public Task<T?> Load<T>() where T : class, ISavable => Task.FromException<T?>(new HttpRequestException("no server"));

        public Task FetchUserResources() => Do("resources");

        /// <summary>
        /// Not expected in these tests; a call would show itself by throwing.
        /// </summary>
        public Task<bool> ClaimLevelUp() => throw new NotSupportedException();

        public Task<bool> TryBuy(DiamondSpendType type, int price, PaymentRequest goods, Dictionary<string, object?>? metadata) => throw new NotSupportedException();

        public void PlayRandomBGM()
        {
        }

        public Task Do(string what)
        {
            Done.Add(what);
            return Task.CompletedTask;
        }
    }
}
