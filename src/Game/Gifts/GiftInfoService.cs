using Solvira.ApiTypes.Gift;
using Solvira.GiftSendingEventStructs;
using Solvira.Net;

namespace Solvira.Core.Gift;

/// <summary>Knows which gifts there are, and what the server asks and gives for each.</summary>
public interface IGiftInfoService
{
    /// <summary>In the order in which they are offered, also those whose time is over. The gifts of events stand apart.</summary>
    IReadOnlyList<GiftItemData> GiftItems { get; }

    /// <summary>Null when the server does not offer it.</summary>
    GiftItemDetail? GetGiftDetail(string giftId);

    /// <summary>Asks the server unless it has answered before. Says whether it offers anything.</summary>
    Task<bool> EnsureGiftList();
}

/// <inheritdoc cref="IGiftInfoService"/>
public sealed class GiftInfoService : IGiftInfoService, IInitializable, IDisposable
{
    private readonly Dictionary<string, GiftItemDetail> _giftDetails = [];

    public IReadOnlyList<GiftItemData> GiftItems { get; private set; } = [];

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    public void Initialize()
    {
        GiftItems = [.. GiftListing.LoadAll().Where(static gift => !GiftSendingEventSelector.ContainsGiftId(gift.gift_id!)).Select(GiftItemData.From)];
        MessageBus.AddListener<AuthSignInEvent>(OnSignIn);
    }

    public void Dispose() => MessageBus.RemoveListener<AuthSignInEvent>(OnSignIn);

    public GiftItemDetail? GetGiftDetail(string giftId) => _giftDetails.GetValueOrDefault(giftId);

    public async Task<bool> EnsureGiftList()
    {
        if (_giftDetails.Count == 0)
            await FetchGiftList();
        return _giftDetails.Count > 0;
    }

    private async void OnSignIn(AuthSignInEvent message)
    {
        try
        {
            await FetchGiftList();
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Gift list fetch failed. " + error.Message);
        }
    }

    private async Task FetchGiftList()
    {
        foreach (GiftItemDetail gift in (await ApiRepository.GetGiftList())?.gifts ?? [])
            _giftDetails[gift.gift_id!] = gift;
    }
}
