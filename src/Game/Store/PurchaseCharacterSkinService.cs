/*
 * Turns the products that the server says the player bought into the skins they contain, using the
 * product tables of the events. A sign-in runs LoadPurchasedSkinList with its retries, a completed
 * quest group runs RefreshPurchasedSkinList once; both go through TryGetPurchasedSkinList, which
 * hands a usable answer to TakeOver. TakeOver replaces product ids and skin ids together, then
 * fires PurchasedSkinListUpdated. Initialize must run for the two events to be heard; Dispose ends
 * the listening and a wait between retries.
 */
using Solvira.ApiTypes.Status;
using Solvira.Net;

namespace Solvira.Store;

/// <summary>Which skins there are, and which of them the player owns.</summary>
public interface IPurchaseCharacterSkinService
{
    /// <summary>
    /// Null when the event has no product table.
    /// </summary>
    ISkinStoreProducts? GetProducts(EventStoryType eventType);

    List<SkinProductItem> GetBannerProducts(EventStoryType eventType);

    List<SkinProductItem> GetThumbnailProducts(EventStoryType eventType);

    /// <summary>The skins that the player owns, as in "xmas2025.ethan". Only for reading.</summary>
    List<string> AvailableSkinIds { get; }

    /// <summary>
    /// Stays true after the first usable answer, even if a later request fails, as the lists from
    /// before are kept then.
    /// </summary>
    bool IsPurchasedSkinListLoaded { get; }

    /// <summary>Asks the server, up to four times. False when it never answered.</summary>
    Task<bool> LoadPurchasedSkinList();

    /// <summary>Asks the server once, and announces what is new.</summary>
    Task<bool> RefreshPurchasedSkinList();

    bool IsAvailable(string skinId);

    /// <summary>Whether the player has a product, or all of its skins by other ones.</summary>
    bool IsPurchased(string productId);
}

/// <inheritdoc cref="IPurchaseCharacterSkinService"/>
public sealed class PurchaseCharacterSkinService : IPurchaseCharacterSkinService, IInitializable, IDisposable
{
    private const int MaxAttempts = 4;
    private const int BaseRetryDelaySeconds = 2;

    private readonly CancellationTokenSource _disposed = new();
    /// <summary>
    /// Product ids just as the server sent them, including those that no table knows;
    /// RefreshPurchasedSkinList compares them to find what is new.
    /// </summary>
    private readonly List<string> _purchasedSkinProductIds = [];

    /// <summary>
    /// An event needs its entry here for its products to be found and for their purchase to yield
    /// skins. FindProduct goes through the tables in this order and takes the first match.
    /// </summary>
    private readonly OrderedDictionary<EventStoryType, ISkinStoreProducts> _products = new()
    {
        [EventStoryType.Xmas2025] = new XMas2025Products(),
        [EventStoryType.Custom2601] = new Custom2601Products(),
        [EventStoryType.Valentine2602] = new Valentine2602Products(),
        [EventStoryType.TeaParty2603] = new TeaParty2603Products(),
        [EventStoryType.FlowerDays2604] = new FlowerDays2604Products(),
        [EventStoryType.OpenAirMoment2605] = new OpenAirMoment2605Products(),
        [EventStoryType.RainyBlue2606] = new RainyBlue2606Products(),
        [EventStoryType.UnexpectedSummerVacation2607] = new UnexpectedSummerVacation2607Products(),
        [EventStoryType.RomanticUniform2608] = new RomanticUniform2608Products(),
        [EventStoryType.HappyHalloween2610] = new HappyHalloween2610Products(),
    };

    public List<string> AvailableSkinIds { get; } = [];

    public bool IsPurchasedSkinListLoaded { get; private set; }

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    public ISkinStoreProducts? GetProducts(EventStoryType eventType)
    {
        if (_products.TryGetValue(eventType, out ISkinStoreProducts? products))
            return products;
        Logger.LogWarning($"No product data found for EventStoryType '{eventType}'.");
        return null;
    }

    /// <summary>
    /// A fresh list for each call, empty for an unknown event, so a caller can change it without
    /// touching the product table.
    /// </summary>
    public List<SkinProductItem> GetBannerProducts(EventStoryType eventType) => [.. GetProducts(eventType)?.BannerProducts ?? []];

    public List<SkinProductItem> GetThumbnailProducts(EventStoryType eventType) => [.. GetProducts(eventType)?.ThumbnailProducts ?? []];

    public bool IsAvailable(string skinId) => AvailableSkinIds.Contains(skinId);

    /// <summary>
    /// Say a product holds skins a and b, and the player got them through two other products: its
    /// id isn't in the list, but Except leaves nothing over, so it counts as purchased. An id that
    /// neither the server sent nor a table knows gives false.
    /// </summary>
    public bool IsPurchased(string productId) =>
        _purchasedSkinProductIds.Contains(productId)
        || (FindProduct(productId) is { } product && !product.SkinIds.Except(AvailableSkinIds).Any());

    public void Initialize()
    {
        MessageBus.AddListener<AuthSignInEvent>(OnSignIn);
        MessageBus.AddListener<StoryQuestMainGroupCompleteMessage>(OnQuestsCompleted);
    }

    public void Dispose()
    {
        MessageBus.RemoveListener<AuthSignInEvent>(OnSignIn);
        MessageBus.RemoveListener<StoryQuestMainGroupCompleteMessage>(OnQuestsCompleted);
        // Cancelled before it is disposed, so that a retry waiting in LoadPurchasedSkinList wakes
        // up and returns false.
        _disposed.Cancel();
        _disposed.Dispose();
    }

    public async Task<bool> LoadPurchasedSkinList()
    {
        Analytics.LogEvent("get_purchased_skin_list");
        // Taken once at the start, because the Token property throws after Dispose, while a token
        // already taken still reports the cancellation.
        CancellationToken disposed = _disposed.Token;
        for (int attempt = 1; attempt <= MaxAttempts; attempt++)
        {
            if (await TryGetPurchasedSkinList(attempt))
                return true;
            if (attempt == MaxAttempts)
                break;
            try
            {
                // The shift doubles the wait: 2 << 0, 2 << 1 and 2 << 2 give 2, 4 and 8 seconds,
                // so four failures include 14 seconds of waiting.
                await Wait.Seconds(BaseRetryDelaySeconds << (attempt - 1), disposed);
            }
            catch (OperationCanceledException)
            {
                return false;
            }
        }

        Logger.LogError($"[PurchaseCharacterSkinService] The owned skins were not told in {MaxAttempts} attempts. Nobody knows who owns what.");
        return false;
    }

    /// <summary>
    /// True means that the server gave a usable answer, not that something was new.
    /// </summary>
    public async Task<bool> RefreshPurchasedSkinList()
    {
        Analytics.LogEvent("refresh_purchased_skin_list");
        // Copied, since TakeOver refills the same list.
        string[] before = [.. _purchasedSkinProductIds];
        if (!await TryGetPurchasedSkinList(1))
            return false;
        // FindProduct gives null for an id that no table knows, and OfType drops it, so such a
        // purchase is not announced. The array is built before the first message, so a listener
        // can start another refresh without disturbing the loop.
        foreach (SkinProductItem product in _purchasedSkinProductIds.Except(before).Select(FindProduct).OfType<SkinProductItem>().ToArray())
            MessageBus.Fire(new PurchaseCharacterSkinMessage { ProductId = product.ProductId, SkinIds = [.. product.SkinIds] });
        return true;
    }

    private static void LogPurchasedSkinListFailure(int attempt, string reason)
    {
        Logger.LogError($"[PurchaseCharacterSkinService] 구매한 스킨 목록 조회 실패 (attempt {attempt}): {reason}");
        Analytics.LogEvent("get_purchased_skin_list_failed", [new("attempt", attempt), new("error_message", reason == "" ? "unknown" : reason)]);
    }

    private void OnSignIn(AuthSignInEvent message) => LoadPurchasedSkinList().Forget();

    private void OnQuestsCompleted(StoryQuestMainGroupCompleteMessage message) => RefreshPurchasedSkinList().Forget();

    /// <summary>
    /// Makes one request. An exception from it, or an answer without a list, ends in a log entry
    /// and false, with the known purchases untouched.
    /// </summary>
    private async Task<bool> TryGetPurchasedSkinList(int attempt)
    {
        PurchasedCharacterSkinsResponse? answer;
        try
        {
            answer = await ApiRepository.GetPurchasedCharacterSkinList();
        }
        catch (Exception error)
        {
            LogPurchasedSkinListFailure(attempt, error.Message);
            return false;
        }

        // An empty list passes this check: it is a valid answer that nothing was bought, and it
        // clears the skins. Only a missing list is a failure.
        if (answer?.product_ids == null)
        {
            LogPurchasedSkinListFailure(attempt, "empty_response");
            return false;
        }

        TakeOver(answer.product_ids);
        return true;
    }

    private void TakeOver(List<string> productIds)
    {
        _purchasedSkinProductIds.Clear();
        _purchasedSkinProductIds.AddRange(productIds);
        AvailableSkinIds.Clear();
        foreach (string id in productIds)
        {
            // Except keeps a skin that belongs to two bought products from being listed twice. An
            // id without a product adds no skins, but stays among the bought ids.
            if (FindProduct(id) is { } product)
                AvailableSkinIds.AddRange(product.SkinIds.Except(AvailableSkinIds));
            else
                Logger.LogError($"Purchased product ID '{id}' not found in product data.");
        }

        // Both lists are complete by now, so a listener to PurchasedSkinListUpdated can already
        // ask IsAvailable and IsPurchased. The messages for single products come after it, from
        // RefreshPurchasedSkinList.
        IsPurchasedSkinListLoaded = true;
        MessageBus.Fire<PurchasedSkinListUpdated>();
    }

    /// <summary>
    /// The search is lazy and stops at the first table that has the product; null means that none
    /// has it.
    /// </summary>
    private SkinProductItem? FindProduct(string productId) =>
        _products.Values.Select(products => products.FindProductById(productId)).FirstOrDefault(product => product != null);
}
