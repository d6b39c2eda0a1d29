using Solvira.Studio.Painting;

namespace Solvira.Studio.Places;

/// <summary>A lamp: where it hangs, its colour, which may exceed 1, and its reach in metres.</summary>
internal sealed record Lamp(Vector3 At, Vector3 Color, float Reach);

/// <summary>The sky of an hour: its colours from the top to the horizon, its clouds, and how strongly windows glow under it.</summary>
internal sealed record Sky(SKColor[] Air, SKColor CloudLight, SKColor CloudShade, float Glow = 0, float Stars = 0)
{
    public SKColor Horizon => Air[^1];
}

/// <summary>Light as a recipe: the same drawing turns into morning, dusk or night. Colours are amounts of red, green and blue light.</summary>
internal sealed record Light
{
    /// <summary>From all around, near the ceiling.</summary>
    public Vector3 Above { get; init; } = Vector3.One;

    /// <summary>From all around, near the floor.</summary>
    public Vector3 Below { get; init; } = new(.8f);

    public Vector3 Sun { get; init; }

    /// <summary>Where sunlight travels to.</summary>
    public Vector3 SunWay { get; init; } = new(.8f, -.2f, .3f);

    /// <summary>How much light windows let in besides the sun.</summary>
    public float Daylight { get; init; }

    /// <summary>How much lamps count.</summary>
    public float Lamps { get; init; }

    public Vector3 Haze { get; init; } = new(1, .9f, .75f);

    public float HazeDensity { get; init; } = .004f;

    /// <summary>Sunbeams that one sees in the air.</summary>
    public float Beams { get; init; }

    /// <summary>Halos around lamps.</summary>
    public float Mist { get; init; }

    /// <summary>The brightness of the world outside a window.</summary>
    public Vector3 Outside { get; init; } = Vector3.One;

    /// <summary>The brightness of lamps and lit windows.</summary>
    public Vector3 Glow { get; init; } = Vector3.One;

    public float Exposure { get; init; } = 1;

    public float Saturation { get; init; } = 1;

    /// <summary>How far bright things shine over their edges.</summary>
    public float Bloom { get; init; } = .25f;

    /// <summary>Shade where things meet.</summary>
    public float Contact { get; init; } = .8f;

    public float Vignette { get; init; } = .25f;

    /// <summary>What people who stand there are seen in: they are painted by day.</summary>
    public string OnPeople { get; init; } = "#ffffff";

    /// <summary>What shines at them from behind, and how strongly. By day that is painted already.</summary>
    public string Rim { get; init; } = "";
}

/// <summary>An hour of the day: its sky, the light in rooms and the light under the open sky.</summary>
internal sealed record Hour(Sky Sky, Light Indoors, Light Outdoors)
{
    public static readonly Hour Daytime = new(
        new(Air("#6fb0cf", "#b4d8d6", "#ffefcb"), Colors.Of("#fffaf0"), Colors.Of("#cfdbe2")),
        new()
        {
            Above = new(.80f, .79f, .84f),
            Below = new(.68f, .60f, .62f),
            Sun = new(2.05f, 1.5f, .95f),
            Beams = .055f,
            Daylight = 1,
            Lamps = .18f,
            Outside = new(.93f),
            Haze = new(1, .82f, .52f),
            HazeDensity = .003f,
            Exposure = 1.06f,
        },
        new()
        {
            Above = new(.56f, .64f, .80f),
            Below = new(.52f, .54f, .60f),
            Sun = new(.98f, .80f, .50f),
            SunWay = new(.75f, -.5f, .42f),
            Saturation = 1.12f,
            Haze = new(.78f, .84f, .80f),
            Contact = .22f,
            Bloom = .3f,
        });

    public static readonly Hour Evening = new(
        new(Air("#3f4b7c", "#8a6f9c", "#e59a8a", "#ffd09a"), Colors.Of("#ffc0a0"), Colors.Of("#7a6a98"), 2, .25f),
        Daytime.Indoors with
        {
            Sun = new(2.2f, 1.05f, .5f),
            Above = new(.52f, .44f, .58f),
            Below = new(.44f, .34f, .44f),
            Outside = new(.9f),
            Haze = new(1, .55f, .35f),
            Glow = new(1.5f, 1.25f, .9f),
            Daylight = .6f,
            Lamps = .55f,
            Mist = .002f,
            OnPeople = "#ffe9da",
            Rim = "#b4ffa878",
        },
        new()
        {
            Above = new(.50f, .43f, .70f),
            Below = new(.40f, .37f, .60f),
            Sun = new(1.7f, .84f, .40f),
            SunWay = new(.8f, -.22f, .5f),
            Haze = new(.80f, .46f, .42f),
            HazeDensity = .0035f,
            Lamps = 1.05f,
            Mist = .010f,
            Glow = new(1.4f, 1.15f, .82f),
            Contact = .22f,
            Bloom = .5f,
            Vignette = .3f,
            OnPeople = "#f6d8d6",
            Rim = "#d2ff946b",
        });

    public static readonly Hour Night = new(
        new(Air("#141c3e", "#24325e", "#3f5484", "#6b7ca0"), Colors.Of("#5a6c98"), Colors.Of("#2a3660"), 2, 1),
        new()
        {
            Above = new(.115f, .12f, .24f),
            Below = new(.10f, .10f, .20f),
            Sun = new(.13f, .22f, .50f),
            Outside = new(.85f, .9f, 1.05f),
            Glow = new(1.75f, 1.42f, .98f),
            Haze = new(.9f, .45f, .16f),
            Bloom = .55f,
            Exposure = 1.12f,
            Vignette = .4f,
            Lamps = 1.12f,
            Mist = .0035f,
            OnPeople = "#ffe6c4",
            Rim = "#d2ffb768",
        },
        new()
        {
            Above = new(.20f, .25f, .46f),
            Below = new(.14f, .17f, .34f),
            Lamps = 1.2f,
            Mist = .012f,
            Haze = new(.16f, .22f, .40f),
            Glow = new(1.6f, 1.3f, .9f),
            Bloom = .5f,
            Vignette = .4f,
            OnPeople = "#cdcfee",
            Rim = "#c8b8d1ff",
        });

    /// <summary>Most lamps are out, and the moon has the room to itself.</summary>
    public static readonly Hour Midnight = new(
        new(Air("#0d1330", "#182450", "#2c3f72", "#4c6092"), Colors.Of("#42548a"), Colors.Of("#1c2850"), .6f, 1.4f),
        Night.Indoors with
        {
            Above = new(.12f, .15f, .32f),
            Below = new(.09f, .11f, .25f),
            Sun = new(.42f, .66f, 1.25f),
            Beams = .03f,
            Lamps = .22f,
            Haze = new(.3f, .42f, .8f),
            Glow = new(.9f, .85f, .8f),
            OnPeople = "#cdcfee",
            Rim = "#c8b8d1ff",
        },
        Night.Outdoors with
        {
            Above = new(.17f, .23f, .46f),
            Below = new(.11f, .15f, .32f),
            Sun = new(.24f, .36f, .66f),
            SunWay = new(.75f, -.5f, .42f),
            Lamps = .35f,
            Mist = .006f,
            Glow = new(.9f, .85f, .8f),
            OnPeople = "#c4c8ea",
            Rim = "#b4b8d1ff",
        });

    public static readonly Hour Dawn = new(
        new(Air("#5f7fae", "#a3aec6", "#f0c3b4", "#ffe3bd"), Colors.Of("#ffe6d2"), Colors.Of("#a9a6c0"), 1, .12f),
        Daytime.Indoors with { Sun = new(1.5f, 1.05f, .85f), Above = new(.56f, .58f, .72f), Below = new(.46f, .44f, .56f), Haze = new(1, .78f, .7f), Lamps = .3f, OnPeople = "#ece6f2", Rim = "#8cffdcc4" },
        new()
        {
            Above = new(.52f, .56f, .78f),
            Below = new(.46f, .46f, .62f),
            OnPeople = "#e6dcec",
            Rim = "#8cffdcc4",
            Sun = new(1.15f, .74f, .52f),
            SunWay = new(.85f, -.24f, .45f),
            Haze = new(.94f, .78f, .74f),
            HazeDensity = .011f,
            Contact = .2f,
            Bloom = .4f,
            Lamps = .4f,
            Mist = .006f,
        });

    private static readonly Dictionary<string, Hour> Named = new()
    {
        ["daytime"] = Daytime,
        ["evening"] = Evening,
        ["night"] = Night,
        ["midnight"] = Midnight,
        ["dawn"] = Dawn,
    };

    public static Hour Of(string name) => Named.TryGetValue(name, out Hour? hour) ? hour : throw new FormatException($"\"{name}\" is no hour.");

    private static SKColor[] Air(params string[] colors) => [.. colors.Select(Colors.Of)];
}
