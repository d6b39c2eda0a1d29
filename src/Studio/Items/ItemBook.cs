using Solvira.Studio.Painting;

namespace Solvira.Studio.Items;

/// <summary>The drawings of all things: what lies on the board, what stands in places, and the shapes from which it is put together.</summary>
internal sealed class ItemBook
{
    public ItemBook(string sources)
    {
        string[][] colors = [.. File.ReadLines(Path.Combine(sources, "palette.txt")).Where(line => line != "").Select(line => line.Split(' '))];
        Palette = colors.ToDictionary(pair => pair[0], pair => Colors.Of(pair[1]));
        Lines = [.. Files(Path.Combine(sources, "items"), "*_*.txt")
            .Select(file => new ItemLine(Path.GetFileNameWithoutExtension(file), [.. SketchBook.Read(file)]))];
        Pictures = [.. Files(Path.Combine(sources, "pictures"), "*.txt").SelectMany(SketchBook.Read)];
        Drawings = SketchBook.Read(Path.Combine(sources, "items", "shapes.txt"))
            .Concat(Files(Path.Combine(sources, "things"), "*.txt").SelectMany(SketchBook.Read))
            .Concat(Lines.SelectMany(line => line.Items).Where(item => item.Name != "-"))
            .Concat(Pictures).DistinctBy(drawing => drawing.Name).ToDictionary(drawing => drawing.Name);
        Glossary = new(Drawings.Values.Select(drawing => (drawing.Name, drawing.Text.ToString())).Concat(colors.Select(pair => (pair[0], pair[1]))));

        static IEnumerable<string> Files(string folder, string pattern) => Directory.EnumerateFiles(folder, pattern).Order(StringComparer.Ordinal);
    }

    public IReadOnlyDictionary<string, SKColor> Palette { get; }

    public IReadOnlyList<ItemLine> Lines { get; }

    /// <summary>Pictures of things for other uses than the board: gifts, postcards, plates for names.</summary>
    public IReadOnlyList<Sketch> Pictures { get; }

    /// <summary>All of them by name.</summary>
    public IReadOnlyDictionary<string, Sketch> Drawings { get; }

    /// <summary>Drawings and colours, as recipes name them.</summary>
    public Glossary Glossary { get; }
}

/// <summary>Items that merge into each other, from level 1 up.</summary>
internal sealed record ItemLine(string Name, Sketch[] Items)
{
    /// <summary>The items by their ids on the board.</summary>
    public IEnumerable<(string Id, Sketch Item)> ById => Items.Select((item, index) =>
        ($"{Name}_Lv{index + 1}" + (item.Name == "-" ? "" : "_" + item.Name), item));
}
