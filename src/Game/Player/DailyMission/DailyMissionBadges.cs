/*
 * Shows on a button that daily missions have something to claim, as a number or as a plain mark.
 * The shared base class refreshes once on creation and again on each mission message, handing the
 * current service to the subclass, which switches its badge node on or off.
 */
using Solvira.UI;

namespace Solvira.Core.DailyMission;

/// <summary>Says on a button how many missions can be claimed.</summary>
public sealed class DailyMissionNotifyCount(Label countText, Node badge) : DailyMissionBadge
{
    public static Node Build()
    {
        var count = new Label();
        Node badge = Kit.Badge(count);
        // The component sits beside the badge, not on it, so hiding the badge leaves its own node
        // active.
        return new("DailyMissionCount") { new DailyMissionNotifyCount(count, badge), badge };
    }

    protected override void Refresh(IDailyMissionService missions)
    {
        int count = missions.GetUnclaimedMissionRewardCount();
        // Three unclaimed missions give "3", even when the reward for completing all is ready too;
        // that reward alone gives "1", and neither gives an empty text, which hides the badge.
        countText.Text = count >= 1 ? $"{count}" : missions.CanClaimCompleteReward() ? "1" : "";
        badge.Active = countText.Text != "";
    }
}

/// <summary>Marks a button while a mission can be claimed.</summary>
public sealed class DailyMissionNotifySymbol(Node badge) : DailyMissionBadge
{
    public static Node Build()
    {
        Node badge = Kit.Badge();
        return new("DailyMissionSymbol") { new DailyMissionNotifySymbol(badge), badge };
    }

    protected override void Refresh(IDailyMissionService missions) => badge.Active = missions.HasUnclaimedMissionReward() || missions.CanClaimCompleteReward();
}

/// <summary>Looks again whenever the missions may have changed.</summary>
public abstract class DailyMissionBadge : Component
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    protected override void Created()
    {
        _heard.Add<DailyMissionLoadedMessage>(_ => Refresh());
        _heard.Add<DailyMissionSavedMessage>(_ => Refresh());
        _heard.Add<DailyMissionDataChangedMessage>(_ => Refresh());
        // Messages only report later changes, so the present state is read here.
        Refresh();
    }

    protected override void Destroyed() => _heard.Clear();

    protected abstract void Refresh(IDailyMissionService missions);

    private void Refresh() => Refresh(DiContainer.Get<IDailyMissionService>()!);
}
