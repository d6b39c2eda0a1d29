using Solvira.Engine;
using Solvira.Studio;
using Solvira.Studio.Keepsakes;

namespace Solvira.Server;

/// <summary>Has pictures and films painted by a program of their own, in front of the places that players download.</summary>
internal sealed class GiftPainter(GameServerOptions options)
{
    /// <summary>The recipes of people and things: beside a published program, or in the project where it was built.</summary>
    private static readonly string? Recipes =
        new[] { Path.Combine(AppContext.BaseDirectory, "recipes"), Path.Combine(Workshop.FindProject(AppContext.BaseDirectory) ?? "", "content") }
            .FirstOrDefault(folder => File.Exists(Path.Combine(folder, "palette.txt")));

    /// <summary>Whether there is anything to paint with. A server that delivers no content has none.</summary>
    public bool IsReady => options.PaintKeepsakes != null || (options.ContentFolder != null && Recipes != null);

    public async Task Paint(string folder, IReadOnlyDictionary<string, Keepsake> wishes, IProgress<double> progress, CancellationToken cancellation)
    {
        if (options.PaintKeepsakes is { } paint)
        {
            await paint(folder, wishes, progress);
            return;
        }

        var bundles = new Dictionary<string, string>();
        foreach (string key in wishes.Values.Select(wish => wish.PlaceKey).Distinct())
            bundles[key] = await Find(key);
        await KeepsakeProgram.Paint(new(Recipes!, bundles, folder, wishes), progress, cancellation);
    }

    /// <summary>The finished bundle that holds a picture. In a project it may have to be made first.</summary>
    private async Task<string> Find(string key)
    {
        await options.CatalogueWritten;
        Catalogue catalogue = Catalogue.Read(await File.ReadAllBytesAsync(Path.Combine(options.ContentFolder!, Catalogue.FileName)));
        string? name = catalogue.Assets.FirstOrDefault(asset => asset.Key == key)?.Bundle;
        Bundle bundle = catalogue.Bundles.FirstOrDefault(bundle => bundle.Name == name) ?? throw new KeyNotFoundException(key);
        string folder = Path.Combine(options.ContentFolder!, "bundles");
        if (!new BundleCache(folder).Has(bundle) && options.MakeBundle is { } make)
            bundle = await make(bundle.Name);
        return Path.Combine(folder, bundle.File);
    }
}
