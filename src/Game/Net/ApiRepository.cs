/*
 * Gives each server endpoint a method with typed requests and answers, and leaves sending, sign-in
 * and errors to IApiClient. Fixed paths are plain strings, while values are put in through Path,
 * Before or Join, which escape text so that it can't alter the structure of the URL. Methods that
 * return a plain Task drop whatever the server answers, and a failure still reaches the caller as
 * an exception. There is no state besides the client, so the methods can be called in any order as
 * far as this class is concerned.
 */
using System.Globalization;
using Solvira.ApiTypes.Chat;
using Solvira.ApiTypes.Game;
using Solvira.ApiTypes.Gift;
using Solvira.ApiTypes.Purchase;
using Solvira.ApiTypes.Status;
using Solvira.ApiTypes.Story;
using Solvira.ApiTypes.User;
using Solvira.Core.Dialogue;

namespace Solvira.Net;

/// <inheritdoc cref="IApiRepository"/>
public sealed class ApiRepository : IApiRepository
{
    /// <summary>A report is written while the player waits.</summary>
    private const int DialogueReportTimeoutSeconds = 120;

    /// <summary>
    /// Must be filled in from outside before the first call, as each method here that talks to the
    /// server goes through it.
    /// </summary>
    [Introduce]
    private readonly IApiClient _apiClient = null!;

    /// <summary>
    /// Throws instead of returning an empty id when nobody is signed in, if the client is an
    /// ApiClient.
    /// </summary>
    public string GetUserId() => _apiClient.GetUserId();

    /// <summary>
    /// ApiClient recognises a sign-in by exactly these request and answer types and begins its
    /// session from them. With other types the call would go through, but no session would begin
    /// and none could be renewed.
    /// </summary>
    public Task<UserSignInResponse?> SignIn(UserSignInRequest body) =>
        _apiClient.Post<UserSignInResponse, UserSignInRequest>("/user/sign-in", body);

    /// <summary>
    /// Works without a user id, because the path begins with the prefix that ApiClient exempts.
    /// </summary>
    public Task<SignInProvidersResponse?> GetSignInProviders() => _apiClient.Get<SignInProvidersResponse>("/user/sign-in-providers");

    /// <summary>
    /// Also possible before sign-in, but it doesn't begin a session: its types aren't those of
    /// SignIn.
    /// </summary>
    public Task<ProviderAccountResponse?> SignInAtProvider(ProviderCodeRequest body) =>
        _apiClient.Post<ProviderAccountResponse, ProviderCodeRequest>("/user/sign-in-provider", body);

    /// <summary>
    /// Takes the same request as SignInAtProvider, but this path isn't exempt, so a user id must be
    /// there.
    /// </summary>
    public Task LinkProvider(ProviderCodeRequest body) => _apiClient.Post("/user/link-provider", body);

    public Task SetPushToken(SetPushTokenRequest body) => _apiClient.Post("/user/push-token", body);

    public Task SetUserLanguage(UserChangeLanguageRequest body) => _apiClient.Post("/user/change-language", body);

    public Task<UserResourcesResponse?> GetUserResources() => _apiClient.Get<UserResourcesResponse>("/user/resources");

    public Task<LastDailyEnergyResponse?> GetLastDailyEnergy() => _apiClient.Get<LastDailyEnergyResponse>("/user/last-daily-energy");

    /// <summary>
    /// There is no body: the user is known from the headers that the client adds.
    /// </summary>
    public Task<ClaimLevelUpResponse?> ClaimUserLevelUp() => _apiClient.Post<ClaimLevelUpResponse>("/user/claim-level-up");

    public Task<ClaimDailyEnergyResponse?> ClaimDailyEnergy(ClaimDailyEnergyRequest body) =>
        _apiClient.Post<ClaimDailyEnergyResponse, ClaimDailyEnergyRequest>("/user/claim-daily-energy-v2", body);

    /// <summary>
    /// The day is written as it stands in the value, without its time and without conversion to
    /// UTC, so the caller decides in which time zone the day is meant. GetDailyChatCount, in
    /// contrast, converts.
    /// </summary>
    public Task ClaimLoginRewards(DateTime date) => _apiClient.Post(Path($"/user/claim-login-rewards/{date:yyyy-MM-dd}"));

    public Task ClaimSpecialRewards(int rewardId) => _apiClient.Post(Path($"/user/claim-special-rewards/{rewardId}"));

    /// <summary>
    /// The day is treated as in ClaimLoginRewards. The reward is text and gets escaped, so it stays
    /// one segment of the path even with a slash in it.
    /// </summary>
    public Task ClaimDailyMission(DateTime day, string reward) => _apiClient.Post(Path($"/user/claim-daily-mission/{day:yyyy-MM-dd}/{reward}"));

    public Task<PromotionCodeResponse?> RegisterPromotionCode(PromotionCodeRequest body) =>
        _apiClient.Post<PromotionCodeResponse, PromotionCodeRequest>("/user/promotion-code", body);

    public Task ClaimElementRewards(ClaimElementRewardsRequest body) => _apiClient.Post("/user/claim-element-rewards", body);

    public Task SetUserEnergy(SetUserEnergyRequest body) => _apiClient.Post("/user/energy", body);

    public Task SetUserCoin(SetUserCoinRequest body) => _apiClient.Post("/user/coin", body);

    public Task SetUserLevel(SetUserLevelRequest body) => _apiClient.Post("/user/level", body);

    public Task SetUserExperience(SetUserExperienceRequest body) => _apiClient.Post("/user/exp", body);

    public Task SetMultipleResources(SetMultipleResourcesRequest body) => _apiClient.Post("/user/set-multple-resources", body);

    public Task SetUserMaxUnlockRegionLevel(SetUserMaxUnlockRegionLevelRequest body) =>
        _apiClient.Post("/user/max_unlocked_region_level", body);

    public Task<UserProfileResponse?> GetUserProfile() => _apiClient.Get<UserProfileResponse>("/user/profile");

    public Task SetProfileName(SetProfileNameRequest body) => _apiClient.Post("/user/profile-name", body);

    public Task SetProfileGender(SetProfileGenderRequest body) => _apiClient.Post("/user/profile-gender", body);

    public Task<NewInviteCodeResponse?> GetNewInviteCode() => _apiClient.Get<NewInviteCodeResponse>("/user/new-invite-code");

    public Task<InvitedUserListResponse?> GetInvitedUserList() => _apiClient.Get<InvitedUserListResponse>("/user/invited-user-list");

    /// <summary>
    /// The code is part of the path, not of a body; a space in it is sent as "%20".
    /// </summary>
    public Task<ClaimInviteRewardResponse?> ClaimInviteReward(string code) =>
        _apiClient.Post<ClaimInviteRewardResponse>(Path($"/user/claim-invite-reward/{code}"));

    /// <summary>
    /// Names no account: the one deleted is that of the user id in the headers.
    /// </summary>
    public Task DeleteUserAccount() => _apiClient.Delete("/user/delete-account");

    public Task<CoinCooltimeResponse?> GetCoinCooltime() => _apiClient.Get<CoinCooltimeResponse>("/purchase/coin-cooltime");

    public Task<CoinPurchaseResponse?> PurchaseCoin(CoinPurchaseRequest body) =>
        _apiClient.Post<CoinPurchaseResponse, CoinPurchaseRequest>("/purchase/coin-purchase-v2", body);

    public Task<LimitedOfferPurchaseResponse?> PurchaseLimitedOffer(LimitedOfferPurchaseRequest body) =>
        _apiClient.Post<LimitedOfferPurchaseResponse, LimitedOfferPurchaseRequest>("/purchase/limited-offer-purchase", body);

    public Task<DialogueTicketCooltimeResponse?> GetDialogueTicketCooltime() =>
        _apiClient.Get<DialogueTicketCooltimeResponse>("/purchase/dialogue-ticket-cooltime");

    public Task<DialogueTicketPurchaseResponse?> PurchaseDialogueTicket(DialogueTicketPurchaseRequest body) =>
        _apiClient.Post<DialogueTicketPurchaseResponse, DialogueTicketPurchaseRequest>("/purchase/dialogue-ticket-purchase", body);

    public Task<PostDiamondSpendResponse?> PostDiamondSpend(PostDiamondSpendRequest body) =>
        _apiClient.Post<PostDiamondSpendResponse, PostDiamondSpendRequest>("/purchase/diamond-spend", body);

    /// <summary>
    /// Answers with the same type as PostDiamondSpend, so callers can handle both results alike,
    /// though the request and the path differ.
    /// </summary>
    public Task<PostDiamondSpendResponse?> Pay(PaymentRequest body) =>
        _apiClient.Post<PostDiamondSpendResponse, PaymentRequest>("/purchase/payment", body);

    /// <summary>
    /// The one rewarded-ad call here whose answer is dropped; skipping, claiming and opening a
    /// session return theirs.
    /// </summary>
    public Task PostRewardedAdPayout(RewardedAdPayoutRequest body) => _apiClient.Post("/purchase/rewarded-ad-payout", body);

    public Task<RewardedAdSkipResponse?> PostRewardedAdSkip(RewardedAdSkipRequest body) =>
        _apiClient.Post<RewardedAdSkipResponse, RewardedAdSkipRequest>("/purchase/rewarded-ad-skip", body);

    public Task<RewardedAdCooltimeResponse?> GetRewardedAdCooltime() =>
        _apiClient.Get<RewardedAdCooltimeResponse>("/purchase/rewarded-ad-cooltime");

    public Task<RewardedAdSessionResponse?> CreateRewardedAdSession(RewardedAdSessionRequest body) =>
        _apiClient.Post<RewardedAdSessionResponse, RewardedAdSessionRequest>("/purchase/rewarded-ad-session", body);

    public Task<RewardedAdClaimResponse?> ClaimRewardedAd(RewardedAdClaimRequest body) =>
        _apiClient.Post<RewardedAdClaimResponse, RewardedAdClaimRequest>("/purchase/rewarded-ad-claim", body);

    /// <summary>
    /// The query is fixed and holds no values, so the path needs no filling in.
    /// </summary>
    public Task<SpecialPackageListResponse?> GetSpecialPackageList() =>
        _apiClient.Get<SpecialPackageListResponse>("/purchase/special-package-list-v2?weekly=true");

    /// <summary>
    /// Before adds its part with "&amp;", which works only because "?page=" always comes first.
    /// With the id "a b", page 2 and before "x/1", the result is
    /// "/chat/chat-history/a%20b?page=2&amp;before=x%2F1".
    /// </summary>
    public Task<ChatHistoryResponse?> GetChatHistory(string characterId, int page, string? before = null) =>
        _apiClient.Get<ChatHistoryResponse>(Path($"/chat/chat-history/{characterId}?page={page}") + Before(before));

    public Task<ChatCountResponse?> GetChatCount(string characterId) =>
        _apiClient.Get<ChatCountResponse>(Path($"/chat/chat-count/{characterId}"));

    /// <summary>
    /// Counts for one story and round, where the shorter overload names only the character. The
    /// round is always sent, so leaving it out means "?round=0".
    /// </summary>
    public Task<ChatCountResponse?> GetChatCount(string characterId, string storyId, int round = 0) =>
        _apiClient.Get<ChatCountResponse>(Path($"/chat/chat-count/{characterId}/{storyId}?round={round}"));

    public Task<ChatCountAllResponse?> GetChatCountAll() => _apiClient.Get<ChatCountAllResponse>("/chat/chat-count-all");

    /// <summary>
    /// The "Z" stands outside the braces as plain text and is true only because ToUtc runs first.
    /// Fractions of a second are cut off, so the moment sent can lie just before the one given.
    /// </summary>
    public Task<DailyChatCountResponse?> GetDailyChatCount(DateTime since) =>
        _apiClient.Get<DailyChatCountResponse>(Path($"/chat/daily-chat-count?since={ToUtc(since):yyyy-MM-ddTHH:mm:ss}Z"));

    public Task DeleteChatMessage(string chatId) => _apiClient.Delete(Path($"/chat/delete-message/{chatId}"));

    public Task<ProfileKeywordsResponse?> GetProfileKeywords(string characterId) =>
        _apiClient.Get<ProfileKeywordsResponse>(Path($"/chat/profile-keywords/{characterId}"));

    public Task ClaimProfileKeywordRewards(ClaimProfileKeywordRewardRequest body) =>
        _apiClient.Post("/chat/claim-profile-keyword-rewards", body);

    public Task<FindChatIdByContentResponse?> FindChatIdByContent(FindChatIdByContentRequest body) =>
        _apiClient.Post<FindChatIdByContentResponse, FindChatIdByContentRequest>("/chat/find-chat-id", body);

    /// <summary>
    /// Passes its own limit of 120 seconds; the other requests here keep the client's usual one.
    /// </summary>
    public Task<ConversationReportResponse?> PostDialogueReport(ConversationReportRequest body) =>
        _apiClient.Post<ConversationReportResponse, ConversationReportRequest>("/chat/report", body, DialogueReportTimeoutSeconds);

    /// <summary>
    /// Pages in the same way as GetChatHistory, with an optional id to start before.
    /// </summary>
    public Task<ReportListResponse?> GetDialogueReportList(string characterId, int page, string? before = null) =>
        _apiClient.Get<ReportListResponse>(Path($"/chat/reports/{characterId}?page={page}") + Before(before));

    public Task<ConversationReport?> GetDialogueReportDetail(string reportId) =>
        _apiClient.Get<ConversationReport>(Path($"/chat/report/{reportId}"));

    public Task<UserStoryProgressResponse?> GetStoryProgress() => _apiClient.Get<UserStoryProgressResponse>("/story/user-progress/");

    /// <summary>
    /// Sends no body: the story is in the path and the round in the query, with 0 sent if the
    /// caller gives none.
    /// </summary>
    public Task SaveStoryProgress(string storyId, int round = 0) =>
        _apiClient.Post(Path($"/story/story-complete/{storyId}?round={round}"));

    public Task SaveQuestProgress(string questId, int round = 0) =>
        _apiClient.Post(Path($"/story/quest-complete/{questId}?round={round}"));

    public Task<CommonStatusResponse?> GetCommonStatus() => _apiClient.Get<CommonStatusResponse>("/status/common-status");

    /// <summary>
    /// Uses the path without an id, which leaves the choice of the character to the server;
    /// GetCharacterStatus names one.
    /// </summary>
    public Task<CharacterStatusResponse?> GetDefaultCharacterStatus() =>
        _apiClient.Get<CharacterStatusResponse>("/status/character-status");

    public Task<CharacterStatusResponse?> GetCharacterStatus(string characterId) =>
        _apiClient.Get<CharacterStatusResponse>(Path($"/status/character-status/{characterId}"));

    public Task SetCharacterImage(SetCharacterImageRequest body) => _apiClient.Post("/status/character-image", body);

    public Task SetCharacterSkin(SetCharacterSkinRequest body) => _apiClient.Post("/status/character-skin", body);

    public Task SetCharacterBackground(SetCharacterBackgroundRequest body) => _apiClient.Post("/status/character-background", body);

    public Task<GetCharacterImageResponse?> GetCharacterImage(string characterId) =>
        _apiClient.Get<GetCharacterImageResponse>(Path($"/status/character-image/{characterId}"));

    public Task<GetCharacterSkinResponse?> GetCharacterSkin(string characterId) =>
        _apiClient.Get<GetCharacterSkinResponse>(Path($"/status/character-skin/{characterId}"));

    public Task<PurchasedCharactersResponse?> GetPurchasedCharacterList() =>
        _apiClient.Get<PurchasedCharactersResponse>("/status/purchased-characters");

    public Task<PurchasedCharacterSkinsResponse?> GetPurchasedCharacterSkinList() =>
        _apiClient.Get<PurchasedCharacterSkinsResponse>("/status/purchased-character-skins");

    public Task<GiftListResponse?> GetGiftList() => _apiClient.Get<GiftListResponse>("/gift/gift-list");

    public Task<PendingJobResponse?> GetGiftPendingJob() => _apiClient.Get<PendingJobResponse>("/gift/pending-job");

    /// <summary>
    /// The moment is converted and written as in GetDailyChatCount.
    /// </summary>
    public Task<DailyGiftCountResponse?> GetDailyGiftCount(DateTime since) =>
        _apiClient.Get<DailyGiftCountResponse>(Path($"/gift/daily-gift-count?since={ToUtc(since):yyyy-MM-ddTHH:mm:ss}Z"));

    public Task<GiftCountSinceStoryResponse?> GetGiftCount(string storyId, int round = 0) =>
        _apiClient.Get<GiftCountSinceStoryResponse>(Path($"/gift/gift-count/{storyId}?round={round}"));

    public Task<SendGiftResponse?> SendGift(SendGiftRequest body) =>
        _apiClient.Post<SendGiftResponse, SendGiftRequest>("/gift/send-gift-image", body);

    /// <summary>
    /// Takes and returns the same types as SendGift, so the compiler can't notice if the two are
    /// mixed up; only the path tells them apart.
    /// </summary>
    public Task<SendGiftResponse?> SendGiftBatch(SendGiftRequest body) =>
        _apiClient.Post<SendGiftResponse, SendGiftRequest>("/gift/send-gift-image-batch", body);

    public Task<BatchPendingResponse?> GetGiftBatchPending() => _apiClient.Get<BatchPendingResponse>("/gift/batch-pending");

    public Task<SendGiftVideoResponse?> SendGiftVideo(SendGiftVideoRequest body) =>
        _apiClient.Post<SendGiftVideoResponse, SendGiftVideoRequest>("/gift/video-conversion", body);

    public Task<SendGiftVideoLetterResponse?> SendGiftVideoLetter(SendGiftVideoLetterRequest body) =>
        _apiClient.Post<SendGiftVideoLetterResponse, SendGiftVideoLetterRequest>("/gift/send-gift-video-letter", body);

    public Task<GiftHistoryResponse?> GetGiftHistory(int page) => _apiClient.Get<GiftHistoryResponse>(Path($"/gift/history?page={page}"));

    /// <summary>
    /// The history with one character; the overload without an id asks for it without that limit.
    /// </summary>
    public Task<GiftHistoryResponse?> GetGiftHistory(string characterId, int page) =>
        _apiClient.Get<GiftHistoryResponse>(Path($"/gift/history/{characterId}?page={page}"));

    public Task DeleteGiftItem(string id) => _apiClient.Delete(Path($"/gift/delete-item/{id}"));

    public Task AddFavoriteGiftMemory(string id) => _apiClient.Post(Path($"/gift/favorite-memory/{id}"));

    /// <summary>
    /// Has the same path as AddFavoriteGiftMemory: POST adds the favorite and DELETE removes it.
    /// </summary>
    public Task DeleteFavoriteGiftMemory(string id) => _apiClient.Delete(Path($"/gift/favorite-memory/{id}"));

    public Task<MyGiftCountResponse?> GetMyGiftCount(string giftId) =>
        _apiClient.Get<MyGiftCountResponse>(Path($"/gift/my-gift-count/{giftId}"));

    /// <summary>
    /// Join is used without Path, since Path would escape the commas between the ids as well. An
    /// empty array sends "gift_ids=" with nothing behind it.
    /// </summary>
    public Task<List<MyGiftCountResponse>?> GetMyGiftCounts(string[] giftIds) =>
        _apiClient.Get<List<MyGiftCountResponse>>("/gift/my-gift-counts?gift_ids=" + Join(giftIds));

    /// <summary>
    /// An empty answer comes back from ApiClient as the default of T: null for a class, but 0 for
    /// an int, which then looks like a stored value.
    /// </summary>
    public Task<T?> LoadGameData<T>(string key) => _apiClient.Get<T>(Path($"/game/load-data/{key}"));

    /// <summary>
    /// The keys travel in one query value, joined as in GetMyGiftCounts.
    /// </summary>
    public Task<T?> LoadGameMultipleData<T>(string[] keys) where T : UserGameMultipleDataResponseBase =>
        _apiClient.Get<T>("/game/load-multiple-data?keys=" + Join(keys));

    /// <summary>
    /// ApiClient serializes by T as the compiler sees it, not by the object's real type. If a
    /// variable of a base class is passed, members of the derived class can be missing from what is
    /// saved.
    /// </summary>
    public Task SaveGameData<T>(string key, T data) => _apiClient.Post(Path($"/game/save-data/{key}"), data);

    public Task SaveMultipleGameData(SaveMultipleDataRequest body) => _apiClient.Post("/game/save-multiple-data", body);

    public Task<InventorySlotsResponse?> GetInventorySlots() => _apiClient.Get<InventorySlotsResponse>("/game/inventory-slots");

    public Task<AutoMergeTimerResponse?> AutoMergeTimer(AutoMergeTimerRequest body) =>
        _apiClient.Post<AutoMergeTimerResponse, AutoMergeTimerRequest>("/game/auto-merge-timer", body);

    public Task<AutoMergeChargeResponse?> ChargeAutoMerge(AutoMergeChargeRequest body) =>
        _apiClient.Post<AutoMergeChargeResponse, AutoMergeChargeRequest>("/game/auto-merge-charge", body);

    /// <summary>Fills in a path. Ids are escaped: players type some of them, and a link brings others.</summary>
    private static string Path(FormattableString path)
    {
        // A FormattableString keeps the template and its values apart, so the values can be
        // escaped while the slashes and question marks of the template stay. Building the string
        // before the call would lose that difference.
        object?[] parts = path.GetArguments();
        for (int i = 0; i < parts.Length; i++)
        {
            // Only text is escaped. Numbers and dates stay objects, because the format in the
            // template, such as yyyy-MM-dd, must still apply to them.
            if (parts[i] is string text)
                parts[i] = Uri.EscapeDataString(text);
        }

        // The invariant culture keeps digits and calendar the same whatever language the device
        // uses. For example, "/gift/history/{0}?page={1}" with "a/b" and 3 becomes
        // "/gift/history/a%2Fb?page=3".
        return string.Format(CultureInfo.InvariantCulture, path.Format, parts);
    }

    /// <summary>
    /// Null and empty both add nothing, so the request asks for a page without a starting point.
    /// </summary>
    private static string Before(string? id) => string.IsNullOrEmpty(id) ? "" : Path($"&before={id}");

    /// <summary>
    /// Each item is escaped before joining, so a comma inside one can't be taken for a separator:
    /// "a" and "b,c" become "a,b%2Cc".
    /// </summary>
    private static string Join(string[] list) => string.Join(',', list.Select(Uri.EscapeDataString));

    /// <summary>
    /// Times that aren't UTC are read as wall time in the zone of the game's clock, even those
    /// marked as local to the device. The mark has to be removed first, since ConvertTimeToUtc
    /// throws if a local time comes with a different zone. In a zone nine hours ahead, 09:00
    /// becomes 00:00 UTC.
    /// </summary>
    private static DateTime ToUtc(DateTime time) => time.Kind == DateTimeKind.Utc
        ? time
        : TimeZoneInfo.ConvertTimeToUtc(DateTime.SpecifyKind(time, DateTimeKind.Unspecified), Stage.Current.Clock.LocalTimeZone);
}
