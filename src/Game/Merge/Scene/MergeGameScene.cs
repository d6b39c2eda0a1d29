/*
 * Builds the node tree of the merge scene in code. Build makes the tagged canvas and lays the
 * backdrop, panels and buttons around it, with GameRoot among the components to bind the services
 * and start the game. Wishes fills the scrolling row at the top, and BackButton the disc at the
 * bottom left. The two share one glow node, which Build creates for them.
 */
using Solvira.UI;
using Solvira.UI.Widgets;
using Tavrel.Game.Services;
using Tavrel.Game.UI.CharacterStatus;
using Tavrel.Game.UI.Components;
using Tavrel.Game.UI.Info;
using Tavrel.Game.UI.Inventory;
using Tavrel.Game.UI.Orders;
using Tavrel.Game.UI.Quests;
using Tavrel.Game.UI.Stock;

namespace Tavrel.Game;

/// <summary>The table in the cafe on which things are merged, and what stands around it.</summary>
public static class MergeGameScene
{
    public static Node Build()
    {
        // Above the board lies what the neighbours ask for, below it what is chosen.
        Node canvas = new("MainCanvas", Place.Fill(36, 435, 36, 140)) { Tag = GameServiceModel.MainCanvasTag };
        // The radius is half of 112, which makes the ring a circle. It is wider than the button of
        // 96 by 8 on each side, and takes no touches, so that presses still reach the button.
        Node glow = new("BackGlow", Place.Middle(112, 112)) { new Panel { Color = SKColors.Transparent, Radius = 56, StrokeColor = Theme.Gold, StrokeWidth = 8, TakesTouches = false } };
        return new Node(nameof(SceneType.MergeGame))
        {
            new GameRoot(),
            new Node("Backdrop") { new Backdrop() },
            canvas,
            BalanceStrip.Build().At(Place.TopLeft(Gap.L, 36, 776, 76)),
            AutoMergePanelComponent.Build(Place.TopRight(144, 26, 96, 96)),
            UserStatusPanel.Build(),
            Wishes(glow),
            BackButton(glow),
            InventoryPanelComponent.Build(Place.BottomRow(8, ElementInfoPanelComponent.Height, 160, 30), ElementInfoPanelComponent.Build),
            AutoMergeStatusIndicatorComponent.Build(),
            new Node("QuestCompleteCongrats") { new QuestCompleteCongratsPopup() },
        };
    }

    /// <summary>What waits for the player and what others want from the board, side by side.</summary>
    private static Node Wishes(Node backGlow)
    {
        // The row takes its width from its content, so it can outgrow the view and be scrolled
        // sideways; its height is left to its place.
        Node row = new("Row", new Place(Vector2.Zero, new(0, 1), new(0, .5f), Vector2.Zero, Vector2.Zero))
        {
            new ContentFitter { Width = true, Height = false },
            new HorizontalGroup { Spacing = Gap.S, Padding = new Padding(Gap.L, Gap.XS) },
            new WishStrip(),
            DailyMissionPanelComponent.Build(),
            StoryModeButtonComponent.Build(),
            new NpcOrderPanelComponent(),
            new MaxLevelOrderPanelComponent(),
            new StoryQuestPanelComponent(backGlow),
            new SideStoryQuestPanelComponent_Vive8zo(),
            new ElementsStockPanelComponent(),
        };
        return new("Wishes", Place.TopRow(142, 284)) { new ScrollView { Horizontal = true, Vertical = false }, row };
    }

    /// <summary>
    /// The glow becomes a child of the button here, while the story quest panel already holds a
    /// reference to the same node from Wishes.
    /// </summary>
    private static Node BackButton(Node glow)
    {
        // Created before the button, which needs its OnClick, and then added to the button's node
        // so that it belongs to the scene.
        var back = new GameSceneBackButton();
        Node button = Kit.Disc("BackButton", new Button(back.OnClick), Sign.Back).At(Place.BottomLeft(Gap.L, 22, 96, 96));
        button.Add(back);
        button.Add(glow);
        return button;
    }
}
