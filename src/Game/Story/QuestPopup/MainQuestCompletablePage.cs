/*
 * Presents a finished group of quests with its completion text, its rewards and a button to claim
 * them. SetPage in the base class stores the group and then has SetPageContents fill the texts and
 * _rewards, from which the two reward getters read. A click only passes the stored group to
 * OnClickMainQuestComplete; claiming is left to the subscribers.
 */
using Solvira.Core.Rewards.Common;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.UI;
using Solvira.UI.Effects;

namespace Solvira.Home.Windows.StoryQuestPopup;

/// <summary>All quests of a group are done; what they bring waits to be taken.</summary>
public sealed class MainQuestCompletablePage(Label title) : MainQuestPage(title)
{
    private const float EffectTime = .5f;

    private readonly QuestRewards _rewards = new();
    private readonly Node _completeEffects = new("Effects", Place.Middle(600, 200)) { ParticleEffects.MergePop(), new LayoutElement { Ignored = true } };

    public event Action<StoryQuestMainGroupStruct.ItemStruct>? OnClickMainQuestComplete;

    public List<RewardItemConfig> GetRewardConfigs() => _rewards.Configs;

    public int GetRewardExp() => _rewards.Experience;

    public void OnClickMainQuestCompleteButton()
    {
        if (MainGroup != null)
            OnClickMainQuestComplete?.Invoke(MainGroup);
    }

    public async Task ActivateCompleteEffects()
    {
        // Whoever awaits this goes on only after the wait is over and the effects are hidden
        // again.
        _completeEffects.Active = true;
        await LoadingManager.FakeSubLoading(EffectTime);
        _completeEffects.Active = false;
    }

    internal override Node Build()
    {
        _completeEffects.Active = false;
        return Page(
            _rewards.Build(),
            Kit.Button("CompleteButton", new Button(OnClickMainQuestCompleteButton), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.QuestClaim)),
            _completeEffects);
    }

    protected override StoryQuestMainGroupStruct.ItemKey TaughtWith => StoryQuestMainGroupStruct.ItemKey.Tutorial01;

    protected override void SetPageContents(StoryQuestMainGroupStruct.ItemStruct? mainGroup)
    {
        // The id is the stem of both text keys, so it must match the localization table. A null
        // group throws here.
        string id = mainGroup!.QuestMainGroupId;
        SetTexts(Text(id + "_title"), Text(id + "_complete_description"));
        _rewards.Fill(mainGroup);
    }
}
