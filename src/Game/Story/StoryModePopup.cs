/*
 * Shows a question about replaying the main story and runs the caller's action for the answer. The
 * caller fills StoryModePopupArgs; the presenter keeps the confirm action in the model and hands
 * icon, texts and labels to the window. A tap on confirm travels from the button through
 * ConfirmAction to the presenter, which closes the popup and then runs the action. Cancelling goes
 * through the window's ordinary close button.
 */
using Solvira.UI;

namespace Solvira.Home.Windows.StoryModePopup;

/// <summary>How the player wants to go on with the main story.</summary>
public enum StoryModePopupType
{
    RerunStart = 0,
    SwitchToEpilogue = 1,
    ReturnToRerun = 2,
    PauseRerun = 3,
}

/// <summary>Lines without a text are not shown.</summary>
public sealed record StoryModePopupArgs : IWindowArgs<StoryModePopupPresenter>
{
    /// <summary>
    /// Left out, this is RerunStart, the enum's zero value.
    /// </summary>
    public StoryModePopupType PopupType { get; init; }

    public string? Title { get; init; }

    public string? Message { get; init; }

    public string? Note { get; init; }

    /// <summary>Where the player left off.</summary>
    public string? SavePointText { get; init; }

    /// <summary>Left out, the label that fits the type.</summary>
    public string? CancelLabel { get; init; }

    /// <summary>
    /// Runs after the popup has been asked to close.
    /// </summary>
    public Action? OnConfirm { get; init; }

    /// <summary>
    /// Hangs on the view's InitiateCloseEvent, as the cancel button is the window's CloseButton and
    /// has no event of its own here.
    /// </summary>
    public Action? OnCancel { get; init; }
}

public sealed class StoryModePopupModel : WindowModel
{
    public Action? OnConfirm { get; set; }
}

public sealed class StoryModePopupPresenter : WindowPresenter<StoryModePopupWindow, StoryModePopupModel, StoryModePopupArgs>
{
    protected override void OnInitialize(StoryModePopupArgs question)
    {
        Model.OnConfirm = question.OnConfirm;
        View.SetIcon(question.PopupType);
        View.SetWindowData(question.Title, question.Message, question.Note, question.SavePointText);
        SetButtonLabels(question.PopupType, question.CancelLabel);
        View.ConfirmAction += Confirm;
        if (question.OnCancel != null)
            View.InitiateCloseEvent += question.OnCancel;
    }

    /// <summary>
    /// An empty cancel key stands for the general "Cancel", which is in the HomeUI table; the other
    /// labels come from MergeGameUI. PauseRerun, for example, gets its own confirm label and "keep
    /// going" as cancel, while RerunStart falls to the last case and gets the general one.
    /// </summary>
    private void SetButtonLabels(StoryModePopupType type, string? cancelLabel)
    {
        (string confirm, string cancel) = type switch
        {
            StoryModePopupType.SwitchToEpilogue => (MergeGameUIKeys.StoryEpilogueSwitchAction, MergeGameUIKeys.StoryRerunKeepGoing),
            StoryModePopupType.ReturnToRerun => (MergeGameUIKeys.StoryRerunResumeAction, MergeGameUIKeys.StoryEpilogueKeepGoing),
            StoryModePopupType.PauseRerun => (MergeGameUIKeys.StoryRerunPauseAction, MergeGameUIKeys.StoryRerunKeepGoing),
            _ => (MergeGameUIKeys.StoryRerunStartAction, ""),
        };
        // A label from the caller wins and is shown as it is, without a lookup.
        if (string.IsNullOrEmpty(cancelLabel))
        {
            cancelLabel = cancel == ""
                ? LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.Cancel)
                : LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.MergeGameUI, cancel);
        }

        View.SetButtonLabels(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.MergeGameUI, confirm), cancelLabel);
    }

    private void Confirm()
    {
        // Closing is requested first, so an action that opens another window or throws does so
        // with this popup already on its way out.
        WindowSystem.CloseWindow(this);
        Model.OnConfirm?.Invoke();
    }
}

/// <summary>Asks whether to play the story again, let that rest for new chapters, or take it up once more.</summary>
public sealed class StoryModePopupWindow : WindowBase, ITemplate
{
    private readonly Icon _icon = new(Sign.Again) { Color = Theme.Main };
    private readonly Label _title = new(), _message = new(), _note = new(), _savePoint = new(), _confirm = new(), _cancel = new();
    /// <summary>
    /// The nodes around the labels, kept so that a whole line can be hidden together with its
    /// surface. They are null until Build sets them, so a window must be made there.
    /// </summary>
    private Node _titleLine = null!, _messageLine = null!, _noteLine = null!, _savePointLine = null!;

    public event Action? ConfirmAction;

    public static Node Build()
    {
        // Created before the layout because the nodes and buttons below refer to its labels and
        // its tap handler.
        var window = new StoryModePopupWindow { CloseButton = new Button() };
        window._titleLine = Kit.Question(window._title);
        window._messageLine = Kit.Text(window._message, align: TextAlign.Center);
        window._noteLine = Kit.Text(window._note, Theme.Small, Theme.Quiet, TextAlign.Center);
        window._savePointLine = Kit.Row(0, Kit.Text(window._savePoint, Theme.Label, align: TextAlign.Center).Wide()).On(Surfaces.Well(), Gap.M);
        return Kit.Popup(window, Kit.Tag(
            Kit.Column(Gap.M, new Node("Icon", Place.Middle(96, 96)) { window._icon }, window._titleLine, window._messageLine, window._savePointLine, window._noteLine),
            Kit.Evenly(Gap.M,
                Kit.Button("CloseButton", window.CloseButton, window._cancel, Look.Quiet),
                Kit.Button("ConfirmButton", new Button(window.OnConfirmButtonTapped), window._confirm))));
    }

    /// <summary>
    /// ReturnToRerun and PauseRerun share the last sign. A new type would get it too, but in
    /// SetButtonLabels it would get the labels of RerunStart.
    /// </summary>
    public void SetIcon(StoryModePopupType type) => _icon.Sign = type switch
    {
        StoryModePopupType.RerunStart => Sign.Again,
        StoryModePopupType.SwitchToEpilogue => Sign.Book,
        _ => Sign.Mark,
    };

    /// <summary>
    /// The save point is passed last but stands above the note, as Build sets the order on screen.
    /// </summary>
    public void SetWindowData(string? title, string? message, string? note, string? savePoint)
    {
        SetLine(_titleLine, _title, title);
        SetLine(_messageLine, _message, message);
        SetLine(_noteLine, _note, note);
        SetLine(_savePointLine, _savePoint, savePoint);
    }

    public void SetButtonLabels(string confirmLabel, string cancelLabel) => (_confirm.Text, _cancel.Text) = (confirmLabel, cancelLabel);

    public void OnConfirmButtonTapped() => ConfirmAction?.Invoke();

    /// <summary>
    /// Null and "" both hide the line. The text is set either way, so nothing from an earlier call
    /// remains in a hidden label.
    /// </summary>
    private static void SetLine(Node line, Label label, string? text)
    {
        line.Active = !string.IsNullOrEmpty(text);
        label.Text = text ?? "";
    }
}
