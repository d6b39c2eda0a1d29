using Solvira.Core.UserData;
using Solvira.Title;
using Solvira.UI.Audio;

namespace Solvira.Home.Character;

/// <summary>Brings to the device what a character needs to stand on the home screen and to answer touches.</summary>
internal static class CharacterDownload
{
    private const double Megabyte = 1e6;

    /// <summary>The figure as fine as the player wants it.</summary>
    public static string ModelKeyOf(string characterId, string skinInitial) =>
        AddressableKeyFormatter.GetCharacterSkinAssetKey(characterId, skinInitial, DiContainer.Get<UserSettingsData>()!.GraphicQualityLevel);

    /// <summary>Asks the player before anything is downloaded, and goes on when all is there.</summary>
    /// <typeparam name="TStarted">Tells everybody that a download begins.</typeparam>
    /// <param name="report">The name under which the download is reported.</param>
    public static async Task Bring<TStarted>(string modelKey, string characterId, string report, Action goOn) where TStarted : IMessage, new()
    {
        double megabytes = await GetSize(modelKey, characterId) / Megabyte;
        if (megabytes == 0)
        {
            AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
            goOn();
            return;
        }

        await DiContainer.Get<IWindowSystem>()!.Open(new ResourceDownloadArgs
        {
            DownloadSize = megabytes,
            OnConfirm = () => Download<TStarted>(modelKey, characterId, report, goOn).Forget(),
        });
    }

    private static async Task Download<TStarted>(string modelKey, string characterId, string report, Action goOn) where TStarted : IMessage, new()
    {
        Report(report + "_start");
        DiContainer.Get<IMessageBus>()!.Fire<TStarted>();
        bool isHere = false;
        // The sounds may be on their way already.
        await LoadingManager.ShowSubLoading(async () => isHere = await AddressablesUtil.DownloadAssets([modelKey, SoundsKeyOf(characterId)]));
        if (!isHere)
        {
            await DiContainer.Get<IWindowUtils>()!.OpenMessagePopupWindow("Failed to download resource: " + modelKey);
            return;
        }

        Report("character_download_end");
        goOn();

        void Report(string name)
        {
            Analytics.LogEvent(name);
            Analytics.LogEvent($"{name}_{characterId}");
        }
    }

    /// <summary>The bytes that are still to be downloaded. What can't be asked for counts nothing.</summary>
    private static async Task<long> GetSize(string modelKey, string characterId)
    {
        long model = 0, sounds = 0;
        await LoadingManager.ShowSubLoading(async () => model = await AddressablesUtil.GetDownloadSize(modelKey));
        await LoadingManager.ShowSubLoading(async () => sounds = await AddressablesUtil.GetDownloadSize(SoundsKeyOf(characterId)));
        return model + sounds;
    }

    private static string SoundsKeyOf(string characterId) => AddressableKeyFormatter.GetCharacterTouchSoundsKey(characterId);
}
