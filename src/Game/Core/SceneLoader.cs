using Solvira.Core.UserData;
using Solvira.EventStoryStructs;
using Solvira.UI.Audio;
using Tavrel.Game.Commands;

namespace Solvira.Core.Utils;

/// <summary>A scene's root that must save before the player goes on to another scene, also to one on top of it.</summary>
public interface ISavesBeforeLeaving
{
    /// <summary>Ends when nothing of the scene can be lost any more. If it fails, the player stays.</summary>
    Task SaveBeforeLeaving();
}

/// <summary>
/// Takes the player from scene to scene. Home, the merge board and the memories replace what was there; the stores and
/// the character profile lie on top of it and go away again. What the merge board changed is saved before it is left.
/// </summary>
public static class SceneLoader
{
    private static readonly HashSet<SceneType> LoadingAdditiveScenes = [];
    private static readonly Dictionary<SceneType, Node> AdditiveScenes = [];
    private static int _loadingCount;

    /// <summary>Hears of every load whether it succeeded.</summary>
    public static Action<bool>? OnSceneLoaded { get; set; }

    public static bool IsLoading => _loadingCount > 0 || LoadingAdditiveScenes.Count > 0;

    private static Scenes Scenes => Stage.Current.Scenes;

    private static IMessageBus? MessageBus => DiContainer.Get<IMessageBus>();

    /// <summary>The scene that was put on top of the others last, if there is one.</summary>
    public static SceneType? LastSceneOnTop =>
        Scenes.Loaded.Skip(1).LastOrDefault() is { } scene && Enum.TryParse(scene.Name, out SceneType type) ? type : null;

    public static bool IsSceneLoadedAsAdditive(SceneType type) => AdditiveScenes.ContainsKey(type);

    public static SceneType GetCurrentSceneType()
    {
        string name = Scenes.Active?.Name ?? "";
        if (Enum.TryParse(name, out SceneType type))
            return type;
        Logger.LogError("SceneType parse failed. sceneName: " + name);
        return SceneType.Home;
    }

    /// <summary>The skin store that belongs to an event.</summary>
    public static SceneType GetSkinStoreSceneType(EventStoryType type)
    {
        if (Enum.TryParse(EventStoryRow.Of(type)?.Code + "SkinStore", out SceneType scene) && scene != SceneType.SkinStore)
            return scene;
        Logger.LogWarning($"Unhandled event story type for skin store. type: {type}");
        return SceneType.Home;
    }

    /// <summary>Starts to load a scene. A request that comes while another one runs, or for a scene that is there, is dropped.</summary>
    public static void LoadScene(SceneType type, params object[] args)
    {
        type = NormalizeSceneType(type);
        if (type == SceneType.Title)
            LoadTitleScene();
        else if (MayLoad(type))
            Load(type, args).Forget();
    }

    /// <summary>Takes away a scene that lies on top of another.</summary>
    public static void UnloadScene(SceneType type)
    {
        type = NormalizeSceneType(type);
        if (_loadingCount > 0 || LoadingAdditiveScenes.Contains(type) || Scenes.Active?.Name == type.ToString())
            return;
        Logger.Log($"{type} scene unloading...");
        Analytics.LogEvent($"unload_scene_{type}");
        if (!IsAdditive(type))
            Analytics.LogEvent($"{type} scene can not unload.");
        else if (AdditiveScenes.Remove(type, out Node? scene))
            Unload(type, scene).Forget();
        else
            Analytics.LogEvent($"Handle not found. sceneType: {type}.");
    }

    /// <summary>Returns to where the game begins and drops everything else.</summary>
    public static void LoadTitleScene()
    {
        if (IsLoading || Scenes.Active?.Name == nameof(SceneType.Title))
            return;
        Logger.Log("Title scene loading...");
        Open(PrefabUtils.Build(nameof(SceneType.Title)));
    }

    private static SceneType NormalizeSceneType(SceneType type) => type == SceneType.SkinStore ? SceneType.Xmas2025SkinStore : type;

    private static bool IsAdditive(SceneType type) => type is >= SceneType.Store and <= SceneType.H2610SkinStore;

    private static bool MayLoad(SceneType type) => IsAdditive(type)
        ? _loadingCount == 0 && !AdditiveScenes.ContainsKey(type) && !LoadingAdditiveScenes.Contains(type)
        : !IsLoading && Scenes.Active?.Name != type.ToString();

    private static async Task Load(SceneType type, object[] args)
    {
        Mark(type, true);
        Node? scene = null;
        ISavesBeforeLeaving? leaving = null;
        try
        {
            Logger.Log($"{type} scene loading...");
            Analytics.LogEvent($"load_scene_{type}");
            leaving = Scenes.Active?.Get<ISavesBeforeLeaving>();
            if (leaving != null)
            {
                MessageBus?.Fire<ShowLoadingScreen>();
                await leaving.SaveBeforeLeaving();
            }

            if (type == SceneType.MergeGame)
                await DiContainer.Get<IUserResourceService>()!.FetchUserResources();
        }
        catch (Exception error)
        {
            Mark(type, false);
            if (leaving != null)
                MessageBus?.Fire<HideLoadingScreen>();
            if (error is not HttpRequestException)
                throw;
            Logger.LogWarning($"{type} scene loading canceled. {error.Message}");
            MessageBus?.Fire<NetworkFailureEvent>();
            return;
        }

        try
        {
            scene = (await PrefabUtils.LoadAddressablePrefab(type.ToString()))();
            scene.Name = type.ToString();
            if (IsAdditive(type))
                Scenes.OpenOnTop(AdditiveScenes[type] = scene);
            else
                Open(scene);
        }
        catch (Exception error)
        {
            Log.Error($"Load Scene Error. name: {type}", error);
            // Whatever was half there must not keep the player from trying again.
            AdditiveScenes.Remove(type);
            scene?.DestroyNow();
            scene = null;
        }

        Mark(type, false);
        if (scene != null)
            PlayBGM(type);
        if (leaving != null && (scene == null || !HidesLoadingScreenItself(type)))
            MessageBus?.Fire<HideLoadingScreen>();
        OnSceneLoaded?.Invoke(scene != null);
        MessageBus?.Fire(new SceneLoadedMessage { SceneType = type, Args = args });
    }

    private static void Open(Node scene)
    {
        AdditiveScenes.Clear();
        Scenes.Open(scene);
    }

    /// <summary>The stores hide the loading screen when their shelves are filled.</summary>
    private static bool HidesLoadingScreenItself(SceneType type) => type is SceneType.Store or >= SceneType.Xmas2025SkinStore;

    private static async Task Unload(SceneType type, Node scene)
    {
        LoadingAdditiveScenes.Add(type);
        try
        {
            Scenes.Close(scene);
        }
        finally
        {
            LoadingAdditiveScenes.Remove(type);
        }

        try
        {
            // What was bought on top of the board lies in its stock.
            await PrepareStockCommand.RefreshOpenBoard();
        }
        finally
        {
            // Until the board hears of this, it saves nothing.
            MessageBus?.Fire(new SceneUnloadedMessage { SceneType = type });
        }
    }

    private static void Mark(SceneType type, bool loading)
    {
        if (!IsAdditive(type))
            _loadingCount += loading ? 1 : -1;
        else if (loading)
            LoadingAdditiveScenes.Add(type);
        else
            LoadingAdditiveScenes.Remove(type);
    }

    private static void PlayBGM(SceneType type)
    {
        const float pause = 1;
        switch (type)
        {
            case SceneType.Home or SceneType.Store:
                AudioManager.Instance?.PlaySceneBGM(nameof(SceneType.Store), true, true, pause);
                break;
            case SceneType.MergeGame:
                DiContainer.Get<IMergeGameBGMService>("Game")?.PlayRandomBGM();
                break;
            case SceneType.Memories or SceneType.CharacterProfile:
                AudioManager.Instance?.PlayCharacterThemeBGM(true, true);
                break;
            default:
                AudioManager.Instance?.PlaySceneBGM(nameof(SceneType.Home), true, true, pause);
                break;
        }
    }
}
