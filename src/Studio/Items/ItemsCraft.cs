using Solvira.Studio.Painting;

namespace Solvira.Studio.Items;

/// <summary>The pictures of everything that can lie on the board, and of other things that the game shows alone.</summary>
internal static class ItemsCraft
{
    private static readonly string[] Craft = ["Items", "Painting"];
    private static readonly SKSizeI OnBoard = new(256, 256);

    public static IEnumerable<Product> Products(ItemBook book)
    {
        var painter = new ItemPainter(new(book.Palette, book.Drawings));
        foreach (var (id, item) in book.Lines.SelectMany(line => line.ById))
            yield return Picture($"{Shelf(id)}/{id}", item, OnBoard);
        foreach (Sketch picture in book.Pictures.Where(picture => picture.Traits.ContainsKey("as")))
            yield return picture.Traits.TryGetValue("paper", out string? paper) ? Paper(picture.Traits["as"], paper) : Picture(picture.Traits["as"], picture, SizeOf(picture));

        Product Picture(string key, Sketch drawing, SKSizeI size) => new(key, book.Glossary.Digest(drawing.Text.ToString()), Craft,
            () => Pictures.WebP(painter.Paint(drawing, size), 90));
    }

    /// <summary>Plain paper, from which the game cuts what it needs.</summary>
    private static Product Paper(string key, string color) =>
        new(key, color, Craft, () => Pictures.Png(Pictures.Compose(32, 32, Colors.Of(color), static _ => { })));

    private static string Shelf(string id) =>
        id.Contains("_Consumer_") ? "Consumers" : id.Contains("_Generator_") ? "Generators" : "Items";

    /// <summary>"size=900x640", or as large as on the board.</summary>
    private static SKSizeI SizeOf(Sketch picture) =>
        picture.Traits.TryGetValue("size", out string? size) && size.Split('x') is [var width, var height] ? new(int.Parse(width), int.Parse(height)) : OnBoard;
}
