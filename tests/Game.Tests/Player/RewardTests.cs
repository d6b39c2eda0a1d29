/*
 * Covers the login calendar and presents from promotion codes, through the real windows and a
 * server that the tests can stop. The calendar tests first put a server answer into the login
 * rewards service and then call Open, because the window has to show that state. Results are read
 * from the calendar's stamps and buttons, and from the player's resources.
 */
using Solvira.ApiTypes.User;
using Solvira.Core.Rewards.LoginRewards;
using Solvira.Core.Rewards.SpecialRewards;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Game.Tests.Home;
using Solvira.Home.Windows;
using Solvira.Net;

namespace Solvira.Game.Tests.Player;

/// <summary>What the player gets for coming by, and what the server gives besides.</summary>
public sealed class RewardTests : HomeTest
{
    private static ILoginRewardsService Calendar => Get<ILoginRewardsService>();

    private static UserResourceModel Player => Get<UserResourceModel>();

    /// <summary>
    /// The calendar has seven days and starts over. Ten rewards are one full round and three days,
    /// so three stamps show and Day4 is offered. After seven, the stamps stay for the rest of that
    /// day, and the next day begins again at Day1. A reward taken today (daysAgo 0) leaves no
    /// button to press.
    /// </summary>
    [Theory]
    [InlineData(0, null, 0, 1)]
    [InlineData(3, 1, 3, 4)]
    [InlineData(3, 0, 3, 0)]
    [InlineData(7, 0, 7, 0)]
    [InlineData(7, 1, 0, 1)]
    [InlineData(10, 3, 3, 4)]
    public void The_next_day_is_offered_however_long_the_player_was_away(int rewards, int? daysAgo, int stamps, int offered)
    {
        string? last = daysAgo == null ? null : $"{Rig.Clock.Now.AddDays(-daysAgo.Value):yyyy-MM-dd}";
        Rig.InFrame(() => Calendar.SetLoginRewards(new UserSignInResponse { last_login_reward_no = rewards, last_login_reward_date = last }));
        Open();
        Assert.Equal(stamps, Rig.Find("Days").GetAll<Stamp>().Count(stamp => stamp.IsActive));
        Assert.Equal(offered == 0 ? [] : [$"Day{offered}"], Enumerable.Range(1, 7).Select(day => $"Day{day}").Where(day => Rig.Find(day).Get<Button>()!.Interactable));
        Rig.Picture($"calendar-{rewards}-{daysAgo}").Dispose();
    }

    [Fact]
    public void A_day_is_paid_once_also_when_the_connection_broke()
    {
        int coins = Player.Coin.Value;
        Rig.InFrame(() => Calendar.SetLoginRewards(new()));
        Open();
        StopServer();
        Rig.Tap("Day1");
        Rig.Advance(1);
        Assert.Equal(coins, Player.Coin.Value);
        RestartServer();
        // Nothing is tapped again: the claim made while the server was away has to go through by
        // itself once it is back.
        Rig.Until(() => Player.Coin.Value == coins + 200, 30);

        // Whoever claims the same day on another device gets nothing more.
        Do(() => Get<IApiRepository>().ClaimLoginRewards(Rig.Clock.Now.Date));
        // Fetches the balance from the server, so that a second payment there would show up in the
        // comparison.
        Do(Get<IUserResourceService>().FetchUserResources);
        Assert.Equal(coins + 200, Player.Coin.Value);
    }

    [Fact]
    public void A_code_brings_a_present_that_shows_at_home()
    {
        // Nobody gets presents before they know their way around.
        Rig.InFrame(() => Progress.SetCompletedStoryIds(StoryPoint.Before("story_01_018").Stories, ["tutorial_05"]));
        Rig.InFrame(() => Get<IAuthManager>().SetPromotionCode("ninestamps"));
        Rig.Until(() => Windows.IsWindowOpened<SpecialRewardsPresenter>());
        Rig.Until(() => Player.DialogueTicket.Value == 13);
        Rig.Picture("special-reward").Dispose();
        // The window has already taken the present, so none may be left to show a second time.
        Assert.False(Get<ISpecialRewardsService>().TryPop(out _));
    }

    private void Open()
    {
        Rig.Tap("MoreButton");
        Rig.Advance(.5);
        Rig.Tap("home_calendar");
        Rig.Until(() => Windows.IsWindowOpened<LoginRewardsPresenter>());
        Rig.Advance(.5);
    }
}
