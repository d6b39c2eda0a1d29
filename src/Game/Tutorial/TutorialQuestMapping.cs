using Solvira.Core.Story.StoryStructs;

namespace Solvira.Core.Tutorial;

/// <summary>Ties the tutorials to the quests with which they come.</summary>
public static class TutorialQuestMapping
{
    /// <summary>The tutorials. Their names are also the keys under which their completion is remembered.</summary>
    public enum TutorialConfigKey
    {
        None = 0,
        Tutorial_001 = 1,
        Tutorial_002 = 2,
        Tutorial_003 = 3,
        Tutorial_004 = 4,
        Main01020101 = 5,
        Main02100101 = 6,
        Main03010101 = 7,
        QuestTutorial_001 = 8,
        QuestTutorial_002 = 9,
        QuestTutorial_003 = 10,
        HomeTutorial_001 = 11,
    }
    /// <summary>The tutorial on the home screen that comes with a group of quests.</summary>
    public static TutorialConfigKey GetHomeTutorialConfigForStory(StoryQuestMainGroupStruct.ItemKey mainGroup) =>
        mainGroup == StoryQuestMainGroupStruct.ItemKey.Main0105 ? TutorialConfigKey.HomeTutorial_001 : TutorialConfigKey.None;
}
