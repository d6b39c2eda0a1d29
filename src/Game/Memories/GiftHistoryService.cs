using Solvira.ApiTypes.Gift;
using Solvira.Net;

namespace Solvira.Memories.Services;

/// <summary>
/// What became of a character's gifts, as far as it was looked at. The server counts pages from the newest gift, so they
/// shift while one reads: nothing appears twice, nothing is left out, and a page that failed is asked for again.
/// </summary>
public interface IGiftHistoryService
{
    /// <summary>Nothing older is left.</summary>
    bool IsPageEnd { get; }

    /// <summary>What comes next, newest first. Without a character, what became of all gifts.</summary>
    Task<IReadOnlyList<GiftHistoryEntry>> LoadNextGiftHistory(string characterId);

    /// <summary>Says whether the server keeps it so.</summary>
    Task<bool> SetFavorite(GiftHistoryEntry entry, bool favorite);

    /// <summary>Says whether the server has deleted it; then everybody else hears of it too.</summary>
    Task<bool> DeleteGiftItem(GiftHistoryEntry entry);

    /// <summary>Begins anew.</summary>
    void ClearCache();
}

/// <inheritdoc cref="IGiftHistoryService"/>
public sealed class GiftHistoryService : IGiftHistoryService
{
    private HashSet<string> _known = [];
    private int _pageSize = 1;
    private int _page;
    private bool _hasDeleted;

    public bool IsPageEnd { get; private set; }

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    public async Task<IReadOnlyList<GiftHistoryEntry>> LoadNextGiftHistory(string characterId)
    {
        HashSet<string> known = _known;
        while (!IsPageEnd)
        {
            // What was deleted drew older gifts forward, onto pages that were read before.
            int page = _hasDeleted ? known.Count / _pageSize + 1 : _page + 1;
            GiftHistoryResponse? answer = characterId == "" ? await ApiRepository.GetGiftHistory(page) : await ApiRepository.GetGiftHistory(characterId, page);
            if (known != _known)
                return [];
            List<GiftHistoryEntry> entries = answer?.history ?? [];
            (_page, _hasDeleted, IsPageEnd) = (page, false, entries.Count == 0);
            _pageSize = Math.Max(_pageSize, entries.Count);
            // An empty list would mean the end: a page that holds nothing new leads on to the next.
            if (entries.FindAll(entry => known.Add(entry.job_id!)) is { Count: > 0 } fresh)
                return fresh;
        }

        return [];
    }

    public async Task<bool> SetFavorite(GiftHistoryEntry entry, bool favorite)
    {
        try
        {
            await (favorite ? ApiRepository.AddFavoriteGiftMemory(entry.job_id!) : ApiRepository.DeleteFavoriteGiftMemory(entry.job_id!));
            entry.favorite = favorite;
            return true;
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Memory bookmark update failed. " + error.Message);
            return false;
        }
    }

    public async Task<bool> DeleteGiftItem(GiftHistoryEntry entry)
    {
        bool isDeleted = false;
        await LoadingManager.ShowSubLoading(async () =>
        {
            try
            {
                await ApiRepository.DeleteGiftItem(entry.job_id!);
                isDeleted = true;
            }
            catch (HttpRequestException error)
            {
                // The player is told beside the picture, which is still there.
                Log.Warning("A memory could not be deleted. " + error.Message);
            }
        });
        if (!isDeleted)
            return false;
        _hasDeleted |= _known.Remove(entry.job_id!);
        MessageBus.Fire(new GiftDeletedMessage { Entry = entry });
        return true;
    }

    public void ClearCache()
    {
        _known = [];
        (_page, _pageSize, _hasDeleted, IsPageEnd) = (0, 1, false, false);
    }
}
