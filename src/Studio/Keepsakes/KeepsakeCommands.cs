/*
 * Paints a run of invented occasions for one person and lays the results on a single page, ten
 * across. Run derives gift, hour and level from a counter, paints in parallel, writes a PNG below
 * build/sheets and returns its path.
 */
using Solvira.Studio.Painting;

namespace Solvira.Studio.Keepsakes;

/// <summary>Shows authors what players will get.</summary>
internal static class KeepsakeCommands
{
    private const int Across = 10, Width = 270, Height = 480;

    /// <summary>Lays the keepsakes of one person for all gifts on one page, as the hours and the affection come.</summary>
    public static string Run(Workshop workshop, string root, string who, int count)
    {
        // ToDictionary throws on a repeated key, so the first product of each key is kept.
        Dictionary<string, Product> products = workshop.Products.DistinctBy(product => product.Key).ToDictionary(product => product.Key);
        var craft = new KeepsakesCraft(Path.Combine(root, "content"), key => File.ReadAllBytes(workshop.MakeFile(products[key])));
        string[] gifts = [.. KeepsakeBook.Instance.Gifts.Keys];
        // Steps of 7 hours give 9, 16, 23, 6 and meet all 24 before one repeats. AsOrdered is
        // needed because a picture's index decides its cell.
        SKBitmap[] pictures = Enumerable.Range(0, count).AsParallel().AsOrdered().Select(number => craft.Paint(KeepsakeBook.Instance.Imagine(
            new(who, gifts[number % gifts.Length], (number * 7 + 9) % 24, number) { Level = number / 3 }))).ToArray();
        using SKBitmap page = Pictures.Compose(Across * Width, (count + Across - 1) / Across * Height, SKColors.White, canvas =>
        {
            foreach (var (index, picture) in pictures.Index())
                canvas.Put(picture, new(0, 0, picture.Width, picture.Height), SKRect.Create(index % Across * Width, index / Across * Height, Width - 4, Height - 4));
        });
        string file = Path.Combine(root, "build", "sheets", $"keepsakes-{who}.png");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, Pictures.Png(page));
        return file;
    }
}
