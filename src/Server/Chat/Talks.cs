using System.Text.Json;
using Solvira.Server.Talk;

namespace Solvira.Server;

/// <summary>What a character has to answer, and all that they know while they do.</summary>
/// <param name="Line">What the player said since the last answer.</param>
/// <param name="LastLine">The number of the last line in it.</param>
internal sealed record OpenTalk(string Character, string Line, long LastLine, Memory Memory, Moment Moment);

/// <summary>What characters remember of players, and which lines still wait for an answer.</summary>
internal static class Talks
{
    /// <summary>What is to be answered, if anything is.</summary>
    public static OpenTalk? Open(Call call, string character)
    {
        (string? memory, long answered) = call.Data.First(
            $"SELECT memory, answered FROM talks WHERE player = {call.Player} AND character = {character}", row => ((string?)row.GetString(0), row.GetInt64(1)));
        List<(long Id, string Text)> lines = call.Data.List($"""
            SELECT id, content FROM messages
            WHERE player = {call.Player} AND character = {character} AND role = 'user' AND id > {answered} AND content IS NOT NULL ORDER BY id
            """, row => (row.GetInt64(0), row.GetString(1)));
        if (lines.Count == 0)
            return null;
        Memory known = memory == null ? new() { Seed = (int)(call.Player * 31 % 1000) + character.Length } : JsonSerializer.Deserialize<Memory>(memory)!;
        return new(character, string.Join('\n', lines.Select(line => line.Text)), lines[^1].Id, known, Now(call, character));
    }

    /// <summary>Keeps a reply as it was sent. One that was cut short leaves its lines to the next.</summary>
    public static void Keep(Call call, OpenTalk talk, string reply, bool finished)
    {
        if (reply.Length > 0)
            ChatHistory.Answer(call, talk.Character, reply);
        if (finished)
            call.Data.Execute($"""
                INSERT INTO talks VALUES ({call.Player}, {talk.Character}, {JsonSerializer.Serialize(talk.Memory)}, {talk.LastLine})
                ON CONFLICT DO UPDATE SET memory = excluded.memory, answered = excluded.answered
                """);
    }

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
