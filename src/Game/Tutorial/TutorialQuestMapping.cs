using Solvira.Core.Story.StoryStructs;

namespace Solvira.Core.Tutorial;

/// <summary>Ties the tutorials to the quests with which they come.</summary>
public static class TutorialQuestMapping
{
    private static readonly Dictionary<StoryQuestStruct.ItemKey, TutorialConfigKey> MergeGameStoryToTutorialMapping = new()
    {
        [StoryQuestStruct.ItemKey.Tutorial010101] = TutorialConfigKey.Tutorial_001,
        [StoryQuestStruct.ItemKey.Tutorial020101] = TutorialConfigKey.Tutorial_002,
        [StoryQuestStruct.ItemKey.Tutorial030101] = TutorialConfigKey.Tutorial_003,
        [StoryQuestStruct.ItemKey.Tutorial040101] = TutorialConfigKey.Tutorial_004,
        [StoryQuestStruct.ItemKey.Main01020101] = TutorialConfigKey.Main01020101,
        [StoryQuestStruct.ItemKey.Main02100101] = TutorialConfigKey.Main02100101,
        [StoryQuestStruct.ItemKey.Main03010101] = TutorialConfigKey.Main03010101,
    };

    private static readonly Dictionary<StoryQuestMainGroupStruct.ItemKey, TutorialConfigKey> QuestStoryToTutorialMapping = new()
    {
        [StoryQuestMainGroupStruct.ItemKey.Tutorial01] = TutorialConfigKey.QuestTutorial_001,
        [StoryQuestMainGroupStruct.ItemKey.Main0109] = TutorialConfigKey.QuestTutorial_002,
        [StoryQuestMainGroupStruct.ItemKey.Main0113] = TutorialConfigKey.QuestTutorial_003,
    };

    private static readonly Dictionary<StoryQuestMainGroupStruct.ItemKey, TutorialConfigKey> HomeStoryToTutorialMapping = new()
    {
        [StoryQuestMainGroupStruct.ItemKey.Main0105] = TutorialConfigKey.HomeTutorial_001,
    };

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

    /// <summary>The tutorial of the board that comes with a quest.</summary>
    public static TutorialConfigKey GetMergeGameTutorialConfigForStory(StoryQuestStruct.ItemKey quest) => MergeGameStoryToTutorialMapping.GetValueOrDefault(quest);

    /// <summary>The tutorial that explains a group of quests where the player reads them.</summary>
    public static TutorialConfigKey GetQuestTutorialConfigForStory(StoryQuestMainGroupStruct.ItemKey group) => QuestStoryToTutorialMapping.GetValueOrDefault(group);

    /// <summary>The tutorial of the home screen that comes with a group of quests.</summary>
    public static TutorialConfigKey GetHomeTutorialConfigForStory(StoryQuestMainGroupStruct.ItemKey group) => HomeStoryToTutorialMapping.GetValueOrDefault(group);

    /// <inheritdoc cref="GetQuestTutorialConfigForStory"/>
    public static TutorialConfigKey GetQuestTutorialConfigKey(StoryQuestMainGroupStruct.ItemStruct? group) =>
        GetQuestTutorialConfigForStory(KeyOf(group));

    /// <summary>The tutorial with a name, or none.</summary>
    public static TutorialConfigKey FromString(string? name) =>
        Enum.GetValues<TutorialConfigKey>().FirstOrDefault(key => key.ToString() == name);

    internal static StoryQuestMainGroupStruct.ItemKey KeyOf(StoryQuestMainGroupStruct.ItemStruct? group) =>
        group == null ? default : StoryQuestMainGroupStruct.StringToEnumId.GetValueOrDefault(group.QuestMainGroupId);
}
