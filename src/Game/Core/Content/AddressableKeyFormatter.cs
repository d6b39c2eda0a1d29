/*
 * Turns ids of gifts, skins, sounds and characters into content keys by fixed patterns, and splits
 * a skin's key into its parts again. Nothing here checks that a key exists. The patterns have to
 * agree with the keys in the content catalogue, so neither can change alone.
 */
namespace Solvira.Core.Utils;

/// <summary>Builds the content keys that hold an id.</summary>
public static class AddressableKeyFormatter
{
    public static string GetGiftItemIconImageKey(string giftId) => $"Assets/AddressableAssets/UI/Images/Icons/GiftUI/{giftId}.png";

    public static string GetGiftSendingEventViewPrefabKey(string giftId) => "Home/GiftListItem_" + giftId;

    public static string GetSkinStoreBannerPrefabKey(string skinInitial) => "SkinStore/SkinStoreBanner_" + skinInitial;

    public static string GetSkinStoreThumbnailPrefabKey(string skinInitial) => "SkinStore/SkinStoreThumbnail_" + skinInitial;

    public static string GetSkinStorePlaceholderPrefabKey(string skinInitial) => "SkinStore/SkinStorePlaceholder_" + skinInitial;

    /// <summary>
    /// Without an id the key is empty, which AddressablesUtil.IsKeyExist answers with false.
    /// </summary>
    public static string GetStorySfxKey(string? sfxId) =>
        string.IsNullOrEmpty(sfxId) ? "" : $"Assets/AddressableAssets/Stories/Sounds/SFX/{sfxId}.mp3";

    public static string GetCharacterThumbnailImageKey(string characterId) => characterId + "_thumbnail";

    /// <summary>The label of everything that a character says when touched.</summary>
    public static string GetCharacterTouchSoundsKey(string characterId) => "character_touch_sounds-" + characterId.ToLowerInvariant();

    public static string GetCharacterSkinAssetKey(string characterId, string skinInitial, QualityLevel quality) =>
        GetCharacterSkinAssetKey(characterId, skinInitial, quality.ToString().ToLowerInvariant());

    /// <summary>
    /// Takes the quality as it stands, while the overload above puts it in lower case first.
    /// </summary>
    public static string GetCharacterSkinAssetKey(string characterId, string skinInitial, string quality) => $"{characterId}_{skinInitial}_{quality}";

    /// <summary>Takes a skin's key apart. What is missing is empty.</summary>
    public static void ParseCharacterSkinAssetKey(string key, out string characterId, out string skinInitial, out string quality)
    {
        // "anna_s1_high" gives anna, s1 and high. An underscore inside an id shifts the parts:
        // "my_anna_s1_high" gives my, anna and s1, and the rest is dropped.
        string[] pieces = key.Split('_');
        characterId = pieces[0];
        skinInitial = pieces.ElementAtOrDefault(1) ?? "";
        quality = pieces.ElementAtOrDefault(2) ?? "";
    }
}
