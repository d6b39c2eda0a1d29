/*
 * Offers a quick purchase with diamonds when a payment lacks coins or dialogue tickets.
 * OnInitialize works out the shortage and either shows one product or replaces the popup with a
 * plain message. A click on the card leads through Confirm to Purchase, which sends the request,
 * fetches the balances, plays the reward and tells the outcome. The caller's OnPurchased runs only
 * after a successful purchase, when that last message is closed. The window only displays and
 * forwards clicks; the presenter holds the state.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.Core.Rewards.Common;
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Effects;
using Solvira.UI.Popups;

namespace Solvira.Store;

/// <summary>What a payment can be short of.</summary>
public enum QuickBuyResource
{
    /// <summary>
    /// Being 0, this is also what arguments mean that leave Resource out.
    /// </summary>
    Diamond = 0,
    Coin = 1,
    DialogueTicket = 2,
}

public sealed record NotEnoughResourcePopupArgs : IWindowArgs<NotEnoughResourcePopupPresenter>
{
    public QuickBuyResource Resource { get; init; }

    /// <summary>What the payment needed; 0 when nobody knows.</summary>
    public int RequiredAmount { get; init; }

    /// <summary>Goes on where the player was stopped.</summary>
    public Action? OnPurchased { get; init; }
}

/// <summary>What fills the gap.</summary>
public sealed record QuickBuyProduct(string Id, int Amount, int DiamondPrice, string Icon);

/// <summary>Sells on the spot what a payment is short of. Where nothing would be enough, only a message says what is missing.</summary>
public sealed class NotEnoughResourcePopupPresenter : WindowPresenter<NotEnoughResourcePopupWindow, WindowModel, NotEnoughResourcePopupArgs>
{
    private const string COIN_DIAMOND_PRODUCT_ID = "solvira.coins.diamonds";
    private const string DIALOGUE_TICKET_DIAMOND_PRODUCT_ID = "solvira.dialogue_tickets.diamonds";
    /// <summary>
    /// Seconds after which the outcome is told even if the effect has not reported its end.
    /// </summary>
    private const float EffectTimeout = 4;

    private NotEnoughResourcePopupArgs _args = null!;
    /// <summary>
    /// Set only when a product fits. Confirm, Report, Send and ShowReward rely on it, and they are
    /// reached only through the click handler that OnInitialize adds after setting it.
    /// </summary>
    private QuickBuyProduct _product = null!;

    private static UserResourceModel Resources => DiContainer.Get<UserResourceModel>()!;

    private static IStoreConfigService Store => DiContainer.Get<IStoreConfigService>()!;

    private int Balance => _args.Resource switch
    {
        QuickBuyResource.Coin => Resources.Coin.Value,
        QuickBuyResource.DialogueTicket => Resources.DialogueTicket.Value,
        _ => Resources.Diamond.Value,
    };

    protected override void OnInitialize(NotEnoughResourcePopupArgs args)
    {
        _args = args;
        // With 500 needed and 420 owned the shortage is 80. An unknown need of 0 would give -420,
        // so it is raised to 1 and a product with at least one unit can fit.
        int shortage = Math.Max(1, args.RequiredAmount - Balance);
        // Only the first of its kind: whoever needs more finds it in the store.
        QuickBuyProduct? product = GetDiamondPaidProducts(args.Resource).FirstOrDefault();
        // The product must cover the whole shortage and be affordable. Without a product the first
        // comparison is false, so its price is never read. For a shortage of 80, a pack of 100 at
        // 20 diamonds fits with 20 diamonds but not with 15.
        bool fits = product?.Amount >= shortage && Resources.Diamond.Value >= product.DiamondPrice;
        string title = Text(args.Resource switch
        {
            QuickBuyResource.Coin => HomeUIKeys.QuickBuyTitleCoins,
            QuickBuyResource.DialogueTicket => HomeUIKeys.QuickBuyTitleDialogueTickets,
            _ => HomeUIKeys.QuickBuyTitleDiamonds,
        });
        // Logged before the branch, so openings that end in a mere message are counted too, with a
        // product_count of 0.
        Analytics.LogEvent("quick_buy_open", [new("resource", args.Resource.ToString()), new("shortage", shortage), new("product_count", fits ? 1 : 0)]);
        if (!fits)
        {
            SayOnly(title).Forget();
            return;
        }

        _product = product!;
        View.Show(title, _product);
        View.OnProductCardClicked += Confirm;
    }

    private static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, key);

    /// <summary>
    /// Diamonds cannot be bought with diamonds, so they yield nothing and always end in the plain
    /// message.
    /// </summary>
    private static IEnumerable<QuickBuyProduct> GetDiamondPaidProducts(QuickBuyResource resource) => resource switch
    {
        QuickBuyResource.Coin => ProductsOf(Store.CoinItems, COIN_DIAMOND_PRODUCT_ID, Store.DiamondsPerCoin),
        QuickBuyResource.DialogueTicket => ProductsOf(Store.DialogueTicketItems, DIALOGUE_TICKET_DIAMOND_PRODUCT_ID, Store.DiamondsPerDialogueTicket),
        _ => [],
    };

    /// <summary>
    /// Evaluated lazily: FirstOrDefault in OnInitialize stops at the first listing with this id,
    /// and only that one is priced.
    /// </summary>
    private static IEnumerable<QuickBuyProduct> ProductsOf(IReadOnlyList<StoreListing> listings, string id, float unitPrice) => listings
        .Where(listing => listing.Id == id)
        .Select(listing => new QuickBuyProduct(id, listing.Amount, StoreListings.DiamondPrice(listing.Amount, unitPrice), listing.Icon));

    private async Task SayOnly(string title)
    {
        // OnInitialize is still running when this is called; the wait lets it return before its
        // window is closed.
        await Wait.Frame();
        WindowSystem.CloseWindowOnly(this);
        await WindowSystem.Open(new MessagePopupArgs { Message = title });
    }

    private void Confirm()
    {
        // Counts the tap on the card, not the consent: a player who then declines is included.
        Report("quick_buy_click");
        WindowSystem.Open(new ConfirmPopupArgs
        {
            DataTable = LOCALIZATION_DATA_TABLE.StoreUI,
            StringKey = StoreUIKeys.UseDiamondToPurchaseItem,
            ConfirmIcon = Sign.Diamond,
            ConfirmIconAmount = _product.DiamondPrice,
            OnConfirm = () => Purchase().Forget(),
        }).Forget();
    }

    private void Report(string name) => Analytics.LogEvent(name, [new("product_id", _product.Id)]);

    /// <summary>The player can touch nothing meanwhile, so nothing is bought twice.</summary>
    private async Task Purchase()
    {
        // Lives outside the lambda to carry the result out of the loading screen. It stays false
        // when the server refuses or no answer comes.
        bool isBought = false;
        await LoadingManager.ShowSubLoading(async () =>
        {
            isBought = await Send() == Purchases.Success;
            // Fetched after a failure as well, and still behind the loading screen, so the
            // balances are asked for before OnPurchased can run.
            await FetchResources();
        });
        Report(isBought ? "quick_buy_success" : "quick_buy_failed");
        // The effect starts from the popup's own picture, so it is skipped if the popup has gone
        // in the meantime.
        if (isBought && IsValid)
            await ShowReward();
        // The refresh step of Tell serves here to resume the caller once the player has closed the
        // message; the balances were already requested above.
        await Purchases.Tell(isBought ? StoreUIKeys.PurchaseSuccess : StoreUIKeys.PurchaseFailed, "Quick buy", () =>
        {
            if (isBought)
                _args.OnPurchased?.Invoke();
            return Task.CompletedTask;
        });
    }

    private Task<string?> Send()
    {
        IApiRepository api = DiContainer.Get<IApiRepository>()!;
        // Gives the same text as the ToString call in the purchase services. Purchases.Send
        // recognises a repeated purchase by its serialized body, so an equal body must keep the
        // same spelling.
        const string method = nameof(PaymentMethod.Diamond);
        if (_args.Resource == QuickBuyResource.Coin)
        {
            var coins = new CoinPurchaseRequest { method = method, product_id = _product.Id, amount = _product.Amount };
            return Purchases.Send("Coin", coins, async () => (await api.PurchaseCoin(coins))?.status);
        }

        // Everything but coins is sent as tickets. That holds because diamonds have no product and
        // so never get this far.
        var tickets = new DialogueTicketPurchaseRequest { method = method, product_id = _product.Id, amount = _product.Amount };
        return Purchases.Send("Dialogue ticket", tickets, async () => (await api.PurchaseDialogueTicket(tickets))?.status);
    }

    /// <summary>
    /// Catches its own request failure, so that a purchase already made still counts as bought when
    /// only the balances could not be fetched.
    /// </summary>
    private static async Task FetchResources()
    {
        try
        {
            await DiContainer.Get<IUserResourceService>()!.FetchUserResources();
        }
        catch (HttpRequestException error)
        {
            Log.Warning("[QuickBuy] User resources fetch failed. " + error.Message);
        }
    }

    /// <summary>Lets what was bought fly to its balance while the popup closes.</summary>
    private async Task ShowReward()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.Send);
        // Completed by the end of the animation; TrySetResult tolerates being called more than
        // once.
        var landed = new TaskCompletionSource();
        DiContainer.Get<IEffectsFactory>()!.CreateEffect<RewardEffect>(View.ProductIcon, new RewardEffectParameters
        {
            RewardType = _args.Resource == QuickBuyResource.Coin ? RewardType.CoinReward : RewardType.DialogueTicketReward,
            Amount = _product.Amount,
            OnAnimationEnd = () => landed.TrySetResult(),
        }, null);
        // Closed only after the effect was created, because the effect takes its start from a node
        // of this window.
        WindowSystem.CloseWindow(this);
        await Task.WhenAny(landed.Task, Wait.RealSeconds(EffectTimeout));
    }
}

public sealed class NotEnoughResourcePopupWindow : WindowBase, ITemplate
{
    private readonly Label _titleText = new();
    private readonly StoreCard _productCard;

    /// <summary>
    /// The lambda looks up the event at each click, so a handler added after construction is
    /// reached, and a click without one does nothing.
    /// </summary>
    public NotEnoughResourcePopupWindow() => _productCard = new(() => OnProductCardClicked?.Invoke());

    public event Action? OnProductCardClicked;

    public Node ProductIcon => _productCard.Well;

    public static Node Build()
    {
        // The same button is given to the window and placed in the layout below; two separate ones
        // would leave the visible button unconnected to the window.
        var window = new NotEnoughResourcePopupWindow { CloseButton = new Button() };
        return Kit.Popup(window, Kit.Tag(
            Kit.Question(window._titleText),
            Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.QuickBuyDescription), align: TextAlign.Center),
            window._productCard.Build("ProductCard").At(Place.Middle(317, StoreCard.Height)),
            Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupNotNow), Look.Quiet, 96)));
    }

    /// <summary>
    /// Amounts are grouped by thousands without decimals, in the current culture: 1200 reads
    /// "1,200" in English.
    /// </summary>
    public void Show(string title, QuickBuyProduct product)
    {
        _titleText.Text = title;
        _productCard.ShowPicture(product.Icon);
        _productCard.ShowName($"{product.Amount:N0}");
        _productCard.ShowPrice(Sign.Diamond, $"{product.DiamondPrice:N0}");
    }
}
