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
        };
        return [.. Enumerable.Range(before, pictures).Select(number => KeepsakeBook.Instance.Imagine(occasion with { Number = number }))];
    }

    /// <param name="line">What the letter is about.</param>
    /// <param name="language">The name of the player's language in lower case.</param>
    public static Keepsake Write(Call call, string character, string gift, string line, string? language) =>
        Imagine(call, character, gift)[0] with { Moves = true, Letter = line, Language = language ?? "" };
}
