/*
 * Lets the player write a short text and hands it to the caller. The presenter sets up message,
 * default text, limit and need, then waits for the window's OnSubmitUserName. The send button and
 * submitting in the field both go through OnSendButtonClicked, so either way leads to Confirm,
 * which closes the window and passes the text on. Closing with the other button does not reach the
 * callback through this path.
 */
using Solvira.UI.Audio;

namespace Solvira.UI.Popups;

public sealed record InputPopupArgs : IWindowArgs<InputPopupPresenter>
{
    public string Message { get; init; } = "";

    public string DefaultValue { get; init; } = "";

    public int CharacterLimit { get; init; }

    /// <summary>The game can't go on without an answer.</summary>
    public bool IsNeeded { get; init; }

    /// <summary>Gets what was written, as it was written.</summary>
    public Action<string>? OnClickConfirm { get; init; }
}

public sealed class InputPopupPresenter : WindowPresenter<InputPopupWindow, WindowModel, InputPopupArgs>
{
    private Action<string>? _onClickConfirm;

    protected override void OnInitialize(InputPopupArgs input)
    {
        Log.Info("InputPopupPresenter: " + input.Message);
        View.SetWindowData(input.Message, input.DefaultValue);
        View.SetCharacterLimit(input.CharacterLimit);
        View.SetNeeded(input.IsNeeded);
        View.OnSubmitUserName += Confirm;
        _onClickConfirm = input.OnClickConfirm;
    }

    /// <summary>
    /// Pairs with the subscription in OnInitialize, so that the view no longer holds the presenter
    /// once the window is destroyed.
    /// </summary>
    protected override void OnDestroyWindow() => View.OnSubmitUserName -= Confirm;

    /// <summary>
    /// Nothing is trimmed or refused on the way, so the callback must cope with an empty text and
    /// with blanks. The window is told to close first, so that the callback can open the next one.
    /// </summary>
    private void Confirm(string text)
    {
        WindowSystem.CloseWindowOnly(this);
        _onClickConfirm?.Invoke(text);
    }
}

/// <summary>Asks the player to write something short.</summary>
public sealed class InputPopupWindow : WindowBase, ITemplate
{
    private readonly Label _message = new();
    private readonly TextField _field = new();
    private Node _question = null!;

    public event Action<string>? OnSubmitUserName;

    public static Node Build()
    {
        var window = new InputPopupWindow { CloseButton = new Button() };
        window._question = Kit.Question(window._message);
        // The argument is ignored because OnSendButtonClicked reads the field itself; that keeps
        // sound and event the same for both ways of sending.
        window._field.Submitted = _ => window.OnSendButtonClicked();
        return Kit.Popup(window, Kit.Tag(
            window._question,
            Kit.Field("Input", window._field),
            Kit.Evenly(Gap.M,
                Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupNotNow), Look.Quiet),
                Kit.Button("SendButton", new Button(window.OnSendButtonClicked), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupSend)))));
    }

    public void SetWindowData(string message, string defaultValue)
    {
        _message.Text = message;
        // An empty message hides the whole line instead of leaving a gap above the field. The
        // message must not be null, since its length is read.
        _question.Active = message.Length > 0;
        _field.Text = defaultValue;
    }

    /// <summary>The player can type at once, and what was there gives way.</summary>
    public override void OnOpenFinished()
    {
        base.OnOpenFinished();
        _field.Focus();
        // Selects everything, so that the first key replaces the default: with "Anna" the
        // selection runs from 0 to 4. An empty default leaves just the cursor.
        _field.Select(0, _field.Text.Length);
    }

    public void SetCharacterLimit(int limit) => _field.CharacterLimit = limit;

    public void OnSendButtonClicked()
    {
        // Without an audio manager the sound is left out, but the text is still sent.
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.CloseButton);
        OnSubmitUserName?.Invoke(_field.Text);
    }
}
