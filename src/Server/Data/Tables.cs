using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>Tables that people write: JSON with comments, or lines of cells.</summary>
internal static class Tables
{
    public static T Load<T>(string name)
    {
        using Stream file = Open(name);
        return Read<T>(file);
    }

    public static T Read<T>(Stream file) => ListingFile.Read<T>(file);

    /// <summary>The cells of each line, without those that name the columns.</summary>
    public static IEnumerable<string[]> Lines(string name)
    {
        using var reader = new StreamReader(Open(name));
        reader.ReadLine();
        while (reader.ReadLine() is { } line)
            yield return line.Split(',');
    }

    private static Stream Open(string name) => typeof(Tables).Assembly.GetManifestResourceStream(name)!;
}
