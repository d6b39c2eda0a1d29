/*
 * Answers whether the story needs a kind of element and whether a quest's elements are all on the
 * board, and fetches the board's localized texts. IsWanted asks the main story first and the side
 * story only if that says no. IsReady ignores item names that yield no ElementConfig, so a quest
 * naming none counts as ready.
 */
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Tavrel.Game.Field;

namespace Tavrel.Game.Helpers;

/// <summary>What the story wants from the board.</summary>
internal static class MergeQuests
{
    public static bool IsMerge(this StoryQuestTypeStruct.ItemKey type) =>
        type is StoryQuestTypeStruct.ItemKey.TutorialGameMerge or StoryQuestTypeStruct.ItemKey.GameMerge;

    /// <summary>Whether an open quest of any story asks for this kind of element.</summary>
    public static bool IsWanted(this IStoryQuestManager quests, ElementConfig config) => IsWantedByMainStory(quests, config) || IsWantedBySideStory(config);

    private static bool IsWantedBySideStory(ElementConfig config)
    {
        ISideStoryQuestManager quests = DiContainer.Get<ISideStoryQuestManager>()!;
        // Looks through the available group of a single side story type. Missing groups or quests
        // count as empty lists. These quests name up to four items, and completed ones no longer
        // ask for anything.
        return (quests.GetQuestSubGroups(quests.GetAvailableSideStoryQuestMainGroupId(SideStoryType.Vive8zo)) ?? [])
            .SelectMany(subGroup => quests.GetQuests(subGroup.QuestSubGroupId) ?? [])
            .Any(quest => (quest.Item01Id == config.Name || quest.Item02Id == config.Name || quest.Item03Id == config.Name || quest.Item04Id == config.Name) && !quests.IsQuestCompleted(quest.QuestId));
    }

    /// <summary>
    /// Without an available main group nothing is wanted. Quests here name up to three items, and
    /// completion is judged for the current run.
    /// </summary>
    private static bool IsWantedByMainStory(IStoryQuestManager quests, ElementConfig config) =>
        quests.GetAvailableQuestMainGroup() is { } group
        && (quests.GetQuestSubGroups(group) ?? []).SelectMany(subGroup => quests.GetQuests(subGroup) ?? []).Any(quest =>
            (quest.Item01Id == config.Name || quest.Item02Id == config.Name || quest.Item03Id == config.Name) && !quests.IsQuestCompletedInRun(quest));

    /// <summary>Whether everything that a quest asks for lies on the board.</summary>
    public static bool IsReady(this StoryQuestStruct.ItemStruct quest) =>
        new[] { quest.Item01Id, quest.Item02Id, quest.Item03Id }
            .Select(DiContainer.Get<IConfigsService>()!.GetConfigWithName)
            .OfType<ElementConfig>()
            .All(element => DiContainerGame.Get<FieldLogicModel>()!.FindFirstUnblockedElement(element) != null);
}

/// <summary>The words around the board.</summary>
internal static class MergeText
{
    public static string Of(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.MergeGameUI, key);

    /// <summary>
    /// The localized text serves as the format string, so its placeholders must match the number
    /// and order of the arguments.
    /// </summary>
    public static string Of(string key, params object[] arguments) => string.Format(Of(key), arguments);
}
