namespace Solvira.Core.Messages.Store;

/// <summary>The free coins' waiting time is known.</summary>
public sealed class CoinCooltimeLoaded : IMessage;

/// <summary>The free diamonds' waiting time is known.</summary>
public sealed class DiamondCooltimeLoaded : IMessage;

/// <summary>The free dialogue tickets' waiting time is known.</summary>
public sealed class DialogueTicketCooltimeLoaded : IMessage;

/// <summary>The player got energy beyond what comes back by itself.</summary>
public sealed class ExtraEnergyRechargingMessage : IMessage;

/// <summary>Limited offers were made or loaded.</summary>
public sealed class LimitedOfferRefreshed : IMessage
{
    public TimeSpan RemainingTime;
}

/// <summary>The list of owned skins was loaded.</summary>
public sealed class PurchasedSkinListUpdated : IMessage;

/// <summary>The store is ready.</summary>
public sealed class StoreDataLoaded : IMessage;

/// <summary>The skin store is ready.</summary>
public sealed class SkinStoreDataLoaded : IMessage;

/// <summary>An item of the store was obtained.</summary>
public sealed class StoreItemPurchasedMessage : IMessage;
