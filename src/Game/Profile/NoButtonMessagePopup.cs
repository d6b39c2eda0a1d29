/*
 * Shows a message on a board that closes at a tap; the presenter hands the text from its arguments
 * to the window, whose label was put in place by Build.
 */
using Solvira.UI;

namespace Solvira.CharacterProfile.Windows;

public sealed record NoButtonMessagePopupArgs : IWindowArgs<NoButtonMessagePopupPresenter>
{
    public string Message { get; init; } = "";
}

/// <summary>Says something that needs no answer. A tap anywhere closes it.</summary>
public sealed class NoButtonMessagePopupPresenter : WindowPresenter<NoButtonMessagePopupWindow, WindowModel, NoButtonMessagePopupArgs>
{
    protected override void OnInitialize(NoButtonMessagePopupArgs args) => View.SetMessage(args.Message);
}

public sealed class NoButtonMessagePopupWindow : WindowBase, ITemplate
{
    private readonly Label _messageText = new();

    public static Node Build()
    {
        var window = new NoButtonMessagePopupWindow { CloseButton = new Button() };
        Node tag = Kit.Tag(Kit.Text(window._messageText, Theme.Speech, align: TextAlign.Center));
        // The close button gets no label or sign of its own; added to the board, it makes the
        // board itself the thing to tap.
        tag.Add(window.CloseButton);
        return Kit.Popup(window, tag);
    }

    public void SetMessage(string message) => _messageText.Text = message;
}
