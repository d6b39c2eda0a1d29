/*
 * Fills the home screen's gift list, and sends gifts or claims event rewards from it. The
 * presenter loads the gift data, lets the window build its entries, marks the gifts that need a
 * conversation, and only then subscribes to the window's click events. The window puts event
 * entries before ordinary ones and passes their clicks upwards. Nearly every step waits for
 * something, during which the player may close the window, so the code checks IsValid or IsAlive
 * before it touches the view again.
 */
using Solvira.Core.Gift;
using Solvira.Core.GiftSendingEvent;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.Tutorial;
using Solvira.Core.UserData;
using Solvira.GiftSendingEventStructs;
using Solvira.Home.Windows.Gift;
using Solvira.Home.Windows.GiftEventRewardSelectPopup;
using Solvira.Home.Windows.HelpPopup;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Popups;

namespace Solvira.Home.Windows.GiftV2;

/// <summary>Lists what can be given to whoever stands at home, and gives it.</summary>
public class GiftListV2Presenter : WindowPresenter<GiftListV2Window, WindowModel>
{
    private const string GIFT_SEND_BUTTON_TAG = "GiftSendButton";
    /// <summary>
    /// Must be the id of an ordinary gift in the list; when SetItemTag doesn't find it, the
    /// tutorial isn't started.
    /// </summary>
    private const string TUTORIAL_GIFT_ID = "foods_v2";
    private const float TUTORIAL_DELAY_SECONDS = .5f;

    private static IGiftInfoService GiftInfoService => DiContainer.Get<IGiftInfoService>()!;

    private static IGiftSendService GiftSendService => DiContainer.Get<IGiftSendService>()!;

    private static IGiftSendingEventService GiftSendingEventService => DiContainer.Get<IGiftSendingEventService>()!;

    /// <summary>
    /// Read anew at each use, so a method that waits or asks keeps the id in a local variable to
    /// stay with the same character.
    /// </summary>
    private static string CharacterId => DiContainer.Get<ICharacterStatusService>()!.CharacterId;

    /// <summary>
    /// Initialization returns while Fill is still loading, so the window can exist without entries
    /// or listeners.
    /// </summary>
    protected override void OnInitialize(IWindowArgs? args) => Fill().Forget();

    private static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key);

    private static string NameOf(string characterId) => characterId == "" ? "" : LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.CharacterName, characterId);

    private async Task Fill()
    {
        View.SetTitle(LanguageSettingHelper.SwitchTextKey(Text(HomeUIKeys.GiftListTitle), new Dictionary<string, string> { ["character"] = NameOf(CharacterId) }));
        bool isLoaded = false;
        // The outcome arrives through the callback, and isLoaded stays false unless it reports
        // success. Validity is checked before the outcome, because a window that closed during the
        // wait needs no second closing.
        await LoadingManager.ShowSubLoading(GiftInfoService.EnsureGiftList, loaded => isLoaded = loaded);
        if (!IsValid)
            return;
        if (!isLoaded)
        {
            WindowSystem.CloseWindow(this);
            return;
        }

        // Event entries count too, so one running event without any ordinary gift gives 1 and the
        // list stays open. Only a wholly empty list leads to the error message.
        if (View.SetupGiftItems() == 0)
        {
            await WindowSystem.Open(new MessagePopupArgs
            {
                Message = Text(HomeUIKeys.ServerNetworkError),
                OnClose = () =>
                {
                    // The window may have been closed while the message was open.
                    if (IsValid)
                        WindowSystem.CloseWindow(this);
                },
            });
            return;
        }

        // Marking is awaited before the subscriptions below. Until then a confirmed press finds no
        // listener, so no gift leaves this list before the check for a conversation is done.
        await MarkDialogueGiftsIfNoChatHistory();
        if (!IsValid)
            return;
        View.OnClickItem += item => SendGift(item.ItemData!.GiftId).Forget();
        View.OnClickEventItem += item => SendEventGift(item).Forget();
        View.OnClickEventItemReward += item => ClaimReward(item).Forget();
        await StartGiftTutorial();
    }

    /// <summary>A letter is made from what somebody said.</summary>
    private async Task MarkDialogueGiftsIfNoChatHistory()
    {
        string characterId = CharacterId;
        if (characterId == "")
            return;
        ICharacterChatCountService chats = DiContainer.Get<ICharacterChatCountService>()!;
        // A positive cached count is enough, since one conversation suffices. With 0 or less the
        // service is asked: cached 0 and fetched 3 marks nothing, while cached 0 and fetched 0
        // marks the gifts.
        int count = chats.GetCachedCharacterChatCount(characterId, "");
        if (count <= 0)
            count = await chats.GetCharacterChatCount(characterId, "");
        if (count < 1 && IsValid)
            View.SetDialogueGiftsNoChatHistory(characterId);
    }

    private async Task SendGift(string giftId)
    {
        // Taken once, so that the character named in the question is also the one who receives the
        // gift, even if another stands at home when the player confirms.
        string characterId = CharacterId;
        Analytics.LogEvent("gift_request_submit");
        Analytics.LogEvent("gift_request_gift_" + giftId);
        Analytics.LogEvent("gift_request_character_" + characterId);
        // A gift that needs no chat is sent at once with a null chat id. The others ask first, and
        // this method then returns without waiting for the answer.
        if (!GiftSendService.RequiresChatSelection(giftId))
        {
            await SendGift(giftId, characterId, null);
            return;
        }

        const string latestLine = "-1";
        WindowSystem.OpenOnce(new ConfirmPopupArgs
        {
            DirectMessage = string.Format(Text(HomeUIKeys.RequiresChatSelectionConfirm), NameOf(characterId)),
            OnConfirm = () => SendGift(giftId, characterId, latestLine).Forget(),
        });
    }

    private async Task SendGift(string giftId, string characterId, string? chatId)
    {
        // The window closes before the request starts. What follows uses only the arguments and
        // the service, and callers must expect their entry to be gone afterwards.
        WindowSystem.CloseWindow(this);
        await GiftSendService.SendGift(giftId, characterId, chatId);
    }

    private async Task SendEventGift(GiftSendingEventItemView item)
    {
        await SendGift(item.GiftId);
        // SendGift has closed the window by now in the direct case, so the entry is updated only
        // if it still exists.
        if (item.IsAlive)
            item.UpdateRequiredCount();
    }

    private async Task ClaimReward(GiftSendingEventItemView item)
    {
        GiftSendingEventType eventType = item.EventType;
        // Asked again at the press, because the button itself doesn't depend on the mark that the
        // entry shows.
        if (!GiftSendingEventService.IsRewardClaimable(eventType))
        {
            Log.Warning($"Reward for event {eventType} is not claimable.");
            return;
        }

        // Where the player has a choice, the popup takes over and the direct claim below is
        // skipped; the entry is refreshed once the popup reports a claim.
        if (GiftSendingEventSelector.HasSelectableRewards(eventType))
        {
            WindowSystem.OpenOnce(new GiftEventRewardSelectPopupArgs { EventType = eventType, OnRewardClaimed = _ => item.Refresh() });
            return;
        }

        bool isClaimed = false;
        await GiftSendingEventService.ClaimReward(eventType, claimed => isClaimed = claimed);
        // Refreshed after success and failure alike, so the entry shows the service's present
        // state. Refresh itself ignores an entry that was destroyed during the claim.
        item.Refresh();
        if (isClaimed)
            AudioManager.Instance?.PlaySfxSound(SfxSoundType.ChapterClear);
        WindowSystem.OpenOnce(new MessagePopupArgs { Message = Text(isClaimed ? HomeUIKeys.GiftEventRewardClaimedBackground : HomeUIKeys.GiftEventRewardNotClaimed) });
    }

    /// <summary>Shows new players, when the story asks for their first gift, how it is given.</summary>
    private async Task StartGiftTutorial()
    {
        IStoryQuestManager quests = DiContainer.Get<IStoryQuestManager>()!;
        // All three must hold: a main group is available, it is Main0113, and it still has an
        // available quest to send a gift. Otherwise the list opens without a tutorial.
        if (quests.GetAvailableQuestMainGroup() is not { } group
            || group.QuestMainGroupId != StoryQuestMainGroupStruct.EnumToStringId[StoryQuestMainGroupStruct.ItemKey.Main0113]
            || quests.GetAvailableQuestInMainGroup(group, StoryQuestTypeStruct.ItemKey.SendGift) == null)
            return;
        // Each wait also ends when the window becomes invalid; otherwise closing it early would
        // leave this task waiting for a state that never comes.
        await Wait.Until(() => !IsValid || State == WindowState.Opened);
        await Wait.Seconds(TUTORIAL_DELAY_SECONDS);
        // Whoever was faster must be able to answer.
        await Wait.Until(() => !IsValid || !WindowSystem.IsWindowOpened<ConfirmPopupPresenter>());
        // The tag is set before the tutorial starts, as the tutorial finds the button by it. An
        // invalid window is not searched at all.
        if (IsValid && View.SetItemTag(TUTORIAL_GIFT_ID, GIFT_SEND_BUTTON_TAG))
            DiContainer.Get<ITutorialManager>()!.StartQuestTutorial(group).Forget();
    }
}

/// <summary>An index card with all that can be given. What belongs to an event stands first.</summary>
public class GiftListV2Window : WindowBase, ITemplate
{
    private readonly Label _title = new();
    private readonly ScrollView _giftItemRect = new();
    /// <summary>
    /// Holds ordinary gifts only. Event entries stand in the same scroll view but are not reached
    /// by SetItemTag or SetDialogueGiftsNoChatHistory.
    /// </summary>
    private readonly List<GiftItemV2View> _giftItems = [];

    public event Action<GiftItemV2View>? OnClickItem;

    public event Action<GiftSendingEventItemView>? OnClickEventItem;

    public event Action<GiftSendingEventItemView>? OnClickEventItemReward;

    public static Node Build() => Build(new GiftListV2Window());

    /// <summary>
    /// Shared with derived windows, which pass their own instance. The close button is assigned
    /// first because the sheet takes it as an argument.
    /// </summary>
    private protected static Node Build(GiftListV2Window window)
    {
        window.CloseButton = new Button();
        return Kit.Popup(window, Kit.Sheet(window._title, window.CloseButton, Kit.List(window._giftItemRect, Gap.S, Kit.Loading(5))).Explains("gift-list"));
    }

    public void SetTitle(string title) => _title.Text = title;

    /// <summary>Makes the whole list, and says how many entries it has.</summary>
    public int SetupGiftItems()
    {
        // Nodes and list are emptied together, so that _giftItems keeps no views whose nodes were
        // destroyed.
        _giftItemRect.Content.DestroyChildren();
        _giftItems.Clear();
        SetupGiftEventItems();
        IGiftInfoService gifts = DiContainer.Get<IGiftInfoService>()!;
        foreach (GiftItemData gift in gifts.GiftItems)
        {
            if (!Offers(gift))
                continue;
            // A gift without details is logged and left out; the rest of the list is still built.
            if (gifts.GetGiftDetail(gift.GiftId) is not { } detail)
            {
                Log.Warning("[GiftV2] 서버 선물 정보가 없어 건너뜁니다. giftId: " + gift.GiftId);
                continue;
            }

            GiftItemV2View item = _giftItemRect.Content.With(BuildItem()).Get<GiftItemV2View>()!;
            item.Init(gift, detail);
            // The lambda reads the window's event when the press happens, not now. That is why the
            // presenter can subscribe after the entries were made.
            item.OnClickItem += chosen => OnClickItem?.Invoke(chosen);
            _giftItems.Add(item);
        }

        return _giftItemRect.Content.Children.Count;
    }

    public void SetDialogueGiftsNoChatHistory(string characterId)
    {
        IGiftSendService sender = DiContainer.Get<IGiftSendService>()!;
        foreach (GiftItemV2View item in _giftItems.Where(item => sender.RequiresChatSelection(item.ItemData!.GiftId)))
            item.SetNoChatHistory(characterId);
    }

    /// <summary>Marks the button of a gift, so that a tutorial finds it. False when the gift is not offered.</summary>
    public bool SetItemTag(string giftId, string tag)
    {
        if (_giftItems.Find(item => item.ItemData!.GiftId == giftId) is not { } item)
        {
            Log.Warning("[GiftV2] 태그를 붙일 선물을 찾지 못했습니다. giftId: " + giftId);
            return false;
        }

        item.SetItemButtonTag(tag);
        return true;
    }

    /// <summary>Without an address, there is no page on the web to open.</summary>
    protected virtual bool Offers(GiftItemData gift) => gift.IsInPeriod && !(GiftStruct.IsWebGift(gift.GiftId) && GiftStruct.ChatWebServiceUrl == "");

    /// <summary>
    /// An override must return a node that carries a GiftItemV2View, since SetupGiftItems fetches
    /// one from it and calls Init.
    /// </summary>
    protected virtual Node BuildItem() => GiftItemV2View.Build();

    /// <summary>The newest event comes first.</summary>
    private void SetupGiftEventItems()
    {
        IGiftSendingEventService events = DiContainer.Get<IGiftSendingEventService>()!;
        // Order follows the numeric enum value: of two active events with the values 2 and 5, the
        // one with 5 stands above. A new event needs a higher value to come first.
        foreach (GiftSendingEventType type in Enum.GetValues<GiftSendingEventType>().OrderDescending())
        {
            if (!GiftSendingEventDateSelector.IsEventActive(type) || !events.IsRequiredProgressSatisfied(type))
                continue;
            GiftSendingEventSelector.GiftRequirement requirement = GiftSendingEventSelector.GetGiftRequirement(type);
            if (DiContainer.Get<IGiftInfoService>()!.GetGiftDetail(requirement.GiftId!) is not { } detail)
            {
                Log.Warning("Gift details not found for event gift. GiftId: " + requirement.GiftId);
                continue;
            }

            GiftSendingEventItemView item = _giftItemRect.Content.With(GiftSendingEventItemView.Build()).Get<GiftSendingEventItemView>()!;
            item.Init(type, requirement, detail);
            item.OnClickItem += chosen => OnClickEventItem?.Invoke(chosen);
            item.OnClickReward += chosen => OnClickEventItemReward?.Invoke(chosen);
        }
    }
}
