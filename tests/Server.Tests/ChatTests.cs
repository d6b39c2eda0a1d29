/*
 * Checks the chat from both of its sides: lines go out and answers come in over a WebSocket, while
 * history, counts, deletions and reports go over HTTP. Say sends a line and Hear takes one
 * message. Talk and Answered instead poll the history, newest line first, until an answer stands
 * on top. Tests that need a model call UseModel before they connect, because it restarts the
 * server. The tests of gift notes and suggestions call the writing code directly, without a chat.
 */
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using Solvira.ApiTypes.Chat;
using Solvira.ApiTypes.User;
using Solvira.Core.Dialogue;
using Solvira.Protocol;
using Solvira.Server.Talk;

namespace Solvira.Server.Tests;

public sealed class ChatTests : ServerTest
{
    /// <summary>
    /// A constant, because the list patterns below can match only against constants.
    /// </summary>
    private const string Assistant = "assistant";

    [Fact]
    public async Task HearsTheChatAndCountsItSinceACheckpoint()
    {
        await Talk("ethan", "Who taught you to repair things?");
        // Sets the checkpoint between two lines to ethan. The second that passes after it keeps
        // the next line clearly later, so one of his two lines counts from here. A round or quest
        // that was not completed counts 0.
        await Player.Post("/story/quest-complete/main_01_03?round=0");
        Wait(TimeSpan.FromSeconds(1));
        await Talk("ethan", "나 왔어");
        await Talk("momo", "Hello");

        Assert.Equal(3, await Count("all"));
        Assert.Equal(2, await Count("ethan"));
        Assert.Equal(1, await Count("ethan/main_01_03?round=0"));
        Assert.Equal(0, await Count("ethan/main_01_03?round=1"));
        Assert.Equal(0, await Count("all/main_01_04?round=0"));
        // Each line costs one ticket: three of the ten are gone. That there are ten to begin with
        // shows in ALineWithoutATicketEndsTheTalk.
        Assert.Equal(7, (await Player.Get<UserResourcesResponse>("/user/resources"))!.dialogue_ticket);

        // What is deleted is gone, but it was said.
        ChatMessage[] history = await History("ethan");
        Assert.Equal([Assistant, "user", Assistant, "user"], history.Select(line => line.role));
        // Index 1 is the player's later line, below its answer. The history shrinks from 4 to 3,
        // while the count for ethan stays at 2.
        await Player.Delete("/chat/delete-message/" + history[1].chat_id);
        Assert.Equal(3, (await History("ethan")).Length);
        Assert.Equal(2, (await Player.Get<ChatCountAllResponse>("/chat/chat-count-all"))!["ethan"]);
        // Whoever names the oldest line they know misses none, whatever happened meanwhile.
        Assert.Equal([history[3].chat_id], (await History("ethan", "2&before=" + history[2].chat_id)).Select(line => line.chat_id));

        // Takes the rest of the path, with its query if there is one.
        async Task<int> Count(string what) => (await Player.Get<ChatCountResponse>("/chat/chat-count/" + what))!.count;
    }

    [Fact]
    public async Task OpensAChatOnlyForItsOwnPlayer()
    {
        // Here the headers name rena but the address names another player. Below, the address is
        // right but the headers are missing. Both must fail while connecting.
        await Assert.ThrowsAsync<WebSocketException>(() => Connect("ethan", "somebody else"));
        using var socket = new ClientWebSocket();
        await Assert.ThrowsAsync<WebSocketException>(() => socket.ConnectAsync(ChatAddress("ethan", "rena"), default));
    }

    [Fact]
    public async Task AnswersWhatItOwesAfterARestart()
    {
        using (ClientWebSocket socket = await Connect("ethan"))
            await Say(socket, "Where did you live before?");
        // Exactly one line means that the question is stored and its answer is not, which is the
        // moment the restart has to hit.
        await Until(async () => (await History("ethan")).Length == 1);
        await RestartServer();
        using ClientWebSocket later = await Connect("ethan");
        // An answer may come in several messages, so what is heard first need only be the
        // beginning of what the history holds.
        string reply = await Hear(later);
        Assert.StartsWith(reply, (await Answered("ethan"))[0].content);
        // It is answered once.
        using ClientWebSocket again = await Connect("ethan");
        await Talk("ethan", "Have you eaten today?", again);
        // Two questions and two answers. A fifth line would mean that the new connection had the
        // old question answered again.
        Assert.Equal(4, (await History("ethan")).Length);
    }

    [Fact]
    public async Task ALineWithoutATicketEndsTheTalk()
    {
        using ClientWebSocket socket = await Connect("ethan");
        // One line more than there are tickets. The ten that were paid for stay in the history,
        // and the eleventh closes the socket.
        for (int i = 0; i < 11; i++)
            await Say(socket, "Hello? " + i);
        // Reads past the answers until the close message arrives, which is what changes the state.
        while (socket.State == WebSocketState.Open)
            await Hear(socket);
        Assert.Equal(WebSocketCloseStatus.PolicyViolation, socket.CloseStatus);
        Assert.Equal(10, (await History("ethan")).Count(line => line.role == "user"));
    }

    [Fact]
    public async Task AModelSpeaksAndANewLineInterruptsIt()
    {
        using var model = new ModelStandIn { Answer = ["The hinge <thinking>was</thinking>", " is oiled.", ""] };
        await UseModel(model, patience: 20);
        using ClientWebSocket socket = await Connect("ethan", model: "gemini");
        await Say(socket, "I'm going to the dentist tomorrow.");
        Assert.Equal("The hinge <thinking>was</thinking>", await Hear(socket));
        Assert.Equal(" is oiled.", await Hear(socket));

        // While it takes its time, everybody else is served.
        var found = await Player.Post<FindChatIdByContentResponse>("/chat/find-chat-id", new FindChatIdByContentRequest { character_id = "ethan", content = "The hinge  is oiled." });
        // The answer is still being spoken, so it can't be found yet. The same search succeeds
        // below, once the interruption has put it into the history.
        Assert.Null(found!.chat_id);
        // Must be set before the next line is said, since that line makes the server ask the model
        // again.
        model.Answer = ["I'll hold the lamp."];
        await Say(socket, "Which hinge?");
        Assert.Equal("I'll hold the lamp.", await Hear(socket));
        ChatMessage[] history = await Answered("ethan");
        // The interrupted answer is kept as far as it was spoken, thinking included. The search
        // leaves that part out, hence the two spaces in "The hinge  is oiled."
        Assert.Equal(["I'll hold the lamp.", "Which hinge?", "The hinge <thinking>was</thinking> is oiled.", "I'm going to the dentist tomorrow."], history.Select(line => line.content));
        Assert.Equal(history[2].chat_id, (await Player.Post<FindChatIdByContentResponse>("/chat/find-chat-id", new FindChatIdByContentRequest { character_id = "ethan", content = "The hinge  is oiled." }))!.chat_id);
        // Both lines of the player reach the model joined by a line break, which is escaped in the
        // JSON of the request. The broken-off answer doesn't stand between them.
        Assert.Contains("I'm going to the dentist tomorrow.\\nWhich hinge?", model.Asked[^1]);
        Assert.All(model.Keys, key => Assert.Equal("Bearer secret", key));

        // What the player deletes is gone from prompts, too.
        await Player.Delete("/chat/delete-message/" + history[3].chat_id);
        // Index 3 was the oldest line, the one about the dentist. A new line is needed to make the
        // server build another prompt.
        await Talk("ethan", "And now?", socket);
        Assert.DoesNotContain("dentist", model.Asked[^1]);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    public async Task AuthorsAnswerWhenAModelDoesNot(string? failure)
    {
        using var model = new ModelStandIn { Answer = [failure] };
        await UseModel(model, patience: .2);
        await Talk("zeki", "What's on the menu today?");
        // The model is asked once and not again. The answer that Talk waited for must then come
        // from elsewhere.
        Assert.Single(model.Asked);
        Assert.NotEmpty((await History("zeki"))[0].content!);
    }

    [Fact]
    public async Task ReportsTellConversationsApart()
    {
        // Fails for lack of chat, before any line is said. The tickets written to the database
        // next pay for the 40 lines that follow, and 49 diamonds are one short of a report.
        await Order("ethan", "not-enough-chat-history");
        using (var data = new Database(Path.Combine(Folder, "server.db")))
            data.Run("UPDATE players SET dialogue_ticket = 100, diamond = 49");
        await TalkMuch("ethan", i => $"Why is number {i} loose?");
        await TalkMuch("momo", i => $"I was so happy about the letter from my sister today, it was wonderful, and number {i} was the best");
        await Order("ethan", "not-enough-diamonds");
        using (var data = new Database(Path.Combine(Folder, "server.db")))
            data.Run("UPDATE players SET diamond = 120");

        ReportListItem first = (await Order("ethan", null, "order"))!;
        // An order whose answer was lost is sent again, and paid once.
        Assert.Equal(first.report_id, (await Order("ethan", null, "order"))!.report_id);
        await Order("momo", null);
        // Two reports at 50 each leave 20 of 120. The repeated order took nothing, and the price
        // of 0 that the request names was not believed.
        Assert.Equal(20, (await Player.Get<UserResourcesResponse>("/user/resources"))!.diamond);
        Assert.Single((await Player.Get<ReportListResponse>("/chat/reports/ethan?page=1"))!.reports!);
        Assert.Empty((await Player.Get<ReportListResponse>("/chat/reports/ethan?page=2&before=" + first.report_id))!.reports!);

        ConversationReport ethan = (await Player.Get<ConversationReport>("/chat/report/" + first.report_id))!;
        ConversationReport momo = (await Player.Get<ConversationReport>("/chat/report/" + (await Player.Get<ReportListResponse>("/chat/reports/momo?page=1"))!.reports![0].report_id))!;
        // The two talks differ in tone and character, so equal values would mean that a report
        // ignores what was said.
        Assert.NotEqual(ethan.relationship_overview!.title, momo.relationship_overview!.title);
        Assert.NotEqual(ethan.relationship_metrics!.sweetness, momo.relationship_metrics!.sweetness);
        Assert.NotEqual(ethan.communication_pattern!.initiative_and_responsiveness, momo.communication_pattern!.initiative_and_responsiveness);

        // The quote is a line of the chat, and goes with it.
        ChatMessage quoted = (await History("momo")).First(line => line.role == Assistant && ReportWriter.Quote(line.content!) == momo.best_moment!.quote);
        await Player.Delete("/chat/delete-message/" + quoted.chat_id);
        // The report outlives the deleted line and loses only its best moment.
        Assert.Null((await Player.Get<ConversationReport>("/chat/report/" + (await Player.Get<ReportListResponse>("/chat/reports/momo?page=1"))!.reports![0].report_id))!.best_moment);

        // Sends an order and checks its status, where null means that it was accepted. Orders with
        // the same id count as one.
        async Task<ReportListItem?> Order(string character, string? status, string? id = null)
        {
            var order = new ConversationReportRequest { character_id = character, diamond_price = 0, language = "English" };
            ConversationReportResponse answer = (await Player.Post<ConversationReportResponse>("/chat/report", order, id))!;
            Assert.Equal(status, answer.status);
            return answer.report;
        }

        async Task TalkMuch(string character, Func<int, string> line)
        {
            using ClientWebSocket socket = await Connect(character);
            for (int i = 0; i < 20; i++)
            {
                await Say(socket, line(i));
                if (i % 5 == 4)
                    await Answered(character);
            }
        }
    }

    /// <summary>A note in the character's hand is short, and the same all day.</summary>
    [Theory]
    [InlineData("ethan", "lantern", "en", "Now I can see your step.")]
    [InlineData("momo", "bread", "ko", "빵 항목에 넣었다가, 제가 먹었습니다.")]
    public void WritesANoteForAGift(string character, string gift, string language, string note) =>
        Assert.Equal(note, GiftLine.Write(new(character, new(), new(new(2026, 3, 16, 20, 0, 0), 4, Language: language)), gift));

    /// <summary>Whatever can be said with a tap is understood by whom it is said to, in all languages.</summary>
    [Fact]
    public void UnderstandsAllSuggestions()
    {
        // Climbs from the folder of the tests to the one that holds the content, so the test
        // doesn't depend on where it was built.
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "content", "bundles.txt")))
            folder = Path.GetDirectoryName(folder)!;
        // Blocks are parted by empty lines. The first line of each is its heading, and a heading
        // that begins with // drops the whole block.
        foreach (string[] block in File.ReadAllText(Path.Combine(folder, "content", "text", "DialogueMessagePreset.txt")).Split("\n\n").Select(text => text.Trim().Split('\n')).Where(block => !block[0].StartsWith("//")))
        {
            // The character is what follows the last underscore of the heading.
            string character = block[0].Split('_')[^1];
            foreach (string text in block.Skip(1))
            {
                // The first two letters of a line are its language, and the rest, trimmed, is what
                // is said.
                Reply reply = Companions.Of(character).Answer(new(), new(new(2026, 3, 16, 15, 0, 0), 20, Language: text[..2]), text[2..].Trim());
                Assert.False(reply.From.StartsWith("lost") || reply.From == "heard", $"{character} doesn't understand: {text}");
            }
        }
    }

    private async Task UseModel(ModelStandIn model, double patience)
    {
        Environment.SetEnvironmentVariable("SOLVIRA_TEST_KEY", "secret");
        await File.WriteAllTextAsync(Path.Combine(Folder, "services.json"), $$"""
            { "Models": { "gpt-6-mirel": { "Address": "{{model.Address}}", "Model": "large", "Key": "SOLVIRA_TEST_KEY", "Patience": {{JsonSerializer.Serialize(patience)}} } } }
            """);
        await RestartServer();
    }

    /// <summary>Says something and waits until it has been answered in full.</summary>
    private async Task Talk(string character, string line, ClientWebSocket? socket = null)
    {
        using ClientWebSocket? own = socket == null ? await Connect(character) : null;
        await Say((socket ?? own)!, line);
        // Looks for the line right below the answer, so that an answer to something earlier
        // doesn't end the wait.
        await Until(async () => (await History(character)) is [{ role: Assistant }, var last, ..] && last.content == line);
    }

    private async Task<ChatMessage[]> Answered(string character)
    {
        // An empty history doesn't match either, so this also waits for the first line to arrive.
        await Until(async () => await History(character) is [{ role: Assistant }, ..]);
        return await History(character);
    }

    /// <summary>
    /// The page goes into the query as it is, which lets a caller append more, as in
    /// "2&amp;before=" and an id.
    /// </summary>
    private async Task<ChatMessage[]> History(string character, string page = "1") =>
        (await Player.Get<ChatHistoryResponse>($"/chat/chat-history/{character}?page={page}"))!.history!;

    private static async Task Until(Func<Task<bool>> condition)
    {
        for (int i = 0; !await condition(); i++)
        {
            // Gives up after 1000 rounds of at least 10 ms, about ten seconds or more, and fails
            // the test instead of hanging.
            Assert.True(i < 1000);
            await Task.Delay(10);
        }
    }

    private static Task Say(ClientWebSocket socket, string line) => socket.SendAsync(Encoding.UTF8.GetBytes(line), WebSocketMessageType.Text, true, default);

    private static async Task<string> Hear(ClientWebSocket socket)
    {
        byte[] buffer = new byte[8192];
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(10));
        // Takes what a single receive brings, at most 8192 bytes. A close message gives an empty
        // text, and ten seconds of silence throw.
        WebSocketReceiveResult message = await socket.ReceiveAsync(buffer, patience.Token);
        return Encoding.UTF8.GetString(buffer, 0, message.Count);
    }

    private async Task<ClientWebSocket> Connect(string character, string userId = "rena", string model = "chatgpt")
    {
        var socket = new ClientWebSocket();
        // The headers name rena whatever userId says, which only goes into the address. That is
        // how a test asks for somebody else's chat. Player must have signed in before, for the
        // session.
        socket.Options.SetRequestHeader(Headers.UserId, "rena");
        socket.Options.SetRequestHeader(Headers.Session, Player.Session);
        await socket.ConnectAsync(ChatAddress(character, userId, model), default);
        return socket;
    }

    private Uri ChatAddress(string character, string userId, string model = "chatgpt") =>
        new($"{Address.Replace("http:", "ws:")}/ws/character-chat-{model}/{character}/{userId}?response_version=2");
}
