/*
 * Plays the chat through its real interface, with taps and keys on named nodes, against the server
 * of the test home. Most steps only start something, so the tests wait with Rig.Until for buttons,
 * bubbles or messages before they go on. OpenChat and BeginToTalk lead into a conversation, Write
 * fills its input, and Hold brings up the buttons of a bubble. Tickets are counted before and
 * after, for a line may cost one only when it has been answered. The theory on markup needs no
 * taps and calls ChatMarkup.Format alone.
 */
using Solvira.Core.Messages.Story;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Game.Tests.Home;
using Solvira.Home.Dialogue;
using Solvira.Home.Windows.HelpPanel;
using Solvira.UI.Loading;

namespace Solvira.Game.Tests.Chat;

public sealed class ChatTests : HomeTest
{
    [Fact]
    public void Three_taps_lead_from_the_quest_to_an_answer()
    {
        StoryPoint point = StoryPoint.Before("story_01_021");
        // The scene of the running event would open by itself.
        GoTo(point with { Stories = [.. point.Stories, "story_01_021", "x-mas-2025-story_01_001"] });
        // Listening and counting must begin before the first tap, as the assertions at the end
        // compare with this state.
        List<StoryQuestCompleteMessage> done = Hear<StoryQuestCompleteMessage>();
        int tickets = Get<UserResourceModel>().DialogueTicket.Value;
        Rig.Advance(1);
        // CloseNews runs only while the button is not ready, so no window is closed any more once
        // it can be tapped.
        Rig.Until(() => Ready("QuestButton") || CloseNews());
        Rig.Tap("QuestButton");
        Rig.Until(() => Ready("ShortcutButton"));
        Rig.Tap("ShortcutButton");
        Rig.Until(() => Ready("SendButton") || CloseNews());
        Rig.Advance(1);
        Rig.Picture("chat-2").Dispose();
        Rig.Tap("SendButton");
        // The test has typed nothing: the tap on SendButton alone must bring two bubbles, the line
        // and its answer.
        Rig.Until(() => Rig.Stage.Root.GetAll<ChatBubble>().Count == 2);
        Rig.Until(() => done.Count == 1);
        Rig.Advance(3);
        Rig.Picture("chat-3").Dispose();
        Assert.Equal(tickets - 1, Get<UserResourceModel>().DialogueTicket.Value);
    }

    [Fact]
    public void A_line_that_does_not_leave_costs_nothing()
    {
        OpenChat();
        int tickets = Get<UserResourceModel>().DialogueTicket.Value;
        // The server stops only after the chat has opened, so that the sending is the first step
        // to miss it.
        StopServer();
        Write("Are you there?");
        Rig.Tap("SendButton");
        // The failure is shown in a window. Waiting for the loading cover to go as well makes sure
        // that the attempt is over before tickets and input are compared.
        Rig.Until(() => Windows.IsWindowOpenedAny() && !LoadingManager.IsSubLoadingShowing, 20);
        Assert.Equal(tickets, Get<UserResourceModel>().DialogueTicket.Value);
        Assert.Equal("Are you there?", Input.Text);
        Assert.Empty(Bubbles);
        RestartServer();
        Windows.CloseWindowAll();
        Rig.Advance(1);

        // Nothing is typed again: the text kept in the input is sent, and two attempts together
        // cost one ticket.
        Rig.Tap("SendButton");
        Rig.Until(() => Bubbles.Count == 2, 20);
        Assert.Equal(tickets - 1, Get<UserResourceModel>().DialogueTicket.Value);
        Assert.Equal("", Input.Text);
    }

    [Fact]
    public void Lines_can_be_copied_and_deleted_and_come_back_once()
    {
        OpenChat();
        Write("How was your day?");
        Rig.Press(Key.Enter);
        Rig.Until(() => Bubbles.Count == 2);
        // The whole answer must have come, or the server doesn't know it yet.
        Thread.Sleep(1500);
        Rig.Advance(.5);
        // Bubble 0 is the player's own line and bubble 1 the answer, which is the one removed
        // below.
        ChatBubble answer = Bubbles[1];
        Hold(answer);
        Rig.Picture("chat-buttons").Dispose();
        Rig.Tap("CopyButton");
        Rig.Advance(1);
        Assert.Equal(answer.GetChatText(), Rig.Stage.Platform.Clipboard);
        Windows.CloseWindowAll();
        Rig.Advance(1);
        Rig.Tap("RemoveButton");
        Rig.Advance(1);
        Rig.Tap("ConfirmButton");
        Rig.Until(() => Bubbles.Count == 1);

        // Escape leads out of the conversation, and then home.
        Rig.Press(Key.Escape);
        BeginToTalk();
        // These bubbles belong to the reopened conversation, so the removal has outlasted leaving
        // it, and the line that stayed is there once instead of twice.
        Assert.Equal("How was your day?", Assert.Single(Bubbles).GetChatText());
        Assert.Equal("", Input.Text);
        Rig.Advance(1);
        Rig.Press(Key.Escape);
        Rig.Advance(1);
        Rig.Until(() => !LoadingManager.IsSubLoadingShowing);
        Rig.Press(Key.Escape);
        Assert.True(Home.LobbyCanvas.Active);
    }

    [Fact]
    public void The_menu_explains_both_pages()
    {
        Rig.Tap("chat-button");
        Rig.Until(() => Ready("ChatButton"));
        Assert.Equal(2, Explain("main"));
        BeginToTalk();
        Assert.Equal(1, Explain("lines"));
    }

    /// <summary>
    /// Thoughts vanish with their tags, and the spaces on both sides stay, hence the two in "Hi
    /// there". A tag broken off at the end, such as "&lt;thi", is dropped. Actions turn grey even
    /// when unclosed, and "&lt;/ACTION&gt;" closes them too. Any other "&lt;" gets a word joiner
    /// (U+2060) behind it, so "&lt;b&gt;" is no longer a tag.
    /// </summary>
    [Theory]
    [InlineData("Hi <thinking>plan</thinking> there", "Hi  there")]
    [InlineData("  Hello ", "  Hello ")]
    [InlineData("Hello <thi", "Hello ")]
    [InlineData("Hello <thinking>ab", "Hello")]
    [InlineData("She smiles <act", "She smiles ")]
    [InlineData("She smiles <action>waves</ACTION> Hi", "She smiles \n<size=45%>\n</size><color=#4D4D4D>waves</color> Hi")]
    [InlineData("<action>nods", "<color=#4D4D4D>nods</color>")]
    [InlineData("<b>a</b> < b", "<\u2060b>a<\u2060/b> <\u2060 b")]
    public void Only_stage_directions_are_markup(string raw, string shown) => Assert.Equal(shown, ChatMarkup.Format(raw));

    /// <summary>
    /// Looked up at each access, so it is the input now on the stage; it may be used only while a
    /// conversation is open.
    /// </summary>
    private DialogueMessageInput Input => Rig.Stage.Root.GetBelow<DialogueMessageInput>()!;

    private List<ChatBubble> Bubbles => Rig.Stage.Root.GetAll<ChatBubble>();

    /// <summary>Today's rewards come before the quest. Always false, so that one can wait with it.</summary>
    private bool CloseNews()
    {
        Rig.Do(Windows.CloseWindowAll);
        return false;
    }

    private void OpenChat()
    {
        Rig.Tap("chat-button");
        BeginToTalk();
    }

    /// <summary>
    /// Begins at the page with ChatButton, where Escape from a conversation also leads; that is why
    /// OpenChat keeps the tap before it to itself.
    /// </summary>
    private void BeginToTalk()
    {
        Rig.Until(() => Ready("ChatButton"));
        Rig.Tap("ChatButton");
        Rig.Until(() => Ready("SendButton"));
    }

    /// <summary>Leafs through all explanations, and counts their pages.</summary>
    private int Explain(string screen)
    {
        Rig.Tap("MenuButton");
        Rig.Until(() => Ready("ExplainButton"));
        Rig.Tap("ExplainButton");
        int pages = 0;
        // Each tap leads one page on, and the one on the last page closes the panel, which ends
        // the loop. Two pages give pictures 0 and 1 and the result 2.
        for (Rig.Advance(1); Windows.IsWindowOpened<HelpPanelPresenter>(); Rig.Advance(.5))
        {
            Rig.Picture($"chat-help-{screen}-{pages++}").Dispose();
            Rig.Tap(Vector2.Zero);
        }

        return pages;
    }

    /// <summary>
    /// A button under the loading cover does not count as ready, even if it could be tapped
    /// otherwise.
    /// </summary>
    private bool Ready(string button) => !LoadingManager.IsSubLoadingShowing && Rig.CanTap(button);

    private void Write(string text)
    {
        Rig.Tap("Input");
        Rig.Type(text);
    }

    private void Hold(ChatBubble bubble)
    {
        Vector2 point = bubble.Node.Find("Card")!.WorldCenter;
        // The pointer stays down until the buttons have come, and is then released so that later
        // taps start with a free pointer.
        Rig.Stage.Pointers.Press(0, point);
        Rig.Until(() => Rig.CanTap("CopyButton"));
        Rig.Stage.Pointers.Release(0, point);
        Rig.Advance(.1);
    }
}
