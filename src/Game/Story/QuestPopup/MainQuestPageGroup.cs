/*
 * Swaps three pages that stand in one column, so that the player sees the one that fits the given
 * group. SetPage picks the page, fills it and then hides the other two; clicks on the pages come
 * out again through the events here. The pages share the Title label, which the window puts at the
 * head of its sheet. Between Created and Destroyed a finished quest runs SetPage again, so the
 * in-progress page can give way to the completable one while the window is open.
 */
using Solvira.Core.Rewards.Common;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.UI;

namespace Solvira.Home.Windows.StoryQuestPopup;

/// <summary>Shows the page that fits a group of quests: still open, ready to be claimed, or none at all.</summary>
public sealed class MainQuestPageGroup : Component
{
    private readonly MainQuestInProgressPage _progressPage;
    private readonly MainQuestCompletablePage _complatablePage;
    private readonly MainQuestEmptyPage _emptyPage;

    public MainQuestPageGroup()
    {
        _progressPage = new(Title);
        _complatablePage = new(Title);
        _emptyPage = new(Title);
        _progressPage.OnClickShortcut += group => OnClickShortcut?.Invoke(group);
        _complatablePage.OnClickMainQuestComplete += group => OnClickMainQuestComplete?.Invoke(group);
    }

    public event Action<StoryQuestMainGroupStruct.ItemStruct>? OnClickShortcut;

    public event Action<StoryQuestMainGroupStruct.ItemStruct>? OnClickMainQuestComplete;

    internal Label Title { get; } = new();

    private static IStoryQuestManager StoryQuestManager => DiContainer.Get<IStoryQuestManager>()!;

    public void SetPage(StoryQuestMainGroupStruct.ItemStruct? mainGroup)
    {
        // The null test comes first because the manager is asked about a group that exists. With
        // two of three subgroups done the progress page is chosen, with all three the completable
        // one.
        MainQuestPage page = mainGroup == null ? _emptyPage
            : StoryQuestManager.IsQuestMainGroupCompletedAllSubGroupQuestsInRun(mainGroup) ? _complatablePage
            : _progressPage;
        page.SetPage(mainGroup);
        foreach (MainQuestPage other in (MainQuestPage[])[_progressPage, _complatablePage, _emptyPage])
            other.Node.Active = other == page;
    }

    /// <summary>
    /// This and the next two members ask the completable page whichever page is showing, so call
    /// them once SetPage has chosen that page.
    /// </summary>
    public List<RewardItemConfig> GetRewardConfigs() => _complatablePage.GetRewardConfigs();

    public int GetRewardExp() => _complatablePage.GetRewardExp();

    public Task ActivateCompleteEffects() => _complatablePage.ActivateCompleteEffects();

    internal Node Build() => Kit.Column(0, _progressPage.Build(), _complatablePage.Build(), _emptyPage.Build());

    protected override void Created() => DiContainer.Get<IMessageBus>()!.AddListener<StoryQuestCompleteMessage>(OnStoryQuestComplete);

    protected override void Destroyed() => DiContainer.Get<IMessageBus>()!.RemoveListener<StoryQuestCompleteMessage>(OnStoryQuestComplete);

    private void OnStoryQuestComplete(StoryQuestCompleteMessage message)
    {
        // A message without a quest or a group id falls back to an id that is not null, since a
        // null key would throw in the lookup. When no group is found, the present page stays.
        if (StoryQuestMainGroupStruct.Map.GetValueOrDefault(message.Quest?.QuestMainGroupId ?? "") is { } mainGroup)
            SetPage(mainGroup);
    }
}
