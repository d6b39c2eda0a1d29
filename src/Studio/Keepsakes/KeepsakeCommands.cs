using System.Diagnostics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Solvira.Studio.Keepsakes;

/// <summary>Paints keepsakes from a list, to look at them.</summary>
internal static class KeepsakeCommands
{
    /// <param name="list">A file with wishes by their names.</param>
    /// <param name="names">Which of them, or all; "film NAME" lets one move.</param>
    public static void Run(Workshop workshop, string root, string list, string[] names)
    {
        Dictionary<string, Product> products = workshop.Products.Where(product => product.Key.StartsWith("Backgrounds/",
            StringComparison.Ordinal)).ToDictionary(product => product.Key);
        var craft = new KeepsakesCraft(Path.Combine(root, "content"), key => File.ReadAllBytes(workshop.MakeFile(products[key])));
        string folder = Path.Combine(root, "build", "keepsakes");
        Directory.CreateDirectory(folder);
        var options = new JsonSerializerOptions(JsonSerializerDefaults.Web) { Converters = { new JsonStringEnumConverter() } };
        var wishes = JsonSerializer.Deserialize<Dictionary<string, Keepsake>>(File.ReadAllText(list), options)!;
        if (names is ["film", string moving])
        {
            craft.Film(wishes[moving], Path.Combine(folder, moving + ".mp4"));
            return;
        }

        wishes.Where(wish => names.Length == 0 || names.Any(wish.Key.Contains)).AsParallel().ForAll(wish =>
        {
            var watch = Stopwatch.StartNew();
            using SKBitmap picture = craft.Paint(wish.Value);
            Console.WriteLine($"{wish.Key}: {watch.Elapsed.TotalSeconds:0.0} s");
            using SKData file = picture.Encode(SKEncodedImageFormat.Jpeg, 85);
            File.WriteAllBytes(Path.Combine(folder, wish.Key + ".jpg"), file.ToArray());
        });
    }
}
