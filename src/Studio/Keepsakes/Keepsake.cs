using System.Text.Json.Serialization;

namespace Solvira.Studio.Keepsakes;

/// <summary>Where the viewer of a keepsake is.</summary>
public enum Framing
{
    /// <summary>Across a table.</summary>
    Table,

    /// <summary>Outside, before a window.</summary>
    Window,

    /// <summary>Behind a shoulder, looking down on hands and gift.</summary>
    Shoulder,

    /// <summary>Above somebody who sits on steps.</summary>
    Steps,

    /// <summary>Before a mirror.</summary>
    Mirror,

    /// <summary>So close that one sees hands and gift alone.</summary>
    Hands,

    /// <summary>The same with a smile above.</summary>
    Smile,

    /// <summary>Nose to nose, with the gift between.</summary>
    Near,

    /// <summary>Across a table on which the gift stands, and somebody who forgets everything else.</summary>
    Cheek,

    /// <summary>Beside somebody who stands before the light.</summary>
    Profile,

    /// <summary>Outside a tent.</summary>
    Tent,

    /// <summary>Below a parasol.</summary>
    Parasol,

    /// <summary>Behind the camera that was given.</summary>
    Camera,
}

/// <summary>What a keepsake shows: everything that the player's gift decides, and a seed for all the rest.</summary>
/// <param name="Place">The place's name, as in "cafe-interior".</param>
/// <param name="Hour">The hour as places name it; "default" where a place knows only one.</param>
public sealed record Keepsake(string Who, string Gift, string Place, string Hour, int Seed)
{
    internal const string PictureFile = "picture.png", FilmFile = "film.mp4";

    /// <summary>What is added to the name of a picture's small copy, for lists.</summary>
    public const string SmallEnding = ".webp";

    /// <summary>The key of the place's picture.</summary>
    [JsonIgnore]
    public string PlaceKey => $"Backgrounds/{Place}_{Hour}_01_default";

    /// <summary>The key of what plays in a film.</summary>
    [JsonIgnore]
    public string MusicKey => $"Assets/AddressableAssets/UI/Audio/BGM/Theme{char.ToUpperInvariant(Who[0])}{Who[1..]}0{1 + Seed % 2}.mp3";

    /// <summary>Everything finished that it needs.</summary>
    [JsonIgnore]
    public IEnumerable<string> Keys => Moves ? [PlaceKey, MusicKey] : [PlaceKey];

    /// <summary>The names of the files that are made, without small copies. A film has its still.</summary>
    [JsonIgnore]
    public IReadOnlyList<string> Files => Moves ? [PictureFile, FilmFile] : [PictureFile];

    public string Skin { get; init; } = "default";

    public string Mood { get; init; } = "happy";

    /// <summary>The hour whose light falls on people, where the place's own name for it says little.</summary>
    public string Light { get; init; } = "";

    public Framing Framing { get; init; }

    /// <summary>A few words in handwriting, or none.</summary>
    public string Line { get; init; } = "";

    /// <summary>Whether it is a film instead of a picture.</summary>
    public bool Moves { get; init; }

    /// <summary>What is read aloud in a film, while the words appear.</summary>
    public string Letter { get; init; } = "";

    /// <summary>The language of all words, as in "english" and "chinesesimplified".</summary>
    public string Language { get; init; } = "";

    /// <summary>Whether the eyes meet the player's instead of resting on the gift.</summary>
    public bool LooksUp { get; init; }

    /// <summary>A witness: "hen", "jackdaw", "kitten", "hamster", "cat-asleep" or none.</summary>
    public string Witness { get; init; } = "";

    /// <summary>What is in the air: "petals", "snow", "rain", "leaves" or what suits the hour.</summary>
    public string Air { get; init; } = "";
}
