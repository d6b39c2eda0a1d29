/*
 * Builds the common popups on top of IWindowSystem. A missing resource leads to one of three
 * windows: a quick purchase, a question whether to go to the store, or a plain message where the
 * store can't help. OpenGoToStoreWindow decides between the last two for both overloads.
 */
using Solvira.Store;
using Solvira.UI.Popups;

namespace Solvira.UI.Windows;

/// <summary>Windows that many subjects open in the same way.</summary>
public interface IWindowUtils
{
    Task OpenMessagePopupWindow(string message);

    Task OpenMessagePopupWindowWithKey(string stringKey, LOCALIZATION_DATA_TABLE table);

    /// <summary>Something is too dear: offers to buy what is missing, or leads to the store.</summary>
    Task OpenNotEnoughResourceWindow(string stringKey, int requiredAmount, Action? onPurchased);

    /// <summary>Something is too dear: leads to the store.</summary>
    Task OpenNotEnoughResourceWindow(string stringKey, Action? onConfirm);

    /// <summary>The server is gone: leads back to the title.</summary>
    void OpenNetworkFailureWindow();
}

/// <inheritdoc cref="IWindowUtils"/>
public sealed class WindowUtils : IWindowUtils
{
    /// <summary>
    /// Must be the interface: Open and OpenOnce have their bodies there and can't be called through
    /// the class.
    /// </summary>
    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    public Task OpenMessagePopupWindow(string message) =>
        WindowSystem.Open(new MessagePopupArgs { Message = message });

    public Task OpenMessagePopupWindowWithKey(string stringKey, LOCALIZATION_DATA_TABLE table) =>
        OpenMessagePopupWindow(LanguageSettingHelper.GetLocalizedString(table, stringKey));

    public Task OpenNotEnoughResourceWindow(string stringKey, int requiredAmount, Action? onPurchased)
    {
        Analytics.LogEvent(stringKey);
        // Coins and dialogue tickets can be bought on the spot, except in the merge game.
        // Everything else falls through to the store window, which doesn't get onPurchased.
        if (!IsStoreNoHelp(stringKey) && QuickBuyOf(stringKey) is { } resource && SceneLoader.GetCurrentSceneType() != SceneType.MergeGame)
            return WindowSystem.Open(new NotEnoughResourcePopupArgs { Resource = resource, RequiredAmount = requiredAmount, OnPurchased = onPurchased });
        return OpenGoToStoreWindow(stringKey, null);
    }

    public Task OpenNotEnoughResourceWindow(string stringKey, Action? onConfirm)
    {
        Analytics.LogEvent(stringKey);
        return OpenGoToStoreWindow(stringKey, onConfirm);
    }

    /// <summary>
    /// Several requests may fail together; OpenOnce shows one popup for them.
    /// </summary>
    public void OpenNetworkFailureWindow() => WindowSystem.OpenOnce(new MessagePopupArgs
    {
        Message = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ServerNetworkError),
        OnClose = () =>
        {
            WindowSystem.CloseWindowAll();
            SceneLoader.LoadTitleScene();
        },
    });

    private static QuickBuyResource? QuickBuyOf(string stringKey) => stringKey switch
    {
        HomeUIKeys.NotEnoughCoins => QuickBuyResource.Coin,
        HomeUIKeys.NotEnoughDialogueTickets => QuickBuyResource.DialogueTicket,
        _ => null,
    };

    /// <summary>Nobody sells diamonds, and whoever is in the store need not be led there.</summary>
    private static bool IsStoreNoHelp(string stringKey) => stringKey == HomeUIKeys.NotEnoughDiamonds || SceneLoader.IsSceneLoadedAsAdditive(SceneType.Store);

    private Task OpenGoToStoreWindow(string stringKey, Action? onConfirm)
    {
        string lack = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, stringKey);
        // Tested here as well, because the overload with onConfirm comes straight to this method.
        // The message has nothing to confirm, so onConfirm isn't called.
        if (IsStoreNoHelp(stringKey))
            return OpenMessagePopupWindow(lack);
        return WindowSystem.Open(new ConfirmPopupArgs
        {
            DirectMessage = $"{lack}\n{LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.GoToStore)}",
            OnConfirm = () =>
            {
                onConfirm?.Invoke();
                // Ends because each call takes the foremost window out of its stack before it
                // returns. Closing one may show the one below again, which is then the next to go.
                while (WindowSystem.CloseLastWindow())
                {
                }

                SceneLoader.LoadScene(SceneType.Store);
            },
        });
    }
}
