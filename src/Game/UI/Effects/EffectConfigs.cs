namespace Solvira.UI.Effects;

/// <summary>The names of the effects' settings.</summary>
public static class EffectName
{
    public const string MoveElement = "Move Element";
    public const string JumpElement = "Jump Element";
    public const string MoveToStock = "Move To Stock";
    public const string MoveToUiElement = "Move To UI";
    public const string RewardElement = "Reward Element";
    public const string PoofSmokeEffect = "Poof Smoke Element";
    public const string MagnetMerge = "Magnet Merge Effect";
}

/// <summary>A jump on the spot. Height and scale are added to where and how large the thing was.</summary>
public sealed class JumpEffectConfig : EffectConfig
{
    public Curve CurveY { get; init; } = Curve.Constant(0);

    public Curve ScaleCurve { get; init; } = Curve.Constant(0);
}

/// <summary>A flight. The curves add to the straight way and to the scale at its start.</summary>
public class MoveEffectConfig : EffectConfig
{
    public Curve PositionXCurve { get; init; } = Curve.Constant(0);

    public Curve PositionYCurve { get; init; } = Curve.Constant(0);

    public Curve ScaleCurve { get; init; } = Curve.Constant(0);
}

/// <summary>A flight from the board to the edge of the screen.</summary>
public sealed class MoveToUiEffectConfig : MoveEffectConfig;

/// <summary>A puff of smoke.</summary>
public sealed class PoofSmokeEffectConfig : EffectConfig
{
    public Func<Node>? SmokePrefab { get; init; }

    /// <summary>Seconds until the smoke is taken away.</summary>
    public float DelayTime { get; init; } = .5f;
}

/// <summary>The pull of one element into another, with lightning between them.</summary>
public sealed class MagnetMergeEffectConfig : EffectConfig
{
    /// <summary>The share of the way after a share of the time.</summary>
    public Curve MoveCurve { get; init; } = new(new(0, 0, Out: .2f), new(.7f, .6f), new(1, 1, 3, 3));

    public Curve ScaleCurve { get; init; } = new(new(0, 1), new(.5f, 1.15f), new(1, 1));

    /// <summary>Points of the line.</summary>
    public int LineSegments { get; init; } = 8;

    /// <summary>How far the line wavers to its sides.</summary>
    public float LineJitter { get; init; } = .35f;

    public float LineWidth { get; init; } = .12f;

    public SKColor LineColorStart { get; init; } = new(179, 230, 255);

    public SKColor LineColorEnd { get; init; } = SKColors.White;

    public Func<Node>? LinePrefab { get; init; }

    public Func<Node>? SparkPrefab { get; init; }

    public Func<Node>? ImpactFlashPrefab { get; init; }
}

/// <summary>The flight of rewards to their counter, in seconds.</summary>
public sealed class RewardEffectConfig : EffectConfig
{
    public float InitialScaleDuration { get; init; } = .3f;

    public float MoveDuration { get; init; } = .8f;

    public float RotateDuration { get; init; } = .5f;

    public float DisappearanceDuration { get; init; } = .3f;

    /// <summary>How much later each icon starts than the one before.</summary>
    public float DelayBetweenTweens { get; init; } = .01f;

    /// <summary>How long the icons can be seen before they fly.</summary>
    public float TweenStartDelay { get; init; } = .5f;
}

/// <summary>The settings that the game comes with.</summary>
public static class EffectConfigs
{
    public static IReadOnlyList<EffectConfig> All { get; } =
    [
        new JumpEffectConfig
        {
            Name = EffectName.JumpElement,
            Duration = .45f,
            CurveY = new(new(0, 0, Out: 1.8f), new(.42f, .4f), new(.8f, 0, -1.8f, .3f), new(.9f, .04f), new(1, 0)),
            ScaleCurve = new(new(0, 0), new(.4f, .12f), new(.8f, -.06f), new(1, 0)),
        },
        new MoveEffectConfig
        {
            Name = EffectName.MoveElement,
            Duration = .36f,
            PositionYCurve = new(new(0, 0, Out: 2), new(.5f, .5f), new(1, 0, In: -2)),
            // It comes out of something that is hardly larger.
            ScaleCurve = new(new(0, -.65f, Out: 4), new(.45f, .2f), new(1, 0, In: -.6f)),
        },
        new MoveToUiEffectConfig
        {
            Name = EffectName.MoveToUiElement,
            Duration = .6f,
            PositionXCurve = new(new(0, 0, Out: 1.5f), new(.4f, .35f), new(1, 0)),
            ScaleCurve = new(new(0, 0, Out: 1), new(.3f, .2f), new(1, -.5f)),
        },
        new PoofSmokeEffectConfig { Name = EffectName.PoofSmokeEffect, SmokePrefab = static () => Cloud("Smoke", 110, ParticleEffects.Smoke()), DelayTime = .75f },
        new MagnetMergeEffectConfig
        {
            Name = EffectName.MagnetMerge,
            Duration = .5f,
            LineSegments = 12,
            LineWidth = .06f,
            LineColorStart = Theme.Main,
            LineColorEnd = Theme.Gold,
            SparkPrefab = static () => Cloud("Spark", 60, ParticleEffects.Sparks()),
            ImpactFlashPrefab = static () => Cloud("Flash", 80, ParticleEffects.MergePop()),
        },
        new RewardEffectConfig { Name = EffectName.RewardElement },
    ];

    private static Node Cloud(string name, float size, Particles particles) => new(name, Place.Middle(size, size)) { particles };
}
