using Solvira.Engine;
using Solvira.Studio;

namespace Solvira.Desktop;

/// <summary>
/// The game's pictures and sounds: finished beside the program or, in the project where it was built, made from their
/// recipes as they are needed.
/// </summary>
internal sealed class GameContent
{
    private readonly Lazy<Workshop?> _workshop = new(static () => Workshop.OfProject(AppContext.BaseDirectory));

    public GameContent() => Folder = FindFinished() ?? PaintTitle();

    /// <summary>Where the finished bundles lie, with their catalogue.</summary>
    public string Folder { get; }

    /// <summary>Makes a bundle that nobody asked for before.</summary>
    public Bundle Make(string bundle) => _workshop.Value?.Make(bundle) ?? throw new KeyNotFoundException(bundle);

    private static string? FindFinished()
    {
        for (string? folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
        {
            foreach (string place in new[] { Path.Combine(folder, "content"), Path.Combine(folder, "build", "content") })
            {
                if (File.Exists(Path.Combine(place, Catalogue.FileName)))
                    return place;
            }
        }

        return null;
    }

    /// <summary>The title must be there at once. Everything else can follow.</summary>
    private string PaintTitle()
    {
        if (_workshop.Value is not { } workshop)
            throw new FileNotFoundException("Solvira's pictures and sounds are missing: there is no folder \"content\" beside the program.");
        Log.Info("[Content] Painting the title.");
        workshop.Make(workshop.BundlesOf(["title"]));
        return workshop.Output;
    }
}
