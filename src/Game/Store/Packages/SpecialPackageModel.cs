using Solvira.ApiTypes.Purchase;

namespace Solvira.Store;

/// <summary>The packages that the server offers this player for a while.</summary>
public sealed class SpecialPackageModel
{
    private readonly List<SpecialPackageItem> _specialPackages = [];

    /// <summary>The list is another one now.</summary>
    public event Action? OnPackageListUpdated;

    public IReadOnlyList<SpecialPackageItem> SpecialPackages => _specialPackages;

    public int PackageCount => _specialPackages.Count;

    public bool IsPackageExist => PackageCount > 0;

    public void SetPackages(IReadOnlyList<SpecialPackageItem>? packages)
    {
        bool hadAny = IsPackageExist;
        _specialPackages.Clear();
        _specialPackages.AddRange(packages ?? []);
        foreach (SpecialPackageItem package in _specialPackages)
            Analytics.LogSpecialPackageEvent(Analytics.kSpecialPackageAvailable, package.package_id, null);
        if (hadAny || IsPackageExist)
            OnPackageListUpdated?.Invoke();
    }

    /// <summary>Drops what is over.</summary>
    public void FetchSelf() => Remove(static package => package is null || !package.IsValid());

    public void RemoveAll(string packageId) => Remove(package => package?.package_id == packageId);

    public void ClearPackageItems() => _specialPackages.Clear();

    /// <summary>The package with the least time left, or null when none has any.</summary>
    public SpecialPackageItem? GetEarliestExpiringItem() => Running.MinBy(static package => package.GetCooltime());

    /// <summary>The package with the most time left, or null when none has any.</summary>
    public SpecialPackageItem? GetLatestExpiringItem() => Running.Reverse().MaxBy(static package => package.GetCooltime());

    private IEnumerable<SpecialPackageItem> Running => _specialPackages.Where(static package => package.GetCooltime() > 0);

    private void Remove(Predicate<SpecialPackageItem?> match)
    {
        if (_specialPackages.RemoveAll(match) > 0)
            OnPackageListUpdated?.Invoke();
    }
}
