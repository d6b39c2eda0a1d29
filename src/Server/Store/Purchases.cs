/*
 * Sells coins, dialogue tickets and merge items, and tells the game when a listing that costs time
 * can be taken again. For coins and tickets, Pay checks the request against the listings and takes
 * diamonds, a spent ticket or a waiting time; the goods go out only when it answers Success.
 * Limited offers don't use Pay: their price comes from the offer list or is worked out from the
 * item, and the item goes to Stock. Pay writes the cooltimes table, and Cooltimes reads it for the
 * two lists.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.Protocol;
using Solvira.Store;

namespace Solvira.Server;

/// <summary>Coins, dialogue tickets and merge items from the store: the server charges its own price and hands them over.</summary>
internal static class Purchases
{
    /// <summary>
    /// Goes to the game as an answer, and is also the sign by which BuyCoins and BuyTickets know
    /// that Pay has settled the price.
    /// </summary>
    private const string Success = "success";
    private const string NotEnoughDiamonds = "not-enough-diamonds";

    public static void Map(Endpoints endpoints)
    {
        // The kinds "coin" and "ticket" must be the same words that BuyCoins and BuyTickets hand
        // to Pay, or the lists would miss what Pay has written.
        endpoints.Get("/purchase/coin-cooltime", call => new CoinCooltimeResponse
        {
            entries = Cooltimes(call, "coin", (paidBy, last, next) =>
                new CoinCooltimeItem { paid_by = paidBy, last_purchase = last, next_available = next }),
        });
        endpoints.Get("/purchase/dialogue-ticket-cooltime", call => new DialogueTicketCooltimeResponse
        {
            entries = Cooltimes(call, "ticket", (paidBy, last, next) =>
                new DialogueTicketCooltimeItem { paid_by = paidBy, last_purchase = last, next_available = next }),
        });
        endpoints.Post<CoinPurchaseRequest, CoinPurchaseResponse>("/purchase/coin-purchase-v2", BuyCoins);
        endpoints.Post<DialogueTicketPurchaseRequest, DialogueTicketPurchaseResponse>("/purchase/dialogue-ticket-purchase", BuyTickets);
        endpoints.Post<LimitedOfferPurchaseRequest, LimitedOfferPurchaseResponse>("/purchase/limited-offer-purchase", BuyLimitedOffer);
    }

    public static void GiveTickets(Call call, int amount) =>
        call.Data.Execute($"UPDATE players SET dialogue_ticket = dialogue_ticket + {amount} WHERE id = {call.Player}");

    private static CoinPurchaseResponse BuyCoins(Call call, CoinPurchaseRequest body)
    {
        StoreListings store = call.Settings.Store;
        string status = Pay(call, "coin", store.CoinItems, store.DiamondsPerCoin, body.product_id, body.method, body.amount);
        // The amount from the request can be given here because Pay succeeds only if it equals the
        // amount of the listing.
        if (status == Success)
            Balances.TryChange(call, body.amount);
        return new() { status = status };
    }

    private static DialogueTicketPurchaseResponse BuyTickets(Call call, DialogueTicketPurchaseRequest body)
    {
        // Rewards have no listing to pay for, so they are settled before Pay and bring their own
        // status.
        if (body.method == nameof(PaymentMethod.Reward))
            return new() { status = TicketRewards.Claim(call, body) };
        StoreListings store = call.Settings.Store;
        string status = Pay(call, "ticket", store.DialogueTicketItems, store.DiamondsPerDialogueTicket, body.product_id, body.method, body.amount);
        if (status == Success)
            GiveTickets(call, body.amount);
        return new() { status = status };
    }

    /// <summary>Takes what a listing costs: diamonds, or time until it can be taken again.</summary>
    private static string Pay(
        Call call, string kind, IReadOnlyList<StoreListing> listings, float diamondsPerUnit, string? product, string? method, int amount)
    {
        StoreListing? listing = listings.FirstOrDefault(listing => listing.Id == product);
        // Product, amount and method must all fit one listing; what the game sends only confirms
        // the server's own terms.
        if (listing == null || listing.Amount != amount || listing.PaymentMethod.ToString() != method)
            return "unknown-product";
        if (listing.PaymentMethod == PaymentMethod.Diamond)
            return Diamonds.TryPay(call, StoreListings.DiamondPrice(amount, diamondsPerUnit)) ? Success : NotEnoughDiamonds;
        if (!call.Settings.CooltimeMinutes.TryGetValue(listing.PaymentMethod, out int minutes))
            return "unknown-product";
        // The second part of the listing's id, between dots, must be the reward name the ticket
        // was spent on: "x.coins" looks for a ticket for "coins". A ticket returns before the
        // cooltime is read or written, so it works during a wait and starts none.
        if (listing.PaymentMethod == PaymentMethod.WatchAd && SpentTickets.TryUse(call, listing.Id.Split('.')[1]))
            return Success;
        // With a wait of 30 minutes and a purchase at 12:00, the next is accepted from 12:29,
        // though Cooltimes tells the game 12:30.
        DateTimeOffset? last = call.Data.First(
            $"SELECT taken FROM cooltimes WHERE player = {call.Player} AND kind = {kind} AND paid_by = {method} AND taken <= {call.Now}", row => row.TimeOrNone(0));
        // The device waits by its own clock, which may be a little ahead.
        if (last != null && call.Now < last.Value.AddMinutes(minutes - 1))
            return "too-early";
        // Written only when the wait is over, so asking too early doesn't make it longer.
        call.Data.Execute($"INSERT OR REPLACE INTO cooltimes VALUES ({call.Player}, {kind}, {method}, {call.Now})");
        return Success;
    }

    /// <summary>What a clock that was once ahead has written down counts as never taken.</summary>
    private static List<T> Cooltimes<T>(Call call, string kind, Func<string, string, string, T> entry) => call.Data.List(
        $"SELECT paid_by, taken FROM cooltimes WHERE player = {call.Player} AND kind = {kind} AND taken <= {call.Now}",
        row =>
        {
            string paidBy = row.GetString(0);
            // A method with stored rows needs its entry in CooltimeMinutes and its name in
            // PaymentMethod, since both lookups throw when they find nothing.
            DateTimeOffset next = row.Time(1).AddMinutes(call.Settings.CooltimeMinutes[Enum.Parse<PaymentMethod>(paidBy)]);
            return entry(paidBy, Wire.Time(row.Time(1)), Wire.Time(next));
        });

    private static LimitedOfferPurchaseResponse BuyLimitedOffer(Call call, LimitedOfferPurchaseRequest body)
    {
        if (MergeItems.Find(body.element_id) is not { } item || !IsOffered(item, call.Settings.Store))
            return new() { status = "unknown-item" };
        (int price, PaymentMethod method) = PriceOf(item, call.Settings.Store);
        if (method == PaymentMethod.Diamond && !Diamonds.TryPay(call, price))
            return new() { status = NotEnoughDiamonds };
        if (method == PaymentMethod.Coin && !Balances.TryChange(call, -price))
            return new() { status = "not-enough-coins" };
        // Reached only after the charges above went through. The request may have named the item,
        // so its id is taken from what Find returned.
        Stock.Add(call, item.Id);
        return new() { status = Success };
    }

    private static bool IsOffered(MergeItem item, StoreListings store) =>
        store.LimitedOfferItems.Any(offer => offer.Element == item.Name) || LimitedOfferPrice.MayBeDrawn(item.Name, item.Level, item.IsGenerator, item.IsConsumable);

    private static (int Price, PaymentMethod Method) PriceOf(MergeItem item, StoreListings store)
    {
        // A listed price goes before the computed one. BuyLimitedOffer asks IsOffered first, so an
        // item that gets past this line is one that may be drawn.
        if (store.LimitedOfferItems.FirstOrDefault(offer => offer.Element == item.Name) is { } listed)
            return (listed.Price, listed.PaymentMethod);
        LimitedOfferPrice drawn = LimitedOfferPrice.Of(item.Name, item.Level, item.IsGenerator, item.IsThirdLine);
        return (drawn.Price, drawn.PaymentMethod);
    }
}
