/*
 * Turns a price into the matching call on the player's resources, one way for paying and the other
 * for being paid.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.Core.UserData;

namespace Tavrel.Game.Services;

/// <inheritdoc cref="ICurrencyService"/>
public sealed class CurrencyService : ICurrencyService
{
    [Introduce]
    private UserResourceModel UserResourceModel { get; set; } = null!;

    /// <summary>
    /// A currency not listed here counts as not paid, so callers stop before they hand anything
    /// over.
    /// </summary>
    public bool TryPay(CurrencySettings currencySettings, DiamondSpendType diamondSpendType) => currencySettings.Currency switch
    {
        CurrencyType.Soft => UserResourceModel.TryPayCoin(currencySettings.Amount),
        CurrencyType.Hard => UserResourceModel.TryPayDiamond(currencySettings.Amount, diamondSpendType),
        CurrencyType.Energy => UserResourceModel.TryPayEnergy(currencySettings.Amount),
        _ => false,
    };

    public void Sell(CurrencySettings currencySettings)
    {
        // A currency without a case adds nothing and raises no error.
        switch (currencySettings.Currency)
        {
            case CurrencyType.Soft:
                UserResourceModel.AddCoin(currencySettings.Amount);
                break;
            case CurrencyType.Hard:
                // Booked as SellItem, the same type that ElementService passes when a sale is
                // undone.
                UserResourceModel.AddDiamond(currencySettings.Amount, DiamondSpendType.SellItem);
                break;
            case CurrencyType.Energy:
                UserResourceModel.AddEnergy(currencySettings.Amount);
                break;
        }
    }
}
