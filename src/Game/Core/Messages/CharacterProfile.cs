using Solvira.ApiTypes.Chat;
using Solvira.ApiTypes.Gift;

namespace Solvira.Core.Messages.CharacterProfile;

/// <summary>A character's profile picture was set or reset.</summary>
public sealed class CharacterProfileImageChangedMessage : IMessage
{
    public string CharacterId = "";
    public string ImageUrl = "";
}

/// <summary>A keyword's reward was claimed.</summary>
public sealed class CharacterProfileKeywordRewardsClaimedMessage : IMessage
{
    public string CharacterId = "";
    public string KeywordId = "";
}

/// <summary>What a character knows about the player was loaded, by category.</summary>
public sealed class CharacterProfileKeywordsLoadedMessage : IMessage
{
    public string CharacterId = "";
    public Dictionary<string, List<ProfileKeyword>> Categories = [];
}

/// <summary>A gift was deleted from a character's history.</summary>
public sealed class GiftDeletedMessage : IMessage
{
    public GiftHistoryEntry? Entry;
}
