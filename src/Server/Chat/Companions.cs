using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Solvira.Server.Talk;

namespace Solvira.Server;

/// <summary>Answers with what authors wrote. A character's script is read when somebody first talks to them.</summary>
internal sealed partial class Companions : ISpeaker
{
    private static readonly TimeSpan BetweenPieces = TimeSpan.FromMilliseconds(60);
    private static readonly ConcurrentDictionary<string, Lazy<Companion>> All = new();

    public static Companion Of(string character) => All.GetOrAdd(character, static name => new(() => new Companion(ScriptReader.Read(name, Open)))).Value;

    public async IAsyncEnumerable<string> Answer(OpenTalk talk, [EnumeratorCancellation] CancellationToken interruption)
    {
        Acquaintance player = talk.Player;
        Reply reply = await Task.Run(() => Of(player.Character).Answer(player.Memory, player.Moment, talk.Text, [.. talk.Lines.Select(static line => line.Id)]), interruption);
        // A few words at a time, as somebody speaks.
        foreach (string[] words in Words().Matches(reply.Text).Select(static word => word.Value).Chunk(3))
        {
            await Task.Delay(BetweenPieces, interruption);
            yield return string.Concat(words);
        }
    }

    /// <summary>The texts of content/chat come with the program.</summary>
    private static IEnumerable<(string, IEnumerable<string>)> Open(string folder)
    {
        Assembly program = typeof(Companions).Assembly;
        foreach (string name in program.GetManifestResourceNames().Where(name => name.StartsWith($"chat/{folder}/")).Order(StringComparer.Ordinal))
        {
            using var reader = new StreamReader(program.GetManifestResourceStream(name)!);
            yield return (name, reader.ReadToEnd().Split('\n'));
        }
    }

    [GeneratedRegex(@"\S+\s*|\s+")]
    private static partial Regex Words();
}
