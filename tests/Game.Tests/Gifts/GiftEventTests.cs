/*
 * Tests gift events from the counting of presents to the claiming of rewards. Go restarts the game
 * on a day inside the event and loads the event data, Give sends presents over the message bus,
 * and Progress and Claim ask the event service about the outcome. Go has to come first, because
 * the services of the program before the restart are gone. The theory at the top stands apart and
 * checks the period of a single gift.
 */
using Solvira.Core.Gift;
using Solvira.Core.GiftSendingEvent;
using Solvira.Core.Messages.Auth;
using Solvira.Core.Messages.Gift;
using Solvira.Core.Story;
using Solvira.Game.Tests.Story;
using Solvira.GiftSendingEventStructs;
using Solvira.UI.Loading;

namespace Solvira.Game.Tests.Gifts;

/// <summary>A player who gives presents while an event runs.</summary>
public class GiftEventTests : StoryTest
{
    private static IGiftSendingEventService Events => Get<IGiftSendingEventService>();

    /// <summary>
    /// The rows suppose a clock between 11:59 and 12:30 on 5 January 2026. An end without a time
    /// covers its whole day, while an end with a time stops at that minute. An empty bound sets no
    /// limit.
    /// </summary>
    [Theory]
    [InlineData("2026-01-05", "", true)]
    [InlineData("2026-01-06", "", false)]
    [InlineData("", "2026-01-05", true)]
    [InlineData("", "2026-01-05 11:59", false)]
    [InlineData("", "2026-01-05 12:30", true)]
    [InlineData("2025-12-01", "2026-01-04", false)]
    public void An_offer_lasts_until_the_end_of_its_last_day(string start, string end, bool isOffered) =>
        Assert.Equal(isOffered, new GiftItemData("coffee", PeriodStart: start, PeriodEnd: end).IsInPeriod);

    [Fact]
    public void Ten_gifts_bring_a_reward_that_survives_a_lost_connection()
    {
        Go(new(2026, 4, 15));
        const GiftSendingEventType flowers = GiftSendingEventType.FlowerDays2604;
        Give("f2604", 9);
        Give("coffee", 5);
        // Coffee does not belong to the event, so its five presents leave the count at 9.
        Assert.Equal((9, 10, false), Progress(flowers));
        Give("f2604", 3);
        // 9 and 3 make 12, but the count stops at the 10 that are required.
        Assert.Equal((10, 10, true), Progress(flowers));

        StopServer();
        // The server is gone, so the answer is not checked here. What matters is that the reward
        // counts as claimed at once and still does after sign-out and a fresh load.
        Claim(flowers, "");
        Assert.Equal((true, false), (Events.IsRewardClaimed(flowers), Events.IsRewardClaimable(flowers)));
        Rig.InFrame(Bus.Fire<AuthSignOutEvent>);
        RestartServer();
        GoTo(StoryPoint.Before("story_02_002"));
        Do(() => Events.LoadEventDatas());
        Assert.Equal((true, false), (Events.IsRewardClaimed(flowers), Events.IsRewardClaimable(flowers)));
    }

    [Fact]
    public void At_christmas_every_ten_gifts_bring_a_place_of_the_players_choice()
    {
        Go(new(2026, 12, 20));
        const GiftSendingEventType christmas = GiftSendingEventType.Christmas2612;
        Give("x2612", 25);
        // 25 presents hold two full tens, which pay for two claims. The third has to wait until
        // the count reaches 30.
        Assert.Equal((25, 30, true), Progress(christmas));
        Assert.True(Claim(christmas, "x2612_default_02_default"));
        Assert.True(Claim(christmas, "x2612_default_01_default"));
        Assert.False(Claim(christmas, "x2612_default_03_default"));
        Assert.False(Claim(christmas, "f2604_default_01_default"));
        Rig.ExpectErrors("Invalid reward background");
        Give("x2612", 9);
        // 25 and 9 make 34, which is cut to 30. That completes the third ten.
        Assert.Equal((30, 30, true), Progress(christmas));
        Assert.True(Claim(christmas, "x2612_default_03_default"));
        Assert.True(Events.IsRewardClaimed(christmas));
    }

    private new static (int Current, int Required, bool IsClaimable) Progress(GiftSendingEventType type)
    {
        Events.GetGiftProgress(type, out int current, out int required);
        return (current, required, Events.IsRewardClaimable(type));
    }

    private void Go(DateTime day)
    {
        // Restart takes a span and not a date, so the distance from the clock's present time is
        // handed over.
        Restart(day - Rig.Clock.Now);
        GoTo(StoryPoint.Before("story_02_002"));
        Do(() => Events.LoadEventDatas());
    }

    private void Give(string gift, int times)
    {
        // Every present gets a frame of its own. The wait afterwards lets the sending finish
        // before a test reads the progress.
        for (int i = 0; i < times; i++)
            Rig.InFrame(() => Bus.Fire(new SendGiftMessage { GiftId = gift }));
        Rig.Until(() => !LoadingManager.IsSubLoadingShowing);
    }

    private bool Claim(GiftSendingEventType type, string background)
    {
        // Stays false if the service never calls back, so a claim without an answer counts as
        // refused.
        bool isClaimed = false;
        Do(() => Events.ClaimReward(type, background, claimed => isClaimed = claimed));
        return isClaimed;
    }
}
