/*
 * Holds the string keys that tie a window's registration to its template. A key handed to
 * WindowStorage.Register is stored in PrefabUtils beside the function that builds the nodes, and
 * again in the presenter's WindowCreateInfo. When the window is created, WindowFactory takes the
 * key from that info and PrefabUtils finds the function by it. For a window registered as
 * addressable, the same text is first looked up in the content catalogue, so changing it here
 * alone can cut the window off from its download.
 */
namespace Solvira.UI.Windows;

/// <summary>The keys of all windows' templates.</summary>
public static class WindowName
{
    /// <summary>
    /// Keys are compared as exact text, including case, and must stay distinct. PrefabUtils.Define
    /// overwrites an entry, so if two window types shared a key, the later registration's template
    /// would serve both, and CreateWindow would log an error and return null for the earlier one.
    /// </summary>
    public const string ConfirmPopup = "Windows/ConfirmPopup";
    public const string GiftConfirmPopup = "Windows/GiftConfirmPopup";
    public const string MessagePopup = "Windows/MessagePopup";
    public const string NotEnoughResourcePopup = "Windows/NotEnoughResourcePopup";
    public const string ShareSheet = "Windows/ShareSheet";
    public const string InputPopup = "Windows/InputPopup";
    public const string ReviewPopup = "Windows/ReviewPopup";
    public const string NewVersionAlertPopup = "Windows/NewVersionAlertPopup";
    public const string ResourceDownload = "Windows/ResourceDownloadWindow";
    public const string Story = "Stories/StoryWindow";
    public const string StoryReplayAskPopup = "Windows/StoryReplayAskPopup";
    public const string StoryReplayPopup = "Home/StoryReplayPopup";
    public const string StoryModePopup = "Home/StoryModePopup";
    /// <summary>
    /// The value ends in Prefab although the constant's name does not, so a key can't be derived
    /// from its name.
    /// </summary>
    public const string StoryQuestPopup = "Home/StoryQuestPopupPrefab";
    public const string Xmas2025EventPopup = "Home/Xmas2025EventPopup";
    public const string C2601EventPopup = "Home/C2601EventPopup";
    public const string V2602EventPopup = "Home/V2602EventPopup";
    public const string T2603EventPopup = "Home/T2603EventPopup";
    public const string F2604EventPopup = "Home/F2604EventPopup";
    public const string O2605EventPopup = "Home/O2605EventPopup";
    public const string R2606EventPopup = "Home/R2606EventPopup";
    public const string U2607EventPopup = "Home/U2607EventPopup";
    public const string R2608EventPopup = "Home/R2608EventPopup";
    public const string H2610EventPopup = "Home/H2610EventPopup";
    public const string SideStoryQuestPopup = "Home/SideStoryQuestPopupPrefab";
    public const string HelpPopupWindow = "Home/HelpPopupWindow";
    public const string HelpPanelWindow = "Home/HelpPanelWindow";
    public const string UserInfo = "Home/UserInfoWindow";
    /// <summary>
    /// Differs from GiftList only in the ending V2, which is enough for both to be registered side
    /// by side.
    /// </summary>
    public const string GiftListV2 = "Home/GiftListWindowV2";
    public const string EnergyStore = "Home/EnergyStoreWindow";
    public const string LoginRewards = "Home/LoginRewardsWindow";
    public const string SettingsPopupWindow = "Home/SettingsPopupWindow";
    public const string SpecialRewards = "Home/SpecialRewardsWindow";
    public const string DailyMissionPopup = "Home/DailyMissionPopup";
    public const string InviteFriends = "Home/InviteFriendsWindow";
    public const string CharacterTouchBark = "Home/CharacterTouchBarkWindow";
    public const string AffectionLevelUpPopup = "Home/AffectionLevelUpPopup";
    public const string CharacterDialogueSettingsPopup = "Home/CharacterDialogueSettingsPopup";
    public const string NoticePopup = "Home/NoticePopup";
    public const string DialogueMessageSelectPopup = "Home/DialogueMessageSelectPopup";
    public const string DialogueReportList = "Home/DialogueReportListWindow";
    public const string DialogueReportDetail = "Home/DialogueReportDetailWindow";
    public const string SNSEventPopup = "Home/SNSEventPopup";
    public const string TwitterEventPopup = "Home/TwitterEventPopup";
    public const string Vive8zoPackageAlertPopup = "Home/Vive8zoPackageAlertPopup";
    public const string AdSkipConfirmPopup = "Home/AdSkipConfirmPopup";
    public const string StoryNotPurchasedAlertPopup = "Home/StoryNotPurchasedAlertPopup";
    public const string SpecialPackagePopup = "Home/SpecialPackagePopup";
    public const string ExhibitionPopup = "Home/ExhibitionPopup";
    public const string SkinReturnPopup = "Home/SkinReturnPopup";
    public const string GiftEventRewardSelectPopup = "Home/GiftEventRewardSelectPopup";
    public const string UserGenderChangePanel = "Home/UserGenderChangePanel";
    /// <summary>
    /// The part before the slash decides neither scene nor layer: PrefabUtils uses the key whole,
    /// and the layer is given at registration.
    /// </summary>
    public const string Tutorial = "MergeGame/TutorialWindow";

    // Windows of single scenes.
    public const string Inventory = "MergeGame/InventoryWindow";
    /// <summary>
    /// When a scene's token is passed to Register, its cancellation drops only the presenter's
    /// entry. The template stays in PrefabUtils under its key until the next registration replaces
    /// it.
    /// </summary>
    public const string ElementInfo = "MergeGame/ElementInfoWindow";
    public const string StoryMergeQuest = "MergeGame/StoryMergeQuestWindow";
    public const string AutoMergePopup = "MergeGame/AutoMergePopupWindow";
    public const string AutoMergeChargePopup = "MergeGame/AutoMergeChargePopupWindow";
    public const string GeneratorChargePopup = "MergeGame/GeneratorChargePopupWindow";
    public const string GiftList = "Home/GiftListWindow";
    public const string DateVideoPlayer = "Memories/DateVideoPlayerWindow";
    public const string DateImageViewer = "Memories/DateImageViewerWindow";
    /// <summary>
    /// Shares its last part with ElementInfo; only the prefix Store keeps the two templates apart.
    /// </summary>
    public const string StoreElementInfo = "Store/ElementInfoWindow";
    public const string NoButtonMessagePopup = "CharacterProfile/NoButtonMessagePopup";
    public const string IllustSelectPopup = "CharacterProfile/IllustSelectPopup";
    public const string GiftImageViewer = "CharacterProfile/GiftImageViewer";
    public const string GiftVideoPlayer = "CharacterProfile/GiftVideoPlayer";
}
