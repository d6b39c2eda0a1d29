using Solvira.Core.Story.StoryStructs;

namespace Solvira.Core.Tutorial;

/// <summary>Shows new players what to do next.</summary>
public interface ITutorialManager
{
    /// <summary>Starts the home screen's tutorial that comes with a group of quests, if there is one.</summary>
    Task StartHomeTutorial(StoryQuestMainGroupStruct.ItemStruct mainGroup);
}
