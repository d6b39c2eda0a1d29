/*
 * Fetches chat history page by page from the server and remembers how far it has come.
 * FetchFirstPage must come first, as it resets the page number, end mark and oldest id that
 * FetchNextPage builds on.
 */
using Solvira.ApiTypes.Chat;
using Solvira.Core.UserData;
using Solvira.Net;

namespace Solvira.Core.Dialogue;

/// <summary>Pages through what was said to the character at home, newest first.</summary>
public interface IChatHistoryService
{
    Task<List<ChatMessage>> FetchFirstPage();

    /// <summary>The page before, or null when there was none.</summary>
    Task<List<ChatMessage>?> FetchNextPage();
}

/// <inheritdoc cref="IChatHistoryService"/>
public sealed class ChatHistoryService : IChatHistoryService
{
    private int _pageNo = 1;
    private bool _pageEnd;
    private string? _oldest;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private ICharacterStatusService CharacterStatusService { get; set; } = null!;

    public Task<List<ChatMessage>> FetchFirstPage()
    {
        (_pageNo, _pageEnd, _oldest) = (1, false, null);
        return FetchPage(_pageNo);
    }

    public async Task<List<ChatMessage>?> FetchNextPage()
    {
        if (_pageEnd)
            return null;
        // The number moves on only after the fetch succeeds, so a call after a failure asks for
        // the same page.
        List<ChatMessage> page = await FetchPage(_pageNo + 1);
        _pageNo++;
        return page;
    }

    private async Task<List<ChatMessage>> FetchPage(int pageNo)
    {
        Analytics.LogEvent("dialog_fetch_chat_history");
        ChatHistoryResponse? answer = await ApiRepository.GetChatHistory(CharacterStatusService.CharacterId, pageNo, _oldest);
        ChatMessage[] history = answer?.history ?? throw new InvalidDataException("The server told no history.");
        // The first empty page is still returned as an empty list; only the calls after it give
        // null.
        _pageEnd |= history.Length == 0;
        List<ChatMessage> page = [.. history.OrderByDescending(static message => message.timestamp, StringComparer.Ordinal)];
        // The page is sorted newest first, so its last entry is the oldest. An empty page keeps
        // the earlier id.
        _oldest = page.LastOrDefault()?.chat_id ?? _oldest;
        return page;
    }
}
