namespace Solvira.Core.Story;

/// <summary>A scene or a group of quests, and what must be done before it. "none" is no requirement.</summary>
public readonly record struct RequiredIdSet(string BaseId, string RequiredStoryId, string RequiredQuestId);

/// <summary>
/// What comes next, by the rules that all stories share. They differ in what counts as done: in the main story what was done
/// in the present round, elsewhere what was ever done.
/// </summary>
internal static class StoryRules
{
    /// <summary>The first step that is open, or an empty text.</summary>
    /// <param name="steps">Scenes or groups of quests in the order of play.</param>
    /// <param name="isDone">Asked about the steps themselves.</param>
    /// <param name="isStoryDone">Asked about the scenes that they require.</param>
    /// <param name="isQuestDone">Asked about the groups of quests that they require.</param>
    public static string FindNext(IEnumerable<RequiredIdSet> steps, Predicate<string> isDone, Predicate<string> isStoryDone, Predicate<string> isQuestDone) =>
        steps.FirstOrDefault(step => IsOpen(step, isDone, isStoryDone, isQuestDone)).BaseId ?? "";

    /// <summary>Nobody ever completes "block", and nobody is offered it.</summary>
    public static bool IsOpen(RequiredIdSet step, Predicate<string> isDone, Predicate<string> isStoryDone, Predicate<string> isQuestDone) =>
        step.BaseId is not (null or "" or "none" or "block") && !isDone(step.BaseId) && isStoryDone(step.RequiredStoryId) && isQuestDone(step.RequiredQuestId);

    /// <summary>Whether a group of scenes may be replayed: all of them must have been seen.</summary>
    public static bool MayReplay(string storyIds, Predicate<string> isStoryDone) => storyIds.Split(", ").All(isStoryDone.Invoke);

    /// <summary>What follows an id in its table, or an empty text.</summary>
    public static string FindFollowing(IEnumerable<string> ids, string id) => ids.SkipWhile(each => each != id).ElementAtOrDefault(1) ?? "";
}
