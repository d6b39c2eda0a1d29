using System.Reflection;

namespace Solvira.Core.Localization;

/// <summary>All tables of texts: those that come with the program, and those that came with downloaded content.</summary>
public static class TextTables
{
    private static readonly Dictionary<string, TextTable?> Tables = [];

    /// <summary>Adds a table, or its texts to the table of the same name.</summary>
    public static void Add(TextTable table)
    {
        if (Find(table.Name) is { } known)
            known.Take(table);
        else
            Tables[table.Name] = table;
    }

    /// <summary>Reads a table when it is first needed. Null when there is none of this name.</summary>
    public static TextTable? Find(string name)
    {
        if (Tables.TryGetValue(name, out TextTable? table))
            return table;
        using Stream? stream = Assembly.GetExecutingAssembly().GetManifestResourceStream("text/" + name);
        if (stream == null)
            return FindInContent(name);
        using var reader = new StreamReader(stream);
        return Tables[name] = TextTable.Parse(name, reader.ReadToEnd());
    }

    /// <summary>Texts that grow with the story come with the content. They are looked for again until they are there.</summary>
    private static TextTable? FindInContent(string name) =>
        AddressablesUtil.GetAssetWithoutDownload<string>("Texts/" + name) is { } texts ? Tables[name] = TextTable.Parse(name, texts) : null;
}
