/*
 * Plays the summer event of 2026 through the home screen, with its quests, its popup and its
 * scenes. ComeHome sets the story progress and the date. After that each round has the same order:
 * DoQuests fires the messages that quests count, Tick completes them in the popup, and PlayScene
 * plays the scene that this opens. Two further tests stop the server in between, to see that
 * progress is kept.
 */
using Solvira.Core.Messages.Store;
using Solvira.Core.Messages.Gift;
using Solvira.Core.Story;
using Solvira.Home.Windows.StoryQuestPopup;
using Solvira.Home.Windows.U2607EventPopup;
using Solvira.Net;
using Solvira.Store;
using Solvira.UI.Loading;
using Tavrel.Core.FieldElements;
using Tavrel.Core.Services;
using Tavrel.Game.Messages;

namespace Solvira.Game.Tests.Story;

/// <summary>The stories of dated events, as somebody plays them who has done the first errands in town.</summary>
public sealed class EventStoryTests : HomeStoryTest
{
    private const EventStoryType Summer = EventStoryType.UnexpectedSummerVacation2607;

    private IEventStoryQuestService Quests => Get<IEventStoryQuestService>();

    [Fact]
    public void The_summer_event_begins_by_itself_and_is_played_to_its_end_by_the_buttons_that_it_shows()
    {
        // There is nothing new in the main story.
        ComeHome(StoryPoint.Before("story_01_011"), new(2026, 7, 30, 16, 0, 0, TimeSpan.Zero));
        PlayScene("u2607-story_01_001");

        // A login reward brings clothes, and the quest knows at once.
        Do(async () =>
        {
            await Get<IApiRepository>().ClaimLoginRewards(new(2026, 7, 30));
            await Get<IPurchaseCharacterSkinService>().RefreshPurchasedSkinList();
        });
        Assert.Equal(["u2607.ethan"], Get<IPurchaseCharacterSkinService>().AvailableSkinIds);
        // No deed was reported for this quest: the refreshed skin list alone has to complete it.
        Assert.Equal((1, 1), ProgressOf("u2607-quest_01_01_01_01"));
        // Scene 1 has been played above. Each later scene opens only when the quests before it are
        // done and ticked off, so the three steps cannot change places.
        for (int scene = 2; scene <= 13; scene++)
        {
            DoAllDeeds();
            Tick();
            PlayScene($"u2607-story_01_{scene:000}");
        }

        Assert.True(Quests.IsAllCompleted(Summer));
        // With the event over, there must be no scene left to open.
        Assert.False(Rig.Await(() => Get<IEventStoryWindowUtils>().TryOpenAvailableStory(Summer)));
    }

    [Fact]
    public void Merges_count_that_the_server_could_not_be_told()
    {
        StoryPoint point = StoryPoint.Before("story_01_011");
        ComeHome(
            new([.. point.Stories, "u2607-story_01_001", "u2607-story_01_002"], [.. point.Quests, "u2607-quest_01_01_01_01", "u2607-quest_01_01"]),
            new(2026, 7, 30, 16, 0, 0, TimeSpan.Zero));
        CloseAll();
        StopServer();
        Rig.InFrame(() =>
        {
            for (int i = 0; i < 9; i++)
                Deed("simple-merge-item");
        });
        Restart(TimeSpan.FromHours(1));
        Do(() => Quests.LoadQuestDatas());
        // Nine merges against a goal of ten: one short, so the exact count shows and is not hidden
        // by a full quest.
        Assert.Equal((9, 10), ProgressOf("u2607-quest_01_02_01_01"));
    }

    [Fact]
    public void What_is_ticked_off_while_the_server_is_away_counts_and_the_next_scene_waits()
    {
        StoryPoint point = StoryPoint.Before("story_01_011");
        ComeHome(new([.. point.Stories, "u2607-story_01_001"], point.Quests), new(2026, 7, 30, 16, 0, 0, TimeSpan.Zero));
        Do(async () =>
        {
            await Get<IApiRepository>().ClaimLoginRewards(new(2026, 7, 30));
            await Get<IPurchaseCharacterSkinService>().RefreshPurchasedSkinList();
        });
        CloseAll();
        Rig.InFrame(DoQuests);
        // The deeds are done with the server still there; only the ticking off happens without it.
        StopServer();
        Tick();
        CloseAll();
        RestartServer();
        // The next scene was not played while the server was away. It has to start from the event
        // button once the server is back.
        Rig.Tap("EventButton");
        PlayScene("u2607-story_01_002");
    }

    /// <summary>Does all that any quest may ask for, once more than needed.</summary>
    private void DoAllDeeds()
    {
        // Home has shown what to do.
        Rig.Until(() => Windows.IsWindowOpened<U2607EventPopupPresenter>());
        Rig.Advance(.5);
        Rig.Tap("CloseButton");
        Rig.Advance(.5);
        // The popup is closed before the deeds are done, and Tick opens it again with the new
        // progress.
        Rig.InFrame(DoQuests);
    }

    private void DoQuests()
    {
        string group = Quests.GetCurrentQuestMainGroupId(Summer);
        foreach ((string quest, int amount) in Get<IEventStoryQuestManager>().GetQuestIdGroup(group).Values.SelectMany(static quests => quests))
        {
            string type = Get<IEventStoryQuestManager>().GetEventStoryQuestTypeId(quest)!;
            // Runs once more than the amount: for a goal of 10 it reports 11 deeds, and the
            // progress must still read 10 of 10.
            for (int i = 0; i <= amount; i++)
                Deed(type);
            // The skin quest is left out, because Deed does nothing for it: a login reward brings
            // the clothes.
            if (type != "purchase-skin_u2607")
                Assert.Equal((amount, amount), ProgressOf(quest));
        }
    }

    private void Deed(string type)
    {
        // A type without a case here does nothing. DoQuests then fails on its progress check,
        // which shows that a new quest type needs a case.
        switch (type)
        {
            case "npc-order":
                Bus.Fire<MaxLevelOrderClaimedMessage>();
                break;
            case "buy-store-item":
                Bus.Fire<StoreItemPurchasedMessage>();
                break;
            case "send-gift":
                Bus.Fire<SendGiftMessage>();
                break;
            case "simple-merge-item" or "create-merge-item_03" or "create-merge-item_04" or "create-merge-item_05" or "create-merge-item_06":
                // The level is the last digit of the type: create-merge-item_04 gives 4, and a
                // simple merge uses level 2. The chain counts from zero, so level 4 is found at
                // index 3.
                int level = type == "simple-merge-item" ? 2 : type[^1] - '0';
                ElementConfig thing = Get<IConfigsService>().GetConfigWithName("Food_Item1_Lv1_Crackers")!;
                EvolutionData chain = Get<IConfigsService>().GetEvolutionByElement(thing)!;
                Bus.Fire(new MergeElementsMessage { NewElement = new FieldElement { ConfigParameters = new(chain.Chain[level - 1], chain), InfoParameters = new() } });
                break;
        }
    }

    /// <summary>Opens the event as home does, and ticks off all of it. Then the next scene begins.</summary>
    private void Tick()
    {
        Rig.InFrame(() => Assert.True(Get<IEventStoryWindowUtils>().TryOpenEventPopup(Summer)));
        Rig.Until(() => Windows.IsWindowOpened<U2607EventPopupPresenter>());
        Rig.Advance(.5);
        // The popup closes by itself after the last quest, which ends the loop. At most six taps
        // are allowed, so a popup that stays open fails the test and does not loop forever.
        for (int taps = 0; Windows.IsWindowOpened<U2607EventPopupPresenter>(); taps++)
        {
            if (taps == 2)
                Rig.Picture("event-popup");
            Assert.InRange(taps, 0, 5);
            // The buttons in all quest rows have the same name, so the right one is tapped by its
            // position. If no quest can be completed, the search finds nothing and the test fails
            // here.
            Rig.Tap(Rig.Stage.Root.GetAll<EventQuestItem>().Find(static quest => quest.CanComplete)!.Node.Find("CompleteButton")!.WorldCenter);
            Rig.Until(() => !LoadingManager.IsSubLoadingShowing);
            Rig.Advance(.4);
        }
    }

    /// <summary>
    /// Turns the two out values into one pair, so that a single comparison covers both.
    /// </summary>
    private (int Current, int Total) ProgressOf(string quest)
    {
        Quests.GetQuestProgress(quest, out int current, out int total);
        return (current, total);
    }
}
