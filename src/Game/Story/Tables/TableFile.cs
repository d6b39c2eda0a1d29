using System.Text;

namespace Solvira.Story.Tables;

/// <summary>
/// Reads a data file that is built into the game, cell by cell. It copies as little as it can: new memory is what
/// the story tables spend most of their time on.
/// </summary>
internal sealed class TableFile
{
    private readonly byte[] _text;
    private readonly string?[] _known = new string[1024];
    private int _place;

    public TableFile(string name)
    {
        using Stream file = typeof(TableFile).Assembly.GetManifestResourceStream(name)
            ?? throw new FileNotFoundException("A file is missing in the game.", name);
        _text = new byte[file.Length];
        file.ReadExactly(_text);
        _place = _text.IndexOf((byte)'\n') + 1; // behind the names of the columns
    }

    public bool IsAtEnd => _place == _text.Length;

    /// <summary>The next cell of the line, or the first one of the next line.</summary>
    public string Next() => Encoding.UTF8.GetString(NextBytes());

    /// <summary>The next cell, as the same text when it has come before.</summary>
    public string NextKnown()
    {
        ReadOnlySpan<byte> cell = NextBytes();
        var hash = new HashCode();
        hash.AddBytes(cell);
        ref string? known = ref _known[hash.ToHashCode() & (_known.Length - 1)];
        if (known == null || !Ascii.Equals(cell, known))
            known = Encoding.UTF8.GetString(cell);
        return known;
    }

    /// <summary>The next cell, whose words become the items of a list.</summary>
    public string NextList() => NextKnown().Replace(" ", ", ");

    /// <summary>Takes "energy*20" apart, or "energy" for a single one. An empty text is none of "none".</summary>
    public static string Item(string text, out int amount)
    {
        int star = text.IndexOf('*');
        if (star >= 0)
        {
            amount = int.Parse(text.AsSpan(star + 1));
            return text[..star];
        }

        amount = text == "" ? 0 : 1;
        return text == "" ? "none" : text;
    }

    private ReadOnlySpan<byte> NextBytes()
    {
        ReadOnlySpan<byte> cell = _text.AsSpan(_place);
        cell = cell[..cell.IndexOfAny((byte)',', (byte)'\n')];
        _place += cell.Length + 1;
        return cell;
    }
}
