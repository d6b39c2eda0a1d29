/*
 * Plays scenes in the real story window through a test rig, and checks what is on the screen, what
 * is heard and what is saved. Most tests hand made-up entries to Play, which starts them and waits
 * for the first line or highlight; Say supplies their words through the text tables. Next then
 * goes on by one line, and the properties at the top look the window up afresh at each use. Waits
 * are given in the rig's time, and many of the numbers depend on the typing speed and on the pause
 * the window keeps between taps.
 */
using Solvira.Core.Helpers;
using Solvira.Core.Localization;
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Home.Story;
using Solvira.Home.Windows.UserGenderChangePanel;
using Solvira.UI.Loading;
using Solvira.UI.Popups;

namespace Solvira.Game.Tests.Story;

/// <summary>Scenes as a player sees them.</summary>
public sealed class StoryPlayTests : StoryTest
{
    private static readonly Vector2 Somewhere = new(540, 900);

    private Label Text => Rig.Find("DialogueBox").GetAll<Label>()[0];

    private bool IsOpen => Windows.IsWindowOpened<StoryPresenter>();

    /// <summary>The picture of whoever speaks.</summary>
    private string Seen => AddressablesUtil.GetAddress(People.Single(person => person.IsForward).Sprite!);

    /// <summary>
    /// False both for a missing box and for a hidden one, so it can be polled while the window is
    /// still opening or a highlight stands in place of the text.
    /// </summary>
    private static bool HasLine => Stage.Current.Root.Find("DialogueBox") is { ActiveInTree: true };

    /// <summary>
    /// Silence is the empty string, which lets a line without a speaker be compared in the same way
    /// as one with a voice.
    /// </summary>
    private string Heard => Rig.Find("StoryDialogueWindow").Get<SoundSource>()!.Clip is { } voice ? AddressablesUtil.GetAddress(voice) : "";

    private StoryDialogueCharacterImage[] People => [.. Rig.Find("People").GetAll<StoryDialogueCharacterImage>()];

    [Fact]
    public void A_chapter_begins_and_goes_on_by_itself_until_there_are_quests()
    {
        // Listening begins before the story does, or its first event would be missed.
        List<StoryStartedEvent> started = Hear<StoryStartedEvent>();
        List<StoryEndedEvent> ended = Hear<StoryEndedEvent>();
        GoTo(StoryPoint.Before("story_01_004"));
        Rig.InFrame(() => Stories.StartAvailableStory().Forget());
        AnswerVoices("ConfirmButton");
        // Range(4, 4) yields 4, 5, 6 and 7, so these are the lines of story_01_004 to
        // story_01_007. A lookup is used because the same words may stand in more than one entry;
        // a match with one of them is enough.
        ILookup<string, StoryDialogueEntry> lines = Enumerable.Range(4, 4).SelectMany(scene => Rig.Await(() => Stories.GetStoryConfig($"story_01_{scene:000}"))!.Entries)
            .ToLookup(StoryTexts.Dialogue);
        HashSet<string> seen = [];
        while (IsOpen)
        {
            // However fast somebody taps, who is seen and heard belongs to what is said.
            Rig.Tap(Somewhere);
            // A tap may have closed the window, or only finished the typing of a line already
            // seen. Both are passed over, so each text is checked the first time it shows.
            if (!IsOpen || !seen.Add(Text.Text))
                continue;
            Rig.Advance(.2);
            // A line without a position says nothing about the picture, and one without a main
            // character must be silent. Otherwise the picture and the voice must both be those of
            // the same entry.
            Assert.Contains(lines[Text.Text], line =>
                (line.SpeakingPosition == CharacterPosition.None || Seen == line.GetSpeakingCharacterImageKey(StoryConfig.GenderOf(line)))
                && Heard == (line.MainCharacterId == "" ? "" : $"{line.StoryId}/{line.GetSpeakingCharacterAudioKey("en", "")}"));
        }

        // Four scenes run, yet there is one start, for the first, and one end, for the last.
        Assert.Equal(["story_01_004"], started.Select(message => message.StoryId));
        Assert.Equal(["story_01_007"], ended.Select(message => message.StoryId));
        // More than 48 different texts, so that a run which rushed past most lines cannot pass.
        Assert.True(seen.Count > 4 * 12, $"Only {seen.Count} lines.");
        Assert.Equal("tutorial_03", Get<IStoryQuestManager>().GetAvailableQuestMainGroup()!.QuestMainGroupId);
    }

    [Fact]
    public void Scenes_in_a_queue_share_a_window_and_are_saved_one_by_one()
    {
        List<StoryStartedEvent> started = Hear<StoryStartedEvent>();
        List<StoryEndedEvent> ended = Hear<StoryEndedEvent>();
        GoTo(StoryPoint.Before("story_01_005"));
        string[] ids = ["story_01_005", "story_01_006", "story_01_007"];
        int before = Progress.GetAllCompletedStoryIds().Count;
        // Each scene has one line that reads as its own id, so the text on the screen tells which
        // scene is playing.
        Rig.InFrame(() => Stories.StartStory(new(ids.Select(id => new StoryConfig { StoryId = id, Entries = [new() { EntryId = Say(id) }] })), "").Forget());
        AnswerVoices("CloseButton");
        Rig.Advance(.5);
        Node window = Rig.Find("StoryWindow");
        foreach (string id in ids)
        {
            Rig.Until(() => Text.Text == id);
            Assert.Equal(window, Rig.Find("StoryWindow"));
            Next();
        }

        Rig.Until(() => !IsOpen);
        // Three scenes more are saved, although the events below tell only of the first start and
        // the last end.
        Assert.Equal(before + 3, Progress.GetAllCompletedStoryIds().Count);
        Assert.Equal(["story_01_005"], started.Select(message => message.StoryId));
        Assert.Equal(["story_01_007"], ended.Select(message => message.StoryId));
    }

    [Fact]
    public void A_line_is_typed_until_the_player_taps()
    {
        // At about 20 characters a second, 40 letters take some two seconds: around 20 show after
        // one second, and at 1.9 seconds the line is still unfinished.
        Play(new StoryDialogueEntry { EntryId = Say(new string('a', 40)) }, new StoryDialogueEntry { EntryId = Say("Next") });
        Rig.Advance(1);
        Assert.InRange(Text.VisibleCharacters, 18, 22);
        Rig.Advance(.9);
        Assert.InRange(Text.VisibleCharacters, 36, 39);
        Rig.Tap(Somewhere);
        // The first tap only shows the whole line, with int.MaxValue as no limit; the second goes
        // on.
        Assert.Equal(int.MaxValue, Text.VisibleCharacters);
        Rig.Tap(Somewhere);
        Assert.Equal("Next", Text.Text);

        // The first of these taps completes "Next". The second would end the scene, but falls
        // within the pause after the tap that went on, and is ignored.
        Rig.Tap(Somewhere);
        Rig.Tap(Somewhere);
        Assert.True(IsOpen, "The tap came too soon after the last one that went on.");
        Rig.Advance(.5);
        Rig.Tap(Somewhere);
        Rig.Until(() => !IsOpen);
        // Play gives its scenes the id test_01_001, which is no known story, so the error at the
        // end is expected here.
        Rig.ExpectErrors("StoryId not found");
    }

    [Fact]
    public void Whoever_speaks_comes_forward_and_a_third_takes_the_place_of_the_rearmost()
    {
        // Two on the same side stand at 0.7 behind and 1.1 in front. Momo then takes the place of
        // ethan, who is rearmost. When zeki speaks from the other side, momo goes back to 1
        // instead of 0.7.
        Play(Line("ethan", CharacterPosition.Left), Line("zeki", CharacterPosition.Left), Line("momo", CharacterPosition.Left), Line("zeki", CharacterPosition.Right), Line("", CharacterPosition.None, "o"));
        Next();
        Assert.Equal(["ethan 0.7", "zeki 1.1"], Standing());
        Next();
        Assert.Equal(["zeki 0.7", "momo 1.1"], Standing());
        Next();
        Assert.Equal(["momo 1", "zeki 1.1"], Standing());
        Next();
        Assert.Empty(People);

        // Listed from back to front by place among the siblings. The invariant format keeps "0.7"
        // from becoming "0,7" on some machines.
        IEnumerable<string> Standing() => People.OrderBy(person => person.Node.SiblingIndex).Select(person => FormattableString.Invariant($"{person.CharId} {person.Node.Scale.X:0.##}"));
    }

    [Fact]
    public void Whoever_is_alone_has_the_stage_and_makes_room_for_a_second()
    {
        Play(Line("ethan", CharacterPosition.Left), Line("zeki", CharacterPosition.Right), Line("momo-animal", CharacterPosition.Center));
        // Measured before the second person comes, as it is the place he has to leave.
        float alone = Middle("ethan").X;
        Next();
        Assert.True(Middle("ethan").X < alone - 100, "He stands where he stood.");
        Next();
        Assert.Equal("momo-animal", People.MaxBy(person => person.Node.SiblingIndex)!.CharId);
        // The middle is x 540, with one unit to spare on either side.
        Assert.InRange(Middle("momo-animal").X, 539, 541);

        Vector2 Middle(string who) => People.Single(person => person.CharId == who).Node.Find("Picture")!.WorldCenter;
    }

    [Fact]
    public void The_log_does_not_tell_who_nobody_knows_yet()
    {
        StoryDialogueEntry stranger = Line("ethan", CharacterPosition.Left);
        stranger.HideCharacterName = true;
        Play(stranger, Line("ethan", CharacterPosition.Left));
        Rig.Tap("LogButton");
        Rig.Advance(.5);
        Node log = Rig.Find("StoryLog/List/Lines");
        // Two labels in all: the hidden name and the line. The second entry names ethan openly,
        // but it has not been reached and must not be in the log yet.
        Assert.Equal(["???", "…"], log.GetAll<Label>().Select(label => label.Text));
        Assert.All(log.GetAll<Picture>(), face => Assert.Null(face.Sprite));
        // The paper behind the name is checked as well as the face, since either could give the
        // speaker away.
        Assert.All(log.Find("Line")!.Find("Words/Nameplate")!.GetAll<Panel>(), paper => Assert.Null(paper.Texture));
    }

    [Fact]
    public void Postcards_are_read_one_after_the_other()
    {
        // A row is a key followed by a line for each language, and an empty line parts the rows.
        // The doubled backslash reaches the table as a backslash and an n, which the card takes
        // for a line break.
        TextTables.Add(TextTable.Parse("StoryPrayer", "a\nen To you.\\nI <s>waited and waited, on the road and at the gate, every single day of these five years</s> mended the gate.\n\nb\nen To nobody."));
        // The comma and space at the end of "a, b, " must not bring a third, empty card.
        Play(new StoryDialogueEntry { EntryId = Say("Read this."), PrayerId = "a, b, " }, new StoryDialogueEntry { EntryId = Say("Well?") });
        Next();
        Node card = Rig.Find("Prayer");
        Assert.Equal("To you.", card.GetAll<Label>()[0].Text);
        // The crossed-out passage is too long for one line, so it needs more than one bar.
        Assert.InRange(card.GetAll<CrossedOut>()[1].Bars.Count, 2, 4);
        Next();
        Assert.Equal("To nobody.", card.GetAll<Label>()[0].Text);
        Next();
        // The tap that puts away the last card also brings the next line.
        Assert.Equal((false, "Well?"), (card.ActiveInTree, Text.Text));
    }

    [Fact]
    public void A_long_letter_scrolls_and_shows_for_a_while_how_far_it_was_read()
    {
        TextTables.Add(TextTable.Parse("StoryPrayer", "long\nen To you.\\n" + string.Concat(Enumerable.Range(1, 40).Select(day => $"Day {day}. Rain.\\n"))));
        Play(new StoryDialogueEntry { EntryId = Say("Read this."), PrayerId = "long" });
        Next();
        Node handle = Rig.Find("Prayer").Find("Handle")!;
        // The handle is fully visible when the letter opens, fades within three seconds, and comes
        // back with a drag.
        Assert.Equal((true, 1), (handle.Active, handle.Alpha));
        Rig.Picture("story-letter").Dispose();
        Rig.Advance(3);
        Assert.Equal(0, handle.Alpha);
        Rig.Drag(Somewhere, Somewhere - new Vector2(0, 300));
        Rig.Advance(.5);
        Assert.Equal(1, handle.Alpha);
    }

    [Fact]
    public void The_story_waits_for_a_name_and_a_gender()
    {
        // Japanese, because there the word for "I" depends on the player's gender.
        LanguageSettingHelper.ChangeLanguage(SystemLanguage.Japanese);
        Play(
            new StoryDialogueEntry { EntryId = Say("Hello.") },
            new StoryDialogueEntry { EntryId = Say("{user_name}."), SystemEventId = "input_user_name, change_user_gender" },
            new StoryDialogueEntry { EntryId = Say("私は{user_name}。"), MainCharacterId = "user" });
        // Skipping leaves out "Hello." but has to stop where the player is asked for something.
        Rig.Tap("SkipButton");
        Rig.Until(() => Windows.IsWindowOpened<InputPopupPresenter>());
        Rig.Advance(.5);
        // Escape must not get round the question: the taps that follow need the popup to be still
        // open. The same is tried on the gender panel below.
        Rig.Press(Key.Escape);
        Rig.Advance(1);
        Rig.Tap("Input");
        // Selects what is in the field, so that the typed name replaces it.
        Rig.Press(Key.A, command: true);
        Rig.Type("<b>Kim</b>");
        Rig.Tap("SendButton");
        Rig.Until(() => Windows.IsWindowOpened<UserGenderChangePanelPresenter>());
        Rig.Advance(.5);
        Rig.Press(Key.Escape);
        Rig.Advance(1);
        Rig.Tap("MaleItem");
        Rig.Until(() => !Windows.IsWindowOpened<UserGenderChangePanelPresenter>());
        Rig.Advance(3);
        // Set back before the checks, so that a failing one does not leave later tests in
        // Japanese.
        LanguageSettingHelper.ChangeLanguage(SystemLanguage.English);
        Assert.Equal(("<b>Kim</b>", false), (Get<IUserProfileService>().UserName, Get<IUserProfileService>().UserAsFemale));
        // The name must appear as typed: 2 + 10 + 1 = 13 characters. Read as markup, its tags
        // would vanish and leave 6.
        Assert.Equal("僕は<b>Kim</b>。".Length, Text.CharacterCount);
    }

    [Fact]
    public void The_story_asks_again_for_what_the_server_did_not_hear()
    {
        Play(new StoryDialogueEntry { EntryId = Say("Who?") }, new StoryDialogueEntry { EntryId = Say("Me."), SystemEventId = "change_user_gender" }, new StoryDialogueEntry { EntryId = Say("Well?") });
        Next();
        // The choice cannot be declined, so the panel offers no way to close it.
        Assert.False(Rig.CanTap("CloseButton"));
        StopServer();
        Rig.Tap("MaleItem");
        // The failed request may take long to give up, hence the limit of 30. The panel stays, and
        // the same choice works once the server is back.
        Rig.Until(() => !LoadingManager.IsSubLoadingShowing, 30);
        Rig.Advance(1);
        RestartServer();
        Rig.Tap("MaleItem");
        Rig.Until(() => !Windows.IsWindowOpened<UserGenderChangePanelPresenter>());
        Rig.Advance(1);
        Assert.Equal("Well?", Text.Text);
        Assert.False(Get<IUserProfileService>().UserAsFemale);
    }

    [Fact]
    public void Who_the_player_becomes_in_the_middle_of_a_scene_shows_at_the_next_line()
    {
        TextTables.Add(TextTable.Parse("StoryDialogue", "who\nen I'm {user_name}.\nja 私は{user_name}。"));
        // The same entry is played three times, so a difference between the lines can only come
        // from the player's name, gender or language.
        var line = new StoryDialogueEntry { EntryId = "who", MainCharacterId = "user", MainCharacterEmotion = "default", MainCharacterSkinInitial = "default", SpeakingPosition = CharacterPosition.Left };
        Play(line, line, line);
        // The first line is already on the screen and the change is made behind it; the line after
        // it has to show the new name, still with the female picture.
        Rig.InFrame(() => Get<IUserProfileService>().SetUserName("Kim"));
        Next();
        Assert.Equal(("I'm Kim.", "user_female_default_default"), (Text.Text, Seen));
        Do(() => Get<IUserProfileService>().SaveUserGender(false));
        Rig.InFrame(() => LanguageSettingHelper.ChangeLanguage(SystemLanguage.Japanese));
        Next();
        Assert.Equal(("僕はKim。", "user_male_default_default"), (Text.Text, Seen));
        LanguageSettingHelper.ChangeLanguage(SystemLanguage.English);
    }

    [Fact]
    public void What_a_line_brings_goes_with_it()
    {
        Play(new StoryDialogueEntry { EntryId = Say("Look!"), EffectId = "camera_shake", PopupImageId = "coffee-card" }, new StoryDialogueEntry { EntryId = Say("Gone.") });
        Node scenery = Rig.Find("Scenery"), thing = Rig.Find("PopupImage/Popup");
        Rig.Until(() => thing.Active);
        // Polled, since a shake does not move the scenery at a fixed moment.
        Rig.Until(() => scenery.Position != Vector2.Zero);
        Next();
        // Going on puts the scenery back to exactly zero and hides the picture, even in the middle
        // of a shake.
        Assert.Equal((Vector2.Zero, false, "Gone."), (scenery.Position, thing.Active, Text.Text));
    }

    [Fact]
    public void The_story_goes_on_by_itself_when_asked()
    {
        Play(new StoryDialogueEntry { EntryId = Say("One") }, new StoryDialogueEntry { EntryId = Say("Two") }, new StoryDialogueEntry { EntryId = Say("Three") });
        Rig.Tap("AutoPlayToggle");
        // The step comes between 1.9 and 2.9 seconds after the toggle. The 4 seconds further down
        // are longer than that, which shows that switching it off really stops it.
        Rig.Advance(1.9);
        Assert.Equal("One", Text.Text);
        Rig.Advance(1);
        Assert.Equal("Two", Text.Text);
        Rig.Tap("AutoPlayToggle");
        Rig.Advance(4);
        Assert.Equal("Two", Text.Text);
    }

    [Fact]
    public void Escape_closes_the_log_and_never_the_scene()
    {
        Play(new StoryDialogueEntry { EntryId = Say("Before") }, new StoryDialogueEntry { EntryId = Say("Now") });
        Next();
        Rig.Tap("LogButton");
        Rig.Advance(.5);
        // Labels that are not shown are left out, so only the two spoken lines remain.
        Assert.Equal(["Before", "Now"], Rig.Find("StoryLog/List/Lines").GetAll<Label>().Where(label => label.IsActive).Select(label => label.Text));
        // The first Escape closes the log, the second opens a question, and the third closes that
        // question, leaving the scene where it was.
        Rig.Press(Key.Escape);
        Assert.False(Rig.Stage.Root.Find("StoryLog")!.Active);
        Rig.Advance(1);
        Rig.Press(Key.Escape);
        Rig.Until(() => Windows.IsWindowOpened<ConfirmPopupPresenter>());
        Rig.Advance(1);
        Rig.Press(Key.Escape);
        Rig.Advance(1);
        Assert.Equal((true, false, "Now"), (IsOpen, Windows.IsWindowOpened<ConfirmPopupPresenter>(), Text.Text));
    }

    [Fact]
    public void A_scene_points_at_what_is_there_and_passes_over_what_is_not()
    {
        int taps = 0;
        Node button = Rig.Stage.Scenes.Active!.With(new Node("Play", Place.BottomRight(60, 60, 200, 200)) { new Button(() => taps++) });
        // Nobody has registered a button for this highlight yet, so the entry is skipped and the
        // second line is the first thing to be seen.
        Play(new StoryDialogueEntry { HighlightId = "game_play_button" }, new StoryDialogueEntry { EntryId = Say("Nothing to see.") });
        Assert.Equal("Nothing to see.", Text.Text);
        Windows.CloseWindowAll();
        Rig.Advance(1);

        // The story asks for its target by message when it needs one, and the listener answers
        // with the button.
        Bus.AddListener<StoryHighlightRegisterMessage>(message => Stories.RegisterUITarget(message.HighlightId, button));
        Play(new StoryDialogueEntry { HighlightId = "game_play_button" }, new StoryDialogueEntry { EntryId = Say("There.") });
        Rig.Picture("story-highlight").Dispose();
        // A tap beside the target does nothing. One on it both presses the real button and lets
        // the story go on.
        Rig.Tap(new Vector2(300, 900));
        Assert.Equal(0, taps);
        Rig.Tap("Play");
        Rig.Until(() => HasLine);
        Rig.Advance(.5);
        Assert.Equal((1, "There."), (taps, Text.Text));
    }

    [Fact]
    public void A_replay_saves_nothing_and_tells_its_own_end()
    {
        List<StoryReplayEndMessage> ended = Hear<StoryReplayEndMessage>();
        Rig.InFrame(() => Stories.ReplayStoryGroup("story_replay_group_01_002").Forget());
        AnswerVoices("CloseButton");
        Rig.Advance(1);
        Rig.Tap("SkipButton");
        Rig.Until(() => !IsOpen);
        Assert.Equal(["story_replay_group_01_002"], ended.Select(message => message.ReplayGroupId));
        // The scenes were played to the end, yet progress is as empty as before.
        Assert.Empty(Progress.GetAllCompletedStoryIds());
    }

    [Fact]
    public void A_scene_that_ends_without_a_server_is_not_lost()
    {
        // A real id instead of the made-up one, because the check at the end needs a scene whose
        // successor is known.
        Play("story_01_001", new StoryDialogueEntry { EntryId = Say("Not yet.") }, new StoryDialogueEntry { EntryId = Say("The end.") });
        StopServer();
        Rig.Advance(1);
        // Clicked directly within one frame, so that the scene is told to go on and to end several
        // times before it can react.
        Rig.InFrame(() => Array.ForEach(["NextButton", "SkipButton", "NextButton"], static impatient => Stage.Current.Root.Find(impatient)!.Get<Button>()!.Click()));
        Rig.Advance(1);
        Rig.Picture("story-turning").Dispose();
        Rig.Until(() => Windows.IsWindowOpened<MessagePopupPresenter>(), 30);
        Rig.Picture("story-kept").Dispose();
        // The window is closed and the next scene is on offer although the server never answered.
        Assert.Equal((false, "story_01_002"), (IsOpen, Stories.GetAvailableStory()!.StoryId));
    }

    private static StoryDialogueEntry Line(string who, CharacterPosition position, params string[] leaving) => new()
    {
        MainCharacterId = who,
        MainCharacterEmotion = "default",
        MainCharacterSkinInitial = "default",
        SpeakingPosition = position,
        ClearSpecificCharacters = leaving,
        EntryId = Say("…"),
    };

    /// <summary>Writes something into the table of lines, and answers its key.</summary>
    private static string Say(string text)
    {
        // A fresh key for each call, since tables are only added to and two tests may use the same
        // words.
        string key = "test_" + Guid.NewGuid().ToString("N");
        TextTables.Add(TextTable.Parse("StoryDialogue", $"{key}\nen {text}\nja {text}"));
        return key;
    }

    private void Play(params StoryDialogueEntry[] lines) => Play("test_01_001", lines);

    private void Play(string storyId, params StoryDialogueEntry[] lines)
    {
        // Not awaited: the story ends only after taps that the test has yet to make.
        Rig.InFrame(() => Stories.StartStory(new([new StoryConfig { StoryId = storyId, Entries = lines }]), "").Forget());
        // The question about voices does not always come, for instance not when a test plays a
        // second scene, so either window ends the wait.
        Rig.Until(() => IsOpen || Windows.IsWindowOpened<ConfirmPopupPresenter>());
        if (!IsOpen)
            AnswerVoices("CloseButton");
        // An entry with a highlight shows no text, so its window counts as a beginning too.
        Rig.Until(() => HasLine || Rig.Stage.Root.Find("StoryHighlightWindow") is { ActiveInTree: true });
    }

    private void AnswerVoices(string button)
    {
        Rig.Until(() => Windows.IsWindowOpened<ConfirmPopupPresenter>());
        Rig.Advance(.5);
        Rig.Tap(button);
        Rig.Until(() => IsOpen);
    }

    /// <summary>Waits until a tap goes on, whatever was typed, and taps.</summary>
    private void Next()
    {
        Rig.Until(() => !LoadingManager.IsSubLoadingShowing);
        // A second is longer than the pause after a tap and types about 20 characters, so one tap
        // is enough for a short line. A longer one may need a second tap, which this method does
        // not give.
        Rig.Advance(1);
        Rig.Tap(Somewhere);
        Rig.Until(() => !LoadingManager.IsSubLoadingShowing);
        Rig.Advance(1);
    }
}
