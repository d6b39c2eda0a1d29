using System.Text.Json;
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.Protocol;
using Solvira.UI.Popups;

namespace Solvira.Store;

/// <summary>What all purchases of currencies have in common: they are counted, and the player hears how they went.</summary>
internal static class Purchases
{
    public const string Success = "success";

    /// <summary>The names of purchases of which nobody knows whether they were made.</summary>
    private static readonly Dictionary<string, string> Unanswered = [];

    /// <param name="what">The currency, as statistics call it.</param>
    public static void Report(string what, PaymentMethod method)
    {
        Analytics.LogEvent("purchase_" + what);
        Analytics.LogEvent($"purchase_{what}_{method.ToString().ToLowerInvariant()}");
    }

    /// <summary>
    /// Sends a purchase once the server knows what the player has, and says what it answers. When its answer was lost, the
    /// same purchase is paid for once, however often it is tried.
    /// </summary>
    /// <returns>Null without an answer.</returns>
    public static async Task<string?> Send(string what, object body, Func<Task<string?>> send)
    {
        string purchase = JsonSerializer.Serialize(body, Wire.Json);
        string id = Unanswered.GetValueOrDefault(purchase) ?? PostId.New();
        Unanswered[purchase] = id;
        try
        {
            string? status = await DiContainer.Get<ResourcePosts>()!.Fetch(() => PostId.Use(id, send));
            Unanswered.Remove(purchase);
            return status;
        }
        catch (HttpRequestException error)
        {
            Log.Warning($"{what} purchase request failed. {error.Message}");
            return null;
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
