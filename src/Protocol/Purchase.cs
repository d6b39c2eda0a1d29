using Solvira.ApiTypes.Story;
using Solvira.ApiTypes.User;

namespace Solvira.ApiTypes.Purchase;

public class CoinCooltimeResponse
{
    public List<CoinCooltimeItem>? entries;
}

/// <summary>From when on something can be taken again that is paid for in a certain way.</summary>
public class CoinCooltimeItem
{
    public string? paid_by;
    public string? last_purchase;
    public string? next_available;
}

public class DialogueTicketCooltimeResponse
{
    public List<DialogueTicketCooltimeItem>? entries;
}

/// <inheritdoc cref="CoinCooltimeItem"/>
public class DialogueTicketCooltimeItem
{
    public string? paid_by;
    public string? last_purchase;
    public string? next_available;
}

public class CoinPurchaseRequest
{
    public string? method;
    public string? product_id;
    public int amount;
}

public class CoinPurchaseResponse
{
    public string? status;
}

public class DialogueTicketPurchaseRequest
{
    public string? method;
    public string? product_id;
    public int amount;
}

public class DialogueTicketPurchaseResponse
{
    public string? status;
}

public class LimitedOfferPurchaseRequest
{
    public string? method;
    public string? element_id;
    public string? element_name;
    public int price;
}

public class LimitedOfferPurchaseResponse
{
    /// <summary>"success", "not-enough-coins", "not-enough-diamonds" or another failure.</summary>
    public string? status;
}

/// <summary>A change of the player's diamonds: negative when they were spent, positive when they were earned.</summary>
public class PostDiamondSpendRequest
{
    public string? spend_type;
    public int amount;
    public Dictionary<string, object?>? metadata;
}

public class PostDiamondSpendResponse
{
    public int balance;
}

/// <summary>A payment and all that comes of it. The server does the whole of it, or nothing; it answers the balance.</summary>
public class PaymentRequest
{
    public List<PostDiamondSpendRequest>? diamonds;

    /// <summary>What the player gets, or pays when it is below 0.</summary>
    public int coin;
    public int exp;
    public int energy;
    public List<ClaimElementRewardsRequest>? elements;

    /// <summary>Quests that are done with it.</summary>
    public List<CompletedQuest>? quests;

    /// <summary>What the device counts itself, with what has changed.</summary>
    public SetMultipleResourcesRequest? totals;

    /// <summary>Documents that change with it, by their keys.</summary>
    public Dictionary<string, object?>? data;
}

/// <summary>Why diamonds changed. The names travel, the numbers stay.</summary>
public enum DiamondSpendType
{
    None = 0,
    Coin = 1,
    Energy = 2,
    DialogueTicket = 3,
    TodaySpecialCoin = 4,
    TodaySpecialEnergy = 5,
    LimitedOfferRefresh = 6,
    LimitedOfferPurchase = 7,
    SendGift = 8,
    SendGiftImage = 9,
    GiftImageVideoConversion = 10,
    BubbleUnlock = 11,
    InventorySlot = 12,
    GeneratorSkipOpening = 13,
    GeneratorSkipCharging = 14,
    RefreshNpcOrder = 15,
    AutoMergeCharge = 16,
    SkipQuest = 17,
    CollectProfileKeyword = 18,
    DialogueReport = 19,
    LoginReward = 21,
    QuestReward = 22,
    LevelUpReward = 23,
    SpecialReward = 24,
    SellItem = 25,
    WatchAd = 26,
    DailyMission = 27,
    ElementUnlock = 28,
    ElementSplit = 29,
}

public class RewardedAdSessionRequest
{
    /// <summary>"diamond", "dialogue-ticket", "energy", "daily-energy" or "auto-merge-charge".</summary>
    public string? reward;
    public int timezone_offset_minutes;
}

public class RewardedAdSessionResponse
{
    /// <summary>"ok" when a session was opened.</summary>
    public string? status;
    public string? session_id;
}

public class RewardedAdClaimRequest
{
    public string? session_id;

    /// <summary>"earned" or "clicked".</summary>
    public string? trigger;
    public int energy;
}

/// <summary>The balances after the reward.</summary>
public class RewardedAdClaimResponse
{
    /// <summary>"granted" when the reward was given.</summary>
    public string? status;
    public int diamond;
    public int dialogue_ticket;
    public int energy;
    public float auto_merge_remaining_seconds;
}

public class RewardedAdCooltimeResponse
{
    public float wait_time;
}

/// <summary>What showing an ad has earned.</summary>
public class RewardedAdPayoutRequest
{
    public float value;
    public string? currency;
    public string? reward;
}

public class RewardedAdSkipRequest
{
    public string? reward;
}

public class RewardedAdSkipResponse
{
    public bool success;
}

public class SpecialPackageListResponse
{
    public List<SpecialPackageItem>? packages;
}

/// <summary>A package on offer. Without a body, the store's listings say what it holds.</summary>
public class SpecialPackageItem
{
    public string? package_id;
    public string? issued;
    public string? expired;
    public string? product_id;
    public SpecialPackageBodyV2? package_body;
}

public class SpecialPackageBodyV2
{
    public int energy;
    public int coin;
    public int diamond;
    public int dialogue_ticket;
    public int value_multiplier;
}
