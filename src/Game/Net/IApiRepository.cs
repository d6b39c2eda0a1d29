using Solvira.ApiTypes.Chat;
using Solvira.ApiTypes.Game;
using Solvira.ApiTypes.Gift;
using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.Status;
using Solvira.ApiTypes.Story;
using Solvira.ApiTypes.User;
using Solvira.Core.Dialogue;

namespace Solvira.Net;

/// <summary>
/// Everything that the game server can be asked, one call each. Whatever fails is the caller's; a record is null when
/// the server answered with nothing.
/// </summary>
public interface IApiRepository
{
    string GetUserId();

    // The player.
    Task<UserSignInResponse?> SignIn(UserSignInRequest body);

    Task<SignInProvidersResponse?> GetSignInProviders();

    /// <summary>Says whose game belongs to somebody at a provider, and gives this device a key to it.</summary>
    Task<ProviderAccountResponse?> SignInAtProvider(ProviderCodeRequest body);

    Task LinkProvider(ProviderCodeRequest body);

    Task SetPushToken(SetPushTokenRequest body);

    Task SetUserLanguage(UserChangeLanguageRequest body);

    Task<UserResourcesResponse?> GetUserResources();

    Task<LastDailyEnergyResponse?> GetLastDailyEnergy();

    Task<ClaimLevelUpResponse?> ClaimUserLevelUp();

    Task<ClaimDailyEnergyResponse?> ClaimDailyEnergy(ClaimDailyEnergyRequest body);

    Task ClaimLoginRewards(DateTime date);

    Task ClaimSpecialRewards(int rewardId);

    /// <param name="day">The player's own day.</param>
    Task ClaimDailyMission(DateTime day, string reward);

    Task<PromotionCodeResponse?> RegisterPromotionCode(PromotionCodeRequest body);

    Task ClaimElementRewards(ClaimElementRewardsRequest body);

    Task SetUserEnergy(SetUserEnergyRequest body);

    Task SetUserCoin(SetUserCoinRequest body);

    Task SetUserLevel(SetUserLevelRequest body);

    Task SetUserExperience(SetUserExperienceRequest body);

    Task SetMultipleResources(SetMultipleResourcesRequest body);

    Task SetUserMaxUnlockRegionLevel(SetUserMaxUnlockRegionLevelRequest body);

    Task<UserProfileResponse?> GetUserProfile();

    Task SetProfileName(SetProfileNameRequest body);

    Task SetProfileGender(SetProfileGenderRequest body);

    Task<NewInviteCodeResponse?> GetNewInviteCode();

    Task<InvitedUserListResponse?> GetInvitedUserList();

    Task<ClaimInviteRewardResponse?> ClaimInviteReward(string code);

    Task DeleteUserAccount();

    // The store.
    Task<CoinCooltimeResponse?> GetCoinCooltime();

    Task<CoinPurchaseResponse?> PurchaseCoin(CoinPurchaseRequest body);

    Task<LimitedOfferPurchaseResponse?> PurchaseLimitedOffer(LimitedOfferPurchaseRequest body);

    Task<DialogueTicketCooltimeResponse?> GetDialogueTicketCooltime();

    Task<DialogueTicketPurchaseResponse?> PurchaseDialogueTicket(DialogueTicketPurchaseRequest body);

    Task<PostDiamondSpendResponse?> PostDiamondSpend(PostDiamondSpendRequest body);

    Task<PostDiamondSpendResponse?> Pay(PaymentRequest body);

    Task PostRewardedAdPayout(RewardedAdPayoutRequest body);

    Task<RewardedAdSkipResponse?> PostRewardedAdSkip(RewardedAdSkipRequest body);

    Task<RewardedAdCooltimeResponse?> GetRewardedAdCooltime();

    Task<RewardedAdSessionResponse?> CreateRewardedAdSession(RewardedAdSessionRequest body);

    Task<RewardedAdClaimResponse?> ClaimRewardedAd(RewardedAdClaimRequest body);

    Task<SpecialPackageListResponse?> GetSpecialPackageList();

    // The chat.
    /// <param name="before">The oldest line that is known. What was said or deleted meanwhile doesn't shift the page then.</param>
    Task<ChatHistoryResponse?> GetChatHistory(string characterId, int page, string? before = null);

    /// <summary>The player's lines to a character, or to all of them with "all".</summary>
    Task<ChatCountResponse?> GetChatCount(string characterId);

    /// <summary>The same since a quest main group was completed.</summary>
    Task<ChatCountResponse?> GetChatCount(string characterId, string storyId, int round = 0);

    Task<ChatCountAllResponse?> GetChatCountAll();

    Task<DailyChatCountResponse?> GetDailyChatCount(DateTime since);

    Task DeleteChatMessage(string chatId);

    Task<ProfileKeywordsResponse?> GetProfileKeywords(string characterId);

    Task ClaimProfileKeywordRewards(ClaimProfileKeywordRewardRequest body);

    Task<FindChatIdByContentResponse?> FindChatIdByContent(FindChatIdByContentRequest body);

    Task<ConversationReportResponse?> PostDialogueReport(ConversationReportRequest body);

    /// <param name="before">The oldest report that is known.</param>
    Task<ReportListResponse?> GetDialogueReportList(string characterId, int page, string? before = null);

    Task<ConversationReport?> GetDialogueReportDetail(string reportId);

    // The story.
    Task<UserStoryProgressResponse?> GetStoryProgress();

    Task SaveStoryProgress(string storyId, int round = 0);

    Task SaveQuestProgress(string questId, int round = 0);

    // The characters.
    Task<CommonStatusResponse?> GetCommonStatus();

    Task<CharacterStatusResponse?> GetDefaultCharacterStatus();

    Task<CharacterStatusResponse?> GetCharacterStatus(string characterId);

    Task SetCharacterImage(SetCharacterImageRequest body);

    Task SetCharacterSkin(SetCharacterSkinRequest body);

    Task SetCharacterBackground(SetCharacterBackgroundRequest body);

    Task<GetCharacterImageResponse?> GetCharacterImage(string characterId);

    Task<GetCharacterSkinResponse?> GetCharacterSkin(string characterId);

    Task<PurchasedCharactersResponse?> GetPurchasedCharacterList();

    Task<PurchasedCharacterSkinsResponse?> GetPurchasedCharacterSkinList();

    // The gifts.
    Task<GiftListResponse?> GetGiftList();

    Task<PendingJobResponse?> GetGiftPendingJob();

    Task<DailyGiftCountResponse?> GetDailyGiftCount(DateTime since);

    /// <summary>The gifts sent since a quest main group was completed.</summary>
    Task<GiftCountSinceStoryResponse?> GetGiftCount(string storyId, int round = 0);

    Task<SendGiftResponse?> SendGift(SendGiftRequest body);

    Task<SendGiftResponse?> SendGiftBatch(SendGiftRequest body);

    Task<BatchPendingResponse?> GetGiftBatchPending();

    Task<SendGiftVideoResponse?> SendGiftVideo(SendGiftVideoRequest body);

    Task<SendGiftVideoLetterResponse?> SendGiftVideoLetter(SendGiftVideoLetterRequest body);

    Task<GiftHistoryResponse?> GetGiftHistory(int page);

    Task<GiftHistoryResponse?> GetGiftHistory(string characterId, int page);

    Task DeleteGiftItem(string id);

    Task AddFavoriteGiftMemory(string id);

    Task DeleteFavoriteGiftMemory(string id);

    Task<MyGiftCountResponse?> GetMyGiftCount(string giftId);

    Task<List<MyGiftCountResponse>?> GetMyGiftCounts(string[] giftIds);

    // Documents that the game keeps at the server, and the merge board's time.

    /// <summary>A document as it was saved, or null when nothing is stored under the key.</summary>
    Task<T?> LoadGameData<T>(string key);

    Task<T?> LoadGameMultipleData<T>(string[] keys) where T : UserGameMultipleDataResponseBase;

    Task SaveGameData<T>(string key, T data);

    Task SaveMultipleGameData(SaveMultipleDataRequest body);

    Task<InventorySlotsResponse?> GetInventorySlots();

    Task<AutoMergeTimerResponse?> AutoMergeTimer(AutoMergeTimerRequest body);

    Task<AutoMergeChargeResponse?> ChargeAutoMerge(AutoMergeChargeRequest body);
}
