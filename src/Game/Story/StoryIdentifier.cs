using Solvira.Core.Story.StoryStructs;

namespace Solvira.Core.Story;

/// <summary>
/// Takes ids apart. Their pieces are joined by "_": the first tells the kind and the story, the others are numbers. What
/// is missing, or is no number, counts as 0.
/// </summary>
internal static class StoryIdentifier
{
    public static void SplitStoryId(string? storyId, out string initial, out int chapterNum, out int sceneNum, out int order)
    {
        string[] pieces = Pieces(storyId, out initial);
        chapterNum = Number(pieces, 1);
        sceneNum = Number(pieces, 2);
        order = Number(pieces, 3);
    }

    public static void SplitQuestId(string? questId, out string initial, out int chapterNum, out int mainGroupOrder, out int subGroupOrder, out int order)
    {
        string[] pieces = Pieces(questId, out initial);
        // The tutorial stands before all chapters.
        bool isTutorial = initial == "tutorial";
        chapterNum = isTutorial ? 0 : Number(pieces, 1);
        mainGroupOrder = Number(pieces, isTutorial ? 1 : 2);
        subGroupOrder = isTutorial ? 0 : Number(pieces, 3);
        order = isTutorial ? 0 : Number(pieces, 4);
    }

    public static void SplitQuestMainGroupId(StoryQuestMainGroupStruct.ItemStruct? mainGroup, out string initial, out int chapterNum, out int mainGroupOrder) =>
        SplitQuestId(mainGroup?.QuestMainGroupId, out initial, out chapterNum, out mainGroupOrder, out _, out _);

    /// <summary>Knows only the groups of the main story.</summary>
    public static void SplitReplayStoryGroupId(string? replayGroupId, out string initial, out int chapterNum, out int groupNum)
    {
        (initial, chapterNum, groupNum) = ("", 0, 0);
        if (replayGroupId == null || !StoryReplayGroupStruct.Map.TryGetValue(replayGroupId, out StoryReplayGroupStruct.ItemStruct? group))
            return;
        (chapterNum, groupNum) = (group.ChapterNum, group.GroupNum);
        string[] pieces = replayGroupId.Split('_');
        if (pieces.Length >= 3)
            initial = string.Join('_', pieces[..^2]);
    }

    private static string[] Pieces(string? id, out string initial)
    {
        string[] pieces = string.IsNullOrEmpty(id) ? [""] : id.Split('_');
        initial = pieces[0];
        return pieces;
    }

    private static int Number(string[] pieces, int index) => index < pieces.Length && int.TryParse(pieces[index], out int number) ? number : 0;
}
