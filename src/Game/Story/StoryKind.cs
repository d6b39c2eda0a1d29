using Solvira.Core.Story.StoryStructs;
using Solvira.EventStoryStructs;
using Solvira.SideStoryStructs;

namespace Solvira.Core.Story;

/// <summary>What the window that plays scenes must know of the story that they belong to. Nobody else asks which kind it is.</summary>
/// <param name="Dialogues">The table with what is said.</param>
/// <param name="Prayers">The table with what is read.</param>
/// <param name="Save">Records a scene as completed.</param>
/// <param name="TellEnd">Says that a scene has ended.</param>
/// <param name="TellReplayEnd">Says that a replay of these scenes has ended.</param>
internal sealed record StoryKind(string Dialogues, string Prayers, Func<string, Action<bool>, Task> Save, Action<string> TellEnd, Action<string> TellReplayEnd)
{
    private static readonly StoryKind Main = new(
        nameof(LOCALIZATION_DATA_TABLE.StoryDialogue),
        nameof(LOCALIZATION_DATA_TABLE.StoryPrayer),
        static (id, answer) => DiContainer.Get<IStoryManager>()!.RequestCompleteStory(StoryStruct.Map[id], answer),
        static id => Bus.Fire(new StoryEndedEvent { StoryId = id }),
        static group => Bus.Fire(new StoryReplayEndMessage { ReplayGroupId = group }));

    private static IMessageBus Bus => DiContainer.Get<IMessageBus>()!;

    /// <summary>The kind of a scene, or null for one that no story knows.</summary>
    public static StoryKind? Of(string storyId)
    {
        if (StoryStruct.Map.ContainsKey(storyId))
            return Main;
        if (DiContainer.Get<ISideStoryManager>()!.GetSideStoryType(storyId) is not SideStoryType.None and var side)
            return new(
                SideStoryLocalizationTableSelector.GetStoryDialogueTableName(side),
                SideStoryLocalizationTableSelector.GetStoryPrayerTableName(side),
                DiContainer.Get<ISideStoryService>()!.SaveStoryProgress,
                static id => Bus.Fire(new SideStoryEndedEvent { StoryId = id }),
                static group => Bus.Fire(new SideStoryReplayEndMessage { ReplayGroupId = group }));
        if (DiContainer.Get<IEventStoryManager>()!.GetEventStoryType(storyId) is not EventStoryType.None and var dated)
            return new(
                EventStoryLocalizationTableSelector.GetStoryDialogueTableName(dated),
                EventStoryLocalizationTableSelector.GetStoryPrayerTableName(dated),
                DiContainer.Get<IEventStoryService>()!.SaveStoryProgress,
                static id => Bus.Fire(new EventStoryEndedEvent { StoryId = id }),
                static group => Bus.Fire(new EventStoryReplayEndMessage { ReplayGroupId = group }));
        return null;
    }
}
