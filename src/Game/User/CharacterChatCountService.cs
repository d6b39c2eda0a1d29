/*
 * Asks the server how many lines the player has exchanged with a character, or with everybody, and
 * remembers the answers. The fetching methods all end in the GetCharacterChatCount that returns a
 * task: it builds a key, asks, stores the answer and returns what the cache holds. The cached
 * getters read the same dictionary without asking. Initialize has to run for a sign-out to empty
 * it.
 */
using Solvira.Core.Story;
using Solvira.Net;

namespace Solvira.Core.UserData;

/// <summary>How often the player has talked to whom, for quests that ask for it.</summary>
public interface ICharacterChatCountService
{
    /// <summary>What the last fetch answered, 0 without one.</summary>
    int GetCachedChatCount(string checkPointId);

    /// <inheritdoc cref="GetCachedChatCount"/>
    int GetCachedCharacterChatCount(string characterId, string checkPointId);

    void GetChatCount(string checkPointId, Action<int> callback);

    /// <summary>Lines to anybody since a quest main group was completed, or all of them with "none".</summary>
    Task<int> GetChatCount(string checkPointId);

    void GetCharacterChatCount(string characterId, string checkPointId, Action<int>? callback);

    /// <inheritdoc cref="GetChatCount(string)"/>
    Task<int> GetCharacterChatCount(string characterId, string checkPointId);
}

/// <inheritdoc cref="ICharacterChatCountService"/>
public sealed class CharacterChatCountService : ICharacterChatCountService, IInitializable, IDisposable
{
    private const string Everybody = "all";
    /// <summary>
    /// As a character it means nobody, and the count is 0 without a request; as a checkpoint it
    /// means no starting point, and all lines count.
    /// </summary>
    private const string None = "none";

    /// <summary>
    /// The round is part of the key, so a count from one round of the story is not given out in
    /// another.
    /// </summary>
    private readonly Dictionary<(string CharacterId, int Round, string CheckPointId), int> _cachedChatCounts = [];

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private UserStoryModel StoryModel { get; set; } = null!;

    public void Initialize() => MessageBus.AddListener<AuthSignOutEvent>(OnSignOut);

    public void Dispose() => MessageBus.RemoveListener<AuthSignOutEvent>(OnSignOut);

    public int GetCachedChatCount(string checkPointId) => GetCachedCharacterChatCount(Everybody, checkPointId);

    /// <summary>
    /// 0 can mean that nothing was counted, that nothing was fetched yet, or that the character is
    /// nobody.
    /// </summary>
    public int GetCachedCharacterChatCount(string characterId, string checkPointId) =>
        IsNobody(characterId) ? 0 : _cachedChatCounts.GetValueOrDefault(Key(characterId, checkPointId));

    public async void GetChatCount(string checkPointId, Action<int> callback) => callback(await GetChatCount(checkPointId));

    public Task<int> GetChatCount(string checkPointId) => GetCharacterChatCount(Everybody, checkPointId);

    /// <summary>
    /// The callback may be null; the fetch still fills the cache for the cached getters.
    /// </summary>
    public async void GetCharacterChatCount(string characterId, string checkPointId, Action<int>? callback)
    {
        int count = await GetCharacterChatCount(characterId, checkPointId);
        callback?.Invoke(count);
    }

    public async Task<int> GetCharacterChatCount(string characterId, string checkPointId)
    {
        if (IsNobody(characterId))
            return 0;
        (string CharacterId, int Round, string CheckPointId) key = Key(characterId, checkPointId);
        // The key was built before the wait, so the answer is filed under the round in which it
        // was asked for, even if the round changes meanwhile.
        await LoadingManager.ShowSubLoading(async () =>
        {
            var answer = key.CheckPointId.Length == 0
                ? await ApiRepository.GetChatCount(key.CharacterId)
                : await ApiRepository.GetChatCount(key.CharacterId, key.CheckPointId, key.Round);
            if (answer != null)
                _cachedChatCounts[key] = answer.count;
        });
        // A count that could not be fetched leaves the last good one.
        return _cachedChatCounts.GetValueOrDefault(key);
    }

    private static bool IsNobody(string? characterId) => string.IsNullOrEmpty(characterId) || characterId == None;

    /// <summary>
    /// In round 2, "anyone" and "none" become ("all", 2, ""), and the empty checkpoint selects the
    /// request that names only the character. Getters and fetches both use this method, so they
    /// agree on the key.
    /// </summary>
    private (string CharacterId, int Round, string CheckPointId) Key(string characterId, string? checkPointId) =>
        (characterId == "anyone" ? Everybody : characterId, StoryModel.Round, checkPointId is null or None ? "" : checkPointId);

    /// <summary>
    /// The key does not name the player, so counts left here would be shown to the next account.
    /// </summary>
    private void OnSignOut(AuthSignOutEvent message) => _cachedChatCounts.Clear();
}
