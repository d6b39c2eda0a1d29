using Solvira.UI.Popups;

namespace Solvira.Store;

/// <summary>What all purchases of currencies have in common: they are counted, and the player hears how they went.</summary>
internal static class Purchases
{
    /// <param name="what">The currency, as statistics call it.</param>
    public static void Report(string what, PaymentMethod method)
    {
        Analytics.LogEvent("purchase_" + what);
        Analytics.LogEvent($"purchase_{what}_{method.ToString().ToLowerInvariant()}");
    }

    /// <summary>Sends a purchase, and says whether the server granted it.</summary>
    public static async Task<bool> Send(string what, Func<Task<string?>> send)
    {
        try
        {
            return await send() == "success";
        }
        catch (HttpRequestException error)
        {
            Log.Warning($"{what} purchase request failed. {error.Message}");
            return false;
        }
    }

    /// <param name="message">A text of the store.</param>
    /// <param name="refresh">Asks the server for the new numbers when the player has read it.</param>
    public static Task Tell(string message, string what, params Func<Task>[] refresh) => DiContainer.Get<IWindowSystem>()!.Open(new MessagePopupArgs
    {
        Message = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoreUI, message),
        OnClose = () => Refresh(what, refresh).Forget(),
    });

    private static async Task Refresh(string what, Func<Task>[] refresh)
    {
        try
        {
            foreach (Func<Task> step in refresh)
                await step();
        }
        catch (HttpRequestException error)
        {
            Log.Warning($"{what} fetch failed. {error.Message}");
        }
    }
}
