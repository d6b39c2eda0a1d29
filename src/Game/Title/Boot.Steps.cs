using System.Net;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.Story.Tables;
using Solvira.UI;

namespace Solvira.Title;

internal sealed partial class Boot
{
    /// <summary>Services fetch by themselves what belongs to the player. After these seconds, the boot asks.</summary>
    private const double SelfFetching = 3;

    /// <summary>A download that brings nothing for so many seconds has broken off.</summary>
    private const double LongestSilence = 40;

    /// <summary>How much of the whole way it is to have the title painted.</summary>
    private const double PaintersShare = .3;

    /// <summary>The scenes that are played before the next download, with their voices.</summary>
    private static readonly int[] VoicedScenes = [1, 5, 6, 9, 12, 17, 18, 23, 24, 25, 26];

    private static readonly string[] ResourceKeysToDownload =
    [
        "Home", "MergeGame", "Memories", "Store", "CharacterProfile",
        "F2604SkinStore", "T2603SkinStore", "V2602SkinStore", "C2601SkinStore",
        "home-prefabs", "home-backgrounds", "store-prefabs", "stories-configs-01",
        "merge-game-prefab", "merge-game-element", "merge-game-resource",
        "skin-store-prefabs", "skin-store-f2604", "skin-store-t2603", "skin-store-v2602", "skin-store-c2601",
    ];

    private List<Bundle> _bundlesToDownload = [];
    private double _totalDownloadSize;

    /// <summary>Who stands on the home screen, and where.</summary>
    private string _model = "";
    private string _background = "";

    private static IAuthManager AuthManager => DiContainer.Get<IAuthManager>()!;

    /// <summary>In a project that was never played the title is painted first. Everywhere else it came with the program.</summary>
    private async Task PaintTitle()
    {
        if (TitleArt.Paint is not { } paint)
            return;
        Show(0);
        await paint(new Progress<double>(Show));
        TitleArt.Paint = null;
        _begin = PaintersShare;
        title.ShowArt().Forget();

        void Show(double share) => title.ShowProgress(PaintersShare * share, HomeUIKeys.BootPainting);
    }

    private static Task StartUp()
    {
        Analytics.LogEvent("title_canvas_initialze");
        return CoreRoot.Instance!.StartUp();
    }

    /// <summary>Whether the system can write all languages of the game. Only where it can't, letters are downloaded.</summary>
    private static bool HasLetters() => "한あ国國".All(static letter => SKFontManager.Default.MatchCharacter(letter) != null);

    private static async Task SetFonts()
    {
        if (HasLetters())
            return;
        await FontAssetUtil.SetFallbacks();
        // These are bold: they add what people write to each other to the letters that came with the program.
        Theme.LetterSources = [.. Theme.LetterSources.Union(AddressablesUtil.GetCachedAsset<Font>(FontAssetUtil.DEFULAT_FONT_ASSET_KEY)?.Fallbacks ?? [])];
        if (Theme.LetterSources.Count == 0)
            Log.Warning("[Boot] No font has Japanese, Korean and Chinese letters, so they show as boxes. ./play installs some on Debian.");
    }

    private async Task TellLosses()
    {
        foreach (string loss in Losses.Take())
            await title.Tell(loss);
    }

    private async Task ChooseAccount()
    {
        Analytics.LogEvent("title_update_ui_state");
        if (AuthManager.IsSignedIn)
            return;
        await DiContainer.Get<IAccountService>()!.FindProviders();
        title.ShowLogin();
        await Wait.Until(static () => AuthManager.IsSignedIn, Lifetime);
    }

    private async Task SignIn()
    {
        _networkFailed = false;
        // Asks the server unless it has answered or is being asked.
        if (_signedIn == null)
            AuthManager.Init();
        await Wait.Until(() => _signedIn != null || _networkFailed, Lifetime);
        if (_signedIn == null)
            throw new HttpRequestException("The server did not let the player in.");
        Analytics.LogEvent("title_canvas_sign_in");
    }

    /// <summary>Keeps out who may not play, or not with this version.</summary>
    private async Task Admit()
    {
        if (_signedIn!.LoginBan)
        {
            Log.Info("[TitleCanvas] User is banned from login.");
            Analytics.LogEvent("process_failed_user_banned");
            title.ShowNothing();
            await Wait.Seconds(1, Lifetime);
            await title.TellKey(HomeUIKeys.UserLoginBan);
            Stage.Lifecycle.Quit();
            await StayHere();
        }

        if (_signedIn.MinRequiredVersion.Length == 0)
            return;
        if (!AppVersion.TryParse(_signedIn.MinRequiredVersion, out AppVersion needed) || !AppVersion.TryParse(ApiSettings.Current.AppVersion, out AppVersion version))
        {
            await title.TellKey(HomeUIKeys.VersionUnreadable);
            return;
        }

        if (version.CompareTo(needed) >= 0)
            return;
        Analytics.LogEvent("process_failed_old_version");
        title.ShowNothing();
        await Wait.Seconds(1, Lifetime);
        // Whoever puts it away finds it again with the next tap.
        title.ShowStart(Tell);
        Tell();
        await StayHere();

        static void Tell() => DiContainer.Get<IWindowSystem>()!.OpenOnce(new NewVersionAlertPopupArgs());
    }

    private Task StayHere() => Wait.Until(static () => false, Lifetime);

    private Task LoadCharacterStatus() =>
        Arrives(() => _characterStatusLoaded, static () => DiContainer.Get<ICharacterStatusService>()!.GetDefaultCharacterStatus(true));

    private Task LoadStoryProgress() =>
        Arrives(() => _storyProgressLoaded, static () => DiContainer.Get<IStoryService>()!.FetchUserStoryProgress());

    private async Task Arrives(Func<bool> hasArrived, Func<Task> fetch)
    {
        double start = Stage.Clock.UnscaledTime;
        await Wait.Until(() => hasArrived() || Stage.Clock.UnscaledTime - start > SelfFetching, Lifetime);
        if (!hasArrived())
            await fetch();
        if (!hasArrived())
            throw new InvalidDataException("The server's answer is not complete.");
    }

    private async Task ComputeDownloadSize()
    {
        Analytics.LogEvent("check_resource_download_size");
        CharacterStatusModel character = DiContainer.Get<CharacterStatusModel>()!;
        string id = character.CharacterId ?? "ethan";
        _model = AddressableKeyFormatter.GetCharacterSkinAssetKey(id, character.SkinInitial ?? "default", DiContainer.Get<UserSettingsData>()!.GraphicQualityLevel);
        if (!AddressablesUtil.IsKeyExist(_model))
            _model = id + "_default_high";

        _background = "Backgrounds/" + (character.BackgroundId is { Length: > 0 } chosen ? chosen : CharacterStruct.Map.GetValueOrDefault(id)?.DefaultBackgroundImageId);

        string[] keys = [.. ResourceKeysToDownload, _model, _background, .. HasLetters() ? Array.Empty<string>() : [FontAssetUtil.FONT_ASSET_LABEL]];

        // A server that was never asked makes both at the same time.
        double[] known = [0, 0];
        Task<(List<Bundle> Bundles, double Megabytes)> looking = DownloadSizeChecker.GetExactDownloadSizeAsync(keys, share => Learn(0, share));
        Task<(List<Bundle> Bundles, double Megabytes)> listening = FindVoices(id, share => Learn(1, share));
        await Task.WhenAll(looking, listening);
        _bundlesToDownload = [.. looking.Result.Bundles, .. listening.Result.Bundles];
        _totalDownloadSize = looking.Result.Megabytes + listening.Result.Megabytes;

        void Learn(int part, double share)
        {
            known[part] = share;
            Report(known.Average());
        }
    }

    /// <summary>What is heard first: the character at home, and the story in the player's language.</summary>
    private async Task<(List<Bundle> Bundles, double Megabytes)> FindVoices(string characterId, Action<double> progress)
    {
        IEnumerable<string> scenes = VoicedScenes.Select(scene => $"story_01_{scene:D3}-{LanguageSettingHelper.CurrentLocaleCode}");
        try
        {
            return await DownloadSizeChecker.GetExactDownloadSizeAsync([.. scenes, "character_touch_sounds-" + characterId.ToLowerInvariant()], progress);
        }
        catch (HttpRequestException error) when (error.StatusCode == HttpStatusCode.NotFound)
        {
            // One can be at home without them.
            Log.Warning("[Boot] The server has no voices. " + error.Message);
            return ([], 0);
        }
    }

    private async Task ConfirmDownload()
    {
        if (_bundlesToDownload.Count == 0)
            return;
        bool confirmed = false;
        title.ShowStart(Ask);
        Ask();
        await Wait.Until(() => confirmed, Lifetime);

        void Ask() => DiContainer.Get<IWindowSystem>()!.OpenOnce(new ResourceDownloadArgs
        {
            DownloadSize = _totalDownloadSize,
            OnConfirm = () => confirmed = true,
        });
    }

    private async Task Download()
    {
        Analytics.LogEvent("download_game_resources_start");
        ContentDownload download = AddressablesUtil.Locator!.Download(_bundlesToDownload);
        (long received, double since) = (0, Stage.Clock.UnscaledTime);
        while (!download.IsDone)
        {
            Report(download.Fraction);
            if (download.DownloadedBytes != received)
                (received, since) = (download.DownloadedBytes, Stage.Clock.UnscaledTime);
            else if (Stage.Clock.UnscaledTime - since > LongestSilence)
                throw new TimeoutException("The download has broken off.");
            await Wait.Frame(1, Lifetime);
        }

        await download.Completion;
        Log.Info(FormattableString.Invariant($"Downloaded {_bundlesToDownload.Count} bundles, {download.TotalBytes / 1e6:F2} MB"));
        Analytics.LogEvent("download_game_resources_end");
    }

    private async Task LoadHomeScene()
    {
        // Loaded before, they are there in the home screen's first picture.
        await Task.WhenAll(AddressablesUtil.LoadAsset<Sprite>(_background), AddressablesUtil.LoadAsset<string>(_model), AddressablesUtil.LoadAsset<Sprite>(_model + ".picture"));
        DiContainer.Get<IWindowSystem>()!.CloseWindowAll();
        TitleCurtain.Hang(Node);
        SceneLoader.LoadScene(SceneType.Home);
        await Wait.Until(static () => !SceneLoader.IsLoading, Lifetime);
        // Otherwise the title would be gone.
        throw new InvalidOperationException("The home screen could not be opened.");
    }
}
