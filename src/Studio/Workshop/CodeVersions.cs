using System.Collections.Concurrent;

namespace Solvira.Studio;

/// <summary>Tells whether the code of a craft has changed since a file was made. The build lists every source file with its hash.</summary>
internal static class CodeVersions
{
    private static readonly string[] Files = Read();
    private static readonly ConcurrentDictionary<string, string> Known = [];

    /// <summary>Changes with any source file in a folder of this project.</summary>
    public static string Of(string folder) =>
        Known.GetOrAdd(folder, name => Hash.Of(string.Join('\n', Files.Where(file => file.StartsWith(name + "/", StringComparison.Ordinal)))));

    private static string[] Read()
    {
        using Stream list = typeof(CodeVersions).Assembly.GetManifestResourceStream("code.txt")!;
        using var reader = new StreamReader(list);
        return [.. reader.ReadToEnd().Replace('\\', '/').Split('\n', StringSplitOptions.RemoveEmptyEntries).Order(StringComparer.Ordinal)];
    }
}
