/*
 * Follows a present from the tap on the gift button to the finished picture, through the real
 * screens and a real server. The constructor puts the story where it waits for a gift and clears
 * the home screen, and Give then plays the taps. Offer wraps the server's painter so that it needs
 * _brush, which lets a test hold a gift in progress while the game or the server goes away. Such a
 * test takes the brush before Give and releases it when the picture may be finished.
 */
using Solvira.Core.Gift;
using Solvira.Core.Messages.Gift;
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.Game.Tests.Home;
using Solvira.Memories.Viewers;
using Solvira.Net;
using Solvira.Server;
using Solvira.UI.Loading;
using Solvira.UI.Popups;

namespace Solvira.Game.Tests.Gifts;

public class GiftTests : HomeTest
{
    /// <summary>The painter works only while nobody holds this.</summary>
    private readonly SemaphoreSlim _brush = new(1);

    public GiftTests()
    {
        // No event is under way, whose story would begin by itself.
        Rig.Clock.Advance(TimeSpan.FromDays(8).TotalSeconds);
        // The story waits for a gift.
        StoryPoint point = StoryPoint.Before(StoryStruct.Map.Values.First(static story => story.RequiredQuestMainGroupId == "main_01_13").StoryId);
        // The quests of this group are left out of those already done, so that the gift can
        // complete the first of them.
        GoTo(point with { Quests = [.. point.Quests.Where(static id => !id.StartsWith("main_01_13", StringComparison.Ordinal))] });
        Arrive();
        Rig.Until(() => !LoadingManager.IsSubLoadingShowing);
        // Windows that opened on arrival would lie over the buttons that the tests tap.
        Rig.InFrame(Windows.CloseWindowAll);
        Rig.Advance(1);
    }

    private static int Coins => Get<UserResourceModel>().Coin.Value;

    [Fact]
    public void A_gift_is_paid_once_counts_for_the_story_and_comes_back_as_a_picture()
    {
        // Noted before giving, since the test compares with the balance after the price of 400 is
        // gone.
        int coins = Coins;
        List<StoryQuestCompleteMessage> quests = Hear<StoryQuestCompleteMessage>();
        List<SendGiftCompletedMessage> ends = Hear<SendGiftCompletedMessage>();
        Give("foods_v2");
        Rig.Until(() => quests.Count > 0);
        Assert.Equal((coins - 400, "main_01_13_01_01"), (Coins, quests[0].Quest!.QuestId));
        Rig.Until(() => ends.Count > 0);
        Rig.Tap("CloseButton");
        Rig.Advance(1);
        Rig.InFrame(Windows.CloseWindowAll);
        Rig.Advance(1);

        // It leads to the picture, which can be seen, kept and deleted.
        Rig.Tap("GiftProgressBar");
        // Waits for an active card, since a card may exist in the tree without showing a memory.
        // The same flag tells at the end that the deleted picture is gone.
        Rig.Until(() => Rig.Stage.Root.GetBelow<Solvira.Memories.Widgets.MemoryCard>() is { IsActive: true });
        Rig.Tap(Rig.Stage.Root.GetBelow<Solvira.Memories.Widgets.MemoryCard>()!.Node.Name);
        Rig.Until(() => Rig.CanTap("DeleteButton"));
        Assert.NotNull(Rig.Stage.Root.GetBelow<GiftImageWindow>());
        Rig.Tap("DeleteButton");
        Rig.Advance(1);
        Rig.Tap("ConfirmButton");
        Rig.Until(() => Rig.Stage.Root.GetBelow<MessagePopupWindow>() is { IsActive: true });
        Rig.Advance(1);
        Rig.Tap("CloseButton");
        Rig.Until(() => !Windows.IsWindowOpenedAny());
        Assert.False(Rig.Stage.Root.GetBelow<Solvira.Memories.Widgets.MemoryCard>()!.IsActive);
    }

    [Fact]
    public void A_gift_is_finished_although_the_game_was_closed()
    {
        // With the brush taken the picture can't be finished, so the restart is certain to meet a
        // gift in progress.
        _brush.Wait();
        Give("foods_v2");
        Rig.Until(static () => Get<GiftProgressModel>().IsInProgress);
        Restart(TimeSpan.FromMinutes(1));
        // The model belongs to the new program, so it has to learn from stored data that a gift is
        // under way.
        Rig.Until(static () => Get<GiftProgressModel>().IsInProgress);
        _brush.Release();
        Rig.Until(static () => Get<GiftProgressModel>().IsCompleted);
        // One memory and a count of one show that the restart neither lost the gift nor made it
        // twice.
        Assert.Single(Rig.Await(() => Get<IApiRepository>().GetGiftHistory(1))!.history!);
        Assert.Equal(1, Rig.Await(() => Get<IApiRepository>().GetMyGiftCount("foods_v2"))!.count);
    }

    [Fact]
    public void A_gift_is_followed_again_when_the_server_was_away()
    {
        _brush.Wait();
        Give("foods_v2");
        // Waits for the loading sign as well, so that the sending is over and the outage hits only
        // the following of the gift.
        Rig.Until(static () => Get<GiftProgressModel>().IsInProgress && !LoadingManager.IsSubLoadingShowing);
        StopServer();
        Rig.Advance(3);
        // Three seconds without a server must not pass for an end of the gift, neither finished
        // nor failed.
        Assert.True(Get<GiftProgressModel>().IsInProgress);
        RestartServer();
        _brush.Release();
        Rig.Until(static () => Get<GiftProgressModel>().IsCompleted, 30);
        Forgive("[FreeChat]");
        Assert.Single(Rig.Await(() => Get<IApiRepository>().GetGiftHistory(1))!.history!);
    }

    [Fact]
    public void A_post_without_an_answer_is_sent_again_under_its_name()
    {
        List<string> names = [];
        // Insist repeats the work after an HttpRequestException. The first two tries fail and the
        // third returns 7, which gives three names noted but one distinct name, since Take hands
        // out the same id within one Insist.
        int answer = Rig.Await(() => PostId.Insist(() =>
        {
            names.Add(PostId.Take().Id);
            return names.Count < 3 ? Task.FromException<int>(new HttpRequestException("The line is dead.")) : Task.FromResult(7);
        }));
        Assert.Equal((7, 3, 1), (answer, names.Count, names.Distinct().Count()));
    }

    protected override GameServerOptions Offer(GameServerOptions server)
    {
        GameServerOptions usual = base.Offer(server);
        return usual with
        {
            PaintKeepsake = async (wish, folder) =>
            {
                // Whoever gets the brush gives it back after painting, so a painting that was
                // begun again after a restart has its turn too. The painter of the base class does
                // the actual work.
                await _brush.WaitAsync();
                await usual.PaintKeepsake!(wish, folder);
                _brush.Release();
            },
        };
    }

    /// <summary>
    /// Expects the home screen with no window open, and a guide that asks for a touch. It returns
    /// right after the confirmation, so callers wait for the outcome themselves.
    /// </summary>
    private void Give(string gift)
    {
        Rig.Tap("gifts-button");
        Rig.Until(() => Rig.Stage.Root.Find("Gift_" + gift) != null);
        // Somebody shows how it is done.
        Rig.Until(() => Rig.CanTap("ScreenTouchButton"));
        Rig.Tap("ScreenTouchButton");
        Rig.Advance(1);
        // The button is looked up below the chosen gift and tapped by position, because its name
        // alone does not say which gift is meant.
        Rig.Tap(Rig.Find("Gift_" + gift).Find("GiveButton")!.WorldCenter);
        Rig.Advance(1);
        Rig.Tap("ConfirmButton");
    }
}
