
/*
 * Describes three hours of the day as fixed values: each Time joins a Sky with one Light for rooms
 * and one for the open. The static fields depend on their order, since they are set from top to
 * bottom: Morning must stand above Day and Night, which read it, and Day above Dusk, which copies
 * its inside light.
 */
namespace Solvira.Studio.Places;

/// The sky of an hour: gradient from top to horizon, clouds, and how strongly windows glow.
public record Sky(SKColor[] Air, SKColor CloudLight, SKColor CloudShade, float Glow = 0, float Stars = 0);

/// An hour of the day: its sky, the light in rooms and the light outside.
public record Time(string Name, Sky Sky, Light Inside, Light Open)
{
    /// <summary>
    /// Keeps the order given, which has to run from the top of the sky to the horizon. The number
    /// of colours is free: Day has three, the others four.
    /// </summary>
    private static SKColor[] C(params string[] h) => [.. h.Select(Hue.Of)];
    /// <summary>
    /// Day and Night use this both as SunDir and for the gate of their rooms, so the two agree. Its
    /// length is about .88, so it is no unit vector.
    /// </summary>
    private static readonly Vector3 Morning = new(.8f, -.2f, .30f);

    public static readonly Time Day = new("day",
        new(C("#6fb0cf", "#b4d8d6", "#ffefcb"), Hue.Of("#fffaf0"), Hue.Of("#cfdbe2")),
        new()
        {
            Above = new(.80f, .79f, .84f),
            Below = new(.68f, .60f, .62f),
            Sun = new(2.05f, 1.5f, .95f),
            SunDir = Morning,
            Gate = Room.SunGate(Morning, .3f),
            Shafts = .055f,
            Outside = new(.93f),
            Haze = new(1, .82f, .52f),
            HazeDensity = .003f,
            Exposure = 1.06f,
            Lamps = [new(new(-1.9f, 2, 3.6f), new(.45f, .55f, .66f), 1.6f), new(new(.5f, .3f, 4), new(.36f, .2f, .08f), 1.4f)]
        },
        new()
        {
            Above = new(.56f, .64f, .80f),
            Below = new(.52f, .54f, .60f),
            Sun = new(.98f, .80f, .50f),
            SunDir = new(.75f, -.5f, .42f),
            Gate = Country.Sun,
            Saturation = 1.12f,
            Haze = new(.78f, .84f, .80f),
            HazeDensity = .004f,
            Contact = .22f,
            Bloom = .3f
        });

    /// <summary>
    /// Whatever the inside light does not name here comes from Day: SunDir, Gate, Shafts,
    /// HazeDensity, Exposure and Lamps. Changing those in Day changes dusk too. Outside, the gate
    /// lets sun reach only what is high: nothing up to a height of 6, half at 15, all from 24.
    /// </summary>
    public static readonly Time Dusk = new("dusk",
        new(C("#3f4b7c", "#8a6f9c", "#e59a8a", "#ffd09a"), Hue.Of("#ffc0a0"), Hue.Of("#7a6a98"), 2, .25f),
        Day.Inside with
        {
            Sun = new(2.2f, 1.05f, .5f),
            Above = new(.52f, .44f, .58f),
            Below = new(.44f, .34f, .44f),
            Outside = new(.9f),
            Haze = new(1, .55f, .35f),
            Glow = new(1.5f, 1.25f, .9f),
            LampPower = .55f,
            Mist = .002f
        },
        new()
        {
            Above = new(.50f, .43f, .70f),
            Below = new(.40f, .37f, .60f),
            Sun = new(1.7f, .84f, .40f),
            SunDir = new(.8f, -.22f, .5f),
            Gate = p => Math.Clamp((p.Y - 6) / 18, 0, 1),
            Haze = new(.80f, .46f, .42f),
            HazeDensity = .0035f,
            LampPower = 1.05f,
            Mist = .010f,
            Glow = new(1.4f, 1.15f, .82f),
            Contact = .22f,
            Bloom = .5f,
            Vignette = .3f
        });

    /// <summary>
    /// Both lights start anew instead of copying Day, so what is left out takes the defaults of
    /// Light, such as Lamps inside and Sun, SunDir and Gate outside.
    /// </summary>
    public static readonly Time Night = new("night",
        new(C("#141c3e", "#24325e", "#3f5484", "#6b7ca0"), Hue.Of("#5a6c98"), Hue.Of("#2a3660"), 2, 1),
        new()
        {
            Above = new(.115f, .12f, .24f),
            Below = new(.10f, .10f, .20f),
            Outside = new(.85f, .9f, 1.05f),
            Glow = new(1.75f, 1.42f, .98f),
            Haze = new(.9f, .45f, .16f),
            HazeDensity = .004f,
            Bloom = .55f,
            Exposure = 1.12f,
            Vignette = .4f,
            Sun = new(.13f, .22f, .50f),
            SunDir = Morning,
            Gate = Room.SunGate(Morning, .2f),
            Shafts = 0,
            LampPower = 1.12f,
            Mist = .0035f
        },
        new()
        {
            Above = new(.20f, .25f, .46f),
            Below = new(.14f, .17f, .34f),
            LampPower = 1.2f,
            Mist = .012f,
            Haze = new(.16f, .22f, .40f),
            HazeDensity = .004f,
            Glow = new(1.6f, 1.3f, .9f),
            Bloom = .5f,
            Vignette = .4f
        });
}
