using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;

namespace Solvira.Home.Dialogue;

/// <summary>The open quest that asks the player to talk, and how many lines to whom it still wants.</summary>
internal sealed class ChatQuest(StoryQuestStruct.ItemStruct quest)
{
    private const string Anyone = "anyone";

    private readonly Dictionary<string, int> _left = [];

    public StoryQuestStruct.ItemStruct Quest => quest;

    /// <summary>Whether it teaches how to talk.</summary>
    public bool IsGuided => quest.QuestMainGroupId == "main_01_09";

    public bool IsMet => _left.Count == 0;

    /// <summary>The quest with what was said for it so far, or null when none is open.</summary>
    public static async Task<ChatQuest?> Find()
    {
        IStoryQuestManager quests = DiContainer.Get<IStoryQuestManager>()!;
        if (quests.GetAvailableQuest(StoryQuestTypeStruct.ItemKey.CharacterChat) is not { } open)
            return null;
        var quest = new ChatQuest(open);
        string since = quests.GetQuestMainGroup(open)?.RequiredQuestMainGroupId ?? "";
        foreach ((string who, int amount) in new StoryQuestItemSet(open).QuestItems)
        {
            int said = await DiContainer.Get<ICharacterChatCountService>()!.GetCharacterChatCount(who, since);
            if (said < amount)
                quest._left[who] = amount - said;
        }

        return quest;
    }

    /// <summary>Counts a line.</summary>
    public void Count(string characterId)
    {
        foreach (string who in (ReadOnlySpan<string>)[Anyone, characterId])
        {
            if (_left.TryGetValue(who, out int left) && left <= 1)
                _left.Remove(who);
            else if (left > 1)
                _left[who] = left - 1;
        }
    }
}
