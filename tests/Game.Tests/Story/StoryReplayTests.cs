/*
 * Opens the list of scenes already seen and replays groups from it, checking which rows are open,
 * how one group leads to the next and what happens when scenes cannot be loaded. Groups reads the
 * rows of the list as they stand at that moment, so its indices belong to the chapter shown, and
 * IsOpen tells an open row by its button.
 */
using Solvira.Core.Helpers;
using Solvira.Core.Localization;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Home;
using Solvira.Home.Windows.StoryReplayAskPopup;
using Solvira.Home.Windows.StoryReplayPopup;
using Solvira.UI.Popups;

namespace Solvira.Game.Tests.Story;

/// <summary>Scenes that are seen again from the home screen.</summary>
public sealed class StoryReplayTests : HomeStoryTest
{
    [Fact]
    public void What_was_seen_can_be_seen_again_and_goes_on_by_itself_as_far_as_that()
    {
        // Between two events.
        ComeHome(StoryPoint.Before("story_01_011"), new(2026, 7, 21, 9, 0, 0, TimeSpan.Zero));
        CloseAll();
        Rig.InFrame(() => Rig.Stage.Root.GetBelow<HomeUIController>()!.OnStoryReplayClick());
        Rig.Until(() => Windows.IsWindowOpened<StoryReplayPopupPresenter>());
        Rig.Advance(.8);
        Rig.Picture("replay");
        // Rows count from 0: the sixth is the last that was seen, and the seventh is closed. The
        // replay further down relies on this border.
        Assert.Equal((true, false), (IsOpen(5), IsOpen(6)));
        // The third number leads to the chapter with index 2, where even the first row is closed.
        Rig.Tap(Rig.Stage.Root.Find("Numbers")!.Children[2].WorldCenter);
        Rig.Advance(.6);
        Rig.Picture("replay-chapter");
        Assert.Equal(2, Rig.Stage.Root.GetBelow<StoryReplayPopupMagneticChapterScroll>()!.FocusedIndex);
        Assert.False(IsOpen(0));
        Rig.Tap("EventTab");
        Rig.Advance(.3);
        Rig.Picture("replay-events");
        Rig.Tap(Rig.Stage.Root.Find("StoryItem")!.WorldCenter);
        Rig.Advance(.3);
        Rig.Picture("replay-event");
        Rig.Tap("BackButton");
        Rig.Advance(.3);
        Rig.Tap("MainTab");
        Rig.Advance(.3);

        // Row 4 is the last but one of the open rows, so exactly one more group, row 5, can follow
        // by itself.
        Rig.Tap(Groups[4].WorldCenter);
        Rig.Until(() => !Windows.IsWindowOpened<StoryReplayPopupPresenter>(), 120);
        SkipScene();
        Rig.Until(() => Windows.IsWindowOpened<StoryReplayAskPopupPresenter>());
        Rig.Advance(.6);
        Rig.Picture("replay-ask");
        // Nobody answers, so the next group follows. The one after that was never seen.
        Rig.Advance(5);
        SkipScene();
        Rig.Until(() => Windows.IsWindowOpened<StoryReplayAskPopupPresenter>());
        // Longer than the 5 seconds after which the last question answered itself, so a group that
        // wrongly followed would be playing by now.
        Rig.Advance(8);
        Assert.False(IsPlaying);
        Assert.False(Rig.CanTap("NextButton"));
    }

    [Fact]
    public void A_new_player_finds_one_closed_chapter()
    {
        // English is taken out and put at the end, so the loop tries the other languages first and
        // leaves English set for later tests.
        foreach (SystemLanguage language in Enum.GetValues<SystemLanguage>().Except([SystemLanguage.Unknown, SystemLanguage.English]).Append(SystemLanguage.English))
        {
            Rig.InFrame(() => LanguageSettingHelper.ChangeLanguage(language));
            Rig.InFrame(() => Windows.OpenOnce(new StoryReplayPopupArgs()));
            Rig.Until(() => Windows.IsWindowOpened<StoryReplayPopupPresenter>());
            Rig.Advance(.8);
            Rig.Picture("replay-new-" + language).Dispose();
            // Each of the 18 rows hides its title, and the counter agrees with 00/18.
            Assert.Equal(18, Groups.Count(static group => group.GetAll<Label>().Any(static label => label.Text == "??????")));
            Assert.Contains(Rig.Stage.Root.GetAll<Label>(), static label => label.Text == "00/18");
            foreach (string tab in (string[])["EventTab", "SideTab"])
            {
                Rig.Tap(tab);
                Rig.Advance(.3);
                Rig.Picture($"replay-new-{tab}-{language}").Dispose();
            }

            Rig.Tap("CloseButton");
            Rig.Advance(.5);
        }
    }

    [Fact]
    public void Scenes_that_cannot_be_had_are_not_passed_over_in_silence()
    {
        StopServer();
        // The main story and the event stories replay through the same interface, and both have to
        // report the failure.
        foreach (IReplayGroups groups in (IReplayGroups[])[Stories, Get<IEventStoryManager>()])
        {
            // For the main story, the last group with "_03_" in its id; for the event, the first
            // group of its second chapter.
            string group = groups == Stories ? StoryReplayGroupStruct.Map.Keys.Last(static id => id.Contains("_03_")) : Get<IEventStoryManager>().GetAllChapterReplayGroupIds(EventStoryType.UnexpectedSummerVacation2607)[1][0];
            Rig.InFrame(() => groups.ReplayStoryGroup(group).Forget());
            Rig.Until(() => Windows.IsWindowOpened<MessagePopupPresenter>(), 60);
            Rig.Advance(.5);
            Rig.Tap("CloseButton");
            Rig.Advance(.5);
            // Once the message is closed nothing may be left open, such as a story window without
            // a story.
            Assert.False(Windows.IsWindowOpenedAny());
        }
    }

    private Node[] Groups => [.. Rig.Stage.Root.GetBelow<StoryReplayPopupWindow>()!.Node.Find("Sheet/List/Rows")!.Children];

    /// <summary>
    /// A closed row has no button at all, rather than a disabled one.
    /// </summary>
    private bool IsOpen(int group) => Groups[group].Get<Button>() != null;
}
