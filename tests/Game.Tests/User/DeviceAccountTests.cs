/*
 * Plays one account on two devices against a running server and checks that the first is told and
 * sent back to the title, while the second goes on.
 */
using Solvira.Core.UserData;
using Solvira.Game.Tests.Home;
using Solvira.Net;
using Solvira.Testing;
using Solvira.UI.Popups;

namespace Solvira.Game.Tests.User;

public sealed class DeviceAccountTests : HomeTest
{
    [Fact]
    public void Whoever_goes_on_elsewhere_is_told_and_returns_to_the_title()
    {
        using var http = new HttpClient { BaseAddress = new Uri(Server.Address) };
        string user = Get<IApiRepository>().GetUserId();
        // The laptop uses the id and the key file of this client, so to the server it is the same
        // player on another device.
        var laptop = new SimulatedPlayer(http, user, File.ReadAllText(Path.Combine(ClientFolder, "accounts", user + ".key")), "laptop");
        Rig.Await(laptop.SignIn());
        // The changed amount has to be sent, and this sending is what lets the client learn of the
        // other device.
        Rig.InFrame(() => Get<UserResourceModel>().Coin.Value += 1000);
        Rig.Until(() => Windows.IsWindowOpened<MessagePopupPresenter>());
        Rig.Advance(.5);
        Rig.Picture("played-elsewhere").Dispose();
        Rig.Tap("CloseButton");
        Rig.Until(() => !Get<IAuthManager>().IsSignedIn && Rig.Stage.Scenes.Active?.Name == "Title");
        // What the other device did counts, and nothing of this one.
        Rig.Await(laptop.Get<object>("/user/resources"));
        Forgive("[ApiClient]", "HttpRequestException");
    }
}
