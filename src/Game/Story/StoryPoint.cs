/*
 * Rebuilds the progress of a player who has just reached a given scene, by walking the story
 * tables in row order.
 */
using Solvira.Core.Story.StoryStructs;

namespace Solvira.Core.Story;

/// <summary>Everything that a player has done who stands before a scene of the main story.</summary>
public sealed record StoryPoint(IReadOnlyList<string> Stories, IReadOnlyList<string> Quests)
{
    public static StoryPoint Before(string storyId)
    {
        StoryStruct.ItemStruct story = StoryStruct.Map[storyId];
        string last = story.RequiredQuestMainGroupId;
        // With rows r0, a, b, c and b required, TakeWhile gives r0 and a, Append adds b, and Skip
        // drops r0: a and b remain. If r0 itself is required, nothing remains.
        List<StoryQuestMainGroupStruct.ItemStruct> groups = [.. StoryQuestMainGroupStruct.Map.Values.TakeWhile(group => group.QuestMainGroupId != last).Append(StoryQuestMainGroupStruct.Map[last]).Skip(1)];
        HashSet<string> ids = [.. groups.Select(static group => group.QuestMainGroupId)];
        // Group ids join the quest ids because a group is marked completed under its own id.
        return new(
            [.. StoryStruct.Map.Keys.Skip(1).TakeWhile(id => id != storyId)],
            [.. StoryQuestStruct.Map.Values.Where(quest => ids.Contains(quest.QuestMainGroupId)).Select(static quest => quest.QuestId), .. ids]);
    }
}
