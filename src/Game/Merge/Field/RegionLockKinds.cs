/*
 * Gives each kind of closed region its own condition, picture and message on top of
 * RegionLockBase. FieldPresenter builds a lock and calls Initialize, which stores the requirement
 * and dresses the view. A tap on a level or chapter lock runs the base's handler, which asks
 * CanUnlockRegion and then either opens the region or shows the requirement. The paid lock
 * replaces that handler and leads to the store instead.
 */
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
        view.Show($"Field/regionLock_lv{_requiredLevel}", MergeText.Of(MergeGameUIKeys.LevelNumber, _requiredLevel));
        // The required level is stored before subscribing, because OnLevelChanged compares against
        // it.
        _userResourceModel.Level.Subscribe(OnLevelChanged, true);
    }

    public override bool CanUnlockRegion() => _userResourceModel.Level.Value >= _requiredLevel;

    public override string GetUnlockRequirementMessage() => MergeText.Of(MergeGameUIKeys.LevelMeetMessage, _requiredLevel);

    /// <summary>
    /// The level belongs to the shared user model, which would otherwise go on calling a lock whose
    /// node was destroyed on opening.
    /// </summary>
    protected override void Destroyed() => _userResourceModel.Level.Unsubscribe(OnLevelChanged);

    private void OnLevelChanged(int level)
    {
        // With a required level of 5, reaching 4 does nothing, while 5 and each later change
        // invite the player. The region itself stays closed until the tap.
        if (CanUnlockRegion())
            view.Invite();
    }
}

/// <summary>Opens when a scene of the main story was played, or is the next one.</summary>
public sealed class ChapterRegionLock(RegionLockView view) : RegionLockBase
{
    private readonly IStoryManager _storyManager = DiContainer.Get<IStoryManager>()!;
    private string _requiredChapterId = "";

    /// <summary>How players know the scene: as the list of replays counts.</summary>
    private (int Chapter, int Number) Scene { get; set; }

    public static Node Build() => RegionLockView.Build(static view => new ChapterRegionLock(view));

    public override void Initialize(RegionData data)
    {
        base.Initialize(data);
        _requiredChapterId = data.RequiredChapterId;
        Scene = FindScene(_requiredChapterId);
        // The first scene of a chapter goes by the chapter alone: chapter 3 gives "3" for scene 1
        // and "3-2" for scene 2. Picture key and label both use this.
        string number = Scene.Number == 1 ? $"{Scene.Chapter}" : $"{Scene.Chapter}-{Scene.Number}";
        view.Show($"Field/Ch{number}", string.Format(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ChapterNumber), number));
        // Checked once, when the lock is built; a tap checks the condition afresh.
        if (CanUnlockRegion())
            view.Invite();
    }

    public override bool CanUnlockRegion() =>
        _storyManager.IsStoryCompleted(_requiredChapterId) || _storyManager.GetAvailableStory()?.StoryId == _requiredChapterId;

    public override string GetUnlockRequirementMessage()
    {
        // An id with fewer than three parts between underscores gets the general quest message,
        // without scene numbers.
        if (_requiredChapterId.Split('_').Length < 3)
            return MergeText.Of(MergeGameUIKeys.QuestCompletionMessage);
        string text = MergeText.Of(MergeGameUIKeys.StoryCompletionMessage, Scene.Chapter, Scene.Number);
        // Turns "3-1" into "3", as on the label. The check on Number matters: the same replacement
        // would make "30" out of "3-10".
        return Scene.Number == 1 ? text.Replace("-1", "") : text;
    }

    private static (int Chapter, int Number) FindScene(string storyId)
    {
        // The list is split first so that whole ids are compared; a plain text search would also
        // find an id inside a longer one. Ids in no replay group fall back on the numbers in the
        // id itself.
        if (StoryReplayGroupStruct.Map.Values.FirstOrDefault(group => group.StoryIds.Split(", ").Contains(storyId)) is { } group)
            return (group.ChapterNum, group.GroupNum);
        StoryIdentifier.SplitStoryId(storyId, out _, out int chapter, out int scene, out _);
        return (chapter, scene);
    }
}

/// <summary>Opens through the store.</summary>
public sealed class PaidRegionLock(RegionLockView view) : RegionLockBase
{
    public static Node Build() => RegionLockView.Build(static view => new PaidRegionLock(view));

    public override void Initialize(RegionData data)
    {
        base.Initialize(data);
        view.Invite();
    }

    /// <summary>
    /// The base handler must not run here: CanUnlockRegion is not overridden and returns true, so a
    /// tap would open the region without a purchase.
    /// </summary>
    public override void OnRegionLockClicked() => PurchaseToUnlock();

    public void PurchaseToUnlock()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        // Confirming only loads the store scene; nothing is unlocked here.
        WindowSystem.Open(new ConfirmPopupArgs
        {
            DataTable = LOCALIZATION_DATA_TABLE.MergeGameUI,
            StringKey = MergeGameUIKeys.ConfirmToPurchaseBoardExpandion,
            OnConfirm = static () => SceneLoader.LoadScene(SceneType.Store),
        }).Forget();
    }
}
