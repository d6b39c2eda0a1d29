using Solvira.GiftSendingEventStructs;

namespace Solvira.Core.GiftSendingEvent;

/// <summary>Counts the gifts that the player sends during an event, and knows what they have earned.</summary>
public interface IGiftSendingEventService
{
    bool IsRewardClaimed(GiftSendingEventType eventType, string backgroundId);

    /// <summary>Whether the player may take a reward now.</summary>
    bool IsRewardClaimable(GiftSendingEventType eventType);

    /// <param name="loadIfDataNotContains">Leaves alone what is known already.</param>
    Task LoadEventDatas(bool loadIfDataNotContains = false);
}
