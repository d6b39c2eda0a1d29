namespace Solvira.Store;

/// <summary>Which of the characters that are sold one by one belong to the player.</summary>
public interface IPurchaseCharacterService
{
    /// <summary>Everybody who is sold.</summary>
    IReadOnlyCollection<string> PurchasableCharacterIds { get; }

    /// <summary>Those whom the player has.</summary>
    List<string> PurchasedPaidCharacterIds { get; }

    /// <summary>Whether the player has a character, sold or free.</summary>
    bool IsAvailable(string characterId);
}
