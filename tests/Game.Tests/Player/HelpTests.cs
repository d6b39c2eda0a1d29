/*
 * Walks through the help panel, the help topics, the notices and the review request as a player
 * would, taking pictures on the way. The tests share the pattern of opening a window, waiting
 * until it is there, letting some time pass and then tapping. Page loops have no upper limit: they
 * end when the panel closes or the next button can't be tapped.
 */
using Solvira.Core.Helpers;
using Solvira.Core.Localization;
using Solvira.Core.UserData;
using Solvira.Game.Tests.Home;
using Solvira.Home.Windows;
using Solvira.Home.Windows.HelpPanel;
using Solvira.Home.Windows.HelpPopup;
using Solvira.Home.Windows.NoticePopup;
using Solvira.UI.Widgets;

namespace Solvira.Game.Tests.Player;

/// <summary>What explains the game and tells its news, and what asks for the player's opinion.</summary>
public sealed class HelpTests : HomeTest
{
    [Fact]
    public void The_panel_explains_a_few_controls_at_a_time_and_the_open_menu_too()
    {
        foreach (SystemLanguage language in new[] { SystemLanguage.Korean, SystemLanguage.English })
        {
            Rig.InFrame(() => LanguageSettingHelper.ChangeLanguage(language));
            Rig.Tap("MoreButton");
            Rig.Advance(.5);
            Rig.Tap("home_help");
            Rig.Until(() => Windows.IsWindowOpened<HelpPanelPresenter>());
            Rig.Advance(.5);
            int pages = 0;
            // Every tap turns a page, and the one on the last page closes the panel, so pages ends
            // as the number of pages shown.
            for (; Windows.IsWindowOpened<HelpPanelPresenter>(); pages++)
            {
                Rig.Picture($"help-{language}-{pages}").Dispose();
                Rig.Tap(Vector2.Zero);
                Rig.Advance(.5);
            }

            Assert.Equal(7, pages);
            // Tapping beside the menu leaves it, so that the next language can start from
            // MoreButton again.
            Rig.Tap("Beside");
            Rig.Advance(.5);
        }
    }

    [Fact]
    public void Topics_are_leafed_through_by_buttons_dots_and_swipes()
    {
        // The status topic has to come last, because its window stays open for the swipe below.
        foreach (string topic in new[] { "gift-list", "character-profile", "character-status" })
        {
            Rig.InFrame(() => Windows.OpenOnce(new HelpPopupArgs(topic)));
            // The dots are built with the pages, so waiting for one means the content is there and
            // not just the window.
            Rig.Until(() => Rig.Stage.Root.Find("Dot") != null);
            Rig.Advance(.5);
            for (int page = 1; ; page++)
            {
                Rig.Picture($"help-{topic}-{page}").Dispose();
                if (!Rig.CanTap("NextButton"))
                    break;
                Rig.Tap("NextButton");
                Rig.Advance(.5);
            }

            if (topic != "character-status")
                Rig.Tap("CloseButton");
            Rig.Advance(.5);
        }

        // It was the last page of three.
        Vector2 strip = Rig.Find("View").WorldCenter;
        // Dragging 700 units to the right goes back from page three to page two, the only one of
        // three from which both buttons work.
        Rig.Drag(strip - new Vector2(350, 0), strip + new Vector2(350, 0));
        Rig.Advance(.5);
        Assert.True(Rig.CanTap("NextButton") && Rig.CanTap("PreviousButton"));
    }

    [Fact]
    public void The_newest_notice_comes_first()
    {
        string[] keys = ["a_2024-05-01_header", "a_2024-05-01_body", "b-2_2024-05-01_header", "b-2_2024-05-01_body", "c_2024-06-01_header", "c_2024-06-01_body", "d_x_header", "d_x_body"];
        // Eight keys pair up into four notices. June comes before May; a and b-2 share a date and
        // come out in reverse of their input order; d, whose "x" is no date, goes last.
        Assert.Equal(["c", "b-2", "a", "d"], NoticeStruct.All(keys).Select(notice => notice.HeaderKeyInfo.Initial));
        Rig.InFrame(Home.OnNoticeClick);
        Rig.Until(() => Windows.IsWindowOpened<NoticePopupPresenter>());
        Rig.Advance(.5);
        Rig.Picture("notices").Dispose();
    }

    [Fact]
    public void Only_who_saw_the_page_was_asked_for_a_review()
    {
        // This setting is static, so it is emptied again at the end, or later tests would see the
        // address.
        SupportLink.Review = "https://solvira.example/review";
        Rig.InFrame(() => Windows.OpenOnce(new ReviewPopupArgs()));
        Rig.Until(() => Windows.IsWindowOpened<ReviewPopupPresenter>());
        Rig.Advance(.5);
        Rig.Picture("review").Dispose();
        Rig.Tap("LikeButton");
        Rig.Tap("ReviewButton");
        Rig.Advance(1);
        Assert.False(Windows.IsWindowOpened<ReviewPopupPresenter>());
        // This device has no browser.
        Assert.False(Get<UserSettingsData>().IsWriteReview);
        // Reached after the flag was checked: the window closes on the tap, yet the review counts
        // as written only if the page could be opened.
        SupportLink.Review = "";
    }
}
