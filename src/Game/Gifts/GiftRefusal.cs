/*
 * Maps the status word of a refused gift to a popup, a guide or a log line. The task returned is
 * that of the window, so a caller can await it; a missing character is logged without a window and
 * completes at once.
 */
namespace Solvira.Core.Gift;

/// <summary>Tells the player why the server makes nothing of a gift or a picture.</summary>
internal static class GiftRefusal
{
    private static IWindowUtils WindowUtils => DiContainer.Get<IWindowUtils>()!;

    /// <param name="status">The server's word for it.</param>
    /// <param name="diamonds">What is needed, if the game knows.</param>
    public static Task Tell(string status, string? characterId = null, int diamonds = 0)
    {
        switch (status)
        {
            case "not-enough-coins":
                return WindowUtils.OpenNotEnoughResourceWindow(HomeUIKeys.NotEnoughCoins, 0, null);
            case "not-enough-diamonds":
                // The one case that uses the diamonds argument; a caller that leaves it out passes
                // 0.
                return WindowUtils.OpenNotEnoughResourceWindow(HomeUIKeys.NotEnoughDiamonds, diamonds, null);
            case "character-not-found":
                Log.Error("Character not found");
                return Task.CompletedTask;
            case "pending-job-exists":
                return Tell(HomeUIKeys.PendingJobExists);
            case "no-chat-history":
                return DiContainer.Get<IGiftSendService>()!.ShowNoChatHistoryGuide(characterId);
            case "orven-server-error":
                Log.Error("Orven server error while submitting a gift job.");
                return Tell(HomeUIKeys.ServerNetworkError);
            // A word that is not listed still gives the player the general network message, and
            // the log keeps the word itself.
            default:
                Log.Error("Unknown status code: " + status);
                return Tell(HomeUIKeys.ServerNetworkError);
        }

        // Inside the switch this local function takes the name, so Tell(key) opens a popup and
        // does not call the outer method with a text key as the status.
        static Task Tell(string key) => WindowUtils.OpenMessagePopupWindowWithKey(key, LOCALIZATION_DATA_TABLE.HomeUI);
    }
}
