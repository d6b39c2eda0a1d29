using Solvira.Core.Localization;
using Solvira.UI.Widgets;

namespace Solvira.Home.Dialogue;

/// <summary>What others see of a line that the player shares.</summary>
internal static class ChatPost
{
    public static string Write(string name, string text, SystemLanguage language)
    {
        string account = language switch
        {
            SystemLanguage.Japanese => TwitterLink.AccountScreenNameJP,
            SystemLanguage.Korean => TwitterLink.AccountScreenNameKR,
            _ => TwitterLink.AccountScreenNameEN,
        };
        string game = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.AppInfo, AppInfoKeys.AppShortName);
        string[] head = account.Length > 0 ? ["@" + account, ""] : [];
        return string.Concat(((string[])[.. head, "From. #" + name, "---", text, "---", "", ChatLink.FirstHashtag, "#" + game, ChatLink.LastHashtag]).Select(static line => line + "\n"));
    }

    /// <summary>The page on which the post waits to be sent, or null.</summary>
    public static string? Address(string post) =>
        TwitterLink.BaseUrl.Length > 0 ? $"{TwitterLink.BaseUrl.TrimEnd('/')}/intent/tweet?text={Uri.EscapeDataString(post)}" : null;
}
