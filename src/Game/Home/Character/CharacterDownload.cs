using Solvira.Core.UserData;

namespace Solvira.Home.Character;

/// <summary>Brings to the device what a character needs to stand on the home screen and to answer touches.</summary>
internal static class CharacterDownload
{
    /// <summary>The figure as fine as the player wants it.</summary>
    public static string ModelKeyOf(string characterId, string skinInitial) =>
        AddressableKeyFormatter.GetCharacterSkinAssetKey(characterId, skinInitial, DiContainer.Get<UserSettingsData>()!.GraphicQualityLevel);

    /// <summary>The bytes that are still to be downloaded. What can't be asked for counts nothing.</summary>
    public static async Task<long> GetSize(string modelKey, string characterId)
    {
        long model = 0, sounds = 0;
        await LoadingManager.ShowSubLoading(async () => model = await AddressablesUtil.GetDownloadSize(modelKey));
        await LoadingManager.ShowSubLoading(async () => sounds = await AddressablesUtil.GetDownloadSize(SoundsKeyOf(characterId)));
        return model + sounds;
    }

    /// <summary>Downloads both, and says whether that worked. The sounds may be on their way already.</summary>
    public static async Task<bool> Fetch(string modelKey, string characterId)
    {
        bool isHere = false;
        await LoadingManager.ShowSubLoading(async () => isHere = await AddressablesUtil.DownloadAssets([modelKey, SoundsKeyOf(characterId)]));
        return isHere;
    }

    private static string SoundsKeyOf(string characterId) => AddressableKeyFormatter.GetCharacterTouchSoundsKey(characterId);
}
