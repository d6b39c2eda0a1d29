using System.Globalization;
using Solvira.Core.Story;
using Solvira.EventStoryStructs;
using Solvira.Store;

namespace Solvira.Home.Character;

/// <summary>Says what opens something that is locked.</summary>
internal static class UnlockHint
{
    /// <summary>How a character comes to the player who is not there from the beginning.</summary>
    public static string HowToEarn(string characterId) => characterId switch
    {
        ConstCharacterId.Vive8zo => Text(HomeUIKeys.EarnVive8zo),
        ConstCharacterId.Master => Text(HomeUIKeys.EarnMaster),
        ConstCharacterId.Ena => Text(HomeUIKeys.EarnEna),
        _ => "",
    };

    /// <summary>How clothes, or a place that comes with them, can be had. Empty for what the player has.</summary>
    public static string HowToGet(string skinInitial, string characterId)
    {
        if (skinInitial == "default" || DiContainer.Get<IPurchaseCharacterSkinService>()!.IsAvailable(CharacterSkinLock.OwnedIdOf(skinInitial, characterId)))
            return "";
        return HowToGetSkin(skinInitial);
    }

    /// <summary>What brings the clothes of an occasion, in a few words.</summary>
    public static string HowToGetSkin(string skinInitial) => EventStoryDateSelector.IsEventStarted(skinInitial)
        ? Text(IsOver(skinInitial) ? HomeUIKeys.EarnByFullWeek : HomeUIKeys.EarnByVisits)
        : string.Format(CultureInfo.InvariantCulture, Text(HomeUIKeys.EarnFrom), EventStoryDateSelector.GetEventPeriod(skinInitial).StartDate.ToString("M/d", CultureInfo.InvariantCulture));

    /// <summary>The same in whole sentences.</summary>
    public static string HowToEarnSkin(string skinInitial) => Text(
        !EventStoryDateSelector.IsEventStarted(skinInitial) ? HomeUIKeys.EventNotYetMessage
        : IsOver(skinInitial) ? HomeUIKeys.EarnPastSkins
        : HomeUIKeys.EarnPresentSkins);

    /// <summary>Whether the event of a skin is over, and not back for a while.</summary>
    public static bool IsOver(string skinInitial) => EventStoryDateSelector.IsEventEnded(skinInitial) && !EventStoryDateSelector.IsEventOrReturnActive(skinInitial);

    /// <summary>The name of the occasion for which clothes were made, and places were decorated.</summary>
    public static string Occasion(string skinInitial) => Text("skin_" + skinInitial.Replace('-', '_'));

    /// <summary>The chapter of a scene, 0 when its id names none.</summary>
    public static int ChapterOf(string storyId)
    {
        DiContainer.Get<IStoryManager>()!.SplitStoryId(storyId, out _, out int chapter, out _, out _);
        return Math.Max(0, chapter);
    }

    /// <summary>As in "Chapter 3"; empty when the scene belongs to none.</summary>
    public static string Chapter(string storyId) =>
        ChapterOf(storyId) is > 0 and int chapter ? string.Format(CultureInfo.InvariantCulture, Text(HomeUIKeys.ChapterNumber), chapter) : "";

    /// <summary>What happened or not, and in which chapter it will.</summary>
    /// <param name="messageKey">A system message.</param>
    public static string Explain(string messageKey, object chapter) =>
        $"{LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.SystemMessage, messageKey)}\n{Text(HomeUIKeys.Unlock)} : {Text(HomeUIKeys.Chapter)} {chapter}";

    public static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key);
}
