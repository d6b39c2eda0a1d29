namespace Solvira.Core.Story;

/// <summary>The scenes of stories as they can be seen again: in groups that are played together.</summary>
public interface IReplayGroups
{
    /// <summary>Whether all scenes of a group were seen.</summary>
    bool IsAvailableStoryReplayGroupId(string replayGroupId);

    /// <summary>The id of the next group, seen or not; empty behind the last one.</summary>
    string GetNextStoryReplayGroup(string currentReplayGroupId);

    string[] GetReplayStoryIds(string replayGroupId);

    void SplitReplayStoryGroupId(string replayGroupId, out string initial, out int chapterNum, out int groupNum);

    Task ReplayStoryGroup(string replayGroupId);
}
