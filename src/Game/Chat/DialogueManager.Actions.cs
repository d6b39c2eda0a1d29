/*
 * Handles what the player does with a single bubble: copy, share or remove it. AddBubble calls
 * Connect for each new bubble, and the bubble then passes itself to the handlers. Copying and
 * sharing need its text, while removal needs its server id.
 */
using Solvira.UI.Popups;

namespace Solvira.Home.Dialogue;

/// <summary>What can be done with a line.</summary>
public sealed partial class DialogueManager
{
    private void Connect(ChatBubble bubble)
    {
        bubble.OnClickCopy += OnClickCopy;
        bubble.OnClickShare += OnClickShare;
        bubble.OnClickRemove += OnClickChatRemoveButton;
    }

    /// <summary>A line that has just arrived is known by its words only.</summary>
    private async Task OnPointerDownChat(ChatBubble bubble)
    {
        // Bubbles from history already have their id, so only those without one are looked up.
        if (bubble.ChatId.Length > 0)
            return;
        try
        {
            bubble.SetChatId(await DialogueService.GetChatIdByContent(bubble.GetChatText()));
        }
        catch (HttpRequestException error)
        {
            // The id stays empty after a failure, so the next press tries again.
            Log.Warning("Chat id lookup failed. " + error.Message);
        }
    }

    private void OnClickCopy(ChatBubble bubble)
    {
        if (bubble.GetChatText() is not { Length: > 0 } text)
            return;
        Stage.Platform.Clipboard = text;
        WindowSystem.Open(new MessagePopupArgs { Message = Text(HomeUIKeys.DialogueCopied) });
    }

    private void OnClickShare(ChatBubble bubble)
    {
        if (bubble.GetChatText() is { Length: > 0 } text)
            Share(ChatPost.Write(CharacterName, text, Settings.Language));
    }

    /// <summary>Where the game has no account, the player chooses where it goes.</summary>
    private void Share(string post)
    {
        // Address gives null when no base address is set, and the share sheet takes over.
        if (ChatPost.Address(post) is { } address)
            Stage.Platform.OpenAddress(address);
        else
            ShareSheetPresenter.Share(post);
    }

    private void OnClickChatRemoveButton(ChatBubble bubble) => WindowSystem.OpenOnce(new ConfirmPopupArgs
    {
        DirectMessage = Text(HomeUIKeys.CharacterChatRemoveMessage),
        OnConfirm = () => RemoveChat(bubble).Forget(),
    });

    private async Task RemoveChat(ChatBubble bubble)
    {
        bool isRemoved = false;
        await LoadingManager.ShowSubLoading(() => DialogueService.DeleteChatMessage(bubble.ChatId), ended => isRemoved = ended);
        // The bubble may have been destroyed while the server was answering, for example by
        // ClearChatBubbles.
        if (isRemoved && bubble.IsAlive)
            bubble.Node.Destroy();
    }
}
