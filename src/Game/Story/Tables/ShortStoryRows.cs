namespace Solvira.Story.Tables;

// The rows of stories beside the main one. Lists are joined by ", "; "none" means that nothing is required or there.

/// <summary>A scene. It waits for the scene before it and for the quests that stand between the two.</summary>
public abstract class SceneRow
{
    public string StoryId = "";
    public int ChapterNum;
    public int SceneNum;
    public string RequiredStoryId = "";
    public string RequiredQuestMainGroupId = "";
}

/// <summary>Scenes that are replayed together.</summary>
public abstract class ReplayGroupRow
{
    public string StoryReplayGroupId = "";
    public int ChapterNum;
    public int GroupNum;
    public string StoryIds = "";
}

/// <summary>The quests between two scenes.</summary>
public abstract class MainGroupRow
{
    public string QuestMainGroupId = "";
    public string RequiredStoryId = "";
    public string RequiredQuestMainGroupId = "";
    public string QuestSubGroupIds = "";
}

/// <summary>Some quests of a group that are done together.</summary>
public abstract class SubGroupRow
{
    public string QuestSubGroupId = "";
    public string QuestMainGroupId = "";
    public string QuestIds = "";
}

/// <summary>A quest, as far as all stories have it in common.</summary>
public abstract class QuestRow
{
    public string QuestId = "";
    public string QuestMainGroupId = "";
    public string QuestSubGroupId = "";
    public string QuestTypeId = "";
}

/// <summary>What a group of quests pays. These stories pay with their next scene, so all of it stays empty.</summary>
public abstract class RewardRow
{
    public string QuestMainGroupId = "";
    public int Exp;
    public string Item01TypeId = "";
    public string Item01Id = "";
    public int Amount01;
    public string Item02TypeId = "";
    public string Item02Id = "";
    public int Amount02;
    public string Item03TypeId = "";
    public string Item03Id = "";
    public int Amount03;
    public string Item04TypeId = "";
    public string Item04Id = "";
    public int Amount04;
}
