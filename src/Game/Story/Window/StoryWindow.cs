using Solvira.Core.Story;

namespace Solvira.Home.Story;

public sealed record StoryArgs : IWindowArgs
{
    /// <summary>The scenes to play, in order.</summary>
    public Queue<StoryConfig> StoryConfigs { get; init; } = [];

    /// <summary>Empty when the scenes are played for the first time.</summary>
    public string ReplayGroupId { get; init; } = "";

    /// <summary>What a scene can point at, by the ids of the highlights.</summary>
    public IReadOnlyDictionary<string, Node> TargetUI { get; init; } = new Dictionary<string, Node>();
}

public sealed class StoryModel : WindowModel
{
    /// <summary>The scene that is played; null between two scenes.</summary>
    public StoryConfig? StoryConfig { get; set; }

    public StoryDialogueModel DialogueModel { get; } = new();

    /// <summary>The player isn't asked or guided again.</summary>
    public bool IsReplay
    {
        get;
        set => field = DialogueModel.IsReplay = value;
    }
}

/// <summary>Plays scenes over whatever was on the screen.</summary>
public sealed class StoryWindow(StoryDialogueWindow storyDialogueWindow) : WindowBase, ITemplate
{
    public static Node Build()
    {
        Node dialogue = StoryDialogueWindow.Build();
        dialogue.Active = false;
        return new("StoryWindow") { new StoryWindow(dialogue.Get<StoryDialogueWindow>()!), dialogue };
    }

    public void SetButtonListener(Action next, Action skip)
    {
        storyDialogueWindow.OnNextButtonClicked += next;
        storyDialogueWindow.OnSkipButtonClicked += skip;
    }

    public void RemoveButtonListener(Action next, Action skip)
    {
        storyDialogueWindow.OnNextButtonClicked -= next;
        storyDialogueWindow.OnSkipButtonClicked -= skip;
    }

    public void ShowDialogue(StoryDialogueModel model)
    {
        storyDialogueWindow.SetVisible(true);
        storyDialogueWindow.UpdateContent(model);
    }

    public void HideDialogue() => storyDialogueWindow.SetVisible(false);

    public void StopAllEvents() => storyDialogueWindow.StopAllEvents();

    public void ForceClearCharImages() => storyDialogueWindow.ForceClearCharImages();
}
