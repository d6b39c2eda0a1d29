using Solvira.ApiTypes.Chat;
using Solvira.Core.Dialogue;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>What the player and the characters have said to each other, and how often the player spoke.</summary>
internal static class ChatHistory
{
    public const string User = "user";
    private const string Assistant = "assistant";
    private const string Everybody = "all";

    public static void Map(Endpoints endpoints)
    {
        endpoints.Get("/chat/chat-history/{character}", Read);
        endpoints.Get("/chat/chat-count/{character}", call => Count(call, DateTimeOffset.UnixEpoch));
        endpoints.Get("/chat/chat-count/{character}/{story}", call => Count(call, Progress.CompletedAt(call, call["story"], call.Number("round"))));
        endpoints.Get("/chat/chat-count-all", CountAll);
        endpoints.Get("/chat/daily-chat-count", call => new DailyChatCountResponse { count = Count(call, Everybody, call.Time("since")) });
        endpoints.Delete("/chat/delete-message/{id}", Delete);
        endpoints.Post<FindChatIdByContentRequest, FindChatIdByContentResponse>("/chat/find-chat-id", Find);
    }

    /// <summary>Takes a line of the player's for one dialogue ticket. Without a ticket, nobody hears it.</summary>
    public static bool TrySay(Call call, string character, string line)
    {
        if (call.Data.Execute($"UPDATE players SET dialogue_ticket = dialogue_ticket - 1 WHERE id = {call.Player} AND dialogue_ticket > 0") == 0)
            return false;
        call.Data.Execute(
            $"INSERT INTO messages (player, character, role, content, sent) VALUES ({call.Player}, {character}, {User}, {line}, {call.Now})");
        Affection.Grow(call, character, call.Settings.AffectionPerLine);
        return true;
    }

    /// <summary>Keeps what a character said, exactly as it was sent.</summary>
    public static void Answer(Call call, string character, string reply) => call.Data.Execute(
        $"INSERT INTO messages (player, character, role, content, sent) VALUES ({call.Player}, {character}, {Assistant}, {reply}, {call.Now})");

    /// <summary>A line of the chat with a character; "-1" is the last one that the character said. Null if there is none.</summary>
    public static string? Line(Call call, string character, string? id) => id == "-1"
        ? call.Data.Value<string>($"""
            SELECT content FROM messages
            WHERE player = {call.Player} AND character = {character} AND role <> {User} AND content IS NOT NULL ORDER BY id DESC
            """)
        : call.Data.Value<string>($"SELECT content FROM messages WHERE player = {call.Player} AND character = {character} AND cast(id AS TEXT) = {id}");

    private static ChatHistoryResponse Read(Call call)
    {
        int size = call.Settings.ChatPage;
        // Whoever names the oldest line they know gets those before it, whatever was said or deleted since.
        int before = call.Number("before");
        int first = before > 0 ? 0 : Math.Max(0, call.Number("page") - 1) * size;
        return new()
        {
            history = [.. call.Data.List($"""
                SELECT id, role, content, sent FROM messages
                WHERE player = {call.Player} AND character = {call["character"]} AND content IS NOT NULL AND ({before} = 0 OR id < {before})
                ORDER BY id DESC LIMIT {size} OFFSET {first}
                """, row => new ChatMessage
            {
                chat_id = row.GetString(0),
                role = row.Text(1),
                content = row.Text(2),
                timestamp = Wire.Time(row.Time(3)),
            })],
        };
    }

    /// <summary>The player's lines since a moment; none since one that never came.</summary>
    private static ChatCountResponse Count(Call call, DateTimeOffset? since) => since == null ? new() : new()
    {
        count = Count(call, call["character"], since.Value),
        date_from = Wire.Time(since.Value),
        date_to = Wire.Time(call.Now),
    };

    private static int Count(Call call, string character, DateTimeOffset since) => call.Data.Value<int>($"""
        SELECT count(*) FROM messages
        WHERE player = {call.Player} AND role = {User} AND sent > {since} AND {character} IN (character, {Everybody})
        """);

    private static ChatCountAllResponse CountAll(Call call)
    {
        var counts = new ChatCountAllResponse();
        foreach ((string character, int count) in call.Data.List(
            $"SELECT character, count(*) FROM messages WHERE player = {call.Player} AND role = {User} GROUP BY character",
            row => (row.GetString(0), row.Int(1))))
            counts[character] = count;
        return counts;
    }

    private static void Delete(Call call)
    {
        int line = call.Number("id");
        Talks.Forget(call, line);
        call.Data.Execute($"UPDATE messages SET content = NULL WHERE player = {call.Player} AND id = {line}");
    }

    /// <summary>The game knows a line that has just come by what it shows of it.</summary>
    private static FindChatIdByContentResponse Find(Call call, FindChatIdByContentRequest body) => new()
    {
        chat_id = call.Data.List($"""
            SELECT id, content FROM messages
            WHERE player = {call.Player} AND character = {body.character_id} AND role = {Assistant} AND content IS NOT NULL ORDER BY id DESC LIMIT {call.Settings.ChatPage}
            """, row => (Id: row.GetString(0), Content: row.GetString(1))).Find(line => HiddenBlocks.Strip(line.Content) == body.content).Id,
    };
}
