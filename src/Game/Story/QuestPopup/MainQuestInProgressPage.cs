/*
 * Lists a group's sub groups, the characters still to be written to and the rewards, with a button
 * that leads to the next quest. SetPageContents first fills all this from what is known locally,
 * then starts CheckServerProgress once in the page's life. That check asks the server for chat
 * counts, completes the quests that have reached their amount, fills the rows again and finally
 * does the same for gifts. Clicks on the button are passed on with the stored group through
 * OnClickShortcut.
 */
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.UI;

namespace Solvira.Home.Windows.StoryQuestPopup;

/// <summary>What is still to be done, what it will bring, and the way to the next of it.</summary>
public sealed class MainQuestInProgressPage(Label title) : MainQuestPage(title)
{
    private readonly QuestRewards _rewards = new();
    private readonly Node _subGroups = Kit.Column(Gap.S);
    private readonly Node _characters = Kit.Row(Gap.S);
    private readonly Label _shortcut = new();
    private Node _characterSection = null!;
    private Node _shortcutButton = null!;
    /// <summary>
    /// Never reset, so showing another group on the same page refills its rows without a new check.
    /// </summary>
    private bool _isCheckedServerProgressQuest;

    public event Action<StoryQuestMainGroupStruct.ItemStruct>? OnClickShortcut;

    private static IStoryQuestManager StoryQuestManager => DiContainer.Get<IStoryQuestManager>()!;

    private static ICharacterChatCountService ChatCounts => DiContainer.Get<ICharacterChatCountService>()!;

    public void OnClickShortcutButton()
    {
        if (MainGroup != null)
            OnClickShortcut?.Invoke(MainGroup);
    }

    internal override Node Build()
    {
        _shortcutButton = Kit.Button("ShortcutButton", new Button(OnClickShortcutButton), _shortcut);
        _characterSection = Kit.Section((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.QuestMessages), _characters);
        return Page(_subGroups, _characterSection, _rewards.Build(), _shortcutButton);
    }

    /// <summary>The first quests that are done away from the board.</summary>
    protected override StoryQuestMainGroupStruct.ItemKey TaughtWith => StoryQuestMainGroupStruct.ItemKey.Main0109;

    protected override void SetPageContents(StoryQuestMainGroupStruct.ItemStruct? mainGroup)
    {
        string id = mainGroup!.QuestMainGroupId;
        SetTexts(Text(id + "_title"), Text(id + "_description"));
        // The label follows the type of the quest that is available now, not the group as a whole.
        // A type without a case gives an empty key, which hides the button.
        string shortcut = StoryQuestManager.GetQuestType(StoryQuestManager.GetAvailableQuest(StoryQuestTypeStruct.ItemKey.None)) switch
        {
            StoryQuestTypeStruct.ItemKey.TutorialGameMerge or StoryQuestTypeStruct.ItemKey.GameMerge => HomeUIKeys.QuestMergeGame,
            StoryQuestTypeStruct.ItemKey.CharacterChat => HomeUIKeys.QuestStartDialogue,
            StoryQuestTypeStruct.ItemKey.SendGift => HomeUIKeys.QuestGift,
            _ => "",
        };
        _shortcutButton.Active = shortcut != "";
        _shortcut.Text = shortcut == "" ? "" : LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, shortcut);
        AddSubGroupItems(mainGroup);
        AddCharacterItems(mainGroup);
        _rewards.Fill(mainGroup);
        if (_isCheckedServerProgressQuest)
            return;
        // Set before the check starts, because SetPage may be called again while the check still
        // waits for the server.
        _isCheckedServerProgressQuest = true;
        CheckServerProgress(mainGroup).Forget();
    }

    private void AddSubGroupItems(StoryQuestMainGroupStruct.ItemStruct mainGroup)
    {
        // This runs again after the server check, so the old rows have to go or each sub group
        // would appear twice.
        _subGroups.DestroyChildren();
        foreach (StoryQuestSubGroupStruct.ItemStruct subGroup in StoryQuestManager.GetQuestSubGroups(mainGroup) ?? [])
        {
            var item = new MainQuestPageSubGroupItem();
            _subGroups.Add(item.Build());
            item.Init(mainGroup, subGroup);
            item.OnClickSkip += skipped => DiContainer.Get<IStoryQuestService>()!.RequestSkipSubGroup(skipped.SubGroup, null).Forget();
        }
    }

    /// <summary>Whom open quests ask to write to, unless the player has done so.</summary>
    private void AddCharacterItems(StoryQuestMainGroupStruct.ItemStruct mainGroup)
    {
        _characters.DestroyChildren();
        // Narrows the group down to the items of chat quests in sub groups that are still open in
        // this round. Each item names a character and the amount of messages wanted.
        foreach (StoryQuestItemSet.StoryQuestItem item in (StoryQuestManager.GetQuestSubGroups(mainGroup) ?? [])
            .Where(subGroup => !StoryQuestManager.IsQuestSubGroupCompletedInRun(subGroup))
            .SelectMany(subGroup => StoryQuestManager.GetQuests(subGroup) ?? [])
            .Where(quest => StoryQuestManager.GetQuestType(quest) == StoryQuestTypeStruct.ItemKey.CharacterChat)
            .SelectMany(quest => StoryQuestManager.GetQuestItemSet(quest).QuestItems))
        {
            // Counts start from the group required before this one. Only the cached number is read
            // here, which keeps the method synchronous; CheckServerProgress calls it again once
            // the counts were requested.
            int count = ChatCounts.GetCachedCharacterChatCount(item.ItemId, mainGroup.RequiredQuestMainGroupId);
            // "none" and "anyone" stand for no particular character, so there is no face to show.
            // With an amount of 3, a count of 2 gets a row and a count of 3 doesn't.
            if (item.ItemId is "none" or "anyone" || count >= item.Amount)
                continue;
            var character = new MainQuestPageCharacterItem();
            _characters.Add(character.Build());
            character.Init(item.ItemId);
            character.SetCount(count, item.Amount);
        }

        _characterSection.Active = _characters.Children.Count > 0;
    }

    /// <summary>Completes what the server has counted since the last group: lines that were written, gifts that were made.</summary>
    private async Task CheckServerProgress(StoryQuestMainGroupStruct.ItemStruct mainGroup)
    {
        // Collected into an array before the first await, so that completing quests can't change
        // the sequence while it is being walked. The gifts below are picked from the same array.
        StoryQuestStruct.ItemStruct[] open =
        [
            .. (StoryQuestManager.GetQuestSubGroups(mainGroup) ?? [])
                .SelectMany(subGroup => StoryQuestManager.GetQuests(subGroup) ?? [])
                .Where(quest => !StoryQuestManager.IsQuestCompletedInRun(quest)),
        ];
        string checkPoint = mainGroup.RequiredQuestMainGroupId;
        foreach (StoryQuestStruct.ItemStruct quest in open.Where(quest => StoryQuestManager.GetQuestType(quest) == StoryQuestTypeStruct.ItemKey.CharacterChat))
        {
            foreach (StoryQuestItemSet.StoryQuestItem item in StoryQuestManager.GetQuestItemSet(quest).QuestItems)
            {
                // One item that reaches its amount is enough. With amounts 5 and 3 and counts 2
                // and 3, the first item is passed over and the second completes the quest; the
                // break then keeps it from being requested twice.
                if (await ChatCounts.GetCharacterChatCount(item.ItemId, checkPoint) < item.Amount)
                    continue;
                await Complete(quest);
                break;
            }
        }

        // The rows were filled before anybody had counted.
        if (!IsAlive)
            return;
        AddSubGroupItems(mainGroup);
        AddCharacterItems(mainGroup);

        StoryQuestStruct.ItemStruct[] gifts = [.. open.Where(quest => StoryQuestManager.GetQuestType(quest) == StoryQuestTypeStruct.ItemKey.SendGift && quest.Item01Id == "any")];
        // The gift count needs an earlier group to start from, so without one, or without a
        // fitting quest, the server isn't asked.
        if (gifts.Length == 0 || checkPoint is "" or "none")
            return;
        int given = await CountGifts(checkPoint);
        // One total is held against every quest: with 4 gifts, quests for 2 and for 4 are
        // completed, while one for 5 stays open.
        foreach (StoryQuestStruct.ItemStruct quest in gifts.Where(quest => quest.Amount01 <= given))
            await Complete(quest);
    }

    private static Task Complete(StoryQuestStruct.ItemStruct quest) => DiContainer.Get<IStoryQuestService>()!.RequestCompleteQuest(quest, null, null);

    private static async Task<int> CountGifts(string checkPoint)
    {
        // Stays 0 when the request fails or brings no answer, so a quest that wants at least one
        // gift remains open.
        int count = 0;
        await LoadingManager.ShowSubLoading(async () =>
        {
            try
            {
                count = (await DiContainer.Get<IApiRepository>()!.GetGiftCount(checkPoint, DiContainer.Get<UserStoryModel>()!.Round))?.count ?? 0;
            }
            catch (HttpRequestException error)
            {
                Log.Error("[ Main Quest ] Failed to fetch gift count. " + error.Message);
            }
        });
        return count;
    }
}
