/*
 * Keeps the bubble list: new lines join at the bottom, older pages at the top. StartCheckScrollTop
 * begins a wait for the player to near the top; CheckScrollTop then fetches a page, adds it,
 * restores the view and starts the next wait. Position 1 is the top and 0 the bottom.
 */
using Solvira.ApiTypes.Chat;

namespace Solvira.Home.Dialogue;

/// <summary>The list of what was said: it grows at both ends.</summary>
public sealed partial class DialogueManager
{
    private const string User = "user";

    /// <summary>How near to the top the list must be for the page before to come.</summary>
    private const float Top = .97f;

    private CancellationTokenSource? _topCheck;
    /// <summary>
    /// The bubble that takes the pieces of the current answer; null makes the next piece open a new
    /// one.
    /// </summary>
    private ChatBubble? _lastCharacterChat;

    /// <summary>Puts a page, which comes newest first, above what is there.</summary>
    private void AddHistory(IReadOnlyList<ChatMessage> messages)
    {
        foreach (ChatMessage message in messages)
        {
            // Any role but the user's stands on the character's side, but only the assistant's
            // gets a portrait.
            ChatBubble bubble = AddBubble(message.role != User, message.role == "assistant");
            // Each line goes above the one before, so a page of 5, 4, 3 reads 3, 4, 5 downwards.
            bubble.Node.MoveToBack();
            bubble.SetChatText(message.content ?? "");
            bubble.SetChatId(message.chat_id);
        }
    }

    private ChatBubble AddBubble(bool isCharacter, bool hasPortrait)
    {
        Node node = _list.With(ChatBubble.Build(isCharacter));
        ChatBubble bubble = node.Get<ChatBubble>()!;
        if (hasPortrait)
            bubble.SetCharacterThumbnail(CharacterId);
        Connect(bubble);
        _typing.MoveToFront();
        _silence.Active = false;
        return bubble;
    }

    private void ClearChatBubbles()
    {
        // The typing row and the silence text are no bubbles, so they outlive this and are only
        // switched.
        foreach (ChatBubble bubble in _list.GetAll<ChatBubble>())
            bubble.Node.DestroyNow();
        _lastCharacterChat = null;
        _typing.Active = false;
        _silence.Active = true;
    }

    private void OnInputRectHeightChanged(float height)
    {
        // The last line stays in sight while the player writes more.
        if (_view.NormalizedPosition.Y < .05f)
            ScrollToBottom();
    }

    private void StartCheckScrollTop(float delay)
    {
        // Ends the earlier wait, so that two checks don't fetch for the same scroll.
        StopCheckScrollTop();
        _topCheck = CancellationTokenSource.CreateLinkedTokenSource(WhileActive);
        CheckScrollTop(delay, _topCheck.Token).Forget();
    }

    private void StopCheckScrollTop() => _topCheck?.Cancel();

    private async Task CheckScrollTop(float delay, CancellationToken end)
    {
        await Wait.Seconds(delay, end);
        if (_view.Range.Y <= 0)
        {
            Log.Info("Force quit scroll check.");
            return;
        }

        await Wait.Until(() => _view.NormalizedPosition.Y >= Top, end);
        List<ChatMessage>? page;
        try
        {
            page = await History.FetchNextPage();
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Chat history next page fetch failed. " + error.Message);
            if (!end.IsCancellationRequested)
                StartCheckScrollTop(3);
            return;
        }

        // Without a further page no new check starts, which ends the paging.
        if (end.IsCancellationRequested || page is not { Count: > 0 })
            return;
        // The distance to the bottom is kept: with range 1000 and offset 20 it is 980, and if the
        // page lifts the range to 1600, the offset becomes 620.
        float below = _view.Range.Y - _view.Offset.Y;
        AddHistory(page);
        // What was seen stays where it was.
        await Wait.EndOfFrame(end);
        _view.Offset = new(0, _view.Range.Y - below);
        StartCheckScrollTop(.1f);
    }

    private void ScrollToBottom() => Run(async end =>
    {
        // The new bubble must be laid out before the bottom is known.
        await Wait.EndOfFrame(end);
        _view.NormalizedPosition = Vector2.Zero;
    });
}
