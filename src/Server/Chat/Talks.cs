using System.Text.Json;
using Solvira.ApiTypes.Status;
using Solvira.Server.Talk;

namespace Solvira.Server;

/// <summary>How a character knows a player at a moment.</summary>
internal sealed record Acquaintance(string Character, Memory Memory, Moment Moment);

/// <summary>What a character has to answer.</summary>
/// <param name="Lines">What the player said since the last answer.</param>
/// <param name="Before">What was said before.</param>
/// <param name="Scene">The last scene of the main story that the player has seen.</param>
internal sealed record OpenTalk(Acquaintance Player, IReadOnlyList<(long Id, string Text)> Lines, IReadOnlyList<ModelMessage> Before, string Scene)
{
    /// <summary>Who is to answer, as the game calls them.</summary>
    public string Model { get; init; } = "";

    public string Text => string.Join('\n', Lines.Select(static line => line.Text));
}

/// <summary>What characters remember of players, and which lines still wait for an answer.</summary>
internal static class Talks
{
    /// <summary>How far back a character thinks. Everything older is in their memory.</summary>
    private const int LinesInMind = 30;

    /// <summary>Below it, hunger and thirst are red on the home screen.</summary>
    private const int Low = 30;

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
        return lines.Count == 0 ? null : new(Know(call, character), lines, Before(call, character, lines[0].Item1), Progress.LastScene(call));
    }

    /// <summary>The last lines before one, oldest first.</summary>
    private static ModelMessage[] Before(Call call, string character, long line)
    {
        List<ModelMessage> last = call.Data.List($"""
            SELECT role, content FROM messages
            WHERE player = {call.Player} AND character = {character} AND id < {line} AND content IS NOT NULL ORDER BY id DESC LIMIT {LinesInMind}
            """, row => new ModelMessage(row.GetString(0), row.GetString(1)));
        last.Reverse();
        return [.. last];
    }

    /// <summary>Keeps a reply as it was sent. One that was cut short leaves its lines to the next.</summary>
    public static void Keep(Call call, OpenTalk talk, string reply, bool finished)
    {
        (string character, Memory memory, _) = talk.Player;
        if (reply.Length > 0)
            ChatHistory.Answer(call, character, reply);
        if (!finished)
            return;
        // Something may have been deleted while the character spoke.
        foreach (long line in memory.Facts.Values.SelectMany(static fact => fact.Lines).Distinct().ToArray())
        {
            if (call.Data.Value<string>($"SELECT content FROM messages WHERE id = {line}") == null)
                memory.Forget(line);
        }

        call.Data.Execute($"""
            INSERT INTO talks VALUES ({call.Player}, {character}, {JsonSerializer.Serialize(memory)}, {talk.Lines[^1].Id})
            ON CONFLICT DO UPDATE SET memory = excluded.memory, answered = excluded.answered
            """);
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

    /// <summary>The short name that texts of the chat give a language of the game.</summary>
    public static string LanguageCode(string? language) => language switch
    {
        "Korean" => "ko",
        "Japanese" => "ja",
        "ChineseSimplified" => "cn",
        "ChineseTraditional" => "tw",
        _ => "en",
    };

    private static Moment Now(Call call, string character)
    {
        (int offset, string? language) = call.Data.First($"SELECT utc_offset, language FROM players WHERE id = {call.Player}", row => (row.Int(0), row.Text(1)));
        // The chapter in which the player is has not been finished yet.
        int chapter = Progress.LastScene(call) is { Length: > 0 } scene ? int.Parse(scene.Split('_')[1]) - 1 : 0;
        CommonStatusResponse needs = Needs.Read(call);
        double affection = call.Data.Value<double>($"SELECT affection FROM characters WHERE player = {call.Player} AND character = {character}");
        return new(call.Now.UtcDateTime.AddMinutes(offset), chapter, Affection.Show(affection).Level, needs.hunger < Low, needs.thirst < Low, LanguageCode(language));
    }
}
