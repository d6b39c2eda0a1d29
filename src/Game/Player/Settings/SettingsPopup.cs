using Solvira.UI;

namespace Solvira.Home.Windows;

/// <summary>Lets the player change the game to their liking. Everything counts at once; there is nothing to confirm.</summary>
public sealed class SettingsPopupPresenter : WindowPresenter<SettingsPopupWindow, WindowModel>
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    protected override void OnInitialize(IWindowArgs? args)
    {
        var account = new AccountPage(WindowSystem, Leave);
        _heard.Add<AuthFailedEvent>(account.OnAuthFailed);
        View.SetPages(GamePage.Build(MessageBus), LanguagePage.Build(), RemindersPage.Build(), account.Build());
    }

    protected override void OnDestroyWindow() => _heard.Clear();

    /// <summary>Nothing of the player may be seen any more when they have signed out.</summary>
    private void Leave()
    {
        WindowSystem.CloseWindow(this);
        CloseImmediately();
    }
}

/// <summary>Four pages behind index tabs.</summary>
public sealed class SettingsPopupWindow : WindowBase, ITemplate
{
    private const float TopEdge = 320;

    private static readonly string[] Tabs = [HomeUIKeys.GameSettings, HomeUIKeys.LanguageAndSound, HomeUIKeys.Notification, HomeUIKeys.Account];

    private readonly Node[] _pages = [.. Tabs.Select(static tab => Kit.Column(0))];

    public static Node Build()
    {
        var window = new SettingsPopupWindow { CloseButton = new Button() };
        var open = new ToggleGroup();
        Node sheet = Kit.Sheet((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.HomeSettings), window.CloseButton, window._pages);
        sheet.Add(open);
        // The pages differ in height, and their tabs must stay where the finger is.
        return Kit.Popup(window, Kit.Tabbed(sheet, [.. Tabs.Select(Tab)]).At(Place.Top(TopEdge, 1000, 0)));

        Node Tab(string name, int index)
        {
            Node page = window._pages[index];
            page.Active = index == 0;
            return Kit.Tab(name, new Toggle(isOn => page.Active = isOn) { Group = open, IsOn = index == 0 }, (LOCALIZATION_DATA_TABLE.HomeUI, name));
        }
    }

    /// <summary>Fills the pages in the order of their tabs.</summary>
    internal void SetPages(params ReadOnlySpan<Node> pages)
    {
        for (int i = 0; i < pages.Length; i++)
            _pages[i].Add(pages[i]);
    }
}
