using System.Text.Json;
using Solvira.Studio.Painting;

namespace Solvira.Studio.People;

/// <summary>The pictures of people and animals that stories, lists and the home screen show.</summary>
internal static class PeopleCraft
{
    private static readonly string[] Craft = ["People", "Painting"];

    public static IEnumerable<Product> Products(string folder)
    {
        var book = new PeopleBook(folder);
        var painter = new PortraitPainter(book);
        string recipe = string.Join('\n', Directory.EnumerateFiles(folder).Order(StringComparer.Ordinal).Select(File.ReadAllText));
        foreach (string who in book.People.Concat(book.AnimalNames))
        {
            foreach (string emotion in book.Emotions)
            {
                yield return Picture($"{who}_{emotion}_default", () => painter.Paint(who, emotion, new()));
                yield return Picture($"{who}_{emotion}_default-right", () => painter.Paint(who, emotion, new(LooksRight: true)));
            }

            yield return Picture($"{who}_thumbnail", () => painter.PaintThumbnail(who));
        }

        var model = new Lazy<HomeModel>(() => new HomeModelPainter(book, "ethan", new()).Paint(1));
        yield return new("ethan_default_high", recipe, Craft, () => JsonSerializer.SerializeToUtf8Bytes(model.Value, JsonSerializerOptions.Web));
        yield return Picture("ethan_default_high.picture", () => model.Value.Sheet);

        Product Picture(string key, Func<SKBitmap> paint) => new(key, recipe, Craft, () => Pictures.WebP(paint(), 88));
    }
}
