using Solvira.Core.Localization;
using Solvira.Net;

namespace Solvira.UI.Widgets;

// Where the game leads on the web. A build without addresses of its own leads nowhere: whoever finds an empty one here
// shows no way to it.

/// <summary>The game's pages with questions and answers.</summary>
public static class FAQLink
{
    public static string BaseUrl { get; set; } = "";

    public static string UrlKR => BaseUrl + "ko.html";

    public static string UrlEN => BaseUrl + "en.html";

    public static string UrlJP => BaseUrl + "ja.html";

    public static string UrlZhHant => BaseUrl + "zh-Hant.html";

    /// <summary>The page in the player's language, or an empty text.</summary>
    public static string Current => BaseUrl == "" ? "" : LanguageSettingHelper.CurrentLocaleCode switch
    {
        var code when code == STSTEM_LANGUAGE_CODE.Korean.Code => UrlKR,
        var code when code == STSTEM_LANGUAGE_CODE.Japanese.Code => UrlJP,
        var code when code == STSTEM_LANGUAGE_CODE.ChineseTraditional.Code => UrlZhHant,
        _ => UrlEN,
    };
}

/// <summary>Opens the game of whoever gets it.</summary>
public static class InviteLink
{
    public static string BaseUrl { get; set; } = "solvira://open";
}

/// <summary>The game's accounts on the social network.</summary>
public static class TwitterLink
{
    public static string BaseUrl { get; set; } = "";

    public static string AccountScreenNameKR { get; set; } = "";

    public static string AccountScreenNameEN { get; set; } = "";

    public static string AccountScreenNameJP { get; set; } = "";

    public static string AccountLinkKR => BaseUrl + AccountScreenNameKR;

    public static string AccountLinkEN => BaseUrl + AccountScreenNameEN;

    public static string AccountLinkJP => BaseUrl + AccountScreenNameJP;

    public static string FollowLinkKR => Follow(AccountScreenNameKR);

    public static string FollowLinkEN => Follow(AccountScreenNameEN);

    public static string FollowLinkJP => Follow(AccountScreenNameJP);

    /// <summary>The account that writes in the player's language, or an empty text.</summary>
    public static string CurrentAccountLink => Current(AccountLinkKR, AccountLinkJP, AccountLinkEN);

    /// <summary>Follows the account that writes in the player's language, or an empty text.</summary>
    public static string CurrentFollowLink => Current(FollowLinkKR, FollowLinkJP, FollowLinkEN);

    private static string Follow(string account) => BaseUrl + "intent/follow?screen_name=" + account;

    private static string Current(string korean, string japanese, string english) => BaseUrl == "" ? "" : LanguageSettingHelper.CurrentLocaleCode switch
    {
        var code when code == STSTEM_LANGUAGE_CODE.Korean.Code => korean,
        var code when code == STSTEM_LANGUAGE_CODE.Japanese.Code => japanese,
        _ => english,
    };
}

/// <summary>The exhibition that shows the game's pictures.</summary>
public static class ExhibitionLink
{
    /// <summary>Says where and when.</summary>
    public static string Url { get; set; } = "";
}

/// <summary>Where the chat leads.</summary>
public static class ChatLink
{
    /// <summary>The chat in a browser. Without an address nothing offers it.</summary>
    public static string WebUrl { get; set; } = "";

    /// <summary>Finds somebody to talk to in any country.</summary>
    public static string HelpUrl { get; set; } = "https://findahelpline.com";

    /// <summary>Stands above the game's own hashtag below a line that is shared.</summary>
    public static string FirstHashtag { get; set; } = "#Orvenhall";

    /// <summary>Stands below it.</summary>
    public static string LastHashtag { get; set; } = "#Ashmere";
}

/// <summary>Where players find each other, and those who make the game.</summary>
public static class SupportLink
{
    /// <summary>Invites to the players' own server.</summary>
    public static string Community { get; set; } = "";

    /// <summary>The mail address of those who help.</summary>
    public static string Mail { get; set; } = "";

    /// <summary>Where players can say what they think of the game.</summary>
    public static string Review { get; set; } = "";

    /// <summary>A mail that says from where it comes, so that nobody has to ask.</summary>
    public static string ReportProblem(string userId) => Write(
        $"{App} - {Text(HomeUIKeys.BugReport)} [{userId}]",
        $"Service: {App}\nUser ID: {userId}\nVersion: v{ApiSettings.Current.AppVersion}\nLocale: {LanguageSettingHelper.CurrentLocaleCode}\n"
        + $"OS: {Device.System}\nDevice: {Device.Name}\nRAM Memory: {Device.MemoryInMegabytes}MB\n\n...\n");

    public static string Feedback(string userId) => Write(
        $"{App} - {Text(HomeUIKeys.Feedback)}", $"User Id: {userId}\nVersion: v{ApiSettings.Current.AppVersion}\nOS: {Device.System}\n\n...");

    private static string App => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.AppInfo, AppInfoKeys.AppShortName);

    private static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key);

    private static string Write(string subject, string body) =>
        Mail == "" ? "" : $"mailto:{Mail}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}";
}
