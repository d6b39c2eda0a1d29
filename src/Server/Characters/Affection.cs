namespace Solvira.Server;

/// <summary>How fond a character has grown of the player: points that fill one level after the other.</summary>
internal static class Affection
{
    /// <summary>What the bar on the status panel holds.</summary>
    private const int PointsPerLevel = 100;

    public static (float Points, int Level) Show(double total) =>
        ((float)(total % PointsPerLevel), (int)(total / PointsPerLevel));

    public static void Grow(Call call, string character, double points)
    {
        Characters.Know(call, character);
        call.Data.Execute($"""
            UPDATE characters SET affection = affection + {points}, changed = {call.Now}
            WHERE player = {call.Player} AND character = {character}
            """);
    }
}
