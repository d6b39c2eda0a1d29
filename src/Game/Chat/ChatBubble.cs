using Solvira.Core.Gift;
using Solvira.Protocol;
using Solvira.UI;
using Solvira.UI.Audio;

namespace Solvira.Home.Dialogue;

/// <summary>
/// One line of the chat: the player's at the right, the character's at the left with their portrait. Held for a moment, it
/// offers what can be done with it.
/// </summary>
public sealed class ChatBubble : Component, IPointerDown, IPointerUp
{
    private const float PointerCheckTime = .5f;
    private const float IconHidingCheckTime = 10;

    private readonly Label _chatText = new();
    private readonly Picture? _thumbnail;
    private readonly Node _buttonRect;
    private string _rawText = "";
    private double? _pressedSince;
    private double _hidesAt;

    private ChatBubble(bool isCharacter)
    {
        _thumbnail = isCharacter ? new Picture() : null;
        _buttonRect = Kit.Row(Gap.XS,
            Action("CopyButton", Sign.Copy, () => OnClickCopy?.Invoke(this)),
            Action("ShareButton", Sign.Share, () => OnClickShare?.Invoke(this)),
            Action("RemoveButton", Sign.Bin, () => OnClickRemove?.Invoke(this)));
        _buttonRect.Name = "Buttons";
        if (isCharacter)
        {
            _buttonRect.Add(Action("RecorderButton", Sign.Sound, () => ChatGift.Offer(GiftStruct.DialogueGiftType.Recorder, ChatId)));
            _buttonRect.Add(Action("VideoCameraButton", Sign.Film, () => ChatGift.Offer(GiftStruct.DialogueGiftType.VideoCamera, ChatId)));
        }

        _buttonRect.Active = false;
    }

    public event Action<ChatBubble>? OnClickRemove;

    public event Action<ChatBubble>? OnClickShare;

    public event Action<ChatBubble>? OnClickCopy;

    /// <summary>Called when the line is pressed, for whoever has to find out its id first.</summary>
    public event Func<ChatBubble, Task>? OnPointerDownEvent;

    /// <summary>The server's id of the line. Without one nothing can be done with it.</summary>
    public string ChatId { get; private set; } = "";

    /// <summary>Whether there is anything to read.</summary>
    internal bool HasWords => !string.IsNullOrWhiteSpace(_chatText.Text);

    /// <param name="isCharacter">Whether the character speaks, and not the player.</param>
    internal static Node Build(bool isCharacter)
    {
        var bubble = new ChatBubble(isCharacter);
        Node text = Kit.Text(bubble._chatText);
        Node card = Kit.Column(0, text).On(Surface(isCharacter), new Padding(34, 26));
        card.Name = "Card";
        Node column = Kit.Column(Gap.XS, card, bubble._buttonRect);
        Node row = isCharacter
            ? Kit.Row(Gap.M, ChatBubbleLoading.Portrait(bubble._thumbnail!), column, Beside(120))
            : Kit.Row(0, Beside(230), column);
        row.Name = isCharacter ? "CharacterBubble" : "PlayerBubble";
        row.Add(bubble);
        return row;
    }

    public void SetCharacterThumbnail(string characterId)
    {
        if (_thumbnail != null)
            ChatBubbleLoading.ShowPortrait(_thumbnail, characterId);
    }

    public void SetChatId(string? chatId) => ChatId = chatId ?? "";

    public void SetChatText(string text)
    {
        _pressedSince = null;
        _rawText = text;
        _chatText.Text = ChatMarkup.Format(text);
    }

    public void AppendChatText(string chunk) => SetChatText(_rawText + chunk);

    /// <summary>What was said, without what is never shown.</summary>
    public string GetChatText() => HiddenBlocks.Strip(_rawText);

    public void PointerDown(Pointer pointer)
    {
        _pressedSince = Stage.Clock.Time;
        OnPointerDownEvent?.Invoke(this).Forget();
    }

    public void PointerUp(Pointer pointer) => _pressedSince = null;

    protected override void OnDisabled()
    {
        _buttonRect.Active = false;
        _pressedSince = null;
    }

    protected override void Update()
    {
        if (_buttonRect.Active)
        {
            bool isLeft = Stage.Pointers is { PressedThisFrame: true } pointers && pointers.Primary.Over?.IsBelow(_buttonRect) != true;
            if (isLeft || Stage.Clock.Time >= _hidesAt)
                ShowButtons(false, SfxSoundType.CloseButton);
        }
        else if (ChatId.Length > 0 && Stage.Clock.Time - _pressedSince >= PointerCheckTime)
        {
            _hidesAt = Stage.Clock.Time + IconHidingCheckTime;
            ShowButtons(true, SfxSoundType.Selection);
        }
    }

    internal static Panel Surface(bool isCharacter)
    {
        Panel surface = Surfaces.Card(36);
        if (!isCharacter)
            surface.Color = SKColor.Parse("#f0d6a0");
        return surface;
    }

    /// <summary>The room that a bubble leaves on its other side.</summary>
    private static Node Beside(float least) => new("Beside") { new LayoutElement { MinWidth = least, FlexibleWidth = 1 } };

    private static Node Action(string name, Sign sign, Action act) => Kit.Disc(name, new Button(act), sign, size: 84);

    private void ShowButtons(bool isShown, SfxSoundType sound)
    {
        _buttonRect.Active = isShown;
        _pressedSince = null;
        AudioManager.Instance?.PlaySfxSound(sound);
    }
}
