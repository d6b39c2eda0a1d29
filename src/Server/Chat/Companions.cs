using System.Collections.Concurrent;
using System.Reflection;
using Solvira.Server.Talk;

namespace Solvira.Server;

/// <summary>Everybody who can be talked to. A character's script is read when somebody first talks to them.</summary>
internal static class Companions
{
    private static readonly ConcurrentDictionary<string, Lazy<Companion>> All = new();

    public static Companion Of(string character) => All.GetOrAdd(character, static name => new(() => new Companion(ScriptReader.Read(name, Texts)))).Value;

    /// <summary>The files of a folder of content/chat, which come with the program.</summary>
    public static IEnumerable<(string Name, IEnumerable<string> Lines)> Texts(string folder)
    {
        Assembly program = typeof(Companions).Assembly;
        foreach (string name in program.GetManifestResourceNames().Where(name => name.StartsWith($"chat/{folder}/")).Order(StringComparer.Ordinal))
        {
            using var reader = new StreamReader(program.GetManifestResourceStream(name)!);
            yield return (name, reader.ReadToEnd().Split('\n'));
        }
    }
}
