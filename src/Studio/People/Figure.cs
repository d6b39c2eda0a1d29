
namespace Solvira.Studio.People;

/// <summary>How a face is built. 0 or 1 is the neutral value of each number.</summary>
internal record Face
{
    public float Width { get; init; } = 1; public float Length { get; init; } = 1; public float Cheek { get; init; }
    public float Jaw { get; init; }
    public float Chin { get; init; }
    public float Eye { get; init; } = 1; public float EyeTilt { get; init; }
    public float Lash { get; init; }
    public float Lids { get; init; } = 1;
    public float Brow { get; init; } = 1; public float BrowArch { get; init; }
    public float BrowTilt { get; init; }
    public float Nose { get; init; } = 1; public float NoseLength { get; init; } = 1; public float Hook { get; init; }
    public float Lips { get; init; } = 1; public float Mouth { get; init; } = 1; public float Age { get; init; }
    public float Blush { get; init; } = .5f; public float Freckles { get; init; }
    public float Stubble { get; init; }
    public float Beard { get; init; }
    public float Moustache { get; init; }
}

/// <summary>How a body differs from the mannequin all clothes are cut for. Shares of its width; Height moves the whole figure down, Tilt turns the head.</summary>
internal record Build
{
    public float Shoulders { get; init; } = 1; public float Chest { get; init; } = 1; public float Waist { get; init; } = 1; public float Hips { get; init; } = 1; public float Neck { get; init; } = 1;
    public float Height { get; init; }
    public float Head { get; init; } = 1.13f; public float Tilt { get; init; }
    public float Arm { get; init; } = 1;
}

/// <summary>What a feeling changes. Lengths are in pixels of the head, shares run from 0 to 1.</summary>
internal record Mood
{
    public float BrowIn { get; init; }
    public float BrowMid { get; init; }
    public float BrowOut { get; init; }
    public float Eyes { get; init; } = 1; public float LidIn { get; init; }
    public float LidOut { get; init; }
    public float Cheek { get; init; }
    public string Lids { get; init; } = "open"; public float LookX { get; init; }
    public float LookY { get; init; }
    public float Smile { get; init; }
    public float Open { get; init; }
    public float Wide { get; init; } = 1; public bool Teeth { get; init; }
    public float Skew { get; init; }
    public float Blush { get; init; }
    public float Bags { get; init; }
    public float Tilt { get; init; }
    public float Nod { get; init; }
    public float Shoulders { get; init; }
    public string Stance { get; init; } = "ease";
}

/// <summary>What the body does: a gesture for each arm as seen on the picture, Sway shifts the hips over one leg, Lean tips the whole figure.</summary>
internal record Stance
{
    public string Left { get; init; } = "hang"; public string Right { get; init; } = "hang"; public float Sway { get; init; } = 1; public float Lean { get; init; }
    public float Shoulders { get; init; }
}

/// <summary>One standing figure: colours by name, a head with its own axes, and the parts that paint onto both.</summary>
internal sealed partial class Figure(Gouache g, IReadOnlyDictionary<string, SKColor> colors, Face face, Mood mood, Build build,
    Stance stance, IReadOnlyDictionary<string, Gesture> gestures, bool right = false)
{
    /// <summary>The head is built looking to the left; 1 as built, -1 mirrored.</summary>
    private readonly float way = right ? -1 : 1;
    /// <summary>Called before each movable piece, so that it may be painted on a sheet of its own.</summary>
    public Action<string>? Piece { get; init; }
    /// <summary>Small differences between two coats of the same cut.</summary>
    public int Seed { get; init; }

    private SKColor C(string name) => colors.TryGetValue(name, out var c) ? c
        : throw new KeyNotFoundException($"The recipe names no colour \"{name}\".");
    private static SKColor Dark(SKColor c, float k = 1) => Gouache.Dark(c, k);
    private static SKColor Light(SKColor c, float k = 1) => Gouache.Light(c, k);
    private static SKColor Mix(SKColor a, SKColor b, float t) => Gouache.Mix(a, b, t);
    /// <summary>Skin in shadow stays warm: it turns toward russet, not grey.</summary>
    private static SKColor Shade(SKColor skin, float k = 1) =>
        Mix(skin, new((byte)(skin.Red * .70f), (byte)(skin.Green * .50f), (byte)(skin.Blue * .52f)), k);

    // ---------- where things are ----------
    private SKMatrix HeadAxes => SKMatrix.CreateTranslation(510 - way * 12 + stance.Sway * 5, 362 + build.Height + (1 - build.Neck) * 100)
        .PreConcat(SKMatrix.CreateScale(way, 1)).PreConcat(SKMatrix.CreateRotationDegrees(mood.Tilt + build.Tilt, 20,
            150)).PreConcat(SKMatrix.CreateScale(build.Head, build.Head));
    /// <summary>Paints in head axes: 0,0 is the middle of the skull, the chin is near 0,160, the face looks toward negative x.</summary>
    private void OnHead(Action paint)
    {
        g.Canvas.Save();
        var m = HeadAxes;
        g.Canvas.Concat(in m);
        paint();
        g.Canvas.Restore();
    }

    /// <summary>Where a point of the head lies on the picture: the place for a hand on the ear or a hat on a peg.</summary>
    public SKPoint FromHead(float x, float y) => HeadAxes.MapPoint(x, y);

    /// <summary>Frontal, mirrored face coordinates laid on the curved mask of a face turned 25 degrees.</summary>
    private SKPoint F(float x, float y, float z = 0)
    {
        x *= face.Width;
        y = Long(y);
        float round = MathF.Sqrt(MathF.Max(.02f, 1 - x * x / (118 * 118f))), depth = 95 * round * (1 - .10f * (y - 20) * (y - 20) / 22500f)
            + z;
        return new(x * .906f - depth * .423f, y + mood.Nod * depth / 95);
    }

    /// <summary>Head axes with this face's width and length: everything below the eyes stretches.</summary>
    private SKPoint H(float x, float y, float _ = 0) => new(x * face.Width, Long(y));
    private float Long(float y) => y > 14 ? 14 + (y - 14) * face.Length : y;

    private static readonly float[] level = [560, 640, 760, 940, 1150, 1500];
    /// <summary>Points of the mannequin (middle at x 510, shoulders 630, waist 940, hips 1150) on this body.</summary>
    public SKPoint B(float x, float y, float _ = 0)
    {
        float[] wide = [build.Neck, build.Shoulders, build.Chest, build.Waist, build.Hips, build.Hips];
        int i = 1;
        while (i < 5 && level[i] < y)
            i++;
        float t = Math.Clamp((y - level[i - 1]) / (level[i] - level[i - 1]), 0, 1);
        t = t * t * (3 - 2 * t);
        float lift = (mood.Shoulders + stance.Shoulders) * Math.Clamp(1 - (y - 620) / 500, 0, 1);
        x -= 510;
        // the chest turns a little where the face looks: its middle moves, its edges stay
        float turn = -way * 20 * MathF.Sqrt(Math.Max(0, 1 - x * x / 44000)) * Math.Clamp((1400 - y) / 600, 0, 1);
        x = x * (wide[i - 1] + (wide[i] - wide[i - 1]) * t) + turn;
        // the weight rests on one leg: hips slide out and rise, shoulders answer the other way
        float hip = Math.Clamp((y - 640) / 500, 0, 1), top = Math.Clamp((900 - y) / 260, 0, 1) * Math.Clamp((y - 480) / 150, 0, 1);
        return new(510 + x - stance.Sway * 26 * hip * hip, y + build.Height - lift + stance.Sway * x * (.05f * hip - .065f * top));
    }
}
