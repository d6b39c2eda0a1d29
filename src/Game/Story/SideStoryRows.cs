namespace Solvira.SideStoryStructs;

/// <summary>Some quests of a side story that are done together.</summary>
public sealed class StoryQuestSubGroupItemStruct
{
    public string QuestSubGroupId = "";
    public string QuestMainGroupId = "";
    public string QuestIds = "";
}

/// <summary>A quest of a side story: up to four things, each as often as its amount says. Empty slots hold "none".</summary>
public sealed class StoryQuestItemStruct
{
    public string QuestId = "";
    public string QuestMainGroupId = "";
    public string QuestSubGroupId = "";
    public string QuestTypeId = "";
    public string Item01Id = "";
    public int Amount01;
    public string Item02Id = "";
    public int Amount02;
    public string Item03Id = "";
    public int Amount03;
    public string Item04Id = "";
    public int Amount04;
}
