using Solvira.Studio.Painting;

namespace Solvira.Studio.Items;

/// <summary>The pictures of everything that can lie on the board.</summary>
internal static class ItemsCraft
{
    private static readonly string[] Craft = ["Items", "Painting"];

    public static IEnumerable<Product> Products(string folder)
    {
        string paletteFile = Path.Combine(folder, "../palette.txt"), shapesFile = Path.Combine(folder, "shapes.txt");
        string common = File.ReadAllText(paletteFile) + File.ReadAllText(shapesFile);
        var painter = new ItemPainter(
            File.ReadLines(paletteFile).Select(line => line.Split(' ')).ToDictionary(pair => pair[0], pair => Colors.Of(pair[1])),
            SketchBook.Read(shapesFile).ToDictionary(shape => shape.Name));
        foreach (string file in Directory.EnumerateFiles(folder, "*_*.txt").Order(StringComparer.Ordinal))
        {
            string recipe = common + File.ReadAllText(file);
            foreach (var (id, item) in Line(file))
                yield return new($"{Shelf(id)}/{id}", recipe, Craft, () => Pictures.WebP(painter.Paint(item), 90));
        }
    }

    /// <summary>The items of a file by their ids on the board: a line's drawings count up from level 1.</summary>
    private static IEnumerable<(string Id, Sketch Item)> Line(string file)
    {
        int level = 0;
        foreach (Sketch item in SketchBook.Read(file))
        {
            string id = $"{Path.GetFileNameWithoutExtension(file)}_Lv{++level}";
            yield return (item.Name == "-" ? id : $"{id}_{item.Name}", item);
        }
    }

    private static string Shelf(string id) =>
        id.Contains("_Consumer_") ? "Consumers" : id.Contains("_Generator_") ? "Generators" : "Items";
}
