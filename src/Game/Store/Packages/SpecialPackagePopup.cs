/*
 * Opens a window for one special package, with its contents, its multiplier and a countdown that
 * closes the window when it ends. The presenter checks the package, fills the window through its
 * setters and owns the countdown; the window only builds the layout and shows what it is given.
 */
using System.Globalization;
using Solvira.ApiTypes.Purchase;
using Solvira.Store;
using Solvira.UI;

namespace Solvira.Home.Windows;

/// <param name="Item">The package to show.</param>
public sealed record SpecialPackagePopupArgs(SpecialPackageItem Item) : IWindowArgs<SpecialPackagePopupPresenter>;

/// <summary>Shows a package that the player can win, and how much time is left for that. When there is none, it closes.</summary>
public sealed class SpecialPackagePopupPresenter : WindowPresenter<SpecialPackagePopupWindow, WindowModel, SpecialPackagePopupArgs>
{
    /// <summary>
    /// Stays null when the package was no longer valid on opening, so OnDispose has to allow for
    /// that.
    /// </summary>
    private Countdown? _countdown;

    protected override void OnInitialize(SpecialPackagePopupArgs args)
    {
        SpecialPackageItem package = args.Item;
        if (!package.IsValid())
        {
            // The wait of a frame inside lets OnInitialize return before the window is closed.
            CloseLater().Forget();
            return;
        }

        Analytics.LogSpecialPackageEvent(Analytics.kSpecialPackageShown, package.package_id, Analytics.kSourcePopup);
        View.SetMultiplierValueText(package.ValueMultiplier);
        View.SetPackage(package);
        _countdown = new(View.SetRemainingTimeText, () => WindowSystem.CloseWindowOnly(this));
        // Starts from whole seconds, at least 1, since IsValid has turned away anything less.
        _countdown.Start(package.GetCooltime());
    }

    protected override void OnDispose()
    {
        base.OnDispose();
        // Otherwise the countdown could go on setting text in a window that is gone, or close it a
        // second time.
        _countdown?.Cancel();
    }

    private async Task CloseLater()
    {
        await Wait.Frame();
        WindowSystem.CloseWindowOnly(this);
    }
}

public sealed class SpecialPackagePopupWindow : WindowBase, ITemplate
{
    private readonly Label _multiplierValueText = new();
    private readonly Label _remainingTimeText = new();
    private readonly PackageGoods _goods = new(Theme.Title);

    public static Node Build()
    {
        var window = new SpecialPackagePopupWindow { CloseButton = new Button() };
        return Kit.Popup(window, Kit.Tag(
            Kit.Column(Gap.M,
                window._goods.Parcel().At(Place.Middle(300, 300)),
                Kit.Text(window._multiplierValueText, Theme.Title, align: TextAlign.Center),
                Centered(window._goods.Build()),
                Kit.Text((LOCALIZATION_DATA_TABLE.StoreUI, StoreUIKeys.SpecialPackageHow), align: TextAlign.Center),
                Centered(Kit.Timer(window._remainingTimeText))),
            Kit.Button("CloseButton", window.CloseButton, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PopupUnderstood))));
    }

    /// <summary>
    /// Puts the number in place of "multiplier" in the localized text, so each language decides
    /// where it stands.
    /// </summary>
    public void SetMultiplierValueText(int multiplier) => _multiplierValueText.Text = LanguageSettingHelper.SwitchTextKey(
        LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.MultipleTimes),
        new Dictionary<string, string> { ["multiplier"] = multiplier.ToString(CultureInfo.InvariantCulture) });

    /// <summary>
    /// Amounts of zero or less are hidden, and of the package's elements only the first is
    /// pictured.
    /// </summary>
    public void SetPackage(SpecialPackageItem package) => _goods.Show(package);

    public void SetRemainingTimeText(long seconds) => _remainingTimeText.Text = TimeExtensions.FormatTime(seconds);

    /// <summary>
    /// The spaces on both sides share the spare width and so hold the line in the middle.
    /// </summary>
    private static Node Centered(Node line) => Kit.Row(0, Kit.Space(), line, Kit.Space());
}
