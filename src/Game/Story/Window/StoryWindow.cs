using Solvira.Core.Story;

namespace Solvira.Home.Story;

public sealed record StoryArgs : IWindowArgs<StoryPresenter>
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

    public StoryHighlightModel? HighlightModel { get; set; }

    public StoryTransitionModel TransitionModel { get; } = new(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.SystemMessage, SystemMessageKeys.StoryTurnsPage));

    /// <summary>The player isn't asked or guided again.</summary>
    public bool IsReplay
    {
        get;
        set => field = DialogueModel.IsReplay = value;
    }
}

/// <summary>Plays scenes over whatever was on the screen: either a line, or a hint at something behind it.</summary>
public sealed class StoryWindow(StoryDialogueWindow storyDialogueWindow, StoryHighlightWindow storyHighlightWindow, StoryTransitionWindow storyTransitionWindow)
    : WindowBase, ITemplate
{
    public static Node Build()
    {
        Node dialogue = StoryDialogueWindow.Build();
        Node highlight = StoryHighlightWindow.Build();
        Node transition = StoryTransitionWindow.Build();
        dialogue.Active = highlight.Active = transition.Active = false;
        return new("StoryWindow")
        {
            new StoryWindow(dialogue.Get<StoryDialogueWindow>()!, highlight.Get<StoryHighlightWindow>()!, transition.Get<StoryTransitionWindow>()!),
            dialogue,
            highlight,
            transition,
        };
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

    public void ShowHighlight(StoryHighlightModel model)
    {
        storyHighlightWindow.SetVisible(true);
        storyHighlightWindow.SetHighlight(model);
    }

    public void HideHighlight() => storyHighlightWindow.SetVisible(false);

    public void ShowTransition(StoryTransitionModel model)
    {
        storyTransitionWindow.SetVisible(true);
        storyTransitionWindow.UpdateContent(model);
    }

    public void HideTransition() => storyTransitionWindow.SetVisible(false);

    /// <summary>Says whether the log was open.</summary>
    public bool HideLog() => storyDialogueWindow.HideLog();

    public void StopAllEvents() => storyDialogueWindow.StopAllEvents();

    public void ForceClearCharImages() => storyDialogueWindow.ForceClearCharImages();

    public void ExchangeUserImages(bool isFemale) => storyDialogueWindow.ExchangeUserImages(isFemale);
}
