/*
 * Rebuilds a column of package cards when StoreDataLoaded arrives, and lets a card take itself
 * away when its time is up. The section reads the list from ISpecialPackagePurchaseService, drops
 * invalid packages from it and passes the valid ones to SetItemData, which fills the card and
 * starts its countdown. Section and expired card both remove by package id, so the service's list
 * loses what the screen no longer offers.
 */
using Solvira.ApiTypes.Purchase;
using Solvira.UI;

namespace Solvira.Store;

/// <summary>The packages that the player can win at the moment, one below the other.</summary>
public sealed class SpecialPackageSection : Component
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    /// <summary>
    /// Survives a rebuild of the cards, so an id is reported as shown once per section, however
    /// often the store's data loads.
    /// </summary>
    private readonly HashSet<string> _shownPackageIds = [];
    private readonly Node _cards = Kit.Column(Gap.M);

    private static ISpecialPackagePurchaseService Service => DiContainerStore.Get<ISpecialPackagePurchaseService>()!;

    public static Node Build()
    {
        var section = new SpecialPackageSection();
        return new(nameof(SpecialPackageSection)) { section, new VerticalGroup(), section._cards };
    }

    protected override void Created() => _heard.Add<StoreDataLoaded>(_ => CreateStoreItems());

    protected override void Destroyed() => _heard.Clear();

    private void CreateStoreItems()
    {
        _cards.DestroyChildren();
        // The copy lets the loop go on while RemoveSpecialPackageItem changes the list behind it.
        foreach (SpecialPackageItem package in Service.SpecialPackages.ToArray())
        {
            string id = package.package_id ?? "";
            if (!package.IsValid())
            {
                Service.RemoveSpecialPackageItem(id);
                continue;
            }

            DiContainerStore.Get<IStoreWidgetFactory>()!.Instantiate<SpecialPackageStoreItem>(_cards).SetItemData(package);
            if (_shownPackageIds.Add(id))
                Analytics.LogSpecialPackageEvent(Analytics.kSpecialPackageShown, id, Analytics.kSourceStore);
        }

        // Hides the section when no package passed the check.
        Node.Active = _cards.Children.Count > 0;
    }
}

/// <summary>What a package holds, how it is won, and how much time is left for that.</summary>
public sealed class SpecialPackageStoreItem : Component, ITemplate
{
    private readonly Label _titleText = new();
    private readonly Label _bonusText = new();
    private readonly Label _timerText = new();
    private readonly PackageGoods _goods = new(Theme.Label);
    private readonly Countdown _countdown;
    private string _packageId = "";

    public SpecialPackageStoreItem() => _countdown = new(seconds => _timerText.Text = TimeExtensions.FormatTime(seconds), OnExpired);

    public static Node Build()
    {
        var item = new SpecialPackageStoreItem();
        Node header = Kit.Row(Gap.M, Kit.Text(item._titleText, Theme.Name).Wide(), Kit.Timer(item._timerText));
        Node words = Kit.Column(Gap.S, header, item._goods.Build(), Kit.Text((LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.SpecialPackageHow), Theme.Small, Theme.Quiet));
        Node card = Kit.Entry(Kit.Slot(item._goods.Parcel(), 190), words);
        card.Name = nameof(SpecialPackageStoreItem);
        card.Add(item);
        card.Add(PackageGoods.Badge(item._bonusText));
        return card;
    }

    public void SetItemData(SpecialPackageItem package)
    {
        _packageId = package.package_id ?? "";
        // An id with "newbie" in it, in exactly this case, gets the starter title; any other, even
        // an empty one, gets the general title.
        _titleText.Text = LanguageSettingHelper.GetLocalizedString(
            LOCALIZATION_DATA_TABLE.StoreUI, _packageId.Contains("newbie", StringComparison.Ordinal) ? StoreUIKeys.StarterPackage : StoreUIKeys.SpecialPackage);
        _bonusText.Text = $"{package.ValueMultiplier}X";
        _goods.Show(package);
        _countdown.Start(package.GetCooltime());
    }

    /// <summary>
    /// Without this the countdown could still call OnExpired for a card that is already gone.
    /// </summary>
    protected override void Destroyed() => _countdown.Cancel();

    private void OnExpired()
    {
        // Leaving the list as well keeps the next CreateStoreItems from meeting this package
        // again, unless a load brings it back.
        DiContainerStore.Get<ISpecialPackagePurchaseService>()?.RemoveSpecialPackageItem(_packageId);
        Node.Destroy();
    }
}
