namespace Solvira.Core.Messages.Tutorial;

/// <summary>The running tutorial moved to a step.</summary>
public sealed class TutorialStepChangedMessage : IMessage
{
    public string TutorialId { get; set; } = "";

    public int CurrentStepIndex { get; set; }
}

/// <summary>A tutorial was finished.</summary>
public sealed class TutorialCompletedMessage : IMessage
{
    public string TutorialId { get; set; } = "";
}

/// <summary>Ends a tutorial's pending watch.</summary>
public sealed class TutorialRemoveWatchCtsMessage : IMessage;

/// <summary>The player did what the running tutorial was about to explain.</summary>
public sealed class CompleteTutorialImmediatelyMessage : IMessage;
