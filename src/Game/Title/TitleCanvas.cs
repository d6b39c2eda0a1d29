using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.UI;

namespace Solvira.Title;

/// <summary>The first thing a player sees, and the way from there to the home screen.</summary>
public sealed class TitleCanvas : Component
{
    private readonly Node _loginButtons;
    private readonly DownloadProgressComponent _progress;

    private TitleCanvas(Node loginButtons, DownloadProgressComponent progress) => (_loginButtons, _progress) = (loginButtons, progress);

    public static Node Build()
    {
        var guest = new Button { Clicked = () => DiContainer.Get<IAuthManager>()!.SignInAnonymously() };
        Node buttons = Kit.Column(Gap.M, Kit.Button("GuestButton", guest, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.PlayAsGuest), height: 128))
            .At(Place.Bottom(192, 680, 128));
        buttons.Active = false;
        Node progress = DownloadProgressComponent.Build().At(Place.Bottom(180, 800, 100));
        return new Node("Title")
        {
            new TitleCanvas(buttons, progress.Get<DownloadProgressComponent>()!),
            new Node("Background") { new Picture(TitleArt.Find("Backgrounds/main")) { Fit = PictureFit.Cover } },
            buttons,
            progress,
            Kit.Text("v" + ApiSettings.Current.AppVersion, Theme.Tiny, Theme.OnDark.Strong(.6f), TextAlign.Center).At(Place.BottomRow(76, 34)),
        };
    }

    protected override void Started() => new Boot(_loginButtons, _progress).Run().Forget();
}
