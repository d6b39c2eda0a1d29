namespace Solvira.Core.UserData;

/// <summary>The character that the player chose, as the server keeps it.</summary>
public interface ICharacterStatusService
{
    string CharacterId { get; }

    string? ImageUrl { get; }

    /// <summary>Fetches whom the player chose last.</summary>
    Task GetDefaultCharacterStatus(bool forceRefresh);

    /// <summary>Fetches a character and makes it the chosen one.</summary>
    Task GetCharacterStatus(string characterId);

    Task RefreshCharacterStatus();

    Task<string> GetCharacterImageUrl(string characterId);

    Task SetCharacterImageUrl(string characterId, string imageUrl);

    Task ResetCharacterImageUrl(string characterId);
}
