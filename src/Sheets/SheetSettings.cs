namespace Solvira.Sheets;

/// <summary>Where the sheets are. Whoever uses their classes says so first.</summary>
public sealed class SheetSettings
{
    private static SheetSettings? _current;

    public static SheetSettings Current
    {
        get => _current ?? throw new InvalidOperationException("Nobody has said where the sheets are.");
        set => _current = value;
    }

    /// <summary>The folder with a file for each sheet, as in "StoryConfigs/Dialogue.json".</summary>
    public string Folder { get; init; } = "";

    /// <summary>Whether the files are written in Base64.</summary>
    public bool IsBase64 { get; init; }

    /// <summary>The web service that reads and writes the authors' documents. It is told the password, which nobody on the way may read.</summary>
    public Uri? Address
    {
        get;
        init => field = value == null || value.Scheme == Uri.UriSchemeHttps || value.IsLoopback
            ? value
            : throw new ArgumentException("Only a service on this machine may be asked without encryption.", nameof(value));
    }

    public string Password { get; init; } = "";

    /// <summary>The id of each document, by its name: "StoryConfigs".</summary>
    public IReadOnlyDictionary<string, string> DocumentIds { get; init; } = new Dictionary<string, string>();

    /// <summary>The id of each sheet within its document: of "StoryConfigs/Dialogue", or of "Dialogue" wherever nothing else is said.</summary>
    public IReadOnlyDictionary<string, string> SheetIds { get; init; } = new Dictionary<string, string>();
}
