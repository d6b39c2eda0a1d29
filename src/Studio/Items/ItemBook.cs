using Solvira.Studio.Painting;

namespace Solvira.Studio.Items;

/// <summary>The drawings of all things: what lies on the board, and the shapes from which it is put together.</summary>
internal sealed class ItemBook
{
    public ItemBook(string folder)
    {
        string paletteFile = Path.Combine(folder, "../palette.txt"), shapesFile = Path.Combine(folder, "shapes.txt");
        Common = File.ReadAllText(paletteFile) + File.ReadAllText(shapesFile);
        Palette = File.ReadLines(paletteFile).Select(line => line.Split(' ')).ToDictionary(pair => pair[0], pair => Colors.Of(pair[1]));
        Shapes = SketchBook.Read(shapesFile).ToDictionary(shape => shape.Name);
        Lines = [.. Directory.EnumerateFiles(folder, "*_*.txt").Order(StringComparer.Ordinal)
            .Select(file => new ItemLine(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file), [.. SketchBook.Read(file)]))];
    }

    public IReadOnlyDictionary<string, SKColor> Palette { get; }

    public IReadOnlyDictionary<string, Sketch> Shapes { get; }

    public IReadOnlyList<ItemLine> Lines { get; }

    /// <summary>The text on which all items depend.</summary>
    public string Common { get; }
}

/// <summary>Items that merge into each other, from level 1 up.</summary>
internal sealed record ItemLine(string Name, string Recipe, Sketch[] Items)
{
    /// <summary>The items by their ids on the board.</summary>
    public IEnumerable<(string Id, Sketch Item)> ById => Items.Select((item, index) =>
        ($"{Name}_Lv{index + 1}" + (item.Name == "-" ? "" : "_" + item.Name), item));
}
