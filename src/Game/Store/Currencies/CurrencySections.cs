namespace Solvira.Store;

/// <summary>What the store has of one currency, in the order of its listings.</summary>
public abstract class CurrencySection<TItem> : BaseStoreSection where TItem : CurrencyStoreItem
{
    protected abstract IReadOnlyList<StoreListing> Listings { get; }

    protected sealed override void CreateStoreItems()
    {
        int count = Math.Min(Listings.Count, MostItems);
        for (int i = 0; i < count; i++)
            GetOrCreateItem<TItem>(i).SetItemData(Listings[i]);
        RemoveItemsFrom(count);
    }
}

/// <summary>Coins: some for nothing, more for a ticket or for diamonds.</summary>
public sealed class CoinSection : CurrencySection<CoinStoreItem>
{
    protected override IReadOnlyList<StoreListing> Listings => ConfigService.CoinItems;
}

/// <summary>Tickets, each good for a line of talk.</summary>
public sealed class DialogueTicketSection : CurrencySection<DialogueTicketStoreItem>
{
    protected override IReadOnlyList<StoreListing> Listings => ConfigService.DialogueTicketItems;
}

/// <summary>Diamonds, which nobody sells.</summary>
public sealed class DiamondSection : CurrencySection<DiamondStoreItem>
{
    protected override IReadOnlyList<StoreListing> Listings => ConfigService.DiamondItems;
}
