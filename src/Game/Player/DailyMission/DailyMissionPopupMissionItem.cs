/*
 * Builds and updates one row of the mission list, with helpers for progress bars, rewards and the
 * bounce of claim buttons that the popup uses in part as well. Build makes the nodes once and adds
 * the component to them; Created then calls Refresh, which sets what depends on the mission's
 * state. The row keeps no state of its own about progress: it reads the mission object it was
 * given, so whoever changes that object must call Refresh to make it visible. A tap is passed to
 * the callback from the constructor, with the row itself as argument.
 */
using Solvira.Core.DailyMission;
using Solvira.Core.DailyMission.Data;
using Solvira.UI;
using Solvira.UI.Animation;
using Solvira.UI.Audio;
using Solvira.UI.Widgets;

namespace Solvira.Home.Windows;

/// <summary>A mission in the list: what is to be done, how far it is, and what it pays.</summary>
public sealed class DailyMissionPopupMissionItem(DailyMissionItemData missionData, DailyMissionConfigData missionConfigData, Action<DailyMissionPopupMissionItem> claim) : Component
{
    private readonly Node _thing = new("Thing", Place.Middle(128, 128));
    private readonly Gauge _progressSlider = new();
    private readonly Label _progressText = new();
    private readonly Button _rewardClaimButton = new();
    private readonly Node _rewardGlowEffect = new("Glow") { new LayoutElement { Ignored = true }, Surfaces.Ring(28) };
    private Node _progress = null!;
    private Node _claimed = null!;
    private Node _claim = null!;
    private Node _reward = null!;

    public DailyMissionItemData MissionData => missionData;

    public DailyMissionConfigData MissionConfigData => missionConfigData;

    /// <summary>
    /// Decides between the claim button and the plain reward. Claimed missions drop out first, as
    /// their count still meets the goal.
    /// </summary>
    public bool IsClaimable => !missionData.IsRewardClaimed && missionData.IsCompleted(missionConfigData.MissionCount);

    /// <summary>From where the reward flies.</summary>
    public Node RewardIconImageRect => _claim;

    /// <summary>
    /// To be called once, before Refresh, which uses the nodes made here.
    /// </summary>
    internal Node Build()
    {
        // The level is put in for the title's "level" key, so one text can serve missions for
        // different levels.
        string title = LanguageSettingHelper.SwitchTextKey(
            LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.DailyMission, missionConfigData.MissionTitleKey),
            new Dictionary<string, string> { ["level"] = $"{missionConfigData.CreateItemLevel}" });
        _rewardClaimButton.Clicked = () =>
        {
            AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
            claim(this);
        };
        _progress = Kit.Row(Gap.M, Kit.Progress(_progressSlider).Wide().At(Place.MiddleRow(22)), Number());
        _progress.Get<HorizontalGroup>()!.Align = Align.Middle;
        _claimed = Kit.Row(10, Kit.Symbol(Sign.Check, 38, Theme.Good), Kit.Text((LOCALIZATION_DATA_TABLE.DailyMission, DailyMissionKeys.RewardClaimed), Theme.Label, Theme.Good));
        _claim = Kit.Button($"Claim{missionConfigData.DataType}", _rewardClaimButton, Look.Calm, 104, MissionProgress.Reward(missionConfigData.RewardData));
        // The reward is built a second time, because the button and the plain view each need nodes
        // of their own.
        _reward = Kit.Row(10, MissionProgress.Reward(missionConfigData.RewardData)).High(104);
        (_reward.Get<HorizontalGroup>()!.Align, _reward.Name) = (Align.Middle, "Reward");
        ShowThing();
        Node entry = Kit.Entry(new("Picture") { new LayoutElement { MinWidth = 140, MinHeight = 140 }, _thing }, Kit.Column(Gap.S, Kit.Text(title), _progress, _claimed), new("Action") { new LayoutElement { MinWidth = 232 }, new VerticalGroup { Align = Align.Middle }, _claim, _reward });
        entry.Name = missionData.Id;
        entry.Add(_rewardGlowEffect);
        // Added last: Created leads to Refresh, and that needs all the nodes above.
        entry.Add(this);
        return entry;
    }

    /// <summary>Shows how far the mission is by now.</summary>
    public void Refresh()
    {
        // A row has three states. At 3 of 5 it shows the bar and the plain reward; at 5 of 5 the
        // bar, the claim button and the glow; once claimed, the check mark and the plain reward,
        // faded along with the picture.
        bool isClaimed = missionData.IsRewardClaimed;
        MissionProgress.Show(_progressSlider, _progressText, missionData.CurrentMissionCount, missionConfigData.MissionCount);
        (_progress.Active, _claimed.Active) = (!isClaimed, isClaimed);
        (_claim.Active, _reward.Active) = (IsClaimable, !IsClaimable);
        _rewardGlowEffect.Active = IsClaimable;
        _thing.Alpha = _reward.Alpha = isClaimed ? .4f : 1;
        MissionProgress.Bounce(_claim, IsClaimable);
    }

    protected override void Created() => Refresh();

    /// <summary>All bars of the list end at the same place.</summary>
    private Node Number()
    {
        Node number = Kit.Text(_progressText, Theme.Label, Theme.Quiet, TextAlign.Right);
        // A fixed least width keeps a short text such as "1 / 3" from making its bar longer than
        // the one beside "10 / 50".
        number.Add(new LayoutElement { MinWidth = 116 });
        return number;
    }

    /// <summary>What stands for it is what stands for the place where it is done.</summary>
    private void ShowThing()
    {
        // Energy has a symbol at hand, so no picture needs to be loaded.
        if (missionConfigData.DataType is DailyMissionType.ExtraEnergyRecharging)
        {
            _thing.Add(Kit.Symbol(Sign.Energy, 96));
            return;
        }

        var picture = new Picture { Fit = PictureFit.Inside, TakesTouches = false };
        _thing.Add(picture);
        // The switch is evaluated before the joining, so a gift mission loads
        // "Home/Counter/gifts". Both kinds of merge mission fall through to "merge". The picture
        // stays empty until the callback sets it.
        AddressablesUtil.LoadAsset<Sprite>("Home/Counter/" + missionConfigData.DataType switch
        {
            DailyMissionType.CharacterChat => "chat",
            DailyMissionType.SendGift => "gifts",
            DailyMissionType.BuyStoreItem => "store",
            DailyMissionType.NpcOrderClaim => "missions",
            _ => "merge",
        }, sprite => picture.Sprite = sprite);
    }
}

/// <summary>What all missions and the reward for them show in the same way.</summary>
internal static class MissionProgress
{
    /// <summary>
    /// The cast matters: 3 of 5 gives 0.6, where whole numbers would give 0. A target of 0 shows a
    /// full bar instead of dividing by zero.
    /// </summary>
    public static void Show(Gauge slider, Label text, int current, int target)
    {
        slider.Value = target > 0 ? (float)current / target : 1;
        text.Text = $"{current:N0} / {target:N0}";
    }

    /// <summary>The sign or the thing, and how much of it.</summary>
    public static Node[] Reward(DailyMissionRewardData reward)
    {
        // Experience of 1 or more sets the number; otherwise it is the item's amount, or 0 without
        // an item. Experience 0 with an item of 3 shows "3".
        int amount = reward.Experience >= 1 ? reward.Experience : reward.RewardItemConfig?.Amount ?? 0;
        // The order of cases counts: an item with an element shows that element's icon, another
        // item the sign of its type, and no item at all the sign for experience.
        Node icon = reward.RewardItemConfig switch
        {
            { ElementConfig: { } element } => new("Icon", Place.Middle(72, 72)) { element.GetIconComponent()() },
            { } item => Kit.Symbol(RewardSlot.SignOf(item.RewardType)),
            null => Kit.Symbol(Sign.Experience),
        };
        return [icon, Kit.Text($"{amount:N0}", Theme.SmallButton)];
    }

    /// <summary>Lets what can be claimed ask for it.</summary>
    public static void Bounce(Node button, bool isClaimable)
    {
        // Called on every refresh, so a button that already bounces is left alone; registering
        // again would stack a second loop on it.
        IUIAnimationManager animations = DiContainer.Get<IUIAnimationManager>()!;
        if (!isClaimable)
            animations.CancelAll(button, true);
        else if (!animations.IsCommandRegistered(button))
            animations.Register(DiContainer.Get<IUIAnimationFactory>()!.Create(UIAnimationType.CompleteNotify_Loop, button), true);
    }
}
