using System.Text.Json.Serialization;
using Solvira.Studio.Items;
using Solvira.Studio.Painting;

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
}

/// <summary>What a keepsake shows: everything that the player's gift decides, and a seed for all the rest.</summary>
/// <param name="Place">The place's name, as in "cafe-interior".</param>
/// <param name="Hour">The hour as places name it; "default" where a place knows only one.</param>
public sealed record Keepsake(string Who, string Gift, string Place, string Hour, int Seed)
{
    /// <summary>The key of the place's picture.</summary>
    [JsonIgnore]
    public string PlaceKey => $"Backgrounds/{Place}_{Hour}_01_default";

    public string Skin { get; init; } = "default";

    public string Mood { get; init; } = "happy";

    /// <summary>The hour whose light falls on people, where the place's own name for it says little.</summary>
    public string Light { get; init; } = "";

    /// <summary>If none is asked for, the seed chooses one that suits the gift.</summary>
    public Framing? Framing { get; init; }

    /// <summary>A few words in handwriting, or none.</summary>
    public string Line { get; init; } = "";

    /// <summary>Whether the eyes meet the player's instead of resting on the gift.</summary>
    public bool LooksUp { get; init; }

    /// <summary>A witness: "hen", "jackdaw", "kitten", "hamster", "cat-asleep" or none.</summary>
    public string Witness { get; init; } = "";

    /// <summary>What is in the air: "steam", "petals", "snow", "dust" or what suits the hour.</summary>
    public string Air { get; init; } = "";
}

/// <summary>How a gift is held.</summary>
/// <param name="Drawing">Its drawing in content/pictures/keepsakes.txt.</param>
/// <param name="Grip">How far from its middle the fingers begin.</param>
/// <param name="Height">At which height of the drawing.</param>
/// <param name="Turn">How far the hands turn up.</param>
internal sealed record HeldGift(string Drawing, float Grip, float Height, float Turn = -14)
{
    private static readonly Dictionary<string, HeldGift> All = new()
    {
        ["coffee"] = new("kept-coffee", 46, -40) { IsHot = true, Size = 1.3f },
        ["soup"] = new("kept-soup", 70, -22, -20) { IsHot = true, Size = 1.28f },
        ["bread"] = new("kept-bread", 88, -8, -24) { IsHot = true },
        ["flowers"] = new("kept-flowers", 52, 0, -10) { Size = 1.1f },
        ["postcard"] = new("kept-postcard", 74, 6, -10) { Size = 1.15f },
        ["scarf"] = new("kept-scarf", 90, -18, -22),
        ["picnic"] = new("kept-picnic", 74, -20, -18) { Size = 1.1f },
        ["lantern"] = new("kept-lantern", 62, -6, -20) { Glow = 1, Size = 1.15f },
        ["recorder"] = new("kept-recorder", 66, -34, -14),
    };

    public bool IsHot { get; init; }

    /// <summary>How large it is beside the others.</summary>
    public float Size { get; init; } = 1;

    /// <summary>How much it shines by itself.</summary>
    public float Glow { get; init; }

    /// <summary>Gifts of dated events, and new ones, are held by the middle of the picture that the list of gifts shows.</summary>
    public static HeldGift Of(string gift, ItemBook items)
    {
        if (All.TryGetValue(gift, out HeldGift? held))
            return held;
        string drawing = "gift-" + gift.Replace('_', '-');
        if (!items.Drawings.TryGetValue(drawing, out Sketch? sketch))
            throw new KeyNotFoundException($"There is no gift \"{gift}\".");
        SKRect place = new ThingPainter(items.Palette, items.Drawings).Measure(sketch);
        return new(drawing, place.Width * .44f, place.Bottom - place.Height * .3f)
        {
            Size = 175 / Math.Max(place.Width, place.Height),
            Glow = gift.StartsWith('h') ? .7f : 0
        };
    }
}
