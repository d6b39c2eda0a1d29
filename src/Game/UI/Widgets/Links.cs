namespace Solvira.UI.Widgets;

/// <summary>Where the game's pages on the web are. Without addresses of its own a build leads nowhere.</summary>
public static class FAQLink
{
    public static string BaseUrl { get; set; } = "";

    public static string UrlKR => BaseUrl + "ko.html";

    public static string UrlEN => BaseUrl + "en.html";

    public static string UrlJP => BaseUrl + "ja.html";

    public static string UrlZhHant => BaseUrl + "zh-Hant.html";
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

    private static string Follow(string account) => BaseUrl + "intent/follow?screen_name=" + account;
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
