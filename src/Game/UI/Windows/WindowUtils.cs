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
    [Introduce]
    private IWindowSystem WindowSystem { get; set; } = null!;

    public Task OpenMessagePopupWindow(string message) =>
        WindowSystem.Open(new MessagePopupArgs { Message = message });

    public Task OpenMessagePopupWindowWithKey(string stringKey, LOCALIZATION_DATA_TABLE table) =>
        OpenMessagePopupWindow(LanguageSettingHelper.GetLocalizedString(table, stringKey));

    public Task OpenNotEnoughResourceWindow(string stringKey, int requiredAmount, Action? onPurchased)
    {
        Analytics.LogEvent(stringKey);
        return OpenGoToStoreWindow(stringKey, null);
    }

    public Task OpenNotEnoughResourceWindow(string stringKey, Action? onConfirm)
    {
        Analytics.LogEvent(stringKey);
        return OpenGoToStoreWindow(stringKey, onConfirm);
    }

    public void OpenNetworkFailureWindow() => WindowSystem.OpenOnce(new MessagePopupArgs
    {
        Message = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ServerNetworkError),
        OnClose = () =>
        {
            WindowSystem.CloseWindowAll();
            SceneLoader.LoadTitleScene();
        },
    });

    private Task OpenGoToStoreWindow(string stringKey, Action? onConfirm) => WindowSystem.Open(new ConfirmPopupArgs
    {
        StringKey = stringKey,
        OnConfirm = () =>
        {
            onConfirm?.Invoke();
            while (WindowSystem.CloseLastWindow())
            {
            }

            SceneLoader.LoadScene(SceneType.Store);
        },
    });
}
