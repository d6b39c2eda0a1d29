using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Solvira.Server.Talk;

namespace Solvira.Server;

/// <summary>Answers with what authors wrote. A character's script is read when somebody first talks to them.</summary>
internal sealed class Companions : ISpeaker
{
    private static readonly TimeSpan BetweenPieces = TimeSpan.FromMilliseconds(60);

    private readonly ConcurrentDictionary<string, Lazy<Companion>> _companions = new();

    public async IAsyncEnumerable<string> Answer(OpenTalk talk, [EnumeratorCancellation] CancellationToken interruption)
    {
        Reply reply = await Task.Run(() => Of(talk.Character).Answer(talk.Memory, talk.Moment, talk.Line), interruption);
        foreach (string piece in reply.Pieces())
        {
            await Task.Delay(BetweenPieces, interruption);
            yield return piece;
        }
    }

    private Companion Of(string character) => _companions.GetOrAdd(character, static name => new(() => new Companion(Script.Load(Files, "common", name)))).Value;

    private static IEnumerable<(string, IEnumerable<string>)> Files(string folder)
    {
        var assembly = typeof(Companions).Assembly;
        foreach (string name in assembly.GetManifestResourceNames().Where(name => name.StartsWith($"chat/{folder}/")).Order(StringComparer.Ordinal))
            yield return (name, Lines(new StreamReader(assembly.GetManifestResourceStream(name)!)));
    }

    private static IEnumerable<string> Lines(StreamReader reader)
    {
        using (reader)
        {
            while (reader.ReadLine() is { } line)
                yield return line;
        }
    }
}
