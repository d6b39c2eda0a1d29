/*
 * Wraps the text field and send button of the chat and turns what happens to them into events for
 * the screen that owns them. Build joins both with a node given by the caller into one bar and
 * attaches the component to that bar. A submit by keyboard carries its text along, while a press
 * of the button carries none, so its listener reads Text.
 */
using Solvira.Home.Windows.HelpPanel;
using Solvira.UI;
using Solvira.UI.Animation;

namespace Solvira.Home.Dialogue;

/// <summary>Where the player writes. It grows with the text, and its button sends it.</summary>
public sealed class DialogueMessageInput : Component
{
    private const int LongestLine = 1000;
    private const float HighestField = 420;

    private readonly TextField _inputField = new() { MultiLine = true, CharacterLimit = LongestLine };
    private readonly Node _sendButton;
    /// <summary>
    /// Starts at zero, so the first layout with a real height is reported as a change.
    /// </summary>
    private float _height;

    public DialogueMessageInput()
    {
        // The event is read when the button is pressed, so listeners may be added after
        // construction, and a press without any does nothing.
        _sendButton = Kit.Button("SendButton", new Button(() => OnClickSend?.Invoke()), Look.Main, 112, Kit.Symbol(Sign.Send, 54)).At(Place.BottomRight(0, 0, 112, 112));
        _sendButton.Add(new HelpPanelIcon("dialogue-send-chat", 1));
        _inputField.Submitted = OnSubmit;
    }

    /// <summary>The player sends by the keyboard.</summary>
    public event Action<string>? OnSubmitEvent;

    public event Action? OnClickSend;

    public event Action<float>? OnRectHeightChanged;

    public string Text => _inputField.Text;

    /// <summary>Whether Enter sends. Otherwise it begins a new line.</summary>
    public bool UseSubmit
    {
        get;
        set
        {
            field = value;
            _inputField.SubmitKey = value ? SubmitKey.Enter : SubmitKey.None;
        }
    }

    internal static Node Build(DialogueMessageInput input, Node before)
    {
        Node field = Kit.Field("Input", input._inputField, Theme.Body).Wide();
        // One line keeps the field at 112. More text lets it grow up to HighestField.
        field.Get<LayoutElement>()!.MinHeight = 112;
        field.Get<LayoutElement>()!.MaxHeight = HighestField;
        input._inputField.Padding = new Padding(36, 28);
        Node bar = Kit.Row(Gap.S, before, field, input._sendButton).On(new Panel { Color = Theme.Sheet, Texture = Theme.Paper }, new Padding(Gap.L, Gap.M));
        bar.Name = "InputBar";
        // Attached to the bar, the component sees the bar's size in Resized, not that of the field
        // alone.
        bar.Add(input);
        return bar;
    }

    /// <summary>
    /// Text set by code raises no change notice from the field, unlike what the player types.
    /// </summary>
    public void SetText(string text) => _inputField.SetWithoutNotify(text);

    public void ClearText() => SetText("");

    public void ActivateInputField() => _inputField.Focus();

    public void DeactivateInputField() => _inputField.Unfocus();

    /// <summary>Lets the button ask to be pressed.</summary>
    public void SetActiveSendButtonAnimation(bool isOn)
    {
        IUIAnimationManager animations = DiContainer.Get<IUIAnimationManager>()!;
        // Turning on is guarded by the registration check, so repeated calls don't stack a second
        // loop on the button.
        if (!isOn)
            animations.CancelAll(_sendButton, true);
        else if (!animations.IsCommandRegistered(_sendButton))
            animations.Register(DiContainer.Get<IUIAnimationFactory>()!.Create(UIAnimationType.CompleteNotify_Loop, _sendButton), true);
    }

    protected override void OnEnabled() => _inputField.Placeholder.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ChatPlaceholder);

    protected override void OnDisabled() => SetActiveSendButtonAnimation(false);

    protected override void Resized()
    {
        // A change of width alone is not passed on, so listeners hear only of heights that differ
        // from the last one.
        if (Node.Height == _height)
            return;
        _height = Node.Height;
        OnRectHeightChanged?.Invoke(_height);
    }

    private void OnSubmit(string text)
    {
        // The animation stops before the listeners run, so one that turns it on again is not
        // overruled.
        SetActiveSendButtonAnimation(false);
        OnSubmitEvent?.Invoke(text);
    }
}
