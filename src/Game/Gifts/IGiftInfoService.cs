namespace Solvira.Core.Gift;

/// <summary>Knows which gifts there are.</summary>
public interface IGiftInfoService
{
    /// <summary>In the order in which they are offered.</summary>
    IReadOnlyList<GiftItemData> GiftItems { get; }
}

/// <param name="GiftId">Also the key of its name.</param>
public sealed record GiftItemData(string GiftId);
