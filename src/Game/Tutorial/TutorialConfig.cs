namespace Solvira.Core.Tutorial.Config;

/// <summary>A tutorial: where it is played, and its steps in their order.</summary>
/// <param name="Name">The name of its <see cref="TutorialQuestMapping.TutorialConfigKey"/>.</param>
public sealed record TutorialConfig(string Name, SceneType SceneType, IReadOnlyList<TutorialStep> Steps);

/// <summary>One sentence, and what the player does then.</summary>
/// <param name="StepType">What the step waits for.</param>
/// <param name="StepId">The key of the sentence.</param>
/// <param name="IconSprite">The key of the speaker's face.</param>
/// <param name="TargetObjectId">An element of the board by its name, or a control by its tag.</param>
public sealed record TutorialStep(TutorialStepType StepType, string StepId, string IconSprite, string TargetObjectId = "")
{
    public TutorialAnimationType AnimationType { get; init; }

    /// <summary>The radius of the hole, as a multiple of half the target's longer side; 0 for the usual one.</summary>
    public float HighlightRadiusMultiplier { get; init; }

    public TutorialPreActionType PreActionType { get; init; }

    /// <summary>How high above the lower edge the sentence stands; without one, it finds its own place.</summary>
    public float? MessageHeight { get; init; }
}
