using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Solvira.Protocol;
using Solvira.Server.Talk;

namespace Solvira.Server;

/// <summary>
/// Finds a character's words. What authors wrote comes first: it is what the character remembers by, and what they say if
/// there is no language model, or if it fails or stays silent.
/// </summary>
internal sealed partial class Speaker(Services services)
{
    private static readonly TimeSpan BetweenPieces = TimeSpan.FromMilliseconds(60);

    private readonly LanguageModels _models = new(services);

    /// <summary>A reply, piece by piece. What was learnt on the way is in the talk's memory when it ends.</summary>
    public async IAsyncEnumerable<string> Answer(OpenTalk talk, [EnumeratorCancellation] CancellationToken interruption)
    {
        Acquaintance player = talk.Player;
        Reply reply = await Task.Run(() => Companions.Of(player.Character).Answer(player.Memory, player.Moment, talk.Text, [.. talk.Lines.Select(static line => line.Id)]), interruption);
        string said = "";
        await foreach (string piece in _models.Speak(talk.Model, Prompt.For(talk, reply), interruption))
        {
            said += piece;
            yield return piece;
        }

        // A model that has only thought has not answered.
        if (!string.IsNullOrWhiteSpace(HiddenBlocks.Strip(said)))
            yield break;
        // A few words at a time, as somebody speaks.
        foreach (string[] words in Words().Matches(reply.Text).Select(static word => word.Value).Chunk(3))
        {
            await Task.Delay(BetweenPieces, interruption);
            yield return string.Concat(words);
        }
    }

    [GeneratedRegex(@"\S+\s*|\s+")]
    private static partial Regex Words();
}
