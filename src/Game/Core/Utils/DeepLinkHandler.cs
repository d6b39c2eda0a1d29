/*
 * Handles the link that started the game and those that arrive while it runs. Both go through
 * HandleUrl, which starts Handle without waiting for it. Handle parses the query and, only if it
 * holds "code" or "promo", waits for the IAuthManager and gives it the codes.
 */
using Solvira.Core.UserData;

namespace Solvira.Core.Utils;

/// <summary>Takes invite and promotion codes out of the links that open the game, and hands them to the sign-in.</summary>
public sealed class DeepLinkHandler : Component
{
    /// <summary>
    /// Tries to find the sign-in, one frame apart.
    /// </summary>
    private const int Attempts = 30;

    /// <summary>The names and values in a link's query; names differ whatever their case.</summary>
    public static Dictionary<string, string> ParseQuery(string url)
    {
        Dictionary<string, string> query = new(StringComparer.OrdinalIgnoreCase);
        // A text that is no absolute address yields an empty dictionary, not an exception.
        if (!Uri.TryCreate(url, UriKind.Absolute, out Uri? uri))
            return query;
        // Skips the leading question mark that Uri.Query includes.
        string text = uri.Query.Length > 0 ? uri.Query[1..] : "";
        foreach (string piece in text.Split('&', StringSplitOptions.RemoveEmptyEntries))
        {
            // Splits at the first equals sign only: "code=a=b" gives "code" and "a=b", and a bare
            // "code" gives an empty value.
            string[] parts = piece.Split('=', 2);
            // Unescapes after splitting, so an escaped & or = stays part of its value. A repeated
            // name keeps its last value.
            query[Uri.UnescapeDataString(parts[0])] = Uri.UnescapeDataString(parts.ElementAtOrDefault(1) ?? "");
        }

        return query;
    }

    public void HandleUrl(string url) => Handle(url).Forget();

    protected override void Created()
    {
        if (Stage.Platform.Links.Launch is { Length: > 0 } launch)
            HandleUrl(launch);
        Stage.Platform.Links.Activated += HandleUrl;
    }

    private static async Task Handle(string url)
    {
        Log.Info("[Deeplink] " + url);
        Dictionary<string, string> query = ParseQuery(url);
        bool invites = query.TryGetValue("code", out string? inviteCode);
        bool promotes = query.TryGetValue("promo", out string? promotionCode);
        // The wait starts only when a code was found. If the sign-in doesn't appear within the
        // attempts, the codes are dropped.
        if ((!invites && !promotes) || await WaitForAuthManager() is not { } authManager)
            return;
        if (invites)
        {
            Log.Info("[Deeplink] invite code = " + inviteCode);
            Analytics.LogEvent("open_with_invite_code");
            authManager.SetInviteCode(inviteCode!);
        }

        if (promotes)
        {
            Log.Info("[Deeplink] promotion code = " + promotionCode);
            authManager.SetPromotionCode(promotionCode!);
        }
    }

    /// <summary>The link may arrive before the sign-in is there.</summary>
    private static async Task<IAuthManager?> WaitForAuthManager()
    {
        for (int i = 0; i < Attempts; i++)
        {
            if (DiContainer.Get<IAuthManager>() is { } authManager)
                return authManager;
            await Wait.Frame();
        }

        return null;
    }
}
