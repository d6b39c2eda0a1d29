namespace Solvira.Store;

/// <summary>Which characters belong to the player. Nobody does before the server has answered once.</summary>
public interface IPurchaseCharacterService
{
    IReadOnlyCollection<string> FreeCharacterIds { get; }

    /// <summary>Those whom not everybody has.</summary>
    IReadOnlyCollection<string> PurchasableCharacterIds { get; }

    /// <summary>The free characters, then those whom the player owns. Only for reading.</summary>
    List<string> AvailableCharacterIds { get; }

    /// <summary>Those of <see cref="PurchasableCharacterIds"/> whom the player owns.</summary>
    List<string> PurchasedPaidCharacterIds { get; }

    bool IsAvailable(string characterId);

    /// <summary>Asks the server whom the player owns by now.</summary>
    Task GetPurchasedCharacterList();
}
