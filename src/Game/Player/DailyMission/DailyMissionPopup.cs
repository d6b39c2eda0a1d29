/*
 * Fills a popup with a row for each mission that has a definition, the reward for finishing them
 * all, and a countdown to midnight. The presenter reads missions and definitions from two services
 * and pushes them into the window, which draws them and raises events. A tap goes from a row or
 * the window to the presenter, on to the mission service, and comes back as a redraw once the
 * claim has succeeded. Rows hold the service's own mission objects, so a claim marked there shows
 * up on the next refresh. The window's Update notices the end of the day and has the presenter
 * close it.
 */
using Solvira.Core.DailyMission;
using Solvira.Core.DailyMission.Data;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Effects;
using Solvira.UI.Widgets;

namespace Solvira.Home.Windows;

public sealed record DailyMissionPopupArgs : IWindowArgs<DailyMissionPopupPresenter>;

/// <summary>Shows the missions of the day and hands over their rewards, until the day ends.</summary>
public sealed class DailyMissionPopupPresenter : WindowPresenter<DailyMissionPopupWindow, WindowModel, DailyMissionPopupArgs>
{
    /// <summary>
    /// Seconds a claimed row stays where it is, so that the player sees its new state before it
    /// moves to the end of the list.
    /// </summary>
    private const float MoveDelay = 2.5f;

    private static IDailyMissionService Missions => DiContainer.Get<IDailyMissionService>()!;

    private static IDailyMissionConfigService Configs => DiContainer.Get<IDailyMissionConfigService>()!;

    /// <summary>
    /// The rows must exist before they are sorted, and the handlers are attached last, when the
    /// window has its contents. Without a loaded day the list stays empty.
    /// </summary>
    protected override void OnInitialize(DailyMissionPopupArgs args)
    {
        foreach (DailyMissionItemData mission in Missions.DailyMissionData?.GetAllMissions() ?? [])
        {
            // A mission without a definition has no title, goal or reward to show, so it gets no
            // row.
            if (Configs.GetConfigData(mission) is { } config)
                View.AddMissionItem(mission, config, row => Claim(row).Forget());
        }

        View.SortSiblingAllMissionItems();
        View.SetReward(Configs.CompleteReward);
        ShowCompletion();
        View.OnDateEnd += EndDay;
        View.OnCompleteRewardClaimButtonTap += () => ClaimCompletion().Forget();
        ShowBackground().Forget();
    }

    /// <summary>
    /// Runs on its own while the rest of the window is already shown. The window may have closed by
    /// the time the picture arrives, hence the check after the wait.
    /// </summary>
    private async Task ShowBackground()
    {
        Sprite? background = await Missions.GetDailyCompleteRewardBackgroundImage();
        if (IsValid)
            View.SetRewardBackground(background);
    }

    /// <summary>
    /// Progress here counts claimed missions, not finished ones: with seven missions, five finished
    /// and three of them claimed, it shows 3 / 7. Called again after each successful claim, as the
    /// last single claim is what opens the reward for all.
    /// </summary>
    private void ShowCompletion()
    {
        List<DailyMissionItemData> missions = Missions.DailyMissionData?.GetAllMissions() ?? [];
        View.SetDailyMissionCompleteProgress(missions.Count(static mission => mission.IsRewardClaimed), missions.Count);
        View.SetClaim(Missions.CanClaimCompleteReward(), Missions.DailyMissionData is { IsRewardClaimed: true });
    }

    /// <summary>
    /// The service reports through the callback whether the claim went through, and by then it has
    /// marked the mission that this row shares. A failed claim leaves the row as it was, so it can
    /// be tapped again.
    /// </summary>
    private async Task Claim(DailyMissionPopupMissionItem row)
    {
        bool isClaimed = false;
        await Missions.ClaimMissionReward(row.MissionData, success => isClaimed = success);
        if (!isClaimed || !IsValid)
            return;
        // The effect starts before the refresh, because the refresh hides the claim button from
        // which the reward flies.
        ShowRewardEffects(row.MissionConfigData.RewardData, row.RewardIconImageRect);
        row.Refresh();
        ShowCompletion();
        await Wait.Seconds(MoveDelay);
        // The window may have been closed during the delay, and the row with it.
        if (row.IsAlive)
            row.Node.MoveToFront();
    }

    /// <summary>
    /// Same course as for a single mission, but no row moves; only the button and its label change.
    /// </summary>
    private async Task ClaimCompletion()
    {
        bool isClaimed = false;
        await Missions.ClaimCompleteRewards(success => isClaimed = success);
        if (!isClaimed || !IsValid)
            return;
        ShowCompletion();
        ShowRewardEffects(Configs.CompleteReward, View.GetRewardIconRect());
    }

    private static void ShowRewardEffects(DailyMissionRewardData reward, Node start)
    {
        // A reward that consists of experience alone has no item, and nothing flies for it.
        if (reward.RewardItemConfig is { } item)
            DiContainer.Get<IEffectsFactory>()!.CreateEffect<RewardEffect>(
                start, new RewardEffectParameters { RewardType = item.RewardType, Amount = item.Amount, Element = item.ElementConfig }, null);
    }

    /// <summary>Tomorrow has missions of its own.</summary>
    private void EndDay()
    {
        WindowSystem.CloseWindow(this);
        MessageBus.Fire(new CloseWindowMessage { Presenter = this });
    }
}

/// <summary>The day's picture with the reward for everything, and below it what is to be done.</summary>
public sealed class DailyMissionPopupWindow : WindowBase, ITemplate
{
    private readonly Picture _rewardBackgroundImage = new() { Fit = PictureFit.Cover, TakesTouches = false };
    private readonly Label _missionTimerText = new();
    private readonly Gauge _completeProgressSlider = new();
    private readonly Label _completeProgressText = new();
    private readonly Button _rewardClaimButton = new();
    private readonly Label _rewardClaimButtonText = new();
    /// <summary>
    /// Left out of the layout, so that switching the ring on and off doesn't shift the nodes beside
    /// it.
    /// </summary>
    private readonly Node _rewardClaimGlowEffect = new("Glow") { new LayoutElement { Ignored = true }, Surfaces.Ring(28) };
    private readonly Node _reward = new("Reward") { new VerticalGroup() };
    private readonly Node _missionItems = Kit.Column(Gap.S);
    private readonly List<DailyMissionPopupMissionItem> _rows = [];
    /// <summary>
    /// Made in Build, before Completion places it in its row.
    /// </summary>
    private Node _claim = null!;
    /// <summary>
    /// The whole seconds last written to the timer; -1 until the first Update, which therefore
    /// can't be taken for the end of a day.
    /// </summary>
    private long _shownSeconds = -1;

    public event Action? OnDateEnd;

    public event Action? OnCompleteRewardClaimButtonTap;

    public static Node Build()
    {
        var window = new DailyMissionPopupWindow { CloseButton = new Button() };
        // The event is looked up at the moment of the tap, so handlers attached after Build are
        // reached too.
        window._rewardClaimButton.Clicked = () =>
        {
            AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
            window.OnCompleteRewardClaimButtonTap?.Invoke();
        };
        // Has to come before the call to Completion below, which puts this node into the tree.
        window._claim = Kit.Button("CompleteButton", window._rewardClaimButton, window._rewardClaimButtonText, Look.Main, 104);
        return Kit.Popup(window, Kit.Sheet(
            (LOCALIZATION_DATA_TABLE.DailyMission, DailyMissionKeys.Title),
            window.CloseButton,
            Kit.Timer(window._missionTimerText),
            window.Completion(),
            Kit.List(new ScrollView(), Gap.S, window._missionItems)));
    }

    public void SetDailyMissionCompleteProgress(int current, int target) =>
        MissionProgress.Show(_completeProgressSlider, _completeProgressText, current, target);

    /// <summary>
    /// Claimable and claimed are separate: a day with open missions is neither, and shows the claim
    /// label on a disabled button.
    /// </summary>
    public void SetClaim(bool isClaimable, bool isClaimed)
    {
        _rewardClaimButtonText.Text = LanguageSettingHelper.GetLocalizedString(
            LOCALIZATION_DATA_TABLE.DailyMission, isClaimed ? DailyMissionKeys.RewardClaimed : DailyMissionKeys.ClaimReward);
        // One value drives the button, the glow and the bounce, so they can't disagree.
        _rewardClaimButton.Interactable = _rewardClaimGlowEffect.Active = isClaimable;
        MissionProgress.Bounce(_claim, isClaimable);
    }

    public void SetReward(DailyMissionRewardData reward)
    {
        // Adds to what is there, so it is meant to be called once per window; a second call would
        // show a second slot.
        if (reward.RewardItemConfig is { } item)
            _reward.Add(RewardSlot.Build(item));
    }

    public Node GetRewardIconRect() => _reward;

    /// <summary>
    /// Without a new picture the present one stays.
    /// </summary>
    public void SetRewardBackground(Sprite? image) => _rewardBackgroundImage.Sprite = image ?? _rewardBackgroundImage.Sprite;

    public void AddMissionItem(DailyMissionItemData mission, DailyMissionConfigData config, Action<DailyMissionPopupMissionItem> claim)
    {
        var row = new DailyMissionPopupMissionItem(mission, config, claim);
        _rows.Add(row);
        _missionItems.Add(row.Build());
    }

    /// <summary>What can be claimed comes first, and what is claimed last.</summary>
    public void SortSiblingAllMissionItems()
    {
        // No row is in both groups, since a claimed mission isn't claimable. Rows that are merely
        // unfinished aren't touched and end up in between.
        foreach (DailyMissionPopupMissionItem row in _rows.Where(static row => row.IsClaimable))
            row.Node.MoveToBack();
        foreach (DailyMissionPopupMissionItem row in _rows.Where(static row => row.MissionData.IsRewardClaimed))
            row.Node.MoveToFront();
    }

    /// <summary>
    /// Runs often but does its work only when the whole second changes, which spares the label
    /// needless new texts.
    /// </summary>
    protected override void Update()
    {
        base.Update();
        // Fractions are cut off, so 59.9 seconds left shows as 59. Without a loaded day the
        // remaining time is zero.
        long seconds = (long)DiContainer.Get<IDailyMissionService>()!.GetRemainingTime().TotalSeconds;
        if (seconds == _shownSeconds)
            return;
        // The clock starts anew at midnight.
        if (_shownSeconds >= 0 && (seconds == 0 || seconds > _shownSeconds))
        {
            // Reached when the countdown hits 0 or jumps up, say from 1 to 86,399 because no
            // update fell on the 0. The handlers are then dropped, or the jump that follows a 0
            // would end the day a second time.
            OnDateEnd?.Invoke();
            OnDateEnd = null;
        }

        _shownSeconds = seconds;
        _missionTimerText.Text = TimeExtensions.FormatTime(seconds);
    }

    /// <summary>
    /// Places nodes that are still empty; SetReward, SetClaim and the progress call fill them later
    /// through the fields.
    /// </summary>
    private Node Completion()
    {
        Node progress = Kit.Column(
            Gap.S,
            Kit.Text((LOCALIZATION_DATA_TABLE.DailyMission, DailyMissionKeys.CompleteTitle), Theme.Name),
            Kit.Progress(_completeProgressSlider),
            Kit.Text(_completeProgressText, Theme.Label, Theme.Quiet));
        Node row = Kit.Row(Gap.M, _reward, progress.Wide(), Kit.Column(0, _claim));
        row.Get<HorizontalGroup>()!.Align = Align.Middle;
        return new("Completion")
        {
            Surfaces.Card(),
            new VerticalGroup { Padding = Gap.S, Spacing = Gap.S },
            new Node("Day") { new Panel { Color = Theme.Well, Radius = 18 }, new Mask { Radius = 18 }, new Node("Picture", Place.Middle(1200, 400)) { _rewardBackgroundImage } }.High(240),
            row,
            _rewardClaimGlowEffect,
        };
    }
}
