/*
 * Shows a message with a single button that closes it. The presenter keeps OnClose in the model
 * when the window opens and calls it when the window is destroyed. The button has no handler of
 * its own here, since it serves as the window's CloseButton.
 */
namespace Solvira.UI.Popups;

public sealed record MessagePopupArgs : IWindowArgs<MessagePopupPresenter>
{
    public string Message { get; init; } = "";

    /// <summary>What the button says, from the table of the home screen.</summary>
    public string ButtonKey { get; init; } = HomeUIKeys.PopupUnderstood;

    /// <summary>Called when the popup is gone.</summary>
    public Action? OnClose { get; init; }
}

public sealed class MessagePopupModel : WindowModel
{
    public Action? OnClose { get; set; }
}

public sealed class MessagePopupPresenter : WindowPresenter<MessagePopupWindow, MessagePopupModel, MessagePopupArgs>
{
    protected override void OnInitialize(MessagePopupArgs message)
    {
        Log.Info("MessagePopupPresenter: " + message.Message);
        Model.OnClose = message.OnClose;
        View.SetWindowData(message.Message, message.ButtonKey);
    }

    /// <summary>
    /// Hangs on the end of the window and not on the button, so the callback does not depend on how
    /// the popup was closed. Without a callback nothing happens.
    /// </summary>
    protected override void OnDestroyWindow() => Model.OnClose?.Invoke();
}

/// <summary>Tells the player something.</summary>
public sealed class MessagePopupWindow : WindowBase, ITemplate
{
    private readonly Label _message = new();
    private readonly Label _button = new();

    public static Node Build()
    {
        var window = new MessagePopupWindow { CloseButton = new Button() };
        return Kit.Popup(window, Kit.Tag(
            Kit.Question(window._message),
            Kit.Button("CloseButton", window.CloseButton, window._button)));
    }

    public void SetWindowData(string message, string buttonKey)
    {
        _message.Text = message;
        // The message arrives as finished words, but the button takes a key, which must stand in
        // the HomeUI table.
        _button.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, buttonKey);
    }
}
