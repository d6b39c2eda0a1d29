using System.Text.Json;
using Solvira.Studio.Painting;

namespace Solvira.Studio.People;

/// <summary>The pictures of people and animals that stories, lists and the home screen show.</summary>
internal static class PeopleCraft
{
    private static readonly string[] Craft = ["People", "Painting"];

    public static IEnumerable<Product> Products(string folder)
    {
        Portrait book = Portrait.Load(folder);
        string recipe = string.Join('\n', Directory.EnumerateFiles(folder).Order(StringComparer.Ordinal).Select(File.ReadAllText));
        foreach (string emotion in book.Emotions)
        {
            yield return Picture($"ethan_{emotion}_default", () => book.Draw("ethan", emotion, new()));
            yield return Picture($"ethan_{emotion}_default-right", () => book.Draw("ethan", emotion, new(Right: true)));
        }

        yield return Picture("ethan_thumbnail", () => Sheets.Thumbnail(book.Draw("ethan", "default", new())));
        var model = new Lazy<HomeModel>(() => HomeModel.Of(new Home(book, "ethan", new())));
        yield return new("ethan_default_high", recipe, Craft, () => JsonSerializer.SerializeToUtf8Bytes(model.Value, JsonSerializerOptions.Web));
        yield return Picture("ethan_default_high.picture", () => model.Value.Picture);

        Product Picture(string key, Func<SKBitmap> paint) => new(key, recipe, Craft, () => Pictures.WebP(paint(), 88));
    }
}
