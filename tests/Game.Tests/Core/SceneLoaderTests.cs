using Solvira.Core;
using Solvira.Core.DailyMission;
using Solvira.Core.Messages.Scene;
using Solvira.Core.Messages.UI;
using Solvira.Core.Story;
using Solvira.Core.Story.EventStory;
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
        DiContainer.RegisterInterfacesFor<Saves>().AsSingleton(_saves);
        DiContainer.RegisterInterfacesFor<Saves>("Game").AsSingleton(_saves);
        DiContainer.PostProcess();
        foreach (SceneType type in Enum.GetValues<SceneType>())
            PrefabUtils.Define(type.ToString(), () => new Node(type.ToString()));
        IMessageBus bus = DiContainer.Get<IMessageBus>()!;
        bus.AddListener<SceneLoadedMessage>(message => _heard.Add("loaded " + message.SceneType));
        bus.AddListener<SceneUnloadedMessage>(message => _heard.Add("unloaded " + message.SceneType));
        bus.AddListener<ShowLoadingScreen>(_ => _heard.Add("cover"));
        bus.AddListener<HideLoadingScreen>(_ => _heard.Add("uncover"));
        SceneLoader.LoadTitleScene();
        SceneLoader.LoadScene(SceneType.Home);
    }

    public void Dispose()
    {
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
        Assert.Equal(["loaded Home", "loaded Xmas2025SkinStore"], _heard);
        Assert.Equal(SceneType.Home, SceneLoader.GetCurrentSceneType());
        SceneLoader.UnloadScene(SceneType.SkinStore);
        SceneLoader.UnloadScene(SceneType.SkinStore);
        Assert.Equal(["unloaded Xmas2025SkinStore"], _heard.Skip(2));
        Assert.Null(_rig.Stage.Root.Find("Xmas2025SkinStore"));
    }

    [Fact]
    public void Leaving_the_board_saves_everything_first_and_ends_with_the_screen_uncovered()
    {
        SceneLoader.LoadScene(SceneType.MergeGame);
        Assert.Equal(["resources"], _saves.Done);
        _saves.Done.Clear();
        _heard.Clear();
        _saves.Broken = true;
        SceneLoader.LoadScene(SceneType.Home);
        Assert.Equal(["cover", "uncover"], _heard);
        Assert.False(SceneLoader.IsLoading);
        _saves.Broken = false;
        SceneLoader.LoadScene(SceneType.Memories);
        Assert.Equal(["board", "missions", "events", "energy"], _saves.Done);
        Assert.Equal(["cover", "uncover", "loaded Memories"], _heard.Skip(2));
    }

    [Fact]
    public void A_scene_that_fails_can_be_loaded_again()
    {
        PrefabUtils.Define("Store", () => throw new InvalidOperationException("a broken shelf"));
        SceneLoader.LoadScene(SceneType.Store);
        _rig.ExpectErrors("Load Scene Error. name: Store");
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
        Assert.Equal("unloaded Store", _heard[^1]);
    }

    private sealed class Saves : IGameSaveService, IGameLoadService, IDailyMissionService, IEventStoryQuestService, IUserResourceSaveService, IUserResourceService, IMergeGameBGMService
    {
        public List<string> Done { get; } = [];

        public bool Broken { get; set; }

        public DailyMissionData? DailyMissionData => null;

        public bool IsAbleToAcceptDailyMission => false;

        public bool IsDailyMissionDayEnded => true;

        public Task<T?> Load<T>() where T : class, ISavable => Task.FromException<T?>(new HttpRequestException("no server"));

        public Task SaveAllNow() => Broken ? Task.FromException(new HttpRequestException("no server")) : Do("board");

        public Task SaveDailyMission(Action<bool>? callback = null) => Do("missions");

        public Task LoadDailyMission(Action<bool>? callback = null) => throw new NotSupportedException();

        public Task CreateDailyMission(Action<bool>? callback = null) => throw new NotSupportedException();

        public Task LoadQuestDatas() => throw new NotSupportedException();

        public Task<bool> LoadQuestData(EventStoryType eventStoryType) => throw new NotSupportedException();

        public Task<bool> SaveQuestData(EventStoryType eventStoryType) => throw new NotSupportedException();

        public Task<bool> CreateAvailableQuestData(EventStoryType eventStoryType) => throw new NotSupportedException();

        public Task<bool> SyncSendGiftQuestCount(EventStoryType eventStoryType) => throw new NotSupportedException();

        public string GetCurrentQuestMainGroupId(EventStoryType eventStoryType) => "";

        public void GetQuestProgress(string questId, out int current, out int total) => (current, total) = (0, 0);

        public void GetQuestState(string questId, out bool completed, out bool canComplete) => (completed, canComplete) = (false, false);

        public bool IsCompletableQuestExistsInCurrentQuestData() => false;

        public bool IsCompletableQuestExistsInCurrentQuestData(EventStoryType eventStoryType) => false;

        public bool IsQuestDataAllCompleted(EventStoryType eventStoryType) => false;

        public bool IsAllCompleted(EventStoryType eventStoryType) => false;

        public Task SaveAllQuestDatas() => Do("events");

        public Task SaveEnergyImmediately() => Do("energy");

        public Task FetchUserResources() => Do("resources");

        public Task<bool> ClaimLevelUp() => throw new NotSupportedException();

        public void SubscribeSaveServices()
        {
        }

        public void UnsubscribeSaveServices()
        {
        }

        public Task<T> RunExclusiveEnergyWrite<T>(Func<Task<T>> write) => write();

        public Task Save(GameSaveType saveType) => throw new NotSupportedException();

        public Task SaveNow(GameSaveType saveType) => throw new NotSupportedException();

        public Task ForceSaveLevel(FieldData? level) => throw new NotSupportedException();

        public void PlayRandomBGM()
        {
        }

        private Task Do(string what)
        {
            Done.Add(what);
            return Task.CompletedTask;
        }
    }
}
