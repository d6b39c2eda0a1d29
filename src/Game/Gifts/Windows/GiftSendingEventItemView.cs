/*
 * Shows an event's gift together with a strip for its reward and the player's progress towards it.
 * Build joins the ordinary gift entry, the strip and a lock screen; Init then stores the event and
 * gift id, on which the later updates depend. Refresh reads the reward state and the counts from
 * the event service again, so nothing here decides whether a reward is due. Presses are only
 * reported through the two events, and the listener does the sending or claiming.
 */
using Solvira.ApiTypes.Gift;
using Solvira.Core.GiftSendingEvent;
using Solvira.GiftSendingEventStructs;
using Solvira.UI;
using Solvira.UI.Popups;

namespace Solvira.Home.Windows.Gift;

/// <summary>The gift of a running event, and how near the player is to the place that it brings.</summary>
public sealed class GiftSendingEventItemView : GiftEntry
{
    private readonly Gauge _progress = new();
    private readonly Label _requiredCountMessageText = new();
    private readonly Label _progressCountText = new();
    private readonly StandingMark _rewardMark = new() { Radius = 20 };
    private readonly Button _rewardButton;
    private readonly Node _giftLockScreen;

    private GiftSendingEventItemView()
    {
        // The press is reported whatever the mark shows; the listener has to check whether the
        // reward can be claimed.
        _rewardButton = new(() => OnClickReward?.Invoke(this));
        _giftLockScreen = new("LockScreen") { new LayoutElement { Ignored = true }, new Button(OnClickScreenLock), new StandingMark { Standing = Standing.Locked } };
    }

    /// <summary>The player wants to give it.</summary>
    public event Action<GiftSendingEventItemView>? OnClickItem;

    /// <summary>The player wants what the gifts have earned.</summary>
    public event Action<GiftSendingEventItemView>? OnClickReward;

    public GiftSendingEventType EventType { get; private set; }

    public string GiftId { get; private set; } = "";

    public int CurrentCount { get; private set; }

    public int RequiredCount { get; private set; }

    private static IGiftSendingEventService Events => DiContainer.Get<IGiftSendingEventService>()!;

    public static Node Build()
    {
        var view = new GiftSendingEventItemView();
        var thing = new Picture { Fit = PictureFit.Inside, TakesTouches = false };
        // The picture comes through a callback, so the entry can be built and shown before it has
        // arrived.
        AddressablesUtil.LoadAsset<Sprite>("Home/Counter/gifts", sprite => thing.Sprite = sprite);
        Node reward = new("RewardButton", Place.Middle(96, 96))
        {
            new Panel { Color = Theme.Card, Radius = 20 },
            view._rewardButton,
            new Node("Thing", Place.Fill(Gap.XS, Gap.XS, Gap.XS, Gap.XS)) { thing },
            view._rewardMark,
        };
        Node count = Kit.Row(Gap.S, Kit.Text(view._requiredCountMessageText, Theme.Small).Wide(), Kit.Text(view._progressCountText, Theme.Label));
        Node strip = Kit.Row(Gap.M, reward, Kit.Column(10, count, Kit.Progress(view._progress)).Wide());
        strip.On(new Panel { Color = Theme.Well, Radius = Corners.Bottom(28) }, new Padding(Gap.S, Gap.S, Gap.M, Gap.S));
        // It hangs below the card.
        Node entry = Kit.Column(0, view.BuildEntry(), strip.At(Place.Fill(left: Gap.M, right: Gap.M)));
        entry.Add(view);
        entry.Add(view._giftLockScreen);
        return entry;
    }

    public void Init(GiftSendingEventType eventType, GiftSendingEventSelector.GiftRequirement giftData, GiftItemDetail itemDetail)
    {
        (EventType, GiftId) = (eventType, giftData.GiftId!);
        SetGift(GiftId, itemDetail);
        DateTime end = GiftSendingEventDateSelector.GetEventPeriod(eventType).EndDate;
        // A default date means that the event has no end, and is passed on as null instead of as a
        // date in the year 1.
        SetEnd(end == default ? null : end);
        // Set only here: Refresh doesn't raise or lift the lock screen when the event starts or
        // ends later.
        _giftLockScreen.Active = !GiftSendingEventDateSelector.IsEventActive(eventType);
        // Comes last, because it looks up progress and reward by the GiftId and EventType stored
        // above.
        Refresh();
    }

    /// <summary>Shows what has changed, if anybody still looks.</summary>
    public void Refresh()
    {
        // Callers run this after waiting for a claim or from a popup's callback, when the entry
        // may already be destroyed.
        if (!IsAlive)
            return;
        SetRewardUISelf();
        UpdateRequiredCount();
    }

    public void SetRewardUISelf()
    {
        bool isOver = !GiftSendingEventDateSelector.IsEventActive(EventType) || Events.IsRewardClaimed(EventType);
        // Claimable is tested first, so a reward that can still be fetched after the event's end
        // shows as claimable and not as used up. Normal remains for a running event whose reward
        // is neither claimable nor claimed.
        _rewardMark.Standing = Events.IsRewardClaimable(EventType) ? Standing.Claimable : isOver ? Standing.UsedUp : Standing.Normal;
    }

    public void UpdateRequiredCount()
    {
        // Counts are asked by gift id, whereas the claimed state below is asked by event type;
        // both must belong to the same event.
        Events.GetGiftProgress(GiftId, out int current, out int required);
        (CurrentCount, RequiredCount) = (current, required);
        _requiredCountMessageText.Text = Events.IsRewardClaimed(EventType)
            ? Text(HomeUIKeys.GiftEventRewardClaimed)
            : LanguageSettingHelper.SwitchTextKey(Text(HomeUIKeys.GiftEventRequiredCountMessage), new Dictionary<string, string> { ["count"] = $"{required}" });
        _progressCountText.Text = $"{current}/{required}";
        // With 3 of 5 this gives 0.6; without the cast, integer division would give 0. When
        // nothing is required the gauge stays at 0 and no division takes place.
        _progress.Value = required > 0 ? (float)current / required : 0;
    }

    // Nothing is repeated after a purchase: the player may have bought it for something else.
    protected override void OnClickItemButton() => AskToSend(() => OnClickItem?.Invoke(this), null).Forget();

    private static void OnClickScreenLock() => WindowSystem.OpenOnce(new MessagePopupArgs
    {
        Message = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.SystemMessage, SystemMessageKeys.EventNotInPeriod),
    });
}
