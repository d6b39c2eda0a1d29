namespace Solvira.Core.Tutorial;

/// <summary>What a step asks of the player.</summary>
public enum TutorialStepType
{
    /// <summary>To read, and to tap anywhere.</summary>
    ShowMessage = 0,

    /// <summary>To get something out of a generator.</summary>
    DefaultGenerator = 1,

    /// <summary>To tap a generator twice that spreads things around itself.</summary>
    SpreadGenerator = 2,

    /// <summary>To merge two of a kind.</summary>
    MergeItems = 3,

    /// <summary>To press a control.</summary>
    TargetComponent = 4,
}

/// <summary>What points at the target.</summary>
public enum TutorialAnimationType
{
    None = 0,
    Pulse = 1,
    TouchIndicator = 2,
    Arrow = 3,
}

/// <summary>What happens by itself before a step begins.</summary>
public enum TutorialPreActionType
{
    None = 0,

    /// <summary>Some generator is tapped.</summary>
    ClickRandomGenerator = 1,
}
