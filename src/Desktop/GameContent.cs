using Solvira.Engine;
using Solvira.Studio;
using Solvira.Title;

namespace Solvira.Desktop;

/// <summary>
/// The game's pictures and sounds: finished beside the program or, in the project where it was built, made from their
/// recipes as they are needed.
/// </summary>
internal sealed class GameContent
{
    private readonly Lazy<Workshop?> _workshop = new(static () => Workshop.OfProject(AppContext.BaseDirectory));

    public GameContent() => Folder = FindFinished() ?? _workshop.Value?.Output
        ?? throw new FileNotFoundException("Solvira's pictures and sounds are missing: there is no folder \"content\" beside the program.");

    /// <summary>Where the finished bundles lie, with their catalogue.</summary>
    public string Folder { get; }

    /// <summary>Makes a bundle that nobody asked for before.</summary>
    public Bundle Make(string bundle) => _workshop.Value?.Make(bundle) ?? throw new KeyNotFoundException(bundle);

    /// <summary>Has the title ready, which must be there at once. Everything else can follow.</summary>
    public async Task OpenTitle()
    {
        if (await TitleArt.Open(Folder))
            return;
        Log.Info("[Content] Painting the title.");
        _workshop.Value?.Make(_workshop.Value.BundlesOf(["title"]));
        await TitleArt.Open(Folder);
    }

    private static string? FindFinished()
    {
        for (string? folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
        {
            if (Array.Find([Path.Combine(folder, "content"), Path.Combine(folder, "build", "content")], HasCatalogue) is { } finished)
                return finished;
        }

        return null;
    }

    private static bool HasCatalogue(string folder) => File.Exists(Path.Combine(folder, Catalogue.FileName));
}
