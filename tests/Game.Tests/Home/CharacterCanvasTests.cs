/*
 * Plays the canvas on which character, clothes and background are chosen, and checks what is kept
 * when it closes. Open leads to one of its pages, Tap picks a thumbnail, Download agrees to fetch
 * missing content, and Settle waits between steps until loading is over. Choices show on the home
 * screen at once but reach the server when "ExitButton" is tapped, so the tests look at both sides
 * of that tap. The two theories at the end check the lock rules without the canvas.
 */
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Home.Character;
using Solvira.Home.UI;
using Solvira.Net;
using Solvira.Title;
using Solvira.UI.Loading;

namespace Solvira.Game.Tests.Home;

/// <summary>Choosing who is at home, in what and where. It is January, and Christmas is not over yet.</summary>
public sealed class CharacterCanvasTests : HomeTest
{
    private const string Barracks = "barracks_default_01_default";
    /// <summary>
    /// The background at the start, to which a refused save has to return.
    /// </summary>
    private const string PrayerRoom = "prayer-room_default_01_default";

    private CharacterSelector Selector => Rig.Stage.Root.GetBelow<CharacterSelector>()!;

    /// <summary>
    /// Cuts the folder off the address, so that the rest can be compared with a background id.
    /// </summary>
    private string Place => Rig.Stage.Root.GetBelow<WorldSpaceBackground>()!.GetBackgroundAddress()["Backgrounds/".Length..];

    [Fact]
    public void Nothing_is_loaded_for_pages_that_nobody_opened() => Assert.Empty(Rig.Stage.Root.GetAll<BackgroundThumbnail>());

    [Fact]
    public void The_choice_is_kept_when_the_canvas_closes()
    {
        Open("CharacterSelect");
        Tap<CharacterThumbnailView>(view => view.CharacterId == "zeki");
        Download();
        // The character changes after the download has ended, so its arrival is awaited before the
        // next page is opened.
        Rig.Until(() => Selector.CurrentCharacterId == "zeki");
        Settle();
        Rig.Tap("CharacterBackgroundSelectTab");
        Tap<BackgroundThumbnail>(thumbnail => thumbnail.BackgroundId == Barracks);
        Assert.Equal(("zeki", Barracks), (Selector.CurrentCharacterId, Place));

        Rig.Tap("ExitButton");
        Settle();
        IApiRepository server = Get<IApiRepository>();
        // Asks the server itself, since the screen would show the choice even if it had not been
        // saved.
        Assert.Equal(Barracks, Rig.Await(() => server.GetCharacterImage("zeki"))!.background_id);
        Assert.Equal("zeki", Get<ICharacterStatusService>().CharacterId);
        // Comes home anew, so that what is shown now stems from what was kept and not from the
        // open canvas.
        Arrive();
        Assert.Equal(("zeki", Barracks), (Selector.CurrentCharacterId, Place));
    }

    [Fact]
    public void After_a_refused_save_everything_is_as_the_server_has_it()
    {
        Open("CharacterBackgroundSelect");
        Tap<BackgroundThumbnail>(thumbnail => thumbnail.BackgroundId == Barracks);
        StopServer();
        Rig.Tap("ExitButton");
        // The new background is visible until the save has failed. The long limit leaves room for
        // a request that waits out its patience of five seconds.
        Rig.Until(() => Place == PrayerRoom, 30);
        RestartServer();
    }

    [Fact]
    public void Clothes_of_an_event_can_be_tried_on_but_not_kept()
    {
        // Nothing of the event's story waits either.
        GoTo(new([.. StoryPoint.Before("story_01_003").Stories, "x-mas-2025-story_01_001"], ["tutorial_05"]));
        Settle();
        Open("CharacterSkinSelect");
        Tap<CharacterSkinThumbnail>(thumbnail => thumbnail.SkinInitial == "x-mas-2025");
        Download();
        Rig.Until(() => Selector.CurrentCharacterSkinInitial == "x-mas-2025");
        Settle();
        // Find throws when there is no such node. While clothes are worn that the player does not
        // own, the way out and the other tabs are gone, and "RevertButton" leads back.
        Assert.Throws<InvalidOperationException>(() => Rig.Find("CharacterSkinSelectTab"));
        Assert.Throws<InvalidOperationException>(() => Rig.Find("ExitButton"));

        Rig.Tap("RevertButton");
        Settle();
        Assert.Equal("default", Selector.CurrentCharacterSkinInitial);
        Rig.Tap("ExitButton");
        Settle();
        // The model shows that trying on has left no trace in what the player wears.
        Assert.Equal("default", Get<CharacterStatusModel>().SkinInitial);
    }

    /// <summary>
    /// The locks are independent of each other: the second place has two of them. The third can be
    /// bought because Christmas is still running, while the event of the fourth is not.
    /// </summary>
    [Theory]
    [InlineData("ethan", PrayerRoom, false, false, false)]
    [InlineData("ethan", "prayer-room_default_02_default", true, true, false)]
    [InlineData("ethan", "barracks_default_01_x-mas-2025", false, true, false)]
    [InlineData("ethan", "x2612_default_01_default", false, false, true)]
    public void A_place_says_what_locks_it(string character, string place, bool byStory, bool byPurchase, bool byEvent)
    {
        var state = new BackgroundLock();
        // A new lock counts as locked until its first update.
        Assert.True(state.IsBackgroundLocked);
        int changes = 0, looks = 0;
        state.OnBackgroundLockStateChanged += _ => changes++;
        state.OnBackgroundLockStateUpdated += _ => looks++;
        state.UpdateBackgroundLockState(character, place);
        state.UpdateBackgroundLockStateSelf();
        Assert.Equal((byStory, byPurchase, byEvent), (state.IsBackgroundLockedByStory, state.IsBackgroundLockedByPurchase, state.IsBackgroundLockedByEvent));
        // Changed fires when the overall state flips, which happens once for the free place and
        // not at all for the others, as they were locked from the start. Updated fires on both
        // calls, flip or no flip.
        Assert.Equal((byStory || byPurchase || byEvent ? 0 : 1, 2), (changes, looks));
    }

    [Theory]
    [InlineData("ethan", false, false)]
    [InlineData("vive8zo", false, true)]
    [InlineData("momo", true, true)]
    public void A_character_says_what_locks_them(string character, bool byStory, bool byPurchase)
    {
        var state = new CharacterSkinLock();
        // The key is made of the clothes first and the character second, as in "default.momo".
        state.UpdateSkinLockState("default." + character, true);
        Assert.Equal((byStory, byPurchase), (state.IsLockedByStory, state.IsLockedByPurchase));
        Assert.Equal(byStory || byPurchase, state.IsSkinLocked);
    }

    private void Open(string page)
    {
        // The day's reward may have opened by itself.
        Rig.InFrame(Windows.CloseWindowAll);
        Settle();
        Rig.Tap("SwitchButton");
        // The tabs are named after their pages, so "CharacterSelect" leads to
        // "CharacterSelectTab".
        Rig.Tap(page + "Tab");
        Settle();
    }

    /// <summary>Says yes to what the device still lacks.</summary>
    private void Download()
    {
        // Fails if nothing has to be fetched, because the window then never opens.
        Rig.Until(Windows.IsWindowOpened<ResourceDownloadPresenter>);
        Rig.Advance(1);
        Rig.Tap("ConfirmButton");
    }

    private void Tap<T>(Predicate<T> which) where T : Component
    {
        T found = null!;
        // The search is repeated every time the condition is checked, since thumbnails appear only
        // after their page has loaded. Find gives null for no match, which keeps the wait going.
        Rig.Until(() => (found = Rig.Stage.Root.GetAll<T>().Find(thumbnail => thumbnail.IsActive && which(thumbnail))!) != null);
        // A tap needs a place on the screen, so the thumbnail is brought into view first. The jump
        // avoids tapping at a target that still moves.
        found.Node.GetAbove<ScrollView>()!.ScrollTo(found.Node, jump: true);
        Rig.Advance(.1);
        Rig.Tap(found.Node.WorldCenter);
        Settle();
    }

    private void Settle()
    {
        // The loading sign may need a moment to appear. Without this pause the wait could end
        // before the loading has begun.
        Rig.Advance(.1);
        Rig.Until(() => !LoadingManager.IsSubLoadingShowing);
        Rig.Advance(1);
    }
}
