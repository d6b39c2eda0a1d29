using Solvira.ApiTypes.Purchase;
using Solvira.Core.Notifications;
using Solvira.Core.UserData;
using Solvira.Net;

namespace Solvira.Store;

/// <summary>Dialogue tickets from the store, and how long one waits for the free ones.</summary>
public interface IDialogueTicketPurchaseService
{
    Task LoadDialogueTicketCooltime();

    /// <summary>Seconds to wait; none or less when they can be had now.</summary>
    long GetDialogueTicketCooltime(PaymentMethod type);

    /// <summary>
    /// Has the server grant tickets and answers whether it did. The player hears of it, except of what an advert has
    /// brought: that is told when the advert has gone.
    /// </summary>
    Task<bool> PurchaseDialogueTicket(PaymentMethod type, string productId, int amount);

    /// <summary>Takes over what the server gave for an advert.</summary>
    void ApplyRewardedAdDialogueTicket(int balance);

    /// <param name="status">As the server says it.</param>
    Task ShowPurchaseStatusPopup(string? status);
}

/// <inheritdoc cref="IDialogueTicketPurchaseService"/>
public sealed class DialogueTicketPurchaseService : IDialogueTicketPurchaseService
{
    private readonly Cooltimes _cooltimes = new();

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IUserResourceService UserResourceService { get; set; } = null!;

    [Introduce]
    private UserResourceModel UserResourceModel { get; set; } = null!;

    [Introduce]
    private INotificationsManager NotificationsManager { get; set; } = null!;

    public async Task LoadDialogueTicketCooltime()
    {
        DialogueTicketCooltimeResponse? answer = await ApiRepository.GetDialogueTicketCooltime();
        _cooltimes.Set((answer?.entries ?? []).Select(static entry => (entry.paid_by, entry.next_available)));
        if (_cooltimes.Of(PaymentMethod.Free) is { } free)
            NotificationsManager.SetupFreeDialogueTicketCooltimeNotification(free);
        MessageBus.Fire<DialogueTicketCooltimeLoaded>();
    }

    public long GetDialogueTicketCooltime(PaymentMethod type) => _cooltimes.SecondsOf(type);

    public async Task<bool> PurchaseDialogueTicket(PaymentMethod type, string productId, int amount)
    {
        Purchases.Report("dialogue_ticket", type);
        var body = new DialogueTicketPurchaseRequest { method = type.ToString(), product_id = productId, amount = amount };
        string? status = await Purchases.Send("Dialogue ticket", body, async () => (await ApiRepository.PurchaseDialogueTicket(body))?.status);
        if (type != PaymentMethod.WatchAd || status != Purchases.Success)
            await ShowPurchaseStatusPopup(status);
        return status == Purchases.Success;
    }

    public void ApplyRewardedAdDialogueTicket(int balance)
    {
        Purchases.Report("dialogue_ticket", PaymentMethod.WatchAd);
        UserResourceModel.DialogueTicket.Value = balance;
    }

    public Task ShowPurchaseStatusPopup(string? status) => Purchases.Tell(
        status == Purchases.Success ? StoreUIKeys.PurchaseSuccess : StoreUIKeys.FailedToPurchaseDialogueTickets,
        "Dialogue ticket cooltime or user resources",
        LoadDialogueTicketCooltime,
        UserResourceService.FetchUserResources);
}
