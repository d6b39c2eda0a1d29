using Solvira.ApiTypes.User;

namespace Solvira.Core.GiftSendingEvent.Data;

/// <summary>The player's part in a gift event, as the server keeps it.</summary>
public sealed class GiftSendingEventData
{
    /// <summary>The key of the record itself. An empty one was never written.</summary>
    public string EventId = "";

    public List<GiftSendCount> GiftSendCounts = [];

    /// <summary>Whether nothing is left to claim.</summary>
    public bool IsRewardClaimed;

    /// <summary>The backgrounds that the player chose, where there is a choice.</summary>
    public List<string> ClaimedRewardIds = [];
}

public sealed class GiftSendCount
{
    public string GiftId = "";
    public int Count;
}

public sealed class GiftSendingEventMultipleData : UserGameMultipleDataResponse<GiftSendingEventData>;
