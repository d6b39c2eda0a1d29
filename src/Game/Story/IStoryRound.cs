namespace Solvira.Core.Story;

/// <summary>Which time the player goes through the story; 0 is the first.</summary>
public interface IStoryRound
{
    int Round { get; }
}
