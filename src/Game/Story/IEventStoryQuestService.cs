namespace Solvira.Core.Story;

/// <summary>Counts what the player does for the quests of dated events.</summary>
public interface IEventStoryQuestService
{
    Task LoadQuestDatas();

    Task SaveAllQuestDatas();
}
