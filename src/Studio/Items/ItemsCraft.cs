using Solvira.Studio.Painting;

namespace Solvira.Studio.Items;

/// <summary>The pictures of everything that can lie on the board.</summary>
internal static class ItemsCraft
{
    private static readonly string[] Craft = ["Items", "Painting"];

    public static IEnumerable<Product> Products(ItemBook book)
    {
        var painter = new ItemPainter(new(book.Palette, book.Shapes));
        foreach (ItemLine line in book.Lines)
        {
            foreach (var (id, item) in line.ById)
                yield return new($"{Shelf(id)}/{id}", book.Common + line.Recipe, Craft, () => Pictures.WebP(painter.Paint(item), 90));
        }
    }

    private static string Shelf(string id) =>
        id.Contains("_Consumer_") ? "Consumers" : id.Contains("_Generator_") ? "Generators" : "Items";
}
