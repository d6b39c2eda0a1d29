using Solvira.Engine;
using Solvira.Studio;
using Solvira.Title;

namespace Solvira.Desktop;

/// <summary>
/// The game's pictures and sounds: finished beside the program or, in the project where it was built, made from their
/// recipes as they are needed.
/// </summary>
internal sealed class GameContent : IDisposable
{
    /// <summary>What a new player needs at home, and then in the first chapter.</summary>
    private static readonly string[] Ahead = ["title", "first", "character_touch_sounds-ethan", "soon"];

    private readonly PaintingProgram? _painting;

    /// <param name="serves">Whether the game downloads from here; else only the title is needed.</param>
    public GameContent(bool serves)
    {
        Folder = Path.Combine(AppContext.BaseDirectory, "content");
        if (File.Exists(Path.Combine(Folder, Catalogue.FileName)))
            return;
        string project = Workshop.FindProject(AppContext.BaseDirectory)
            ?? throw new FileNotFoundException("Solvira's pictures and sounds are missing: there is no folder \"content\" beside the program.");
        _painting = new(project, serves ? Ahead : []);
        Folder = Directory.CreateDirectory(_painting.Output).FullName;
    }

    /// <summary>Where the finished bundles lie, with their catalogue.</summary>
    public string Folder { get; }

    /// <summary>Makes a bundle that nobody asked for before; null where all are finished.</summary>
    public Func<string, Task<Bundle>>? Make => _painting == null ? null : bundle => _painting.Make(bundle);

    /// <summary>Has the catalogue list what the recipes describe today.</summary>
    public Task Renew() => _painting?.RenewCatalogue() ?? Task.CompletedTask;

    /// <summary>Opens the title's pictures, or lets the title have them painted while the player looks on.</summary>
    public async Task OpenTitle()
    {
        if (!await TitleArt.Open(Folder) && _painting != null)
            TitleArt.Paint = Paint;
    }

    public void Dispose() => _painting?.Dispose();

    private async Task Paint(IProgress<double> progress)
    {
        await _painting!.Make("title", progress);
        if (!await TitleArt.Open(Folder))
            throw new FileNotFoundException("The title was painted, but its pictures are not there.");
    }
}
