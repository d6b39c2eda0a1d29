/*
 * Plays the user window: claiming a level with its rewards, claiming again after the server was
 * away, and changing the name. Experience is set directly on the player's model, while the claim
 * goes through the button and the server. Open has to come before the other taps, since it brings
 * up the window that holds the buttons. Rewards arrive over some seconds, so the tests wait before
 * they compare amounts.
 */
using Solvira.Core.Rewards.Common;
using Solvira.Core.Rewards.LevelUpRewards;
using Solvira.Core.UserData;
using Solvira.Home.Windows.UserInfo;
using Solvira.Net;
using Solvira.UI.Popups;

namespace Solvira.Game.Tests.Home;

public sealed class UserInfoTests : HomeTest
{
    private static UserResourceModel Player => Get<UserResourceModel>();

    [Fact]
    public void A_new_level_pays_what_it_promised_once()
    {
        // One short of the 100 that the first level takes, so the button is there but hidden.
        Rig.InFrame(() => Player.Experience.Value = 99);
        Open();
        Assert.False(Rig.Stage.Root.Find("LevelUpButton")!.Active);
        Rig.InFrame(() => Player.Experience.Value = 130);
        Rig.Advance(.5);
        Rig.Picture("level-up").Dispose();
        (int coins, int energy, int diamonds) = (Player.Coin.Value, Player.Energy.Value, Player.Diamond.Value);
        Rig.Tap("LevelUpButton");
        Rig.Until(() => Player.Diamond.Value > diamonds);
        Rig.Advance(.3);
        Rig.Picture("level-up-paid").Dispose();
        Rig.Advance(4);
        // The level costs 100 of the 130, so 30 are carried over. Comparing exact sums after four
        // seconds would show a reward paid twice.
        Assert.Equal((2, 30, coins + 200, energy + 30, diamonds + 3), (Player.Level.Value, Player.Experience.Value, Player.Coin.Value, Player.Energy.Value, Player.Diamond.Value));
        Assert.Contains(Get<ILevelUpRewardsService>().GetCurrentRewards(), reward => reward.RewardType == RewardType.DialogueTicketReward);
        Assert.Equal(4, Rig.Find("Section").GetAll<UserInfoLevelUpReward>().Count);

        // Tickets are the server's to give.
        int tickets = Player.DialogueTicket.Value;
        // Again enough for one level, this time the one whose rewards include tickets.
        Rig.InFrame(() => Player.Experience.Value = 200);
        Rig.Advance(.5);
        Rig.Tap("LevelUpButton");
        Rig.Until(() => Player.DialogueTicket.Value > tickets);
        Rig.Advance(4);
        // Player and server must both have three tickets more, so a ticket added only on the
        // screen would not pass.
        Assert.Equal((3, tickets + 3, tickets + 3), (Player.Level.Value, Player.DialogueTicket.Value, Rig.Await(Get<IApiRepository>().GetUserResources)!.dialogue_ticket));
    }

    [Fact]
    public void A_level_that_the_server_did_not_hear_of_can_be_claimed_again()
    {
        Rig.InFrame(() => Player.Experience.Value = 130);
        Open();
        // The window is already open, so it is the claim that finds no server.
        StopServer();
        Rig.Tap("LevelUpButton");
        Rig.Until(() => Windows.IsWindowOpened<MessagePopupPresenter>(), 60);
        Rig.Advance(.5);
        RestartServer();
        Rig.Tap("CloseButton");
        Rig.Advance(.5);
        Rig.Tap("LevelUpButton");
        // Reaching level 2 only now shows that the failed claim left the button and the experience
        // usable.
        Rig.Until(() => Player.Level.Value == 2);
        Rig.Advance(4);
    }

    [Fact]
    public void Another_name_is_asked_for_saved_and_shown()
    {
        Open();
        Rig.Tap("NameButton");
        Rig.Until(() => Windows.IsWindowOpened<InputPopupPresenter>());
        Rig.Advance(.5);
        Rig.Tap("Input");
        // Selects the present name, so that typing replaces it and does not add to it.
        Rig.Press(Key.A, command: true);
        Rig.Type("Kim");
        Rig.Tap("SendButton");
        // The service is checked first and the sheet afterwards, since a saved name need not be a
        // shown one.
        Rig.Until(() => Get<IUserProfileService>().UserName == "Kim");
        Rig.Advance(1);
        Assert.Contains(Rig.Find("Sheet").GetAll<Label>(), label => label.Text == "Kim");
    }

    private void Open()
    {
        Rig.Tap("CharacterStatusPanel");
        Rig.Until(() => Windows.IsWindowOpened<UserInfoPresenter>());
        Rig.Advance(.5);
    }
}
