using System.Text.Json;
using Solvira.Server.Talk;

namespace Solvira.Server;

/// <summary>How a character knows a player at a moment.</summary>
internal sealed record Acquaintance(string Character, Memory Memory, Moment Moment);

/// <summary>What a character has to answer.</summary>
/// <param name="Lines">What the player said since the last answer.</param>
internal sealed record OpenTalk(Acquaintance Player, IReadOnlyList<(long Id, string Text)> Lines)
{
    public string Text => string.Join('\n', Lines.Select(static line => line.Text));
}

/// <summary>What characters remember of players, and which lines still wait for an answer.</summary>
internal static class Talks
{
    /// <summary>How a character knows the player by now.</summary>
    public static Acquaintance Know(Call call, string character)
    {
        string? memory = call.Data.Value<string>($"SELECT memory FROM talks WHERE player = {call.Player} AND character = {character}");
        Memory known = memory == null ? new() { Seed = (int)(call.Player % 1000) + character.Length } : JsonSerializer.Deserialize<Memory>(memory)!;
        return new(character, known, Now(call, character));
    }

    /// <summary>What is to be answered, if anything is.</summary>
    public static OpenTalk? Open(Call call, string character)
    {
        List<(long, string)> lines = call.Data.List($"""
            SELECT id, content FROM messages
            WHERE player = {call.Player} AND character = {character} AND role = {ChatHistory.User} AND content IS NOT NULL
                AND id > coalesce((SELECT answered FROM talks WHERE player = {call.Player} AND character = {character}), 0)
            ORDER BY id
            """, row => (row.GetInt64(0), row.GetString(1)));
        return lines.Count == 0 ? null : new(Know(call, character), lines);
    }

    /// <summary>Keeps a reply as it was sent. One that was cut short leaves its lines to the next.</summary>
    public static void Keep(Call call, OpenTalk talk, string reply, bool finished)
    {
        (string character, Memory memory, _) = talk.Player;
        if (reply.Length > 0)
            ChatHistory.Answer(call, character, reply);
        if (finished)
            Remember(call, character, memory, talk.Lines[^1].Id);
    }

    /// <summary>Lets everybody forget what a line told.</summary>
    public static void Forget(Call call, int line)
    {
        string? character = call.Data.Value<string>($"SELECT character FROM messages WHERE player = {call.Player} AND id = {line}");
        if (character == null)
            return;
        Memory memory = Know(call, character).Memory;
        memory.Forget(line);
        call.Data.Execute($"UPDATE talks SET memory = {JsonSerializer.Serialize(memory)} WHERE player = {call.Player} AND character = {character}");
    }

    private static void Remember(Call call, string character, Memory memory, long answered) => call.Data.Execute($"""
        INSERT INTO talks VALUES ({call.Player}, {character}, {JsonSerializer.Serialize(memory)}, {answered})
        ON CONFLICT DO UPDATE SET memory = excluded.memory, answered = excluded.answered
        """);

    private static Moment Now(Call call, string character)
    {
        (int offset, string? language) = call.Data.First($"SELECT utc_offset, language FROM players WHERE id = {call.Player}", row => (row.Int(0), row.Text(1)));
        int chapter = call.Data.Value<int>($"""
            SELECT coalesce(max(cast(substr(id, 7, 2) AS INTEGER)), 1) FROM completions WHERE player = {call.Player} AND quest = 0 AND id LIKE 'story\_%' ESCAPE '\'
            """);
        double affection = call.Data.Value<double>($"SELECT affection FROM characters WHERE player = {call.Player} AND character = {character}");
        return new(call.Now.UtcDateTime.AddMinutes(offset), chapter - 1, Affection.Show(affection).Level, false, false, language switch
        {
            "Korean" => "ko",
            "Japanese" => "ja",
            "ChineseSimplified" => "cn",
            "ChineseTraditional" => "tw",
            _ => "en",
        });
    }
}
