using Solvira.Core.Story.StoryStructs;

namespace Solvira.Core.Tutorial;

/// <summary>Starts tutorials when their quests come, and keeps the running one on the screen.</summary>
public interface ITutorialManager
{
    /// <summary>Whether the player is being shown something.</summary>
    bool IsTutorialActive { get; }

    /// <summary>Whether nothing is left to explain about a group of quests.</summary>
    bool IsTutorialCompleted(StoryQuestMainGroupStruct.ItemStruct? questMainGroup);

    /// <summary>Explains a group of quests where the player reads them, once.</summary>
    Task StartQuestTutorial(StoryQuestMainGroupStruct.ItemStruct? questMainGroup);

    /// <summary>Explains at home where to go for a group of quests, once.</summary>
    Task StartHomeTutorial(StoryQuestMainGroupStruct.ItemStruct? questMainGroup);
}
