using Solvira.Engine;
using Solvira.Studio;

namespace Solvira.Server;

/// <summary>
/// The game's pictures and sounds: finished beside the program or, in the project where it was built, made from their
/// recipes as they are needed.
/// </summary>
public sealed class GameContent : IDisposable
{
    private readonly PaintingProgram? _painting;

    /// <param name="ahead">Labels of what is made before anybody asks, in this order.</param>
    public GameContent(params string[] ahead)
    {
        Folder = Path.Combine(AppContext.BaseDirectory, "content");
        if (File.Exists(Path.Combine(Folder, Catalogue.FileName)))
            return;
        string project = Workshop.FindProject(AppContext.BaseDirectory)
            ?? throw new FileNotFoundException("Solvira's pictures and sounds are missing: there is no folder \"content\" beside the program.");
        _painting = new(project, ahead);
        Folder = Directory.CreateDirectory(_painting.Output).FullName;
    }

    /// <summary>Where the finished bundles lie, with their catalogue.</summary>
    public string Folder { get; }

    /// <summary>Makes a bundle that nobody asked for before; null where all are finished.</summary>
    public Func<string, IProgress<double>?, Task<Bundle>>? Make => _painting == null ? null : _painting.Make;

    /// <summary>Lets a server offer all of it. What has changed in the recipes is listed anew.</summary>
    public GameServerOptions OfferBy(GameServerOptions server) => server with
    {
        ContentFolder = Folder,
        MakeBundle = Make is { } make ? bundle => make(bundle, null) : null,
        CatalogueWritten = _painting?.RenewCatalogue() ?? Task.CompletedTask,
    };

    public void Dispose() => _painting?.Dispose();
}
