using Solvira.ApiTypes.Purchase;
using Solvira.Core.UserData;
using Solvira.Home;
using Solvira.Home.Windows;
using Solvira.UI;

namespace Solvira.Store;

/// <summary>Hangs at the edge of the home screen as long as there is a package to win, with the time left for it.</summary>
internal static class SpecialPackageButton
{
    public static Node Build()
    {
        var left = new Label();
        Node button = HomeScene.Waiting("SpecialPackageButton", "package", SpecialPackagePopupOpener.OnClickButton);
        button.Add(new Node("Left", Place.Bottom(-22, 132, 40))
        {
            Surfaces.Glass(20),
            Kit.Text(left, Theme.Tiny, Theme.OnDark, TextAlign.Center),
        });
        button.Add(new SpecialPackageRemainingTimeTextSetter(left));
        button.Add(new SpecialPackageActiveObject());
        return button;
    }
}

/// <summary>Shows its node only while there is a package to win.</summary>
public sealed class SpecialPackageActiveObject : Component
{
    private static SpecialPackageModel Packages => DiContainer.Get<SpecialPackageModel>()!;

    protected override void Created()
    {
        Packages.OnPackageListUpdated += Show;
        Show();
    }

    protected override void Destroyed() => Packages.OnPackageListUpdated -= Show;

    private void Show() => Node.Active = Packages.IsPackageExist;
}

/// <summary>Opens the package that ends first.</summary>
public static class SpecialPackagePopupOpener
{
    public static void OnClickButton()
    {
        if (DiContainer.Get<SpecialPackageModel>()!.GetEarliestExpiringItem() is not { } package)
        {
            Log.Warning("Special package item not found.");
            return;
        }

        DiContainer.Get<UserSettingsData>()!.AddOpenedSpecialPackage(package.ProductId);
        DiContainer.Get<IWindowSystem>()!.OpenOnce(new SpecialPackagePopupArgs(package));
    }
}

/// <summary>Counts down how long the package can be won that ends first.</summary>
public sealed class SpecialPackageRemainingTimeTextSetter : Component
{
    private readonly Countdown _countdown;

    public SpecialPackageRemainingTimeTextSetter(Label text) => _countdown = new(seconds => text.Text = TimeExtensions.FormatTime(seconds), Packages.FetchSelf);

    private static SpecialPackageModel Packages => DiContainer.Get<SpecialPackageModel>()!;

    protected override void Created()
    {
        Packages.OnPackageListUpdated += OnPackageListUpdated;
        OnPackageListUpdated();
    }

    protected override void Destroyed()
    {
        Packages.OnPackageListUpdated -= OnPackageListUpdated;
        _countdown.Cancel();
    }

    private void OnPackageListUpdated()
    {
        if (Packages.GetEarliestExpiringItem() is { } package)
            _countdown.Start(package.GetCooltime());
        else
            _countdown.Cancel();
    }
}
