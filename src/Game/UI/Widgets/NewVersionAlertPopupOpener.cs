using Solvira.Title;

namespace Solvira.UI.Widgets;

/// <summary>A button that says where the newest version is.</summary>
public sealed class NewVersionAlertPopupOpener(Button button) : Component
{
    protected override void Created() => button.Clicked += Open;

    protected override void Destroyed() => button.Clicked -= Open;

    private static void Open() => DiContainer.Get<IWindowSystem>()?
        .Open(new NewVersionAlertPopupArgs()).Forget();
}
