/*
 * Holds its own copy of the packages on offer. Each SetPackages call replaces the whole list: null
 * or an empty list leaves it empty, while a filled one logs each package as available and then
 * raises OnPackageListUpdated.
 */
using Solvira.ApiTypes.Purchase;

namespace Solvira.Store;

/// <summary>The packages that the server offers this player for a while.</summary>
public sealed class SpecialPackageModel
{
    private readonly List<SpecialPackageItem> _specialPackages = [];

    public event Action? OnPackageListUpdated;

    public IReadOnlyList<SpecialPackageItem> SpecialPackages => _specialPackages;

    public void SetPackages(IReadOnlyList<SpecialPackageItem>? packages)
    {
        _specialPackages.Clear();
        if (packages is not { Count: > 0 })
            return;
        _specialPackages.AddRange(packages);
        foreach (SpecialPackageItem package in packages)
            Analytics.LogSpecialPackageEvent(Analytics.kSpecialPackageAvailable, package.package_id, null);
        OnPackageListUpdated?.Invoke();
    }
}
