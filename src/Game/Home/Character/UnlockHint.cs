using Solvira.Core.Story;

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

    /// <summary>The chapter of a scene, 0 when its id names none.</summary>
    public static int ChapterOf(string storyId)
    {
        DiContainer.Get<IStoryManager>()!.SplitStoryId(storyId, out _, out int chapter, out _, out _);
        return Math.Max(0, chapter);
    }

    /// <summary>As in "Chapter 3".</summary>
    public static string Chapter(string storyId)
    {
        string word = Text(HomeUIKeys.Chapter);
        return $"{char.ToUpperInvariant(word[0])}{word[1..]} {ChapterOf(storyId)}";
    }

    /// <summary>What happened or not, and in which chapter it will.</summary>
    /// <param name="messageKey">A system message.</param>
    public static string Explain(string messageKey, object chapter) =>
        $"{LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.SystemMessage, messageKey)}\n{Text(HomeUIKeys.Unlock)} : {Text(HomeUIKeys.Chapter)} {chapter}";

    public static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key);
}
