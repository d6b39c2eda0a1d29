using Solvira.Core.DailyMission;
using Solvira.Home.Windows;
using Solvira.UI;
using Tavrel.Game.UI.Orders;

namespace Tavrel.Game.UI.Quests;

/// <summary>The way to the day's missions, for players who have some when they come to the board.</summary>
public sealed class DailyMissionPanelComponent : Component, IWish
{
    WishRank IWish.Rank => WishRank.QuestList;

    public static Node Build()
    {
        var panel = new DailyMissionPanelComponent();
        Node way = WishCard.Way("DailyMissionButton", panel, new Button(panel.OnClickDailyMissionButton), Kit.Symbol(Sign.Calendar, 56, Theme.Main));
        way.Add(DailyMissionNotifySymbol.Build());
        return way;
    }

    public void OnClickDailyMissionButton() =>
        DiContainer.Get<IWindowSystem>()!.OpenOnce(new DailyMissionPopupArgs());

    protected override void Started() => Node.Active = DiContainer.Get<IDailyMissionService>()!.DailyMissionData != null;
}
