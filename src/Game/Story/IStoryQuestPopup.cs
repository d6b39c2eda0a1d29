namespace Solvira.Core.Story;

/// <summary>Opens the list of the main story's quests.</summary>
public interface IStoryQuestPopup
{
    void Open();
}
