namespace Solvira.Story.Tables;

/// <summary>The data files of content/board that are built into the game.</summary>
internal static class BoardFile
{
    /// <summary>Opens a file behind its first line, which names the columns.</summary>
    public static StreamReader Open(string name)
    {
        Stream file = typeof(BoardFile).Assembly.GetManifestResourceStream(name)
            ?? throw new FileNotFoundException("A file is missing in the game.", name);
        StreamReader reader = new(file);
        reader.ReadLine();
        return reader;
    }

    /// <summary>Reads "energy*20", or "energy" for a single one. An empty cell is none of "none".</summary>
    public static string Item(string cell, out int amount)
    {
        int star = cell.IndexOf('*');
        if (star >= 0)
        {
            amount = int.Parse(cell.AsSpan(star + 1));
            return cell[..star];
        }

        amount = cell == "" ? 0 : 1;
        return cell == "" ? "none" : cell;
    }
}
