/*
 * Tries the automatic merging on a real board: which elements it takes, how its daily time runs
 * out, and how more is had for diamonds or adverts. LeaveTime uses up time on the server and has
 * to come before merging starts. Start calls the service directly, while SwitchOn goes through the
 * button and its popup and needs chapter 2. Both wait until the server has been told. Remaining
 * seconds are compared after such a report, because the server keeps the account.
 */
using Solvira.Core;
using Solvira.Core.Story.StoryStructs;
using Solvira.Net;
using Solvira.UI.Loading;
using Solvira.UI.Popups;
using Solvira.UI.Windows;
using Tavrel.Core.FieldElements;
using Tavrel.Core.Services;
using Tavrel.Game;
using Tavrel.Game.Messages;
using Tavrel.Game.Rules;
using Tavrel.Game.Windows;

namespace Solvira.Game.Tests.Merge;

public sealed class AutoMergeTests : BoardTest
{
    /// <summary>
    /// Looked up at each use, so after Restart it is the service of the new game and not the old
    /// one.
    /// </summary>
    private static IAutoMergeService AutoMerge => DiContainerGame.Get<IAutoMergeService>()!;

    private static IApiRepository Api => DiContainer.Get<IApiRepository>()!;

    private static IWindowSystem Windows => DiContainer.Get<IWindowSystem>()!;

    /// <summary>
    /// A pair is found only if two are left over: 3 there and 1 wanted leave 2 and merge, 3 there
    /// and 2 wanted leave 1 and do not.
    /// </summary>
    [Theory]
    [InlineData(2, 0, true)]
    [InlineData(2, 1, false)]
    [InlineData(3, 1, true)]
    [InlineData(3, 2, false)]
    [InlineData(4, 2, true)]
    public void What_is_asked_for_stays(int there, int wanted, bool merges)
    {
        IFieldElement[] soaps = [.. Enumerable.Range(0, there).Select(column => Put("Soap1", 6, column))];
        var choice = new AutoMergeChoice(new Dictionary<string, int> { ["Soap1"] = wanted }, new Dictionary<string, int> { ["Soap1"] = there });
        Assert.Equal(merges, choice.FindPair(soaps) != null);
    }

    [Fact]
    public void It_merges_all_that_the_story_does_not_need()
    {
        StoryQuestStruct.ItemStruct quest = Reach("main_02_03")[0];
        Clear();
        for (int column = 0; column < 4; column++)
            Put(quest.Item01Id, 2, column);
        Put("Soap1", 4, 0);
        Put("Soap1", 4, 6);
        // A blocked element is no partner, and Count leaves it out as well.
        Put("Soap1", 6, 0, blocked: true);
        Put("Mill1", 6, 1);
        Put("Mill1", 6, 2);
        Tap(6, 1);
        SwitchOn();
        Rig.Picture("auto-merge").Dispose();
        Rig.Advance(10);
        // One more than the quest asks for stays, since a single spare has nothing to merge with.
        Assert.Equal(quest.Amount01 + 1, Count(quest.Item01Id));
        Assert.Equal((0, 1, 2), (Count("Soap1"), Count("Soap2"), Count("Mill1")));
        // The player goes on with what he has selected.
        Assert.True(Cell(6, 1).FieldElementPresenter!.GetModel().Selected);
        AssertSound();
    }

    [Fact]
    public void Whoever_loses_the_other_on_the_way_merges_with_the_next()
    {
        Clear();
        Put("Soap1", 2, 0);
        Put("Soap1", 2, 6);
        LeaveTime(60);
        Start();
        // The partner is removed only once the first soap is on its way, otherwise the pair would
        // not have been chosen yet.
        Rig.Until(static () => Cell(2, 0).FieldElementPresenter!.IsBusy);
        Rig.InFrame(static () => Bus.Fire(new RemoveElementMessage { RemoveAtPoint = new(2, 6) }));
        Put("Soap1", 5, 3);
        Rig.Advance(3);
        // The soap that lost its partner and the one put down later have become one Soap2, and
        // nothing else is left.
        Assert.Equal("Soap2", Assert.Single(Board.FieldElements.Values).InfoParameters.Name);
        AssertSound();
    }

    [Fact]
    public void Its_time_is_the_servers_and_ends_while_nobody_can_see_the_board()
    {
        Assert.Equal(300, AutoMerge.RemainingSeconds);
        Start();
        Rig.Advance(5);
        Rig.InFrame(() => Rig.Stage.Lifecycle.ReportFocus(false));
        Rig.Advance(5);
        // Losing the focus alone does not end it, and its time goes on. Only the pause does.
        Assert.True(AutoMerge.IsActive);
        Rig.InFrame(() => Rig.Stage.Lifecycle.ReportPause(true));
        Rig.Advance(5);
        Rig.InFrame(() => Rig.Stage.Lifecycle.ReportPause(false));
        Assert.False(AutoMerge.IsActive);
        Rig.Until(IsReported);
        // Five seconds in view and five without focus are used, and the five in the pause are not:
        // 300 - 10 = 290.
        Assert.Equal(290, AutoMerge.RemainingSeconds, 3f);

        // The server hears of every 30 seconds. What came then may be lost with the program.
        Start();
        Rig.Advance(25);
        Rig.Await(async () =>
        {
            // Asks once a frame until the server itself has heard of enough use. Restarting
            // earlier would lose what was not yet reported.
            while ((await Api.AutoMergeTimer(new() { progress = "sync" }))!.remaining_seconds > 275)
                await Wait.Frame();
            return true;
        });
        Restart();
        Rig.Until(static () => AutoMerge.CanActivate);
        // The first 10 and the later 25 seconds leave about 265. The range allows for late reports
        // and the time spent waiting.
        Assert.InRange(AutoMerge.RemainingSeconds, 262, 272);
        Assert.False(AutoMerge.IsActive);
    }

    [Fact]
    public void When_its_time_is_over_diamonds_bring_more()
    {
        Reach("main_02_03");
        LeaveTime(3);
        SwitchOn();
        Rig.Tap("AutoMergeButton");
        Await("BuyWithDiamondsButton");
        Rig.Picture("auto-merge-charge").Dispose();
        Assert.False(AutoMerge.IsActive);
        int diamonds = Player.Diamond.Value;
        Rig.Tap("BuyWithDiamondsButton");
        Await("ToggleButton");
        Rig.Until(IsReported);
        Rig.Picture("auto-merge-popup").Dispose();
        // Five diamonds bring 600 seconds, with nothing left over from before.
        Assert.Equal((diamonds - 5, 600), (Player.Diamond.Value, AutoMerge.RemainingSeconds));
        // Buying time does not start the merging. Had it done so, this tap would have switched it
        // off.
        Rig.Tap("ToggleButton");
        Assert.True(AutoMerge.IsActive);
    }

    [Fact]
    public void An_advert_brings_time_too_once_it_is_watched_to_its_end()
    {
        Adverts.Arrive();
        LeaveTime(0);
        // Opened directly, because the button on the board only shows a message before chapter 2.
        Rig.InFrame(static () => Windows.OpenOnce(new AutoMergeChargePopupArgs()));
        // The first advert is left early and earns nothing, the second is watched and brings 600
        // seconds.
        foreach (int seconds in (int[])[0, 600])
        {
            Await("WatchAdButton");
            Rig.Tap("WatchAdButton");
            // The first tap leads to a choice between ticket and advert, which has a WatchAdButton
            // of its own.
            Await("UseTicketButton");
            Rig.Tap("WatchAdButton");
            // In the first round the time is 0 already, so without this pause the check would pass
            // before the advert had any effect.
            Rig.Advance(.5);
            Rig.Until(() => IsReported() && AutoMerge.RemainingSeconds == seconds);
        }
    }

    [Fact]
    public void Midnight_brings_new_time_and_says_so_to_whoever_uses_it()
    {
        // Less than a full day's time, so that 300 can only come from the new day.
        LeaveTime(100);
        Rig.Clock.Advance(TimeSpan.FromHours(12).TotalSeconds);
        Rig.Until(static () => AutoMerge.RemainingSeconds == 300);
        Assert.False(Windows.IsWindowOpenedAny());

        // Moves to five seconds before midnight: from 03:00 that is 20 hours, 59 minutes and 55
        // seconds.
        Rig.Clock.Advance(new TimeSpan(23, 59, 55).TotalSeconds - Rig.Clock.Now.TimeOfDay.TotalSeconds);
        Rig.Advance(.1);
        Start();
        Await("CloseButton");
        // The message about the new day does not interrupt the merging.
        Assert.True(AutoMerge.IsActive);
    }

    [Fact]
    public void It_comes_with_chapter_2()
    {
        // The story has not been taken to chapter 2 here, so the button answers with a message and
        // not with its popup.
        Rig.Tap("AutoMergeButton");
        Await("CloseButton");
        Assert.True(Windows.IsWindowOpened<MessagePopupPresenter>());
    }

    /// <summary>
    /// The small loading sign stands while the server is being told, so its absence is taken as the
    /// end of the report.
    /// </summary>
    private static bool IsReported() => !LoadingManager.IsSubLoadingShowing;

    private static int Count(string name) => Board.FieldElements.Values.Count(element => element.InfoParameters is { IsBlocked: false } info && info.Name == name);

    /// <summary>Waits for a window that is still on its way.</summary>
    private void Await(string button)
    {
        Rig.Until(() => Rig.CanTap(button));
        Rig.Advance(.3);
    }

    private void Start()
    {
        Rig.InFrame(AutoMerge.StartAutoMerge);
        Rig.Until(IsReported);
    }

    /// <summary>
    /// Merging has to be off before, since the same button would switch it off.
    /// </summary>
    private void SwitchOn()
    {
        Rig.Tap("AutoMergeButton");
        Await("ToggleButton");
        Rig.Tap("ToggleButton");
        Rig.Until(IsReported);
        Rig.Advance(.5);
        Assert.True(AutoMerge.IsActive);
    }

    /// <summary>Uses up all of the day's time but this.</summary>
    private void LeaveTime(int secondsLeft) => Rig.Await(async () =>
    {
        await Api.AutoMergeTimer(new() { progress = "start" });
        // The clock moves by the same amount that is reported: to leave 60 seconds, both take 240.
        // The full 300 must still be unused.
        Rig.Clock.Advance(300 - secondsLeft);
        await Api.AutoMergeTimer(new() { progress = "stop", elapsed_seconds = 300 - secondsLeft });
        // The server was told past the service, which has to fetch the state to know of it.
        await AutoMerge.FetchInitialStateAsync();
        return true;
    });
}
