/*
 * Keeps the profile keywords of the characters as last fetched, and claims the reward for a
 * keyword. Load fetches a character's keywords, puts them in the cache and announces them; both
 * public loading methods go through it. Claim sends the request, takes over the new diamond
 * balance, marks the cached keyword and announces that too. The questions about unclaimed rewards
 * read the cache alone, so they answer false until a load has succeeded. Signing out empties the
 * cache.
 */
using Solvira.ApiTypes.Chat;
using Solvira.ApiTypes.Purchase;
using Solvira.Core.UserData;
using Solvira.Net;

namespace Solvira.Core.CharacterProfile;

/// <summary>What the player has found out about the characters, one keyword at a time, and the diamond that each is worth.</summary>
public interface ICharacterProfileService
{
    /// <summary>Whether a keyword of the character's waits to be claimed, as far as was fetched.</summary>
    bool IsUnclaimedProfileKeywordRewardExistsInCache(string characterId);

    /// <inheritdoc cref="IsUnclaimedProfileKeywordRewardExistsInCache(string)"/>
    bool IsUnclaimedProfileKeywordRewardExistsInCache();

    /// <summary>Fetches the keywords of a character, or of the one at home.</summary>
    void LoadProfileKeywords(string characterId);

    /// <summary>The same, and says how many there are, are known and were claimed. All 0: they could not be fetched.</summary>
    void GetProfileKeywordCount(string characterId, Action<int, int, int>? callback);

    /// <summary>
    /// Does nothing if either id is null or empty; unlike loading, it does not fall back to the
    /// character at home. The outcome arrives as a message, and only on success.
    /// </summary>
    void ClaimProfileKeywordRewards(string characterId, string keywordId);
}

/// <inheritdoc cref="ICharacterProfileService"/>
public sealed class CharacterProfileService : ICharacterProfileService, IInitializable, IDisposable
{
    /// <summary>
    /// Character id, then category, then the keywords of that category.
    /// </summary>
    private readonly Dictionary<string, Dictionary<string, List<ProfileKeyword>>> _profileKeywordsCache = [];

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private ResourcePosts Posts { get; set; } = null!;

    [Introduce]
    private UserResourceModel Resources { get; set; } = null!;

    [Introduce]
    private ICharacterStatusService CharacterStatusService { get; set; } = null!;

    public void Initialize() => MessageBus.AddListener<AuthSignOutEvent>(OnSignOut);

    public void Dispose() => MessageBus.RemoveListener<AuthSignOutEvent>(OnSignOut);

    /// <summary>
    /// A reward waits when the keyword is unlocked but not yet claimed. A character that was never
    /// loaded counts as having none.
    /// </summary>
    public bool IsUnclaimedProfileKeywordRewardExistsInCache(string characterId) =>
        _profileKeywordsCache.TryGetValue(characterId, out var categories) && categories.Values.Any(static keywords => keywords.Exists(static keyword => keyword is { unlocked: true, claimed: false }));

    public bool IsUnclaimedProfileKeywordRewardExistsInCache() => _profileKeywordsCache.Keys.Any(IsUnclaimedProfileKeywordRewardExistsInCache);

    public void LoadProfileKeywords(string characterId) => Load(characterId, "Failed to load profile keywords for character ").Forget();

    /// <summary>
    /// Returns before the answer is there; the callback runs once the load has ended. With 10
    /// keywords, 4 of them unlocked and 1 of those claimed, it gets 10, 4 and 1, so claimed ones
    /// are counted among the unlocked too.
    /// </summary>
    public async void GetProfileKeywordCount(string characterId, Action<int, int, int>? callback)
    {
        List<ProfileKeyword> all = [.. (await Load(characterId, "Failed to get profile keyword count for character ")).Values.SelectMany(static keywords => keywords)];
        callback?.Invoke(all.Count, all.Count(static keyword => keyword.unlocked), all.Count(static keyword => keyword.claimed));
    }

    public void ClaimProfileKeywordRewards(string characterId, string keywordId)
    {
        if (!string.IsNullOrEmpty(characterId) && !string.IsNullOrEmpty(keywordId))
            Claim(characterId, keywordId).Forget();
    }

    /// <summary>The keywords by category; none when they could not be fetched.</summary>
    private async Task<Dictionary<string, List<ProfileKeyword>>> Load(string characterId, string failure)
    {
        string id = string.IsNullOrEmpty(characterId) ? CharacterStatusService.CharacterId : characterId;
        Dictionary<string, List<ProfileKeyword>>? categories = null;
        // An answer without categories becomes an empty dictionary and counts as success. Null
        // therefore remains only when the assignment was never reached, which is how failure is
        // told from a character without keywords.
        await LoadingManager.ShowSubLoading(async () => categories = (await ApiRepository.GetProfileKeywords(id))?.categories ?? []);
        if (categories == null)
        {
            Log.Warning(failure + id);
            return [];
        }

        // Stored before the message, so listeners that ask this service see the new state. The
        // cache, the message and the caller share one dictionary, and a later claim changes the
        // keywords in all of them.
        _profileKeywordsCache[id] = categories;
        MessageBus.Fire(new CharacterProfileKeywordsLoadedMessage { CharacterId = id, Categories = categories });
        return categories;
    }

    private async Task Claim(string characterId, string keywordId)
    {
        // Stays false unless the callback below reports success, so nothing is marked or announced
        // too early.
        bool isClaimed = false;
        await LoadingManager.ShowSubLoading(
            async () =>
            {
                var claim = new ClaimedKeyword { Keyword = { character_id = characterId, keyword_id = keywordId } };
                // The balance is replaced by the server's figure and not added to. Another kind of
                // answer leaves it alone.
                if (await Posts.Send(claim) is PostDiamondSpendResponse answer)
                    Resources.Diamond.Value = answer.balance;
            },
            ended => isClaimed = ended);
        if (!isClaimed)
        {
            Log.Warning($"Failed to claim profile keyword reward for character {characterId}, keyword {keywordId}");
            return;
        }

        // The category is not known here, so each one is searched. For a character that is not in
        // the cache the loop has nothing to mark, but the message still goes out.
        foreach (List<ProfileKeyword> keywords in _profileKeywordsCache.GetValueOrDefault(characterId, []).Values)
            keywords.Find(keyword => keyword.keyword_id == keywordId)?.claimed = true;
        MessageBus.Fire(new CharacterProfileKeywordRewardsClaimedMessage { CharacterId = characterId, KeywordId = keywordId });
    }

    /// <summary>
    /// The unlocked and claimed marks belong to the player who signed out and must not show for the
    /// next one.
    /// </summary>
    private void OnSignOut(AuthSignOutEvent message) => _profileKeywordsCache.Clear();
}
