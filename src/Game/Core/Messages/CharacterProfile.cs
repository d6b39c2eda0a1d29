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
