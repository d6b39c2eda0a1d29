using Solvira.Core.Rewards.Common;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Story.Tables;
using Solvira.UI;

namespace Solvira.Home.Windows.StoryQuestPopup;

/// <summary>The quests of the story: what is still to be done, or what it brings now that all of it is.</summary>
public sealed class StoryQuestPopupWindow : WindowBase, ITemplate
{
    private readonly MainQuestPageGroup _mainQuestPageGroup = new();

    public event Action<StoryQuestMainGroupStruct.ItemStruct>? OnClickMainQuestShortcut;

    public event Action<StoryQuestMainGroupStruct.ItemStruct>? OnClickMainQuestComplete;

    public static Node Build()
    {
        var window = new StoryQuestPopupWindow { CloseButton = new Button() };
        MainQuestPageGroup group = window._mainQuestPageGroup;
        group.OnClickShortcut += mainGroup => window.OnClickMainQuestShortcut?.Invoke(mainGroup);
        group.OnClickMainQuestComplete += mainGroup => window.OnClickMainQuestComplete?.Invoke(mainGroup);
        Node sheet = Kit.Sheet(group.Title, window.CloseButton, group.Build());
        sheet.Add(group);
        return Kit.Popup(window, sheet);
    }

    public void SetPageToMainQuest() => _mainQuestPageGroup.SetPage(DiContainer.Get<IStoryQuestManager>()!.GetAvailableQuestMainGroup());

    public List<RewardItemConfig> GetMainQuestRewardConfigs() => _mainQuestPageGroup.GetRewardConfigs();

    public int GetMainQuestRewardExp() => _mainQuestPageGroup.GetRewardExp();

    public Task ActivateMainQuestCompleteEffects() => _mainQuestPageGroup.ActivateCompleteEffects();
}
