namespace Solvira.Core.UserData;

/// <summary>The character that the player chose, as the server keeps it.</summary>
public interface ICharacterStatusService
{
    string CharacterId { get; }
}
