/*
 * Switches marker nodes on and off as messages about profile keywords come in. Both components
 * keep two sets of subscriptions. The first lasts from Created to Destroyed, so that a hidden node
 * still hears the message that may show it again. The second lasts only while the node is enabled
 * and listens for claims. Each message is matched against the component's id, which its owner has
 * to set.
 */
using Solvira.ApiTypes.Chat;

namespace Solvira.Core.CharacterProfile;

/// <summary>Shows its node while a keyword of one character's waits to be claimed.</summary>
public sealed class CharacterKeywordsCollectRewardNotifySymbol : Component
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly Subscriptions _heardWhileShown = new(DiContainer.Get<IMessageBus>()!);

    public string CharacterId { get; set; } = "";

    public void SetActive() => Node.Active = DiContainer.Get<ICharacterProfileService>()!.IsUnclaimedProfileKeywordRewardExistsInCache(CharacterId);

    protected override void Created()
    {
        _heard.Add<CharacterProfileKeywordsLoadedMessage>(message => Look(message.CharacterId));
        // Leaving the profile scene passes the component's own id, so Look always matches and
        // checks the cache again. Any other scene passes null, which matches nothing.
        _heard.Add<SceneUnloadedMessage>(message => Look(message.SceneType == SceneType.CharacterProfile ? CharacterId : null));
    }

    // A claim can only hide it.
    protected override void OnEnabled() => _heardWhileShown.Add<CharacterProfileKeywordRewardsClaimedMessage>(message => Look(message.CharacterId));

    protected override void OnDisabled() => _heardWhileShown.Clear();

    protected override void Destroyed() => _heard.Clear();

    private void Look(string? characterId)
    {
        if (characterId == CharacterId)
            SetActive();
    }
}

/// <summary>Shows its node while one keyword waits to be claimed.</summary>
public sealed class KeywordCollectRewardNotifySymbol : Component
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly Subscriptions _heardWhileShown = new(DiContainer.Get<IMessageBus>()!);

    public string KeywordId { get; set; } = "";

    /// <summary>
    /// Null or a keyword with another id leaves the node as it was. Otherwise it shows only when
    /// the keyword is unlocked and not yet claimed.
    /// </summary>
    public void SetActive(ProfileKeyword? keywordInfo)
    {
        if (keywordInfo?.keyword_id == KeywordId)
            Node.Active = keywordInfo is { unlocked: true, claimed: false };
    }

    /// <summary>
    /// Each category gives its matching keyword or null, and the first match is used. Without a
    /// match null is passed on, so nothing changes.
    /// </summary>
    public void SetActive(Dictionary<string, List<ProfileKeyword>>? categories) =>
        SetActive(categories?.Values.Select(keywords => keywords.Find(keyword => keyword.keyword_id == KeywordId)).FirstOrDefault(static keyword => keyword != null));

    protected override void Created() => _heard.Add<CharacterProfileKeywordsLoadedMessage>(message => SetActive(message.Categories));

    protected override void OnEnabled() => _heardWhileShown.Add<CharacterProfileKeywordRewardsClaimedMessage>(message =>
    {
        if (message.KeywordId == KeywordId)
            Node.Active = false;
    });

    protected override void OnDisabled() => _heardWhileShown.Clear();

    protected override void Destroyed() => _heard.Clear();
}
