using System.Runtime.CompilerServices;
using Solvira.Net;
using Solvira.Store;

namespace Solvira.ApiTypes.Purchase;

/// <summary>What a package on offer holds: as its body says, or else the store's listing with the same id.</summary>
public static class SpecialPackageContents
{
    /// <summary>Each package is looked up once, and a missing listing is told once.</summary>
    private static readonly ConditionalWeakTable<SpecialPackageItem, StrongBox<SpecialPackageItemConfigData?>> Listings = [];

    extension(SpecialPackageItem item)
    {
        public string? ProductId => item.package_body == null ? item.FindConfigData()?.ProductId : item.product_id;

        public int ValueMultiplier => item.package_body?.value_multiplier ?? item.FindConfigData()?.ValueMultiplier ?? 0;

        public int Energy => item.package_body?.energy ?? item.FindConfigData()?.Energy ?? 0;

        public int Coin => item.package_body?.coin ?? item.FindConfigData()?.Coin ?? 0;

        public int Diamond => item.package_body?.diamond ?? item.FindConfigData()?.Diamond ?? 0;

        public int DialogueTicket => item.package_body?.dialogue_ticket ?? item.FindConfigData()?.DialogueTicket ?? 0;

        public IReadOnlyList<string> ElementIds => item.FindConfigData()?.ElementIds ?? [];

        public bool IsConfigDataExist => item.FindConfigData() != null;

        /// <summary>Still on offer, and known what it holds.</summary>
        public bool IsValid() => item.GetCooltime() >= 1 && (item.package_body != null || item.IsConfigDataExist);

        /// <summary>The seconds left, negative once the offer is over.</summary>
        public long GetCooltime() => (long)(item.GetExpiredDate() - Stage.Current.Clock.Now).TotalSeconds;

        /// <summary>The end of the offer in local time. What has no readable end is long over.</summary>
        public DateTime GetExpiredDate() =>
            string.IsNullOrEmpty(item.package_id) || !ServerTime.TryParse(item.expired, out DateTime end) ? DateTime.MinValue : end;

        public SpecialPackageItemConfigData? FindConfigData() => item.package_body != null
            ? null
            : Listings.GetValue(item, static item => new(FindConfigData(item.package_id))).Value;
    }

    public static SpecialPackageItemConfigData? FindConfigData(string? packageId)
    {
        if (string.IsNullOrEmpty(packageId))
        {
            Log.Error("Empty special package id");
            return null;
        }

        SpecialPackageItemConfigData? listing = DiContainer.Get<IStoreConfigService>()?.SpecialPackages.FirstOrDefault(package => package.Id == packageId);
        if (listing == null)
            Log.Error("Special package config not found for packageId: " + packageId);
        return listing;
    }
}
