namespace Solvira.UI.Effects;

/// <summary>Everything in the game that flies about in numbers, ready to be put on a node.</summary>
public static class ParticleEffects
{
    private static readonly Curve ShrinkAtTheEnd = new(new(0, .4f, Out: 4), new(.2f, 1), new(.6f, 1), new(1, 0, In: -2));

    /// <summary>Fades in, stays and fades out.</summary>
    private static readonly SKColor[] ComeAndGo = [SKColors.White.WithAlpha(0), SKColors.White, SKColors.White, SKColors.White.WithAlpha(0)];

    /// <summary>Dust in the light of a window, all over the node.</summary>
    public static Particles Dust() => new()
    {
        Loops = true,
        StartsInFullSwing = true,
        Rate = 9,
        Area = ParticleArea.Rectangle,
        Life = (5, 10),
        Size = (8, 24),
        Speed = (4, 14),
        Drift = 26,
        Gravity = -.6f,
        Colors = [SKColor.Parse("#c8ffe7b0"), SKColor.Parse("#fff4d8"), SKColor.Parse("#80f6c98a")],
        ColorOverLife = ComeAndGo,
    };

    /// <summary>Scraps of paper that burst out of something new.</summary>
    public static Particles MergePop(int scraps = 26) => new()
    {
        Sprite = ParticleSprites.Scrap,
        Bursts = [new(scraps)],
        Area = ParticleArea.Disc,
        FliesOutwards = true,
        Life = (.45f, .85f),
        Size = (20, 38),
        SizeOverLife = ShrinkAtTheEnd,
        Speed = (400, 1000),
        SpeedOverLife = new(new(0, 1, Out: -3), new(1, .05f)),
        Gravity = 560,
        Angle = (0, 360),
        Spin = (-420, 420),
        Colors = [Theme.Gold, Theme.Main, Theme.Calm, Theme.Card, SKColor.Parse("#e9a98a")],
    };

    /// <summary>Glints on something precious, as long as it lasts.</summary>
    public static Particles Sparkles() => new()
    {
        Sprite = ParticleSprites.Glint,
        Loops = true,
        Rate = 9,
        Area = ParticleArea.Disc,
        Life = (.5f, 1.1f),
        Size = (24, 64),
        SizeOverLife = new(new(0, 0, Out: 5), new(.4f, 1), new(1, 0, In: -1)),
        Speed = (6, 20),
        Direction = (60, 120),
        Spin = (-40, 40),
    };

    /// <summary>Few and small glints, which don't hide the thing that they point out.</summary>
    public static Particles Glints(float rate) => new()
    {
        Sprite = ParticleSprites.Glint,
        Loops = true,
        Rate = rate,
        Area = ParticleArea.Disc,
        Life = (.7f, 1.2f),
        Size = (14, 30),
        SizeOverLife = new(new(0, 0, Out: 4), new(.4f, 1), new(1, 0, In: -2)),
        Speed = (14, 30),
        Direction = (70, 110),
    };

    /// <summary>Small glints that spray from a point of contact.</summary>
    public static Particles Sparks() => new()
    {
        Sprite = ParticleSprites.Glint,
        Loops = true,
        Rate = 46,
        Area = ParticleArea.Disc,
        StaysInWorld = true,
        Life = (.16f, .34f),
        Size = (14, 34),
        SizeOverLife = ShrinkAtTheEnd,
        Speed = (80, 340),
        Spin = (-200, 200),
    };

    /// <summary>Leaves that sail down from the node's upper edge.</summary>
    public static Particles Leaves() => new()
    {
        Sprite = ParticleSprites.Leaf,
        Loops = true,
        StartsInFullSwing = true,
        Rate = 2.2f,
        Area = ParticleArea.Rectangle,
        Life = (7, 10),
        Size = (26, 46),
        Speed = (90, 150),
        Direction = (245, 285),
        Drift = 170,
        Angle = (0, 360),
        Spin = (-70, 70),
        Colors = [Theme.Main, Theme.Gold, SKColor.Parse("#b9743f"), SKColor.Parse("#8d9a5b"), SKColor.Parse("#d98a4a")],
    };

    /// <summary>Rain that falls from the node's upper edge.</summary>
    public static Particles Rain() => new()
    {
        Sprite = ParticleSprites.Drop,
        Loops = true,
        StartsInFullSwing = true,
        Rate = 170,
        Area = ParticleArea.Rectangle,
        Life = 1.2f,
        Size = (4, 7),
        Speed = (1700, 2200),
        Direction = (262, 263),
        Angle = -7,
        Colors = [SKColor.Parse("#dfe6ee").WithAlpha(150), SKColor.Parse("#b9c8d6").WithAlpha(190)],
    };

    /// <summary>A cloud in which something vanishes.</summary>
    public static Particles Smoke() => new()
    {
        Sprite = ParticleSprites.Puff,
        Bursts = [new(9)],
        Area = ParticleArea.Disc,
        FliesOutwards = true,
        Life = (.4f, .7f),
        Size = (90, 160),
        SizeOverLife = new(new(0, .5f, Out: 3), new(.35f, 1), new(1, .3f, In: -2)),
        Speed = (60, 170),
        SpeedOverLife = Curve.Linear(0, 1, 1, 0),
        Gravity = -120,
        Angle = (-30, 30),
        Spin = (-60, 60),
        Colors = [Theme.Card, SKColor.Parse("#f3e3cb"), SKColor.Parse("#e6d3c9")],
        ColorOverLife = [SKColors.White, SKColors.White, SKColors.White.WithAlpha(0)],
    };
}
