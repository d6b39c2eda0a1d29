using System.Text.RegularExpressions;

namespace Solvira.Server;

/// <summary>What characters write beside a picture, or in a letter, when the player has given them something.</summary>
internal static partial class GiftLine
{
    /// <summary>A few words in the character's voice and the player's language. The same gift brings the same words all day.</summary>
    /// <param name="player">How the character knows the player: <see cref="Talks.Know"/>.</param>
    /// <param name="gift">The gift's id.</param>
    public static string Write(Acquaintance player, string gift) =>
        Plain(Companions.Of(player.Character).Write(player.Memory, player.Moment, gift) ?? "");

    /// <summary>What was said, without what was done meanwhile.</summary>
    public static string Plain(string line) => Actions().Replace(line, "").Trim();

    [GeneratedRegex("<action>.*?</action>")]
    private static partial Regex Actions();
}
