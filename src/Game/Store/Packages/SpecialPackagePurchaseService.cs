/*
 * Fetches the special packages through ApiRepository and hands them to SpecialPackageModel, which
 * holds the list; reading and removal go straight to that model, so the service keeps no copy of
 * its own.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.Net;

namespace Solvira.Store;

/// <summary>Keeps the store's special packages as the server has them.</summary>
public interface ISpecialPackagePurchaseService
{
    IReadOnlyList<SpecialPackageItem> SpecialPackages { get; }

    Task LoadSpecialPackageList();

    void RemoveSpecialPackageItem(string packageId);
}

/// <inheritdoc cref="ISpecialPackagePurchaseService"/>
public sealed class SpecialPackagePurchaseService : ISpecialPackagePurchaseService
{
    public IReadOnlyList<SpecialPackageItem> SpecialPackages => SpecialPackageModel.SpecialPackages;

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private SpecialPackageModel SpecialPackageModel { get; set; } = null!;

    /// <summary>
    /// Null reaches the model when the answer or its list is missing; an exception from the request
    /// leaves the model as it was.
    /// </summary>
    public async Task LoadSpecialPackageList() => SpecialPackageModel.SetPackages((await ApiRepository.GetSpecialPackageList())?.packages);

    public void RemoveSpecialPackageItem(string packageId) => SpecialPackageModel.RemoveAll(packageId);
}
