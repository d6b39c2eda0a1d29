using Solvira.ApiTypes.Purchase;
using Solvira.Core.UserData;
using Solvira.Net;

namespace Solvira.Store;

/// <summary>Diamonds from the store. They are never sold: an advert or a ticket brings some.</summary>
public interface IDiamondPurchaseService
{
    Task LoadDiamondCooltime();

    /// <summary>Seconds to wait; none or less when they can be had now.</summary>
    long GetDiamondCooltime(PaymentMethod type);

    /// <summary>Gives what an advert or a ticket brings, and answers whether there was anything to give.</summary>
    Task<bool> PurchaseDiamond(PaymentMethod type, string productId, int amount);

    /// <summary>Takes over what the server gave for an advert.</summary>
    void ApplyRewardedAdDiamond(int balance);
}

/// <inheritdoc cref="IDiamondPurchaseService"/>
public sealed class DiamondPurchaseService : IDiamondPurchaseService
{
    private DateTime _rewardedAdAvailable = Now;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private UserResourceModel UserResourceModel { get; set; } = null!;

    private static DateTime Now => Stage.Current.Clock.Now;

    public async Task LoadDiamondCooltime()
    {
        RewardedAdCooltimeResponse? answer = await ApiRepository.GetRewardedAdCooltime();
        _rewardedAdAvailable = Now.AddSeconds(answer?.wait_time ?? 0);
        MessageBus.Fire<DiamondCooltimeLoaded>();
    }

    public long GetDiamondCooltime(PaymentMethod type) => type == PaymentMethod.WatchAd ? (long)(_rewardedAdAvailable - Now).TotalSeconds : -1;

    public async Task<bool> PurchaseDiamond(PaymentMethod type, string productId, int amount)
    {
        Purchases.Report("diamond", type);
        if (type != PaymentMethod.WatchAd)
        {
            Log.Error("Unsupported payment method: " + type);
            return false;
        }

        await Wait.Frame();
        UserResourceModel.AddDiamond(amount, DiamondSpendType.WatchAd);
        return true;
    }

    public void ApplyRewardedAdDiamond(int balance)
    {
        Purchases.Report("diamond", PaymentMethod.WatchAd);
        UserResourceModel.Diamond.Value = balance;
    }
}
