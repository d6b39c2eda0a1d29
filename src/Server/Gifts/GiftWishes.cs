using Solvira.Studio.Keepsakes;

namespace Solvira.Server;

/// <summary>Tells the workshop what is known about a gift: who gives it to whom, at what time of day, and how they stand with each other.</summary>
internal static class GiftWishes
{
    /// <summary>What is to be seen. Several pictures of one gift differ.</summary>
    public static Keepsake[] Imagine(Call call, string character, string gift, int pictures = 1)
    {
        int hour = call.Now.ToUniversalTime().AddMinutes(call.Data.Value<int>($"SELECT utc_offset FROM players WHERE id = {call.Player}")).Hour;
        int before = call.Data.Value<int>(
            $"SELECT coalesce(sum(json_array_length(wishes)), 0) FROM gifts WHERE player = {call.Player} AND character = {character}");
        (double affection, string? skin) = call.Data.First(
            $"SELECT affection, skin_id FROM characters WHERE player = {call.Player} AND character = {character}", row => (row.GetDouble(0), row.Text(1)));
        var occasion = new Occasion(character, gift, hour, before)
        {
            Skin = skin?.Split('.')[0] ?? "default",
            Level = Affection.Show(affection).Level,
            Player = (int)(call.Player % 10_000),
            Topic = Talks.Know(call, character).Memory.Topic ?? "",
        };
        return [.. Enumerable.Range(before, pictures).Select(number => KeepsakeBook.Instance.Imagine(occasion with { Number = number }))];
    }

    /// <param name="line">What the letter is about.</param>
    /// <param name="language">The name of the player's language in lower case.</param>
    public static Keepsake Write(Call call, string character, string gift, string line, string? language) =>
        Imagine(call, character, gift)[0] with { Mood = "default", Moves = true, Letter = Shorten(GiftLine.Plain(line)), Language = language ?? "" };

    /// <summary>
    /// Adds what the character writes on the first picture of a gift, or at the end of a letter. It takes a while: not for the
    /// database thread.
    /// </summary>
    public static Keepsake Sign(Keepsake wish, Acquaintance player)
    {
        // A film of an old picture has its words already.
        if (wish.Line != "")
            return wish;
        // Two gifts on one day have different words.
        string line = GiftLine.Write(player with { Moment = player.Moment with { Now = player.Moment.Now.AddDays(wish.Seed % 97) } }, wish.Gift);
        return wish with { Line = line, Letter = wish.Letter == "" ? "" : $"{wish.Letter} {line}" };
    }

    /// <summary>As many whole sentences as one reads aloud in a quarter of a minute, or else the beginning of the first.</summary>
    internal static string Shorten(string line)
    {
        const int most = 130;
        int length = 0, end = 0;
        for (int i = 0; i < line.Length; i++)
        {
            // A sign of Chinese, Japanese or Korean is a syllable of its own.
            length += line[i] > 0x2fff ? 3 : 1;
            if (length > most)
                return end > 0 ? line[..end] : line[..i].TrimEnd() + "…";
            if (".!?…。！？".Contains(line[i]))
                end = i + 1;
        }

        return line;
    }
}
