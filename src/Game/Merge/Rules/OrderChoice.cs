namespace Tavrel.Game.Rules;

/// <summary>What neighbours may ask for: things a few steps up the chains that the player can make, nearer ones more often.</summary>
internal static class OrderChoice
{
    /// <summary>How often something is asked for, by its distance from the easiest that is asked.</summary>
    private static readonly int[] LevelOffsetWeights = [30, 25, 20, 12, 8, 5];

    /// <summary>The easiest level is 2 at first. Players of a higher level are asked for more.</summary>
    /// <returns>The levels of a chain that may be asked for, with their weights.</returns>
    public static IEnumerable<(int Level, int Weight)> Levels(int playerLevel, int chainLength)
    {
        int lowest = 2 + Math.Min(playerLevel / 5, 2);
        return LevelOffsetWeights.Select((weight, i) => (lowest + i, weight)).TakeWhile(choice => choice.Item1 <= chainLength);
    }
}
