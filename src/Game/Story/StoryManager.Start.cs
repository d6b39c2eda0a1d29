/*
 * Brings scenes from their stored configs to the story window, either the next available one or a
 * whole replay group. Both ways meet in StartStory, which offers the voice download, fetches the
 * pictures and then opens the window. The queue of configs is handed along unchanged through these
 * steps. The static helpers work out which scenes follow one another, which keys they need and
 * what to say when scenes can't be had.
 */
using System.Globalization;
using Solvira.Core.Story.StoryStructs;
using Solvira.Home.Story;
using Solvira.UI.Popups;

namespace Solvira.Core.Story;

public sealed partial class StoryManager
{
    private const string StoryResourcePathFormat = "Stories/Configs/{0}";

    /// <remarks>A scene without lines would be over, and saved, before anybody saw it.</remarks>
    public async Task<StoryConfig?> GetStoryConfig(string storyId) =>
        await AddressablesUtil.LoadAsset<string>(string.Format(StoryResourcePathFormat, storyId)) is { } json && StoryConfig.Read(json) is { Entries.Count: > 0 } scene ? scene : null;

    public async Task<StoryConfig?> GetAvailableStoryConfig() => GetAvailableStory() is { } story ? await GetStoryConfig(story.StoryId) : null;

    /// <summary>
    /// True once the window has been asked for; false when no scene is available or its config
    /// gives no lines to play.
    /// </summary>
    public async Task<bool> StartAvailableStory()
    {
        if (GetAvailableStory() is not { } story)
            return false;
        if (await GetStoryConfig(story.StoryId) is not { } config)
        {
            // A key in the catalog means that only loading went wrong, which is a warning. A key
            // that is absent can't be cured by trying again, so it is an error.
            if (IsWritten(story.StoryId))
                Log.Warning("Story config load failed. id: " + story.StoryId);
            else
                Log.Error("Story config is missing from the catalog. id: " + story.StoryId);
            return false;
        }

        // The empty group id marks this as ordinary play, not a replay.
        await StartStory(new([config]), "");
        return true;
    }

    /// <summary>
    /// The steps are awaited in turn: the window must not open before the player has answered about
    /// voices and the pictures have been requested. An empty queue passes the first two steps and
    /// makes ShowStory throw.
    /// </summary>
    public async Task StartStory(Queue<StoryConfig> storyConfigs, string replayGroupId)
    {
        await AskDownloadStoryVoiceAssets(storyConfigs);
        await PreloadStoryAssets(storyConfigs);
        ShowStory(storyConfigs, replayGroupId);
    }

    public Task ReplayStoryGroup(string replayGroupId) => ReplayStoryGroup(StoryReplayGroupStruct.Map.GetValueOrDefault(replayGroupId));

    /// <summary>
    /// Scenes play in the order of the group's list. One that can't be loaded is logged and left
    /// out, so the others still play; only when none is left does the player get a message instead
    /// of a window.
    /// </summary>
    public async Task ReplayStoryGroup(StoryReplayGroupStruct.ItemStruct? replayGroup)
    {
        if (replayGroup == null)
            return;
        Analytics.LogEvent("story_replay_start");
        Analytics.LogEvent("story_replay_start_" + replayGroup.StoryReplayGroupId);
        Queue<StoryConfig> configs = [];
        foreach (StoryStruct.ItemStruct story in GetStoriesInReplayGroup(replayGroup))
        {
            if (await GetStoryConfig(story.StoryId) is { } config)
                configs.Enqueue(config);
            else
                Log.Warning("Story config load failed. id: " + story.StoryId);
        }

        if (configs.Count > 0)
            await StartStory(configs, replayGroup.StoryReplayGroupId);
        else
            await TellMissing(replayGroup.StoryReplayGroupId);
    }

    public async Task AskDownloadStoryVoiceAssets(Queue<StoryConfig> configs)
    {
        Analytics.LogEvent("ask_download_story_voice_assets");
        string[] keys = [.. VoiceKeys(configs).Distinct()];
        Log.Info("Request download story voice assets. keys: " + string.Join(", ", keys));
        long size = 0;
        await LoadingManager.ShowSubLoading(async () => size = await AddressablesUtil.GetDownloadSize(keys));
        Log.Info(string.Create(CultureInfo.InvariantCulture, $"Total download size: {size / 1e6} MB"));
        // Nothing left to fetch means no question at all, because the size is tested before the
        // popup is opened.
        if (size > 0 && await IsDownloadWanted(size))
            await LoadingManager.ShowSubLoading(() => Download(keys));
    }

    /// <summary>
    /// All scenes get their pictures downloaded, but only the first one has its opening lines
    /// loaded here. The download comes first so that those lines find their pictures on the device.
    /// </summary>
    public Task PreloadStoryAssets(IEnumerable<StoryConfig> configs) => LoadingManager.ShowSubLoading(async () =>
    {
        await DownloadPictures(configs);
        await LinesAhead.LoadFirst(configs.FirstOrDefault());
    });

    /// <summary>Whether there is more of a scene than its place in the story.</summary>
    internal static bool IsWritten(string storyId) => AddressablesUtil.IsKeyExist(string.Format(StoryResourcePathFormat, storyId));

    /// <summary>Says that scenes which the player has seen can't be had now.</summary>
    internal static Task TellMissing(string replayGroupId)
    {
        Log.Warning("Stories not found. replayGroupId: " + replayGroupId);
        return DiContainer.Get<IWindowUtils>()!.OpenMessagePopupWindowWithKey(HomeUIKeys.ServerNetworkError, LOCALIZATION_DATA_TABLE.HomeUI);
    }

    /// <summary>The scene that is played right after another one, or null when quests stand between.</summary>
    internal static string? FindFollowing(string storyId) => StoryStruct.Map.ContainsKey(storyId) ? ScenesUntilQuest(storyId).FirstOrDefault() : null;

    /// <summary>Brings everything that scenes show to the device. Their lines load it a little ahead of the player.</summary>
    internal static Task DownloadPictures(IEnumerable<StoryConfig> configs) => AddressablesUtil.DownloadAssets(configs.SelectMany(static config => (IEnumerable<string>)
    [
        .. config.GetAllBackgroundImageKeys(), .. config.GetAllPopupImageKeys(),
        .. config.GetAllNameplateImageKeys(), .. config.GetAllSpeakingCharacterImageKeys(),
    ]).Distinct());

    /// <summary>
    /// Fetches one key after another. A failure is only logged and does not stop the rest, so the
    /// story goes on without that voice. Keys are built from ids and may name something that was
    /// never recorded; those absent from the catalog are not logged.
    /// </summary>
    private static async Task Download(string[] keys)
    {
        foreach (string key in keys)
        {
            bool isThere = await AddressablesUtil.DownloadAsset(key);
            if (AddressablesUtil.IsKeyExist(key))
                Log.Info($"Voice {(isThere ? "downloaded" : "download failed")}. key: {key}");
        }
    }

    /// <summary>The voices of these scenes, and of those that follow in the same window: they are never offered theirs.</summary>
    private IEnumerable<string> VoiceKeys(Queue<StoryConfig> configs)
    {
        string language = LanguageSettingHelper.GetLocaleCodeFor(UserSettingsData.VoiceLanguage);
        IEnumerable<string> scenes = configs.Select(static config => config.StoryId);
        // Both tests guard the next line: Last throws on an empty queue, and ScenesUntilQuest
        // throws for an id outside the main story's table, such as a side story's scene.
        if (configs.Count > 0 && StoryStruct.Map.ContainsKey(configs.Last().StoryId))
            scenes = scenes.Concat(ScenesUntilQuest(configs.Last().StoryId));
        // The voices of sold characters are sought only in the loaded configs, since finding who
        // speaks takes a scene's entries and the following scenes are known by id alone.
        return scenes.Select(id => $"{id}-{language}").Concat(GetPurchaseCharacterDownloadKeys(configs, language));
    }

    /// <summary>The scenes behind one that wait for no quests between.</summary>
    private static IEnumerable<string> ScenesUntilQuest(string storyId)
    {
        StoryStruct.ItemStruct before = StoryStruct.Map[storyId];
        // Relies on the table being in playing order. If A and B require group q1 and C requires
        // q2, A yields B, and B yields nothing because C ends the run.
        return StoryStruct.Map.Values
            .SkipWhile(story => story != before).Skip(1)
            .TakeWhile(story => story.RequiredQuestMainGroupId == before.RequiredQuestMainGroupId)
            .Select(static story => story.StoryId);
    }

    /// <summary>Characters who are sold one by one bring their voices along.</summary>
    private IEnumerable<string> GetPurchaseCharacterDownloadKeys(Queue<StoryConfig> configs, string language) =>
        from characterId in PurchaseCharacterService.PurchasedPaidCharacterIds
        from config in configs
        where config.Entries.Any(entry => entry.MainCharacterId == characterId)
        select $"{config.StoryId}-{language}-{characterId}";

    /// <summary>Whoever refuses plays without voices.</summary>
    private async Task<bool> IsDownloadWanted(long size)
    {
        // Turns true only through OnConfirm, so closing the popup in any other way counts as a
        // refusal.
        bool isWanted = false;
        // The size is appended in units of 1048576 bytes, so 5242880 bytes read " (5.00MB)". The
        // invariant culture keeps the decimal point the same in every language.
        string question = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.SystemMessage, SystemMessageKeys.RequestDownloadStoryFiles);
        WindowSystem.OpenOnce(new ConfirmPopupArgs
        {
            DirectMessage = question + string.Create(CultureInfo.InvariantCulture, $" ({size / (float)(1 << 20):F2}MB)"),
            OnConfirm = () => isWanted = true,
        });
        await Wait.Until(() => !WindowSystem.IsWindowOpened<ConfirmPopupPresenter>());
        return isWanted;
    }

    private void ShowStory(Queue<StoryConfig> configs, string replayGroupId)
    {
        if (configs.Count == 0)
            throw new InvalidOperationException("Active Story is null.");
        WindowSystem.OpenWindowOnce<StoryPresenter>(false, false, new StoryArgs { StoryConfigs = configs, ReplayGroupId = replayGroupId, TargetUI = _registeredUITargets });
    }
}
