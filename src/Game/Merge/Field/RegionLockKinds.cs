using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.UI.Audio;
using Solvira.UI.Popups;

namespace Tavrel.Game.Field.RegionLocks;

/// <summary>Opens when the player has reached a level.</summary>
public sealed class LevelRegionLock(RegionLockView view) : RegionLockBase
{
    private readonly UserResourceModel _userResourceModel = DiContainer.Get<UserResourceModel>()!;
    private int _requiredLevel;

    public static Node Build() => RegionLockView.Build(static view => new LevelRegionLock(view));

    public override void Initialize(RegionData data)
    {
        base.Initialize(data);
        _requiredLevel = data.RequiredLevel;
        view.Show($"Field/regionLock_lv{_requiredLevel}", CanUnlockRegion());
    }

    public override bool CanUnlockRegion() => _userResourceModel.Level.Value >= _requiredLevel;

    public override string GetUnlockRequirementMessage() => string.Format(MergeText.Of(MergeGameUIKeys.LevelMeetMessage), _requiredLevel);
}

/// <summary>Opens when a scene of the main story was played, or is the next one.</summary>
public sealed class ChapterRegionLock(RegionLockView view) : RegionLockBase
{
    private readonly IStoryManager _storyManager = DiContainer.Get<IStoryManager>()!;
    private string _requiredChapterId = "";

    public static Node Build() => RegionLockView.Build(static view => new ChapterRegionLock(view));

    public override void Initialize(RegionData data)
    {
        base.Initialize(data);
        _requiredChapterId = data.RequiredChapterId;
        string label = LabelOf(_requiredChapterId);
        view.Show("Field/" + label, CanUnlockRegion());
        if (!label.Contains('-'))
            view.Shrink();
    }

    public override bool CanUnlockRegion() =>
        _storyManager.IsStoryCompleted(_requiredChapterId) || _storyManager.GetAvailableStory()?.StoryId == _requiredChapterId;

    public override string GetUnlockRequirementMessage()
    {
        if (!TrySplit(_requiredChapterId, out int chapter, out int scene))
            return "퀘스트를 완료해야 합니다.";
        string text = string.Format(MergeText.Of(MergeGameUIKeys.StoryCompletionMessage), chapter, scene);
        return scene == 1 ? text.Replace("-1", "") : text;
    }

    /// <summary>How players know a scene: by its chapter, and its number as the replays count.</summary>
    internal static string LabelOf(string storyId)
    {
        StoryReplayGroupStruct.ItemStruct? group = StoryReplayGroupStruct.Map.Values.FirstOrDefault(group => group.StoryIds.Split(", ").Contains(storyId));
        (int chapter, int number) = (group?.ChapterNum ?? 0, group?.GroupNum ?? 0);
        if (group == null)
            TrySplit(storyId, out chapter, out number);
        return number == 1 ? $"Ch{chapter}" : $"Ch{chapter}-{number}";
    }

    private static bool TrySplit(string storyId, out int chapter, out int scene)
    {
        string[] parts = storyId.Split('_');
        (chapter, scene) = (0, 0);
        return parts.Length >= 3 && int.TryParse(parts[1], out chapter) && int.TryParse(parts[2], out scene);
    }
}

/// <summary>Opens through the store.</summary>
public sealed class PaidRegionLock(RegionLockView view) : RegionLockBase
{
    public static Node Build() => RegionLockView.Build(static view => new PaidRegionLock(view));

    public override void Initialize(RegionData data)
    {
        base.Initialize(data);
        view.Show(null, true);
    }

    public override void OnRegionLockClicked() => PurchaseToUnlock();

    public void PurchaseToUnlock()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        WindowSystem.OpenWindow<ConfirmPopupPresenter>(false, true, new ConfirmPopupArgs
        {
            DataTable = LOCALIZATION_DATA_TABLE.MergeGameUI,
            StringKey = MergeGameUIKeys.ConfirmToPurchaseBoardExpandion,
            OnConfirm = static () => SceneLoader.LoadScene(SceneType.Store),
        }).Forget();
    }
}
