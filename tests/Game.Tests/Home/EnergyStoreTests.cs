/*
 * Plays the energy window on the home screen by taps and by moving the rig's clock, and compares
 * the player's energy and diamonds with what they were before. PassTimeUntil sets the hour on
 * which a free meal depends, and has to run before Open when a meal is to be claimed. Open leaves
 * the window on screen with its questions answered, and Buy goes through the payment and its
 * confirmation. Amounts are read after Open and compared as differences, so the tests need no
 * fixed starting balance.
 */
using Solvira.Core.Localization;
using Solvira.Core.UserData;
using Solvira.Home.Windows;
using Solvira.Net;
using Solvira.UI.Popups;

namespace Solvira.Game.Tests.Home;

public sealed class EnergyStoreTests : HomeTest
{
    private static UserResourceModel Player => Get<UserResourceModel>();

    /// <summary>
    /// Each meal ends before its last hour begins: 7 and 9 are served but 10 is not, 17 and 19 are
    /// served but 20 is not.
    /// </summary>
    [Theory]
    [InlineData(6, false)]
    [InlineData(7, true)]
    [InlineData(9, true)]
    [InlineData(10, false)]
    [InlineData(17, true)]
    [InlineData(19, true)]
    [InlineData(20, false)]
    public void Energy_is_served_at_breakfast_and_at_supper(int hour, bool served)
    {
        PassTimeUntil(hour);
        Assert.Equal(served, EnergyStorePresenter.NowInLimitedTime);
    }

    [Fact]
    public void A_meal_is_taken_once_and_waits_for_a_server_that_is_away()
    {
        PassTimeUntil(17);
        Open();
        int energy = Player.Energy.Value;
        // The server goes away after Open has its answers and before the tap, so only the claim
        // itself fails.
        StopServer();
        Rig.Tap("ClaimButton");
        Rig.Until(() => Windows.IsWindowOpened<MessagePopupPresenter>(), 30);
        RestartServer();
        Rig.Advance(1);
        Rig.Tap("CloseButton");
        Rig.Advance(1);
        Rig.Tap("ClaimButton");
        // Exactly 100 more shows that the failed claim neither paid nor used up the meal.
        Rig.Until(() => Player.Energy.Value == energy + 100, 30);
        Rig.Until(() =>
        {
            // Until the energy has flown to its place, nobody serves.
            Rig.Tap("ClaimButton");
            return Windows.IsWindowOpened<MessagePopupPresenter>();
        });
        Assert.Equal(energy + 100, Player.Energy.Value);
    }

    [Fact]
    public void Diamonds_buy_energy_while_there_are_enough()
    {
        Open();
        (int energy, int diamonds) = (Player.Energy.Value, Player.Diamond.Value);
        Buy();
        Rig.Until(() => (Player.Energy.Value, Player.Diamond.Value) == (energy + 100, diamonds - 20));
        // This purchase goes as far as the confirmation and is then refused, so the numbers stay
        // at one payment of 20. The starting diamonds have to cover one price but not two.
        Buy();
        Assert.Equal((energy + 100, diamonds - 20), (Player.Energy.Value, Player.Diamond.Value));
        Assert.True(Windows.IsWindowOpened<MessagePopupPresenter>());
    }

    [Fact]
    public void Friends_are_invited_by_a_link()
    {
        Rig.InFrame(() => Get<UserSettingsData>().SetLanguage(SystemLanguage.Korean));
        Open();
        Rig.Tap("InviteFriendsBanner");
        Rig.Until(() => Windows.IsWindowOpened<InviteFriendsPresenter>() && !Windows.IsWindowOpened<EnergyStorePresenter>());
        Rig.Advance(.5);
        Rig.Tap("InviteButton");
        Rig.Until(() => Windows.IsWindowOpened<ShareSheetPresenter>());
        // The code is asked for once more, so this also needs the server to give the same code
        // twice.
        Assert.EndsWith("?code=" + Rig.Await(Get<IApiRepository>().GetNewInviteCode)!.code, Rig.Stage.Platform.Clipboard);
        Rig.Advance(.5);
        Rig.Tap("CloseButton");
        Rig.Advance(.5);

        // The server may know better than the list, and says so in the player's language.
        Rig.InFrame(() => Rig.Stage.Root.GetBelow<InviteFriendsWindow>()!.SetFriends([new() { code = "friend", user_name = "<b>Kim", progress = 1, available = true }]));
        Rig.Advance(.1);
        Rig.Picture("invited-friends");
        Rig.Tap("ClaimButton");
        Rig.Until(() => Windows.IsWindowOpened<MessagePopupPresenter>());
        Assert.Contains(Rig.Stage.Root.GetAll<Label>(), static label => label.Text == "친구가 아직 거기까지 진행하지 않았어요.");
        Rig.InFrame(() => Get<UserSettingsData>().SetLanguage(SystemLanguage.English));
    }

    /// <summary>
    /// Goes forward only, and keeps the minutes: from 15 to 6 it is (6 - 15 + 24) % 24 = 15 hours,
    /// and from 6 to 6 none.
    /// </summary>
    private void PassTimeUntil(int hour) => Rig.Clock.Advance((hour - Rig.Clock.Now.Hour + 24) % 24 * 3600);

    private void Open()
    {
        if (!Windows.IsWindowOpened<EnergyStorePresenter>())
            Rig.Tap("EnergyButton");
        Rig.Until(() => Windows.IsWindowOpened<EnergyStorePresenter>());
        // It asks twice, and is answered before whoever asks later.
        for (int i = 0; i < 2; i++)
        {
            Rig.Await(() => Get<IApiRepository>().GetLastDailyEnergy());
            Rig.Advance(.5);
        }
    }

    /// <summary>
    /// Returns without looking at the outcome, because the same steps serve a purchase that
    /// succeeds and one that is refused.
    /// </summary>
    private void Buy()
    {
        Rig.Tap("PayDiamondsButton");
        Rig.Until(() => Windows.IsWindowOpened<ConfirmPopupPresenter>());
        Rig.Advance(.5);
        Rig.Tap("ConfirmButton");
        Rig.Advance(1);
    }
}
