using Solvira.Engine;
using Solvira.Studio;
using Solvira.Studio.Keepsakes;

namespace Solvira.Server;

/// <summary>Has keepsakes painted by a program of their own, in front of the places that players download.</summary>
internal sealed class GiftPainter(GameServerOptions options)
{
    /// <summary>The recipes of people and things: beside a published program, or in the project where it was built.</summary>
    private static readonly string? Recipes =
        new[] { Path.Combine(AppContext.BaseDirectory, "recipes"), Path.Combine(Workshop.FindProject(AppContext.BaseDirectory) ?? "", "content") }
            .FirstOrDefault(folder => File.Exists(Path.Combine(folder, "palette.txt")));

    /// <summary>Whether there is anything to paint with. A server that delivers no content has no places.</summary>
    public bool IsReady { get; } = options.PaintKeepsake != null || (options.ContentFolder != null && Recipes != null);

    public bool CanFilm { get; } = options.PaintKeepsake != null || KeepsakeProgram.CanFilm;

    /// <summary>Puts the files of a memory into its folder.</summary>
    public async Task Paint(Keepsake wish, string folder, Action<double> progress, CancellationToken cancellation) =>
        await (options.PaintKeepsake?.Invoke(wish, folder)
            ?? KeepsakeProgram.Make(new(Recipes!, await Find(wish.Keys), folder, wish), progress, cancellation));

    /// <summary>The finished bundles that hold some keys. In a project they may have to be made first.</summary>
    private async Task<Dictionary<string, string>> Find(IEnumerable<string> keys)
    {
        await options.CatalogueWritten;
        Catalogue catalogue = Catalogue.Read(await File.ReadAllBytesAsync(Path.Combine(options.ContentFolder!, Catalogue.FileName)));
        string folder = Path.Combine(options.ContentFolder!, "bundles");
        var found = new Dictionary<string, string>();
        foreach (string key in keys)
        {
            string? name = catalogue.Assets.FirstOrDefault(asset => asset.Key == key)?.Bundle;
            Bundle bundle = catalogue.Bundles.FirstOrDefault(bundle => bundle.Name == name) ?? throw new KeyNotFoundException(key);
            if (!new BundleCache(folder).Has(bundle) && options.MakeBundle is { } make)
                bundle = await make(bundle.Name);
            found[key] = Path.Combine(folder, bundle.File);
        }

        return found;
    }
}
